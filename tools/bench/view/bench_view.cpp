// Frame times as ratios of two measurements in the same run: bench_view [lowest|low|medium|high]
// The median is that of the frames in which something was drawn; the mean is over all of them, as a still interface
// over a scene that moves every second frame costs nothing in between.
#include <SDL.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <functional>

#include "engine/view/screen.h"
#include "tools/gallery/parts.h"

using namespace gallery;

// Draws several scenes on a headless screen and prints the mean frame time of each as a multiple
// of another's. Run first times frames that only clear and present, and these are the measure for
// the rest, except that buttons are set against plain quads. MeasureCanvas and MeasureSample wrap
// a scene in a callback that says whether a frame was drawn, and Measure turns sixty such frames
// into Times.
struct Times {
  double median, mean, worst;   // milliseconds
};

// Runs six frames more than asked and leaves them out of the figures. The callback's count starts
// at 0 with these, so the first frame that counts is number 6. frames must be above zero, as the
// mean divides by it.
static Times Measure(int frames, const std::function<bool(int)>& draw) {
  std::vector<double> times;
  double sum = 0;
  for (int i = -6; i < frames; ++i) {   // the first ones make programs, pictures and skies
    const auto start = std::chrono::steady_clock::now();
    const bool drawn = draw(i + 6);
    // Waits until the GPU is done; without it the time would cover little more than handing over
    // the commands.
    glFinish();
    const double time = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    if (i < 0) continue;
    sum += time;
    if (drawn) times.push_back(time);
  }
  // If nothing was drawn there is no median or worst frame, but the mean still holds the cost of
  // finding that out.
  if (times.empty()) return {0, sum / frames, 0};
  std::sort(times.begin(), times.end());
  return {times[times.size() / 2], sum / frames, times.back()};
}

static void Print(const char* what, const Times& times, const Times& beside, const char* besideWhat) {
  std::printf("%-34s median %6.2f ms, mean %6.2f, worst %6.2f: %.1f times %s\n", what, times.median, times.mean,
              times.worst, times.mean / beside.mean, besideWhat);
}

static Times MeasureCanvas(view::Screen& screen, const std::function<void(Canvas&, int)>& draw) {
  Canvas canvas = screen.MakeCanvas();
  return Measure(60, [&](int frame) {
    canvas.Clear();
    draw(canvas, frame);
    return screen.Show({.canvas = &canvas});
  });
}

// Scene time starts at 20 s and goes on by a thirtieth of a second per frame, so frame 6 shows
// 20.2 s. The stage lives through all frames, and its world and backdrop are read only after the
// sample has drawn.
static Times MeasureSample(view::Screen& screen, Sample& sample) {
  Canvas canvas = screen.MakeCanvas();
  Stage stage{canvas};
  return Measure(60, [&](int frame) {
    canvas.Clear();
    sample.Draw(stage, 20 + frame / 30.f);
    return screen.Show({stage.hasWorld ? &stage.world : nullptr, stage.backdrop, &canvas});
  });
}

// Forty to a row: number 41 stands in column 1 of row 1, at x 32 and y 28. On odd frames all move
// one unit to the right, so no frame equals the one before.
static Rect Place(int i, int frame) { return {float(i % 40) * 32 + frame % 2, float(i / 40) * 28, 28, 24}; }

static void Run(std::optional<Quality> quality) {
  view::Screen screen({.title = "bench", .headless = true, .quality = quality});
  if (!screen.CanDraw()) return void(std::puts("no OpenGL here"));
  std::printf("%s, level %d\n", reinterpret_cast<const char*>(glGetString(GL_RENDERER)), int(screen.Level()));
  const Times bare = Measure(60, [&](int frame) {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    // Red and black take turns, so successive frames differ here too.
    glClearColor(frame % 2, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    SDL_GL_SwapWindow(screen.Window());
    return true;
  });
  const char* const clearing = "a frame that only clears and presents";
  Print("clear and present", bare, bare, clearing);
  Print("lobby", MeasureSample(screen, *MakeLobby()), bare, clearing);
  Print("login", MeasureSample(screen, *MakeLogin()), bare, clearing);
  Print("battle", MeasureSample(screen, *MakeBattle()), bare, clearing);
  Print("ship list over the blurred harbour", MeasureSample(screen, *MakeList()), bare, clearing);

  // Kept in a variable because the callback below draws it in every frame.
  const std::unique_ptr<Sample> list = MakeList();
  const Times scrolling = MeasureCanvas(screen, [&](Canvas& canvas, int frame) {
    Stage stage{canvas};
    // The shift runs from 0 to 8 and starts again, so it changes with each frame.
    Pushed moved(canvas, {.move = {0, float(frame % 9)}});
    list->Draw(stage, 20);
  });
  Print("the same while all of it scrolls", scrolling, bare, clearing);

  const Times quads = MeasureCanvas(screen, [](Canvas& canvas, int frame) {
    for (int i = 0; i < 1000; ++i) canvas.Draw({.rect = Place(i, frame), .fill = 0x3b8cf5ff});
  });
  Print("1000 plain quads", quads, bare, clearing);
  const Times controls = MeasureCanvas(screen, [](Canvas& canvas, int frame) {
    for (int i = 0; i < 1000; ++i) DrawButton(canvas, Place(i, frame), "确", ButtonKind(i % 3));
  });
  Print("1000 buttons", controls, quads, "plain quads");
}

int main(int argc, char** argv) {
  const std::string level = argc > 1 ? argv[1] : "";
  const char* const names[] = {"lowest", "low", "medium", "high"};
  // An unknown word gives 4, the end of the list, and leads to the usage text. "medium" gives 2,
  // which is cast to Quality, so the names must stay in the order of its values.
  const int found = int(std::find(names, std::end(names), level) - names);
  if (level.empty())
    Run({});
  else if (found < 4)
    Run(Quality(found));
  else {
    std::puts("usage: bench_view [lowest|low|medium|high]");
    return 2;
  }
}
