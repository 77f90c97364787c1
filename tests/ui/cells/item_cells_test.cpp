// Cells of items, and what the player can pay with.
#include "tests/fixtures/lobby.h"

#include "core/doors/tips.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "tables/StdWeapon.h"
#include "ui/cells/Common2023Item.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/touch.h"

namespace {
// Puts item cells, currency bars and a title bar on one screen, feeds them made-up items and
// amounts, and checks the texts, sprites and places that come out. The fixture first registers
// templates, texts and table rows, then opens the screen and lets half a second pass, so a test
// begins with a screen that stands. Tests fill a cell through its own method and read the result
// from scene objects by path. The bars draw on the shared Currencies data, so those tests change
// the purse and watch what the bars make of it.
struct CellsSample : Screen {
  Slot<SimpleItemBase> mOlder{this, "Older"};
  Slot<NewSimpleItemBase> mNewer{this, "Newer"};
  Slot<Common2023Item> m2023{this, "Rich"};
  Slot<Common2025Item> m2025{this, "Lean"};
  Slot<TaskItemContentItem> mPrize{this, "Prize"};
  Slot<PlayerGoldDimaondUI> mMoney{this, "Money"};
  Slot<NewPlayerGoldDimaondUI> mStrip{this, "Strip"};
  Slot<NewCurrencyUI> mCurrencies{this, "Currencies"};
  Slot<TopBarUI> mTop{this, "Top"};
};
const TemplateOf<CellsSample> kSample{"CellsSample"};

// The names under CellsSample must match the names its slots are bound to. Money is spelled out
// here instead of using a template: its labels have their pivot at the right, so a longer amount
// reaches further left, towards the neighbouring group.
constexpr const char* kTemplates = R"ui(
@ CellsSample      new screen
  Older            use=SimpleItem at=0,0
  Newer            use=NewSimpleItem at=200,0
  Rich             use=Item2023 at=400,0
  Lean             use=Item2025 at=-200,0
  Prize            use=TaskPrize at=-400,0
  Money            at=0,200 size=900,44
    UserSuperDiamond tap at=400,0 size=100,40
      Label        label at=0,0 size=90,20 pivot=right
      Icon         sprite=gem size=30,30
      "Icon (1)"   sprite=divider size=4,30
    UserDiamond    tap at=0,0 size=100,40
      Label        label at=0,0 size=90,20 pivot=right
      Icon         sprite=gold size=30,30
      "Icon (1)"   sprite=divider size=4,30
  Strip            use=CurrencyStrip at=0,250
  Currencies       use=CurrencyList at=0,-200
  Top              use=TopBar at=0,300
)ui";

struct Cells : Lobby, testing::Test {
  Cells() {
    AddTemplates(kTemplates, "test");
    SetLocalText("ID_Drum", "Drum");
    SetLocalText("ID_WeaponSlot_Torpedo", "Torpedoes");
    // The item_term makes the cells show LimitTime, and quality 3 gives the grounds that the tests
    // expect, such as S_blue.
    SetMetaData(
        StdItem_Stuff{.id = 1, .item_name = {"ID_Drum"}, .item_type = 9, .item_quality = 3, .item_term = 90000});
    // Item 2 leads to member 50 through item_to_xxx_param1. That member has expmember set, so the
    // cells show ExpSprite and hide the stars although the item has a star count of 2.
    SetMetaData(
        StdItem_Stuff{.id = 2, .item_type = 5, .item_quality = 4, .warshiporweapon_star = 2, .item_to_xxx_param1 = 50});
    SetMetaData(StdMemberProp{.memberid = 50, .expmember = 1});
    SetMetaData(
        StdItem_Stuff{.id = 3, .item_type = 3, .warshiporweapon_star = 3, .warship_type = 2, .item_to_xxx_param1 = 60});
    SetMetaData(StdWeapon{.weapon_id = 60, .Type = 3});
    SetMetaData(StdItem_Stuff{.id = 4, .item_type = 4, .tips_show_type = 1});
    Open<CellsSample>();
    Pass(0.5f);
  }
  // Members are initialised before the constructor's body runs, so this reference is taken before
  // Open. The tests rely on GetUI and Open meaning the same object.
  CellsSample& screen = GetUI<CellsSample>();
  std::string SpriteOf(const char* path) { return GetUIComponet<Sprite>(*screen.GetGameObject(), path)->spriteName; }
  float IconHeight() { return GetUIComponet<Texture>(*screen.GetGameObject(), "Older/ItemIcon")->height; }
  // The tip hangs under the top of the scene and not under the sample screen. If no such frame is
  // found, that counts as not shown.
  bool IsTipShown() {
    const auto tip = GetUIGameObject(Scene().Top(), "TipsFrame");
    return tip && tip->IsActiveInHierarchy();
  }
  // Presses without letting go and waits long enough for a tip to come. A test that brings one up
  // puts it away itself with HideTip.
  void Hold(const char* path) {
    EventListener::Get(*GetUIGameObject(*screen.GetGameObject(), path)).HearPress(true);
    Pass(0.5f);
  }
};
}

TEST_F(Cells, TheOlderCellMarksWhatAnItemIs) {
  screen.mOlder->UpdateData(1, "7 of 9");
  EXPECT_EQ(TextOf(screen, "Older/ItemName"), "Drum");
  EXPECT_EQ(TextOf(screen, "Older/Count"), "7 of 9");
  // The label takes any text, but the count is a number: "7 of 9" yields 0, while the plain "12"
  // below yields 12.
  EXPECT_EQ(screen.mOlder->Count(), 0);
  EXPECT_EQ(SpriteOf("Older/BGSprite"), "S_blue");
  EXPECT_TRUE(IsShown(screen, "Older/LimitTime"));
  EXPECT_FALSE(IsShown(screen, "Older/StarLevel"));
  // The icon's height goes with the item: 72 for item 1, 56 for the crew member, 62 for item 4.
  EXPECT_EQ(IconHeight(), 72);
  screen.mOlder->UpdateData(2, "12");   // a crew member who only gives experience
  EXPECT_EQ(screen.mOlder->Count(), 12);
  EXPECT_EQ(IconHeight(), 56);
  EXPECT_TRUE(IsShown(screen, "Older/ExpSprite"));
  EXPECT_FALSE(IsShown(screen, "Older/StarLevel"));
  // The cell is used again for another item, so the mark left by item 1 has to be taken away.
  EXPECT_FALSE(IsShown(screen, "Older/LimitTime"));
  screen.mOlder->UpdateData(4, "1");
  EXPECT_EQ(IconHeight(), 62);
  EXPECT_FALSE(IsShown(screen, "Older/ExpSprite"));
  // There is no row 99. The older cell then hides altogether, while the newer one in a later test
  // stays as it was.
  screen.mOlder->UpdateData(99, "1");
  EXPECT_FALSE(screen.mOlder->IsVisible());
}

TEST_F(Cells, AShipThatThePlayerHasIsMarked) {
  SetMetaData(StdItem_Stuff{.id = 5, .item_type = 2, .item_to_xxx_param1 = 70});
  screen.mOlder->UpdateData(5, "1");
  EXPECT_EQ(TextOf(screen, "Older/Count"), "1");
  // Ship 70 is the one that item 5 leads to. Once it is in the player's list, the same call puts
  // the "have" text in place of the count.
  Receive(PROTO_WARSHIP::SM_WARSHIP_LIST, {.Warships = {PROTO_WARSHIP::TWarshipData{.StdWarshipID = 70, .Rank = 1}}});
  screen.mOlder->UpdateData(5, "1");
  EXPECT_EQ(TextOf(screen, "Older/Count"), Localise("ID_Shop_Have"));
}

TEST_F(Cells, TheNewerCellsNameWeaponsAndKeepTheirLookWithoutAnItem) {
  screen.mNewer->UpdateData(3, "1", 5);
  EXPECT_EQ(screen.mNewer->ItemIndex(), 5);
  EXPECT_EQ(SpriteOf("Newer/ShipType"), "Y驱逐舰");
  EXPECT_TRUE(IsShown(screen, "Newer/RewardLevel"));
  // For a missing item the index still moves on to 6, but the label keeps the "1" of the item
  // before and doesn't take the "2".
  screen.mNewer->UpdateData(99, "2", 6);
  EXPECT_EQ(TextOf(screen, "Newer/RewardLabel"), "1");
  EXPECT_EQ(screen.mNewer->ItemIndex(), 6);

  // The lock is set before the data, so UpdateData must not clear it.
  screen.m2023->SetLock(true);
  screen.m2023->UpdateData(1, "3");
  screen.m2025->UpdateData(1, "3");
  EXPECT_TRUE(IsShown(screen, "Rich/sprStatusLock"));
  EXPECT_FALSE(IsShown(screen, "Rich/sprCanReward"));
  EXPECT_EQ(SpriteOf("Rich/sprBgLittle"), "iconBottomNewD3_03");
  EXPECT_EQ(SpriteOf("Lean/sprQualityBG"), "wuQiIteamDi03");
  screen.m2023->SetItemName("ID_WeaponSlot_Torpedo");
  EXPECT_EQ(TextOf(screen, "Rich/lblName"), "Torpedoes");
}

TEST_F(Cells, APrizeIsAnItemOrAMemberOfTheCrew) {
  // The count comes first here and the item second, the other way round from UpdateData. The count
  // may also be a text with colour marks, and a crew member may stand in place of the item's
  // number.
  screen.mPrize->ReloadDatas(5, 1);
  EXPECT_EQ(TextOf(screen, "Prize/ItemName"), "Drum");
  EXPECT_EQ(TextOf(screen, "Prize/ItemLabel"), "5");
  EXPECT_EQ(SpriteOf("Prize/BGSprite"), "S_blue");
  EXPECT_TRUE(IsShown(screen, "Prize/LimitTime"));
  screen.mPrize->ReloadDatas("[ff0000]2[-]/3", 2);   // gives only experience
  EXPECT_TRUE(IsShown(screen, "Prize/ExpSprite"));
  EXPECT_FALSE(IsShown(screen, "Prize/StarLevel"));
  // Member 51 finds its picture through membericonid 9 in StdMember. Its four stars are to replace
  // the experience mark left by item 2.
  SetMetaData(StdMemberProp{.memberid = 51, .member_name = {"ID_Drum"}, .membericonid = 9, .memberstar = 4});
  SetMetaData(StdMember{.id = 9, .Smallicon = "lin"});
  screen.mPrize->ReloadDatas("1", PROTO_MEMBER::TMemberProp{.std_id = 51, .stage = 7});
  EXPECT_EQ(SpriteOf("Prize/BGSprite"), "S_violet");
  EXPECT_TRUE(IsShown(screen, "Prize/StarLevel"));
  EXPECT_FALSE(IsShown(screen, "Prize/ExpSprite"));
  Hold("Prize");
  EXPECT_TRUE(IsTipShown());
  ::HideTip();
  // With an unknown item the name is emptied, so nothing of the member shown before remains there.
  screen.mPrize->ReloadDatas(1, 99);
  EXPECT_EQ(TextOf(screen, "Prize/ItemName"), "");
}

TEST_F(Cells, GroundsGoByQualityAndScale) {
  // The place in the list is the scale, all for quality 3. Scales 3 and 6 share one ground.
  const char* names[] = {"iconBottomNewD4_03", "iconBottomNewD3_03", "iconBottomNewD2_03", "iconBottomNewD_03",
                         "iconDi04",           "wuQiIteamDi04",      "iconBottomNewD_03"};
  for (int scale = 0; scale < 7; ++scale) EXPECT_EQ(UIUtil2023::GetItemBG(3, scale), names[scale]);
}

TEST_F(Cells, ABoxThatListsItsContentsHasNoTipInTheOlderCellOnly) {
  screen.mOlder->UpdateData(4, "1");
  Hold("Older");
  EXPECT_FALSE(IsTipShown());
  screen.m2023->UpdateData(4, "1");
  Hold("Rich");
  EXPECT_TRUE(IsTipShown());
  ::HideTip();
}

TEST_F(Cells, TheClassicBarFollowsThePurseAndMakesRoomForLongerAmounts) {
  // Currency 11 is the amount under UserSuperDiamond, whose width decides where UserDiamond
  // stands.
  const auto set = [](int diamonds) { Datas<Currencies>().SetAmount(11, diamonds); };
  Datas<Currencies>().SetAmount(1, 5);
  set(9999);
  const auto place = [&] { return GetUIGameObject(*screen.GetGameObject(), "Money/UserDiamond")->position.x; };
  const float wide = place();
  EXPECT_LT(wide, 400 - 60);
  set(10000);
  // Digits are grouped by four, so 9999 has no comma and 10000 becomes "1,0000". Those two more
  // characters push the neighbour to the left.
  EXPECT_EQ(TextOf(screen, "Money/UserSuperDiamond/Label"), "1,0000");
  const float wider = place();
  EXPECT_LT(wider, wide);
  set(1);
  EXPECT_EQ(place(), wider);   // a shorter one keeps the room
  // Unlike a change of the purse, this call lays the bar out afresh, and the short amount gives
  // its room back.
  screen.mMoney->UpdateGoldDiamond(2);
  EXPECT_GT(place(), wider);
}

TEST_F(Cells, AConfiguredBarShowsWhatItIsAskedFor) {
  auto& amounts = Datas<Currencies>().CurrencyDic;
  amounts[2] = 123456;
  amounts[11] = 7;
  screen.mStrip->SetAllCurrency({2, -1, 11});
  EXPECT_EQ(TextsOf(screen, "Label").find("12,3456") != std::string::npos, true);
  const auto cell = [&](const char* name) {
    return GetUIGameObject(*screen.GetGameObject(), std::string("Strip/") + name);
  };
  const float first = cell("2")->position.x;
  // The strip fills from right to left: 11 comes later in the list and stands more than 60 to the
  // left of 2.
  EXPECT_LT(cell("11")->position.x, first - 60);
  screen.mStrip->SetAllCurrency({11});
  // A currency that is no longer asked for keeps its object but is switched off, and 11 moves up
  // into the first place.
  EXPECT_FALSE(cell("2")->IsActive());
  EXPECT_EQ(cell("11")->position.x, first);
  screen.mStrip->SetRootActive(false);
  // The amount changes while the strip is hidden. It has to be up to date once the strip is shown
  // again.
  Datas<Currencies>().SetAmount(11, 8);
  screen.mStrip->SetRootActive(true);
  EXPECT_EQ(TextOf(screen, "Strip/11/Label"), "8");
  screen.mCurrencies->UpdateCurrency({2, 11, 1});
  screen.mCurrencies->UpdateCurrency({11});
  EXPECT_EQ(GetUIGameObject(*screen.GetGameObject(), "Currencies")->GetBelow<Label>().size(), 1u);
}

TEST_F(Cells, TheHomeKeyActsWhenItGoesDownAndWhenItComesUp) {
  int homes = 0;
  screen.mTop->Init("Shop");
  screen.mTop->EventHomeButton([&] { ++homes; });
  auto& key = EventListener::Get(*GetUIGameObject(*screen.GetGameObject(), "btn_HomeButton"));
  key.HearPress(true);
  key.HearPress(false);
  // One tap calls the handler twice, on the press and on the release, so a handler given here must
  // bear being called again.
  EXPECT_EQ(homes, 2);
  EXPECT_EQ(TextOf(screen, "lbl_Title"), "Shop");
  Touch(screen, "btn_CloseButton");
  Pass(0.5f);
  EXPECT_FALSE(screen.IsVisible());
}

TEST_F(Cells, ABubbleComesAfterATenthOfASecondAndFitsItsText) {
  const auto owner = GetUIGameObject(*screen.GetGameObject(), "Older");
  ShowBattleTip({"Fuel drives ships"}, owner);
  // Hiding the tip before its delay is over must also call off the bubble that is still waiting.
  HideBattleTip();
  Pass(0.3f);
  const auto bubble = GetUIGameObject(Scene().Top(), "BattleTipsFrame");
  EXPECT_FALSE(bubble->IsActiveInHierarchy());
  PointerDown(0, {0, 0});
  ShowBattleTip({"Fuel drives ships"}, owner);
  Pass(0.3f);
  EXPECT_TRUE(bubble->IsActiveInHierarchy());
  const auto tips = GetUIComponet<Label>(*bubble, "Tips");
  // The ground is as wide as the printed text, cut to whole units, plus 40: a text of 97.6 would
  // give 137.
  EXPECT_EQ(GetUIComponet<Sprite>(*bubble, "BGSprite")->width, std::trunc(tips->PrintedSize().x) + 40);
  PointerUp(0, {0, 0});
  Frame();
  EXPECT_FALSE(bubble->IsActiveInHierarchy());
}
