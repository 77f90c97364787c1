// What takes several frames, written as one function. It runs at once up to its first wait, then goes on by itself.
//   Routine Lottery::ShowCards() {
//     for (int i = 0; i < 10; ++i) {
//       ShowCard(i);
//       co_await Seconds(0.2f);
//     }
//     co_await Until([this] { return mIsTouched; });
//     Close();
//   }
// A method's routine ends with its object, be it a component, a screen or a stage; a function's with the first object
// or handle among its parameters. Whoever has none lives as long as the client. Take parameters by value: the caller's
// are gone after the first wait. What a lambda within a `co_await` captures must be plain (numbers, pointers, rows):
// the compiler frees a Weak or a text there twice.
#pragma once
#include <coroutine>
#include <functional>

#include "engine/lang.h"

class Routine {
 public:
  struct promise_type;
  bool IsOver() const { return !mFrame; }   // or it was stopped, or its object is gone
  void Stop();                              // it doesn't go on after the wait that it is in

 private:
  explicit Routine(promise_type* frame) : mFrame(frame) {}
  Weak<promise_type> mFrame;
};

struct Pause {   // what a routine waits for
  std::function<bool()> isOver;
  bool atEndOfFrame = false;
};
Pause NextFrame();
Pause EndOfFrame();             // everything has moved to its place, and can be measured or drawn
Pause Seconds(float seconds);   // of the game, which may stand still or run slowly
Pause RealSeconds(float seconds);
Pause Until(std::function<bool()> isTrue);   // asked once a frame, from the next one on
Pause Until(const Routine& isOver);

struct Routine::promise_type : Tracked {
  promise_type() = default;
  template <class... Parameters>
  explicit promise_type(Parameters&... parameters) {
    (TieTo(parameters), ...);
  }

  Routine get_return_object() { return Routine(this); }
  std::suspend_never initial_suspend() noexcept { return {}; }
  std::suspend_never final_suspend() noexcept { return {}; }   // frees all that belongs to it
  void return_void() {}
  void unhandled_exception();

  struct Waiter {
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<promise_type>) const {}
    void await_resume() const {}
  };
  Waiter await_transform(Pause pause);
  Waiter await_transform(const Routine& other) { return await_transform(Until(other)); }

 private:
  friend class Routine;
  friend void RunRoutines(bool isEndOfFrame);
  template <class Parameter>
  void TieTo(Parameter& parameter) {
    using Plain = std::remove_cv_t<Parameter>;
    if constexpr (std::derived_from<Plain, Tracked>) {
      if (!mHasOwner) {
        mOwner = WeakBase(const_cast<Plain*>(&parameter));
        mHasOwner = true;
      }
    } else if constexpr (std::derived_from<Plain, WeakBase>) {
      if (!mHasOwner) {
        mOwner = parameter;
        mHasOwner = true;
      }
    } else if constexpr (requires { &Plain::operator(); } && !std::is_copy_assignable_v<Plain>) {
      static_assert(std::is_empty_v<Plain>,
                    "what a lambda captured is gone after the first wait: pass it as parameters");
    }
  }
  bool IsWanted() const { return !mIsStopped && (!mHasOwner || mOwner.Get()); }

  WeakBase mOwner;
  bool mHasOwner = false, mIsStopped = false;
  Pause mPause;
};

// The scene's frame drives them: after the updates, and at its end.
void BeginRoutineFrame();
void RunRoutines(bool isEndOfFrame);
void ForgetRoutines();   // tests begin without any
