// Compares the player's rank and fuel with what a mode asks for.
#include "match/modes/entry_rules.h"

#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/season.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/tables/feature_ids.h"
#include "data/tables/ladder_ids.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "tables/StdSports.h"
#include "ui/common/feature_locks.h"
#include "ui/common/purchases.h"

namespace {
struct Standing {
  int score, ladder;   // an ELadderType
};
}   // namespace
// With the double ladder closed isInTeam makes no difference: LadderScore counts for both ways of
// playing. Once it is open, the score and the ladder type have to come from the same side, since
// later lookups take them as a pair.
static Standing StandingOf(const PROTO_ROLE::TcltRoleInfo& role, bool isInTeam) {
  if (!DoubleLadderIsOpen()) return {int(role.LadderScore), ELadderType_All};
  return isInTeam ? Standing{int(role.LadderScore_team), ELadderType_Team}
                  : Standing{int(role.LadderScore_single), ELadderType_Single};
}

bool MayPlay(const MatchModeData& mode, int ship, bool isInTeam) {
  const auto role = Datas<Player>().PlayerInfo;
  if (mode.EntranceFeatures != MatchEntrance::Ladder || !role) return true;
  // A ladder still locked by rank ends the test here, before any star limit is looked up.
  if (FunctionPreviewHelper::TellRankLock(FunctionPreviewHelper::TianTi)) return false;
  const auto [score, ladder] = StandingOf(*role, isInTeam);
  std::string allowed;
  // True lets the ship pass, whatever the name suggests. On false the text in allowed goes to the
  // toast.
  if (PlayerShipHelper::IsShipStarLimitByScore(ship, score, allowed, ladder)) return true;
  ShowToast(allowed);
  return false;
}

ShipFilterTabs::Stars StarsOnLadder(bool isInTeam) {
  const auto role = Datas<Player>().PlayerInfo;
  const auto [score, ladder] = role ? StandingOf(*role, isInTeam) : Standing{};
  const auto division = role ? PlayerShipHelper::GetSprots(score, ladder) : Row<StdSports>();
  // Without a role or a matching division the result is the pair 1 and 0.
  return division ? ShipFilterTabs::Stars{division->starlimit, division->Maxlimit} : ShipFilterTabs::Stars{1, 0};
}

bool HasFuelFor(const MatchModeData& mode) {
  const auto fuel = Datas<Player>().PlayerStaminaInfo;
  if (!fuel) {
    LogError(Net, "the lobby server hasn't said SM_STAMINA: no battle can begin");
    return false;
  }
  // Exactly enough will do: 5 in stock against a price of 5 passes, 4 opens the tips.
  if (int(fuel->Value) >= FuelFor(mode)) return true;
  ShowEngeryTipsUI();
  return false;
}
