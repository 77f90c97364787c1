// Reads the rules' names of keys.
#include "ui/gamepad/battle_keys.h"

#include <cctype>

#include <SDL_keycode.h>

#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "tables/StdWebSkillKeySetting.h"

// Translates between the names of controls, the names of keys in the rules, SDL's codes and what
// players read. KeyOf prefers the rules' table to kBattleKeys, but accepts a key from it only if
// KeyCode can read the name, so a key added to the rules may have to be added here too. KeyName
// serves display alone and matches parts of names.
int KeyCode(const std::string& name) {
  static const Dict<std::string, int> named{
      {"Space", SDLK_SPACE},    {"LeftShift", SDLK_LSHIFT},  {"Tab", SDLK_TAB},
      {"Return", SDLK_RETURN},  {"LeftControl", SDLK_LCTRL}, {"UpArrow", SDLK_UP},
      {"DownArrow", SDLK_DOWN}, {"LeftArrow", SDLK_LEFT},    {"RightArrow", SDLK_RIGHT}};
  if (const int* code = named.TryGet(name)) return *code;
  // "Alpha1" has six characters and the last is '1', whose character code is SDL's code as well.
  if (name.size() == 6 && name.starts_with("Alpha")) return name[5];
  // SDL's codes for letters are those of the small ones, so "W" gives 'w'.
  return name.size() == 1 ? std::tolower(name[0]) : SDLK_UNKNOWN;
}

std::string KeyOf(const std::string& control) {   // rules that know the control may choose another
  const auto row = FirstRow<StdWebSkillKeySetting>([&](auto& one) { return one.settingObjectName == control; });
  if (row && KeyCode(row->defultKeyCode) != SDLK_UNKNOWN) return row->defultKeyCode;
  const auto usual = std::ranges::find(kBattleKeys, control, &BattleKey::control);
  return usual == std::end(kBattleKeys) ? "" : usual->key;
}

std::string KeyName(const std::string& key) {
  // The first part found anywhere in the name decides, so "LeftShift" is shown as "Shift".
  // "Alpha1" matches none and becomes "1" below.
  for (const auto& [part, shown] : {std::pair("Shift", "Shift"),
                                    {"Alt", "Alt"},
                                    {"Control", "Ctrl"},
                                    {"Contrl", "Ctrl"},
                                    {"Window", "Window"},
                                    {"Return", "Enter"},
                                    {"LeftArrow", "←"},
                                    {"RightArrow", "→"}})
    if (key.find(part) != key.npos) return shown;
  return Replace(key, "Alpha", "");
}
