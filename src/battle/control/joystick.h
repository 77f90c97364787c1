// The stick under the player's thumb. The battle's screen writes it from touches and keys; the ship reads it.
#pragma once
#include <glm/glm.hpp>

struct Joystick {
  static inline int GetTouchID = -1;        // the finger that holds it; -1: nobody
  static inline glm::vec2 GetPosition{0};   // -1 to 1; y is ahead
  static inline glm::vec2 GetView{0};       // -1 to 1: a gamepad's other stick, which turns the view
  static constexpr int kKeys = 1 << 20;     // hold it like a finger
  static bool IsHeld() { return GetTouchID != -1; }
  static bool IsByKeys() { return GetTouchID == kKeys; }   // then ahead is where her bow points; else where he looks
};
