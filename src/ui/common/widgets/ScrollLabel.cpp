// Moves the label under a panel that shows only its first width.
#include "ui/common/widgets/ScrollLabel.h"

#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/widgets/layout.h"

// Puts the label into a clipping panel of its first size and, while the text is wider, moves it
// across with a copy behind. Start builds the window; Update measures the text in each frame,
// waits, moves the label, which carries the copy along, and jumps back when the copy has reached
// the starting place.
constexpr float kSpeed = 15, kGap = 20, kPause = 1;   // units a second, units between text and copy, seconds
const ComponentWord kWord{"ScrollLabel", AddPlain<ScrollLabel>};

void ScrollLabel::Start() {
  mLabel = Object().Get<Label>();
  if (mLabel) PutIntoWindow(Object());
}

void ScrollLabel::PutIntoWindow(SceneObject& object) {
  SceneObject& window = object.Parent()->NewChild("-LabelScrollPanel-");
  window.SetSiblingIndex(object.SiblingIndex());
  window.layer = object.layer;
  // The window takes over the label's position, so offsets can be written straight into the
  // label's x.
  window.position = std::exchange(object.position, glm::vec3(0));
  const Weak<Panel> around = object.GetInParents<Panel>();
  const glm::vec4 box = mLabel->LocalBounds();
  Panel& panel = window.Add<Panel>();
  panel.clipping = true;
  panel.baseClipRegion = {(box.x + box.z) / 2, (box.y + box.w) / 2, box.z - box.x, box.w - box.y};
  panel.depth = around ? around->depth + 1 : 1;
  // Must be read before the overflow changes, since the width then follows the text.
  mWidth = mLabel->width;
  mLabel->overflow = Label::Overflow::ResizeFreely;
  object.SetParent(&window);
}

// A text that stands at the right runs to the right.
static float Direction(const Label& label) { return OffsetOf(label.pivot).x == 1 ? 1 : -1; }

void ScrollLabel::Rest(float offset) {
  mOffset = offset;
  Object().position.x = Direction(*mLabel) * offset;
}

void ScrollLabel::Update() {
  if (!mLabel) return;
  mLabel->Fit();
  if (mLabel->width <= mWidth) {
    if (mCopy) mCopy->text.clear();
    return Rest(0);
  }
  if (mWaited < kPause) return void(mWaited += gClock.delta);
  ShowCopy();
  Rest(mOffset + kSpeed * gClock.delta);
  // A centred text of 300 in a window of 200 starts at -50, which puts the label at x = 50.
  const float start =
      OffsetOf(mLabel->pivot).x == 0.5f ? (mLabel->width - mWidth) / -2 : 0;   // shows the text's beginning
  // With those numbers the run ends at 270: the copy then stands at -270 + 320 = 50, just where
  // the label begins again.
  if (mOffset < start + mLabel->width + kGap) return;
  Rest(start);
  mWaited = 0;
}

void ScrollLabel::ShowCopy() {
  if (!mCopy) {
    auto copy = Object().Copy();
    Destroy(Weak<Component>(copy->Get<ScrollLabel>().Get()));
    mCopy = copy->Get<Label>();
    Object().Adopt(std::move(copy));
  }
  mCopy->text = mLabel->text;
  mCopy->Object().position = {-Direction(*mLabel) * (mLabel->width + kGap), 0, 0};
}
