// On the ladder each division has its own ships.
#include "match/preparation/GamePlayerBattleSelectShipFrame.h"

#include "core/lookups/match_modes.h"
#include "core/lookups/ship_grades.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/social/social_team.h"
#include "engine/lang/localise.h"
#include "match/modes/entry_rules.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdTeamMode.h"

// Narrows the choice of ship to the stars that a mode takes and hands the result back to the
// preparation screen. SetMode has to come first, as it stores the ship and the mode that the
// limits go by. A PVP team's own mode outranks the stored one. Confirming passes the ship's id to
// SetShipID and closes the frame.
static const TemplateOf<GamePlayerBattleSelectShipFrame> kTemplate{"BattleShipSelectFrame"};

void GamePlayerBattleSelectShipFrame::SetMode(int ship, int mode) {
  mDefaultShip = Datas<Warships>().GetWarship(ship);
  modeType = mode;
}

static Row<StdTeamMode> ModeOfTeam() {   // none: he sails alone, or against the computer
  const auto& info = Datas<SocialTeam>().SocialTeamInfo;
  const bool isThere = info && info->Team->Team_Type == PROTO_SOCIAL_TEAM::ETeamType_PVP;
  return isThere ? FindMetaData<StdTeamMode>(int(info->Team->Team_Mode)) : Row<StdTeamMode>();
}
SelectShipBase::Stars GamePlayerBattleSelectShipFrame::LimitShipStarOrType() {
  const auto team = ModeOfTeam();
  // In a team modeType isn't looked at: the range comes from the team's row, or from the ladder.
  if (team && team->battle_mode != emMatchMode_Athletics) return {team->min_ship_level, team->max_ship_level};
  if (!team && modeType != emMatchMode_Athletics) return {};
  mSelectDescLabel->text = Localise("ID_zhanqianzhengbei_SelectAthleticsDesc");
  return StarsOnLadder(bool(team));
}

void GamePlayerBattleSelectShipFrame::OnSelectPlayShip(const Ref<AWarship>& ship, bool) {
  // OtherUpdate passes null when there are no ships to list; the list is then empty, which hides
  // the toggle and clears the grid.
  const List<int> types = ship ? PlayerShipHelper::GetSubShipType(int(ship->StdWarshipID())) : List<int>();
  mSubToggle.SetActive(!types.empty());
  mSubTypes.Fill(types.size(),
                 [&](SubShip& cell, int i) { cell.mIcon->spriteName = PlayerShipHelper::GetNewShipType_D(types[i]); });
}
void GamePlayerBattleSelectShipFrame::OnClickSureOk() {
  // With no ship chosen the preparation keeps the one it has.
  if (mDefaultShip) GetUI<GamePlayerBattleDataShowUILogic>().SetShipID(int(mDefaultShip->StdWarshipID()));
  Close();
}
