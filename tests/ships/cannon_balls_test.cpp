// One feature from the server's message to the player's eye and back: special ammunition in the storage.
#include "tests/fixtures/lobby.h"

#include "data/global/items/ammunition.h"
#include "data/global/player/currencies.h"
#include "messages/PROTO_CANNONBALL.h"
#include "ships/storage/CannonBallExchangeDialog.h"
#include "ships/storage/CannonBallInfoDialog.h"
#include "ships/storage/CannonBallRankUpDialog.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdCannonBall.h"
#include "tables/StdCannonBallType.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPropShow.h"
#include "ui/common/dialogs/small_dialogs.h"
using namespace PROTO_CANNONBALL;

namespace {
// Follows special ammunition from the server's messages into the store, onto the screens and
// toasts, and back out as requests. The constructor sets up its own texts and table rows, so
// prices, stacks and names can be worked out by hand. Ball 7 can be raised to 9 or exchanged for
// 8, and the list message gives him 250 of the first and 4 of the last. The screens stay open
// while counts change, and must follow them.
struct CannonBalls : Lobby, testing::Test {
  CannonBalls() {
    for (const auto& [key, text] : std::initializer_list<std::pair<const char*, const char*>>{
             {"ID_Shrapnel", "Shrapnel"},
             {"ID_Tracer", "Tracer"},
             {"ID_Better", "Better shrapnel"},
             {"ID_Shop_Have", "Held"},
             {"ID_Damage", "Damage"},
             {"ID_CannonBall_NoExchangeTarget_Tips", "Into what?"},
             {"ID_Info_GainCannonball", "{0} +{1}"},
             {"ID_Info_UseCannonball", "{0} -{1}"},
             {"ID_CannonBall_Exchange_Cost_Tips", "Pay {1}?"},
             {"ID_CannonBall_Tochange_Cost_Tips", "Pay {1}?"}})
      SetLocalText(key, text);
    // The stack limit of 99 belongs to the item behind the balls and decides how many cells the
    // storage fills.
    SetMetaData(StdItem_Stuff{.id = 70, .item_quality = 3, .warshiporweapon_star = 3, .stack_limit = 99});
    // With this format a raw 350 is shown as 3.5%.
    SetMetaData(StdPropShow{.Id = 12, .Name = {"ID_Damage"}, .Display = {"%"}, .AttrFormat = 1});
    SetMetaData(StdCannonBallType{.BulletType = 1, .name = {"ID_Shrapnel"}});
    SetMetaData(StdCannonBallType{.BulletType = 2, .name = {"ID_Tracer"}});
    // Three of ball 7 and 50 in money make one of ball 9.
    SetMetaData(StdCannonBall{.ID = 7,
                              .name = {"ID_Shrapnel"},
                              .BulletType = 1,
                              .fight_prop_id1 = 12,
                              .param1 = 350,
                              .remakeNum = 3,
                              .remakeUpID = 9,
                              .remakeMoneyNum = 50,
                              .ItemID = 70});
    SetMetaData(StdCannonBall{
        .ID = 8, .name = {"ID_Tracer"}, .BulletType = 2, .convertMoneyType = 2, .convertMoneyNum = 10, .ItemID = 70});
    SetMetaData(StdCannonBall{.ID = 9, .name = {"ID_Better"}, .BulletType = 1, .level = 3, .ItemID = 70});
    Receive(SM_CANNONBALL_LIST, {.CannonBalls = {Ball(8, 4), Ball(7, 250)}});
  }
  static Ref<TCannonBallData> Ball(std::uint32_t id, std::uint32_t count) {
    return TCannonBallData{.CannonBallStdID = id, .CannonBallNum = count};
  }
  template <class T>
  T& Shown() {
    // Two frames let a window that was only just asked for appear before it is looked up.
    Frame();
    Frame();
    return GetUI<T>();
  }
};
}

TEST_F(CannonBalls, ACountChangeReachesStoreScreenAndToast) {
  auto& dialog = Open<CannonBallInfoDialog>();
  dialog.SetBallId(7);
  Frame();
  EXPECT_EQ(TextOf(dialog, "CannonBallName"), "Shrapnel");
  EXPECT_EQ(TextOf(dialog, "HaveLabel"), "Held");
  EXPECT_EQ(TextsOf(dialog, "ValueLabel"), "3.5%");
  // The message carries the new total, not the difference. The toast takes 253 less the 250 held
  // before, and so says +3.
  Receive(SM_CANNONBALL_CHANGENUM, {.CannonBalls = Ball(7, 253)});
  EXPECT_EQ(Datas<Ammunition>().GetCannonBallCount(7), 253u);
  EXPECT_EQ(TextOf(dialog, "ItemCounter"), "253");
  EXPECT_EQ(Toasts().back(), "Shrapnel +3");
  // Marked as loading a gun, the change back to 250 adds no second toast.
  Receive(SM_CANNONBALL_CHANGENUM, {.CannonBalls = Ball(7, 250), .IsEquipCannonball = true});
  EXPECT_EQ(Toasts().size(), 1u);   // loading a gun isn't news
}

TEST_F(CannonBalls, PropertiesBehindAFreePlaceAreShown) {
  // The second place is left free. Reading must go on past it to the third, where 100 is shown as
  // 1%.
  SetMetaData(StdCannonBall{.ID = 10, .fight_prop_id1 = 12, .param1 = 350, .fight_prop_id3 = 12, .param3 = 100});
  auto& dialog = Open<CannonBallInfoDialog>();
  dialog.SetBallId(10);
  Frame();
  EXPECT_EQ(TextsOf(dialog, "ValueLabel"), "3.5%, 1%");
}

TEST_F(CannonBalls, NewOnesMarkTheStorageAndTheLastOnesAreMissed) {
  Receive(SM_CANNONBALL_APPEND, {.CannonBalls = {Ball(9, 2)}});
  EXPECT_TRUE(Datas<Ammunition>().StorageCannonBallRedPoint);
  EXPECT_EQ(Toasts().back(), "Better shrapnel +2");
  // Only the id is sent, so the lost 4 must come from the store before the entry is removed.
  Receive(SM_CANNONBALL_DELETE, {.CannonBallid = 8});
  EXPECT_EQ(Toasts().back(), "Tracer -4");
  EXPECT_EQ(Datas<Ammunition>().GetCannonBallCount(8), 0u);
}

TEST_F(CannonBalls, TheStorageListsThemInStacks) {
  Open<StorageUILogic>(CannonBallSub);
  auto& storage = Shown<StorageUILogic>();
  // 250 fill two stacks of 99 and one of 52; the 4 tracers follow in a stack of their own.
  EXPECT_EQ(TextsOf(storage, "RewardNum"), "99, 99, 52, 4");
  // The search ignores blanks and case: "t Ra" is found in "Tracer" but not in "Shrapnel".
  GetUIComponet<InputField>(*storage.GetGameObject(), "SearchInput")->Set("t Ra");
  EXPECT_EQ(TextsOf(storage, "RewardNum"), "4");
  GetUIComponet<InputField>(*storage.GetGameObject(), "SearchInput")->Set("nothing");
  EXPECT_TRUE(IsShown(storage, "SearchTips"));
}

TEST_F(CannonBalls, ExchangeOffersWhatFitsAndAsksThePrice) {
  Datas<Currencies>().CurrencyDic[2] = 100;
  Open<CannonBallInfoDialog>().SetBallId(7);
  Touch(Shown<CannonBallInfoDialog>(), "ExchangeButton");
  auto& dialog = Shown<CannonBallExchangeDialog>();
  // Without a target the button only asks for one and opens no question.
  Touch(dialog, "ExchangeButton");
  EXPECT_EQ(Toasts().back(), "Into what?");
  dialog.SetTargetBallId(8);
  const auto count = GetUIComponet<InputField>(*dialog.GetGameObject(), "Input");
  // At 10 apiece the price would be 3000000000, more than a signed 32-bit number holds, so it
  // stops at the largest one instead of turning negative.
  count->Set("300000000");
  EXPECT_EQ(TextOf(dialog, "CurrencyCount"), "2147483647") << "not below nothing";
  count->Set("1");
  // One more makes two, and two at 10 each cost 20. That price has to last through another window
  // opening on top and closing again.
  Touch(dialog, "AddButton");
  OpenByName("EmailUILogic");
  Pass(1);
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  EXPECT_EQ(TextOf(dialog, "CurrencyCount"), "20") << "it stays laid out";
  Touch(dialog, "ExchangeButton");
  auto& question = Shown<TipsNotTodayDialogUILogic>();
  EXPECT_EQ(TextOf(question, "TipsDesc"), "Pay 20?");
  Touch(question, "OKButton");
  const auto sent = Sent(CM_CANNONBALL_CHANGEPROP);
  EXPECT_EQ(sent.CannonBallStdID, 7u);
  EXPECT_EQ(sent.CannonBallConvertID, 8u);
  EXPECT_EQ(sent.CannonBallNum, 2u);
  Frame();
  // With the source gone there is nothing left to exchange or describe, so both windows must close
  // by themselves.
  Receive(SM_CANNONBALL_DELETE, {.CannonBallid = 7});   // the last ones were exchanged
  Pass(0.3f);
  EXPECT_EQ(GameManager::UIManager().GetCurrentUICount(), 0);
}

TEST_F(CannonBalls, RankUpCountsWhatIsNeeded) {
  // Ball 8 names no better ball, so the target stays hidden until the dialog is given ball 7.
  Open<CannonBallRankUpDialog>().SetBallId(8);
  auto& dialog = Shown<CannonBallRankUpDialog>();
  EXPECT_FALSE(IsShown(dialog, "TargetItem"));   // nothing better can be made of it
  dialog.SetBallId(7);
  // Raises the count from one to two: six balls are needed, two come out, and the price is 100.
  Touch(dialog, "AddButton");
  OpenByName("EmailUILogic");
  Pass(1);
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  EXPECT_EQ(TextOf(dialog, "SourceItem/RewardNum"), "[00ff00]250/6[-]");
  EXPECT_EQ(TextOf(dialog, "TargetItem/RewardNum"), "2");
  EXPECT_EQ(TextOf(dialog, "CurrencyNum"), "100");
  // The count stays at two while the store drops to one, so the need of 6 remains and the colour
  // turns from green to red.
  Receive(SM_CANNONBALL_CHANGENUM, {.CannonBalls = Ball(7, 1)});
  EXPECT_EQ(TextOf(dialog, "SourceItem/RewardNum"), "[ff0000]1/6[-]");
}

TEST_F(CannonBalls, TheWholePriceOfManyRankUpsIsTold) {
  // Replaces the row of ball 7 with a far dearer one.
  SetMetaData(StdCannonBall{.ID = 7, .remakeNum = 3, .remakeUpID = 9, .remakeMoneyNum = 50'000'000, .ItemID = 70});
  Open<CannonBallRankUpDialog>().SetBallId(7);
  auto& dialog = Shown<CannonBallRankUpDialog>();
  // 83 is the most that 250 balls allow, as it uses 249. The price, 83 times 50 million, goes
  // beyond a signed 32-bit number and must still be shown whole.
  GetUIComponet<InputField>(*dialog.GetGameObject(), "Input")->Set("83");
  EXPECT_EQ(TextOf(dialog, "CurrencyNum"), "4150000000");
}
