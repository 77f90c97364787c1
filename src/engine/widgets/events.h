// Touches and keys, as the objects under them hear of them.
#pragma once
#include "engine/scene/scene_object.h"

// What a finger or the mouse can hit. An object without one lets everything through.
class BoxCollider : public Component {
 public:
  glm::vec3 center{0}, size{0};                         // 0: as large as the object's widget
  bool isTrigger = false;
};

// Every method has a Listener form: `listener.onClick += {this, &Shop::OnBuy}`.
class EventListener : public Component {
 public:
  static EventListener& Get(SceneObject& object);       // added when missing

  Notification<SceneObject&> onClick, onDoubleClick, onDragStart, onDragEnd, onSubmit;
  Notification<SceneObject&, bool> onPress, onHover, onSelect;
  Notification<SceneObject&, glm::vec2> onDrag;         // by how much, in units of the interface
  Notification<SceneObject&, float> onScroll;
  Notification<SceneObject&, int> onKey;

  // A click within 0.5 s of the last accepted one is dropped; then the guide's hooks run and may swallow it.
  void Click();
  void OnEnable() override;
  void OnDisable() override;

  static inline Notification<EventListener&> onGuidClickCallback, onGuidEnableCallback, onGuidDisableCallback;
  static inline bool (*onGuidArenaClickCallback)(EventListener&) = nullptr;     // true swallows the click
  static inline bool (*onOnDepotMainClickCallback)(EventListener&) = nullptr;

 private:
  double mClickTime = -1;
};
