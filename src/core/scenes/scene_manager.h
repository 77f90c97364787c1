// Changes scenes: the old one goes, "LoadingScene" takes its place, and the new one comes into it. Stages ask for it
// and hear MsgCmd_Scene_Finished or MsgCmd_Scene_Failded, with the scene's name.
#pragma once
#include "core/callback.h"
#include "core/subsystem.h"

class SceneManagerSubsystem : public ISubsystem {
 public:
  // `CallBack` runs as soon as the loading scene is there: the time to show the loading screen.
  void AsyncSwitchScene(const std::string& sceneName, Callback callBack, bool enableFadeOut = false);   // through black
  bool IsSwitching() const { return mIsSwitching; }                     // the loading scene is all there is
  bool IsEmpty() const { return mIsSwitching && mSyncSceneCallBack; }   // the loading screen comes with the next frame
  void Update() override;

  static const std::string& LoadSceneName() { return mCurSceneName; }   // of the latest change
  static std::string LoginSceneName() { return "LoginScene"; }
  static std::string DepotSceneName();   // the rules may name one for the day and one for the night
  static std::string NavalSceneName() { return "DepotNavalScene"; }
  static std::string SLGScenceName() { return "SLGMap"; }
  static std::string LodSceneDesc();   // a line about the scene, for the loading screen
  static void SetLodSceneDesc(std::string key) { mCurSceneDesc = std::move(key); }

 private:
  friend class AsynSceneLoading;
  void LoadLoadingScene();

  static inline std::string mCurSceneName, mCurSceneDesc;
  Callback mSyncSceneCallBack;
  bool mIsSwitching = false, mIsAnnounced = false;
};
