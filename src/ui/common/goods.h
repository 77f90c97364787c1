// How goods and prices look: frames by quality, icons, stars, currencies. Frames, stars and marks are names of sprites,
// icons are paths of textures.
#pragma once
#include <cstdint>
#include <string>

#include "engine/lang/ref.h"

struct Colour4;
struct StdItem_Stuff;

enum EItemType {                                        // item_type of StdItem_Stuff, as far as it matters here
  EItemType_Currency = 1,
  EItemType_Member = 5,
  EItemType_Pokemon = 39,
  EItemType_MemberEquip = 73,
};

namespace GameUtil {
std::string GetGoodsQuality(int Quality, bool isGoodsBorder);         // false: the ground inside the frame
std::string GetUIWeaponStage(int Stage);
std::string GetItemTexture2DPath(const StdItem_Stuff& stuff, bool IsTips = false);
bool ItemIsExpMember(const StdItem_Stuff& item);                      // a crew member who only gives experience

std::string GetCurrencyIcon(std::uint32_t currencyType);
std::string GetCurrencyText(std::uint32_t currencyType);
Colour4 GetPriceColor(int itemprice, int moneyType);                  // red when the player has less
std::string SpiltMoney(std::uint32_t MoneyValue);                     // 1,2345,6789
}

namespace PlayerShipHelper {
std::string GetShipStar(int Level);                                   // a small strip of 1 to 7 stars
std::string GetHugeStar(int level);
}
