// Better properties for pets.
#include "crew/pets/workshop/PetAttrRefineUILogic.h"
#include "data/global/pets/pet_rules.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/touch_count.h"
#include "tests/fixtures/pets.h"
#include "tools/standin/servers/world/chance.h"

// Refines the properties of one cat, by single draws and by runs of ten. New lines are kept as
// EnPropType_TemRefine beside the old EnPropType_Refine ones until they are taken over, so the
// tests compare the two lists. Locks, the chosen tab and the open panel belong to one visit of the
// window. During a run goCollider covers the window, and its vanishing is the sign that the run is
// over.
constexpr std::uint32_t kComb = 1490061, kRibbon = 1490062, kEssence = 1490063;

// Leaves the window open on pet 1, whose first two lines are equal on purpose: a lock must hold a
// place in the list, not merely a value.
struct PetWorkshop : PetHouse {
  PetWorkshop() {
    Have({{kComb, 40}, {kRibbon, 60}, {kEssence, 40}});
    TPokemonData cat = Pet(1, kCat, 10);
    cat.pokemon_prop = {Line(301, 320), Line(301, 320), Line(302, 8), Line(303, 200)};
    Own({cat});
    Open<PetAttrRefineUILogic>(1);
    Frame();
    Frame();
  }
  // Keeps the order of the lines and ends each with a space, so that a search for the locked pair
  // at position 0 also proves its place.
  static std::string Lines(EnPropType type) {
    std::string lines;
    for (const auto& line : GetProps(Known(1), {type})) lines += Format("{0}:{1} ", line->propid, line->propvalue2);
    return lines;
  }
  PetAttrRefineUILogic& Workshop() { return GetUI<PetAttrRefineUILogic>(); }
};

TEST_F(PetWorkshop, TwoEqualLinesThatAreLockedBothStay) {
  Tap(Workshop(), "OldPropertys", 0, "lockBg");
  Tap(Workshop(), "OldPropertys", 1, "lockBg");
  // With two locks a draw asks for 1 comb of 40 and 5 ribbons of 60.
  EXPECT_EQ(TextsOf(Workshop(), "LblNum"), "[00ff00]2000[-], [00ff00]40/1[-], [00ff00]60/5[-]");
  const std::string before = Lines(EnPropType_Refine);
  for (int i = 0; i < 10; ++i) {
    Tap(Workshop(), "RefitButton");
    Confirm();
    EXPECT_EQ(Lines(EnPropType_TemRefine).find("301:320 301:320 "), 0u) << Lines(EnPropType_TemRefine);
  }
  EXPECT_EQ(Lines(EnPropType_Refine), before);   // until they are replaced
  const std::string drawn = Lines(EnPropType_TemRefine);
  Tap(Workshop(), "ReplaceOldProperty");
  Tap(Workshop(), "OkButton");
  EXPECT_EQ(Lines(EnPropType_Refine), drawn);
  // Ten draws at one comb each: 40 - 10 = 30.
  EXPECT_EQ(Held(kComb), 30u);
}

TEST_F(PetWorkshop, ACoveringPageLeavesItAsItWas) {
  Tap(Workshop(), "TitleTransferButton");
  Tap(Workshop(), "OldPropertys", 1, "lockBg");
  // Taken with the lock set, so an equal text later shows that tab and lock were kept, and a
  // different one that a new visit has dropped them.
  const std::string price = TextsOf(Workshop(), "LblNum");
  Tap(Workshop(), "IillustratedHandbookButton");
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_EQ(TextsOf(Workshop(), "LblNum"), price);
  EXPECT_TRUE(IsShown(Workshop(), "IillustratedHandbookPanel"));
  Workshop().Close();
  Pass(1);
  Open<PetAttrRefineUILogic>(1);
  Pass(1);
  EXPECT_NE(TextsOf(Workshop(), "LblNum"), price);
  EXPECT_FALSE(IsShown(Workshop(), "IillustratedHandbookPanel")) << "another visit begins anew";
}

TEST_F(PetWorkshop, ARunOfTenEndsWithItsColourOrItsMaterials) {
  // Four essences may run out before ten draws are done, so the run has two allowed ends: a line
  // of colour 6 or better, or an empty stock.
  Have({{kEssence, 4}});
  Tap(Workshop(), "TitleTransferButton");
  Tap(Workshop(), "btnChangeRefineryCnt");
  Tap(Workshop(), "RefitButton");
  Confirm();
  Pass(5);
  const int best = GetMaxPokemomChangePropColor(Known(1), {});
  EXPECT_TRUE(best >= 6 || Held(kEssence) == 0) << best;
  EXPECT_FALSE(IsShown(Workshop(), "goCollider"));
}

TEST_F(PetWorkshop, WhoTapsOnStopsNoRunOfTen) {   // it lies under a cover
  // A fixed seed makes the draws repeatable, so that the run lasts long enough for the taps below.
  standin::gChance.seed(10);
  Tap(Workshop(), "TitleTransferButton");
  Tap(Workshop(), "btnChangeRefineryCnt");
  // After this tap the run starts without a question, which is why no Confirm follows and any
  // dialog in the loop is a failure.
  Tap(Workshop(), "Toggle");
  const glm::vec2 place = PlaceOnScreen(*GetUIGameObject(*Workshop().GetGameObject(), "RefitButton"));
  Tap(Workshop(), "RefitButton");
  ASSERT_TRUE(IsShown(Workshop(), "goCollider"));
  while (IsShown(Workshop(), "goCollider")) {
    // Touches the place on the screen rather than the named button, so that whatever lies on top
    // gets the touch.
    PointerDown(0, place);
    PointerUp(0, place);
    Pass(0.3f);
    ASSERT_FALSE(IsOpenByName("DialogUILogic"));
  }
}

TEST_F(PetWorkshop, ARunOfTenEndsWithHisCancel) {
  standin::gChance.seed(10);
  Tap(Workshop(), "TitleTransferButton");
  Tap(Workshop(), "btnChangeRefineryCnt");
  Tap(Workshop(), "RefitButton");
  Confirm();
  Pass(0.5f);
  ASSERT_TRUE(IsShown(Workshop(), "goCollider"));
  gClickedAt = gClock.seconds;   // he taps on, on what has come there
  gWasUnread = true;
  Pass(0.5f);
  // Read while the question is open; after his cancel not one more essence may go, though five
  // seconds pass.
  const std::uint32_t left = Held(kEssence);
  Tap(GetUI<DialogUILogic>(), "CancelButton");
  Pass(5);
  EXPECT_EQ(Held(kEssence), left);
  EXPECT_FALSE(IsShown(Workshop(), "goCollider"));
}
