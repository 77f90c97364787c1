// What a player does in his storage, from the first touch to what he has afterwards. The servers' answers are the
// stand-in's, prices and names those of the rules.
#include "data/global/crew/members.h"
#include "data/global/items/recipes.h"
#include "data/global/player/server_settings.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "data/tables/switch_ids.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/storage/StorageBreakUILogic.h"
#include "ships/storage/StorageItemSelectDialog.h"
#include "ships/storage/StorageWeaponDialog.h"
#include "ships/storage/StorageWeaponRankUpDialog.h"
#include "ships/storage/StorgaeComposeUILogic.h"
#include "tables/StdArenaItem.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdItemCompose.h"
#include "tables/StdItem_Select.h"
#include "tables/StdItem_Stuff.h"
#include "tests/fixtures/lobby_entries.h"
#include "tests/fixtures/storage_room.h"
using namespace PROTO_ITEM;
using namespace PROTO_WEAPON;

TEST_F(StorageRoom, ListsWhatBelongsToEachTabAndWhatTheSearchFinds) {
  auto& storage = OpenStorage(ItemSub);
  EXPECT_EQ(TextsOf(storage, "ItemCount"), "12, 3") << "what expires has a tab of its own";
  Turn(storage, "Filter_BaoXiang_Button");
  EXPECT_EQ(TextsOf(storage, "ItemCount"), "3");
  Touch(storage, "btnLimitTimeItem");
  EXPECT_EQ(TextsOf(storage, "ItemCount"), "2");
  Touch(storage, "StuffButton");
  EXPECT_EQ(TextsOf(storage, "StuffCounter"), "17, 500, 500");
  Type(storage, "SearchInput", "nothing like it");
  EXPECT_NE(TextsOf(storage, "SearchTips"), "");
  // The storage is closed on the stuff tab with a fruitless search in its field. Opened again
  // without naming a tab, it must show that tab with the search gone.
  storage.Close();
  Frame();
  Open<StorageUILogic>();
  EXPECT_EQ(TextsOf(Shown<StorageUILogic>(), "StuffCounter"), "17, 500, 500") << "it opens where it was left";
}

TEST_F(StorageRoom, ExtraPartsThatWereSeenAreNoNews) {
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::ExtraPartStorage, .active = 1});
  const LobbyEntry& button = EntryAt("StorageButton");
  // A reference to the client's own flag, so that the news can be raised again later without a
  // message.
  bool& isNew = Datas<LobbyFlags>().StorageViceEquipRedPoint;
  isNew = true;
  auto& storage = OpenStorage(ViceEquipmentSub);
  // Opening the tab doesn't clear the news yet; leaving it does, whether by closing the storage
  // or, as at the end, by turning to another tab.
  EXPECT_TRUE(HasEntryNews(button));
  storage.Close();
  Frame();
  EXPECT_FALSE(HasEntryNews(button));
  isNew = true;
  OpenStorage(WeaponSub).Close();
  Frame();
  EXPECT_TRUE(HasEntryNews(button)) << "he has seen weapons";
  OpenStorage(ViceEquipmentSub);
  // The screen is the same object as at the first opening, so the old reference still serves.
  Touch(storage, "StuffButton");
  EXPECT_FALSE(IsShown(storage, "ViceEquipmentButton/RedPoint"));
  ForgetSetMetaData();
}

TEST_F(StorageRoom, SellsAsManyAsTheFieldSaysWhenTheButtonIsPressed) {
  auto& storage = OpenStorage(StuffSub);
  const int before = Money(WARSHIP::ECurrencyType_Gold);
  Touch(&CellOf(storage, "StuffGrid", 0));
  // The minus sign is ignored: 3 plates are sold, 17 become 14, at 300 gold each.
  Type(storage, "StuffSellComfirmDialog/Input", "-3");
  Touch(storage, "StuffSellComfirmDialog/SellButton");
  EXPECT_EQ(Held(kPlate), 14u);
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Gold), before + 900);
  EXPECT_FALSE(IsShown(storage, "StuffSellComfirmDialog"));
  Touch(&CellOf(storage, "StuffGrid", 0));
  // More than he has is cut down to the 14 left, and the emptied stack leaves the list.
  Type(storage, "StuffSellComfirmDialog/Input", "99999");
  Touch(storage, "StuffSellComfirmDialog/SellButton");
  EXPECT_EQ(Held(kPlate), 0u);
  EXPECT_EQ(TextsOf(storage, "StuffCounter"), "500, 500");
}

TEST_F(StorageRoom, OnlyWhatItsTabHoldsClosesADialog) {
  // Sends one new item as the server would; the kind decides which tab it belongs to.
  const auto comes = [&](std::uint32_t id, std::uint32_t kind) {
    Receive(SM_ITEM_APPEND, {.Item = TCltItemInfo{.ItemID = id, .StdItemId = kind, .Count = 1}});
  };
  auto& storage = OpenStorage(StuffSub);
  Touch(&CellOf(storage, "StuffGrid", 0));
  // A fuel can isn't listed under this tab, so the open dialog must survive it. The plate that
  // follows is, and closes the dialog.
  comes(50, kFuelCan);
  EXPECT_TRUE(IsShown(storage, "StuffSellComfirmDialog"));
  comes(51, kPlate);
  EXPECT_FALSE(IsShown(storage, "StuffSellComfirmDialog"));
}

TEST_F(StorageRoom, NoDialogWaitsForThePlayerWhoComesBack) {   // something else may have led him away
  // Checks that the dialog is open before the screen closes, since otherwise its absence
  // afterwards would prove nothing. The same screen object is pushed again, so anything left open
  // in it would show.
  const auto staysOpen = [&](Screen& screen, const char* dialog) {
    EXPECT_TRUE(IsShown(screen, dialog));
    screen.Close();
    Pass(0.5f);
    PushUI(screen, nullptr);
    Pass(0.5f);
    return IsShown(screen, dialog);
  };
  auto& storage = OpenStorage(ItemSub);
  Touch(&CellOf(storage, "ItemGrid", 0));
  EXPECT_FALSE(staysOpen(storage, "ItemDialog"));
  Open<StorgaeComposeUILogic>();
  auto& workshop = Shown<StorgaeComposeUILogic>();
  Touch(&CellOf(workshop, "ItemGrid", 0));
  EXPECT_FALSE(staysOpen(workshop, "ComposeDialog"));
  Open<StorageBreakUILogic>();
  auto& breaking = Shown<StorageBreakUILogic>();
  Touch(&CellOf(breaking, "WeaponBaseGrid", 0));
  Touch(breaking, "BreakButton");
  EXPECT_FALSE(staysOpen(breaking, "WeaponsBreakDialog"));
}

TEST_F(StorageRoom, OpensCratesTogetherAfterAChoice) {
  auto& storage = OpenStorage(ItemSub);
  Touch(&CellOf(storage, "ItemGrid", 1));
  // The page shows what a single crate gives, 20, however many are opened; two crates therefore
  // yield 40 of the chosen thing.
  Type(storage, "ItemDialog/Input", "2");
  Touch(storage, "ItemDialog/UseButton");
  auto& choice = Shown<SelectItemUILogic>();
  EXPECT_EQ(TextsOf(choice, "Number"), "20, 20, 20, 20, 20, 20");
  Touch(choice, "OKButton");
  EXPECT_EQ(Held(kCrate), 3u) << "nothing was chosen";
  // The button is looked up in its cell anew for each touch.
  const auto button = [&](int index) { return GetUIGameObject(CellOf(choice, "RewardGrid", index), "SelectButton"); };
  Touch(button(0));
  Touch(button(2));
  // The crate's row names the row of offers by its first parameter. Both amounts are noted before
  // opening, so the gain of each can be told apart.
  const auto offers = GetMetaData<StdItem_Select>(GetMetaData<StdItem_Stuff>(int(kCrate))->item_to_xxx_param1);
  const std::uint32_t first = Held(std::uint32_t(offers->item_id_1)), third = Held(std::uint32_t(offers->item_id_3));
  Touch(choice, "OKButton");
  EXPECT_EQ(Held(kCrate), 1u);
  EXPECT_EQ(Held(std::uint32_t(offers->item_id_1)), first) << "the second tick has moved the first";
  EXPECT_EQ(Held(std::uint32_t(offers->item_id_3)), third + 40);
  Frame();
  Frame();
  EXPECT_FALSE(choice.IsVisible());
}

TEST_F(StorageRoom, ABoxWithoutAChoiceDoesntShowThatOfTheLastOne) {
  // A copy, so that the parameter can be changed below without touching the table's own row.
  StdItem_Stuff box = *GetMetaData<StdItem_Stuff>(int(kCrate));
  SelectItemUILogic::Show(box, 1);
  auto& choice = Shown<SelectItemUILogic>();
  ASSERT_EQ(TextsOf(choice, "Number"), "20, 20, 20, 20, 20, 20");
  choice.Close();
  Frame();
  // No offers are found under this number, so the numbers of the box shown before must vanish and
  // the OK button must open nothing.
  box.item_to_xxx_param1 = 990001;
  SelectItemUILogic::Show(box, 1);
  EXPECT_EQ(TextsOf(Shown<SelectItemUILogic>(), "Number"), "");
  Touch(choice, "OKButton");
  EXPECT_EQ(Held(kCrate), 3u);
}

TEST_F(StorageRoom, RaisesAWeaponByStepsOrAllTheWay) {
  // Hands over what the way to rank 4 costs, leaving out entries of 10000 and more.
  for (const CostItem& item : CostToRank(*Datas<Weapons>().GetWeapon(101), 4))
    if (item.mCount < 10000) standin::Give(room, std::uint32_t(item.itemId), std::uint32_t(item.mCount));
  Open<StorageWeaponRankUpDialog>().ShowWeaponRankDialog(101);
  auto& dialog = Shown<StorageWeaponRankUpDialog>();
  Touch(dialog, "OneKeyLevelOptionButton");
  Frame();
  // The sprite behind an option tells whether it is the chosen one: option 0 is at first, and the
  // other two look alike.
  const auto look = [&](int option) {
    return GetUIComponet<Sprite>(CellOf(dialog, "OneKeyLevelOptionGrid", option), "LevelBackground")->spriteName;
  };
  EXPECT_NE(look(0), look(1)) << "the chosen rank";
  EXPECT_EQ(look(1), look(2));
  Touch(&CellOf(dialog, "OneKeyLevelOptionGrid", 2));
  // Read before the touch, because afterwards the label may already show the price of the next
  // step.
  const std::string price = TextOf(dialog, "MoneyCount");
  const int before = Money(WARSHIP::ECurrencyType_Gold);
  Touch(dialog, "RankUpButton");
  EXPECT_EQ(Datas<Weapons>().GetWeapon(101)->Level(), 2u);
  EXPECT_EQ(ToText(before - Money(WARSHIP::ECurrencyType_Gold)), price);
  Frame();
  Touch(dialog, "OneKeyLevelUpButton");
  auto& bill = Shown<StorageWeaponOneKeyRankUpExpendDialog>();
  const int gold = Money(WARSHIP::ECurrencyType_Gold);
  // The bill is read while it is still open. Gold stands first in it, so just the beginning is
  // compared with what was really paid.
  const std::string sums = TextsOf(bill, "RewardNum");
  Touch(bill, "OKButton");
  EXPECT_EQ(Datas<Weapons>().GetWeapon(101)->Rank(), 4u);
  EXPECT_TRUE(sums.starts_with(GameUtil::SpiltMoney(std::uint32_t(gold - Money(WARSHIP::ECurrencyType_Gold))))) << sums;
}

TEST_F(StorageRoom, ARefusalLeavesAllAsItWasAndTheButtonWorksAgain) {
  Open<StorageWeaponRankUpDialog>().ShowWeaponRankDialog(101);
  auto& dialog = Shown<StorageWeaponRankUpDialog>();
  // Materials are given for this step, so that the missing gold is what the server refuses for.
  const Cost cost = CostOfWeaponStep(*Datas<Weapons>().GetWeapon(101));
  standin::Give(room, std::uint32_t(cost.items[0].itemId), 5);
  auto& gold = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold;
  // Emptied in the server's record and put back below; the weapon must stay at level 1 until then
  // and reach 2 with the same button.
  const std::uint32_t before = std::exchange(gold, 0);
  Touch(dialog, "RankUpButton");
  EXPECT_EQ(Datas<Weapons>().GetWeapon(101)->Level(), 1u);
  EXPECT_FALSE(Toasts().empty());
  gold = before;
  Frame();
  Touch(dialog, "RankUpButton");
  EXPECT_EQ(Datas<Weapons>().GetWeapon(101)->Level(), 2u);
}

TEST_F(StorageRoom, BreaksManyWeaponsAfterAQuestionAboutTheGoodOnes) {
  Open<StorageBreakUILogic>();
  auto& screen = Shown<StorageBreakUILogic>();
  // One touch here ticks all 8 weapons.
  Touch(&CellOf(screen, "SelectGrid", 0));
  OpenByName("EmailUILogic");
  Pass(1);
  GameManager::UIManager().BackUIFrame();
  Pass(1);
  EXPECT_EQ(TextOf(screen, "BreakButton/Count"), "8") << "ticks stay under another page";
  // The rewards are asked of the server when the dialog opens, so they are right only after a
  // frame; until then each may read 1.
  Touch(screen, "BreakButton");
  Frame();
  EXPECT_NE(TextsOf(screen, "RewardNum"), "1, 1, 1, 1, 1, 1, 1, 1") << "the server told what they give";
  // Turning this on adds 160 to the rewards, and the same 160 must arrive as currency once the
  // weapons are broken.
  Turn(screen, "TuLiaoButton");
  EXPECT_TRUE(TextsOf(screen, "RewardNum").ends_with(", 160"));
  const int before = Money(WARSHIP::ECurrencyType_Skin);
  Touch(screen, "BreakAllButton");
  EXPECT_EQ(Datas<Weapons>().GetWeaponCount(), 8);
  // This is the manager and not the question itself; the top page is fetched at the touch, when
  // the frames in between have brought the question up.
  auto& question = GameManager::UIManager();
  Frame();
  Frame();
  Touch(*question.GetTopUI(), "OKButton");
  Pass(0.5f);
  EXPECT_EQ(Datas<Weapons>().GetWeaponCount(), 0);
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Skin), before + 160);
  EXPECT_EQ(TextOf(screen, "BreakButton/Count"), "0");
}

TEST_F(StorageRoom, MakesThingsOutOfOthers) {
  constexpr std::uint32_t kRough = 1201011, kStandard = 1201012;
  // One standard piece takes 5 rough ones, so 420 allow 84, which is also the limit for a typed
  // 843.
  standin::Give(room, kRough, 420);
  standin::Give(room, kStandard, 133);
  Open<StorgaeComposeUILogic>();
  auto& workshop = Shown<StorgaeComposeUILogic>();
  Type(workshop, "SearchInput", GetMetaData<StdItem_Stuff>(int(kStandard))->item_name);
  Touch(&CellOf(workshop, "ItemGrid", 0));
  Touch(workshop, "ComposeDialog/MaxNumButton");
  const auto input = GetUIComponet<InputField>(*workshop.GetGameObject(), "ComposeDialog/Input");
  EXPECT_EQ(input->Value(), "84");
  Type(workshop, "ComposeDialog/Input", "843");
  EXPECT_EQ(input->Value(), "84") << "what will be made";
  // The field is left again after the zero is typed, and by then it must hold 1, the least that
  // can be made.
  input->SetSelected(true);
  Type(workshop, "ComposeDialog/Input", "0");
  input->SetSelected(false);
  EXPECT_EQ(input->Value(), "1");
  const int before = Money(WARSHIP::ECurrencyType_Gold);
  // Three pieces use 15 of the 420 rough ones and cost 80 gold each, 240 together.
  Type(workshop, "ComposeDialog/Input", "3");
  EXPECT_NE(TextOf(workshop, "ComposeDialog/Item1/RewardLabel").find("/240"), std::string::npos) << "before it is paid";
  Touch(workshop, "ComposeDialog/ComposeBtn");
  EXPECT_EQ(Held(kRough), 405u);
  EXPECT_EQ(Held(kStandard), 136u);
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Gold), before - 240);
  EXPECT_FALSE(IsShown(workshop, "ComposeDialog"));
  EXPECT_EQ(TextsOf(workshop, "StuffCounter"), "136");
  Type(workshop, "SearchInput", "");
  EXPECT_GT(GetUIGameObject(*workshop.GetGameObject(), "ItemGrid")->ChildCount(), 8u)
      << "a search hides nothing for good";
}

TEST_F(StorageRoom, ATouchFurtherDownOpensTheRecipeThatStandsThere) {
  Open<StorgaeComposeUILogic>();
  auto& workshop = Shown<StorgaeComposeUILogic>();
  // After scrolling, a cell may show another recipe than at first. The expected name is therefore
  // read from the touched cell and not from a fixed place in the table.
  GetUIGameObject(*workshop.GetGameObject(), "ItemGrid")->GetInParents<ScrollView>()->MoveRelative({0, 1500, 0});
  Frame();
  SceneObject& recipe = CellOf(workshop, "ItemGrid", 5);
  Touch(&recipe);
  EXPECT_EQ(TextOf(workshop, "ComposeDialog/WeaponName"), GetUIComponet<Label>(recipe, "StuffName")->text);
}

TEST_F(StorageRoom, RecipesStayWhereTheyAreWhileHeWorks) {
  standin::Give(room, 1201011, 5);   // for one piece: after it the recipe is no longer a possible one
  Open<StorgaeComposeUILogic>();
  auto& workshop = Shown<StorgaeComposeUILogic>();
  // The names are compared as one text, so a recipe that merely changes its place would be noticed
  // too.
  const std::string before = TextsOf(workshop, "StuffName");
  Touch(&CellOf(workshop, "ItemGrid", 0));
  Touch(workshop, "ComposeDialog/MaxNumButton");
  Touch(workshop, "ComposeDialog/ComposeBtn");
  EXPECT_FALSE(IsShown(workshop, "ComposeDialog"));
  EXPECT_EQ(TextsOf(workshop, "StuffName"), before);
}

TEST_F(StorageRoom, UsesUpTheLeastTrainedOfTheCrewWhoHaveNoPost) {
  using PROTO_MEMBER::TMemberProp;
  Datas<MemberGroups>().mMemberShipGroup[1] = {"posted"};
  // All four are of the kind the recipe wants and differ in post, promotion and level, so each
  // reason for passing someone over is tried.
  for (const TMemberProp& member :
       {TMemberProp{.std_id = 7, .obj_id = "posted", .level = 1, .stage = 1},
        TMemberProp{.std_id = 7, .obj_id = "promoted", .level = 1, .stage = 1, .pormote_rank = 1},
        TMemberProp{.std_id = 7, .obj_id = "old", .level = 9, .stage = 1},
        TMemberProp{.std_id = 7, .obj_id = "young", .level = 2, .stage = 1}})
    Datas<Members>().AddMemberProp(member);
  // The same kind fills both slots, so nobody may be picked twice.
  const StdItemCompose recipe{.Co_nsume_item1 = 7,
                              .Co_itemType1 = 5,
                              .Co_nsume_num1 = 1,
                              .Co_nsume_item2 = 7,
                              .Co_itemType2 = 5,
                              .Co_nsume_num2 = 1};
  // Level 2 goes before level 9. The promoted one is passed over although his level is only 1, so
  // a promotion outweighs the level.
  EXPECT_EQ(MembersFor(recipe, 1), (List<std::string>{"young", "old"}));
  // Three pieces need six members and there are four: the answer is nothing at all, not a shorter
  // list.
  EXPECT_FALSE(MembersFor(recipe, 3));
}

TEST_F(StorageRoom, AsksBeforeItUsesUpWhoServes) {
  using PROTO_MEMBER::TMemberProp;
  constexpr int kManual = 1001;   // of StdItemCompose: made of two cadets
  const auto cadet = std::uint32_t(GetMetaData<StdItemCompose>(kManual)->Co_nsume_item1);
  // The cadets are entered with the server and the client alike: the one has to use them up, the
  // other has to offer them.
  auto& crew = room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members;
  for (const char* id : {"ashore", "promoted"}) {
    // The two differ in stage alone; it is the one at stage 2 whose loss needs a question.
    crew.push_back(
        TMemberProp{.std_id = cadet, .obj_id = id, .level = 1, .stage = id == std::string("promoted") ? 2u : 1u});
    Datas<Members>().AddMemberProp(crew.back());
  }
  Open<StorgaeComposeUILogic>();
  auto& workshop = Shown<StorgaeComposeUILogic>();
  Type(workshop, "SearchInput", GetMetaData<StdItem_Stuff>(GetMetaData<StdItemCompose>(kManual)->Target_id)->item_name);
  Touch(&CellOf(workshop, "ItemGrid", 0));
  Touch(workshop, "ComposeDialog/ComposeBtn");
  Frame();
  Frame();
  // Until the question is answered nobody may be gone.
  EXPECT_TRUE(Datas<Members>().GetMemberProp("promoted"));
  Answer();
  EXPECT_FALSE(Datas<Members>().GetMemberProp("promoted"));
}

TEST_F(StorageRoom, SellsBattleItems) {
  using namespace PROTO_ARENA_ITEM;
  // The third has no number set and counts as used up, so two cells remain.
  room.Kept(SM_ARENA_ITEM_LIST).ArenaItems = {TArenaItem{.ID = 1, .Num = 6}, TArenaItem{.ID = 9, .Num = 2},
                                              TArenaItem{.ID = 2}};
  room.Tell(SM_ARENA_ITEM_LIST);
  auto& storage = OpenStorage(AreanItemSub);
  EXPECT_EQ(TextsOf(storage, "StuffCounter"), "2, 6") << "the better ones first, none that is used up";
  const int before = Money(WARSHIP::ECurrencyType_Gold);
  // The second cell holds the 6 of the first item sent; 2 of them bring 150 gold each.
  Touch(&CellOf(storage, "StuffGrid", 1));
  Type(storage, "StuffSellComfirmDialog/Input", "2");
  Touch(storage, "StuffSellComfirmDialog/SellButton");
  EXPECT_EQ(TextsOf(storage, "StuffCounter"), "2, 4");
  EXPECT_EQ(Money(WARSHIP::ECurrencyType_Gold), before + 300);
  EXPECT_FALSE(IsShown(storage, "StuffSellComfirmDialog"));
}

TEST_F(StorageRoom, ShowsTheStarCardsThatCameOutAndNoneThatAreOnlyToldAnew) {
  using namespace PROTO_STARMAP;
  // Sends the cards as news and reports whether their page came up. They share one kind and differ
  // in their own ids, so it is by these that known cards can be told from new ones.
  const auto tell = [&](const List<Text>& cards) {
    TSM_STARMAP_STARCARD_INFO news;
    for (const Text& card : cards)
      news.StarCardData.push_back(TStarCardData{.StarCardStdId = 171, .StarCardSId = card});
    room.Send(SM_STARMAP_STARCARD_INFO, news);
    Frame();
    Frame();
    return IsOpenByName("ItemToasByStarCardtUILogic");
  };
  OpenStorage(ItemSub);
  room.Send(SM_STARMAP_STARCARD_INFO_INIT, {});
  EXPECT_TRUE(tell({"a", "b"}));
  // Left open, the page would make the second answer true whatever the client did.
  CloseByName("ItemToasByStarCardtUILogic");
  Frame();
  Frame();
  // The list starts anew, but the client still remembers both cards and must not show them again.
  room.Send(SM_STARMAP_STARCARD_INFO_INIT, {});
  EXPECT_FALSE(tell({"a", "b"}));
}

TEST_F(StorageRoom, BattleItemsStandByTheirOwnQualityThenByTheirId) {
  using namespace PROTO_ARENA_ITEM;
  // A changed copy of the row takes its place, so that item 2 stands above the others by quality.
  StdArenaItem best = *GetMetaData<StdArenaItem>(2);
  best.item_quality = 9;
  SetMetaData(std::move(best));
  // Each number equals its id, so the counts read as the order of the items. They are sent as 3,
  // 1, 2, an order that would not pass if merely kept.
  Receive(SM_ARENA_ITEM_LIST, {.ArenaItems = {TArenaItem{.ID = 3, .Num = 3}, TArenaItem{.ID = 1, .Num = 1},
                                              TArenaItem{.ID = 2, .Num = 2}}});
  EXPECT_EQ(TextsOf(OpenStorage(AreanItemSub), "StuffCounter"), "2, 1, 3");
}

TEST_F(StorageRoom, NoWayLeadsToABreakDownThatIsSwitchedOff) {
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::Area, .AreaMark = 1});
  // The active mark is left unset, which switches the break-down off.
  SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::BreakingUpInBulk});
  OpenStorage(BreakSub);
  // The newest toast must give the reason, and the page must not open behind it.
  EXPECT_EQ(Toasts().back(), Localise("ID_WorkNotPublic"));
  EXPECT_FALSE(IsOpenByName("StorageBreakUILogic"));
}
