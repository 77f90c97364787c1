// Food for pets: a touch gives one, and holding it more and more; let go beside it, nothing is given.
#pragma once
#include "engine/scene/routine.h"
#include "ui/framework/screen.h"

class PetFoodItem : public GUIGridCell {
 public:
  void Init() override;
  void ReloadData(int itemId, int exp);

 private:
  int Held() const;
  void OnClickItem();
  void OnPressItem(SceneObject& cell, bool isPressed);
  void OnRepeated();
  Routine DropUnlessClicked();
  void SayNoneLeft() const;

  Child<Label> mName{this, "Name"}, mNum{this, "Num"};
  Child<Texture> mIcon{this, "Icon"};
  Click mClick{this, ".", &PetFoodItem::OnClickItem};
  int mId = 0, mExp = 0;
  int mItemNum = 0;           // that this press has come to
  bool mIsRepeated = false;   // it is no touch any more
};
