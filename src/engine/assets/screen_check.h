// Opens screens one after another and looks for faults in them, in every language.
#pragma once
#include <functional>

#include "engine/assets/interface_check.h"
#include "engine/assets/lookups.h"

struct ScreenToCheck {
  std::string name;                          // of its class, or its template's path
  std::function<Weak<SceneObject>()> show;   // binds its members, and answers its root
};

// Stands under a camera of its own until the next call.
Weak<SceneObject> ShowTemplate(const std::string& path);
List<ScreenToCheck> TemplatesToCheck();   // every template that is a whole screen

struct ScreenFaults {
  std::string name;
  LookupReport lookups;
  List<std::string> layout;
  bool IsClean() const { return lookups.IsClean() && layout.empty(); }
};
ScreenFaults CheckScreen(const ScreenToCheck& screen);
