// The older cells of an item, for lists of rewards, costs and materials. Fragments `SimpleItem` and `NewSimpleItem`.
#pragma once
#include "ui/cells/ItemCell.h"

// A class that shows more of an item derives from it and draws the rest in UpdateOtherData.
class SimpleItemBase : public ItemCell {
 public:
  SimpleItemBase();
  void Init() override;
  virtual void UpdateData(std::uint32_t id, const std::string& count);   // an unknown item hides the cell
  virtual void UpdateOtherData() {}
  int Count() const { return mCountShown; }   // 0 when the text is no number

 protected:
  void OnPress(SceneObject& pressed, bool isPressed) override;
  Child<Sprite> mBGSprite{this, "BGSprite"}, mLockCondition{this, "LockCondition?"};

 private:
  void MakeExpSprite();
  void ShowExperience();
  Weak<SceneObject> mExpSprite;   // the mark of a crew member who only gives experience
  int mCountShown = 0;
};

class NewSimpleItemBase : public ItemCell {
 public:
  NewSimpleItemBase();
  virtual void UpdateData(std::uint32_t id, const std::string& count, int index = 0);
  void SetItemName(const std::string& name);   // in place of its own

 private:
  void ShowShipType();
  Child<Sprite> sprRewardBg{this, "RewardBg?"}, sprQualityBG{this, "QualityBG?"}, mShipType{this, "ShipType?"};
  Child<Label> lblweaponName{this, "weaponName?"};
};
