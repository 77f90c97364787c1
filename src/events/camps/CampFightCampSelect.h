// Which camp to fight for. A touch picks one, a second one joins it, a touch beside it gives both back.
#pragma once
#include "ui/framework/screen.h"

class CampFightCampSelect : public GUIGridCell {
 public:
  void Begin();   // nothing is picked
  void Show();

 private:
  struct Side : GUIGridCell {
    void OnClickButton();
    Child<Label> mCampLabel{this, "CampLabel"}, mInfoLabel{this, "InfoLabel"};
    Click mButton{this, "JoinButton", &Side::OnClickButton};
    std::uint32_t mCamp = 0;
  };
  void Pick(std::uint32_t camp);   // 0: none
  void OnClickMaskButton() { Pick(0); }
  Child<Label> mTips{this, "SelectTips"};
  Slot<Side> mSides[2]{{this, "TweenLeft"}, {this, "TweenRight"}};
  Click mMask{this, "Mask", &CampFightCampSelect::OnClickMaskButton, nullptr, ""};
  std::uint32_t mCampSelect = 0;   // picked, and not joined yet
};
