// Puts prices into words and pictures.
#include "events/supply_office/MilitarySuppliesLotteryBuyButton.h"

#include "core/lookups/items.h"
#include "core/text/colours.h"
#include "data/global/activities/draw_price.h"
#include "data/global/player/money.h"
#include "data/global/shops/quote.h"
#include "engine/lang/localise.h"
#include "events/supply_office/SupplyPage.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/CellLotteryDrawBtn.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"

// Draws the button of a draw from a DrawPrice or from a shop's Quote, and checks the offer again
// when it is touched. Each Show notes the offer first and then fills price, voucher and rebate
// through shared helpers. The noted text stays in mRead; OnClick hands it to HasPriceChanged and
// draws only if the answer is no. Whoever uses the button has to set onDraw before it can be
// touched.
void MilitarySuppliesLotteryBuyButton::NoteOffer(const std::string& caption, const std::string& price, bool isFree) {
  mRead = Format("{0}: {1}", caption, price);
  StandsFor(*mRoot, isFree ? kFreeNow : mRead);   // a rebate or a voucher may run out
}
void MilitarySuppliesLotteryBuyButton::OnClick() {
  // The copy keeps the callable alive even if onDraw is replaced in the meantime.
  const auto draw = onDraw;   // the page may be drawn anew
  if (!HasPriceChanged(mRead, [this] { Owner<SupplyPage>().ReloadDatas(); })) draw();
}

void MilitarySuppliesLotteryBuyButton::ShowAmount(int item, const std::string& amount, bool isEnough) {
  mPriceIcon.SetActive(item != 0);
  // The second price is switched off here for every offer, so ShowSecondPart has to be called
  // after this method.
  mSecondIcon.SetActive(false);
  mSecondPrice.SetActive(false);
  if (item) mPriceIcon->path = GameUtil::GetItemIcon(item);
  mPrice->text = !item ? Localise("ID_Shop_free") : isEnough ? amount : Marked(false, amount);
  NameCurrency(*mPrice, item);
}
static std::string AmountOf(const DrawPrice::Part& part) {
  const std::string amount = ReducedText(part.before, part.count);
  return DrawPrice::Held(part) >= part.count ? amount : Marked(false, amount);
}
void MilitarySuppliesLotteryBuyButton::ShowSecondPart(const DrawPrice& price) {
  // May return without hiding anything, since ShowAmount has just done so.
  if (!price.IsMixed()) return;
  mSecondIcon.SetActive(true);
  mSecondPrice.SetActive(true);
  mSecondIcon->path = GameUtil::GetItemIcon(price.parts[1].itemId);
  mSecondPrice->text = AmountOf(price.parts[1]);
  NameCurrency(*mSecondPrice, price.parts[1].itemId);
}
void MilitarySuppliesLotteryBuyButton::ShowVoucher(int item, int held) {
  mVoucherIcon.SetActive(item != 0);
  mVouchers.SetActive(item != 0);
  if (!item) return;
  mVoucherIcon->path = GameUtil::GetItemIcon(item);
  mVouchers->text = VoucherText(item, held);
}
void MilitarySuppliesLotteryBuyButton::ShowRebate(float tenths) {
  // At 8 tenths the tag shows, and its text gets 8 and 20, the percentage taken off; at 10 it is
  // hidden.
  mRebateTag.SetActive(tenths < 10);
  mRebate->text = Localise("ID_PetShopDiscount", tenths, 100 - 10 * tenths);
}

void MilitarySuppliesLotteryBuyButton::Show(const std::string& caption, const DrawPrice& price) {
  NoteOffer(caption, CostInWords(price), price.IsFree());
  mCaption->text = caption;
  // AmountOf has already marked an amount that he can't pay, so ShowAmount is told that it is
  // enough and doesn't mark it twice.
  if (price.IsFree())
    ShowAmount(0, "", true);
  else
    ShowAmount(price.parts[0].itemId, AmountOf(price.parts[0]), true);
  ShowSecondPart(price);
  ShowVoucher(int(price.voucher), GameUtil::GetCurrencyOrItemNum(int(price.voucher)));
  ShowRebate(price.tenths);
}
void MilitarySuppliesLotteryBuyButton::Show(const std::string& caption, const Quote& quote, int tenths) {
  NoteOffer(caption, Format("{0} {1}", quote.currency, quote.price), quote.price == 0);
  mCaption->text = caption;
  const std::uint32_t before = quote.WithoutVoucher().price;
  // If a voucher lowers 100 to 80, the old price is struck out: "[s]100[/s] 80".
  const std::string amount = quote.price < before ? Format("[s]{0}[/s] {1}", before, quote.price) : ToText(quote.price);
  // A price of 0 passes item 0, for which ShowAmount writes that it is free and ignores the
  // amount.
  ShowAmount(quote.price ? GameUtil::GetCurrencyItemID(quote.currency) : 0, amount,
             GameUtil::GetCurrencyNum(quote.currency) >= int(quote.price));
  ShowVoucher(quote.voucher ? quote.voucher->id : 0, int(quote.ofThisKind));
  // What costs nothing gets 10 tenths, so no rebate is shown beside it.
  ShowRebate(quote.price ? tenths : 10);
}
