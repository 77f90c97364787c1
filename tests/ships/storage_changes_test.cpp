// The storage while things happen: the server changes what is shown, or refuses; the player goes back.
#include "core/doors/waiting.h"
#include "data/global/items/ammunition.h"
#include "data/global/ships/weapons.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "messages/PROTO_CANNONBALL.h"
#include "ships/storage/CannonBallRankUpDialog.h"
#include "ships/storage/StorageBreakUILogic.h"
#include "ships/storage/StorageItemSelectDialog.h"
#include "ships/storage/StorgaeComposeUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/lost_line.h"
#include "tests/fixtures/storage_room.h"

namespace {
struct StorageChanges : StorageRoom {
  void GoBack() {
    GameManager::UIManager().BackUI();
    Pass(0.5f);
  }
  // The caller has to spoil the server's record first, or the request would succeed. Toasts are
  // counted rather than looked for, because one from an earlier step may still be listed.
  void Refused(const UIBase& screen, const char* button) {
    const std::size_t told = Toasts().size();
    const int gold = Money(WARSHIP::ECurrencyType_Gold);
    Touch(screen, button);
    Frame();
    EXPECT_GT(Toasts().size(), told) << button;
    EXPECT_EQ(Money(WARSHIP::ECurrencyType_Gold), gold) << button;
  }
  // The touch is passed as a callback, so that the line breaks on this one request; the frame
  // afterwards lets the client act on the loss.
  void TouchAndLoseTheLine(const UIBase& screen, const char* button) {
    LoseTheLineAfter(server, [&] { Touch(screen, button); });
    Frame();
  }
};
}

TEST_F(StorageChanges, WhatWasSoldAsTheLineBrokeIsntOfferedAgain) {
  auto& storage = OpenStorage(StuffSub);
  Touch(&CellOf(storage, "StuffGrid", 0));
  // Three and not the preset one: 17 plates become 14, while a sale sent twice would leave 11.
  Type(storage, "StuffSellComfirmDialog/Input", "3");
  TouchAndLoseTheLine(storage, "StuffSellComfirmDialog/SellButton");
  EXPECT_EQ(TextsOf(storage, "StuffCounter"), "14, 500, 500");
  EXPECT_FALSE(IsShown(storage, "StuffSellComfirmDialog"));
}

TEST_F(StorageChanges, BoxesThatWereOpenedAsTheLineBrokeArentOpenedAgain) {
  auto& storage = OpenStorage(ItemSub);
  Touch(&CellOf(storage, "ItemGrid", 1));
  Touch(storage, "ItemDialog/UseButton");
  auto& choice = Shown<SelectItemUILogic>();
  // Without a tick the OK button opens nothing, so no request would go out for the line to break
  // on.
  Touch(GetUIGameObject(CellOf(choice, "RewardGrid", 0), "SelectButton"));
  TouchAndLoseTheLine(choice, "OKButton");
  // One of three crates is gone; a repeated request would leave 1.
  EXPECT_EQ(Held(kCrate), 2u);
  Frame();
  EXPECT_FALSE(choice.IsVisible());
}

TEST_F(StorageChanges, TheBackKeyClosesADialogFirst) {
  using namespace PROTO_ARENA_ITEM;
  // The battle item tab needs something in its first cell for the loop below to touch.
  Receive(SM_ARENA_ITEM_LIST, {.ArenaItems = {TArenaItem{.ID = 1, .Num = 6}}});
  const struct {
    int tab;
    const char *grid, *dialog;
  } tabs[] = {{ItemSub, "ItemGrid", "ItemDialog"},
              {StuffSub, "StuffGrid", "StuffSellComfirmDialog"},
              {LimitTime, "grdItems", "ItemDialog"},
              {AreanItemSub, "StuffGrid", "StuffSellComfirmDialog"}};
  for (const auto& [tab, grid, dialog] : tabs) {
    auto& storage = OpenStorage(tab);
    Pass(0.5f);
    // Grid and dialog are looked up in the sub page now on top, so the same steps serve all four
    // tabs.
    const auto page = storage.GetSubTopUI();
    Touch(&CellOf(*page, grid, 0));
    Pass(0.5f);
    // This must stop the test: with no dialog open, the first step back would close the storage
    // itself and the checks after it would mislead.
    ASSERT_TRUE(IsShown(*page, dialog)) << tab;
    GoBack();
    EXPECT_FALSE(IsShown(*page, dialog)) << tab;
    ASSERT_TRUE(storage.IsVisible()) << tab;
    GoBack();
    EXPECT_FALSE(storage.IsVisible()) << tab;
  }
}

TEST_F(StorageChanges, WhatComesAndGoesIsSeenAtOnceAndInItsPlace) {
  auto& storage = OpenStorage(StuffSub);
  // 21 rows of 5 qualities make 105 kinds, 1201011 to 1201215, enough to scroll through. The
  // plates are among them and rise from 17 to 22.
  for (std::uint32_t row = 1; row <= 21; ++row)
    for (std::uint32_t quality = 1; quality <= 5; ++quality) standin::Give(room, 1201000 + 10 * row + quality, 5);
  Pass(0.5f);
  const auto scroll = GetUIComponet<ScrollView>(*storage.GetGameObject(), "StuffScroll");
  scroll->SetDragAmount(0, 0.5f);
  Pass(0.5f);
  const std::string before = TextsOf(storage, "StuffName");
  // This kind is already in the list, so only its count grows. The names in view must therefore
  // read the same, half way down as before.
  standin::Give(room, 1201013, 1);
  Pass(0.5f);
  EXPECT_EQ(TextsOf(storage, "StuffName"), before) << "the list stays where it was";
  Type(storage, "SearchInput", GetMetaData<StdItem_Stuff>(int(kPlate))->item_name);
  // 17 plates at the start, 5 from the loop and the 1 just given.
  EXPECT_EQ(TextsOf(storage, "StuffCounter"), "23");
  // The search stays in force while the last match goes and comes back, so the list has to fill
  // again from nothing.
  standin::Take(room, standin::ItemOfKind(room, kPlate), 23);
  EXPECT_EQ(TextsOf(storage, "StuffCounter"), "");
  standin::Give(room, kPlate, 2);
  EXPECT_EQ(TextsOf(storage, "StuffCounter"), "2") << "also into an empty list";
}

TEST_F(StorageChanges, WhatExpiresCountsDownAndTakesItsTabAlong) {
  // Bare placeholders leave just the numbers in the label, so that three seconds are enough to
  // change it.
  SetLocalText("ID_Email_RetentionTime", "{0}");
  SetLocalText("ID_Timer_Minute", "{0} {1}");
  auto& storage = OpenStorage(LimitTime);
  const std::string before = TextsOf(storage, "TimeLabel");
  Pass(3);
  EXPECT_NE(TextsOf(storage, "TimeLabel"), before);
  // These 2 are all that the tab holds; once they are gone its button must go too.
  standin::Take(room, standin::ItemOf(room, 4), 2);
  Frame();
  EXPECT_FALSE(IsShown(storage, "btnLimitTimeItem"));
}

TEST_F(StorageChanges, ARefusalLeavesAllAsItWasAndTheButtonWorksAgain) {
  auto& storage = OpenStorage(StuffSub);
  Touch(&CellOf(storage, "StuffGrid", 0));
  // A reference into the server's record: the client isn't told of the change. Held still finds 17
  // plates below while the record bears another id, so it reads the client's side.
  auto& plates = *standin::ItemOfKind(room, kPlate);
  plates.StdItemId = 1;   // the server knows better
  Refused(storage, "StuffSellComfirmDialog/SellButton");
  EXPECT_EQ(Held(kPlate), 17u);
  EXPECT_TRUE(IsShown(storage, "StuffSellComfirmDialog"));
  plates.StdItemId = kPlate;
  Touch(storage, "StuffSellComfirmDialog/SellButton");
  // Nothing was typed, so the preset amount of one is sold.
  EXPECT_EQ(Held(kPlate), 16u);

  Open<StorgaeComposeUILogic>();
  auto& workshop = Shown<StorgaeComposeUILogic>();
  Touch(&CellOf(workshop, "ItemGrid", 0));
  auto& gold = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold;
  // The server's gold alone is emptied and no message is sent, so the refusal has to come from the
  // server's answer.
  const std::uint32_t before = std::exchange(gold, 0);
  Refused(workshop, "ComposeDialog/ComposeBtn");
  EXPECT_TRUE(IsShown(workshop, "ComposeDialog"));
  gold = before;
  Touch(workshop, "ComposeDialog/ComposeBtn");
  EXPECT_FALSE(IsShown(workshop, "ComposeDialog"));
}

TEST_F(StorageChanges, SoItIsWithWhatIsUsedOpenedOrTakenIntoBattles) {
  using namespace PROTO_ARENA_ITEM;
  // The record is changed as well as told, because the sale at the end draws on it.
  room.Kept(SM_ARENA_ITEM_LIST).ArenaItems = {TArenaItem{.ID = 1, .Num = 6}};
  room.Tell(SM_ARENA_ITEM_LIST);
  // The count is taken by reference and must be the server's own. It is zero just for the refused
  // touch, so the next touch can succeed.
  const auto withNone = [&](std::uint32_t& count, const UIBase& screen, const char* button) {
    const std::uint32_t before = std::exchange(count, 0);   // as the server sees it
    Refused(screen, button);
    count = before;
  };
  auto& items = OpenStorage(ItemSub);
  Touch(&CellOf(items, "ItemGrid", 0));
  withNone(standin::ItemOf(room, 3)->Count, items, "ItemDialog/UseButton");
  EXPECT_TRUE(IsShown(items, "ItemDialog"));
  Touch(items, "ItemDialog/UseButton");
  EXPECT_EQ(standin::ItemOf(room, 3)->Count, 11u);

  Touch(&CellOf(items, "ItemGrid", 1));
  Touch(items, "ItemDialog/UseButton");
  auto& choice = Shown<SelectItemUILogic>();
  Touch(GetUIGameObject(CellOf(choice, "RewardGrid", 0), "SelectButton"));
  withNone(standin::ItemOf(room, 2)->Count, choice, "OKButton");
  EXPECT_EQ(Held(kCrate), 3u);
  // The tick made before the refusal still holds, so the button alone now opens a crate.
  Touch(choice, "OKButton");
  EXPECT_EQ(Held(kCrate), 2u);

  Pass(0.5f);
  EXPECT_FALSE(choice.IsVisible());
  GoBack();   // from what the box held
  GoBack();
  auto& supplies = OpenStorage(AreanItemSub);
  Touch(&CellOf(supplies, "StuffGrid", 0));
  withNone(room.Kept(SM_ARENA_ITEM_LIST).ArenaItems[0]->Num, supplies, "StuffSellComfirmDialog/SellButton");
  EXPECT_TRUE(IsShown(supplies, "StuffSellComfirmDialog"));
  Touch(supplies, "StuffSellComfirmDialog/SellButton");
  EXPECT_EQ(TextsOf(supplies, "StuffCounter"), "5");
}

TEST_F(StorageChanges, SoItIsWithWeaponsToBeBroken) {
  Open<StorageBreakUILogic>();
  auto& screen = Shown<StorageBreakUILogic>();
  Touch(&CellOf(screen, "SelectGrid", 0));
  Touch(screen, "BreakButton");
  Frame();
  // The question comes up some frames after the button; asked for too early, the top page would
  // still be the break-down screen.
  const auto agree = [&] {
    Touch(screen, "BreakAllButton");
    Frame();
    Frame();
    Touch(*GameManager::UIManager().GetTopUI(), "OKButton");
    Pass(0.5f);
  };
  auto& ship = room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons[0]->EquipedWarshipStdID;
  // One weapon on a ship makes the server refuse the whole lot, so all 8 must remain.
  ship = 1;   // another device has put it there
  agree();
  EXPECT_FALSE(Toasts().empty());
  EXPECT_EQ(Datas<Weapons>().GetWeaponCount(), 8);
  ship = 0;
  agree();
  EXPECT_EQ(Datas<Weapons>().GetWeaponCount(), 0);
}

TEST_F(StorageChanges, WeaponsThatWereBrokenAsTheLineBrokeArentOffered) {
  Open<StorageBreakUILogic>();
  auto& screen = Shown<StorageBreakUILogic>();
  Touch(&CellOf(screen, "SelectGrid", 0));
  Touch(screen, "BreakButton");
  Frame();
  Touch(screen, "BreakAllButton");
  Pass(0.5f);
  TouchAndLoseTheLine(*GameManager::UIManager().GetTopUI(), "OKButton");
  Pass(0.5f);
  EXPECT_EQ(Datas<Weapons>().GetWeaponCount(), 0);
  // The ticks must go with the weapons, or the screen would offer to break what no longer exists.
  EXPECT_EQ(TextOf(screen, "BreakButton/Count"), "0");
  EXPECT_FALSE(IsShown(screen, "BreakAllButton"));
}

TEST_F(StorageChanges, WhatWasMadeAsTheLineBrokeIsntMadeTwice) {
  constexpr std::uint32_t kRough = 1201011, kStandard = 1201012;
  standin::Give(room, kRough, 20);
  Open<StorgaeComposeUILogic>();
  auto& workshop = Shown<StorgaeComposeUILogic>();
  Type(workshop, "SearchInput", GetMetaData<StdItem_Stuff>(int(kStandard))->item_name);
  Touch(&CellOf(workshop, "ItemGrid", 0));
  TouchAndLoseTheLine(workshop, "ComposeDialog/ComposeBtn");
  // One piece takes 5 of the 20; made twice, it would leave 10.
  EXPECT_EQ(Held(kRough), 15u);
  EXPECT_FALSE(IsShown(workshop, "ComposeDialog"));
}

TEST_F(StorageChanges, ThreeShellsMakeABetterOne) {
  using namespace PROTO_CANNONBALL;
  room.Kept(SM_CANNONBALL_LIST).CannonBalls = {TCannonBallData{.CannonBallStdID = 31021, .CannonBallNum = 64}};
  room.Tell(SM_CANNONBALL_LIST);
  Open<CannonBallRankUpDialog>().SetBallId(31021);
  auto& dialog = Shown<CannonBallRankUpDialog>();
  // 64 shells at three apiece make 21 with one left over, so 99 is cut down to that.
  Type(dialog, "Input", "99");
  EXPECT_EQ(TextOf(dialog, "TargetItem/RewardNum"), "21");
  Type(dialog, "Input", "10");
  const int before = Money(WARSHIP::ECurrencyType_Gold);
  Touch(dialog, "RankUpButton");
  Frame();
  Frame();
  Touch(*GameManager::UIManager().GetTopUI(), "OKButton");
  Pass(0.5f);
  // Ten better shells use up 30 of the 64 and cost 2000 gold each.
  EXPECT_EQ(Datas<Ammunition>().GetCannonBallCount(31021), 34u);
  EXPECT_EQ(Datas<Ammunition>().GetCannonBallCount(31022), 10u);
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Gold), before - 20000);
}
