// Wheels of fortune: eight prizes stand round the button, a light runs past them, and what it stops at is the player's.
#pragma once
#include "engine/scene/routine.h"
#include "events/wheel/WheelTasks.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/told_while_shown.h"
#include "ui/lists/TagUI.h"

struct StdLuckyShootingActivity;
struct StdLuckyShootingPackage;
struct StdLuckyShootingReward;

int RoundsUntilRarePrize(std::uint32_t activity, int roundsPlayed);   // 0: none is certain any more

// A draw goes from OnClickDraw to the server, comes back through mHit to OnHit, and ends in Run,
// which moves the light, reports the end and reloads. While mRun is under way, reloading, changing
// the wheel and drawing again are all refused, and HideUI finishes the draw if the screen closes
// first.
class WheelOfFortureUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  // The light belongs to the run alone, the won sign follows the server's hit records, and the
  // effect comes from the prize's table row.
  struct Prize : SimpleItemBase {
    Node mLight{this, "Light"}, mWon{this, "Won"}, mEffect{this, "Effect"};
  };
  struct Chest : GUIGridCell {
    void Init() override;
    void Show(const StdLuckyShootingReward& reward, float place);
    void OnClick();
    void OnPress(SceneObject& pressed, bool isPressed);   // tells what is in it
    Child<Label> mNeeded{this, "Needed"};
    Child<Sprite> mSign{this, "Sign"};
    Node mRedPoint{this, "RedPoint"};
    Click mClick{this, ".", &Chest::OnClick};
    // The id of the reward row, sent to claim it, and the item that the tip shows. Show sets both
    // anew, so a cell can serve another chest after a refill.
    int mReward = 0, mItem = 0;
    bool mIsDue = false;
  };
  struct WheelTag : LabelledTag {
    Node mRedPoint{this, "RedPoint"};
  };
  struct Winner : GUIGridCell {
    Child<Label> mName{this, "Name"}, mPrize{this, "Prize"};
  };

  // Looked up by mActivity at each call, and empty when there is no such row. Test it wherever no
  // wheel may be chosen.
  Row<StdLuckyShootingActivity> Wheel() const;
  void ShowWheels();
  void ShowPrizes();
  void ShowPrices();
  void ShowChests();
  void ShowTasks();
  void OnWheel(int tab);
  void Choose(std::uint32_t activity);
  void OnWinners(const PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_LOG& winners);
  void OnClickDraw();
  void OnClickRefresh();
  void OnClickPreview();   // of the rare prizes
  void OnClickHelp();
  void OnClickTasks() { mTasks->ShowWheel(mActivity); }
  void OnHit(const PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_HITITEM& hit);
  // A coroutine that lives in mRun; it must be kept there for HideUI to be able to stop it.
  Routine Run(Row<StdLuckyShootingPackage> prize);

  std::uint32_t mActivity = 0;       // 0: none is on
  // In the same order as the tabs, so a tab's number is an index into this list.
  List<std::uint32_t> mActivities;   // that the player sees
  // Empty before the first run and after a finished one. It may also hold a run that is over,
  // hence the double test wherever it is asked.
  std::optional<Routine> mRun;
  int mLight = 0;   // where it stands, 0 to 7

  TagUI<WheelTag> mWheels{this, "Wheels", &WheelOfFortureUILogic::OnWheel};
  // The order matters: index i is position i + 1 of the table, and the light passes the cells in
  // this order. Run counts on there being eight.
  Slot<Prize> mPrizes[8]{{this, "Prize1"}, {this, "Prize2"}, {this, "Prize3"}, {this, "Prize4"},
                         {this, "Prize5"}, {this, "Prize6"}, {this, "Prize7"}, {this, "Prize8"}};
  Child<Texture> mGround{this, "Ground"};
  Child<Label> mTitle{this, "Title", "ID_QuickUIJump_25"}, mTickets{this, "Tickets"}, mCertain{this, "Certain"},
      mRefreshPrice{this, "RefreshPrice"};
  Child<Sprite> mPriceIcon{this, "PriceIcon"}, mRefreshIcon{this, "RefreshIcon"};
  Child<Label> mPrice{this, "Price"};
  Child<ProgressBar> mProgress{this, "Progress"};
  GUIGrid<Chest> mChests{this, "Chests"};
  GUIGrid<Winner> mWinners{this, "Winners"};
  Click mDraw{this, "DrawButton", &WheelOfFortureUILogic::OnClickDraw};
  Click mRefresh{this, "RefreshButton", &WheelOfFortureUILogic::OnClickRefresh};
  Click mPreview{this, "PreviewButton", &WheelOfFortureUILogic::OnClickPreview};
  Click mTaskButton{this, "TaskButton", &WheelOfFortureUILogic::OnClickTasks, "ID_Task"};
  Node mTaskNews{this, "TaskButton/RedPoint"};
  Part<WheelTasks> mTasks{this, "Tasks"};
  Click mHelp{this, "HelpButton", &WheelOfFortureUILogic::OnClickHelp};
  Click mCloseButton{this, "CloseButton", &WheelOfFortureUILogic::Close};
  WhileShown mState{this, &WheelOfFortureUILogic::ReloadDatas, OnDelegateReceiveLuckyShootingInfo,
                    OnDelegateReceiveLuckyShootingRewardRecord, OnDelegateReceiveLuckyShootingFinish};
  // Task changes touch only the button, its red point and the list, so they don't reload the whole
  // screen and aren't held back by a run.
  WhileShown mTaskChanges{this, &WheelOfFortureUILogic::ShowTasks, OnReceiveServerTaskManagerUpdate,
                          OnDelegateReceiveLuckyShootingTasks};
  WhileShown mHit{this, &WheelOfFortureUILogic::OnHit, OnDelegateReceiveLuckyShootingHitItem};
  WhileShown mLog{this, &WheelOfFortureUILogic::OnWinners, OnDelegateReceiveLuckyShootingLog};
  // Only the closing message is given here; ShowUI sends the opening one itself.
  ToldWhileShown mClosed{this, nullptr, SendToServerLuckShootingClose};
};
