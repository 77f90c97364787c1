// Pagers, arrow lists, numbers of sprites, tags of ships, windows that slide.
#include "tests/fixtures/lobby.h"

#include "engine/widgets/scroll_view.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipTag.h"
#include "ui/cells/CiclePage.h"
#include "ui/cells/ShipFlage.h"
#include "ui/cells/SimplePreviewWindowUILogic.h"
#include "ui/cells/UICustomNumber.h"
#include "ui/cells/WrapContentArrowList.h"

namespace {
// Drives small widgets on one screen: a banner that turns its pages, a slanted list, numbers made
// of sprites, ship tags and a preview that slides. The fixture opens the screen and lets it
// settle, then each test works one widget and reads objects, places and names back from the scene.
// Much of it rests on time passing or on a frame being run before the result is looked at.
struct WidgetsSample : Screen {
  Slot<CiclePage> mBanner{this, "Banner"};
  Slot<ShipFlage> mTags{this, "Tags"};
  Child<UICustomNumber> mNumber{this, "Number"};
  struct Row : GUIGridCell {};
  void ShowRow(Row&, int) {}
  Child<WrapContentArrowList> mArrow{this, "Rows"};
  // The object "Rows" is bound twice: the grid fills it, and WrapContentArrowList on the same
  // object moves the rows aside.
  GUIGrid<Row> mRows{this, "Rows", &WidgetsSample::ShowRow};
  Page<SimplePreviewWindowUILogic> mPreview{this, "Previews"};
};
const TemplateOf<WidgetsSample> kWidgets{"WidgetsSample"};

constexpr const char* kWidgetTemplates = R"ui(
@ WidgetsSample    new screen
  Banner           use=PageBanner at=0,0
    ZhouQiScrollView
      Grid
        Sales      size=350,150
        Ships      size=350,150
        Gifts      size=350,150
  Tags             use=ShipTags at=400,0
  Number           at=100,200 size=10,10 UICustomNumber(prefix=digits/)
  View             scroll at=-400,0 size=400,300
    Rows           grid cols=1 cell=100,90 gap=10 WrapContentArrowList
      Template     size=100,90
  Previews         at=0,0 size=1280,720
)ui";

struct CellWidgets : Lobby, testing::Test {
  CellWidgets() {
    AddTemplates(kWidgetTemplates, "test");
    Open<WidgetsSample>();
    Pass(0.5f);
  }
  Weak<SceneObject> Find(const char* path) { return GetUIGameObject(*screen.GetGameObject(), path); }
  WidgetsSample& screen = GetUI<WidgetsSample>();
};
}

TEST_F(CellWidgets, ABannerTurnsItsPagesByItself) {
  CiclePage& banner = *screen.mBanner;
  banner.Refersh(true);
  banner.StartFlip();
  // A second start must not set a second timer going. Four waits of 5 seconds from page 0 give
  // pages 1, 2, 0 and 1.
  banner.StartFlip();
  std::string shown;
  for (int i = 0; i < 4; ++i) {
    Pass(5);
    shown += ToText(banner.GetCurIndex());
  }
  EXPECT_EQ(shown, "1201");
  EXPECT_EQ(TextsOf(screen, "Index"), "1, 2, 3");
  banner.SetRedPoint("Gifts", true);
  // A name that no page has is simply passed over.
  banner.SetRedPoint("Nothing", true);
  banner.Selected(2);
  Find("Gifts")->SetActive(false);
  banner.Refersh(false);
  EXPECT_EQ(banner.GetCurIndex(), 1);   // the last one that is left
  Find("Gifts")->SetActive(true);
  banner.Refersh(false);
  EXPECT_EQ(Find("ZhouQiGrid")->Child(3)->name, Find("ZhouQiGrid")->Child(1)->name);
  Find("Gifts")->SetActive(false);
  Find("Ships")->SetActive(false);
  banner.Refersh(false);
  // With one page left there is nothing to turn, so the grid goes; with none left the whole banner
  // goes.
  EXPECT_FALSE(IsShown(screen, "ZhouQiGrid"));
  Find("Sales")->SetActive(false);
  banner.Refersh(false);
  EXPECT_FALSE(banner.IsVisible());
}

TEST_F(CellWidgets, ABannerThatWasPulledRestsAtThatPage) {
  CiclePage& banner = *screen.mBanner;
  banner.Refersh(true);
  banner.StartFlip(8, CiclePage::Dragged::Rests);
  const auto pull = [&](float way) {
    auto& scroll = *Find("ZhouQiScrollView")->Get<ScrollView>();
    scroll.Hold();
    scroll.Drag({way, 0});
    // The frame between drag and release lets the banner notice that it is being pulled.
    Frame();
    scroll.Release();
    // Twenty seconds are more than two turns of 8, so a page that is still there shows that the
    // banner rests after a pull.
    Pass(20);
    return banner.GetCurIndex();
  };
  EXPECT_EQ(pull(-100), 1);
  // A pull of 10 is too short to change the page.
  EXPECT_EQ(pull(-10), 1);
  EXPECT_EQ(pull(100), 0);
  banner.GoOn();
  Pass(8.5f);
  EXPECT_EQ(banner.GetCurIndex(), 1);
}

TEST_F(CellWidgets, RowsOfAnArrowStandAsideByHalfTheirWayFromTheMiddle) {
  WrapContentArrowList& arrow = *screen.mArrow;
  screen.mRows.Fill(20);
  const auto place = [&](int row) { return screen.mRows[row].GetGameObject()->position; };
  for (int row = 2; row < 5; ++row) {   // the second one is nearest to the middle
    EXPECT_EQ(place(row).y, place(row - 1).y - 100);
    // Rows are 100 apart, 90 for the cell and 10 for the gap, and each one further from the middle
    // stands 50 more to the side. Row 4 is therefore 100 beside row 2.
    EXPECT_EQ(place(row).x, place(2).x + 50.f * float(row - 2));
  }
  EXPECT_LT(place(1).x, 25);
  // Row 0 lies above the middle and yet goes the same way as the rows below, since the distance
  // alone counts.
  EXPECT_GT(place(0).x, place(1).x);
  arrow.bLeftOrRight = false;
  // Has the changed side applied at once, without waiting for the list to scroll.
  arrow.WrapNow();
  EXPECT_EQ(place(4).x, place(2).x - 100);
}

TEST_F(CellWidgets, ANumberOfSpritesStaysRoundItsPlace) {
  UICustomNumber& number = *screen.mNumber;
  const auto digits = [&] { return number.Object().GetBelow<Sprite>(); };
  // The same number is set three times to show that neither the sprites nor the shift pile up.
  for (int i = 0; i < 3; ++i) {
    number.SetNumber(125);
    Frame();
  }
  ASSERT_EQ(digits().size(), 3u);
  EXPECT_EQ(digits()[2]->spriteName, "digits/5");
  EXPECT_EQ(digits()[2]->Object().position.x, 48);
  // Digits are 24 wide, so three take 72 and half of that is 36. The shift starts from the
  // template's 100.
  EXPECT_EQ(number.Object().position.x, 100 - 36);
  number.pivot = Pivot::Right;
  number.SetProNumber(3, 10);
  Frame();
  EXPECT_EQ(number.StrNum(), "3/10");
  // With the pivot at the right the whole width of four characters counts, again from 100 and not
  // from the 64 of before.
  EXPECT_EQ(number.Object().position.x, 100 - 4 * 24);
  number.SetString("");
  Frame();
  EXPECT_TRUE(digits().empty());
}

TEST_F(CellWidgets, AShipShowsHerTagsUpToTheFirstMissingOne) {
  // Three tags are counted, but the third is "-1", so two sprites appear.
  SetMetaData(StdWarshipTag{.id = 5, .tag_Count = 3, .icon_id1 = "star", .icon_id2 = "medal", .icon_id3 = "-1"});
  SetMetaData(StdWarshipTag{.id = 6, .tag_Count = 1, .icon_id1 = "star"});
  SetMetaData(StdWarship{.id = 11001, .TagID = 5});
  SetMetaData(StdWarship{.id = 11002, .TagID = 6});
  SetMetaData(StdWarship{.id = 11003});
  const auto shown = [&](int ship) {
    screen.mTags->InitFlage(ship, 2, Pivot::TopLeft);
    return Find("Tags")->GetBelow<Sprite>().size();
  };
  EXPECT_EQ(shown(11001), 2u);
  EXPECT_EQ(shown(11002), 1u);
  EXPECT_EQ(shown(99), 1u);   // no such ship: as before
  EXPECT_EQ(shown(11003), 0u);
}

TEST_F(CellWidgets, APreviewSlidesInAndLeavesOnceItIsOut) {
  SetMetaData(StdItem_Stuff{.id = 1});
  auto& preview = *screen.mPreview;
  const auto open = [&](std::size_t count) {
    preview.InitDatas(List<SimpleItemData>(count, {1, 3}), "Crate", "What may be in it");
    screen.PushUIBase(&preview);
    Pass(0.5f);
  };
  open(7);
  EXPECT_EQ(TextsOf(screen, "Count"), "3, 3, 3, 3, 3, 3, 3");
  preview.OnClose();
  // A second close while the window slides out must do no harm; it stays visible until the slide
  // has ended.
  preview.OnClose();
  Pass(0.1f);
  EXPECT_TRUE(preview.IsVisible());
  Pass(0.5f);
  EXPECT_FALSE(preview.IsVisible());
  open(2);
  EXPECT_EQ(TextsOf(screen, "Count"), "3, 3");
  // The page is used again, so the part that slid out has to be back in its place.
  EXPECT_EQ(Find("TweenCenter")->position.y, 0);
}
