// Everything that the screen can say of ships and places, at once: to see whether it stays readable.
#include "tools/battle_pictures/signs.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/ships/PlayerShipController.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "ui/hud/SmallMapZoom.h"
using namespace PROTO_ARENA_LOGIC;

// Puts a running battle into a state where many signs of ships, chart and hits show together,
// partly by writing to the ships' data and the map, partly by handing arena messages to
// GameManager as if they had been received. ShowSigns does the first part and ends with the hit
// and miss messages; OpenChart enlarges the small map and then posts a notice. Both expect a
// battle that is already set up.
static void TellOfHits() {
  for (const std::uint32_t weapon : {1, 1, 1, 3, 9})
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_PlayerAttackHitInfo,
                               New<TSM_BEATTACK>(TSM_BEATTACK{.BulletType = weapon}));
  for (const int miss : {0, 0, 1})
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_PlayerDisAttackHitInfo,
                               New<TSM_ATTACK_MISS>(TSM_ATTACK_MISS{.miss_type = std::uint32_t(miss)}));
}

// Ships 2, 3, 5 and 6 and player 4 must exist already, for the pointers are used without a test.
// Ship 3 gets values below their maximum, 380 of 500 for the shield and 60 of 100 for the armour.
void ShowSigns() {
  const auto ship = [](int unit) { return Battle().GetShipController(unit); };
  ship(2)->Signs.isRallyPoint = true;
  ship(5)->Signs.firedAt = gClock.seconds;
  ship(3)->Player().SetShipShieldMaxValue(1, 500);
  ship(3)->Player().SetShipShieldCurValue(1, 380);
  ship(3)->Player().Armor_max = 100;
  ship(3)->Player().Armor_value = 60;
  ship(6)->UpdateNetFlags({{kBossMarkRed, true}});
  Battle().GetNetPlayerInfo(4)->Role->RoleTitleStdID = 1;
  BattleMapController& map = BattleMapController::MapInstance();
  map.ShowMark(ChartMark::AirDrop, 1, {.place = {150, 0, 100}});
  map.ShowMark(ChartMark::Bomber, 1, {.place = {-150, 0, 150}, .heading = 120});
  map.ShowMark(ChartMark::SkillPackage, 1, {.place = {-100, 0, 40}});
  map.ShowMark(ChartMark::Area, 1, {.place = {120, 0, -120}, .radius = 50, .colour = Colour4{1, 0.4f, 0.3f, 0.4f}});
  map.ShowMark(ChartMark::SafeCircle, 1, {.place = {0, 0, 0}, .radius = 150});
  TellOfHits();
}
void OpenChart() {
  SmallMapZoom::Instance()->DoOnZoomClick(true);
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_UpdateMapNotice, glm::vec3(40, 40, 0));
}
