// What buildings of the port wear, and for how long.
#include "data/global/records.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdNPSkinBuild.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::port_looks {
using namespace PROTO_NAVALPORTSKIN;

// The looks live inside the kept SM_NP_SKINLIST itself, so there is no second list to keep in
// step. An entry whose duetime is 0 is owned for ever.
static auto& Wardrobe(Room& room) { return room.Kept(SM_NP_SKINLIST).skins; }
static Ref<NPSkin> SkinOf(Room& room, std::uint32_t id) {
  for (const auto& skin : Wardrobe(room))
    if (skin->skinid == id) return skin;
  return nullptr;
}
static void Tell(Room& room) { room.Tell(SM_NP_SKINLIST); }

// For so many days; 0: for ever
static void AddSkin(Room& room, std::uint32_t id, std::uint32_t days) {
  const std::uint32_t time = days * 86'400;
  if (const auto owned = SkinOf(room, id)) {
    // More days go on the end of the time left: with 1 day to run and 3 added, 4 remain. If either
    // side is for ever the result is 0, so a permanent look never turns back into a rented one.
    owned->duetime = time && owned->duetime ? owned->duetime + time : 0;
    return room.Send(SM_NP_SKINUPDATE, {.skin = owned});
  }
  Wardrobe(room).push_back(NPSkin{.skinid = id, .duetime = time ? std::uint32_t(room.time()) + time : 0});
  room.Send(SM_NP_SKINADD, {.skin = Wardrobe(room).back()});
}
constexpr int kLookCards = 29;   // item_type
static void BuySkin(Room& room, const TCM_NP_BUYSKIN& ask) {
  const auto row = FindMetaData<StdNPSkinBuild>(int(ask.skinid));
  const auto owned = SkinOf(room, ask.skinid);
  // A rented look may be bought again to lengthen it, but one held for ever has nothing to gain. A
  // num of 0 must stop here, because AddSkin reads 0 days as for ever.
  if (!row || !row->canBuy || ask.num == 0 || (owned && !owned->duetime))
    return room.Send(SM_NP_SKIN_ERROR, {.error = PROTO_ERROR::eError_UnknownSkin});
  Bill bill;
  // Both parts of the price may name the same money, so they are added up: 100 and 50 of one kind
  // become 150.
  if (row->moneytype1) bill.money[std::uint32_t(row->moneytype1)] += Times(std::uint32_t(row->moneynum1), ask.num);
  if (row->moneytype2) bill.money[std::uint32_t(row->moneytype2)] += Times(std::uint32_t(row->moneynum2), ask.num);
  if (!PayBill(room, bill, [](Room& he, std::uint32_t error) { he.Send(SM_NP_SKIN_ERROR, {.error = error}); })) return;
  AddSkin(room, ask.skinid, row->time ? ask.num : 0);
  NoteThing(room, kLookCards, ask.skinid);
}

static bool Unpack(Room& room, const StdItem_Stuff& card, std::uint32_t) {
  AddSkin(room, std::uint32_t(card.item_to_xxx_param1), 0);
  return true;
}
// A rented look does not count as owned, since a card would still make it permanent.
static bool HasLook(Room& room, const StdItem_Stuff& card) {
  const auto owned = SkinOf(room, std::uint32_t(card.item_to_xxx_param1));
  return owned && !owned->duetime;
}
const Goods kLooks{kLookCards, Unpack, HasLook};

static Ref<PROTO_NAVALPORTBUILDING::NPBuildingData> BuildingFor(Room& room, std::uint32_t skin) {
  const auto row = FindMetaData<StdNPSkinBuild>(int(skin));
  return row ? FindBy(room.Kept(PROTO_NAVALPORTBUILDING::SM_NP_BUILDING_INFO).buildings,
                      &PROTO_NAVALPORTBUILDING::NPBuildingData::buildingid, row->functionID)
             : nullptr;
}
const NumberName kBelowRented{"look below the rented one, building {0}"};
static void Wear(Room& room, const TCM_NP_SKIN_EQUIP& ask) {
  const auto building = BuildingFor(room, ask.skinid);
  const auto look = SkinOf(room, ask.skinid);
  if (!building || !look) return;
  // Noted before DressBuilding changes what is worn. If the look below is rented too, the older
  // note stays: permanent 5, then rented 7, then rented 8 still leaves 5 to go back to.
  if (const auto below = SkinOf(room, building->skin); look->duetime && !(below && below->duetime))
    room.Number(kBelowRented, building->buildingid) = below ? below->skinid : 0;
  DressBuilding(room, building->buildingid, ask.skinid);
  DidAtPort(room, PortDeed::Dressed, building->buildingid);
}
// A building that has since put on another look keeps it.
static void ChangeBack(Room& room, std::uint32_t skin, std::uint32_t below) {   // if it is worn
  const auto building = BuildingFor(room, skin);
  if (building && building->skin == skin) DressBuilding(room, building->buildingid, below);
}
static void Unwield(Room& room, const TCM_NP_SKIN_UNWIELD& ask) { ChangeBack(room, ask.skinid, 0); }

static void EndWhatIsOver(Room& room) {
  auto& all = Wardrobe(room);
  // Runs backwards, so that erasing an entry does not shift those still to be checked.
  for (std::size_t i = all.size(); i-- > 0;) {
    // Copied out first, as all[i] no longer means this look once it is erased.
    const std::uint32_t id = all[i]->skinid;
    if (all[i]->duetime == 0 || all[i]->duetime > room.time()) continue;
    all.erase(all.begin() + int(i));
    if (const auto building = BuildingFor(room, id))
      ChangeBack(room, id, std::uint32_t(std::exchange(room.Number(kBelowRented, building->buildingid), 0)));
    room.Send(SM_NP_SKINDELETE, {.skinid = id});
    Report(room, PortNews::LookOver, id);
  }
}

const Answers kSkins{
    {CM_NP_SKINLIST, Tell}, {CM_NP_BUYSKIN, BuySkin}, {CM_NP_SKIN_EQUIP, Wear}, {CM_NP_SKIN_UNWIELD, Unwield}};
const Events kSkinClock{{EachLogin, Tell}, {EachSecond, EndWhatIsOver}};
}
