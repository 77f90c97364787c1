// Smoke, sparks and the like, for as long as their template says. An effect ends by the clock, whether it is seen or
// not.
#pragma once
#include "engine/scene/scene_object.h"

namespace view {
struct World;
}

class ParticleEffect : public Component {
 public:
  enum class Look {
    Smoke,
    Fire,
    Exhaust,   // thin smoke that drifts off
    Spray,
    Splash,   // a column of water
    Blast,    // a hit
    Muzzle,   // a gun that fires along its z axis
    Flash,    // guns that fire far away: a point of light, as large on the screen from everywhere
    Tracer,   // what flies along it
    Track,    // the foam behind what runs on the water
    Flak,     // a stream of rounds along it
    Course,   // a dashed line on the water along it
    Lights,   // that rise round it
    Bank,     // a low cloud of that radius
    Rain,     // falls round the camera
    Snow,
    Storm,      // rain and lightning
    Slick,      // oil and foam that spread on the water
    Firework,   // bursts into a ball of coloured lights
    Ribbons,    // of paper in many colours that tumble down
    Glow,       // of the interface, like the last ones
    Ring,
    Sparkles,
    Drops,    // water on the lens
    Bubbles   // that rise before it
  };

  Look look = Look::Smoke;
  glm::vec4 colour{1};
  float size = 5;   // of a puff, the height of a splash, the length of a tracer or the radius of a bank,
                    // in units of the scene
  float duration = 0.5f, lifetime = 0.5f;   // seconds: that particles come, that each of them is there
  float every = 0;                          // seconds after which it plays again; 0: once
  bool loop = false, playOnAwake = true;
  float share = 1;   // of its particles that are shown

  void Play();                                       // from the begin, unless it plays
  void Stop();                                       // no more particles come; the last ones fade
  void Rewind();                                     // to the begin, without any
  bool IsPlaying() const;                            // particles still come
  bool IsAlive() const;                              // some are there, or will be
  float Seconds() const;                             // since its begin
  int Salt() const { return int(mBegan * 97); }      // another one each time it plays
  glm::vec3 Velocity() const { return mVelocity; }   // of its object, in units a second

  struct Particle {
    int number;                   // no two are the same
    float age;                    // 0 to 1
    float Dice(int salt) const;   // 0 to 1, always the same for a particle and a salt
  };
  List<Particle> Particles(int count) const;   // at most so many at a time, the oldest first

  void OnEnable() override;
  void Update() override;

 private:
  double LastComes() const;
  void NoteVelocity();
  double mBegan = -1, mEnds = 0;   // by the clock; below 0: it doesn't run
  bool mIsStopped = false;
  glm::vec3 mWasAt{0}, mVelocity{0};
  bool mHasPlace = false;
};

// In metres; `ahead`: its z axis; `velocity`: how fast it moves.
void AddEffect(view::World& world, const ParticleEffect& effect, glm::vec3 place, float size, glm::vec3 ahead,
               glm::vec3 velocity = glm::vec3(0));
// Sheets of water that a bow throws aside; `speed`: 0 to 1.
void AddBowWave(view::World& world, glm::vec3 bow, glm::vec3 ahead, float width, float speed);
