// Follows the finger that took the knob until it is lifted.
#include "battle/hud/WidgetJoystick.h"

#include "engine/assets/templates.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/picture.h"

// Turns a finger on the stick, or a push by keys, into the values of Joystick, and draws the knob
// from them. Update first notes which fingers came down on the base, then goes on with the one
// that holds the stick, or lets go and looks for another. mIsHeld tells this stick's own hold from
// one made by Push, which also works while there is no stick.
constexpr float kReach = 96;   // units for a full push
constexpr float kDeadCentre = 0.125f, kFullFrom = 0.75f;
constexpr float kHeldAlpha = 0.8f;

static Weak<WidgetJoystick> gJoystick;
const ComponentWord kWord{"WidgetJoystick", [](SceneObject& object, const TemplateSettings& settings) {
                            WidgetJoystick& stick = object.Add<WidgetJoystick>();
                            // Without a base Update stops at once, so no finger can take the knob.
                            if (const auto base = settings.Node("base")) stick.Base = base->Get<Sprite>();
                          }};

Weak<WidgetJoystick> WidgetJoystick::Instance() { return gJoystick; }
void WidgetJoystick::EnableJoystick(bool enable, bool reset) {
  if (!gJoystick) return;
  gJoystick->Object().SetActive(enable);
  if (reset) gJoystick->ResetJoystick();
}

void WidgetJoystick::Start() {
  gJoystick = this;
  mHome = Object().position;
}
void WidgetJoystick::OnDisable() { ResetJoystick(); }

glm::vec2 WidgetJoystick::GetGuiCenter() const { return PlaceOnScreen(Base->Object()); }

void WidgetJoystick::ResetJoystick() {
  // Gives up a finger's hold only; a push by keys goes on.
  if (std::exchange(mIsHeld, false)) {
    Joystick::GetTouchID = -1;
    Joystick::GetPosition = {};
  }
  ShowKnob();
}

void WidgetJoystick::Push(glm::vec2 way) {
  const bool isOurs = Joystick::IsByKeys();
  // Keys that don't hold the stick can't let it go, so a zero push doesn't end a finger's hold.
  if (way == glm::vec2(0) && !isOurs) return;
  if (Joystick::IsHeld() && !isOurs) return;   // a finger is stronger
  const bool isHeld = way != glm::vec2(0);
  Joystick::GetTouchID = isHeld ? Joystick::kKeys : -1;
  // Keys give a full push whatever the length: (1, 1) becomes about (0.71, 0.71). Zero has no
  // direction and must not be normalised.
  Joystick::GetPosition = isHeld ? glm::normalize(way) : way;
  if (gJoystick) gJoystick->ShowKnob();
}

// A push of three quarters counts as a full one.
void WidgetJoystick::Follow(const TouchPoint& finger) {
  const glm::vec2 push = (finger.point - GetGuiCenter()) / kReach;
  const float length = glm::length(push);
  // The dead centre counts until the stick is taken: a finger within 12 units doesn't take it, but
  // one that holds it may come back to the middle.
  if (!Joystick::IsHeld() && length <= kDeadCentre) return;
  mIsHeld = true;
  Joystick::GetTouchID = finger.id;
  // At 60 units the push is 0.625 and stays so; at 84 it is 0.875 and becomes 1.
  Joystick::GetPosition = length > kFullFrom ? push / length : push;
}

// One that turns the view may pass over the stick.
void WidgetJoystick::NoteFingers(const List<TouchPoint>& fingers) {
  List<int> down, onBase;
  for (const TouchPoint& finger : fingers) {
    const bool isNew = !mSeen.Contains(finger.id);
    // A finger is judged once, where it came down; sliding on or off the base later changes
    // nothing. Lifted ones drop out of both lists, so their ids start anew.
    if (isNew ? ObjectAt(finger.point) == Weak<SceneObject>(&Base->Object()) : mOnBase.Contains(finger.id))
      onBase.push_back(finger.id);
    down.push_back(finger.id);
  }
  mSeen = down;
  mOnBase = onBase;
}

void WidgetJoystick::Update() {
  if (!Base) return;
  const List<TouchPoint> fingers = FingersDown();
  NoteFingers(fingers);
  // Keys hold the stick. The fingers were noted before this, so one that comes down meanwhile is
  // still judged by its first place.
  if (Joystick::IsHeld() && !mIsHeld) return;
  const auto held =
      std::find_if(fingers.begin(), fingers.end(), [](auto& finger) { return finger.id == Joystick::GetTouchID; });
  if (held != fingers.end()) {
    Follow(*held);
  } else {
    // Letting go first allows another finger on the base to take over in the same update.
    ResetJoystick();
    for (const TouchPoint& finger : fingers)
      if (!Joystick::IsHeld() && mOnBase.Contains(finger.id)) Follow(finger);
  }
  ShowKnob();
}

void WidgetJoystick::ShowKnob() {
  const float reach = Base ? Base->width * 0.34f : kReach;   // the knob stays on its base
  Object().position = glm::vec3(mHome + Joystick::GetPosition * reach, Object().position.z);
  if (const auto knob = Object().Get<Widget>()) knob->SetAlpha(Joystick::IsHeld() ? kHeldAlpha : 1);
}
