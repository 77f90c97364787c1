// What a scenario's section `match` asks of its battles.
#pragma once
#include <cstdint>
#include <string>

#include "engine/lang.h"
#include "net/codec/registry.h"

namespace standin {
constexpr int kUsualSeconds = 600;
struct Wishes {
  std::uint32_t mode = 0, kind = 0;   // BATTLE_TYPE, EMATCH_TYPE; mode 0: as captains choose in the lobby
  int seconds = kUsualSeconds;        // some kinds of battle have a time of their own instead
  int wait = 0;                       // that captains spend in the queue, with offers; 0: they sail at once
  std::string ends;                   // for the captains: "won", "lost"; empty: as it is fought
  std::string sea;                    // empty: each battle is on another one
  std::uint32_t map = 0;              // how captains are told of it; 0: by its sea
  int area = 0;                       // StdClanWarsArea, that fleets fight for
  int ship = 0;                       // that captains sail, whatever they chose
  List<int> skills;                   // that they take along; empty: their own
  List<int> fleets[2];                // ships of the computer's captains on both sides; the others are drawn
  struct News {
    float after = 0;   // seconds of the battle
    Command command{};
    const Schema* body = nullptr;
    std::string text;
  };
  List<News> news;   // to all captains
};
inline Wishes gWishes;
inline std::uint32_t gSeed = 0;   // of the servers' first battle, for runs that repeat; 0: each is drawn afresh
inline Wishes UsualWishes() {     // of a battle that nobody chose
  constexpr std::uint32_t kForFlags = 4;
  Wishes wishes = gWishes;
  if (!wishes.mode) wishes.mode = kForFlags;
  return wishes;
}
}
