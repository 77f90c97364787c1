// The tree of named objects that everything visible stands in. An object has a place, children and components; what it
// is and does lies in its components. Game code keeps weak handles, never pointers.
#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/lang.h"
#include "engine/scene/component.h"

class SceneObject final : public Tracked {
 public:
  explicit SceneObject(std::string name = "");
  ~SceneObject() override;

  std::string name, tag;
  int layer = 0;
  const int id;   // unique, never used again

  // Relative to the parent.
  glm::vec3 position{0}, scale{1};
  glm::quat rotation{1, 0, 0, 0};
  glm::vec3 Angles() const;   // degrees round x, y, z
  void SetAngles(glm::vec3 degrees);
  glm::mat4 LocalMatrix() const;
  glm::mat4 WorldMatrix() const;
  glm::vec3 WorldPosition() const { return WorldMatrix()[3]; }
  void SetWorldPosition(glm::vec3 place);

  // The order of children is the order of drawing at equal depth.
  Weak<SceneObject> Parent() const { return mParent; }
  void SetParent(Weak<SceneObject> parent);   // keeps the place relative to the parent; none: a root of the scene
  std::size_t ChildCount() const { return mChildren.size(); }
  Weak<SceneObject> Child(std::size_t index) const { return mChildren[index].get(); }
  std::size_t SiblingIndex() const;
  void SetSiblingIndex(std::size_t index);
  SceneObject& NewChild(std::string name);
  SceneObject& Adopt(std::unique_ptr<SceneObject> child);
  bool IsBelow(const SceneObject& other) const;   // or the other itself

  bool IsActive() const { return mActive; }   // its own flag
  bool IsActiveInHierarchy() const;           // and that of all above, up to a root of the scene
  void SetActive(bool active);

  template <class T>
  T& Add() {
    return static_cast<T&>(Attach(MakeAs<Component, T>(), [](const Component& original) -> std::unique_ptr<Component> {
      return MakeAs<Component, T>(static_cast<const T&>(original));
    }));
  }
  template <class T>
  Weak<T> Get() const {   // the first of that class or derived from it
    for (auto& component : mComponents)
      if (T* found = dynamic_cast<T*>(component.get())) return found;
    return nullptr;
  }
  template <class T>
  List<Weak<T>> GetAll() const {
    List<Weak<T>> found;
    for (auto& component : mComponents)
      if (T* fits = dynamic_cast<T*>(component.get())) found.push_back(fits);
    return found;
  }
  template <class T>
  T& GetOrAdd() {
    Weak<T> found = Get<T>();
    return found ? *found : Add<T>();
  }
  template <class T>
  Weak<T> GetInParents() const {   // itself first
    for (const SceneObject* object = this; object; object = object->mParent)
      if (Weak<T> found = object->Get<T>()) return found;
    return nullptr;
  }
  template <class T>
  List<Weak<T>> GetBelow(bool inactiveToo = false) const {   // itself first, then depth first
    List<Weak<T>> found;
    Walk([&](const SceneObject& object) {
      if (!inactiveToo && !object.mActive) return false;
      for (auto& component : object.mComponents)
        if (T* fits = dynamic_cast<T*>(component.get())) found.push_back(fits);
      return true;
    });
    return found;
  }
  // Itself, then what is below, depth first; `visit` answers whether to go on below the object.
  template <class Visit>
  void Walk(Visit&& visit) const {
    if (!visit(*this)) return;
    for (std::size_t i = 0; i < mChildren.size(); ++i) mChildren.begin()[i]->Walk(visit);
  }

  std::unique_ptr<SceneObject> Copy() const;   // with all below; references inside lead to the copies

  // For layers that pass over the whole tree in each frame: quick, but nothing may change meanwhile.
  const List<std::unique_ptr<SceneObject>>& Children() const { return mChildren; }
  const List<std::unique_ptr<Component>>& Components() const { return mComponents; }

 private:
  friend class SceneTree;
  friend void Destroy(Weak<SceneObject> object);
  friend void Destroy(Weak<Component> component);
  Component& Attach(std::unique_ptr<Component> component, Component::Copier copier);
  void CopyInto(SceneObject& copy, Relinker& relinker) const;
  void Wake();   // callbacks of everything that became active
  void FellAsleep();
  std::unique_ptr<SceneObject> Detach();
  void Forget();

  SceneObject* mParent = nullptr;
  bool mIsRoot = false;   // of the scene: its children are live
  bool mActive = true;
  List<std::unique_ptr<SceneObject>> mChildren;
  List<std::unique_ptr<Component>> mComponents;
};

// All handles to it, to its components and to what is below are empty at once; memory is freed at the end of the frame.
void Destroy(Weak<SceneObject> object);
void Destroy(Weak<Component> component);
