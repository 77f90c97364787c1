/*
 * Gives each quality its level of detail, naming some fields and leaving the rest at the defaults
 * of Level and Detail.
 */
#include "engine/view/levels.h"

namespace view {

Level LevelOf(Quality quality) {
  constexpr Detail plain{.resolution = 0.5f, .shadowReach = 0, .mirror = false};
  constexpr Detail everything{.shadowReach = 5000};
  switch (quality) {
    case Quality::Lowest:
      return {.moving = plain,
              .resting = {.resolution = 0.75f},
              .seaGrid = {60, 40},
              .waveTile = 64,
              .sky = {1024, 256},
              .filter = Filter::NearestMipmap,
              .stillness = 2,
              .pace = 3};
    case Quality::Low:
      return {.moving = {.resolution = 0.65f, .shadowReach = 0, .mirror = false},
              .resting = {},
              .seaGrid = {70, 45},
              .waveTile = 64,
              .sky = {1024, 256},
              .filter = Filter::NearestMipmap,
              .stillness = 2,
              .pace = 2};
    // Medium is the defaults themselves, so changing one of them changes this level and each other
    // that doesn't name the field.
    case Quality::Medium: return {};
    case Quality::High: return {.moving = everything, .resting = everything, .seaGrid = {220, 150}, .waveTile = 256};
    case Quality::Picture:
      return {.moving = everything,
              .resting = everything,
              .samples = 2,
              .seaGrid = {280, 180},
              .waveTile = 256,
              .sky = {4096, 768}};
  }
  // Reached by a value that has no case, which gets the same as Medium.
  return {};
}

}
