// A machine for capsules: one draws a ball, raises it level by level, and takes what it holds by then. Stands in two
// frames and in the activity centre.
#pragma once
#include "engine/scene/routine.h"
#include "events/capsules/CapsuleShop.h"
#include "handlers/activities/capsules.h"
#include "ui/lists/TagUI.h"

struct StdCapsule;
struct StdCapsuleAward;
struct StdCapsuleLevel;

class CapsuleMachine : public Screen {
 public:
  void TurnTo(int machine);   // of StdCapsule
  void ShowUI(const Any& param = nullptr) override;
  void HideUI() override;
  void ReloadDatas() override;
  bool CloseWindow();   // false: none was open
  void ShowShop() { mShop->ShowMachine(mMachine); }

 private:
  struct Ball : TagItem {
    void Selected(bool isChosen) override { mChosen.SetActive(isChosen); }
    Child<Sprite> mSign{this, "Sign"};
    Node mChosen{this, "Chosen"};
  };
  struct Step : GUIGridCell {   // what a ball holds at one level
    void Show(const StdCapsule& machine, int kind, int level, int reached);
    Child<Label> mLevel{this, "Level"}, mOwned{this, "Owned"};   // of prizes that aren't given twice
    Node mReached{this, "Reached"};
    GUIGrid<PrizeCell> mPrizes{this, "Prizes", "Item"};
  };
  struct Price : GUIGridCell {
    void Show(int currency, int price);   // less than 0: none
    Child<Texture> mMoney{this, "Money"};
    Child<Label> mPrice{this, "Price"};
  };
  struct Offer : Screen {   // what the ball gives now
    Slot<PrizeCell> mItem{this, "Item"};
    Child<Label> mTitle{this, "Title", "ID_Capsule_Take"}, mTip{this, "Tips", "ID_StdCapsuleAward_Tips"};
    Click mTake{this, "TakeButton", [this] { Owner<CapsuleMachine>().OnTake(); }, "ID_Receive"};
    Click mClose{this, "CloseOffer", [this] { HideUI(); }};
  };
  const StdCapsule& Rules() const;
  bool IsBusy() const { return mShake && !mShake->IsOver(); }
  bool HasMoney(int price);   // else he is led to where it comes from
  void ShowBalls(int kind);
  void OnBall(int) { ReloadDatas(); }
  void OnDraw();
  void OnRaise() { Raise(false); }
  void OnProtect() { Raise(true); }
  void Raise(bool isProtected);
  void OnAskOffer() { AskCapsuleOffer(std::uint32_t(mMachine)); }
  void OnOffer();
  void OnTake();
  void OnHelp();
  void OnTried(int levels) { mShake = Shake(levels); }
  void OnChange();
  void OnUnpaid();
  Routine Shake(int levels);

  int mMachine = 0, mPlace = 0;   // mPlace: of what is offered, in its award
  std::optional<Routine> mShake;
  Child<Texture> mPicture{this, "Picture"};
  Child<Label> mName{this, "MachineName"}, mPeriod{this, "OpenTime"}, mSure{this, "Sure"}, mLevel{this, "Held/Level"};
  Node mHeld{this, "Held"}, mBurst{this, "Burst"}, mDrawing{this, "Drawing"}, mRaising{this, "Raising"};
  Child<Sprite> mSign{this, "Held/Sign"};
  TagUI<Ball> mBalls{this, "Balls", &CapsuleMachine::OnBall, "Ball"};
  Child<Label> mBallName{this, "BallName"};
  GUIGrid<Step> mSteps{this, "Steps", "Step"};
  Click mDraw{this, "DrawButton", &CapsuleMachine::OnDraw, "ID_Lottery_Darw"};
  Click mRaise{this, "RaiseButton", &CapsuleMachine::OnRaise, "ID_Capsule_Raise"};
  Click mProtect{this, "ProtectButton", &CapsuleMachine::OnProtect, "ID_Capsule_Protect"};
  Click mTake{this, "OfferButton", &CapsuleMachine::OnAskOffer, "ID_Capsule_Take"};
  Slot<Price> mDrawPrice{this, "DrawPrice"}, mRaisePrice{this, "RaisePrice"}, mProtectPrice{this, "ProtectPrice"};
  Click mShopButton{this, "ShopButton", &CapsuleMachine::ShowShop, "ID_Shop"};
  Click mHelp{this, "HelpButton", &CapsuleMachine::OnHelp};
  Part<Offer> mOffer{this, "CapsuleOffer"};
  Part<CapsuleShop> mShop{this, "CapsuleShop"};
  WhileShown mChanges{this, &CapsuleMachine::OnChange, OnCapsuleChange};
  WhileShown mTries{this, &CapsuleMachine::OnTried, OnCapsuleTried};
  WhileShown mOffers{this, &CapsuleMachine::OnOffer, OnCapsuleOffer};
  WhileShown mUnpaid{this, &CapsuleMachine::OnUnpaid, OnCapsuleUnpaid};
};
Row<StdCapsuleAward> AwardOf(int machine, int kind, int level);   // of a ball; none: the rules have none
