/*
 * Runs the page of a festival's pass, which may go through several stages, each with a group of
 * its own. It builds on PassScreen and adds the stage bar, the ranking of all servers and the
 * rewards for what the players reach together. What is known of the stage and the players is read
 * from Datas<ThemeWarOrder>, and ShowUI asks for both. mGroup is the pass shown and mRunning the
 * one that runs; ReloadDatas moves the first along with the second. ThemeSeverRewardContent is a
 * part with its own reload, which the page shows again while it is visible.
 */
#include "events/passes/ThemeWarorderUILogic.h"

#include "core/device/game_prefs.h"
#include "core/doors/shops.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/web_shop.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ACTIVITY.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationGlobalReward.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdInvitationStage.h"
#include "ui/common/QuickUI.h"
#include "ui/common/event_ends.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_CARNIVAL_PARTY;

const TemplateOf<ThemeWarorderUILogic> kTemplate{"ThemeWarorderFrame"};

static const auto& Stage() { return Datas<ThemeWarOrder>().ThemeWarStageInfo; }
static Row<StdInvitationStage> StageRow() {   // none: this pass doesn't run in stages
  return Stage() ? FindMetaData<StdInvitationStage>(int(Stage()->ID)) : Row<StdInvitationStage>();
}
static int RunningGroup() {   // as the servers say, or else the calendar
  // A stage whose CurGroupID is 0 is treated like no stage, and the calendar decides. A result of
  // 0 means that nothing runs.
  if (Stage() && Stage()->CurGroupID) return int(Stage()->CurGroupID);
  const auto running = GetStageThemeWarGroupData();
  return running ? int(running->GroupID) : 0;
}
// While no group runs, this ends in a toast, even if the argument names a group. An argument that
// yields 0 opens the running one.
const QuickUI::Jump kJump{QuickUI_ThemeActivity_Warorder, [](const Any& argument) {
                            const int asked = QuickUI::NumberIn(argument, 0), running = RunningGroup();
                            if (!running) return ShowToast(Localise("ID_eError_Activity_Closed"));
                            Open<ThemeWarorderUILogic>(OpenCombatParam{.groupId = asked ? asked : running});
                          }};

static int Players() {
  const auto& info = Datas<ThemeWarOrder>().ThemeGlobalRewardInfo;
  return info ? int(info->Num) : 0;
}
static List<Ref<TInvitation>> PaidTracks(int group) {   // of his record
  const auto pass = Datas<Carnival>().GetCarnivalInviationInfo(std::uint32_t(group));
  const auto row = GetStdInvitationGroup(group);
  if (!pass || !row) return {};
  // The result keeps the order of the record, not that of the three columns. It is empty as long
  // as the record or the row is missing.
  return Where(pass->Invitations, [&](auto& track) {
    const int id = int(track->InvitationId);
    return id == row->InvitationId1 || id == row->InvitationId2 || id == row->InvitationId3;
  });
}

void ThemeWarorderUILogic::OnOpen(const Any& param) {
  const auto* wish = param.TryGet<OpenCombatParam>();
  // Reopened without a wished group, the page keeps the one it had. Otherwise both fields start
  // from the running group before PassScreen::OnOpen gets the wish.
  if (!mGroup || (wish && wish->groupId)) mRunning = mGroup = RunningGroup();
  PassScreen::OnOpen(param);
}
void ThemeWarorderUILogic::ShowUI(const Any& param) {
  PassScreen::ShowUI(param);
  SendServerCarnivalListInfo(eSTAGE);
  if (mGroup) SendServerThemeWarorderPlayerNum(std::uint32_t(mGroup));
}
void ThemeWarorderUILogic::OnUpdate() {
  const auto row = GetStdInvitationGroup(mGroup);
  // The swap of mAskedAt comes last, so it happens only once the event is over. From then on the
  // rest runs once per change of server time.
  if (!row || !IsEventOver(row->ActivityID) || std::exchange(mAskedAt, CurServerTime()) == CurServerTime()) return;
  const auto running = GetStageThemeWarGroupData();
  // With nothing in the calendar this falls back to the row shown, whose event is over, so
  // isFollowed becomes false.
  const auto next = running ? GetStdInvitationGroup(int(running->GroupID)) : row;
  const bool isFollowed = mGroup == mRunning && next && !IsEventOver(next->ActivityID);
  // If a next pass is under way and the page was showing the running one, the new stage is asked
  // for and the page stays. In the other cases PassScreen decides what an ended event means.
  isFollowed ? SendServerCarnivalListInfo(eSTAGE) : PassScreen::OnUpdate();
}
void ThemeWarorderUILogic::ReloadDatas() {
  const int before = mGroup;
  const int last = std::exchange(mRunning, RunningGroup());
  // If 3 was shown and was the running one, and now 4 runs, the page goes to 4; a page showing 2
  // stays at 2. This is settled before PassScreen::ReloadDatas, so that all parts are filled for
  // the same group.
  if (!mGroup || mGroup == last) mGroup = mRunning;   // whoever looks at the running one is led on to the next
  PassScreen::ReloadDatas();
  ShowStages();
  mPlayers->text = GameUtil::SpiltMoney(std::uint32_t(Players()));
  mAllServerNews.SetActive(!GetThemeWarorderCanReward(mGroup).empty());
  const auto stage = StageRow();
  const auto row = GetStdInvitationGroup(mGroup);
  // A stage has the say over the pass's own row; with neither, the button is hidden.
  mGlobalRank.SetActive((stage ? stage->RankType2 : row ? row->RankType2 : 0) > 0);
  if (mAllServer->IsVisible()) mAllServer->ShowPass(mGroup);
  // Without this test every reload would send the requests below again.
  if (!mGroup || mGroup == before) return;
  SendServerThemeWarorderPlayerNum(std::uint32_t(mGroup));
  // A former group of 0 means that the page had none yet, which is no change of stage.
  if (before) AskForPasses();   // the next stage has begun
}

List<int> ThemeWarorderUILogic::Money() const {
  constexpr int kMallCoins = 29;
  return {kMallCoins};
}
int ThemeWarorderUILogic::RankingType() const {
  const auto stage = StageRow();
  return stage ? stage->RankType : PassScreen::RankingType();
}
std::string ThemeWarorderUILogic::Dates() const {   // of the stage that runs, if there are stages
  // A row from StageRow implies that Stage() is set, so it can be dereferenced here. If the
  // current group is 0 or has no row, the dates are those of the group shown.
  const int running = StageRow() ? int(Stage()->CurGroupID) : 0;
  return DatesOfPass(running && GetStdInvitationGroup(running) ? running : mGroup, "yyyy.MM.dd HH:mm:ss");
}

// Stages

void ThemeWarorderUILogic::ShowStages() {
  const auto row = StageRow();
  List<int> groups;
  // Columns that are 0 or name a group without a row are left out, so the cells follow one another
  // without gaps. Without a stage the loop doesn't run and the bar is empty.
  for (int n = 1; row && n <= row->MaxGroupNum; ++n)
    if (const int group = NumberedColumn(row, "InvitationGroupId", n); group > 0 && GetStdInvitationGroup(group))
      groups.push_back(group);
  // With groups 11, 12 and 13 and 12 on show, this is 1. A group that isn't among them gives 3,
  // which is past the last cell.
  mStages.Choose(int(std::ranges::find(groups, mGroup) - groups.begin()));
  mStages.Fill(groups.size(), [&](PrefabThemeStageItem& cell, int i) {
    cell.Show(groups[std::size_t(i)], std::size_t(i) + 1 == groups.size());
  });
}
static float PartOf(const Ref<PROTO_ACTIVITY::TActivity>& activity) {   // that has passed
  constexpr float kBegun = 0.1f;
  if (!activity) return kBegun;
  const std::int64_t now = CurServerTime(), start = activity->StartTime, stop = activity->StopTime;
  if (now < start) return kBegun;
  // From 1000 to 2000, a time of 1250 gives 0.25. Reaching the division means start <= now < stop,
  // so the divisor can't be zero.
  return now >= stop ? 1 : float(now - start) / float(stop - start);
}
void ThemeWarorderUILogic::PrefabThemeStageItem::Show(int group, bool) {
  mGroup = group;
  // Stage() is dereferenced untested: ShowStages makes cells only when there is a stage, and only
  // for groups that have a row.
  const int running = int(Stage()->CurGroupID);
  const auto row = GetStdInvitationGroup(group);
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(row->ActivityID);
  mName->text = Localise(row->Names);
  mTime->text = DatesOfPass(group, "MM.dd");
  mSelect.SetActive(group == running);
  // The comparison gives 1 or 0: stages before the running one are full, later ones empty. This
  // relies on group numbers that rise from stage to stage.
  mProgress->Set(group == running ? PartOf(activity) : group < running);
}
void ThemeWarorderUILogic::PrefabThemeStageItem::OnClickStage() {
  // A press doesn't change the group shown; it just says that the other stages aren't open.
  if (int(Stage()->CurGroupID) != mGroup) ShowToast(Localise("ID_ThemeWarorderStageNotOpenTime"), Refusal);
}

// Ways on

void ThemeWarorderUILogic::OfferTrack(const StdInvitation& track) const {
  OpenByName("ThemeWarorderBuyUILogic", track.ID);
}
static Row<StdInvitation> LockedTrack(int group) {   // the first one; none: all are open
  for (const auto& track : GetCarnivalInvitationsByLimitPreview(std::uint32_t(group)))
    if (IsTrackLocked(*track)) return track;
  return Row<StdInvitation>();
}
void ThemeWarorderUILogic::OnClaim() {   // once a day it also offers what he could have besides
  // The player's id is part of the key, so several players on one device are each reminded once a
  // day.
  const std::string key = "Themewarorder_Reward_" + Datas<Player>().RoleId();
  const int today = Now().DayNumber();
  const auto track = LockedTrack(mGroup);
  if (track && GamePrefs::GetInt(key) < today) {
    // Saved before the offer opens, so a second claim on the same day goes straight to the
    // rewards. The claim below is made in either case.
    GamePrefs::SetInt(key, today);
    OfferTrack(*track);
  }
  PassScreen::OnClaim();
}
static void OpenRanking(int group, bool isGlobal) {
  // Outside a stage the ranking gets -1 as the stage's id.
  OpenByName("PeaksCombatRankUILogic",
             OpenCombatParam{
                 .groupId = group, .stageId = Stage() ? int(Stage()->ID) : -1, .isGlobal = isGlobal, .isTheme = true});
}
void ThemeWarorderUILogic::OnRanking() { OpenRanking(mGroup, false); }
void ThemeWarorderUILogic::OnGlobalRank() { OpenRanking(mGroup, true); }
void ThemeWarorderUILogic::OnShop() { OpenWebshopUIlogic(webshopGood_CarnivalGoods); }
void ThemeWarorderUILogic::OnHome() { GameManager::UIManager().PopAllUIS(); }
void ThemeWarorderUILogic::OnAddLevels() { OpenWebshopUIlogic(webshopGift_CarnivalGifts); }

// What everybody has reached together

void ThemeSeverRewardContent::LoadResource() {
  // Loading again must not repeat the setup below.
  if (IsInitUI()) return;
  Screen::LoadResource();
  // Both rows ignore which step was pressed, since Claim asks for everything that can be had.
  mFree->onTake = mPaid->onTake = [this](std::uint32_t) { Claim(); };
}
void ThemeSeverRewardContent::ShowPass(int group) {
  const bool wasVisible = IsVisible();
  mGroup = group;
  ShowUI();
  // Scrolls only when the part appears. The page calls ShowPass at each reload while this is
  // visible, and that must not move the rows under the player's finger. It follows ShowUI because
  // mTaken is set in ReloadDatas.
  if (!wasVisible) {
    mFree->StartAt(mTaken);
    mPaid->StartAt(mTaken);
  }
}
void ThemeSeverRewardContent::Claim() { SendServerThemeWarorderGetGlobalReward(GetThemeWarorderCanReward(mGroup)); }
void ThemeSeverRewardContent::ReloadDatas() {
  const auto row = GetStdInvitationGroup(mGroup);
  const auto steps =
      row ? GetStdGlobalInvitationAwards(row->GlobalRewardGroupID) : List<Row<StdInvitationGlobalReward>>();
  const auto paidTracks = PaidTracks(mGroup);
  const bool isPaid = AnyOf(paidTracks, [](auto& track) { return track->IsOpen; });
  const auto& taken = Datas<ThemeWarOrder>().ThemeGlobalRewards;
  mNumber->text = GameUtil::SpiltMoney(std::uint32_t(Players()));
  mLockTip.SetActive(!isPaid);
  // Names the track that opens the paid row: the first one in the record, or else the first column
  // of the table. With 0 no row is found and the text stays empty.
  const int firstPaid = !paidTracks.empty() ? int(paidTracks[0]->InvitationId) : row ? row->InvitationId1 : 0;
  const auto track = FindMetaData<StdInvitation>(firstPaid);
  mLockDesc->text = track ? Localise("ID_ThemeWarorder_GlobalLockDesc", track->name) : "";
  List<PrizeStep> free, paid;
  int lastFree = 0, lastPaid = 0;
  for (const auto& step : steps) {
    const auto known =
        taken ? FindBy(taken->GlobalRewards, &TGlobalReward::GlobalRewardID, std::uint32_t(step->ID)) : nullptr;
    const auto stateOf = [&](bool isTaken, bool isOpen) {
      // Taken comes before all else. With a step at 500 players, 499 gives NotYet and 500 gives
      // Waits; a paid step also needs an open paid track.
      return isTaken ? Prize::Taken : isOpen && Players() >= step->buyPlayerNum ? Prize::Waits : Prize::NotYet;
    };
    // Counted from 1, so that 0 can mean none: if the third step is taken, free holds two entries
    // here and this becomes 3.
    if (known && known->Free) lastFree = int(free.size()) + 1;
    // Uses the size of free as well, because both lists grow together and neither has this step
    // yet.
    if (known && known->Recharge) lastPaid = int(free.size()) + 1;
    free.push_back({.id = std::uint32_t(step->ID),
                    .count = step->buyPlayerNum,
                    .prize = {step->freeItem1, step->freeItemNum1},
                    .state = stateOf(known && known->Free, true)});
    paid.push_back({.id = std::uint32_t(step->ID),
                    .count = step->buyPlayerNum,
                    .prize = {step->rechargeItem1, step->rechargeItemNum1},
                    .state = stateOf(known && known->Recharge, isPaid)});
  }
  // The paid row decides where both begin if its track is open and something of it was taken;
  // otherwise the free row does.
  mTaken = isPaid && lastPaid ? lastPaid : lastFree;
  mFree->Show(free, Players());
  mPaid->Show(paid, Players());
}
