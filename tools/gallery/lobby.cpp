// The main screen: the player's ship in its harbour.
#include <cmath>
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Draw lays the screen out from the canvas size and hands each group of controls its rectangle;
// the static methods keep nothing between frames. Draw is private here, yet Run reaches it through
// Sample, where it is public. The harbour gets the seconds, while the controls look the same in
// each frame.
class Lobby : public Sample {
  void Draw(Stage& stage, float seconds) override {
    stage.Behind(HarbourWorld(TypicalShip(ShipClass::Battleship), seconds));
    Canvas& canvas = stage.canvas;
    const vec2 size = stage.canvas.Size();
    // Both bands keep one colour and let its last byte, the opacity, run to 00 towards the middle,
    // so the ship stays clear while the controls get a dark ground.
    canvas.Draw({.rect = {0, 0, size.x, 110}, .fill = {0x050c16a8, 0x050c1600}});
    canvas.Draw({.rect = {0, size.y - 190, size.x, 190}, .fill = {0x050c1600, 0x050c16d8}});

    Player(canvas, {MARGIN, 14, 300, 72});
    // Right cuts a piece off the end and shrinks top, so the row fills from the right edge
    // inwards: the first call lands outermost, and swapping two calls swaps their places.
    Rect top{0, 20, size.x - MARGIN, 34};
    RoundButton(canvas, top.Right(38, GAP).Centre(), 38, "setting");
    const vec2 mail = top.Right(38, GAP * 2).Centre();
    RoundButton(canvas, mail, 38, "mail");
    // The button's radius is 19, so 14 across and 14 up puts the dot about on its rim.
    DrawRedDot(canvas, mail + vec2(14, -14), 5);
    DrawCurrency(canvas, top.Right(136, GAP), "gem", 3680);
    DrawCurrency(canvas, top.Right(152, GAP), "gold", 1285600);
    DrawCurrency(canvas, top.Right(152, GAP), "oil", 420150);

    // dot: -1 none, 0 plain, else a number
    struct Entry {
      const char *icon, *label;
      int dot;
    };
    float y = 140;
    for (const Entry& e : {Entry{"event", "活动", 0}, Entry{"gift", "福利", 3}, Entry{"task", "任务", 12},
                           Entry{"rank", "排行", -1}, Entry{"friends", "好友", 0}}) {
      RoundButton(canvas, {54, y}, 58, e.icon, e.label);
      if (e.dot >= 0) DrawRedDot(canvas, vec2(54 + 21, y - 21), e.dot);
      y += 82;
    }
    Notice(canvas, {size.x - MARGIN - 250, 78, 250, 92});
    ShipName(canvas, Rect::Around({size.x / 2 - 40, size.y - 168}, 330, 62));
    Chat(canvas, {MARGIN, size.y - 132, 430, 30});
    Entries(canvas, {MARGIN, size.y - 92, 800, 78});
    BattleButton(canvas, {size.x - MARGIN - 292, size.y - 126, 292, 106});
  }

  static void Player(Canvas& canvas, Rect rect) {
    const vec2 face(rect.x + 36, rect.y + 36);
    // Starts at the middle of the avatar, so its left end lies under the face and it has to be
    // drawn first.
    canvas.Draw(
        {.rect = {rect.x + 36, rect.y + 8, rect.w - 36, 56}, .radius = 10, .fill = {0x07111cd0, 0x07111c00, true}});
    Avatar(canvas, face, 72, GOLD, "晨曦舰长");
    // Takes off the avatar's 72 and a gap of 10. Top then takes the name's row, so the level and
    // the bar count from below the name.
    rect.Left(82);
    const Rect names = rect.Top(34);
    canvas.Text({names.x, names.y + 8, names.w, 26}, "晨曦舰长", HEADING);
    const Rect level{rect.x, rect.y + 4, 44, 20};
    canvas.Draw({.rect = level, .radius = 5, .fill = {GOLD, GOLD_LOW}});
    canvas.Text(level, "Lv.42", TextStyle{13, 0x3a1c02ff, true}.At(Align::Centre));
    DrawBar(canvas, {rect.x + 50, rect.y + 9, 118, 10}, 0.64f, {CYAN, CYAN_LOW});
    canvas.Text({rect.x + 174, rect.y + 4, 50, 20}, "64%", CAPTION);
  }

  static void Notice(Canvas& canvas, Rect rect) {
    DrawPanel(canvas, rect);
    canvas.Draw({.rect = {rect.x, rect.y + 14, 4, rect.h - 28}, .radius = 2, .fill = {GOLD, GOLD_LOW}});
    // Leaves 218 by 72 of the 250 by 92, which holds the three rows of text, 26 + 22 + 22 = 70; a
    // fourth needs a taller rect from Draw.
    rect = rect.Inset(16, 10);
    canvas.Icon(Rect::Around({rect.x + rect.w - 28, rect.Centre().y}, 52), "honour");
    canvas.Text(rect.Top(26), "海域争夺战", LABEL);
    canvas.Text(rect.Top(22), "今晚 20:00 开启", CAPTION.In(GOLD));
    canvas.Text(rect.Top(22), "胜利可得 荣誉 ×300", CAPTION);
  }

  static void ShipName(Canvas& canvas, Rect rect) {
    for (const float side : {-1.f, 1.f}) {
      const vec2 c = rect.Centre() + vec2(side * (rect.w / 2 + 26), 0);
      canvas.Draw({.rect = Rect::Around(c, 40), .radius = 20, .border = 1, .fill = 0x07111c90, .edge = LINE_STRONG});
      // side mirrors the strokes: at 1 the tip lies 5 to the right of c, at -1 as far to the left,
      // so both arrows point away from the name.
      canvas.Line(c + vec2(-side * 3, -8), c + vec2(side * 5, 0), 3, TEXT);
      canvas.Line(c + vec2(-side * 3, 8), c + vec2(side * 5, 0), 3, TEXT);
    }
    // The halves meet in the same tone and fade towards the ends; with unequal values a seam would
    // show under the name.
    canvas.Draw({.rect = {rect.x, rect.y, rect.w / 2, rect.h}, .fill = {0x07111c00, 0x07111c98, true}});
    canvas.Draw({.rect = {rect.Centre().x, rect.y, rect.w / 2, rect.h}, .fill = {0x07111c98, 0x07111c00, true}});
    canvas.Text({rect.x, rect.y + 4, rect.w, 30}, "晨曦号", TITLE.At(Align::Centre));
    Stars(canvas, {rect.Centre().x - 96, rect.y + 36}, 20, 4, 5);
    canvas.Text({rect.Centre().x + 6, rect.y + 35, 150, 22}, "战力 12,8450", LABEL.In(GOLD));
  }

  static void Chat(Canvas& canvas, Rect rect) {
    canvas.Draw({.rect = rect, .radius = 15, .border = 1, .fill = 0x07111ca0, .edge = LINE});
    canvas.Icon(Rect::Around({rect.x + 18, rect.Centre().y}, 20), "chat");
    rect.Left(36);
    // Text gives back the width it drew, which moves the start of the next piece, so the sender
    // follows the channel however long that is.
    rect.x += canvas.Text(rect, "[世界]", BODY.In(GOLD)) + 6;
    rect.x += canvas.Text(rect, "海风：", BODY.In(CYAN));
    canvas.Text(rect, "军团招人，每晚一起打海域争夺！", BODY);
  }

  static void Entries(Canvas& canvas, Rect rect) {
    DrawPanel(canvas, rect, 14);
    struct Entry {
      const char *icon, *label;
      bool dot;
    };
    static const Entry entries[] = {{"ship", "舰船", true},   {"dock", "船坞", false},      {"crew", "船员", true},
                                    {"bag", "仓库", false},   {"blueprint", "研发", false}, {"shop", "商店", true},
                                    {"guild", "军团", false}, {"radar", "远征", false}};
    // 800 over 8 entries gives cells of 100; another entry narrows them all.
    const float width = rect.w / std::size(entries);
    for (const Entry& e : entries) {
      const Rect cell = rect.Left(width);
      // Compares addresses to leave out the rule before the first cell, which works because e is a
      // reference into the array, not a copy.
      if (&e != entries) canvas.Draw({.rect = {cell.x, cell.y + 20, 1, cell.h - 40}, .fill = LINE});
      canvas.Icon(Rect::Around({cell.Centre().x, cell.y + 31}, 46), e.icon);
      canvas.Text({cell.x, cell.y + 54, cell.w, 20}, e.label, TextStyle{15, TEXT, true}.At(Align::Centre));
      if (e.dot) DrawRedDot(canvas, {cell.Centre().x + 26, cell.y + 14});
    }
  }

  static void BattleButton(Canvas& canvas, const Rect& rect) {
    DrawStartFace(canvas, rect);
    canvas.Icon(Rect::Around({rect.x + 66, rect.Centre().y}, 78), "attack");
    canvas.Text({rect.x + 116, rect.y + 16, 160, 46}, "出 击", {40, 0xfffdf4ff, true, 0x7a2a06d0});
    canvas.Text({rect.x + 118, rect.y + 64, 160, 24}, "海域对战 · 12 对 12", {15, 0x5a1e04ff, true});
  }
};

}

std::unique_ptr<Sample> MakeLobby() { return std::make_unique<Lobby>(); }

}
