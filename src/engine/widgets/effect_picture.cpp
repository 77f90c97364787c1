// Draws effects with soft shapes.
#include "engine/widgets/effect_picture.h"

#include <cmath>

#include <glm/gtc/constants.hpp>

#include "engine/scene/clock.h"
#include "engine/view/canvas.h"
#include "engine/view/icons.h"
#include "engine/view/theme.h"
#include "engine/widgets/skin_faces.h"

using namespace view;

static Colour Tone(const ParticleEffect& effect, float alpha) {
  const glm::vec4 c = effect.colour;
  return Packed({c.r, c.g, c.b, c.a * alpha});
}
static void DrawSoftDisc(Canvas& canvas, vec2 centre, float edge, Colour colour) {
  canvas.Draw({.rect = Rect::Around(centre, edge), .radius = edge / 2, .soft = edge / 2, .fill = colour});
}

static void DrawHalo(Canvas& canvas, const Rect& place, const ParticleEffect& effect) {
  constexpr float kGrows = 10, kCorner = 10;
  for (const auto& [_, age] : effect.Particles(2)) {
    // The sine is 0 at ages 0 and 1 and highest at 0.5, so each outline comes and goes without a
    // jump.
    const float out = kGrows * age, light = std::sin(glm::pi<float>() * age);
    canvas.Draw({.rect = Rect::Around(place.Centre(), place.w + 2 * out, place.h + 2 * out),
                 .radius = kCorner + out,
                 .border = 2 + 3 * (1 - age),
                 .fill = Fade(0xffffffff, 0),
                 .edge = Tone(effect, 0.8f * light)});
  }
}

static void DrawGlow(Canvas& canvas, const Rect& place, const ParticleEffect& effect) {
  constexpr float kWide = 2.2f;
  if (place.w > place.h * kWide) return DrawHalo(canvas, place, effect);   // a button, whose words stay clear
  const float edge = std::min(place.w, place.h);
  for (const auto& [_, age] : effect.Particles(2)) {
    const float light = std::sin(glm::pi<float>() * age);
    // The outer disc grows from 0.8 to 1.2 of the shorter side with age, while the inner one keeps
    // its 0.55.
    DrawSoftDisc(canvas, place.Centre(), edge * (0.8f + 0.4f * age), Tone(effect, 0.35f * light));
    DrawSoftDisc(canvas, place.Centre(), edge * 0.55f, Tone(effect, 0.3f * light));
  }
}

static void DrawRings(Canvas& canvas, const Rect& place, const ParticleEffect& effect) {
  const float whole = std::min(place.w, place.h);
  for (const auto& [_, age] : effect.Particles(2)) {
    // The root makes a ring spread fast and then slow down: at age 0.25 its edge is 0.625 of the
    // whole, already halfway from 0.25 to 1, while the line has only thinned from 5 to 4.
    const float edge = whole * (0.25f + 0.75f * std::sqrt(age)), line = 1 + 4 * (1 - age);
    canvas.Draw({.rect = Rect::Around(place.Centre(), edge),
                 .radius = edge / 2,
                 .border = line,
                 .fill = Tone(effect, 0.15f * (1 - age)),
                 .edge = Tone(effect, 1 - age)});
  }
}

// A point of light with four rays.
static void DrawSparkle(Canvas& canvas, vec2 centre, float size, const ParticleEffect& effect, float light) {
  DrawSoftDisc(canvas, centre, size * 1.3f, Tone(effect, 0.45f * light));
  for (const vec2 ray : {vec2(size, size * 0.12f), vec2(size * 0.12f, size)})
    canvas.Draw({.rect = Rect::Around(centre, ray.x, ray.y), .radius = size * 0.06f, .fill = Tone(effect, light)});
  canvas.Draw({.rect = Rect::Around(centre, size * 0.28f), .radius = size * 0.14f, .fill = Fade(0xffffffff, light)});
}
static void DrawSparkles(Canvas& canvas, const Rect& place, const ParticleEffect& effect) {
  const float whole = std::min(place.w, place.h);
  for (const ParticleEffect::Particle& one : effect.Particles(12)) {
    // The root spreads the sparkles more evenly over the area; without it they would crowd at the
    // centre.
    const float turn = glm::two_pi<float>() * one.Dice(1), far = 0.12f + 0.36f * std::sqrt(one.Dice(2));
    // The spot moves outwards from 0.8 to 1.2 of its distance and rises by 0.12, as y grows
    // downwards.
    const vec2 way = vec2(std::cos(turn), std::sin(turn)) * far * (0.8f + 0.4f * one.age) - vec2(0, 0.12f * one.age);
    const float light = std::sin(glm::pi<float>() * one.age);
    // Light scales the size too, so a sparkle grows from a point and shrinks back into one.
    DrawSparkle(canvas, place.Centre() + way * whole, whole * (0.1f + 0.14f * one.Dice(3)) * light, effect, light);
  }
}

// Spray is thrown up from below and falls back. Some drops stay on the glass, clear of the middle, and run down.
static void DrawDrops(Canvas& canvas, const Rect& place, const ParticleEffect& effect) {
  for (const ParticleEffect::Particle& one : effect.Particles(420)) {
    // Full after a twelfth of its life, then fading with the square of the age: 0.75 at age 0.5, 0
    // at 1.
    const float light = std::min(1.f, one.age * 12) * (1 - one.age * one.age);
    // Three of four numbers make spray; the multiples of 4 are the drops on the glass.
    if (one.number % 4) {
      // At the sides drops are thrown up to twice as high as in the middle.
      const float side = 2 * one.Dice(1) - 1, thrown = (0.25f + 0.75f * one.Dice(2)) * (0.5f + 0.5f * std::abs(side));
      // A parabola from the lower edge and back: with thrown at 1, y is 0.5 at age 0, -0.25 at age
      // 0.5, which is above the centre, and 0.5 again at age 1.
      const vec2 way{side * (0.35f + 0.25f * one.age), 0.5f - 3 * thrown * one.age * (1 - one.age)};
      const bool isMist = one.number % 16 == 1;
      // Multiplying three dice makes small drops common and big ones rare.
      const float size = isMist ? 150 : 4 + 30 * one.Dice(3) * one.Dice(4) * one.Dice(5);
      DrawSoftDisc(canvas, place.Centre() + way * vec2(place.w, place.h), size * (1 + one.age),
                   Tone(effect, (isMist ? 0.3f : 0.9f) * light));
    } else {
      const float out = 0.4f + 0.6f * one.Dice(2), turn = glm::two_pi<float>() * one.Dice(1);
      // A drop straight to the side lies between 0.224 and 0.56 of the width from the centre,
      // which leaves the middle free.
      const vec2 spot = place.Centre() + vec2(std::cos(turn) * place.w, std::sin(turn) * place.h) * 0.56f * out;
      // The square of the age makes a drop speed up, and big ones run further. At age 1 it has run
      // three times its size, and the stretch below has gone from 1.1 to 2.
      const float size = 9 + 34 * one.Dice(3) * one.Dice(4), run = one.age * one.age * size * 3;
      DrawLensDrop(canvas, spot + vec2(0, run), size, 1.1f + run / size * 0.3f, light);
    }
  }
}
static void DrawBubbles(Canvas& canvas, const Rect& place, const ParticleEffect& effect) {
  for (const ParticleEffect::Particle& one : effect.Particles(60)) {
    const float size = 6 + 34 * one.Dice(1) * one.Dice(2), light = std::sin(glm::pi<float>() * one.age);
    const float sway = std::sin(one.age * 9 + 6 * one.Dice(3)) * size * 0.4f;
    // Starts just below the lower edge, at 1.05 of the height, and ends between 0.55 and -0.05,
    // the latter past the upper edge.
    const vec2 middle{place.x + place.w * one.Dice(4) + sway,
                      place.y + place.h * (1.05f - one.age * (0.5f + 0.6f * one.Dice(5)))};
    canvas.Draw({.rect = Rect::Around(middle, size),
                 .radius = size / 2,
                 .border = 1.5f,
                 .fill = {Tone(effect, 0.06f * light), Tone(effect, 0.3f * light)},
                 .edge = Tone(effect, 0.75f * light)});
    DrawSoftDisc(canvas, middle - vec2(size * 0.2f), size * 0.34f, Fade(0xffffffff, 0.9f * light));
  }
}

void EffectPicture::Draw(Canvas& canvas, const Rect& place) {
  const Weak<ParticleEffect> effect = Object().Get<ParticleEffect>();
  if (!effect) return;
  switch (effect->look) {
    case ParticleEffect::Look::Glow: return DrawGlow(canvas, place, *effect);
    case ParticleEffect::Look::Ring: return DrawRings(canvas, place, *effect);
    case ParticleEffect::Look::Drops: return DrawDrops(canvas, place, *effect);
    case ParticleEffect::Look::Bubbles: return DrawBubbles(canvas, place, *effect);
    default: return DrawSparkles(canvas, place, *effect);
  }
}

// Both differ in every frame.
void EffectPicture::AddLook(Fingerprint& look) const { look.Add(gClock.scaledSeconds); }
void SkeletalFigure::AddLook(Fingerprint& look) const { look.Add(gClock.scaledSeconds); }

// Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole path is the name.
static std::string IconOf(const std::string& path) { return path.substr(path.rfind('/') + 1); }
void LivingTexture::Draw(Canvas& canvas, const Rect& place) {
  const std::string icon = IconOf(path);
  if (!CanMove(icon)) return Texture::Draw(canvas, place);
  DrawMoving(canvas, place, icon, {gClock.scaledSeconds});
}
void LivingTexture::AddLook(Fingerprint& look) const {
  constexpr double kSteps = 20;   // a second
  Texture::AddLook(look);
  // Whole steps change the look 20 times a second instead of in each frame: 1.23 s and 1.24 s both
  // give 24.
  if (CanMove(IconOf(path))) look.Add(int(gClock.scaledSeconds * kSteps));
}

void SkeletalFigure::Play(const std::string& animation, bool loop) {
  mAnimation = animation;
  mLoops = loop;
  mBegan = gClock.scaledSeconds;
}
bool SkeletalFigure::IsPlaying() const {
  // Stop sets mBegan below 0, which ends loops as well; an animation that doesn't loop plays for
  // one second.
  return IsRunning() && mBegan >= 0 && (mLoops || gClock.scaledSeconds < mBegan + 1);
}
// Starts from the beginning again, even after Stop.
void SkeletalFigure::OnEnable() { Play(mAnimation, mLoops); }

void SkeletalFigure::Draw(Canvas& canvas, const Rect& place) {
  const double now = gClock.scaledSeconds;
  // A figure that has stopped is still drawn, with an empty animation name.
  if (!figure.empty())
    DrawMoving(canvas, place, figure, {now, IsPlaying() ? std::string_view(mAnimation) : "", now - mBegan});
}
