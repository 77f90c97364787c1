// Whose ShowUI runs just now: what it asks the servers meanwhile, the screen needs again after a lost line. The
// framework says so for all that it shows; a page that shows another one itself does it, too.
#pragma once
#include "ui/framework/ui_base.h"

class Showing {
 public:
  explicit Showing(UIBase& screen) : screen(&screen), number(++sCount), mOuter(std::exchange(sLatest, this)) {}
  Showing(const Showing&) = delete;
  ~Showing() { sLatest = mOuter; }
  static const Showing* Latest() { return sLatest; }   // none: it is the player who asks

  const Weak<UIBase> screen;
  const int number;

 private:
  static inline const Showing* sLatest = nullptr;
  static inline int sCount = 0;
  const Showing* const mOuter;
};

// What lay over a screen has gone: while this stands, it and those parts that were in view are IsShowUIRestored.
class Uncovering {
 public:
  explicit Uncovering(UIBase& screen) { Mark(screen); }
  Uncovering(const Uncovering&) = delete;
  ~Uncovering() {
    for (auto& one : mMarked)
      if (one) one->SetShowUIRestored(false);
  }

 private:
  void Mark(UIBase& screen) {
    if (!screen.IsShowUIRestored()) mMarked.push_back(&screen);
    screen.SetShowUIRestored(true);
    for (auto& part : screen.GetSubUIList<UIBase>())
      if (part && part->ComesBack()) Mark(*part);
  }
  List<Weak<UIBase>> mMarked;
};

inline Notification<> OnPageUncovered;   // it has heard nothing meanwhile
