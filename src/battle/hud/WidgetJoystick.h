// The stick: a knob that a finger pulls inside its base, or that keys move. What it says stands in control/joystick.h,
// where the ship reads it.
#pragma once
#include "battle/control/joystick.h"
#include "engine/scene/scene_object.h"

class Sprite;
struct TouchPoint;

class WidgetJoystick : public Component {
 public:
  static Weak<WidgetJoystick> Instance();   // none: no battle's screen is there
  static void EnableJoystick(bool enable, bool reset);

  static void Push(glm::vec2 way);   // by keys, -1 to 1, also while the stick isn't shown; 0: they let go

  Weak<Sprite> Base;   // round its middle fingers take the knob
  void ResetJoystick();

  void Start() override;
  void Update() override;
  void OnDisable() override;
  void Relink(const Relinker& relink) override { relink(Base); }

 private:
  void NoteFingers(const List<TouchPoint>& fingers);
  void Follow(const TouchPoint& finger);
  void ShowKnob();
  glm::vec2 GetGuiCenter() const;
  glm::vec2 mHome{0};
  bool mIsHeld = false;       // by a finger on the knob
  List<int> mSeen, mOnBase;   // fingers that are down; those of them that came down on the base
};
