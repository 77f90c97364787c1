// From the eleventh place on, three bands of ten follow each other again and again.
#include "ui/cells/rank_badges.h"

#include "core/text/colours.h"

static const char* EdgeOf(std::uint32_t place, std::uint32_t first,
                          std::uint32_t last) {   // its upper end, its lower one
  return place == first ? "u" : place == last ? "d" : "c";
}

RankBadge GetRankSpriteAndColor(std::uint32_t rank) {
  static constexpr const char* kFirst[] = {"排行榜_第一名", "排行榜_第二名", "排行榜_第三名"};
  static constexpr Colour4 kBands[] = {ColourOf(148, 161, 190), ColourOf(129, 171, 151), ColourOf(198, 203, 213)};
  if (rank == 0) return {"排行榜_奖励颜色_1_c", "", {}};
  if (rank <= 3) return {kFirst[rank - 1], Format("{0}_bg", kFirst[rank - 1]), {}};
  if (rank <= 10) return {Format("排行榜_奖励颜色_1_{0}", EdgeOf(rank, 4, 10)), "", ColourOf(172, 138, 125)};
  const std::uint32_t band = (rank - 11) / 10 % 3, place = (rank - 11) % 10;
  return {Format("排行榜_奖励颜色_{0}_{1}", band + 2, EdgeOf(place, 0, 9)), "", kBands[band]};
}
