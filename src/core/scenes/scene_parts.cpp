// What templates of scenes are made of: Interface(layer=5 depth=0), View(from=0,12,-95 to=0,8,0 angle=45),
// Music(name=bgm1). Bodies that stop lines and ships: Box(size=100,20,200), Sphere(radius=5), either with center=0,5,0
// and trigger=1. Where ships may go: Ground(size=4000,0,4000 area=0), Obstacle(size=100,20,200).
#include <glm/gtc/quaternion.hpp>

#include "core/scenes/image_effects.h"
#include "core/sound/sound_player.h"
#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/sim/collider.h"
#include "engine/sim/ground.h"
#include "engine/widgets/interface.h"
#include "engine/world/audio_source.h"
#include "engine/world/camera.h"

// Ties template words to small functions that each get the object and the settings of the word,
// and put components on it. The settings are read by name and copied into the component's fields,
// so nothing here keeps state between two objects. Box and Sphere build on the same collider,
// Ground and Obstacle on the same ground component, and all four read their box in one way.
static const ComponentWord kInterface{"Interface", [](SceneObject& object, const TemplateSettings& settings) {
                                        object.layer = int(settings.Number("layer"));
                                        object.Add<UICamera>().depth = int(settings.Number("depth"));
                                      }};

static const ComponentWord kView{"View", [](SceneObject& object, const TemplateSettings& settings) {
                                   object.tag = "MainCamera";
                                   // The position comes first, because the rotation below is
                                   // worked out from it. From 0,12,-95 to 0,8,0 the way is
                                   // 0,-4,95: ahead along z and about 2.4 degrees down. The two
                                   // places must differ, and neither may stand straight above the
                                   // other, or no direction or no upright follows.
                                   object.position = settings.Place("from");
                                   object.rotation = glm::quatLookAtLH(
                                       glm::normalize(settings.Place("to") - object.position), {0, 1, 0});
                                   object.Add<Camera>().fieldOfView = settings.Number("angle", 45);
                                   object.Add<FogControl>();
                                 }};

static const ComponentWord kMusic{"Music", [](SceneObject& object, const TemplateSettings& settings) {
                                    AudioSource& source = object.Add<AudioSource>();
                                    // The clip is null when the name is empty or no such sound is
                                    // found. The source is only prepared here: it is neither
                                    // played nor registered with the sound control.
                                    source.clip = SoundPlayer::GetCachedAudioClip(settings.Text("name"));
                                    source.loop = true;
                                  }};

// The box of a collider or of the ground.
static void ReadBox(auto& component, const TemplateSettings& settings) {
  // A setting that is left out keeps the component's own default instead of becoming zero. Any
  // component with `size` and `center` fits.
  if (settings.Has("size")) component.size = settings.Place("size");
  if (settings.Has("center")) component.center = settings.Place("center");
}

// Gives the collider back so that Sphere can go on with it, while Box leaves its shape at the
// default.
static Collider& AddCollider(SceneObject& object, const TemplateSettings& settings) {
  Collider& collider = object.Add<Collider>();
  ReadBox(collider, settings);
  return collider;
}

static const ComponentWord kBox{
    "Box", [](SceneObject& object, const TemplateSettings& settings) { AddCollider(object, settings); }};

static const ComponentWord kSphere{"Sphere", [](SceneObject& object, const TemplateSettings& settings) {
                                     Collider& sphere = AddCollider(object, settings);
                                     sphere.shape = Collider::Shape::Sphere;
                                     // Without a radius in the template the collider's own stays.
                                     sphere.radius = settings.Number("radius", sphere.radius);
                                   }};

static const ComponentWord kGround{"Ground", [](SceneObject& object, const TemplateSettings& settings) {
                                     Ground& ground = object.Add<Ground>();
                                     ReadBox(ground, settings);
                                     ground.area = int(settings.Number("area"));
                                   }};

static const ComponentWord kObstacle{"Obstacle", [](SceneObject& object, const TemplateSettings& settings) {
                                       Ground& obstacle = object.Add<Ground>();
                                       ReadBox(obstacle, settings);
                                       // The area is what makes an obstacle of a ground piece. It
                                       // is fixed here, so an `area` in the template has no effect
                                       // on this word.
                                       obstacle.area = GroundPiece::kObstacle;
                                     }};
