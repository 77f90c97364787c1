// Constellations: the lines between their stars are written down, a star is set wherever lines begin, bend or end.
#include <deque>
#include <sstream>

#include "art/kits.h"

namespace view {

namespace {
// In the order of the rules; only M and L, and Z at the end of a ring.
constexpr const char* kLines[] = {
    "M 4 36 L 26 24 L 42 42 L 50 52 L 58 42 L 74 24 L 96 36 M 50 52 L 50 78",                           // albatross
    "M 34 92 L 40 34 L 50 14 L 60 34 L 66 92 Z M 60 34 L 94 16 M 60 34 L 94 48",                        // lighthouse
    "M 6 50 L 26 32 L 54 28 L 76 46 L 94 30 M 76 46 L 96 62 M 76 46 L 56 68 L 28 68 L 6 50",            // whale
    "M 50 10 L 50 34 L 50 88 M 30 34 L 50 34 L 70 34 M 12 58 L 26 80 L 50 88 L 74 80 L 88 58",          // anchor
    "M 50 6 L 14 64 L 50 70 Z M 50 6 L 86 60 L 50 70 M 12 80 L 30 94 L 72 94 L 90 80 Z",                // sail
    "M 54 6 L 68 34 L 82 58 L 70 86 L 48 94 L 26 82 L 20 56 L 38 42 L 54 6 M 48 94 L 42 70 L 56 56",    // fire
    "M 42 8 L 40 28 L 22 42 M 40 28 L 60 34 M 40 28 L 46 56 L 62 74 L 82 74 L 96 60 M 82 74 L 92 94",   // mermaid
    ("M 30 36 L 52 26 L 74 36 L 76 60 L 54 72 L 32 60 Z M 76 48 L 96 42 M 30 36 L 14 20 M 74 36 L 84 16 M 32 60 L 16 "
     "78 "
     "M 54 72 L 66 92"),                                                                           // turtle
    "M 6 16 L 32 36 L 50 52 L 60 26 L 88 6 M 50 52 L 68 66 L 94 72 M 50 52 L 38 78",               // petrel
    "M 6 94 L 62 38 L 56 16 L 94 6 L 84 44 L 62 38 M 34 66 L 8 66 M 34 66 L 34 92",                // comet
    "M 50 18 L 74 30 L 82 54 L 66 78 L 36 80 L 18 56 L 26 30 Z M 50 50 L 50 18 M 50 50 L 66 78",   // pearl
    "M 6 56 L 24 84 L 76 84 L 94 54 Z M 30 55 L 30 30 L 66 28 L 66 54 M 48 29 L 48 6",             // ark
};

// A deque never moves its elements when one is added at the end, so each pointer handed out stays
// good; in a vector, short texts would move together with their inline characters. Nothing is
// removed, and the list lives until the program ends.
const char* Kept(std::string text) {   // drawings hold plain texts
  static std::deque<std::string> texts;
  return texts.emplace_back(std::move(text)).c_str();
}
// Walks the path text one letter and two numbers at a time and puts a star on each point: "M 4 36
// L 26 24" gives " S 4 36 4 5.5 1.98 S 26 24 4 4 1.44". The result begins with a blank, so it can
// follow a brush text directly.
std::string StarsOn(const std::string& lines) {
  std::istringstream words(lines);
  std::string word, stars;
  for (int n = 0; words >> word; ++n) {
    // Z has no numbers after it; reading them would fail and end the loop with the rest of the
    // path unread.
    if (word == "Z") continue;
    float x, y;
    words >> x >> y;
    // Points 0, 3, 6 and so on get the larger star. A point named twice gets two: in the first
    // picture 50 52 is point 3 with 5.5 and again point 7 with 4.
    const float radius = n % 3 == 0 ? 5.5f : 4.f;
    std::ostringstream star;
    star << " S " << x << ' ' << y << " 4 " << radius << ' ' << radius * 0.36f;
    stars += star.str();
  }
  return stars;
}

Kit MakeStars() {
  Kit kit{
      {"suit_1", {"cream O 50 50 48", "use heartsuit 50 53 58"}},
      {"suit_2", {"cream O 50 50 48", "use spadesuit 50 50 60"}},
      {"suit_3", {"cream O 50 50 48", "use diamondsuit 50 50 62"}},
      {"suit_4", {"cream O 50 50 48", "use clubsuit 50 50 60"}},
      // places of a map: empty, and by the quality of the card in them
      {"starsocket_0", {"=navy%85 O 50 50 47", "=sky/2.5%55 O 50 50 46"}},
      {"starsocket_1", {"navy O 50 50 47", "green/6 O 50 50 45", "+green~10%30 O 50 50 30"}},
      {"starsocket_2", {"navy O 50 50 47", "blue/6 O 50 50 45", "+sky~10%30 O 50 50 30"}},
      {"starsocket_3", {"navy O 50 50 47", "orange/6 O 50 50 45", "+orange~10%35 O 50 50 30"}},
      {"starsocket_4", {"navy O 50 50 47", "red/6 O 50 50 45", "+red~10%40 O 50 50 30"}},
      {"atlas_wheel",
       {"=sky/0.5%70 O 50 50 48.5", "=sky/0.3%50 O 50 50 44", "round 72 =sky/0.3%60 M 50 2 V 4",
        "round 12 =gold/0.5 M 50 1.6 V 6", "round 12 =gold S 50 8 4 1.6 0.5"}},
      {"atlas_scale",
       {"=sky/0.3%60 O 50 50 40", "round 36 =sky/0.3%60 M 50 10 V 12", "round 4 =gold/0.4%80 M 50 10 V 15",
        "=sky/0.25%40 O 50 50 22"}},
  };
  // The name is built at run time, so it needs Kept as much as the layers do.
  const auto add = [&](std::string name, std::vector<const char*> layers) {
    kit.emplace(Kept(std::move(name)), Drawing(std::move(layers), vec2(50), {}, SoftPainter::Edge::NONE));
  };
  // Numbers follow the order of kLines, from 1: a line put in between renames all after it.
  int number = 0;
  for (const std::string lines : kLines) {
    ++number;
    const std::string name = std::string(number < 10 ? "constellation_0" : "constellation_") + std::to_string(number);
    // The lines need the blank after their brush, the stars bring their own. The three texts are
    // shared by the whole picture and its two halves.
    const char *line = Kept("=sky/1.3%75 " + lines), *glow = Kept("+sky~3%60" + StarsOn(lines)),
               *stars = Kept("=white" + StarsOn(lines));
    add(name, {line, glow, stars});
    add(name + "_lines", {line});
    add(name + "_stars", {glow, stars});
  }
  return kit;
}
}

const Drawings kStars = MakeStars();

}
