// Whom a battle against the computer is about, for its loading screen.
#pragma once
#include <optional>
#include <string>

namespace PROTO_ARENA_LOADING {
struct TSM_LOADING_INFO;
}

struct LoadingBoss {
  std::string name, title, info;
  std::string goal;      // in place of the mode's own; empty: that stays
  std::string picture;   // path
};
bool IsAgainstComputer(const PROTO_ARENA_LOADING::TSM_LOADING_INFO& battle);
std::optional<LoadingBoss> BossOf(const PROTO_ARENA_LOADING::TSM_LOADING_INFO& battle);   // none: the rules lack it
