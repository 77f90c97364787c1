// Shows the task of a ship, and how far she is on the way to her keepsake.
#include "ships/keepsakes/ExclusiveTaskSubUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/ships/keepsake_growth.h"
#include "data/global/ships/keepsakes.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeParam.h"
#include "tables/StdKeepsakeTask.h"
#include "tables/StdTaskManage.h"
#include "ui/cells/prices.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"

// Shows a ship's current task, the price of swapping it for another, and a bar for her way to the
// keepsake. Task, counts and status come from the server's record in the store, limits and prices
// from tables. ReceiveTaskInfo redraws on each answer for this ship and starts the bar's count if
// none is running. CountUp moves the bar from the progress last seen to the present one, then
// notes it in mSeen and tells the server, so that the same steps aren't played again.
const TemplateOf<ExclusiveTaskSubUILogic> kTemplate{"Exclusive/ExclusiveTaskSubFrame"};

namespace {
// The values are row ids, counted on from 1 to 4, so the order must match the table.
enum Setting { FreeRefreshes = 1, AllRefreshes, RefreshCurrency, RefreshPrice };   // rows of StdKeepsakeParam
// Compared with the KeepsakeStatus that the server sends as 0, 1 or 2, so the order matters here
// too.
enum Status { Running, Done, Over };
}
static int Get(Setting setting) {
  const auto row = FindMetaData<StdKeepsakeParam>(setting);
  // A missing row counts as 0. Without the row for AllRefreshes, for example, ClickReflesh refuses
  // at once.
  return row ? row->Value : 0;
}

Ref<PROTO_KEEPSAKE::TSCM_TASK_INFO> ExclusiveTaskSubUILogic::TaskInfo() const {
  return ValueAt(Datas<Keepsakes>().Tasks, mShipId);
}

void ExclusiveTaskSubUILogic::OnOpen(const Any& param) {
  if (const int* ship = param.TryGet<int>()) mShipId = std::uint32_t(*ship);
}
void ExclusiveTaskSubUILogic::ShowUI(const Any& param) {
  // An answer to a refresh from an earlier visit shall not play the effect now.
  mAsksForAnother = false;
  TabPage::ShowUI(param);
  goParReflesh.SetActive(false);
  if (const auto info = TaskInfo()) ShowProgress(*info);
}
void ExclusiveTaskSubUILogic::HideUI() {
  // A count cut off here hasn't reached mSeen yet, so it starts again from the same number at the
  // next visit.
  if (mCount) mCount->Stop();
  mCount.reset();
  TabPage::HideUI();
}

// One that she hasn't got yet is a dark shape.
void ExclusiveTaskSubUILogic::ReloadDatas() {
  const auto worn = Datas<Keepsakes>().GetKeepsakeByShipID(mShipId);
  const auto kind = KeepsakeOfShip(mShipId);
  const auto info = TaskInfo();
  mSkills.SetActive(bool(kind));
  if (kind) {
    mFace->ShowKind(*kind);
    // A keepsake she doesn't have is shown with the skills of its first star.
    mSkills->Show(*kind, worn ? worn->Star : 1, bool(worn));
    texTaskKeepsake->path = PathManager::GetItemIconPath(kind->BigRes);
  }
  mPicture->color = worn ? Colour4() : Colour4{0, 0, 0, 1};
  goHaveTask.SetActive(bool(info));
  lblNotHave.SetActive(!info);
  if (info) ShowTask(*info);
}

void ExclusiveTaskSubUILogic::ShowTask(const Info& info) {
  const auto task = FindMetaData<StdTaskManage>(int(info.TaskID));
  // Without a row for the task, needed is 0, the texts are empty and the bar stays at 0, which
  // also avoids dividing by zero. A progress of 3 with 4 needed fills it to 0.75.
  const int needed = task ? task->ConditionP1 : 0;
  lblTaskDesc->text = task ? ToText(task->taskName) : "";
  lblTaskProgress->text = task ? Format("{0}/{1}", info.TaskProgress, needed) : "";
  mTaskBar->Set(needed > 0 ? float(info.TaskProgress) / float(needed) : 0);
  ShowStars(sprTaskStar, task ? std::uint32_t(task->buildingLv) : 0);
  goParSuccess.SetActive(info.KeepsakeStatus == Done);
  // This is the button that claims the reward, so it appears just while the task is done and not
  // yet over.
  goTaskProgress.SetActive(info.KeepsakeStatus == Done);
  lblTaskRefleshDesc.SetActive(info.KeepsakeStatus != Over);
  lblReward.SetActive(info.KeepsakeStatus == Over);
  lblReward->text = Localise("ID_Task_StatusFinished");
  ShowRefresh(info);
}
void ExclusiveTaskSubUILogic::ShowRefresh(const Info& info) {
  // One counter runs through the free refreshes and then the paid ones, and the total includes the
  // free ones. With 2 free of 5 in all, used 1 leaves 1 of 2 free; used 3 shows the price and 2 of
  // 5 left; used 5 switches to the other text.
  const int used = int(info.FreshTaskNum), free = Get(FreeRefreshes), all = Get(AllRefreshes);
  const bool isRunning = info.KeepsakeStatus == Running, isFree = used < free;
  btnTaskReflesh.SetActive(isRunning && info.IsRandom);
  lblBtnTaskRefleshDesc.SetActive(isRunning && isFree);
  goCost.SetActive(isRunning && !isFree);
  StandsFor(btnTaskReflesh.Object(), isFree ? kFreeNow : "paid");
  lblBtnTaskRefleshDesc->text = Localise("ID_Exclusive_Desc_20", free - used, free);
  lblCostNum->text =
      Localise(used < all ? "ID_Exclusive_Desc_21" : "ID_Exclusive_Desc_22", Get(RefreshPrice), all - used, all);
  NameCurrency(*lblCostNum, Get(RefreshCurrency));
  sprCostIcon->spriteName = GameUtil::GetNewCurrencyIcon(Get(RefreshCurrency));
}
void ExclusiveTaskSubUILogic::ReceiveTaskInfo(const Info& info) {
  // The message may be about another ship, whose numbers don't belong on this page.
  if (info.WarshipStdID != mShipId) return;
  ReloadDatas();
  // While a count runs it is left to finish: a new one would take its place in mCount and start
  // over from the old number.
  if (!mCount) ShowProgress(info);
  // Reads and clears the flag in one go, so one granted refresh plays the effect once.
  if (!std::exchange(mAsksForAnother, false)) return;
  Replay(goParReflesh);
}

// The way to the keepsake

void ExclusiveTaskSubUILogic::ShowCount(float count, int all) {
  // The number is cut to a whole one while the bar keeps the fraction: 2.9 of 10 reads 2/10 with
  // the bar at 0.29.
  lblKeepsakeProgress->text = Format("{0}{1}/{2}", Localise("ID_Exclusive_Desc_18"), int(count), all);
  texProgress->Set(all > 0 ? count / float(all) : 0);
}
void ExclusiveTaskSubUILogic::ShowProgress(const Info& info) {
  const auto row = FindMetaData<StdKeepsakeTask>(int(mShipId));
  const int now = int(info.KeepsakeProgress), all = row ? row->TotalTaskNum : 0;
  int& seen = mSeen[mShipId];
  // Takes the later of what was counted here and what the server knows, but no more than the
  // present progress. Seen 0, server 3, now 5 counts from 3 to 5. Seen 5, server still 3, now 5
  // doesn't move.
  seen = std::min(std::max(seen, int(info.LastKeepsakeProgress)), now);
  lblProgressAdd.SetActive(seen < now);
  ShowCount(float(seen), all);
  if (seen < now)
    mCount = CountUp(seen, now, all);
  else
    ShowCount(float(now), all);
}
// What has been seen once doesn't move again.
Routine ExclusiveTaskSubUILogic::CountUp(int from, int to, int all) {
  constexpr int kCounts = 150;                  // in StdUiSound
  constexpr float kASecond = 1, kLongest = 3;   // so many of them; in seconds, however many there are
  // Small gains go at one step a second, so 2 steps take 2 seconds. Larger ones speed up to end
  // within 3: for 30 steps the speed is 10.
  const float speed = std::max(kASecond, float(to - from) / kLongest);
  UISoundPlayer::PlayUISound(kCounts);
  lblProgressAdd->text = Localise("ID_Exclusive_Desc_17", to - from);
  // Steps by the time of each frame, so the pace doesn't depend on the frame rate. The last step
  // may not land on the target, which is why the exact value is drawn after the loop.
  for (float count = float(from); count < float(to); count += speed * gClock.delta) {
    ShowCount(count, all);
    co_await NextFrame();
  }
  ShowCount(float(to), all);
  lblProgressAdd.SetActive(false);
  mSeen[mShipId] = to;
  SendServerTaskInfo(mShipId, 1);
  // The local record is brought up to date at once, without waiting for the server's answer.
  if (const auto info = TaskInfo()) info->LastKeepsakeProgress = std::uint32_t(to);
  // Empty again, so that the next task info may start a count.
  mCount.reset();
}

void ExclusiveTaskSubUILogic::ClickReflesh() {
  const auto info = TaskInfo();
  if (!info) return;
  const int used = int(info->FreshTaskNum);
  if (used >= Get(AllRefreshes)) return ShowToast(Localise("ID_eError_KeepsakeFlesh"));
  // The price matters just when the free ones are used up. The total limit is checked before it,
  // so a player at the limit isn't told to get more currency.
  if (used >= Get(FreeRefreshes) && GameUtil::GetCurrencyNum(Get(RefreshCurrency)) < Get(RefreshPrice))
    return ShowToast(Localise("ID_eError_ItemNotEnough"));
  SendServerFreshTask(mShipId);
  // The flag is set in the callback and not at the click, so asking alone doesn't make the next
  // task info play the effect.
  OnceHeAgrees({this, [this] { mAsksForAnother = true; }});
}
void ExclusiveTaskSubUILogic::ClickReward() {
  const auto info = TaskInfo();
  if (info && info->KeepsakeStatus == Done) SendServerKeepsakeReward(mShipId);
}
