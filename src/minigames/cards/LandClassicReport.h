// How the hand ended, and what next.
#pragma once
#include "ui/framework/screen.h"

class LandClassicReport : public GUIGridCell {
 public:
  void OpenUI(bool isWin, bool isSpring);   // a spring: a side never played a card

 private:
  void OnBtnBackClick();
  void OnBtnBeginGameClick();
  Weak<SceneObject> mSpring;
  Child<Sprite> mSprTitleBG{this, "SprTitleBG"}, mSprTitleFlag{this, "SprTitleFlag"};
  Node mEffectPre{this, "Effect"};
  Click mBtnReportBack{this, "BtnReportBack", &LandClassicReport::OnBtnBackClick, "ID_PokerGame_RepotBack"};
  Click mBtnReportBeginGame{this, "BtnReportBeginGame", &LandClassicReport::OnBtnBeginGameClick,
                            "ID_PokerGame_RepotStartAgain"};
};
