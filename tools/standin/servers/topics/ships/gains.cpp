// What a captain has made of his ship goes to sea with her: her weapons, and all that her page lists.
#include "data/gains/gains.h"

#include "data/gains/AProperty.h"
#include "data/global/records.h"
#include "messages/PROTO_AMENDPART.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdAmendPartsProp.h"
#include "tables/StdFightparts.h"
#include "tables/StdMedalHonor.h"
#include "tables/StdShipCollect.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/crew/crew.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/ships/ships.h"

namespace standin::ship_gains {
// Ship and part make one number, her id times 100 plus the part: part 2 of ship 1001 is 100102. It
// finds both the row of the part and its remoulding.
static void AddParts(Room& room, ShipGains& gains, const StdWarship& ship, const PROTO_WARSHIP::TWarshipData& record) {
  List<Row<StdAmendPartsProp>> plans;
  for (int part = 0; part < 4; ++part) {
    const int id = ship.id * 100 + part;
    const auto own = FindBy(record.Parts, &PROTO_WARSHIP::TWarshipPartData::Index, part);
    // A part at rank 0 counts as not built and brings nothing.
    if (own && own->Rank) gains.AddOwn(AProperty(FindMetaData<StdFightparts>(id), part, own->Rank));
    const auto remoulded = FindBy(room.Kept(PROTO_AMENDPART::SM_AMENDPART_LIST).AmendParts,
                                  &PROTO_AMENDPART::TAmendPart::AmendPartStdId, id);
    // A part that was not remoulded still gets an empty row, so that a plan's place in the list is
    // its part's index.
    plans.push_back(remoulded ? FindMetaData<StdAmendPartsProp>(int(remoulded->AmendPartPropId))
                              : Row<StdAmendPartsProp>());
  }
  gains.AddRemoulds(ship, int(record.Rank), plans);
  // The list of extra parts is kept for the whole room, so those of other ships are passed over
  // here.
  for (const auto& part : room.Kept(PROTO_EXTRAPART::SM_EXTRAPART_LIST).list)
    if (int(part->warshipid) == ship.id) gains.AddExtraPart(*part);
}

// Inlays count for the paints named in her record, and only where the inlay has a property. The
// suits also need to know which paints he has at all, so they get a way to ask the skin list.
static void AddPaints(Room& room, ShipGains& gains, const PROTO_WARSHIP::TWarshipData& record) {
  for (const std::uint32_t paint : record.Skins) {
    gains.AddPaint(paint);
    for (const auto& inlay : room.Kept(PROTO_SKIN::SM_SKIN_INLAY_LIST).skin_inlays)
      if (inlay->skin_std_id == paint && inlay->inlay_prop) gains.AddInlay(*inlay->inlay_prop);
  }
  gains.AddSuits(record.Skins, record.NewSkinSuit, [&](int paint) {
    return bool(FindBy(room.Kept(PROTO_SKIN::SM_SKIN_LIST).skins, &PROTO_SKIN::TSkinData::skin_std_id, paint));
  });
}

// Crews go by the type of ship, not by her id. The commander is taken out of the crew and stands
// for what he wears; without one the list of equipment is empty and no commander's skin is added.
static void AddCrew(Room& room, ShipGains& gains, std::uint32_t shipType) {
  using namespace PROTO_MEMBER;
  const auto commander = CommanderOf(room, shipType);
  gains.AddCrew(Where(CrewOf(room, shipType), [](auto& member) { return member->member_type != kCommander; }),
                commander ? WornBy(room, *commander) : List<Ref<TMemberEquipInfo>>());
  const auto skin =
      commander ? FindBy(room.Kept(SM_MEMBER_SKIN_INFO).EquipSkin, &TMemberSkin::MemberID, commander->obj_id) : nullptr;
  if (skin) gains.AddCommanderSkin(int(skin->SkinStdID));
}

// An honour counts when it has a row, is active, and is meant for this type of ship.
static void AddHonours(Room& room, ShipGains& gains, int shipType) {
  List<int> honours;
  for (const auto& honour : room.Kept(PROTO_MEDAL_WALL::SCM_HOROR_LIST).HonorList)
    if (const auto row = FindMetaData<StdMedalHonor>(int(honour->HonorStdID));
        row && honour->IsActive && row->WarshipType == shipType)
      honours.push_back(row->ID);
  gains.AddHonours(honours);
}

// Gathers from the kept messages what belongs to this one ship and hands it to the captain who
// boards her. A ship without a record, or at rank 0, leaves before anything is added, so neither
// weapons nor gains are set here.
static void AddGains(Boarding& boarding) {
  Room& room = boarding.room;
  const StdWarship& ship = boarding.ship;
  const auto id = std::uint32_t(ship.id);
  const auto record = WarshipOf(room, id);
  if (!record || !record->Rank) return;   // she is lent to him
  // Weapons are stored by slot, so if two name the same slot the later one in the list stands.
  for (const auto& weapon : room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons)
    if (weapon->EquipedWarshipStdID == id)
      boarding.captain.weapons[int(weapon->EquipedSlot)] = {int(weapon->StdWeaponID), int(weapon->Rank),
                                                            int(weapon->Level)};
  ShipGains& gains = boarding.captain.gains;
  AddParts(room, gains, ship, *record);
  AddPaints(room, gains, *record);
  AddCrew(room, gains, std::uint32_t(ship.type));
  gains.AddTitle(ship, int(room.Kept(PROTO_ROLETITLE::SM_ROLETITLE_LIST).equipedtitlestdid));
  gains.AddHeadSkin(int(room.Kept(PROTO_HEAD_ICON::SM_HEAD_SKIN_USED).head_skin_stdid));
  gains.AddLeaps(ship.id, int(record->ZoomLv));
  AddHonours(room, gains, ship.type);
  for (const auto& increase : room.Kept(PROTO_WARSHIP_INCREASE::SM_WARSHIP_INCREASE_PROP, id).IncreaseProp)
    gains.AddIncrease(ship.id, *increase);
  // Collections do not depend on the ship; a number without a row is skipped.
  for (const std::uint32_t collection : room.Kept(PROTO_WARSHIP::SM_WARSHIP_INIT_SHIPCOLLECT).ship_collect)
    if (const auto row = FindMetaData<StdShipCollect>(int(collection))) gains.AddCollection(row);
}
const Aboard kGainsAboard{AddGains, PROTO_WARSHIP::EFIGHT_CAPACITY_Warship};
}
