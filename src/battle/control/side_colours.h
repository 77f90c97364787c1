// The colours of both sides, as the player sees them: his own, the other, nobody's.
#pragma once
#include <glm/glm.hpp>

#include "data/global/matches/arena.h"

inline glm::vec3 SideColour(int camp) {
  if (camp == 0) return {0.75f, 0.78f, 0.80f};
  return std::uint32_t(camp) == Datas<Arena>().GetMyLoadingCamp() ? glm::vec3(0.12f, 0.42f, 0.85f)
                                                                  : glm::vec3(0.90f, 0.13f, 0.08f);
}
