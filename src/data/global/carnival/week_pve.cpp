// Knows who has fought in which of the week's battles.
#include "data/global/carnival/week_pve.h"

#include "data/global/records.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
using namespace PROTO_FESTIVAL_PVE;

// Holds the week's battles as the last message gave them, and answers from that list who fought
// where. Each update replaces the list as a whole. Questions about one battle go through
// GetWeekPveInfo and UsedIn, questions about the others through InOthers; a pointer to the wanted
// field lets pets, commanders and ships share that code.
void WeekPve::UpdateWeekPve(const TSCM_WEEK_PVE_INFO& msg) { mBattles = msg.WeekPveInfo; }
Ref<TWeekPveInfo> WeekPve::GetWeekPveInfo(std::uint32_t id) const {
  return FindBy(mBattles, &TWeekPveInfo::WeekPveID, id);
}
// A battle that isn't in the list counts as not passed.
bool WeekPve::WeekPveIsPass(std::uint32_t id) const {
  const auto battle = GetWeekPveInfo(id);
  return battle && battle->IsPass;
}
// Only the other battles bar a ship. If ship 7 fought in battle 1, it may enter battle 1 again but
// not battle 2.
bool WeekPve::WeekPveCanUseShip(std::uint32_t id, std::uint32_t ship) const {
  return !GetWeekPveInfoUsedShips(id).Contains(ship);
}

static std::uint32_t UsedIn(const Ref<TWeekPveInfo>& battle, std::uint32_t TWeekPveInfo::* used) {
  return battle ? (*battle).*used : 0;
}
std::uint32_t WeekPve::GetWeekPveInfoUsedPokemon(std::uint32_t id) const {
  return UsedIn(GetWeekPveInfo(id), &TWeekPveInfo::UsePokemonUID);
}
std::uint32_t WeekPve::GetWeekPveInfoUsedCommander(std::uint32_t id) const {
  return UsedIn(GetWeekPveInfo(id), &TWeekPveInfo::UseCommanderID);
}
std::uint32_t WeekPve::GetWeekPveInfoUsedShip(std::uint32_t id) const {
  return UsedIn(GetWeekPveInfo(id), &TWeekPveInfo::UseWarshipStdID);
}

// Every other battle adds an entry, even a 0 where nobody fought, so the length isn't the number
// of fighters. An id not in the list leaves nothing out.
List<std::uint32_t> WeekPve::InOthers(std::uint32_t id, std::uint32_t TWeekPveInfo::* used) const {
  List<std::uint32_t> found;
  for (const auto& battle : mBattles)
    if (battle->WeekPveID != id) found.push_back((*battle).*used);
  return found;
}
List<std::uint32_t> WeekPve::GetWeekPveInfoUsedPokemons(std::uint32_t id) const {
  return InOthers(id, &TWeekPveInfo::UsePokemonUID);
}
List<std::uint32_t> WeekPve::GetWeekPveInfoUsedCommanders(std::uint32_t id) const {
  return InOthers(id, &TWeekPveInfo::UseCommanderID);
}
List<std::uint32_t> WeekPve::GetWeekPveInfoUsedShips(std::uint32_t id) const {
  return InOthers(id, &TWeekPveInfo::UseWarshipStdID);
}
