// Tabs in their pill: those that are hidden leave no hole, and the pill is as long as the rest needs.
#pragma once
#include "engine/widgets/layout.h"

class TabRow : public Grid {
 public:
  void Update() override;   // a tab comes or goes

 protected:
  void ResetPosition(const List<Weak<SceneObject>>& tabs) override;

 private:
  std::size_t mShown = 0;
};
