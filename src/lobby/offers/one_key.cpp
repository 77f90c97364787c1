// The button that takes many kinds of rewards at once is there as soon as one of them waits.
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/activity_tasks.h"
#include "data/global/activities/sign_in.h"
#include "data/global/player/feature_ids.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/recharge.h"
#include "data/global/social/friends.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SIGN_IN.h"
#include "messages/PROTO_VIP.h"
#include "tables/StdLoginOneKey.h"
#include "ui/common/lobby_entries.h"

// Answers whether the button is due by testing the rows of StdLoginOneKey against the player's
// data. Waits picks a check by moduleType and projectType, with one check for each kind of reward.
// A missing record counts as nothing waiting, and a single matching row is enough for IsOneKeyDue,
// which the lobby entry at the end hands on.
static bool IsOpen(int activityId) {
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(activityId);
  return activity && activity->Status == PROTO_ACTIVITY::EActivityStatus_Open;
}
static bool CanSignIn(int activity) {
  const auto signIn = Datas<SignIn>().GetSignInDataByIndex(0);
  // Only the first sign-in record counts; without one there is nothing to take.
  return IsOpen(activity) && signIn && !signIn->Is_SignIn;
}
static bool HasTaskReward(int activity) {
  return IsOpen(activity) && AnyOf(Datas<ActivityTasks>().GetActTaskInfo(std::uint32_t(activity)), [](auto& task) {
           return task->Status == PROTO_ACTIVITY_TASK::ETaskStatus_waitReward;
         });
}
static bool HasVipGift() {
  const auto gift = Datas<Recharge>().GetGiveData;
  return gift && gift->status == PROTO_VIP::EGetStatus_Get;
}
static bool HasCardDiamonds(int project) {
  using namespace PROTO_DIAMOND;
  // The order is that of projectType, counted from 1: 1 is the month card, 5 the senior month
  // card. 0 and 6 are turned away before they reach the array.
  constexpr ECardId kCards[] = {ECardId_Month, ECardId_NewPlayer, ECardId_Week, ECardId_Member, ECardId_SeniorMonth};
  if (project < 1 || project > int(std::size(kCards))) return false;
  const auto card = Datas<Cards>().GetCard(kCards[project - 1]);
  return card && card->Remain != 0 && card->CanGet;
}
static bool HasFuel() {
  return AnyOf(Datas<Friends>().FriendDatas.FriendDatas, [](auto& one) {
    // Fuel counts only from entries that are friends; other relations in the same list are passed
    // over, even with fuel waiting.
    return one->relation_type == PROTO_FRIEND::E_RELATION_TYPE_FRIEND &&
           one->vit_status_recv == PROTO_FRIEND::E_VIT_STATUS_RECV_WAIT;
  });
}

static bool Waits(const StdLoginOneKey& source) {
  enum { kVip = 1, kActivity, kCard, kFriends };   // moduleType
  constexpr int kSignIn = 1002, kTasks = 7237;     // projectType: activities
  switch (source.moduleType) {
    case kVip: return source.projectType == 0 && HasVipGift();
    case kActivity:
      return (source.projectType == kSignIn && CanSignIn(kSignIn)) ||
             (source.projectType == kTasks && HasTaskReward(kTasks));
    case kCard: return HasCardDiamonds(source.projectType);
    case kFriends: return source.projectType == 0 && HasFuel();
    // A kind that the table names but this switch doesn't know never brings up the button.
    default: return false;
  }
}
static bool IsOneKeyDue() { return bool(FirstRow<StdLoginOneKey>(Waits)); }

const LobbyEntry kEntry{
    "OneKeyButton", "ID_Friend_OneKeyReceive", "OneKeyUILogic", FunctionPreviewHelper::OneKey, {.isDue = IsOneKeyDue}};
