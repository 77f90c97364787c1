// What the player got, and what he may use or buy at once.
#include "ui/common/rewards.h"
#include "../opener.h"
#include "data/tables/meta_data.h"
#include "events/supply_office/LotteryShipRewardShowUILogic.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "messages/PROTO_STARMAP.h"
#include "tables/StdMemberProp.h"
#include "tables/StdWarship.h"
#include "ui/common/jumps/ItemGainJumpUILogic.h"
#include "ui/common/purchases.h"
#include "ui/common/tips/ItemPreviewUILogic.h"
#include "ui/gallery/goods_samples.h"

// Builds lists of goods, cards and gifts and hands them straight to the screens that show rewards,
// exchanges and purchases. Nothing is written to the shared stores here: what is shown travels in
// the arguments. Ids come from SampleGoods or the tables where any will do, and are fixed where a
// certain item is wanted. AnyCommander takes the first key of its table, which must therefore not
// be empty.
static int AnyCommander() { return (*GetMetaDataMap<StdMemberProp>().begin()).first; }
static void ShowPreview() {
  List<ItemPreviewUILogic::Item> items;
  // Twelve goods, three of each.
  for (const int item : SampleGoods(12)) items.push_back({item, 3});
  ItemPreviewUILogic::OpenUI("Rewards", items);
}
static void ShowDraw() {
  LotteryShipRewardShowUILogic::Result drawn{.extras = {CostItem{2106, 10}}};
  constexpr int kNew = 1113012;   // ships
  constexpr int kOwned = 1111011;
  // The remainder turns the item's id into the ship's: 1111011 % 100000 is 11011. That row must
  // exist, as it is read without a check.
  const int became = GetMetaData<StdWarship>(kOwned % 100000)->ZoomId_lottery;
  // This sets the list, so it must come before the loop that appends. The result is ten prizes: a
  // great one, a ship exchanged for 40 of another item, and eight goods of five each.
  drawn.prizes = {{.item = kNew, .isGreat = true}, {.item = kOwned, .insteadOf = {CostItem{became, 40}}}};
  for (const int item : SampleGoods(8)) drawn.prizes.push_back({.item = item, .count = 5});
  Open<LotteryShipRewardShowUILogic>(drawn);
}
static void ShowCards() {
  List<Ref<PROTO_STARMAP::TStarCardData>> cards;
  // Quality is one above the kind, so the cards have qualities 2, 3 and 4.
  for (const std::uint32_t kind : {1u, 2u, 3u})
    cards.push_back(New<PROTO_STARMAP::TStarCardData>(
        PROTO_STARMAP::TStarCardData{.CardType = kind, .CardQuality = kind + 1, .CardSuit = kind}));
  ShowStarCards(cards);
}
static void ShowGifts() {
  List<Ref<PROTO_SOCIAL_GMDP_SHOP::TItem>> gifts;
  for (const int item : SampleGoods(4)) gifts.push_back(PROTO_SOCIAL_GMDP_SHOP::TItem{std::uint32_t(item), 5});
  ShowGiftsResult(gifts);
}
static void ShowRepeated() {
  // A commander received again, with 40 of item 2106 given for it.
  ShowChangeGood(PROTO_MEMBER::TSM_MEMBER_COMMANDER_GET_REPEATED{.std_id = std::uint32_t(AnyCommander()),
                                                                 .item = {PROTO_MEMBER::MEMBER_EXPEND_ITEM{2106, 40}}});
}
const Opener kOpeners[] = {
    {"ItemToastUILogic", [] { ShowItemToast(SampleGains(9)); }},
    {"ItemToastOneUILogic", [] { ShowItemToastOne(SampleGains(10), "", 0); }},
    {"ItemToasByStarCardtUILogic", ShowCards},
    {"ItemPreviewUILogic", ShowPreview},
    {"ItemGainJumpUILogic", [] { ItemGainJumpUILogic::Open(SampleGoods(20)); }},
    {"LotteryShipRewardShowUILogic", ShowDraw},
    {"CommonderToastUILogic", [] { ShowCommonderToast(AnyCommander()); }},
    {"GoodsChangeUILogic", ShowRepeated},
    {"GiftsResultUILogic", ShowGifts},
    {"QuicklyPurchaseMaterialsUILogic", [] { ShowSkipShopUI({{1201012, 2000}, {1201022, 3000}}); }},
    {"QuickExchangeGoldDialogUILogic", [] { ShowQuickExchangeGoldDialog(5); }},
    {"ItemUseConfirmUILogic", [] { ShowItemUseConfirmDialog({.ItemStdID = 2106}); }},
};
