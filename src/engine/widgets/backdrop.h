// Marks menus that stand before the harbour: while one is shown, the scene behind the interface is blurred and dark,
// and the screens that lie behind it are neither drawn nor touched.
#pragma once
#include "engine/scene/component.h"

class Backdrop : public Component {
 public:
  static bool IsShown() { return sShown > 0; }
  void OnEnable() override { ++sShown; }
  void OnDisable() override { --sShown; }

 private:
  static inline int sShown = 0;
};
