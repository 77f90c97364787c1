/*
 * Fills the rows of the fleet lists and answers touches on them. ShowShips gives each row its ship
 * in each frame, and Show compares her hull with the last frame to flash a hit. A click follows
 * her and holding the row down opens the tip about her, each under its own rule from
 * GameWatchPower.
 */
#include "battle/hud/watching/WatchedShip.h"

#include "battle/control/NetPlayerInfo.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/modes.h"
#include "battle/hud/watching/BattleShipInfoTipUILogic.h"
#include "battle/hud/watching/GameWatchPower.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/ship_names.h"
#include "core/text/enumeration.h"
#include "engine/lang/figures.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdWarship.h"
#include "ui/framework/touch.h"

// Lines of what a ship of her class has.
static std::string AttributesOf(const ShipController& ship) {
  ShipPlayer& player = ship.Player();
  const int type = ship.GetShipType();
  constexpr float kShown = 0.05f;   // a distance of the battle, as screens show it
  std::string lines;
  // An empty list of types means that each class has the line; otherwise it is added only if the
  // ship's type is in the list.
  const auto add = [&](const char* key, std::initializer_list<int> types, const auto& value) {
    if (types.size() == 0 || IsOneOf(type, types)) lines += Localise(Format("ID_BattleAttr_{0}", key), value) + "\n";
  };
  const auto tenths = [](float value) { return Format("{0:0.0}", value); };
  const auto hundredths = [](float value) { return Format("{0:0.00}", value); };
  constexpr auto kCruiser = Ship_Type_XunYangJian, kDestroyer = Ship_Type_QuZhuJian;
  constexpr auto kBattleship = Ship_Type_ZhanLieJian, kCarrier = Ship_Type_HangMu;
  add("MaxHp", {}, player.MaxHp());
  // A strength below zero is written as 0.
  add("ArmourStrength", {}, std::max(int(player.mArmourStrength), 0));
  add("MaxSpeed", {}, tenths(player.mMaxMoveSpeed * kShown));
  add("SteeringSpeed", {}, tenths(player.mShipRotateSpeed));
  // Battle distances are scaled before they are cut to whole numbers: 370 becomes 18.5 and is
  // shown as 18.
  add("MainGunRange", {kCruiser, kDestroyer, kBattleship}, int(player.mMaxFiringRange * kShown));
  add("TorpedoRange", {kDestroyer, Ship_Type_QianTing}, int(player.mTorpedoRange * kShown));
  add("ViceGunRange", {kCruiser, kBattleship, kCarrier}, int(player.mMaxViceFiringRange * kShown));
  add("ViceGunCD", {kCruiser, kBattleship}, hundredths(player.mViceGunCD));
  add("TBF_CD", {kCarrier}, hundredths(player.mTBF_CD));
  add("TBF_RepairCD", {kCarrier}, hundredths(player.mTBF_RepairCD));
  add("Bomber_CD", {kCarrier}, hundredths(player.mBomber_CD));
  add("Bomber_RepairCD", {kCarrier}, hundredths(player.mBomber_RepairCD));
  add("DetectionRange_Up", {}, tenths(player.mShareDetectionRange * kShown));
  add("DetectionRange_Down", {}, tenths(player.mUnderDetectionRange * kShown));
  return lines;
}

void WatchedShip::Init() { AddPressCallback(GetGameObject(), {this, &WatchedShip::OnPress}); }

void WatchedShip::Show(Weak<ShipController> ship) {
  constexpr float kHitShows = 0.4f;
  // Rows are handed other ships as the lists change. Starting from 0 keeps a weaker ship from
  // looking like a hit on the one before.
  if (mShip != ship) mLastHp = 0;
  mShip = ship;
  const int hp = ship->IsDie() ? 0 : ship->Player().CurHp();
  // Compared before mLastHp is overwritten. Only a loss starts the flash: 900 to 850 does, a
  // repair doesn't, and a further hit starts the 0.4 seconds anew.
  if (hp < mLastHp) mHitTime = kHitShows;
  mLastHp = hp;
  mHitTime -= gClock.delta;
  mName->text = ship->GetPlayerRoleName(false);
  mHpLabel->text = AsMeasure(ToText(hp));
  // A maximum of 0 counts as 1, so the bar is empty instead of dividing by zero.
  mHp->fillAmount = float(hp) / std::max(ship->Player().MaxHp(), 1);
  mHp->spriteName = ship->IsTeam() ? "hullbar/ally" : "hullbar/enemy";
  mShipType->spriteName = Format("class/{0}", ship->GetShipType());
  mShipType->color = hp > 0 ? Colour4{} : Colour4{0.2f, 0.2f, 0.2f, 1};
  mShipElite.SetActive(ship->Player().NetInfo->Role->Elite == 1);
  mSelect.SetActive(ship == PlayerShipController::GetActivePlayerController());
  mShouJi.SetActive(mHitTime > 0);
  // Only the player's own sunk ship shows a countdown, and only in modes where she returns.
  const bool returns = ship->IsMainActor() && ship->IsDie() &&
                       IsOneOf(BattleMode(), {WARSHIP::emBattleType_Moba, WARSHIP::emBattleType_MobaPVE});
  mRelive->text =
      returns ? Localise("ID_Moba_Relive_Ticker", std::max(WholePart(Battle().Relive.HeroReliveCD), 0)) : "";
}

void WatchedShip::OnClick() {
  const auto own = PlayerShipController::GetMainPlayerController();
  // A player whose ship is still afloat can't follow others; an onlooker without a ship, or one
  // who has lost his, can if the rules allow it.
  if (mShip && (!own || own->IsDie()) && MayWatch(*mShip)) FollowShip(mShip);
}
void FollowShip(const Weak<ShipController>& ship) {
  // The small map is told where she is before the camera goes to her.
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_SmallMapWatchArena, ship->GetPosition());
  WatchShip(ship);
}

void WatchedShip::OnPress(SceneObject& self, bool isDown) {
  auto& explanation = GetUI<BattleShipInfoTipUILogic>();
  // Letting go hides the tip before any other check, so it also closes when the ship has gone or
  // may no longer be read about.
  if (!isDown) return explanation.HideUI();
  if (!mShip || !MayReadAbout(*mShip)) return;
  const auto info = mShip->Player().NetInfo;
  const auto& config = mShip->Player().ShipData;
  // The tip opens to the right for ships of the own team and to the left for the enemy's. Skins
  // and weapons are always passed on; the tip itself decides whether this onlooker sees them.
  explanation.Show(
      {.mName = Labelled(GameUtil::GetShipTypeName(mShip->GetShipType()), config ? std::string(config->name) : ""),
       .Desc = AttributesOf(*mShip),
       .mOtherDesc = info->GetWarShipSkins() + info->GetWarShipWeapons(),
       .mType = mShip->IsTeam() ? Tip_Right : Tip_Left},
      &self);
}

void ShowShips(GUIGrid<WatchedShip>& grid, const List<Weak<ShipController>>& ships, float room) {
  constexpr float kRow = 42;
  // Shrinks the list only when its rows don't fit: with a room of 356, 8 ships need 336 and keep
  // scale 1, while 10 need 420 and get about 0.85. An empty list counts as one row, which avoids a
  // division by zero.
  grid->scale = glm::vec3(std::min(1.f, room / (kRow * float(std::max<std::size_t>(ships.size(), 1)))));
  // Cells are made anew only when the number of ships changes. A change of order needs none, since
  // Show binds each row again below.
  if (int(ships.size()) != grid.Size()) grid.Fill(ships.size(), [](WatchedShip&, int) {});
  for (int i = 0; i < grid.Size(); ++i) grid[i].Show(ships[std::size_t(i)]);
}
