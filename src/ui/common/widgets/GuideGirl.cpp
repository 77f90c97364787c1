// Chooses among the pictures of a mood: as it is, with closed eyes, with an open mouth.
#include "ui/common/widgets/GuideGirl.h"

#include <cmath>

#include "art/adjutant.h"
#include "core/random.h"
#include "engine/scene/clock.h"

constexpr double kBlink = 0.14, kSyllable = 0.13, kBreath = 3.6;   // seconds
constexpr float kRise = 2;                                         // units that she rises with a breath

GuideGirl& GuideGirl::On(Texture& face) { return face.Object().GetOrAdd<GuideGirl>(); }

void GuideGirl::Show(const std::string& mood, float speaksFor) {
  mMood = view::HasAdjutant(mood) ? mood : "guide_calm";
  mSpeaksUntil = gClock.seconds + speaksFor;
  mBlinks = gClock.seconds + 1.5;
  Update();
}

void GuideGirl::Update() {
  const double now = gClock.seconds;
  if (!std::exchange(mHasHome, true)) mHome = Object().position;
  Object().position = mHome + glm::vec3(0, kRise * std::sin(now / kBreath * 6.2832), 0);
  if (now > mBlinks + kBlink) mBlinks = now + 2 + RandomRange(0.f, 3.f);
  const bool isSpeaking = now < mSpeaksUntil && std::fmod(now, 2 * kSyllable) < kSyllable;
  if (const auto face = Object().Get<Texture>())
    face->path = mMood + (isSpeaking ? "_speaks" : now > mBlinks ? "_blinks" : "");
}
