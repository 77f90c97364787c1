// Finds the objects and components of a screen by their names.
#include "ui/framework/lookup.h"

// Finds objects by name or path, and components through them. Each step of a path takes the first
// match and doesn't go back: "Row/Label" fails if the first Row has no Label, even when a later
// Row has one.
Weak<SceneObject> GetChildUIGameObject(const SceneObject& root, std::string_view name) {
  for (std::size_t i = 0; i < root.ChildCount(); ++i)
    if (root.Child(i)->name == name) return root.Child(i);
  return nullptr;
}

static Weak<SceneObject> FindBelow(const SceneObject& root, std::string_view name) {
  if (Weak<SceneObject> child = GetChildUIGameObject(root, name)) return child;
  // Only a root without children can match its own name.
  if (root.ChildCount() == 0 && root.name == name) return const_cast<SceneObject*>(&root);
  Weak<SceneObject> found;
  root.Walk([&](const SceneObject& object) {
    if (!found && &object != &root && object.name == name) found = const_cast<SceneObject*>(&object);
    return !found;
  });
  return found;
}

Weak<SceneObject> GetUIGameObject(const SceneObject& root, std::string_view path) {
  const std::size_t slash = path.find('/');
  if (slash == path.npos) return FindBelow(root, path);
  const Weak<SceneObject> step = FindBelow(root, path.substr(0, slash));
  return step ? GetUIGameObject(*step, path.substr(slash + 1)) : nullptr;
}

Component* FindUIComponet(const SceneObject& root, std::string_view path, const ComponentKind& kind) {
  if (const std::size_t slash = path.find('/'); slash != path.npos) {
    const Weak<SceneObject> step = FindBelow(root, path.substr(0, slash));
    return step ? FindUIComponet(*step, path.substr(slash + 1), kind) : nullptr;
  }
  const Weak<SceneObject> named = FindBelow(root, path);
  Component* found = named ? kind.get(*named) : nullptr;
  // Names can repeat: if the first "Icon" lacks the component and a later one has it, the later
  // one's is returned. When no object has the name, there is nothing to walk for.
  if (named && !found)
    root.Walk([&](const SceneObject& object) {
      if (!found && object.name == path) found = kind.get(object);
      return !found;
    });
  return found;
}
