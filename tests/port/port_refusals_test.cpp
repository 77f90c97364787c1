// What the server refuses is told, and leaves everything as it was.
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "handlers/port/academy.h"
#include "handlers/port/factories.h"
#include "handlers/port/ocean_centre.h"
#include "handlers/port/port_skins.h"
#include "handlers/port/port_tasks.h"
#include "handlers/port/ship_casting.h"
#include "tests/fixtures/home_port.h"

namespace {
struct Request {
  const char* what;
  void (*ask)();
};
}

TEST_F(HomePort, WhatIsRefusedIsToldAndChangesNothing) {
  // The functions are plain pointers, so a lambda here can't capture anything; its values go
  // straight into the call.
  static const Request requests[] = {
      {"a level without material", [] { SendToServerNavalPortBuildingLevelUp(BING_GONG_CHANG); }},
      {"science without material", [] { SendToServerNavalPortScienceLevelUp(BING_GONG_CHANG); }},
      {"an order without gold", [] { SendToServerArsenalProduce(1201073, 10); }},
      {"what nobody makes", [] { SendToServerShipyardProduce(999, 1); }},
      {"goods that aren't ready", [] { SendToServerArsenalGetItem("none", 1201073); }},
      {"a weapon of six stars", [] { SendToServerMake6StarWeapon(1, 77); }},
      {"a ship of six stars", [] { SendToServerSixShipUpgrade(1, 11001); }},
      {"a voyage without ships", [] { SendToServerOceanCentrePruduce(101, {}, {}); }},
      {"a decoration without diamonds", [] { SendToServerNavalPortSkinBuy(10011, 1); }},
      {"a training of nobody", [] { SendToServerAcademyTrain("nobody"); }},
      {"hurrying without pieces", [] { SendToServerNavalPortRoleItemAccelerate("none", int(kHalfHour), 3); }},
      {"a reward that isn't due", [] { SendToGetBuildingTaskReward("none"); }},
      {"a great ship out of nothing", [] { SendToServerCastShipSelfShipOpen(1); }},
      {"a launch without a ship", [] { SendToServerCastShipSelfShipDownWater(1, 900); }},
  };
  // The server's records are changed first and then sent, so that both sides agree on how little
  // he has.
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold = 0;
  room.Kept(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO).Currencys[0]->CurrencyNum = 5;
  room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items.clear();
  room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
  room.Send(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO, room.Kept(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO));
  room.Send(PROTO_ITEM::SM_ITEM_PACK, room.Kept(PROTO_ITEM::SM_ITEM_PACK));
  // Put into one text so that a failure prints what has changed. Items and works are counted,
  // without saying which they are.
  const auto state = [] {
    std::string all = Format("{0} items, {1} works", Datas<Storage>().GetStorageItemCount(),
                             Datas<PortWorks>().GetNavalPortBuildProducingQueue().size());
    for (const int currency :
         {WARSHIP::ECurrencyType_Gold, WARSHIP::ECurrencyType_Diamond, WARSHIP::ECurrencyType_Building})
      all += Format(", {0}", GameUtil::GetCurrencyNum(currency));
    return all;
  };
  const std::string before = state();
  for (const Request& request : requests) {
    // Toasts pile up over the loop, so the count is taken anew before each request; otherwise an
    // earlier toast would pass for this answer.
    const std::size_t told = Toasts().size();
    request.ask();
    Pass(0.2f);
    EXPECT_GT(Toasts().size(), told) << request.what;
    EXPECT_EQ(state(), before) << request.what;
  }
}
