// A ship is raised: from the page in the player's lobby to the stand-in's captain and back.
#include "data/gains/AProperty.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/ship_gains.h"
#include "data/global/ships/warships.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lost_line.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/purse.h"

namespace {
// Starts from a scenario with a fleet, materials and money. Presses on the page go to the room,
// its answers change the client's stores, and the tests read those stores and the page. Login can
// be repeated at will to see whether the room remembers the same.
struct Raising : Lobby, testing::Test {
  Raising() {
    OpenMetaData();
    Login();
  }
  ~Raising() override { DepotShipController::DestoryDepotShipController(); }
  // After ForgetPlayer the client knows nothing, so what it shows later can come only from the
  // room's answers.
  void Login() {
    ForgetPlayer();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
    room.Tell(PROTO_WEAPON::SM_WEAPON_LIST);
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
  }
  // Looks the ship up anew at each call, because a login replaces the objects in the store; a
  // reference kept from before would show the old ship.
  static Ref<AWarship> Ship() { return Datas<Warships>().GetWarship(kShield); }
  static float Figure(int property) {
    return ShownValueOf(*Ship()->GetWarShipProperty()->GetPropDetailWithPropId(property));
  }
  static List<std::string> Figures(const AProperty& properties) {   // as the page writes them
    List<std::string> figures;
    for (const auto& property : InOrderOfDisplay(properties))
      figures.push_back(Format("{0:0.#}", ShownValueOf(*property)));
    return figures;
  }
  static int Gold() { return Datas<Currencies>().GetCurrencyNum(2); }
  ShipResearchBaseUILogic& Page() {
    auto& page = Open<ShipResearchBaseUILogic>(Ship());
    Pass(0.5f);
    return page;
  }

  // The room is a reference into the server, so the server has to be declared, and thus built,
  // before it.
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

// One press takes the ship and her part 0 to rank 5. The price is 453600, written in groups of
// four digits, and 1285600 - 453600 leaves the 832000 checked below.
TEST_F(Raising, OnePressRaisesPartsAndShip) {
  constexpr int kHull = 1, kArmour = 142;
  SetLocalText("ID_StdStrong_zhanlibianhua04", "power {0}");
  auto& page = Page();
  EXPECT_EQ(TextOf(page, "ShipName"), ToText(Ship()->GetStdWarship()->name));
  EXPECT_FLOAT_EQ(Figure(kHull), 57520);
  Touch(page, "ResearchButton");
  Pass(0.2f);
  EXPECT_EQ(TextOf(page, "ShipResearchGoldValueLabel"), "45,3600");
  // The figures promised for the next rank are read before the press, to be compared with what she
  // really has afterwards.
  const auto promised = Figures(*Ship()->GetWarShipNextProperty());
  Touch(page, "ShipResearchButton");
  Pass(0.2f);
  EXPECT_TRUE(Toasts().Contains(Format("power [00ff00]+{0}[-]", standin::kRankPower))) << "not her whole power";
  // The first pass checks the answer to the press, the second the same facts after a new login. A
  // rise known to the client alone would fail in the second.
  for (int login = 0; login < 2; ++login) {
    EXPECT_EQ(Ship()->Rank(), 5u);
    EXPECT_EQ(Ship()->GetWarshipPartLv(0), 5);
    EXPECT_FLOAT_EQ(Figure(kHull), 62484);
    EXPECT_NEAR(Figure(kArmour), 559.77, 0.01);
    EXPECT_EQ(Gold(), 832000);
    EXPECT_EQ(Figures(*Ship()->GetWarShipProperty()), promised);
    Pass(0.2f);
    EXPECT_EQ(TextOf(page, "ShipResearchGoldValueLabel"), "61,3200");
    Login();
  }
}

TEST_F(Raising, ARankThatWasPaidAsTheLineBrokeShowsThePriceOfTheNext) {
  auto& page = Page();
  Touch(page, "ResearchButton");
  Pass(0.2f);
  EXPECT_EQ(TextOf(page, "ShipResearchGoldValueLabel"), "45,3600");
  // The payment has gone through though its answer was lost. The page must come out at rank 5 with
  // the next price, neither paying again nor showing the old one.
  LoseTheLineAfter(server, [&] { Touch(page, "ShipResearchButton"); });
  Pass(0.2f);
  EXPECT_EQ(Ship()->Rank(), 5u);
  EXPECT_EQ(TextOf(page, "ShipResearchGoldValueLabel"), "61,3200");
}

TEST_F(Raising, ThePageKnowsAtOnceWhatIsBoughtForHer) {
  auto& page = Page();
  Touch(page, "ResearchButton");
  Pass(0.2f);
  const auto button = GetUIComponet<Button>(*page.GetGameObject(), "ShipResearchButton");
  // Takes the first material that her next rise needs, whatever it is, so the test doesn't depend
  // on its number.
  const auto kind = std::uint32_t(ShipAdvancement::CostOfRise(*Ship()).items.at(0).itemId);
  const std::uint32_t held = standin::HeldOf(room, kind);
  // No page is reopened and no time passes between the change and the check: the button has to
  // follow the storage by itself, in both directions.
  standin::TakeAll(room, {{kind, held}});
  EXPECT_EQ(button->normalSprite, "secondary");
  standin::Give(room, kind, held);
  EXPECT_EQ(button->normalSprite, "primary");
}

TEST_F(Raising, TheSmallestShipsTakeGoldAlone) {
  constexpr std::uint32_t kKestrel = 11002;
  const Cost cost = ShipAdvancement::CostOfRise(*AWarship::CreateDefaultWarship(kKestrel, true, 0));
  EXPECT_TRUE(cost.items.empty()) << "who has spent his materials can still build her";
  // The ship's own 800 and 250 for each of four parts, 1800 in all.
  EXPECT_EQ(cost.money, 800 + 4 * 250) << "her parts are included";
}

TEST_F(Raising, ANewShipBeginsWithHerParts) {
  constexpr std::uint32_t kRampart = 13002;
  // Made from the tables for a ship he doesn't own. The page is opened with this preview, and
  // after the press the real ship has to be fetched from the store.
  const Ref<AWarship> preview = AWarship::CreateDefaultWarship(kRampart, true, 0);
  // Provides exactly the materials of her parts, since one press has to pay for those together
  // with the ship.
  for (int part = 0; part < AWarship::kParts; ++part)
    for (const CostItem& item : ShipResearchUtil::CostOfPart(*preview, part).items)
      standin::Give(room, std::uint32_t(item.itemId), std::uint32_t(item.mCount));
  Open<ShipResearchBaseUILogic>(preview);
  Pass(0.5f);
  auto& page = GetUI<ShipResearchBaseUILogic>();
  EXPECT_EQ(TextOf(page, "StatusLabel"), Localise("ID_ShipResearch_NotDevelopment"));
  Touch(page, "ResearchButton");
  Pass(0.2f);
  Touch(page, "ShipResearchButton");
  Pass(0.5f);
  const Ref<AWarship> own = Datas<Warships>().GetWarship(kRampart);
  ASSERT_TRUE(own);
  EXPECT_EQ(own->Rank(), 1u);
  EXPECT_EQ(own->GetWarshipPartLv(3), 1);
  EXPECT_FALSE(own->GetInstalledWeapons().empty());
  EXPECT_EQ(TextOf(page, "ShipResearchButton/Value"), Localise("ID_RankUp"));
}

TEST_F(Raising, ABeginnersShipWaitsForHerParts) {
  constexpr std::uint32_t kKestrel = 11002;
  // At level 1 the parts are built one by one, and the price on the page is for the ship alone.
  // The level is changed in the kept message, hence the login.
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Level = 1;
  Login();
  auto& page = Open<ShipResearchBaseUILogic>(AWarship::CreateDefaultWarship(kKestrel, true, 0));
  Pass(0.5f);
  EXPECT_EQ(TextOf(page, "ResearchGoldValueLabel"), "800") << "each part has a price of its own";
  Touch(page, "ResearchButton");
  Pass(0.5f);
  // Pressing for the ship before her parts are there must not build her.
  EXPECT_FALSE(Datas<Warships>().GetWarship(kKestrel)) << "though he could pay all of her";
  Answer();
  for (int part = 0; part < AWarship::kParts; ++part) {
    Touch(page, "PartResearchButton");
    Pass(1);
    // The store knows the ship as soon as her first part is built, long before she is launched;
    // the lookup here relies on that.
    EXPECT_EQ(Datas<Warships>().GetWarship(kKestrel)->GetWarshipPartLv(part), 1);
    EXPECT_EQ(TextOf(page, "PartResearchButton/Value"), Localise("ID_RankUp")) << "the page stays at this part";
    // The page doesn't move on by itself after a part is built, so each turn of the loop goes to
    // the next one by hand.
    Touch(page, "NextButton");
    Pass(0.2f);
  }
  // Leaves the parts and returns to the page with the ship's own button, which now launches her at
  // rank 1.
  page.OnClose();
  Pass(0.5f);
  Touch(page, "ResearchButton");
  Pass(0.5f);
  EXPECT_EQ(Datas<Warships>().GetWarship(kKestrel)->Rank(), 1u);
}

TEST_F(Raising, ANewcomersNextShipOnlyNeedsToBeLaunched) {
  constexpr std::uint32_t kKestrel = 11002;
  // This test needs another beginning than the fixture's, so it brings a server of its own, and
  // the client forgets the first player before it hears from the second.
  standin::LobbyHere newcomer{standin::ReadScenario(SCENARIOS "/newcomer.txt")};
  newcomer.room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo =
      PROTO_ROLE::TcltRoleInfo{.Level = 1, .Gold = 2000, .MilitaryRank = 1};
  ForgetPlayer();
  newcomer.room.Tell(PROTO_ROLE::SM_ROLE_INFO);
  newcomer.room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
  // The ship is already in the store, not yet launched. A single touch has to be enough, and she
  // comes with weapons.
  auto& page = Open<ShipResearchBaseUILogic>(Datas<Warships>().GetWarship(kKestrel));
  Pass(0.5f);
  Touch(page, "ResearchButton");
  Pass(0.5f);
  const Ref<AWarship> own = Datas<Warships>().GetWarship(kKestrel);
  EXPECT_EQ(own->Rank(), 1u);
  EXPECT_FALSE(own->GetInstalledWeapons().empty());
}

TEST_F(Raising, WithoutAPartsMaterialsNothingIsSent) {
  constexpr std::uint32_t kPlating = 1201014;
  // Takes away 150 of one material only. Gold and the other material are then compared with their
  // amounts from before, to show that nothing was spent on a rise that can't be completed.
  standin::Take(room, standin::ItemOfKind(room, kPlating), 150);
  const auto before = Datas<Storage>().GetStuffCountByStdID(1201034);
  auto& page = Page();
  Touch(page, "ResearchButton");
  Pass(0.2f);
  Touch(page, "ShipResearchButton");
  Pass(0.2f);
  EXPECT_TRUE(IsOpenByName("QuicklyPurchaseMaterialsUILogic"));
  EXPECT_EQ(Toasts().back(), Localise("ID_ShipPartLevelUpLack", Localise("ID_Ship_Body"), Localise("ID_RankUp"), ""));
  EXPECT_EQ(Ship()->Rank(), 4u);
  EXPECT_EQ(Gold(), 1285600);
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(1201034), before);
}

TEST_F(Raising, WithoutSilverAListTellsWhereToEarnIt) {
  room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold = 10;
  Login();
  auto& page = Page();
  // Goes through both places where gold is spent, the ship and a single part. The first pair names
  // the type, so the second can be written in plain braces.
  for (const auto& [way, button] :
       {std::pair("ResearchButton", "ShipResearchButton"), {"BasicPartItem0", "PartResearchButton"}}) {
    Touch(page, way);
    Pass(0.2f);
    Touch(page, button);
    Pass(0.2f);
    EXPECT_TRUE(IsOpenByName("MemberGetApproachUILogic")) << button;
    // The list is the whole answer here; a message on top of it would say the same thing twice.
    EXPECT_TRUE(Toasts().empty()) << button;
    CloseByName("MemberGetApproachUILogic");
    Pass(0.5f);
    // Goes back from the inner page, since the second way begins at a button of the outer one.
    page.OnClose();
    Pass(0.5f);
  }
  EXPECT_EQ(Ship()->Rank(), 4u);
  EXPECT_EQ(Gold(), 10);
}

TEST_F(Raising, ARefusalLeavesAllAsItWasAndTheButtonWorksAgain) {
  auto& page = Page();
  Touch(page, "ResearchButton");
  Pass(0.2f);
  const auto plating = [] { return Datas<Storage>().GetStuffCountByStdID(1201014); };
  const auto before = plating();
  auto& gold = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Gold;
  // The gold is emptied on the server's side alone. The client still counts 1285600, so it sends
  // the request and has to cope with a refusal.
  const std::uint32_t real = std::exchange(gold, 0);   // the client believes otherwise
  Touch(page, "ShipResearchButton");
  Pass(0.2f);
  EXPECT_FALSE(Toasts().empty());
  // The waiting screen must be gone even though the answer was a refusal, or he could press
  // nothing any more.
  EXPECT_FALSE(IsOpenByName("WaitingUILogic"));
  EXPECT_EQ(Ship()->Rank(), 4u);
  EXPECT_EQ(Gold(), 1285600);
  EXPECT_EQ(plating(), before);
  // With the gold back, the same button must work without reopening the page, so the refused
  // request may leave nothing pending.
  gold = real;
  Touch(page, "ShipResearchButton");
  Pass(0.2f);
  EXPECT_EQ(Ship()->Rank(), 5u);
}
