// Brings the ship to the quay that the paint is for, and turns to it what it changes.
#include "ships/paints/try_on.h"

#include "battle/control/ActorController.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "engine/world/model.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_SKIN.h"
#include "ships/paints/paint_kinds.h"
#include "tables/StdPainting.h"
#include "tables/StdThemePainting.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// Puts a paint on the model at the quay, points the view at what it changes, and takes it off
// again. TryOn has BringShip find the ship and her controller, then puts the look on, picks the
// target and turns the weapons of that kind. TakeOffTried clears the soot, turns the weapons back
// and brings the chosen ship anew. CanDemonstrate and Demonstrate both take the weapon type from
// KindOf.
static bool IsForOneShip(const StdPainting& paint) { return paint.type == Paint_Cosplay && paint.extra_shipid > 0; }

Ref<AWarship> WearerOf(const StdPainting& paint) {
  return IsForOneShip(paint) ? Datas<Warships>().GetWarship(paint.extra_shipid) : Datas<Warships>().SelectPlayerShip();
}
// Asks about the ship that would wear the paint, so a costume made for one ship is looked up on
// her even while another is chosen.
bool IsWorn(const StdPainting& paint) {
  const Ref<AWarship> ship = WearerOf(paint);
  return ship && Datas<Warships>().GetWarShipHaveSkinById(int(ship->StdWarshipID()), paint.id);
}
// A show_std_id of 0 means no changed look: paint 300 with 310 there gives row 310, with 0 its own
// row 300.
Row<StdPainting> LookOf(const StdPainting& paint) {
  const auto skin = Datas<Skins>().GetSkinItemByID(paint.id);
  return FindMetaData<StdPainting>(skin && skin->show_std_id ? skin->show_std_id : std::uint32_t(paint.id));
}

static void TurnWeapons(DepotShipController& ship, int kind, bool isBack) {
  const glm::vec3 angles{0, isBack ? 0 : -90, 0};
  if (kind == Paint_Battery) ship.SetBatteryAngle(angles, isBack);
  if (kind == Paint_Torped) ship.SetTorpedAngle(angles, isBack);
  if (kind == Paint_Vice) ship.SetViceBatteryAngle(angles, isBack);
}

static Weak<DepotShipController> BringShip(const Row<StdPainting>& paint, int costumeShip = 0) {
  constexpr int kBringsModel = 1;   // StdThemePainting.type
  Ref<AWarship> ship = paint ? WearerOf(*paint) : Datas<Warships>().SelectPlayerShip();
  // A costume may be tried on a ship that the player lacks, or on another one of its ships, so her
  // data then comes from the full list. When costumeShip is 0, extra_shipid names her.
  if (paint && IsForOneShip(*paint) && (!ship || int(ship->StdWarshipID()) != costumeShip))
    ship = Datas<Warships>().GetAllWarshipDataById(costumeShip ? costumeShip : paint->extra_shipid);
  const auto shown = DepotShipController::NewDepotShipController(ship);
  const auto theme = paint ? FindMetaData<StdThemePainting>(paint->id) : Row<StdThemePainting>();
  return shown && theme && theme->type == kBringsModel
             ? DepotShipController::PaintingToNewShipController(ship, paint->id)
             : shown;
}

void TryOn(const Row<StdPainting>& paint, int kind, int costumeShip) {
  const auto ship = BringShip(paint, costumeShip);
  if (!ship) return;
  // Without a paint this step is skipped, yet the weapons below still turn to the kind that is
  // being viewed.
  if (const auto look = paint ? LookOf(*paint) : Row<StdPainting>()) ship->TryOn(*look);
  if (paint && kind == Paint_Flag)
    ship->SetPaintFlagTarget();
  else if (paint && kind == Paint_Decal)
    ship->SetPaintDecalTarget();
  else
    ship->SetPaintTarget();
  TurnWeapons(*ship, kind, false);
}
void ShowDamage(bool isDamaged) {
  constexpr float kSoot = 0.5f;
  const auto ship = DepotShipController::GetDepotShipController();
  const auto hull = ship && ship->GetActorBody() ? ship->GetActorBody()->Get<ModelRenderer>() : nullptr;
  if (hull) hull->material.Own()->numbers["_DamageAlpha"] = isDamaged ? kSoot : 0;
}
void TakeOffTried(int kind) {
  ShowDamage(false);
  // Soot and angles are undone on the model that still stands there, before BringShip can put
  // another in its place.
  const auto before = DepotShipController::GetDepotShipController();
  if (before) TurnWeapons(*before, kind, true);
  if (const auto ship = BringShip(Row<StdPainting>())) ship->SetPaintTarget();
}

bool CanDemonstrate(int kind) {
  const int weapon = KindOf(kind).weapon;
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  // A kind whose weapon is 0 has nothing to fire. For torpedoes, an installed weapon of type
  // TorpedoFly counts as well.
  return weapon && ship && AnyOf(ship->GetInstalledWeapons(), [weapon](const Ref<AWeapon>& installed) {
           const auto row = installed ? installed->GetStdWeapon() : Row<StdWeapon>();
           return row &&
                  (row->Type == weapon || (weapon == Ship_Weapon_Torpedo && row->Type == Ship_Weapon_TorpedoFly));
         });
}
void Demonstrate(const StdPainting& paint) {
  const auto ship = DepotShipController::GetDepotShipController();
  const auto look = LookOf(paint);
  // The battery_id is that of the look, which may be another row, while the weapon type follows
  // the paint itself.
  if (ship && look) ship->DoFire(look->battery_id, KindOf(paint.type).weapon);
}
