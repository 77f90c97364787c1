// Draws them from rings and discs.
#include "ui/reveals/masks.h"

#include <cmath>

#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/view/canvas.h"

using namespace view;

// Draws simple shapes straight onto the canvas, without pictures. CoustomTexture converts its
// units to the place it is given and uses this ring both for an outline and for the surface round
// a hole. The disc fills its width, and UIWave draws soft bands whose positions follow from a time
// shared by all waves.
static void DrawRing(Canvas& canvas, vec2 centre, float inner, float outer, Colour colour) {
  canvas.Draw({.rect = Rect::Around(centre, 2 * outer), .radius = outer, .ring = outer - inner, .fill = colour});
}

void CoustomTexture::Draw(Canvas& canvas, const Rect& place) {
  // A widget 200 wide that is drawn 400 wide has a scale of 2, so a radius of 80 becomes 160.
  // Without a width the units are taken as they are.
  const float scale = width > 0 ? place.w / width : 1;
  // The y of mCenterPos runs opposite to that of the canvas, hence the minus.
  const vec2 centre = place.Centre() + vec2(mCenterPos.x, -mCenterPos.y) * scale;
  const Colour colour = Packed({color.r, color.g, color.b, 1});
  if (!mIsCoutCout) return DrawRing(canvas, centre, mRadius * scale, (mRadius + mOutLine) * scale, colour);
  // Reaches from the hole's centre to the farthest corner, so a ring of that radius covers the
  // whole place. For 400 by 300 with the hole in the middle it is (200, 150), which makes 250.
  const vec2 farthest = glm::abs(centre - place.Centre()) + vec2(place.w, place.h) / 2.f;
  canvas.Clip(place);
  // The maximum keeps the ring at least 1 thick when the hole is larger than the place. What
  // sticks out is cut off by the clip.
  DrawRing(canvas, centre, mRadius * scale, std::max(glm::length(farthest), mRadius * scale) + 1, colour);
  canvas.Unclip();
}

void CoustomTextureCircular::SetLocalPosition(float x, float y, float z) { Object().position = {x, y, z}; }
void CoustomTextureCircular::Draw(Canvas& canvas, const Rect& place) {
  canvas.Draw({.rect = Rect::Around(place.Centre(), place.w),
               .radius = place.w / 2,
               .fill = Packed({color.r, color.g, color.b, 1})});
}

void UIWave::Update() {
  mTime += gClock.delta;
  // Draw reads only this shared value, so waves that appeared at different times still show the
  // same picture. Ten seconds make 1.
  sTime = mTime * 0.1f;
}
void UIWave::Draw(Canvas& canvas, const Rect& place) {
  constexpr int kBands = 7;
  canvas.Clip(place);
  for (int i = 0; i < kBands; ++i) {
    // The bands have three speeds, 1, 1.3 and 1.6, and each starts 0.37 of a swing after the one
    // before, so they don't move as one block.
    const float phase = sTime * (1 + 0.3f * float(i % 3)) + float(i) * 0.37f;
    const float x = place.x + place.w * (0.5f + 0.5f * std::sin(phase * 6.28f));
    // Spreads the bands evenly: in a height of 70 they lie at 5, 15 and so on to 65.
    const float y = place.y + place.h * (float(i) + 0.5f) / kBands;
    canvas.Draw({.rect = Rect::Around({x, y}, place.w * 0.7f, 3),
                 .radius = 1.5f,
                 .soft = 10,
                 .fill = Fade(Packed({color.r, color.g, color.b, 1}), 0.35f)});
  }
  canvas.Unclip();
}

static const ComponentWord kRing{"CoustomTexture", [](SceneObject& object, const TemplateSettings& settings) {
                                   auto& mask = object.Add<CoustomTexture>();
                                   mask.mRadius = settings.Number("radius");
                                   mask.mOutLine = settings.Number("line", 1);
                                   mask.mIsCoutCout = settings.Has("cut");
                                 }};
static const ComponentWord kDisc{"CoustomTextureCircular", AddPlain<CoustomTextureCircular>};
static const ComponentWord kWave{"UIWave", AddPlain<UIWave>};
