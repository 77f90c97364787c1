// Asks the server for a paint; it decides whether the player can pay.
#include "ships/paints/ShipPaintingBuyUI.h"

#include "core/doors/dialogs.h"
#include "core/switches.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "handlers/ships/skins.h"
#include "messages/PROTO_SKIN.h"
#include "ships/paints/ShipPaintingUILogic.h"
#include "tables/StdPainting.h"
#include "ui/cells/prices.h"

// Sells a paint for one of three terms, each with its own currency, count and gift rule in the
// paint's row. PriceOf picks the columns for a term, and whatever shows, offers, gives or buys
// goes through it, so that the price shown and the price sent agree. The pop-up shows a BuyItem
// for each term on offer. Its buttons either send the purchase, after a question in one case, or
// pass paint and term on to the workshop to choose a friend.
PaintPrice PriceOf(const StdPainting& paint, PaintTime time) {
  if (time == Paint_Time_7Day) return {paint.buymode_moneytype_1, paint.money_num_1, paint.giveneedvip1, paint.give_1};
  if (time == Paint_Time_30Day) return {paint.buymode_moneytype_2, paint.money_num_2, paint.giveneedvip2, paint.give_2};
  return {paint.buymode_moneytype_3, paint.money_num_3, paint.giveneedvip3, paint.give_3};
}
bool BuyItem::CanGive(const StdPainting& paint, PaintTime time) {
  const PaintPrice price = PriceOf(paint, time);
  return price.money > 0 && price.isGift && Datas<Player>().PlayerVIPLevel >= price.vip && !gSwitches.IsReView;
}
bool BuyItem::IsOffered(const StdPainting& paint, PaintTime time) { return PriceOf(paint, time).money > 0; }

void BuyItem::Init(const StdPainting& paint, PaintTime time, bool hideGive) {
  mPaint = paint.id;
  mPaintTime = time;
  const PaintPrice price = PriceOf(paint, time);
  const int days = DaysOf(paint, time);
  // Zero days or fewer stand for a paint without an end.
  mDayLabel->text = days > 0 ? Localise("ID_Timer_OnlyDay", days) : Localise("ID_Skins_Permanent");
  mConsumeIcon->spriteName = GameUtil::GetCurrencyIcon(price.money);
  mConsumeCount->text = ToText(price.count);
  NameCurrency(*mConsumeCount, price.money);
  mConsumeCount->color = GameUtil::GetPriceColor(price.count, price.money);
  const auto skin = Datas<Skins>().GetSkinItemByID(std::uint32_t(paint.id));
  // An over_time of 0 on an owned paint means that it doesn't run out. One owned for a limited
  // time can still be bought.
  const bool isForEver = skin && skin->over_time == 0;
  mOwnLabel.Set(&Label::text, isForEver ? Localise("ID_Shop_Have") : "");
  mBuyButton.SetActive(!isForEver);
  mGiveFriendButton.SetActive(!hideGive && CanGive(paint, time));
}

void BuyItem::OnClickBuyButton() {
  const auto paint = GetMetaData<StdPainting>(mPaint);
  if (!paint) return;
  // Everything is captured by value, because the dialog may call this after the cell has been
  // filled with something else.
  const auto buy = [id = mPaint, time = mPaintTime, price = PriceOf(*paint, mPaintTime)] {
    SendToServerBuySkin(std::uint32_t(id), std::uint32_t(time), std::uint32_t(price.money), std::uint32_t(price.count));
  };
  // Only a cosplay paint whose ship the player lacks needs the question. The rest are bought at
  // once.
  if (paint->type != Paint_Cosplay || Datas<Warships>().GetWarship(paint->extra_shipid)) return buy();
  ShowDialog(DialogData(Localise("ID_ShipCosplayNotShipBuyDesc"), Localise("ID_OK"), buy, Localise("ID_Cancel")));
}
void BuyItem::OnClickGiveFirendButton() { Owner<ShipPaintingUILogic>().ChooseFriend({mPaint, mPaintTime}); }

void ShipPaintingBuyUI::OnOpen(const Any& param) {
  // Without an id in the parameter, the paint of the last opening stays.
  if (const int* paint = param.TryGet<int>()) mPaint = *paint;
}
void ShipPaintingBuyUI::ReloadDatas() {
  const auto paint = FindMetaData<StdPainting>(mPaint);
  for (const PaintTime time : {Paint_Time_7Day, Paint_Time_30Day, Paint_Time_AllDay}) {
    const bool isOffered = paint && BuyItem::IsOffered(*paint, time);
    // The term is the index of its slot, so the three PaintTime values must stay within 0 to 2.
    mBuyItem[time].SetActive(isOffered);
    // Giving needs the workshop as owner to choose a friend, so the button is hidden where there
    // is none.
    if (isOffered) mBuyItem[time]->Init(*paint, time, !FindOwner<ShipPaintingUILogic>());
  }
  // Closes the gaps left by terms that aren't offered.
  mGrid->Reposition();
}
