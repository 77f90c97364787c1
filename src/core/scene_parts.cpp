// What templates of scenes are made of: Interface(layer=5 depth=0), View(from=0,12,-95 to=0,8,0 angle=45),
// Music(name=bgm1).
#include <glm/gtc/quaternion.hpp>

#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/widgets/interface.h"
#include "engine/world/audio_source.h"
#include "engine/world/camera.h"
#include "settings/sound_player.h"

// Takes x, y and z in this order: "0,12,-95" stands 12 up and 95 back. The text must have all
// three parts, as their count isn't checked.
static glm::vec3 Place(const std::string& text) {
  const List<std::string> parts = Split(text, ",");
  return {ParseStrict<float>(parts[0]), ParseStrict<float>(parts[1]), ParseStrict<float>(parts[2])};
}

static const ComponentWord kInterface{"Interface", [](SceneObject& object, const TemplateSettings& settings) {
  object.layer = int(settings.Number("layer"));
  object.Add<UICamera>().depth = int(settings.Number("depth"));
}};

static const ComponentWord kView{"View", [](SceneObject& object, const TemplateSettings& settings) {
  object.tag = "MainCamera";
  object.position = Place(settings.Text("from"));
  // The position has to be set before this line, since the direction is measured from it: from
  // 0,12,-95 to 0,8,0 it is 0,-4,95, ahead and slightly down. The two places must differ, or there
  // is no direction to normalize.
  object.rotation = glm::quatLookAtLH(glm::normalize(Place(settings.Text("to")) - object.position), {0, 1, 0});
  object.Add<Camera>().fieldOfView = settings.Number("angle", 45);
}};

static const ComponentWord kMusic{"Music", [](SceneObject& object, const TemplateSettings& settings) {
  AudioSource& source = object.Add<AudioSource>();
  source.clip = SoundPlayer::GetCachedAudioClip(settings.Text("name"));
  source.loop = true;
}};
