// Passes: tasks and money raise them, each level brings prizes on every track that is open, and wheels run out until
// the great prize is left. A pass lives as long as its activity.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdCurrency.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationAward.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdInvitationStage.h"
#include "tables/StdInvitationTask.h"
#include "tables/StdInvitationTurntable.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLevelPackage.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/shops/mall.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::passes {
using namespace PROTO_CARNIVAL_PARTY;
using PROTO_CARNIVAL_PARTY::TLottery;

enum : std::uint32_t { Open, Done, Rewarded };
constexpr int kRepeating = 1;   // AwardType

static void RefusePass(Room& room, std::uint32_t error) { room.Send(SM_CARNIVAL_PARTY_ERROR, {.error = error}); }

static Ref<PROTO_ACTIVITY::TActivity> ActivityOf(Room& room, const StdInvitationGroup& row) {   // none: it is over
  return FindBy(room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys, &PROTO_ACTIVITY::TActivity::id, row.ActivityID);
}
static bool IsOn(Room& room, const StdInvitationGroup& row) {
  const auto activity = ActivityOf(room, row);
  return row.IsOpen && activity && activity->StartTime <= room.time() && room.time() < activity->StopTime;
}
static List<Row<StdInvitationGroup>> PassesOf(Room& room) {
  return RowsWhere<StdInvitationGroup>([&](const StdInvitationGroup& row) { return IsOn(room, row); });
}

// Levels and their prizes

static int TopOf(const List<Row<StdInvitationAward>>& awards) {
  int top = 0;
  for (const auto& award : awards)
    if (award->AwardType != kRepeating) top = std::max(top, award->level);
  return top;
}
static void MakeDue(TInvitationGroup& pass) {   // what his level brings on the open tracks
  for (const auto& track : pass.Invitations) {
    const auto awards = RowsWhere(&StdInvitationAward::awardGroup, int(track->InvitationId));
    const int top = TopOf(awards);
    const auto again =
        std::find_if(awards.begin(), awards.end(), [](auto& row) { return row->AwardType == kRepeating; });
    for (std::uint32_t level = 1; track->IsOpen && level <= pass.Level; ++level) {
      const int past = int(level) - top;
      if (past > 0 && (again == awards.end() || past % std::max((*again)->SpaceLevel, 1) != 0)) continue;
      FindOrAdd(track->RewardList, &Reward::Level, Reward{.Level = level, .Status = EComplete});
    }
  }
}
// Of a pass that has fewer tracks than it had: whoever had paid for one that is gone has the last one.
static void DropLostTracks(TInvitationGroup& pass) {
  bool hadPaid = false;
  std::erase_if(pass.Invitations, [&](const auto& track) {
    const bool isLost = !FindMetaData<StdInvitation>(int(track->InvitationId));
    hadPaid |= isLost && track->IsOpen;
    return isLost;
  });
  if (hadPaid && !pass.Invitations.empty()) {
    pass.Invitations.back()->IsOpen = true;
    MakeDue(pass);
  }
}
static Ref<TInvitationGroup> PassOf(Room& room, const StdInvitationGroup& row) {
  auto& passes = room.Kept(SM_INVITATION);
  passes.IsInit = true;
  if (const auto known = FindBy(passes.InvitationGroups, &TInvitationGroup::GroupID, row.ID)) {
    DropLostTracks(*known);
    return known;
  }
  Ref<TInvitationGroup> pass = TInvitationGroup{.Level = 1, .GroupID = std::uint32_t(row.ID)};
  for (const auto& track : SortedBy(&StdInvitation::sort, RowsWhere(&StdInvitation::invitationGroupID, row.ID)))
    if (track->show)
      pass->Invitations.push_back(TInvitation{.InvitationId = std::uint32_t(track->ID), .IsOpen = !track->recharge});
  MakeDue(*pass);
  passes.InvitationGroups.push_back(pass);
  return pass;
}
static Ref<TInvitationGroup> PassById(Room& room, std::uint32_t id) {   // none: it isn't on
  const auto row = FindMetaData<StdInvitationGroup>(int(id));
  return row && IsOn(room, *row) ? PassOf(room, *row) : nullptr;
}
static void Tell(Room& room, const Ref<TInvitationGroup>& pass) {
  room.Send(SM_INVITATION, {.InvitationGroups = {pass}});
}
static void Raise(Room& room, const StdInvitationGroup& row, std::uint32_t points) {
  const auto pass = PassOf(room, row);
  const auto step = std::uint32_t(std::max(row.ExpPoints, 1));
  pass->Exp += points;
  pass->Level += pass->Exp / step;
  pass->Exp %= step;
  MakeDue(*pass);
  Tell(room, pass);
}

// Badges of a pass's own tasks are for that pass; all others go to the first of their kind.
const NumberName kRaisedPass{"pass of badges"};
static bool AddBadges(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  const auto own = FindMetaData<StdInvitationGroup>(int(room.Number(kRaisedPass)));   // it may be over
  const auto pass = own ? own : FirstRow<StdInvitationGroup>([&](const StdInvitationGroup& row) {
    return IsOn(room, row) && row.InvitationType == item.item_to_xxx_param2;
  });
  if (pass) Raise(room, *pass, count * std::uint32_t(item.item_to_xxx_param1));
  return bool(pass);
}
constexpr int kBadges = 76;   // item_type
const Goods kPassBadges{kBadges, AddBadges};

static PlacePrizes TakeDue(const TInvitationGroup& pass) {   // on all open tracks
  PlacePrizes due;
  for (const auto& track : pass.Invitations) {
    const auto awards = RowsWhere(&StdInvitationAward::awardGroup, int(track->InvitationId));
    const int top = TopOf(awards);
    for (const auto& reward : track->RewardList) {
      if (!track->IsOpen || reward->Status != EComplete) continue;
      reward->Status = EGetaward;
      for (const auto& award : awards)
        if (int(reward->Level) > top ? award->AwardType == kRepeating
                                     : award->AwardType != kRepeating && award->level == int(reward->Level))
          for (const auto& [item, count] : {std::pair(award->item, award->itemNum),
                                            {award->item1, award->itemNum1},
                                            {award->item2, award->itemNum2}})
            if (item > 0) due[std::uint32_t(item)] += std::uint32_t(count);
    }
  }
  return due;
}
// Passes come again with the same ships: what her track has cost comes back in place of one that he has.
static Substitute PriceOfShip(const TInvitationGroup& pass, std::uint32_t item) {   // none: she is free, or no ship
  if (GetMetaData<StdItem_Stuff>(int(item))->item_type != kShipType) return {};
  for (const auto& track : pass.Invitations) {
    const auto row = FindMetaData<StdInvitation>(int(track->InvitationId));   // an earlier version may have had it
    const auto brings = [&](const StdInvitationAward& award) {
      return award.awardGroup == row->ID &&
             std::ranges::count(std::array{award.item, award.item1, award.item2}, int(item));
    };
    if (row && track->IsOpen && row->currencyNum && FirstRow<StdInvitationAward>(brings))
      return {std::uint32_t(GetMetaData<StdCurrency>(row->currencyType)->ItemStdID), std::uint32_t(row->currencyNum)};
  }
  return {};
}
static PlacePrizes TakeForLetter(Room& room, const TInvitationGroup& pass) {
  PlacePrizes prizes;
  for (const auto& [item, count] : TakeDue(pass)) {
    const Substitute price = HasForGood(room, item) ? PriceOfShip(pass, item) : Substitute{};
    prizes[price.count ? price.item : item] += price.count ? price.count : count;
  }
  return prizes;
}
static void Claim(Room& room, const TCM_GET_INVITATION_REWARD& ask) {
  const auto pass = PassById(room, ask.GroupID);
  const PlacePrizes due = pass ? TakeDue(*pass) : PlacePrizes();
  if (due.empty()) return RefusePass(room, PROTO_ERROR::eError_Task_CannotGetReward);
  for (const auto& [item, count] : due) {
    const PaidPack track(room, PriceOfShip(*pass, item));
    Give(room, item, count);
  }
  Tell(room, pass);
}

static Ref<TLevelPackage> PackageOf(Room& room, const StdLevelPackage& row) {
  auto& sold = room.Kept(SM_BUY_LEVEL);
  sold.IsInit = true;
  auto& group =
      FindOrAdd(sold.BuyLevelGroups, &TBuyLevelGroup::GroupID, {.GroupID = std::uint32_t(row.invitationGroup)});
  if (!FindBy(group.LevelPackages, &TLevelPackage::Id, row.ID))
    group.LevelPackages.push_back(TLevelPackage{.Id = std::uint32_t(row.ID)});
  return FindBy(group.LevelPackages, &TLevelPackage::Id, row.ID);
}
static void BuyLevels(Room& room, const TCM_BUY_LEVEL& ask) {
  const auto row = FindMetaData<StdLevelPackage>(int(ask.LevelPackageId));
  if (!row || !ask.Num || !PassById(room, std::uint32_t(row->invitationGroup)))
    return RefusePass(room, PROTO_ERROR::eError_Task_CannotGetReward);
  const auto package = PackageOf(room, *row);
  if (package->BuyNum + ask.Num > std::uint32_t(row->count))
    return RefusePass(room, PROTO_ERROR::eError_Exchange_LimitCount_Max);
  if (!Pay(room, std::uint32_t(row->consume_type), Times(std::uint32_t(row->consume_num), ask.Num))) return;
  package->BuyNum += ask.Num;
  room.Send(
      SM_BUY_LEVEL,
      {.BuyLevelGroups = {TBuyLevelGroup{.LevelPackages = {package}, .GroupID = std::uint32_t(row->invitationGroup)}}});
  Raise(room, *GetMetaData<StdInvitationGroup>(row->invitationGroup), std::uint32_t(row->itemNum) * ask.Num);
}

// Tracks for money

static Ref<TInvitation> TrackOf(Room& room, const Row<StdInvitation>& row) {
  const auto pass = row ? PassById(room, std::uint32_t(row->invitationGroupID)) : nullptr;
  return pass ? FindBy(pass->Invitations, &TInvitation::InvitationId, row->ID) : nullptr;
}
static void OpenTrack(Room& room, const StdInvitation& row) {
  const auto pass = PassById(room, std::uint32_t(row.invitationGroupID));
  FindBy(pass->Invitations, &TInvitation::InvitationId, row.ID)->IsOpen = true;
  MakeDue(*pass);
  Tell(room, pass);
}
static bool MayOpen(Room& room, const Row<StdInvitation>& row) {
  const auto track = TrackOf(room, row);
  const auto before =
      track && row->UnlockCondition ? TrackOf(room, GetMetaData<StdInvitation>(row->UnlockCondition)) : track;
  return track && !track->IsOpen && (before == track || before->IsOpen);
}
static void AllowTrack(Room& room, const TCM_RECHARGE& ask) {
  const auto row = FindMetaData<StdInvitation>(int(ask.InvitationId));
  if (!MayOpen(room, row)) return RefusePass(room, PROTO_ERROR::eError_Task_CannotGetReward);
  Allow(room, Offer::Pass, ask.InvitationId);
  room.Send(SM_RECHARGE_RESULT, {.InvitationId = ask.InvitationId});
}
// Its prizes were what he wanted, and they are gone: he may like the next one less.
static bool WasForLastOne(Room& room, const StdInvitation& row) {
  const auto activity = ActivityOf(room, *GetMetaData<StdInvitationGroup>(row.invitationGroupID));
  return activity && OrderedAt(room) < activity->StartTime;
}
static void SellTrack(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  const auto row = FindMetaData<StdInvitation>(int(Allowed(room, Offer::Pass)));
  if (!row || row->recharge != product.Type_ID) return;
  const auto track = TrackOf(room, row);
  track && !track->IsOpen && !WasForLastOne(room, *row) ? OpenTrack(room, *row) : GiveWorthOf(room, product);
}
const Paid kTracks{SellTrack};
static bool OpenSoldTrack(Room& room, std::uint32_t goods) {   // the larger pack raises the pass, too
  constexpr int kLevels = 10;
  const int id = int(goods);
  for (const auto [number, row] : GetMetaDataMap<StdInvitation>()) {
    const bool isRest = row->BDCrecharge2 == id, isWhole = row->BDCrecharge3 == id;
    if (!isRest && !isWhole && row->BDCrecharge1 != id) continue;
    const auto track = TrackOf(room, row);
    const bool wasOpen = track && track->IsOpen, isRaised = isWhole || (isRest && wasOpen);
    if (!track || (wasOpen && !isRaised) || WasForLastOne(room, *row)) return false;
    if (!wasOpen) OpenTrack(room, *row);
    const auto pass = GetMetaData<StdInvitationGroup>(row->invitationGroupID);
    if (isRaised) Raise(room, *pass, std::uint32_t(kLevels * pass->ExpPoints));
  }
  return true;
}
const SoldInMall kTracksInMall{OpenSoldTrack};
static void BuyTrack(Room& room, const TCM_BUY_INVITATION& ask) {
  const auto row = FindMetaData<StdInvitation>(int(ask.InvitationId));
  if (!MayOpen(room, row)) return RefusePass(room, PROTO_ERROR::eError_Task_CannotGetReward);
  if (Pay(room, std::uint32_t(row->currencyType), std::uint32_t(row->currencyNum))) OpenTrack(room, *row);
}

// Tasks: three lists for each pass, of today, of the week and of the season

static Ref<TTaskGroup> TasksOf(Room& room, const StdInvitationTask& row) {
  auto& tasks = room.Kept(SM_TASK);
  tasks.IsInit = true;
  if (const auto known = FindBy(tasks.TaskGroups, &TTaskGroup::TaskGroupID, row.ID)) return known;
  Ref<TTaskGroup> group =
      TTaskGroup{.GroupID = std::uint32_t(row.InvitationGroupID), .TaskGroupID = std::uint32_t(row.ID)};
  for (const auto& task : RowsWhere(&StdTaskManage::Taskgroup, row.ID)) {
    if (task->src != PROTO_TASKMANAGE::Src_CarnivalParty) continue;
    const auto needed = std::uint32_t(task->ConditionP1),
               reached = std::min(ReachedSoFar(room, Goal(task->completeCondition)), needed);
    group->TaskLists.push_back(TTask{.Id = Format("pass-{0}", task->protoID),
                                     .StdId = std::uint32_t(task->protoID),
                                     .Progress = reached,
                                     .Status = reached == needed ? Done : Open});
  }
  tasks.TaskGroups.push_back(group);
  return group;
}
static List<Ref<TTaskGroup>> AllTasks(Room& room) {
  List<Ref<TTaskGroup>> all;
  for (const auto& pass : PassesOf(room))
    for (const auto& row : RowsWhere(&StdInvitationTask::InvitationGroupID, pass->ID))
      all.push_back(TasksOf(room, *row));
  return all;
}
static void Tell(Room& room, const TTaskGroup& group, const Ref<TTask>& task) {
  room.Send(
      SM_TASK,
      {.TaskGroups = {TTaskGroup{.TaskLists = {task}, .GroupID = group.GroupID, .TaskGroupID = group.TaskGroupID}}});
}
static void Count(Room& room, Goal goal, std::uint32_t count) {
  for (const auto& group : AllTasks(room))
    for (const auto& task : group->TaskLists) {
      const auto row = FindMetaData<StdTaskManage>(int(task->StdId));
      if (!row || row->completeCondition != int(goal) || task->Status != Open) continue;
      const auto needed = std::uint32_t(row->ConditionP1);
      const std::uint32_t before = std::exchange(task->Progress, CountOn(goal, task->Progress, count, needed));
      if (task->Progress == needed) task->Status = Done;
      if (task->Progress != before) Tell(room, *group, task);
    }
}
const Deeds kPassDeeds{Count};

static void Reward(Room& room, const TTaskGroup& group, const Ref<TTask>& task) {
  task->Status = Rewarded;
  room.Number(kRaisedPass) = group.GroupID;
  GiveAll(room, GetMetaData<StdTaskManage>(int(task->StdId)), "unLvReward", "unLvRewardNum");
  room.Number(kRaisedPass) = 0;
  Tell(room, group, task);
}
static bool IsBadge(std::uint32_t item) { return GetMetaData<StdItem_Stuff>(int(item))->item_type == kBadges; }
// Before it ends: badges raise the pass for which he has earned them, and all else follows him by letter.
static PlacePrizes TakeDone(Room& room, const TTaskGroup& group) {
  PlacePrizes prizes;
  for (const auto& task : group.TaskLists) {
    const auto row = FindMetaData<StdTaskManage>(int(task->StdId));   // an earlier version may have had it
    if (task->Status != Done || !row) continue;
    task->Status = Rewarded;
    AddTo(prizes, ItemsIn(row, "unLvReward{0}", "unLvRewardNum{0}"));
  }
  room.Number(kRaisedPass) = group.GroupID;
  std::erase_if(prizes, [&](const auto& prize) {
    const bool isBadge = IsBadge(prize.first);
    if (isBadge) Give(room, prize.first, prize.second, Telling::Silently);
    return isBadge;
  });
  room.Number(kRaisedPass) = 0;
  return prizes;
}
static void SendDone(Room& room, const List<Ref<TTaskGroup>>& groups) {
  constexpr std::uint32_t kLetter = 68;
  PlacePrizes all;
  for (const auto& group : groups)
    for (const auto& [item, count] : TakeDone(room, *group)) all[item] += count;
  if (!all.empty()) RenewLetter(room, kLetter, all);
}
static bool RewardTask(Room& room, std::uint32_t id) {
  for (const auto& group : AllTasks(room)) {
    const auto task = FindBy(group->TaskLists, &TTask::StdId, id);
    if (!task || task->Status != Done) continue;
    Reward(room, *group, task);
    return true;
  }
  return false;
}
const Claimed kPassTasks{PROTO_TASKMANAGE::Src_CarnivalParty, RewardTask};

template <int cycle>
static void Renew(Room& room) {
  auto& tasks = room.Kept(SM_TASK).TaskGroups;
  const auto isOver = [](const Ref<TTaskGroup>& group) {
    const auto row = FindMetaData<StdInvitationTask>(int(group->TaskGroupID));
    return row && row->FreshCycle == cycle;
  };
  SendDone(room, Where(tasks, isOver));
  std::erase_if(tasks, isOver);
  AllTasks(room);
  room.Tell(SM_TASK);
}

// Wheels

static Ref<TLotteryGroup> WheelOf(Room& room, const StdInvitationTurntable& row) {
  auto& wheels = room.Kept(SM_LOTTERY);
  wheels.IsInit = true;
  if (!FindBy(wheels.LotteryGroups, &TLotteryGroup::LotteryId, row.ID))
    wheels.LotteryGroups.push_back(
        TLotteryGroup{.LotteryId = std::uint32_t(row.ID), .GroupID = std::uint32_t(row.invitationGroup)});
  return FindBy(wheels.LotteryGroups, &TLotteryGroup::LotteryId, row.ID);
}
static void Spin(Room& room, const TCM_LOTTERY& ask) {
  const auto row = FindMetaData<StdInvitationTurntable>(int(ask.LotteryId));
  if (!row || !PassById(room, std::uint32_t(row->invitationGroup)))
    return RefusePass(room, PROTO_ERROR::eError_Task_CannotGetReward);
  const auto wheel = WheelOf(room, *row);
  List<Row<StdInvitationAward>> left =
      Where(RowsWhere(&StdInvitationAward::awardGroup, row->awardGroup),
            [&](auto& award) { return award->isTurntable && !FindBy(wheel->LotteryList, &TLottery::Id, award->ID); });
  if (left.empty()) return RefusePass(room, PROTO_ERROR::eError_Task_CannotGetReward);
  const auto prices = GetPropertyList<std::int32_t>(row, "itemNum");
  const std::size_t drawn = std::min(wheel->LotteryList.size(), prices.size() - 1);
  if (!TakeAll(room, {{std::uint32_t(row->item), std::uint32_t(prices[drawn])}})) return;
  if (left.size() > 1) left.pop_back();   // the great one comes last
  const auto prize = left[std::uniform_int_distribution<std::size_t>(0, left.size() - 1)(gChance)];
  const Ref<TLottery> won = TLottery{.Id = std::uint32_t(prize->ID), .Num = 1};
  wheel->LotteryList.push_back(won);
  Give(room, std::uint32_t(prize->item), std::uint32_t(prize->itemNum));
  NameAfterShow(room);
  Did(room, kDraws);
  room.Send(SM_LOTTERY, {.LotteryGroups = {TLotteryGroup{
                             .LotteryId = wheel->LotteryId, .LotteryList = {won}, .GroupID = wheel->GroupID}}});
}

static void TellStage(Room& room) {   // of the theme's passes, one runs after the other
  TSM_STAGE answer;
  for (const auto& stage : EveryRow<StdInvitationStage>())
    for (const std::int32_t group : GetPropertyList<std::int32_t>(stage, "InvitationGroupId"))
      if (const auto pass = answer.Stages.empty() ? PassById(room, std::uint32_t(group)) : nullptr)
        answer.Stages = {TStage{
            .ID = std::uint32_t(stage->ID), .CurGroupID = pass->GroupID, .Level = pass->Level, .Exp = pass->Exp}};
  room.Send(SM_STAGE, answer);
}
static void TellData(Room& room, const TCM_GET_ACTIVITY_DATA& ask) {
  for (const auto& row : PassesOf(room)) {
    PassOf(room, *row);
    for (const auto& package : RowsWhere(&StdLevelPackage::invitationGroup, row->ID)) PackageOf(room, *package);
    for (const auto& wheel : RowsWhere(&StdInvitationTurntable::invitationGroup, row->ID)) WheelOf(room, *wheel);
  }
  switch (ask.ActivityDataType) {
    case eInvitation: return room.Tell(SM_INVITATION);
    case eTask: AllTasks(room); return room.Tell(SM_TASK);
    case eLevelPackage: return room.Tell(SM_BUY_LEVEL);
    case eLOTTERY: return room.Tell(SM_LOTTERY);
    case eSTAGE: return TellStage(room);
  }
}

// A pass that has come back, such as with a season, begins anew.
const NumberName kPassEnds{"end of pass {0}"};
static void BeginAnew(Room& room) {
  for (const auto& pass : room.Kept(SM_INVITATION).InvitationGroups) {
    const auto row = FindMetaData<StdInvitationGroup>(int(pass->GroupID));
    const auto activity = row ? ActivityOf(room, *row) : nullptr;
    const std::int64_t end = row ? room.Number(kPassEnds, row->ID) : 0;
    if (!end || (activity && activity->StopTime == end)) continue;
    SendDone(room, Where(room.Kept(SM_TASK).TaskGroups, [&](auto& one) { return one->GroupID == pass->GroupID; }));
    SendAfter(room, TakeForLetter(room, *pass));
    SendAfter(room, TakeCommonPrizes(room, *row));
  }
  for (const auto& row : PassesOf(room)) {
    const std::int64_t end = ActivityOf(room, *row)->StopTime;
    const std::int64_t last = std::exchange(room.Number(kPassEnds, row->ID), end);
    if (!last || last == end) continue;
    const auto isIts = [&](const auto& record) { return int(record->GroupID) == row->ID; };
    ForgetCommonPrizes(room, *row);
    std::erase_if(room.Kept(SM_INVITATION).InvitationGroups, isIts);
    std::erase_if(room.Kept(SM_BUY_LEVEL).BuyLevelGroups, isIts);
    std::erase_if(room.Kept(SM_LOTTERY).LotteryGroups, isIts);
    std::erase_if(room.Kept(SM_TASK).TaskGroups, isIts);
    for (const auto& track : RowsWhere(&StdInvitation::invitationGroupID, row->ID))
      for (const int goods : {track->BDCrecharge1, track->BDCrecharge2, track->BDCrecharge3}) SellAgain(room, goods);
    for (const auto data : {eInvitation, eTask, eLevelPackage, eLOTTERY}) TellData(room, {.ActivityDataType = data});
  }
}

// Rankings by level: of each pass, and of the theme's passes together; each of all servers, and of his own

static List<Row<StdInvitationGroup>> PassesRankedIn(int type) {
  const auto isIt = [=](const auto& row) { return row.RankType == type || row.RankType2 == type; };
  auto passes = RowsWhere<StdInvitationGroup>(isIt);
  for (const auto& stage : RowsWhere<StdInvitationStage>(isIt))
    for (const std::int32_t group : GetPropertyList<std::int32_t>(stage, "InvitationGroupId"))
      if (const auto pass = FindMetaData<StdInvitationGroup>(group)) passes.push_back(pass);
  return passes;
}
static Contest OfPasses(std::uint32_t type, int activity) {
  return {.type = type,
          .deed =
              [=](Room& room, std::uint32_t) {
                std::uint64_t levels = 0;
                for (const auto& row : PassesRankedIn(int(type)))
                  if (const auto pass =
                          FindBy(room.Kept(SM_INVITATION).InvitationGroups, &TInvitationGroup::GroupID, row->ID))
                    levels += pass->Level - 1;
                return levels;
              },
          .best = 60,
          .activity = std::uint32_t(activity),
          .end =
              [=](Room& room) {
                std::int64_t last = 0;
                for (const auto& row : PassesRankedIn(int(type)))
                  if (const auto activity = ActivityOf(room, *row))
                    last = std::max(last, std::int64_t(activity->StopTime) - row->RankSettleTime);
                return last > room.time() ? last : 0;
              },
          .letter = 36};
}
template <class Record>
static void AddRankings(List<Contest>& all) {
  for (const auto& row : EveryRow<Record>())
    for (const int type : {row->RankType, row->RankType2})
      if (type) all.push_back(OfPasses(std::uint32_t(type), row->ActivityID));
}
const Contests kPassRankings{[] {
  List<Contest> all;
  AddRankings<StdInvitationGroup>(all);
  AddRankings<StdInvitationStage>(all);
  return all;
}};

const Answers kPasses{{CM_GET_ACTIVITY_DATA, TellData},  {CM_BUY_LEVEL, BuyLevels},
                      {CM_GET_INVITATION_REWARD, Claim}, {CM_LOTTERY, Spin},
                      {CM_BUY_INVITATION, BuyTrack},     {CM_RECHARGE, AllowTrack}};
const Events kPassClock{{EachSecond, BeginAnew}, {EachMorning, Renew<0>}, {EachMonday, Renew<1>}};
}
