// The research tree of one country: a column for each rank, a line for each class.
#include <cmath>
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Draws a research page: ships as cards in a grid, joined by links, and a panel for the chosen
// one. Draw makes the portraits on its first call and keeps them, then cuts up the page: the panel
// from the right, the tabs from the top, and the grid gets the rest. Place turns a node's rank and
// line into a rectangle, which columns, links and cards share, so they stay aligned. Nodes name
// their parent by its index in mNodes, and mChosen points into the same list.
enum class Progress { Done, Open, Locked };

struct Node {
  const char* name;
  int id;
  ShipClass kind;
  // rank counts from 1 and line from 0, as Place expects: it subtracts one from rank alone.
  int rank, line;
  Progress progress;
  // -1 for a ship without a parent, which gets no link.
  int parent;
  PictureId picture = 0;
};   // rank, line: column and row

// Place divides by each of them less one, so neither may be 1. Grid has seven numerals, so more
// ranks need more of those.
constexpr int RANKS = 7, LINES = 5;
constexpr float WIDTH = 112, HEIGHT = 86;

class Tree : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    // Skipped once mPicture is set. Whoever changes mChosen must set mPicture back to 0, or the
    // old portrait stays. Its 292 is the panel's 316 less an inset of 12 on each side.
    if (!mPicture) {
      for (Node& node : mNodes) node.picture = ShipPicture(ShipById(node.kind, 1, node.id), {108, 64});
      mPicture = ShipPicture(ShipById(mChosen->kind, 1, mChosen->id), {292, 164});
    }
    stage.Behind(HarbourWorld(TypicalShip(ShipClass::Battleship), seconds), 1);
    // A fixed text that has to match mNodes: 9 of its 17 ships are Done.
    Rect page = PageHead(canvas, "舰船研发", "已研发 9 / 17", {{"blueprint", 86}, {"gold", 1285600}, {"gem", 3680}});
    Details(canvas, page.Right(316, 16), *mChosen);
    Countries(canvas, page.Top(46, 10));
    Grid(canvas, page);
  }

  static void Countries(Canvas& canvas, Rect rect) {
    const float width = (rect.w - 5 * GAP) / 6;
    for (int i = 1; const char* name : {"曙海王国", "北辰联邦", "赤帆共和国", "翠湾同盟", "霜原公国", "金沙帝国"}) {
      const Rect tab = rect.Left(width, GAP);
      canvas.Draw({.rect = tab,
                   .radius = RADIUS,
                   .border = i == 1 ? 1.5f : 1.f,
                   .fill = i == 1 ? Paint{CYAN, CYAN_LOW} : Paint{GLASS, GLASS_LOW},
                   .edge = i == 1 ? 0xd0f6ffff : LINE});
      DrawFlag(canvas, {tab.x + 10, tab.Centre().y - 11, 33, 22}, i);
      canvas.Text({tab.x + 50, tab.y, tab.w, tab.h}, name, TextStyle{15, i == 1 ? INK : TEXT_SOFT, true});
      ++i;
    }
  }

  static Rect Place(const Rect& area, const Node& node) {
    const float columns = (area.w - WIDTH) / (RANKS - 1), rows = (area.h - 30 - HEIGHT - 8) / (LINES - 1);
    return {area.x + columns * (node.rank - 1), area.y + 34 + rows * node.line, WIDTH, HEIGHT};
  }

  void Grid(Canvas& canvas, const Rect& area) const {
    for (int rank = 1; rank <= RANKS; ++rank) {
      static const char* const numbers[] = {"I", "II", "III", "IV", "V", "VI", "VII"};
      // A made-up node, to get the column's x and width from the same sum as the cards; its y
      // isn't used.
      const Rect column = Place(area, {"", 0, ShipClass::Cruiser, rank, 0, Progress::Open, -1});
      canvas.Draw({.rect = {column.x - 6, area.y, column.w + 12, area.h + 4},
                   .radius = RADIUS,
                   .fill = {Fade(GLASS, rank % 2 ? 0.8f : 0.4f), Fade(GLASS_LOW, 0.4f)}});
      canvas.Text({column.x, area.y + 2, column.w, 28}, numbers[rank - 1],
                  LABEL.In(rank <= 4 ? GOLD : TEXT_FAINT).At(Align::Centre));
    }
    // Links come before cards, so that a card covers what runs beneath it. The child's progress
    // gives the colour, not the parent's.
    for (const Node& node : mNodes)
      if (node.parent >= 0) Link(canvas, Place(area, mNodes[node.parent]), Place(area, node), node.progress);
    // Addresses are compared, so the loop has to go by reference: a copy would never be the chosen
    // one.
    for (const Node& node : mNodes) Card(canvas, Place(area, node), node, &node == mChosen);
  }

  static void Link(Canvas& canvas, const Rect& from, const Rect& to, Progress progress) {
    // The path leaves the middle of the parent's right edge, changes height 10 before the child
    // and enters its left edge. For two ships on one line, bend and turn coincide and the middle
    // stroke has no length.
    const vec2 start(from.x + from.w, from.Centre().y), end(to.x, to.Centre().y), bend(end.x - 10, start.y),
        turn(end.x - 10, end.y);
    const Colour tone = progress == Progress::Done ? CYAN : progress == Progress::Open ? GOLD : 0x6f8498ff;
    // The dark stroke runs the whole way first. The tone, half as wide, then leaves 2 of it on
    // each side and isn't covered at the corners.
    for (const auto& [width, colour] : {std::pair(8.f, Colour(0x050c16c0)), {4.f, tone}}) {
      canvas.Line(start, bend, width, colour);
      canvas.Line(bend, turn, width, colour);
      canvas.Line(turn, end, width, colour);
    }
  }

  static void Card(Canvas& canvas, const Rect& rect, const Node& node, bool chosen) {
    const bool locked = node.progress == Progress::Locked, open = node.progress == Progress::Open;
    // Being chosen outranks being locked: a chosen locked ship has a gold edge, though its picture
    // stays dimmed.
    const Colour edge = chosen || open ? GOLD : locked ? 0x6f8498ff : CYAN;
    if (chosen) canvas.Draw({.rect = rect.Inset(-3), .radius = RADIUS + 3, .soft = 11, .fill = Fade(GOLD, 0.9f)});
    canvas.Draw({.rect = rect.Moved(0, 3), .radius = RADIUS, .soft = 7, .fill = SHADOW});
    canvas.Draw({.rect = rect, .radius = RADIUS, .fill = {0x14273aff, 0x0b1826ff}});
    canvas.Picture({rect.x + 2, rect.y + 2, rect.w - 4, rect.h - 24}, node.picture, RADIUS - 2,
                   locked ? 0x66788aff : 0xffffffff);
    // Melts the picture into the card: on a card 86 high the picture ends at 64, and this strip
    // runs from 50 to 64 into the colour of the card's lower end.
    canvas.Draw({.rect = {rect.x + 2, rect.y + rect.h - 36, rect.w - 4, 14}, .fill = {0x0b182600, 0x0b1826ff}});
    canvas.Draw({.rect = rect, .radius = RADIUS, .border = chosen ? 3.f : 1.5f, .fill = Fade(edge, 0), .edge = edge});
    canvas.Text({rect.x, rect.y + rect.h - 25, rect.w, 22}, node.name,
                TextStyle{14, locked ? TEXT_SOFT : TEXT, true}.At(Align::Centre));
    const vec2 corner(rect.x + rect.w - 15, rect.y + 15);
    if (locked) {
      canvas.Icon(Rect::Around({rect.Centre().x, rect.y + 31}, 26), "lock");
    } else if (open) {
      DrawRedDot(canvas, {rect.x + rect.w - 3, rect.y + 3});
    } else {
      canvas.Draw({.rect = Rect::Around(corner, 20), .radius = 10, .fill = {GOOD, GOOD_LOW}});
      canvas.Icon(Rect::Around(corner, 14), "tick");
    }
  }

  // Only the name comes from node. The portrait is mPicture, and class, values, costs and the ship
  // required before are fixed to suit mNodes[12], so another choice needs those changed as well.
  void Details(Canvas& canvas, Rect rect, const Node& node) const {
    DrawPanel(canvas, rect, 14);
    rect = rect.Inset(12);
    const Rect picture = rect.Top(164, 8);
    canvas.Picture(picture, mPicture, RADIUS);
    canvas.Draw({.rect = picture, .radius = RADIUS, .border = 2, .fill = {0x07111c00, 0x07111c70}, .edge = RARITY[3]});
    Tag(canvas, {picture.x + 10, picture.y + 10}, "史诗", {RARITY[3], Fade(RARITY[3], 0.8f)}, INK);
    Rect name = rect.Top(32);
    canvas.Text(name, node.name, HEADING);
    canvas.Text(name, "IV 级 · 战列舰", CAPTION.In(GOLD).At(Align::Right));
    canvas.Text(rect.Top(20), "快得能跟上巡洋舰，", CAPTION);
    canvas.Text(rect.Top(20, 8), "重得让巡洋舰不敢并排。", CAPTION);
    for (const auto& [label, value] : {std::pair("耐久", 0.82f), {"火力", 0.76f}, {"装甲", 0.88f}, {"航速", 0.54f}}) {
      Rect row = rect.Top(24);
      canvas.Text(row.Left(44), label, BODY.In(TEXT_SOFT));
      canvas.Text(row.Right(40), std::to_string(int(value * 1000)), BODY.At(Align::Right));
      DrawBar(canvas, row.Inset(0, 8), value, {CYAN, CYAN_LOW});
    }
    // Cut from the bottom before the costs take their rows from the top, so it stays at the
    // panel's foot.
    DrawButton(canvas, rect.Bottom(46, 12), "研发", ButtonKind::Primary);
    rect.Top(10);
    canvas.Draw({.rect = rect.Top(1, 8), .fill = LINE});
    canvas.Text(rect.Top(24, 6), "研发需要", LABEL);
    struct Cost {
      const char *icon, *have, *need;
      int rarity;
      bool enough;
    };
    const Cost costs[] = {{"blueprint", "86", "60", 3, true},
                          {"ingot", "9,6400", "2,4000", 1, true},
                          {"gear", "128", "120", 2, true},
                          {"gold", "128万", "36万", 4, true}};
    // Four slots and three gaps fill the width: (292 - 256) / 3 = 12.
    const float gap = (rect.w - 4 * 64) / 3;
    Rect row = rect.Top(92, 6), before = rect.Top(24);
    canvas.Text(before, "前置舰船", BODY.In(TEXT_SOFT));
    DrawIconText(canvas, before, "tick", "城垣号", BODY.In(GOOD).At(Align::Right));
    for (const Cost& cost : costs) {
      const Rect slot = row.Left(64, gap);
      DrawSlot(canvas, {slot.x, slot.y, 64, 64}, cost.icon, cost.rarity);
      canvas.Text({slot.x - 8, slot.y + 66, 80, 20}, cost.need,
                  TextStyle{14, cost.enough ? GOOD : BAD, true}.At(Align::Centre));
    }
  }

  // Parents are positions in this list: 忠勇号 names 5, which is 晨曦号三型, and so does 晨曦号四型, so the
  // tree forks there. A ship put in the middle shifts all later positions, also the one that
  // mChosen uses.
  std::vector<Node> mNodes = {
      {"报喜号", 12002, ShipClass::Destroyer, 1, 0, Progress::Done, -1},
      {"无畏骑手号", 12008, ShipClass::Destroyer, 4, 0, Progress::Done, 0},
      {"夜莺号", 12013, ShipClass::Destroyer, 5, 0, Progress::Open, 1},
      {"晨曦号", 11001, ShipClass::Cruiser, 1, 1, Progress::Done, -1},
      {"晨曦号二型", 11021, ShipClass::Cruiser, 2, 1, Progress::Done, 3},
      {"晨曦号三型", 11022, ShipClass::Cruiser, 3, 1, Progress::Done, 4},
      {"晨曦号四型", 11023, ShipClass::Cruiser, 4, 1, Progress::Done, 5},
      {"晨曦号五型", 11024, ShipClass::Cruiser, 5, 1, Progress::Open, 6},
      {"永恒晨曦号", 11018, ShipClass::Cruiser, 7, 1, Progress::Locked, 7},
      {"忠勇号", 11007, ShipClass::Cruiser, 4, 2, Progress::Done, 5},
      {"王旗号", 11012, ShipClass::Cruiser, 5, 2, Progress::Locked, 9},
      {"城垣号", 13002, ShipClass::Battleship, 1, 3, Progress::Done, -1},
      {"王冠号", 13007, ShipClass::Battleship, 4, 3, Progress::Open, 11},
      {"海神之盾号", 13013, ShipClass::Battleship, 5, 3, Progress::Locked, 12},
      {"云雀号", 14003, ShipClass::Carrier, 2, 4, Progress::Done, -1},
      {"天马号", 14008, ShipClass::Carrier, 5, 4, Progress::Locked, 14},
      {"苍穹天马号", 14016, ShipClass::Carrier, 6, 4, Progress::Locked, 15},
  };
  // Has to stand after mNodes, since members are initialised in the order of their declaration.
  // Adding to mNodes later could move its elements and leave this pointer dangling.
  const Node* mChosen = &mNodes[12];
  PictureId mPicture = 0;   // of the chosen ship
};

}

std::unique_ptr<Sample> MakeTree() { return std::make_unique<Tree>(); }

}
