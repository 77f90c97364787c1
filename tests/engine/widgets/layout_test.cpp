// Grids, tables, lists that scroll, and lists that use few objects for many rows.
#include <cmath>

#include "engine/widgets/drag.h"
#include "engine/widgets/tween.h"
#include "tests/fixtures/stage.h"

namespace {
// Lists the children in their stored order, rounded and relative to the list. A space follows each
// pair, the last one too, so expected strings must end with one.
std::string Places(const SceneObject& list) {
  std::string places;
  for (auto& child : list.Children())
    places += Format("{0},{1} ", std::round(child->position.x), std::round(child->position.y));
  return places;
}

// A clipped panel with a window of 200 by 300. Rows are 100 high, so three fill the window, and
// ten rows (1000) leave 700 to scroll. The base class is built first, so the camera exists when
// the initialiser of scroll uses it.
struct ScrollTest : InterfaceTest {
  ScrollView& scroll = PutPanel(camera, "list", 0).Object().Add<ScrollView>();

  ScrollTest() {
    scroll.GetPanel().clipping = true;
    scroll.GetPanel().baseClipRegion = {0, 0, 200, 300};
  }
  // The order matters: the rows must exist before Reposition gives them their cells, and
  // ResetPosition comes last because it starts the list from the finished layout. Tests read
  // Place() after this call to learn where the start is.
  SceneObject& Fill(int rows) {
    SceneObject& grid = scroll.Object().NewChild("grid");
    Grid& layout = grid.Add<Grid>();
    layout.cellWidth = 200;
    layout.cellHeight = 100;
    layout.maxPerLine = 1;
    // PutButton makes faces 40 high; at 100 each fills its cell and the rows touch.
    for (int i = 0; i < rows; ++i) PutButton(grid, Format("row{0}", i)).height = 100;
    layout.Reposition();
    scroll.ResetPosition();
    return grid;
  }
  float Place() const { return scroll.Object().position.y; }
  // Moves in equal steps with a frame after each, so the list can gather speed: 200 in 5 steps is
  // 40 a frame. The last step already reaches the end point, so letting go adds no way of its own.
  void Drag(glm::vec2 from, glm::vec2 by, int steps = 5) {
    PointerDown(0, from);
    for (int i = 1; i <= steps; ++i) {
      PointerMoved(0, from + by * (float(i) / float(steps)));
      Frames(1);
    }
    PointerUp(0, from + by);
  }
};
}

TEST_F(InterfaceTest, GridsLayOutFromTheirPivot) {
  struct Case {
    Grid::Arrangement arrangement;
    Pivot pivot;
    const char* places;
  };
  using enum Grid::Arrangement;
  // Three cells of 100 by 50, two to a line, span one step each way. A centred pivot shifts them
  // by half of it (-50, 25), the bottom right one by the whole (-100, 50).
  const Case cases[] = {{Horizontal, Pivot::TopLeft, "0,0 100,0 0,-50 "},
                        {Vertical, Pivot::TopLeft, "0,0 0,-50 100,0 "},
                        {Horizontal, Pivot::Centre, "-50,25 50,25 -50,-25 "},
                        {Horizontal, Pivot::BottomRight, "-100,50 0,50 -100,0 "}};
  Grid& grid = camera.NewChild("grid").Add<Grid>();
  grid.cellWidth = 100;
  grid.cellHeight = 50;
  grid.maxPerLine = 2;
  for (const char* name : {"c", "a", "b"}) grid.Object().NewChild(name);
  for (const Case& one : cases) {
    grid.arrangement = one.arrangement;
    grid.pivot = one.pivot;
    grid.Reposition();
    EXPECT_EQ(Places(grid.Object()), one.places);
  }
  grid.pivot = Pivot::TopLeft;
  grid.sorting = Grid::Sorting::Alphabetic;
  grid.maxPerLine = 0;
  grid.Object().Child(1)->SetActive(false);   // "a": takes no cell
  grid.Reposition();
  // With no limit per line all stand in one row. Sorted by name and without "a", "b" gets x = 0
  // and "c" gets 100, though "c" is still the first child.
  EXPECT_EQ(grid.Object().Child(0)->position.x, 100);
  EXPECT_EQ(grid.Object().Child(2)->position.x, 0);
}

TEST_F(InterfaceTest, TablesGiveEachRowItsHeight) {
  Table& table = camera.NewChild("table").Add<Table>();
  table.columns = 1;
  table.padding = {0, 5};
  for (const float height : {20, 60, 40}) Put(table.Object(), "row", {0, 0}, {100, height}).pivot = Pivot::TopLeft;
  table.Reposition();
  // Each row has 5 above and 5 below it: the second begins at 5 + 20 + 5 + 5 = 35, the third at 35
  // + 60 + 10 = 105.
  EXPECT_EQ(Places(table.Object()), "0,-5 0,-35 0,-105 ");
  table.downwards = false;
  table.Reposition();
  // Upwards, a place is still the row's top edge, because of its pivot: 5 + 20 = 25, then 25 + 10
  // + 60 = 95, then 95 + 10 + 40 = 145.
  EXPECT_EQ(Places(table.Object()), "0,25 0,95 0,145 ");
}

TEST_F(ScrollTest, AListFollowsTheFingerAndNoClickComesOfIt) {
  Ear ear;
  SceneObject& grid = Fill(10);
  EventListener::Get(*grid.Child(1)).onClick += {&ear, &Ear::Hear};
  const float start = Place();
  PointerDown(0, {0, 0});
  PointerMoved(0, {0, 50});
  EXPECT_FLOAT_EQ(Place(), start + 50);
  EXPECT_TRUE(scroll.IsDragged());
  // Without this rest the list would run on when the finger lifts, and it wouldn't be found near
  // start + 50 later.
  Frames(20);   // the finger rests
  PointerUp(0, {0, 50});
  EXPECT_EQ(ear.Said(), "");
  Frames(30);
  EXPECT_NEAR(Place(), start + 50, 3);
  Tap({0, 50});
  EXPECT_EQ(ear.Said(), "row1 ");
}

TEST_F(ScrollTest, ADragWithinOneFrameIsExact) {
  Fill(10);
  const float start = Place();
  PointerDown(0, {0, -100});
  PointerMoved(0, {0, 50});
  // The release is 50 farther than the last move, and that part counts too: 150 + 50 = 200. No
  // frame passes during the drag, so no run may be added to it.
  PointerUp(0, {0, 100});
  Frames(30);
  EXPECT_NEAR(Place(), start + 200, 0.01f);
}

TEST_F(ScrollTest, ItRunsOnAndStopsAtItsEnd) {
  Fill(10);
  const float start = Place();
  Drag({0, -100}, {0, 200});
  Frames(3);
  EXPECT_GT(Place(), start + 250);   // farther than the finger
  // These two drags ask for 480 more after at least 250, which is past the 700 that the list can
  // go.
  Drag({0, -100}, {0, 240});
  Drag({0, -100}, {0, 240});
  Frames(150);
  EXPECT_NEAR(Place(), start + 700, 1);
  EXPECT_FALSE(scroll.IsMoving());
}

TEST_F(ScrollTest, PulledPastAnEndItTellsAndSpringsBack) {
  Ear ear;
  Fill(10);
  scroll.onPulledPastTop += {&ear, &Ear::HearPlainly};
  const float start = Place();
  Drag({0, 100}, {0, -60});
  EXPECT_EQ(ear.Said(), "");   // half the way: below the threshold
  // Lets the first pull spring back, so that the second starts from the list's start again.
  Frames(60);
  Drag({0, 100}, {0, -120});
  EXPECT_EQ(ear.Said(), "! ");
  EXPECT_LT(Place(), start - 40);
  Frames(60);
  EXPECT_NEAR(Place(), start, 0.5f);
}

TEST_F(ScrollTest, WheelBarAndGapsBetweenRowsScrollToo) {
  SceneObject& grid = Fill(10);
  ScrollBar& bar = Put(camera, "bar", {150, 0}, {10, 300}).Object().Add<ScrollBar>();
  bar.fillDirection = ProgressBar::Fill::TopToBottom;
  scroll.verticalScrollBar = &bar;
  Frames(1);
  const float start = Place();
  PointerScrolled({0, 0}, -1);
  EXPECT_FLOAT_EQ(Place(), start + 40);
  // The value is the share of the way gone, 40 of 700; the bar's size is the share of the content
  // in view, 300 of 1000.
  EXPECT_NEAR(bar.Value(), 40 / 700.f, 1e-4);
  EXPECT_NEAR(bar.barSize, 0.3f, 1e-4);
  bar.Set(1);
  EXPECT_FLOAT_EQ(Place(), start + 700);
  PointerScrolled({0, 0}, -1);
  EXPECT_FLOAT_EQ(Place(), start + 700);   // not beyond the end
  // With the rows' colliders off the pointer meets no row, so the list itself has to catch the
  // drag.
  for (auto& row : grid.Children()) row->Get<BoxCollider>()->SetEnabled(false);
  PointerDown(0, {0, 0});
  PointerMoved(0, {0, -50});
  EXPECT_FLOAT_EQ(Place(), start + 650);
}

TEST_F(ScrollTest, AShortListStaysAtItsStart) {
  Fill(2);
  const float start = Place();
  Drag({0, 100}, {0, -100});
  Frames(90);
  EXPECT_NEAR(Place(), start, 0.5f);
}

TEST_F(ScrollTest, WhatDoesntFitBeginsAtItsStartWhereverLessWouldRest) {
  Fill(10);
  const float start = Place();
  scroll.contentPivot = Pivot::Centre;
  scroll.ResetPosition();
  EXPECT_EQ(Place(), start);
}

TEST_F(ScrollTest, ARowThatPopsUpHasItsRoomBefore) {
  SceneObject& grid = Fill(10);
  const float whole = scroll.ContentBounds().Size().y;
  // At scale zero the row covers nothing by itself, so the bounds must count the size its tween
  // leads to, both before the first frame and on the way.
  grid.Child(0)->scale = {0, 0, 0};
  TweenScale::Begin(*grid.Child(0), 1, {1, 1, 1});
  for (const int frames : {0, 5}) {
    Frames(frames);
    EXPECT_EQ(scroll.ContentBounds().Size().y, whole);
  }
}

TEST_F(ScrollTest, FewObjectsShowManyRows) {
  struct Screen : Tracked {
    std::map<std::string, int> rows;
    // Indexes run downwards from 0 to -99, so the sign is turned to get a row number.
    void Fill(SceneObject& item, int, int row) { rows[item.name] = -row; }
  } screen;
  SceneObject& list = scroll.Object().NewChild("wrap");
  list.position.y = 100;
  for (int i = 0; i < 6; ++i) PutButton(list, Format("{0}", i)).height = 100;
  WrapContent& wrap = list.Add<WrapContent>();
  wrap.minIndex = -99;
  wrap.maxIndex = 0;
  wrap.onInitializeItem += {&screen, &Screen::Fill};
  Frames(1);
  EXPECT_EQ(screen.rows["5"], 5);
  for (int i = 0; i < 50; ++i) scroll.MoveRelative({0, 100, 0});
  // Six objects take turns, each keeping the rows that leave the same remainder by six: object 0
  // gets 48 = 8 * 6 and object 5 gets 53.
  EXPECT_EQ(screen.rows["0"], 48);   // the panel shows rows 50 to 52
  EXPECT_EQ(screen.rows["5"], 53);
  for (int i = 0; i < 100; ++i) scroll.MoveRelative({0, 100, 0});
  int last = 0;
  for (auto& [name, row] : screen.rows) last = std::max(last, row);
  // The list was moved far beyond row 99, yet minIndex keeps any object from being filled with a
  // later row.
  EXPECT_EQ(last, 99);
}

TEST_F(InterfaceTest, AnItemIsDraggedIntoAnotherPlace) {
  struct Ship : DragDropItem {
    int shipId = 0;
  };
  Ear ear;
  SceneObject &left = Put(camera, "left", {-200, 0}).Object(), &right = Put(camera, "right", {200, 0}).Object();
  right.Add<BoxCollider>();
  right.Add<DragDropContainer>();
  EventListener::Get(right).onDrop += {&ear, &Ear::HearPlainly};
  Ship& ship = PutButton(left, "ship").Object().Add<Ship>();
  const auto drag = [&] {
    PointerDown(0, {-200, 0});
    PointerMoved(0, {0, 0});
    PointerUp(0, {200, 0});
  };

  ship.shipId = 7;
  ship.cloneOnDrag = true;
  PointerDown(0, {-200, 0});
  PointerMoved(0, {0, 0});
  ASSERT_EQ(left.ChildCount(), 2u);
  // The copy must be a whole Ship with its own field, not just a DragDropItem.
  EXPECT_EQ(left.Child(1)->Get<Ship>()->shipId, 7);
  EXPECT_TRUE(left.Child(1)->Get<Ship>()->IsDragged());
  PointerUp(0, {200, 0});
  EXPECT_EQ(left.ChildCount(), 1u);
  EXPECT_EQ(ear.Said(), "! ");

  ship.cloneOnDrag = false;
  drag();
  // Without a clone the item itself changes parents and comes to rest at the place of its new one.
  EXPECT_EQ(ship.Object().Parent(), Weak(&right));
  EXPECT_EQ(PlaceOnScreen(ship.Object()), glm::vec2(200, 0));
}

TEST_F(ScrollTest, AnItemThatScrollsItsListIsTakenUpAsTheFingerLeavesIt) {
  scroll.movement = ScrollView::Movement::Horizontal;
  SceneObject& grid = Fill(1);
  DragDropItem& item = grid.Child(0)->Add<DragDropItem>();
  item.cloneOnDrag = true;
  item.restriction = DragDropItem::Restriction::Vertical;
  PointerDown(0, PlaceOnScreen(item.Object()));
  PointerMoved(0, PlaceOnScreen(item.Object()) + glm::vec2(-60, -10));
  EXPECT_EQ(grid.ChildCount(), 1u) << "sideways the list moves";
  // The window reaches 150 below its middle, so at -200 the finger has left the list and a copy is
  // taken up, right under the finger.
  PointerMoved(0, {-80, -200});
  ASSERT_EQ(grid.ChildCount(), 2u);
  EXPECT_LT(glm::distance(PlaceOnScreen(*grid.Child(1)), glm::vec2(-80, -200)), 1);
  PointerUp(0, {-80, -200});
}
