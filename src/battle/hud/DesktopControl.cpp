// Compares the keys that are down with those of the last frame.
#include "battle/hud/DesktopControl.h"

#include "battle/control/joystick.h"
#include "battle/hud/WidgetJoystick.h"
#include "battle/ships/PlayerShipController.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "ui/framework/lookup.h"
#include "ui/gamepad/battle_keys.h"
#include "ui/gamepad/light.h"
#include "ui/gamepad/menu_keys.h"
#include "ui/gamepad/pad_mark.h"

// What keys call a control, and its nodes: the one in view is meant, for that hand or at the flak guns.
static constexpr std::pair<const char*, std::array<const char*, 6>> kControls[] = {
    {"Fire", {"CommonFire", "AntiAircraftGunFire"}},
    {"Zoom", {"CamZoom", "CamZoomL", "AntiAircraftZoom", "AntiAircraftZoomL", "WatchZoom", "PveWatch/WatchZoom"}},
    {"TopView", {"TopView", "WatchFromAbove", "PveWatch/WatchFromAbove"}},
    {"HelperView", {"HelperView"}},
    {"BulletView", {"BulletView", "WatchAircraft", "PveWatch/WatchAircraft"}}};
// Each name is both the control that a key is bound to and the word handed to mTurnWindow. A new
// one also needs its button in BattleUILogic::HasButtonOf.
static constexpr const char* kWindows[] = {"Map", "Ranks", "Chat", "Flak", "Setting"};
// Steer uses the positions: 0 ahead, 1 astern, 2 port, 3 starboard. Its own two arrays follow the
// same order.
static constexpr const char* kSteering[] = {"Forward", "Astern", "Port", "Starboard"};

void DesktopControl::BindKeys() {
  mPad.Register();
  for (const BattleKey& key : kBattleKeys) {
    // A code of 0 means that no key is set for the control; the gamepad's button is bound all the
    // same.
    if (const int code = KeyCode(KeyOf(key.control))) mKeys.push_back({key.control, code});
    mPad.Bind(key.button, key.control);
  }
}

bool DesktopControl::IsKeyHeld(const std::string& name) const {
  return std::ranges::any_of(mKeys, [&](auto& key) { return key.control == name && gHeldKeys.contains(key.code); });
}
bool DesktopControl::IsHeld(const std::string& name) const { return IsKeyHeld(name) || mPad.IsHeld(name); }
// The key and the button may have different names here, since the later skills reuse the buttons
// of the first with L2.
bool DesktopControl::IsHeld(const Control& control) const {
  return IsKeyHeld(control.key) || mPad.IsHeld(control.button, control.isWithL2);
}

void DesktopControl::Steer(const SceneObject& screen) {
  static constexpr const char* controls[] = {"Handle", "Handle", "RotateLeft", "RotateRight"};
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool isAway = own && !own->IsCameraLookAtShip();   // at the helm the gamepad moves the lever
  const glm::vec2 pad = mPad.TakeWay();
  // Only the pad's way ahead and astern is left out at the helm; its x steers in both cases.
  const float ahead = isAway ? pad.y : 0;
  const bool isPushed[] = {ahead > 0, ahead < 0, pad.x < 0, pad.x > 0};
  // Gives 1 or 0. A side that is pushed counts unless its control is there and can't be touched.
  // Opposite sides cancel: port with starboard gives 0, and starboard with ahead gives {1, 1}.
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
  // Zero and not an early return, so that a turn begun before the window came is stopped below.
  if (isCovered) look = {0, 0};
  if (look != glm::vec2(0)) gLookedAt = gClock.seconds;
  // Written only on a change, so that resting keys don't overwrite in each frame what another
  // device has set. Holding LookRight writes {0.5, 0} once, and letting go writes {0, 0} once.
  if (look != std::exchange(mLook, look)) Joystick::GetView = look * kPace;
}

static bool Works(const SceneObject& control) { return control.IsActiveInHierarchy() && CanBeTouched(control); }
static void Press(const SceneObject& control) {
  ++gTouches;
  // The references are weak and each is tested, as one hearer's answer may remove another.
  for (const Weak<Touchable>& hearer : control.GetAll<Touchable>())
    if (hearer) hearer->HearPress(true);
}
static void LetGo(const SceneObject& control) {   // it may have been hidden or turned off meanwhile
  // Asked before the hearers run. If the release itself hides the button, the click still counts.
  const bool works = Works(control);
  for (const Weak<Touchable>& hearer : control.GetAll<Touchable>()) {
    if (hearer) hearer->HearPress(false);
    // Tested again, because hearing the release may have ended this hearer.
    if (hearer && works) hearer->HearClick();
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
      // The lists are shorter than six and filled up with null, hence the test of node. The first
      // one in view wins, so their order is a ranking.
      const auto found = node && !seen ? GetUIGameObject(screen, node) : nullptr;
      if (found && found->IsActiveInHierarchy()) seen = found;
    }
    // Listed even with no node in view, so that Update still notices when its key is let go.
    controls.push_back({name, name, seen});
  }
  // Past kKeys the buttons start again with L2. If kKeys were 4, key 5 would be "Skill6" on the
  // keyboard and L2 with "Skill2" on the pad.
  for (int key = 0; key < DesktopControlBar::kAll; ++key)
    controls.push_back({Format("Skill{0}", key + 1), Format("Skill{0}", key % DesktopControlBar::kKeys + 1),
                        mBar.Of(key), key >= DesktopControlBar::kKeys});
  return controls;
}

// Whoever plays by keys or with a gamepad sees which one does what.
static void Mark(const Weak<SceneObject>& node, const std::string& key, const std::string& pad, bool isWithL2 = false) {
  const auto mark = node ? GetUIGameObject(*node, "PadMark") : nullptr;
  if (!mark) return;
  // Stays empty for another hand or while a page is open, so the pad's mark is then shown with no
  // button.
  const std::string button = gHand == Hand::Pad && !gHasPage ? PadButtonOf(pad) : "";
  if (gHand == Hand::Keys && !gHasPage)
    ShowKeyMark(*mark, KeyName(KeyOf(key)));
  else
    ShowPadMark(*mark, isWithL2 && !button.empty() ? "L2+" + button : button);
}
void DesktopControl::MarkButtons(const SceneObject& screen, const List<Control>& controls) {
  for (const Control& control : controls) Mark(control.node, control.key, control.button, control.isWithL2);
  for (const auto& [button, window] :
       {std::pair{"SettingButton", "Setting"}, {"RankButton", "Ranks"}, {"ChatButton", "Chat"}, {"Chart", "Map"}}) {
    const std::string name = IsBattleInView() ? window : "";
    Mark(GetUIGameObject(screen, button), name, name);
  }
  if (gHand == Hand::Keys) Mark(GetUIGameObject(screen, "OpenAntiAircraftGun"), "Flak", "Flak");
}

// One frame: steer and look, gather the controls, then compare what is held with mPressed, which
// has an entry for each control that was down in the last frame.
void DesktopControl::Update(const SceneObject& screen, bool isCovered) {
  if (mKeys.empty()) BindKeys();
  const auto own = PlayerShipController::GetMainPlayerController();
  gHasHelm = own && !own->IsDie();
  // Before anything is read, or the letters of a chat line would steer and fire.
  if (InputField::Selected()) return Release();   // he writes
  Steer(screen);
  Look(isCovered);
  // Must precede Controls, which reads from the bar which skill each key has.
  mBar.Share(screen);
  const List<Control> controls = Controls(screen);
  MarkButtons(screen, controls);
  if (isCovered)
    for (auto& [key, control] : mPressed) End(std::exchange(control, nullptr));
  for (const Control& control : controls) {
    const std::string& key = control.key;
    const bool isDown = IsHeld(control);
    if (isDown == mPressed.contains(key)) continue;
    if (isDown) {
      const bool works = !isCovered && control.node && Works(*control.node);
      // A press that finds nothing to work on is noted with null too, so it doesn't take hold
      // later if the control comes into view under the held key.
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
  // After the last question to the pad in this frame.
  mPad.EndFrame();
}

void DesktopControl::Release() {
  WidgetJoystick::Push({0, 0});
  mLook = {0, 0};
  mPad.Release();
  // The map is emptied before the hearers are told, so nothing they cause meets old entries. With
  // the entries gone, a key still down counts as a new press at the next Update.
  for (const auto& [key, control] : std::exchange(mPressed, {})) End(control);
  mTurned.clear();
}
void DesktopControl::ReleasePad() {
  // First, so that IsHeld below can find only what a key still holds.
  mPad.Release();
  std::erase_if(mPressed, [this](auto& pressed) {
    if (IsHeld(pressed.first)) return false;   // by a key
    End(pressed.second);
    return true;
  });
}
