// Solid things in the scene, and the weather round them; together they are what the 3D picture shows.
#pragma once
#include "engine/scene/scene_object.h"
#include "engine/view/machine.h"
#include "engine/view/stage.h"
#include "engine/view/world.h"
#include "engine/world/material.h"

class Camera;

class ModelRenderer : public Component {
 public:
  static constexpr const char* kGlass = "Brackmoor/Transparent/Transparent";   // a shader; "_Alpha": how thick it is

  view::Model model;
  List<view::Mount> mounts;   // turrets of the picture, then its radars
  int radars = 0;
  List<Weak<SceneObject>> turrets;   // whose heading each of them takes; none: at rest
  bool castsShadows = true;
  glm::vec2 lean{0};       // degrees that the picture dips its bow, and leans to starboard
  MaterialSlot material;   // the picture shows its "_DamageAlpha" (soot), "_Darkness" (1: as usual) and "_Alpha";
                           // "_LineColor" leaves but her shape, in this light; one sees through kGlass

  void Show(const view::Machine& machine);
  void Scorch(glm::vec3 place, float width);   // in the scene, and metres; the latest few stay
  void Clean() { mScorches.clear(); }
  void Relink(const Relinker& relink) override {
    for (auto& turret : turrets) relink(turret);
  }
  const List<glm::vec4>& Scorches() const { return mScorches; }

 private:
  List<glm::vec4> mScorches;   // as the picture has them
};

// The white water behind a ship under way. Her object's z axis points along her keel.
class Wake : public Component {
 public:
  float length = 20, width = 2;   // of her hull, in units of the scene
  float speed = 0;                // 0 to 1
};

// Adds something of its own to the picture.
class WorldPart : public Component {
 public:
  virtual void AddTo(view::World& world, glm::vec3 place, float heading) const = 0;   // as the picture has them
};

// A chart spread out in the scene: all that an orthographic camera above it sees.
class ChartSheet : public Component {
 public:
  std::shared_ptr<view::SeaChart> chart;
};

class WeatherSetting : public Component {
 public:
  view::Weather weather;
  float metres = 1;     // that a unit of the scene stands for
  float seaLevel = 0;   // in units of the scene
};

// What the main camera sees of the active scene. False without such a camera.
bool CollectWorld(view::World& world);
void CollectWorld(view::World& world, const Camera& camera);   // what another one sees
