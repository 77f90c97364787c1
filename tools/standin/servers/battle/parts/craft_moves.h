// Aircraft, steered torpedoes and mines under way: the others hear what their owner's client says.
#pragma once

namespace standin {
// All but whose craft it is: auto told = PassedOn<TSM_MINE_MOVE>(move, Now());
template <class Told, class Said>
Told PassedOn(const Said& move, float time) {
  return {.position_x = move.position_x,
          .position_y = move.position_y,
          .position_z = move.position_z,
          .Orientation = move.Orientation,
          .time = time,
          .Speed = move.Speed,
          .current_x = move.current_x,
          .current_y = move.current_y,
          .current_z = move.current_z};
}
}
