// An empty interface with a camera, and a clock that tests move by hand.
#pragma once
#include <gtest/gtest.h>

#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/canvas.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/tween.h"

// Gives each test an empty scene with one camera and a clock at zero, and helpers that add
// widgets, move pointers and let frames pass. Scene, clock and fault handler are global, so the
// constructor resets them and the destructor clears up. Any fault reported during a test makes it
// fail at its end.
struct InterfaceTest : testing::Test {
  SceneObject& camera;
  static inline std::string faults;

  // The camera is a reference and must be bound here, so the comma resets the scene first; a later
  // reset would destroy the camera.
  InterfaceTest() : camera((ResetScene(), Scene().NewObject("Camera"))) {
    gClock = {};
    SetScreenSize(1280, 720);
    camera.layer = 5;
    camera.Add<UICamera>();
    faults.clear();
    gOnFault = [](const std::string& fault) { faults += fault + "\n"; };
  }
  ~InterfaceTest() override {
    ForgetTouches();
    ResetScene();
    // Checked after the scene is torn down, so faults from that count too.
    EXPECT_EQ(faults, "");
    gOnFault = nullptr;
  }

  template <class T = Sprite>
  static T& Put(SceneObject& parent, const std::string& name, glm::vec2 at = {0, 0}, glm::vec2 size = {100, 40}) {
    SceneObject& object = parent.NewChild(name);
    object.position = {at, 0};
    T& widget = object.Add<T>();
    widget.width = size.x, widget.height = size.y;
    if constexpr (std::derived_from<T, Sprite>) widget.spriteName = name;
    return widget;
  }
  static Sprite& PutButton(SceneObject& parent, const std::string& name, glm::vec2 at = {0, 0}) {
    Sprite& face = Put(parent, name, at);
    face.Object().Add<Button>();
    face.Object().Add<BoxCollider>();
    return face;
  }
  static Panel& PutPanel(SceneObject& parent, const std::string& name, int depth) {
    Panel& panel = parent.NewChild(name).Add<Panel>();
    panel.depth = depth;
    return panel;
  }

  static void Frames(int count, float seconds = 1 / 30.f) {
    // The clock moves first, so the frame already sees the new time.
    for (int i = 0; i < count; ++i) gClock.Advance(seconds), Scene().Frame();
  }
  static void Tap(glm::vec2 point) { PointerDown(0, point), PointerUp(0, point); }
};

struct Ear : Tracked {                                  // writes down what it hears
  std::string heard;
  void Hear(SceneObject& object) { heard += object.name + " "; }
  void HearPlainly() { heard += "! "; }
  // Empties the record, so each call tells only what came since the last.
  std::string Said() { return std::exchange(heard, {}); }
};
