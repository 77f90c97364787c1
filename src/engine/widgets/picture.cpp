// Sprites and textures hand their looks to the skin.
#include "engine/widgets/picture.h"

#include "engine/scene/clock.h"
#include "engine/view/canvas.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/skin.h"

// Hands the fields of sprites and textures to the skin for drawing, gives widgets the size of
// their pictures, and steps sprites through their frames. A sprite on a button also takes over the
// button's state and tint. SpriteAnimation doesn't draw: it changes the spriteName of the Sprite
// on its object, which the next Draw picks up.
void Sprite::Draw(view::Canvas& canvas, const view::Rect& place) {
  if (spriteName.empty() || fillAmount <= 0) return;
  SkinState state{.tint = TintOf(*this), .fill = std::min(fillAmount, 1.f)};
  if (const Weak<Button> button = Object().Get<Button>()) {
    state.button = button->GetState();
    state.tint = state.tint * button->Tint();
  }
  const glm::vec2 sides(flipX ? -1 : 1, flipY ? -1 : 1);
  // Mirrors about the centre for as long as this object lives, so it must stand before the
  // drawing.
  const view::Pushed mirrored(canvas, {.scale = sides, .pivot = place.Centre()});
  DrawSprite(canvas, place, *this, state);
}

void Sprite::AddLook(Fingerprint& look) const {
  Widget::AddLook(look);
  look.Add(spriteName, fillDirection, fillAmount, invert, flipX, flipY);
}

void Texture::AddLook(Fingerprint& look) const {
  Widget::AddLook(look);
  look.Add(path);
}

void Texture::Draw(view::Canvas& canvas, const view::Rect& place) {
  if (!path.empty()) DrawTexture(canvas, place, *this);
}

// On screens that are scaled up, a picture is still as large as it was drawn.
static void TakeSize(Widget& widget, std::string_view name) {
  // At a scale of 2, a picture 100 wide becomes 50 units.
  const glm::vec2 size = PictureSize(name) / ScreenScale(widget.Object());
  widget.width = size.x;
  widget.height = size.y;
}
void Sprite::MakePixelPerfect() { TakeSize(*this, spriteName); }
void Texture::MakePixelPerfect() { TakeSize(*this, path); }

void SpriteAnimation::ResetToBeginning() {
  mFrame = 0;
  mSeconds = 0;
  mIsPlaying = true;
  Show();
}

void SpriteAnimation::Show() {
  const Weak<Sprite> sprite = Object().Get<Sprite>();
  if (sprite && !frames.empty()) sprite->spriteName = frames[mFrame];
}

void SpriteAnimation::Update() {
  if (!mIsPlaying || frames.empty() || framesPerSecond <= 0) return;
  mSeconds += std::min(gClock.delta, 1.f);
  // The small addition lets a frame count that rounding left just below a whole number. It can
  // make the rest negative, which is why that is held at 0 below.
  const int steps = int(mSeconds * framesPerSecond + 0.001f);
  if (steps == 0) return;
  mSeconds = std::max(0.f, mSeconds - float(steps) / framesPerSecond);
  const int count = int(frames.size());
  // With 10 frames, 3 steps from frame 8 lead to frame 1 in a loop; otherwise they stop at 9 and
  // end it. The last frame thus gets its full time first.
  const bool isOver = mFrame + steps >= count && !loop;
  mFrame = isOver ? count - 1 : (mFrame + steps) % count;
  Show();
  if (!isOver) return;
  // Cleared first, so a listener can start the animation again.
  mIsPlaying = false;
  onFinished();
}
