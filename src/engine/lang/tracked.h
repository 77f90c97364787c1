// Objects that others watch through weak handles.
#pragma once
#include <memory>
#include <utility>

#include "engine/lang/fault.h"

// Destroy() empties the handles at once and frees the object at the end of the frame, so that a method may destroy its
// own object and still return. Main thread only.
class Tracked {
 public:
  Tracked() = default;
  Tracked(const Tracked&) {}   // a copy is another object: nobody watches it yet
  Tracked& operator=(const Tracked&) { return *this; }
  virtual ~Tracked();

 private:
  friend class WeakBase;
  friend void Destroy(std::unique_ptr<Tracked>);
  struct Life {
    Tracked* object;   // none once destroyed
    int holders;
  };
  static void Release(Life*);
  Life* mLife = nullptr;   // made for the first handle
};
void Destroy(std::unique_ptr<Tracked>);
void EndFrame();   // frees what this frame destroyed

class WeakBase {
 public:
  WeakBase() = default;
  explicit WeakBase(Tracked* object);
  WeakBase(const WeakBase& other);
  WeakBase& operator=(WeakBase other) {
    std::swap(mLife, other.mLife);
    return *this;
  }
  ~WeakBase() { Tracked::Release(mLife); }
  Tracked* Get() const { return mLife ? mLife->object : nullptr; }
  bool operator==(const WeakBase&) const = default;   // the same object, also after its end

 private:
  Tracked::Life* mLife = nullptr;
};

template <class T>
class Weak : public WeakBase {
 public:
  Weak(T* object = nullptr) : WeakBase(object) {}
  T* Get() const { return static_cast<T*>(WeakBase::Get()); }
  T* operator->() const { return Get() ? Get() : (ThrowNull("a destroyed object"), nullptr); }
  T& operator*() const { return *operator->(); }
  explicit operator bool() const { return Get() != nullptr; }
};
