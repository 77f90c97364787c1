// Keyboard and gamepad: each key does what a finger does to one of the screen's controls.
#pragma once
#include <functional>
#include <map>
#include <set>

#include "battle/hud/DesktopControlBar.h"
#include "battle/hud/PadControl.h"

class DesktopControl {
 public:
  // Map, Ranks, Chat, Flak, Setting: what their keys open they close, too. Called as a key goes down.
  explicit DesktopControl(std::function<void(const std::string& name)> turnWindow)
      : mTurnWindow(std::move(turnWindow)) {}
  void Update(const SceneObject& screen, bool isCovered);   // in each frame; below a window he only steers
  int TakeGears() { return mPad.TakeGears(); }              // by the gamepad: that the lever is to move ahead
  void Release();                                           // all keys are up, though he hasn't let go
  void ReleasePad();                                        // somebody else has it

 private:
  struct Key {
    std::string control;   // a node of the battle's screen; or a way of the stick
    int code;
  };
  struct Control {
    std::string key, button;   // those of kBattleKeys that call it
    Weak<SceneObject> node;    // none: it isn't there now
    bool isWithL2 = false;     // the button
  };
  void BindKeys();
  void Steer(const SceneObject& screen);
  void Look(bool isCovered);
  bool IsKeyHeld(const std::string& name) const;
  bool IsHeld(const std::string& name) const;
  bool IsHeld(const Control& control) const;
  List<Control> Controls(const SceneObject& screen) const;
  void MarkButtons(const SceneObject& screen, const List<Control>& controls);
  List<Key> mKeys;
  PadControl mPad;
  DesktopControlBar mBar;
  std::map<std::string, Weak<SceneObject>> mPressed;   // controls that a key holds down; none: it did nothing
  glm::vec2 mLook{0};                                  // to where keys turn the view
  std::set<std::string> mTurned;                       // windows whose key is down
  const std::function<void(const std::string& name)> mTurnWindow;
};
