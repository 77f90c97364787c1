// Notifications: who listens to what, and for how long.
#pragma once
#include <bit>
#include <concepts>

#include "engine/lang/list.h"
#include "engine/lang/tracked.h"

// An object and one of its methods; the object may be destroyed while it still listens.
struct Listener {
  WeakBase object;
  void (Tracked::*method)() = nullptr;   // its true arguments are the notification's, or none
  bool takesArguments = false;

  Listener() = default;
  template <std::derived_from<Tracked> T, class Base, class... Args>
    requires std::derived_from<T, Base>
  Listener(T* object, void (Base::*method)(Args...))
      : object(object),
        method(std::bit_cast<void (Tracked::*)()>(static_cast<void (Tracked::*)(Args...)>(method))),
        takesArguments(sizeof...(Args) > 0) {}
  bool operator==(const Listener&) const = default;
};

class AnyNotification {
 public:
  AnyNotification();
  AnyNotification(const AnyNotification&) {}   // a copy has no listeners yet
  AnyNotification& operator=(const AnyNotification&) = delete;
  ~AnyNotification();
  void Add(const Listener& listener);
  void Remove(const Listener& listener);   // the latest entry that equals it
  void Clear();
  std::size_t Count() const;

 protected:
  List<Listener> mListeners;
};

// Calls its listeners in the order in which they came; a listener takes all arguments or none. A run goes through those
// present at its start, skips the destroyed ones, and goes on after one that fails.
template <class... Args>
class Notification : public AnyNotification {
 public:
  struct Method : Listener {
    template <class T, class Base>
    Method(T* object, void (Base::*method)(Args...)) : Listener(object, method) {}
    template <class T, class Base>
      requires(sizeof...(Args) > 0)
    Method(T* object, void (Base::*method)()) : Listener(object, method) {}
  };
  void operator+=(const Method& method) { Add(method); }
  void operator-=(const Method& method) { Remove(method); }
  void operator=(const Method& method) {
    Clear();
    Add(method);
  }

  void operator()(Args... args) const {
    for (const Listener& listener : List<Listener>(mListeners)) {
      Tracked* object = listener.object.Get();
      if (object)
        Guard("a notification", [&] {
          if (listener.takesArguments)
            (object->*std::bit_cast<void (Tracked::*)(Args...)>(listener.method))(args...);
          else
            (object->*listener.method)();
        });
    }
  }
};
