// The currencies' looks, balances and prices.
#include "data/global/player/money.h"

#include <cmath>

#include "core/lookups/items.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "data/global/social/companions.h"
#include "data/tables/item_ids.h"
#include "engine/lang/localise.h"
#include "engine/view/controls.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/WARSHIP.h"
#include "tables/StdCurrency.h"
#include "tables/StdItem_Stuff.h"

constexpr int kFuel = 0;   // among the ECurrencyTypes
constexpr Colour4 kLacking = ColourOf(255, 100, 82), kEnough = ColourOf(253, 203, 46), kGrey = ColourOf(200, 200, 200);

namespace {
struct CurrencyLook {
  int item;   // 0: the rules name it
  const char *icon, *newIcon, *moneyIcon, *text;
};
}   // namespace
// The position in this table is the currency's number, so rows can't be moved or removed: an
// unused number keeps a blank row, and a new currency goes to the end. The numbers at the side
// mark every tenth place.
static constexpr CurrencyLook kLooks[] = {
    {ItemId::Fuel, "", "", "", "ID_StdItem_Stuff_2106mingcheng"},
    {908888, "钻石icon", "资产2", "400062", "ID_Diamond"},
    {ItemId::Gold, "钱币icon", "资产3", "400061", "ID_Gold"},
    {ItemId::PaintPoints, "tuicon", "资产5", "400063", "ID_StdItem_Stuff_2103mingcheng"},
    {0, "x积分", "x积分", "400064", "ID_Rank_Intergral"},
    {0, "x积分", "x积分", "400065", ""},
    {0, "徽章icon", "徽章icon", "400066", "ID_Guild_FleetScore"},
    {0, "荣誉代币", "荣誉代币", "400067", "ID_RongYu"},
    {0, "竞技点数小", "竞技点数小", "400068", ""},
    {0, "赞誉代币", "赞誉代币", "400069", ""},
    {0, "星勋章", "星勋章", "400070", "ID_JinXingZhang"},   // 10
    {ItemId::SuperDiamonds, "宝石icon", "资产1", "item_zuanshi", "ID_Gemstone"},
    {0, "建材", "资产6", "", "ID_BuildingMaterial"},
    {0, "亲密", "亲密", "", ""},
    {0, "", "", "", ""},
    {49206, "乱斗积分60", "乱斗积分60", "", ""},
    {0, "", "", "", ""},
    {2123, "", "", "", ""},
    {2124, "", "", "", ""},
    {2129, "xingc_icon", "xingc_icon", "item_xingchenbi", "ID_CurrencyStarsdust"},
    {0, "资产a", "资产a", "item_qihaihuobi01", ""},   // 20
    {2125, "", "", "", ""},
    {2126, "", "", "", ""},
    {0, "", "", "", ""},
    {2141, "", "", "", "ID_StdItem_Stuff_2141mingcheng"},
    {2202, "", "", "", ""},
    {2203, "", "资产26", "", ""},
    {0, "", "资产27", "", ""},
};
// Callers also pass item ids here. Whatever lies outside of 0 to 27 gets the blank look instead of
// a read past the table; it is static because a reference to it is returned.
static const CurrencyLook& LookOf(int type) {
  static constexpr CurrencyLook unknown{0, "", "", "", ""};
  return type >= 0 && type < int(std::size(kLooks)) ? kLooks[type] : unknown;
}

std::string GameUtil::GetCurrencyIcon(int type) { return LookOf(type).icon; }
std::string GameUtil::GetNewCurrencyIcon(int type) { return LookOf(type).newIcon; }
std::string GameUtil::GetCurrencyIconByMoneytype(int type) { return LookOf(type).moneyIcon; }
std::string GameUtil::GetCurrencyText(int type) {
  // The look's own text goes first, otherwise the item's name is used: 15 has no text and is
  // called what item 49206 is called. Without such an item the name is empty.
  if (*LookOf(type).text) return Localise(LookOf(type).text);
  const auto item = FindMetaData<StdItem_Stuff>(GetCurrencyItemID(type));
  return item ? ToText(item->item_name) : "";
}
std::string GameUtil::GetCurrencySymobls(int type) {
  return type == WARSHIP::ECurrencyType_Diamond        ? "[goldicon]"
         : type == WARSHIP::ECurrencyType_Gold         ? "[selvericon]"
         : type == WARSHIP::ECurrencyType_SuperDiamond ? "[diamond]"
                                                       : "";
}
// Takes item ids, while its neighbours compare with currency numbers.
std::string GameUtil::GetGuildCurrencyText(int type) {
  return type == ItemId::Gold       ? Localise("ID_Fleet_SilverCoin")
         : type == ItemId::Diamonds ? Localise("ID_Fleet_Gold_Coin")
                                    : "";
}
void GameUtil::SetCurrency(Weak<Texture> texture, int type) {
  const auto item = GetMetaData<StdItem_Stuff>(GetCurrencyItemID(type));
  // If the texture is gone or the rules lack the item, nothing is assigned and the picture stays
  // as it was.
  if (texture && item) texture->path = GetItemTexture2DPath(item);
}

int GameUtil::GetCurrencyItemID(int type) {
  // Three sources in turn: the look table, then the rules, then the number itself. So 2 gives
  // ItemId::Gold at once, 4 is looked up in StdCurrency, and an item id that neither of them knows
  // comes back unchanged, which lets callers pass items and currencies alike.
  if (const int item = LookOf(type).item) return item;
  const auto row = FindMetaData<StdCurrency>(type);
  return row && row->ItemStdID ? row->ItemStdID : type;
}

// Amounts are 64 bits wide, the callers want an int. Clamping keeps 3,000,000,000 at
// 2,147,483,647, where a plain cast would make it negative and the player seem poor.
static int AsInt(std::int64_t amount) {
  using Limits = std::numeric_limits<int>;
  return int(std::clamp<std::int64_t>(amount, Limits::min(), Limits::max()));
}
static int HeldOf(int item) { return AsInt(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(item))); }
int GameUtil::GetCurrencyNum(int type) {
  const auto& amounts = Datas<Currencies>();
  // A number that isn't among the currencies is taken for an item's id and counted in the storage.
  // GetMoneyCount answers 0 there.
  return amounts.CurrencyDic.Contains(type) ? amounts.GetCurrencyNum(type) : HeldOf(type);
}
int GameUtil::GetCurrencyOrItemNum(int id) {
  const auto item = FindMetaData<StdItem_Stuff>(GetCurrencyItemID(id));
  // With no item behind it the number can still be a currency that the server has told of.
  if (!item) return GetCurrencyNum(id);
  // Fuel is caught by its item's id before the type is looked at, and counted under its currency
  // number.
  if (item->id == ItemId::Fuel) return GetCurrencyNum(kFuel);
  // The item of a currency is not counted in the storage: its first parameter names the currency
  // whose balance holds.
  if (item->item_type == EItemType_Currency) return GetCurrencyNum(item->item_to_xxx_param1);
  return HeldOf(id);
}
int GameUtil::GetMoneyCount(int type) {
  // Intimacy is read from the current partner instead of the balances; without a partner it is 0.
  if (type == WARSHIP::ECurrencyType_Intimacy) {
    const auto partner = Datas<Companions>().GetPartnerData();
    return partner ? int(partner->Companion->unIntimacy) : 0;
  }
  const std::int64_t* amount = Datas<Currencies>().CurrencyDic.TryGet(type);
  return amount ? AsInt(*amount) : 0;
}
bool GameUtil::CheckEngery() {
  // Until the stamina info has come the fuel counts as lacking. Having exactly what the battle
  // takes is enough: 10 against 10 gives false.
  return !Datas<Player>().PlayerStaminaInfo || GetCurrencyNum(kFuel) < Datas<Currencies>().EngeryConsume;
}
// Exactly the price is enough. Both price colours below ask here, so they turn red at the same
// amount.
bool GameUtil::GetCanAffordPrice(int price, int money) { return GetCurrencyOrItemNum(money) >= price; }

Colour4 GameUtil::GetPriceColor(int price, int money) { return GetCanAffordPrice(price, money) ? kEnough : kLacking; }
Colour4 GameUtil::GetPriceColorWhiteAndRed(int price, int money) {
  return GetCanAffordPrice(price, money) ? Colour4() : kLacking;
}
Colour4 GameUtil::GetLabelColorEnough(int need, int have) { return have < need ? kLacking : kEnough; }
// Counts the storage only: a currency's number is not turned into its balance here, as
// GetCanAffordPrice does.
Colour4 GameUtil::GetItemPriceColor(int item, int count) { return HeldOf(item) < count ? kLacking : kGrey; }

std::string GameUtil::SpiltMoney(std::int64_t amount) { return view::GroupedNumber(amount); }

std::string GameUtil::FormatNumberString(std::int64_t number) {
  static constexpr const char* keys[] = {"ID_UtilityK_1", "ID_UtilityM_1", "ID_UtilityG_1", "ID_UtilityT_1",
                                         "ID_UtilityP_1"};
  // Negative numbers end here too and are written in full.
  if (number < 1000) return ToText(number);
  std::int64_t unit = 1000;
  for (const char* key : keys) {
    // Passes the whole units and one decimal, cut and not rounded. 1,234,567 is too much for the
    // first key (1234 thousands); with the second it gives 1, and 234,567 / 100,000 = 2. Likewise
    // 1,999 gives 1 and 9.
    if (number / unit < 1000) return Localise(key, number / unit, number % unit / (unit / 10));
    // After the last key this reaches 10^18, which still fits into 64 bits; one more key would
    // overflow it.
    unit *= 1000;
  }
  return "";
}
