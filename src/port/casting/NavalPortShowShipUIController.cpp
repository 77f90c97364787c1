// The row says where she lies, how she is turned and how large she is.
#include "port/casting/NavalPortShowShipUIController.h"

#include <cmath>

#include "battle/ships/SimpleShipController.h"
#include "battle/ships/unfinished_ship.h"
#include "core/text/calendar.h"
#include "data/global/ships/AWarship.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/world/model.h"
#include "port/place/NavalPortTransitions.h"
#include "tables/StdCastship.h"

// Moves the port's camera to a fixed view of the berth, and builds or removes the ship lying
// there. Come has to be called first: it keeps the camera's view in mBefore, and ShowShip and Sway
// do nothing while that is empty. Leave removes the ship, restores the view and empties mBefore
// for the next visit.
constexpr const char* kKey = "casting";
constexpr glm::vec3 kEye{-196, -984, -34}, kLook{-112, -1012.5f, 4};   // the town lies behind her

// Any other number of parts gives none, so a caller can tell a malformed text from a real zero
// vector.
static std::optional<glm::vec3> ThreeOf(const std::string& text) {   // "1|2|3"
  const List<std::string> parts = Split(text, "|");
  if (parts.size() != 3) return std::nullopt;
  return glm::vec3(ParseOrZero<float>(parts[0]), ParseOrZero<float>(parts[1]), ParseOrZero<float>(parts[2]));
}

void NavalPortShowShipUIController::Come() {
  // A second Come must not store the view again: the camera already stands at the berth, and the
  // way back would be lost.
  if (mBefore || !NavalPortTransitions::IsNavalPort()) return;
  const SceneObject& camera = NavalPortTransitions::GetCachedCamera();
  mBefore = View{camera.position, camera.rotation};
  Sway();
}
void NavalPortShowShipUIController::Leave() {
  HideShip();
  // Outside of the port the stored view is only forgotten, and the camera isn't touched.
  if (!mBefore || !NavalPortTransitions::IsNavalPort()) return mBefore.reset();
  SceneObject& camera = NavalPortTransitions::GetCachedCamera();
  camera.position = mBefore->eye;
  camera.rotation = mBefore->rotation;
  mBefore.reset();
}
void NavalPortShowShipUIController::Sway() {
  constexpr float kWay = 5, kSlow = 0.15f;   // units, a second
  if (!mBefore) return;
  SceneObject& camera = NavalPortTransitions::GetCachedCamera();
  const float phase = float(gClock.scaledSeconds) * kSlow;
  // Sideways 5 units each way in about 42 seconds (2π / 0.15); up and down 5 * 0.2 = 1 unit in
  // about 25.
  camera.position = kEye + kWay * glm::vec3(0, 0.2f * std::sin(phase * 1.7f), std::sin(phase));
  // Turned anew from the moved position, so that kLook stays in the middle of the view.
  camera.rotation = glm::quatLookAtLH(glm::normalize(kLook - camera.position), {0, 1, 0});
}

void NavalPortShowShipUIController::ShowShip(const StdCastship& row, const List<std::string>& done) {
  constexpr int kWhole = 10;   // rank of her parts
  if (!mBefore) return;
  const auto ship =
      CreateSimpleWarship(kKey, AWarship::CreateDefaultWarship(std::uint32_t(row.castshowwarshipid), false, kWhole));
  if (!ship) return;
  const auto place = ThreeOf(row.position), turn = ThreeOf(row.turnto), size = ThreeOf(row.size);
  // All three or nothing: one malformed column leaves the ship as she was created. Of the size
  // only x counts.
  if (place && turn && size) {
    ship->SetPostionAndRoation(*place, *turn);
    ship->SetScele(size->x);
  }
  SetSuperShipStatus(*ship, done, kUnfinishedLight);
  constexpr float kFloodlit = 3.2f;   // at night, so that the work can be seen
  for (auto& part : ship->GetActorBody()->GetBelow<ModelRenderer>())
    part->material.Own()->numbers["_Darkness"] = GameUtil::IsNight() ? kFloodlit : 1;
}
void NavalPortShowShipUIController::HideShip() { DestroySimpleWarship(kKey); }
