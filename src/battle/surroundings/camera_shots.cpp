// Short films in battles against the computer: the camera leaves the player's ship, flies, turns, and comes back.
#include "battle/control/CameraSmoothFollow.h"
#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "core/doors/battle.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/tables/meta_data.h"
#include "engine/scene/routine.h"
#include "tables/Stdpvevideo.h"

namespace {
// Plays a chain of rows from Stdpvevideo as one film. PlayPveCamera has ShotsFrom collect the rows
// that move the camera, stops the film before and starts Play, which takes the rig through each
// shot: to its place, then zoom, push and turn as far as the row has them. The rig reports the end
// of each move through a callback that raises sMoves, and Play waits for that before it orders the
// next.
struct Shot {
  Row<Stdpvevideo> row;
  glm::vec3 from{0}, to{0};
};
}   // namespace
// It is static, so that the callback which the rig holds refers to nothing inside a routine that
// may have been stopped.
static int sMoves = 0;   // that the rig has ended

constexpr float kThousandths = 1000;         // the rules' speeds, though they are called times
constexpr glm::vec3 kAboveMasts{0, 25, 0};   // her hull would be in the way

static List<Shot> ShotsFrom(int id) {
  const auto own = PlayerShipController::GetMainPlayerController();
  List<Shot> shots;
  for (List<int> seen; id > 0 && !seen.Contains(id);) {   // a circle ends where it began
    seen.push_back(id);
    const auto row = FindMetaData<Stdpvevideo>(id);
    if (!row) break;
    // Moves on before the test below, so that a row without movement is left out while the chain
    // behind it still plays.
    id = row->next;
    // An amount counts only together with its time. Play tests the same three pairs, so each shot
    // kept here has at least one of these moves.
    const bool moves = (row->zoomscale && row->finishzoomtime) || (row->pushpulldis && row->finishpushpulltime) ||
                       (row->camerarotateangel && row->rotatetime);
    if (!moves) continue;
    // Zero, a negative height and zero again, such as (0, -1, 0), stand for a ship and not for a
    // place. Ships' positions are read once, while the list is built, so a shot does not follow a
    // ship that sails on.
    const bool isFromShip = row->lookx == 0 && row->lookz == 0 && row->looky < 0 && own;
    const bool looksAtShip = row->belookdx == 0 && row->belookdz == 0 && row->belookdy < 0;
    shots.push_back({row, isFromShip ? own->GetPosition() + kAboveMasts : glm::vec3(row->lookx, row->looky, row->lookz),
                     looksAtShip ? Battle().GetShipControllerPosition(row->belookshipid)
                                 : glm::vec3(row->belookdx, row->belookdy, row->belookdz)});
  }
  return shots;
}

static Routine Blur(Weak<CameraSmoothFollow>) {   // from one place to the next; ends though another film begins
  CameraEffectManager::EnableCameraBlur();
  co_await Seconds(1);
  CameraEffectManager::DisableCameraBlur();
}

// The shots are taken by value: the routine outlives the call that started it, and needs its own
// copy after the first wait.
static Routine Play(Weak<CameraSmoothFollow> rig, List<Shot> shots) {
  const Callback moved([] { ++sMoves; });
  bool isBlurred = false;   // by the end of the shot before
  for (const auto& [row, from, to] : shots) {
    const bool isCut = row->change_effect == 1;
    // The exchange stands first so that the flag is cleared even when this shot is no cut. A blur
    // at the end of the shot before already covers the change, and a second would cost another
    // second.
    if (!std::exchange(isBlurred, false) && isCut) {
      const Routine blur = Blur(rig);
      co_await blur;
    }
    // Must be read before the rig is told to move. If the rig reported at once, a count taken
    // afterwards would include that move, and the wait would not see it end.
    int before = sMoves;
    rig->TriggerPveCamera(from, to, isCut ? 1 : 2, moved);
    co_await Until([before] { return sMoves > before; });
    if (row->zoomscale && row->finishzoomtime) {
      before = sMoves;
      rig->TriggerPveCameraZoom(row->finishzoomtime / kThousandths, float(row->zoomscale), moved);
      co_await Until([before] { return sMoves > before; });
    }
    if (row->pushpulldis && row->finishpushpulltime) {
      before = sMoves;
      rig->TriggerPveCameraPuPl(float(row->pushpulldis), row->finishpushpulltime / kThousandths, moved);
      co_await Until([before] { return sMoves > before; });
    }
    if (row->camerarotateangel && row->rotatetime) {
      before = sMoves;
      rig->TriggerPVECameraRotate(row->rotatetime / kThousandths, float(row->camerarotateangel), moved);
      co_await Until([before] { return sMoves > before; });
    }
    if (row->rotateEndTime <= 0) continue;
    rig->TriggerPveCameraWait();
    co_await Seconds(row->rotateEndTime / 1000);
    const Routine blur = Blur(rig);
    co_await blur;
    isBlurred = true;
    rig->TriggerPveCameraWait();
  }
}

void PlayPveCamera(int id) {
  static std::optional<Routine> playing;
  const auto rig = CameraSmoothFollow::Running();
  const List<Shot> shots = ShotsFrom(id);
  // Nothing has been stopped yet: an id without usable shots leaves a film that is running as it
  // is.
  if (!rig || shots.empty()) return;
  if (playing) playing->Stop();
  rig->StopScripts();
  playing = Play(rig, shots);
}
