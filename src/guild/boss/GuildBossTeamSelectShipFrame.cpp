// Each visit begins with the first ship.
#include "guild/boss/GuildBossTeamSelectShipFrame.h"

#include "data/global/guild/bosses.h"
#include "data/global/guild/hunted_boss.h"
#include "data/global/ships/AWarship.h"
#include "handlers/guild/guild_boss.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "tables/StdTeamMode.h"
#include "tables/StdWarship.h"

// Chooses the ship that the player brings to his team's hunt. LimitShipStarOrType() supplies the
// star range of the boss's rules, OtherUpdate() applies it to the ship chosen by default, and the
// confirm button sends the ship's id, or 0 for none.
const TemplateOf<GuildBossTeamSelectShipFrame> kTemplate{"SelectShipFrame"};

SelectShipBase::Stars GuildBossTeamSelectShipFrame::LimitShipStarOrType() {
  constexpr int kMostStars = 7;
  const auto limit = HuntersShips();
  if (!limit) return {};
  mSelectDescLabel->text = limit->dis_name;
  return {limit->min_ship_level, limit->max_ship_level ? limit->max_ship_level : kMostStars};   // 0: any
}
void GuildBossTeamSelectShipFrame::OtherUpdate() {   // if none fits, the ship from the lobby doesn't either
  const Stars taken = LimitShipStarOrType();
  // No ship counts as 0 stars, so it falls below a least of 1. With a range of 5 to 7, a ship of 4
  // is dropped as well.
  const int stars = mDefaultShip ? mDefaultShip->GetStdWarship()->level : 0;
  if (taken.isRule && (stars < taken.least || stars > taken.most)) ChooseNone();
}
void GuildBossTeamSelectShipFrame::OnClickSureOk() {
  if (const auto team = Datas<GuildBoss>().BossTeamInfo)
    SendToServerBossChangeWarship(team->teamid, mDefaultShip ? mDefaultShip->StdWarshipID() : 0);
  // Closes even if the team is gone by now; then nothing was sent.
  Close();
}
