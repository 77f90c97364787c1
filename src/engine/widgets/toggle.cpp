// Toggles, alone or one of many.
#include "engine/widgets/controls.h"

static List<Weak<Toggle>>& AllToggles() {
  static List<Weak<Toggle>> toggles;
  return toggles;
}

void Toggle::OnEnable() { AllToggles().push_back(this); }
void Toggle::OnDisable() { std::erase(AllToggles(), Weak<Toggle>(this)); }

void Toggle::Awake() {
  if (startsActive) mValue = true;
  Show();
}

void Toggle::Show() {
  if (activeSprite) activeSprite->SetAlpha(mValue ? 1 : 0);
}

Weak<Toggle> Toggle::ActiveOf(int group) {
  for (const Weak<Toggle>& toggle : AllToggles())
    if (toggle && toggle->group == group && toggle->mValue) return toggle;
  return nullptr;
}

void Toggle::Set(bool value, bool notify) {
  if (value == mValue) return;
  mValue = startsActive = value;
  Show();
  if (value && group != 0)
    for (const Weak<Toggle>& other : List<Weak<Toggle>>(AllToggles()))
      if (other && other.Get() != this && other->group == group) other->Set(false, notify);
  if (notify && IsRunning()) onChange();
}

void Toggle::HearClick() {
  if (mValue && group != 0 && !canBeNone) return;
  onTurnedByHand(*this);
  Set(!mValue);
}
