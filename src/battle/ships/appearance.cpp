// What a ship wears: paint, flag, funnel smoke, an ornament, or a costume that brings several of them.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/NetPlayerInfo.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/ship_model.h"
#include "core/device/game_quality.h"
#include "core/lookups/theme_paintings.h"
#include "data/global/records.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

// Rows of StdPainting are gathered into mLook, and ShowPaint hands the result to the model only if
// it differs from what was shown last. Wear runs each skin through SetShipAppearance, which sends
// colours and costumes to SetShipPainting and smoke and ornaments to Trimmings, and then shows the
// sum once. ClearShipPainting goes back to PlainLook, which is built from her row, a replaced
// model and her main gun. Neither SetShipPainting nor ClearShipPainting shows anything by itself,
// so ShowPaint has to follow.
void ShipController::SetShipAppearance(std::uint32_t id, bool refresh) {
  const auto paint = GetMetaData<StdPainting>(id);
  if (!paint) return;
  switch (paint->type) {
    case Paint_Paint:
    case Paint_Flag:
    case Paint_Decal:
      // Wear passes false when she has a replaced model: such a ship keeps that model's colours,
      // while aircraft paints and costumes still apply.
      if (refresh) SetShipPainting(*paint);
      return;
    case Paint_Airforce:
    case Paint_Cosplay: return SetShipPainting(*paint);
    case Paint_Chimney: return Trimmings.CreateAddtionParticles(*this, paint->resource);
    case Paint_Pendant: return Trimmings.CreatePendantParticles(*this, paint->resource);
    default: return;   // of her weapons: PaintedBullet
  }
}
void ShipController::SetShipPainting(const StdPainting& paint) {
  mLook = Painted(mLook, paint);
  // The costume is taken off after Painted has run, so the paint, flag or decal that came with it
  // stay on.
  if (mPlayer->NetInfo && !GameQuality::GameOpenEffect()) mLook.costume = view::Costume::None;   // in battle
}
void ShipController::ClearShipPainting() { mLook = PlainLook(); }

view::ShipSpec ShipController::PlainLook() const {
  view::ShipSpec look = LookOf(*ShipData());
  if (!ReplaceModelRes.empty()) look = Remodelled(look, ReplaceModelRes);
  const bool hasRealOnes = mPlayer->NetInfo && !(IsHangMu() && IsConfuseActor());
  // Planes are drawn on deck only while no group exists and no real ones are expected.
  look.planesOnDeck = !hasRealOnes && mAirGroups.empty();
  const Row<StdWeapon> gun = MainGun();
  return gun ? Armed(look, *gun) : look;
}
// The first weapon of the main type that has a row counts; without a player's warship the result
// is empty and PlainLook leaves the guns as they are.
Row<StdWeapon> ShipController::MainGun() const {
  if (mPlayer->NetInfo && mPlayer->NetInfo->Warship)
    for (auto& weapon : mPlayer->NetInfo->Warship->Weapons)
      if (const auto row = FindMetaData<StdWeapon>(weapon->StdWeaponID); row && row->Type == Ship_Weapon_MainWeapon)
        return row;
  return Row<StdWeapon>();
}

void ShipController::Wear(const List<std::uint32_t>& skins) {
  for (const std::uint32_t skin : skins) SetShipAppearance(skin, ReplaceModelRes.empty());
  ShowPaint();
}

static bool HasCostumeForTheSurface(const ShipPlayer& ship) {   // others don't see it on her while she is under
  return ship.NetInfo && ship.NetInfo->Warship && AnyOf(ship.NetInfo->Warship->Skins, [](std::uint32_t skin) {
           const auto paint = FindMetaData<StdPainting>(int(skin));
           return paint && paint->type == Paint_Cosplay && paint->WatchSpecial == 1;
         });
}
void ShipController::ShowPaint() {
  // The costume is removed from a copy. mLook keeps it, so it comes back with the next call after
  // she has surfaced.
  view::ShipSpec look = mLook;
  if (bRealDivingDown && !IsMainActor() && HasCostumeForTheSurface(*mPlayer)) look.costume = view::Costume::None;
  // This comparison makes repeated calls cheap: neither hull nor groups are painted again for an
  // equal look.
  if (look == mShownLook) return;
  mShownLook = look;
  ShowLook(*GetActorBody(), look);
  for (auto& group : mAirGroups) group->Paint(look.planes);
}
