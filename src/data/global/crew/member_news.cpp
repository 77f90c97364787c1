// Works out what the crew could do.
#include "data/global/crew/member_news.h"

#include "data/global/crew/commander_offers.h"
#include "data/global/items/storage.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/tables/feature_ids.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberStage.h"
using PROTO_MEMBER::TMemberProp;

// Decides whether the crew shows a red point. HasMemberNews asks HasCrewRedPoint, which goes
// through the ship types one by one and then looks at commanders that could be had. For each type
// HasTagRedPoint checks the serving members for a better replacement or a possible stage, then the
// commander who leads there. Nothing is stored here: the answers come from Members, Storage and
// the tables each time.
constexpr int kShipTypes = 6;

static List<Ref<TMemberProp>> FreeMembers(const TMemberProp& like) {
  // ship_type counts from 1, the list's type from 0.
  return Datas<Members>().GetMemberPropList(like.ship_type - 1, false, int(like.member_type));
}

// A member's own row goes before that of all members with as many stars, where -1 stands for one like herself.
MemberHelp::StageInfo::StageInfo(std::uint32_t stdId, std::uint32_t stage) {
  const auto member = GetMetaData<StdMemberProp>(int(stdId));
  const auto own = FindMetaData<StdMemberStage>(int(stdId));
  const auto row = own || !member ? own : FindMetaData<StdMemberStage>(member->memberstar);
  // Without a row the fields stay 0, which GetIsCanUpStage takes as no stage to reach.
  if (!row) return;
  const int eaten = NumberedColumn(row, "eat_memberId_", int(stage) + 1);
  // A negative id in a member's own row means that nobody is eaten, but in the row for her stars
  // it means another of her own kind.
  EatMemberId = eaten >= 0 ? std::uint32_t(eaten) : own ? 0 : stdId;
  EatMemberNum = NumberedColumn(row, "eat_memberNum_", int(stage) + 1);
  ItemInstead = row->ItemInstead;
  ItemInsteadNum = row->ItemInsteadNum;
}
bool MemberHelp::GetIsCanUpStage(const TMemberProp& member) {
  const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
  const StageInfo need(member.std_id, member.stage);
  if (!row || int(member.stage) >= row->max_stage || need.EatMemberId == 0 || need.EatMemberNum < 1) return false;
  const int eaten = int(Where(FreeMembers(member), [&](auto& other) {
                          return other->std_id == need.EatMemberId && other->obj_id != member.obj_id;
                        }).size());
  // With 3 needed and 1 free, 2 are missing. At an ItemInsteadNum of 5 that takes 10 items.
  const int missing = std::max(0, need.EatMemberNum - eaten);
  return missing == 0 || (need.ItemInsteadNum > 0 && int(Datas<Storage>().GetStuffCountByStdID(need.ItemInstead)) >=
                                                         need.ItemInsteadNum * missing);
}

bool MemberHelp::GetReplaceRedPoint(const TMemberProp& member) {
  const auto free = FreeMembers(member);
  const auto row = GetMetaData<StdMemberProp>(int(member.std_id));
  // Looks at the first free member alone, so it counts on the order of MemberSort, which puts more
  // stars first among those who aren't mere experience.
  const auto other = free.empty() ? Row<StdMemberProp>() : GetMetaData<StdMemberProp>(int(free[0]->std_id));
  return row && other && other->memberstar > row->memberstar;
}
bool MemberHelp::HasTagRedPoint(int shipType) {
  auto& members = Datas<Members>();
  // GetMemberPropList has to come first: it also sorts in the members still waiting, and the
  // commander checks below read the lists without doing so.
  return AnyOf(members.GetMemberPropList(std::uint32_t(shipType) - 1, true),
               [](auto& member) { return GetReplaceRedPoint(*member) || GetIsCanUpStage(*member); }) ||
         members.GetHasCommanderCanGoBattleField(shipType) || members.GetHasBattleCommanderCanUpgrade(shipType) ||
         members.GetHasBattleCommanderCanLevelUp(shipType);
}

bool MemberHelp::GetCommanderListRedPointState() {
  return FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::ZhiHuiGuan) &&
         AnyOf(Commander::GetCommanderList(),
               [](auto& row) { return !Datas<Members>().HasCommander(row->memberid) && Commander::CanBeHad(*row); });
}
bool MemberHelp::HasCrewRedPoint() {
  for (int type = 1; type <= kShipTypes; ++type)
    if (HasTagRedPoint(type)) return true;
  return GetCommanderListRedPointState();
}

bool HasMemberNews() {
  // When the state is already set for eMember, the search through the crew is skipped.
  return !Datas<RedPontStateController>().HaveState(RedPontStateController::eMember) && MemberHelp::HasCrewRedPoint();
}
