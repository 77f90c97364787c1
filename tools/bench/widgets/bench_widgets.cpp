// Times the interface: a screen of 1,000 widgets beside as many plain rectangles, a long list, a touch. Needs no
// window.
#include <chrono>
#include <cstdio>

#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/canvas.h"
#include "engine/widgets/FUIPanel.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/scroll_view.h"

// The median of many runs, so that a busy machine doesn't spoil it.
static double Milliseconds(auto&& step) {
  std::vector<double> times;
  // The step really runs 51 times, so whatever it changes adds up from run to run.
  for (int i = 0; i < 51; ++i) {
    const auto start = std::chrono::steady_clock::now();
    step();
    times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
  }
  // Puts the middle one of the 51 at index 25 without sorting the rest.
  std::nth_element(times.begin(), times.begin() + 25, times.end());
  return times[25];
}

// T needs a width and a height. The new object is reached through the returned widget's Object(),
// which is how callers nest further parts in it.
template <class T>
static T& Put(SceneObject& parent, glm::vec2 at, glm::vec2 size) {
  SceneObject& object = parent.NewChild("part");
  object.position = {at, 0};
  T& widget = object.Add<T>();
  widget.width = size.x;
  widget.height = size.y;
  return widget;
}

// A sprite, a button and two labels.
static SceneObject& PutCell(SceneObject& parent, int number, glm::vec2 at) {
  Sprite& ground = Put<Sprite>(parent, at, {76, 24});
  ground.spriteName = "panel";
  SceneObject& cell = ground.Object();
  Sprite& face = Put<Sprite>(cell, {20, 0}, {34, 22});
  face.spriteName = "secondary";
  face.Object().Add<Button>();
  face.Object().Add<BoxCollider>();
  Put<Label>(face.Object(), {0, 0}, {30, 20}).text = "Buy";
  Put<Label>(cell, {-18, 0}, {38, 20}).text = Format("[ffcf5c]{0}[-]/9", number);
  return cell;
}

static Panel& PutPanel(SceneObject& camera) { return camera.NewChild("panel").Add<Panel>(); }

static SceneObject& PutScreen(SceneObject& camera) {
  SceneObject& screen = PutPanel(camera).Object();
  // 250 cells of four widgets make the 1,000, with 500 labels among them. Sixteen go in a row, by
  // whole-number division: cell 17 is in column 1 of row 1, at x -520 and y 296.
  for (int i = 0; i < 250; ++i) PutCell(screen, i, {i % 16 * 80 - 600, 340 - i / 16 * 44});
  return screen;
}

static void PutLongList(SceneObject& camera) {
  Panel& panel = PutPanel(camera);
  panel.clipping = true;
  // The region is 600 high and a row 30, so 20 of the 10,000 rows fit in it.
  panel.baseClipRegion = {0, 0, 400, 600};
  panel.Object().Add<ScrollView>();
  Grid& grid = panel.Object().NewChild("grid").Add<Grid>();
  grid.maxPerLine = 1;
  grid.cellWidth = 400;
  grid.cellHeight = 30;
  for (int i = 0; i < 10000; ++i) PutCell(grid.Object(), i, {0, 0});
  // All cells were put at the same spot, so the grid lays them out once, after the last one is
  // there.
  grid.Reposition();
}

// A name, a distance and three bars over each of sixty ships.
static List<SceneObject*> PutDisplays(SceneObject& hud) {
  List<SceneObject*> displays;
  for (int i = 0; i < 60; ++i) {
    // Ten to a row: number 59 is in column 9 of row 5, at x 520 and y 240.
    SceneObject& display = Put<FUIPanel>(hud, {i % 10 * 120 - 560, i / 10 * 100 - 260}, {110, 60}).Object();
    Put<Label>(display, {0, 20}, {110, 20}).text = Format("Captain {0}", i);
    Put<Label>(display, {0, -22}, {110, 20}).text = Format("{0}.4 km", i);
    for (int bar = 0; bar < 3; ++bar) Put<Sprite>(display, {0, 6 - bar * 8}, {90, 5}).spriteName = "fill";
    displays.push_back(&display);
  }
  return displays;
}

// The count lives on between calls, so each run writes a text that differs from the last one and
// no label can keep what it had.
static void ChangeTexts(const SceneObject& screen) {
  static int count = 0;
  ++count;
  for (const Weak<Label>& label : screen.GetBelow<Label>()) label->text = Format("{0}", count);
}

int main() {
  SceneObject& camera = Scene().NewObject("camera");
  camera.Add<UICamera>();
  view::Canvas canvas;
  const auto draw = [&] {
    canvas.Clear();
    DrawInterface(canvas);
  };
  // Taken before any widget exists: these rectangles go straight to the canvas and are what the
  // ratio below divides by.
  const double plain = Milliseconds([&] {
    canvas.Clear();
    for (int i = 0; i < 1000; ++i) canvas.Draw({.rect = {float(i), 10, 30, 20}, .radius = 4});
  });

  SceneObject& screen = PutScreen(camera);
  // Nothing changes between these runs, so this is the cost of an interface at rest.
  const double still = Milliseconds(draw);
  std::printf("1,000 widgets: %.2f ms a frame, %zu shapes; 1,000 rectangles: %.3f ms; ratio %.0f\n", still,
              canvas.Shapes().size(), plain, still / plain);
  // Covers both setting the texts and drawing them.
  std::printf("all 500 texts changed: %.2f ms a frame\n", Milliseconds([&] {
                ChangeTexts(screen);
                draw();
              }));
  std::printf("updates of all components: %.2f ms a frame\n", Milliseconds([] { Scene().Frame(); }));
  std::printf("the object under a finger: %.2f ms\n", Milliseconds([] { ObjectAt({10, 10}); }));
  Destroy(Weak(&screen));

  const List<SceneObject*> displays = PutDisplays(PutPanel(camera).Object());
  const auto move = [&] {
    // Each run goes on from where the last one stopped, so after 51 runs a display is 51 further
    // along x and 25.5 along y, and no two draws find it in the same place.
    for (SceneObject* display : displays) display->position += glm::vec3(1, 0.5f, 0);
    draw();
  };
  const double moved = Milliseconds(move);
  // Turns the panels off for good, which is why the time with them on had to be taken first. The
  // second time repeats the same movement without them.
  for (SceneObject* display : displays) display->Get<FUIPanel>()->SetEnabled(false);
  std::printf("60 moving displays: %.2f ms a frame; drawn anew each time: %.2f ms\n", moved, Milliseconds(move));
  for (SceneObject* display : displays) Destroy(Weak(display));

  PutLongList(camera);
  std::printf("a list of 10,000 rows, 20 seen: %.2f ms a frame\n", Milliseconds(draw));
}
