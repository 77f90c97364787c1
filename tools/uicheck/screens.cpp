// Starts as much of the client as its screens need, and binds them one by one.
#include "screens.h"

#include <filesystem>

#include "core/game_manager.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/device/files.h"
#include "engine/lang/figures.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/scene_tree.h"

// Brings up a reduced client once and offers its screens as named checks. ScreensToCheck starts
// the game itself and returns closures, so a screen is made and bound only when its closure runs.
// ShowScreen owns one screen at a time, the last that was shown. ChooseLanguage needs none of this
// and swaps the table of texts as a whole.
void StartGame() {
  if (GameManager::Exists()) return;
  std::erase_if(SubsystemMakers(), [](auto& maker) {
    return maker.first != SubSystemType::UIManager && maker.first != SubSystemType::StageManager &&
           maker.first != SubSystemType::TimerManager;
  });
  SetPersistentFolder(std::filesystem::temp_directory_path().string() + "/brackmoor_uicheck/");
  GameManager::Instance();
  OpenMetaData();   // cells show real items
}

Weak<SceneObject> ShowScreen(const KnownScreen& kind, const std::string& templateName) {
  // The pointer lives on the heap and is never deleted, so no destructor runs at exit. Assigning
  // to it destroys the screen before, after the new one is made.
  static auto& shown = *new std::unique_ptr<UIBase>;   // it may ask for what is gone when the program ends
  shown = kind.make();
  const Weak<SceneObject> root = ShowTemplate(templateName);
  if (!root) return nullptr;
  Guard(kind.uiid.c_str(), [&] {
    shown->Init(nullptr, nullptr);
    shown->BindGameObject(root);
    shown->LoadResource();
  });
  root->SetActive(true);
  return root;
}

List<ScreenToCheck> ScreensToCheck() {
  StartGame();
  List<ScreenToCheck> screens;
  List<std::string> templates;
  for (const KnownScreen& kind : KnownScreens()) {
    screens.push_back({kind.uiid, [kind] { return ShowScreen(kind, "Gui/DepotPrefab/" + kind.templateName); }});
    templates.push_back("Gui/DepotPrefab/" + kind.templateName);
  }
  for (const ScreenToCheck& other : TemplatesToCheck())
    if (!templates.Contains(other.name)) screens.push_back(other);
  return screens;
}

static void ReadTexts(const std::string& folder, int column, TextsByKey& texts) {
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (entry.path().extension() != ".tsv" || (entry.path().filename() != "texts.tsv" && !folder.ends_with("texts")))
      continue;
    for (const std::string& line : Split(*ReadFile(entry.path().string()), "\n")) {
      const List<std::string> parts = Split(line, "\t");
      // Column 0 is the key. With column 2 a row of three parts is taken and one of two is
      // skipped. A key read again replaces the earlier text, so the folder read last wins.
      if (int(parts.size()) > column) texts[parts[0]] = Replace(parts[column], "\\n", "\n");
    }
  }
}

void ChooseLanguage(int column) {
  TextsByKey texts;
  const std::filesystem::path ofRules = AssetFile("rules/player/texts.tsv");   // made with the rules
  // Going up twice from rules/player/texts.tsv gives the rules folder, so the texts.tsv files of
  // its other subfolders are read too.
  for (const std::string& folder : {AssetFile("texts"), ofRules.parent_path().parent_path().string()})
    ReadTexts(folder, column, texts);
  SetLocalTexts(std::move(texts));
  gDrawsThrees = column == 2;
}
