// Gamepad: its buttons press controls, as keys do. The left stick is lever and rudder,
// the right one turns the view. Beside L2, which by itself acts when it is let go, each presses another one.
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"

class PadControl : public Tracked {
 public:
  void Register();                                                    // from now on they tell this one
  void Bind(const std::string& button, const std::string& control);   // "A", "R1", "L3"; of kBattleKeys
  bool IsHeld(const std::string& control, bool isWithL2 = false) const;
  glm::vec2 TakeWay() { return std::exchange(mWay, glm::vec2(0)); }   // of the left stick: x to starboard, y ahead
  int TakeGears() { return std::exchange(mGears, 0); }                // that the lever is to move ahead
  static void SpendL2();                                              // let go, it does nothing itself
  void EndFrame();                                                    // taps last for one
  void Release();

 private:
  struct Button : Tracked {
    std::string name, control;
    bool isDown = false, isTapped = false, isWithL2 = false;   // the last: since it went down
    void OnPress(bool pressed);
    void OnClick() {}
    void OnTap();
  };
  void OnLever(bool pressed, int direction) { mGears += pressed ? direction : 0; }
  void OnPort() { mWay.x = -1; }
  void OnStarboard() { mWay.x = 1; }
  void OnAhead() { mWay.y = 1; }
  void OnAstern() { mWay.y = -1; }
  void OnView(float x, float y);

  List<Ref<Button>> mButtons;
  glm::vec2 mWay{0}, mLook{0};
  int mGears = 0;
};
