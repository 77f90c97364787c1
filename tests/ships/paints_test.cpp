// What a player does in the paint workshop, with the stand-in's answers and the prices of the rules.
#include "battle/control/ActorController.h"
#include "battle/ships/ship_model.h"
#include "core/device/game_prefs.h"
#include "core/switches.h"
#include "data/gains/AProperty.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "handlers/ships/skins.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "ships/paints/ShipPaintActivityDisplayUILogic.h"
#include "ships/paints/ShipPaintingUILogic.h"
#include "ships/paints/paint_kinds.h"
#include "ships/paints/paint_list.h"
#include "ships/paints/try_on.h"
#include "ships/storage/StorageUILogic.h"
#include "tables/StdPainting.h"
#include "tables/StdPaintingShow.h"
#include "tables/StdShipGoldType.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lost_line.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/topics/ships/raises.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "ui/common/reminders.h"
using namespace PROTO_SKIN;
using namespace PROTO_WARSHIP;

namespace {
// The first number is a ship, the other two are paints. The player owns neither paint unless a
// test puts it into the kept skin list and logs in again.
constexpr std::uint32_t kPainted = 12009, kSunset = 1006, kBlossomRain = 1009;

// Gives each test a logged-in player in front of the workshop. The messages held by room.Kept are
// the server's side of the truth, and Login copies them to the client. A test that changes a kept
// message must therefore call Login again before the client can know of it.
struct PaintWorkshop : Lobby, testing::Test {
  PaintWorkshop() {
    OpenMetaData();
    SetOffToday("PaintAD", true);
    room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = PROTO_ROLE::TcltRoleInfo{.Level = 30};
    room.Kept(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO).Currencys = {
        PROTO_ROLE::TCurrency{.CurrencyType = WARSHIP::ECurrencyType_Skin, .CurrencyNum = 860}};
    room.Kept(SM_WARSHIP_LIST).Warships = {TWarshipData{.StdWarshipID = kPainted, .Rank = 1, .Equiped = 1},
                                           TWarshipData{.StdWarshipID = kShield, .Rank = 1, .Equiped = 1}};
    // Login comes last because it sends the kept messages as they stand at that moment; anything
    // filled in below it would not reach the client.
    Login();
  }
  // The showcase and the stored choice of ship are reached through static calls, so they outlive
  // the fixture. Without this the next test would begin with this one's ship.
  ~PaintWorkshop() override {
    DepotShipController::DestoryDepotShipController();
    GamePrefs::ClearKey(PrefsType_PlayerSelectShipID);
  }
  // Empties the client's stores and fills them again from the kept messages. What existed in the
  // client alone is lost, so a check made after a second login shows that the server's side has
  // kept it too.
  void Login() {
    ForgetPlayer();
    room.Send(PROTO_ROLE::SM_ROLE_INFO, room.Kept(PROTO_ROLE::SM_ROLE_INFO));
    room.Send(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO, room.Kept(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO));
    room.Send(SM_WARSHIP_LIST, room.Kept(SM_WARSHIP_LIST));
    room.Send(SM_SKIN_LIST, room.Kept(SM_SKIN_LIST));
    // The ship is looked up in the store, so the warship list has to arrive before one can be
    // selected.
    Datas<Warships>().SetSelectPlayerShip(Datas<Warships>().GetWarship(kPainted));
  }
  // Opens the workshop and lets two frames go by, so that tests read the screen after it has been
  // updated.
  ShipPaintingUILogic& Shown() {
    Open<ShipPaintingUILogic>();
    Frame();
    Frame();
    return GetUI<ShipPaintingUILogic>();
  }
  // Asks the client's store, not the room and not the screen, so it shows what the client has
  // really taken in.
  static bool Wears(std::uint32_t ship, std::uint32_t paint) {
    return Datas<Warships>().GetWarShipHaveSkinById(int(ship), int(paint));
  }

  // Members are initialised in the order of declaration, and room is a reference into server, so
  // server has to stand first.
  standin::LobbyHere server;
  standin::Room& room = server.room;
};
}

// Buying and putting on are two separate steps: the purchase takes 120 of the 860 and leaves the
// ship as she was, and only the next touch dresses her.
TEST_F(PaintWorkshop, APaintIsBoughtWornAndStillWornAtTheNextLogin) {
  auto& screen = Shown();
  screen.OnClickPainting(kSunset);
  Touch(screen, "CommonPaintObj/BuyButton");
  Touch(screen, "BuyItem1/BuyButton");
  EXPECT_EQ(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Skin), 740);
  // An over_time above 0 is the moment the paint ends, so this purchase is for a limited time. A
  // paint with 0, as in the tests of rented paints below, doesn't run out.
  EXPECT_GT(Datas<Skins>().GetSkinItemByID(kSunset)->over_time, 0u);
  EXPECT_FALSE(Wears(kPainted, kSunset));
  Touch(screen, "AppendOrDeleteButton");
  EXPECT_TRUE(Wears(kPainted, kSunset));
  // The paint goes to the selected ship alone, although the fleet has another one.
  EXPECT_FALSE(Wears(kShield, kSunset));
  screen.Close();
  Frame();
  Login();
  EXPECT_TRUE(Wears(kPainted, kSunset));
  // The reference from before Close is used again below, so the second opening has to bring back
  // the same screen object.
  Shown();   // begins with what she wears
  EXPECT_EQ(TextsOf(screen, "PaintName"), ToText(GetMetaData<StdPainting>(kSunset)->name));
  // The same button puts on and takes off; which one it does depends on whether the selected ship
  // wears the paint now.
  Touch(screen, "AppendOrDeleteButton");
  EXPECT_FALSE(Wears(kPainted, kSunset));
}

// Buys three times over a line that breaks: once with nothing done meanwhile, once with a second
// press on the same button, once with another screen opened. Each round must cost exactly one
// price, so the balance goes 860, 740, 620, 500.
TEST_F(PaintWorkshop, APaintIsPaidOnceThoughTheLineBreaksBehindTheTouch) {
  auto& screen = Shown();
  screen.OnClickPainting(kSunset);
  int left = GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Skin);
  const auto buy = [&] { Touch(screen, "BuyItem1/BuyButton"); };
  const auto lookElsewhere = [this] {
    Open<StorageUILogic>();
    Pass(0.5f);
  };
  // Lambdas have types of their own, so they are wrapped in std::function to share one list.
  for (const std::function<void()>& meanwhile :
       {std::function<void()>([] {}), std::function<void()>(buy), std::function<void()>(lookElsewhere)}) {
    Touch(screen, "CommonPaintObj/BuyButton");
    LoseTheLineAfter(server, buy, meanwhile);
    Pass(0.5f);
    // In the third round the storage screen may still cover the workshop; it has to be closed
    // before the workshop can be expected to be visible again.
    if (!screen.IsVisible()) GetUI<StorageUILogic>().OnClose();
    Pass(0.5f);
    // The subtraction inside the check carries the balance into the next round. The macro
    // evaluates its arguments once, so 120 is taken off once per round.
    EXPECT_EQ(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Skin), left -= 120);
    EXPECT_FALSE(IsShown(screen, "BuySub"));
    EXPECT_TRUE(screen.IsVisible());
  }
}

// The paint held for good is put on first and the rented one second, so the rented one pushes it
// aside. When the rent ends, the earlier paint has to return by itself.
TEST_F(PaintWorkshop, WhatGaveWayToARentedPaintIsPutOnAgain) {
  const std::uint32_t end = std::uint32_t(room.time()) + 60;
  room.Kept(SM_SKIN_LIST).skins = {
      TSkinData{.skin_std_id = kSunset, .show_std_id = kSunset},
      TSkinData{.skin_std_id = kBlossomRain, .over_time = end, .show_std_id = kBlossomRain}};
  // The constructor has already logged in with no skins, so the new list needs another login.
  Login();
  for (const std::uint32_t paint : {kSunset, kBlossomRain}) OnSendToServerChangeSkin(kPainted, paint, 0);
  EXPECT_TRUE(Wears(kPainted, kBlossomRain));
  // The clock is set to exactly the end and not beyond it, which fixes the boundary: a paint is
  // over in the very second named by over_time.
  room.time = [=] { return std::int64_t(end); };
  // The work done each second is triggered by hand, so the test needn't wait the 60 seconds.
  standin::Happen(standin::EachSecond, room);
  EXPECT_FALSE(Wears(kPainted, kBlossomRain));
  EXPECT_TRUE(Wears(kPainted, kSunset));
}

// Differs from the test above by one step: the rented paint is taken off by hand and put on again.
// From then on it covers a bare ship, so its end must not bring back the paint from before.
TEST_F(PaintWorkshop, WhatHeHasTakenOffHimselfStaysOff) {
  const std::uint32_t end = std::uint32_t(room.time()) + 60;
  room.Kept(SM_SKIN_LIST).skins = {
      TSkinData{.skin_std_id = kSunset, .show_std_id = kSunset},
      TSkinData{.skin_std_id = kBlossomRain, .over_time = end, .show_std_id = kBlossomRain}};
  Login();
  for (const std::uint32_t paint : {kSunset, kBlossomRain}) OnSendToServerChangeSkin(kPainted, paint, 0);
  OnSendToServerDisChangeSkin(kPainted, kBlossomRain);
  OnSendToServerChangeSkin(kPainted, kBlossomRain, 0);
  room.time = [=] { return std::int64_t(end); };
  standin::Happen(standin::EachSecond, room);
  EXPECT_FALSE(Wears(kPainted, kSunset));
}

// The third offer costs 2400 and he has 860. The refusal must leave money and skins alone and tell
// him so once, not twice.
TEST_F(PaintWorkshop, ARefusedPaintChangesNothing) {
  auto& screen = Shown();
  screen.OnClickPainting(kBlossomRain);
  Touch(screen, "CommonPaintObj/BuyButton");
  Touch(screen, "BuyItem3/BuyButton");   // 2400
  EXPECT_EQ(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Skin), 860);
  EXPECT_FALSE(Datas<Skins>().GetSkinItemByID(kBlossomRain));
  EXPECT_EQ(Toasts().size(), 1u);
}

TEST_F(PaintWorkshop, TheButtonAsksTheStoreWhetherAPaintIsWorn) {
  room.Kept(SM_SKIN_LIST).skins = {TSkinData{.skin_std_id = kSunset, .show_std_id = kSunset}};
  Login();
  auto& screen = Shown();
  screen.OnClickPainting(kSunset);
  // The paint is the one chosen on the screen, but the ship is another. If this news turned the
  // button round, the next touch would ask to take the paint off, and the selected ship would stay
  // bare.
  Receive(SM_CHANGE_SKIN, {.StdWarshipID = kShield, .SkinType = Paint_Paint, .StdSkinID = kSunset});
  Touch(screen, "AppendOrDeleteButton");   // news of another ship didn't turn it round
  EXPECT_TRUE(Wears(kPainted, kSunset));
}

TEST_F(PaintWorkshop, EveryKindIsTriedOnAndWeaponsShowTheirs) {
  constexpr std::uint32_t kCruiser = 16001, kSecondaryGun = 26022;   // she comes with other guns and torpedoes
  // The ship has to be given before the store can hand her out, and armed and selected before the
  // screen opens with her.
  standin::GiveShip(room, kCruiser);
  const auto ship = Datas<Warships>().GetWarship(kCruiser);
  ship->AddSlotAndWeapon(4, standin::GiveWeapon(room, kSecondaryGun));
  Datas<Warships>().SetSelectPlayerShip(ship);
  auto& screen = Shown();
  for (const char* kind : {"OpFlagButton", "OpDecalButton", "OpBatteryButton", "OpAirforceButton", "OpTorpedButton",
                           "OpCosplayButton", "OpMineButton", "OpChimneyButton", "OpPendantButton", "OpViceButton"}) {
    SCOPED_TRACE(kind);
    GetUIComponet<Toggle>(*screen.GetGameObject(), kind)->HearClick();
    Pass(0.2f);
    // Stops here on an empty list, because the first and last elements are read next.
    ASSERT_FALSE(screen.Paints().empty());
    // The braces hold copies of the first and last entry, so both stay valid even if a click
    // rebuilds the list.
    for (const auto& paint : {screen.Paints()[0], screen.Paints().back()}) {
      screen.OnClickPainting(paint->id);
      Frame();
    }
    const PaintKind& about = KindOf(screen.Filter().kind);
    const bool isMine = about.weapon == Ship_Weapon_WaterBomb;   // this ship lays none
    // The button that shows a weapon in action is expected just for kinds with a weapon the ship
    // carries. Kinds whose weapon is 0 have nothing to fire.
    ASSERT_EQ(IsShown(screen, "ViewButton"), about.weapon != 0 && !isMine);
    if (about.weapon == 0 || isMine) continue;
    Touch(screen, "ViewButton");
    // Waits until 2 are left of the pause, then touches again. The label must go on falling; a
    // restart would put it back to a higher figure. The labels are compared as text, which agrees
    // with the numbers only while they have equally many digits.
    Pass(about.pause - 2);
    const std::string left = TextOf(screen, "ViewButton/Label");
    Touch(screen, "ViewButton");
    Frame();   // nothing begins anew
    EXPECT_LT(TextOf(screen, "ViewButton/Label"), left);
  }
  ForgetFaults();   // torpedoes look for ships, and there is no battle
}

TEST_F(PaintWorkshop, HerOwnPaintsComeFirst) {
  const auto ids = [](const PaintFilter& filter) {
    List<int> ids;
    for (const auto& paint : PaintsFor(filter)) ids.push_back(paint->id);
    return ids;
  };
  // The places checked below are the edges of three groups: 0 to 7, 8 to 20 and 21 to 26, which
  // makes 8 + 13 + 6 = 27. Paint 1013 closes the middle group here, yet leads the list when paints
  // for any ship are asked for.
  const List<int> all = ids({.kind = Paint_Paint, .ship = int(kPainted)});
  ASSERT_EQ(all.size(), 27u);
  EXPECT_EQ((List<int>{all[0], all[1], all[7], all[8], all[20], all[21], all[26]}),
            (List<int>{1508, 1501, 1507, 1001, 1013, 1401, 1406}));
  EXPECT_TRUE(ids({.kind = Paint_Paint, .isOwned = true}).empty());
  const List<int> general = ids({.kind = Paint_Paint, .shipType = kForAnyShip});
  EXPECT_EQ(general[0], 1013);   // the finest first
  EXPECT_EQ(ids({.kind = Paint_Torped, .shipType = 1}), ids({.kind = Paint_Torped})) << "only ships were filtered";
  // This switch is global and has to be set back at the end, or later tests would get the
  // shortened list as well.
  gSwitches.IsReView = true;
  StdPainting shown = *GetMetaData<StdPainting>(kSunset);
  shown.audit_id = 1;
  SetMetaData(shown);
  EXPECT_EQ(ids({.kind = Paint_Paint}), List<int>{kSunset}) << "a store that looks at the client";
  gSwitches.IsReView = false;
}

TEST_F(PaintWorkshop, APaintThatEndsIsntTriedOnAnyLonger) {
  SetMetaData([] {
    StdPainting notSold = *GetMetaData<StdPainting>(int(kSunset));
    // A paint that isn't on display is listed for him because he owns it. Once it is deleted it
    // has no place left in the list, so the screen has to move on to another name.
    notSold.painting_display = 0;
    return notSold;
  }());
  room.Kept(SM_SKIN_LIST).skins = {TSkinData{.skin_std_id = kSunset, .over_time = 2'000'000'000}};
  Login();
  auto& screen = Shown();
  screen.OnClickPainting(int(kSunset));
  Receive(SM_SKIN_DELETE, {.skin_stdid = kSunset});
  EXPECT_NE(TextOf(screen, "PaintName"), ToText(GetMetaData<StdPainting>(int(kSunset))->name));
}

TEST_F(PaintWorkshop, APaintThatIsGoneNeedsNoLooksBack) {
  // He owns no paint in this test, so there is nothing whose looks could be kept or swapped, and
  // the list stays empty.
  const PaintFilter others{.purpose = PaintFilter::ToLookLike, .kept = int(kSunset)};
  EXPECT_TRUE(PaintsFor(others).empty());
}

TEST_F(PaintWorkshop, AnotherShipIsChosenByHerCard) {
  auto& screen = Shown();
  Touch(screen, "SelectShipButton");
  Frame();
  Datas<Warships>().AddLimitShip(kShield, 3600);
  // The order of the two cards isn't assumed: the first name label found tells whether cell 0 is
  // the ship wanted, otherwise she is in cell 1.
  const int other = TextOf(screen, "ShipNameLabel") == ToText(GetMetaData<StdWarship>(kShield)->name) ? 0 : 1;
  SceneObject& card = CellOf(screen, "ShipGrid", other);
  Pass(0.2f);
  EXPECT_TRUE(GetUIGameObject(card, "LimitTimeValue")->IsActiveInHierarchy()) << "on loan for an hour";
  // With 30 seconds left the card no longer counts but shows a fixed text. The wait is a little
  // over a second, so the label has been written anew by then.
  Datas<Warships>().AddLimitShip(kShield, 30);
  Pass(1.1f);
  EXPECT_EQ(GetUIComponet<Label>(card, "LimitTimeValue")->text, Localise("ID_LimitedTimeArrive"));
  Touch(GetUIGameObject(card, "Ship"));
  Frame();
  EXPECT_EQ(Datas<Warships>().SelectPlayerShipID(), kShield);
}

TEST_F(PaintWorkshop, NamesOfOtherTablesChangeAShipToo) {
  const view::ShipSpec plain = LookOf(*GetMetaData<StdWarship>(kPainted));
  for (const int type : {Paint_Paint, Paint_Flag, Paint_Decal, Paint_Airforce, Paint_Cosplay}) {
    const StdPainting paint{.id = kId, .type = type, .resource = "Emerald_03", .model_resource = "Lighthouse"};
    SetMetaData(paint);
    EXPECT_TRUE(Painted(plain, paint) != plain) << type;
    // Painting twice must give equal looks; otherwise comparing two looks could not tell whether
    // anything has changed.
    EXPECT_TRUE(Painted(plain, paint) == Painted(plain, paint)) << type;
  }
  SetMetaData(StdShipGoldType{.protoID = kId, .gold_ship_type = 99, .gold_ship_cubemap = "Chrome"});
  EXPECT_TRUE(Polished(plain, 99) != plain) << "the finish of one that was bought";
}

TEST_F(PaintWorkshop, ARenewedPaintIsWornAtSeaAndTriedOnAsItWas) {
  // Both liveries are taken before the row is changed, since they serve as the measure for the old
  // and the new look.
  const auto sunset = Painted(view::ShipSpec(), *GetMetaData<StdPainting>(kSunset)).livery;
  const auto blossoms = Painted(view::ShipSpec(), *GetMetaData<StdPainting>(kBlossomRain)).livery;
  StdPainting renewed = *GetMetaData<StdPainting>(kSunset);
  renewed.newresource = GetMetaData<StdPainting>(kBlossomRain)->resource;
  SetMetaData(renewed);
  EXPECT_TRUE(Painted(view::ShipSpec(), renewed).livery == blossoms);
  // The renewed resource shows in Painted, but the workshop still shows the old livery for the
  // very same row.
  Shown().OnClickPainting(kSunset);
  Frame();
  EXPECT_TRUE(DepotShipController::GetDepotShipController()->Look().livery == sunset);
}

TEST_F(PaintWorkshop, TheShowcaseShowsEveryPaintToEverybody) {
  const auto shown = SortedBy(&StdPaintingShow::Sort, EveryRow<StdPaintingShow>());
  StdPainting later = *GetMetaData<StdPainting>(shown[1]->Id);
  // The player has level 30, so this paint is far out of his reach and must be shown all the same.
  // Row 1 of the sorted table is expected in cell 1 of the grid.
  later.unlock_level = 99;
  SetMetaData(later);
  constexpr int kNoShelf = 55;   // that a jump of other tables names
  const auto& workshop = Open<ShipPaintingUILogic>(kNoShelf);
  Frame();
  Frame();
  const UIBase& showcase = *workshop.GetSubUI<ShipPaintActivityDisplayUILogic>();
  Touch(&CellOf(showcase, "PaintingGrid", 1));
  EXPECT_EQ(TextOf(showcase, "PaintName"), ToText(later.name));
}

TEST(PaintTexts, ABonusSaysHowMuchAndOfWhat) {
  EXPECT_FALSE(ShipPaintingHelp::GetPaintProperty(0));
  // The addresses are compared, so a second call must return the same object and not an equal one.
  EXPECT_EQ(&*ShipPaintingHelp::GetPaintProperty(77), &*ShipPaintingHelp::GetPaintProperty(77));
  // The first value that isn't 0 is told, in hundredths of a percent: 1250 becomes 12.5. If all
  // are 0, the text still gives a 0.
  EXPECT_EQ(ShipPaintingHelp::GetPaintSuitDesc({.mList = {0, 1250, 0}}), "  +12.5 %");
  EXPECT_EQ(ShipPaintingHelp::GetPaintSuitDesc({.mList = {0, 0, 0}}), "  0 %");
}
