// Templates: how they are read, found and copied, and where their nodes end up.
#include "engine/assets/templates.h"

#include <gtest/gtest.h>

#include "engine/assets/tab_row.h"
#include "engine/assets/template_text.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/skin.h"
#include "engine/widgets/tween.h"

// Checks template text from reading to placing: a test feeds lines to ReadTemplates or
// AddTemplates, often through Make, and then looks at the nodes that come out. SetUp sends the
// engine's log into gLines, so that a test can also check what was reported, or that nothing was.
// Find picks a node by its name, and PlaceOf turns a world position into pixels from the top left
// corner, which ExpectPlace compares. The templates and the log hook are global, so they are reset
// before and after each test.
static List<std::string> gLines;

class Templates : public testing::Test {
 protected:
  void SetUp() override {
    gLines.clear();
    gOnLog = [](const LogLine& line) { gLines.push_back(line.text); };
    ResetTemplates();
  }
  // The hook goes first, so that nothing logged after a test still lands in gLines.
  void TearDown() override {
    gOnLog = nullptr;
    ResetTemplates();
  }

  // The file name is the one that messages quote, as in test.ui:2. The name has to match what
  // stands behind the @, and the caller owns the tree, so it must outlive the references that Find
  // returns.
  std::unique_ptr<SceneObject> Make(const std::string& text, const std::string& name = "Test") {
    AddTemplates(text, "test.ui");
    return NewFromTemplate(name);
  }
};

// Keeps the first match of the walk. Where a name such as Label occurs more than once, call it on
// the parent first and then on what that returns. The name must exist, since the result is
// dereferenced without a check.
static SceneObject& Find(const SceneObject& root, std::string_view name) {
  Weak<SceneObject> found;
  root.Walk([&](const SceneObject& object) {
    if (!found && object.name == name) found = const_cast<SceneObject*>(&object);
    return !found;
  });
  return *found;
}

// Left, top, width, height on a screen of 1280 x 720, as the widget will be shown.
static glm::vec4 PlaceOf(const SceneObject& object, float scale = 1) {
  const Widget& widget = *object.Get<Widget>();
  const glm::vec3 place = object.WorldPosition() * scale;
  const glm::vec2 part = OffsetOf(widget.pivot), size = glm::vec2(widget.width, widget.height) * scale;
  // The world's origin is the middle of the screen and its y points up, so y is turned round here.
  // The pivot's share counts from the bottom left: with a middle pivot, a widget of 470 x 306 at
  // 0,0 begins at 640 - 235 = 405 and 360 - 153 = 207.
  return {640 + place.x - part.x * size.x, 360 - place.y - (1 - part.y) * size.y, size};
}
static void ExpectPlace(const SceneObject& object, glm::vec4 expected, float scale = 1) {
  // The tolerance of 0.6 lets half a pixel of rounding pass, but not a whole one.
  const glm::vec4 place = PlaceOf(object, scale);
  for (int i = 0; i < 4; ++i)
    EXPECT_NEAR(place[i], expected[i], 0.6f) << object.name << " "
                                             << "xywh"[i];
}

// Two more blanks at the start of a line put it one level deeper, so Deep belongs to the quoted
// name and Next to Shop.
TEST_F(Templates, LinesBecomeNodesWithWordsValuesAndSettings) {
  const TemplateFile file = ReadTemplates(
      "# a comment\n"
      "@ Shop page # the rest is one too\n"
      "  \"Name with blanks\" label text=\"a b\" size=10,20\n"
      "    Deep Fish(max=10 Round=@Round \"Title=a b\")\n"
      "  Next hidden\n"
      "texture Gui/Icons/** 128x64\n",
      "shop.ui");
  ASSERT_EQ(file.templates.size(), 1u);
  const TemplateNode shop = ReadTemplate(file.templates[0]);
  ASSERT_EQ(shop.children.size(), 2u);
  // Only "page" counts, as the # ends the line.
  EXPECT_EQ(shop.words.size(), 1u);
  EXPECT_EQ(shop.children[0].name, "Name with blanks");
  EXPECT_EQ(shop.children[0].Value("text"), "a b");
  // Reading keeps the reference as plain text; it becomes a node only when the template is made.
  EXPECT_EQ(shop.children[0].children[0].words[0].settings.At("Round"), "@Round");
  EXPECT_EQ(file.pictures[0].height, 64);
  EXPECT_TRUE(gLines.empty());
}

TEST_F(Templates, ADamagedLineIsLoggedAndLeftOutWithAllBelow) {
  // An open quote, an indent of three blanks, and a line two levels below its parent. The first
  // one has a child, which must go with it without a message of its own.
  for (const char* line : {"  Bad text=\"open\n    Below label\n", "   Odd label\n", "      TooDeep label\n"}) {
    gLines.clear();
    const TemplateNode node = ReadTemplate(ReadTemplates(Format("@ A\n{0}  Good label\n", line), "a.ui").templates[0]);
    ASSERT_EQ(gLines.size(), 1u) << line;
    EXPECT_EQ(gLines[0].substr(0, 6), "a.ui:2");
    ASSERT_EQ(node.children.size(), 1u);
    EXPECT_EQ(node.children[0].name, "Good");
  }
}

// One star stands for one part of a path: smoke matches, deep/smoke doesn't and gives null with a
// message. Frame is found from a longer path although its entry has only the last part.
TEST_F(Templates, AnExactEntryWinsOverAPatternAndOthersAreMissing) {
  AddTemplates("@ Particles/ParticlesUI/* tag=any\n@ Particles/ParticlesUI/fire tag=fire\n@ Frame tag=frame\n", "a.ui");
  EXPECT_EQ(NewFromTemplate("Particles/ParticlesUI/fire")->tag, "fire");
  EXPECT_EQ(NewFromTemplate("Particles/ParticlesUI/smoke")->tag, "any");
  EXPECT_EQ(NewFromTemplate("Particles/ParticlesUI/smoke")->name, "smoke");
  EXPECT_EQ(NewFromTemplate("Gui/DepotPrefab/Frame")->tag, "frame");
  EXPECT_EQ(NewFromTemplate("Particles/ParticlesUI/deep/smoke"), nullptr);
  // The whole list is compared, so the lookups that succeeded must have logged nothing.
  EXPECT_EQ(gLines, List<std::string>{"no template Particles/ParticlesUI/deep/smoke"});
  // A pattern is removed by its own text, and with it goes each name that only it had matched.
  RemoveTemplate("Particles/ParticlesUI/*");
  EXPECT_FALSE(HasTemplate("Particles/ParticlesUI/smoke"));
}

// Two stars reach through deeper folders, so Items/7 is covered. Ship/13013 fits both rules and
// takes the narrower one, and a path without a rule has no size at all.
TEST_F(Templates, PictureRulesGiveSizes) {
  AddTemplates("texture Gui/Icons/** 128x64\ntexture Gui/Icons/Ship/* 320x200\n", "a.ui");
  EXPECT_EQ(TextureSize("Gui/Icons/Items/7"), glm::vec2(128, 64));
  EXPECT_EQ(TextureSize("Gui/Icons/Ship/13013"), glm::vec2(320, 200));   // the closest rule
  EXPECT_EQ(TextureSize("Sounds/7"), std::nullopt);
}

TEST_F(Templates, SpriteRulesSayWhatANameLooksLike) {
  AddTemplates("sprite 胜利_bg banner\nsprite reward_* gift\nsprite lonely\nsprite Heart* playingcard/heart*\n",
               "a.ui");
  EXPECT_EQ(gSpriteFace("胜利_bg"), "banner");
  EXPECT_EQ(gSpriteFace("reward_7"), "gift");
  // What the star matched is carried over into the face: Heart12 leaves 12, which gives
  // playingcard/heart12.
  EXPECT_EQ(gSpriteFace("Heart12"), "playingcard/heart12");
  // A face isn't a sprite's name, so asking for one finds nothing.
  EXPECT_EQ(gSpriteFace("banner"), "");
  EXPECT_EQ(gLines, List<std::string>{"a.ui:3: a sprite's name, then what it looks like"});
}

// With a slash the offset tells where the movement starts, relative to the node's place: 20 - 240
// = -220. It ends at the place itself. With commas alone it is the other way round, as
// MovementsKnowWhatTheyStartAndEndWith shows.
TEST_F(Templates, MovementsEndWhereTheNodeStands) {
  AddTemplates("@ Test new screen\n  Bag at=10,20 size=40,40 tween.pos=0.3/0,-240\n", "a.ui");
  const auto screen = NewFromTemplate("Gui/DepotPrefab/Test");
  // A weak reference, valid only while the screen above is held.
  const Weak<TweenPosition> tween = Find(*screen, "Bag").Get<TweenPosition>();
  EXPECT_EQ(tween->from, glm::vec3(10, -220, 0));
  EXPECT_EQ(tween->to, glm::vec3(10, 20, 0));
}

// Without "new" the sizes in the text are divided by 1.5 when nodes are made, so 600 becomes 400.
// Multiplied by the scale, both kinds must give the same picture.
TEST_F(Templates, ScreensAreScaledByOneAndAHalfUnlessNew) {
  const char* const text = "@ Test {0}popup size=600,300\n  Title title\n  Name at=150,30 strong size=120,30\n";
  for (const float scale : {1.f, 1.5f}) {
    const auto dialog = Make(Format(text, scale == 1 ? "new " : ""));
    EXPECT_NEAR(dialog->Get<Widget>()->width * scale, 600, 0.1f);
    EXPECT_NEAR(Find(*dialog, "Name").position.x * scale, 150, 0.1f);
    ExpectPlace(Find(*dialog, "Title"), {340, 220.5f, 600, 31}, scale);
  }
}

// The popup covers 405 to 875 across and 207 to 513 down. Two buttons share its width less 24 at
// each side and a gap of 20: (470 - 48 - 20) / 2 = 201. They end 20 above its lower edge, and
// Close keeps 8 from the corner.
TEST_F(Templates, ADialogHasItsTitleAboveAndItsButtonsBelow) {
  const auto dialog = Make(
      "@ Test new popup size=470,306\n"
      "  Title title\n"
      "  Question label\n"
      "  Cancel button\n"
      "  Ok button=primary\n"
      "  Close button=close side=topright\n");
  ExpectPlace(Find(*dialog, "Cancel"), {429, 447, 201, 46});
  ExpectPlace(Find(*dialog, "Ok"), {650, 447, 201, 46});
  ExpectPlace(Find(*dialog, "Close"), {823, 215, 44, 44});
  EXPECT_EQ(Find(*dialog, "Question").Get<Label>()->alignment, Label::Align::Centre);
}

// Back, Title and Gold go into the head, and the rest begins at 78. The side panel ends at 1260,
// 20 from the edge, and Sort ends at 904, which leaves 16 between them.
TEST_F(Templates, APageHasAHeadAndSidePanels) {
  const auto page = Make(
      "@ Test new page\n"
      "  Back button=back\n"
      "  Title title\n"
      "  Gold money=gold\n"
      "  Tools row\n"
      "    Sort button size=120,40 side=right\n"
      "  List scroll\n"
      "  Details card side=right size=340,0\n");
  ExpectPlace(Find(*page, "Back"), {20, 12, 56, 40});
  ExpectPlace(Find(*page, "Gold"), {1112, 15, 148, 34});
  // A height of 0 means all that is left: from 78 down to 706, 14 above the screen's lower edge.
  ExpectPlace(Find(*page, "Details"), {920, 78, 340, 628});
  ExpectPlace(Find(*page, "Sort"), {784, 78, 120, 40});
  const Panel& list = *Find(*page, "List").Get<Panel>();
  EXPECT_TRUE(list.clipping);
  EXPECT_EQ(list.baseClipRegion, glm::vec4(0, 0, 900, 592));
}

// The card starts at 14 instead of 78 when there is no title or button for a head. Its height
// comes from its own widget, since only the place and the width, 1280 - 2 * 20, matter here.
TEST_F(Templates, APageWithoutAHeadLeavesNoRoomForOne) {
  const auto page = Make("@ Test new page\n  Report col\n");
  ExpectPlace(*page, {0, 0, 1280, 720});
  const auto inside = Make("@ Test new page\n  Report card\n");
  ExpectPlace(Find(*inside, "Report"), {20, 14, 1240, Find(*inside, "Report").Get<Widget>()->height});
}

TEST_F(Templates, ATableInAListBeginsAtItsTop) {
  const auto list = Make(
      "@ Test new size=400,300\n"
      "  List scroll size=400,300 at=0,0\n"
      "    Lines table\n"
      "      First label size=400,20 grows\n");
  // The list is 300 high around its middle, so its top is at 150.
  EXPECT_NEAR(Find(*list, "Lines").position.y, 150, 0.6f);
  EXPECT_EQ(Find(*list, "First").Get<Label>()->overflow, Label::Overflow::ResizeHeight);
}

// The depth must come from the nearest panel, 210, and not from the screen's 200, or the sheet
// would cover its own list.
TEST_F(Templates, AListLiesOverThePanelThatItStandsIn) {
  const auto screen = Make("@ Test new panel depth=200\n  Sheet panel depth=210\n    List scroll size=400,300\n");
  EXPECT_GT(Find(*screen, "List").Get<Panel>()->depth, 210);
}

// An Anchor holds a node to the left or right edge when the window grows. It goes to nodes that
// stand at a side of a whole screen; those in the middle or inside a smaller window stay with what
// they belong to.
TEST_F(Templates, ScreensKeepToTheirSidesWhenTheWindowIsWider) {
  const struct {
    const char *node, *words;
    Pivot side;
  } cases[] = {{"Menu", "row side=bottomleft size=100,40", Pivot::Left}, {"Start", "button side=right", Pivot::Right}};
  for (const auto& one : cases) {
    const auto screen = Make(Format("@ Test screen\n  {0} {1}\n  Middle label at=0,0\n", one.node, one.words));
    ASSERT_TRUE(Find(*screen, one.node).Get<Anchor>());
    // Of bottomleft only the left counts for the anchor.
    EXPECT_EQ(Find(*screen, one.node).Get<Anchor>()->side, one.side);
    EXPECT_FALSE(Find(*screen, "Middle").Get<Anchor>());
  }
  const auto page = Make("@ Test page\n  Name title\n  Help button=icon icon=help head\n");
  EXPECT_EQ(Find(*page, "Name").Get<Anchor>()->side, Pivot::Left);
  EXPECT_EQ(Find(*page, "Help").Get<Anchor>()->side, Pivot::Right) << "behind a title that takes the rest";
  const auto window =
      Make("@ Test new panel size=500,400\n  Ground sprite=sheet fill\n  Close button=close side=topright");
  for (const char* node : {"Ground", "Close"})
    EXPECT_FALSE(Find(*window, node).Get<Anchor>()) << node << " belongs to a smaller window";
}

// Across the named side the offset moves the node inwards; along it, it shifts the node from the
// middle: 40 to the right at the top, 30 up at the right.
TEST_F(Templates, AnOffsetAlsoMovesANodeAlongItsSide) {
  const auto screen = Make(
      "@ Test new screen\n  Over side=top offset=40,10 size=20,20\n  "
      "Beside side=right offset=10,30 size=20,20\n");
  const auto middle = [&](const char* node) { return Find(*screen, node).WorldPosition(); };
  EXPECT_EQ(middle("Over").x, 40);
  EXPECT_EQ(middle("Beside").y, 30);
}

TEST_F(Templates, AColumnAtASideKeepsItsWidth) {
  const auto screen = Make("@ Test new screen\n  Figures side=right offset=10,0 size=200,100\n    Line size=20,20\n");
  // The right edge at 640, less the offset and half of the column's own 200. Its only child is 20
  // wide and must not narrow it.
  EXPECT_EQ(Find(*screen, "Figures").WorldPosition().x, 640 - 10 - 100);
}

// Children without a width share the room evenly: 320 / 2 = 160 each. Where the wishes are too
// large they shrink in proportion, so 100 and 300 in a row of 100 become 25 and 75.
TEST_F(Templates, RowsShareTheirRoomAndShrinkWhenItIsShort) {
  const auto cell = Make(
      "@ Test new row size=320,34 gap=0\n"
      "  Name label\n"
      "  Value label side=right\n");
  ExpectPlace(Find(*cell, "Name"), {480, 349, 160, 22});
  EXPECT_EQ(Find(*cell, "Value").Get<Label>()->alignment, Label::Align::Right);
  const auto tight = Make("@ Test new row size=100,40 gap=0\n  A button size=100,40\n  B button size=300,40\n");
  ExpectPlace(Find(*tight, "A"), {590, 340, 25, 40});
  ExpectPlace(Find(*tight, "B"), {615, 340, 75, 40});
  const auto prize = Make("@ Test new col size=90,60 gap=0\n  Frame slot size=80,80\n  Name label size=80,40\n");
  const SceneObject& frame = Find(*prize, "Frame");
  EXPECT_EQ(frame.Get<Widget>()->width, frame.Get<Widget>()->height);
  // A slot has to stay square, so it is scaled rather than made flatter: 80 + 40 = 120 has to fit
  // into 60, which gives a half.
  EXPECT_EQ(frame.scale, glm::vec3(0.5f)) << "with all that is in it";
}

TEST_F(Templates, AGridKnowsItsCells) {
  const auto list = Make("@ Test new col size=640,300\n  Items grid cols=3 gap=10\n    Template row size=0,40\n");
  const Grid& grid = *Find(*list, "Items").Get<Grid>();
  EXPECT_EQ(grid.maxPerLine, 3);
  // A cell includes the gap behind it: (640 + 10) / 3. The last gap falls outside, and so three
  // cells fill 640 exactly. The height is 40 + 10 in the same way.
  EXPECT_NEAR(grid.cellWidth, 216.67f, 0.01f);
  EXPECT_EQ(grid.cellHeight, 50);
  EXPECT_EQ(Find(*list, "Template").position, glm::vec3(0));
}

// Three tabs of 99 with 3 around and between them take 309. Without B it is 2 * 99 + 3 * 3 = 207,
// and C moves up by 102 to 590.5.
TEST_F(Templates, HiddenTabsLeaveNoHole) {
  const auto screen =
      Make("@ Test new screen\n  Tabs tabs at=0,0 size=309,44\n    A toggle=tab\n    B toggle=tab\n    C toggle=tab\n");
  Find(*screen, "B").SetActive(false);
  // Hiding a tab doesn't move the others here; the grid is asked to lay them out anew.
  Find(*screen, "Tabs").Get<Grid>()->Reposition();
  ExpectPlace(Find(*screen, "Tabs"), {485.5f, 338, 207, 44});   // its left edge stays
  ExpectPlace(Find(*screen, "A"), {488.5f, 341, 99, 38});
  ExpectPlace(Find(*screen, "C"), {590.5f, 341, 99, 38});
}

TEST_F(Templates, APillIsAsLongAsTheTabsInItsGrid) {
  const auto row = Make(
      "@ Test new scroll=horizontal size=600,44\n  Pill stack sprite=tabs size=306,44\n"
      "    Tags grid rows=1 cell=100,38 gap=0 size=300,38 at=0,0\n      Tag toggle=tab size=100,38\n");
  SceneObject &pill = Find(*row, "Pill"), &tags = Find(*row, "Tags");
  // Half of the pill's 306. It is kept before the change because the pill's middle moves when its
  // length does.
  const float left = pill.position.x - 153;
  tags.Adopt(tags.Child(0)->Copy());
  // Measures the pill by the tags that are there now: two cells of 100 and the 6 that the pill had
  // beyond its grid give 206.
  pill.Get<TabGround>()->Update();
  EXPECT_EQ(pill.Get<Widget>()->width, 206);
  EXPECT_EQ(pill.position.x - 103, left);
  // Two cells of 100 around the pill's middle put the first one's middle at -50.
  EXPECT_EQ(tags.position.x, -50);
  EXPECT_EQ(tags.Child(1)->position.y, tags.Child(0)->position.y);
}

// A fragment's words come first and the user's are laid over them. A child of the same name is
// changed and not added, so Second still has two children, and its Count keeps the text 7 that the
// user didn't mention.
TEST_F(Templates, FragmentsGiveWordsAndChildrenThatAUserMayChange) {
  const auto screen = Make(
      "@ ItemCell slot=2 size=92,92\n  Icon texture\n  Count number side=bottomright text=7\n"
      "@ Test screen\n  First use=ItemCell\n  Second use=ItemCell size=50,50\n    Count caption\n");
  EXPECT_EQ(Find(*screen, "First").Get<Sprite>()->spriteName, "slot/2");
  EXPECT_EQ(Find(Find(*screen, "First"), "Count").Get<Label>()->text, "7");
  const Label& changed = *Find(Find(*screen, "Second"), "Count").Get<Label>();
  EXPECT_EQ(changed.text, "7");
  EXPECT_EQ(changed.effectStyle, Label::Effect::None);   // a caption now, no number
  EXPECT_EQ(Find(*screen, "Second").ChildCount(), 2u);
  // A fragment that uses itself must come to an end instead of being unfolded for ever.
  AddTemplates("@ Loop use=Loop\n", "loop.ui");
  EXPECT_NO_THROW(NewFromTemplate("Loop"));
}

TEST_F(Templates, TextsKeepToTheirPlaces) {
  const auto screen = Make(
      "@ Test new screen\n  Day button=plain at=0,0 size=120,80\n    Label side=bottom offset=0,0 size=100,20\n"
      "  Lines grid cols=1 cell=200,30 at=0,-100 size=200,30\n    Line label align=left\n"
      "  Logo lettering=ice at=0,200 size=300,80\n");
  // The button reaches from 320 to 400 down the screen, so a label of 20 at its bottom begins at
  // 380.
  ExpectPlace(Find(*screen, "Label"), {590, 380, 100, 20});   // with a place of its own it doesn't fill the button
  EXPECT_EQ(Find(*screen, "Line").Get<Label>()->pivot, Pivot::Centre);   // grids place cells by their middle
  EXPECT_EQ(Find(*screen, "Logo").Get<Label>()->lettering, 1);
}

TEST_F(Templates, ACaptionOnATagHasItsInkUnlessItIsColoured) {
  const auto tag = Make("@ Test sprite=tag size=60,20\n  Word caption fill\n  Bad caption fill color=bad\n");
  // A caption on a tag keeps the default Colour4(); only a color word in the text replaces it.
  EXPECT_EQ(Find(*tag, "Word").Get<Label>()->color, Colour4());
  EXPECT_NE(Find(*tag, "Bad").Get<Label>()->color, Colour4());
}

TEST_F(Templates, ControlsBringTheirPartsAndCopiesPointIntoThemselves) {
  AddTemplates(
      "@ Test screen\n  Volume slider\n  Music toggle=switch text=ID_Music\n  Name input\n  Ok button text=Go\n    "
      "Label font=30\n",
      "a.ui");
  SetLocalText("ID_Music", "Music");
  // Two copies of one template, so that a reference which still points into the other copy, or
  // into what both were made from, shows up below.
  const auto copy = NewFromTemplate("Test"), other = NewFromTemplate("Test");
  for (const char* part : {"Foreground", "Thumb"}) ASSERT_TRUE(Find(Find(*copy, "Volume"), part).Get<Sprite>()) << part;
  // The addresses are compared, not the names: each control must hold the parts of its own copy.
  EXPECT_EQ(&Find(*copy, "Volume").Get<Slider>()->foreground->Object(), &Find(*copy, "Foreground"));
  EXPECT_EQ(&Find(*copy, "Music").Get<Toggle>()->activeSprite->Object(), &Find(*copy, "Checkmark"));
  // Looked up below Name first, since the other controls have a Label too.
  EXPECT_EQ(&Find(*other, "Name").Get<InputField>()->label->Object(), &Find(Find(*other, "Name"), "Label"));
  EXPECT_EQ(Find(Find(*copy, "Music"), "Label").Get<Label>()->text, "Music");
  const Label& ok = *Find(Find(*copy, "Ok"), "Label").Get<Label>();
  EXPECT_EQ(ok.text, "Go");
  EXPECT_EQ(ok.fontSize, 20);   // shown at one and a half times that
}

TEST_F(Templates, APlainButtonFadesWithAllThatStandsInIt) {
  const auto made = Make("@ Test new\n  Buy button=plain size=150,38");
  SceneObject& buy = Find(*made, "Buy");
  // Off first and then on, so that the button must also come back from half to full.
  for (const bool isEnabled : {false, true}) {
    buy.Get<Button>()->isEnabled = isEnabled;
    buy.Get<Button>()->Update();
    EXPECT_EQ(buy.Get<Sprite>()->Alpha(), isEnabled ? 1 : 0.5f);   // of all below it
  }
}

// Both words want a sprite and a label on the same node. The toggle's face wins, the button's size
// stays, and no second widget or caption may be left over.
TEST_F(Templates, AButtonThatIsATabHasOneFaceAndOneCaption) {
  const auto tab = Make("@ Test new\n  Tab button=plain toggle=tab size=150,38 text=Go");
  const SceneObject& object = Find(*tab, "Tab");
  EXPECT_EQ(object.GetAll<Widget>().size(), 1u);
  EXPECT_EQ(object.Get<Sprite>()->spriteName, "tab");
  EXPECT_EQ(object.Get<Sprite>()->width, 150);
  EXPECT_EQ(object.GetBelow<Label>().size(), 1u);
}

namespace {
// A component as a game would add it. Its reference to another node has to go through Relink, or a
// copied tree would keep pointing at the node of the tree it was copied from.
struct Fishing : Component {
  float maxFishCount = 0;
  Weak<SceneObject> round;
  void Relink(const Relinker& relink) override { relink(round); }
};
// A global, so the word is known before the first test runs. The function is called for a node
// that carries the word; a setting that isn't there takes its default, here 3.
const ComponentWord kFishing{"Fishing", [](SceneObject& object, const TemplateSettings& settings) {
                               Fishing& fishing = object.Add<Fishing>();
                               fishing.maxFishCount = settings.Number("maxFishCount", 3);
                               fishing.round = settings.Node("Round");
                             }};
}

TEST_F(Templates, ProjectComponentsTakeTheirSettings) {
  // Round stands below Pond in the text, so the reference can be resolved only after the nodes
  // have been made.
  const auto pond = Make("@ Test\n  Pond Fishing(maxFishCount=10 Round=@Round)\n  Round label\n");
  EXPECT_EQ(Find(*pond, "Pond").Get<Fishing>()->maxFishCount, 10);
  EXPECT_EQ(Find(*pond, "Pond").Get<Fishing>()->round.Get(), &Find(*pond, "Round"));
}

TEST_F(Templates, MovementsKnowWhatTheyStartAndEndWith) {
  const auto screen = Make("@ Test screen\n  Veil sprite=mask tween.alpha=0.5,1,0 tween.rot=0.2,0,90\n");
  const TweenAlpha& fading = *Find(*screen, "Veil").Get<TweenAlpha>();
  // A movement made from a template waits until something starts it.
  EXPECT_FALSE(fading.IsEnabled());
  EXPECT_EQ(fading.duration, 0.5f);
  EXPECT_EQ(fading.from, 1);
  EXPECT_EQ(fading.to, 0);
  EXPECT_EQ(Find(*screen, "Veil").Get<TweenRotation>()->to, glm::vec3(0, 0, 90));
  const auto made = Make("@ Test new\n  Panel sprite=panel size=100,50 at=20,10 tween.pos=0.3,240,-5\n");
  const TweenPosition& sliding = *Find(*made, "Panel").Get<TweenPosition>();
  EXPECT_EQ(sliding.from, glm::vec3(20, 10, 0));
  // The offset is added to the place, 20 + 240 and 10 - 5, so this one leads away from where the
  // panel stands.
  EXPECT_EQ(sliding.to, glm::vec3(260, 5, 0));
}

// A wrong word costs only itself: the label is still made, and the message names the file, the
// line and the word.
TEST_F(Templates, AWrongWordIsLoggedAndTheRestStands) {
  const auto screen = Make("@ Test screen\n  Name label colour=gold\n  Other label color=nothing text=here\n");
  ASSERT_EQ(gLines.size(), 2u);
  EXPECT_EQ(gLines[0], "test.ui:2: unknown word colour");
  EXPECT_EQ(gLines[1], "test.ui:3: no such colour: nothing");
  EXPECT_TRUE(Find(*screen, "Other").Get<Label>());
}

TEST_F(Templates, TheCaptionUnderAButtonCanBeTouched) {
  const auto root = Make("@ Test size=400,200\n  Map button=round text=Map\n");
  const SceneObject& button = Find(*root, "Map");
  const glm::vec4 touched = button.Get<BoxCollider>()->LocalBounds();
  // The bounds are local to the button, as is the place of its child, so the two can be compared.
  // The touched area has to reach down past the middle of the caption.
  EXPECT_LT(touched.y, Find(*root, "Label").position.y);
  EXPECT_FLOAT_EQ(touched.w, button.Get<Widget>()->height / 2) << "nothing above its picture";
}
