// Which key, and which button of a gamepad, does what in battles.
#pragma once
#include <algorithm>
#include <string>

struct BattleKey {
  const char* control;   // as rules may call it, which then choose its key
  const char* key;       // as rules write it
  const char* button;    // LS and RS are the gamepad's sticks
};
inline constexpr BattleKey kBattleKeys[] = {
    {"Forward", "W", "LS"},
    {"Astern", "S", "LS"},
    {"Port", "A", "LS"},
    {"Starboard", "D", "LS"},
    {"Look", "Mouse", "RS"},
    {"Fire", "Space", "R1"},
    {"LookUp", "UpArrow", ""},
    {"LookDown", "DownArrow", ""},
    {"LookLeft", "LeftArrow", ""},
    {"LookRight", "RightArrow", ""},
    {"Skill1", "Alpha1", "A"},
    {"Skill2", "Alpha2", "X"},
    {"Skill3", "Alpha3", "Y"},
    {"Skill4", "Alpha4", "B"},
    {"Skill5", "Alpha5", "L1"},
    {"Skill6", "Alpha6", "R2"},
    {"Skill7", "Alpha7", "L3"},
    {"Skill8", "Alpha8", "R3"},
    {"Skill9", "Alpha9", ""},   // a gamepad has the next ones beside L2
    {"Skill10", "Alpha0", ""},
    {"Skill11", "-", ""},
    {"Skill12", "=", ""},
    {"Zoom", "LeftShift", "L2"},
    {"Flak", "F", ""},
    {"Map", "M", "L2+Start"},
    {"Ranks", "Tab", "Back"},
    {"Chat", "Return", "L2+Back"},
    {"Setting", "O", "Start"},
    {"TopView", "", "L2+Up"},
    {"HelperView", "", "L2+Left"},
    {"BulletView", "", "L2+Right"},
};

std::string KeyOf(const std::string& control);   // which the rules choose, as they write it; none: ""
int KeyCode(const std::string& key);             // SDL's; none: 0
std::string KeyName(const std::string& key);     // what is printed on it: "1" for "Alpha1"

inline std::string PadButtonOf(const std::string& control) {   // none: ""
  const auto key = std::ranges::find(kBattleKeys, control, &BattleKey::control);
  return key == std::end(kBattleKeys) ? "" : key->button;
}
