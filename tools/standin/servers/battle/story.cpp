// Courses begin with words, and cards that captains read while nothing moves.
#include "data/global/battle/battle_state.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/sea_battle.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
void SeaBattle::BeginStory() {
  const std::uint32_t first = 10 * wishes.map + 20000;   // StdPveDialog
  if (wishes.mode == WARSHIP::emBattleType_NewPlayerGuide)
    Tell(SM_ADJUST_ENV_VALUE, {.type = WARSHIP::Dialog, .id = first});
}

// Captains' clocks go on meanwhile: the battle ends as much later.
void SeaBattle::OnSuspend(std::uint32_t, const TCM_SUSPEND& wish) {
  if (mPhase != Running || bool(wish.state) == IsHeld()) return;
  Tell(SM_BATTLE_STATE,
       {.state = std::uint32_t(wish.state ? BattleSceneStatus_FightReady : BattleSceneStatus_Fighting)});
  mIsHeld = wish.state;
  const double held = mIsHeld ? 0 : std::exchange(mHeldFor, 0);
  if (held >= 1) Tell(SM_ADD_BATTLETIME, {.add_time = std::uint32_t(held)});
}
}
