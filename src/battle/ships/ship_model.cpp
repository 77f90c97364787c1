// From a ship's row in the rules to what stands in the scene.
#include "battle/ships/ship_model.h"

#include "battle/control/ActorController.h"
#include "battle/ships/ShipMeshVisualComponent.h"
#include "battle/weapons/launcher_model.h"
#include "battle/weapons/sides.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/parse.h"
#include "engine/sim/collider.h"
#include "engine/view/land.h"
#include "engine/world/model.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"

using Names = ShipMeshVisualComponent;

// Finds the row to show, reads a look from it and its weapon slots, and builds the named scene
// objects from that look. Remodelled, Rearmed and Armed return changed copies of a look, to be
// used before NewShipModel or ShowLook draws it. PartsBuilder then hangs mounts, effects and
// colliders below the hull, matching weapon slots to drawn turrets by their order. NewWeaponModel
// later reads reach and height from such a mount to place the muzzles. A ship without a row gets
// that of kUsualShip, with a warning in the log.
Row<StdWarship> RowToShow(const AWarship& warship) {
  if (const auto row = warship.GetStdWarship()) return row;
  constexpr int kUsualShip = 11001;
  LogWarn(Assets, ">>>>>>> Ship Model {0} NOT Found, Use {1} as Default", warship.StdWarshipID(), kUsualShip);
  return GetMetaData<StdWarship>(kUsualShip);
}

// Every type without a case of its own is drawn as a cruiser.
static view::ShipClass ClassOf(int type) {
  switch (type) {
    case Ship_Type_QuZhuJian: return view::ShipClass::Destroyer;
    case Ship_Type_ZhanLieJian: return view::ShipClass::Battleship;
    case Ship_Type_HangMu: return view::ShipClass::Carrier;
    case Ship_Type_QianTing: return view::ShipClass::Submarine;
    default: return view::ShipClass::Cruiser;
  }
}

// Rows are keyed by ship and slot: slot 3 of ship 11001 is row 1100103. Missing slots are skipped,
// and the rest stay in slot order, which the pairing of guns with turrets relies on.
static List<Row<StdWarshipEquipSlot>> SlotsOf(const StdWarship& ship) {
  List<Row<StdWarshipEquipSlot>> slots;
  for (int slot = 1; slot <= kMostSlots; ++slot)
    if (const auto row = FindMetaData<StdWarshipEquipSlot>(ship.id * 100 + slot)) slots.push_back(row);
  return slots;
}

view::ShipSpec LookOf(const StdWarship& ship) {
  view::ShipSpec look = view::Sized(view::ShipById(ClassOf(ship.type), ship.State, ship.id), ship.ShipL, ship.ShipW);
  int fore = 0, aft = 0, tubes = 0;
  for (const auto& slot : SlotsOf(ship)) {
    if (slot->equip_weapontype_vec_weapontype1 == Ship_Weapon_Torpedo) ++tubes;
    if (slot->equip_weapontype_vec_weapontype1 != Ship_Weapon_MainWeapon) continue;
    // Only ShipWeaponSide_Back counts as aft; any other direction goes to the fore turrets.
    ++(slot->direction == ShipWeaponSide_Back ? aft : fore);
    // One number serves the whole ship, so the last main gun slot with a known tube count decides.
    if (const auto weapon = FindMetaData<StdWeapon>(slot->init_weapon_id); weapon && weapon->tube_count > 0)
      look.barrels = weapon->tube_count;
  }
  // Without a main gun slot the turrets that ShipById gave her stay.
  if (fore + aft > 0) {
    look.turretsFore = fore;
    look.turretsAft = aft;
  }
  if (look.kind == view::ShipClass::Destroyer) look.torpedoTubes = std::min(tubes, 2);
  return Polished(look, ship.gold_ship);
}

// Unsigned arithmetic wraps, so long names are fine, and a name gives the same number on every
// machine, which std::hash doesn't promise. "A" gives 17 * 31 + 65 = 592, and an empty name 17.
// The cast keeps letters above 127 from counting as negative where char is signed.
std::uint32_t NumberFor(const std::string& name) {
  std::uint32_t number = 17;
  for (const char letter : name) number = number * 31 + std::uint8_t(letter);
  return number;
}

// Another tower, other funnels; the weapons and their places stay hers.
view::ShipSpec Remodelled(const view::ShipSpec& look, const std::string& model) {
  // One number picks both: 592 gives 5 as the second argument and 592 as the third, so the same
  // model name looks the same each time.
  const std::uint32_t number = NumberFor(model);
  view::ShipSpec other =
      view::Sized(view::ShipById(look.kind, int(number % 6) + 1, int(number % 100000)), look.length, look.beam);
  // These go back to hers because AddMount and PlaceOf match them with her own weapon slots.
  other.gun = look.gun;
  other.turretsFore = look.turretsFore;
  other.turretsAft = look.turretsAft;
  other.barrels = look.barrels;
  other.sideGuns = look.sideGuns;
  other.torpedoTubes = look.torpedoTubes;
  return other;
}

view::ShipSpec Rearmed(view::ShipSpec look, const std::string& guns) {
  constexpr int kCountries = 6;
  // Runs from 0 to 4, so the sum below reaches every country but her own, provided hers is 1 to 6.
  // Country 3 can get 4, 5, 6, 1 or 2. An empty name gives 0 instead.
  const int others = int(NumberFor(guns) % (kCountries - 1));   // never as her own yard builds them
  look.guns = guns.empty() ? 0 : (look.country + others) % kCountries + 1;
  return look;
}

view::ShipSpec Armed(view::ShipSpec look, const StdWeapon& mainGun) {
  // A gun without a tube count leaves the barrels as they were.
  if (mainGun.tube_count > 0) look.barrels = mainGun.tube_count;
  return look;
}

void ShowLook(SceneObject& shipBody, const view::ShipSpec& look) {
  shipBody.GetOrAdd<ModelRenderer>().Show(view::BuildShip(look));
}

namespace {
// Builds the named parts below the hull. They have her metres; x runs to starboard, in her picture to port.
class PartsBuilder {
 public:
  PartsBuilder(SceneObject& body, const view::ShipModel& model)
      : mBody(body), mModel(model), mLength(model.spec.length), mBeam(model.spec.beam) {}

  void Build(const StdWarship& ship) {
    const float deck = mModel.deck;
    Add(Names::SHIP_DECAL, {mBeam * 0.45f, deck * 0.6f, mLength * 0.3f});
    Add("Flagpole01", {0, deck + 4, -mLength * 0.49f});
    Add(Names::SHIP_FRONTEFF, {0, 0, mLength * 0.48f});
    Add(Names::SHIP_CENTER2, {0, 0, 0});
    Add(Names::SHIP_BEHINDEFF, {0, 0, -mLength * 0.48f});
    // The three places lie at 0.3, 0 and -0.3 of her length from the middle.
    for (int i = 0; i < 3; ++i) Add(Format("DeckParticlePos00{0}", i + 1), {0, deck, mLength * (0.3f - 0.3f * i)});
    for (std::size_t i = 0; i < mModel.funnels.size(); ++i)
      Add(Format("SmokeParticlePos{0}", i + 1), Mirrored(mModel.funnels[i]));
    AddCollision(Names::SHIP_COLLIDER, {mBeam, deck * 2, mLength});
    // Submarines get a second box, narrower and shorter than the hull's but twice as high.
    if (ship.type == Ship_Type_QianTing) AddCollision(Names::SHIP_SUB_COLLIDER, {mBeam / 3, deck * 4, mLength / 6});
    for (const auto& slot : SlotsOf(ship)) AddMounts(*slot);
    // Has to come last, since it appends to the turrets that the slots above have added.
    AddRadars();
  }

 private:
  static glm::vec3 Mirrored(glm::vec3 place) { return {-place.x, place.y, place.z}; }
  SceneObject& Add(std::string name, glm::vec3 place) {
    SceneObject& part = mBody.NewChild(std::move(name));
    part.position = place;
    return part;
  }
  void AddCollision(const char* name, glm::vec3 size) {
    Collider& body = Add(name, glm::vec3(0)).Add<Collider>();
    body.size = size;
  }

  void AddMounts(const StdWarshipEquipSlot& slot) {
    // A slot may name several mounts, and each gets a number of its own within its type.
    for (const std::string& name : Split(slot.equip_slot, "|")) {
      if (mMounts.Contains(name)) continue;   // carriers' aircraft share theirs
      mMounts.push_back(name);
      AddMount(name, slot);
    }
  }
  void AddMount(const std::string& name, const StdWarshipEquipSlot& slot) {
    const int type = slot.equip_weapontype_vec_weapontype1;
    const std::size_t number = mCounts[type]++;
    // Main guns beyond the drawn turrets get a plain mount from PlaceOf.
    if (type == Ship_Weapon_MainWeapon && number < Turrets()) return AddTurret(name, mModel.mounts[number]);
    Add(name, PlaceOf(type, slot.direction, number)).Add<WeaponMount>();
  }
  // The radars stand at the end of mounts, so this is both the number of turrets and the index of
  // the first radar.
  std::size_t Turrets() const { return mModel.mounts.size() - mModel.radars; }
  void AddRadars() {
    auto& turning = mBody.Get<ModelRenderer>()->turrets;
    // Fills up with empty entries for turrets that no slot has taken, so the radars keep the same
    // index here as in mModel.mounts.
    turning.resize(Turrets());
    for (std::size_t i = Turrets(); i < mModel.mounts.size(); ++i)
      turning.push_back(&Add(Format("Radar{0}_r", i), Mirrored(mModel.mounts[i].pivot)));
  }
  void AddTurret(const std::string& name, const view::Mount& turret) {
    SceneObject& mount = Add(name, Mirrored(turret.pivot));
    mount.SetAngles({0, glm::degrees(turret.rest), 0});
    WeaponMount& weapon = mount.Add<WeaponMount>();
    // Kept on the mount for NewWeaponModel, so the muzzles end up at the end of the drawn barrels.
    weapon.reach = turret.reach;
    weapon.height = 2.6f * mModel.spec.gun;
    mBody.Get<ModelRenderer>()->turrets.push_back(&mount);
  }

  glm::vec3 PlaceOf(int type, int side, std::size_t number) const {
    const float deck = mModel.deck, starboard = side == ShipWeaponSide_Left ? -1.f : 1.f;
    switch (type) {
      case Ship_Weapon_ViceWeapon:
        // Guns beyond the drawn ones fall through to the rows along the sides at the end.
        if (number < mModel.sideGuns.size()) return Mirrored(mModel.sideGuns[number]);
        break;
      case Ship_Weapon_Torpedo:
        if (number < mModel.tubes.size()) return Mirrored(mModel.tubes[number]);
        if (side == ShipTorpedoSide_Front) return {0, -1, mLength * 0.47f};
        if (side == ShipTorpedoSide_Back) return {0, -1, -mLength * 0.47f};
        return {starboard * mBeam * 0.42f, deck, -mLength * 0.06f};
      case Ship_Weapon_TorpedoFly:
      case Ship_Weapon_BomberFly:
      case Ship_Weapon_BattleFly:
        // Each kind of aircraft stands a fifth of her length farther aft per step of type, counted
        // from Ship_Weapon_TorpedoFly.
        return {0, mModel.spec.freeboard * 1.62f + 1.1f,
                mLength * (0.3f - 0.2f * float(type - Ship_Weapon_TorpedoFly))};
      case Ship_Weapon_WaterBomb: return {0, deck, -mLength * 0.46f};
      case Ship_Weapon_Missile: return {(number % 2 ? -1.f : 1.f) * mBeam * 0.34f, deck, -mLength * 0.02f};
      default: break;
    }
    // Even numbers go to starboard and odd ones to port, in pairs: 0 and 1 at 0.14 of her length,
    // 2 and 3 at 0.08, and so on aft.
    const float board = number % 2 ? -1.f : 1.f;   // small guns stand along both sides
    return {board * mBeam * 0.36f, deck + 2, mLength * (0.14f - 0.06f * float(number / 2))};
  }

  SceneObject& mBody;
  const view::ShipModel& mModel;
  const float mLength, mBeam;
  List<std::string> mMounts;
  Dict<int, std::size_t> mCounts;   // mounts so far, by type of weapon
};
}

static void AddRock(SceneObject& model, const StdWarship& tower) {
  SceneObject& rock = model.NewChild("Rock");
  // The rock hangs on the model and not on the scaled body, so it needs its own change from metres
  // to units.
  rock.scale = glm::vec3(1 / kMetresPerUnit);
  rock.Add<ModelRenderer>().model = view::BuildIsland({float(tower.id), {tower.ShipL * 1.7f, tower.ShipL * 1.2f}, 7});
}

std::unique_ptr<SceneObject> NewShipModel(const StdWarship& ship, const view::ShipSpec& look) {
  // In scene units. A row without a length takes that of the look.
  const float length = (ship.ShipL > 0 ? ship.ShipL : look.length) / kMetresPerUnit;
  auto model = std::make_unique<SceneObject>(ship.res_id);
  SceneObject& body = model->NewChild(Names::SHIP_BODY);
  // Look and parts are in metres, and this one scale brings them all to scene units. If both
  // lengths agree it is 1 / kMetresPerUnit.
  body.scale = glm::vec3(length / look.length);
  ShowLook(body, look);
  for (const char* coarse : {Names::SHIP_BODY_LOD1, Names::SHIP_BODY_LOD2}) model->NewChild(coarse).scale = body.scale;
  // The builder keeps only a reference to this temporary model, which lives until the end of the
  // statement. Don't store the builder in a variable without storing the model too.
  PartsBuilder(body, view::BuildShip(look)).Build(ship);
  SceneObject& head = model->NewChild(Names::SHIP_HEAD);
  // The head isn't below the scaled body, so this height is already in scene units.
  head.NewChild(Names::SHIP_TARGET).position = {0, length * 0.08f, 0};
  if (ship.type > Ship_Type_Special) AddRock(*model, ship);
  return model;
}

// Barrel and muzzles take their place from the mount; without a WeaponMount a reach of 3 and a
// height of 1.5 serve. Missile launchers get cells instead and no muzzle points here.
std::unique_ptr<SceneObject> NewWeaponModel(const StdWeapon& weapon, const SceneObject& mount) {
  auto model = std::make_unique<SceneObject>(weapon.resource);
  // A missing tube count still gives one muzzle to fire from.
  const int tubes = std::max(weapon.tube_count, 1);
  if (weapon.Type == Ship_Weapon_Missile) {
    AddLaunchCells(*model, tubes);
    return model;
  }
  const auto place = mount.Get<WeaponMount>();
  const float reach = place ? place->reach : 3, height = place ? place->height : 1.5f;
  SceneObject& barrel = model->NewChild("Guan01");
  barrel.position = {0, height, 0};
  // Muzzles are spread evenly about the middle, 0.12 of the reach apart: three tubes with a reach
  // of 10 stand at x -1.2, 0 and 1.2, and a single one at 0.
  for (int tube = 0; tube < tubes; ++tube)
    model->NewChild(Format("FirePos00{0}", tube + 1)).position = {(tube - (tubes - 1) / 2.f) * reach * 0.12f, height,
                                                                  reach};
  return model;
}
