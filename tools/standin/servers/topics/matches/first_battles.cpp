// Ships that earn more in each day's first battles: how much, and how often, stands in their rows.
#include "tools/standin/servers/topics/matches/first_battles.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/ships/ships.h"
using namespace PROTO_WARSHIP;

namespace standin {
// Reads the numbered columns from 1 up to the first type that isn't above 0, so a gap in a row
// hides whatever follows it. A ship without a row ends with an empty list.
void BeginFirstBattles(TWarshipData& ship) {
  const auto row = FindMetaData<StdWarship>(int(ship.StdWarshipID));
  ship.ProfitUnitList.clear();
  for (int n = 1; row && NumberedColumn(row, "profit_type", n) > 0; ++n)
    ship.ProfitUnitList.push_back(TProfitUnit{.type = std::uint32_t(NumberedColumn(row, "profit_type", n)),
                                              .rate = std::uint32_t(NumberedColumn(row, "profit_Rate", n)),
                                              .num = std::uint32_t(NumberedColumn(row, "daprofit_Count", n))});
}
static void Tell(Room& room, const TWarshipData& ship) {
  for (const auto& unit : ship.ProfitUnitList)
    room.Send(SM_WARSHIP_UPDATEPROFITCOUNT, {.WarshipID = ship.StdWarshipID, .unit = unit});
}
static void BeginDay(Room& room) {
  // The kept ships themselves are changed, so PayFirstBattle later counts down the same units that
  // are filled here.
  for (const auto& ship : room.Kept(SM_WARSHIP_LIST).Warships) {
    BeginFirstBattles(*ship);
    Tell(room, *ship);
  }
}

void PayFirstBattle(Room& lobby, PROTO_MATCH::TReportPlayer& entry) {
  constexpr std::uint32_t kExperience = 0, kGold = 1, kLastOfGold = 5;   // the first five types are one
  const auto ship = WarshipOf(lobby, entry.Warship->StdWarShipID);
  if (!ship) return;
  // Each unit reckons from the battle's plain award and not from what another unit has added, so
  // two units can pay for one battle.
  for (const auto& unit : ship->ProfitUnitList) {
    const auto award =
        FindBy(entry.Awards, &PROTO_MATCH::TValueAward::Type, unit->type <= kLastOfGold ? kGold : kExperience);
    // A unit is used up only when it pays: without a fitting award its count stays.
    if (!award || !unit->num) continue;
    --unit->num;
    // The rate is a percentage of the whole, and only what exceeds 100 is paid here. An award of
    // 200 at a rate of 150 adds 200 * 50 / 100 = 100.
    entry.Ex_Awards.push_back(PROTO_MATCH::TValueAward{award->Type, award->Count * (unit->rate - 100) / 100});
  }
  Tell(lobby, *ship);
}
const Events kDays{{FirstLogin, BeginDay}, {EachMorning, BeginDay}};
}
