// Opens every screen, in Chinese and in English, and prints what a player would stumble over.
#include <cstdio>
#include <filesystem>

#include "engine/assets/backdrop.h"
#include "engine/assets/screen_check.h"
#include "engine/assets/templates.h"
#include "engine/device/files.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/screen.h"
#include "engine/view/showcase.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"

static constexpr const char* kUsage =
    "uicheck [NAME ...] [--pictures DIR] [--add FILE.ui]\n"
    "  NAME            only screens whose name contains it\n"
    "  --pictures DIR  draws each one into DIR/NAME.png\n"
    "  --add FILE.ui   more templates, which needn't be shipped\n";

struct Options {
  List<std::string> names;
  std::string pictures;
};

static bool ReadOptions(int count, char** words, Options& options) {
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    if (word.starts_with("--") && i + 1 == count) return false;
    if (word == "--pictures") options.pictures = words[++i];
    else if (word == "--add") {
      const auto text = ReadFile(words[++i]);
      if (!text) return false;
      AddTemplates(*text, words[i]);
    } else if (word.starts_with("-")) return false;
    else options.names.push_back(word);
  }
  return true;
}

static bool IsWanted(const Options& options, const std::string& name) {
  if (options.names.empty()) return true;
  for (const std::string& part : options.names)
    if (name.find(part) != name.npos) return true;
  return false;
}

// Screens without their code have no texts and pictures yet: names and badges stand for them.
static void FillBlanks(const SceneObject& root) {
  for (const Weak<Label>& label : root.GetBelow<Label>())
    if (label->text.empty() && label->Object().name != "Label") label->text = label->Object().name;
  for (const Weak<Texture>& texture : root.GetBelow<Texture>())
    if (texture->path.empty()) texture->path = "Gui/Icons/Items/" + texture->Object().name;
}

static void DrawPicture(const std::string& folder, const std::string& name) {
  static view::Screen screen({.headless = true});
  view::Canvas canvas = screen.MakeCanvas();
  DrawInterface(canvas);
  const view::World world = view::HarbourWorld(view::TypicalShip(view::ShipClass::Battleship), 0);
  const std::string path = folder + "/" + name.substr(name.rfind('/') + 1) + ".png";
  std::filesystem::create_directories(folder);
  if (!screen.SavePng({&world, Backdrop::IsShown() ? 1.f : 0.f, &canvas}, path, view::Quality::Medium))
    std::fprintf(stderr, "can't draw %s\n", path.c_str());
}

int main(int count, char** words) {
  Options options;
  if (!ReadOptions(count, words, options)) return std::fputs(kUsage, stderr), 2;
  int faulty = 0, checked = 0;
  for (const ScreenToCheck& screen : gScreensToCheck ? gScreensToCheck() : TemplatesToCheck()) {
    if (!IsWanted(options, screen.name)) continue;
    const ScreenFaults faults = CheckScreen(screen);
    ++checked, faulty += !faults.IsClean();
    if (!faults.IsClean()) std::printf("%s\n%s", faults.name.c_str(), faults.lookups.ToText().c_str());
    for (const std::string& line : faults.layout) std::printf("  %s\n", line.c_str());
    if (!options.pictures.empty() && !gScreensToCheck) FillBlanks(Scene().Top());
    if (!options.pictures.empty()) DrawPicture(options.pictures, screen.name);
  }
  std::printf("%d screens, %d with faults\n", checked, faulty);
  return faulty > 0;
}
