// Ships stand in ten numbered columns of the race's row.
#include "match/race/race.h"

#include "core/text/server_time.h"
#include "data/global/matches/battle_peaks.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "tables/StdIndividualRace.h"
#include "tables/StdIndividualRaceSkill.h"

// Finds the current race by the id in the server's base data and turns its table row into what the
// screens need: ships, skill names and the time left to answer a call. An id of 0 means that no
// race is known and gives an empty row, which RaceShips turns into an empty list. InvitationLeft
// goes by the invitation's own race id instead.
Row<StdIndividualRace> RaceNow() {
  const int id = int(Datas<BattlePeaksData>().BASEDATA->table_id);
  return id ? FindMetaData<StdIndividualRace>(id) : Row<StdIndividualRace>();
}
List<RaceShip> RaceShips() {
  constexpr int kColumns = 10;
  List<RaceShip> ships;
  const auto race = RaceNow();
  // The columns count from 1. Those with a ship of 0 or less are skipped, so a place in the list
  // needn't match its column number.
  for (int i = 1; race && i <= kColumns; ++i)
    if (const int ship = NumberedColumn(race, "WarshipId", i); ship > 0)
      ships.push_back({.ship = ship,
                       .type = NumberedColumn(race, "WarshipType", i),
                       .skills = {std::max(NumberedColumn(race, "SkillGoupA", i), 0),
                                  std::max(NumberedColumn(race, "SkillGoupB", i), 0)}});
  return ships;
}
std::string SkillsName(int skills) {
  const auto row = skills ? FindMetaData<StdIndividualRaceSkill>(skills) : Row<StdIndividualRaceSkill>();
  return row ? Localise(row->SKillNameID.c_str()) : "";
}
std::int64_t InvitationLeft() {
  const auto call = Datas<BattlePeaksData>().FIGHT_YAOQINGDATA;
  const auto race = call ? FindMetaData<StdIndividualRace>(int(call->table_id)) : Row<StdIndividualRace>();
  // Called at 1000 with 60 seconds to answer, it gives 15 at 1045 and -1 at 1061, the same as with
  // no call.
  return race ? std::int64_t(call->invite_time) + race->PullPeopleTime - CurServerTime() : -1;
}
