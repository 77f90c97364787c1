// Keeps a mark where its ship is, turned as she is.
#include "battle/hud/ShipMapItem.h"

#include "battle/control/MapSetter.h"
#include "battle/control/angles.h"
#include "battle/hud/BattleMapLogic.h"
#include "battle/ships/PlayerShipController.h"
#include "data/global/matches/arena.h"

// Shows one actor on the chart: place, heading, colour and name, and for the player's own ship the
// firing range, view and aim as well. SetReInit gives the mark its actor; after that Update reads
// the actor's state afresh each time. IsShown comes first in Update, because the lines after it
// use mController without asking whether it is still there.
constexpr glm::vec3 kOutOfView{0, 5000, 0};
constexpr Colour4 kOwn{1, 0.81f, 0.36f, 1}, kTeam{0.36f, 0.78f, 1, 1}, kEnemy{1, 0.42f, 0.33f, 1},
    kSunk{0.5f, 0.5f, 0.5f, 1};

// Heading and angle run opposite ways from starting lines a quarter turn apart: heading 0 gives
// 90, heading 90 gives 0.
static void Turn(const Child<Sprite>& mark, float heading) { mark.Object().SetAngles({0, 0, 90 - heading}); }

void ShipMapItem::SetReInit(ActorController& actor) {
  mController = &actor;
  const bool isOwn = actor.IsMainActor();
  for (const Child<Sprite>* part : {&mRange, &mViewSprint, &mTargetViewSprint}) part->SetActive(isOwn);
  mTargetAimtSprite.SetActive(false);
  // Counted from the depth that Init kept, not from the present one, so a mark given to one actor
  // after another doesn't climb.
  mShipSprint->depth = mDepth + isOwn;   // she lies over the others
}

bool ShipMapItem::IsShown() const {
  if (!mController || mController->IsDestoryed()) return false;
  // A dead actor stays on the chart even where a living one would be out of sight.
  return Datas<Arena>().IsGameWatch || mController->IsDie() || mController->IsVisibleOnMapNew();
}

std::string ShipMapItem::NameText() const {
  const auto* ship = dynamic_cast<const ShipController*>(mController.Get());
  const bool isWanted = mController->IsTeam() ? mShowTeamName : mShowEnemyName;
  // An actor that is no ShipController gets no name, nor does any while the chart is small.
  return ship && mZoom && isWanted && !ship->IsDie() ? Localise(ship->GetPlayerRoleName(false)) : "";
}

void ShipMapItem::Update() {
  if (!MapSetter::Instance()) return;
  const bool isShown = IsShown();
  GetGameObject()->position = isShown ? BattleMapLogic::OnMap(mController->GetPosition()) : kOutOfView;
  if (!isShown) return;
  const bool isOurs = mController.Get() == PlayerShipController::GetActivePlayerController().Get();
  // The order matters: sunk goes before own, and own before team, so the player's wreck turns grey
  // too.
  mShipSprint->color = mController->IsDie() ? kSunk : isOurs ? kOwn : mController->IsTeam() ? kTeam : kEnemy;
  Turn(mShipSprint, mController->GetBodyRotation().y);
  mShipName->text = NameText();
  mShipName->color = mController->IsTeam() ? kTeam : kEnemy;
  mShipSprint.Object().scale = glm::vec3(mZoom ? 0.45f : 1);
  if (mController->IsMainActor()) ShowOwnView();
}

void ShipMapItem::ShowOwnView() {
  auto& ship = static_cast<PlayerShipController&>(*mController);
  // MapSize reaches from the middle of the chart to its edge. On a chart 400 wide with a MapSize
  // of 1000 a world unit is 0.2, and a firing range of 300 makes a circle 120 across.
  const float perUnit = BattleMapLogic::MAP_UI_SIZE / 2 / MapSetter::Instance()->MapSize;
  mRange->width = mRange->height = ship.Player().MaxFiringRange() * perUnit * 2;
  Turn(mViewSprint, ship.GetViewRotation().y);
  mViewSprint.SetActive(ship.IsCameraLookAtShip() && !ship.IsDie());
  Turn(mTargetViewSprint, ship.GetFireRotation().y);
  mTargetAimtSprite.SetActive(blAimTargetVisable);
  // World x and z become x and y of the chart.
  const glm::vec3 way = Ahead(ship.GetFireRotation().y) * ship.Player().CurFiringRange() * perUnit;
  mTargetAimtSprite.Object().position = {way.x, way.z, 0};
  mTargetAimtSprite->width = mTargetAimtSprite->height = blAimTargetSize * 20 * perUnit;
}
