// What each type of ship is for: a card each, with a rank from which its ships can be had. Stands in the research tree
// and in the handbook: `Page<ShipIntroduceUILogic>`.
#pragma once
#include "engine/scene/routine.h"
#include "ui/framework/screen.h"

struct StdShipIntroduction;

class ShipIntroduceUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;
  void OnUpdate() override;
  void HideUI() override;
  std::function<void()> onClosed;   // what lay below it comes back

 private:
  struct ShipPropIntroduceItem : GUIGridCell {
    void Init(int value, bool isUnlocked);   // of a hundred
    Child<Label> mPropTitle{this, "ShipPValue"};
    Child<Sprite> mWhole{this, "ShipPBg"}, mPropBg{this, "ShipP"};
  };
  struct ShipHardItem : GUIGridCell {
    Child<Sprite> mHardBg{this, "HardBg"}, mHard{this, "Hard"};
  };
  struct Star : GUIGridCell {};

  class IntroduceItem : public GUIGridCell {
   public:
    void Init(const StdShipIntroduction& type);
    Node mMask{this, "Mask"};

   private:
    Routine PlayTweenScale(int count);
    Child<Label> mShipName{this, "ShipNameLabel"}, mShipTitle{this, "ShipTitleLabel"}, mShipDesc{this, "ShipDesc"},
        mHardLabel{this, "HardLabel", "ID_ShipHard"};
    Child<Texture> mShip{this, "Ship"};
    Node mShipTypeBase{this, "ShipTypeBase"};
    Child<Sprite> mShipTypeSprite{this, "ShipType"};
    Slot<ShipPropIntroduceItem> mReach{this, "ShipPBase1"}, mProtection{this, "ShipPBase2"},
        mManoeuvre{this, "ShipPBase3"};
    GUIGrid<ShipHardItem> mShipHardItem{this, "Steps", "ShipHard"};
    Node mLockObject{this, "Lock"}, mHoldOn{this, "HoldOn"};
    GUIGrid<Star> mLockStarsItem{this, "Stars", "StarsItem"};
    Child<Label> mIconBgLabel1{this, "IconBgLabel1", "ID_NavalPort_Entrance"},
        mIconBgLabel2{this, "IconBgLabel2", "ID_ResearchTree_JieSuo"},
        mHoldOnLabel{this, "HoldOnLabel", "ID_ResearchTree_StayTuned"};
  };

  GUIGrid<IntroduceItem> mIntroduceList{this, "DuceGrid", "DuceItem"};
  Click mCloseButton{this, "CloseIntroduceButton", &ShipIntroduceUILogic::OnClose};
};
