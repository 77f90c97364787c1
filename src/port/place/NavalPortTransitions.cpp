// What the clouds change.
#include "port/place/NavalPortTransitions.h"

#include "core/assets/resources.h"
#include "core/device/game_quality.h"
#include "core/doors/gaming_phone.h"
#include "core/doors/port.h"
#include "core/game_manager.h"
#include "core/scenes/CloudFadeEffect.h"
#include "core/scenes/image_effects.h"
#include "core/stages/stage_manager.h"
#include "core/timers.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/camera.h"
#include "handlers/port/port_tasks.h"
#include "lobby/showcase/DepotShipController.h"
#include "port/main/NavalPortMainUILogic.h"
#include "port/place/NavalPortController.h"
#include "ui/framework/ui_manager.h"

namespace {
// The port's scene tells when it ends, so that the buildings go with it.
struct PortInstance : Component {
  void Update() override;
  void OnDestroy() override { NavalPortController::GetController().ForgetPort(); }
};
Weak<SceneObject> gPort;                  // kept between visits, as long as the lobby's scene lives
List<Weak<SceneObject>> gSleepingLobby;   // what was switched off
}   // namespace

bool NavalPortTransitions::IsNavalPort() { return gPort && gPort->IsActive(); }
bool IsInNavalPort() { return NavalPortTransitions::IsNavalPort(); }

static bool MakePort() {   // false: it is there already
  if (gPort) return false;
  auto port = ResourceManagerSubsystem::LoadResourceInstance("Gui/DepotPrefab/NavalPortPrefab");
  if (!port) throw GameError("the home port has no template");
  gPort = &Scene().Adopt(std::move(port));
  gPort->name = "NavalPortBuilding";
  gPort->SetSiblingIndex(0);   // a screen has a node of that name, too: who looks for the port finds it first
  gPort->Add<PortInstance>();
  return true;
}

SceneObject& NavalPortTransitions::GetCachedCamera() {
  static Weak<SceneObject> camera;   // a change of scene ends it
  if (camera) return *camera;
  for (auto& found : gPort ? gPort->GetBelow<Camera>(true) : List<Weak<Camera>>()) camera = &found->Object();
  if (!camera) {
    camera = &Scene().NewObject("Port Camera");
    camera->Add<Camera>();
  }   // a check of the screens alone
  if (const auto water = camera->Get<FogControl>())
    water->SetEnabled(false);   // the bay lies deep below the lobby's sea
  const Weak<Camera> lens = camera->Get<Camera>();
  lens->depth = -1;
  lens->fieldOfView = 35;
  lens->nearPlane = 0.25f;
  lens->farPlane = 2500;
  return *camera;
}

static void SendLobbyToSleep() {
  gSleepingLobby.clear();
  if (const auto camera = Camera::Main()) gSleepingLobby.push_back(&camera->Object());
  if (const auto harbour = Scene().Find("Harbour")) gSleepingLobby.push_back(harbour);
  if (const auto ship = DepotShipController::GetDepotShipController()) gSleepingLobby.push_back(ship->GetTransform());
  for (const auto& object : gSleepingLobby) object->SetActive(false);
}

static void ChangeToNavalPort() {
  if (!NavalPortTransitions::IsNavalPort()) SendLobbyToSleep();
  const bool isNew = MakePort();
  gPort->SetActive(true);
  if (isNew) NavalPortController::GetController().LocateNavalBuildings();
  SendGetTaskList();
  NavalPortMainUILogic::ShowNavalPort(true);
  GamingPhone::LightUp(GamingPhone::Arrival, 3000);
  GameQuality::ResumeAudioBGMusic();
  CloudFadeEffect::FadeOut(CloudFadeEffect::DEPOT_TO_NAVAL);
}

static void BackToMainAnimFinish() {
  if (GameManager::StageManager().GetCurStageType() == StageType_Naval) {   // the lobby is another scene
    CloudFadeEffect::FadeOut(CloudFadeEffect::NAVAL_TO_DEPOT);
    return StageManagerSubsystem::EnterDepotStage();
  }
  if (gPort) gPort->SetActive(false);
  for (const auto& object : gSleepingLobby)
    if (object) object->SetActive(true);
  gSleepingLobby.clear();
  NavalPortController::GetController().SetEnterNaval(false);
  CloseByName("NavalPortMainUILogic");
  GamingPhone::LightUp(GamingPhone::Arrival, 3000);
  GameQuality::ResumeAudioBGMusic();
  CloudFadeEffect::FadeOut(CloudFadeEffect::NAVAL_TO_DEPOT);
}
// Some ways on from a page close all that lies over the lobby, the port's own screen too.
void PortInstance::Update() {
  const bool isChanging = CloudFadeEffect::InProgress() || CloudFadeEffect::IsLeaving();
  if (!isChanging && !IsOpenByName("NavalPortMainUILogic")) BackToMainAnimFinish();
}
static void BackToMain() { GameManager::TimeManager().RegisteTime(0.1f, BackToMainAnimFinish); }

static const bool kIsBehindTheClouds = [] {
  CloudFadeEffect::sChanges[CloudFadeEffect::DEPOT_TO_NAVAL] = ChangeToNavalPort;
  CloudFadeEffect::sChanges[CloudFadeEffect::NAVAL_TO_DEPOT] = BackToMain;
  CloudFadeEffect::sChanges[CloudFadeEffect::PLAYERPORT_TO_FRIENDPORT] = [] {
    GetUI<NavalPortMainUILogic>().SetNavalPortOwner(false);
  };
  CloudFadeEffect::sChanges[CloudFadeEffect::FRIENDPORT_TO_PLAYERPORT] = [] {
    GetUI<NavalPortMainUILogic>().SetNavalPortOwner(true);
  };
  return true;
}();
