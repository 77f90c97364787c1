// Where ships are, as each captain's client says and the others hear.
#include "battle/control/angles.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr float kMoveGap = 0.2f, kLookAhead = 0.3f;

namespace {
// Reports from clients change a ship and are passed on at once. Step speaks for the ships that
// aren't sailed, from what mSea holds of them.
class Moves : public Part {
 public:
  using Part::Part;
  static constexpr Turn kTurn = kReports;
  void OnMove(Ship& ship, const TCM_MOVE& move);
  void OnTurrets(Ship& ship, const TCM_ROTATE& turn);
  void OnView(Ship& ship, const TCM_WARSHIP_ANGLE& view);
  void OnDive(Ship& ship, const TCM_DIVE& dive);
  void Step(float) override;

 private:
  double mNext = 0;
};
const Words kMoves{{CM_MOVE, &Moves::OnMove},
                   {CM_ROTATE, &Moves::OnTurrets},
                   {CM_WARSHIP_ANGLE, &Moves::OnView},
                   {CM_DIVE, &Moves::OnDive}};
}

static float Degrees(std::uint32_t orientation, int bit) { return float(orientation >> bit & 255) * 360 / 255; }

void Moves::OnMove(Ship& ship, const TCM_MOVE& move) {
  // A client moves no ship but its own, and a coordinate that isn't finite would spoil every later
  // distance to her.
  if (move.Index != ship.index || !std::isfinite(move.current_x + move.current_z)) return;
  const double time = mBattle.OnTime(ship.index, move.CltTime);
  ship.place = {move.current_x, move.current_z};
  ship.heading = Degrees(move.Orientation, 8);
  ship.aims = Degrees(move.Orientation, 24);
  // The third byte tells the way she goes: Step sends 1 for ahead and 64 for astern, and 32 parts
  // the two.
  const bool isAstern = (move.Orientation >> 16 & 255) > 32;
  // Speed comes without a sign, so a negative one counts as 0 and the way byte supplies the sign:
  // 5 with a way of 64 becomes -5. The bound is twice her own speed.
  ship.speed = glm::clamp(move.Speed, 0.f, 2 * ship.figures.speed) * (isAstern ? -1.f : 1.f);
  Tell(SM_MOVE,
       {.Index = ship.index,
        .position_x = move.position_x,
        .position_z = move.position_z,
        .Orientation = move.Orientation,
        .time = float(time),
        .Speed = move.Speed,
        .current_x = move.current_x,
        .current_z = move.current_z},
       ship.index);
}
void Moves::OnTurrets(Ship& ship, const TCM_ROTATE& turn) {
  // Called for its effect on the ship's clock alone; unlike OnMove, this message carries no time
  // to pass on.
  mBattle.OnTime(ship.index, turn.CltTime);
  Tell(SM_ROTATE, {.Index = ship.index, .Orientation = turn.Orientation, .Pitch = turn.Pitch}, ship.index);
}
void Moves::OnView(Ship& ship, const TCM_WARSHIP_ANGLE& view) {
  if (view.Angle) Tell(SM_WARSHIP_ANGLE, {ship.index, ship.index, view.Angle}, ship.index);
}
void Moves::OnDive(Ship& ship, const TCM_DIVE& dive) {
  ship.deeds[kDives] += dive.Dive;
  ship.isDived = dive.Dive;
  if (dive.Dive) ship.seen = -100;   // eyes lose her at once
  Tell(SM_DIVE, {.UnitIndex = ship.index, .Dive = dive.Dive}, ship.index);
}

// The reverse of Degrees, rounded to the nearest step: 90 degrees is 63.75, sent as 64. The mask
// keeps the result from spilling into the neighbouring byte.
static std::uint32_t Byte(float degrees) { return std::uint32_t(std::lround(Near(degrees, 180) * 255 / 360)) & 255; }

void Moves::Step(float) {
  if (mSea.now < mNext) return;
  // Counted from now, not from the last due time, so a long step is followed by one message and
  // not by several to catch up.
  mNext = mSea.now + kMoveGap;
  for (const Ship& ship : mSea.ships) {
    if (ship.isSailed || !ship.IsAfloat()) continue;
    // Where she will be in 0.3 seconds: at 10 units a second, 3 units on, or back if her speed is
    // negative. That is longer than the gap between messages, so clients have a point ahead until
    // the next one comes.
    const glm::vec2 soon = ship.place + Ahead2(ship.heading) * (ship.speed * kLookAhead);
    // Speeds within 0.05 of zero count as lying still, which keeps a ship that barely drifts from
    // switching between ahead and astern.
    const std::uint32_t way = ship.speed < -0.05f ? 64 : ship.speed > 0.05f ? 1 : 0;
    Tell(SM_MOVE, {.Index = ship.index,
                   .position_x = soon.x,
                   .position_z = soon.y,
                   .Orientation = Byte(ship.heading) << 8 | way << 16 | Byte(ship.aims) << 24,
                   .time = Now(),
                   .Speed = std::abs(ship.speed),
                   .current_x = ship.place.x,
                   .current_z = ship.place.y});
  }
}
}
