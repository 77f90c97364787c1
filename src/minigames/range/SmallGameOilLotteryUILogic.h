// The target range: a cannon turns past ten prizes, and oil pays for each shot. Held down, the fire key gathers power:
// more of it, more turns. Rapid fire turns at once, and goes on by itself while the box is ticked.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "handlers/minigames/shooting.h"
#include "messages/PROTO_SHOOTING.h"
#include "minigames/RichManGameEstateItem.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/told_while_shown.h"

// Holds the state of the range and ties it to the widgets and to the server's news. The fire key
// gathers mPower, or skips that in rapid fire, and sends the shot when it is let go. The hits that
// come back play as the routine in mShot, while mUntold keeps those whose turn has not come.
// mIsBusy is the lock: while it is set, neither the fire key nor a close button does anything. The
// wins of others take their own way, from mOnLog through mLog to the list of winners.
class SmallGameOilLotteryUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnClose() override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  using Log = List<Ref<PROTO_SHOOTING::LogUnit>>;
  // One prize on the ring. mHits grows when the same prize is hit again, and Change sets it back
  // to 0 with the next prizes.
  struct OilLotteryItem : RichManGameEstateItem {
    void SetGetFinish(int times);   // hit so often in this shot
    Node mSelected{this, "Selected"}, mGetFinish{this, "GetFinish"}, mGetParticle{this, "Hit"};
    Child<Label> mFinish{this, "FinishLabel"};
    int mHits = 0;
  };
  struct OilBullet : GUIGridCell {
    Child<Sprite> mState{this, "."};
  };
  struct OilGotDetailItem : GUIGridCell {
    Child<Label> mDetail{this, "Detail"};
  };
  void ShowLayout(bool isAfterBattle);
  void SetLotteryType(bool isRapid);
  void OnClickChange() { SetLotteryType(!mIsRapid); }
  void SetCheckMark(bool isOn);
  void OnClickCheckMark() { SetCheckMark(!mIsAutomatic); }
  // The mask lies under the guard panel, which is up while mIsBusy is set: a click there ends
  // automatic fire but lets the shot under way finish.
  void OnClickMask() { SetCheckMark(false); }
  void OnClickHelp();
  void OnPressCommonFire(SceneObject&, bool isPressed);
  void SendToLottery();
  void EnabalButton(bool isOn);
  void ShowFireNote();   // how long it goes on, and how to stop it
  void LoadResource() override;

  void OnShootItemList(const PROTO_SHOOTING::TSM_SHOOTINGITEMLIST& prizes);
  void OnHitItemList(const PROTO_SHOOTING::TSM_HITITEMLIST& hits);
  void OnShootLog(const PROTO_SHOOTING::TSM_SHOOTINGLOG& log);
  void OnShootError();
  void ShowDetail(OilGotDetailItem& cell, int row);
  void ShowOtherPrizes(int star);
  Routine PlayHits(List<Ref<PROTO_SHOOTING::HitItem>> hits);
  Routine Change(List<Ref<PROTO_SHOOTING::ShootingItem>> prizes);
  // -1 if no slot shows the item, so test it before using it as an index; of two equal items the
  // first counts.
  int PlaceOf(std::uint32_t item) const;

  Log mLog;
  // mHasFired lasts from sending a shot until the next prizes or an error, mReportWaits from an
  // opening after battle until the close that opens the report.
  bool mIsRapid = true, mIsAutomatic = true, mIsCharging = false, mIsBusy = false, mHasFired = false,
       mReportWaits = false;
  // mPower runs from 0 to 1, and mSpeed is its change per second. mAngle is in degrees and
  // outlives the shot, so each spin starts where the last one ended.
  float mPower = 0, mSpeed = 0, mAngle = 0;
  // 1 while the bar climbs, -1 while it falls; a press starts it at 1.
  int mDirection = 1;
  // PlayHits or Change, whichever began last. HideUI and new prizes stop it.
  std::optional<Routine> mShot;
  List<Ref<PROTO_SHOOTING::HitItem>> mUntold;   // until the cannon stands on them
  Child<Label> mTitle{this, "Title", "ID_LuckDaba"}, mBgTitle{this, "BgTitle", "ID_HeartBeatLotteryGetRoleList"},
      mGetOtherTips{this, "GetOtherTips"}, mLeftShootCount{this, "LeftShootCount"}, mShootItemNum{this, "ShootItemNum"},
      mPageNum{this, "PageNum"}, mBulletNum{this, "BulletNum"}, mFireNote{this, "FireNote"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Slot<OilLotteryItem> mPrizes[10]{{this, "RewardItem1"}, {this, "RewardItem2"}, {this, "RewardItem3"},
                                   {this, "RewardItem4"}, {this, "RewardItem5"}, {this, "RewardItem6"},
                                   {this, "RewardItem7"}, {this, "RewardItem8"}, {this, "RewardItem9"},
                                   {this, "RewardItem10"}};
  Node mTweenUp{this, "TweenUp"}, mTweenLeft{this, "TweenLeft"}, mReward{this, "Reward"};
  Node mPao{this, "Pao"}, mBarrel{this, "Barrel"}, mBlast{this, "Blast"}, mGuard{this, "ColliderPanel"},
      mTick{this, "CheckMark/sprite"};
  Child<SpriteAnimation> mSmoke{this, "Smoke"};
  Child<Sprite> mBar1{this, "Bar1"}, mBar2{this, "Bar2"};
  Child<Widget> mFire{this, "CommonFire/Background"};
  Node mFireKey{this, "CommonFire"};
  GUIGrid<OilBullet> mBullets{this, "BulletState/Grid", "State"};
  GUIGrid<OilGotDetailItem> mWinners{this, "GotGrid", &SmallGameOilLotteryUILogic::ShowDetail, "GotItem"};
  Click mExchange{this, "Exchange", &SmallGameOilLotteryUILogic::OnClickChange},
      mCheckMark{this, "CheckMark", &SmallGameOilLotteryUILogic::OnClickCheckMark, "ID_changgui_yijiandaba"},
      mMask{this, "ColliderPanel/Mask", &SmallGameOilLotteryUILogic::OnClickMask},
      mHelp{this, "HelpButton", &SmallGameOilLotteryUILogic::OnClickHelp},
      mCloseButton{this, "CloseButton", &SmallGameOilLotteryUILogic::OnClose},
      mRightCloseButton{this, "RightCloseButton", &SmallGameOilLotteryUILogic::OnClose, "ID_Button_TerrioTrial_Report"};
  WhileShown mOnItems{this, &SmallGameOilLotteryUILogic::OnShootItemList, OnReceiveShootItemListDelegate};
  WhileShown mOnHits{this, &SmallGameOilLotteryUILogic::OnHitItemList, OnReceiveHitItemListDelegate};
  // Fresh counts redraw the price, the shots left, the shells and the pages.
  WhileShown mOnInfo{this, &SmallGameOilLotteryUILogic::ReloadDatas, OnReceiveShootInfoDelegate};
  WhileShown mOnLog{this, &SmallGameOilLotteryUILogic::OnShootLog, OnReceiveShootLogDelegate};
  WhileShown mOnError{this, &SmallGameOilLotteryUILogic::OnShootError, OnReceiveShootErrorDelegate};
  // The counterpart of SendToServerShootOpen, which ShowUI sends itself.
  ToldWhileShown mClosed{this, nullptr, SendToServerShootClose};
};
