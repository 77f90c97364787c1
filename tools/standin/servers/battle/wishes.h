// What a scenario's section `match` asks of its battles; scenarios/player.txt lists the words.
#pragma once
#include <cstdint>
#include <string>

namespace standin {
struct Wishes {
  std::uint32_t mode = 4, kind = 0;   // BATTLE_TYPE, EMATCH_TYPE
  int seconds = 600;
  std::string ends;        // for the captains: "won", "lost"; empty: as it is fought
  std::string sea;         // empty: each battle is on another one
  std::uint32_t map = 0;   // how captains are told of it; 0: by its sea
};
inline Wishes gWishes;
}
