// Touches and keys, as the objects under them hear of them.
#pragma once
#include "engine/scene/scene_object.h"

// What a finger or the mouse can hit. An object without one lets everything through.
class BoxCollider : public Component {
 public:
  glm::vec3 center{0}, size{0};   // size 0: that of the object's widget
  float enlarged = 1;             // for fingers: multiplies the size
  bool isTrigger = false;

  glm::vec4 LocalBounds() const;   // left, bottom, right, top round the object's place
};

// A component that hears of touches and keys on its own object. Nothing is passed on to the objects above.
class Touchable : public Component {
 public:
  virtual void HearPress(bool) {}
  virtual void HearHover(bool) {}
  virtual void HearClick() {}
  virtual void HearDoubleClick() {}
  virtual void HearDragStart() {}
  virtual void HearDrag(glm::vec2) {}   // by how much, in units of the interface
  virtual void HearDragEnd() {}
  virtual void HearDrop(SceneObject&) {}   // another object was dragged here and let go
  virtual void HearSelect(bool) {}
  virtual void HearScroll(float) {}
  virtual void HearKey(int) {}
  virtual void HearText(std::string_view) {}
  virtual bool KeepsDrag(glm::vec2) const { return false; }   // true: a list round the object doesn't scroll
};

// Every method has a Listener form: `listener.onClick += {this, &Shop::OnBuy}`.
class EventListener : public Touchable {
 public:
  static EventListener& Get(SceneObject& object);   // added when missing

  Notification<SceneObject&> onClick, onDoubleClick, onDragEnd, onSubmit;
  Notification<SceneObject&, bool> onPress, onHover, onSelect;
  Notification<SceneObject&, glm::vec2> onDrag;      // by how much, in units of the interface
  Notification<SceneObject&, SceneObject&> onDrop;   // what was let go here
  Notification<SceneObject&, float> onScroll;
  Notification<SceneObject&, int> onKey;

  // A click within 0.5 s of the last accepted one is dropped; then the guide's hooks run and may swallow it.
  void Click();
  bool IsReady() const;   // the 0.5 s are over

  static inline Notification<EventListener&> onGuidClickCallback;
  static inline bool (*onGuidArenaClickCallback)(EventListener&) = nullptr;   // true swallows the click
  static inline bool (*onOnDepotMainClickCallback)(EventListener&) = nullptr;

  void HearPress(bool pressed) override { onPress(Object(), pressed); }
  void HearHover(bool over) override { onHover(Object(), over); }
  void HearClick() override { Click(); }
  void HearDoubleClick() override { onDoubleClick(Object()); }
  void HearDrag(glm::vec2 by) override { onDrag(Object(), by); }
  void HearDragEnd() override { onDragEnd(Object()); }
  void HearDrop(SceneObject& dropped) override { onDrop(Object(), dropped); }
  void HearSelect(bool selected) override { onSelect(Object(), selected); }
  void HearScroll(float delta) override { onScroll(Object(), delta); }
  void HearKey(int key) override;

 private:
  double mClickTime = -1;
};
