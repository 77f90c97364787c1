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

// The pill round a grid of tabs that code makes, when it holds nothing else.
class TabGround : public Component {
 public:
  void Update() override;

 private:
  void Fit(Grid& grid, const List<Weak<SceneObject>>& tabs);
  std::size_t mShown = 0;
};
