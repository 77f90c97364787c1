// Draws pets.
#include "crew/pets/gains/PetShopWndUILogic.h"

#include "core/device/path_manager.h"
#include "crew/pets/PetUILogic.h"
#include "data/global/pets/pet_draws.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/player/money.h"
#include "data/global/shops/gift_tabs.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPokemonShop.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"
using namespace PROTO_POKEMON;

// Offers pets in single and tenfold draws and sends the chosen draw to the server. ShowUI asks the
// server for the draw info, and ReloadDatas fills the banner, both offers and the month card link.
// A click on an offer first checks that the price on show still holds. What a draw costs is read
// afresh through NextPetDraw both when showing and when buying, so no price is stored here.
const TemplateOf<PetShopWndUILogic> kTemplate{"PetFrameSub/PetShopWnd"};
const TabOf<PetUILogic> kTab{Type_ShopButton,         "ShopButton",
                             "ID_Pet_ShopButtonName", typeid(PetShopWndUILogic),
                             PetShopHaveCostFreeItem, [] { GetUI<PetUILogic>().StayInShop(); }};

void PetShopWndUILogic::ShowUI(const Any& param) {
  // The answer does not hold up the page: it opens with what is already held, and mChanges redraws
  // it when OnDelegatePokemonLotteryInfo fires.
  SendToServerPokemonLotteryInfo();
  Screen::ShowUI(param);
}
void PetShopWndUILogic::ReloadDatas() {
  // Without this row the banner keeps its last looks; the two offers below do not depend on it.
  if (const auto shop = FindMetaData<StdPokemonShop>(1)) {
    mShopTexture->path = PathManager::GetGUITexturePath(shop->bigpic);
    mPetIcon.SetActive(shop->isshowpokemon > 0);
    mPetIcon->figure = shop->uppokemonpic;
    mActivityDesc->text = shop->uptext;
  }
  mOne->Show(ELotteryWay_only);
  mTen->Show(ELotteryWay_ten);
  const auto one = NextPetDraw(ELotteryWay_only), ten = NextPetDraw(ELotteryWay_ten);
  // At most one of the two buttons is highlighted. A free single draw rules out the ten; otherwise
  // an affordable ten beats an affordable single. If both can be paid and neither is free, only
  // the ten becomes "primary".
  const bool isGift = one && one->IsFree(), isTen = !isGift && ten && ten->CanPay();
  mOne->mBuyButton->normalSprite = !isTen && one && one->CanPay() ? "primary" : "secondary";
  mTen->mBuyButton->normalSprite = isTen ? "primary" : "secondary";
  const auto lapsed = LapsedPetDrawCard();
  mGoToMonthCard.SetActive(lapsed.has_value());
  if (lapsed) mGoToMonthCard.SetText(Localise("ID_PetGoToMonthCardText", *lapsed));
  mNextTimeMustHave->text = SurePetText();
}

void PetShopWndUILogic::Draw::Show(ELotteryWay way) {
  // Kept for the click handler, which gets no argument to tell it which offer was pressed.
  mWay = way;
  mBuyButton.SetText(Localise(way == ELotteryWay_ten ? "ID_PetShopBuyTen" : "ID_PetShopBuyOne"));
  const auto draw = NextPetDraw(way);
  // With no draw to offer the button is disabled, and the rest of the cell stays as last shown.
  mBuyButton->isEnabled = draw.has_value();
  if (!draw) return;
  // Ticket id 0 means that no ticket applies. An empty row leads to the plain price further down.
  const auto ticket = draw->ticket ? FindMetaData<StdItem_Stuff>(draw->ticket) : Row<StdItem_Stuff>();
  // From 10 upwards there is nothing to announce: a discount of 8 shows the label, 10 hides it.
  mDiscount.SetActive(draw->discount < 10);
  mDiscount->text = DiscountText("ID_PetShopDiscount", draw->discount);
  mTicket.SetActive(bool(ticket));
  mIcon.SetActive(!draw->IsFree());
  mIcon->spriteName = GameUtil::GetNewCurrencyIcon(draw->currency);
  if (ticket) {
    // A ticket price of 0 is written with the same text that a free draw gets, not as a number.
    const std::string price = draw->ticketPrice ? ToText(draw->ticketPrice) : Localise("ID_PetShopDiscountPrice2");
    mPrice->text = Localise("ID_PetShopDiscountPrice1", draw->price, price);
    mTicketLabel->text = Localise("ID_PetShopDisItemDesc", ticket->item_name, draw->ticketCount);
  } else {
    mPrice->text = Localise(draw->IsFree() ? "ID_PetShopDiscountPrice2" : "ID_PetShopDiscountPrice", draw->price);
  }
  NameCurrency(*mPrice, draw->IsFree() ? 0 : draw->currency);
  mPrice->color = GameUtil::GetPriceColor(draw->Due(), draw->currency);
  StandsFor(mBuyButton.Object(), draw->IsFree() ? kFreeNow : mPrice->text);
}
void PetShopWndUILogic::Draw::OnClickBuyButton() {
  const auto way = ELotteryWay(mWay);
  // A changed price ends the click with nothing sent, and the callback redraws this offer. It
  // captures way by value, so it does not lean on the locals of this call.
  if (HasPriceChanged(*mPrice, [=, this] { Show(way); })) return;   // a month card may have run out
  // Read again at the click, so that the currency and ticket sent belong to the current draw and
  // not to an earlier Show.
  if (const auto draw = NextPetDraw(way))
    SendToServerPokemonLottery(way, std::uint32_t(draw->currency), std::uint32_t(draw->ticket));
}
void PetShopWndUILogic::OnClickGoToMonthCard() { OpenByName("NewAllWelfareUILogic", GiftPath{GiftKind::MonthCards}); }
