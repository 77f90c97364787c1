// How a player gets to a screen that needs something to show; the check opens it so. A file in openers/ for each
// feature:
//   const Opener kDialog{"DialogUILogic", [] { ShowDialog(New<DialogData>("Set sail?", "Yes")); }};
// All others are opened without anything.
#pragma once
#include "engine/lang.h"

struct Opener {
  using Open = void (*)();
  Opener(const char* className, Open open);
  static Dict<std::string, Open>& All();   // by class
};
