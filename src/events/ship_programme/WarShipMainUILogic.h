// The programme of one ship: two chains of tasks earn her merit, merit opens boxes, and all captains compare theirs.
#pragma once
#include "data/global/ships/warship_task_data.h"
#include "events/cells/PrizeStrip.h"
#include "events/cells/TaskButton.h"
#include "handlers/activities/task_manager.h"
#include "handlers/ships/ship_programme.h"
#include "shop/goods/ShopBuyUILogic.h"
#include "shop/goods/ShopStuffUILogic.h"
#include "ui/cells/ShipFace.h"
#include "ui/cells/currency_bars.h"
#include "ui/lists/TagUI.h"

// Declares a screen with three tabs (tasks, ranking and shop) and the panels behind them.
// WarShipMainUILogic owns the tab row and the panels, and has itself reloaded by news of the
// ship's tasks or of the general task manager. The task panel depends on its owner to call Show,
// while the ranking panel has tabs of its own and takes its lists straight from a server message.
// The widgets are bound by the names given beside them, so those names have to match the layout.
struct StdTaskWarshipMeritReward;
namespace PROTO_WARSHIPTASK {
// A declaration is enough because this header only refers to the type by reference; a member held
// by value would need the message's own header.
struct Rank;
struct TSM_WARSHIPTASK_WARSHIPINFO;
}

// That a player sees of each chain: the first one that isn't over, or else its last.
List<Ref<WarShipTaskData>> ShownTasks(std::uint32_t ship);

// Nothing in this class subscribes to news, so a change of merit or tasks reaches the panel only
// when its owner calls Show again.
class WarShipTaskUILogic : public GUIGridCell {
 public:
  void Show();

 private:
  struct TaskItem : GUIGridCell {
    void Show(const WarShipTaskData& task);
    Child<Label> mName{this, "TaskName"}, mRule{this, "TaskRule"}, mDesc1{this, "TaskDesc1"}, mDesc2{this, "TaskDesc2"},
        mMerit{this, "TaskRewardDesc"};
    GUIGrid<NewSimpleItemBase> mRewards{this, "Rewards", "RewardItem"};
    Slot<TaskButton> mButton{this, "GoToButton"};
  };
  void ShowShip();
  void ShowMerit();
  void OnClickReceiveBtn();
  void OnClickMaintenanceBtn();
  // Opening and closing only switch the node on and off. Neither refills the strip, so mAllBoxes
  // has to be filled before the eye is touched.
  void OnClickEyeBtn() { mBoxes.SetActive(true); }
  void OnClickCloseBoxes() { mBoxes.SetActive(false); }

  Slot<ShipFace> mShip{this, "Ship"};
  Node mElite{this, "NBBG"};
  Child<Label> mEliteTitle{this, "NBShipTitle", "ID_WarShipTask_ShipElite"},
      mEliteDesc{this, "NBShipDesc", "ID_WarShipTask_ShipEliteDesc"};
  Child<Label> mBoxTitle{this, "ContributionTitle", "ID_WarShipTask_ContributionBox"},
      mMerit{this, "ContributionNumber"}, mNext{this, "ContributionNumberBottom"}, mCareLeft{this, "ContributionIndex"},
      mCarePrice{this, "MoneyNumber"};
  Child<ProgressBar> mProgress{this, "ExpProgress"};
  Slot<NewSimpleItemBase> mBox{this, "NextBox"};
  Node mBoxGlow{this, "YRLA_fx_ui_ManageUIEffect_02"};
  Child<Sprite> mCareIcon{this, "MoneyIcon"};
  GUIGrid<TaskItem> mTasks{this, "Tasks", "TaskItem"};
  Click mReceive{this, "ReceiveButton", &WarShipTaskUILogic::OnClickReceiveBtn, "ID_Receive"};
  Click mCare{this, "ShipMaintenanceButton", &WarShipTaskUILogic::OnClickMaintenanceBtn,
              "ID_WarShipTask_ShipMaintenance"};
  Click mEye{this, "EyeButton", &WarShipTaskUILogic::OnClickEyeBtn};
  Node mBoxes{this, "Boxes"};
  Child<Label> mBoxesTitle{this, "RewardTitle", "ID_WarShipTask_RewardEye"};
  // The strip and the mask are found by paths below Boxes, so they come and go with that node.
  Slot<PrizeStrip> mAllBoxes{this, "Boxes/Strip"};
  Click mCloseBoxes{this, "Boxes/Mask", &WarShipTaskUILogic::OnClickCloseBoxes, nullptr, ""};
};

class WarShipTaskRankUILogic : public GUIGridCell {
 public:
  // Hands the current index to the same handler that a change of tab runs, so beginning and
  // switching share one path.
  void Begin() { OnRanking(mTabs.CurTagIndex()); }   // the one that was left last

 private:
  // Serves both the rows of the list and the player's own row below it. Show is told isNew because
  // a nested struct has no access to the panel's IsNew without a pointer to it.
  struct RankingItem : GUIGridCell {
    void Show(const PROTO_WARSHIPTASK::Rank& rank, bool isNew);
    Child<Sprite> mRanking{this, "Ranking"};
    Child<Label> mNumber{this, "RankingLabel"}, mName{this, "PlayerNameLabel"}, mMerit{this, "ContributionLabel"},
        mServer{this, "ServerNameLabel"};
    Slot<NewSimpleItemBase> mReward{this, "Reward"};
  };
  // Index 0 counts as new and any other index does not. No separate flag is kept, so the answer
  // follows the tab row at the moment of the call.
  bool IsNew() const { return mTabs.CurTagIndex() == 0; }
  void OnRanking(int);
  void OnReceiveWarShipRankList(const PROTO_WARSHIPTASK::TSM_WARSHIPTASK_RANKLIST& list);
  TagUI<LabelledTag> mTabs{this, "Tabs", &WarShipTaskRankUILogic::OnRanking, "Tab"};
  Child<Label> mRankTitle{this, "RankLabelT", "ID_CampFight_CampRank"},
      mNameTitle{this, "NameLabelT", "ID_Rank_PlayerName"}, mMeritTitle{this, "ContributionLabeT"},
      mLastTitle{this, "ServerNameLabelT"};
  Child<Label> mShip{this, "MyShipName"}, mBest{this, "RankingOne"}, mRefresh{this, "UpdateTime"};
  GUIGrid<RankingItem> mRanks{this, "TaskRankGrid", "TaskRankItem"};
  Slot<RankingItem> mOwn{this, "MyRankItem"};
  WhileShown mAnswers{this, &WarShipTaskRankUILogic::OnReceiveWarShipRankList,
                      NetDataReceiver_Depot::OnReceiveWarShipRankList};
};

class WarShipTaskShop : public ShopStuffUILogic {};

class WarShipMainUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  // The values are the indexes that OnTab receives, so their order has to be that of the tabs.
  // kTabs stands last and so comes out as 3; a new tab goes in before it.
  enum Tab { Tasks, Rank, Shop, kTabs };
  void OnTab(int tab);
  void OnElite();
  void OnHelp();
  Child<Label> mTitle{this, "Title", "ID_WarShipTask_Text"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<LabelledTag> mTabs{this, "MainTabs", &WarShipMainUILogic::OnTab, "MainTab"};
  Slot<WarShipTaskUILogic> mTaskUI{this, "TaskPanel"};
  Slot<WarShipTaskRankUILogic> mRankUI{this, "TaskRankPanel"};
  ::Page<WarShipTaskShop> mShopUI{this, "ShopPanel"};
  Part<ShopBuyUILogic> mBuy{this, "Buy"};
  Node mEliteEffect{this, "YRLA_fx_ui_ManageUIEffect_03"};
  Click mHelp{this, "HelpButton", &WarShipMainUILogic::OnHelp};
  Click mCloseButton{this, "CloseButton", &WarShipMainUILogic::OnClose};
  // Two kinds of news share one handler, so either of them leads to a full reload.
  WhileShown mChanges{this, &WarShipMainUILogic::ReloadDatas, OnReceiveWarShipTaskInfo,
                      OnReceiveServerTaskManagerUpdate};
  // Elite news has a handler of its own and doesn't pass through ReloadDatas from here.
  WhileShown mEliteNews{this, &WarShipMainUILogic::OnElite, OnReceiveWarShipElite};
};
