// The albums of ships: what they list, what their levels pay, and how a rise is shown.
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/ship_lists.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/albums/CollectingShipsUILogic.h"
#include "ships/albums/CollectingShipsUpgradeUILogic.h"
#include "tables/StdCollectionLevel.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdPropShow.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_WARSHIP;

namespace {
// Opens the book of ship albums over a lobby server that starts from a saved player. The
// constructor tells role, items and ships first, then runs the login events and asks for the
// collection, so the client knows the ships before their albums arrive. The tests search and
// filter the list, take a level's reward and gain a ship, and step through the window that plays a
// rise in experience.
struct Albums : Lobby, testing::Test {
  Albums() {
    OpenMetaData();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_ITEM::SM_ITEM_PACK);
    room.Tell(SM_WARSHIP_LIST);
    standin::Happen(standin::EachLogin, room);
    Send(CM_COLLECTION_INFO);
  }
  // Half a second lets the book finish opening before its cells are touched or read.
  CollectingShipsUILogic& Book() {
    auto& book = Open<CollectingShipsUILogic>();
    Pass(0.5f);
    return book;
  }
  // The server is declared before the room because the room is a reference into it.
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(Albums, AreFoundByNameBonusAndShip) {
  auto& book = Book();
  EXPECT_EQ(GetUIComponet<Label>(CellOf(book, "wrapexBook", 0), "lblNum")->text, "5/5");   // the fullest comes first
  // Types into the search and returns the names of the albums that are left, so an exact
  // comparison also proves that nothing else matched.
  const auto found = [&](const std::string& text) {
    GetUIComponet<InputField>(*book.GetGameObject(), "inpSearch")->Set(text);
    Frame();
    return TextsOf(book, "lblName");
  };
  const auto first = GetMetaData<StdShipCollect>(7), last = GetMetaData<StdShipCollect>(14);
  EXPECT_EQ(found(last->name), ToText(last->name));
  const std::string bonus = ToText(GetMetaData<StdPropShow>(first->propid1)->Name) + " " + ToText(first->propshow1);
  EXPECT_EQ(found(bonus), ToText(first->name));
  // Other albums may match a ship's name as well, so here it is enough that this one is among
  // them.
  EXPECT_NE(found(GetMetaData<StdWarship>(first->shipid2)->name).find(ToText(first->name)), std::string::npos);
  // Clearing the search first leaves the filter to work alone; its second choice must leave just
  // the first album.
  found("");
  Touch(book, "btnFilter");
  Frame();
  Touch(GetUIGameObject(CellOf(book, "FilterChoices1", 1), "Tick"));
  Touch(book, "btnOk");
  Frame();
  EXPECT_EQ(TextsOf(book, "lblName"), ToText(first->name));
}

TEST_F(Albums, KeepTheirFilterWhileAShipIsLookedAt) {
  auto& book = Book();
  const std::string all = TextsOf(book, "lblName");
  Touch(book, "btnFilter");
  Frame();
  Touch(GetUIGameObject(CellOf(book, "FilterChoices1", 1), "Tick"));
  Touch(book, "btnOk");
  Frame();
  const std::string filtered = TextsOf(book, "lblName");
  EXPECT_NE(filtered, all);
  // The way leads from the list to an album and on to a ship, whose page hides the book. Going
  // back and closing the album must end in the filtered list, while closing the whole book drops
  // the filter.
  Touch(&CellOf(book, "wrapexBook", 0));
  Frame();
  Touch(&CellOf(book, "grdShip", 0));
  Pass(0.5f);
  ASSERT_FALSE(book.IsVisible());
  GameManager::UIManager().PopUIPlugin();
  Pass(0.5f);
  Touch(book, "btnCloseBook");
  Frame();
  EXPECT_EQ(TextsOf(book, "lblName"), filtered);
  book.Close();
  Pass(0.5f);
  EXPECT_EQ(TextsOf(Book(), "lblName"), all) << "another visit";
}

TEST_F(Albums, CountAShipAndHerSixStarsAsOne) {
  const List<int> listed = AllShipIdArray();
  auto& ships = room.Kept(SM_WARSHIP_LIST).Warships;
  ships.clear();
  const auto add = [&](int id) { ships.push_back(TWarshipData{.StdWarshipID = std::uint32_t(id), .Rank = 1}); };
  for (const int id : listed) add(id);
  // He now has each listed ship and each raised form beside her. Counted apart, the forms would
  // push the first number above the second.
  for (const auto& raised : EveryRow<StdNPWarshipPromote>()) add(raised->WarshipStdID);
  room.Tell(SM_WARSHIP_LIST);
  Send(CM_COLLECTION_INFO);
  EXPECT_EQ(TextOf(Book(), "lblShipNum"), Format("{0}/{0}", listed.size()));
}

TEST_F(Albums, ALevelPaysOnce) {
  auto& book = Book();
  EXPECT_TRUE(IsShown(book, "btnOpenReceive/RedPoint"));
  Touch(book, "btnOpenReceive");
  Frame();
  Touch(GetUIGameObject(CellOf(book, "wrapexReward", 0), "btnReceive"));
  Pass(0.2f);
  EXPECT_FALSE(IsShown(book, "btnOpenReceive/RedPoint"));
  // Asks for level 1 again past the button; the list of rewards taken must still have one entry.
  OnSendCOLLECTION_GET_REWARD(1);
  EXPECT_EQ(Datas<ShipCollections>().CollectionInfo->CollectionRewardStdID.size(), 1u);
}

TEST_F(Albums, ANewShipEarnsExperience) {
  const std::uint32_t before = Datas<ShipCollections>().CollectionInfo->CollectionExp;
  constexpr int kShips = 2, kNotHis = 11015;   // item_type, param1
  // Looks for the card that holds a ship he lacks, since one he already owns would be no gain for
  // the collection.
  const auto card = FirstRow<StdItem_Stuff>(
      [](const StdItem_Stuff& item) { return item.item_type == kShips && item.item_to_xxx_param1 == kNotHis; });
  standin::Give(room, std::uint32_t(card->id), 1);
  EXPECT_GT(Datas<ShipCollections>().CollectionInfo->CollectionExp, before);
}

TEST_F(Albums, ARisePlaysLevelByLevelThenRests) {
  auto& rise = GetUI<CollectingShipsUpgradeUILogic>();
  const auto shown = [&] {
    return TextOf(rise, "lblProgressLeft") + TextOf(rise, "lblProgressRight") + " " + TextOf(rise, "lblProgressCenter");
  };
  CollectingShipsUpgradeUILogic::Show(30, 250);
  Pass(0.1f);
  // From 30 to 250 the bar fills level by level: 45 more reach 75, another 100 reach 175, and the
  // last 75 stay within a level of 125. Only the leading digits are compared, because the number
  // is still climbing when it is read.
  for (const char* gain : {"+4", "+14", "+2"}) {   // up to 45, 145 and 220
    Pass(0.9f);
    EXPECT_TRUE(TextOf(rise, "lblProgressCenter").starts_with(gain)) << shown();
    Pass(0.1f);
  }
  Pass(0.3f);
  EXPECT_EQ(shown(), "75/125 +220");
  EXPECT_EQ(TextOf(rise, "lblLevel"), "3");
  Pass(2.4f);
  EXPECT_TRUE(rise.IsVisible());
  Pass(1.5f);
  EXPECT_FALSE(rise.IsVisible());
  CollectingShipsUpgradeUILogic::Show(30, 250);
  Pass(0.5f);
  // The first close during the play jumps to the final numbers; the second one really closes the
  // window.
  rise.OnClose();
  Pass(0.1f);
  EXPECT_EQ(shown(), "75/125 +220");
  rise.OnClose();
  Pass(1);
  EXPECT_FALSE(rise.IsVisible());
  const auto second = CollectionLevels()[1];
  // Starts exactly where a level begins, so the bar must count from 0 and not from a full level
  // before it.
  CollectingShipsUpgradeUILogic::Show(second->Requirement_Exp, second->Requirement_Exp + 20);
  Pass(1.5f);
  EXPECT_EQ(shown(), Format("20/{0} +20", second->Show_Exp)) << "from the very start of a level";
}
