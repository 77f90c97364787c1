#include "engine/view/levels.h"

namespace view {

Level LevelOf(Quality quality) {
  switch (quality) {
    case Quality::Lowest:
      return {.resolution = 0.5f,
              .shadowReach = 0,
              .mirror = false,
              .seaGrid = {110, 70},
              .waveTile = 64,
              .sky = {1024, 256},
              .stillness = 0.7f,
              .restingFrames = 2};
    case Quality::Low:
      return {.resolution = 0.6f,
              .shadowReach = 0,
              .mirror = false,
              .seaGrid = {140, 90},
              .waveTile = 64,
              .sky = {1024, 256},
              .stillness = 0.7f,
              .restingFrames = 2};
    case Quality::Medium: return {};
    case Quality::High: return {.shadowReach = 5000, .seaGrid = {360, 230}, .waveTile = 256};
    case Quality::Picture:
      return {.samples = 2, .shadowReach = 5000, .seaGrid = {420, 260}, .waveTile = 256, .sky = {4096, 768}};
  }
  return {};
}

}
