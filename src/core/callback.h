// A call that is made later, unless its owner is gone by then: {this, &Shop::OnTime}, {this, [=] { … }}, or a plain
// lambda without an owner. Main thread only.
#pragma once
#include <functional>

#include "engine/lang.h"

class Callback {
 public:
  Callback() = default;
  template <std::invocable Call>
  Callback(Call call) : mCall(std::move(call)) {}
  template <std::derived_from<Tracked> T, std::invocable Call>
  Callback(T* owner, Call call) : mOwner(owner), mHasOwner(true), mCall(std::move(call)) {}
  template <class T, class Base>
    requires std::derived_from<T, Base>
  Callback(T* owner, void (Base::*method)()) : Callback(owner, [owner, method] { (owner->*method)(); }) {}

  explicit operator bool() const { return mCall && (!mHasOwner || mOwner.Get()); }
  void operator()() const {
    if (*this) mCall();
  }

 private:
  WeakBase mOwner;
  bool mHasOwner = false;
  std::function<void()> mCall;
};
