// A little push moves it slowly: so one can aim.
#include "battle/hud/chart/ChartPointer.h"

#include "engine/scene/clock.h"
#include "ui/framework/singletons.h"
#include "ui/gamepad/light.h"

void ChartPointer::Begin(SceneObject& mark, glm::vec2 place) {
  mMark = &mark;
  mPlace = place;
  mIsYHeld = true;   // pressed before, it meant something else
}

bool ChartPointer::Update(float halfChart) {
  constexpr float kPace = 200;   // units a second
  constexpr int kY = 3;
  const GamepadState& pad = TSingleton<InputManagerCompat>::GetInstance().State();
  const glm::vec2 push = pad.rightStick * std::min(glm::length(pad.rightStick), 1.f);
  mPlace = glm::clamp(mPlace + push * kPace * float(gClock.delta), glm::vec2(-halfChart), glm::vec2(halfChart));
  mMark->position = {mPlace, 0};
  if (push != glm::vec2(0)) gLight.Lead(*mMark);
  return !std::exchange(mIsYHeld, pad.buttons[kY]) && mIsYHeld;
}
