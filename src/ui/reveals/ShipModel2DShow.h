// Things that are won, shown large and alive on a screen: ships in their paints, shells that fly, mascots, titles.
//   ShipModel2DShow::ShowModel(ModelType::Paint, paint, *mStage);
#pragma once
#include "engine/scene/scene_object.h"

enum class ModelType {
  Ship = 1,
  Paint,
  CharacterSkin,   // of a commander's head
  MascotSkin,
  Title,
  KillBroadcast,
  KillSpecialEffects
};

namespace ShipModel2DShow {
// Below the stage, in place of what it showed before; as large as that. None: there is no such thing.
Weak<SceneObject> ShowModel(ModelType type, std::uint32_t id, SceneObject& stage,
                            const List<std::uint32_t>& paints = {});
void Hide(SceneObject& stage);
}
