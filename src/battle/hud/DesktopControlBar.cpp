// Hands out what is free, from the first key on.
#include "battle/hud/DesktopControlBar.h"

#include <algorithm>

#include "engine/widgets/controls.h"
#include "ui/framework/lookup.h"

// Sixteen places go to the buttons that stand on the bar, and this order settles who gets the
// first free one. Share gathers the buttons once, then frees and hands out places in each frame;
// Of tells which button a key has, as Share last left it.
static constexpr const char* kInOrder[] = {
    "SkillFire1",      "SkillFire2",      "SkillFire3",      "SkillFire4",   "SkillFire5",         "SkillFire51",
    "SkillFire6",      "SkillFire7",      "SkillFire8",      "SkillFire9",   "SkillFire10",        "SkillFire11",
    "SkillFire12",     "RallyFireSkill",  "DefendSkill",     "PetSkillFire", "ArenaItemSkill1",    "ArenaItemSkill2",
    "ArenaItemSkill3", "ArenaItemSkill4", "ArenaItemSkill5", "AirforceView", "OpenAntiAircraftGun"};

bool DesktopControlBar::Holds(const SceneObject& button) const {
  return std::ranges::any_of(mHolders, [&](const auto& holder) { return holder.Get() == &button; });
}

// While the way back from the flak guns shows, key 3 means that and the other keys mean nothing.
// The places themselves stay as they were.
Weak<SceneObject> DesktopControlBar::Of(int key) const {
  constexpr int kBack = 3;   // B of a gamepad leads back everywhere
  if (!mBack || !mBack->IsActiveInHierarchy()) return mHolders[key];
  return key == kBack ? mBack : nullptr;
}

void DesktopControlBar::Share(const SceneObject& screen) {
  if (!mBar) {
    mBar = GetUIGameObject(screen, "MainBattleButtons");
    mBack = GetUIGameObject(screen, "CloseAntiAircraftGun");
    for (const char* name : kInOrder)
      if (const auto button = GetUIGameObject(screen, name)) mButtons.push_back(button);
  }
  if (!mBar || !mBar->IsActiveInHierarchy()) return;   // it is back in a moment, as it was
  // Freed before the round below, so a button that has just appeared can take the place in the
  // same frame.
  for (auto& holder : mHolders)
    if (holder && !holder->IsActiveInHierarchy()) holder = nullptr;
  for (const auto& button : mButtons) {
    if (!button || !button->IsActiveInHierarchy() || Holds(*button)) continue;
    const auto free = std::ranges::find_if(mHolders, [](const auto& holder) { return !holder; });
    // All sixteen are taken: the rest wait until a holder goes.
    if (free == std::end(mHolders)) return;
    *free = button;
  }
}
