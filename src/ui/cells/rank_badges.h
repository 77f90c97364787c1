// How a place in a ranking looks: the first three have a badge and a ground of their own.
#pragma once
#include "engine/widgets/widget.h"

struct RankBadge {
  std::string sprite, ground;   // ground: empty for all others
  Colour4 colour;               // of the number
};
RankBadge GetRankSpriteAndColor(std::uint32_t rank);
