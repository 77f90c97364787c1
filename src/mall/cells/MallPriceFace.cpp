// Coins and items have a picture, money has its sign.
#include "mall/cells/MallPriceFace.h"

#include "data/global/player/money.h"
#include "engine/widgets/controls.h"
#include "handlers/shops/mall.h"
#include "ui/cells/prices.h"

// Fills the face for coins or items and the one for money from the same price, and shows the one
// that fits: an id of 0 means money. Struck leaves an empty text empty, so no bare tags reach a
// label.
static std::string Struck(const std::string& text) { return text.empty() ? "" : Format("[s]{0}[/s]", text); }

void MallPriceFace::Show(const MallPrice& price, int count) {
  const int item = price.GetCoinOrItemID(), amount = price.GetCoinOrItemAmount(false) * count,
            old = price.GetCoinOrItemAmount(true) * count;
  mCoins.SetActive(item != 0);
  mMoney.SetActive(item == 0);
  GameUtil::SetCurrency(&*mCoin, item);
  // Kept once, before the next line first overwrites it; read later, it could be the colour of a
  // price one can't afford.
  if (!mEnough) mEnough = mAmount->color;
  mAmount->color = GameUtil::GetCanAffordPrice(amount, item) ? *mEnough : GameUtil::GetPriceColor(amount, item);
  mAmount->text = GameUtil::SpiltMoney(std::uint32_t(amount));
  NameCurrency(*mAmount, item);
  // An old amount of 100 is struck out beside 80, but not beside 100.
  mOldAmount->text = old > amount ? Struck(GameUtil::SpiltMoney(std::uint32_t(old))) : "";
  mSum->text = MallPriceText(price);
  mOldSum->text = price.IsSetlegalTenderScribePriceFen() ? Struck(price.GetPayMoney(false)) : "";
}
