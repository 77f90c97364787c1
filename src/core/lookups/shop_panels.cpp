// Tells shops by their screens.
#include "core/lookups/shop_panels.h"

#include "ui/framework/ui_base.h"

// Finds the shop panel by the screen's UI id; within "ShopUILogic", the shared ShopShowDataType
// decides between two panels.
int GameUtil::GetShopShowPanelID(Weak<UIBase> screen) {
  const std::string name = screen ? screen->GetUIID() : "";
  if (name == "GuildMainUILogic") return EShopShowPanel_Guild;
  if (name != "ShopUILogic") return -1;
  return ShopShowDataType == EShowPanel_Shop ? EShopShowPanel_Shop : EShopShowPanel_Sports;
}
