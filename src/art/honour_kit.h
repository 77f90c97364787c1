// The drawings of ranks, leagues, medals, frames and plates, as data.
#pragma once
#include "engine/view/brushes/drawing.h"

namespace view {

struct Board {   // what neighbouring titles share
  const char *shape, *cloth, *metal;
  int size = 100;   // of the shield
};
struct Insignia {
  int board;
  std::vector<const char*> layers;
};
struct MedalMetal {   // of a medal
  const char *shape, *light, *dark;
};

struct Plate {   // its left end; the right one is its mirror image, the middle goes on
  const char *shape, *cloth, *metal;
  std::vector<const char*> layers;
};
struct Season {   // of the year
  const char *cloth, *emblem;
};
struct Bubble {
  std::uint32_t ink;   // 0xRRGGBBAA
  const char *cloth, *edge;
  std::vector<const char*> layers;
};

extern const Tones kTinctures;
extern const std::vector<Board> kBoards;
extern const std::vector<Insignia> kRanks;
extern const std::vector<MedalMetal> kMetals;
extern const std::vector<const char*> kRibbons, kDeeds;   // by type of ship; by what was done
extern const std::vector<Plate> kTitles, kNamePlates;     // by quality; by portrait frame
extern const std::vector<Season> kSeasons;
extern const std::vector<Bubble> kBubbles;
extern const Kit kHonours;

}
