// What is in the 3D scene: camera, weather, ships, land, marks on the water, particles. Plain data, made afresh for
// each frame or kept; the screen draws it (screen.h).
#pragma once
#include <memory>
#include <vector>

#include "engine/view/mesh.h"

namespace view {

struct Weather {
  vec3 sun{0.4f, 0.55f, 0.7f}, sunLight{3.2f, 2.95f, 2.55f};
  vec3 zenith{0.10f, 0.25f, 0.60f}, horizon{0.52f, 0.68f, 0.86f};
  vec3 deepWater{0.006f, 0.040f, 0.068f};
  float clouds = 0.52f, haze = 0.00011f, waves = 1, lamps = 0;
  bool operator==(const Weather&) const = default;
};

struct WorldCamera {
  vec3 eye{0, 40, -200}, target{0};
  float fieldOfView = 45;   // degrees, vertical

  mat4 Projection(float aspect) const;
  bool operator==(const WorldCamera&) const = default;
  bool SeesTheSame(const WorldCamera& other) const;   // but for a part of a pixel: many come to rest slowly
};

struct Light {   // a fire or a flash
  vec3 place{0};
  float reach = 1;   // metres
  vec3 tone{0};
  bool operator==(const Light&) const = default;
};

struct WorldActor {
  Model model;
  mat4 pose{1};
  std::vector<vec4> mounts;     // pivot and yaw of each turret
  bool shadows = true;          // false for land, which is too large
  bool isGlass = false;         // one sees through it; then `shown` is how thick it is
  vec2 wear{0, 1};              // soot on it, 0 to 1; and how bright it is
  float shown = 1;              // less: it dissolves
  vec3 sketch{0};               // above 0: only its shape is there, in this light
  vec3 finish{-1};              // how smooth, metallic and outlined it is, 0 to 1; below: as its surfaces are
  int radars = 0;               // how many of the mounts, the last ones, turn for ever
  std::vector<vec4> scorches;   // at most four: where it burnt, in its own metres, and how wide
  Light light;                  // that falls on it
};

struct WaterMark {   // see wake.glsl
  enum Kind { Ship, Splash, Torpedo, Blast, Slick };
  vec2 place;
  float heading, kind;
  float halfWidth, length, speed, age;
};

struct Puff {   // see particle.glsl
  enum Kind { Smoke, Fire, Spray, Streak, Jet, Glow, Gleam };
  vec3 place;
  float size;
  vec3 stretch;
  float seed;
  vec4 tone;
  float kind;
};

struct SeaChart;

struct World {
  Weather weather;
  WorldCamera camera;
  std::vector<WorldActor> actors;
  std::vector<WaterMark> marks;
  std::vector<Puff> puffs;
  std::vector<Light> lights;               // each actor gets the strongest
  std::shared_ptr<const SeaChart> chart;   // in place of all these; see sea_chart.h
  vec3 chartSight{0};                      // its middle on the screen, and half the height that is seen
  float seconds = 0;                       // drives waves and the ships' rolling
};

}
