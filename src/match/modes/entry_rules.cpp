// Compares the player's rank and fuel with what a mode asks for.
#include "match/modes/entry_rules.h"

#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/season.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "tables/StdSports.h"
#include "ui/common/feature_locks.h"
#include "ui/common/purchases.h"

bool MayPlay(const MatchModeData& mode, int ship) {
  constexpr int kLadder = 2, kLadderFeature = 4001;   // EntranceFeatures; of StdFunctionUnlock
  const auto role = Datas<Player>().PlayerInfo;
  if (mode.EntranceFeatures != kLadder || !role) return true;
  if (FunctionPreviewHelper::TellRankLock(kLadderFeature)) return false;
  const bool isSingle = DoubleLadderIsOpen();
  const int score = int(isSingle ? role->LadderScore_single : role->LadderScore);
  std::string allowed;
  if (PlayerShipHelper::IsShipStarLimitByScore(ship, score, allowed, isSingle ? 2 : 1)) return true;
  ShowToast(allowed);
  return false;
}

ShipFilterTabs::Stars StarsOnLadder(bool isInTeam) {
  const auto role = Datas<Player>().PlayerInfo;
  const bool isDouble = DoubleLadderIsOpen();
  const int ladder = !isDouble ? 1 : isInTeam ? 3 : 2;
  const std::int64_t score = !role       ? 0
                             : !isDouble ? role->LadderScore
                             : isInTeam  ? role->LadderScore_team
                                         : role->LadderScore_single;
  const auto division = role ? PlayerShipHelper::GetSprots(int(score), ladder) : Row<StdSports>();
  return division ? ShipFilterTabs::Stars{division->starlimit, division->Maxlimit} : ShipFilterTabs::Stars{1, 0};
}

bool HasFuelFor(const MatchModeData& mode) {
  const auto fuel = Datas<Player>().PlayerStaminaInfo;
  if (!fuel) {
    LogError(Net, "the lobby server hasn't said SM_STAMINA: no battle can begin");
    return false;
  }
  if (int(fuel->Value) >= FuelFor(mode)) return true;
  ShowEngeryTipsUI();
  return false;
}
