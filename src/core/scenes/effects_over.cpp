/*
 * Creates a named effect on a picture's object, then limits the effect pictures below it to that
 * picture's size and gives them its depth.
 */
#include "core/scenes/effects_over.h"

#include "core/scenes/scene_objects.h"
#include "engine/widgets/effect_picture.h"

void GameUtil::ShowEffectOver(const Widget& picture, const std::string& effect) {
  SceneObject& object = picture.Object();
  CreateParticle2(&object, effect);
  for (const auto& shown : object.GetBelow<EffectPicture>(true)) {
    shown->width = std::min(shown->width, picture.width);
    shown->height = std::min(shown->height, picture.height);
    shown->depth = picture.depth;
  }
}
