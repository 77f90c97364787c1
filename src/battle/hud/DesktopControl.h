// Keyboard: each key does what a finger does to one of the screen's controls. The rules name the keys.
#pragma once
#include <set>

#include "engine/scene/scene_object.h"

class DesktopControl {
 public:
  void Update(const SceneObject& screen);    // in each frame
  void Release(const SceneObject& screen);   // all keys are up

 private:
  struct Key {
    std::string control;   // a node of the battle's screen; or a way of the stick
    int code;
  };
  void ReadRules();
  void Steer(const SceneObject& screen) const;
  bool IsHeld(const char* name) const;
  List<Key> mKeys;
  std::set<std::string> mPressed;   // controls that a key holds down
};
