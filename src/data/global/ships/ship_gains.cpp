// Asks each source what the player has of it.
#include "data/global/ships/ship_gains.h"

#include "data/global/crew/commander_equips.h"
#include "data/global/crew/members.h"
#include "data/global/items/extra_parts.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/medals.h"
#include "data/global/player/role_titles.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warship_increase.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "tables/StdAmendPartsProp.h"
#include "tables/StdInlay.h"
#include "tables/StdShipCollect.h"
#include "tables/StdWarship.h"

// Gathers what adds to a ship's strength, source by source, into one ShipGains that GetShipGains
// returns as a list. Her own properties go in first, and a ship without a row in the rules stops
// there. Remoulds come next, and then the path splits: ShownBy decides whether AddOthers reads the
// data that another player shared or AddMine asks the player's own stores. On both paths extra
// parts count at whatever rank, while paints, suits and the title wait for a rank other than 0.
static void AddRemoulds(ShipGains& gains, const AWarship& ship) {
  List<Row<StdAmendPartsProp>> plans;
  // A plan's key is the ship's id times 100 plus the part, counted from 0: ship 1234 asks for
  // 123400, 123401 and so on. Whatever the lookup gives is pushed, so a place in the list stays
  // the number of the part.
  for (int part = 0; part < AWarship::kParts; ++part)
    plans.push_back(Datas<ShipCollections>().GetSixShipAmendPartProp(ship.StdWarshipID() * 100 + part));
  gains.AddRemoulds(*ship.GetStdWarship(), int(ship.Rank()), plans);
}
// Reads ship.Warship without a check, so the caller must have a ship with a record; AddMine comes
// here just for ranks other than 0.
static void AddPaints(ShipGains& gains, const AWarship& ship) {
  const auto& record = *ship.Warship;
  for (const std::uint32_t paint : record.Skins) {
    gains.AddPaint(paint);
    // Inlays are asked for only when the paint's id has a row in StdInlay as well; a plain paint
    // adds itself alone.
    if (FindMetaData<StdInlay>(int(paint)))
      for (const auto& inlay : Datas<Skins>().GetSkinInlayDataBySkinId(paint))
        if (inlay->inlay_prop) gains.AddInlay(*inlay->inlay_prop);
  }
  // The last argument tells whether Skins finds an item for a paint. It reads the player's own
  // store, which is why AddOthers passes null in its place.
  gains.AddSuits(record.Skins, record.NewSkinSuit,
                 [](int paint) { return bool(Datas<Skins>().GetSkinItemByID(std::uint32_t(paint))); });
}
static void AddCrew(ShipGains& gains, std::uint32_t type) {   // counted from 0
  const auto leader = Datas<Members>().GetServiceCommonder(type);
  // Each lookup needs the one before it: the leader's obj_id finds the slots, and a slot's
  // EquipSID finds the piece. Without a leader the list of equipment stays empty, but the members'
  // properties are still added.
  const auto slots = leader ? Datas<CommanderEquips>().GetCommanderEquipSlotInfo(leader->obj_id) : nullptr;
  List<Ref<PROTO_MEMBER::TMemberEquipInfo>> equipment;
  if (slots)
    for (const auto& slot : slots->EquipInfo)
      if (const auto piece = Datas<CommanderEquips>().GetCommanderEquipInfo(slot->EquipSID)) equipment.push_back(piece);
  gains.AddCrew(Datas<Members>().GetMemberPropList(type, true), equipment);
  if (leader) gains.AddCommanderSkin(int(Datas<MemberSkins>().GetMemberSkinID(leader->obj_id)));
}
// Takes the type as the rules count it, from 1, where AddCrew takes it from 0: type 3 is 3 here
// and 2 there.
static void AddHonours(ShipGains& gains, int shipType) {
  List<int> honours;
  for (const auto& honour : Datas<Medals>().GetIsActiveHomor(shipType)) honours.push_back(int(honour->HonorStdID));
  gains.AddHonours(honours);
}

// Another player's ship isn't in the fleet, and came with what he showed.
static Ref<PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA> ShownBy(const AWarship& ship) {
  // Compares addresses and not ids, because another player's ship can have the same StdWarshipID
  // as one in the fleet. Null sends GetShipGains to the player's own stores, and that also happens
  // when no share data is held.
  const auto own = Datas<Warships>().GetWarship(int(ship.StdWarshipID()));
  return own && &*own == &ship ? nullptr : Datas<Weapons>().ShareData;
}
static void AddOthers(ShipGains& gains, const AWarship& ship,
                      const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA& shared) {
  // The shared data may lack a record of the ship; the title below doesn't depend on it and is
  // still added.
  if (const auto& record = shared.WarshipData) {
    for (const auto& part : record->ExtraPart) gains.AddExtraPart(*part);
    if (ship.Rank() != 0) {
      for (const std::uint32_t paint : record->Skins) gains.AddPaint(paint);
      gains.AddSuits(record->Skins, nullptr, nullptr);
    }
  }
  if (ship.Rank() != 0) gains.AddTitle(*ship.GetStdWarship(), int(shared.RoleTitleStdID));
}
static void AddMine(ShipGains& gains, const AWarship& ship) {
  const std::uint32_t id = ship.StdWarshipID();
  const auto row = ship.GetStdWarship();
  for (const auto& part : Datas<ExtraParts>().GetExtraPartsSubListByShipId(id)) gains.AddExtraPart(*part);
  if (ship.Rank() != 0) {
    AddPaints(gains, ship);
    // AddCrew counts types from 0, so type 1 of the rules is passed as 0.
    AddCrew(gains, std::uint32_t(row->type - 1));
    gains.AddTitle(*row, int(Datas<RoleTitles>().mQuipedTitleID));
    gains.AddHeadSkin(int(Datas<HeadIcons>().GetHEAD_SKIN().wearID));
    gains.AddLeaps(int(id), int(ship.Warship->ZoomLv));
    AddHonours(gains, row->type);
    for (const auto& increase : Datas<WarshipIncrease>().GetWarshipIncreasePropertys(id))
      gains.AddIncrease(int(id), *increase);
  }
  // These don't depend on the ship: the same collections are added for whichever one is asked
  // about, even at rank 0.
  for (const auto& collection : Datas<ShipCollections>().GetOwnShipGroupCollect()) gains.AddCollection(collection);
}

List<ShipGain> GetShipGains(const AWarship& ship, const AProperty& own) {
  ShipGains gains;
  gains.AddOwn(own);
  // The steps below read the row without a check, so a ship that the rules don't know must leave
  // here, with her own properties only.
  if (!ship.GetStdWarship()) return gains;
  AddRemoulds(gains, ship);
  const auto shared = ShownBy(ship);
  shared ? AddOthers(gains, ship, *shared) : AddMine(gains, ship);
  return gains;
}
