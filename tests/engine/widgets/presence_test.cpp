// Panels come and go in the picture; everything else finds them at their place, or gone, at once.
#include "engine/widgets/presence.h"

#include "engine/widgets/arrangement.h"
#include "tests/fixtures/stage.h"

namespace {
struct PresenceTest : InterfaceTest {
  Sprite& panel = Put(camera, "Panel");

  // The panel is hidden before it gets its Presence, and Settle ends whatever has begun, so each
  // test starts with a panel that is away.
  PresenceTest() {
    panel.Object().SetActive(false);
    panel.Object().Add<Presence>().way = Presence::Way::Left;
    panel.Object().Add<BoxCollider>();
    Presence::Pass(0);
    Presence::Settle();
  }
  static void Pass(int parts) {   // sixths of the movement
    // Goes in single sixths because one long Pass is cut short, as the slow frame below shows.
    for (; parts > 0; --parts) Presence::Pass(Presence::kSeconds / 6);
  }
  static const PlacedThing* Seen() {
    // Static, so that the returned pointer stays good until the next call.
    static List<PlacedPanel> panels;
    panels = ArrangePicture();
    for (const PlacedPanel& placed : panels)
      if (!placed.things.empty()) return &placed.things[0];
    return nullptr;
  }
};
}

TEST_F(PresenceTest, ComesFromItsSideAndCanBeTouchedAtOnce) {
  panel.Object().SetActive(true);
  // The panel is 100 wide, so x = 49 is just inside its final place, while its picture is still to
  // the left.
  EXPECT_EQ(ObjectAt({49, 0}).Get(), &panel.Object());
  Pass(3);
  ASSERT_TRUE(Seen());
  EXPECT_NEAR(Seen()->alpha, 0.5f, 0.01f);
  EXPECT_LT(Seen()->place.move.x, -3);
  Pass(3);
  EXPECT_EQ(Seen()->alpha, 1);
  EXPECT_EQ(Seen()->place.move.x, 0);
}

TEST_F(PresenceTest, GoesInThePictureOnly) {
  panel.Object().SetActive(true);
  Presence::Settle();
  panel.Object().SetActive(false);
  EXPECT_FALSE(ObjectAt({0, 0}));
  Pass(3);
  ASSERT_TRUE(Seen());
  EXPECT_NEAR(Seen()->alpha, 0.5f, 0.01f);
  panel.Object().SetActive(true);   // turns back from where it is
  EXPECT_NEAR(Seen()->alpha, 0.5f, 0.01f);
  panel.Object().SetActive(false);
  Pass(6);
  EXPECT_FALSE(Seen());
}

TEST_F(PresenceTest, ASlowFrameSkipsNothing) {
  panel.Object().SetActive(true);
  // Two seconds in one step may not finish the movement, or nobody would see it.
  Presence::Pass(2);
  ASSERT_TRUE(Seen());
  EXPECT_LT(Seen()->alpha, 0.3f);
}
