// A mode has levels of ships; the ladder has a single one. Another mode begins with its first level.
#include "social/teams/TeamModeChoice.h"

#include "core/lookups/match_modes.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "tables/StdTeamMode.h"
#include "tables/StdWarship.h"

// Fills two drop-downs, one with the open battle modes and one with the levels of the current
// mode, and turns a pick in either into a single row handed to onChosen. Show has to run before a
// pick: it stores the ids and rows in the same order as the names on display, so the index a
// drop-down returns finds its row. Picking the mode that is already current hands back the current
// row, so the level isn't lost.
void TeamModeChoice::Init() {
  mTeamBattleMode->mayOpen = mTeamSelectLevel->mayOpen = [this] { return mayOpen(); };
  mTeamBattleMode->onChosen = [this](int i) {
    if (mModes[i] == mMode->battle_mode) return onChosen(*mMode);
    const auto levels = GetStdTeamModeFileData(mModes[i]);
    if (!levels.empty()) onChosen(*levels[0]);
  };
  mTeamSelectLevel->onChosen = [this](int i) { onChosen(*mLevels[i]); };
}

// Starts at 1, so a player without ships still gets the levels whose min_ship_level is 1 or less.
static int BestStars() {   // of the player's ships
  int best = 1;
  for (const auto& ship : Datas<Warships>().GetWarshipList())
    if (const auto row = ship->GetStdWarship()) best = std::max(best, row->level);
  return best;
}
void TeamModeChoice::Show(const Row<StdTeamMode>& mode) {
  if (!mode) return;
  mMode = mode;
  mModes.clear();
  List<std::string> names;
  int chosen = -1;
  for (const auto* match : OpenModes()) {
    if (!match->IsTeamOpen) continue;
    // The size before the push is the index this name is about to get; -1 stays when the current
    // mode isn't open.
    if (match->ModeID == mode->battle_mode) chosen = int(names.size());
    mModes.push_back(match->ModeID);
    names.push_back(match->ModeName);
  }
  const bool isLadder = mode->battle_mode == emMatchMode_Athletics;
  mTeamBattleMode->Show(Localise(isLadder ? "ID_Team_Mode_2" : "ID_Team_Mode_1"), names, chosen);

  mLevels = GetStdTeamModeFileData(mode->battle_mode);
  // With a best ship of 5, a level that needs 6 is dropped. This comes before the names are
  // collected, so that mLevels and the shown names keep the same indices.
  if (!isLadder) std::erase_if(mLevels, [best = BestStars()](auto& level) { return level->min_ship_level > best; });
  names.clear();
  chosen = -1;
  for (const auto& level : mLevels) {
    if (level->mode_id == mode->mode_id) chosen = int(names.size());
    names.push_back(level->dis_name);
  }
  mTeamSelectLevel->Show(mode->dis_name, names, chosen);
}
