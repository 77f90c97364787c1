// The screen over the bay: whose port it is, what is under way, and the ways on. One's own, or that of a friend who is
// visited: all is drawn from a PortView.
#pragma once
#include "data/global/port/port_view.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/tween.h"
#include "handlers/activities/task_manager.h"
#include "handlers/port/port_buildings.h"
#include "handlers/port/port_earnings.h"
#include "handlers/port/port_tasks.h"
#include "port/main/NavalPortBuildingSelectUILogic.h"
#include "port/main/NavalPortCurrencyUI.h"
#include "port/main/port_cells.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

namespace PROTO_FRIEND {
struct TFriendData;
}

// Holds the state of the bay's screen and ties its controls and the server's events to methods.
// Nearly all events in mChanges end in a full ReloadDatas, which chooses mPort anew and draws
// every panel from it; the other subscriptions take a message or a building's id and act on that
// alone. Who is visited rests on mAsked, mCheckBuildInfo and mFriendData together, and
// SetFriendData must come before SetNavalPortOwner(false), which takes its friend from mAsked.
class NavalPortMainUILogic : public Screen {
 public:
  static void ShowNavalPort(bool showFromDepotUI);   // true: the camera flies in
  static void ShowNavalPortQuickSpeedUp();           // hurries the first work that is under way
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;   // the back key leaves a friend's port; in one's own it lights the way out

  // A reference into the screen, whose contents are replaced at each ReloadDatas, so callers
  // should ask again and not hold on to it.
  const PortView& Port() const { return mPort; }
  bool GetIsPlayerNavalPort() const { return mPort.isOwn; }
  // Counts the cells and not the works, so it is also false while the list of upgrades is folded.
  bool CanLikeInGuide() const { return mBuildQueueGrid.Size() > 0; }

  // Visits: who is asked for is shown as soon as the server has told his port.
  void SetFriendData(const Ref<PROTO_FRIEND::TFriendData>& friendData) { mAsked = friendData; }
  // False moves the friend who was asked for into the place of the one visited; true clears the
  // visited one and leaves mAsked as it is.
  void SetNavalPortOwner(bool isPlayerNavalPort);   // behind the clouds

  void ShowControls(bool isShown);   // else only the bay

  void ShowBufferTips(std::uint32_t bufferId, std::int64_t endTime);
  void HideBufferTips() { mBufferTip.SetActive(false); }

 private:
  void ReloadBufferData();
  void ReloadRoleInfo();
  void ShowOwner(const std::string& name, int head, int level, int vip);
  void ReloadQueueInfo();
  void ReloadTaskInfo();
  void ReloadOptionButtonState();
  void AskForEarnings();
  void UpdateTouchUpdateTimer();
  // The panel and its handle must belong together, as the handle is the only way to bring that
  // panel back by touch.
  void PlayTweenEffect(TweenPosition& panel, const Click& show, bool isShown);

  void OnReceiveNavalPortRoleInfo(const PROTO_NAVALPORTROLE::TSM_NP_NAVALPORT_INFO& told);
  void OnReceiveNavalPortWorkLikeResult(const PROTO_NAVALPORTROLE::TSM_NP_WORKLIKE_RESULT& result);
  void OnBeginUp(std::uint32_t building);
  void OnEndUp(std::uint32_t building);

  void OnClickQuit();
  void OnClickDecorateButton();
  void OnClickFriendButton();
  void OnClickMessageButton();
  void OnClickTaskButton();
  // Folding changes nothing in the port itself, so only the queues are drawn again and mPort is
  // not chosen anew.
  void OnClickBuildTile() {
    mHideQueueBuild = !mHideQueueBuild;
    ReloadQueueInfo();
  }
  void OnClickTechTile() {
    mHideQueueProduce = !mHideQueueProduce;
    ReloadQueueInfo();
  }
  void ShowQueue() { PlayTweenEffect(*mTweenQueue, mShowQueueButton, true); }
  void HideQueue() { PlayTweenEffect(*mTweenQueue, mShowQueueButton, false); }
  void ShowTasks() { PlayTweenEffect(*mTweenTask, mShowTaskButton, true); }
  void HideTasks() { PlayTweenEffect(*mTweenTask, mShowTaskButton, false); }

  // Reads the port through Port(), so ReloadDatas redraws it only after mPort is set, and only if
  // it is visible.
  Part<NavalPortBuildingSelectUILogic> mBuildSelect{this, "NavalPortBuilding"};
  Slot<NavalPortCurrencyUI> mNavalPortCurrency{this, "NavalPortCurrency"};
  Child<Label> mUserName{this, "UserNameLabel"};
  Child<Sprite> mLevelSprint{this, "UserInfo/Level"};
  Child<Texture> mRankTexture{this, "Rank"}, mHeadTexture{this, "HeadTexture"};
  Slot<PlayerVIP> mPlayerVip{this, "VIPButton"};
  // Has no fixed text here: ReloadRoleInfo sets it, because the button closes one's own port but
  // returns from a friend's.
  Click mQuiteButton{this, "QuiteButton", &NavalPortMainUILogic::OnClickQuit};
  Click mDecorateButton{this, "DecorateButton", &NavalPortMainUILogic::OnClickDecorateButton,
                        "ID_NavalPortMain_Decorate"};
  Click mFriendButton{this, "FriendButton", &NavalPortMainUILogic::OnClickFriendButton, "ID_NavalPortMain_Friend"};
  Click mMessageButton{this, "MessageButton", &NavalPortMainUILogic::OnClickMessageButton, "ID_NavalPortMain_Message"};
  Node mFriendRedPoint{this, "FriendButton/RedPointSprite"}, mMessageRedPoint{this, "MessageButton/RedPointSprite"};
  Node mLikeCount{this, "LikeCount"};
  Child<Label> mLikeCountLabel{this, "LikeCountLabel"};
  GUIGrid<NavalPortBufferCell> mBufferGrid{this, "BufferGrid"};
  Node mBufferTip{this, "BufferTip"};
  Child<Label> mBufferTipTitle{this, "BufferTipTitle"}, mBufferTipDesc{this, "BufferTipDesc"};

  Child<Label> mBuildQueueTitle{this, "BuildQueueTitle"}, mTechQueueTitle{this, "TechQueueTitle"};
  // OnUpdate walks the cells of both grids to count down, and a like finds its cell in them by the
  // work's id.
  GUIGrid<NavalPortQueneCell> mBuildQueueGrid{this, "BuildQueueGrid"}, mTechQueueGrid{this, "TechQueueGrid"};
  Child<Table> mQueueTable{this, "QueueTable"};
  Click mBuildTile{this, "BuildTile", &NavalPortMainUILogic::OnClickBuildTile};
  Click mTechTile{this, "TechTile", &NavalPortMainUILogic::OnClickTechTile};
  Child<TweenPosition> mTweenQueue{this, "QueueNode"};
  Click mShowQueueButton{this, "ShowQueueButton", &NavalPortMainUILogic::ShowQueue};
  Click mHideQueueButton{this, "HideQueueButton", &NavalPortMainUILogic::HideQueue};

  Node mTasks{this, "Tasks"}, mTaskRedPoint{this, "TaskRedPoint"};
  Child<Label> mTaskTitle{this, "TaskTitle", "ID_NavalPortMain_Task"};
  GUIGrid<NavalPortTasKCell> mTaskGrid{this, "TaskGrid"};
  Click mTaskButton{this, "TaskButton", &NavalPortMainUILogic::OnClickTaskButton};
  Child<TweenPosition> mTweenTask{this, "TaskNode"};
  Click mShowTaskButton{this, "ShowTaskButton", &NavalPortMainUILogic::ShowTasks};
  Click mHideTaskButton{this, "HideTaskButton", &NavalPortMainUILogic::HideTasks};

  // Any of these can change something the screen draws, and each redraws all of it. An event that
  // changes the port's data needs a place in this list, or the screen stays as it was until the
  // next reload.
  WhileShown mChanges{this,
                      &NavalPortMainUILogic::ReloadDatas,
                      OnDelegateReceiveNavalPortBuildingUpdate,
                      OnDelegateReceiveNavalPortBuildingUnlock,
                      OnDelegateReceiveNavalPortBuildingSkinChange,
                      OnPortWorksChanged,
                      OnDelegateReceiveNavalPortWorkQueneList,
                      OnDelegateReceiveNavalPortWorkRewardBufferAdd,
                      OnDelegateReceiveNavalWorkLikeCount,
                      OnDelegateReceiveNavalWorkLikeInfo,
                      OnDelegateReceiveEarnings,
                      OnDelegateReceiveEarningsCollect,
                      OnReceiveServerTaskManagerUpdate,
                      OnDelegateReceiveBuildingTask_TaskList,
                      OnReceiveServerBuildingLevelLimetedUpdate};
  // Kept apart from mChanges because the handler needs the message: it has to know which work was
  // liked, and it plays an effect without a redraw.
  WhileShown mLike{this, &NavalPortMainUILogic::OnReceiveNavalPortWorkLikeResult, OnDelegateReceiveNavalWorkLikeResult};
  WhileShown mVisit{this, &NavalPortMainUILogic::OnReceiveNavalPortRoleInfo, OnDelegateReceiveNavalPortRoleInfo};
  // Level and science upgrades share one handler, which needs only the building's id; mEndUp does
  // the same for their end.
  WhileShown mBeginUp{this, &NavalPortMainUILogic::OnBeginUp, OnDelegateReceiveNavalPortStartLevelUp,
                      OnDelegateReceiveNavalPortStartScienceUp};
  WhileShown mEndUp{this, &NavalPortMainUILogic::OnEndUp, OnDelegateReceiveNavalPortEndLevelUp,
                    OnDelegateReceiveNavalPortEndScienceUp};

  // Begins as one's own port, so that Port() has something to give before the first ReloadDatas.
  PortView mPort = OwnPort();
  // Stays set after the return home, so it doesn't show by itself that a visit is under way;
  // mFriendData has to be set as well.
  Ref<PROTO_NAVALPORTROLE::TSM_NP_NAVALPORT_INFO> mCheckBuildInfo;   // the port that is visited, as the server told it
  // SetNavalPortOwner moves the first into the second. During a visit both can be set, when
  // another friend has been asked for and his port hasn't been shown yet.
  Ref<PROTO_FRIEND::TFriendData> mAsked, mFriendData;                // who was asked for; who is visited
  // True means folded. OnOpen unfolds both.
  bool mHideQueueBuild = false, mHideQueueProduce = false;
  // Measured on the server's clock, since OnUpdate takes CurServerTime() from it.
  std::int64_t mBufferEndTime = 0;
  // Grows only on a visit, and goes back to 0 when the port changes hands and when fresh data is
  // asked for.
  float touchUpdateTimer = 0;   // seconds since the visited port was told
};
