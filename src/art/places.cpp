/*
 * Turns the name of a place into a picture, either still or with smoke and lamps that move. LookOf
 * splits the name into word and number and finds the art, LinesOf picks the drawing lines for that
 * stage, and Painted gives them to a BlockPainter. Drawing on a canvas takes the still part from
 * DrawnPicture and adds the moving lines itself by the clock, so both ways have to place and scale
 * things alike.
 */
#include "art/places.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "art/block_painter.h"
#include "art/place_kit.h"
#include "art/skin_names.h"
#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "engine/view/icons.h"
#include "engine/view/theme.h"

namespace view {

namespace {

struct Look {
  // A view of the map's key, not of the caller's text, so a Look may outlive the name it was made
  // from.
  std::string_view name;   // of what is drawn
  const PlaceArt* art = nullptr;
  char stage = '1';
  bool isKnown = true;   // false: it has no picture of its own
};

const Places::value_type* FindPlace(std::string_view name) {
  for (const Places* places : {&kPortPlaces, &kWorldPlaces, &kCareerPlaces, &kChartMarks})
    if (const auto place = places->find(name); place != places->end()) return &*place;
  return nullptr;
}
// The result of FindPlace is dereferenced without a test, so these six names have to stay in the
// maps. Changing the list or its order changes what unknown names look like.
const Places::value_type& PlaceInstead(std::string_view name) {   // always the same for a name
  static constexpr std::string_view others[] = {"city", "fortress", "oil_field", "fishery", "lighthouse", "dockyard"};
  return *FindPlace(others[StableNumber(name) % std::size(others)]);
}

Look LookOf(std::string_view name) {
  // For "arsenal_3" this is 7, the underscore, which leaves the word "arsenal" and the number 3.
  // "arsenal3" is looked up whole and gets 9, which the clamp below brings down to the last stage.
  const std::size_t line = name.find_last_not_of("0123456789");
  const bool hasNumber = line != name.npos && line > 0 && name[line] == '_' && line + 1 < name.size();
  const std::string_view word = hasNumber ? name.substr(0, line) : name;
  const int number = hasNumber ? ParseOrZero<int>(name.substr(line + 1)) : 9;
  const auto* known = FindPlace(word);
  // References, not copies: the Look keeps a pointer to art, which must lie in the map itself.
  const auto& [drawn, art] = known ? *known : PlaceInstead(word);
  const bool isCapital = drawn == "capital";   // not the higher, the grander
  // A capital's number goes round instead of stopping at the end: with six stages, 8 would become
  // (8 - 1) % 6 + 1 = 2.
  const int stage = isCapital && number > art.stages ? (number - 1) % art.stages + 1 : number;
  // The number 0 is drawn as stage 1 but doesn't count as known.
  return {drawn, &art, char('0' + std::clamp(stage, 1, art.stages)), known && number > 0};
}

// The lines that the look has: digits at the start name their stages.
std::vector<std::string> LinesOf(const Look& look) {
  std::vector<std::string> lines;
  for (const std::string_view line : look.art->lines) {
    // A line that starts with "23 " is for stages 2 and 3: start is 2, and the text is taken from
    // 3 on, past the space. Without digits start is 0 and the line belongs to all stages.
    const std::size_t start = line.find_first_not_of("123456789");
    if (start == 0 || line.substr(0, start).find(look.stage) != line.npos)
      lines.emplace_back(line.substr(start ? start + 1 : 0));
  }
  return lines;
}

// Places with five levels grow with each.
constexpr vec2 FOOT{50, 92};
// From 0.776 at stage 1 up to 1 at stage 5.
float SizeOf(const Look& look) { return look.art->stages == 5 ? 0.72f + 0.056f * (look.stage - '0') : 1; }

bool IsAlive(const std::string& line) { return line.starts_with("smoke") || line.starts_with("lamp"); }

BlockPainter PainterFor(const Look& look, int edge, Colour owner) {
  // A capital's stage is its country, so theme::COUNTRY needs a colour for each stage that the
  // capital has.
  if (!owner) owner = look.name == "capital" ? theme::COUNTRY[look.stage - '1'] : theme::TEXT;
  return {edge,
          {{"owner", owner >> 8},
           {"grass", 0x86c45c},
           {"leaf", 0x3f9a52},
           {"sand", 0xe9d5a2},
           {"stone", 0xc9cfd4},
           {"brick", 0xc75f42},
           {"glass", 0x35587c},
           {"glow", 0xffdc7a},
           {"teal", 0x35b8a8},
           {"sea", 0x2f93c4},
           {"dark", 0x333d4e},
           {"smoke", 0xf4f6fa},
           {"rock", 0x8b8f9c},
           {"foam", 0xdff6ff},
           {"tide", 0x56b0ca},
           {"ink", 0x1c5580}},
          look.art->unit};
}

Image Painted(const Look& look, int edge, Colour owner, bool alive) {
  BlockPainter painter = PainterFor(look, edge, owner);
  // Keeps the foot where it is while the size changes. At 0.776 the foot would rise from 92 to 50
  // + 42 * 0.776 = 82.6; the shift of 42 * 0.224 = 9.4 puts it back. The live smoke and lamps
  // repeat this sum by hand, and would part from their building if just one of the two changed.
  painter.Place(Placed((FOOT - vec2(50)) * (1 - SizeOf(look)), vec2(SizeOf(look))));
  for (const std::string& line : LinesOf(look))
    if (alive || !IsAlive(line)) painter.Add(line);
  return painter.Flat().Finish(look.art->inked ? SoftPainter::Edge::SHADOW : SoftPainter::Edge::RIM);
}

Colour Faded(vec3 colour, float alpha) {
  // Clamped first, as a channel beyond 255 would spill into its neighbour. White at 0.66 gives
  // 0xffffffa8.
  const glm::uvec4 c = glm::clamp(vec4(colour, alpha), 0.f, 1.f) * 255.f;
  return c.r << 24 | c.g << 16 | c.b << 8 | c.a;
}

}

bool HasPlace(std::string_view name) { return LookOf(name).isKnown; }
std::string PlaceLike(std::string_view name) {
  const Look look = LookOf(name);
  return Format("{0}_{1}", look.name, look.stage - '0');
}
bool HasPlaceIcon(std::string_view name) { return name.find('_') != name.npos && HasPlace(name); }

Image DrawPlace(std::string_view name, int edge, Colour owner) { return Painted(LookOf(name), edge, owner, true); }

void DrawPlace(Canvas& canvas, const Rect& rect, const std::string& name, double seconds, Colour owner) {
  const int edge = std::clamp(int(std::round(rect.w * canvas.PixelsPerUnit())), 16, 800);
  // What the lambda paints depends on name and owner, so both are in the key; otherwise two owners
  // would share one picture. It captures copies and so doesn't rely on the caller's string.
  canvas.Picture(rect, DrawnPicture("place " + name + ' ' + std::to_string(owner), ivec2(edge),
                                    [=] { return Painted(LookOf(name), edge, owner, false); }));
  const Look look = LookOf(name);
  // Asked just for colours and projected points, so an edge of 1 will do.
  const BlockPainter painter = PainterFor(look, 1, owner);
  const float unit = rect.w * PEN_UNIT;
  const auto disc = [&](vec2 centre, float radius, float soft, Colour colour) {
    canvas.Draw({.rect = Rect::Around(centre, radius * 2), .radius = radius, .soft = soft, .fill = colour});
  };
  for (const std::string& line : LinesOf(look)) {
    if (!IsAlive(line)) continue;
    std::istringstream text(line);
    std::string kind, paint;
    vec3 p;
    float size;
    // Such a line needs its six words in this order: kind, paint, three coordinates, size.
    text >> kind >> paint >> p.x >> p.y >> p.z >> size;
    const vec3 colour = painter.Flat().Colour(paint);
    const vec2 place = rect.Centre() + (FOOT + (painter.Project(p) - FOOT) * SizeOf(look) - vec2(50)) * unit;
    size *= look.art->unit * unit * SizeOf(look);
    if (kind == "lamp") {
      // Swings between 0.84 and 1. The place in the phase keeps neighbouring lamps from pulsing
      // together.
      const float flicker = float(0.92 + 0.08 * std::sin(seconds * 3 + place.x));
      // From the wide, faint glow to the small white core, with alphas 0.30, 0.49 and 0.66, so
      // that the core ends up on top.
      for (const float part : {1.f, 0.6f, 0.25f})
        disc(place, size * part * flicker * 1.3f, size * part * 0.9f,
             Faded(part < 0.5f ? vec3(1) : colour, 0.78f - part * 0.48f));
    }
    for (int i = 0; kind == "smoke" && i < 5; ++i) {
      // A puff lives 5 seconds, and the five are a fifth of a life apart, so one starts each
      // second. Its alpha grows from 0 in the first eighth and is back at 0 at the end, which
      // hides the jump to the start.
      const float age = float(std::fmod(seconds * 0.2 + i * 0.2, 1)), radius = size * (0.3f + 0.6f * age);
      disc(place + size * vec2(0.1f + 1.7f * age, -0.2f - 2 * age), radius, radius * 0.6f,
           Faded(colour, 0.9f * (1 - age) * std::min(age * 8, 1.f)));
    }
  }
}

// A lambda, because DrawPlace has two overloads and a function pointer would lose the default
// owner.
static const IconKind kPlaces{HasPlaceIcon, [](std::string_view name, int edge) { return DrawPlace(name, edge); }};

}
