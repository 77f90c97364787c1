// The face draws nothing, so its alpha is that of all below it.
#include "engine/assets/plain_button.h"

void PlainButton::Update() {
  Button::Update();
  const bool isOff = GetState() == State::Disabled;
  if (isOff == mIsFaded) return;
  mIsFaded = isOff;
  if (const Weak<Sprite> face = Object().Get<Sprite>()) face->color.a = isOff ? 0.5f : 1;
}
