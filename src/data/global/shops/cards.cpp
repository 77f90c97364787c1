// What the player's cards are good for today.
#include "data/global/shops/cards.h"

#include "core/device/game_prefs.h"
#include "core/lookups/feature_switches.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/funds.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_SUBSCRIBE.h"
#include "tables/StdCardReward.h"
using namespace PROTO_DIAMOND;

// Tells what the player's cards allow at the moment: which of them run, what they cost, what can
// be taken, and when a red point or a countdown is due. The cards' state comes from ListCard,
// mostly by id through CardOf, and prices and unlock ranks come from StdCardReward by type.
// MonthCardRow joins the two and hands out a row only when the card is listed and open. The red
// point of the month cards also depends on the day of the last visit, which
// ClearMonthCardRedPointState stores in GamePrefs.
Ref<TCard> Cards::GetCard(ECardId id) const { return FindBy(ListCard, &TCard::Id, id); }
Ref<TCard> Cards::GetCard(int type) const { return FindBy(ListCard, &TCard::CardType, type); }
Row<StdCardReward> GlobalDatas::GetCardDataByCardType(int type) { return FirstRow(&StdCardReward::type, type); }

static Ref<TCard> CardOf(ECardId id) { return Datas<Cards>().GetCard(id); }
Ref<TCard> GlobalDatas::CardOfActivity(std::uint32_t type) {
  switch (type) {
    case PROTO_ACTIVITY::ID_WeekCard: return CardOf(ECardId_Week);
    case PROTO_ACTIVITY::ID_MonthCard: return CardOf(ECardId_Month);
    default: return nullptr;   // nobody sells one for a year
  }
}
// A missing card counts as not running, so the result of CardOf can be passed in unchecked.
static bool IsRunning(const Ref<TCard>& card) { return card && card->Remain != 0; }
static bool CanTake(const Ref<TCard>& card) { return IsRunning(card) && card->CanGet; }
bool GlobalDatas::IsCardOpen(const StdCardReward& row, ECardId card) {
  // Either is enough: a card that still runs stays open even when the player's rank is below the
  // one that unlocks it.
  return row.Unlocktime <= Datas<Player>().MilitaryRank() || IsRunning(CardOf(card));
}

namespace {
enum ECardType { ECardType_MonthCard = 3, ECardType_SeniorMonthCard = 10 };   // type of StdCardReward
}
Row<StdCardReward> GlobalDatas::MonthCardRow(ECardId id) {
  // Other ids give 0, for which the next step looks up no row, so the result is empty for them.
  const int type = id == ECardId_Month         ? ECardType_MonthCard
                   : id == ECardId_SeniorMonth ? ECardType_SeniorMonthCard
                                               : 0;
  const auto row = type && CardOf(id) ? GetCardDataByCardType(type) : Row<StdCardReward>();
  return row && IsCardOpen(*row, id) ? row : Row<StdCardReward>();
}
bool GlobalDatas::IsMonthCardOpend() { return MonthCardRow(ECardId_Month) || MonthCardRow(ECardId_SeniorMonth); }
MonthCardPrice GlobalDatas::PriceOf(const TCard& card, const StdCardReward& row) {
  constexpr std::uint32_t kDiamonds = 2;   // BuyType
  const Recharge& store = Datas<Recharge>();
  // The first price applies while FirstBuy is 0. The usual price is filled in either way, so a
  // caller can show both; once the first purchase is made the two are the same.
  const bool isFirst = card.FirstBuy == 0;
  return {.isFirst = isFirst,
          .isDiamonds = card.BuyType == kDiamonds,
          .diamonds = isFirst ? row.firstBuyDiamond : row.quantityMoney,
          .usualDiamonds = row.quantityMoney,
          .product = store.GetRechargeById(isFirst ? row.firstId : row.gearId),
          .usualProduct = store.GetRechargeById(row.gearId)};
}
List<CostItem> GlobalDatas::ItemsOf(const List<Ref<TItem>>& items) {
  List<CostItem> all;
  // Entries with item id 0 are left out, so the result can be shorter than the list passed in.
  for (const auto& item : items)
    if (item->ItemId != 0) all.push_back({int(item->ItemId), int(item->Count)});
  return all;
}
int GlobalDatas::GetMonthCardBuyedNum() {
  // Each running card adds 1, so the result is 0, 1 or 2.
  return IsRunning(CardOf(ECardId_Month)) + IsRunning(CardOf(ECardId_SeniorMonth));
}
bool GlobalDatas::IsMonthCardShopCanBuy() { return GetMonthCardBuyedNum() > 0; }

// The role's id is part of the key, so roles on the same device keep separate visits.
static std::string VisitKey() { return "MonthCardVisit" + Datas<Player>().RoleId(); }
static std::string Today() { return ToText(Now(), "yyyy-MM-dd"); }
bool GlobalDatas::GetMonthCardRedPointState() {
  const auto senior = CardOf(ECardId_SeniorMonth);
  // A reward that can be taken shows the point whatever the visits say, so
  // ClearMonthCardRedPointState doesn't hide it.
  if (CanTake(CardOf(ECardId_Month)) || CanTake(senior)) return true;
  if (!senior) return false;
  const std::string visit = GamePrefs::GetString(VisitKey());
  // Without a stored visit the point shows. After that it returns once a day, and only until the
  // senior card is first bought: a visit yesterday shows it, a visit today doesn't.
  return visit.empty() || (senior->FirstBuy == 0 && visit != Today());
}
void GlobalDatas::ClearMonthCardRedPointState() { GamePrefs::SetString(VisitKey(), Today()); }

static bool CanTakeOfWeek(ECardId id) {
  const auto card = CardOf(id);
  // Goes by BuyTime, where CanTake asks for days that remain. Both need CanGet as well.
  return card && card->BuyTime != 0 && card->CanGet;
}
bool GlobalDatas::IsRedPointWeekCard1() { return CanTakeOfWeek(ECardId_ActivityWeek1); }
bool GlobalDatas::IsRedPointWeekCard2() { return CanTakeOfWeek(ECardId_ActivityWeek2); }

std::string WeekCardTime() {
  const auto card = Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId_Week);
  // The countdown is for buying: it needs a listed card that isn't running and the switch turned
  // on. Otherwise the text is empty.
  const bool isOffer = card && card->Remain == 0 && GameUtil::IsFunctionActive(FunctionSwitch::ForeverCard);
  return isOffer ? GameUtil::TimeLeft(std::int64_t(card->LimitTime) - CurServerTime()) : "";
}
bool IsFirstRewardWaiting() {
  // The record may be missing, and then nothing is waiting.
  const auto first = Datas<Cards>().mFirstRecharge;
  return first && first->status == PROTO_DIAMOND::ERewardStatus_waitReward;
}
bool HasWelfareNews() {
  const auto& funds = Datas<Funds>();
  // One reason is enough, and they are tried in this order. The subscription counts only while its
  // status is 1 and its reward is there with status 0; the unlock effect is asked for only when
  // nothing before it applied.
  return IsFirstRewardWaiting() || funds.FundTaskHasBeenCompleted() ||
         (funds.mSubcriptionStatus == 1 && funds.mSubcriptionReward && funds.mSubcriptionReward->status == 0) ||
         FunctionPreviewHelper::GetIsShowUnlockEffect(FunctionPreviewHelper::FuLi);
}
