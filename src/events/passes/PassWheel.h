// The wheels of a pass: twelve prizes round a great one, each given once. Every draw costs more tickets.
#pragma once
#include "engine/scene/routine.h"
#include "events/passes/pass.h"
#include "handlers/activities/carnival.h"
#include "ui/framework/screen.h"

// Declares the wheel page, which its pass shows for one group at a time through ShowPass. Two
// listeners keep the flows apart: mState redraws the page when the data change, mResult passes on
// the outcome of a draw. They meet in mTurn, which decides whether the page may be redrawn.
struct StdInvitationAward;
struct StdInvitationTurntable;

List<Row<StdInvitationTurntable>> WheelsOf(int group);   // whose time it is

class PassWheel : public Screen {   // a part of a pass's frame
 public:
  void ShowPass(int group);
  void HideUI() override;
  void OnUpdate() override;
  void ReloadDatas() override;

 private:
  // As many as PlaceOf can lay out, so the two must change together.
  static constexpr int kPlaces = 12;
  struct Prize : GUIGridCell {
    void Show(const StdInvitationTurntable& wheel, const StdInvitationAward& award);
    Slot<PrizeCell> mItem{this, "Item"};
    Node mLight{this, "Light"};
  };
  Row<StdInvitationTurntable> Chosen() const;
  void OnWheel(int);
  void AskForWheel();
  void OnDraw();
  void OnSkip();
  void OnDrawn(const PROTO_CARNIVAL_PARTY::TSM_LOTTERY& drawn);
  Routine Turn(int place);
  void Light(int place);
  void Finish();
  // A routine that has run out counts as none, even before mTurn is cleared.
  bool IsTurning() const { return mTurn && !mTurn->IsOver(); }

  int mGroup = 0;
  int mLight = 0;   // where it stands, clockwise from the left above
  // Kept as a member so that HideUI can stop it. OnDrawn sets it and Finish clears it.
  std::optional<Routine> mTurn;
  // The server time at which OnUpdate last looked for opened or closed wheels.
  std::int64_t mTimeShown = 0;
  TagUI<PeaksTaskTagItem> mWheels{this, "Wheels", &PassWheel::OnWheel, "Tag"};
  GUIGrid<Prize> mPrizes{this, "Prizes", "Prize"};
  // Stands outside mPrizes, so a place equal to the size of that grid means this one.
  Slot<Prize> mGreat{this, "Great"};
  Child<Texture> mArt{this, "LotteryTexture"}, mTicket{this, "LotteryIcons"};
  Child<Label> mDesc{this, "LotteryNumDesc", "ID_CarnivalInviate_LotteryNumDesc"}, mPrice{this, "LotteryNum"};
  Child<Label> mHaveDesc{this, "LotteryHaveNumDesc", "ID_CarnivalInviate_LotteryHaveNumDesc"},
      mHave{this, "LotteryHaveNum"};
  Child<Label> mDates{this, "LotteryOpenTime"};
  Child<Label> mTip{this, "LotteryHaveTip", "ID_CarnivalInviate_LotteryHaveTip"};
  Child<Toggle> mSkip{this, "WheelSkipAnimation", &PassWheel::OnSkip, "ID_Carnival_WheelShipSkip"};
  Click mDraw{this, "LotteryChoseBtn2", &PassWheel::OnDraw, "ID_CarnivalInviate_LotteryExtract"};
  WhileShown mState{this, &PassWheel::ReloadDatas, OnDelegateCarnivalLotteryInfo};
  WhileShown mResult{this, &PassWheel::OnDrawn, OnDelegateCarnivalLotteryInfoUpdate};
};
