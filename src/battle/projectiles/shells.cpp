// The place of projectiles.
#include "battle/projectiles/shells.h"

std::uint32_t FireShell(const Shot&) {
  static std::uint32_t last = 0;
  NOT_BUILT_YET("shells in flight");
  return ++last;
}
