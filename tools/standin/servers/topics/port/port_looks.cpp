// What buildings of the port wear, and for how long.
#include "data/global/records.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
#include "tables/StdNPSkinBuild.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::port_looks {
using namespace PROTO_NAVALPORTSKIN;

static auto& Wardrobe(Room& room) { return room.Kept(SM_NP_SKINLIST).skins; }
static Ref<NPSkin> SkinOf(Room& room, std::uint32_t id) {
  for (const auto& skin : Wardrobe(room))
    if (skin->skinid == id) return skin;
  return nullptr;
}
static void Tell(Room& room) { room.Tell(SM_NP_SKINLIST); }

static void BuySkin(Room& room, const TCM_NP_BUYSKIN& ask) {
  const auto row = GetMetaData<StdNPSkinBuild>(int(ask.skinid), false);
  const auto owned = SkinOf(room, ask.skinid);
  if (!row || !row->canBuy || ask.num == 0 || (owned && row->time == 0))
    return room.Send(SM_NP_SKIN_ERROR, {.error = PROTO_ERROR::eError_UnknownSkin});
  Bill bill;
  if (row->moneytype1) bill.money[std::uint32_t(row->moneytype1)] += std::uint32_t(row->moneynum1) * ask.num;
  if (row->moneytype2) bill.money[std::uint32_t(row->moneytype2)] += std::uint32_t(row->moneynum2) * ask.num;
  if (!PayBill(room, bill, [](Room& he, std::uint32_t error) { he.Send(SM_NP_SKIN_ERROR, {.error = error}); })) return;
  const std::uint32_t time = row->time ? ask.num * 86'400 : 0;
  if (owned) {
    owned->duetime += time;
    return room.Send(SM_NP_SKINUPDATE, {.skin = owned});
  }
  Wardrobe(room).push_back(NPSkin{.skinid = ask.skinid, .duetime = time ? std::uint32_t(room.time()) + time : 0});
  room.Send(SM_NP_SKINADD, {.skin = Wardrobe(room).back()});
}
static void Wear(Room& room, const TCM_NP_SKIN_EQUIP& ask) {
  const auto row = GetMetaData<StdNPSkinBuild>(int(ask.skinid), false);
  if (row && SkinOf(room, ask.skinid)) DressBuilding(room, std::uint32_t(row->functionID), ask.skinid);
}
static void TakeOff(Room& room, std::uint32_t skin) {   // if it is worn
  const auto row = GetMetaData<StdNPSkinBuild>(int(skin), false);
  const auto building = row ? FindBy(room.Kept(PROTO_NAVALPORTBUILDING::SM_NP_BUILDING_INFO).buildings,
                                     &PROTO_NAVALPORTBUILDING::NPBuildingData::buildingid, row->functionID)
                            : nullptr;
  if (building && building->skin == skin) DressBuilding(room, building->buildingid, 0);
}
static void Unwield(Room& room, const TCM_NP_SKIN_UNWIELD& ask) { TakeOff(room, ask.skinid); }

static void EndWhatIsOver(Room& room) {
  auto& all = Wardrobe(room);
  for (std::size_t i = all.size(); i-- > 0;) {
    const std::uint32_t id = all[i]->skinid;
    if (all[i]->duetime == 0 || all[i]->duetime > room.time()) continue;
    all.erase(all.begin() + int(i));
    TakeOff(room, id);
    room.Send(SM_NP_SKINDELETE, {.skinid = id});
    Report(room, PortNews::LookOver, id);
  }
}

const Answers kSkins{
    {CM_NP_SKINLIST, Tell}, {CM_NP_BUYSKIN, BuySkin}, {CM_NP_SKIN_EQUIP, Wear}, {CM_NP_SKIN_UNWIELD, Unwield}};
const Events kSkinClock{{EachLogin, Tell}, {EachSecond, EndWhatIsOver}};
}
