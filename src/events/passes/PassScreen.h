// The frame of a pass: how far it is, its pages, and what it tells. Its looks are templates; see README.md.
#pragma once
#include "core/local_messages.h"
#include "data/global/carnival/open_combat_param.h"
#include "events/passes/PassLevels.h"
#include "events/passes/PassTasks.h"
#include "events/passes/PassWheel.h"
#include "events/passes/dialogs.h"
#include "handlers/activities/carnival.h"
#include "handlers/matches/esports_season.h"
#include "handlers/player/tasks.h"
#include "handlers/shops/mall.h"
#include "ui/cells/currency_bars.h"

// Base of the pass templates, which choose the first page through the protected constructor and
// override the virtual methods. OnOpen settles the group, ShowUI sends the requests, and each
// answer ends in ReloadDatas, which draws everything for mGroup.
class PassScreen : public Screen {
 public:
  void OnOpen(const Any& param) override;   // an OpenCombatParam, or a group's number; none: the last one
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  virtual bool IsGreat(const StdInvitationAward&) const { return false; }             // a light shows it
  // By default the track is ignored and the purchase for the whole group opens. A template that
  // sells tracks singly overrides this.
  virtual void OfferTrack(const StdInvitation&) const { OpenPassPurchase(mGroup); }   // for sale by itself

 protected:
  // The values index mPages, mPageNames, mNews and the names in NameOf, and OnPage counts to 3. A
  // new page has to be added to all of them.
  enum Page { Tasks, Levels, Wheel };
  explicit PassScreen(Page first) : mFirst(first), mPage(first) {}
  // OnOpen takes the first entry when no group is set, and OnPass uses the tab as an index. An
  // override should therefore return the same order from call to call; with a single entry no tabs
  // are shown.
  virtual List<int> Passes() const { return {mGroup}; }   // that have tabs
  virtual List<int> Money() const;                        // that its bar shows
  virtual int RankingType() const;                        // 0: it has none
  virtual std::string Dates() const { return ""; }        // beside its name
  virtual std::string NameOf(Page page) const;
  virtual std::string Help() const;
  // Decides whether the button for more levels is shown. By default that depends on the group
  // having level packages.
  virtual bool SellsLevels() const;
  virtual void OnAddLevels() { mBuyLevels->ShowPass(mGroup); }
  virtual void OnPreview() { mPreview->ShowPass(mGroup); }
  virtual void OnRanking();
  virtual void OnPass(int tab);
  virtual void OnClaim();
  // Stands behind the unlock button, which ShowPage hides on the wheel page and when no track is
  // locked.
  virtual void OnUnlock() { OpenPassPurchase(mGroup); }
  virtual bool CelebratesLevels() const { return true; }   // else a toast is all that tells of a new one
  void AskForPasses();                                     // their levels, tasks and offers
  void AskForSeason();
  // 0 until OnOpen finds a group. OnPass changes it afterwards, and nearly everything drawn here
  // depends on it, so a change must be followed by ReloadDatas.
  int mGroup = 0;

 private:
  void OnPage();
  void OnHelp();
  void OnShip();
  void ShowHead();
  void ShowName();
  void ShowBest();
  void ShowPage();
  void OnLevelUp(const Any& group);
  void OnOpened(const Any& track);
  void OnPrizes(const Any& prizes);

  // The page that OnOpen returns to. It is fixed for the life of the screen, while mPage follows
  // the player.
  const Page mFirst;
  // mShip is the ship in the showcase, or 0 for none. ShowBest sets it on each redraw, and OnShip
  // opens whatever it holds.
  int mPage, mShip = 0;
  TagUI<PeaksTaskTagItem> mPasses{this, "Passes", &PassScreen::OnPass, "Tag"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Child<Label> mName{this, "TitleLabelDesc"}, mDates{this, "TitleTime"}, mTimeLeft{this, "CombatLeftTime"};
  Node mLevelInfo{this, "Info/Level"};
  Child<Label> mLevel{this, "CombatLevel"}, mExperience{this, "CombatExp"};
  Child<ProgressBar> mProgress{this, "LevelProgress"};
  Child<Texture> mArt{this, "Art"}, mShipPicture{this, "ShipTragetTexture"};
  Child<Label> mShipDesc{this, "RewardShipDesc"};
  Click mShipButton{this, "ShipPreviewBtn", &PassScreen::OnShip};
  // The handler is a virtual method, so the click reaches a template's override although the base
  // is named here.
  Click mAddLevels{this, "AddLevelBtn", &PassScreen::OnAddLevels};
  Click mPreviewButton{this, "PreviewBtn", &PassScreen::OnPreview, "ID_PeaksCombat_PreviewReward"};
  // This array and the two after it follow the order of Page: tasks, levels, wheel.
  Child<Toggle> mPages[3]{{this, "Pages/TaskBtn", &PassScreen::OnPage},
                          {this, "Pages/PeaksCombatBtn", &PassScreen::OnPage},
                          {this, "Pages/LotteryBtn", &PassScreen::OnPage}};
  Child<Label> mPageNames[3]{
      {this, "Pages/TaskBtn/Label"}, {this, "Pages/PeaksCombatBtn/Label"}, {this, "Pages/LotteryBtn/Label"}};
  Node mNews[3]{
      {this, "Pages/TaskBtn/RedPoint"}, {this, "Pages/PeaksCombatBtn/RedPoint"}, {this, "Pages/LotteryBtn/RedPoint"}};
  Click mClaim{this, "OneKeyRecive", &PassScreen::OnClaim, "ID_PeaksCombat_OnKeyRecive"};
  Click mUnlock{this, "Unlockbtn", &PassScreen::OnUnlock, "ID_PeaksCombat_UnLock"};
  Child<Label> mPrice{this, "Unlockbtn/Price"};
  Click mRanking{this, "Rank", &PassScreen::OnRanking, "ID_BattlePeaks_ac_Button_Rank"};
  Click mHelp{this, "Help", &PassScreen::OnHelp};
  Click mAchievements{this, "ArchvmentButton?", [] { OpenByName("TaskAchievementUILogic"); }};
  Node mAchievementNews{this, "ArchvmentButton/RedPoint?"};
  Click mCloseButton{this, "btnClose", &PassScreen::OnClose};
  // ShowPage keeps one of these three pages open and hides the others. The two parts after them
  // are opened by their own buttons.
  Part<PassLevels> mLevelPage{this, "PeaksCombatContent"};
  Part<PassTasks> mTaskPage{this, "PeaksCombatTask"};
  Part<PassWheel> mWheelPage{this, "CarnivalLottery"};
  Part<PeaksCombatRewardPreview> mPreview{this, "PeaksCombatRewardPreview"};
  Part<PeaksCombatRewardLevelUp> mBuyLevels{this, "PeaksCombatLevelUp"};
  // Any of these events redraws the whole frame. ReloadDatas keeps mGroup and mPage, so the player
  // stays where he is, except on a wheel page whose wheel is gone.
  WhileShown mChanges{this,
                      &PassScreen::ReloadDatas,
                      OnDelegateCarnivalInvationInfo,
                      OnDelegateCarnivalInvationInfoUpdate,
                      OnDelegateCarnivalTaskInfo,
                      OnDelegateCarnivalTaskInfoUpdate,
                      OnDelegateEsportSeasonInfo,
                      WebShopRequest::OnDelegateWebShopGoodsInfo,
                      OnReceiveTaskListCallback};
  // These three carry a payload and so have handlers of their own: the group that rose, the track
  // that opened, and the list of prizes.
  WhileShown mLevelNews{this, &PassScreen::OnLevelUp, MsgType_Logic, MsgCmd_Carnival_LevelUp};
  WhileShown mTrackNews{this, &PassScreen::OnOpened, MsgType_Logic, MsgCmd_Carnival_UnLockShow};
  WhileShown mPrizeNews{this, &PassScreen::OnPrizes, MsgType_Logic, MsgCmd_Carnival_RewardShow};
};
