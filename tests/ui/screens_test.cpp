// What a screen may rely on: its nodes, lists, subscriptions, and what happens when something is missing or fails.
#include "tests/fixtures/interface.h"

#include "engine/widgets/scroll_view.h"
#include "engine/widgets/touch_count.h"
#include "handlers/slow_answers.h"
#include "messages/PROTO_COLOR_EGG.h"
#include "ui/lists/TagUI.h"

namespace {
// Tries out the screen framework on small screens of its own: a Shelf with nested lists, a Ranking
// with ten thousand rows, Modes with tabs, and Broken, whose methods throw. Members bind
// themselves to template nodes by name, so a template has to be added before its screen opens. A
// screen shows itself only at the end of the frame, which is why Opened lets one pass. These two
// notifications are shared by all tests, and a Shelf hears them only while it is shown.
Notification<int> OnPrice;
Notification<> OnReset;

// A shop's shelf: lines of slots, a button in each.
class Shelf : public Screen {
 public:
  struct Gun : GUIGridCell {
    Child<Label> mText{this, "Buy/Label"};
    Click mBuy{this, "Buy", &Gun::OnBuy};
    void OnBuy() { Owner<Shelf>().mBought = Format("{0}.{1}", Owner<Line>().Index(), Index()); }
  };
  struct Line : GUIGridCell {
    GUIGrid<Gun> mGuns{this, "Guns"};
  };
  struct Lid : Screen {
    Child<Label> mText{this, "LidText"};
    // Copies the title of the screen it is part of, so the test can tell whether the owner was
    // found.
    void ReloadDatas() override { mText->text = Owner<Shelf>().mTitle->text; }
  };

  void ReloadDatas() override { ++mReloads; }
  void OnNewPrice(int price) {
    mPrice = price;
    // Thrown after the price is stored: a listener that fails on purpose.
    if (price < 0) throw GameError("a negative price");
  }
  void OnTab(SceneObject& tab) { mTab = tab.name; }
  void OnMusic() { ++mMusicChanges; }

  Child<Label> mTitle{this, "Title", "ID_Shelf"};
  // The question mark makes the node optional. The template has no Mark, and still nothing is
  // logged as lacking.
  Node mMark{this, "Mark?"};
  GUIGrid<Line> mLines{this, "Lines"};
  Slot<Gun> mSpecial{this, "Special"};
  Part<Lid> mLid{this, "Lid"};
  Child<Toggle> mMusic{this, "Music", &Shelf::OnMusic};
  // Two ways to hear a click: a method that gets the touched object, and a function without
  // arguments.
  Click mTabs[2]{{this, "Tab1", &Shelf::OnTab}, {this, "Tab2", [this] { mTab = "second"; }}};
  Click mClose{this, "Close", &Shelf::Close};
  WhileShown mPrices{this, &Shelf::OnNewPrice, OnPrice};
  // A second listener on OnPrice. It must still be called after OnNewPrice has thrown, and it
  // hears OnReset as well.
  WhileShown mChanges{this, &Shelf::ReloadDatas, OnPrice, OnReset};
  std::string mBought, mTab;
  int mPrice = 0, mReloads = 0, mMusicChanges = 0;
};
const TemplateOf<Shelf> kShelf{"Shelf"};

// Another class on the same template, to see whether their lists stay apart.
struct Twin : Shelf {};
const TemplateOf<Twin> kTwin{"Shelf"};

struct Ranking : Screen {
  struct Rank : GUIGridCell {
    Child<Label> mText{this, "Text"};
  };
  // Only the number is given; ShowRank, named with the list, writes each row as its cell comes
  // into view.
  void ReloadDatas() override { mRanks.Fill(10000); }
  void ShowRank(Rank& rank, int row) { rank.mText->text = Format("{0}", row); }
  GUIGrid<Rank> mRanks{this, "Ranks", &Ranking::ShowRank};
};
const TemplateOf<Ranking> kRanking{"Ranking"};

struct Modes : Screen {
  void ReloadDatas() override {
    mTags.Fill(3, [](TagItem&, int) {});
  }
  // Appends instead of replacing, so a choice told twice would read "22".
  void OnTag(int index) { mChosen += Format("{0}", index); }
  TagUI<TagItem> mTags{this, "Tags", &Modes::OnTag};
  std::string mChosen;
};
const TemplateOf<Modes> kModes{"Modes"};

struct Broken : Screen {
  void ReloadDatas() override { throw GameError("no prices"); }
  void OnBuy() { throw GameError("no money"); }
  Click mBuy{this, "Buy", &Broken::OnBuy};
};
const TemplateOf<Broken> kBroken{"Broken"};

// Indentation makes the tree. The Template of Lines holds a grid with a Template of its own, and
// Buy stands both there and below Special, so a name is looked up below its own cell.
constexpr auto kTemplate = R"(
@ Shelf          col size=400,700
  Title          label
  Close          button=close
  Tab1           button
  Tab2           button
  Music          toggle
  Lid
    LidText      label
  Special
    Buy          button
  Lines          grid
    Template     row
      Guns       grid
        Template row
          Buy    button
)";

struct Screens : Interface, testing::Test {
  Screens() {
    AddTemplates(kTemplate, "test.ui");
    SetLocalText("ID_Shelf", "For sale");
  }
  Shelf& Opened() {
    auto& shelf = Open<Shelf>();
    Frame();
    return shelf;
  }
};
}

TEST_F(Screens, OneOpensAndShowsItself) {
  auto& shelf = Open<Shelf>();
  EXPECT_FALSE(shelf.IsVisible());   // its turn comes at the end of the frame
  Frame();
  EXPECT_TRUE(shelf.IsVisible());
  EXPECT_EQ(shelf.mReloads, 1);
  EXPECT_EQ(shelf.mTitle->text, "For sale");
  Touch(shelf, "Close");
  Frame();
  EXPECT_FALSE(shelf.IsVisible());
  EXPECT_EQ(GameManager::UIManager().GetCurrentUICount(), 0);
}

TEST_F(Screens, MembersReachTheirNodes) {
  auto& shelf = Opened();
  Touch(shelf, "Tab1");
  EXPECT_EQ(shelf.mTab, "Tab1");
  Touch(shelf, "Tab2");
  EXPECT_EQ(shelf.mTab, "second");
  // Set to the opposite of what it is, so it is a change whatever the template began with.
  shelf.mMusic->Set(!shelf.mMusic->Value());
  EXPECT_EQ(shelf.mMusicChanges, 1);
  EXPECT_FALSE(IsShown(shelf, "Lid"));
  // A part stays hidden until it is told to show. It loads its data at once, with no frame in
  // between.
  shelf.mLid->ShowUI();
  EXPECT_EQ(TextOf(shelf, "LidText"), "For sale");
  EXPECT_EQ(Logged("lacks"), 0);
}

TEST_F(Screens, ThoseOfOneTemplateKeepTheirListsApart) {
  auto& shelf = Opened();
  auto& twin = GetUI<Twin>();
  shelf.mLines.Fill(3, [](auto&, int) {});
  twin.mLines.Fill(1, [](auto&, int) {});
  // Three cells and the template make four children, one cell and the template two.
  EXPECT_EQ(GetUIGameObject(*shelf.GetGameObject(), "Lines")->ChildCount(), 4u) << "with the template";
  EXPECT_EQ(GetUIGameObject(*twin.GetGameObject(), "Lines")->ChildCount(), 2u);
}

TEST_F(Screens, CellsHoldListsAndReachTheirOwners) {
  auto& shelf = Opened();
  // Row r gets r + 1 guns, so row 1 has guns 0 and 1. Going from three lines to none and back to
  // two leaves a used cell over, which must count neither in Size nor for the index.
  for (std::size_t lines : {3, 0, 2})   // at last with spare cells
    shelf.mLines.Fill(lines, [&](Shelf::Line& line, int row) {
      line.mGuns.Fill(row + 1, [&](Shelf::Gun& gun, int i) { gun.mText->text = Format("{0}/{1}", i, row); });
    });
  EXPECT_EQ(shelf.mLines[1].mGuns[1].mText->text, "1/1");
  Touch(shelf.mLines[1].mGuns[0].mBuy);
  EXPECT_EQ(shelf.mBought, "1.0");
  EXPECT_EQ(shelf.mLines.Size(), 2);
  EXPECT_THROW(shelf.mLines[2], GameError);
}

TEST_F(Screens, ALongListNeedsFewCells) {
  AddTemplates(
      "@ Ranking new\n  View scroll size=300,200\n    Ranks grid cols=3 cell=90,50 gap=0\n      Template "
      "size=100,50\n        Text label\n",
      "test.ui");
  auto& ranking = Open<Ranking>();
  Frame();
  const int cells = ranking.mRanks.Size();
  // The view is 200 high and a row 50: at most five rows are partly in view, and one more on each
  // side makes seven, with three cells each.
  EXPECT_LE(cells, 21);   // those in view, and a line on each side
  EXPECT_EQ(TextsOf(ranking, "Text").substr(0, 10), "0, 1, 2, 3");
  const auto scroll = ranking.mRanks.GetParentScrollView();
  // A hundred steps of 100 are 10000, or 200 rows of 50. Row 200 begins with 600 and the next one
  // with 603.
  for (int i = 0; i < 100; ++i) scroll->MoveRelative({0, 100, 0});
  Frame();
  EXPECT_EQ(ranking.mRanks.Size(), cells);
  const std::string shown = TextsOf(ranking, "Text");
  EXPECT_NE(shown.find("603"), shown.npos) << shown;
  const auto fling = [&](float by) {   // far past the end
    // 200 steps of 1000 go beyond the 3334 rows, which are 166700 high.
    for (int step = 0; step < 200; ++step) scroll->MoveRelative({0, by, 0});
    scroll->RestrictWithinBounds(true);
    Frame();
  };
  for (int i = 0; i < 2; ++i) {
    fling(1000);
    EXPECT_NE(TextsOf(ranking, "Text").find("9999"), std::string::npos) << TextsOf(ranking, "Text");
    EXPECT_EQ(TextsOf(ranking, "Text").find("10000"), std::string::npos);   // the last line has one only
    // The first round flings the list back, the second calls ShowFromStart; both must end at row
    // 0.
    i ? ranking.mRanks.ShowFromStart() : fling(-1000);
    EXPECT_EQ(TextsOf(ranking, "Text").substr(0, 10), "0, 1, 2, 3");
  }
}

TEST_F(Screens, ALongListComesBackHoweverFarItIsPulledPastItsEnd) {
  AddTemplates(
      "@ Ranking new\n  View scroll size=300,200\n    Ranks grid cols=1 cell=90,50 gap=0\n      Template "
      "size=100,50\n        Text label\n",
      "test.ui");
  auto& ranking = Open<Ranking>();
  Frame();
  // Forty rows of 50 are 2000 high in a view of 200, so a move by 1800 reaches the end.
  ranking.mRanks.Fill(40);
  Frame();
  const auto scroll = ranking.mRanks.GetParentScrollView();
  scroll->MoveRelative({0, 1800, 0});
  // The last pull is four times the height of the view, and the list must come to rest at the same
  // place as after the short one.
  for (const float pull : {50, 200, 800}) {
    scroll->Hold();
    scroll->Drag({0, pull});
    scroll->Release();
    Pass(3);
    EXPECT_NEAR(scroll->Object().position.y, 1772, 1) << "the last row stands at the lower edge";
  }
}

TEST_F(Screens, AnEmptyListIsSilentWhereItsPageSpeaksAndWhileItIsHidden) {
  AddTemplates(
      "@ ListIsEmpty new size=200,60\n  Picture size=40,40\n  Text label text=Nothing fill\n"
      "@ Ranking new size=400,300\n  Own label text=Soon at=0,0 size=200,30\n"
      "  View scroll size=300,200 at=0,0\n    WhenEmpty label hidden text=Nobody\n    Ranks grid cell=90,50\n"
      "      Template row\n        Text label\n",
      "test.ui");
  auto& ranking = Open<Ranking>();
  Frame();
  ++gTouches;
  // Pretends that a touch has just sent a request, so the empty list may still be filled by its
  // answer.
  NoteAsked(PROTO_COLOR_EGG::CSM_EGG_OPEN);
  ranking.mRanks.Fill(0);
  Pass(0.3f);
  EXPECT_FALSE(IsShown(ranking, "ListIsEmpty")) << "the answer is on its way";
  NoteHeard();
  Pass(0.3f);
  // The hidden WhenEmpty label lends its text, which replaces the "Nothing" of the sign's own
  // template.
  EXPECT_EQ(TextOf(ranking, "ListIsEmpty/Text"), "Nobody") << "in the list's own words";
  const auto sign = [&] { return GetUIGameObject(*ranking.GetGameObject(), "ListIsEmpty")->Get<Panel>()->alpha; };
  // The label Own stands at the same place and already says something, so the sign keeps quiet
  // until that label is hidden.
  EXPECT_EQ(sign(), 0);
  GetUIGameObject(*ranking.GetGameObject(), "Own")->SetActive(false);
  Frame();
  EXPECT_EQ(sign(), 1);
  ++gTouches;
  // Asked again, but this time NoteHeard never follows. After 19 s the list is still waiting,
  // after 22 s it has given up.
  NoteAsked(PROTO_COLOR_EGG::CSM_EGG_OPEN);
  Pass(19);
  EXPECT_EQ(sign(), 0);
  Pass(3);
  EXPECT_EQ(sign(), 1) << "no answer will come";
  GetUIGameObject(*ranking.GetGameObject(), "View")->SetActive(false);
  Frame();
  EXPECT_EQ(sign(), 0) << "another tab's list stands there now";
}

TEST_F(Screens, TabsTellOfEachNewChoice) {
  AddTemplates("@ Modes\n  Tags grid cell=90,40\n    Template toggle=tab\n", "test.ui");
  auto& modes = Open<Modes>();
  Frame();
  Touch(modes.mTags[2].GetGameObject());
  // Touching the chosen tab again is no new choice.
  Touch(modes.mTags[2].GetGameObject());
  EXPECT_EQ(modes.mChosen, "2");
  EXPECT_FALSE(modes.mTags[0].GetGameObject()->Get<Toggle>()->Value());
  EXPECT_TRUE(modes.mTags[2].GetGameObject()->Get<Toggle>()->Value());
}

TEST_F(Screens, OnlyVisibleOnesListen) {
  auto& shelf = Opened();
  OnPrice(3);
  OnReset();
  EXPECT_EQ(shelf.mPrice, 3);
  // One load on opening, one for the price and one for the reset.
  EXPECT_EQ(shelf.mReloads, 3);
  shelf.HideUI();
  OnPrice(4);
  EXPECT_EQ(shelf.mPrice, 3);
  shelf.ShowUI();
  OnPrice(5);
  EXPECT_EQ(shelf.mPrice, 5);
  // The listeners must leave with their object, or the next call would reach a screen that is
  // gone.
  Destroy(shelf.GetGameObject());
  EXPECT_EQ(OnPrice.Count() + OnReset.Count(), 0u);
}

TEST_F(Screens, AMissingNodeIsToldOnceAndEndsOneStepOnly) {
  RemoveTemplate("Shelf");
  AddTemplates("@ Shelf\n  Title label\n  Tab1 button\n  Lines grid\n", "test.ui");
  auto& shelf = Opened();
  // One line names all that is lacking, in the order of the members. Mark isn't among them, being
  // optional.
  EXPECT_EQ(Logged("Shelf lacks Lines/Template, Special, Lid, Music, Tab2, Close"), 1);
  EXPECT_FALSE(shelf.mMark);
  EXPECT_FALSE(shelf.mMusic);
  EXPECT_THROW(shelf.mMusic->Set(true), NullError);
  shelf.mMusic.SetActive(true);   // nothing to show, nothing to fail
  Touch(shelf, "Tab1");
  EXPECT_EQ(shelf.mTab, "Tab1");
  // A node may also go later on. The member then turns empty and doesn't point to a dead object.
  Destroy(Weak<SceneObject>(shelf.mTitle));
  EXPECT_FALSE(shelf.mTitle);
}

TEST_F(Screens, OneWhoseObjectWentGetsANewOne) {
  // The reference from this call is of no use afterwards, so the next line opens the screen anew.
  Destroy(Opened().GetGameObject());
  EXPECT_TRUE(Opened().IsVisible());
}

TEST_F(Screens, AFailingListenerStopsNobodyElse) {
  auto& shelf = Opened();
  OnPrice(-1);
  ExpectFault("a negative price");
  // One load on opening and one for the negative price, which came although the first listener had
  // thrown.
  EXPECT_EQ(shelf.mReloads, 2);
}

TEST_F(Screens, OneThatFailsLeavesTheOthersAlone) {
  AddTemplates("@ Broken\n  Buy button\n", "test.ui");
  auto& broken = Open<Broken>();
  Frame();
  ExpectFault("no prices");
  // The failed load has not cut off the button: it still hears the touch and fails on its own
  // account.
  Touch(broken, "Buy");
  ExpectFault("no money");
  EXPECT_TRUE(Opened().IsVisible());
}
