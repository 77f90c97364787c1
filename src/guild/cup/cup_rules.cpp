/*
 * Answers what the cup's screens ask, out of the state kept in ClanWarCup, the static tables and
 * the player's own data. Nothing here sends or stores anything, so an answer is as fresh as that
 * state at the time of the call. The ship checks build on each other: MaySail tests the level,
 * then MayTypeSail looks through CupShips for the same type and asks IsTypeLost about sunk ones.
 */
#include "guild/cup/cup_rules.h"

#include "core/lookups/feature_switches.h"
#include "core/text/StringMessageLoc.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/guild/clan_war_cup.h"
#include "data/global/guild/guild.h"
#include "data/global/items/storage.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CW_CUP.h"
#include "tables/StdCwCupCompetition.h"
#include "tables/StdCwCupGlobal.h"
#include "tables/StdWarship.h"
#include "tables/StdWhachLimit.h"
using namespace PROTO_CW_CUP;

Row<StdCwCupCompetition> CupRules() { return FindMetaData<StdCwCupCompetition>(1); }
std::string CupName(std::uint32_t cup) {
  const auto row = FindMetaData<StdCwCupGlobal>(int(cup));
  return row ? ToText(row->Name) : "";
}
bool IsCupOver(const StdCwCupGlobal& cup) {
  const auto end = ReadTime(ToText(cup.EndTime));
  // The end time itself already counts as over; an end that cannot be read leaves the cup running.
  return end && LocalTime(CurServerTime()) >= *end;
}
std::string CupStatus() {
  const auto& cup = Datas<ClanWarCup>().CwcubInfoSimple;
  if (!cup) return "";
  const std::string text = StringMessageLoc::ParseError(ToText(ECWCupStatus(cup->tatus)));
  // A range check on the enum's numbers: the phases between these two must stay next to each
  // other, as only their texts get the round number.
  const bool isOfRound = cup->tatus >= ECwCStatus_RoundInit && cup->tatus <= ECwCStatus_RoundBalance;
  return isOfRound ? Format(text, cup->currounds) : text;
}
std::string CupTimeLeft() {
  const auto& cup = Datas<ClanWarCup>().CwcubInfoSimple;
  // Signed, so that a phase already past gives a negative number, which is then raised to 0.
  const std::int64_t left = std::int64_t(cup ? cup->endtime : 0) - CurServerTime();
  return GameUtil::FormatTimerStringClock1(std::max<std::int64_t>(left, 0));
}

// Rounds up: place 8 gives 15 / 8 = 1, place 9 gives 16 / 8 = 2.
int GroupOfPlace(std::uint32_t place) { return int(place + 7) / 8; }
// Adding 7 makes the place count from 0 within its group: place 3 gives 10 % 8 / 2 = 1, "B"; place
// 9 gives 0, "A" again.
std::string PairOfPlace(std::uint32_t place) { return std::string(1, char('A' + (place + 7) % 8 / 2)); }
std::string GroupName(int group) { return Format("{0} {1}", Localise("ID_TW2Group"), group); }

bool IsInCupTeam() { return bool(Datas<ClanWarCup>().GetCwcubMemberInfo(Datas<Player>().RoleId())); }
std::uint32_t CupShipSent() {
  const auto self = Datas<ClanWarCup>().GetCwcubMemberInfo(Datas<Player>().RoleId());
  return self ? self->shipid : 0;
}
static List<std::uint32_t> LostShips() {
  const auto& ships = Datas<ClanWarCup>().CwcubShipInfo;
  return ships ? ships->destroyshipid : List<std::uint32_t>();
}
List<std::uint32_t> CupShips() {
  const auto& chosen = Datas<ClanWarCup>().CwcubShipList;
  // Read here as "there is a list", whatever its name suggests; chosen is dereferenced on the
  // strength of it.
  const bool hasChosen = Datas<ClanWarCup>().CwcubSelectShipIsNull();
  List<std::uint32_t> ships = hasChosen ? chosen->shipid : LostShips();
  ships.resize(std::max(ships.size(), kCupShips));
  if (!chosen && CupShipSent()) ships[0] = CupShipSent();
  return ships;
}

static int TypeOf(std::uint32_t ship) {
  const auto row = FindMetaData<StdWarship>(int(ship));
  return row ? row->type : 0;
}
bool IsTypeLost(int shipType) {
  return AnyOf(LostShips(), [&](std::uint32_t ship) { return TypeOf(ship) == shipType; });
}
// The ship now in that place is passed over, since the new one would replace it; the same type in
// another place forbids it.
bool MayTypeSail(int shipType, int place) {
  const List<std::uint32_t> ships = CupShips();
  for (int i = 0; i < int(ships.size()); ++i)
    if (i != place && TypeOf(ships[i]) == shipType) return false;
  return !IsTypeLost(shipType);
}
bool MaySail(const StdWarship& ship, int place) {
  const auto rules = CupRules();
  // Without a rules row no level is refused, and only the type decides.
  if (rules && (ship.level < rules->ShipMin || ship.level > rules->ShipMax)) return false;
  return MayTypeSail(ship.type, place);
}

std::string OwnFleet() {
  const auto& guild = Datas<Guild>().GuildInfo;
  return guild ? ToText(guild->fleetid) : "";
}
bool MayWatchCup(const std::string& left, const std::string& right) {
  constexpr int kCupBattle = 20;   // of StdWhachLimit
  enum Who { Anyone, BothFleets, OtherFleets };
  const auto rules = RowsWhere<StdWhachLimit>([](const StdWhachLimit& row) { return row.BattleType == kCupBattle; });
  if (rules.empty() || !GameUtil::IsFunctionActive(FunctionSwitch::WatchingCups)) return false;
  const std::string own = OwnFleet();
  const bool isTheirs = own == left || own == right;
  const int who = rules[0]->LimitFleetType;
  // With BothFleets the player's fleet must be one of the two, with OtherFleets neither; both need
  // him to have a fleet. A value outside the enum refuses everybody.
  if (who != Anyone && (own.empty() || who < Anyone || who > OtherFleets || isTheirs != (who == BothFleets)))
    return false;
  // One of either ticket is enough; an id of 0 is passed over without a look into the storage.
  return AnyOf(List<int>{rules[0]->LimitItme1, rules[0]->LimitItme2},
               [](int ticket) { return ticket != 0 && Datas<Storage>().IsItemCountEnough(std::uint32_t(ticket), 1); });
}
