// The two halves of a change of scene: away with the old one, and in with the new.
#include "core/scenes/scene_manager.h"

#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/doors/screens.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/global_variables.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/stages/stage_manager.h"
#include "core/text/calendar.h"
#include "core/type_events.h"
#include "data/tables/variable_ids.h"
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/scene_tree.h"
#include "net/session/ping_socket_manager.h"

// A change of scene runs over several steps. AsyncSwitchScene keeps the name and callback, and
// LoadLoadingScene, at once or after the fade, clears the old scene and sets up the loading scene
// with an AsynSceneLoading in it. Update then runs the callback and, one update later, sends the
// load message. AsynSceneLoading answers it by bringing in the named scene, and ends the switch
// with the finished message. The flags mIsSwitching and mIsAnnounced keep these steps in order.
static const StartSubsystem<SceneManagerSubsystem> kStart{SubSystemType::SceneManager};

// Stands in the loading scene and brings the new one in.
class AsynSceneLoading : public Component {
 public:
  void Awake() override {
    GameManager::RegisteMsgFunc({this, &AsynSceneLoading::OnLoadScene}, MsgType_Scene, MsgCmd_Scene_Load);
    GameManager::RegisteMsgFunc({this, &AsynSceneLoading::OnLight}, MsgType_Scene, MsgCmd_Scene_Light);
  }
  // These must mirror Awake, or messages would still be sent to a component that is gone.
  void OnDestroy() override {
    GameManager::UnRegisteMsgFunc({this, &AsynSceneLoading::OnLoadScene}, MsgType_Scene, MsgCmd_Scene_Load);
    GameManager::UnRegisteMsgFunc({this, &AsynSceneLoading::OnLight}, MsgType_Scene, MsgCmd_Scene_Light);
  }

 private:
  void OnLoadScene(const Any& name);
  void OnLight();
  void FinshedLoadScene();
  bool mIsHalfFinished = false;
};

void SceneManagerSubsystem::AsyncSwitchScene(const std::string& name, Callback callback, bool fades) {
  mCurSceneName = name;
  mSyncSceneCallBack = std::move(callback);
  if (!fades) return LoadLoadingScene();
  // Until the fade calls back, the old scene stays and mIsSwitching isn't set yet.
  CameraEffectManager::FadeOutCamera({this, &SceneManagerSubsystem::LoadLoadingScene});
}

static std::string PathOfScene(const std::string& name) {   // empty: there is none
  // The first path with a template wins, so the AB path goes before the remote one.
  for (const std::string& path : {PathManager::GetABScenePath(name), PathManager::GetRemoteScenePath(name)})
    if (HasTemplate(path)) return path;
  return "";
}
static bool BringIn(const std::string& name) {
  const std::string path = PathOfScene(name);
  if (!path.empty()) Scene().Adopt(NewFromTemplate(path)).name = name;
  return !path.empty();
}

void SceneManagerSubsystem::LoadLoadingScene() {
  ClearAllScreens();
  ResourceManagerSubsystem::DeleteSceneTmpObject();
  // This has to come before the loading scene and its component are added, or they would be
  // cleared too. It also removes an AsynSceneLoading left from an earlier switch.
  Scene().Clear();
  PingSocketManager::Clear();
  PointEvent(ClearCachedResource);
  BringIn("LoadingScene");
  Scene().NewObject("AsynSceneLoading").Add<AsynSceneLoading>();
  mIsSwitching = true;
  mIsAnnounced = false;
}

void SceneManagerSubsystem::Update() {
  if (!mIsSwitching || mIsAnnounced) return;
  CameraEffectManager::DisableFadeOut();
  // The exchange empties the member before the call, so the next Update goes on to the
  // announcement. Without a callback, the announcement follows in this same update.
  if (const Callback show = std::exchange(mSyncSceneCallBack, {})) return show();   // seen before the new scene comes
  // Set before sending: if a listener starts another switch at once, that switch's reset of the
  // flag isn't overwritten.
  mIsAnnounced = true;
  GameManager::HandleMessage(MsgType_Scene, MsgCmd_Scene_Load, mCurSceneName);
}

void AsynSceneLoading::OnLoadScene(const Any& body) {
  const std::string name = body.Get<std::string>();
  LogWarn(Assets, "[Scene Loading] Scene Load Start : {0}", name);
  if (!BringIn(name)) {
    LogError(Assets, "[Scene Loading] Scene Load Failed : {0}", name);
    // mIsSwitching stays true and this component stays in the loading scene until another switch
    // clears it away.
    return GameManager::HandleMessage(MsgType_Scene, MsgCmd_Scene_Failded, name);
  }
  GameManager::HandleMessage(MsgType_Scene, MsgCmd_Scene_Progress, 1.f);
  FinshedLoadScene();
}

// The first scene of a run waits for the loading screen's light to have played, too.
static bool IsFirstScene() { return GameManager::StageManager().GetLastStageType() == StageType_None; }
void AsynSceneLoading::OnLight() {
  if (IsFirstScene()) FinshedLoadScene();
}
void AsynSceneLoading::FinshedLoadScene() {
  const bool hasLight = IsLoadingScreenShown();
  // With the loading screen shown, the first scene needs two calls, one from the load and one from
  // the light, in either order: the first only sets the flag and the second gets through. Later
  // scenes pass at once.
  if (IsFirstScene() && hasLight && !std::exchange(mIsHalfFinished, true)) return;
  ClearTypeEvents();
  LogWarn(Assets, "[Scene Loading] Scene Load Finished : {0}", SceneManagerSubsystem::LoadSceneName());
  // Cleared before the message, so that whoever hears it finds the switch over and may ask for the
  // next.
  GameManager::SceneManager().mIsSwitching = false;
  // The component goes with its object, so what follows uses static data only.
  Destroy(Weak<SceneObject>(&Object()));
  GameManager::HandleMessage(MsgType_Scene, MsgCmd_Scene_Finished, SceneManagerSubsystem::LoadSceneName());
}

static std::string LobbySceneOfRules() {
  const std::string names(Trim(GameUtil::GetStdGlobalVariablesString(Variable::LobbyScenes)));
  if (GameUtil::GetStdGlobalVariablesInt(Variable::LobbyScenes) <= 0) return "";
  const List<std::string> parts = Split(names, "|");
  // "A|B" gives B at night and A by day; a single name serves for both.
  return parts.size() > 1 && GameUtil::IsNight() ? parts[1] : parts[0];
}
std::string SceneManagerSubsystem::DepotSceneName() {
  const std::string name = LobbySceneOfRules();
  // A name without a template is logged and replaced by the built-in lobby; an empty one is
  // replaced silently.
  if (!PathOfScene(name).empty()) return name;
  if (!name.empty()) LogError(Assets, "the rules' lobby {0} isn't here", name);
  return "LevelChoujiang";   // every other stage fails into the lobby: that has nowhere to go
}
std::string SceneManagerSubsystem::LodSceneDesc() { return Localise(mCurSceneDesc); }
