// What all buyers of a festival's pass bring everybody. More buy it all the time.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitationGlobalReward.h"
#include "tables/StdInvitationGroup.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::theme_pass {
using namespace PROTO_CARNIVAL_PARTY;

// Rewards every captain according to how many passes have been bought by all. The number of buyers
// lies in a room shared by everybody, while the steps a captain has taken are kept in his own
// room, with one flag for the free prize and one for the buyer's. Give pays the steps that he asks
// for, and TakeCommonPrizes collects whatever is left for its caller to hand out.
// ForgetCommonPrizes deletes the flags, so it has to come after the collecting.
const NumberName kPassBuyers{"buyers"};
// The shared count is added to a fixed start: after 3 counted requests this gives 12,503.
static std::uint32_t Buyers(Room& room) {
  constexpr std::uint32_t kBefore = 12'500;
  return kBefore + std::uint32_t(room.To("theme pass").Number(kPassBuyers));
}
static void TellBuyers(Room& room, const TCM_GLOBAL_REWARD_NUM& ask) {
  room.Send(SM_GLOBAL_REWARD_NUM, {.GroupID = ask.GroupID, .Num = Buyers(room)});
  // Counted after the answer, so each request raises the number that the next one sees.
  ++room.To("theme pass").Number(kPassBuyers);
}

// One open track out of the group's three is enough. A captain without a record of the group has
// bought nothing.
static bool HasBought(Room& room, const StdInvitationGroup& row) {
  const auto pass =
      FindBy(room.Kept(SM_INVITATION).InvitationGroups, &TInvitationGroup::GroupID, std::uint32_t(row.ID));
  return pass && AnyOf(pass->Invitations, [&](auto& track) {
           const int id = int(track->InvitationId);
           return track->IsOpen && (id == row.InvitationId1 || id == row.InvitationId2 || id == row.InvitationId3);
         });
}
static void Give(Room& room, const TCM_GET_GLOBAL_REWARD& ask) {
  auto& taken = room.Kept(SM_GLOBAL_REWARD).GlobalRewards;
  bool isAny = false;
  for (const auto& wish : ask.GetGlobalRewards) {
    const auto step = FindMetaData<StdInvitationGlobalReward>(int(wish->GlobalRewardID));
    const auto group = step ? FindMetaData<StdInvitationGroup>(step->GlobalRewardGroupID) : Row<StdInvitationGroup>();
    // An unknown step or group is passed over, as is a step that needs more buyers than there are,
    // and the other wishes are still looked at.
    if (!group || int(Buyers(room)) < step->buyPlayerNum) continue;
    auto& his = FindOrAdd(taken, &TGlobalReward::GlobalRewardID, {.GlobalRewardID = wish->GlobalRewardID});
    // The exchange sets the flag and returns what it was, so the prize is given once even if the
    // same step is listed twice in a request.
    if (wish->Free && !std::exchange(his.Free, true)) {
      standin::Give(room, std::uint32_t(step->freeItem1), std::uint32_t(step->freeItemNum1));
      isAny = true;
    }
    // HasBought must be asked before the exchange. Otherwise the flag would be set for someone
    // without the pass, and he would get nothing after buying it.
    if (wish->Recharge && HasBought(room, *group) && !std::exchange(his.Recharge, true)) {
      standin::Give(room, std::uint32_t(step->rechargeItem1), std::uint32_t(step->rechargeItemNum1));
      isAny = true;
    }
  }
  // Refused only if the whole request brought nothing; a request granted in part counts as a
  // success.
  if (!isAny) return room.Send(SM_CARNIVAL_PARTY_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
  room.Tell(SM_GLOBAL_REWARD);
}
static void TellTaken(Room& room) { room.Tell(SM_GLOBAL_REWARD); }

const Answers kThemePass{{CM_GLOBAL_REWARD_NUM, TellBuyers}, {CM_GET_GLOBAL_REWARD, Give}};
const Events kAtLogin{{EachLogin, TellTaken}};
}

namespace standin {
using namespace theme_pass;

// Marks the steps as taken but gives nothing itself: the caller has to hand out the returned
// items, or they are lost. Steps with the same item are summed under one entry.
std::map<std::uint32_t, std::uint32_t> TakeCommonPrizes(Room& room, const StdInvitationGroup& pass) {
  std::map<std::uint32_t, std::uint32_t> due;
  auto& taken = room.Kept(SM_GLOBAL_REWARD).GlobalRewards;
  for (const auto& step : RowsWhere(&StdInvitationGlobalReward::GlobalRewardGroupID, pass.ID)) {
    if (int(Buyers(room)) < step->buyPlayerNum) continue;
    auto& his = FindOrAdd(taken, &TGlobalReward::GlobalRewardID, {.GlobalRewardID = std::uint32_t(step->ID)});
    if (!std::exchange(his.Free, true)) due[std::uint32_t(step->freeItem1)] += std::uint32_t(step->freeItemNum1);
    if (HasBought(room, pass) && !std::exchange(his.Recharge, true))
      due[std::uint32_t(step->rechargeItem1)] += std::uint32_t(step->rechargeItemNum1);
  }
  return due;
}
// Without their records all steps of this pass look untaken and can be earned again.
void ForgetCommonPrizes(Room& room, const StdInvitationGroup& pass) {
  for (const auto& step : RowsWhere(&StdInvitationGlobalReward::GlobalRewardGroupID, pass.ID))
    RemoveBy(room.Kept(SM_GLOBAL_REWARD).GlobalRewards, &TGlobalReward::GlobalRewardID, step->ID);
  TellTaken(room);
}
}
