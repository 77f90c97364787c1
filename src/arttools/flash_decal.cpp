// The picture on her bows flashes.
#include "arttools/stage_ship.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/ship_model.h"
#include "core/console_command.h"
#include "core/doors/toasts.h"
#include "engine/scene/clock.h"

namespace {
// It sits on the ship's body and changes only what is shown there. The ship's own look stays as it
// was, so the plain picture can be put back at any time.
class TestShipflash : public Component {
 public:
  Weak<ShipController> ship;
  void Update() override {
    constexpr double kPause = 0.4;   // seconds
    // The remainder runs from 0 to 0.8: at 1.0 s it is 0.2 and the picture is lit, at 1.3 s it is
    // 0.5 and the picture rests.
    Show(std::fmod(gClock.seconds, 2 * kPause) < kPause);
  }
  void OnDestroy() override { Show(false); }

 private:
  void Show(bool isLit) {
    // The exchange stores the new state and hands back the old one, so the look is shown anew only
    // at a change and not in each frame.
    if (!ship || std::exchange(mIsLit, isLit) == isLit) return;
    view::ShipSpec look = ship->Look();
    if (isLit) {
      look.decal.ground = glm::vec3(1);
      look.decal.ink = glm::vec3(1, 0.8f, 0.2f);
    }
    ShowLook(Object(), look);
  }
  bool mIsLit = false;
};
}
const ConsoleCommand kFlash{"FlashDecal", "The picture on the ship's bows flashes; once more: rests.",
                            [](const List<std::string>&) {
                              const auto ship = StageShip();
                              if (!ship) return;
                              // A second call takes the component away, and its OnDestroy puts the
                              // plain look back if the picture was lit just then.
                              if (const auto flashing = ship->GetActorBody()->Get<TestShipflash>())
                                return Destroy(Weak<Component>(flashing.Get()));
                              if (ship->Look().decal.figure == view::Decal::None) return ShowToast("she has none");
                              ship->GetActorBody()->Add<TestShipflash>().ship = ship;
                            }};
