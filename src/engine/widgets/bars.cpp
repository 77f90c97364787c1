// Bars that show a value, and those that a finger moves.
#include <cmath>

#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"

void ProgressBar::Set(float value, bool notify) {
  value = std::isnan(value) ? 0 : std::clamp(value, 0.f, 1.f);
  if (numberOfSteps > 1) value = std::round(value * float(numberOfSteps - 1)) / float(numberOfSteps - 1);
  const bool isNew = std::exchange(mValue, value) != value;
  Show();   // also what isn't new: before the first frame nothing has shown it yet
  if (isNew && notify && IsRunning()) onChange();
}

Weak<Widget> ProgressBar::Track() const { return foreground ? foreground : Object().Get<Widget>(); }

void ProgressBar::Show() {
  if (auto* sprite = dynamic_cast<Sprite*>(foreground.Get())) {
    sprite->fillAmount = mValue;
    if (sprite->type != Sprite::Type::Filled) {   // else its template chose the way, as round a ring
      sprite->fillDirection = IsUpright() ? Sprite::Fill::Vertical : Sprite::Fill::Horizontal;
      sprite->invert = IsBackwards();
    }
  }
  const Weak<Widget> track = Track();
  if (!thumb || !track) return;
  const glm::vec4 box = track->LocalBounds();
  const float part = FromStart(mValue);
  const glm::vec2 place = IsUpright() ? glm::vec2((box.x + box.z) / 2, glm::mix(box.y, box.w, part))
                                      : glm::vec2(glm::mix(box.x, box.z, part), (box.y + box.w) / 2);
  thumb->Object().SetWorldPosition(track->Object().WorldMatrix() * glm::vec4(place, 0, 1));
}

float ProgressBar::PartAt(glm::vec2 point) const {
  const Weak<Widget> track = Track();
  if (!track) return mValue;
  const glm::vec4 box = track->LocalBounds();
  const glm::vec2 local = PointIn(track->Object(), point),
                  part = (local - glm::vec2(box)) / glm::vec2(track->width, track->height);
  return FromStart(IsUpright() ? part.y : part.x);
}

void Slider::HearPress(bool pressed) {
  if (pressed) Set(PartAt(LastHitPoint()));
}
void Slider::HearDrag(glm::vec2) { Set(PartAt(LastHitPoint())); }

float ScrollBar::Handle(float whole) const {
  constexpr float kShortest = 20;   // units: a finger can still hold it
  return std::max(whole * barSize, std::min(kShortest, whole));
}

// The foreground is as long as the part that is seen, and stands where that part lies.
void ScrollBar::Show() {
  const Weak<Widget> track = Track();
  if (!track || !foreground) return;
  const glm::vec4 box = track->LocalBounds();
  const int axis = IsUpright();
  const float whole = box[axis + 2] - box[axis], size = Handle(whole);
  (IsUpright() ? foreground->height : foreground->width) = size;
  foreground->Object().position[axis] =
      box[axis] + (whole - size) * FromStart(Value()) + size * OffsetOf(foreground->pivot)[axis];
}

float ScrollBar::PartAt(glm::vec2 point) const {
  const Weak<Widget> track = Track();
  if (!track) return Value();
  const glm::vec4 box = track->LocalBounds();
  const int axis = IsUpright();
  const float whole = box[axis + 2] - box[axis], size = Handle(whole);
  return FromStart((PointIn(track->Object(), point)[axis] - box[axis] - size / 2) / std::max(whole - size, 1.f));
}
