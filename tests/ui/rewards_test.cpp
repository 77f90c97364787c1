// Rewards: what is announced together, what counts as one, and who has a show of its own.
#include "ui/common/rewards.h"

#include "core/doors/waiting.h"
#include "core/lookups/items.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_NAVALPORT_OCEANCENTRE.h"
#include "messages/PROTO_PAINTING_SHOP.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPaintingShopBox.h"
#include "tables/StdPaintingShopGift.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/rewards/CommonGetGoodsUILogic.h"
#include "ui/common/rewards/GoodsChangeUILogic.h"
#include "ui/common/rewards/ItemToastOneUILogic.h"
#include "ui/common/rewards/ItemToastUILogic.h"
#include "ui/common/tips/TipUILogic.h"
#include "ui/common/tips/TipsBoxUILogic.h"
#include "ui/common/toasts/ToastUILogic.h"
using namespace PROTO_ITEM;

namespace {
// Drives the reward displays through direct calls and server messages, then reads the number
// labels back. Gain builds the toasts, which go to ShowItemToast, ShowItemToastOne or ShowToast,
// and Frame and Pass move time on until panel, cards or lines have reacted. The constructor sets
// items 1 to 4 with rising quality, and item 9 of another type. No entry is set for 404, so a gain
// of it must not get a cell.
struct Rewards : Lobby, testing::Test {
  Rewards() {
    for (int id = 1; id <= 4; ++id) SetMetaData(StdItem_Stuff{.id = id, .item_type = 20, .item_quality = id});
    SetMetaData(StdItem_Stuff{.id = 9, .item_type = 3});
  }
  static ToastData Gain(int item, int count, ItemToastData::ItemType type = ItemToastData::ItemType_Normal) {
    return {.mDesc = "gain", .mItemToastData = ItemToastData{.itemId = item, .mNumber = count, .itemType = type}};
  }
  // The texts are joined by commas, so one string checks numbers, their order and how many cells
  // there are.
  std::string Shown() const { return TextsOf(panel, "lblNumber"); }
  const ItemToastUILogic& panel = GetUI<ItemToastUILogic>();
};
}

TEST_F(Rewards, TheSameItemIsShownOnceButEachWeaponForItself) {
  // With heaps the 2 and 3 of item 1 make 5, while item 9 keeps a cell for each of its two gains.
  // The unknown item and the plain text get none.
  const List<ToastData> all{Gain(1, 2), Gain(9, 1), Gain(1, 3), Gain(9, 1), Gain(404, 1), {.mDesc = "text"}};
  // Only the first element names std::pair; the list's type is deduced from it, and the second
  // pair of braces is converted to it.
  for (const auto& [heaps, expected] : {std::pair(true, "5, 1, 1"), {false, "2, 1, 3, 1"}}) {
    ShowItemToast(all, heaps);
    Frame();
    Touch(panel, "Mask");   // ends the lights
    EXPECT_EQ(Shown(), expected);
    Touch(panel, "Mask");
    Pass(0.1f);
    EXPECT_FALSE(panel.IsVisible());
  }
}

TEST_F(Rewards, WhatHeGotAsHisLineBrokeIsNamedUntilHeHasReadIt) {
  using namespace PROTO_SHOP;
  const List<Ref<TLottery>> goods{TLottery{.item_id = 1, .item_count = 3}, TLottery{.item_id = 2, .item_count = 1}};
  // This message names the box the goods came from, and then the window stays away. The same goods
  // without an item_id open it below.
  Receive(SM_SHOP_SHOW_ITEM, {.item_id = 4, .lottery = goods});
  Pass(0.5f);
  EXPECT_FALSE(IsOpenByName("CommonGetGoodsUILogic")) << "the storage tells what came out of a box";
  Receive(SM_SHOP_SHOW_ITEM, {.lottery = goods});
  Pass(0.5f);
  const auto& news = GetUI<CommonGetGoodsUILogic>();
  EXPECT_EQ(TextsOf(news, "lblNumber"), "3, 1");
  Touch(news, "ConfirmButton");
  Pass(0.5f);
  EXPECT_FALSE(news.IsVisible());
}

TEST_F(Rewards, FindsPetsAndGiftsOfABoxAreShownTogether) {
  using namespace PROTO_NAVALPORT_OCEANCENTRE;
  using namespace PROTO_PAINTING_SHOP;
  using namespace PROTO_POKEMON;
  // Pets and gifts name their items only through tables: a pet by itemid, a gift by ItemID.
  for (const int id : {1, 2}) {
    SetMetaData(StdPokemonSpe{.Id = id, .itemid = id});
    SetMetaData(StdPaintingShopGift{.id = id, .ShopGarage = 5, .ItemID = id, .ItemNum = 1});
  }
  // Box 7 leads to library 5, and both gifts above have 5 as their ShopGarage, so the box yields
  // items 1 and 2.
  SetMetaData(StdPaintingShopBox{.id = 7, .Library = 5});
  const auto found = [](std::uint32_t id) {
    return Ref<PROTO_NAVALPORT_OCEANCENTRE::TItem>({.item_stdid = id, .item_num = 1});
  };
  const auto pet = [](std::uint32_t id) {
    return Ref<TPokemonData>(TPokemonData{.pokemon_uid = id, .pokemon_stdid = id});
  };
  // Four different messages with one outcome: items 1 and 2 side by side in one panel. The first
  // message also carries the unknown 404, which must not add a cell.
  const std::function<void()> gains[] = {
      [&] { Receive(SM_COLLECT, {.items = {found(1), found(2), found(404)}}); },
      [&] { Receive(SM_COLLECT_SUPPORTSHIP, {.items = {found(1), found(2)}}); },
      [&] { Receive(SM_POKEMON_APPEND_MULT, {.pokemon_data = {pet(1), pet(2)}}); },
      [&] { Receive(SCM_PAINTING_GET_REWARD, {.ExtraRewardInfo = TExtraRewardInfo{.BoxId = 7, .IsGeted = true}}); }};
  for (const auto& gain : gains) {
    gain();
    Frame();
    Touch(panel, "Mask");   // ends the lights
    EXPECT_EQ(Shown(), "1, 1");
    // The panel has to be closed before the next gain. Gains join an open panel, and the second
    // round would then read "2, 2".
    Touch(panel, "Mask");
    Pass(0.1f);
  }
  EXPECT_TRUE(Toasts().empty()) << "a line without a text";
}

TEST_F(Rewards, AShipThatWaitsForTheLobbyIsForgottenOnlyOnceSheIsShown) {
  for (const int id : {1, 2}) SetMetaData(StdWarship{.id = id, .time_limit = 1});
  // A reference, so the assignment below writes into the shared ship data, and each later check
  // reads what ShowSpecialItem has left there.
  auto& waiting = Datas<Warships>().CackAppendWarship;
  waiting = GetMetaData<StdWarship>(2);
  // Ship 1 comes first, while ship 2 waits: showing another ship must keep the entry. Only showing
  // ship 2 itself clears it.
  for (const auto& [shown, isLeft] : {std::pair(1, true), {2, false}}) {
    ShowSpecialItem(StdItem_Stuff{.item_type = EItemType_Warship, .item_to_xxx_param1 = shown});
    EXPECT_EQ(bool(waiting), isLeft);
  }
}

TEST_F(Rewards, ATapBesideThemClosesThePanelAndAPullMovesThem) {
  ShowItemToast({Gain(1, 2)});
  Pass(1);
  const glm::vec2 beside{0, -200};
  PointerDown(0, beside);
  // The finger travels 60 before it lifts, which makes this a pull and not a tap.
  PointerMoved(0, beside + glm::vec2(0, 60));
  Frame();
  PointerUp(0, beside + glm::vec2(0, 60));
  // Far longer than the 0.1 s in which the tap below closes the panel, so a close that was merely
  // slow would show here.
  Pass(0.6f);
  EXPECT_TRUE(panel.IsVisible());
  PointerDown(0, beside);
  PointerUp(0, beside);
  Pass(0.1f);
  EXPECT_FALSE(panel.IsVisible());
}

TEST_F(Rewards, ATapOnAPrizeClosesThemButWhoHoldsItReadsOn) {
  ShowItemToast({Gain(1, 2)});
  Pass(3);
  auto& panel = GetUI<ItemToastUILogic>();
  const glm::vec2 prize = PlaceOnScreen(CellOf(panel, "RewardGrid", 0));
  // Held for a second, the touch counts as reading, and its end leaves the panel open. The quick
  // touch at the same place further down closes it.
  PointerDown(0, prize);
  Pass(1);
  PointerUp(0, prize);
  EXPECT_TRUE(panel.IsVisible());
  Pass(1);
  TouchAt(prize);
  Pass(0.1f);
  EXPECT_FALSE(panel.IsVisible());
}

TEST_F(Rewards, WhatComesLaterJoinsTheOpenPanel) {
  ShowItemToast({Gain(1, 2)});
  // Comes before a frame has passed, so the two calls must end in one panel.
  ShowItemToast({Gain(2, 1)});
  Pass(1);
  EXPECT_EQ(Shown(), "2, 1");
  // Item 1 is there already with 2 and grows to 7 in its old cell; item 3 is new and goes to the
  // end.
  ShowItemToast({Gain(3, 4), Gain(1, 5)});
  Frame();
  EXPECT_EQ(Shown(), "7, 1, 4");
  Touch(panel, "Mask");
  ShowItemToast({Gain(4, 8)});   // while it closes
  Pass(1);
  // The late gain opens the panel afresh, and nothing of the closed cells comes back with it.
  EXPECT_EQ(Shown(), "8");
}

TEST_F(Rewards, LaterCardsAreDealtOnceTheFirstAreClosed) {
  const auto& cards = GetUI<ItemToastOneUILogic>();
  // Three calls in a row: the first is dealt, the others wait their turn.
  for (const int count : {1, 2, 3}) ShowItemToastOne({Gain(9, count)}, "", 0);
  for (const char* count : {"1", "2", "3"}) {
    // Covers both the closing of the cards before and the dealing of the next ones.
    Pass(2);
    EXPECT_EQ(TextsOf(cards, "lblNumber"), count);
    Touch(cards, "Mask");
  }
  Pass(0.2f);
  EXPECT_FALSE(cards.IsVisible());
}

TEST_F(Rewards, CardsTurnInTurnAndWaitForWhatMustBeSaid) {
  const auto& cards = GetUI<ItemToastOneUILogic>();
  // Counts the cards that show their face: the comparison adds 1 for each label named lblNumber
  // below the card screen.
  const auto faces = [&] {
    int shown = 0;
    for (auto& name : cards.GetGameObject()->GetBelow<Label>()) shown += name->Object().name == "lblNumber";
    return shown;
  };
  List<ToastData> all{Gain(1, 1), Gain(2, 1), Gain(3, 1), Gain(4, 1)};
  // The second card was converted into something else, which has to be told as soon as it is
  // turned.
  all[1].mItemToastData->converItem = PROTO_LOTTERY_CORE::TConverItem{.ID = 2};
  ShowItemToastOne(all, "", 0);
  Pass(2.3f);
  // Cards 1 and 2 are turned. Cards 3 and 4 wait until the window about the conversion is closed,
  // and only then does the count reach 4.
  EXPECT_EQ(faces(), 2);
  EXPECT_TRUE(GetUI<GoodsChangeUILogic>().IsVisible());
  Touch(GetUI<GoodsChangeUILogic>(), "CloseButton");
  Pass(2);
  EXPECT_EQ(faces(), 4);
  Touch(cards, "Mask");
  Pass(0.1f);
  EXPECT_FALSE(cards.IsVisible());
}

TEST_F(Rewards, WhoHoldsACardReadsWhatItIsForAndATapOnItCloses) {
  const auto& cards = GetUI<ItemToastOneUILogic>();
  ShowItemToastOne({Gain(1, 1)}, "", 0);
  Pass(3);
  const glm::vec2 place = PlaceOnScreen(CellOf(cards, "RewardGrid", 0));
  PointerDown(0, place);
  // Long enough for the explanation to open. It goes when the finger lifts, but the cards stay; a
  // short tap afterwards closes them.
  Pass(0.6f);
  EXPECT_TRUE(GetUI<TipUILogic>().IsVisible());
  PointerUp(0, place);
  Pass(0.1f);
  EXPECT_FALSE(GetUI<TipUILogic>().IsVisible());
  EXPECT_TRUE(cards.IsVisible());
  TouchAt(place);
  Pass(0.1f);
  EXPECT_FALSE(cards.IsVisible());
}

TEST_F(Rewards, ImpatientTouchesLoseNothingThatMustBeSaidOfACard) {
  const auto& cards = GetUI<ItemToastOneUILogic>();
  const auto& change = GetUI<GoodsChangeUILogic>();
  List<ToastData> all{Gain(1, 1), Gain(2, 1), Gain(3, 1)};
  // The first and the last card are converted, the middle one isn't, so two windows have to come.
  for (const int converted : {0, 2})
    all[converted].mItemToastData->converItem = PROTO_LOTTERY_CORE::TConverItem{.ID = 2};
  ShowItemToastOne(all, "", 0);
  Pass(0.3f);
  for (int said = 0; said < 2; ++said) {
    // Three quick touches would be enough to skip and close the cards, if nothing were left to
    // say.
    for (int i = 0; i < 3; ++i) Touch(cards, "Mask");
    Pass(0.7f);
    // Asserted, because the touch on CloseButton makes sense only if the window is there.
    ASSERT_TRUE(change.IsVisible()) << said;
    Touch(change, "CloseButton");
    Pass(0.1f);
    EXPECT_FALSE(change.IsVisible()) << "twice";
    EXPECT_TRUE(cards.IsVisible());
  }
  // Both conversions have been told, so now a touch does close the cards.
  Touch(cards, "Mask");
  Pass(0.1f);
  EXPECT_FALSE(cards.IsVisible());
}

TEST_F(Rewards, MoreCardsThanThereIsRoomForCanBeSkippedAndClosed) {
  const auto& cards = GetUI<ItemToastOneUILogic>();
  // Round brackets make this thirteen copies of one toast; in braces it would be a list of
  // elements.
  ShowItemToastOne(List<ToastData>(13, Gain(9, 1)), "", 0);
  Pass(0.3f);
  Touch(cards, "Mask");
  // The first touch skips the dealing. Ten of the thirteen cards are on view then.
  EXPECT_EQ(TextsOf(cards, "lblNumber"), "1, 1, 1, 1, 1, 1, 1, 1, 1, 1");
  Touch(cards, "Mask");
  // Long enough for another deal: had the remaining three been waiting, they would be visible now.
  Pass(3);
  EXPECT_FALSE(cards.IsVisible());
}

TEST_F(Rewards, WithoutRewardsThePanelLeavesAtOnce) {
  ShowItemToast({Gain(404, 1)});
  Pass(0.2f);
  EXPECT_FALSE(GameManager::UIManager().GetTopUI());
}

TEST_F(Rewards, AnAnnouncedBatchComesTogetherEvenIfItsEndIsLost) {
  // This batch gets no end message. The lost line below has to end it instead.
  Receive(SM_ITEM_SHOW, {.is_start = true, .type = PROTO_ITEM::EItemShowType(0)});
  ShowToast(Gain(2, 7));
  Pass(0.5f);
  // The gain is held back while the batch is open.
  EXPECT_FALSE(AreToastsShown());
  ShowNetWorkOutageUI(Reconnecting);
  Pass(1);
  EXPECT_EQ(Shown(), "7");
  HideNetWorkOutageUI();
  // Shown at once, which proves that the batch is over and no longer collects.
  ShowToast(Gain(3, 1));
  EXPECT_TRUE(AreToastsShown());
}

TEST_F(Rewards, ABatchThatBeginsTwiceKeepsWhatHasCome) {
  Receive(SM_ITEM_SHOW, {.is_start = true});
  ShowToast(Gain(2, 7));
  // A second start while the first is still open must not drop the 7 collected so far.
  Receive(SM_ITEM_SHOW, {.is_start = true});
  Receive(SM_ITEM_SHOW, {.is_start = false});
  Pass(1);
  EXPECT_EQ(Shown(), "7");
}

TEST_F(Rewards, ABatchIsShownIfTheServerNamesAKnownKind) {
  // The kind comes with the end message, the start names none. Only EShowType_All brings up the
  // panel; the NULL kind and numbers outside the known ones show nothing.
  const std::pair<int, bool> kinds[]{{::EShowType_All, true}, {::EShowType_NULL, false}, {7, false}, {-1, false}};
  for (const auto& [kind, isShown] : kinds) {
    Receive(SM_ITEM_SHOW, {.is_start = true});
    ShowToast(Gain(2, 7));
    Receive(SM_ITEM_SHOW, {.is_start = false, .type = PROTO_ITEM::EItemShowType(kind)});
    Pass(0.5f);
    EXPECT_EQ(bool(GameManager::UIManager().GetTopUI()), isShown) << kind;
    // Clears the screen before the next kind. Each one needs time to leave, so the loop asks again
    // after half a second.
    while (GameManager::UIManager().GetTopUI()) {
      GameManager::UIManager().PopUIPlugin();
      Pass(0.5f);
    }
  }
}

TEST_F(Rewards, NewsWaitsUntilThePrizeWasSeen) {
  const auto& lines = GetUI<ToastUILogic>();
  ShowItemToast({Gain(1, 2)});
  // Puts the panel up first, so that the news meets it open.
  Frame();
  ShowToast("News");
  Pass(1);
  EXPECT_FALSE(IsShown(lines, "Toast1"));
  Touch(panel, "Mask");
  Pass(0.2f);
  EXPECT_TRUE(IsShown(lines, "Toast1"));
}

TEST_F(Rewards, WhatAConversionHoldsUpGoesOnOnce) {
  int calls = 0;
  const auto& change = GetUI<GoodsChangeUILogic>();
  PROTO_LOTTERY_CORE::TConverItem item{.ID = 1};
  // Item 1 was turned into 40 of item 2, hence "1, 40" below: the item itself, then what it
  // became.
  item.ConverItem.push_back(PROTO_LOTTERY_CORE::TItemLimit{.ItemStdID = 2, .ItemCnt = 40});
  ShowChangeGood(item, [&] { ++calls; });
  Frame();
  EXPECT_EQ(TextsOf(change, "lblNumber"), "1, 40");
  Touch(change, "CloseButton");
  // No frame passes between the two touches, so the window is still on its way out. What waited
  // for it must go on once all the same.
  Touch(change, "CloseButton");
  EXPECT_EQ(calls, 1);
}

TEST_F(Rewards, ABoxShowsItsBestContentsFirst) {
  using namespace PROTO_SHOP;
  TSM_SHOP_ALLITEM box{.ItemID = 1};
  // Each count equals its item id, so the numbers also tell the order. Qualities rise with the
  // ids, which puts 4 before 3 and 2. Of the two entries for item 2 only one is shown, and its
  // count isn't doubled to 4.
  for (const auto& [item, type] : {std::pair(2, 0), {4, 0}, {3, 0}, {1, 1}, {2, 7}})
    box.Items.push_back(
        TFleetItem{.ItemID = std::uint32_t(item), .ItemCount = std::uint32_t(item), .ItemType = std::uint32_t(type)});
  const auto& tips = GetUI<TipsBoxUILogic>();
  GameUtil::GetTipsBoxItemList(1);
  EXPECT_EQ(Sent(CM_SHOP_GET_ALLITEM).ItemID, 1u);
  Receive(SM_SHOP_ALLITEM, box);
  Frame();
  EXPECT_EQ(TextsOf(tips, "lblNumber"), "4, 3, 2, 1");
  // Read without a frame in between: the open window is filled anew as the message arrives.
  Receive(SM_SHOP_ALLITEM, {.ItemID = 2, .Items = {TFleetItem{.ItemID = 3, .ItemCount = 8}}});
  EXPECT_EQ(TextsOf(tips, "lblNumber"), "8") << "nothing of the first box stays";
}
