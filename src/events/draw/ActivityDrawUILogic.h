// The draw that is a hunt for fish: a shot, a splash, and a prize that flies to the edge of the screen. Opened with its
// activity's id.
#pragma once
#include "data/global/activities/draw_price.h"
#include "engine/scene/routine.h"
#include "events/cells/PrizeStrip.h"
#include "handlers/activities/lottery_core.h"
#include "handlers/items/items.h"
#include "ui/cells/Common2023Item.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/VIPItem.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"

// A screen for one activity and one lottery row, with its buttons, labels and strips bound by name
// to objects of the prefab. Draw and PlayDropItem are Routines, so what a draw needs to remember
// from one frame to the next is kept in fields: the busy flag, the answer and the index of the
// next prize. The step panels are switched on by their buttons and off together by either mask.
// While the screen is shown, five events lead to the one ReloadDatas.
struct StdLotteryCore;
namespace PROTO_ACTIVITY {
struct TActivity;
}
namespace PROTO_LOTTERY_CORE {
struct TOwnerInfo;
struct TShowLog;
}

class ActivityDrawUILogic : public Screen {
 public:
  static void Open(int activityId);
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  // The caller names just the place. Which prize flies depends on the screen's own state, mAnswer
  // and mNextPrize, so the order of the calls matters.
  Routine PlayDropItem(glm::vec2 place);   // the next prize flies from there, a point of the screen

 private:
  // Show is given the way and ClickDraw takes no argument, so the way has to be kept in mWay from
  // one to the other.
  struct LotteryDrawBtn : GUIGridCell {
    void Show(PROTO_LOTTERY_CORE::ELotteryWay way);
    void ClickDraw();
    Child<Label> mFree{this, "lblFree", "ID_Free"}, mVoucher{this, "lblDiscount"}, mCost{this, "lblCost"};
    Child<Texture> mCostIcon{this, "texCost"};
    Node mRebate{this, "goParDisCount"};
    Click mDraw{this, "btnDraw", &LotteryDrawBtn::ClickDraw};
    PROTO_LOTTERY_CORE::ELotteryWay mWay{};
    std::string mRead;   // of the price
  };
  // Two overloads let one layout serve both messages, an owner and a line of the log. mOwner and
  // the cells of mWinners share this type, so a change here alters both.
  struct PrefabRank : GUIGridCell {   // who won what
    void Show(const PROTO_LOTTERY_CORE::TOwnerInfo& owner);
    void Show(const PROTO_LOTTERY_CORE::TShowLog& log);
    Child<Texture> mHead{this, "texHead"};
    Child<Label> mName{this, "lblUserName"}, mServer{this, "lblServer"};
    Slot<VIPItem> mVip{this, "goVip"};
    Slot<Common2025Item> mItem{this, "goprefabItem"};
  };
  DrawPrice PriceOf(PROTO_LOTTERY_CORE::ELotteryWay way) const;
  std::int64_t RebateLeft() const;   // seconds in which many shots cost less
  void ShowSteps();
  void ShowWinners();

  Routine Draw(PROTO_LOTTERY_CORE::ELotteryWay way, std::uint32_t voucher);
  void OnDrawn(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_WAY& answer);
  void Announce(const List<std::uint32_t>& prizes);

  void SpawnBullet();
  void ClearAllBullets();

  void OnPersonal() { mPersonalSteps.SetActive(true); }
  void OnAllServer() { mGlobalSteps.SetActive(true); }
  // Both masks call this. It turns both panels off, so it needn't know which one is open.
  void CloseSteps() {
    mPersonalSteps.SetActive(false);
    mGlobalSteps.SetActive(false);
  }
  // The Click fields bind methods without arguments, which is why each ranking button has a small
  // wrapper that supplies the flag.
  void OnRank(bool isGlobal);
  void OnOwnRank() { OnRank(false); }
  void OnGlobalRank() { OnRank(true); }
  void OnReward();
  void OnShop();
  void OnJump();
  void OnHelp();

  Ref<PROTO_ACTIVITY::TActivity> mActivity;
  Row<StdLotteryCore> mLottery;
  bool mIsDrawing = false;   // from the request to the toast
  // Held as a Ref so that the answer can outlast the call that brings it, while mNextPrize moves
  // through its prizes.
  Ref<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_WAY> mAnswer;
  std::size_t mNextPrize = 0;      // of the answer
  std::int64_t mShownRebate = 0;   // while that is above 0, prices are lower
  std::size_t mNextLine = 0;       // of the log
  float mNextBullet = 0, mLastRow = -1;
  // Weak, so this list keeps no bullet alive. An entry may point to an object that is already gone
  // and has to be checked before use.
  List<Weak<SceneObject>> mBullets;

  Slot<TopBarUI> mTopBar{this, "goprefabTopBar"};
  Node mGame{this, "texGame"}, mMask{this, "goMask"};
  // The strings are the names by which the objects are found, odd spelling included, so they can
  // change only together with the prefab. Index 0 is goprefabDrwaOne and index 2
  // goprefabDrwaHundred.
  Slot<LotteryDrawBtn> mDraws[3]{{this, "goprefabDrwaOne"}, {this, "goprefabDrwaTen"}, {this, "goprefabDrwaHundred"}};
  Child<Toggle> mSkip{this, "btnSkipAnim", "ID_ActivityDraw_SkipAnim"};
  Child<Label> mAllServerDesc{this, "lblAllServerDesc", "ID_ActivityDraw_AllServer"}, mAllServer{this, "lblAllServer"},
      mPersonalDesc{this, "lblPersonalDesc", "ID_ActivityDraw_PersonalDesc"}, mProgress{this, "lblProgress"};
  Child<ProgressBar> mBar{this, "pbDraw"};
  Node mGlobalNews{this, "goRedGlobel"}, mPersonalNews{this, "goRed"};
  Click mPersonal{this, "goPersonal", &ActivityDrawUILogic::OnPersonal};
  Click mGlobal{this, "goAllServer", &ActivityDrawUILogic::OnAllServer};
  // Strip and mask are found by a path below their panel, so switching the panel off takes both
  // with it.
  Node mPersonalSteps{this, "goPersonProgressContent"}, mGlobalSteps{this, "goAllProgressContent"};
  Slot<PrizeStrip> mPersonalStrip{this, "goPersonProgressContent/Strip"},
      mGlobalStrip{this, "goAllProgressContent/Strip"};
  Click mPersonalMask{this, "goPersonProgressContent/Mask", &ActivityDrawUILogic::CloseSteps};
  Click mGlobalMask{this, "goAllProgressContent/Mask", &ActivityDrawUILogic::CloseSteps};
  Node mDiscount{this, "goDiscount"};
  Child<Label> mDiscountTime{this, "lblDisCount"};
  Slot<PrefabRank> mOwner{this, "goprefabLuck"};
  Child<Label> mOwnerDesc{this, "lblLuckDesc", "ID_ActivityDraw_BigReward"};
  GUIGrid<PrefabRank> mWinners{this, "tblShow", "prefabRank"};
  Node mItemDraw{this, "goItemDraw"};
  Child<Label> mHeld{this, "goItemDraw/RewardLabel"};
  Child<Texture> mHeldIcon{this, "goItemDraw/RewardIcon"};
  Node mDropEnd{this, "goDropItemEnd"}, mDropItem{this, "prefabDropItem"}, mBullet{this, "goprefabBullet"};
  Click mJump{this, "btnJump", &ActivityDrawUILogic::OnJump};
  Click mJumpRank{this, "btnJumpRank", &ActivityDrawUILogic::OnOwnRank, "ID_ActivityDraw_Rank"};
  Click mJumpGlobalRank{this, "btnJumpGlobalRank", &ActivityDrawUILogic::OnGlobalRank, "ID_ActivityDraw_GlobalRank"};
  Click mJumpReward{this, "btnJumpReward", &ActivityDrawUILogic::OnReward, "ID_ActivityDraw_JumpReward"};
  Click mJumpShop{this, "btnJumpShop", &ActivityDrawUILogic::OnShop, "ID_ActivityDraw_Shop"};

  // A further message that should refresh the screen belongs in this list. As the last member it
  // is destroyed first, while the widgets declared above still exist.
  WhileShown mChanges{this,
                      &ActivityDrawUILogic::ReloadDatas,
                      OnReceiveStorageUpdate,
                      TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_STAGE_AWARD_UPDATE>(),
                      TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_GLOBAL_INFO>(),
                      TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_GLOBAL_STAGE_AWARD_UPDATE>(),
                      TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_SHOW_LOG>()};
};
