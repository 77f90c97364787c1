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

// Those in view, and with one that is still out of view all that will come with it.
static List<Weak<Toggle>> TogglesBeside(const SceneObject& object) {
  List<Weak<Toggle>> beside = AllToggles();
  const SceneObject* hidden = nullptr;
  for (const SceneObject* one = &object; one; one = one->Parent().Get())
    if (!one->IsActive()) hidden = one;
  if (hidden)
    for (const Weak<Toggle>& toggle : hidden->GetBelow<Toggle>(true)) beside.push_back(toggle);
  return beside;
}

void Toggle::Set(bool value, bool notify) {
  startsActive = value;   // it may not have woken yet
  if (value == mValue) return;
  mValue = value;
  Show();
  if (value && group != 0)
    for (const Weak<Toggle>& other : TogglesBeside(Object()))
      if (other && other.Get() != this && other->group == group) other->Set(false, notify);
  if (notify && IsRunning()) onChange();
}

void Toggle::HearClick() {
  if (mValue && group != 0 && !canBeNone) return;
  onTurnedByHand(*this);
  Set(!mValue);
}
