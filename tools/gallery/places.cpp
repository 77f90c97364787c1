// A piece of the world map with all that stands on it, the port's buildings as cards, and the eight seas of the career.
#include <algorithm>
#include <cmath>

#include "art/chart.h"
#include "art/honours.h"
#include "art/places.h"
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// `place` is the centre of the picture and `edge` the side of its square, both in canvas units.
// `country` counts from 1, so COUNTRY is read at country - 1 and 0 must be caught before any
// lookup. `land` and `reach` go only to the painted chart, not to the picture. A null `name`
// leaves out the plate.
struct Mark {
  const char* art;
  vec2 place;
  float edge;
  int country;   // 0: nobody's
  float land, reach;
  const char* name;
};

// The order of the rows has no effect on what covers what, since Draw sorts a copy. Rows whose art
// begins with "war_fleet" or "chart" are drawn as pictures but give the chart no site, so their
// land and reach stay 0.
const std::vector<Mark> MARKS = {
    {"capital_1", {560, 330}, 118, 1, 76, 230, "晨曦港"},  {"city_4", {420, 246}, 88, 1, 52, 130, "双灯港"},
    {"capital_3", {1040, 250}, 118, 3, 80, 230, "赤帆港"}, {"fortress_4", {850, 326}, 92, 3, 46, 130, "珊瑚要塞"},
    {"capital_4", {190, 560}, 118, 4, 84, 230, "翠湾港"},  {"fishery_3", {390, 600}, 88, 4, 44, 130, nullptr},
    {"capital_2", {760, 60}, 118, 2, 70, 190, nullptr},    {"oil_field_4", {650, 516}, 90, 1, 0, 120, nullptr},
    {"lighthouse_3", {330, 414}, 92, 1, 0, 100, nullptr},  {"dockyard_4", {1120, 426}, 90, 3, 44, 130, nullptr},
    {"pirate_nest", {1030, 590}, 80, 0, 0, 0, "黑帆巢穴"}, {"wreck", {240, 90}, 68, 0, 0, 0, nullptr},
    {"storm", {890, 646}, 78, 0, 0, 0, nullptr},           {"treasure_isle", {560, 660}, 66, 0, 30, 0, nullptr},
    {"war_camp_2", {930, 126}, 76, 3, 34, 0, nullptr},     {"whirlpool", {730, 640}, 70, 0, 0, 0, nullptr},
    {"oil_field_2", {1210, 596}, 90, 6, 0, 120, nullptr},  {"war_fleet_1", {548, 480}, 62, 1, 0, 0, nullptr},
    {"war_fleet_3", {900, 482}, 70, 3, 0, 0, nullptr},     {"chart_whale", {322, 176}, 96, 0, 0, 0, nullptr},
    {"chart_current", {640, 205}, 110, 0, 0, 0, nullptr},
};

// Paints a place once and finds it again by name on later frames. The edge is turned into pixels
// first: 118 units at 1.5 pixels per unit make 177, and the key becomes "place capital_1 177 1". A
// canvas of another scale thus gets a picture of its own instead of a stretched one.
PictureId PictureOf(Canvas& canvas, const std::string& art, float edge, int country = 0) {
  const int pixels = int(edge * canvas.PixelsPerUnit());
  // Everything that changes the painting has to be in the key. Without the country, two owners of
  // the same art and size would share whichever colour was painted first.
  const std::string key = "place " + art + ' ' + std::to_string(pixels) + ' ' + std::to_string(country);
  if (const PictureId known = ImageNamed(key)) return known;
  return ImagePicture(key, DrawPlace(art, pixels, country ? COUNTRY[country - 1] : TEXT));
}

// Splits the way into steps of about 13 units and fills the first half of each. From (470, 440) to
// (630, 535) is 186 units, so 14 steps of 13.3. `flow` shifts the dashes by that part of a step.
// Ends closer than 13 units give a count of 0, and the loop that divides by it does not run.
void Dashes(Canvas& canvas, vec2 from, vec2 to, Colour tone, float flow = 0) {
  const int count = int(glm::distance(from, to) / 13);
  // The dark pass is finished before the bright one starts, so no shade lies over a neighbouring
  // dash. Widths of 6 and 3.5 leave a rim of 1.25 on either side.
  for (const bool shade : {true, false})
    for (int i = 0; i < count; ++i)
      canvas.Line(glm::mix(from, to, (i + flow) / count), glm::mix(from, to, (i + flow + 0.5f) / count),
                  shade ? 6 : 3.5f, shade ? 0x050c1690 : tone);
}

// The chart is the still ground, painted on the first frame from those marks that are places. Each
// frame then lays the moving routes over it, and the marks with their name plates over the routes.
class Places : public Sample {
 public:
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    // The size comes from the canvas of the first frame. Later frames draw that same picture over
    // the whole canvas and do not paint it again.
    if (!mChart) {
      Chart chart{.rose = {120, 200}};
      // Sites lie 10 units below the centre of their picture, so (560, 330) puts its land at (560,
      // 340). The shift by 8 drops the alpha byte of the country's colour, as 0x2f86b8ff would
      // become 0x2f86b8; nobody's land passes 0.
      for (const Mark& mark : MARKS)
        if (IsPlace(mark))
          chart.sites.push_back(
              {mark.place + vec2(0, 10), mark.land, mark.country ? COUNTRY[mark.country - 1] >> 8 : 0, mark.reach});
      const ivec2 size(canvas.Size());
      mChart = ImagePicture("chart", PaintChart(chart, {0, 0}, size));
    }
    canvas.Picture(canvas.Whole(), mChart);
    // The fraction of the second moves the dashes by one step a second. The jump back from 1 to 0
    // doesn't show along the route, because the pattern repeats with every step. Both routes end
    // under the picture of oil_field_4, which is why they come before the marks.
    Dashes(canvas, {470, 440}, {630, 535}, ALLY, std::fmod(seconds, 1.f));
    Dashes(canvas, {1085, 455}, {690, 525}, ENEMY, std::fmod(seconds, 1.f));
    std::vector<Mark> marks = MARKS;
    // Marks further down the screen are drawn later and overlap those behind them. No two rows
    // share a y, so it doesn't matter that std::sort may swap equals.
    std::sort(marks.begin(), marks.end(), [](const Mark& a, const Mark& b) { return a.place.y < b.place.y; });
    for (const Mark& mark : marks) {
      // A source part that starts at 1 and has width -1 reads the picture from right to left,
      // which mirrors it. The string_view makes this a comparison of text; two plain char pointers
      // would be compared by address.
      const bool flipped = std::string_view(mark.art) == "war_fleet_3";   // to the lower left
      canvas.Draw({.rect = Rect::Around(mark.place, mark.edge),
                   .picture = PictureOf(canvas, mark.art, mark.edge, mark.country),
                   .part = {flipped ? 1.f : 0.f, 0, flipped ? -1.f : 1.f, 1}});
      if (!mark.name) continue;
      const TextStyle style{14, TEXT, true};
      // With a flag the text starts at 31 (5 margin, 21 flag, 5 gap) and 9 remain on the right,
      // together 40. Without one it is 9 on both sides, so 18. These numbers belong with the
      // offsets used for the flag and the text below.
      const float width = TextWidth(mark.name, style) + (mark.country ? 40 : 18);
      const Rect plate = Rect::Around(mark.place + vec2(0, mark.edge / 2 + 10), width, 22);
      canvas.Draw({.rect = plate,
                   .radius = 6,
                   .border = 1,
                   .fill = 0x07111cd8,
                   .edge = mark.country ? COUNTRY[mark.country - 1] : TEXT_FAINT});
      if (mark.country) DrawFlag(canvas, {plate.x + 5, plate.y + 4, 21, 14}, mark.country);
      canvas.Text({plate.x + (mark.country ? 31 : 9), plate.y, width, 22}, mark.name, style);
    }
  }

 private:
  // Decides by the start of the art's name whether a mark gets ground on the chart. A new kind of
  // moving or decorative mark needs its prefix here, or the chart paints a site beneath it.
  static bool IsPlace(const Mark& mark) {
    const std::string_view art = mark.art;
    return !art.starts_with("war_fleet") && !art.starts_with("chart");
  }

  // 0 until the first Draw has painted the chart.
  PictureId mChart = 0;
};

// The port's buildings as cards: the last look alive, the ones before it below.
class Buildings : public Sample {
 public:
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    canvas.Draw({.rect = canvas.Whole(), .fill = {0x2f86b8ff, 0x0c2a4aff}});
    // The first of each pair is the stem of the art's name; "_1" to "_4" is added to it for the
    // four looks.
    const std::pair<const char*, const char*> buildings[] = {
        {"hall", "议事大厅"},     {"arsenal", "兵工厂"},   {"shipyard", "造船厂"},   {"commerce", "商会"},
        {"supplies", "物资中心"}, {"academy", "军事学院"}, {"maritime", "海事中心"}, {"chemistry", "化工厂"}};
    // Four cards to a row: i = 5 gives column 1 and row 1, so x = 332 and y = 364. The bound has
    // to match the list above.
    for (int i = 0; i < 8; ++i) {
      const auto& [art, name] = buildings[i];
      Rect card{20 + i % 4 * 312.f, 16 + i / 4 * 348.f, 304, 340};
      canvas.Draw({.rect = card, .radius = RADIUS, .border = 2, .fill = {RAISED, RAISED_LOW}, .edge = LINE_STRONG});
      canvas.Text({card.x, card.y + 8, card.w, 26}, name, TextStyle(LABEL).At(Align::Centre));
      // Adding i puts each card one second ahead of the one before, so the buildings don't move in
      // step.
      DrawPlace(canvas, {card.x + 42, card.y + 30, 220, 220}, std::string(art) + "_4", seconds + i);
      for (int look = 1; look <= 3; ++look)
        DrawPlace(canvas, {card.x + 8 + (look - 1) * 97.f, card.y + 240, 94, 94},
                  std::string(art) + '_' + std::to_string(look), seconds + i);
    }
  }
};

// Eight cards in two columns, one for each sea. Sea does the work for a card, and its paintings
// are kept under names instead of in members, so the class has no state.
class Career : public Sample {
 public:
  void Draw(Stage& stage, float) override {
    Canvas& canvas = stage.canvas;
    canvas.Draw({.rect = canvas.Whole(), .fill = {0x142a40ff, INK}});
    const char* names[] = {"晨雾近海", "翠湾水道", "赤帆航路", "金沙浅海",
                           "北辰星海", "霜原冰洋", "无灯海",   "王冠之心"};
    // Seas count from 1, the names and the grid from 0. Sea 4 takes names[3], column 1 and row 1,
    // so its corner is at (644, 188).
    for (int sea = 1; sea <= 8; ++sea)
      Sea(canvas, {16 + (sea - 1) % 2 * 628.f, 14 + (sea - 1) / 2 * 174.f, 620, 168}, sea, names[sea - 1]);
  }

 private:
  // Works out the ten stage points first, because the chart, the route and the icons all rest on
  // them. The drawing then goes from the ground up: chart, route, landmark, stages, name, frame.
  static void Sea(Canvas& canvas, const Rect& rect, int sea, const char* name) {
    // Sample progress: the first four seas are finished, the fifth is at its fourth stage, the
    // rest are untouched.
    const int reached = sea < 5 ? 10 : sea == 5 ? 4 : 0;
    std::vector<vec2> stages;   // as the rules place them
    // The sign alternates with i + sea, so the route zigzags about rect.y + 96, and the remainder
    // varies the swing from 0.5 to 1. In sea 1, stage 1 has remainder 4 and lies 138 * 0.9 * 0.3 =
    // 37.3 above the middle line; stage 2 has remainder 5 and lies 41.4 below it. The factor 150 -
    // 12 * sea falls to 54 in sea 8, so later routes are flatter.
    for (int i = 1; i <= 10; ++i)
      stages.push_back(
          {rect.x + 34 + 46 * (i - 1),
           rect.y + 96 - (150 - 12 * sea) * ((i + sea) % 2 ? -1 : 1) * (0.5f + (i * 7 + sea * 3) % 6 / 10.f) * 0.3f});
    const vec2 landmark(rect.x + 556, rect.y + 84);
    const std::string key = "sea " + std::to_string(sea);
    // Only the number of the sea is in the key, so the chart is painted once whatever the card's
    // place or size is later. Its sites are taken relative to the card's corner, which puts the
    // landmark's land at (556, 104) on every card.
    if (!ImageNamed(key)) {
      const vec2 corner(rect.x, rect.y);
      Chart chart{.tones = SeaTones(sea), .seed = sea * 5.3f + 2, .dry = -0.2f, .monsters = false};
      for (const vec2 stage : stages) chart.sites.push_back({.place = stage + vec2(0, 6) - corner, .ring = 18});
      chart.sites.push_back({landmark + vec2(0, 20) - corner, 60});
      ImagePicture(key, PaintChart(chart, {0, 0}, ivec2(rect.w, rect.h)));
    }
    canvas.Draw({.rect = rect, .radius = RADIUS, .picture = ImageNamed(key)});
    // Leg i joins stages i and i + 1, counted from 0, and is gold when its far end has been
    // reached. With 4 reached, legs 0 to 2 are gold; with 10, all nine are. The icons come later
    // and cover the ends.
    for (int i = 0; i < 9; ++i) Dashes(canvas, stages[i], stages[i + 1], i + 1 < reached ? GOLD : Fade(TEXT, 0.7f));
    canvas.Picture(Rect::Around(landmark, 124), PictureOf(canvas, "career_sea_" + std::to_string(sea), 124));
    for (int i = 0; i < 10; ++i) {
      // Counted from 0: the boss is the tenth stage, the elites are the fourth and eighth, the
      // convoy the fifth. Progress changes only the boss's art, which differs once all ten are
      // reached.
      const bool boss = i == 9, elite = i == 3 || i == 7;
      const std::string art = i == 4          ? "convoy"
                              : elite         ? "career_stage_2"
                              : !boss         ? "career_stage_1"
                              : reached == 10 ? "career_stage_4"
                                              : "career_stage_3";
      // The picture is raised by 22% of its edge, so the stage's point lies in its lower part: 14
      // units below the centre for the boss's 64.
      const float edge = boss ? 64 : i == 4 ? 50 : 42;
      canvas.Picture(Rect::Around(stages[i] - vec2(0, edge * 0.22f), edge), PictureOf(canvas, art, edge));
    }
    canvas.Draw({.rect = {rect.x + 8, rect.y + 8, TextWidth(name, LABEL) + 20, 28}, .radius = 8, .fill = 0x07111cd0});
    canvas.Text({rect.x + 18, rect.y + 8, 200, 28}, name, LABEL);
    // Drawn last with a clear fill, so the frame stays whole where pictures reach the card's
    // border.
    canvas.Draw({.rect = rect, .radius = RADIUS, .border = 2, .fill = 0, .edge = LINE_STRONG});
  }
};

}

std::unique_ptr<Sample> MakeBuildings() { return std::make_unique<Buildings>(); }
std::unique_ptr<Sample> MakeCareer() { return std::make_unique<Career>(); }
std::unique_ptr<Sample> MakePlaces() { return std::make_unique<Places>(); }

}
