// What a player does on a ship's page, with the stand-in's captain.
#include "core/doors/ships.h"
#include "data/global/items/storage.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/star_maps.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "handlers/ships/player_share.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_AMENDPART.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_NAVALPORT_SHIPYARD.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "tables/StdAmendPartsProp.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/lost_line.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"

namespace {
constexpr int kLionheart = 11017;
struct ShipPage : Lobby, testing::Test {
  ShipPage() {
    OpenMetaData();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
    room.Tell(PROTO_WEAPON::SM_WEAPON_LIST);
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
  }
  // A destructor's body runs before members and bases are destroyed, so the controller goes while
  // the server and the lobby are still there. It is reached by a static call and would otherwise
  // not end with the fixture.
  ~ShipPage() override { DepotShipController::DestoryDepotShipController(); }
  // Gives an empty reference for a ship the player doesn't have, as the scrapping test shows.
  // Check it before use wherever the ship may be missing.
  static Ref<AWarship> Ship(int id) { return Datas<Warships>().GetWarship(id); }
  // For ships the player owns. The half second lets the page finish opening before a test looks at
  // it or touches it.
  ShipResearchBaseUILogic& Page(int id) {
    auto& page = Open<ShipResearchBaseUILogic>(Ship(id));
    Pass(0.5f);
    return page;
  }
  void TouchAndWait(const UIBase& page, const char* node) {
    Touch(page, node);
    Pass(0.5f);
  }
  void ChooseTab(const UIBase& page, const char* node) {
    GetUIComponet<Toggle>(*page.GetGameObject(), node)->HearClick();
    Pass(0.2f);
  }
  // The weapon goes both into the server's list and, as news, to the client: the client must know
  // it to choose it, and the server must have it when asked to mount it. Ids follow the length of
  // the list, so a list of 12 gives 912 and then 913. They stay distinct as long as nothing is
  // taken out between two calls.
  std::uint32_t AddWeapon(std::uint32_t kind, std::uint32_t rank) {
    auto& weapons = room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons;
    const std::uint32_t id = 900 + std::uint32_t(weapons.size());
    weapons.push_back(PROTO_WEAPON::TWeaponData{.WeaponID = id, .StdWeaponID = kind, .Rank = rank, .Level = 1});
    room.Send(PROTO_WEAPON::SM_WEAPON_APPEND, {.Weapon = weapons.back()});
    return id;
  }
  // Ids come in the order of GetInstalledWeapons, each followed by a space. The space matters to
  // starts_with: "8151 " can't be mistaken for the beginning of 81510.
  static std::string Mounted(int ship) {
    std::string ids;
    for (const Ref<AWeapon>& weapon : Ship(ship)->GetInstalledWeapons()) ids += ToText(weapon->WeaponID()) + " ";
    return ids;
  }

  // Must stand before room, which refers into it. Members are built in the order they are
  // declared, so both are ready when the constructor's body begins to tell the lists.
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(ShipPage, AllWeaponsAreExchangedAtOnce) {
  constexpr std::uint32_t kGun = 23006;
  // The two calls may run in either order, so either gun may get the lower id. The text still
  // names the gun of rank 10 first, and that is the order expected on the ship.
  const std::string best = Format("{0} {1} ", AddWeapon(kGun, 10), AddWeapon(kGun, 9));
  auto& page = Page(kShield);
  TouchAndWait(page, "ChangeHighWeaponButton");
  EXPECT_TRUE(Mounted(kShield).starts_with(best)) << Mounted(kShield);
  // Nothing better is left after the first exchange, so the second touch may only say so.
  TouchAndWait(page, "ChangeHighWeaponButton");
  EXPECT_EQ(Toasts().back(), Localise("ID_AllWeapon_HighLevel"));
}

TEST_F(ShipPage, StarsCountMoreThanRanks) {
  // Lifts what is mounted far above the ranks of the spare weapons. If rank alone decided, the
  // exchange would find nothing to do.
  for (const Ref<AWeapon>& weapon : Ship(kShield)->GetInstalledWeapons()) weapon->Weapon->Rank = 10;
  auto& page = Page(kShield);
  // The mark on the cell and the button must agree on which weapon is better, so the mark is
  // looked at before the exchange.
  EXPECT_TRUE(GetUIGameObject(CellOf(page, "WeaponPartGrid", 0), "RedPoint")->IsActive());
  TouchAndWait(page, "ChangeHighWeaponButton");
  EXPECT_TRUE(Mounted(kShield).starts_with("8151 8152 8153 ")) << "of ranks 8, 3 and 1, with a star more";
}

// Their rows are switched on, or nothing is there.
TEST_F(ShipPage, SavedSetsWaitForTheirSwitch) {
  // On comes first, then off: the second opening has to hide a button that the first one showed.
  // The page is closed in between so that it is opened anew under the changed switch.
  for (const int status : {1, 0}) {
    SetMetaData(StdFunctionSwitch{.id = FunctionSwitch::Loadouts, .status = status, .active = 1});
    auto& page = Page(kShield);
    EXPECT_EQ(IsShown(page, "btnSaveWeapon"), status == 1);
    page.OnClose();
    Pass(0.5f);
  }
}

TEST_F(ShipPage, TheNewSixStarShipTakesThePlaceOfTheOneSheWasMadeOf) {
  // Takes the first promotion whose resulting ship has a row of her own in the ship table, so the
  // test depends on no fixed ids.
  const auto promotion =
      FirstRow<StdNPWarshipPromote>([](auto& row) { return GetMetaData<StdWarship>(row.WarshipStdID); });
  const auto sources = GetSixStarCanUpgradeShipList(std::uint32_t(promotion->Id));
  ASSERT_FALSE(sources.empty());
  // Only the client hears of these ships. That is enough, because the test also sends the news of
  // the promotion itself and asks the server for nothing.
  const auto own = [&](std::uint32_t id) {
    using namespace PROTO_WARSHIP;
    room.Send(SM_WARSHIP_APPEND, {.Warship = TWarshipData{.StdWarshipID = id, .Rank = 10}});
  };
  own(std::uint32_t(sources[0]));
  own(std::uint32_t(promotion->WarshipStdID));
  Pass(0.5f);
  auto& page = Page(sources[0]);
  // Sends news that the ship was made of the given one, and returns the ship the page shows
  // afterwards.
  const auto tell = [&](int from) {
    room.Send(PROTO_NAVALPORT_SHIPYARD::SM_GET_6STAR_WARSHIP, {.id = std::uint32_t(promotion->Id),
                                                               .form_warship = std::uint32_t(from),
                                                               .to_warship = std::uint32_t(promotion->WarshipStdID)});
    Pass(0.5f);
    return int(page.PreviewShipData()->StdWarshipID());
  };
  // The page shows sources[0], so a promotion that used up kShield is no reason to change it.
  EXPECT_EQ(tell(kShield), sources[0]) << "another ship";
  // No news has removed the old ship, so the page must follow the promotion's own message and not
  // wait for her to disappear.
  EXPECT_EQ(tell(sources[0]), promotion->WarshipStdID) << "though the old one is still there";
}

TEST_F(ShipPage, ARefusalEndsTheExchange) {
  constexpr std::uint32_t kGun = 23005;
  // Ranks 7, 8 and 9 give the exchange more than one weapon to ask for, so there is a second
  // request to refuse.
  for (std::uint32_t rank = 7; rank < 10; ++rank) AddWeapon(kGun, rank);
  auto& page = Page(kShield);
  int asked = 0;
  const auto server = std::exchange(gLink.send, [&](Command command, const std::string& body) {
    if (command != Command(PROTO_WARSHIP::CM_CHANGE_WEAPON)) return;
    const auto ask = Decode<PROTO_WARSHIP::TCM_CHANGE_WEAPON>(body);
    // The first request is granted by sending its own values back, and each later one is refused.
    // An exchange that went on after the refusal would bring asked to 3.
    if (++asked == 1)
      room.Send(PROTO_WARSHIP::SM_CHANGE_WEAPON,
                {.StdWarshipID = ask.StdWarshipID, .EquipSlot = ask.EquipSlot, .WeaponID = ask.WeaponID});
    else
      room.Send(PROTO_WARSHIP::SM_WARSHIP_ERROR, {.error = PROTO_ERROR::eError_ItemStuffLack});
  });
  TouchAndWait(page, "ChangeHighWeaponButton");
  EXPECT_EQ(asked, 2);
  // A success that belongs to no running exchange. It must not be taken as the signal to ask for
  // the next weapon.
  room.Send(PROTO_WARSHIP::SM_CHANGE_WEAPON, {.StdWarshipID = kShield, .EquipSlot = 3, .WeaponID = 101});
  Pass(0.5f);
  EXPECT_EQ(asked, 2);
  // The replacement refers to asked, a local of this test, so it must not stay in the global link.
  // Only EXPECT checks lie between, and they don't leave the test early.
  gLink.send = server;
}

TEST_F(ShipPage, AnExchangeThatALostLineCutOffCanBeginAgain) {
  // Values in braces are worked out from left to right, so the gun of rank 10 is added first here.
  const std::uint32_t guns[]{AddWeapon(23006, 10), AddWeapon(23006, 9)};
  // Goes by the ship noted in the client's own weapon data, where 0 means that the weapon is
  // mounted nowhere.
  const auto mounted = [&] {
    return std::ranges::count_if(
        guns, [](auto id) { return Datas<Weapons>().GetWeapon(int(id))->Weapon->EquipedWarshipStdID != 0; });
  };
  auto& page = Page(kShield);
  // Touches without waiting, so that the line is lost with the exchange half done: one gun is
  // mounted and the other is still to come.
  LoseTheLineAfter(server, [&] { Touch(page, "ChangeHighWeaponButton"); });
  Pass(0.5f);
  EXPECT_EQ(mounted(), 1) << "nobody heard of it";
  // If the page still believed the first exchange was running, this touch would do nothing and the
  // count would stay at 1.
  TouchAndWait(page, "ChangeHighWeaponButton");
  EXPECT_EQ(mounted(), 2);
}

TEST_F(ShipPage, ABeginnersNextShipAsksForHerPartsFirst) {
  constexpr int kKestrel = 11002;
  Datas<Player>().PlayerInfo->Level = 1;
  // Made by hand and not taken from the player's list. Both looks show this same object, so the
  // ranks set between them are seen by the second.
  const auto next = AWarship::CreateDefaultWarship(kKestrel, false, 0);
  // Reads the mark and the button's picture before closing, and joins them into one text so that a
  // single comparison covers both.
  const auto look = [&] {
    auto& page = Open<ShipResearchBaseUILogic>(next);
    Pass(0.5f);
    const bool isMarked = IsShown(page, "BasicPartItem0/Status");
    const std::string face = GetUIComponet<Button>(*page.GetGameObject(), "ResearchButton")->normalSprite;
    page.OnClose();
    Pass(0.5f);
    return Format("{0} {1}", isMarked, face);
  };
  EXPECT_EQ(look(), "True secondary");
  // With each part at rank 1 nothing is left to ask for: the mark goes and the ship's own button
  // becomes the main one.
  for (const auto& part : next->Warship->Parts) part->Rank = 1;
  EXPECT_EQ(look(), "False primary");
}

TEST_F(ShipPage, ATouchTooManyBuysNoPartOfANewShipTwice) {
  constexpr int kKestrel = 11002;
  Datas<Player>().PlayerInfo->Level = 1;
  auto& page = Open<ShipResearchBaseUILogic>(AWarship::CreateDefaultWarship(kKestrel, false, 0));
  Pass(0.5f);
  TouchAndWait(page, "BasicPartItem0");
  // The second touch comes 0.3 seconds after the first, when the first may already have been
  // answered. The part must still end at level 1, not 2.
  for (int touches = 0; touches < 2; ++touches) {
    Touch(page, "PartResearchButton");
    Pass(0.3f);
  }
  ASSERT_TRUE(Ship(kKestrel));
  EXPECT_EQ(Ship(kKestrel)->GetWarshipPartLv(0), 1);
}

TEST_F(ShipPage, AScrappedShipComesBackInPieces) {
  constexpr std::uint32_t kGyro = 1201153;   // one of what she was made of
  const int ships = Datas<Warships>().GetWarshipCount();
  auto& page = Page(kShield);
  TouchAndWait(page, "ShipBreakButton");
  EXPECT_EQ(TextsOf(page, "Number").substr(0, 5), "1, 19");
  // With the half second of the touch before, 18.5 seconds have passed at the first confirmation
  // and 21 at the second. The button has to begin to work somewhere between.
  Pass(18);
  TouchAndWait(page, "BreakConfirmButton");
  EXPECT_TRUE(Ship(kShield)) << "too early";
  Pass(2);
  TouchAndWait(page, "BreakConfirmButton");
  EXPECT_FALSE(Ship(kShield));
  EXPECT_EQ(Datas<Warships>().GetWarshipCount(), ships - 1);
  EXPECT_FALSE(IsOpenByName("ShipResearchBaseUILogic"));
  // Scrapping must leave another ship selected, neither none at all nor the one that has gone.
  ASSERT_TRUE(Datas<Warships>().SelectPlayerShip());
  EXPECT_NE(Datas<Warships>().SelectPlayerShip()->StdWarshipID(), std::uint32_t(kShield));
  EXPECT_GT(Datas<Storage>().GetStuffCountByStdID(kGyro), 0u);
}

TEST_F(ShipPage, OthersShipsLeaveNothingBehind) {
  const std::size_t weapons = Datas<Weapons>().GetWeaponList().size();
  // Even rounds leave by popping all pages, odd ones by closing twice. Each way is tried twice, so
  // leftovers of one round would show in the next.
  for (int round = 0; round < 4; ++round) {
    // Shows kShield, which the player owns himself, through the door for others' ships. The page
    // must still offer no button that changes her.
    ShipResearchMax::ShipMax(kShield, 10);
    Pass(0.5f);
    auto& page = GetUI<ShipResearchBaseUILogic>();
    EXPECT_FALSE(IsShown(page, "ResearchButton"));
    Touch(&CellOf(page, "WeaponPartGrid", 0));
    Pass(0.3f);
    EXPECT_TRUE(IsShown(page, "WeaponRankUp/Weapon"));
    EXPECT_FALSE(IsShown(page, "WeaponResearchButton") || IsShown(page, "WeaponReplaceButton"))
        << "only to be looked at";
    // The weapons of the ship on show join the same list as the player's own. That is why the
    // count has to fall back once the page is gone.
    EXPECT_GT(Datas<Weapons>().GetWeaponList().size(), weapons);
    if (round % 2) {
      page.OnClose();
      page.OnClose();
    }   // the weapon first
    else
      GameManager::UIManager().PopAllUIS1();   // as jumps do
    Pass(0.5f);
    EXPECT_EQ(Datas<Weapons>().GetWeaponList().size(), weapons);
    EXPECT_FALSE(Datas<Weapons>().ShareData);
  }
  // The player's own page must have its buttons again, so the mode for looking only has not stuck
  // to the page.
  EXPECT_TRUE(IsShown(Page(kShield), "ResearchButton"));
}

TEST_F(ShipPage, ALinkShowsTheShipAsHerCaptainHasHer) {
  constexpr std::uint32_t kMyMap = 1, kMySignet = 61005;
  // Gives the viewer's own ship a star map and a keepsake, so that there is something which could
  // wrongly appear on the shared page.
  Datas<StarMaps>().UpdateStarMapInfo(PROTO_STARMAP::TStarMapData{.StarMapStdID = kMyMap, .WarshipId = {kLionheart}});
  room.Kept(PROTO_KEEPSAKE::SCM_KEEPSAKE_LIST).KeepsakeList = {
      PROTO_KEEPSAKE::TKeepsake{.KeepsakeID = "k", .KeepsakeStdID = kMySignet, .WarshipStdID = kLionheart}};
  Ship(kLionheart)->Warship->KeepsakeSID = "k";
  // Proves that both pictures do appear on the own page. Without this, their absence further down
  // would mean nothing.
  EXPECT_TRUE(IsShown(Page(kLionheart), "texExclusive") && IsShown(Page(kLionheart), "Icon01"));
  // A link is the role and the ship joined by a slash. The role here is the player's own, so the
  // numbers of weapons can be compared directly.
  SendToServerViewShare(room.role + "/" + ToText(kLionheart));
  Pass(0.5f);
  auto& page = GetUI<ShipResearchBaseUILogic>();
  ASSERT_TRUE(page.IsShared());
  EXPECT_EQ(page.PreviewShipData()->GetInstalledWeapons().size(), Ship(kLionheart)->GetInstalledWeapons().size());
  EXPECT_FALSE(IsShown(page, "ShareButton"));
  EXPECT_FALSE(IsShown(page, "texExclusive") || IsShown(page, "Icon01")) << "the viewer's own";
}

TEST_F(ShipPage, SkillsExplainThemselves) {
  auto& page = Page(kLionheart);
  EventListener::Get(CellOf(page, "SixStarShipSkillGrid", 2)).HearPress(true);
  Pass(0.3f);
  const UIBase& tip = *UIByName("ShipUpgradeSkillTipsUILogic");
  EXPECT_TRUE(IsShown(tip, "SkillDes"));
  EXPECT_EQ(TextOf(tip, "TipsTitle"), Localise("ID_SixStar_SkillUnlockLv", 4));
  TouchAndWait(tip, "Sprite");
  EXPECT_FALSE(IsShown(tip, "SkillDes"));
}

TEST_F(ShipPage, PartsOfSixStarShipsTakeAnotherProperty) {
  // Looks under the ship's id times 100, that is 1101700 for 11017, and gives the property's id
  // and level. A missing property becomes 0 and 0, so callers need no check for null.
  const auto property = [] {
    const auto now = Datas<ShipCollections>().GetSixShipAmendPartProp(kLionheart * 100);
    return now ? std::pair(now->propID, now->level) : std::pair(0, 0);
  };
  auto& page = Page(kLionheart);
  EXPECT_EQ(property().first, 0);
  TouchAndWait(page, "ResearchButton");
  TouchAndWait(page, "ShipResearchButton");
  // The rest needs a ship that has risen, so the test stops here if she hasn't.
  ASSERT_EQ(Ship(kLionheart)->Rank(), 3u);
  // Closes only the view that lies over the page, which is why the page can be touched again right
  // after.
  page.OnClose();
  Pass(0.5f);
  TouchAndWait(page, "BasicPartItem0");
  // Read after the rise in rank, so that a change which came with the rank isn't credited to the
  // remoulding.
  const auto before = property();
  ChooseTab(page, "PartRemouldTagButton");
  TouchAndWait(page, "FastAddPartButton");
  OpenByName("StorageUILogic");
  Pass(0.5f);
  CloseByName("StorageUILogic");   // the part and its plan are still chosen
  Pass(0.5f);
  TouchAndWait(page, "PartResearchButton");
  TouchAndWait(*UIByName("TipsNotTodayDialogUILogic"), "OKButton");
  EXPECT_NE(property().first, before.first);
  ChooseTab(page, "PartLevelUpTagButton");
  TouchAndWait(page, "PartResearchButton");
  EXPECT_EQ(property().second, 2);
}
