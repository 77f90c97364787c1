// Ships side by side, and the handbook that lists them all.
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/warships.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/compare/ShipContrastUILogic.h"
#include "ships/handbook/CompleteShipsHandBookUILogic.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "ui/cells/ShipContrastDragDropItem.h"

namespace {
struct Comparing : Lobby, testing::Test {
  Comparing() {
    OpenMetaData();
    room.Tell(PROTO_ROLE::SM_ROLE_INFO);
    room.Tell(PROTO_WARSHIP::SM_WARSHIP_LIST);
  }
  // As if the first ship of the list were let go there.
  void Drop(const UIBase& screen, float x, float y) {
    auto& drag = *CellOf(screen, "ShipItemGrid", 0).Get<ShipContrastDragDropItem>();
    drag.OnDragDropStartDelegate(&drag.Object());
    SceneObject& dragged = screen.GetGameObject()->NewChild("dragged");
    dragged.position = {x, y, 0};
    drag.OnDragDropEndDelegate(&dragged);
    Destroy(Weak(&dragged));
    Frame();
  }
  standin::LobbyHere server{standin::ReadScenario(SCENARIOS "/player.txt")};
  standin::Room& room = server.room;
};
}

TEST_F(Comparing, TheRightSideTakesOnlyAnotherShipOfTheType) {
  const auto& screen = Open<ShipContrastUILogic>(Datas<Warships>().GetWarship(kShield));
  Pass(0.5f);
  const auto isShown = [&](const char* side) { return IsShown(screen, std::string(side) + "/Info"); };
  EXPECT_TRUE(isShown("Left"));
  EXPECT_FALSE(isShown("Right"));
  Drop(screen, 300, -300);   // back into the list
  EXPECT_FALSE(isShown("Right"));
  // A positive x is the right side and a negative one the left, while a y of -300 lies in the list
  // and changes nothing.
  Drop(screen, 300, 100);
  EXPECT_TRUE(isShown("Right"));
  // The ship already stands on the right, so the left refuses her.
  Drop(screen, -300, 100);
  EXPECT_EQ(Toasts().back(), Localise("ID_Comparison_WarshipSame"));
  GetUIComponet<Toggle>(*screen.GetGameObject(), "XunYangButton")->Set(true);
  Frame();
  Drop(screen, 300, 100);
  EXPECT_EQ(Toasts().back(), Localise("ID_Comparison_WarshipLimit"));
  // The left does take a ship of another type, and the right is emptied because its ship no longer
  // matches.
  Drop(screen, -300, 100);
  EXPECT_FALSE(isShown("Right"));
}

TEST_F(Comparing, GreenIsBetterAlsoWhereLessIs) {
  const auto& screen = Open<ShipContrastUILogic>(Datas<Warships>().GetWarship(kShield));
  Pass(0.5f);
  Touch(screen, "BtnScreen");
  Touch(screen, "BtnScreen6");
  Frame();
  Drop(screen, 300, 100);
  const std::string figures = TextsOf(screen, "ValueLabel");
  EXPECT_NE(figures.find("99569 [00FF00]+12254[-]"), std::string::npos) << figures;
  // The spread falls by 10.16 and is still green, because a smaller spread is better.
  EXPECT_NE(figures.find("203.2 [00FF00]-10.16[-]"), std::string::npos) << figures;   // spread of the main guns
}

TEST_F(Comparing, TheHandbookFindsShipsByNameAndOwner) {
  const auto& book = Open<CompleteShipsHandBookUILogic>();
  Pass(0.5f);
  const std::string name = ToText(GetMetaData<StdWarship>(kShield)->name);
  GetUIComponet<InputField>(*book.GetGameObject(), "inpSearch")->Set(name);
  Touch(book, "btnSearch");
  Frame();
  EXPECT_EQ(TextsOf(book, "lblName"), name);
  Touch(book, "btnFilter");
  Frame();
  Touch(GetUIGameObject(CellOf(book, "FilterChoices1", 2), "Tick"));
  Touch(book, "btnOk");
  Frame();
  EXPECT_EQ(TextsOf(book, "lblName").find(name), std::string::npos);
  // An empty list would lack the name too, so this is checked as well.
  EXPECT_FALSE(IsShown(book, "lblNoHave"));
}
