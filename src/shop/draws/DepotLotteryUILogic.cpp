// Both read the rules; the draw and its price come from the armoury's own shop.
#include "shop/draws/DepotLotteryUILogic.h"

#include "core/lookups/global_variables.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/property_texts.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_SHOP.h"
#include "messages/WARSHIP.h"
#include "shop/draws/ShopDraw.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSupplycenterpicture.h"
#include "ui/cells/prices.h"
#include "ui/cells/prizes.h"
#include "ui/common/rewards.h"
#include "ui/framework/touch.h"
using namespace PROTO_SHOP;
using namespace WARSHIP;

// Serves two screens. The armoury asks for its shop, and each refresh redraws the words, the
// prizes and the single draw with its price; buying sends a request, and the prizes come back
// later as a message that is shown in toasts. The other screen sells nothing: it makes a page for
// each row of StdSupplycenterpicture and lets them flip.
const TemplateOf<DepotLotteryUILogic> kTemplate{"DepotLotteryFrame"};
const TemplateOf<DepotLotteryNewUILogic> kNewTemplate{"DepotLotteryNewFrame"};

void DepotLotteryUILogic::ShowUI(const Any& Param) {
  Screen::ShowUI(Param);
  mMoney->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
  SendToServerShopGetItemList(kArmoury);
}

ShopDraw ArmouryDraw() {   // the last that is for one
  const auto shop = Datas<Shops>().GetShopData(kArmoury);
  // Stays a default draw while the shop isn't loaded or has no single draw. ReloadDatas tests
  // Goods() for this before it shows the button.
  ShopDraw found;
  if (shop && shop->itemList)
    for (const auto& item : shop->itemList->items)
      for (const auto& goods : item->ShopGoods)
        if (const ShopDraw draw{kArmoury, item->ShopItemID, goods->ItemStdID, Sale::Fixed};
            draw.GetKind() == ShopDraw::One)
          found = draw;
  return found;
}

static List<CostItem> Prizes() {   // those in the spotlight first
  List<CostItem> prizes;
  const List<std::string> first = Split(GameUtil::GetStdGlobalVariablesString(Variable::FirstArmouryPrizes), "|");
  // An id that parses to 0 is skipped, which covers empty parts of the list.
  for (const std::string& id : Split(GameUtil::GetStdGlobalVariablesString(Variable::ArmouryPrizes), "|"))
    if (const int item = ParseOrZero(id)) prizes.push_back({item, 1});
  // Stable, so both groups keep the order of the rules: prizes 5|7|9 with 9 in the spotlight
  // become 9, 5, 7.
  std::ranges::stable_partition(prizes, [&](auto& prize) { return first.Contains(ToText(prize.itemId)); });
  return prizes;
}
List<std::string> ArmouryWords() {
  const auto shop = Datas<Shops>().GetShopData(kArmoury);
  // Without a shop or its status an empty string is split, and callers still read the first word.
  return Split(shop && shop->statu ? Localise(ToText(shop->statu->ShopName)) : "", "|");
}
void DepotLotteryUILogic::ReloadDatas() {
  const auto shop = Datas<Shops>().GetShopData(kArmoury);
  // Closes just when the list has arrived and is empty; while it is still on its way, the screen
  // stays open and shows what it can.
  if (shop && shop->itemList && shop->itemList->items.empty()) return Close();
  const List<std::string> words = ArmouryWords();
  mTitle->text = words[0];
  // The text carries a line break as a backslash and an n, which become a real one here.
  mAbout->text = words.size() > 1 ? Replace(std::string(Trim(words[1])), "\\n", "\n") : "";
  ShowPrizes(mItemGrid, Prizes());
  const ShopDraw draw = ArmouryDraw();
  const auto goods = draw.Goods();
  // Hides the button if there is no draw to buy; the rest needs the goods and is left out.
  mOneBtn.SetActive(bool(goods));
  if (!goods) return;
  const std::int64_t left = PurchasesLeft(*goods);
  // The renewal note belongs to the limited case, so goods without a limit show neither number nor
  // note.
  mOneTotalNumber->text =
      left == kNoLimit ? "" : Localise("ID_Shop_BuyNumber", Format("[00ff00]{0}[-]", left)) + RenewalNote(*goods);
  mOneDesc->text = GameUtil::GetItemDesc(GetMetaData<StdItem_Stuff>(int(draw.goods)));
  const Quote quote = draw.QuoteNow();
  // Must come before the next line, which reads back the price and icon just set.
  ShowReducedPrice(quote, *mOnePrice, *mMoneyIcon);
  const std::string read = Format("{0} {1} {2}", draw.goods, mOnePrice->text, mMoneyIcon->spriteName);
  // A draw that costs nothing now stands for kFreeNow instead of its own price.
  StandsFor(mOneBtn.Object(), quote.price ? read : kFreeNow);
}

void DepotLotteryUILogic::OnClickOneButton() {
  constexpr int kDrawn = 8;   // of StdUiSound
  UISoundPlayer::PlayUISound(kDrawn);
  // Finds the draw and quotes it again at the touch, so the request doesn't rest on a quote from
  // the last redraw.
  SendToServerShopBuy(ArmouryDraw().QuoteNow().Request());
}
void DepotLotteryUILogic::OnReceiveDepotLotteryReward(const TSM_SHOP_LOTTERY& result) {
  List<ToastData> toasts;
  for (const auto& prize : result.lottery)
    if (GetMetaData<StdItem_Stuff>(int(prize->item_id)))
      toasts.push_back(
          {.mItemToastData = ItemToastData{.itemId = int(prize->item_id), .mNumber = int(prize->item_count)}});
  ShowItemToast(toasts);
}

void DepotLotteryNewUILogic::OnOpen(const Any&) {
  // Flipping is started here and not in ReloadDatas, so renewing the pages doesn't start it again.
  mCircle->Refersh(true);
  mCircle->StartFlip();
}
void DepotLotteryNewUILogic::ShowUI(const Any& Param) {
  Screen::ShowUI(Param);
  mMoney->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold, 0});   // 0: fuel
}
void DepotLotteryNewUILogic::ReloadDatas() {
  const auto pictures = EveryRow<StdSupplycenterpicture>();
  // Fills one page for each row before the circle is refreshed.
  mAdverts.Fill(pictures.size(), [&](AdItem& advert, int i) { advert.Init(*pictures[i]); });
  mCircle->Refersh(false);
}
