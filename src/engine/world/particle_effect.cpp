// When particles come and go.
#include "engine/world/particle_effect.h"

#include <cmath>
#include <limits>

#include "engine/scene/clock.h"

// While the last particles of a finished round still fade, a new begin is allowed; it moves
// mBegan, so those particles vanish at once.
void ParticleEffect::Play() {
  if (!IsRunning() || IsPlaying()) return;
  mBegan = gClock.scaledSeconds;
  mEnds = mBegan + duration;
  mIsStopped = false;
}
void ParticleEffect::Stop() {
  // The smaller time, so that stopping an effect that is already over doesn't bring its particles
  // back.
  mEnds = std::min(mEnds, gClock.scaledSeconds);
  mIsStopped = true;
}
void ParticleEffect::Rewind() {
  mBegan = -1;
  // Without a known place the next frame measures no velocity, so a move made in between doesn't
  // count.
  mHasPlace = false;
  mVelocity = glm::vec3(0);
}

// A loop has no last particle until Stop is called; from then on mEnds counts for it too.
double ParticleEffect::LastComes() const {
  return loop && !mIsStopped ? std::numeric_limits<double>::infinity() : mEnds;
}
bool ParticleEffect::IsPlaying() const { return IsRunning() && mBegan >= 0 && gClock.scaledSeconds < LastComes(); }
bool ParticleEffect::IsAlive() const {
  // The last particle comes just before the end and lives on: a duration of 0.5 and a lifetime of
  // 2 make 2.5 seconds.
  return IsRunning() && mBegan >= 0 && gClock.scaledSeconds < LastComes() + lifetime;
}
float ParticleEffect::Seconds() const { return IsAlive() ? float(gClock.scaledSeconds - mBegan) : 0; }

void ParticleEffect::OnEnable() {
  Rewind();
  if (playOnAwake) Play();
}

// One that no longer repeats still ends its round.
void ParticleEffect::Update() {
  if (loop && IsPlaying() && gClock.scaledSeconds >= mEnds) mEnds = gClock.scaledSeconds + duration;
  if (every > 0 && mBegan >= 0 && gClock.scaledSeconds >= mBegan + every) {
    // Rewind must come first, since Play does nothing while the effect still plays.
    Rewind();
    Play();
  }
  NoteVelocity();
}

// Evened out, since servers move ships in small jumps.
void ParticleEffect::NoteVelocity() {
  constexpr float kJump = 60;   // units a second
  // The lower bound avoids a division by zero when the clock stands still.
  const glm::vec3 place = Object().WorldPosition(), now = (place - mWasAt) / std::max(gClock.delta, 1e-3f);
  const bool isKnown = mHasPlace && glm::length(now) < kJump;
  // The first measure is taken whole, later ones by 8 percent a frame: 10 with a new 20 becomes
  // 10.8. A jump to another place leaves the velocity as it was.
  if (isKnown) mVelocity = mVelocity == glm::vec3(0) ? now : glm::mix(mVelocity, now, 0.08f);
  mWasAt = place;
  mHasPlace = true;
}

// They come one after another, and each place is taken again when its particle is gone.
List<ParticleEffect::Particle> ParticleEffect::Particles(int count) const {
  List<Particle> particles;
  if (!IsAlive() || lifetime <= 0) return particles;
  // Both are counted in lifetimes, not seconds.
  const double passed = (gClock.scaledSeconds - mBegan) / lifetime, last = (LastComes() - mBegan) / lifetime;
  for (int i = 0; i < count; ++i) {
    // With 4 places and 2.5 lifetimes passed, place 1 began at 0.25 and is in round 2, so it holds
    // number 9 at age 0.25.
    const double first = double(i) / count, rounds = std::floor(passed - first);
    // Leaves out places whose first particle hasn't come yet, and particles that would come after
    // the end.
    if (rounds >= 0 && first + rounds < last)
      particles.push_back({i + count * int(rounds), float(passed - first - rounds)});
  }
  Sort(particles, [](const Particle& a, const Particle& b) { return a.age > b.age; });
  return particles;
}

// Mixes number and salt without any stored state, so a particle looks the same in each frame. The
// upper 24 bits fit a float exactly, which keeps the result below 1.
float ParticleEffect::Particle::Dice(int salt) const {
  std::uint32_t bits = std::uint32_t(number) * 0x9e3779b9u + std::uint32_t(salt) * 0x85ebca6bu;
  bits = (bits ^ bits >> 16) * 0x7feb352du;
  bits = (bits ^ bits >> 15) * 0x846ca68bu;
  return float((bits ^ bits >> 16) >> 8) / (1 << 24);
}
