// The small games as they look in play, put together from their scenes and things: all in motion.
#include <cmath>

#include "engine/view/art/animals.h"
#include "engine/view/art/die.h"
#include "engine/view/art/scenes.h"
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

float Wave(float seconds, float late = 0) { return std::sin(seconds * 1.6f + late); }

// Turn counts whole turns from the top, clockwise on a canvas whose y grows downwards: 0 gives (0,
// -far), straight up, and 0.25 gives (far, 0), to the right. A negative far lands on the opposite
// side of the centre.
vec2 Around(vec2 centre, float turn, float far) {
  return centre + far * vec2(std::sin(turn * 6.2831853f), -std::cos(turn * 6.2831853f));
}

// The text is centred in a box 300 wide around the point, so a longer figure spreads evenly to
// both sides instead of shifting.
void Number(Canvas& canvas, vec2 centre, const std::string& text, float size, Colour colour = GOLD) {
  canvas.Text(Rect::Around(centre, 300, size * 1.6f), text,
              {size, 0xfff6d8ff, true, 0x3a1c02f0, Align::Centre, colour});
}

class Cards : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    DrawScenery(canvas, canvas.Whole(), "table_oak");
    // The two lamps stand 194 to either side of the middle, 640. A radius of 210 on a 420 square
    // makes each glow a circle, and it is painted first so that the lamp lies over it.
    for (const float x : {446.f, 834.f}) {
      canvas.Draw({.rect = Rect::Around({x, 130}, 420), .radius = 210, .soft = 205, .fill = 0xffdc9058});
      DrawProp(canvas, {x, -24}, 186, "table_lamp", 0.006f * Wave(seconds));
    }
    Seat(canvas, {112, 330}, "黑潮", "cap_sailor", "2,4500", false);
    Seat(canvas, {1168, 330}, "白鹭", "cap_sailor", "1,8200", true);
    Seat(canvas, {112, 604}, "晨曦舰长", "cap_captain", "2,0000", false);
    DrawProp(canvas, {250, 470}, 110, "table_chips");
    DrawProp(canvas, {1030, 474}, 110, "table_chips");
    DrawProp(canvas, {1120, 560}, 84, "table_mug");
    for (int i = 0; i < 3; ++i) Card(canvas, {588 + i * 52.f, 362}, 0.58f, "4A9"[i], i, 0);
    for (int i = 0; i < 5; ++i) Card(canvas, {544 + i * 48.f, 452}, 0.84f, "56789"[i], i % 4, 0);
    // The hand is an arc: x runs from -8 to 8, so the outer cards sit 64 * 0.42, about 27, lower
    // than the middle one and lean outwards. Cards 5 to 9 (J, J, 10, 9, 9) are raised by 26 as the
    // chosen ones. The string of ranks must hold at least as many characters as the loop has
    // turns, here 17.
    for (int i = 0; i < 17; ++i) {
      const float x = i - 8.f, lift = i > 4 && i < 10 ? 26 : 0;
      Card(canvas, {640 + x * 43, 668 + x * x * 0.42f - lift}, 1.16f, "2AKKQJJ0998776543"[i], (i * 7 + i / 3) % 4,
           x * 0.0035f);
    }
    DrawButton(canvas, {424, 516, 132, 46}, "不出", ButtonKind::Secondary);
    DrawButton(canvas, {574, 516, 132, 46}, "提示", ButtonKind::Secondary);
    DrawButton(canvas, {724, 516, 132, 46}, "出牌", ButtonKind::Primary);
    Number(canvas, {770, 362}, "×6", 36);
  }

  // The point is the middle of the portrait. The panel reaches up to 35 below it while the
  // portrait reaches down to 42, so the panel has to be painted first. For a seat on the right the
  // cap moves and tilts the other way, which keeps it on the side facing the table.
  static void Seat(Canvas& canvas, vec2 at, const std::string& name, const std::string& cap, const std::string& beans,
                   bool right) {
    DrawPanel(canvas, Rect::Around(at + vec2(0, 62), 132, 54));
    Avatar(canvas, at, 84, right ? ALLY : GOLD, name);
    DrawProp(canvas, at + vec2(right ? -40 : 40, -26), 50, cap, right ? -0.03f : 0.03f);
    canvas.Text(Rect::Around(at + vec2(0, 53), 130, 20), name, BODY.At(Align::Centre));
    DrawIconText(canvas, Rect::Around(at + vec2(8, 75), 90, 18), "gold_coin", beans, CAPTION.In(GOLD));
  }

  // Suit must be 0 to 3, since it indexes the names unchecked.
  static void Card(Canvas& canvas, vec2 centre, float size, char value, int suit, float turn) {
    static const char* suits[] = {"spade", "heart", "club", "diamond"};
    // The place in the string plus one is the number in the icon's name: 'A' gives 1, '0' stands
    // for ten and gives 10, 'K' gives 13, so a king of suit 1 is "heart13". For a character not in
    // the string, find returns npos and adding one wraps round to 0.
    const std::size_t rank = std::string_view("A234567890JQK").find(value) + 1;
    // This has to be a named local: an unnamed temporary would be destroyed at the end of its own
    // statement, before the icon is drawn.
    const Pushed turned(canvas, {.pivot = centre, .turn = turn});
    canvas.Icon(Rect::Around(centre, 115 * size), suits[suit] + std::to_string(rank));
  }
};

class Voyage : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    DrawScenery(canvas, canvas.Whole(), "country_1");
    // Cells of the route as column and row, in walking order; neighbours differ by one step in one
    // direction. The table below uses the same index, so a cell added here needs its entry there,
    // and both loop limits of 20 follow.
    static const ivec2 way[] = {{0, 3}, {1, 3}, {2, 3}, {2, 2}, {2, 1}, {3, 1}, {4, 1}, {4, 2}, {4, 3}, {4, 4},
                                {5, 4}, {6, 4}, {6, 3}, {6, 2}, {7, 2}, {8, 2}, {8, 3}, {8, 4}, {9, 4}, {10, 4}};
    // First the tile, then what stands on it. Where the second name is left out, the language
    // fills in a null pointer, which the drawing loop tests before use.
    static const char* things[20][2] = {{"grid_start", "icon_start"},
                                        {"dfw_gz_lv", "grid_cottage"},
                                        {"grid_bottle"},
                                        {"grid_sea"},
                                        {"dfw_gz_lan", "grid_cottage"},
                                        {"grid_wind"},
                                        {"grid_sea"},
                                        {"dfw_gz_hong", "grid_inn"},
                                        {"grid_pier"},
                                        {"grid_sea"},
                                        {"grid_cove", "icon_cove"},
                                        {"dfw_gz_lan", "grid_cottage"},
                                        {"grid_reef"},
                                        {"grid_sea"},
                                        {"dfw_gz_lv", "grid_inn"},
                                        {"grid_bottle"},
                                        {"dfw_gz_lan", "grid_cottage"},
                                        {"grid_sea"},
                                        {"dfw_gz_hong", "grid_palace"},
                                        {"dfw_gz_lan", "grid_fort1"}};
    // Turns a cell into the middle of its tile: {0, 3} becomes (66, 378) and {10, 4} becomes
    // (1216, 500).
    const auto at = [](ivec2 cell) { return vec2(66 + cell.x * 115, 12 + cell.y * 122); };
    const std::pair<ivec2, const char*> scenery[] = {{{3, 5}, "whale"},        {{3, 3}, "buoy"}, {{5, 2}, "sandbar"},
                                                     {{9, 2}, "fishing_boat"}, {{8, 5}, "reef"}, {{2, 4}, "palm"},
                                                     {{7, 1}, "buoy"}};
    // The column serves as the shift of the wave, so things in different columns bob out of step.
    for (const auto& [cell, name] : scenery)
      DrawProp(canvas, at(cell) + vec2(0, 34 + 3 * Wave(seconds, cell.x)), 100, name);
    // Tiles are painted row by row from the top, so whatever reaches up from a lower row covers
    // the row above. Route order would break this: cell 3 lies in row 2 but comes after cell 2 in
    // row 3.
    for (int row = 1; row < 6; ++row)
      for (int i = 0; i < 20; ++i)
        if (way[i].y == row) {
          canvas.Icon(Rect::Around(at(way[i]), 118), things[i][0]);
          if (things[i][1]) DrawProp(canvas, at(way[i]) + vec2(0, 23), 90, things[i][1]);
        }
    Piece(canvas, at(way[3]), 1, "pet_1_head");
    Piece(canvas, at(way[6]), 2, "pet_7_head");
    Piece(canvas, at(way[13]), 3, "pet_2_head");
    const float hop = std::fmod(seconds, 1.f);
    // Halfway between cells 9 and 10, (526, 500) and (641, 500), is (583.5, 500); taking off 44
    // lifts the piece above the line of the tiles.
    Piece(canvas, glm::mix(at(way[9]), at(way[10]), 0.5f) - vec2(0, 44 + hop), 4, "pet_11_head");
    Number(canvas, glm::mix(at(way[9]), at(way[10]), 0.5f) + vec2(0, -112), "+10", 32);
    canvas.Draw({.rect = Rect::Around({640, 672}, 120, 26), .radius = 13, .soft = 14, .fill = 0x06203c90});
    DrawDie(canvas, Rect::Around({640, 612}, 150), 4);
  }

  // Both parts start from the same point 34 below the cell's middle, and the head then goes up by
  // 0.51 of the token's size, about 49. The two 96s are that one size and must change together.
  static void Piece(Canvas& canvas, vec2 at, int colour, const std::string& head) {
    DrawProp(canvas, at + vec2(0, 34), 96, "token_" + std::to_string(colour));
    canvas.Icon(Rect::Around(at + vec2(0, 34) - vec2(0, 0.51f * 96), 48), head);
  }
};

class Digging : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    DrawScenery(canvas, canvas.Whole(), "dig_site");
    const Rect frame = Rect::Around({640, 400}, 560);
    DrawShadow(canvas, frame, 30, 26, 8);
    DrawScenery(canvas, frame, "dig_frame");
    // Progress in percent, matched by index with the names below. Only an entry of 100 has its
    // name read, so each 100 needs a real icon name at the same place.
    static const int done[] = {100, 84, 45, 20, 62, 100, 5, 33, 71};
    static const char* finds[] = {"dig_goblet", "", "", "", "", "dig_ruby", "", "", ""};
    for (int i = 0; i < 9; ++i) {
      // Integer division and remainder give columns and rows from -1 to 1 around the middle: hole
      // 5 is column 1, row 0, so it lies 164 to the right at (804, 400).
      const vec2 c = frame.Centre() + vec2(i % 3 - 1, i / 3 - 1) * 164.f;
      canvas.Icon(Rect::Around(c, 160), "dig_hole");
      if (done[i] == 100) {
        canvas.Draw({.rect = Rect::Around(c, 130), .radius = 65, .soft = 50, .fill = 0xffe08a90});
        canvas.Icon(Rect::Around(c + vec2(0, 3 * Wave(seconds, i)), 116), finds[i]);
        continue;
      }
      // Dividing and multiplying as integers rounds down to a step of 20, so 84 uses picture 80,
      // 71 uses 60 and 5 uses 0. A full 100 has left the loop step already and asks for no stone.
      canvas.Icon(Rect::Around(c, 142), "Spr_Icon_DigStone" + std::to_string(done[i] / 20 * 20));
      Number(canvas, c + vec2(0, 52), std::to_string(done[i]) + "%", 22, 0xffffffff);
    }
    // The swing of 0.02 is smaller than the fixed 0.03, so the tilt stays between 0.01 and 0.05
    // and keeps to one side.
    DrawProp(canvas, frame.Centre() + vec2(20, 48), 150, "dig_pickaxe", 0.03f + 0.02f * Wave(seconds * 3));
    DrawProp(canvas, {1110, 640}, 250, "chest_closed");
    DrawProp(canvas, {168, 640}, 210, "chest_open");
  }
};

class Salvage : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    DrawScenery(canvas, canvas.Whole(), "salvage_sea");
    DrawScenery(canvas, canvas.Whole(), "salvage_crane");
    // This strip is painted before the ship and the other one after it, which sets the hull
    // between them. One offset grows with time and the other shrinks, so they slide in opposite
    // directions.
    Waves(canvas, 318, 76, seconds * 14, 0.6f);
    const Rect ship = Rect::Around({520, 260 + 4 * Wave(seconds)}, 540);
    // The list is the painting order, not the numbering. All parts are drawn into the same square,
    // so each picture has to hold its part in its proper place. Parts 5 and 6 are tinted dark and
    // half clear as not yet joined, and 5 appears again on the hook.
    for (int part : {4, 5, 6, 1, 3, 2}) {
      const bool joined = part != 5 && part != 6;
      canvas.Icon(ship, "salvage_" + std::to_string(part), joined ? 0xffffffff : 0x2c5c8c90);
    }
    // Rope, load and hook all hang from this one point, so they sway together while the top of the
    // rope stays at 1000. The hook comes last to lie over the load.
    const vec2 hook(1000 + 8 * Wave(seconds), 96);
    canvas.Line({1000, 52}, hook, 4, 0x5a4030ff);
    DrawProp(canvas, hook + vec2(0, 78), 500, "salvage_5", 0.008f * Wave(seconds, 1));
    DrawProp(canvas, hook, 96, "salvage_hook", 0.004f * Wave(seconds));
    Waves(canvas, 346, 136, 70 - seconds * 22, 1);
    const char* finds[] = {"salvage_crate", "gear", "salvage_crate", "chest_closed"};
    for (int i = 0; i < 4; ++i) {
      const vec2 c(320 + i * 214.f, 556 + 8 * Wave(seconds, i * 1.7f));
      canvas.Icon(Rect::Around(c, 150), "sea_bubble");
      canvas.Icon(Rect::Around(c, 92), finds[i]);
    }
    // Each bubble climbs 240 from y 700 and starts again at the bottom; i * 67 spreads them over
    // the climb so that they don't jump together.
    for (int i = 0; i < 14; ++i)
      canvas.Icon(Rect::Around({90 + i * 83 % 1100, 700 - std::fmod(seconds * 30 + i * 67, 240.f)}, 8 + i % 4 * 5),
                  "sea_bubble");
  }

  // The strip is one step wider than the canvas and starts between -step and 0, so both edges stay
  // covered. Adding 100 steps keeps fmod positive for an offset that runs below zero, as long as
  // it stays above -100 steps. The jump back goes unseen only if the picture repeats every 1.2
  // times its height.
  static void Waves(Canvas& canvas, float y, float high, float moved, float alpha) {
    const float step = high * 1.2f;
    const Pushed faded(canvas, {.alpha = alpha});
    DrawScenery(canvas, {-std::fmod(moved + 100 * step, step), y, canvas.Size().x + step, high}, "salvage_waves");
  }
};

class Range : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    DrawScenery(canvas, canvas.Whole(), "range_deck");
    const vec2 centre(640, 392);
    canvas.Draw({.rect = Rect::Around(centre + vec2(0, 18), 630), .radius = 315, .soft = 40, .fill = 0x04102090});
    canvas.Icon(Rect::Around(centre, 650), "range_wheel");
    static const char* prizes[] = {"gold",  "oil",     "chest_closed", "gem",    "salvage_crate",
                                   "medal", "torpedo", "dig_ruby",     "ticket", "crown"};
    // One index decides the enlarged prize, the flashes, the smoke, the barrel and the figure, so
    // changing it moves them all. It must stay below 10; 1 gives a tenth of a turn clockwise from
    // the top.
    const int hit = 1;
    for (int i = 0; i < 10; ++i) {
      const vec2 c = Around(centre, i / 10.f, 212);
      canvas.Icon(Rect::Around(c, 112), "range_plate");
      if (i == hit) canvas.Icon(Rect::Around(c, 150), "muzzle_flash");
      canvas.Icon(Rect::Around(c - vec2(0, i == hit ? 40 : 10), i == hit ? 84 : 64), prizes[i]);
    }
    const float turn = hit / 10.f;
    DrawProp(canvas, Around(centre, turn, 150), 70, "muzzle_flash");
    // Taking 1.5 from i sets the four puffs evenly about the line of fire, at -0.0525, -0.0175,
    // 0.0175 and 0.0525 of a turn, and i % 2 staggers their distance between 128 and 144.
    for (int i = 0; i < 4; ++i)
      DrawProp(canvas, Around(centre, turn + (i - 1.5f) * 0.035f, 128 + i % 2 * 16), 34 + i * 5, "smoke_puff", 0, 0.7f);
    // The wave is used as the distance, so the barrel slides up to 3 back and forth along its own
    // line. Painted after flash and smoke, it covers whatever of them reaches over it.
    DrawProp(canvas, Around(centre, turn, 3 * Wave(seconds * 4)), 250, "range_barrel", turn);
    Number(canvas, Around(centre, turn, 226) + vec2(64, -64), "×2", 36);
    DrawPanel(canvas, {40, 250, 190, 220});
    DrawStartFace(canvas, {1030, 590, 210, 84});
    canvas.Text({1030, 590, 210, 84}, "开火", TITLE.In(GOLD_INK).At(Align::Centre));
    canvas.Text({40, 262, 190, 30}, "剩余次数", LABEL.At(Align::Centre));
    Number(canvas, {135, 330}, "12", 52);
    DrawBar(canvas, {64, 392, 142, 14}, 0.7f, {GOLD, GOLD_LOW});
    DrawIconText(canvas, {76, 424, 120, 28}, "oil", "246", LABEL);
  }
};

class Fishing : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    DrawScenery(canvas, canvas.Whole(), "reef_water");
    // Five plants stand on the left, x 20 to 268, and four on the right, 980 to 1232, which leaves
    // the middle free for the harpoon.
    for (int i = 0; i < 9; ++i) {
      const float x = i < 5 ? 20 + i * 62.f : 980 + (i - 5) * 84.f;
      DrawProp(canvas, {x, 706 - i % 3 * 12}, 170 + i % 3 * 60, i % 4 == 3 ? "sea_grass" : "sea_kelp",
               0.012f * Wave(seconds, i));
    }
    // An entry that leaves out the last value gets false for it from the language.
    static const struct {
      const char* name;
      float x, y, size;
      bool flipped;
    } fish[] = {{"fish_9", 980, 150, 190, true},  {"fish_5", 300, 130, 130},        {"fish_3", 190, 330, 120},
                {"fish_1", 470, 250, 104},        {"fish_2", 400, 420, 100},        {"fish_6", 800, 330, 110, true},
                {"fish_10", 900, 450, 104, true}, {"fish_4", 1120, 330, 120, true}, {"treasure_fish", 650, 190, 150},
                {"jellyfish", 1080, 500, 110},    {"fish_7", 250, 510, 110}};
    // The x position doubles as a time shift, so fish at different places bob and move out of step
    // without another column in the table.
    for (const auto& f : fish)
      DrawAnimal(canvas, Rect::Around({f.x, f.y + 6 * Wave(seconds, f.x)}, f.size), f.name, seconds + f.x,
                 Pose::SITTING, f.flipped);
    for (int i = 0; i < 22; ++i)
      canvas.Icon(Rect::Around({(i * 197) % 1280, 700 - std::fmod(seconds * 40 + i * 131, 700.f)}, 8 + i % 5 * 5),
                  "sea_bubble");
    // Seven coins ring the point at even angles, alternating between 96 and 122 away.
    for (int i = 0; i < 7; ++i)
      DrawProp(canvas, Around({650, 210}, i / 7.f, 96 + i % 2 * 26), 38, "gold_coin", i * 0.13f);
    DrawProp(canvas, {646, 400}, 64, "torpedo_shot");
    // The base follows the barrel so that it covers the barrel's lower end where they meet.
    DrawProp(canvas, {640, 668}, 136, "harpoon_barrel", 0.01f * Wave(seconds));
    DrawProp(canvas, {640, 724}, 220, "harpoon_base");
    Number(canvas, {650, 290}, "+500", 40);
  }
};

}

// The classes live in the unnamed namespace, so other files can get them only through these
// functions, as a Sample they own.
std::unique_ptr<Sample> MakeCards() { return std::make_unique<Cards>(); }
std::unique_ptr<Sample> MakeDigging() { return std::make_unique<Digging>(); }
std::unique_ptr<Sample> MakeFishing() { return std::make_unique<Fishing>(); }
std::unique_ptr<Sample> MakeRange() { return std::make_unique<Range>(); }
std::unique_ptr<Sample> MakeSalvage() { return std::make_unique<Salvage>(); }
std::unique_ptr<Sample> MakeVoyage() { return std::make_unique<Voyage>(); }

}
