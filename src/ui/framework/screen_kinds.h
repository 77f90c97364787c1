// The screens that their source files registered by TemplateOf.
#pragma once
#include "ui/framework/screen.h"

struct ScreenKind {
  std::string name;                                     // of its template
  AnyTemplateOf::Make make;
  Made made;
};
const std::map<std::string, ScreenKind>& ScreenKinds(); // by class
