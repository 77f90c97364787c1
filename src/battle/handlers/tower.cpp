/*
 * Keeps a climbing tower battle in step with the server. Each message about the storey, the fight
 * or the players is first stored in BattleState, whatever the mode; storey and fight then act on
 * the battle only in the tower mode. Between fights the battle is held as not ready and the
 * tower's window is shown. When fighting begins the battle is released, and the server is asked
 * for a choice of skills if the player's ship has a skill that offers one.
 */
#include "battle/handlers/tower.h"

#include "battle/control/NetPlayerInfo.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/ship_model.h"
#include "battle/skills/SkillManager.h"
#include "data/global/battle/battle_state.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ARENA_LOGIC;

inline namespace NetDataReceiver_Arena {
void OnSendToServerTowerClimbinStand(std::uint32_t index) {
  Send(CM_TOWER_CLIMBIN_STAND, {.State = TTOWERPlayerState{.role_index = index, .state = 1}});
}

static bool IsTower() { return BattleMode() == WARSHIP::emBattleType_ClimbingTower; }
static void ShowPause() {
  // The window is opened only on a battle screen that has finished loading. Before that the call
  // does nothing.
  if (const auto screen = GameManager::UIManager().GetStackUI<BattleUILogic>(); screen && screen->IsInitFinish())
    screen->ShowClimbingTowerUI();
}

static void OnReceiveTowerClimbingData(const TSM_TOWER_CLIMBING_DATA& msg) {
  Datas<BattleState>().BattleClimbingTowerInfo = msg;
  if (!IsTower()) return;
  // The storey takes the place of the round number, and is set before the window opens.
  Battle().Rounds.Times = msg.Stage;
  ShowPause();
}

// It need not be one that she can use: then her list alone has it.
static std::uint32_t OfferingSkill(ShipController& ship) {
  constexpr int kOfTheMode = 18;   // Skill_Source
  for (const auto& given : ship.Player().NetInfo->Warship->Skills) {
    const auto row = FindMetaData<StdSkill>(int(given->StdSkillID));
    if (row && row->type == ST_SelectOneFromMultipleSkill && row->Skill_Source == kOfTheMode) return given->StdSkillID;
  }
  const auto later = ship.ASkillManager().GetSkillByType(ST_SelectOneFromMultipleSkill, kOfTheMode);
  return later ? std::uint32_t(later->Id()) : 0;
}
// Nothing is asked for a ship that is sunk or missing, nor while only watching a match.
void AskForSkillOffer() {
  const auto own = PlayerShipController::GetMainPlayerController();
  if (!own || own->IsDie() || Datas<Arena>().GameWatch) return;
  if (const std::uint32_t skill = OfferingSkill(*own))
    Send(PROTO_ARENA_SKILL::CM_SKILL_RAND_REQUEST_INFO, {.CltTime = float(gClock.seconds), .skill_stdid = skill});
}

static void BeginFight() {
  constexpr int kStoreyBegins = 2032;   // StdEffectNotify
  // Undoes the SetReady(false) of the pause, before the guide and the notice start.
  Battle().SetReady(true);
  Battle().GuideGameStart();
  PlayerShipController::PlayerAddLocEffectNotify(kStoreyBegins);
  AskForSkillOffer();
}
static void OnReceiveTowerClimbingBattleState(const TSM_TOWER_CLIMBING_BATTLE_STATE& msg) {
  // Stored before the mode is tested, and kept in a local for the two tests below.
  const auto status = Datas<BattleState>().BattleSceneStatus = BattleSceneStatus_t(msg.state);
  if (!IsTower()) return;
  if (status == BattleSceneStatus_FightReady) {
    ShowPause();
    Battle().SetReady(false);
  }
  if (status == BattleSceneStatus_Fighting) BeginFight();
}

static void OnReceiveTowerClimbingPlayerState(const TSM_TOWER_CLIMBING_PLAYER_STATE& msg) {
  Datas<BattleState>().BattleClimbingPlayerState = msg;
  OnTowerClimbingPlayerStateCallBack();
}
static void OnReceiveTowerClimbingUpdataPos(const TSM_TOWER_CLIMBING_UPDATA_POS& msg) {
  // Moves a unit straight to the place and heading that the server gives.
  Battle().ResetPosition(int(msg.unit_index), {msg.pos->px, msg.pos->py, msg.pos->pz}, int(msg.Orientation));
}

const Handlers kTower{{SM_TOWER_CLIMBING_DATA, OnReceiveTowerClimbingData},
                      {SM_TOWER_CLIMBING_BATTLE_STATE, OnReceiveTowerClimbingBattleState},
                      {SM_TOWER_CLIMBING_PLAYER_STATE, OnReceiveTowerClimbingPlayerState},
                      {SM_TOWER_CLIMBING_UPDATA_POS, OnReceiveTowerClimbingUpdataPos}};
}
