// The world map: six countries, their cities and the fleets on their way.
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <map>

#include "tools/gallery/parts.h"

namespace gallery {

namespace {

constexpr ivec2 SIZE{1280, 656};
// Hexagons stand on a corner: centres in a row are 2 * STEP = 53.7 apart, rows CELL * 1.5 = 46.5.
// CellAt, PaintMap and Selection all rely on this.
constexpr float CELL = 31, STEP = CELL * 0.8660254f;   // a hexagon's corner and its side, from the centre

// place is in pixels of the painted map, not of the canvas. country counts from 1, so COUNTRY is
// read at country - 1 and 0 needs a branch of its own.
struct City {
  const char* name;
  vec2 place;
  int country, level;
  bool capital;
};   // country 0: nobody's

// WorldMap picks cities by index for the routes, the selection and the details, so new ones belong
// at the end.
const std::vector<City> CITIES = {
    {"晨曦港", {500, 330}, 1, 15, true}, {"双灯港", {610, 440}, 1, 9, false},  {"北辰港", {705, 92}, 2, 14, true},
    {"星湾", {850, 160}, 2, 8, false},   {"赤帆港", {1010, 330}, 3, 15, true}, {"珊瑚要塞", {800, 350}, 3, 10, false},
    {"翠湾港", {272, 408}, 4, 13, true}, {"榕岛", {418, 474}, 4, 7, false},    {"霜原港", {385, 108}, 5, 14, true},
    {"冰角", {535, 165}, 5, 8, false},   {"金沙港", {1110, 120}, 6, 14, true}, {"鲸歌港", {690, 262}, 0, 12, false},
};

struct Cell {
  int column, row;
  vec2 centre;
  int owner;
};

// Which hexagon holds a point; rows are shifted by half a cell.
Cell CellAt(vec2 p) {
  // The hexagon around a point is the one with the nearest centre. Rows overlap, being 62 high but
  // 46.5 apart, so the rows above and below are tried too. For (500, 330) near is 7, an odd row,
  // and column 9 wins with its centre at (510.1, 325.5).
  const int near = int(std::lround(p.y / (CELL * 1.5f)));
  Cell best{};
  float least = 1e9f;
  for (int row = near - 1; row <= near + 1; ++row) {
    const float shift = row & 1 ? STEP : 0;
    const int column = int(std::lround((p.x - shift) / (2 * STEP)));
    const vec2 centre(column * 2 * STEP + shift, row * CELL * 1.5f);
    if (glm::distance(p, centre) < least) least = glm::distance(p, centre), best = {column, row, centre, 0};
  }
  // Weighs each city against the cell's centre, so a hexagon has one owner throughout. Leaving out
  // the noise, which roughens the frontier, a capital reaches 150 / 0.82 = 183 pixels, another
  // city 130, and one that is nobody's 46 / 1.15 = 40. A cell out of reach of them all keeps owner
  // 0.
  float reach = 1e9f;
  for (const City& city : CITIES) {
    const float distance =
        glm::distance(best.centre, city.place) * (city.capital ? 0.82f : 1.15f) + 26 * Noise(best.centre * 0.013f);
    if (distance < reach && distance < (city.country ? 150 : 46)) reach = distance, best.owner = city.country;
  }
  return best;
}

float Land(vec2 p)   // above 0: dry
{
  float height = Layered(p * 0.0085f + 4.f, 5) * 0.9f - 0.20f;
  // Raises a hill around each city: 0.55 at its middle, down to 0.20 at 52 pixels for a capital or
  // 34 for the others.
  for (const City& city : CITIES) {
    const float d = glm::distance(p, city.place + vec2(0, 4)) / (city.capital ? 52 : 34);
    height += 0.55f * std::exp(-d * d);
  }
  return height;
}

// Colours hold red in the top byte and opacity in the lowest, which is dropped here: 0x07111cd0
// gives 7, 17 and 28, each over 255.
glm::vec3 Rgb(Colour c) { return glm::vec3(c >> 24, c >> 16 & 255, c >> 8 & 255) / 255.f; }

glm::vec3 Terrain(vec2 p) {
  using glm::mix, glm::smoothstep, glm::vec3;
  // Compares with a point to the lower right; ground that rises that way gets darker and falling
  // ground lighter, within the clamp below.
  const float height = Land(p), slope = (Land(p + vec2(1.5f, 1.5f)) - height) * 9;
  const vec3 sea = mix(vec3(0.035f, 0.125f, 0.22f), vec3(0.13f, 0.42f, 0.50f), smoothstep(-0.42f, 0.f, height));
  // A line falls where height * 9 is whole, for instance at -1/9. Adding 40 keeps the value
  // positive down to a height of -4.4, since fmod of a negative number is negative.
  const float contour = std::abs(std::fmod(height * 9 + 40, 1.f) - 0.5f);   // lines of equal depth
  const vec3 water = sea * (1 + 0.14f * smoothstep(0.44f, 0.5f, contour));
  const vec3 grass = mix(vec3(0.42f, 0.50f, 0.28f), vec3(0.56f, 0.50f, 0.38f),
                         smoothstep(0.16f, 0.42f, height + 0.1f * Noise(p * 0.09f)));
  const vec3 ground =
      mix(vec3(0.86f, 0.78f, 0.58f), grass, smoothstep(0.015f, 0.05f, height)) * glm::clamp(1 - slope, 0.55f, 1.35f);
  return mix(water, ground, smoothstep(-0.004f, 0.006f, height));
}

std::vector<uint32_t> PaintMap() {
  using glm::mix, glm::smoothstep, glm::vec3;
  std::vector<uint32_t> pixels;
  pixels.reserve(size_t(SIZE.x) * SIZE.y);
  std::map<std::pair<int, int>, int> owners;
  const auto owner = [&](vec2 p) {
    const Cell cell = CellAt(p);
    return owners.try_emplace({cell.column, cell.row}, cell.owner).first->second;
  };
  for (int y = 0; y < SIZE.y; ++y)
    for (int x = 0; x < SIZE.x; ++x) {
      const vec2 p(x, y);
      const Cell cell = CellAt(p);
      vec3 colour = Terrain(p);
      const vec3 tone = cell.owner ? Rgb(COUNTRY[cell.owner - 1]) : vec3(0.5f);
      // Scales the tint by the terrain's own brightness, so hills and depth lines still show
      // through the country's colour.
      if (cell.owner)
        colour = mix(colour, tone * (0.42f + 0.75f * glm::dot(colour, vec3(0.4f))), Land(p) > 0 ? 0.36f : 0.62f);
      float border = 0;
      // Looks at the six sides, 60 degrees apart. inside is 0 on the side and 26.8 at the centre;
      // past 13 both effects below have faded out, hence the continue.
      for (int i = 0; i < 6; ++i) {
        const float angle = i * 1.0471976f;
        const vec2 side(cosf(angle), sinf(angle));
        const float inside = STEP - glm::dot(p - cell.centre, side);   // pixels to this side
        if (inside > 13) continue;
        // Each country draws the border on its own side, so two neighbours show two lines, one in
        // each colour. Nobody's cells draw none and get the faint grid line, like cells within a
        // country.
        if (owner(cell.centre + side * 2.f * STEP) != cell.owner && cell.owner)
          border = std::max(border,
                            std::max(1 - smoothstep(2.2f, 3.4f, inside), 0.42f * (1 - smoothstep(0.f, 13.f, inside))));
        else
          colour *= 1 + 0.22f * (1 - smoothstep(0.3f, 1.3f, inside));
      }
      colour = mix(colour, mix(tone, vec3(1), 0.15f), border);
      // The factors above can push a channel past 1, which wouldn't fit in a byte, so the clamp
      // has to come first.
      const glm::u8vec3 c = glm::clamp(colour, 0.f, 1.f) * 255.f;
      // Red goes in the lowest byte here, the reverse of Colour.
      pixels.push_back(c.r | c.g << 8 | c.b << 16 | 0xff000000u);
    }
  return pixels;
}

class WorldMap : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    // 0 stands for not painted yet. PaintMap works through 839,680 pixels, so it runs on the first
    // frame and later ones reuse the picture.
    if (!mPicture) mPicture = ImagePicture("world map", {SIZE, PaintMap()});
    const vec2 size = stage.canvas.Size();
    // The map sits on the bottom edge: on a canvas 720 high it starts at 64, right below
    // PageHead's bar. Whatever has a place on the map must add corner.
    const vec2 corner(0, size.y - SIZE.y);
    canvas.Draw({.rect = {0, 0, size.x, size.y}, .fill = INK});
    canvas.Picture({corner.x, corner.y, float(SIZE.x), float(SIZE.y)}, mPicture);

    Selection(canvas, corner + CellAt(CITIES[5].place).centre);
    Route(canvas, corner + CITIES[1].place, corner + CITIES[5].place, {30, 46}, 0.55f, GOLD, "02:14", seconds);
    Route(canvas, corner + CITIES[4].place, corner + CITIES[11].place, {-20, -70}, 0.36f, BAD, "05:40", seconds);
    Route(canvas, corner + CITIES[0].place, corner + CITIES[9].place, {-52, 0}, 0.45f, ALLY, "01:08", seconds);
    for (const City& city : CITIES) Mark(canvas, corner + city.place, city);

    canvas.Draw({.rect = {0, size.y - 190, size.x, 190}, .fill = {0x050c1600, 0x050c16c0}});
    PageHead(canvas, "世界海图", "第 3 赛季 · 剩余 12 天", {{"energy", 86}, {"honour", 5200}, {"gold", 1285600}});
    Standings(canvas, {MARGIN, 80, 196, 252});
    float y = 112;
    for (const auto& [icon, label] :
         {std::pair("city", "主城"), {"signal", "行军 3/5"}, {"mail", "战报"}, {"rank", "排名"}}) {
      RoundButton(canvas, {size.x - MARGIN - 28, y}, 52, icon, label);
      y += 78;
    }
    DrawRedDot(canvas, {size.x - MARGIN - 10, 250}, 2);
    Details(canvas, {MARGIN, size.y - 118, size.x - 2 * MARGIN, 102}, CITIES[5]);
  }

  static void Selection(Canvas& canvas, vec2 c) {
    for (const auto& [width, tone] : {std::pair(9.f, Fade(GOLD, 0.35f)), {3.f, GOLD}})
      for (int i = 0; i < 6; ++i) {
        const auto at = [&](int corner) {
          // Corners lie half a step off the sides in PaintMap, at 30 degrees, 90 and so on; at(6)
          // meets at(0) and closes the outline.
          const float a = (corner + 0.5f) * 1.0471976f;
          return c + vec2(cosf(a), sinf(a)) * (CELL + 1);
        };
        canvas.Line(at(i), at(i + 1), width, tone);
      }
  }

  // A dashed curve with the fleet on it; `part` of the way is done.
  static void Route(Canvas& canvas, vec2 from, vec2 to, vec2 bend, float part, Colour tone, const char* left,
                    float seconds) {
    // The control point of a quadratic curve, which the curve doesn't touch: a bend of {30, 46}
    // moves the middle of the route by half of that, {15, 23}.
    const vec2 middle = (from + to) * 0.5f + bend;
    const auto at = [&](float t) { return glm::mix(glm::mix(from, middle, t), glm::mix(middle, to, t), t); };
    const int dashes = int(glm::distance(from, middle) + glm::distance(middle, to)) / 15;
    // Shifts the dashes by one spacing a second, so the jump back to 0 doesn't show.
    const float flow = std::fmod(seconds, 1.f) / dashes;
    // All the dark strokes go first, or they could cover the coloured dashes beside them. Stopping
    // before the last dash keeps t below 1 even with flow added.
    for (const bool shade : {true, false})
      for (int i = 1; i < dashes - 1; ++i) {
        const float t = float(i) / dashes + flow;
        canvas.Line(at(t), at(t + 0.5f / dashes), shade ? 7 : 4,
                    shade      ? 0x050c16b0
                    : t < part ? Fade(tone, 0.45f)
                               : tone);
      }
    const vec2 fleet = at(part);
    canvas.Draw({.rect = Rect::Around(fleet + vec2(0, 3), 36), .radius = 18, .soft = 7, .fill = SHADOW});
    canvas.Draw({.rect = Rect::Around(fleet, 34),
                 .radius = 17,
                 .border = 2.5f,
                 .fill = {0x1c3f62ff, 0x0d1f33ff},
                 .edge = tone});
    canvas.Icon(Rect::Around(fleet, 24), "ship");
    const Rect time = Rect::Around(fleet + vec2(0, 26), 44, 17);
    canvas.Draw({.rect = time, .radius = 5, .fill = 0x07111cd8});
    canvas.Text(time, left, TextStyle{12, TEXT, true}.At(Align::Centre));
  }

  static void Mark(Canvas& canvas, vec2 c, const City& city) {
    const float edge = city.capital ? 50 : 36;
    canvas.Draw({.rect = Rect::Around(c + vec2(0, edge * 0.36f), edge * 1.1f, edge * 0.4f),
                 .radius = edge,
                 .soft = 7,
                 .fill = SHADOW});
    canvas.Icon(Rect::Around(c, edge), "city");
    const TextStyle style{city.capital ? 15.f : 13.f, TEXT, true};
    // 58 leaves 29 before the name for the flag and as much after it for the level.
    const float width = TextWidth(city.name, style) + 58, height = city.capital ? 24 : 20;
    Rect plate = Rect::Around(c + vec2(0, edge / 2 + height / 2 + 2), width, height);
    canvas.Draw({.rect = plate,
                 .radius = 6,
                 .border = 1,
                 .fill = 0x07111cd8,
                 .edge = city.country ? COUNTRY[city.country - 1] : TEXT_FAINT});
    if (city.country)
      DrawFlag(canvas, {plate.x + 4, plate.Centre().y - 7, 21, 14}, city.country);
    else
      canvas.Icon(Rect::Around({plate.x + 14, plate.Centre().y}, 16), "attack");
    canvas.Text({plate.x + 29, plate.y, width, height}, city.name, style);
    canvas.Text({plate.x, plate.y, width - 6, height}, std::to_string(city.level), style.In(GOLD).At(Align::Right));
  }

  static void Standings(Canvas& canvas, Rect rect) {
    DrawPanel(canvas, rect);
    rect = rect.Inset(14, 8);
    canvas.Text(rect.Top(30, 2), "六国版图", LABEL);
    struct Share {
      const char* name;
      int country, cities;
    };
    for (const Share& share : {Share{"赤帆共和国", 3, 42},
                               {"曙海王国", 1, 38},
                               {"北辰联邦", 2, 33},
                               {"金沙帝国", 6, 29},
                               {"霜原公国", 5, 27},
                               {"翠湾同盟", 4, 24}}) {
      Rect row = rect.Top(33);
      DrawFlag(canvas, {row.x, row.y + 7, 27, 18}, share.country);
      row.Left(36);
      canvas.Text({row.x, row.y, row.w, 24}, share.name, TextStyle{14, share.country == 1 ? GOLD : TEXT, true});
      canvas.Text({row.x, row.y, row.w, 24}, std::to_string(share.cities),
                  TextStyle{14, TEXT_SOFT, true}.At(Align::Right));
      // 45 must not fall below the largest count, or the share would pass 1: 42 gives 0.93.
      DrawBar(canvas, {row.x, row.y + 24, row.w, 5}, share.cities / 45.f, COUNTRY[share.country - 1]);
    }
  }

  // Needs a city with a country, since COUNTRY is read here without a check for 0.
  static void Details(Canvas& canvas, Rect rect, const City& city) {
    DrawPanel(canvas, rect, 14);
    rect = rect.Inset(16, 14);
    // Cut off first, so picture, text and facts share what is left. The first button takes 138 and
    // a gap of 14, which leaves 148 for the second.
    Rect buttons = rect.Right(300, 24).Inset(0, 13);
    DrawButton(canvas, buttons.Left(138, 14), "侦察", ButtonKind::Secondary);
    DrawButton(canvas, buttons, "进军", ButtonKind::Primary);
    const Rect picture = rect.Left(74, 16);
    canvas.Draw({.rect = picture,
                 .radius = RADIUS,
                 .border = 1.5f,
                 .fill = {Fade(COUNTRY[city.country - 1], 0.3f), Fade(COUNTRY[city.country - 1], 0.6f)},
                 .edge = COUNTRY[city.country - 1]});
    canvas.Icon(Rect::Around(picture.Centre(), 56), "city");
    Rect text = rect.Left(210, 20);
    Rect name = text.Top(34, 4);
    name.x += canvas.Text(name, city.name, HEADING) + 10;
    Tag(canvas, {name.x, name.y + 7}, "Lv." + std::to_string(city.level), {GOLD, GOLD_LOW}, 0x3a1c02ff);
    DrawFlag(canvas, {text.x, text.y + 5, 27, 18}, city.country);
    canvas.Text({text.x + 36, text.y, 170, 28}, "赤帆共和国", BODY.In(TEXT_SOFT));

    struct Fact {
      const char *icon, *name, *value;
      float part;
    };
    // Three cells with two gaps of 20 between them fill the rest.
    const float width = (rect.w - 2 * 20) / 3;
    for (const Fact& fact :
         {Fact{"armour", "城防", "68%", 0.68f}, {"ship", "守军", "12 支", 0.5f}, {"ingot", "每日产出", "2400", 0.8f}}) {
      Rect cell = rect.Left(width, 20);
      canvas.Draw({.rect = {cell.x - 11, cell.y + 8, 1, cell.h - 16}, .fill = LINE});
      canvas.Icon(Rect::Around({cell.x + 20, cell.Centre().y}, 36), fact.icon);
      cell.Left(48);
      canvas.Text({cell.x, cell.y + 6, cell.w, 22}, fact.name, CAPTION);
      canvas.Text({cell.x, cell.y + 28, cell.w, 24}, fact.value, LABEL);
      DrawBar(canvas, {cell.x, cell.y + 58, cell.w, 8}, fact.part, {CYAN, CYAN_LOW});
    }
  }

  PictureId mPicture = 0;
};

}

std::unique_ptr<Sample> MakeMap() { return std::make_unique<WorldMap>(); }

}
