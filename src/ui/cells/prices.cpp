// Colours a price.
#include "ui/cells/prices.h"

#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"

void ShowPrice(const Cost& cost, Label& amount, Sprite& icon) {
  icon.spriteName = GameUtil::GetCurrencyIcon(cost.currency);
  amount.text = cost ? GameUtil::SpiltMoney(std::uint32_t(cost.money)) : Localise("ID_Data_Error");
  amount.color = GameUtil::GetPriceColorWhiteAndRed(cost.money, cost.currency);
}
