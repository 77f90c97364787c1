/*
 * Decides which marches get a line on the chart. mLines keeps shown and waiting ones together, and
 * a new line is shown at once while fewer than MapLineMax are. When there is no room, a march of a
 * stronger owner sends the weakest shown one back to waiting; when a line ends and leaves room,
 * the strongest waiting one takes it. The lower MarchOwner is the stronger.
 */
#include "world/map/SLGMapLogicManager.h"

#include "data/global/records.h"
#include "data/global/worldmap/war_marches.h"
#include "data/global/worldmap/war_rules.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"

SLGMapLogicManager::SLGMapLogicManager() {
  OnReceiveSLGMoveInfoAdd += {this, &SLGMapLogicManager::AddMoveLine};
  OnReceiveSLGMoveInfoAll += {this, &SLGMapLogicManager::OnReciveAddMoveLineList};
  OnReceiveSLGMoveInfoRemove += {this, &SLGMapLogicManager::RemoveLine};
}

void SLGMapLogicManager::OnReciveAddMoveLineList(const PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_MOVE_ALL& all) {
  mLines.clear();   // those that it doesn't name have ended
  for (const auto& march : all.Movingteams) AddMoveLine(march->MapTeamID);
}

static MarchOwner OwnerOf(const std::string& team) {
  const auto march = Datas<WarMarches>().GetMapMoveTeam(team);
  return march ? GetMapMoveTeamType(*march) : MarchOwner::Others;
}

// Of the strongest or the weakest owner, the one that changed last.
SLGMapLogicManager::Line* SLGMapLogicManager::Latest(bool isShown, bool weakest) {
  Line* found = nullptr;
  for (Line& line : mLines) {
    if (line.isShown != isShown) continue;
    // The first candidate is compared with itself and so is taken; later ones with an equal owner
    // replace it, which lets the last change win.
    const MarchOwner owner = OwnerOf(line.team), other = found ? OwnerOf(found->team) : owner;
    if (weakest ? owner >= other : owner <= other) found = &line;
  }
  return found;
}

void SLGMapLogicManager::AddMoveLine(const std::string& team) {
  if (AnyOf(mLines, [&](const Line& line) { return line.team == team; })) return;
  bool hasRoom = int(Shown().size()) < GetSLGMapParam().MapLineMax;
  if (Line* weakest = hasRoom ? nullptr : Latest(true, true); weakest && OwnerOf(weakest->team) > OwnerOf(team)) {
    // A copy, since the erase below moves the elements that the pointer looks at. Put back at the
    // end of the list, this march comes before the older waiting ones of its owner when a line is
    // free again.
    const std::string waits = weakest->team;
    std::erase_if(mLines, [&](const Line& line) { return line.team == waits; });
    mLines.push_back({waits, false});
    hasRoom = true;
  }
  mLines.push_back({team, hasRoom});
}

void SLGMapLogicManager::RemoveLine(const std::string& team) {
  std::erase_if(mLines, [&](const Line& line) { return line.team == team; });
  if (int(Shown().size()) >= GetSLGMapParam().MapLineMax) return;
  if (Line* next = Latest(false, false)) next->isShown = true;
}

List<std::string> SLGMapLogicManager::Shown() const {
  List<std::string> teams;
  for (const Line& line : mLines)
    if (line.isShown) teams.push_back(line.team);
  return teams;
}
