/*
 * Decides whether a player may take on a challenge, and names the privilege it asks for. MayDo
 * fetches the challenge's limit row and compares VIP level, rank and category in turn; IsOwner
 * answers the last from the first recharge or a card's remaining time.
 */
#include "data/global/activities/challenges.h"

#include "data/global/player/player.h"
#include "data/global/shops/cards.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "tables/StdDayRestrict.h"
using namespace PROTO_DIAMOND;

namespace {
// The values count up from 1, so MemberCard is 6. They are compared with daytaskcategory, so a new
// name in the middle would shift those after it.
enum Category { FirstPurchase = 1, WeekCard, MonthCard, NewPlayerCard, UpgradePackage, MemberCard };
}   // namespace

// The caller names the field to read, as the month card counts in RemainDays and the others here
// in Remain.
static bool Runs(ECardId id, std::uint32_t TCard::* left) {
  const auto card = Datas<Cards>().GetCard(id);
  return card && (*card).*left > 0;
}
static bool IsOwner(int category) {
  const auto recharge = Datas<Cards>().mFirstRecharge;
  switch (category) {
    case FirstPurchase: return recharge && recharge->status != 0;
    case WeekCard: return Runs(ECardId_Week, &TCard::Remain);
    case MonthCard: return Runs(ECardId_Month, &TCard::RemainDays);
    case NewPlayerCard: return Runs(ECardId_NewPlayer, &TCard::Remain);
    case MemberCard: return Runs(ECardId_Member, &TCard::Remain);
    default: return true;   // nothing is asked for
  }
}
const char* NameOfPrivilege(int category) {
  switch (category) {
    case FirstPurchase: return "ID_FuLi_TAG1";
    case WeekCard: return "ID_FuLi_TAG2";
    case MonthCard: return "ID_FuLi_TAG3";
    case NewPlayerCard: return "ID_FuLi_TAG4";
    case MemberCard: return "ID_FuLi_TAG_NewWelfare1";
    default: return "";
  }
}
bool MayDo(const PROTO_SPECIALTASK::stSpecialTask& challenge) {
  const auto limit = GetMetaData<StdDayRestrict>(int(challenge.stdTaskRestrictId));
  const auto& player = Datas<Player>();
  // No limit row means no restriction. A negative VIP level counts as 0 and so still meets a limit
  // of 0.
  return !limit || (std::max(player.PlayerVIPLevel, 0) >= limit->daytaskvip &&
                    player.MilitaryRank() >= limit->daytaskrank && IsOwner(limit->daytaskcategory));
}
