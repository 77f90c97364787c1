// Checks what a draw costs before it begins.
#include "ui/cells/CellLotteryDrawBtn.h"

#include "core/doors/dialogs.h"
#include "core/doors/shops.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "data/global/activities/draw_price.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "ui/cells/prices.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/touch.h"
using namespace PROTO_LOTTERY_CORE;

// Prices a draw, shows that on the button and checks it again on a click. ReloadData stores the
// lottery and the kind of draw that Price reads, so it must come before anything that asks the
// price. A click passes the limit of draws, then the comparison with the words kept in mRead, then
// Buy, which prices afresh. If he can't pay, OfferMoreDraws tries an exchange for each missing
// part until one is taken up; failing that it refuses with a toast, or with a dialog if there is
// somewhere to jump to.
void OfferMoreDraws(const StdLotteryCore& lottery, const DrawPrice& price, Callback draw) {
  for (const auto& part : price.parts)
    if (const int missing = part.count - DrawPrice::Held(part); missing > 0)
      if (OfferExchange(lottery.LotteryActivity, part.itemId, missing, draw)) return;
  const std::string jump = ToText(lottery.LotteryJump);
  if (jump.empty()) return ShowToast(Localise(lottery.unEnoughNotice), Refusal);
  ShowDialog(DialogData(
      Localise(lottery.unEnoughNotice), Localise("ID_OK"), [jump] { QuickUI::ShowQuickUI(jump); },
      Localise("ID_Cancel")));
}

// With 200 before and 160 now this gives "[s]200[/s] 160"; an equal or higher price gives the new
// number alone.
std::string ReducedText(int before, int now) {
  return now < before ? Format("[s]{0}[/s] {1}", before, now) : ToText(now);
}
std::string CostInWords(const DrawPrice& price) {
  List<std::string> parts;
  for (const auto& part : price.parts) {
    const auto item = FindMetaData<StdItem_Stuff>(part.itemId);
    parts.push_back(Format("{0} {1}", part.count,
                           part.currency ? GameUtil::GetCurrencyText(part.currency)
                           : item        ? ToText(item->item_name)
                                         : ""));
  }
  // A voucher of 0 means none: the empty row then skips the line, as an unknown item does.
  if (const auto voucher = price.voucher ? FindMetaData<StdItem_Stuff>(int(price.voucher)) : Row<StdItem_Stuff>())
    parts.push_back(ToText(voucher->item_name));
  std::string text;
  for (const std::string& part : parts) text += (text.empty() ? "" : " + ") + part;
  return text;
}
std::string VoucherText(int item, int held) {
  const auto row = FindMetaData<StdItem_Stuff>(item);
  const int tenths = row ? row->item_to_xxx_param1 : 0;   // that it leaves to pay
  // Zero, which an unknown item gives too, picks the wording that tells only how many are held.
  return tenths ? Localise("ID_LotteryShop_zuozhanshi005", tenths, held, GameUtil::GetItemName(item))
                : Localise("ID_LotteryShop_zuozhanshi004", held);
}

void CellLotteryDrawBtn::ReloadData(const Row<StdLotteryCore>& lottery, bool isSingle, Draw draw, bool isWorking) {
  mLottery = lottery;
  mIsSingle = isSingle;
  mClickAct = std::move(draw);
  mDraw->isEnabled = isWorking && FindMetaData<StdLotteryCoreConsume>(Consume());         // without one it has no price
  // "secondary" goes to a single draw only if the lottery has a price for the other kind as well;
  // a lone button stays "primary".
  mDraw->normalSprite = isSingle && lottery->LotteryStyleID2 ? "secondary" : "primary";   // one of them is golden
  // The empty caption is chosen by mIsSingle, so that is set first. A screen with a caption of its
  // own sets it after ReloadData, which would overwrite it.
  SetBtnText("");
  RefleshUI();
}
void CellLotteryDrawBtn::SetBtnText(const std::string& caption) {
  const char* own = mIsSingle ? "ID_CommanderEquipLottery_4" : "ID_CommanderEquipLottery_8";
  mDraw.SetText(caption.empty() ? Localise(own) : caption);
}
int CellLotteryDrawBtn::Consume() const { return mIsSingle ? mLottery->LotteryStyleID1 : mLottery->LotteryStyleID2; }
DrawPrice CellLotteryDrawBtn::Price() const {
  return DrawPrice(*mLottery, GetMetaData<StdLotteryCoreConsume>(Consume()),
                   mIsSingle ? ELotteryWay_sigle : ELotteryWay_ten, DrawRule::Plain);
}
void CellLotteryDrawBtn::RefleshUI() {
  const DrawPrice price = Price();
  // Reads isEnabled, so ReloadData settles that before it refreshes.
  mFree.SetActive(price.IsFree() && mDraw->isEnabled);
  mCost.Fill(price.parts.size(), [&](Part& cell, int i) {
    const auto& part = price.parts[i];
    cell.mIcon->path = GameUtil::GetItemIcon(part.itemId);
    cell.mCount->text = ReducedText(part.before, part.count);
    NameCurrency(*cell.mCount, part.itemId);
  });
  // Kept for ClickDraw, which compares the price the player has read with the one that holds by
  // then.
  mRead = CostInWords(price);
  StandsFor(mDraw.Object(), price.IsFree() ? kFreeNow : mRead);
  mDiscount.SetActive(price.voucher && !price.IsFree());
  mDiscount.Set(&Label::text, DiscountText("ID_PetShopDiscount", price.voucherTenths));
}
void CellLotteryDrawBtn::ClickDraw() {
  if (LotteryCoreIsMaxCount(Datas<LotteryCore>().GetLotteryInfo(std::uint32_t(mLottery->Id)), mLottery))
    return ShowToast(Localise("ID_LotteryCore_MaxCountLimit"), Refusal);
  // Buy runs only if the price still stands. The refresh handed over renews mRead, so that the
  // next click is measured against the new price.
  if (!HasPriceChanged(mRead, [this] { RefleshUI(); })) Buy();   // a ticket or a coupon may have gone
}
void CellLotteryDrawBtn::Buy() {
  const DrawPrice price = Price();
  // Buy is also what goes on after an exchange, so it prices and checks from the start: if he is
  // still short he comes back here and nothing is drawn.
  if (!price.CanPay()) return OfferMoreDraws(*mLottery, price, {this, &CellLotteryDrawBtn::Buy});
  if (mClickAct) mClickAct(mIsSingle, price.voucher);
}
