// What a captain shows with pride: insignia, badges, medals, titles, frames, plates, chat bubbles and flags.
#pragma once
#include "engine/view/canvas.h"

namespace view {

// All of them are icons too. Names:
//   rank_01_1 to rank_20_3, 0列兵         title and grade of a rank        league_1 to league_8    of the ladder
//   medal_101_1 to medal_505_6            type of ship, deed and metal     season_1, season_2, …   of the ladder
//   found_1 to found_12                   keepsakes                        place_1 to place_4      of a ranking
//   honour_1 to honour_3                  a ship's place                   title_1 to title_7      of nobility
//   title_1_left, _middle, _right to 6    a title's plate, by quality      frame_1 to frame_16     of a portrait
//   arms:NAME, banner:NAME                a fleet's, see heraldry.h        nation_1 to nation_6    flags
bool HasHonour(std::string_view name);
Image DrawHonour(std::string_view name, int edge);

// The same alive: parts move, and from time to time a light passes over gold and silver.
void DrawHonour(Canvas& canvas, const Rect& rect, const std::string& name, double seconds);
void DrawFrame(Canvas& canvas, const Rect& portrait, int frame, double seconds);   // twice as wide as the portrait
void DrawTitlePlate(Canvas& canvas, const Rect& rect, int quality, double seconds);
void DrawNamePlate(Canvas& canvas, const Rect& rect, int frame, double seconds);   // in the style of that frame
Colour DrawBubble(Canvas& canvas, const Rect& rect, int bubble, bool own);   // 1 to 8; returns the ink for the text
void DrawBanner(Canvas& canvas, const Rect& rect, const std::string& name, double seconds);   // waves in the wind
void DrawFlag(Canvas& canvas, const Rect& rect, int country);                                 // countries count from 1

}
