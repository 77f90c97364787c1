// Small pictures by name, painted at the size at which they are shown: drawings, people, animals, places.
#pragma once
#include <string>
#include <string_view>

#include "engine/view/image.h"
#include "engine/view/shape.h"

namespace view {

// A drawing's name may tell more: chest:violet has another colour, chest.timer carries a mark, which is an icon, too;
// a + or - at the end adds an arrow up or down, and _grey takes the colours away. See brushes/drawing.h.
bool HasIcon(std::string_view name);
Image DrawIcon(std::string_view name, int edge);   // a name without a picture gives a badge, always the same

class Canvas;

struct Motion {           // of an icon that lives
  double seconds = 0;     // any clock that runs on
  std::string_view act;   // "speaks", "happy", …; empty: it rests
  double acted = 0;       // seconds since that began
};
bool CanMove(std::string_view icon);
void DrawMoving(Canvas& canvas, const Rect& rect, const std::string& icon, const Motion& motion);

// Pictures that are more than a drawing. A kind stands beside what draws it: const IconKind kDice{HasDie, DrawDie};
struct IconKind {
  using Has = bool (*)(std::string_view name);
  using Draw = Image (*)(std::string_view name, int edge);
  using Move = void (*)(Canvas& canvas, const Rect& rect, const std::string& name, const Motion& motion);
  IconKind(Has has, Draw draw, Move move = nullptr);

  Has has;
  Draw draw;
  Move move;
};

}
