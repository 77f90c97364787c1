// What an object of the scene is and does. Callbacks come in this order: Awake and OnEnable when it is first active,
// Start before its first frame, Update and LateUpdate in each frame, OnDisable, OnDestroy. Each runs behind a guard.
#pragma once
#include <map>

#include "engine/lang.h"

class SceneObject;

// Leads references of a copied tree to the copies.
class Relinker {
 public:
  template <class T>
  void operator()(Weak<T>& reference) const {   // a reference to something outside the tree stays as it is
    const auto copy = mCopies.find(reference.Get());
    if (copy != mCopies.end()) reference = Weak<T>(dynamic_cast<T*>(copy->second));
  }

 private:
  friend class SceneObject;
  std::map<const Tracked*, Tracked*> mCopies;
};

class Component : public Tracked {
 public:
  SceneObject& Object() const;   // that it belongs to
  bool IsEnabled() const { return mEnabled; }
  void SetEnabled(bool enabled);
  bool IsRunning() const { return mRunning; }   // enabled, on an active object

  virtual void Awake() {}
  virtual void OnEnable() {}
  virtual void Start() {}
  virtual void Update() {}
  virtual void LateUpdate() {}
  virtual void OnDisable() {}
  virtual void OnDestroy() {}
  virtual void Relink(const Relinker&) {}   // pass each reference that may lead into the same tree

  Component() = default;
  Component(const Component& original) : Tracked(original), mCopier(original.mCopier), mEnabled(original.mEnabled) {}

 private:
  friend class SceneObject;
  friend class SceneTree;
  friend void Destroy(Weak<SceneObject> object);
  friend void Destroy(Weak<Component> component);
  using Copier = std::unique_ptr<Component> (*)(const Component&);
  void SetRunning(bool running);
  void End();

  SceneObject* mObject = nullptr;
  Copier mCopier = nullptr;
  bool mEnabled = true, mRunning = false, mAwake = false, mStarted = false, mEnded = false;
};
