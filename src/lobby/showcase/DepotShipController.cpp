// Brings a ship to the quay and lets her ride on the swell.
#include "lobby/showcase/DepotShipController.h"

#include "battle/ship_model.h"
#include "core/path_manager.h"
#include "engine/assets/backdrop.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "lobby/showcase/DepotCameraFollow.h"
#include "lobby/showcase/harbour.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/AWarship.h"
#include "tables/StdWarship.h"

constexpr glm::vec3 DefaultPos{0, 0.75f, 0}, DefaultRoate{0, -19, 0};

// Calls the ship after all updates of each frame.
class ShowcaseFrame : public Component {
 public:
  void LateUpdate() override {
    if (const auto ship = DepotShipController::GetDepotShipController()) ship->OnLateUpdate();
  }
};

Weak<DepotShipController> DepotShipController::NewDepotShipController(const Ref<AWarship>& warship, bool) {
  if (!warship) return nullptr;
  const auto row = warship->GetStdWarship();
  const std::string path = PathManager::GetShipModeNewPath(row->res_id);
  const auto current = GetDepotShipController();
  if (current && current->GetTransform() && current->Warship()->StdWarshipID() == warship->StdWarshipID()) {
    current->mAWarship = warship;
    current->RefleshPainting();
    current->GetTransform()->SetActive(true);
    current->GetCameraFollow().ResetCameraFollow();
    return current;
  }
  DestoryDepotShipController();
  warship->ForceRecreate = false;
  sCurDepotShipController = std::make_unique<DepotShipController>(warship);
  SceneObject& model = Scene().Adopt(NewShipModel(*row, LookOf(*row)));
  sCurDepotShipController->Init(nullptr, &model, path);
  return GetDepotShipController();
}

void DepotShipController::DestoryDepotShipController() {
  if (!sCurDepotShipController) return;
  sCurDepotShipController->DestroyController();
  Destroy(std::move(sCurDepotShipController));
}

DepotShipController::DepotShipController(const Ref<AWarship>& warship) : mAWarship(warship) {
  CreatePlayer(warship->GetStdWarship());
}
DepotShipController::~DepotShipController() = default;

void DepotShipController::Init(Weak<ShipController> owner, Weak<SceneObject> model, const std::string& path) {
  ShipController::Init(owner, model, path);
  mCamParameter = &model->Add<CameraFollowParameter>();
  mCamParameter->Distance = ShipData()->view_distance, mCamParameter->WaterHeight = ShipData()->water_height;
  RefleshPainting();
  MoorAtTarget();
  mCameraFollow = std::make_unique<DepotCameraFollow>(*this);
  model->Add<ShowcaseFrame>();
}

SceneObject& DepotShipController::GetCamTarget() {
  static Weak<SceneObject> target;                      // a change of scene ends it
  if (!target) target = Scene().Find("CamTarget");
  if (!target) target = &Scene().NewObject("CamTarget");
  return *target;
}

void DepotShipController::MoorAtTarget() {
  SceneObject& target = GetCamTarget();
  target.SetWorldPosition(DefaultPos);
  target.SetAngles(DefaultRoate);
  SetRotation({mCachedRotate, DefaultRoate.y, 0});
  const glm::vec3 ahead = GetTransform()->rotation * glm::vec3(0, 0, 1);
  const glm::vec3 offset = GetCenterPos() - GetPosition();
  SetPosition(target.WorldPosition() - ahead * glm::dot(offset, ahead));
  MoveQuayBeside(GetTransform()->Angles().y, MeshComponent()->GetBodyWidth());
}

void DepotShipController::SetRotation(glm::vec3 degrees) { GetTransform()->SetAngles(degrees); }

void DepotShipController::CreatePainting(const Ref<AWarship>& warship) {
  mAWarship = warship;
  for (const std::uint32_t skin : warship->Warship->Skins) SetShipAppearance(skin, true);
  ShowPaint();
}
void DepotShipController::ClearPainting() { ClearShipPainting(); }
void DepotShipController::RefleshPainting() {
  ClearPainting();
  CreatePainting(mAWarship);
}

void DepotShipController::OnLateUpdate() {
  ShipController::OnLateUpdate();
  if (!GetTransform() || Backdrop::IsShown()) return;   // at rest behind a menu, so that nothing is drawn again
  mCameraFollow->UpdateCamera();
  UpdateShipWave();
}

static float Ease(float from, float to, float part) { return from + (to - from) * glm::clamp(part, 0.f, 1.f); }

void DepotShipController::UpdateShipWave() {
  const float seconds = gClock.delta;
  mWaveHeight += seconds * mWaveDir * 0.1f;
  if (mWaveHeight > 0) mWaveHeight = -0.001f, mWaveDir = -mWaveDir;
  else if (mWaveHeight < -0.25f) mWaveHeight = -0.249f, mWaveDir = -mWaveDir;

  SceneObject& ship = *GetTransform();
  const glm::vec3 place = GetPosition(), angles = ship.Angles();
  SetPosition({place.x, mCamParameter->WaterHeight + mWaveHeight * 0.5f + 0.15f, place.z});
  const float dip = angles.x > 180 ? angles.x - 360 : angles.x;
  mCachedRotate = mWaveDir < 1 ? Ease(dip, 0.75f, seconds * 0.25f) : Ease(dip, -0.5f, seconds * 0.5f);
  ship.SetAngles({mCachedRotate, angles.y, angles.z});
}
