// Money of all kinds: how it looks, how much the player has, and whether it is enough. Currencies go by their number
// (ECurrencyType; 0 is fuel); where an item may be the price, its id will do too. Icons are names of sprites.
#pragma once
#include <cstdint>
#include <string>

#include "core/text/colours.h"

class Texture;

namespace GameUtil {
std::string GetCurrencyIcon(int currencyType);
std::string GetNewCurrencyIcon(int currencyType);
std::string GetCurrencyIconByMoneytype(int currencyType);
std::string GetCurrencyText(int currencyType);
std::string GetCurrencySymobls(int currencyType);   // inside of texts
std::string GetGuildCurrencyText(int currencyType);
void SetCurrency(Weak<Texture> tex, int currencyType);

int GetCurrencyItemID(int currencyType);
int GetCurrencyNum(int currencyType);   // at least 0
int GetCurrencyOrItemNum(int itemId);
int GetMoneyCount(int currencyType);   // as the server told: debts too
bool GetCanAffordPrice(int itemprice, int moneyType);
bool CheckEngery();   // true: the fuel is not enough for the chosen battle

// Red when the player has less.
Colour4 GetPriceColor(int itemprice, int moneyType);   // else gold
Colour4 GetPriceColorWhiteAndRed(int itemprice, int moneyType);
Colour4 GetLabelColorEnough(int need, int have);         // else gold
Colour4 GetItemPriceColor(int itemid, int priceCount);   // else grey

std::string SpiltMoney(std::int64_t moneyValue);       // 1,2345,6789
std::string FormatNumberString(std::int64_t number);   // 1.2K
}
