// Finds the objects and components of a screen by their names.
#pragma once
#include "engine/scene/scene_object.h"

// The first direct child of that name, else the first below, depth first; inactive ones too. "Row/Label" goes step by
// step. None when there is no such object.
Weak<SceneObject> GetUIGameObject(const SceneObject& root, std::string_view path);
Weak<SceneObject> GetChildUIGameObject(const SceneObject& root, std::string_view name);

using ComponentGetter = Component* (*)(const SceneObject& object);
template <class T>
Component* ComponentOf(const SceneObject& object) {
  return object.Get<T>().Get();
}
Component* FindUIComponet(const SceneObject& root, std::string_view path, ComponentGetter get);

// That component of the object so named; if it has none, of the first object of that name which has one.
template <class T>
Weak<T> GetUIComponet(const SceneObject& root, std::string_view path) {
  return static_cast<T*>(FindUIComponet(root, path, ComponentOf<T>));
}
