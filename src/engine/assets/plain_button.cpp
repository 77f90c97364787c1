// The face draws nothing, so its alpha is that of all below it.
#include "engine/assets/plain_button.h"

void PlainButton::Update() {
  Button::Update();
  if (const Weak<Sprite> face = Object().Get<Sprite>()) face->color.a = GetState() == State::Disabled ? 0.5f : 1;
}
