// Reads StdWebSkillKeySetting once, then compares the keys that are down with those of the last frame.
#include "battle/hud/DesktopControl.h"

#include <SDL_keycode.h>

#include "battle/hud/WidgetJoystick.h"
#include "battle/ships/PlayerShipController.h"
#include "data/tables/queries.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "tables/StdWebSkillKeySetting.h"
#include "ui/framework/lookup.h"

// What the rules call a control, and its node.
static constexpr std::pair<const char*, const char*> kControls[] = {
    {"Fire", "CommonFire"},   {"Skill1", "SkillFire1"}, {"Skill2", "SkillFire2"}, {"Skill3", "SkillFire3"},
    {"Skill4", "SkillFire4"}, {"Skill5", "SkillFire5"}, {"Skill6", "SkillFire6"}, {"Skill7", "SkillFire7"},
    {"Skill8", "SkillFire8"}, {"Zoom", "CamZoom"}};
static constexpr const char* kWindows[] = {"Map", "Ranks", "Chat", "Flak"};
static constexpr const char* kSteering[] = {"Forward", "Astern", "Port", "Starboard"};

static int CodeOf(const std::string& name) {   // as the rules write keys
  static const Dict<std::string, int> named{
      {"Space", SDLK_SPACE},    {"LeftShift", SDLK_LSHIFT},  {"Tab", SDLK_TAB},
      {"Return", SDLK_RETURN},  {"LeftControl", SDLK_LCTRL}, {"UpArrow", SDLK_UP},
      {"DownArrow", SDLK_DOWN}, {"LeftArrow", SDLK_LEFT},    {"RightArrow", SDLK_RIGHT}};
  if (const int* code = named.TryGet(name)) return *code;
  if (name.size() == 6 && name.starts_with("Alpha")) return name[5];
  return name.size() == 1 ? std::tolower(name[0]) : SDLK_UNKNOWN;
}

void DesktopControl::ReadRules() {
  mPad.Register();
  for (const auto& row : EveryRow<StdWebSkillKeySetting>()) {
    if (const int code = CodeOf(row->defultKeyCode); code != SDLK_UNKNOWN)
      mKeys.push_back({row->settingObjectName, code});
    mPad.Bind(row->gamepad, row->settingObjectName);
  }
}

bool DesktopControl::IsHeld(const char* name) const {
  for (const Key& key : mKeys)
    if (key.control == name && gHeldKeys.contains(key.code)) return true;
  return mPad.IsHeld(name);
}

void DesktopControl::Steer(const SceneObject& screen) {
  static constexpr const char* controls[] = {"Handle", "Handle", "RotateLeft", "RotateRight"};
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool isAway = own && !own->IsCameraLookAtShip();   // at the helm the gamepad moves the lever
  const glm::vec2 pad = mPad.TakeWay();
  const float ahead = isAway ? pad.y : 0;
  const bool isPushed[] = {ahead > 0, ahead < 0, pad.x<0, pad.x> 0};
  const auto steers = [&](int side) {
    if (!isPushed[side] && !IsHeld(kSteering[side])) return 0.f;
    const auto control = GetUIGameObject(screen, controls[side]);
    return float(!control || CanBeTouched(*control));
  };
  const auto way = [&](int more, int less) { return steers(more) - steers(less); };
  WidgetJoystick::Push({way(3, 2), way(0, 1)});
}

static void Press(const SceneObject& screen, const char* node, bool isDown) {
  const Weak<SceneObject> control = GetUIGameObject(screen, node);
  if (!control || !control->IsActiveInHierarchy() || (isDown && !CanBeTouched(*control))) return;
  for (const Weak<Touchable>& hearer : control->GetAll<Touchable>()) {
    if (hearer) hearer->HearPress(isDown);
    if (hearer && !isDown) hearer->HearClick();
  }
}

void DesktopControl::Update(const SceneObject& screen) {
  if (mKeys.empty()) ReadRules();
  if (InputField::Selected()) return Release(screen);   // he writes
  Steer(screen);
  for (const auto& [name, node] : kControls) {
    const bool isDown = IsHeld(name), wasDown = mPressed.contains(name);
    if (isDown == wasDown) continue;
    isDown ? void(mPressed.insert(name)) : void(mPressed.erase(name));
    Press(screen, node, isDown);
  }
  for (const char* name : kWindows)
    if (!IsHeld(name))
      mPressed.erase(name);
    else if (mPressed.insert(name).second)
      mTurnWindow(name);
  mPad.EndFrame();
}

void DesktopControl::Release(const SceneObject& screen) {
  WidgetJoystick::Push({0, 0});
  mPad.Release();
  for (const auto& [name, node] : kControls)
    if (mPressed.contains(name)) Press(screen, node, false);
  mPressed.clear();
}
