// One of the player's ships in a list to choose from: her card, nation, honour and bonuses, what keeps her, and how
// long she stays. Fragment `SelectShip`; derive from it and say what a touch does.
#pragma once
#include "ui/cells/Common2025UIShip.h"
#include "ui/cells/PlayerShipItemButton.h"
#include "ui/cells/PlayerShipJiaCheng.h"

class SelectShipItem : public GUIGridCell {
 public:
  void Init() override;
  void Show(const Ref<AWarship>& warship, bool isChosen);
  void ShowTimeLimit();   // of a ship on loan
  void SetHighlight(bool isChosen) { mHighlight.SetActive(isChosen); }
  int GetWarShipId() const { return mShipId; }

 protected:
  virtual void OnClickUserShip() = 0;

 private:
  void OnTouch() { OnClickUserShip(); }
  Slot<Common2025UIShip> mCard{this, "Card"};
  Slot<PlayerShipItemButton> mOldShip{this, "oldShip"};   // in the card's place, if the rules say so
  Child<Sprite> mFamilyIcon{this, "FamilyIcon"}, mHonorType{this, "HonorType"};
  Node mHighlight{this, "HighlightSprite"}, mLock{this, "Lock"};
  Child<Label> mLockLabel{this, "Lock/Label", "ID_Friends_FightingStatus_Fighting"}, mLimitTime{this, "LimitTime"};
  GUIGrid<PlayerShipJiaCheng> mBonuses{this, "BonusGrid", "JiaChengItem"};
  Click mTouch{this, "Touch", &SelectShipItem::OnTouch};
  int mShipId = 0;
};
