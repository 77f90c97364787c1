// Displays over ships are drawn once and moved; sprites show a part of themselves.
#include <cmath>

#include "engine/view/screen.h"
#include "engine/widgets/FUIPanel.h"
#include "tests/fixtures/stage.h"

namespace {
// Compares displays that keep their drawn shapes with what their widgets would draw, and looks at
// real pixels for partly filled sprites. The tests build a panel with a name and a bar, draw
// everything into one canvas, and read a static counter of the panels that had to be drawn anew.
// Moving a display must leave that counter alone, while a change to its widgets must raise it.
struct Display : InterfaceTest {
  struct Parts {
    SceneObject& object;
    FUILabel& name;
    FUISprite& bar;
  };
  Parts PutDisplay(glm::vec2 at) {
    FUIPanel& panel = Put<FUIPanel>(camera, "display", at, {120, 40});
    FUISprite& bar = Put(panel.Object(), "fill", {0, -10}, {100, 8});
    FUILabel& name = Put<FUILabel>(panel.Object(), "name", {0, 10}, {120, 20});
    name.text = "Aurora";
    return {panel.Object(), name, bar};
  }
  // Reading the counter also sets it back to 0, so a result covers this drawing alone. The canvas
  // is cleared first, or shapes would pile up from call to call.
  int DrawnAnew() {
    canvas.Clear();
    DrawInterface(canvas);
    return std::exchange(FUIPanel::sDrawnAnew, 0);
  }
  view::Canvas canvas;
};
}

TEST_F(Display, MovingSixtyDrawsNoneAnew) {
  List<Parts> displays;
  for (int i = 0; i < 60; ++i) displays.push_back(PutDisplay({i * 10 - 300, i}));
  EXPECT_EQ(DrawnAnew(), 60);
  const view::Shape before = canvas.Shapes()[0];
  const std::size_t count = canvas.Shapes().size();
  for (Parts& display : displays) display.object.position += glm::vec3(7, -3, 0);
  EXPECT_EQ(DrawnAnew(), 0);
  EXPECT_EQ(canvas.Shapes().size(), count);
  // The scene's y points up and the canvas's down, so a move by -3 shows as +3.
  EXPECT_EQ(canvas.Shapes()[0].rect, before.rect.Moved(7, 3));

  displays[3].name.text = "Borealis";
  displays[4].bar.fillAmount = 0.5f;
  displays[5].bar.Object().SetActive(false);
  // A new text, a new fill and a hidden child each cost their own display one drawing; the other
  // 57 are reused.
  EXPECT_EQ(DrawnAnew(), 3);
  displays[6].object.SetActive(false);
  displays[6].name.text = "hidden";
  EXPECT_EQ(DrawnAnew(), 0);
}

TEST_F(Display, LooksAsItsWidgetsWould) {
  const Parts display = PutDisplay({35, 60});
  display.bar.fillAmount = 0.4f;
  display.name.color.a = 0.5f;
  DrawnAnew();
  // A copy is needed, since the next drawing clears the canvas.
  const List<view::Shape> shapes = canvas.Shapes();
  display.object.Get<FUIPanel>()->SetEnabled(false);
  DrawnAnew();
  ASSERT_EQ(canvas.Shapes().size(), shapes.size());
  for (std::size_t i = 0; i < shapes.size(); ++i) {
    EXPECT_EQ(shapes[i].rect, canvas.Shapes()[i].rect) << i;
    EXPECT_EQ(shapes[i].alpha, canvas.Shapes()[i].alpha) << i;
  }
}

TEST_F(Display, APartOfASpriteRunsRoundItsMiddle) {
  view::Screen screen{{.size = {320, 180}, .headless = true, .quality = view::Quality::Lowest}};
  if (!screen.CanDraw()) GTEST_SKIP() << "no OpenGL here";
  SetScreenSize(320, 180);
  Sprite& ring = Put(camera, "primary", {0, 0}, {400, 400});
  const auto seen = [&](float part, bool toTheLeft) {   // of the eight sectors, clockwise from the top
    ring.fillAmount = part;
    ring.invert = toTheLeft;
    view::Canvas picture = screen.MakeCanvas();
    DrawInterface(picture);
    const view::Image image = screen.Shot({.canvas = &picture});
    std::string sectors;
    for (int i = 0; i < 8; ++i) {
      const float turn = (float(i) + 0.5f) / 8 * 6.2831853f;
      // Samples 30 pixels from the middle, halfway through a sector and so clear of its edges.
      // Sector 0 lies at 22.5 degrees, which gives pixel (171, 62). The ring's radius is 50 pixels
      // here, as 180 rows show a height of 720.
      const glm::ivec2 at = glm::vec2(160, 90) + 30.f * glm::vec2(std::sin(turn), -std::cos(turn));
      sectors += (image.pixels[at.y * 320 + at.x] & 0xff) > 100 ? '#' : '.';
    }
    return sectors;
  };
  EXPECT_EQ(seen(1, false), "########");
  // Inverted, the part grows from the top against the clock, so an eighth fills the last sector.
  EXPECT_EQ(seen(0.125f, true), ".......#");
  EXPECT_EQ(seen(0.25f, true), "......##");
  EXPECT_EQ(seen(0.25f, false), "##......");
  SetScreenSize(1280, 720);
}
