// What the port's screens show of the player's money, in one row. Over the bay its amounts lead to where they come
// from.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class NavalPortCurrencyUI : public GUIGridCell {
 public:
  void SetClickable() { mHasClickAction = true; }   // else it only shows
  void Init() override;
  void UpdateGoldDiamond();

 private:
  struct Amount : GUIGridCell {
    Child<Sprite> mIcon{this, "Icon"};
    Child<Label> mValue{this, "Label"};
    void Init() override;
    float Place(float x);   // and where the next one begins
    void OnClick();
    void OnPress(SceneObject& pressed, bool isPressed);
    int currency = 0;
  };
  Slot<Amount> mAmounts[5]{{this, "UserGold"},
                           {this, "UserDiamond"},
                           {this, "UserSuperDiamond"},
                           {this, "UserPaint"},
                           {this, "UserBuildingMaterial"}};
  bool mHasClickAction = false;
};
