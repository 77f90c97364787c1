// How effects look in the 3D picture.
#include <cmath>

#include <glm/gtc/constants.hpp>

#include "engine/view/stage.h"
#include "engine/world/particle_effect.h"

using glm::vec3, glm::vec4, glm::mix, glm::smoothstep, view::Puff;
using Particle = ParticleEffect::Particle;

// Turns live effects into puffs, water marks and lights that are appended to the world for the
// picture. AddEffect is the way in: it packs place, size, age and share into a Drawing and hands
// that to one function by the look of the effect, while AddBowWave works from a ship's bow without
// an effect. No state is kept here between calls; places follow from clocks and the dice of
// numbered particles. Most functions reckon in parts of the effect's size and go through
// Drawing::Add, but those that reckon in metres push to the world themselves. The camera must be
// set first, since thinning and some looks read it.
constexpr vec3 kWind{11, 0, 5};   // metres a second
constexpr vec4 kWater{0.93f, 0.96f, 1, 1};

namespace {
// An effect as the picture has it. Places and sizes are parts of its own size, counted from where it is.
struct Drawing {
  view::World& world;
  const ParticleEffect& effect;
  vec3 place;
  float size;
  vec3 ahead, air;    // metres a second that the air moves past it
  float age, share;   // 0 to 1

  // Scales by the size and tints with the effect's colour. With size 10, an `at` of {0, 2, 0} lies
  // 20 metres above the place and a `wide` of 0.5 becomes 5.
  void Add(Puff::Kind kind, vec3 at, float wide, vec3 stretch, float seed, vec4 tone) const {
    world.puffs.push_back({place + at * size, size * wide, stretch * size, seed, effect.colour * tone, float(kind)});
  }
  void Mark(view::WaterMark::Kind kind, float radius, float strength, float at) const {
    world.marks.push_back({{place.x, place.z}, 0, float(kind), 1, radius * size, strength, at});
  }
  void Light(vec3 at, float reach, vec3 tone) const {   // the eye sees less of it by day
    // Without sun the factor is 1, at a red value of 1 it is 0.675, at 4 it is 0.48, and it stays
    // above 0.35.
    const float dazzle = 0.35f + 0.65f / (1 + world.weather.sunLight.r);
    world.lights.push_back({place + at * size, reach * size, tone * dazzle});
  }
  // No other choice here uses die 19, so thinning out does not favour a certain place, size or
  // tone.
  bool Leaves(const Particle& one) const { return one.Dice(19) > share; }   // it out
  // Dividing by the size cancels the scaling in Add, so the wind carries small and large effects
  // equally far. Air of {11, 0, 5} for 2 seconds at size 10 gives {2.2, 0, 1}, which Add turns
  // back into 22 and 10 metres.
  vec3 Blown(float seconds) const { return air * seconds / size; }
  // Add multiplies by the size again and adds the place, which brings the height to exactly 0.
  vec3 Down() const { return {0, -place.y / size, 0}; }   // to the water
  // Starts again with each round of the effect, as `age` does; effect.Seconds() is the clock that
  // runs on.
  float Seconds() const { return age * (effect.duration + effect.lifetime); }
};
}

// From -0.5 to 0.5 on each axis for dice from 0 to 1. It uses up dice 1 to 3, so callers take
// higher ones for whatever should not depend on the place.
static vec3 Scattered(const Particle& particle) {
  return vec3(particle.Dice(1), particle.Dice(2), particle.Dice(3)) - 0.5f;
}
// Angle 0 points along x and a quarter turn along z, which is the order std::atan2(z, x) gives
// back.
static vec3 Round(float angle, float away, float height = 0) {
  return {std::cos(angle) * away, height, std::sin(angle) * away};
}
static float Angle(const Particle& particle) { return particle.Dice(1) * glm::two_pi<float>(); }

// Black smoke that rolls upwards, then lies in the wind.
static void AddPlume(const Drawing& d) {
  for (const Particle& one : d.effect.Particles(34)) {
    if (d.Leaves(one)) continue;
    // The power makes it climb fast at first: at a quarter of its age it has done 0.35 of the
    // rise, about 3 sizes.
    const float risen = std::pow(one.age, 0.75f);
    // Fresh smoke takes only a quarter of the wind's drift, and the full drift from half its age
    // on. That keeps the foot of the plume upright over its source.
    const vec3 at = d.Blown(one.age * d.effect.lifetime) * std::min(1.f, 0.25f + 1.5f * one.age) +
                    vec3(0, 8.5f * risen, 0) + Scattered(one) * (0.5f + 2.6f * one.age);
    // Starts at 0.35 so that the source is never bare, is full at an age of about 0.07, and thins
    // out from 0.35 on.
    const float thick = std::min(1.f, 0.35f + one.age * 9) * (1 - smoothstep(0.35f, 1.f, one.age)),
                grey = 0.016f + 0.07f * one.age * one.age;
    d.Add(Puff::Smoke, at, 0.65f + 2.5f * one.age, {}, one.Dice(4), {grey * 1.08f, grey, grey * 0.97f, 0.95f * thick});
  }
}

static void AddExhaust(const Drawing& d) {
  for (const Particle& one : d.effect.Particles(18)) {
    const vec3 at = d.Blown(one.age * d.effect.lifetime) * 0.5f + vec3(0, 2 * std::sqrt(one.age), 0) +
                    Scattered(one) * (0.15f + 1.1f * one.age);
    const float thick = std::min(1.f, one.age * 12) * std::pow(1 - one.age, 1.5f);
    d.Add(Puff::Smoke, at, 0.4f + 2 * one.age, {}, one.Dice(4), {0.5f, 0.5f, 0.5f, 0.55f * thick});
  }
}

// Tongues that lick upwards, sparks above them, and their light on all around.
static void AddFlames(const Drawing& d) {
  // Two sines of unlike pace keep the beat from repeating plainly, within 0.7 to 1. The place
  // shifts one of them, so that neighbouring fires do not flicker together.
  const float flicker =
      0.85f + 0.15f * std::sin(d.effect.Seconds() * 23 + d.place.x) * std::sin(d.effect.Seconds() * 9.1f);
  for (const Particle& one : d.effect.Particles(16)) {
    if (d.Leaves(one)) continue;
    const vec3 root = Scattered(one) * vec3(1.7f, 0.3f, 1.7f) * (1 - 0.5f * one.age);
    const float heat = std::min(1.f, one.age * 6) * (1 - smoothstep(0.35f, 1.f, one.age)),
                tall = 0.9f + 0.8f * one.Dice(5);
    // Upwards plus what the air moves in 0.12 seconds. It serves as both path and stretch, so
    // tongues point the way they travel.
    const vec3 lean = d.Blown(0.12f) + vec3(0, 1, 0);
    d.Add(Puff::Fire, root + lean * (tall * 0.6f + 1.3f * one.age), 0.62f * (1 - 0.45f * one.age), lean * tall,
          one.Dice(4), {7, 2.7f, 0.7f, heat});
    if (one.Dice(6) < 0.4f)
      d.Add(Puff::Streak, root + lean * (1 + 4 * one.age) + Scattered(one) * 2.5f * one.age, 0.035f, lean * 0.16f, 0,
            {9, 3.6f, 0.8f, 1 - one.age});
  }
  d.Add(Puff::Glow, {0, 0.9f, 0}, 3.4f, {}, 0, vec4(0.6f, 0.2f, 0.04f, flicker));
  d.Light({0, 1.2f, 0}, 7, vec3(3.4f, 1.1f, 0.25f) * flicker);
  // Only fires lower than six sizes light up the water: at size 5, those below 30 metres.
  if (d.place.y < d.size * 6)
    d.Add(Puff::Gleam, d.Down() + vec3(0, 0.1f, 0), 3.6f, {}, 0.3f, vec4(0.9f, 0.32f, 0.07f, 0.5f * flicker));
}

static void AddSpray(const Drawing& d) {
  for (const Particle& one : d.effect.Particles(16)) {
    if (d.Leaves(one)) continue;
    const vec3 way = Scattered(one) * vec3(1.8f, 0, 1.8f);
    // A throw that starts and ends at 0 and is highest at half its age, with 3.2 * 0.25 = 0.8
    // sizes.
    const float height = 3.2f * one.age * (1 - one.age);
    const bool isMist = one.number % 3 == 0;
    d.Add(isMist ? Puff::Smoke : Puff::Spray, way * (0.4f + one.age) + vec3(0, height, 0), 0.3f + 0.45f * one.age, {},
          one.Dice(4), kWater * vec4(1, 1, 1, (isMist ? 0.5f : 0.95f) * (1 - one.age)));
  }
}

// Short streaks of light on a ring that rises.
static void AddLights(const Drawing& d) {
  // The half sine in the alpha is 0 at both ends of a life, so no streak pops in or out.
  for (const Particle& one : d.effect.Particles(22))
    d.Add(Puff::Streak, Round(Angle(one), 0.55f + 0.45f * one.Dice(2), 0.1f + 0.9f * one.age), 0.022f, {0, 0.13f, 0}, 0,
          {5, 5, 5, std::sin(glm::pi<float>() * one.age)});
}

// Lights fly out from its middle, slow down, and sink.
static void AddFirework(const Drawing& d) {
  constexpr int kLights = 90;
  for (int i = 0; i < kLights; ++i) {
    // All share the age of the effect, so they burst together. Multiplying the salt by the count
    // gives each salt its own run of 90 numbers, and two fireworks share none.
    const Particle one{d.effect.Salt() * kLights + i, d.age};
    // An even throw for the height, with the matching radius below, spreads the lights evenly over
    // a ball instead of crowding them at the poles. Half way through its age a light has flown
    // 0.875 of its way.
    const float up = 2 * one.Dice(2) - 1, flown = 1 - std::pow(1 - one.age, 3.f);
    const vec3 way = Round(Angle(one), std::sqrt(1 - up * up), up) * (0.85f + 0.15f * one.Dice(3));
    const float bright = 3 * (1 - one.age * one.age);
    d.Add(Puff::Streak, way * flown - vec3(0, 0.3f * one.age * one.age, 0), 0.02f, way * 0.09f * (1.2f - one.age), 0,
          {bright, bright, bright, 1 - smoothstep(0.6f, 1.f, one.age)});
  }
  d.Add(Puff::Glow, {}, 1.2f, {}, 0, {1, 1, 1, 0.5f * (1 - d.age)});
}

static void AddRibbons(const Drawing& d) {
  static constexpr vec3 kPaper[] = {
      {0.9f, 0.55f, 0.06f}, {0.8f, 0.06f, 0.04f}, {0.03f, 0.3f, 0.8f}, {0.9f, 0.9f, 0.85f}};
  for (const Particle& one : d.effect.Particles(220)) {
    // The angle of the tumbling paper: a start of its own, then 14 to 26 radians over its life.
    const float turns = one.Dice(4) * 6 + one.age * (14 + 12 * one.Dice(5));
    const vec3 at{2 * one.Dice(1) - 1 + 0.05f * std::sin(turns), 1 - one.age, 2 * one.Dice(2) - 1 + 0.1f * one.age};
    const vec3 lies{std::cos(turns), 0.7f * std::sin(turns * 0.7f), std::sin(turns)};
    // Full after the first sixth of its life and fading over the last sixth, so paper neither pops
    // in at the top nor vanishes at the bottom.
    d.Add(Puff::Smoke, at, 0.013f, lies * 0.03f, one.Dice(6),
          {kPaper[one.number % 4], std::min(1.f, 6 * std::min(one.age, 1 - one.age))});
  }
}

// Thick puffs that hardly move; those near the middle stand higher. Who stands in it still sees his own ship.
static void AddBank(const Drawing& d) {
  // Nearer than 0.7 sizes the bank keeps 0.12 of its strength, beyond 1.5 sizes 0.9; at 1.1 it is
  // half way, 0.51.
  const float away = glm::distance(d.place, d.world.camera.eye) / d.size,
              seen = mix(0.12f, 0.9f, smoothstep(0.7f, 1.5f, away));
  for (const Particle& one : d.effect.Particles(48)) {
    // The root spreads the puffs evenly over the disc; without it they would crowd in the middle.
    const float out = std::sqrt(one.Dice(2)) * 0.8f, thick = std::sin(glm::pi<float>() * one.age);
    d.Add(Puff::Smoke, Round(Angle(one) + one.age * 0.3f, out, (0.12f + 0.2f * one.Dice(3)) * (1.2f - out)), 0.34f, {},
          one.Dice(4), {0.42f, 0.44f, 0.46f, seen * std::min(1.f, thick * 3)});
  }
}

// Falls through a box round the effect, which goes along with the camera. `speed`: metres a second.
static void AddFalling(const Drawing& d, float speed, vec3 streak, float size) {
  constexpr int kDrops = 220;
  constexpr float kBox = 36;   // metres
  for (int i = 0; i < kDrops; ++i) {
    const Particle drop{i, 0};
    if (d.Leaves(drop)) continue;
    // The fraction sends a drop back to the top when it leaves the bottom. At speed 30 it crosses
    // 30 / 36 = 0.83 of the box a second, times 0.8 to 1.2, so that drops do not fall in step.
    const float fall = glm::fract(drop.Dice(2) + d.effect.Seconds() * speed / kBox * (0.8f + 0.4f * drop.Dice(4)));
    const vec3 in{drop.Dice(1) - 0.5f, 0.5f - fall, drop.Dice(3) - 0.5f};
    const vec3 at = d.place + in * kBox;
    const float seen = smoothstep(5.f, 14.f, glm::distance(at, d.world.camera.eye));   // none right before the lens
    // Goes round Drawing::Add because these places and sizes are already in metres and must not
    // grow with the effect.
    d.world.puffs.push_back(
        {at, size, streak, drop.Dice(5), d.effect.colour * vec4(0.75f, 0.8f, 0.86f, 0.55f * seen), Puff::Smoke});
  }
}

// Where drops strike the sea round the effect: it jumps up in small crowns.
static void AddDropsOnSea(const Drawing& d) {
  constexpr int kCrowns = 130;
  constexpr float kField = 260, kLasts = 0.35f;   // metres, seconds
  const vec3 middle = d.place + vec3(d.ahead.x, 0, d.ahead.z) * kField * 0.5f;
  for (int i = 0; i < kCrowns; ++i) {
    // The share of `i` staggers the crowns, so that they do not all rise at once.
    const float passed = d.effect.Seconds() / kLasts + float(i) / kCrowns, age = glm::fract(passed);
    // The whole part counts the lives gone by, so each new life throws new dice and lands
    // elsewhere. At 0.7 seconds crown 65 has passed 2.5 lives: its age is 0.5 and its number 2 *
    // 130 + 65 = 325.
    const Particle crown{int(passed) * kCrowns + i, age};
    if (d.Leaves(crown)) continue;
    const vec3 in = vec3(crown.Dice(1), 0, crown.Dice(2)) * kField;
    // Shifts the crown by whole fields to the copy nearest the middle. With 10 in the field and
    // the middle at 300, round(290 / 260) is 1 and it stands at 270.
    const vec3 at = in + kField * glm::round((middle - in) / kField);   // stays where it is while the effect moves on
    d.world.puffs.push_back({{at.x, 0.6f + age, at.z},
                             0.5f + 0.9f * age,
                             {0, 0.8f + 1.2f * age, 0},
                             crown.Dice(3),
                             kWater * vec4(1, 1, 1, 0.9f * (1 - age)),
                             Puff::Jet});
  }
}
static void AddRain(const Drawing& d) {
  AddFalling(d, 30, {0.12f, 1.3f, 0.05f}, 0.03f);
  AddDropsOnSea(d);
}

// Now and then a flash behind the clouds, or a bolt that comes down far off. `size`: 1.
static void AddLightning(const Drawing& d) {
  constexpr float kPause = 5, kLasts = 0.35f, kAway = 2600, kHigh = 700;   // seconds, metres
  // One number for each 5 seconds, so a bolt keeps its dice and its shape while it lasts.
  const Particle bolt{int(d.effect.Seconds() / kPause), 0};
  // The start is drawn from the first 4.65 seconds so that the whole flash fits before the next
  // number. At 12 seconds, with a die of 0.4, bolt 2 began at 1.86 and is 0.14 old.
  const float since = std::fmod(d.effect.Seconds(), kPause) - bolt.Dice(1) * (kPause - kLasts);
  if (since < 0 || since > kLasts) return;
  // Fades over its time and stutters: 0.07 seconds at full, 0.05 at 0.35, then again.
  const float bright = (1 - since / kLasts) * (std::fmod(since, 0.12f) < 0.07f ? 1 : 0.35f);
  // Up to half a radian to either side for dice from 0 to 1. Round takes the angle from x towards
  // z, hence z first; AddTrack has it the other way about.
  const float heading = std::atan2(d.ahead.z, d.ahead.x) + bolt.Dice(2) - 0.5f;   // where one looks
  const vec3 foot = d.place * vec3(1, 0, 1) + Round(heading, kAway);
  vec3 at = foot + vec3(0, kHigh, 0);
  d.world.puffs.push_back({at, 1100, {}, 0, vec4(0.4f, 0.48f, 0.75f, bright), Puff::Glow});
  d.world.puffs.push_back({foot * 0.6f + d.place * 0.4f * vec3(1, 0, 1) + vec3(0, 2, 0),
                           420,
                           {},
                           0.3f,
                           vec4(0.1f, 0.13f, 0.2f, bright),
                           Puff::Gleam});
  // Stands above the effect, not at the distant foot, so that its reach of 2800 metres covers what
  // is near.
  d.world.lights.push_back({d.place + vec3(0, kHigh, 0), 4 * kHigh, vec3(1.2f, 1.5f, 2.2f) * bright});
  constexpr int kKinks = 18;
  for (int i = 1; i <= kKinks; ++i) {
    // 64 is more than the kinks of a bolt, so successive bolts share no numbers. Keep it above
    // kKinks.
    const Particle kink{bolt.number * 64 + i, 0};
    const vec3 next = foot + vec3(0, kHigh * float(kKinks - i) / kKinks, 0) + Scattered(kink) * vec3(75, 20, 75) +
                      vec3(60, 0, 60) * std::sin(i * 0.55f + bolt.number);
    d.world.puffs.push_back({(at + next) * 0.5f, 5, (next - at) * 0.75f, 0, vec4(8, 9, 13, bright), Puff::Streak});
    if (i % 5 == 2)   // a branch that ends in the air
      d.world.puffs.push_back({next + Scattered(kink) * vec3(120, 0, 120) - vec3(0, 45, 0), 3,
                               Scattered(kink) * vec3(-130, 0, -130) + vec3(0, 50, 0), 0, vec4(5, 6, 9, bright),
                               Puff::Streak});
    // The next piece starts where this one ended; without this the bolt falls apart.
    at = next;
  }
}

void AddBowWave(view::World& world, vec3 bow, vec3 ahead, float width, float speed) {
  constexpr int kSheets = 9;   // on each side
  // `ahead` turned by a quarter in the level plane. It must be level and of length 1, or the
  // sheets spread unevenly.
  const vec3 side{ahead.z, 0, -ahead.x};
  // Grows with the square of the speed: 0.1 of the width at 1, 0.4 at 2.
  const float most = width * 0.1f * speed * speed;
  for (int i = 0; i < 2 * kSheets; ++i) {
    // i / 2 gives both sheets of a pair the same age, while i % 2 below picks the side. Their
    // numbers differ, so their heights do too.
    const float passed = world.seconds * (0.7f + 0.5f * speed) + float(i / 2) / kSheets, age = glm::fract(passed);
    const Particle sheet{int(passed) * 64 + i, age};
    const float high = most * (0.6f + 0.7f * sheet.Dice(1)), out = 0.03f + 0.62f * std::pow(age, 0.7f);
    const vec3 at = bow + (side * (i % 2 ? out : -out) - ahead * (0.1f + 2.2f * age)) * width +
                    vec3(0, high * (0.3f + 3 * age * (1 - age)), 0);
    world.puffs.push_back(
        {at, high * (0.7f + 0.5f * age), (side * (i % 2 ? 0.3f : -0.3f) - ahead + vec3(0, 0.5f - age, 0)) * high * 4.5f,
         sheet.Dice(2), kWater * vec4(1, 1, 1, 0.75f * std::min(1.f, age * 5) * (1 - age)), Puff::Smoke});
  }
}

// What comes at once and changes as a whole.

static vec3 Thrown(const Particle& particle) {   // upwards and to all sides
  return Round(Angle(particle), 0.35f + 0.65f * particle.Dice(2), 0.5f + 0.9f * particle.Dice(3));
}

// Shoots up within a third of a second, hangs, and comes down heavily; mist stays and drifts off.
static void AddColumn(const Drawing& d) {
  const float age = d.age, peak = 0.4f, falls = smoothstep(peak, 0.9f, age);
  // `slow` stretches the time to the peak. At an age of 0.2 and `slow` 1, part is 0.5 and the
  // height 0.84; at 0.8 part is 2 and 0.2 remains. The branch keeps a negative base away from the
  // broken power, and the maximum stops the fall at the sea.
  const auto height = [&](float slow) {   // of water that left the sea together
    const float part = age / (peak * slow);
    return std::max(0.f, part < 1 ? 1 - std::pow(1 - part, 2.6f) : 1 - 0.8f * std::pow(part - 1, 2.f));
  };
  // The place goes in so that splashes of the same salt side by side do not look alike.
  const int salt = d.effect.Salt() + int(d.place.x * 7);
  constexpr float kDeep = 75;   // metres: what burst below the surface lifts it first
  const bool isDeep = d.size > kDeep;
  // Stays 0 for smaller bursts, and the loop below then does not run at all.
  const float dome = isDeep ? smoothstep(0.f, 0.05f, age) * (1 - smoothstep(0.1f, 0.3f, age)) : 0;
  for (int i = 0; dome > 0 && i < 8; ++i) {
    const Particle lump{i + salt + 120, age};
    d.Add(Puff::Smoke, Round(Angle(lump), 0.16f * lump.Dice(2), 0.05f + 0.5f * age), 0.12f + 0.3f * age, {},
          lump.Dice(5), kWater * vec4(1, 1, 1, dome));
  }
  for (int i = 0; i < 15; ++i) {   // the outer jets lean out, stay low and fall first
    const Particle jet{i + salt, age};
    // The first six are drawn whatever the share, so a distant column thins out but keeps its
    // core.
    if (i > 5 && d.Leaves(jet)) continue;
    // The outermost jet peaks at 0.6 of the time and reaches 0.3 of the height.
    const float off = i / 14.f, tall = height(1 - 0.4f * off) * (1 - 0.7f * off) * (0.85f + 0.15f * jet.Dice(4));
    if (tall < 0.03f) continue;
    const vec3 way = Round(Angle(jet), off * (0.22f + 0.3f * age), 1);
    d.Add(Puff::Jet, way * tall * 0.5f + Round(Angle(jet), 0.07f * off),
          (isDeep ? 0.15f : 0.1f) + 0.07f * age + 0.04f * off, way * tall * 0.54f, jet.Dice(5),
          kWater * vec4(1, 1, 1, 1 - smoothstep(0.5f, 0.95f, age)));
  }
  for (int i = 0; i < 12; ++i) {   // clots at the top, which come apart and rain down
    // The offsets 0, 40, 80 and 120 keep the dice of jets, clots, mist and lumps apart. No group
    // may grow past the gap to the next.
    const Particle clot{i + salt + 40, age};
    if (d.Leaves(clot)) continue;
    const float up = height(0.8f + 0.4f * clot.Dice(3)) * (0.5f + 0.5f * clot.Dice(2));
    if (up < 0.03f) continue;
    d.Add(Puff::Spray, Round(Angle(clot), (0.03f + 0.22f * age) * clot.Dice(6), up), 0.08f + 0.17f * age,
          {0, 0.09f + 0.2f * age + 0.15f * falls, 0}, clot.Dice(5),
          kWater * vec4(1, 1, 1, 0.95f * (1 - smoothstep(0.6f, 1.f, age))));
  }
  for (int i = 0; i < 12; ++i) {   // a skirt of foam round its foot, then mist that goes with the wind
    const Particle mist{i + salt + 80, age};
    if (d.Leaves(mist)) continue;
    const bool isMist = i % 3 == 0;
    const float out = 0.06f + 0.24f * std::sqrt(age),
                rise = isMist ? 0.1f + 0.2f * falls : 0.03f + 0.3f * age * (0.9f - age);
    // Seconds() already grows with the age, so the drift grows with its square: little at first,
    // then more and more.
    const vec3 at =
        Round(glm::two_pi<float>() * i / 12, isMist ? out * 0.4f : out, rise) + d.Blown(d.Seconds()) * age * 0.7f;
    d.Add(isMist ? Puff::Smoke : Puff::Spray, at, isMist ? 0.1f + 0.22f * age : 0.08f + 0.11f * std::sqrt(age), {},
          mist.Dice(5),
          kWater * vec4(1, 1, 1, (isMist ? 0.45f : 1) * std::min(1.f, age * 12) * (1 - smoothstep(0.35f, 1.f, age))));
  }
  d.Mark(view::WaterMark::Splash, 0.75f, 0, age);
}

// A white flash, a ball of fire that cools to smoke, sparks, and wreckage that falls. Large ones throw up a pillar of
// fire and strike the sea.
static void AddBlast(const Drawing& d) {
  // Small blasts open faster: at an age of 0.1 they have 0.75 of their growth, large ones 0.47.
  const float age = d.age, flash = 1 - smoothstep(0.02f, 0.1f, age),
              grown = 1 - std::pow(1 - age, d.size > 14 ? 6.f : 13.f);
  const bool isLarge = d.size > 14;
  const int salt = d.effect.Salt();
  const vec3 toEye = glm::normalize(d.world.camera.eye - d.place);
  // The inverse cancels the tint that Add puts on; fire and sparks are passed without it and keep
  // the tint. Each channel of the colour must be above 0.
  const vec4 own = 1.f / d.effect.colour;   // smoke and wreckage take no colour
  if (flash > 0) {
    d.Add(Puff::Glow, {0, 0.2f, 0}, 3, {}, 0, {0.8f, 0.36f, 0.11f, flash});
    d.Add(Puff::Gleam, d.Down() + vec3(0, 0.1f, 0), 2.6f, {}, 0.3f, {0.3f, 0.14f, 0.05f, flash});
  }
  if (age < 0.45f) d.Light(toEye + vec3(0, 1, 0), 6, vec3(7.5f, 3, 0.8f) * (1 - age / 0.45f));
  const int clouds = isLarge ? 17 : 10;
  for (int i = 0; i < clouds; ++i) {
    const Particle cloud{i + salt, age};
    if (i > 3 && d.Leaves(cloud)) continue;
    // Clouds 0 to 9 form the ball, and 10 to 16 stack up from 0.42 to 2.94. Small blasts have only
    // ten clouds and so no pillar.
    const float high = i < 10 ? 0 : (i - 9) * 0.42f;   // the pillar
    const vec3 at = (Thrown(cloud) - vec3(0, 0.5f, 0)) * (0.15f + 1.1f * grown) * (high > 0 ? 0.4f + 0.1f * high : 1) +
                    vec3(0, high * grown * 1.5f + 1.3f * age, 0) + d.Blown(d.Seconds()) * age;
    // The age at which a cloud stops burning, sooner in small blasts. At size 4 with a die of 0.5
    // it is 0.31 * 0.5 = 0.155, with full fire until 0.062.
    const float cools = (0.16f + 0.3f * cloud.Dice(7)) * glm::clamp(d.size / 8, 0.3f, 1.f),
                fire = 1 - smoothstep(cools * 0.4f, cools, age);
    const float grey = 0.025f + 0.09f * age, wide = 0.3f + 1.0f * grown + 0.25f * age;
    d.Add(Puff::Smoke, at, wide, {}, cloud.Dice(5),
          own * vec4(grey * 1.1f, grey, grey * 0.95f,
                     (isLarge ? 0.97f : 0.66f) * smoothstep(0.03f, 0.12f, age) *
                         (1 - smoothstep(isLarge ? 0.35f : 0.2f, 1.f, age))));
    // Moved towards the eye, so that the fire lies before its own smoke and is not hidden by it.
    if (fire > 0)
      d.Add(Puff::Fire, at + toEye * 0.35f * grown, wide * 0.9f, {}, cloud.Dice(6),
            vec4(mix(vec3(3.6f, 0.85f, 0.14f), vec3(8.5f, 3.3f, 0.8f), fire * fire), 0.25f + 0.75f * fire));
  }
  for (int i = 0; i < (isLarge ? 30 : 18); ++i) {
    const Particle piece{i + salt + 20, age};
    if (d.Leaves(piece)) continue;
    const float far = 2.2f * (0.5f + 0.9f * piece.Dice(6)), drag = 1 - std::pow(1 - age, 2.4f);
    const vec3 at = Thrown(piece) * far * drag - vec3(0, 2.8f * age * age, 0);
    // Wreckage that has reached the sea is gone.
    if (d.place.y + at.y * d.size < 0) continue;
    const vec3 way = Thrown(piece) * (1 - age) - vec3(0, 1.6f * age, 0);
    // Two pieces in three glow until an age of 0.6 and then show nothing; the third trails smoke
    // to the end.
    if (i % 3 && age < 0.6f)
      d.Add(Puff::Streak, at, 0.04f, way * 0.4f, 0, {14, 6, 1.5f, 1 - age / 0.6f});
    else if (i % 3 == 0)   // trails smoke
      for (int puff = 0; puff < 3; ++puff)
        d.Add(Puff::Smoke, at - way * 0.22f * float(puff), 0.06f + 0.08f * piece.Dice(7) + 0.12f * age + 0.03f * puff,
              {}, piece.Dice(5 + puff), own * vec4(0.03f, 0.028f, 0.026f, (1 - age) * (1 - 0.25f * puff)));
  }
  if (isLarge) d.Mark(view::WaterMark::Blast, 3.2f, 1, age);
}

// A tongue of fire, a ring on the water below, and brown smoke that is thrown ahead, slows down and drifts away.
static void AddMuzzle(const Drawing& d) {
  const float age = d.age, flash = 1 - smoothstep(0.035f, 0.11f, age), thrown = 1 - std::pow(1 - age, 7.f);
  // The direction goes in so that guns of the same salt that point elsewhere get other smoke.
  const int salt = d.effect.Salt() + int(d.ahead.x * 50);
  if (flash > 0) {
    const float out = 0.9f + 3 * age;
    d.Add(Puff::Fire, d.ahead * 1.9f * out, 0.8f, d.ahead * 2.2f * out, 0.31f, {12, 4.6f, 1.1f, flash});
    d.Add(Puff::Fire, d.ahead * 0.9f, 0.9f, {}, 0.7f, {15, 7, 2.2f, flash});
    d.Light(d.ahead * 1.5f + vec3(0, 0.6f, 0), 6, vec3(7, 3.2f, 1) * flash);
    d.Add(Puff::Glow, d.ahead * 1.2f, 2.8f, {}, 0, {0.45f, 0.2f, 0.06f, flash});
    d.Add(Puff::Gleam, d.Down() + d.ahead * vec3(1.5f, 0, 1.5f) + vec3(0, 0.15f, 0), 2.2f, {}, 0.3f,
          {0.2f, 0.085f, 0.025f, flash});
  }
  for (int i = 0; i < 11; ++i) {
    const Particle cloud{i + salt, age};
    if (d.Leaves(cloud)) continue;
    const float far = i / 10.f;
    // Cloud 0 ends 0.4 sizes out and cloud 10 at 4.2, before scatter and wind. Each starts at 0.3
    // of its way, so the smoke is a streak from the first moment.
    const vec3 at = d.ahead * (0.4f + far * 3.8f) * (0.3f + 0.7f * thrown) + Scattered(cloud) * (0.3f + 1.2f * thrown) +
                    vec3(0, 0.8f * age, 0) + d.Blown(d.Seconds()) * age;
    const float thick = smoothstep(0.01f, 0.08f, age) * (1 - smoothstep(0.1f, 1.f, age));
    // Dividing by the colour cancels the tint from Add, so only the flash takes it.
    d.Add(Puff::Smoke, at, 0.4f + (0.85f - 0.35f * far) * thrown + 0.6f * age, {}, cloud.Dice(5),
          vec4(mix(vec3(0.2f, 0.14f, 0.09f), vec3(0.3f, 0.275f, 0.25f), smoothstep(0.f, 0.5f, age)), 0.85f * thick) /
              d.effect.colour);
  }
  constexpr float kHeavy = 5;   // metres
  // Pushed directly because Mark places rings right below the effect, and this one lies two sizes
  // ahead. It has run its course at two thirds of the age.
  if (d.size > kHeavy)
    d.world.marks.push_back({{d.place.x + d.ahead.x * d.size * 2, d.place.z + d.ahead.z * d.size * 2},
                             0,
                             view::WaterMark::Blast,
                             1,
                             d.size * 4.2f,
                             1.25f,
                             std::min(1.f, age * 1.5f)});
}

// Two blinks, as the turrets of a ship beyond sight fire one after the other; each with a thin ray to both sides.
static void AddFlash(const Drawing& d) {
  const vec3 toEye = d.world.camera.eye - d.place;
  // Measures from here on are parts of the picture, so the blink looks equally large at any
  // distance. At 10000 metres and 60 degrees this is about 5774 metres.
  const float tall = glm::length(toEye) * std::tan(glm::radians(d.world.camera.fieldOfView) / 2);   // half the picture
  const vec3 side = glm::normalize(glm::cross(toEye, vec3(0, 1, 0))), at = d.place + vec3(0, tall * 0.035f, 0);
  // The blinks run from 0 to 0.6 and from 0.34 to 0.94 of the age, so they overlap.
  for (const float begins : {0.f, 0.34f}) {
    const float age = (d.age - begins) / 0.6f;
    if (age < 0 || age > 1) continue;
    const float bright = std::min(1.f, age * 12) * std::pow(1 - age, 2.f) * (begins > 0 ? 0.7f : 1);
    const auto add = [&](Puff::Kind kind, float size, vec3 ray, vec3 tone) {
      // Shifting by the ray itself sets each streak beside the core; the glows have no ray and
      // stay in the middle.
      d.world.puffs.push_back({at + (side * begins * 0.03f - ray) * tall, tall * size, ray * tall, 0,
                               d.effect.colour * vec4(tone, bright), float(kind)});
    };
    add(Puff::Glow, 0.13f, {}, {1.3f, 0.46f, 0.08f});
    add(Puff::Glow, 0.032f, {}, {11, 6, 2});
    for (const float way : {-1.f, 1.f}) add(Puff::Streak, 0.005f, side * way * 0.055f, {9, 4, 1.2f});
  }
}

static void AddRounds(const Drawing& d) {
  // The size is the range here. The scatter grows with the way flown: at size 1000 up to 20 metres
  // on each axis at the end.
  for (const Particle& round : d.effect.Particles(16))
    d.Add(Puff::Streak, (d.ahead + Scattered(round) * 0.04f) * round.age, 0.0016f, d.ahead * 0.02f, 0,
          {9, 9, 9, 1 - 0.6f * round.age});
}

static void AddCourse(const Drawing& d) {
  constexpr int kDashes = 30;
  constexpr float kWidth = 1.5f, kPace = 0.5f;   // metres; dashes a second
  for (int i = 0; i < kDashes; ++i) {
    // Each dash moves on by one gap in 2 seconds, then takes over the place of the next one as the
    // fraction falls to 0. The fading at both ends hides the jump.
    const float part = (i + glm::fract(d.effect.Seconds() * kPace)) / kDashes;
    const float seen = std::min(1.f, part * 12) * (1 - part * part);
    d.world.puffs.push_back({vec3(d.place.x, 1.2f, d.place.z) + d.ahead * d.size * part, kWidth,
                             d.ahead * (d.size / kDashes * 0.3f), 0, d.effect.colour * vec4(2.2f, 2.2f, 2.2f, seen),
                             Puff::Streak});
  }
}

// Foam, and in its first half a dye in the colour of the effect, which stays where it was left. Without alpha: none.
static void AddTrack(const Drawing& d, float speed) {
  constexpr float kGap = 3;   // metres from cloud to cloud
  d.world.marks.push_back({{d.place.x, d.place.z},
                           std::atan2(d.ahead.x, d.ahead.z),
                           view::WaterMark::Torpedo,
                           d.size * 0.014f,
                           d.size,
                           1,
                           0});
  if (d.effect.colour.a == 0) return;
  // The distance along the course, which needs `ahead` of length 1. At size 200, after 4 seconds
  // at 20 metres a second, the dye reaches back min(100, 80) = 80 metres.
  const float now = glm::dot(d.place, d.ahead), longest = d.size / 2,
              begin = now - std::min(longest, d.effect.Seconds() * speed);
  // Clouds sit at multiples of the gap, not at steps from the torpedo, so they stay put as it runs
  // on. With `now` at 100 the first is at 99, then 96.
  for (float at = std::floor(now / kGap) * kGap; at > begin; at -= kGap) {
    const float age = (now - at) / longest;
    d.world.puffs.push_back({vec3(d.place.x, 1, d.place.z) + d.ahead * (at - now), 1.3f + 2.2f * age,
                             d.ahead * (1.6f * kGap), glm::fract(at * 0.37f), d.effect.colour * vec4(1, 1, 1, 1 - age),
                             Puff::Smoke});
  }
}

void AddEffect(view::World& world, const ParticleEffect& effect, vec3 place, float size, vec3 ahead, vec3 velocity) {
  if (!effect.IsAlive()) return;
  const float whole = effect.duration + effect.lifetime, age = std::fmod(effect.Seconds(), whole) / whole;
  // At size 10 this is 1 at 450 metres and 0.5 at 900; below, it is held at 0.45. The maximum
  // avoids a division by 0 at the eye.
  const float seen = size * 45 / std::max(glm::distance(place, world.camera.eye), 1.f);   // small ones need fewer
  const Drawing d{world, effect,           place, size,
                  ahead, kWind - velocity, age,   effect.share * glm::clamp(seen, 0.45f, 1.f)};
  switch (effect.look) {
    case ParticleEffect::Look::Smoke: return AddPlume(d);
    case ParticleEffect::Look::Exhaust: return AddExhaust(d);
    case ParticleEffect::Look::Fire: return AddFlames(d);
    case ParticleEffect::Look::Spray: return AddSpray(d);
    case ParticleEffect::Look::Splash: return AddColumn(d);
    case ParticleEffect::Look::Blast: return AddBlast(d);
    case ParticleEffect::Look::Muzzle: return AddMuzzle(d);
    case ParticleEffect::Look::Flash: return AddFlash(d);
    case ParticleEffect::Look::Tracer:   // a white core in coloured light
      d.Add(Puff::Streak, {}, 0.075f, ahead, 0, {10, 10, 10, 1});
      // Past Add, so that the core stays white whatever the colour of the effect.
      return world.puffs.push_back(
          {place + ahead * size * 0.35f, size * 0.03f, ahead * size * 0.6f, 0, {14, 13, 11, 1}, Puff::Streak});
    case ParticleEffect::Look::Track: return AddTrack(d, glm::length(velocity));
    case ParticleEffect::Look::Flak: return AddRounds(d);
    case ParticleEffect::Look::Course: return AddCourse(d);
    case ParticleEffect::Look::Lights: return AddLights(d);
    case ParticleEffect::Look::Firework: return AddFirework(d);
    case ParticleEffect::Look::Ribbons: return AddRibbons(d);
    case ParticleEffect::Look::Bank: return AddBank(d);
    case ParticleEffect::Look::Rain: return AddRain(d);
    case ParticleEffect::Look::Storm: AddLightning(d); return AddRain(d);
    // Spreads for 20 seconds and then stays. It takes the running clock, as `age` would start it
    // again each round.
    case ParticleEffect::Look::Slick: return d.Mark(view::WaterMark::Slick, 1, 1, std::min(effect.Seconds() / 20, 1.f));
    case ParticleEffect::Look::Snow: return AddFalling(d, 2.5f, {}, 0.07f);
    default: return;
  }
}
