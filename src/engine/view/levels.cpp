#include "engine/view/levels.h"

namespace view {

Level LevelOf(Quality quality) {
  constexpr Detail plain{.resolution = 0.5f, .shadowReach = 0, .mirror = false};
  constexpr Detail everything{.shadowReach = 5000};
  switch (quality) {
    case Quality::Lowest:
      return {.moving = plain,
              .resting = {.resolution = 0.75f},
              .seaGrid = {110, 70},
              .waveTile = 64,
              .sky = {1024, 256},
              .stillness = 2,
              .pace = 3};
    case Quality::Low:
      return {.moving = {.resolution = 0.65f, .shadowReach = 0, .mirror = false},
              .resting = {},
              .seaGrid = {140, 90},
              .waveTile = 64,
              .sky = {1024, 256},
              .stillness = 2,
              .pace = 2};
    case Quality::Medium: return {};
    case Quality::High: return {.moving = everything, .resting = everything, .seaGrid = {360, 230}, .waveTile = 256};
    case Quality::Picture:
      return {.moving = everything,
              .resting = everything,
              .samples = 2,
              .seaGrid = {420, 260},
              .waveTile = 256,
              .sky = {4096, 768}};
  }
  return {};
}

}
