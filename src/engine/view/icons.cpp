/*
 * Finds and paints icons by name, from registered kinds or from drawings. HasIcon and DrawIcon ask
 * in the same order: first the kinds, then the _grey ending, which is cut off before asking again,
 * then the parts of the name. Moving icons come from the kinds alone.
 */
#include "engine/view/icons.h"

#include "engine/lang.h"
#include "engine/view/brushes/drawing.h"

namespace view {

// Made at first use, so that a kind which is a global of another file can register whichever file
// is set up first.
static List<IconKind>& Kinds() {
  static List<IconKind> kinds;
  return kinds;
}
IconKind::IconKind(Has has, Draw draw, Move move) : has(has), draw(draw), move(move) { Kinds().push_back(*this); }

static const IconKind* KindOf(std::string_view name) {   // nullptr: it is a drawing, or unknown
  for (const IconKind& kind : Kinds())
    if (kind.has(name)) return &kind;
  return nullptr;
}

bool CanMove(std::string_view icon) {
  const IconKind* kind = KindOf(icon);
  return kind && kind->move;
}
void DrawMoving(Canvas& canvas, const Rect& rect, const std::string& icon, const Motion& motion) {
  if (const IconKind* kind = KindOf(icon); kind && kind->move) kind->move(canvas, rect, icon, motion);
}

struct IconName {   // DRAWING[:TONE][.MARK][+|-]
  // The arrow goes first, then the first dot splits, then the colon before it: chest:violet.timer+
  // gives chest, violet, timer and +. The views point into the name given, which must outlive
  // them.
  explicit IconName(std::string_view name) {
    if (name.ends_with('+') || name.ends_with('-')) {
      arrow = name.back();
      name.remove_suffix(1);
    }
    if (const std::size_t dot = name.find('.'); dot != name.npos) {
      mark = name.substr(dot + 1);
      name = name.substr(0, dot);
    }
    if (const std::size_t colon = name.find(':'); colon != name.npos) {
      tone = name.substr(colon + 1);
      name = name.substr(0, colon);
    }
    drawing = name;
  }

  std::string_view drawing, tone, mark;
  char arrow = 0;
};

static Drawing Badge(std::string_view name) {
  static const char* const grounds[] = {"navy R 8 8 84 84 18", "violet R 8 8 84 84 18", "green R 8 8 84 84 18",
                                        "crimson R 8 8 84 84 18"};
  std::uint32_t sum = 0;
  // The sum wraps at 32 bits. For the single letter a it is 97, and 97 / 7 % 4 is 1, the violet
  // ground.
  for (const char c : name) sum = sum * 31 + static_cast<unsigned char>(c);
  return {grounds[sum / 7 % 4], "white M 18 56 H 82 L 72 74 H 28 Z M 38 56 V 42 H 62 V 56 Z M 47 42 V 26 H 53 V 42 Z"};
}

static constexpr std::string_view kGrey = "_grey";

static Image Grey(Image image) {
  for (std::uint32_t& pixel : image.pixels) {
    // Red, green and blue weigh 3, 6 and 1: full red gives 765 / 10 = 76 in all three channels.
    const std::uint32_t light = ((pixel & 255) * 3 + (pixel >> 8 & 255) * 6 + (pixel >> 16 & 255)) / 10;
    pixel = (pixel & 0xff000000) | light * 0x010101;
  }
  return image;
}

bool HasIcon(std::string_view name) {
  if (KindOf(name)) return true;
  if (name.ends_with(kGrey)) return HasIcon(name.substr(0, name.size() - kGrey.size()));
  const IconName parts(name);
  return FindDrawing(parts.drawing) && (parts.tone.empty() || HasTone(parts.tone)) &&
         (parts.mark.empty() || HasIcon(parts.mark));
}

Image DrawIcon(std::string_view name, int edge) {
  if (const IconKind* kind = KindOf(name)) return kind->draw(name, edge);
  if (name.ends_with(kGrey)) return Grey(DrawIcon(name.substr(0, name.size() - kGrey.size()), edge));
  const bool isKnown = HasIcon(name);
  const IconName parts(name);
  Tones own;
  if (isKnown && !parts.tone.empty()) own.insert({"own", ToneNamed(parts.tone)});
  // An unknown name loses its mark and tone but keeps its arrow.
  Artist artist(ivec2(edge), isKnown ? parts.mark : std::string_view(), std::move(own));
  const Drawing drawing = isKnown ? *FindDrawing(parts.drawing) : Badge(parts.drawing);
  artist.Draw(drawing);
  // T 0 undoes a turn that the drawing may have left, which would tilt the arrow.
  if (parts.arrow == '+') artist.Add("lime T 0 M 76 50 L 99 76 H 86 V 99 H 66 V 76 H 53 Z");
  if (parts.arrow == '-') artist.Add("red T 0 M 76 99 L 99 73 H 86 V 50 H 66 V 73 H 53 Z");
  return artist.Finish(drawing.edge);
}

}
