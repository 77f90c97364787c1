// The game's manual, as another language pack may word it.
#include "engine/lang/localise.h"
#include "lobby/help/NewHelpUILogic.h"
#include "tests/fixtures/state.h"

// Gives the help screen six short lines and one of 600 characters, and checks that the long row
// grows with its words and keeps clear of the row above it.
TEST_F(State, HelpWithPicturesShowsItsWholeText) {
  const std::string longLine(600, 'x');
  SetLocalTexts({{"ID_Help_ShipTypeTab1", "a\nb\nc\nd\ne\nf\n" + longLine}});
  const auto& help = Open<NewHelpUILogic>();
  Pass(0.5f);
  EXPECT_EQ(TextsOf(help, "LineWords"), "a, b, c, d, e, f, " + longLine);
  // Cell 6 is the seventh line, the long one.
  const SceneObject& last = CellOf(help, "LineGrid", 6);
  const float height = GetUIComponet<Sprite>(last, "LineFace")->height;
  EXPECT_GT(height, GetUIComponet<Label>(last, "LineWords")->height);
  EXPECT_LT(last.position.y, CellOf(help, "LineGrid", 5).position.y - height / 2);
}
