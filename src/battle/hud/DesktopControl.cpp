// Compares the keys that are down with those of the last frame.
#include "battle/hud/DesktopControl.h"

#include <SDL_keycode.h>

#include "battle/control/joystick.h"
#include "battle/hud/WidgetJoystick.h"
#include "battle/ships/PlayerShipController.h"
#include "data/tables/queries.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "tables/StdWebSkillKeySetting.h"
#include "ui/framework/lookup.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/battle_keys.h"
#include "ui/gamepad/free_focus.h"
#include "ui/gamepad/gamepad.h"
#include "ui/gamepad/menu_keys.h"
#include "ui/gamepad/pad_mark.h"

// What keys call a control, and its nodes: the one in view is meant, for that hand or at the flak guns.
static constexpr std::pair<const char*, std::array<const char*, 6>> kControls[] = {
    {"Fire", {"CommonFire", "AntiAircraftGunFire"}},
    {"Zoom", {"CamZoom", "CamZoomL", "AntiAircraftZoom", "AntiAircraftZoomL", "WatchZoom", "PveWatch/WatchZoom"}},
    {"TopView", {"TopView", "WatchFromAbove", "PveWatch/WatchFromAbove"}},
    {"HelperView", {"HelperView"}},
    {"BulletView", {"BulletView", "WatchAircraft", "PveWatch/WatchAircraft"}}};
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

static int CodeOf(const BattleKey& key) {   // rules that know the control may choose another
  const auto row = FirstRow<StdWebSkillKeySetting>([&](auto& one) { return one.settingObjectName == key.control; });
  const int chosen = row ? CodeOf(row->defultKeyCode) : SDLK_UNKNOWN;
  return chosen == SDLK_UNKNOWN ? CodeOf(key.key) : chosen;
}

void DesktopControl::BindKeys() {
  mPad.Register();
  for (const BattleKey& key : kBattleKeys) {
    if (const int code = CodeOf(key); code != SDLK_UNKNOWN) mKeys.push_back({key.control, code});
    mPad.Bind(key.button, key.control);
  }
}

bool DesktopControl::IsHeld(const std::string& name) const {
  for (const Key& key : mKeys)
    if (key.control == name && gHeldKeys.contains(key.code)) return true;
  return mPad.IsHeld(name);
}
bool DesktopControl::IsHeld(const Control& control) const {
  return control.isWithL2 ? mPad.IsHeld(control.name, true) : IsHeld(control.name);
}

void DesktopControl::Steer(const SceneObject& screen) {
  static constexpr const char* controls[] = {"Handle", "Handle", "RotateLeft", "RotateRight"};
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool isAway = own && !own->IsCameraLookAtShip();   // at the helm the gamepad moves the lever
  const glm::vec2 pad = mPad.TakeWay();
  const float ahead = isAway ? pad.y : 0;
  const bool isPushed[] = {ahead > 0, ahead < 0, pad.x < 0, pad.x > 0};
  const auto steers = [&](int side) {
    if (!isPushed[side] && !IsHeld(kSteering[side])) return 0.f;
    const auto control = GetUIGameObject(screen, controls[side]);
    return float(!control || CanBeTouched(*control));
  };
  const auto way = [&](int more, int less) { return steers(more) - steers(less); };
  WidgetJoystick::Push({way(3, 2), way(0, 1)});
}

// Who has no hand at the mouse turns the view by keys, as a gamepad's stick does.
void DesktopControl::Look(bool isCovered) {
  constexpr float kPace = 0.5f;   // of the stick's
  const auto way = [this](const char* more, const char* less) { return float(IsHeld(more)) - float(IsHeld(less)); };
  glm::vec2 look{way("LookRight", "LookLeft"), way("LookUp", "LookDown")};
  if (isCovered) look = {0, 0};
  if (look != std::exchange(mLook, look)) Joystick::GetView = look * kPace;
}

static void Press(const SceneObject& control) {
  for (const Weak<Touchable>& hearer : control.GetAll<Touchable>())
    if (hearer) hearer->HearPress(true);
}
static void LetGo(const SceneObject& control) {   // out of view it isn't used any more
  const bool isInView = control.IsActiveInHierarchy();
  for (const Weak<Touchable>& hearer : control.GetAll<Touchable>()) {
    if (hearer) hearer->HearPress(false);
    if (hearer && isInView) hearer->HearClick();
  }
}
static void End(const Weak<SceneObject>& control) {   // it wasn't the player who let go
  if (!control) return;
  for (const Weak<Touchable>& hearer : control->GetAll<Touchable>())
    if (hearer) hearer->HearPress(false);
}

List<DesktopControl::Control> DesktopControl::Controls(const SceneObject& screen) const {
  List<Control> controls;
  for (const auto& [name, nodes] : kControls) {
    Weak<SceneObject> seen;
    for (const char* node : nodes) {
      const auto found = node && !seen ? GetUIGameObject(screen, node) : nullptr;
      if (found && found->IsActiveInHierarchy()) seen = found;
    }
    controls.push_back({name, seen});
  }
  for (int key = 0; key < DesktopControlBar::kAll; ++key)
    controls.push_back(
        {Format("Skill{0}", key % DesktopControlBar::kKeys + 1), mBar.Of(key), key >= DesktopControlBar::kKeys});
  return controls;
}

// Whoever plays with a gamepad sees which button does what.
static void Mark(const Weak<SceneObject>& control, const std::string& button) {
  const auto mark = control ? GetUIGameObject(*control, "PadMark") : nullptr;
  if (mark) ShowPadMark(*mark, TSingleton<InputManagerCompat>::GetInstance().IsUsed() && !gHasPage ? button : "");
}
void DesktopControl::MarkButtons(const SceneObject& screen, const List<Control>& controls) {
  for (const Control& control : controls) {
    const std::string button = PadButtonOf(control.name);
    Mark(control.node, control.isWithL2 && !button.empty() ? "L2+" + button : button);
  }
  for (const auto& [window, button] :
       {std::pair{"SettingButton", "Start"}, {"RankButton", "Back"}, {"ChatButton", "L2+Back"}, {"Chart", "L2+Start"}})
    Mark(GetUIGameObject(screen, window), IsBattleInView() ? button : "");
}

static void FollowHelm() {
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool hadHelm = std::exchange(gHasHelm, own && !own->IsDie());
  if (hadHelm && !gHasHelm) ForgetLitButton();   // from before: now Enter would press it
}

void DesktopControl::Update(const SceneObject& screen, bool isCovered) {
  if (mKeys.empty()) BindKeys();
  FollowHelm();
  if (InputField::Selected()) return Release();   // he writes
  Steer(screen);
  Look(isCovered);
  mBar.Share(screen);
  const List<Control> controls = Controls(screen);
  MarkButtons(screen, controls);
  if (isCovered)
    for (auto& [key, control] : mPressed) End(std::exchange(control, nullptr));
  for (const Control& control : controls) {
    const std::string key = control.name + (control.isWithL2 ? "+" : "");
    const bool isDown = IsHeld(control);
    if (isDown == mPressed.contains(key)) continue;
    if (isDown) {
      const bool works =
          !isCovered && control.node && control.node->IsActiveInHierarchy() && CanBeTouched(*control.node);
      if (mPressed[key] = works ? control.node : nullptr; works) Press(*control.node);
    } else if (const auto pressed = mPressed.extract(key).mapped()) {
      LetGo(*pressed);
    }
  }
  for (const char* name : kWindows)
    if (!IsHeld(name))
      mTurned.erase(name);
    else if (mTurned.insert(name).second)
      mTurnWindow(name);
  mPad.EndFrame();
}

void DesktopControl::Release() {
  WidgetJoystick::Push({0, 0});
  mLook = {0, 0};
  mPad.Release();
  for (const auto& [key, control] : std::exchange(mPressed, {})) End(control);
  mTurned.clear();
}
void DesktopControl::ReleasePad() {
  mPad.Release();
  std::erase_if(mPressed, [this](auto& pressed) {
    if (IsHeld(pressed.first)) return false;   // by a key
    End(pressed.second);
    return true;
  });
}
