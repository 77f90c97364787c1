// Finds the objects and components of a screen by their names.
#pragma once
#include <typeinfo>

#include "engine/scene/scene_object.h"

// The first direct child of that name, else the first below, depth first; inactive ones too. "Row/Label" goes step by
// step. None when there is no such object.
Weak<SceneObject> GetUIGameObject(const SceneObject& root, std::string_view path);
Weak<SceneObject> GetChildUIGameObject(const SceneObject& root, std::string_view name);

// What kind of component is looked for.
struct ComponentKind {
  Component* (*get)(const SceneObject& object);
  const std::type_info& type;
};
template <class T>
Component* ComponentOf(const SceneObject& object) {
  return object.Get<T>().Get();
}
template <class T>
inline constexpr ComponentKind kKindOf{ComponentOf<T>, typeid(T)};
Component* FindUIComponet(const SceneObject& root, std::string_view path, const ComponentKind& kind);

// That component of the object so named; if it has none, of the first object of that name which has one.
template <class T>
Weak<T> GetUIComponet(const SceneObject& root, std::string_view path) {
  return static_cast<T*>(FindUIComponet(root, path, kKindOf<T>));
}
