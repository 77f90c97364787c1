// Covers a change of scene, and opens the game at the first start.
#pragma once
#include "engine/scene/routine.h"
#include "login/LoadingProgress.h"

class LoadingUILogic : public LoadingProgress {
 public:
  void ReloadDatas() override;

 private:
  Routine PlayLight();   // at the first start: a line of light opens the dark
  Routine TellLight();   // the first scene waits for it, whatever becomes of the picture

  Node mCommonTrans{this, "Common"}, mLoginTrans{this, "Login"};
  Child<Sprite> mLoginTopBg{this, "TopBg"}, mLoginBottomBg{this, "BottomBg"};
  Child<Sprite> mLightLine{this, "LightLine"};
  Node mLightTip{this, "YRLA_ui_loading_lizi"}, mLightCurrent{this, "PointC"};
  Child<Label> mDescription{this, "DesLabel", "ID_LoadingUI_DesText"},
      mHealthTipText{this, "HealthTipText", "ID_NMBGDZJ"};
};
