// What a screen is opened with when the check pushes it. A file in samples/ for each feature:
//   const SampleFor kDialog{"DialogUILogic", [] { return Any(New<DialogData>("Set sail?", "Yes")); }};
// Screens without one are opened without anything.
#pragma once
#include "engine/lang/any.h"

struct SampleFor {
  using Make = Any (*)();
  SampleFor(const char* className, Make make);
};
Any SampleOf(const std::string& className);
