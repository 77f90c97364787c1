/*
 * Fills the two head fragments, the clock and the sea in question, from the war data and the rules
 * in war_rules. Neither listens for news itself, so their owner has to call the update methods
 * whenever the time or the war moves on.
 */
#include "guild/war/WarHead.h"

#include "core/text/durations.h"
#include "data/global/matches/clan_war.h"
#include "engine/lang/localise.h"
#include "guild/war/war_rules.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "tables/StdClanWarsArea.h"

void TerritorialWarTime::UpdataTime() {
  const auto left = WarSecondsLeft();
  mTime->text = left ? GameUtil::FormatTimerStringClock1(*left) : "--:--:--";
}

void TerritorialWarTarget::UpdataInfo() {
  const auto& war = Datas<ClanWar>().ClanWarsInfo;
  // Until the war's info has come, the labels keep what they showed before.
  if (!war) return;
  const std::uint32_t id = ShownArea();
  const auto area = Datas<ClanWar>().GetClanWarAreaInfo(id);
  if (const auto row = AreaRow(id)) {
    mAreaName->text = ToText(row->AreaName);
    mPicture->spriteName = "poster/" + ToText(row->areaTexture);
  }
  const bool isHeld = area && !ToText(area->ownerfleetid).empty();
  mTargetName->text = isHeld ? ToText(area->ownerfleetname) : Localise("ID_TerritorialWarNotOccupied");
  mScoreInfo->text = isHeld ? Localise("ID_TerritorWarTargetScoreInfo", Reduction(*area)) : "";
  // An empty sea has nobody to defend it, so it counts as an attack whatever the position says.
  ShowState(war->position == 1 || (area && area->isempty));
}
void TerritorialWarTarget::ShowState(bool isAttack) {
  // The colour tells the side even in battle, where the words tell only the round.
  const std::string colour = isAttack ? "[FF6050]" : "[5CE0F0]";
  mTargetState->text =
      colour +
      (WarState() == PROTO_FLEET_CLANWARS::EClanWarsState_battle
           ? Localise(IsRoundFought() ? "ID_TerritorialWarBattle_Battling" : "ID_TerritorialWarBattle_CountDown",
                      Datas<ClanWar>().ClanWarsZoneRound)
           : Localise(isAttack ? "ID_TerritorWarAttackTarget" : "ID_TerritorWarDefenseTarget"));
}
