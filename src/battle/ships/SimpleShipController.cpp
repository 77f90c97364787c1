// Builds ships on show, and remembers them by their keys.
#include "battle/ships/SimpleShipController.h"

#include "battle/ships/ship_model.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/lookups/ship_names.h"
#include "core/lookups/theme_paintings.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/skins.h"
#include "engine/scene/scene_tree.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"

// Builds ships for display and keeps them in one table by key, where the empty key stands for the
// ship that is used again. The table owns them, and callers get weak pointers. Show does the main
// work: it drops entries whose model is gone, returns the ship under the key if she already shows
// the same thing, and otherwise ends her and builds another.
std::unique_ptr<SimpleShipController> SimpleShipController::CreateSimpleShipController(const Ref<AWarship>& warship,
                                                                                       const std::string& modelRes) {
  const Row<StdWarship> row = RowToShow(*warship);
  if (!row) return nullptr;
  auto ship = std::make_unique<SimpleShipController>();
  // Set before RefleshPainting below, which dereferences it.
  ship->mAWarship = warship;
  ship->ReplaceModelRes = modelRes;
  ship->CreatePlayer(nullptr, row);
  SceneObject& model = Scene().Adopt(NewShipModel(*row, ship->PlainLook()));
  model.name = Format("{0}_{1}", warship->StdWarshipID(), row->res_id);
  ship->Init(nullptr, &model, PathManager::GetShipModeNewPath(row->res_id));
  ship->SetMeshComponent(model.Add<PlayerShipVisualComponent>());
  ship->RefleshPainting();
  ship->SetHullLayer(LAYER_PLAYER);
  return ship;
}

void SimpleShipController::RefleshPainting() {
  // The old paint comes off first, so this can be called again whenever the record's paints
  // change.
  ClearShipPainting();
  Wear(PaintsOf(*mAWarship));
}

void SimpleShipController::SetShipParent(Weak<SceneObject> parent) {
  // Without a parent she stays where she is in the scene.
  if (GetTransform() && parent) GameUtil::AttachGameObject(*parent, *GetTransform());
}
void SimpleShipController::SetPostionAndRoation(glm::vec3 place, glm::vec3 degrees) {
  // The model can end before this object does, so this and the setters below do nothing without
  // one.
  if (const auto model = GetTransform()) {
    model->position = place;
    model->SetAngles(degrees);
  }
}
void SimpleShipController::SetScele(float scale) {
  if (const auto model = GetTransform()) model->scale = glm::vec3(scale);
}
void SimpleShipController::SetActive(bool active) {
  if (const auto model = GetTransform()) model->SetActive(active);
}
void SimpleShipController::OnLateUpdateWave() {
  // With these numbers she rides from 0.07 above her water height down to 0.04 below it, since
  // Swell uses half of the depth of 0.22.
  if (const auto model = GetTransform()) mSwell.Move(*model, ShipData()->water_height + 0.07f, 0.08f, 0.22f);
}

// By key. An empty key is the one that is used again.

static Dict<std::string, std::unique_ptr<SimpleShipController>>& Ships() {
  static Dict<std::string, std::unique_ptr<SimpleShipController>> ships;
  return ships;
}
static Weak<SimpleShipController> Find(const std::string& key) {
  const auto* ship = Ships().TryGet(key);
  // An entry whose model has ended counts as absent, even before it is swept out.
  return ship && (*ship)->GetTransform() ? ship->get() : nullptr;
}
static void End(const std::string& key) {
  // DestroyController is called only while the model is there; the entry goes in either case.
  if (const auto ship = Find(key)) ship->DestroyController();
  Ships().Remove(key);
}
static void ForgetThoseOfEndedScenes() {
  // Keys are copied out first, because removing entries during the loop would upset it.
  List<std::string> ended;
  for (auto& [key, ship] : Ships())
    if (!ship->GetTransform()) ended.push_back(key);
  for (const std::string& key : ended) Ships().Remove(key);
}
static Weak<SimpleShipController> Show(const std::string& key, const Ref<AWarship>& warship,
                                       const std::string& modelRes = "") {
  ForgetThoseOfEndedScenes();
  const auto shown = Find(key);
  // The ship's id is compared, not the record, so a ship that stays keeps her old record, paint
  // and place.
  if (shown && shown->Warship()->StdWarshipID() == warship->StdWarshipID() && shown->ReplaceModelRes == modelRes)
    return shown;
  // The old ship goes before the new one is built; if building fails, the key is left with none.
  End(key);
  auto ship = SimpleShipController::CreateSimpleShipController(warship, modelRes);
  if (!ship) {
    LogError(Assets, "Create Simple Warship Failed: {0}", key);
    return nullptr;
  }
  Ships()[key] = std::move(ship);
  return Find(key);
}

Weak<SimpleShipController> CreateSimpleWarship(const std::string& index, const Ref<AWarship>& warship,
                                               Weak<SceneObject> parent) {
  // Without a warship the result is null, and whatever stands under the key stays.
  const auto ship = warship ? Show(index, warship) : nullptr;
  if (ship) ship->SetShipParent(parent);
  return ship;
}
Weak<SimpleShipController> GetSimpleShipController(const std::string& index) { return Find(index); }
void DestroySimpleWarship(const std::string& index) {
  if (!index.empty()) return End(index);
  List<std::string> keys;
  for (auto& [key, ship] : Ships())
    if (!key.empty()) keys.push_back(key);
  for (const std::string& key : keys) End(key);
}

Weak<SimpleShipController> NewSimpleShipController(const Ref<AWarship>& warship) {
  if (!warship) return nullptr;
  warship->ForceRecreate = false;
  const List<int> skins(warship->Warship->Skins.begin(), warship->Warship->Skins.end());
  // The paints decide the model here, so a painting with a model of its own makes Show build a new
  // ship.
  const auto ship = Show("", warship, GameUtil::GetShipModelResPathByPainting(skins));
  if (ship) {
    // Show may have kept a ship with an older record, and RefleshPainting reads the paints from
    // the record, so this comes first.
    ship->SetWarship(warship);
    ship->RefleshPainting();
  }   // the same record may have got other paints
  return ship;
}
Weak<SimpleShipController> GetCurSimpleShipInstance() { return Find(""); }
void DestorySimpleShipInstance() { End(""); }
