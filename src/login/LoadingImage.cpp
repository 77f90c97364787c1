// The picture behind the loading screen, another one each time. Templates say LoadingImage with a texture; "Logo"
// beside it makes way in battles.
#include "core/random.h"
#include "core/scenes/scene_objects.h"
#include "core/stages/where.h"
#include "data/global/player/server_settings.h"
#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/widgets/picture.h"

namespace {
class LoadingImage : public Component {
 public:
  void Awake() override {
    constexpr int kImages = 11;
    const int drawn = RandomExtract(kImages);   // by rules that may name others
    const int image = (drawn >= 0 && drawn < kImages ? drawn : RandomRange(0, kImages)) + 1;
    Object().Get<Texture>()->path = Format("Loading/Loading{0}", image);
    if (IsInBattle())
      if (const auto logo = GameUtil::FindSubGameObject(Object().Parent(), "Logo")) logo->SetActive(false);
  }
};
}   // namespace
static const ComponentWord kWord{"LoadingImage", AddPlain<LoadingImage>};
