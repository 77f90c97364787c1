// Brings a ship to the quay and lets her ride on the swell.
#include "lobby/showcase/DepotShipController.h"

#include "battle/ships/ship_model.h"
#include "core/device/path_manager.h"
#include "data/tables/meta_data.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/backdrop.h"
#include "lobby/showcase/DepotCameraFollow.h"
#include "lobby/showcase/DrawCardsController.h"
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
  warship->ForceRecreate = warship->NeedReCreate = false;
  const auto current = GetDepotShipController();
  if (current && current->mAWarship->StdWarshipID() == warship->StdWarshipID()) {
    current->ShowAgain(warship);
    return current;
  }
  DestoryDepotShipController();
  const Row<StdWarship> row = RowToShow(*warship);
  if (!row) return nullptr;
  sCurDepotShipController = std::make_unique<DepotShipController>(warship, row);
  SceneObject& model = Scene().Adopt(NewShipModel(*row, LookOf(*row)));
  sCurDepotShipController->Init(nullptr, &model, PathManager::GetShipModeNewPath(row->res_id));
  return GetDepotShipController();
}

void DepotShipController::ShowAgain(const Ref<AWarship>& warship) {
  mAWarship = warship;
  RefleshPainting();
  GetTransform()->SetActive(true);
  mCameraFollow->ResetCameraFollow();
}

Weak<DepotShipController> DepotShipController::GetDepotShipController() {
  return sCurDepotShipController && sCurDepotShipController->GetTransform() ? sCurDepotShipController.get() : nullptr;
}

void DepotShipController::DestoryDepotShipController() {
  if (!sCurDepotShipController) return;
  sCurDepotShipController->DestroyController();
  Destroy(std::move(sCurDepotShipController));
}

DepotShipController::DepotShipController(const Ref<AWarship>& warship, Row<StdWarship> row) : mAWarship(warship) {
  CreatePlayer(nullptr, row);
}
DepotShipController::~DepotShipController() = default;

void DepotShipController::Init(Weak<ShipController> owner, Weak<SceneObject> model, const std::string& path) {
  ShipController::Init(owner, model, path);
  SetMeshComponent(model->Add<ShipMeshVisualComponent>());
  mCamParameter = &model->Add<CameraFollowParameter>();
  mCamParameter->Distance = ShipData()->view_distance, mCamParameter->WaterHeight = ShipData()->water_height;
  RefleshPainting();
  MoorAtTarget();
  mCameraFollow = std::make_unique<DepotCameraFollow>(*this);
  model->Add<ShowcaseFrame>();
}

SceneObject& DepotShipController::GetCamTarget() {
  static Weak<SceneObject> target;   // a change of scene ends it
  if (!target) target = Scene().Find("CamTarget");
  if (!target) target = &Scene().NewObject("CamTarget");
  return *target;
}

void DepotShipController::MoorAtTarget() {
  SceneObject& target = GetCamTarget();
  target.SetWorldPosition(DefaultPos);
  target.SetAngles(DefaultRoate);
  SetRotation({GetTransform()->Angles().x, DefaultRoate.y, 0});
  const glm::vec3 ahead = GetTransform()->rotation * glm::vec3(0, 0, 1);
  const glm::vec3 offset = GetCenterPos() - GetPosition();
  ActorController::SetPosition(target.WorldPosition() - ahead * glm::dot(offset, ahead));
  MoveQuayBeside(GetTransform()->Angles().y, MeshComponent()->GetBodyWidth());
}

void DepotShipController::SetRotation(glm::vec3 degrees) { GetTransform()->SetAngles(degrees); }

void DepotShipController::CreatePainting(const Ref<AWarship>& warship) {
  mAWarship = warship;
  Wear(warship->Warship->Skins);
}
void DepotShipController::ClearPainting() { ClearShipPainting(); }
void DepotShipController::RefleshPainting() {
  ClearPainting();
  CreatePainting(mAWarship);
}

SceneObject& DepotShipController::CamPaintTarget() {
  static Weak<SceneObject> target;
  if (!target) target = &Scene().NewObject("CamPaintTarget");
  return *target;
}
void DepotShipController::SetPaintFlagTarget() {
  const Weak<SceneObject> flag = GetSubTransform("Flagpole01");
  if (!flag) return;
  const glm::vec3 place = flag->WorldPosition();
  mCameraFollow->SetPaintTarget({place.x, std::max(place.y - 1, 0.8f), place.z}, &CamPaintTarget());
  mCameraFollow->SetPaintTargetDecal(false);
}
void DepotShipController::SetPaintDecalTarget() {
  const glm::vec3 ahead = GetTransform()->rotation * glm::vec3(0, 0, 1);
  const glm::vec3 place = GetCenterPos() + ahead * GetBodySize() * 0.4f + glm::vec3(0, 1, 0);
  mCameraFollow->SetPaintTarget(place, &CamPaintTarget());
  mCameraFollow->SetPaintTargetDecal(true);
}
void DepotShipController::SetPaintTarget() {
  mCameraFollow->SetPaintTarget(glm::vec3(0), nullptr);
  mCameraFollow->SetPaintTargetDecal(false);
}

void DepotShipController::SetGuildBossTarget(bool isShown) {
  static Weak<SceneObject> target;
  if (!isShown) return mCameraFollow->SetGuildBossTarget(glm::vec3(0), glm::vec3(0), nullptr);
  if (!target) target = &Scene().NewObject("GuildBossTarget");
  target->position = {253, 0, -140};
  mCameraFollow->SetGuildBossTarget({165, 2, 30}, {0, 152, 0}, target);
}

void DepotShipController::OnLateUpdate() {
  ShipController::OnLateUpdate();
  if (Backdrop::IsShown()) return;   // at rest behind a menu, so that nothing is drawn again
  if (const auto draws = DrawCardsController::Shown())
    draws->OnUpdateCamera(*mCameraFollow);
  else
    mCameraFollow->UpdateCamera();
  mSwell.Move(*GetTransform(), mCamParameter->WaterHeight + 0.15f);
}
