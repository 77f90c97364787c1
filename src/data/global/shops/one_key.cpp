// Asks each place for itself.
#include "data/global/shops/one_key.h"

#include "data/global/activities/activity_entries.h"
#include "data/global/activities/activity_tasks.h"
#include "data/global/activities/sign_in.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/recharge.h"
#include "data/global/social/friends.h"
#include "data/tables/item_ids.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SIGN_IN.h"
#include "messages/PROTO_VIP.h"
#include "tables/StdLoginOneKey.h"

// Gathers the rewards a player can collect in one go. OneKeyRewards walks the StdLoginOneKey rows
// by their sort column and lets a helper for each source append to one shared list. The helpers
// fill in title, prizes and canTake; the caller then stamps kind and project on whatever was
// appended. Nothing is kept between calls: the list is built anew from the data stores.
static void AddVip(List<OneKeyReward>& rewards) {
  using namespace PROTO_VIP;
  const auto gift = Datas<Recharge>().GetGiveData;
  // A gift already taken is left out; one in another state than Get stays in the list, with
  // canTake false.
  if (!gift || gift->status == EGetStatus_Geted) return;
  OneKeyReward reward{.title = Localise("ID_OneKeyVip_Text"), .canTake = gift->status == EGetStatus_Get};
  for (const auto& item : gift->items) reward.prizes.push_back({int(item->item_stdid), int(item->item_num)});
  rewards.push_back(reward);
}

// Null stands both for an unknown activity and for one that isn't open, so callers need a single
// check.
static Ref<PROTO_ACTIVITY::TActivity> OpenActivity(int id) {
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(id);
  return activity && activity->Status == PROTO_ACTIVITY::EActivityStatus_Open ? activity : nullptr;
}
static void AddSignIn(List<OneKeyReward>& rewards, int id) {
  const auto activity = OpenActivity(id);
  const auto signIn = Datas<SignIn>().GetSignInDataByIndex(0);
  if (!activity || !signIn || signIn->Is_SignIn) return;
  OneKeyReward reward{.title = Localise(ToText(activity->title)), .canTake = true};
  // The entry not signed yet supplies today's prize. If there is none, the reward is still listed,
  // with no prizes.
  if (const auto today = FindBy(signIn->Data, &PROTO_SIGN_IN::TSignInData::bSignIn, false))
    reward.prizes = {{int(today->id), int(today->num)}};
  rewards.push_back(reward);
}
// Adds one reward for each task that waits to be claimed. They share the activity's title, so the
// task id is what tells them apart.
static void AddTasks(List<OneKeyReward>& rewards, int id) {
  const auto activity = OpenActivity(id);
  if (!activity) return;
  for (const auto& task : Datas<ActivityTasks>().GetActTaskInfo(std::uint32_t(id))) {
    if (task->Status != PROTO_ACTIVITY_TASK::ETaskStatus_waitReward) continue;
    OneKeyReward reward{.task = task->TaskID, .title = Localise(ToText(activity->title)), .canTake = true};
    if (const auto data = Datas<ActivityTasks>().GetActTaskData(task->TaskID))
      for (const auto& item : data->Rewards) reward.prizes.push_back({int(item->StdItemId), int(item->Count)});
    rewards.push_back(reward);
  }
}

namespace {
struct CardSource {
  PROTO_DIAMOND::ECardId id;
  const char* title;
  bool isMonthly;
};
}
static const CardSource* CardSourceOf(int project) {
  using namespace PROTO_DIAMOND;
  // The order is part of the meaning: a project number is the position counted from 1, so project
  // 3 reads kCards[2], the week card. Moving a row would give existing projects another card.
  static constexpr CardSource kCards[] = {{ECardId_Month, "ID_FuLi_TAG3", true},
                                          {ECardId_NewPlayer, "ID_FuLi_TAG4", false},
                                          {ECardId_Week, "ID_FuLi_TAG2", false},
                                          {ECardId_Member, "ID_FuLi_TAG_NewWelfare1", false},
                                          {ECardId_SeniorMonth, "ID_FuLi_TAG5", true}};
  return project >= 1 && project <= int(std::size(kCards)) ? &kCards[project - 1] : nullptr;
}
// Takes the project of a Card reward, which lies within the table because AddCard adds nothing for
// other numbers.
int CardOfProject(int project) { return CardSourceOf(project)->id; }
static void AddCard(List<OneKeyReward>& rewards, int project) {
  const CardSource* source = CardSourceOf(project);
  const auto card = source ? Datas<Cards>().GetCard(source->id) : nullptr;
  // A monthly card that still runs but has nothing to take now disappears, while other cards in
  // that state stay with canTake false. With Remain 0 even a monthly card is listed, and can't be
  // taken.
  if (!card || (source->isMonthly && card->Remain != 0 && !card->CanGet)) return;
  rewards.push_back(
      {.title = Localise(source->title), .prizes = ItemsOf(card->Items), .canTake = card->Remain != 0 && card->CanGet});
}

static List<Ref<PROTO_FRIEND::TFriendData>> FriendsOfThePlayer() {
  return AllBy(Datas<Friends>().FriendDatas.FriendDatas, &PROTO_FRIEND::TFriendData::relation_type,
               PROTO_FRIEND::E_RELATION_TYPE_FRIEND);
}
// Makes one entry however many friends' fuel is waiting; its count of 0 is no real amount.
static void AddFuel(List<OneKeyReward>& rewards) {
  if (FindBy(FriendsOfThePlayer(), &PROTO_FRIEND::TFriendData::vit_status_recv, PROTO_FRIEND::E_VIT_STATUS_RECV_WAIT))
    rewards.push_back({.title = Localise("好友燃油赠送"), .prizes = {{ItemId::Fuel, 0}}, .canTake = true});
}
List<std::uint32_t> FriendsToThankWithFuel() {
  const auto info = Datas<Friends>().VitInfo;
  // Comparing first keeps the unsigned subtraction from wrapping. With 28 of 30 sent, 2 are left;
  // without VitInfo it is 0 and the list stays empty.
  const std::uint32_t left =
      info && info->send_count < info->send_count_max ? info->send_count_max - info->send_count : 0;
  List<std::uint32_t> relations;
  for (const auto& one : FriendsOfThePlayer())
    if (relations.size() < left && one->vit_status_send == 0) relations.push_back(std::uint32_t(one->relation_id));
  return relations;
}

List<OneKeyReward> OneKeyRewards() {
  constexpr int kSignIn = 1002, kTasks = 7237;   // activities
  List<OneKeyReward> all;
  for (const auto& source : SortedBy(&StdLoginOneKey::sort, EveryRow<StdLoginOneKey>())) {
    // Remembers where this row's rewards begin, since a helper may append none, one or several.
    const std::size_t before = all.size();
    const int project = source->projectType;
    switch (source->moduleType) {
      case OneKeyReward::Vip:
        if (project == 0) AddVip(all);
        break;
      case OneKeyReward::Activity:
        // Other activity ids in the table add nothing, as only these two have a helper.
        if (project == kSignIn) AddSignIn(all, project);
        if (project == kTasks) AddTasks(all, project);
        break;
      case OneKeyReward::Card: AddCard(all, project); break;
      case OneKeyReward::Fuel:
        if (project == 0) AddFuel(all);
        break;
    }
    for (std::size_t i = before; i < all.size(); ++i) {
      all[i].kind = source->moduleType;
      all[i].project = project;
    }
  }
  return all;
}
// Entries shown with canTake false don't count, so a list that isn't empty may still give false.
bool IsOneKeyDue() {
  return AnyOf(OneKeyRewards(), [](auto& reward) { return reward.canTake; });
}
