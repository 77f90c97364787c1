// Where captains keep what is one of a kind: each sort in a list of its own.
#include "engine/lang/base64.h"
#include "engine/lang/format.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/topics/market/market.h"

namespace standin {
// A record is the thing itself, encoded as base64 text: take makes it and put reads it. Take
// answers with an empty string when it has nothing that fits, put with the id that the thing got.
struct Shelf {
  int type;                                                                              // item_type
  std::function<std::string(Room&, const std::string& id, const StdItem_Stuff*)> take;   // no id: the last one
  std::function<std::string(Room&, const std::string& record)> put;
};
const NumberName kTradedThings{"traded things"};
// The old id may be in use at the new owner's, so the thing gets a new one. Numbers go one above
// the highest: 4 and 9 give 10, an empty list gives 1. Call it before the thing joins the list, or
// its old id would count too.
template <class Id>
static void GiveId(Room& room, Id& id, const auto& all, auto member) {
  if constexpr (std::integral<Id>) {
    id = 1;
    for (const auto& other : all) id = std::max<Id>(id, (*other).*member + 1);
  } else {
    id = Format("traded-{0}", ++room.Number(kTradedThings));
  }
}
// Both functions capture by value, as they outlive this call: they stay in FindShelf's static
// table.
template <class Message, class Thing, class Id>
static Shelf ShelfOf(int type, FromServer<Message> said, List<Ref<Thing>> Message::* list, Id Thing::* id,
                     std::uint32_t Thing::* kind) {
  return {type,
          [=](Room& room, const std::string& wanted, const StdItem_Stuff* item) -> std::string {
            auto& all = room.Kept(said).*list;
            auto found = std::ranges::find_if(all, [&](auto& one) { return ToText((*one).*id) == wanted; });
            // Without an id the last in the list goes; an empty list falls through to the next
            // check.
            if (wanted.empty() && !all.empty()) found = all.end() - 1;
            if (found == all.end()) return "";
            const int own = int((**found).*kind);
            // Either number will do: an item with id 9 and param1 510 fits things of kind 9 or
            // 510. This comes before the erase, so a refusal leaves the list as it was.
            if (item && own != item->item_to_xxx_param1 && own != item->id) return "";   // it isn't what he says
            // The record must be made first, since erasing ends the iterator.
            const std::string record = ToBase64(Encode(**found));
            all.erase(found);
            return record;
          },
          [=](Room& room, const std::string& record) {
            // The record must come from take for the same type, as nothing in it says which
            // message it holds.
            const Ref<Thing> thing = Decode<Thing>(*FromBase64(record));
            auto& all = room.Kept(said).*list;
            GiveId(room, (*thing).*id, all, id);
            all.push_back(thing);
            if constexpr (std::same_as<Thing, PROTO_WEAPON::TWeaponData>)   // clients read that list at the login alone
              room.Send(PROTO_WEAPON::SM_WEAPON_APPEND, {.Weapon = thing});
            else
              room.Tell(said);
            return ToText((*thing).*id);
          }};
}
// The table is built at the first call and stays, so the pointer does too. A type without a row,
// such as 4, gives null.
static const Shelf* FindShelf(int type) {
  using namespace PROTO_KEEPSAKE;
  static const Shelf kShelves[] = {
      ShelfOf(3, PROTO_WEAPON::SM_WEAPON_LIST, &PROTO_WEAPON::TSM_WEAPON_LIST::Weapons,
              &PROTO_WEAPON::TWeaponData::WeaponID, &PROTO_WEAPON::TWeaponData::StdWeaponID),
      ShelfOf(17, PROTO_EXTRAPART::SM_EXTRAPART_LIST, &PROTO_EXTRAPART::TSM_EXTRAPART_LIST::list,
              &PROTO_EXTRAPART::ExtraPartUnit::partid, &PROTO_EXTRAPART::ExtraPartUnit::stdpartid),
      ShelfOf(39, PROTO_POKEMON::SM_POKEMON_LIST, &PROTO_POKEMON::TSM_POKEMON_LIST::pokemon_list,
              &PROTO_POKEMON::TPokemonData::pokemon_uid, &PROTO_POKEMON::TPokemonData::pokemon_stdid),
      ShelfOf(47, PROTO_SPECIAL_DEVICE::SM_SPECIAL_DEVICE_INFO,
              &PROTO_SPECIAL_DEVICE::TSM_SPECIAL_DEVICE_INFO::deviceinfo,
              &PROTO_SPECIAL_DEVICE::TDevice_info::deviceUid, &PROTO_SPECIAL_DEVICE::TDevice_info::deviceId),
      ShelfOf(66, SCM_KEEPSAKE_LIST, &TSCM_KEEPSAKE_LIST::KeepsakeList, &TKeepsake::KeepsakeID,
              &TKeepsake::KeepsakeStdID),
      ShelfOf(72, PROTO_SKILL_RUNES::SM_SKILL_RUNES_INFO, &PROTO_SKILL_RUNES::TSM_SKILL_RUNES_INFO::RunesInfo,
              &PROTO_SKILL_RUNES::TRunesInfo::RunesSID, &PROTO_SKILL_RUNES::TRunesInfo::RunesStdId),
      ShelfOf(73, PROTO_MEMBER::SM_MEMBER_EQUIP_LIST, &PROTO_MEMBER::TSM_MEMBER_EQUIP_LIST::MemberEquipInfo,
              &PROTO_MEMBER::TMemberEquipInfo::EquipSID, &PROTO_MEMBER::TMemberEquipInfo::EquipStdID),
      ShelfOf(83, PROTO_LABORATORY::SM_LABORATORY_MANUAL_LIST,
              &PROTO_LABORATORY::TSM_LABORATORY_MANUAL_LIST::TacticalManual,
              &PROTO_LABORATORY::TTacticalManual::ManualSID, &PROTO_LABORATORY::TTacticalManual::ManualStdID)};
  const auto shelf = std::ranges::find(kShelves, type, &Shelf::type);
  return shelf == std::end(kShelves) ? nullptr : &*shelf;
}
// An empty id is stopped here, since take would read it as the last one and hand over a thing that
// nobody named.
std::string TakeThing(Room& captain, const StdItem_Stuff& item, const std::string& id) {
  const Shelf* shelf = id.empty() ? nullptr : FindShelf(item.item_type);
  return shelf ? shelf->take(captain, id, &item) : "";
}
// No item means no comparison of kinds.
std::string TakeAnything(Room& captain, int type) {
  const Shelf* shelf = FindShelf(type);
  return shelf ? shelf->take(captain, "", nullptr) : "";
}
// Gives back the new id, or an empty string when the type has no shelf and nothing was stored.
std::string PutThing(Room& captain, int type, const std::string& record) {
  const Shelf* shelf = FindShelf(type);
  return shelf ? shelf->put(captain, record) : "";
}
}
