/*
 * Fills two pairs of icon and number with a skin's price for the given days, and says whether the
 * skin lasts.
 */
#include "port/looks/SkinPrice.h"

#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "tables/StdNPSkinBuild.h"

void SkinPrice::Show(const StdNPSkinBuild& skin, int days) {
  // A price of 150 a day for 4 days becomes 600.
  const std::pair<int, int> costs[] = {{skin.moneytype1, skin.moneynum1 * days},
                                       {skin.moneytype2, skin.moneynum2 * days}};
  for (int i = 0; i < 2; ++i) {
    const auto& [currency, amount] = costs[i];
    // A pair needs both a currency and an amount, so a skin sold for one currency leaves the other
    // pair hidden.
    mIcons[i].SetActive(currency && amount);
    mNumbers[i].SetActive(currency && amount);
    GameUtil::SetCurrency(&*mIcons[i], currency);
    mNumbers[i]->text = ToText(amount);
    mNumbers[i]->color = GameUtil::GetPriceColor(amount, currency);
  }
  mTime->text = Localise(skin.time ? "ID_NavalPort_Skin_TimeLimit" : "ID_NavalPort_Skin_TimeForever");
}
