// Raises and gives what the long voyage's events say. Their values stand in threes: a weapon or member, the rank, the
// level.
#include "tools/standin/servers/topics/activities/voyage_events.h"

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdMemberProp.h"
#include "tables/StdPeriodEvent.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "tools/standin/servers/topics/crew/crew.h"
#include "tools/standin/servers/topics/ships/raises.h"
#include "tools/standin/servers/topics/ships/ships.h"
using namespace PROTO_PERIODACTIVITY;

namespace standin::voyage_events {
// Carries out one event of the voyage on the captain's ships, weapons, skills and crew. BringAbout
// picks the case by eventAction1 and passes the event's values to the helpers above it, which
// first see to it that he has the weapon or member and then raise it. Choices of a ship or skill
// are noted in the voyage, and a later event for skills reads the noted one. An action without a
// case changes nothing.
static void RaiseWeaponsOf(Room& room, const StdPeriodEvent& event) {
  const auto ship = WarshipOf(room, std::uint32_t(event.value1_1));
  const int types[] = {event.value1_2, event.value2_2, event.value3_2, event.value4_2, event.value5_2};
  // Without the ship an empty list is walked, so the event passes without effect.
  for (const auto& installed : ship ? ship->InstalledWeapons : List<Ref<PROTO_WARSHIP::TInstalledWeapon>>()) {
    const auto weapon = WeaponOf(room, installed->WeaponID);
    const auto row = weapon ? FindMetaData<StdWeapon>(int(weapon->StdWeaponID)) : Row<StdWeapon>();
    // A first type of 0 means weapons of all types. Otherwise the weapon's type has to be among
    // the five values.
    if (row && (event.value1_2 == 0 || std::ranges::count(types, row->Type)))
      RaiseWeapon(room, *weapon, weapon->Rank + 1, weapon->Level);
  }
}
static void BringWeapon(Room& room, std::uint32_t kind, std::uint32_t rank, std::uint32_t level) {
  Ref<PROTO_WEAPON::TWeaponData> best;
  // Looks for his best weapon of this kind; the rank counts first and the level only breaks a tie,
  // so rank 3 with level 1 beats rank 2 with level 40.
  for (const auto& weapon : room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons)
    if (weapon->StdWeaponID == kind &&
        (!best || std::pair(weapon->Rank, weapon->Level) > std::pair(best->Rank, best->Level)))
      best = weapon;
  if (!best) best = WeaponOf(room, GiveWeapon(room, kind));
  RaiseWeapon(room, *best, rank, level);
}
// Searches again after adding, because the new member is to be taken from the kept list. Callers
// must expect null if he still isn't there.
static Ref<PROTO_MEMBER::TMemberProp> BringMember(Room& room, int id) {
  const auto& members = room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members;
  if (!FindBy(members, &PROTO_MEMBER::TMemberProp::std_id, std::uint32_t(id))) AddMember(room, id);
  return FindBy(members, &PROTO_MEMBER::TMemberProp::std_id, std::uint32_t(id));
}
// Raises the stage first, then the level, and lowers neither: a member who is already further on
// stays as he is. The loop relies on RaiseStage to bring the stage up each time.
static void TrainMember(Room& room, int id, std::uint32_t stage, std::uint32_t level) {
  const auto member = BringMember(room, id);
  if (!member) return;
  while (member->stage < stage) RaiseStage(room, *member);
  if (member->level >= level) return;
  member->level = level;
  // Experience gathered at the old level isn't carried over to the new one.
  member->level_exp = 0;
  room.Send(PROTO_MEMBER::SM_MEMBER_LEVEL_UP, {.obj_id = member->obj_id, .level_now = level});
}
// One stage up, unless the highest for this member has been reached.
static void Promote(Room& room, int id) {
  const auto commander = BringMember(room, id);
  const auto row = FindMetaData<StdMemberProp>(id);
  if (commander && int(commander->stage) < row->max_stage) RaiseStage(room, *commander);
}
}

void standin::BringAbout(Room& room, TPeriodInfo& voyage, const StdPeriodEvent& event, std::uint32_t choice) {
  using namespace voyage_events;
  // One row for each group of values, so that the loops below can take them apart by name. A row
  // that begins with 0 is unused and skipped.
  const int values[][3] = {{event.value1_1, event.value1_2, event.value1_3},
                           {event.value2_1, event.value2_2, event.value2_3},
                           {event.value3_1, event.value3_2, event.value3_3},
                           {event.value4_1, event.value4_2, event.value4_3},
                           {event.value5_1, event.value5_2, event.value5_3}};
  switch (event.eventAction1) {
    case EVENT_SelWarShip:
      // Here the choice is the id of a ship, which is noted and given at once.
      voyage.selwarshipid = choice;
      voyage.specialgroupid = EVENT_WarshipChange;
      voyage.specialgroupidstatus = false;
      return GiveShip(room, choice);
    case EVENT_SelSkill: voyage.selskill = choice; return;
    case EVENT_WeaponUp_Warship: return RaiseWeaponsOf(room, event);
    case EVENT_WeaponUp:
      for (const auto& [weapon, rank, level] : values)
        if (weapon) BringWeapon(room, std::uint32_t(weapon), std::uint32_t(rank), std::uint32_t(level));
      return;
    // Needs the skill that an earlier EVENT_SelSkill has noted in this voyage.
    case EVENT_SkillUp: return RaiseSkills(room, event.value1_1, int(voyage.selskill));
    case EVENT_MemberUp:
      for (const auto& [member, stage, level] : values)
        if (member) TrainMember(room, member, std::uint32_t(stage), std::uint32_t(level));
      return;
    // For this action and the next, the member's id stands in the third value, not in the first.
    case EVENT_CommonderUp: return Promote(room, event.value1_3);
    case EVENT_GetCommonder: return void(BringMember(room, event.value1_3));
    case EVENT_WarshipUp:
      // An upShipID of 0 means that no other ship follows, and nothing is given.
      if (const auto ship = FindMetaData<StdWarship>(event.value1_1); ship && ship->upShipID)
        GiveShip(room, std::uint32_t(ship->upShipID));
      return;
    default: return;
  }
}
