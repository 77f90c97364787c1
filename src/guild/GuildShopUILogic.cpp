// Finds the shop among all.
#include "guild/GuildShopUILogic.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/shop_panels.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "guild/GuildMainUILogic.h"
#include "messages/PROTO_SHOP.h"

// Puts a shop tab into the guild's screen, offered only while AuditIsOpen() is false, and on
// showing hands the base class the id of the first shop whose status has the guild's panel and the
// plain shop type, or nothing if none matches.
static bool IsThere() { return !AuditIsOpen(); }
const TemplateOf<GuildShopUILogic> kTemplate{"GuildFrameSub/Stuff"};
const TabOf<GuildMainUILogic> kTab{T_Shop_ID, "ShopTab", "ID_Guild_Shop", typeid(GuildShopUILogic),
                                   nullptr,   nullptr,   IsThere};

void GuildShopUILogic::ShowUI(const Any&) {
  for (const auto& [id, shop] : Datas<Shops>().ShopDatas)
    if (shop->statu && shop->statu->UIID == EShopShowPanel_Guild &&
        shop->statu->ShowType == PROTO_SHOP::EShopShowType_Shop)
      return ShopStuffUILogic::ShowUI(int(id));
  ShopStuffUILogic::ShowUI(nullptr);
}
