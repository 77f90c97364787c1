// The one object of a class that is made when it is first asked for. Prefer a facet of the store (data/global) for the
// player's state, and a subsystem for what works in every frame.
#pragma once
#include <mutex>

#include "core/subsystem.h"
#include "engine/scene/scene_tree.h"

// Any thread may ask first. Tests begin afresh with Reset().
template <class T>
class TSingleton {
 public:
  static T& GetInstance() {
    std::lock_guard lock(sMutex);
    if (!sInstance) sInstance = std::make_unique<T>();
    return *sInstance;
  }
  static void Reset() { sInstance.reset(); }

 private:
  static inline std::recursive_mutex sMutex;   // a constructor may ask for its own object's friends
  static inline std::unique_ptr<T> sInstance;
};

template <class T>
using Singleton = TSingleton<T>;   // for those that only the main thread asks for

// A component on an object of the scene that has the name of its class; both are made when missing. It ends with the
// scene, unless the class says `static constexpr bool IsNotDestroy = true;`.
template <class T>
class MonoSingleton : public Component {
 public:
  static T& Instance() {
    if (sInstance) return *sInstance;
    const std::string name = ClassName(typeid(T));
    const Weak<SceneObject> found = Scene().Find(name);
    SceneObject& object = found ? *found : Scene().NewObject(name);
    if constexpr (requires { T::IsNotDestroy; }) Scene().KeepAtSceneChange(object);
    sInstance = &object.GetOrAdd<T>();
    return *sInstance;
  }

 private:
  static inline Weak<T> sInstance;
};
