// What is broken up, undone or called off brings back what its page shows, or more where chance may add something.
#include "data/global/items/cost.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/pets/pet_release.h"
#include "data/global/port/port_works.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/device_growth.h"
#include "data/global/ships/keepsake_growth.h"
#include "data/global/ships/leaps.h"
#include "data/global/ships/skill_runes.h"
#include "data/global/ships/special_devices.h"
#include "data/global/ships/star_cards.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "handlers/crew/pets.h"
#include "handlers/laboratory/training_maps.h"
#include "handlers/ships/keepsakes.h"
#include "handlers/ships/ship_increase.h"
#include "handlers/ships/skill_runes.h"
#include "handlers/ships/special_devices.h"
#include "handlers/ships/star_maps.h"
#include "handlers/ships/warships.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_STARMAP.h"
#include "port/factories/factory.h"
#include "ships/page/ShipBreakDialog.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLaboratoryTianfushu.h"
#include "tables/StdRunes.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/world/purse.h"

namespace {
struct Remains : CaptainHere {
  Remains() {
    for (const auto& item : EveryRow<StdItem_Stuff>()) standin::Give(room, std::uint32_t(item->id), 1);
    for (std::uint32_t currency = 1; currency <= 30; ++currency) standin::Earn(room, currency, 100'000'000);
  }
  std::int64_t Owned(int item) {   // or of a currency
    constexpr int kMoney = 1, kCurrencies = 100;
    if (item < kCurrencies) return standin::AmountOf(room, std::uint32_t(item));
    const auto row = GetMetaData<StdItem_Stuff>(item);
    return row->item_type == kMoney ? standin::AmountOf(room, std::uint32_t(row->item_to_xxx_param1))
                                    : standin::HeldOf(room, std::uint32_t(item));
  }
  void ExpectBack(const std::string& what, const List<CostItem>& shown, const std::function<void()>& end) {
    std::map<int, std::int64_t> before;
    for (const CostItem& item : shown) before[item.itemId] = Owned(item.itemId);
    end();
    EXPECT_FALSE(shown.empty()) << what;
    for (const CostItem& item : shown)
      EXPECT_GE(Owned(item.itemId), before[item.itemId] + item.mCount) << what << ", " << item.itemId;
  }
};
}

TEST_F(Remains, ShipsAndTheirLeaps) {
  using namespace PROTO_WARSHIP;
  int broken = 0;
  for (const auto& ship : List<Ref<TWarshipData>>(room.Kept(SM_WARSHIP_LIST).Warships)) {
    ship->ZoomLv = 2;
    ship->Rank = 6;
  }
  room.Tell(SM_WARSHIP_LIST);
  for (const auto& ship : List<Ref<TWarshipData>>(room.Kept(SM_WARSHIP_LIST).Warships)) {
    const auto own = Datas<Warships>().GetWarship(int(ship->StdWarshipID));
    const auto row = own->GetStdWarship();
    const std::uint32_t id = ship->StdWarshipID;
    if (const auto back = ReturnsOfLeaps(*own); !back.empty())
      ExpectBack(Format("leaps of {0}", id), back, [=] { SendZOOM_WARSHIP_RESET(id); });
    if (!row->can_break) continue;
    List<CostItem> pieces;
    for (const auto& [item, count] : PiecesOf(*row, 6)) pieces.push_back({item, count});
    ExpectBack(Format("ship {0}", id), pieces, [=] { OnSendToServerBreakWarShip(id); });
    EXPECT_FALSE(Datas<Warships>().GetWarship(int(id)));
    ++broken;
  }
  EXPECT_GT(broken, 10);
}

TEST_F(Remains, TrainingMaps) {
  using namespace PROTO_LABORATORY;
  auto& maps = room.Kept(SM_LABORATORY_LIST).TrainingChart;
  ASSERT_FALSE(maps.empty());
  for (const auto& map : maps) {
    map->Rank = 7;
    map->PropInfo.clear();
    for (const auto& talent : RowsWhere(&StdLaboratoryTianfushu::TrainingChartID, int(map->ChartID)))
      map->PropInfo.push_back(TChartPropInfo{std::uint32_t(talent->ID), 3});
  }
  room.Tell(SM_LABORATORY_LIST);
  int type = 0;
  for (const auto& map : maps) {
    List<CostItem> shown;
    for (const auto& line : Datas<TrainingMaps>().TrainingMapDic[map->ChartID]->GetDeComposeItems(type))
      shown.push_back({line.id, line.value});
    ExpectBack(Format("map {0}, {1}", map->ChartID, type), shown,
               [=, id = map->ChartID] { SendLABORATORY_CHART_BREAK(id, type); });
    type = 1 - type;
  }
}

TEST_F(Remains, Belongings) {
  using namespace PROTO_KEEPSAKE;
  room.Tell(PROTO_SPECIAL_DEVICE::SM_SPECIAL_DEVICE_INFO);
  for (const auto& device : List<Ref<SpecialDevicesData>>(Datas<SpecialDevices>().SpecialDevicesList)) {
    const std::uint32_t id = device->DeviceInfo->deviceUid;
    if (!device->DeviceInfo->warshipId)
      ExpectBack(Format("device {0}", device->DeviceInfo->deviceId), GetSureGains(*device),
                 [=] { SendToServerSpecialDeviceBreak({id}); });
  }
  for (const auto& keepsake : List<Ref<TKeepsake>>(room.Kept(SCM_KEEPSAKE_LIST).KeepsakeList))
    if (!keepsake->WarshipStdID && !keepsake->IsLock)
      ExpectBack(Format("keepsake {0}", keepsake->KeepsakeStdID), RemainsOf({keepsake}).sure,
                 [=] { SendServerKeepsakeDeCompose({ToText(keepsake->KeepsakeID)}); });
  for (const auto& slot : room.Kept(PROTO_SKILL_RUNES::SM_SKILL_RUNES_INFO).SlotInfo) slot->EquipRunesSID = "";
  for (const auto& rune : room.Kept(PROTO_SKILL_RUNES::SM_SKILL_RUNES_INFO).RunesInfo) rune->RunesIsLock = false;
  for (const auto& rune :
       List<Ref<PROTO_SKILL_RUNES::TRunesInfo>>(room.Kept(PROTO_SKILL_RUNES::SM_SKILL_RUNES_INFO).RunesInfo))
    ExpectBack(Format("rune {0}", rune->RunesStdId), GetRuneRemains(*GetMetaData<StdRunes>(int(rune->RunesStdId))),
               [=] { SendSKILL_RUNES_BREAK({ToText(rune->RunesSID)}); });
  room.Tell(PROTO_POKEMON::SM_POKEMON_LIST);
  for (const auto& pet : List<Ref<PROTO_POKEMON::TPokemonData>>(room.Kept(PROTO_POKEMON::SM_POKEMON_LIST).pokemon_list))
    if (!pet->warshipid && !pet->IsLock)
      ExpectBack(Format("pet {0}", pet->pokemon_stdid), GetDecomposeAllItem({pet->pokemon_uid}),
                 [=] { SendToServerPokemonFree({pet->pokemon_uid}); });
}

TEST_F(Remains, StarMaps) {
  using namespace PROTO_STARMAP;
  for (const auto& map : room.Kept(SM_STARMAP_INFO).StarMapData) map->StarMapLv = 5;
  room.Tell(SM_STARMAP_INFO);
  ASSERT_FALSE(room.Kept(SM_STARMAP_INFO).StarMapData.empty());
  for (const auto& map : room.Kept(SM_STARMAP_INFO).StarMapData) {
    List<CostItem> shown;
    for (const Refund& refund : RefundOfStarMap(map->StarMapStdID)) shown.push_back({refund.item, int(refund.count)});
    ExpectBack(Format("star map {0}", map->StarMapStdID), shown,
               [id = map->StarMapStdID] { SendToServerStarMapRESET(id); });
  }
}

TEST_F(Remains, WorksOfThePort) {
  using namespace PROTO_NAVALPORTBUILDING;
  constexpr int kLevel = 10;
  for (const auto& building : room.Kept(SM_NP_BUILDING_INFO).buildings) {
    building->unlockstatus = 1;
    building->buildinglevel = kLevel;
  }
  room.Kept(SM_NP_WORK_INFO).works.clear();
  standin::Happen(standin::EachLogin, room);   // it counts the places
  room.Tell(SM_NP_BUILDING_INFO);
  room.Tell(SM_NP_WORK_INFO);
  int made = 0;
  for (const int building : {1002, 1003}) {
    const Factory& factory = FactoryOf(building);
    for (const Product& product : factory.products()) {
      const std::int64_t before = Owned(product.moneytype);
      const int count = std::max(1, product.MaxCount(kLevel));
      factory.produce(product.id, std::uint32_t(count));
      const auto work =
          Datas<PortWorks>().GetNavalPortProductWork(building, product.id, std::uint32_t(factory.workType));
      if (!work) continue;   // it is a ship that he has
      EXPECT_EQ(Owned(product.moneytype), before - std::int64_t(product.moneynum) * count) << product.id;
      factory.cancel(ToText(work->workid), product.id);
      EXPECT_EQ(Owned(product.moneytype), before) << product.id;
      ++made;
    }
  }
  EXPECT_GT(made, 50);
}
