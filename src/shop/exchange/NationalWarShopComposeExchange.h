// Goods of the nations' war, for medals and materials.
#pragma once
#include "handlers/items/items.h"
#include "handlers/worldmap/war_shop.h"
#include "shop/exchange/ComposeExchangeUILogic.h"

// Plugs the war shop into ComposeExchangeUILogic by answering for its rows and sending the
// purchase, and reloads when news of the shop or the storage comes in while the page is shown.
class NationalWarShopComposeExchange : public ComposeExchangeUILogic {
 private:
  ShopStruct ShopData(int row) const override;
  List<ItemStruct> Costs(int row) const override;
  int Bought(int row) const override;
  void SendShopBuy(std::uint32_t row, std::uint32_t count) override { SendSLGWarShopBuy(row, count); }
  WhileShown mChanges{this, &NationalWarShopComposeExchange::ReloadDatas, OnReceiveSLGWarShopInfo,
                      OnReceiveStorageUpdate};
};
