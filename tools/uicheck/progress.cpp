// Compares the screens that are there with those that shall be.
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "screens.h"

// Reads the list of expected screens from a text file and compares it with the screens known to
// the program. A screen counts as built when its class name is known, even if its template
// differs, which is noted separately. The file is read anew on each call.
static List<List<std::string>> Rows() {   // class, template
  List<List<std::string>> rows;
  // Lines that don't have exactly two words are dropped, such as an empty last one.
  for (const std::string& line : Split(*ReadFile(SCHEMA_DIR "/screens.txt"), "\n"))
    if (List<std::string> words = Split(line, " "); words.size() == 2) rows.push_back(std::move(words));
  return rows;
}

List<std::string> RegisteredScreens() {
  List<std::string> names;
  for (const auto& row : Rows()) names.push_back(row[0]);
  return names;
}

Progress ProgressOfScreens() {
  Dict<std::string, std::string> built;
  for (const KnownScreen& kind : KnownScreens()) built[kind.uiid] = kind.templateName;
  Progress progress;
  for (const auto& row : Rows()) {
    ++progress.registered;
    const std::string* name = built.TryGet(row[0]);
    if (name)
      ++progress.built;
    else {
      // Both lists grow together, so the same index means the same screen in each.
      progress.missing.push_back(row[0]);
      progress.waiting.push_back("Gui/DepotPrefab/" + row[1]);
    }
    if (name && *name != row[1])
      progress.misnamed.push_back(Format("{0}: its template is {1}, not {2}", row[0], row[1], *name));
  }
  return progress;
}
