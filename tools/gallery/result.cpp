// The report after a battle.
#include <cmath>
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// `afloat` decides how a row looks: a sunk ship is drawn in softer colours and gets a note after
// its name. `name` also goes to the avatar.
struct Captain {
  const char *name, *ship;
  int country, level, damage, sunk, score;
  bool afloat;
};

// Rows are in falling order of score, and Fleet draws them as they come without sorting. The first
// is the player: Draw passes 0 as `own`, and Own repeats this ship's name, damage, sinkings and
// score as fixed values, so both have to be changed together.
const std::vector<Captain> OURS = {
    {"晨曦舰长", "海神之盾号", 1, 42, 186420, 2, 1860, true}, {"疾风", "霜刃号", 5, 38, 121300, 1, 1415, true},
    {"云鹰", "红鹰号", 3, 41, 98760, 1, 1120, true},          {"白鹭", "青竹号", 4, 36, 74150, 0, 880, false},
    {"海风", "天枢号", 2, 39, 61980, 1, 765, true},
};
const std::vector<Captain> THEIRS = {
    {"铁壁", "冰川号", 5, 40, 152600, 1, 1530, false}, {"黑潮", "红日号", 3, 41, 108240, 0, 1085, false},
    {"孤星", "玉衡号", 2, 37, 83510, 0, 840, false},   {"沙狐", "金狮号", 6, 39, 57420, 0, 610, true},
    {"远帆", "雨燕号", 3, 35, 32870, 0, 390, false},
};

// Draw cuts the page into a banner, a foot and three panels and gives each strip to one method.
// Only Own needs the time, for its figures that count up, and the picture kept in the class.
class Result : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    // 336 by 150 is the space Own shows it in: a panel of 360 less 12 on either side, and a strip
    // 150 high. It is made on the first frame only.
    if (!mPicture) mPicture = ShipPicture(ShipById(ShipClass::Battleship, 1, 13013), {336, 150});
    World world;
    world.seconds = seconds;
    world.weather.sun = {0.60f, 0.50f, 0.66f};
    stage.Behind(world, 1);

    Rect page = canvas.Whole();
    Banner(canvas, page.Top(142));
    page = page.Inset(MARGIN, 0);
    // Cutting a strip also shrinks the page, so the foot has to go before the panels, which then
    // take the height that is left.
    Rect foot = page.Bottom(92, 12);
    // The figures count up over 1.5 seconds and then stand still: after 0.75 seconds `part` is
    // 0.5.
    Own(canvas, page.Left(360, 16), std::min(seconds / 1.5f, 1.f));
    // Half of the remaining width less the gap: of 852 the first fleet takes 418, then 16 are
    // dropped, and 418 are left for the second.
    Fleet(canvas, page.Left((page.w - 16) / 2, 16), "我方舰队", "860", OURS, ALLY, 0);
    // -1 matches no row, so no captain on this side is highlighted.
    Fleet(canvas, page, "敌方舰队", "740", THEIRS, ENEMY, -1);
    Rewards(canvas, foot);
  }

  static void Banner(Canvas& canvas, const Rect& rect) {
    const vec2 c(rect.w / 2, 62);
    canvas.Draw({.rect = Rect::Around(c, 900, 150), .radius = 75, .soft = 74, .fill = 0xffa83c50});
    // Two halves meet at the centre in the same strong colour, and their alpha falls to 0 at the
    // outer ends. The order of the stops is therefore swapped on the left.
    for (const bool right : {false, true})
      canvas.Draw({.rect = {right ? c.x : c.x - 420, c.y - 36, 420, 76},
                   .fill = right ? Paint{0xd8821cf0, 0xd8821c00, true} : Paint{0xd8821c00, 0xd8821cf0, true}});
    // The band reaches from 36 above the centre to 40 below it, so these lines, 2 high, lie across
    // its upper and lower edges.
    for (const float y : {c.y - 37, c.y + 39})
      for (const bool right : {false, true})
        canvas.Draw({.rect = {right ? c.x : c.x - 420, y, 420, 2},
                     .fill = right ? Paint{0xffe9a8ff, 0xffe9a800, true} : Paint{0xffe9a800, 0xffe9a8ff, true}});
    canvas.Icon(Rect::Around(c + vec2(0, 8), 430), "wings");
    canvas.Text(Rect::Around(c, 400, 80), "胜 利", {58, 0xffffffff, true, 0x6a2604f0, Align::Centre, 0xffe08aff});
    canvas.Text({0, 115, rect.w, 22}, "海域对战 · 珊瑚海峡 · 用时 08:42", BODY.In(TEXT_SOFT).At(Align::Centre));
  }

  // `part`: how far the figures have counted up.
  void Own(Canvas& canvas, Rect rect, float part) const {
    DrawPanel(canvas, rect, 14);
    rect = rect.Inset(12);
    const Rect picture = rect.Top(150, 12);
    canvas.Picture(picture, mPicture, RADIUS);
    // Clear at the top and dark at the bottom, so the ship's name and score can be read on the
    // picture.
    canvas.Draw({.rect = picture, .radius = RADIUS, .border = 2, .fill = {0x07111c00, 0x07111cb0}, .edge = RARITY[4]});
    canvas.Text({picture.x + 12, picture.y + picture.h - 36, 240, 28}, "海神之盾号", HEADING);
    Tag(canvas, {picture.x + 10, picture.y + 10}, "全场最佳", {GOLD, GOLD_LOW}, 0x3a1c02ff);
    canvas.Text({picture.x, picture.y + picture.h - 36, picture.w - 12, 28}, "评分 1860",
                LABEL.In(GOLD).At(Align::Right));

    // `best` is the value at which the bar is full, and has to be above 0.
    struct Figure {
      const char *icon, *name;
      int value, best;
    };
    static const Figure figures[] = {{"attack", "造成伤害", 186420, 200000},
                                     {"aim", "命中炮弹", 148, 220},
                                     {"torpedo", "击沉敌舰", 2, 5},
                                     {"armour", "抵挡伤害", 243800, 300000},
                                     {"sight", "协助侦察", 61200, 160000}};
    // The figures share the height left under the picture, so another one makes every row lower.
    const float stride = rect.h / std::size(figures);
    for (const Figure& f : figures) {
      Rect row = rect.Top(stride);
      canvas.Icon(Rect::Around({row.x + 15, row.Centre().y}, 30), f.icon);
      // The strip itself isn't needed: the cut moves the row's start past the icon, and text and
      // bar use what is left.
      row.Left(42);
      canvas.Text({row.x, row.y + 4, row.w, 22}, f.name, BODY.In(TEXT_SOFT));
      canvas.Text({row.x, row.y + 4, row.w, 22}, GroupedNumber(std::lround(f.value * part)), LABEL.At(Align::Right));
      // `part` comes first so that the whole product is floating point; value / best alone would
      // divide integers and give 0. Halfway through, 186420 of 200000 fills 0.466 of the bar.
      DrawBar(canvas, {row.x, row.y + 30, row.w, 8}, part * f.value / f.best, {CYAN, CYAN_LOW});
    }
  }

  static void Fleet(Canvas& canvas, Rect rect, const char* title, const char* points, const std::vector<Captain>& fleet,
                    Colour side, int own) {
    DrawPanel(canvas, rect, 14);
    canvas.Draw({.rect = {rect.x + 1, rect.y + 1, rect.w - 2, 43},
                 .radius = 13,
                 .fill = {Fade(side, 0.42f), Fade(side, 0.10f)}});
    rect = rect.Inset(14, 0);
    Rect head = rect.Top(44);
    canvas.Text(head, title, HEADING.In(side));
    canvas.Text(head, points, TextStyle{25, TEXT, true}.At(Align::Right));
    // Columns 64 wide, 68 apart, counted from the right: they start at 200, 132 and 64 before the
    // edge, so the third ends exactly on it. The headings and the rows use the same function and
    // stay in line.
    const auto column = [&](const Rect& row, int i) { return Rect{row.x + row.w - 200 + i * 68.f, row.y, 64, row.h}; };
    const Rect names = rect.Top(30);
    canvas.Text(names, "舰长", CAPTION.In(TEXT_FAINT));
    for (int i = 0; const char* name : {"伤害", "击沉", "评分"})
      canvas.Text(column(names, i++), name, CAPTION.In(TEXT_FAINT).At(Align::Right));
    const float stride = (rect.h - 6) / fleet.size();
    for (int i = 0; const Captain& captain : fleet) {
      const Rect row = rect.Top(stride);
      // The player's row gets a golden box. Other rows get a line along their top, except the
      // first and the one just below the box, where it would run close to the golden border.
      if (i == own)
        canvas.Draw({.rect = row.Inset(-8, 2),
                     .radius = RADIUS,
                     .border = 1.5f,
                     .fill = {0xffcf5c48, 0xffcf5c20},
                     .edge = GOLD});
      else
        canvas.Draw({.rect = {row.x, row.y, row.w, 1}, .fill = i && i != own + 1 ? LINE : 0});
      const Colour faded = captain.afloat ? TEXT : TEXT_SOFT;
      Avatar(canvas, {row.x + 20, row.Centre().y}, 42, side, captain.name);
      DrawFlag(canvas, {row.x + 26, row.Centre().y + 8, 21, 14}, captain.country);
      const Rect text{row.x + 56, row.Centre().y - 22, 150, 22};
      canvas.Text(text, captain.name, LABEL.In(i == own ? GOLD : faded));
      // The second branch has to be a std::string for the + to work, and the first is then
      // converted to the same type.
      canvas.Text(text.Moved(0, 23), captain.afloat ? captain.ship : std::string(captain.ship) + " · 沉没",
                  CAPTION.In(captain.afloat ? TEXT_SOFT : TEXT_FAINT));
      canvas.Text(column(row, 0), GroupedNumber(captain.damage), BODY.In(faded).At(Align::Right));
      // A count of 0 is drawn fainter still, even when the ship is afloat.
      canvas.Text(column(row, 1), std::to_string(captain.sunk),
                  BODY.In(captain.sunk ? faded : TEXT_FAINT).At(Align::Right));
      canvas.Text(column(row, 2), std::to_string(captain.score), LABEL.In(i == own ? GOLD : faded).At(Align::Right));
      ++i;
    }
  }

  static void Rewards(Canvas& canvas, Rect rect) {
    // Drops 16 units at the bottom as a margin; the strip isn't used.
    rect.Bottom(16);
    // Cut from the right before the prizes are cut from the left. 368 is two buttons of 176 and a
    // gap of 16, so the second one can take the rest.
    Rect buttons = rect.Right(368).Inset(0, 12);
    DrawButton(canvas, buttons.Left(176, 16), "再战一场", ButtonKind::Secondary);
    DrawButton(canvas, buttons, "返回母港", ButtonKind::Primary);
    canvas.Text(rect.Left(64), "战利品", LABEL.In(TEXT_SOFT));
    struct Prize {
      const char *icon, *count;
      int rarity;
    };
    for (const Prize& p : {Prize{"gold", "4,8600", 0},
                           {"honour", "300", 4},
                           {"manual", "5", 3},
                           {"gear", "12", 2},
                           {"ingot", "240", 1},
                           {"chest", "1", 3}})
      DrawSlot(canvas, rect.Left(68, 12).Inset(0, 1), p.icon, p.rarity, p.count);
    // By now the cuts for the title and the six slots have moved rect.x on, so the text starts
    // right after the last slot.
    canvas.Text({rect.x + 12, rect.y + 10, 200, 24}, "舰长经验 +1240", LABEL.In(CYAN));
    canvas.Text({rect.x + 12, rect.y + 36, 200, 22}, "首胜加成 ×2", CAPTION.In(GOLD));
  }

  PictureId mPicture = 0;
};

}

std::unique_ptr<Sample> MakeResult() { return std::make_unique<Result>(); }

}
