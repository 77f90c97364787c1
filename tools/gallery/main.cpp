// Draws sheets of pictures, the sample screens that tools/bench/view times, or any one picture, in several sizes:
// gallery [NAME|all] [folder or file.png] [lowest|low|medium|high|picture] [frames]
// With more than one frame it runs them as the game would, and prints how long each took.
#include <chrono>
#include <cstdio>
#include <map>
#include <thread>

#include "engine/lang/parse.h"
#include "engine/view/screen.h"
#include "tools/gallery/parts.h"

using namespace gallery;

// Holds functions, not samples, so a sample is built just when it runs. The map sorts by name,
// which sets the order of the usage text and of a run over all.
static const std::map<std::string, std::unique_ptr<Sample> (*)()> kSamples = {
    {"animals", MakeAnimals}, {"battle", MakeBattle},   {"buildings", MakeBuildings}, {"career", MakeCareer},
    {"flags", MakeFlags},     {"frames", MakeFrames},   {"honours", MakeHonours},     {"icons", MakeIcons},
    {"list", MakeList},       {"lobby", MakeLobby},     {"login", MakeLogin},         {"people", MakePeople},
    {"places", MakePlaces},   {"posters", MakePosters}, {"text", MakeText},           {"weapons", MakeWeapons}};

static const std::map<std::string, Quality> kLevels = {{"lowest", Quality::Lowest},
                                                       {"low", Quality::Low},
                                                       {"medium", Quality::Medium},
                                                       {"high", Quality::High},
                                                       {"picture", Quality::Picture}};

static double Milliseconds(std::chrono::steady_clock::time_point since) {
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - since).count();
}

static void Run(view::Screen& screen, Sample& sample, const std::string& file, Quality quality, int frames) {
  Canvas canvas = screen.MakeCanvas();
  Stage stage{canvas};
  for (int i = 0; i < frames; ++i) {
    const auto start = std::chrono::steady_clock::now();
    canvas.Clear();
    // Time comes from the frame's number, not the clock, so a slow machine draws the same scenes:
    // frame 0 at 20 s, frame 30 at 21 s. The saved file shows the last frame.
    sample.Draw(stage, 20 + i / 30.f);
    const double recorded = Milliseconds(start);
    // A single frame goes straight to SavePng, without being shown or timed.
    if (frames > 1) {
      screen.Show({stage.hasWorld ? &stage.world : nullptr, stage.backdrop, &canvas});
      std::printf("frame %d: %.1f ms, of these %.2f ms to record %zu shapes\n", i, Milliseconds(start), recorded,
                  canvas.Shapes().size());
      // Counts from the frame's start, so the work is part of the 33 ms: after 12 ms it waits 21,
      // after 40 not at all.
      std::this_thread::sleep_until(start + std::chrono::milliseconds(33));
    }
  }
  if (!screen.SavePng({stage.hasWorld ? &stage.world : nullptr, stage.backdrop, &canvas}, file, quality))
    throw GameError("cannot write " + file);
}

// The try spans the whole body, so an exception derived from std::exception that leaves Run gives
// exit code 1 as well; wrong arguments give 2.
int main(int argc, char** argv) try {
  const std::string name = argc > 1 ? argv[1] : "all", place = argc > 2 ? argv[2] : ".";
  const std::string level = argc > 3 ? argv[3] : "picture";
  // A sample's name wins over a picture's: MakePicture is asked just for names the table lacks.
  const std::unique_ptr<Sample> picture = kSamples.count(name) ? nullptr : MakePicture(name);
  if ((name != "all" && !kSamples.count(name) && !picture) || !kLevels.count(level)) {
    std::fputs(
        "usage: gallery [NAME|all] [folder or file.png] [lowest|low|medium|high|picture] [frames]\n"
        "names: that of any picture, or",
        stderr);
    for (const auto& [sample, make] : kSamples) std::fprintf(stderr, " %s", sample.c_str());
    std::fputs("\n", stderr);
    return 2;
  }
  view::Screen screen({.title = "gallery", .headless = true, .quality = kLevels.at(level)});
  const auto run = [&](const std::string& sample, Sample& drawn) {
    // Place "out" and sample "lobby" give out/lobby.png; a place ending in .png is taken as the
    // file itself.
    const std::string file = place.ends_with(".png") ? place : place + "/" + sample + ".png";
    Run(screen, drawn, file, kLevels.at(level), argc > 4 ? ParseOrZero(argv[4]) : 1);
  };
  if (picture) run(name, *picture);
  // The sample from make() is a temporary that lives until run returns, so the reference stays
  // valid and each sample is gone before the next is built.
  for (const auto& [sample, make] : kSamples)
    if (name == "all" || name == sample) run(sample, *make());
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 1;
}
