// Keyboard and gamepad: each key does what a finger does to one of the screen's controls. The rules name the keys.
#pragma once
#include <functional>
#include <set>

#include "battle/hud/PadControl.h"
#include "engine/scene/scene_object.h"

class DesktopControl {
 public:
  // Map, Ranks, Chat, Flak: what their keys open they close, too. Called as a key goes down.
  explicit DesktopControl(std::function<void(const std::string& name)> turnWindow)
      : mTurnWindow(std::move(turnWindow)) {}
  void Update(const SceneObject& screen);    // in each frame
  int TakeGears() { return mPad.TakeGears(); }   // by the gamepad: that the lever is to move ahead
  void Release(const SceneObject& screen);   // all keys are up

 private:
  struct Key {
    std::string control;   // a node of the battle's screen; or a way of the stick
    int code;
  };
  void ReadRules();
  void Steer(const SceneObject& screen);
  bool IsHeld(const char* name) const;
  List<Key> mKeys;
  PadControl mPad;
  std::set<std::string> mPressed;   // controls that a key holds down
  const std::function<void(const std::string& name)> mTurnWindow;
};
