// Draws whichever event it is from its records.
#include "events/carnival/CarnivalScreen.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/dates.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "tables/StdTaskManage.h"
#include "tables/StdThe7dayActivityShop.h"
#include "tables/StdThe7dayProgressReward.h"
#include "ui/cells/prices.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/touch.h"

// Draws an event of several days: the day buttons, the chosen day's tasks or bargain, and the
// track of chests, and sends claims and purchases. ReloadDatas fetches the event once and hands it
// to each part, so that one redraw agrees with itself. Clicks on a day or a tab change mDay or
// mTab and then redraw. Places count from 0, while days count on from FirstDay. One award window
// serves both the chests and the grand prize.
static std::string NameOfDay(int day) {
  static constexpr const char* kNumbers[] = {"ID_One",    "ID_Two",    "ID_Three",    "ID_Four",    "ID_Five",
                                             "ID_Six",    "ID_Seven",  "ID_Eight",    "ID_Nine",    "ID_Ten",
                                             "ID_Eleven", "ID_Twelve", "ID_Thirteen", "ID_Fourteen"};
  // The day must lie between 1 and 14, since day 1 reads index 0 and nothing here checks the
  // range.
  return Localise("ID_Carnival_Day", Localise(kNumbers[day - 1]));
}
static std::string TimeText(const char* key, std::int64_t seconds) {
  // A time of 0 means there is none to tell, and the label stays empty.
  return seconds ? Localise(key, ToText(LocalTime(seconds), Localise("ID_Carnival_TimeString"))) : "";
}

void CarnivalScreen::ReloadDatas() {
  const DailyEvent event = Event();
  const int day = ChosenDay(event);
  mCaption->text = mTitle->text = Name(event);
  const Times ends = Ends(event);
  mTime1Label->text = TimeText("ID_Carnival_EndTime", ends.tasks);
  mTime2Label->text = TimeText("ID_Carnival_AwardEndTime", ends.prizes);
  for (int place = 0; place < DailyEvent::kDays; ++place) {
    // Set before Show, which works out its day from it.
    mDays[place]->mPlace = place;
    mDays[place]->Show(event);
  }
  // A redraw may come while the award window is open, and the sparkles must stay off then.
  ShowSparkles(!mAward->IsVisible());
  ShowTabs(event, day);
  mNodeTasks.SetActive(mTab != Bargain);
  mNodeLimit.SetActive(mTab == Bargain);
  mTab == Bargain ? ShowBargain(event, day) : ShowTasks(event, day);
  ShowTrack(event);
}

void CarnivalScreen::Day::Show(const DailyEvent& event) {
  // If FirstDay is 8, place 2 is day 10.
  const int day = event.FirstDay() + mPlace;
  mName->text = NameOfDay(day);
  mSelect.SetActive(Owner<CarnivalScreen>().mDay == mPlace);
  mLock.SetActive(!event.IsOpen(day));
  mRedPoint.SetActive(event.HasNews(day));
}
void CarnivalScreen::ShowSparkles(bool areSeen) {   // of the days with a great bargain
  // Counted from 0, these are the second, third, sixth and seventh days.
  for (const int place : {1, 2, 5, 6}) mDays[place]->mSparkle.SetActive(areSeen);
}
void CarnivalAwardLogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  Owner<CarnivalScreen>().ShowSparkles(false);   // they would shine through
}
void CarnivalAwardLogic::HideUI() {
  Screen::HideUI();
  Owner<CarnivalScreen>().ShowSparkles(true);
}
void CarnivalScreen::Day::OnClick() {
  auto& screen = Owner<CarnivalScreen>();
  const DailyEvent event = screen.Event();
  const int day = event.FirstDay() + mPlace;
  if (!event.IsOpen(day)) return ShowToast(Localise("ID_Carnival_OpenLimit", day), Refusal);
  // Otherwise a second click on the chosen day would let ChooseDay replace the tab he had picked.
  if (mPlace == screen.mDay) return;
  screen.ChooseDay(mPlace);
  screen.ReloadDatas();
}

void CarnivalScreen::ChooseToday() {
  const DailyEvent event = Event();
  // With FirstDay 8 and today 10 this gives place 2. Before the first day or after the last, it
  // stays at the nearest end.
  ChooseDay(std::clamp(event.Today() - event.FirstDay(), 0, DailyEvent::kDays - 1));
}
// A finished task comes first, then the bargain. Once that is bought, and no daily task can be done any more, the
// goals.
void CarnivalScreen::ChooseDay(int place) {
  mDay = place;
  const DailyEvent event = Event();
  const int day = ChosenDay(event);
  const auto isTaken = [&](auto& task) { return event.StateOf(*task) == DailyEvent::Rewarded; };
  const auto tasks = event.Tasks(day, DailyEvent::OfTheDay), goals = event.Tasks(day, DailyEvent::Goals);
  // A day other than today counts as over, and so does a day without daily tasks, because all_of
  // is true for an empty list.
  const bool areTasksOver = day != event.Today() || std::all_of(tasks.begin(), tasks.end(), isTaken);
  // True for a day without goals as well, so the last rule below doesn't lead to an empty page.
  const bool areGoalsTaken = std::all_of(goals.begin(), goals.end(), isTaken);
  const bool hasBargain = event.HasBargain(day);
  // Each later line may overrule this. While a bargain is left, a finished goal turns the choice
  // to Goals, and a finished daily task turns it on to DailyTasks.
  mTab = hasBargain ? Bargain : DailyTasks;
  if (event.HasTaskNews(day, DailyEvent::Goals)) mTab = Goals;
  if (event.HasTaskNews(day, DailyEvent::OfTheDay)) mTab = DailyTasks;
  if (!hasBargain && areTasksOver && !areGoalsTaken) mTab = Goals;
}

// Tabs

void CarnivalScreen::OnTab() {
  for (int tab = 0; tab < 3; ++tab)
    if (mTabs[tab]->Value() && tab != mTab) {
      mTab = tab;
      return ReloadDatas();
    }
}
void CarnivalScreen::ShowTabs(const DailyEvent& event, int day) {
  for (int tab = 0; tab < 3; ++tab) mTabs[tab]->SetQuietly(tab == mTab);
  for (int page = 1; page <= 2; ++page) {
    const std::string name = event.NameOf(day, page);
    // A name from the event's own records goes first; the general one is used only when that is
    // empty.
    mTabNames[page - 1]->text = !name.empty() ? name : Localise(page == 1 ? "ID_Carnival_DayTask" : GoalsName());
    mTabPoints[page - 1].SetActive(event.HasTaskNews(day, page));
  }
  mTabPoints[Bargain].SetActive(event.HasBargain(day));
}

void CarnivalScreen::ShowTasks(const DailyEvent& event, int day) {
  // Tabs count from 0 and pages from 1, so the first tab asks for page 1.
  const auto tasks = mOrder.Keep(event.Tasks(day, mTab + 1), [](auto& task) { return task->protoID; });
  mTaskGrid.Fill(tasks.size(), [&](TaskCell& cell, int i) { cell.Show(event, tasks[i]); });
}
void CarnivalScreen::TaskCell::Show(const DailyEvent& event, const Row<StdTaskManage>& task) {
  mTask = task;
  const std::uint32_t state = event.StateOf(*task);
  // Only a daily task can be past: one with daytime 3 is past when today is 4. Goals have no such
  // end here.
  const bool isGoal = task->page != DailyEvent::OfTheDay, isPast = !isGoal && task->daytime < event.Today();
  // The way to the task takes the place of the claim button, but only while the task is undone and
  // its jump exists. A past task keeps that button, disabled.
  const bool leadsOn = state == DailyEvent::Undone && QuickUI::HasQuickUI(task->guideButton);
  mDes->text = task->taskName;
  mProgress.SetActive(isGoal);
  mProgress->text = Format("{0}/{1}", event.ProgressOf(*task), task->ConditionP1);
  mGoToButton.SetActive(leadsOn);
  mGoToButton->isEnabled = !isPast;
  mDone.SetActive(mDone && state == DailyEvent::Rewarded);
  // A cell without mDone keeps the claim button after the claim, disabled and with the finished
  // text; a cell with it shows mDone instead.
  mLingQuButton.SetActive(!leadsOn && !(mDone && state >= DailyEvent::Rewarded));
  mLingQuButton->isEnabled = state == DailyEvent::Done;
  mLingQuButton.SetText(Localise(state == DailyEvent::Rewarded ? "ID_Task_StatusFinished" : "ID_Receive"));
  ShowPrizes(mPrizes, ItemsIn(*task, "unLvReward", "unLvRewardNum"));
}
void CarnivalScreen::TaskCell::OnClickGotoButton() { QuickUI::GoToTask(mTask->guideButton); }
void CarnivalScreen::TaskCell::OnClickLingQuButton() {
  constexpr int kClaim = 40;
  UISoundPlayer::PlayUISound(kClaim);
  SendToServer7DayTaskReward(*mTask);
}

void CarnivalScreen::ShowBargain(const DailyEvent& event, int day) {
  const auto bargain = event.Bargain(day);
  const bool isBought = event.IsBought(day);
  // ReloadDatas has shown this node for the tab alone, so a day without a bargain has to hide it
  // again.
  mNodeLimit.SetActive(bool(bargain));
  if (!bargain) return;
  StandsFor(mLimitBuyButton.Object(), bargain->id);   // the second week's come to the places of the first
  ShowPrizes(mLimitGrid, ItemsIn(*bargain, "item", "num"));
  mYuanJia->text = Localise("ID_Carnival_YuanJia", bargain->price);
  // The amount is left empty because mPrice shows it.
  mXianJia->text = Localise("ID_Carnival_XianJia", "");
  mPrice->text = ToText(bargain->discounts);
  NameCurrency(*mPrice, bargain->currency_type);
  mLimitCurrency->spriteName = GameUtil::GetCurrencyIcon(bargain->currency_type);
  // The bargain of a day that isn't open yet can be seen but not bought.
  mLimitBuyButton->isEnabled = !isBought && event.IsOpen(day);
  mLimitBuyButton.SetText(Localise(isBought ? "ID_Shop_CanNotBuy" : "ID_Shop_BuyTitle"));
}
void CarnivalScreen::OnClickLimitBuyButton() {
  constexpr int kMuch = 1000;   // he is asked first
  const DailyEvent event = Event();
  const auto bargain = event.Bargain(ChosenDay(event));
  if (!bargain) return;
  // Compares what he really pays, not the old price: 999 is bought at once, 1000 asks first.
  if (bargain->discounts < kMuch) return SendToServer7DayShopBuy(*bargain);
  const std::string price = Format(" [00ff00]{0}[-] ", bargain->discounts);
  // The function keeps its own copy of the row, since it runs after this method has returned.
  ShowDialog(DialogData(
      PurchaseQuestion(price, bargain->currency_type, ItemsIn(*bargain, "item", "num")), Localise("ID_OK"),
      [bargain] { SendToServer7DayShopBuy(*bargain); }, Localise("ID_Cancel")));
}

// Chests

void CarnivalScreen::ShowTrack(const DailyEvent& event) {
  const auto chests = event.Chests();
  // The last chest sets the full length of the track, so the chests have to come in rising order
  // of progress.
  const int last = chests.empty() ? 0 : chests.back()->progress;
  const float width = mProgressBar->foreground->width;
  // With the last chest at 100, 30 points fill 0.3 of the bar, and a chest at 50 on a bar 400 wide
  // stands at 200. Points beyond the last chest stop at 1, and a last value of 0 gives 0 instead
  // of a division by zero.
  const auto part = [last](int points) { return last > 0 ? std::clamp(float(points) / float(last), 0.f, 1.f) : 0; };
  mProgressBar->Set(part(event.Points()));
  mChests.Fill(chests.size(), [&](AwardButtonCell& cell, int i) { cell.Show(event, chests[i]); });
  for (int i = 0; i < mChests.Size(); ++i)
    mChests[i].GetGameObject()->position = {part(chests[i]->progress) * width, 0, 0};
}
void CarnivalScreen::AwardButtonCell::Show(const DailyEvent& event, const Row<StdThe7dayProgressReward>& chest) {
  mChest = chest;
  const DailyEvent::Chest state = event.StateOf(*chest);
  const bool isFull = state == DailyEvent::Chest::Full;
  mButton.SetText(ToText(chest->progress));
  // With icon 2 the sprite is baoxiang2 until the chest is opened, then baoxiangdakai2.
  mButton->normalSprite = Format(state == DailyEvent::Chest::Opened ? "baoxiangdakai{0}" : "baoxiang{0}", chest->icon);
  mGlow.SetActive(isFull);
  const auto shake = mBox->Get<TweenRotation>();
  shake->style = Tweener::Style::PingPong;
  shake->SetEnabled(isFull);
  // Switching the tween off leaves the box at whatever angle it had reached, so it is set upright
  // here.
  if (!isFull) mBox->rotation = glm::quat(1, 0, 0, 0);
}
void CarnivalScreen::AwardButtonCell::OnClickAwardButton() {
  auto& screen = Owner<CarnivalScreen>();
  screen.mAward->Show(screen.Event(), mChest);
}

void CarnivalAwardLogic::Show(const DailyEvent& event, const Row<StdThe7dayProgressReward>& chest) {
  ShowUI();
  // Kept for OnClickBuyButton, which claims this chest.
  mChest = chest;
  const DailyEvent::Chest state = event.StateOf(*chest);
  mTitle->text = Localise("ID_Carnival_TitleAward");
  mInfo->text = Localise("ID_Carnival_InfoAward", event.Points(), chest->progress);
  ShowPrizes(mPrizes, ItemsIn(*chest, "unLvReward", "unLvRewardNum"));
  // ShowGrandPrize hides this button in the same window, so it has to be turned on again.
  mBuyButton.SetActive(true);
  mBuyButton->isEnabled = state == DailyEvent::Chest::Full;
  mBuyButton.SetText(Localise(state == DailyEvent::Chest::Opened ? "ID_Task_StatusFinished" : "ID_Receive"));
}
void CarnivalAwardLogic::ShowGrandPrize(const DailyEvent& event) {
  const auto task = event.GrandPrize();
  // Without a grand prize the window isn't opened at all.
  if (!task) return;
  ShowUI();
  // The first week starts at day 1, so a later first day selects the texts of the second.
  const bool isSecondWeek = event.FirstDay() > 1;
  mTitle->text = Localise(isSecondWeek ? "ID_Carnival_14TitleCheck" : "ID_Carnival_TitleCheck");
  mInfo->text = Localise(isSecondWeek ? "ID_Carnival_14InfoCheck" : "ID_Carnival_InfoCheck");
  ShowPrizes(mPrizes, ItemsIn(*task, "unLvReward", "unLvRewardNum"));
  // This view only shows the prize. The button would claim mChest, which isn't set here and may
  // still be an earlier chest.
  mBuyButton.SetActive(false);
}
void CarnivalAwardLogic::OnClickBuyButton() {
  SendToServer7DayProgressReward(*mChest);
  Close();
}
