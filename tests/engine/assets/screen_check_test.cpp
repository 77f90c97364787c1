// The checks of screens must find what they look for, and stay silent otherwise.
#include "engine/assets/screen_check.h"

#include <gtest/gtest.h>

#include "engine/assets/templates.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"

class ScreenCheck : public testing::Test {
 protected:
  // Nodes and templates are shared state, so both are cleared around each test. The size matters
  // for the cases: positions count from the middle, with 640 to each side and 360 up and down.
  void SetUp() override {
    ResetScene();
    ResetTemplates();
    SetScreenSize(1280, 720);
  }
  void TearDown() override {
    ResetScene();
    ResetTemplates();
  }
};

TEST_F(ScreenCheck, SeesWhatAPlayerWouldStumbleOver) {
  // An empty fault means that nothing may be found. The first two cases hang on the default width
  // of a button: 170 apart two of them keep clear, 150 apart they overlap. The last one is hidden
  // and still has to be checked.
  const struct {
    const char *nodes, *fault;
  } cases[] = {
      {"  A button at=0,0\n  B button at=170,0\n", ""},
      {"  A button at=0,0\n  B button at=150,0\n", "Test/B: overlaps Test/A"},
      {"  A tap at=0,0 size=300,100\n    B button\n", ""},   // a button on a card that can be tapped too
      {"  A fill tap\n  B button at=0,0\n", ""},             // a cover takes the touches beside the button
      {"  A button at=600,0\n", "Test/A: reaches beyond the screen"},
      {"  A strong at=0,0 size=100,25 text=Short\n", ""},
      {"  A strong at=0,0 size=100,25 text=\"Far too long for this\"\n",
       "Test/A: too little room for \"Far too long for this\": 100 x 25"},
      {"  A col at=0,0 size=280,0 hidden\n    - label text=Open\n    B tap fill\n",
       "Test/A/B: no finger can touch 280 x 0"},
  };
  for (const auto& one : cases) {
    AddTemplates(Format("@ Test new screen\n{0}", one.nodes), "test.ui");
    const List<std::string> faults = CheckLayout(*ShowTemplate("Test"));
    EXPECT_EQ(faults.empty() ? "" : faults[0], one.fault) << one.nodes;
    // Only the first fault is compared above, so each case has to be built to show no more than
    // one.
    EXPECT_LE(faults.size(), 1u) << one.nodes;
  }
}

TEST_F(ScreenCheck, FindsButtonsThatNoFingerReaches) {
  // What counts is the middle of a button. At 20 with a width of 300, B covers -130 to 170 and so
  // the middle of A at 0. A scroll list lies over a button even if the button is written after it,
  // while a button's own child hides nothing.
  const struct {
    const char *nodes, *fault;
  } cases[] = {
      {"  A button at=0,0\n  B button at=100,0\n", ""},   // its middle is free
      {"  A button at=0,0\n  B button at=20,0 size=300,100\n", "Test/A: lies under Test/B"},
      {"  A button at=0,0 size=300,100\n    B button at=0,0\n", ""},
      {"  List scroll at=0,0 size=300,100\n  A button at=0,0\n", "Test/A: lies under Test/List"},
      {"  A button at=0,0\n  - fill tap\n  B button at=0,100\n", ""},   // has to wait
  };
  for (const auto& one : cases) {
    AddTemplates(Format("@ Test new screen\n{0}", one.nodes), "test.ui");
    const List<std::string> faults = CheckReach(*ShowTemplate("Test"));
    EXPECT_EQ(faults.empty() ? "" : faults[0], one.fault) << one.nodes;
  }
}

TEST_F(ScreenCheck, NamesTextsThatEndInDots) {
  // A text counts as cut only if it still doesn't fit after using all its lines and smaller
  // letters: the same three words end in dots on one line of 80 and fit on two.
  const struct {
    const char* label;
    bool isCut;
  } cases[] = {
      {"caption size=80,15 text=Gold", false},
      {"caption size=80,15 text=\"Hull Materials Choice\"", true},
      {"caption size=80,30 lines=2 text=\"Hull Materials Choice\"", false},
      {"caption size=80,30 lines=2 text=\"Hull Materials Choice of the Admiral\"", true},
      {"strong font=15 size=92,15 text=\"Hull Materials\"", false},   // smaller letters fit
  };
  for (const auto& one : cases) {
    AddTemplates(Format("@ Test new screen\n  A {0} at=0,0\n", one.label), "test.ui");
    EXPECT_EQ(!CheckCuts(*ShowTemplate("Test")).empty(), one.isCut) << one.label;
  }
}

TEST_F(ScreenCheck, ComparesLookupsWithTheTemplate) {
  AddTemplates("@ Test new screen\n  Name sprite\n  Row row\n    Name label\n    Spare label\n", "test.ui");
  // The recorder must be there before the lookups, as it is what receives them through gOnLookup.
  const LookupRecorder recorder;
  const Weak<SceneObject> root = ShowTemplate("Test"), row = root->Child(1);
  // The lookups are made by hand. The label asked for as Name was found in the row, because the
  // Name at the top is a sprite; the true for Badge marks it as one that may be missing, which
  // keeps it out of the report.
  gOnLookup({"Shop", root, "Name", "label", false, row->Child(0)});
  gOnLookup({"Shop", root, "Row/Name", "label", false, row->Child(0)});
  gOnLookup({"Shop", root, "Price", "label", false, nullptr});
  gOnLookup({"Shop", root, "Badge", "", true, nullptr});
  const LookupReport report = recorder.ReportOn(*root);
  EXPECT_EQ(report.missing, List<std::string>{"Shop: Price (label)"});
  EXPECT_EQ(report.elsewhere, List<std::string>{"Shop: Name (label) found at Row/Name"});
  // The sprite Name is unused although a lookup had its name, since that one ended at another
  // node. Row isn't listed, as something below it was found.
  EXPECT_EQ(report.unused, (List<std::string>{"Name", "Row/Spare"}));
  EXPECT_FALSE(report.IsClean());
}
