// Covers a change of scene: how far it is, a tip, and the place in the lobby's queue.
#pragma once
#include "engine/scene/routine.h"
#include "ui/framework/screen.h"

namespace PROTO_ROOM_MAIN {
struct TSM_WAIT;
}

class LoadingUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void Init(Weak<UIBase> owner, Weak<SceneObject> uIObj) override;
  void OnDestory() override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  void OnUpdateSceneProcess(const Any& progress) { mTargetProgress = progress.Get<float>(); }
  void OnSceneLoadFinished() { UpdateLoadingBar(1); }
  void UpdateWaitInfo(const PROTO_ROOM_MAIN::TSM_WAIT& msg);
  void UpdateLoadingBar(float progress);
  Routine PlayLight();   // at the first start: a line of light opens the dark
  Routine TellLight();   // the first scene waits for it, whatever becomes of the picture
  void ShowWaitInfo();

  Node mCommonTrans{this, "Common"}, mLoginTrans{this, "Login"};
  Child<Sprite> mLoginTopBg{this, "TopBg"}, mLoginBottomBg{this, "BottomBg"};
  Child<Sprite> mLightLine{this, "LightLine"};
  Node mLightTip{this, "YRLA_ui_loading_lizi"}, mLightCurrent{this, "PointC"};
  Child<ProgressBar> mSlider{this, "ProgressBar"};
  Child<Label> mLabel{this, "ProgressText"}, mHitLabel{this, "HitText"}, mWaitInfo{this, "WaitInfo"};
  Child<Label> mDescription{this, "DesLabel", "ID_LoadingUI_DesText"}, mHealthTipText{this, "HealthTipText", "ID_NMBGDZJ"};

  float mProgress = 0, mTargetProgress = 0;             // shown; last told by the scene
  bool mIsWaiting = false;                              // in the lobby's queue
  std::uint32_t mWaitCount = 0;                         // players ahead
  float mWaitTime = 0;                                  // seconds that it may still take
};
