// What loading screens share. They stand under a camera of their own while scenes come and go.
#pragma once
#include "handlers/player/lobby_entry.h"
#include "ui/framework/screen.h"

namespace PROTO_ROOM_MAIN {
struct TSM_WAIT;
}

class LoadingScreen : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnDestory() override;
};
void PutLoadingScreen(const char* templateName, std::unique_ptr<LoadingScreen> screen);

// How far the scene is, a tip, and the place in the lobby's queue
class LoadingProgress : public LoadingScreen {
 public:
  void Init(Weak<UIBase> owner, Weak<SceneObject> uIObj) override;
  void OnDestory() override;
  void ReloadDatas() override;
  void OnUpdate() override;

 protected:
  Child<Label> mHitLabel{this, "HitText"};

 private:
  void OnUpdateSceneProcess(const Any& progress) { mTargetProgress = progress.Get<float>(); }
  void OnSceneLoadFinished() {
    UpdateLoadingBar(1);
    mIsSceneThere = true;
  }
  void UpdateWaitInfo(const PROTO_ROOM_MAIN::TSM_WAIT& msg);
  void UpdateLoadingBar(float progress);
  void ShowWaitInfo();
  void WatchLobby();
  Child<ProgressBar> mSlider{this, "ProgressBar"};
  Child<Label> mLabel{this, "ProgressText"}, mWaitInfo{this, "WaitInfo"};

  float mProgress = 0, mTargetProgress = 0;   // shown; last told by the scene
  bool mIsWaiting = false;                    // in the lobby's queue
  std::uint32_t mWaitCount = 0;               // players ahead
  float mWaitTime = 0;                        // seconds that it may still take
  bool mIsSceneThere = false;
  NewData mNewData;
  std::size_t mHeard = 0;              // messages of the lobby
  float mSilence = 0, mDataTime = 0;   // seconds since the latest; since his data were asked for
  bool mIsGivenUp = false;
};
