// The guild's shop: its goods are paid with what donations bring.
#pragma once
#include "shop/goods/ShopStuffUILogic.h"

class GuildShopUILogic : public ShopStuffUILogic {
 public:
  void ShowUI(const Any& param) override;
  void OnClose() override { UIBase::OnClose(); }   // it is a tab
};
