/*
 * Carries out the edits that a team's cells ask for when the team is a saved one, and opens the
 * lists of commanders and ships. SavedTeamEditor keeps no team itself: its calls go to
 * Datas<WorldMapTeams>() with the team's type and the current NowSLGTeamId.
 */
#include "world/teams/TeamEditor.h"

#include "core/doors/toasts.h"
#include "data/global/worldmap/teams.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "world/teams/DazuZaVareCommanderListUILogic.h"
#include "world/teams/EscorSelectShipFrame.h"
using PROTO_SOCIAL_SLG_COUNTRY::ETeamRichMan;

void TeamEditor::ChooseCommander() {
  if (MayChange()) DazuZaVareCommanderListUILogic::ChooseFor(*this);
}

static std::uint32_t Now() { return Datas<WorldMapTeams>().NowSLGTeamId; }
std::uint32_t SavedTeamEditor::ShipAt(int place) {
  return Datas<WorldMapTeams>().GetEscortWarship(GetTeamType(), Now(), place);
}
void SavedTeamEditor::Put(int place, std::uint32_t ship) {
  Datas<WorldMapTeams>().SetEscortWarship(GetTeamType(), Now(), place, ship);
}
std::uint32_t SavedTeamEditor::Leader() { return Datas<WorldMapTeams>().GetEscortCommonderId(GetTeamType(), Now()); }
void SavedTeamEditor::Lead(std::uint32_t commander) {
  Datas<WorldMapTeams>().SetEscortCommonderId(GetTeamType(), Now(), commander);
}
int SavedTeamEditor::TeamLedBy(std::uint32_t commander) const {
  if (GetTeamType() != ETeamRichMan) return -1;
  const int team = Datas<WorldMapTeams>().GetShipIsFormation(Format("Commonder_{0}", commander));
  // Turns an index from 0 into a number from 1: index 0 becomes team 1. A negative result stays as
  // it is and means none.
  return team < 0 ? team : team + 1;
}
void SavedTeamEditor::ChooseShip(int place) {
  // The check answers with the text of the refusal; an empty one lets the list open.
  const std::string full = Datas<WorldMapTeams>().CheckEscortWarshipLimitMax(GetTeamType(), Now());
  if (!full.empty()) return ShowToast(full, Refusal);
  EscorSelectShipFrame::ChooseFor(*this, place);
}
