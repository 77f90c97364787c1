// The list of ships, with the details of one and a question in front.
#include <cmath>
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Builds a ship collection screen over a harbour scene, from one fixed table of entries. Draw
// first makes sure the pictures exist, then cuts the page piece by piece: header, details on the
// right, tools on top, and the card grid in what is left. The first entry is the chosen one, so it
// feeds the details and gets the golden card. The dialog is drawn last to lie in front of
// everything.
struct Entry {
  const char* name;
  int id, country;
  ShipClass kind;
  int rarity, stars, level;
  PictureId picture = 0;
};

class ShipList : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    // A picture of 0 means not made yet. Only the first entry is tested, and all are filled
    // together on the first frame, before the cards and details read them. The table must not be
    // empty, here or in the call for the details.
    if (!mEntries[0].picture)
      for (Entry& e : mEntries) e.picture = ShipPicture(ShipById(e.kind, e.country, e.id));
    stage.Behind(HarbourWorld(TypicalShip(ShipClass::Battleship), seconds), 1);

    Rect page = PageHead(canvas, "舰船", "28 / 60", {{"ingot", 96400}, {"gold", 1285600}, {"gem", 3680}});
    // Right takes the column off page, so this has to come before the tools and the grid, which
    // would otherwise run beneath it.
    Details(canvas, page.Right(340, 16), mEntries[0]);
    Rect tools = page.Top(40, 14);
    DrawButton(canvas, tools.Right(124), "战力优先", ButtonKind::Secondary);
    DrawTabs(canvas, tools.Left(620), {"全部", "战列舰", "巡洋舰", "驱逐舰", "航空母舰"}, 0);
    Grid(canvas, page);
    Question(canvas);
  }

  // Four columns share the width left after three gaps of 12. Entry 5 lands in column 1, row 1,
  // and twelve entries fill three rows, 570 high.
  void Grid(Canvas& canvas, Rect area) const {
    const float width = (area.w - 3 * 12) / 4, height = 182;
    // Wider than the area by 6 on each side and 14 below, which leaves room for the chosen card's
    // glow and the shadows.
    canvas.Clip({area.x - 6, area.y - 6, area.w + 12, area.h + 20});
    for (size_t i = 0; i < mEntries.size(); ++i)
      Card(canvas, {area.x + (i % 4) * (width + 12), area.y + float(i / 4) * (height + 12), width, height}, mEntries[i],
           i == 0);
    // Must pair with the Clip above, or the dialog drawn afterwards would be cut to the grid as
    // well.
    canvas.Unclip();
  }

  // Builds the card from back to front: glow, shadow, body, picture, coloured band, outline and
  // then the words. Rarity indexes the colours unchecked, so it has to be a valid place in RARITY.
  static void Card(Canvas& canvas, const Rect& rect, const Entry& ship, bool chosen) {
    const Colour tone = RARITY[ship.rarity];
    if (chosen) canvas.Draw({.rect = rect.Inset(-3), .radius = RADIUS + 3, .soft = 10, .fill = Fade(GOLD, 0.8f)});
    canvas.Draw({.rect = rect.Moved(0, 4), .radius = RADIUS, .soft = 8, .fill = SHADOW});
    canvas.Draw({.rect = rect, .radius = RADIUS, .fill = {0x14273aff, 0x0b1826ff}});
    // Inset by 2 and shorter by 52, the picture ends at rect.h - 50, exactly where the band with
    // the name begins. Change one and the other must follow.
    const Rect picture{rect.x + 2, rect.y + 2, rect.w - 4, rect.h - 52};
    canvas.Picture(picture, ship.picture, RADIUS - 2);
    // Fades the last 34 of the picture into the lower colour of the card's body, so no hard edge
    // shows above the band.
    canvas.Draw({.rect = {picture.x, picture.y + picture.h - 34, picture.w, 34}, .fill = {0x07111c00, 0x0b1826ff}});
    canvas.Draw({.rect = {rect.x + 2, rect.y + rect.h - 50, rect.w - 4, 48},
                 .radius = RADIUS - 2,
                 .fill = {Fade(tone, 0.10f), Fade(tone, 0.42f)}});
    // The fill is fully clear, so only the border shows. Coming after picture and band, it covers
    // their outer edges.
    canvas.Draw({.rect = rect,
                 .radius = RADIUS,
                 .border = chosen ? 3.f : 2.f,
                 .fill = Fade(tone, 0),
                 .edge = chosen ? GOLD : tone});
    const Rect level{rect.x + 8, rect.y + 8, 46, 20};
    canvas.Draw({.rect = level, .radius = 5, .fill = 0x07111cc8});
    canvas.Text(level, "Lv." + std::to_string(ship.level), TextStyle{13, TEXT, true}.At(Align::Centre));
    canvas.Text({rect.x + 10, rect.y + rect.h - 50, rect.w, 26}, ship.name, LABEL);
    Stars(canvas, {rect.x + 9, rect.y + rect.h - 25}, 17, ship.stars, 5);
    // Indexed by the value of ShipClass, so the words must keep to the order of that enum.
    static const char* const kinds[] = {"驱逐", "巡洋", "战列", "航母"};
    canvas.Text({rect.x, rect.y + rect.h - 50, rect.w - 10, 26}, kinds[int(ship.kind)],
                CAPTION.In(tone).At(Align::Right));
  }

  // The rectangle is taken by value, so cutting it up here leaves the caller's untouched.
  static void Details(Canvas& canvas, Rect rect, const Entry& ship) {
    DrawPanel(canvas, rect, 14);
    const Colour tone = RARITY[ship.rarity];
    rect = rect.Inset(12);
    const Rect picture = rect.Top(196, 10);
    canvas.Picture(picture, ship.picture, RADIUS);
    canvas.Draw({.rect = picture, .radius = RADIUS, .border = 2, .fill = {0x07111c00, 0x07111c80}, .edge = tone});
    const Rect badge{picture.x + 10, picture.y + 10, 50, 24};
    canvas.Draw({.rect = badge, .radius = 6, .fill = {tone, Fade(tone, 0.75f)}});
    // This word and the strength figure below are fixed text; another entry would change name,
    // stars and colour but not these two.
    canvas.Text(badge, "传说", TextStyle{14, INK, true}.At(Align::Centre));
    Stars(canvas, {picture.x + 10, picture.y + picture.h - 32}, 24, ship.stars, 5);
    Rect name = rect.Top(30, 8);
    canvas.Text(name, ship.name, HEADING);
    canvas.Text(name, "战力 12,8450", LABEL.In(GOLD).At(Align::Right));

    struct Property {
      const char* name;
      int value, grown;
    };
    // The first item spells out its type so that the compiler can deduce the list's element type;
    // the bare braces after it then convert.
    for (const Property& p : {Property{"火力", 940, 36},
                              {"装甲", 880, 24},
                              {"雷击", 120, 0},
                              {"防空", 610, 18},
                              {"机动", 430, 0},
                              {"侦察", 550, 12}}) {
      Rect row = rect.Top(26, 5);
      canvas.Text(row.Left(44), p.name, BODY.In(TEXT_SOFT));
      // The gain is cut from the right edge first, then the value beside it. Its column is kept
      // even when the gain is 0, so figures and bars line up in all rows.
      const Rect grown = row.Right(44), value = row.Right(44);
      // The longer bar comes first and the shorter is laid over it: 940 + 36 fills 0.976 and 940
      // fills 0.94. In the other order the green fill would cover the cyan. Value and gain
      // together should stay within 1000.
      DrawBar(canvas, {row.x, row.y + 8, row.w, 10}, (p.value + p.grown) / 1000.f, {GOOD, GOOD_LOW});
      DrawBar(canvas, {row.x, row.y + 8, row.w, 10}, p.value / 1000.f, {CYAN, CYAN_LOW});
      canvas.Text(value, std::to_string(p.value), TextStyle{15, TEXT, true}.At(Align::Right));
      if (p.grown) canvas.Text(grown, "+" + std::to_string(p.grown), BODY.In(GOOD).At(Align::Right));
    }
    // Cut from the bottom upwards: the buttons first, so the slots end up above them.
    Rect buttons = rect.Bottom(46, 12);
    Rect slots = rect.Bottom(62);
    // The gap is whatever four slots of 62 leave, shared by three: at a width of 316 that is 68 /
    // 3, about 22.7, so the row fills the panel.
    for (const auto& [icon, rarity] : {std::pair("salvo", 4), {"radar", 3}, {"boost", 3}, {"armour", 2}})
      DrawSlot(canvas, slots.Left(62, (rect.w - 4 * 62) / 3), icon, rarity, "+5");
    // Takes half the width less the gap; what remains in buttons is the other half, used whole by
    // the next button.
    DrawButton(canvas, buttons.Left((buttons.w - 12) / 2, 12), "改造", ButtonKind::Secondary);
    DrawButton(canvas, buttons, "强化", ButtonKind::Primary);
    DrawRedDot(canvas, {buttons.x + buttons.w - 4, buttons.y + 4});
  }

  static void Question(Canvas& canvas) {
    Rect rect = Dialog(canvas, {470, 306}, "确认强化");
    // Fixed words that agree with the table and the details: level 42 plus one, and the gains of
    // 36 and 24. They have to be changed along with those.
    canvas.Text(rect.Top(30), "将「海神之盾号」强化到 43 级？", LABEL.At(Align::Centre));
    canvas.Text(rect.Top(26, 12), "强化后火力 +36，装甲 +24", CAPTION.At(Align::Centre));
    Rect buttons = rect.Bottom(46);
    struct Cost {
      const char *icon, *count;
      int rarity;
    };
    const Cost costs[] = {{"ingot", "1200", 1}, {"gear", "45", 2}, {"manual", "8", 3}};
    // Measured from rect.y after both lines of text have been cut off, so it sits right below
    // them. Its width is three slots of 68 and two gaps of 16, 236 in all, centred in the dialog.
    Rect row = Rect::Around({rect.Centre().x, rect.y + 36}, 3 * 68 + 2 * 16, 68);
    for (const Cost& cost : costs) DrawSlot(canvas, row.Left(68, 16), cost.icon, cost.rarity, cost.count);
    DrawButton(canvas, buttons.Left((buttons.w - 20) / 2, 20), "取消", ButtonKind::Secondary);
    DrawButton(canvas, buttons, "确定", ButtonKind::Primary);
  }

  // The values follow the order of Entry's fields, and the picture left out starts at 0, which
  // makes Draw fetch it. Whichever entry stands first is shown as chosen.
  std::vector<Entry> mEntries = {
      {"海神之盾号", 13013, 1, ShipClass::Battleship, 4, 4, 42}, {"苍穹天马号", 14016, 1, ShipClass::Carrier, 4, 4, 41},
      {"金狮号", 11010, 6, ShipClass::Cruiser, 3, 3, 40},        {"霜刃号", 12010, 5, ShipClass::Destroyer, 3, 4, 38},
      {"红鬃号", 13005, 3, ShipClass::Battleship, 3, 3, 36},     {"玉衡号", 11009, 2, ShipClass::Cruiser, 2, 3, 35},
      {"青竹号", 12007, 4, ShipClass::Destroyer, 2, 2, 33},      {"织女号", 14007, 2, ShipClass::Carrier, 2, 2, 30},
      {"冰川号", 13004, 5, ShipClass::Battleship, 2, 2, 28},     {"翠鸟号", 11003, 4, ShipClass::Cruiser, 1, 2, 24},
      {"沙狐号", 12006, 6, ShipClass::Destroyer, 1, 1, 20},      {"芦苇号", 12001, 4, ShipClass::Destroyer, 0, 1, 12},
  };
};

}

std::unique_ptr<Sample> MakeList() { return std::make_unique<ShipList>(); }

}
