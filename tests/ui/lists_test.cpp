// Lists of rows that differ, that come page by page, and markers that follow the view.
#include "core/random.h"
#include "engine/widgets/scroll_view.h"
#include "engine/world/camera.h"
#include "tests/fixtures/interface.h"
#include "ui/cells/DropDown.h"
#include "ui/common/widgets/ToggleMy.h"
#include "ui/common/widgets/page_flip.h"
#include "ui/framework/property.h"
#include "ui/hud/HUDContent.h"
#include "ui/lists/GUITable.h"
#include "ui/lists/TagUI.h"
#include "ui/lists/TreeUIManager.h"
#include "ui/lists/UIListManager.h"

namespace {
struct ChatSample : Screen {
  struct Line : GUIGridCell {
    Child<Label> mText{this, "Text"};
  };
  // Even rows take the first template, Mine, and odd ones the second, Theirs. 7 is past both, so
  // mUnknown is a row without a template.
  int KindOf(int row) { return row == mUnknown ? 7 : row % 2; }
  void ShowLine(Line& line, int row) {
    line.mText->text = Format("{0}", row);
    // Once mHeights has entries it needs one for each row that can be shown, including those added
    // later by AddRows.
    if (!mHeights.empty()) line.mText->height = float(mHeights[row]);
  }
  int mUnknown = -1;
  List<int> mHeights;
  void ReloadDatas() override { mLines.Fill(mCount); }
  std::size_t mCount = 100;
  GUITable<Line> mLines{this, "Lines", {"Mine", "Theirs"}, &ChatSample::KindOf, &ChatSample::ShowLine};
};
const TemplateOf<ChatSample> kChat{"ChatSample"};

struct PagesSample : Screen {
  struct Rank : GUIGridCell {
    Child<Label> mText{this, "Text"};
  };
  void ShowRank(Rank& rank, int row) { rank.mText->text = Format("{0}", row); }
  // Stands in for the server. It notes the row asked from and, if mPage is set, answers within the
  // call, so the list is refilled from inside its own callback. With mPage 0 no answer comes.
  void Ask(int from) {
    mAsked += Format("{0} ", from);
    if (mPage) {
      mCount = std::min(from + mPage, mAll);
      ReloadDatas();
    }
  }
  void ReloadDatas() override { mRanks.Fill(mCount); }
  int mCount = 0, mPage = 0, mAll = 0;   // rows that are there; on a page, and all of them: the server answers at once
  std::string mAsked;
  UIListManager<Rank> mRanks{this, "Ranks", &PagesSample::ShowRank, &PagesSample::Ask};
};
const TemplateOf<PagesSample> kPages{"PagesSample"};

struct ReaderSample : Screen {
  struct Row : GUIGridCell {
    Child<Label> mText{this, "Text"};
  };
  void ReloadDatas() override {
    mTabs.Fill(2, [](TagItem&, int) {});
    mRows.Fill(mCount, [](Row&, int) {});
  }
  // A tab refills the list through the same method as news does. The list itself has to tell the
  // two apart, as they move the reader differently.
  void OnTab(int) { ReloadDatas(); }
  std::size_t mCount = 40;
  TagUI<TagItem> mTabs{this, "Tabs", &ReaderSample::OnTab};
  GUIGrid<Row> mRows{this, "Rows"};
};
const TemplateOf<ReaderSample> kReader{"ReaderSample"};

struct ChoicesSample : Screen {
  struct Row : GUIGridCell {
    Child<Label> mText{this, "Text"};
  };
  void ShowRow(Row&, int) {}
  void ReloadDatas() override {
    mOthers.Fill(2, [](TagItem&, int) {});
    mTabs.Fill(40, [](TagItem&, int) {});
    mFew.Fill(40, [](Row&, int) {});
    // The row function was given to mMany once, in its constructor, while mFew gets one with each
    // Fill. The tests expect the same of both kinds.
    mMany.Fill(40);
  }
  void OnTab(int) { ReloadDatas(); }
  TagUI<TagItem> mOthers{this, "Others", &ChoicesSample::OnTab}, mTabs{this, "Tabs", &ChoicesSample::OnTab};
  GUIGrid<Row> mFew{this, "Few"}, mMany{this, "Many", &ChoicesSample::ShowRow};
};
const TemplateOf<ChoicesSample> kChoices{"ChoicesSample"};

struct TreeSample : Screen {
  struct Leaf : GUIGridCell {
    Child<Label> mText{this, "Text"};
  };
  void ReloadDatas() override {
    mTree.Fill(3, [](TreeRow<Leaf>& row, int i) {
      row.mChildren.Fill(3, [&](Leaf& leaf, int j) { leaf.mText->text = Format("{0}.{1}", i, j); });
    });
  }
  TreeUIManager<TreeRow<Leaf>> mTree{this, "Tree"};
};
const TemplateOf<TreeSample> kTree{"TreeSample"};

struct MapSample : Screen {
  struct Marker : GUIGridCell {
    Child<Label> mText{this, "Text"};
  };
  SLGHUDContent<std::string, Marker> mMarkers{this, "Marker"};
};
const TemplateOf<MapSample> kMap{"MapSample"};

struct ChoiceSample : Screen {
  Slot<DropDown> mChoice{this, "Choice"};
};
const TemplateOf<ChoiceSample> kChoice{"ChoiceSample"};

// The tests count with these sizes. Chat lines are 30 and 50 high in turn in a view of 300. In
// ChoicesSample gap=0 puts the rows exactly 50 apart in views of 200.
constexpr const char* kTemplates = R"(
@ ChatSample     new popup size=500,400
  View           scroll size=400,300
    Lines        col
      Mine       size=400,30
        Text     label fill
      Theirs     size=400,50
        Text     label fill
@ PagesSample    new popup size=500,400
  View           scroll size=400,300
    Ranks        grid cols=1 cell=400,50
      Template   size=400,50
        Text     label fill
@ ReaderSample   new popup size=500,400
  Tabs           grid cols=2 cell=90,40
    Template     toggle=tab
  View           scroll size=400,200
    Rows         grid cols=1 cell=400,50
      Template   size=400,50
        Text     label fill
@ ChoicesSample  new popup size=500,700
  Others         grid cols=2 cell=90,40
    Template     toggle=tab
  - scroll size=400,200
    Tabs         grid cols=1 cell=400,50 gap=0
      Template   toggle=tab
  - scroll size=400,200
    Few          grid cols=1 cell=400,50 gap=0
      Template   size=400,50
        Text     label fill
  - scroll size=400,200
    Many         grid cols=1 cell=400,50 gap=0
      Template   size=400,50
        Text     label fill
@ TreeSample     new popup size=500,400
  Tree           table
    Template     tap col size=300,0
      Head       strong size=300,40 text=Type
      Children   grid cols=1 cell=300,30 hidden
        Template size=300,30
          Text   label fill
@ MapSample      new screen
  Marker         size=100,20
    Text         label fill
@ ChoiceSample   new popup size=500,400
  Choice         use=DropDown
@ TabsSample
  Guns           ToggleMy(on=@Lit off=@Dark) size=20,20
    Lit          size=10,10
    Dark         size=10,10
)";

struct ListsTest : Tracked, testing::Test {
  ListsTest() { AddTemplates(kTemplates, "test"); }
  template <class T>
  T& Opened() {
    T& screen = Open<T>();
    mInterface.Pass(0.5f);
    return screen;
  }
  // Takes the first view below the screen. ChoicesSample has several, so its tests go through
  // GetParentScrollView instead.
  static ScrollView& ViewOf(const UIBase& screen) { return *screen.GetGameObject()->GetBelow<ScrollView>()[0]; }
  Interface mInterface;
};
}

TEST_F(ListsTest, ASingleChoiceCanBeMadeUnlessItIsAlready) {
  auto& screen = Opened<ChoiceSample>();
  // With -1 nothing is chosen and the box opens to offer the one entry. With 0 that entry is
  // chosen already, and the button opens nothing.
  for (const int chosen : {-1, 0}) {
    screen.mChoice->Show("", {"One"}, chosen);
    Touch(screen, "Choice/Button");
    EXPECT_EQ(IsShown(screen, "Choice/Box"), chosen != 0);
    screen.mChoice->Close();
  }
}

TEST_F(ListsTest, AChatShowsOnlyTheLinesInView) {
  auto& chat = Opened<ChatSample>();
  EXPECT_EQ(TextsOf(chat, "Text").substr(0, 10), "0, 1, 2, 3");
  const auto labels = chat.GetGameObject()->GetBelow<Label>().size();
  // Eight lines, four of 30 and four of 50, make 320 units and just cover the view's 300. Up to 14
  // leaves room for a few spare ones, far from one object per row.
  EXPECT_GE(labels, 8u);
  EXPECT_LE(labels, 14u);
  // The extent counts all 100 rows, 4000 units, although only a few of them exist as objects.
  EXPECT_EQ(ViewOf(chat).ContentBounds().Size().y, 50 * 30 + 50 * 50);
  EXPECT_FALSE(chat.mLines.IsOnBottom());

  chat.mLines.MoveToLast();
  mInterface.Frame();
  EXPECT_TRUE(chat.mLines.IsOnBottom());
  const std::string seen = TextsOf(chat, "Text");
  EXPECT_NE(seen.find("99"), seen.npos) << seen;
  EXPECT_EQ(seen.find("50"), seen.npos) << seen;
  // The new row goes below the view, which doesn't follow by itself. Rows count from 0, so the
  // 101st is "100".
  chat.mLines.AddRows();
  EXPECT_FALSE(chat.mLines.IsOnBottom());
  chat.mLines.MoveToLast();
  EXPECT_NE(TextsOf(chat, "Text").find("100"), seen.npos);
  EXPECT_LE(chat.GetGameObject()->GetBelow<Label>().size(), 14u);
  chat.mLines.Fill(0);
  EXPECT_EQ(TextsOf(chat, "Text"), "");
  // An empty list counts as being at its bottom.
  EXPECT_TRUE(chat.mLines.IsOnBottom());
}

TEST_F(ListsTest, LinesOfAnyHeightFollowEachOtherClosely) {
  auto& chat = Opened<ChatSample>();
  // One height more than the 500 rows filled below, for the row that AddRows appends near the end.
  for (int i = 0; i < 501; ++i) chat.mHeights.push_back(RandomRange(20, 200));
  chat.mUnknown = 100;
  chat.mLines.Fill(500);
  EXPECT_EQ(mInterface.Logged("no template for row 100"), 1);
  const auto lines = [&] {   // in view, from above: upper edge, lower edge
    std::map<float, float> found;
    for (auto& label : chat.GetGameObject()->GetBelow<Label>())
      if (label->Object().name == "Text") {
        const SceneObject& line = *label->Object().Parent();
        const Bounds box = BoundsOf(line, *line.Parent());
        // Y grows upwards, so the edges are negated: the map, sorted by its key, then runs from
        // the uppermost line to the lowest.
        found[-box.top] = -box.bottom;
      }
    return found;
  };
  for (int step = 0; step < 60; ++step) {
    float last = -1;
    EXPECT_LE(lines().size(), 30u);
    for (const auto& [top, bottom] : lines()) {
      // The first line in view has none above it and is compared with itself. Each further one
      // must begin where the last ended, so both gaps and overlaps fail.
      EXPECT_NEAR(top, last < 0 ? top : last, 0.01f) << step;
      last = bottom;
    }
    // More than twice the view's height, so each step lands among lines that weren't in view
    // before and have to be laid out afresh.
    ViewOf(chat).MoveRelative({0, 777, 0});
    mInterface.Frame();
  }
  chat.mLines.MoveToLast();
  chat.mLines.AddRows();
  chat.mLines.MoveToLast();
  mInterface.Frame();
  EXPECT_TRUE(chat.mLines.IsOnBottom());
  chat.mLines.MoveToRow(9000);
  // A row that doesn't exist is logged and otherwise ignored.
  EXPECT_EQ(mInterface.Logged("has no row 9000"), 1);
}

TEST_F(ListsTest, ATreeOpensItsRows) {
  auto& tree = Opened<TreeSample>();
  SceneObject &first = *tree.mTree[0].GetGameObject(), &second = *tree.mTree[1].GetGameObject();
  const float closed = first.position.y - second.position.y;
  Touch(&first);
  EXPECT_TRUE(tree.mTree[0].IsOpen());
  EXPECT_EQ(TextsOf(tree, "Text"), "0.0, 0.1, 0.2");
  // Three leaves of 30 make 90 units; 80 leaves a little room for the layout.
  EXPECT_GT(first.position.y - second.position.y, closed + 80) << "the next row makes room";
  tree.mTree.OffAllNode();
  EXPECT_EQ(TextsOf(tree, "Text"), "");
  EXPECT_EQ(first.position.y - second.position.y, closed);
}

TEST_F(ListsTest, WidgetsFollowTheirValue) {
  Property<std::string> name;
  SceneObject& object = Scene().NewObject("widgets");
  Label &one = object.NewChild("a").Add<Label>(), &two = object.NewChild("b").Add<Label>();
  name.BindValue(one, &Label::text);
  // Bound twice on purpose: UnBindValues below has to remove both, or "south" would still reach
  // this label.
  name.BindValue(one, &Label::text);
  name.BindValue(two, &Label::text);
  EXPECT_EQ(one.text, "");
  name.SetValue("north");
  EXPECT_EQ(one.text + two.text, "northnorth");
  // This label goes while it is still bound, so the next SetValue meets a binding whose widget is
  // gone.
  Destroy(Weak<Component>(&two));
  name.UnBindValues(one);
  name.SetValue("south");
  EXPECT_EQ(one.text, "north");
}

TEST_F(ListsTest, PagesAreAskedForInTime) {
  auto& ranks = Opened<PagesSample>();
  ranks.ReloadDatas();
  // The exchange empties the notes, so each check sees only what was asked since the one before.
  EXPECT_EQ(std::exchange(ranks.mAsked, ""), "0 ") << "and not again after an empty answer";
  ranks.Close();
  mInterface.Pass(0.5f);
  // The same screen object comes back, so the old reference still holds, and a new visit asks from
  // the start again.
  Opened<PagesSample>();
  EXPECT_EQ(std::exchange(ranks.mAsked, ""), "0 ");
  ranks.mCount = 20;
  ranks.ReloadDatas();
  EXPECT_EQ(ranks.mAsked, "") << "the end is far";
  // Twenty rows of 50 make at least 1000 units. Moved by 700, the view of 300 reaches their end,
  // and the next page is asked for from row 20.
  ViewOf(ranks).MoveRelative({0, 700, 0});
  mInterface.Frame();
  EXPECT_EQ(std::exchange(ranks.mAsked, ""), "20 ");
  // Still 20 rows, so the question from row 20 is open. Neither a refill nor a pull repeats it
  // until two seconds have passed.
  ranks.ReloadDatas();
  ranks.ReloadDatas();
  ViewOf(ranks).onPulledPastBottom();
  EXPECT_EQ(ranks.mAsked, "") << "the answer may still come";
  mInterface.Pass(2);
  ViewOf(ranks).onPulledPastBottom();
  EXPECT_EQ(ranks.mAsked, "20 ");
}

TEST_F(ListsTest, PagesMayBeOfAnySize) {
  auto& ranks = GetUI<PagesSample>();
  // Set before the screen opens, because the first question is asked as it opens.
  ranks.mPage = 3;
  ranks.mAll = 16;
  Opened<PagesSample>();
  EXPECT_EQ(TextsOf(ranks, "Text").substr(0, 16), "0, 1, 2, 3, 4, 5");
  ViewOf(ranks).MoveRelative({0, 400, 0});
  mInterface.Frame();
  ViewOf(ranks).MoveRelative({0, 400, 0});
  mInterface.Frame();
  // Pages of 3 run 12, 15 and then only to 16, the end. The question from 16 brings no new row,
  // and that stops the asking.
  EXPECT_TRUE(ranks.mAsked.ends_with("12 15 16 ")) << ranks.mAsked << "until a page brings nothing";
  EXPECT_TRUE(TextsOf(ranks, "Text").ends_with("15")) << TextsOf(ranks, "Text");
}

TEST_F(ListsTest, AListGoesBackToItsFirstRow) {
  auto& ranks = Opened<PagesSample>();
  ranks.mCount = 200;
  ranks.ReloadDatas();
  ViewOf(ranks).MoveRelative({0, 7000, 0});
  mInterface.Frame();
  ViewOf(ranks).ResetPosition();
  mInterface.Frame();
  // Row objects are reused and needn't stand in order, so the text is searched. The comma put in
  // front lets a leading 0 match and keeps 10 from passing for it.
  EXPECT_NE((", " + TextsOf(ranks, "Text")).find(", 0, 1, "), std::string::npos) << TextsOf(ranks, "Text");
}

TEST_F(ListsTest, AReaderStaysWhereHeIsUntilOtherRowsCome) {
  auto& page = Opened<ReaderSample>();
  const auto show = [&](std::size_t rows) {
    page.mCount = rows;
    page.ReloadDatas();
  };
  ScrollView& view = ViewOf(page);
  const float start = view.Object().position.y;
  const auto readsAfter = [&](auto&& news) {   // how far from the first row, who has read 700 units
    // Moves by the difference, so that each case begins 700 units down wherever the last one
    // ended.
    view.MoveRelative({0, start + 700 - view.Object().position.y, 0});
    news();
    mInterface.Pass(0.5f);
    return std::lround(view.Object().position.y - start);
  };
  EXPECT_EQ(readsAfter([&] { show(40); }), 700);
  EXPECT_EQ(readsAfter([&] { show(30); }), 700);
  // Two rows are shorter than the view of 200, so there is nothing left to scroll.
  EXPECT_EQ(readsAfter([&] { show(2); }), 0) << "what is left is in view";
  show(40);
  // As many rows as before, but a tab means other rows, so reading starts at the top.
  EXPECT_EQ(readsAfter([&] { page.mTabs.Selected(1); }), 0);
  EXPECT_EQ(readsAfter([&] {
              // Passing through empty counts as other rows too, even if the same number comes
              // back.
              show(0);
              show(40);   // the answer has come
            }),
            0);
  EXPECT_EQ(readsAfter([&] {
              page.Close();
              mInterface.Pass(0.5f);
              Opened<ReaderSample>();
            }),
            0);
}

TEST_F(ListsTest, ALogGrowsOnTopOfWhatSomebodyReads) {
  auto& log = Opened<PagesSample>();
  log.mCount = 40;
  log.ReloadDatas();
  ScrollView& view = ViewOf(log);
  const float start = view.Object().position.y, row = log.mRanks->Get<Grid>()->cellHeight;
  const auto readsAfter = [&](float at, int newRows) {
    view.MoveRelative({0, start + at - view.Object().position.y, 0});
    log.mCount += newRows;
    // Has to come before the refill: it tells the list that the extra rows belong on top. Two of
    // them push the reader two rows down, so he keeps the same lines before him.
    log.mRanks.GrowOnTop();
    log.ReloadDatas();
    mInterface.Pass(0.5f);
    return view.Object().position.y - start;
  };
  EXPECT_EQ(readsAfter(0, 1), 0) << "the latest is in view, and so is the next";
  EXPECT_NEAR(readsAfter(700, 2), 700 + 2 * row, 0.1f);
  // Without GrowOnTop the new rows go to the end, and the reader's place doesn't change.
  log.mCount += 20;   // older ones
  log.ReloadDatas();
  EXPECT_NEAR(view.Object().position.y - start, 700 + 2 * row, 0.1f);
}

TEST_F(ListsTest, WhatIsChosenComesIntoViewOnceAndNeverJumpsThere) {
  auto& page = GetUI<ChoicesSample>();
  // There are two tabs, so the negation switches between 0 and 1 and each call is a real change.
  const auto touchTab = [&] { page.mOthers.Selected(!page.mOthers.CurTagIndex()); };
  for (AnyGrid* list : std::initializer_list<AnyGrid*>{&page.mTabs, &page.mFew, &page.mMany}) {
    list->Choose(12);
    Opened<ChoicesSample>();
    SCOPED_TRACE((*list)->name);
    ScrollView& view = *list->GetParentScrollView();
    // Opening has already brought row 12 into view, so the view is first sent back to find where
    // the top lies.
    view.ResetPosition();
    const float start = view.Object().position.y;
    // The cases build on each other: 22, chosen in the fourth, still holds in the fifth. Row 12
    // lies at about 600 to 650, so from 560 it is in view and nothing moves, while from 1500 the
    // list goes to 527. Row 22 is ten rows of 50 further on, hence 1027.
    const struct {
      const char* what;
      int from, to;   // units from the first row
      std::function<void()> happens;
    } cases[] = {{"news, and he has read on", 1500, 1500, [&] { page.ReloadDatas(); }},
                 {"a tab elsewhere, and he sees what is chosen", 560, 560, touchTab},
                 {"a tab elsewhere, and he doesn't", 1500, 527, touchTab},
                 {"another one is chosen", 0, 1027,
                  [&] {
                    list->Choose(22);
                    page.ReloadDatas();
                  }},
                 {"the next visit", 0, 1027,
                  [&] {
                    page.Close();
                    mInterface.Pass(0.5f);
                    Opened<ChoicesSample>();
                  }},
                 {"a tab elsewhere, and none is chosen any more", 700, 0, [&] {
                    list->Choose(-1);
                    touchTab();
                  }}};
    for (const auto& [what, from, to, happens] : cases) {
      view.MoveRelative({0, start + float(from) - view.Object().position.y, 0});
      happens();
      mInterface.Pass(0.5f);
      EXPECT_EQ(std::lround(view.Object().position.y - start), to) << what;
    }
    // Closed so that the next list can make its choice before the page opens.
    page.Close();
    mInterface.Pass(0.5f);
  }
}

TEST_F(ListsTest, ATabStaysUnderTheFingerThatTouchesIt) {
  constexpr int kCutOff = 4;
  GetUI<ChoicesSample>().mTabs.Choose(0);
  auto& page = Opened<ChoicesSample>();
  ScrollView& view = *page.mTabs.GetParentScrollView();
  // The view of 200 now shows about 30 to 230, so the tab at 200 to 250 is cut off by its lower
  // edge. Touching it must not scroll it into full view, away from the finger.
  view.MoveRelative({0, 30, 0});
  const float place = view.Object().position.y;
  page.mTabs.Selected(kCutOff);
  EXPECT_EQ(page.mTabs.CurTagIndex(), kCutOff);
  EXPECT_EQ(view.Object().position.y, place);
}

TEST_F(ListsTest, MarkersOutOfViewServeOthers) {
  auto& map = Opened<MapSample>();
  auto* port = map.mMarkers.UpdateHUDPos("port", {100, 0, 0});
  ASSERT_TRUE(port);
  EXPECT_FALSE(map.mMarkers.UpdateHUDPos("far", {5000, 0, 0}));
  EXPECT_FALSE(map.mMarkers.GetHudItem("far"));
  const Weak<SceneObject> object = port->GetGameObject();
  // Moved behind the list's back. Only UpdateHUDVisable notices that the marker has left the view
  // and frees it for others.
  object->position.x = 9000;
  map.mMarkers.UpdateHUDVisable();
  EXPECT_FALSE(map.mMarkers.GetHudItem("port"));
  map.mMarkers.UpdateHUDPos("a", {});
  map.mMarkers.UpdateHUDPos("b", {});
  // Which of the two gets the freed object isn't laid down, so either will do.
  EXPECT_TRUE(map.mMarkers.GetHudItem("a")->GetGameObject() == object ||
              map.mMarkers.GetHudItem("b")->GetGameObject() == object);
  auto& camera = Scene().NewObject("Eye").Add<Camera>();
  EXPECT_TRUE(map.mMarkers.UpdateHUDPos("ahead", PlaceInView(camera, {0, 0, 50})));
  EXPECT_EQ(PlaceOnScreen(*map.mMarkers.GetHudItem("ahead")->GetGameObject()), glm::vec2(0));
  // A point behind the camera could be projected onto the screen as if it were in front, so it has
  // to be refused.
  EXPECT_FALSE(map.mMarkers.UpdateHUDPos("behind", PlaceInView(camera, {0, 0, -50})));
  map.mMarkers.Clear();
  // Clear switches the marker off but keeps its object, as the weak reference still finds it.
  EXPECT_FALSE(object->IsActive());
}

TEST_F(ListsTest, OneSwitchOfAGroupIsOn) {
  SceneObject& group = Scene().NewObject("group");
  group.Add<ToggleGroupMy>();
  List<Weak<ToggleMy>> toggles;
  for (int i = 0; i < 3; ++i) toggles.push_back(group.Adopt(NewFromTemplate("TabsSample")).GetBelow<ToggleMy>()[0]);
  const auto lit = [&] {
    std::string text;
    // A toggle counts as on only if its lit picture shows and its dark one doesn't, so one that is
    // half switched reads as 0.
    for (auto& toggle : toggles) text += toggle->activate->IsActive() && !toggle->deactivate->IsActive() ? "1" : "0";
    return text;
  };
  toggles[1]->SetChoose();
  EXPECT_EQ(lit(), "010");
  toggles.push_back(group.Adopt(NewFromTemplate("TabsSample")).GetBelow<ToggleMy>()[0]);
  EXPECT_EQ(lit(), "0100") << "a late one learns of the choice";
  toggles[3]->SetChoose();
  EXPECT_EQ(lit(), "0001");
}

TEST_F(ListsTest, SwipesPagesAndPictures) {
  struct Ear : Tracked {
    void OnSwipe(GestureEvent::GestureType type) { heard += Format("swipe{0} ", int(type)); }
    void OnEnd() { heard += "end "; }
    std::string heard;
  } ear;
  SceneObject& object = Scene().NewObject("book");
  auto& gesture = object.Add<GestureEvent>();
  gesture.onGestureEventCall += {&ear, &Ear::OnSwipe};
  // The clock is moved by hand between drag and release, which fixes the speed: 100 units in 0.2
  // seconds are 500 a second.
  const auto swipe = [&](glm::vec2 way, float seconds) {
    gesture.HearDragStart();
    gesture.HearDrag(way);
    gClock.seconds += seconds;
    gesture.HearDragEnd();
  };
  swipe({100, 0}, 0.2f);
  gesture.listenMaxSpeed = 1000;
  swipe({100, 0}, 0.2f);
  swipe({20, 0}, 0.1f);
  swipe({70, 70}, 0.2f);
  swipe({10, -90}, 0.2f);
  // Five swipes, two calls. The same swipe to the right is made before and after listenMaxSpeed is
  // set and is heard once. The short one and the even diagonal aren't heard.
  EXPECT_EQ(std::exchange(ear.heard, ""), "swipe1 swipe3 ");

  auto& picture = object.Add<Texture>();
  auto& pictures = object.Add<TextureAnimate>();
  pictures.textureCount = 3;
  pictures.frame = 20;
  pictures.isLoop = true;
  // One loop on top of the first run: two runs of three pictures at 20 a second last 0.3 seconds.
  // So the end is still to come after 0.2 and is there after 0.3. Play(false) runs backwards, from
  // x0002 to x0000.
  pictures.loopCount = 1;
  pictures.endCallBack += {&ear, &Ear::OnEnd};
  pictures.Play(false);
  EXPECT_EQ(picture.path, "Gui/Textures/HandbookAnimation/x0002");
  mInterface.Pass(0.2f);
  EXPECT_EQ(ear.heard, "");
  mInterface.Pass(0.1f);
  EXPECT_EQ(std::exchange(ear.heard, ""), "end ");
  EXPECT_EQ(picture.path, "Gui/Textures/HandbookAnimation/x0000");

  auto& book = object.Add<PageFlipBook>();
  book.bookWidth = 800;
  // At 1600 units a second a width of 800 takes half a second, so after 0.25 seconds the page is
  // 400 along.
  book.speed = 1600;
  book.ClipPanel = &object.NewChild("a").Add<Panel>();
  book.nextClipPanel = &object.NewChild("b").Add<Panel>();
  book.next = &object.NewChild("c");
  book.nextObj = &object.NewChild("d");
  book.onFlipEnd += {&ear, &Ear::OnEnd};
  mInterface.Frame();
  book.StartFilp(EFlipMode::LeftToRight);
  // The first flip is still running, so this one is ignored. The -800 checked next is where the
  // first flip starts from.
  book.StartFilp(EFlipMode::RightToLeft);
  EXPECT_EQ(book.next->position.x, -800);
  mInterface.Pass(0.25f, 0.25f);
  EXPECT_EQ(book.nextObj->position.x, 400);
  mInterface.Pass(0.25f, 0.25f);
  EXPECT_EQ(ear.heard, "end ");
  // The panel stays for the frame in which the flip ends and goes with the next, and the end isn't
  // told a second time.
  EXPECT_TRUE(book.ClipPanel->Object().IsActive());
  mInterface.Pass(0.25f, 0.25f);
  EXPECT_FALSE(book.ClipPanel->Object().IsActive());
  EXPECT_EQ(ear.heard, "end ");
}
