// The frame rate in a corner.
#include "core/scenes/front_layers.h"
#include "core/scenes/layers.h"
#include "core/stages/where.h"
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/label.h"
#include "ui/common/widgets/frame_rate.h"
#include "ui/framework/lookup.h"
#include "ui/framework/singletons.h"

namespace {
// A component that gives its object a camera at the curtain's depth and hangs the overlay template
// below it when it wakes, then rewrites one label in each late update. A caller does no more than
// ask for the instance; the engine's callbacks do the rest.
class PermanentOverlayManager : public MonoSingleton<PermanentOverlayManager> {
 public:
  static constexpr bool IsNotDestroy = true;

  void Awake() override {
    Object().layer = LAYER_TRANSPARENTFX;
    Object().Add<UICamera>().depth = FrontLayer::Curtain;
    if (auto overlay = NewFromTemplate("PermanentOverlay")) Object().Adopt(std::move(overlay));
    fps = GetUIComponet<Label>(Object(), "FPS");
  }
  void LateUpdate() override {
    const bool isBattle = IsInBattle();
    // The quotient is cut, not rounded: a smoothed delta of 0.0167 s gives 59.
    if (fps) fps->text = isBattle ? "" : Localise("ID_GameArennFps", int(1 / gClock.smoothDelta));
  }

 private:
  Weak<Label> fps;
};
}   // namespace

void ShowFrameRate() { PermanentOverlayManager::Instance(); }
