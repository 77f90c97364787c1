// Brings a ship to the quay and lets her ride on the swell.
#include "lobby/showcase/DepotShipController.h"

#include "battle/projectiles/SeaMine.h"
#include "battle/ships/ship_model.h"
#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/doors/lobby.h"
#include "core/lookups/theme_paintings.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/backdrop.h"
#include "engine/world/light_line.h"
#include "handlers/ships/skins.h"
#include "lobby/showcase/CastingShip.h"
#include "lobby/showcase/DepotCameraFollow.h"
#include "lobby/showcase/DrawCardsController.h"
#include "lobby/showcase/harbour.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// Keeps at most one ship on show in a static owner, and decides for a request whether she can stay
// or has to be built anew. The same ship with the same model leads to ShowAgain, another to Show,
// which destroys the old one, builds the model and runs Init. Init dresses her, moors her with her
// middle at the camera's target and only then makes the camera. From there a component on her
// model calls OnLateUpdate, which moves camera, ship and outline in that order. The paint, boss
// and casting methods hand the camera another target.
constexpr glm::vec3 DefaultPos{0, 0.75f, 0}, DefaultRoate{0, -19, 0};   // of what the camera goes round
constexpr float kAfloat = 0.15f;                                        // on top of the swell

namespace {
// Calls the ship after all updates of each frame.
class ShowcaseFrame : public Component {
 public:
  // Looks the ship up in each frame instead of keeping a pointer, which would dangle once she is
  // replaced.
  void LateUpdate() override {
    if (const auto ship = DepotShipController::GetDepotShipController()) ship->OnLateUpdate();
  }
};
}   // namespace

static std::string ModelByPainting(const AWarship& warship) {
  return GameUtil::GetShipModelResPathByPainting(
      List<int>(warship.Warship->Skins.begin(), warship.Warship->Skins.end()));
}

Weak<DepotShipController> DepotShipController::NewDepotShipController(const Ref<AWarship>& warship, bool) {
  if (!warship) return nullptr;
  const std::string model = ModelByPainting(*warship);
  DepotShipController* const current = GetDepotShipController().Get();
  // Compares the exact type, as a dynamic_cast would accept derived controllers too.
  const bool isPlayers = current && typeid(*current) == typeid(DepotShipController);   // a team's lies otherwise
  // A difference in kind, ship or model calls for a new ship; a mere change of paint doesn't. The
  // first test also guards the other two against a null current.
  if (!isPlayers || current->mAWarship->StdWarshipID() != warship->StdWarshipID() || current->ReplaceModelRes != model)
    return Show(std::make_unique<DepotShipController>(warship, model));
  current->ShowAgain(warship);
  return current;
}

Weak<ShipController> ShowShipAtQuay(const Ref<AWarship>& ship) {
  return DepotShipController::NewDepotShipController(ship).Get();
}

Weak<DepotShipController> DepotShipController::PaintingToNewShipController(const Ref<AWarship>& warship, int painting,
                                                                           bool notGet) {
  const auto current = GetDepotShipController();
  if (!warship || !current) return nullptr;
  const List<int> skins(warship->Warship->Skins.begin(), warship->Warship->Skins.end());
  const int worn = GameUtil::HaveSpecialThemePainting(skins);
  if (painting <= 0 || painting == worn) return NewDepotShipController(warship, notGet);
  // Her own model is the fallback: worn A and previewed none gives A, worn A and previewed B gives
  // B. None and none gives an empty name, and the ship on show is handed back without the preview
  // mark.
  const std::string before = GameUtil::IsThemePaintingReplacemodel(worn),
                    previewed = GameUtil::IsThemePaintingReplacemodel(painting),
                    model = previewed.empty() || previewed == before ? before : previewed;
  if (model.empty()) return current;
  const auto made = Show(std::make_unique<DepotShipController>(warship, model));
  if (made) made->IsPaintingPreview = true;
  return made;
}

// The old ship goes first, so a warship without a table row leaves nothing on show. ForceRecreate
// is cleared, or the next ShowAgain would strip the weapons of a ship just built.
Weak<DepotShipController> DepotShipController::Show(std::unique_ptr<DepotShipController> ship) {
  DestoryDepotShipController();
  const Row<StdWarship> row = ship->ShipData();
  if (!row) return nullptr;
  ship->Warship()->ForceRecreate = false;
  sCurDepotShipController = std::move(ship);
  SceneObject& model = Scene().Adopt(NewShipModel(*row, sCurDepotShipController->PlainLook()));
  sCurDepotShipController->Init(nullptr, &model, PathManager::GetShipModeNewPath(row->res_id));
  return GetDepotShipController();
}

// Takes over the given object first, since it may be another one for the same ship, and the
// repainting below reads from it.
void DepotShipController::ShowAgain(const Ref<AWarship>& warship) {
  mAWarship = warship;
  EndFilm();
  // Reads and clears the request at once, so that the next showing leaves the weapons alone. The
  // outline goes with them, as its weapon is no longer there.
  if (std::exchange(warship->ForceRecreate, false)) {   // other weapons
    ClearWeapons();
    OutlineShipWeapon(nullptr);
    warship->NeedReCreate = false;
  }
  RefleshPainting();
  GetTransform()->SetActive(true);
  mCameraFollow->ResetCameraFollow();
}

Weak<DepotShipController> DepotShipController::GetDepotShipController() {
  // The static owner outlives a scene but her node doesn't, so a controller without a node counts
  // as none.
  return sCurDepotShipController && sCurDepotShipController->GetTransform() ? sCurDepotShipController.get() : nullptr;
}

void DepotShipController::DestoryDepotShipController() {
  if (!sCurDepotShipController) return;
  sCurDepotShipController->DestroyController();
  Destroy(std::move(sCurDepotShipController));
}

DepotShipController::DepotShipController(const Ref<AWarship>& warship, const std::string& modelRes)
    : mAWarship(warship) {
  ReplaceModelRes = modelRes;
  if (const Row<StdWarship> row = RowToShow(*warship)) CreatePlayer(nullptr, row);
}
// Defined here because the unique_ptr to DepotCameraFollow needs the complete type, which the
// header only declares.
DepotShipController::~DepotShipController() = default;

// The order matters: ShowWaves and mooring need the mesh component, mooring also needs the water
// height in mCamParameter, and mCameraFollow is null until she lies in place. ShowWaves and
// Heading are virtual, so calling them from the constructor would miss the overrides.
void DepotShipController::Init(Weak<ShipController> owner, Weak<SceneObject> model, const std::string& path) {
  ShipController::Init(owner, model, path);
  SetMeshComponent(model->Add<ShipMeshVisualComponent>());
  mCamParameter = &model->Add<CameraFollowParameter>();
  mCamParameter->Distance = ShipData()->view_distance;
  mCamParameter->WaterHeight = ShipData()->water_height;
  RefleshPainting();
  ShowWaves();
  MoorAtTarget();
  mCameraFollow = std::make_unique<DepotCameraFollow>(*this);
  model->Add<ShowcaseFrame>();
  OnReceiveSkinChangeUpdate += {this, &DepotShipController::FollowWornPaints};
}
// Ignores changes while another ship than the chosen one is on show. With the same model new paint
// is enough; otherwise this controller is replaced, so nothing that uses its members may follow
// that call.
void DepotShipController::FollowWornPaints() {
  const Ref<AWarship> chosen = Datas<Warships>().SelectPlayerShip();
  if (!chosen || chosen->StdWarshipID() != mAWarship->StdWarshipID()) return;
  if (ModelByPainting(*chosen) == ReplaceModelRes)
    RefleshPainting();
  else
    NewDepotShipController(chosen);
}

SceneObject& DepotShipController::GetCamTarget() {
  static Weak<SceneObject> target;   // a change of scene ends it
  if (!target) target = Scene().Find("CamTarget");
  if (!target) target = &Scene().NewObject("CamTarget");
  return *target;
}

// Turns her before measuring, because both the way ahead and the offset of her centre depend on
// the heading.
void DepotShipController::MoorAtTarget() {
  SceneObject& target = GetCamTarget();
  target.SetWorldPosition(DefaultPos);
  target.SetAngles(DefaultRoate);
  SetRotation({GetTransform()->Angles().x, Heading(), 0});
  const glm::vec3 ahead = GetTransform()->rotation * glm::vec3(0, 0, 1);
  const glm::vec3 offset = GetCenterPos() - GetPosition();
  // Shifts her along her length only, until her centre is level with the target: if it lies 2
  // ahead of her node, the node goes 2 astern of the target. The height that comes out of this is
  // replaced by the water's, so a WaterHeight of 0 gives 0.15.
  glm::vec3 place = target.WorldPosition() - ahead * glm::dot(offset, ahead);
  place.y = mCamParameter->WaterHeight + kAfloat;
  ActorController::SetPosition(place);
  MoveQuayBeside(GetTransform()->Angles().y, {MeshComponent()->GetBodyWidth(), GetBodySize()});
}

void DepotShipController::SetRotation(glm::vec3 degrees) { GetTransform()->SetAngles(degrees); }

void DepotShipController::CreatePainting(const Ref<AWarship>& warship) { Dress(warship, PaintsOf(*warship)); }
void DepotShipController::Dress(const Ref<AWarship>& warship, const List<std::uint32_t>& paints) {
  mAWarship = warship;
  // The usual smoke comes before the paints, so that a paint with its own can still replace it.
  if (!mIsPlain) Trimmings.CreateAddtionParticles(*this, "");   // the usual smoke, unless she wears other
  Wear(paints);
}
// Leaves mAWarship alone, so RefleshPainting brings back what she really wears. A paint with a
// newresource is put on again from a copy without it, unless she already has a replaced model.
void DepotShipController::TryOn(const StdPainting& paint) {
  Wear({std::uint32_t(paint.id)});
  if (paint.newresource.empty() || !ReplaceModelRes.empty()) return;
  StdPainting first = paint;
  first.newresource.clear();
  SetShipPainting(first);
  ShowPaint();
}
void DepotShipController::ClearPainting() {
  ClearShipPainting();
  Trimmings.Clear();
}
// Gives the first main weapon in the order of installation. Empty places are passed over, and rank
// 0 gives none at all.
Row<StdWeapon> DepotShipController::MainGun() const {
  if (mAWarship->Rank() == 0) return Row<StdWeapon>();
  for (auto& weapon : mAWarship->GetInstalledWeapons())
    if (const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>(); row && row->Type == Ship_Weapon_MainWeapon)
      return row;
  return Row<StdWeapon>();
}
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
  // One below the flagpole's point, but never under 0.8: a height of 4 gives 3, and 1.5 gives 0.8
  // instead of 0.5.
  mCameraFollow->SetPaintTarget({place.x, std::max(place.y - 1, 0.8f), place.z}, &CamPaintTarget());
  mCameraFollow->SetPaintTargetDecal(false);
}
void DepotShipController::SetPaintDecalTarget() {
  const glm::vec3 ahead = GetTransform()->rotation * glm::vec3(0, 0, 1);
  // With a body size of 10 this is 4 ahead of her centre and 0.2 above it.
  const glm::vec3 place = GetCenterPos() + ahead * GetBodySize() * 0.4f + glm::vec3(0, 0.2f, 0);   // behind her number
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
  // This place and the camera's stand below belong together: the target is 88 along x and -170
  // along z from there, a heading of about 152.6 degrees, which the 152 nearly meets. Whoever
  // moves one has to work out the angle again.
  target->position = {253, 0, -140};
  mCameraFollow->SetGuildBossTarget({165, 2, 30}, {0, 152, 0}, target);
}

// Foam where the hull cuts the swell, at her bow and her stern.
void DepotShipController::ShowWaves() {
  // Tries the wave's own place, then one on deck, and last the ship's centre, which therefore has
  // to exist.
  const auto show = [&](Attached& wave, const std::string& name, int type) {
    Weak<SceneObject> place = MeshComponent()->GetCachedWave(type);
    if (!place) place = MeshComponent()->GetDeckParticlePos(type);
    if (!place) place = MeshComponent()->GetCachedShipCenter();
    wave.Show(name, *place);
  };
  show(mWaveParticle1, ShipData()->wave_static, 1);
  show(mWaveParticle2, ShipData()->wave_static2, 3);
}
void DepotShipController::SetWaveParticleActive(bool shown) {
  mWaveParticle1.SetSeen(shown);
  mWaveParticle2.SetSeen(shown);
}

void DepotShipController::SetSuperCastingTarget(bool isShown) {
  const auto casting = CastingShip::sCurrent;
  mCameraFollow->SetSuperCastingTarget(isShown && casting ? casting->GetCamTarget() : nullptr);
}
void DepotShipController::SetSuperCastingEffectTarget(bool isShown) {
  const auto casting = CastingShip::sCurrent;
  // Put back before the camera leaves, and only while there is a casting ship.
  if (!isShown && casting) casting->ResetAll();
  mCameraFollow->SetSuperEffectTarget(isShown && casting ? casting->GetCamEffectTarget() : nullptr);
}

// Lights along the edges of the weapon's place on deck.
void DepotShipController::OutlineShipWeapon(Weak<SceneObject> weapon) {
  // Told before the early return, so the camera also comes close on a ship that gets no lines.
  mCameraFollow->SetOutlineZoomObj(weapon);
  if (mOutline) Destroy(mOutline);
  mOutline = nullptr;
  if (!weapon || IsQianTing()) return;
  mOutline = &GetTransform()->NewChild("_Outline_");
  for (int side = 0; side < 4; ++side) mOutline->NewChild("Line").Add<LightLine>();
  mOutlined = weapon;
}
void DepotShipController::UpdateOutline() {
  if (!mOutline || !mOutlined) return;
  const auto place = mOutlined->GetInParents<WeaponMount>();
  // Never less than 2 to each side: a reach of 10 gives 4.5, a reach of 3 would give 1.35 and so
  // becomes 2. Without a mount it is 2 as well, at height 0.
  const float half = std::max(place ? place->reach * 0.45f : 0, 2.f), height = place ? place->height * 0.2f : 0;
  const glm::mat4 toScene = mOutlined->WorldMatrix();
  const auto corner = [&](int i) {
    // The corners run round the square, (-,-), (+,-), (+,+), (-,+), so each line shares its end
    // with the next and the fourth closes at corner 0. In another order some would cross it.
    return glm::vec3(toScene * glm::vec4(i == 1 || i == 2 ? half : -half, height, i >= 2 ? half : -half, 1));
  };
  for (int i = 0; i < 4; ++i) {
    LightLine& line = *mOutline->Child(std::size_t(i))->Get<LightLine>();
    line.from = corner(i);
    line.to = corner((i + 1) % 4);
    line.width = 0.012f;
    line.gap = 0.06f;
  }
}

// With smoke and foam the whole picture is drawn anew in each frame: too much for the lowest quality.
void DepotShipController::FollowQuality() {
  const bool isPlain = GameQuality::Quality() == Quality_Low;
  // The new value has to be stored before the repainting, because Dress reads mIsPlain to decide
  // on the smoke.
  if (std::exchange(mIsPlain, isPlain) == isPlain) return;
  RefleshPainting();
  SetWaveParticleActive(!isPlain);
}

void DepotShipController::OnLateUpdate() {
  ShipController::OnLateUpdate();
  FollowQuality();
  if (Backdrop::IsShown()) return;   // at rest behind a menu, so that nothing is drawn again
  if (const auto draws = DrawCardsController::Shown())
    draws->OnUpdateCamera(*mCameraFollow);
  else
    mCameraFollow->UpdateCamera();
  // Uses the same height as MoorAtTarget, or she would jump in her first frame. The outline
  // follows after it, since its corners come from the weapon's place in the scene and would
  // otherwise lag behind the swell.
  mSwell.Move(*GetTransform(), mCamParameter->WaterHeight + kAfloat);
  UpdateOutline();
  UpdateAirGroups();
}
