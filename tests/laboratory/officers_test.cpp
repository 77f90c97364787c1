// Support officers from the laboratory's second tab on. The answers are the stand-in's, the figures those of the rules.
#include "data/global/crew/officer_sheet.h"
#include "data/global/items/storage.h"
#include "laboratory/BattleLabMainUILogic.h"
#include "laboratory/officers/SupportOfficerAddIntimacyUILogic.h"
#include "laboratory/officers/SupportOfficerGetUILogic.h"
#include "laboratory/officers/SupportOfficerLevelUpUILogic.h"
#include "laboratory/officers/SupportOfficerListUILogic.h"
#include "laboratory/officers/SupportOfficerSkinUILogic.h"
#include "laboratory/officers/SupportOfficerStarUpUILogic.h"
#include "laboratory/officers/SupportOfficerStoryUILogic.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerFormula.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/refusals.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/dialogs/DialogUILogic.h"
using namespace PROTO_SUPPORT_OFFICER;

namespace {
// The ids of two officers and four kinds of item. Eve still has to be invited, while Roger is
// there from the start.
constexpr std::uint32_t kEve = 1, kRoger = 2, kLetter = 1480101, kBadge = 1490031, kNotes = 1490035, kCocoa = 1490041;
constexpr int kForCruisers = 1, kDestroyers = 2;

struct OfficersTab : Lobby, testing::Test {
  OfficersTab() {
    OpenMetaData();
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo =
        PROTO_ROLE::TcltRoleInfo{.Level = 30, .Gold = 50000, .MilitaryRank = 40};
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
    room.Kept(SM_SUPPORT_OFFICER_LIST).SuOfficerList = {
        TSupportOfficerData{.SuOfficerStdid = kRoger, .SuOfficerStar = 1, .WarshipType = kForCruisers}};
    room.Send(SM_SUPPORT_OFFICER_LIST, room.Kept(SM_SUPPORT_OFFICER_LIST));
    // The expectations count on these amounts: 53 letters are one invitation of 50 and three over,
    // 60 notes outlast three levels at 3, 6 and 9, and six cocoas are the presents for one story
    // page.
    for (const auto& [item, count] :
         std::map<std::uint32_t, std::uint32_t>{{kLetter, 53}, {kBadge, 30}, {kNotes, 60}, {kCocoa, 6}})
      standin::Give(room, item, count);
    Show(kForCruisers, kEve);
  }
  void Show(int shipType, std::uint32_t officer) {
    BattleLabMainUILogic::Show(EBattleLabMainUIState::SupportOfficer, shipType,
                               GetMetaData<StdSupportOfficer>(int(officer)));
    Frame();
    Frame();
  }
  // The result is empty for an officer he doesn't have, so the tests use it as a yes or no as
  // well.
  static Ref<TSupportOfficerData> Known(std::uint32_t id) {
    return Datas<SupportOfficers>().GetSupportOfficerData(int(id));
  }
  static std::uint32_t Held(std::uint32_t item) { return Datas<Storage>().GetStuffCountByStdID(item); }
  void Tap(const UIBase& screen, const char* button) {
    Touch(screen, button);
    Frame();
    Frame();
  }
  // Without a button's name the touch goes to the cell itself, otherwise to that button inside the
  // cell.
  void Tap(const UIBase& screen, const char* grid, int cell, const char* button = nullptr) {
    SceneObject& object = CellOf(screen, grid, cell);
    Touch(button ? GetUIGameObject(object, button) : Weak<SceneObject>(&object));
    Frame();
    Frame();
  }
  // This needs the hub on an officer he lacks, with letters enough. The touch on the mask puts the
  // welcome away, which would otherwise lie over the hub for the taps that follow.
  void Invite() {
    Tap(Hub(), "btnCompose");
    Pass(1);
    Tap(GetUI<SupportOfficerGetUILogic>(), "Mask");
  }
  BattleLabMainUILogic& Hub() { return GetUI<BattleLabMainUILogic>(); }

  standin::LobbyHere server;
  // This refers into the member above it, so the server has to stay declared first.
  standin::Room& room = server.room;
};
}

TEST_F(OfficersTab, FiftyLettersBringEveAndTheRestHerNextStar) {
  Invite();
  ASSERT_TRUE(Known(kEve));
  EXPECT_EQ(Held(kLetter), 3u);
  EXPECT_FALSE(GetUI<SupportOfficerGetUILogic>().IsVisible());

  auto& level = GetUI<SupportOfficerLevelUpUILogic>();
  Tap(Hub(), "listGrdPropepty", 0);
  // The price comes first, three notes and 2000 gold, then what he holds: 60 notes and 50000 gold,
  // which is written with its comma before the last four digits.
  EXPECT_EQ(TextsOf(level, "lblNumber"), "[FFFFFF]3[-], [FFFFFF]2000[-], 60, 5,0000");
  for (int i = 0; i < 3; ++i) {
    Tap(level, "btnUp");
    Pass(1);   // he reads the next price
  }
  EXPECT_EQ(Datas<SupportOfficers>().GetSupportOfficerLevel(GetMetaData<StdSupportOfficer>(kEve)), 3);
  // The price rises by three notes with each level, so three levels cost 18 and leave 42.
  EXPECT_EQ(Held(kNotes), 60u - 3 - 6 - 9);
  level.Close();
  Frame();

  auto& star = GetUI<SupportOfficerStarUpUILogic>();
  Tap(Hub(), "btnStarUp");
  Tap(star, "btnAuto");
  EXPECT_EQ(TextOf(star, "lblStarExp"), "0[7fff39]+100[-]/100") << "three letters and four badges";
  Tap(star, "btnStarUp");
  // The bar is full but he is at level 3, so the star stays as it was. The items are spent all the
  // same: four of the 30 badges are gone.
  EXPECT_EQ(Known(kEve)->SuOfficerStar, 1u) << "that takes level 4";
  EXPECT_EQ(Held(kBadge), 26u);
  // With the bar full and the level too low, adding another item is answered with a toast.
  Tap(star, "ItemGrid", 1, "AddButton");
  EXPECT_NE(Toasts().back().find("StarUpLevelNotEnough"), std::string::npos) << Toasts().back();
  star.Close();
  Frame();
  Tap(Hub(), "listGrdPropepty", 1);
  // This is the fourth level, bought on another property than the first three. The star follows
  // from it by itself, without a second tap on the star's screen.
  Tap(level, "btnUp");
  EXPECT_EQ(Known(kEve)->SuOfficerStar, 2u);
}

TEST_F(OfficersTab, EveryNewOneIsWelcomed) {
  const auto& news = GetUI<SupportOfficerGetUILogic>();
  // Both messages come before the first welcome is closed, so the second has to wait its turn.
  // Roger is greeted too, although the list has already named him.
  for (const std::uint32_t id : {kEve, kRoger})
    room.Send(SM_SUPPORT_OFFICER_APPEND, {.pokemon_data = {TSupportOfficerData{.SuOfficerStdid = id}}});
  for (const std::uint32_t id : {kEve, kRoger}) {
    Pass(1);
    EXPECT_EQ(TextOf(news, "lblName"), NameOfOfficer(GetMetaData<StdSupportOfficer>(int(id))));
    Tap(news, "Mask");
  }
  EXPECT_FALSE(news.IsVisible());
}

TEST_F(OfficersTab, WhoTakesAPostRelievesAnother) {
  Invite();
  // The hub still stands on cruisers, the post that Roger holds from the start. One touch changes
  // both officers, and type 0 means no post.
  Tap(Hub(), "btnOn");
  EXPECT_EQ(Known(kEve)->WarshipType, std::uint32_t(kForCruisers));
  EXPECT_EQ(Known(kRoger)->WarshipType, 0u);
  // Counts the ship marks in the first two cells, which are enough for Eve and Roger.
  const auto marks = [&] {
    int shown = 0;
    for (int i = 0; i < 2; ++i)
      shown += GetUIGameObject(CellOf(Hub(), "listGrdSupportOfficer", i), "sprShip")->IsActive();
    return shown;
  };
  EXPECT_EQ(marks(), 1);
  // The same button also takes her off the post. Roger doesn't get it back, so no mark is left.
  Tap(Hub(), "btnOn");
  EXPECT_EQ(Known(kEve)->WarshipType, 0u);
  EXPECT_EQ(marks(), 0);
}

TEST_F(OfficersTab, PresentsOpenAPageOfTheStory) {
  Show(kForCruisers, kRoger);
  auto& gifts = GetUI<SupportOfficerAddIntimacyUILogic>();
  auto& story = GetUI<SupportOfficerStoryUILogic>();
  Tap(Hub(), "btnStory");
  // The text before any present is kept for comparison, so the test needs no wording from the
  // tables.
  const std::string closed = TextOf(story, "lblStory");
  story.Close();
  Frame();
  Tap(Hub(), "btnAddIntimacy");
  for (int i = 0; i < 6; ++i) Tap(gifts, "ItemGrid", 0, "AddButton");
  Tap(gifts, "btnUse");
  // Six presents make 30 points, five for each.
  EXPECT_EQ(Known(kRoger)->Intimacy, 30u);
  EXPECT_EQ(TextOf(gifts, "lblIntimacyValue"), "30/100");
  gifts.Close();
  Frame();
  Tap(Hub(), "btnStory");
  EXPECT_NE(TextOf(story, "lblStory"), closed);
}

TEST_F(OfficersTab, TheHandbookLeadsToSomebodyWhoIsntThereYet) {
  constexpr int kBarker = 6;   // his place; he helps battleships only
  Tap(Hub(), "BookButton");
  // Cells count from 0 and officers from 1, so cell 6 holds officer 7. Choosing him closes the
  // handbook and turns the hub to him, although it stood on cruisers.
  Tap(GetUI<SupportOfficerListUILogic>(), "listGrdSupportOfficer", kBarker);
  EXPECT_FALSE(GetUI<SupportOfficerListUILogic>().IsVisible());
  EXPECT_TRUE(IsShown(Hub(), "goNotHave"));
  Tap(Hub(), "btnCompose");
  EXPECT_TRUE(GetUI<DialogUILogic>().IsVisible()) << "it tells where letters come from";
  EXPECT_FALSE(Known(kBarker + 1));
}

TEST_F(OfficersTab, AnEmptySlotOfARecipeHidesNoneAfterIt) {
  const auto eve = GetMetaData<StdSupportOfficer>(int(kEve));
  // The recipe as it stands can be paid, so the refusal below comes from the changes alone.
  EXPECT_TRUE(Datas<SupportOfficers>().SupportOfficerCanCompose(eve));
  // This is a copy, so the table's own row stays as it is until the changed one is set over it.
  StdSupportOfficerFormula recipe = *GetMetaData<StdSupportOfficerFormula>(eve->FormulaID);
  // The empty slot comes before the one that can't be paid: a check that stopped at -1 would miss
  // the 31 badges against 30 and say yes.
  recipe.item_id_1 = -1;
  recipe.item_id_3 = int(kBadge);
  recipe.item_num_3 = 31;   // one more than he has
  SetMetaData(recipe);
  EXPECT_FALSE(Datas<SupportOfficers>().SupportOfficerCanCompose(eve));
  // Takes the changed recipe away again, so that later tests get the one from the tables.
  ForgetSetMetaData();
}

TEST_F(OfficersTab, ASkinIsWornOnceItIsThere) {
  constexpr std::uint32_t kSkinCard = 1480200 + kRoger;
  Show(kDestroyers, kRoger);
  auto& skins = GetUI<SupportOfficerSkinUILogic>();
  Tap(Hub(), "btnSkin");
  EXPECT_FALSE(IsShown(skins, "btnWear"));
  EXPECT_FALSE(TextOf(skins, "lblGetDesc").empty());
  // The card comes while the page is open, and one frame later the button to wear the skin has to
  // be there.
  standin::Give(room, kSkinCard, 1);
  Frame();
  Tap(skins, "btnWear");
  EXPECT_NE(Known(kRoger)->SkinID, 0u);
  Tap(skins, "btnTakeOff");
  EXPECT_EQ(Known(kRoger)->SkinID, 0u);
}

// Each step is first made ready so that it could succeed, and then refused. The order matters,
// since the later pages need Eve to have been invited.
TEST_F(OfficersTab, WhatIsRefusedChangesNothing) {
  ExpectRefusal(*this, Hub(), SM_SUPPORT_OFFICER_ERROR, [&] { Tap(Hub(), "btnCompose"); });
  // This works only if the refusal before it cost nothing: an invitation takes 50 letters, and 53
  // don't pay for two.
  Invite();
  ExpectRefusal(*this, Hub(), SM_SUPPORT_OFFICER_ERROR, [&] { Tap(Hub(), "btnOn"); });
  auto& level = GetUI<SupportOfficerLevelUpUILogic>();
  Tap(Hub(), "listGrdPropepty", 0);
  ExpectRefusal(*this, level, SM_SUPPORT_OFFICER_ERROR, [&] { Tap(level, "btnUp"); });
  level.Close();
  Frame();
  auto& star = GetUI<SupportOfficerStarUpUILogic>();
  Tap(Hub(), "btnStarUp");
  Tap(star, "btnAuto");
  ExpectRefusal(*this, star, SM_SUPPORT_OFFICER_ERROR, [&] { Tap(star, "btnStarUp"); });
  star.Close();
  Frame();
  auto& gifts = GetUI<SupportOfficerAddIntimacyUILogic>();
  Tap(Hub(), "btnAddIntimacy");
  // One present has to be chosen first, so that there is something to send and to refuse.
  Tap(gifts, "ItemGrid", 0, "AddButton");
  ExpectRefusal(*this, gifts, SM_SUPPORT_OFFICER_ERROR, [&] { Tap(gifts, "btnUse"); });
}
