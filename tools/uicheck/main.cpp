// Opens every screen, in Chinese and in English, and prints what a player would stumble over.
#include <sys/resource.h>

#include <cstdio>
#include <filesystem>

#include "art/showcase.h"
#include "core/device/notch.h"
#include "engine/assets/templates.h"
#include "engine/device/files.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/screen.h"
#include "engine/view/window_size.h"
#include "engine/widgets/backdrop.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "pushes.h"
#include "samples.h"
#include "scenes.h"
#include "screens.h"
#include "touches.h"

// Checks the client's screens from the command line and tells the result by its exit code: 0 for
// none, 1 for faults or nothing to check, 2 for wrong options. ReadOptions fills Options, then
// main picks one way to go: Push, MakeNoise, Touch, or by default Check for each wanted screen in
// both languages. With --pictures the default way also draws each screen right after its check,
// from the scene which that check left behind.
static constexpr const char* kUsage =
    "uicheck [NAME ...] [--pictures DIR] [--size WxH] [--notch] [--add FILE.ui] [--unused] [--missing] [--push N] "
    "[--share I/N] [--chinese] [--noise N] [--touch N] [--seed N]\n"
    "  NAME            only screens whose name contains it\n"
    "  --pictures DIR  draws each one into DIR/NAME.png\n"
    "  --size WxH      of the screen, 1280x720 unless given\n"
    "  --notch         a camera covers a part of its left side\n"
    "  --add FILE.ui   more templates, which needn't be shipped\n"
    "  --unused        also names the nodes that no screen asks for\n"
    "  --missing       only names the screens that aren't built yet\n"
    "  --push N        only opens and closes each one N times, in a player's lobby;\n"
    "                  with --pictures it draws them as they are then,\n"
    "                  and names the texts that are cut off\n"
    "  --share I/N     only every Nth of these, from the Ith on: N programs share the work\n"
    "  --chinese       those pictures in Chinese, not in English\n"
    "  --noise N       opens each one once and lets any messages arrive for N frames, best on a build with "
    "sanitizers\n"
    "  --touch N       touches N times at random; what opened last must always lie on top\n"
    "  --seed N        other touches\n";

namespace {
// Zero pushes, noise and touches mean that this way isn't asked for; if several are set, main
// takes the first in this order. An empty `pictures` means that nothing is drawn.
struct Options {
  List<std::string> names;
  std::string pictures;
  bool unused = false, missing = false, chinese = false;
  int pushes = 0, noise = 0, touches = 0, seed = 1;
  Share share;
  view::ivec2 size{1280, 720};
};
}

static void CoverLeftSide() {
  AndroidDeviceMatchManager::gDeviceVersion = [] { return Device_Version::HUAWEI; };
  // Has to follow the new device answer, as the anchors are laid out from it.
  UpdateUIAnchor();
}

static bool ReadOptions(int count, char** words, Options& options) {
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    // Each option that reads words[++i] below must stand in this list, or it would read past the
    // last word when its value is missing.
    static const List<std::string> kWithValue{"--pictures", "--add",   "--size",  "--push",
                                              "--noise",    "--touch", "--share", "--seed"};
    const bool takesValue = kWithValue.Contains(word);
    if (takesValue && i + 1 == count) return false;
    if (word == "--pictures")
      options.pictures = words[++i];
    else if (word == "--size") {
      // Both numbers are needed: "1280x720" gives 2, "1280" gives 1 and leads to the usage text.
      if (std::sscanf(words[++i], "%dx%d", &options.size.x, &options.size.y) != 2) return false;
    } else if (word == "--share") {
      // N divides the work, so it must be at least 1.
      if (std::sscanf(words[++i], "%d/%d", &options.share.first, &options.share.of) != 2 || options.share.of < 1)
        return false;
    } else if (word == "--unused")
      options.unused = true;
    else if (word == "--push")
      options.pushes = std::atoi(words[++i]);
    else if (word == "--noise")
      options.noise = std::atoi(words[++i]);
    else if (word == "--touch")
      options.touches = std::atoi(words[++i]);
    else if (word == "--seed")
      options.seed = std::atoi(words[++i]);
    else if (word == "--missing")
      options.missing = true;
    else if (word == "--chinese")
      options.chinese = true;
    else if (word == "--notch")
      CoverLeftSide();
    else if (word == "--add") {
      // Loaded while the options are still being read, so the templates are there before main
      // looks at any screen. A file that can't be read ends in the usage text.
      const auto text = ReadFile(words[++i]);
      if (!text) return false;
      AddTemplates(*text, words[i]);
    } else if (word.starts_with("-"))
      return false;
    else
      options.names.push_back(word);
  }
  return true;
}

// A template that waits for its class is judged when it is asked for by name.
static bool IsWanted(const Options& options, const std::string& name) {
  static const List<std::string> waiting = ProgressOfScreens().waiting;
  // Without names, a plain check leaves out the templates that wait for their class, while a run
  // with pictures draws them too.
  if (options.names.empty()) return !options.pictures.empty() || !waiting.Contains(name);
  // One matching part is enough: "Shop" takes both "ShopUI" and "WorkShop". Case matters.
  for (const std::string& part : options.names)
    if (name.find(part) != name.npos) return true;
  return false;
}

// Without a player there are no names, pictures and values yet: something stands for them.
static void FillBlanks(const SceneObject& root) {
  // An object that is just called "Label" says nothing about its place, so its parent's name is
  // shown instead.
  for (const Weak<Label>& label : root.GetBelow<Label>())
    if (label->text.empty())
      label->text = label->Object().name == "Label" ? label->Object().Parent()->name : label->Object().name;
  for (const Weak<Texture>& texture : root.GetBelow<Texture>())
    if (texture->path.empty()) texture->path = "Gui/Icons/Items/" + texture->Object().name;
  // Neither empty nor full, so that both the bar and its ground can be seen.
  for (const Weak<ProgressBar>& bar : root.GetBelow<ProgressBar>()) bar->Set(0.65f);
}

static void DrawPicture(view::Screen& screen, const std::string& folder, const std::string& name,
                        const std::string& scene = "") {
  view::Canvas canvas = screen.MakeCanvas();
  // The ground comes first, as the interface is drawn over it.
  DrawGround(canvas, scene);
  DrawInterface(canvas);
  const view::World world = SceneBehind(scene);
  // Only the part after the last slash names the file: "a/b" becomes "b.png". Without a slash
  // rfind gives npos, and npos + 1 is 0, which keeps the whole name.
  const std::string path = folder + "/" + name.substr(name.rfind('/') + 1) + ".png";
  std::filesystem::create_directories(folder);
  // A picture that can't be written is reported but doesn't count as a fault, and the run goes on.
  if (!screen.SavePng({&world, Backdrop::IsShown() ? 1.f : 0.f, &canvas}, path, view::Quality::Low))
    std::fprintf(stderr, "can't draw %s\n", path.c_str());
}

// One for each sample of what it may show.
static void DrawPictures(view::Screen& canvas, const std::string& folder, const ScreenToCheck& screen,
                         const std::string& ending) {
  const List<Sample> samples = SamplesOf(screen.name);
  if (samples.empty()) {
    // Nothing is opened here: the screen is still there from the check before.
    FillBlanks(Scene().Top());
    DrawPicture(canvas, folder, screen.name + ending);
  }
  for (const Sample& sample : samples) {
    // Each sample gets the screen shown anew. If there is no root, it isn't filled, but the
    // picture is drawn all the same.
    if (const Weak<SceneObject> root = screen.show()) Fill(*root, sample);
    std::string scene;
    // "scene " has six characters, so "scene harbour" leaves "harbour". If there are several such
    // lines, the last one counts.
    for (const std::string& line : sample.lines)
      if (line.starts_with("scene ")) scene = line.substr(6);
    // Variant and language both go into the name, so that the pictures don't overwrite each other:
    // "Shop", variant "empty", in English gives "Shop-empty_en".
    DrawPicture(canvas, folder, screen.name + (sample.variant.empty() ? "" : "-" + sample.variant) + ending, scene);
  }
}

static bool Check(const ScreenToCheck& screen, const Options& options, const char* language) {
  ScreenFaults faults = CheckScreen(screen);
  // Cleared before the text is made and before IsClean is asked, so unused nodes can't influence
  // either unless --unused is given.
  if (!options.unused) faults.lookups.unused.clear();
  const std::string lookups = faults.lookups.ToText();
  // Lookups may have something to tell even if the screen counts as clean; they are printed, but
  // the result stays true.
  if (!faults.IsClean() || !lookups.empty()) std::printf("%s (%s)\n%s", faults.name.c_str(), language, lookups.c_str());
  for (const std::string& line : faults.layout) std::printf("  %s\n", line.c_str());
  return faults.IsClean();
}

// Of all screens of the client, whatever was checked.
static void TellProgress(bool namesMissing) {
  const Progress progress = ProgressOfScreens();
  if (namesMissing)
    for (const auto* lines : {&progress.missing, &progress.misnamed})
      for (const std::string& line : *lines) std::printf("%s\n", line.c_str());
  std::printf("%d screens registered, %d built\n", progress.registered, progress.built);
}

static void TellNothingFits() {
  std::printf("there is no such screen: beside its class stands const TemplateOf<CLASS> kTemplate{\"TEMPLATE\"};\n");
}

static int Push(const Options& options) {
  // 1 is Chinese and 2 English. Without pictures it is Chinese whatever the options say.
  ChooseLanguage(options.pictures.empty() || options.chinese ? 1 : 2);
  // Stays empty without --pictures, so no renderer is started and PushScreens gets no function to
  // call.
  std::optional<view::Screen> picture;
  if (!options.pictures.empty()) picture.emplace(view::ScreenOptions{.size = options.size, .headless = true});
  const auto draw = [&](const std::string& name) { DrawPicture(*picture, options.pictures, name); };
  const PushReport report = PushScreens(
      options.names, options.pushes, picture ? std::function<void(const std::string&)>(draw) : nullptr, options.share);
  for (const std::string& fault : report.faults) std::printf("%s\n", fault.c_str());
  for (const std::string& name : report.withoutOpener)
    std::printf("%s left out: tell in tools/uicheck/openers how a player opens it\n", name.c_str());
  std::printf("%d screens opened and closed %d times, %zu faults\n", report.screens, options.pushes,
              report.faults.size());
  // If a name fitted but its screen has no opener, the line above has already said so, and the
  // hint would mislead.
  if (!report.screens && report.withoutOpener.empty()) TellNothingFits();
  // True becomes exit code 1. Having opened nothing counts as a failure, so a mistyped name can't
  // pass for a good run.
  return !report.faults.empty() || !report.screens;
}

// Only that the client is there in the end counts.
static void MakeNoise(const Options& options) {
#if !__has_feature(address_sanitizer)   // which takes terabytes of addresses
  // 4ull << 30 is 4 GiB. An allocation beyond that fails in this process instead of using up the
  // machine's memory.
  constexpr rlimit kMost{4ull << 30, 4ull << 30};
  setrlimit(RLIMIT_AS, &kMost);
#endif
  ChooseLanguage(1);
  const auto pour = [&](const std::string& name) {
    std::printf("%s\n", name.c_str());
    std::fflush(stdout);   // who reads a crash wants to know where
    PourNoise(options.noise);
  };
  // One round for each screen; `pour` runs in it and lets the messages in.
  const int screens = PushScreens(options.names, 1, pour).screens;
  // 30 frames on each of 12 screens are told as 360.
  std::printf("%d frames of noise on %d screens\n", screens * options.noise, screens);
}

static int Touch(const Options& options) {
  ChooseLanguage(2);
  // The seed is handed on from the options, 1 unless given, so a run can be asked for again with
  // the same one.
  const TouchReport report = TouchAtRandom(options.touches, std::uint32_t(options.seed));
  for (const std::string& fault : report.faults) std::printf("%s\n", fault.c_str());
  std::printf("%s, %zu faults\n", report.played.c_str(), report.faults.size());
  return !report.faults.empty();
}

int main(int count, char** words) {
  Options options;
  if (!ReadOptions(count, words, options)) {
    std::fputs(kUsage, stderr);
    return 2;
  }
  // Answered before the screen size is set, since only the list of screens is needed.
  if (options.missing) {
    TellProgress(true);
    return 0;
  }
  // Layout and pictures both take the corrected size, so it has to be settled before SetScreenSize
  // and before any Screen is made.
  options.size = view::PictureSize(options.size);   // without the bars of a narrow window
  SetScreenSize(options.size.x, options.size.y);
  if (options.pushes) return Push(options);
  if (options.noise) {
    MakeNoise(options);
    return 0;
  }
  if (options.touches) return Touch(options);
  std::optional<view::Screen> picture;
  if (!options.pictures.empty()) picture.emplace(view::ScreenOptions{.size = options.size, .headless = true});
  int faulty = 0, checked = 0;
  // English goes first, then Chinese. Both passes go over the same screens, so `checked` grows by
  // two for each one.
  for (const int language : {2, 1}) {
    ChooseLanguage(language);
    for (const ScreenToCheck& screen : ScreensToCheck()) {
      if (!IsWanted(options, screen.name)) continue;
      ++checked;
      faulty += !Check(screen, options, language == 1 ? "Chinese" : "English");
      // Must follow Check, whose open screen it draws. English files get "_en", so both languages
      // fit in one folder.
      if (picture) DrawPictures(*picture, options.pictures, screen, language == 1 ? "" : "_en");
    }
  }
  // Halved because of the two languages: 40 screens are counted 80 times.
  std::printf("%d screens, %d with faults\n", checked / 2, faulty);
  TellProgress(false);
  ResetScene();
  if (!checked) TellNothingFits();
  // No screen checked is a failure too, so a script notices a name that fits nothing.
  return faulty > 0 || !checked;
}
