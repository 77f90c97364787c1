// The shop: shelves of goods and the draw of the season.
#include <cmath>
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// `bought` is shown as it stands, but Card also reads from its text whether the goods are sold
// out. An empty `left` means that no time limit is shown. `rarity` is an index into RARITY and
// sets the card's colour.
struct Goods {
  const char *name, *icon, *count;
  int rarity;
  const char* currency;
  int price, before;
  const char *bought, *left;
};   // before: price without discount, or 0

// Shelves reads the indices 0 to 7, so there must be at least eight rows. The first four stand on
// the upper shelf.
const std::vector<Goods> GOODS = {
    {"玲珑宝箱", "chest", "×1", 4, "gem", 180, 360, "限购 1/1", "23:41:08"},
    {"教材礼包", "manual", "×20", 3, "gem", 96, 120, "限购 2/3", "23:41:08"},
    {"精密零件", "gear", "×50", 2, "gold", 36000, 60000, "限购 5/5", ""},
    {"特种钢材", "ingot", "×1200", 1, "gold", 24000, 0, "限购 8/10", ""},
    {"舰船图纸", "blueprint", "×10", 3, "gem", 240, 300, "限购 3/3", "2 天"},
    {"招募券", "ticket", "×5", 2, "honour", 500, 0, "限购 1/2", "2 天"},
    {"燃油桶", "barrel", "×30", 1, "gold", 12000, 0, "不限购", ""},
    {"指挥官勋章", "medal", "×1", 4, "honour", 2400, 0, "已售罄", ""},
};

// The head of the page returns the space below it; the banner takes the left of that, the tabs the
// top of the rest, and the shelves what remains. Only the banner's ship is kept between frames.
class Shop : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    // Made once, at the size Banner shows it: the banner is 320 wide less 2 on either side, and
    // the picture 400 high.
    if (!mPicture) mPicture = ShipPicture(ShipById(ShipClass::Battleship, 2, 13016), {316, 400});
    stage.Behind(HarbourWorld(TypicalShip(ShipClass::Battleship), seconds), 1);
    Rect page = PageHead(canvas, "商店", "", {{"honour", 5200}, {"gold", 1285600}, {"gem", 3680}});
    Banner(canvas, page.Left(320, 16));
    Rect tools = page.Top(44, 12);
    DrawTabs(canvas, tools.Left(660), {"每日特惠", "补给", "舰船", "涂装", "荣誉兑换"}, 0);
    DrawIconText(canvas, tools, "timer", "23:41 后刷新", CAPTION.At(Align::Right));
    Shelves(canvas, page);
  }

  void Banner(Canvas& canvas, Rect rect) const {
    canvas.Draw({.rect = rect.Moved(0, 5), .radius = 14, .soft = 16, .fill = SHADOW});
    canvas.Draw({.rect = rect, .radius = 14, .fill = {0x2a2160ff, 0x120d33ff}});
    const Rect picture{rect.x + 2, rect.y + 2, rect.w - 4, 400};
    canvas.Picture(picture, mPicture, 12);
    canvas.Draw({.rect = picture, .radius = 12, .fill = 0x2a1a7028});
    canvas.Draw({.rect = {picture.x, picture.y, picture.w, 150}, .radius = 12, .fill = {0x140c3cf0, 0x140c3c00}});
    // Runs from clear to solid, so the picture fades into the ground on which the prizes and
    // buttons lie. It starts at 250 and is 151 high, one more than the picture has left, so no
    // bright row is left at the picture's lower edge.
    canvas.Draw({.rect = {picture.x, picture.y + 250, picture.w, 151}, .fill = {0x1b154600, 0x1b1546ff}});
    canvas.Draw({.rect = rect, .radius = 14, .border = 2, .fill = 0x00000000, .edge = RARITY[4]});
    canvas.Text({rect.x, rect.y + 14, rect.w, 42}, "星海召集",
                {32, 0xffffffff, true, 0x2a1266f0, Align::Centre, 0xffd070ff});
    canvas.Text({rect.x, rect.y + 56, rect.w, 22}, "紫微号 概率提升 · 剩余 5 天",
                BODY.In(0xe6dcffff).At(Align::Centre));

    rect = rect.Inset(16, 14);
    // From here the parts are cut from the bottom up: buttons, a gap, the bar, its note, the
    // prizes. Their order in the code is their order on the screen from below, and the name and
    // stars are placed from the prizes' top.
    Rect buttons = rect.Bottom(58);
    const Rect once = buttons.Left(112, 12);
    DrawButton(canvas, once, "召集一次", "160", ButtonKind::Secondary);
    DrawButton(canvas, buttons, "召集十次", "1600", ButtonKind::Primary);
    Tag(canvas, {buttons.x + buttons.w - 62, buttons.y - 12}, "必得史诗", {BAD, BAD_LOW}, TEXT);
    rect.Bottom(22);
    const Rect sure = rect.Bottom(10, 6);
    // 48 of 80 fills 0.6 of the bar, and the note's 32 is what is missing to 80. The bar and both
    // texts hold these numbers separately and must be changed together.
    DrawBar(canvas, sure, 48 / 80.f, {RARITY[4], GOLD_LOW});
    const Rect note = rect.Bottom(24, 10);
    canvas.Text(note, "再召集 32 次必得传说", BODY.In(0xffe0b0ff));
    canvas.Text(note, "48/80", BODY.In(TEXT).At(Align::Right));
    Rect prizes = rect.Bottom(58, 12);
    // The gap is what four slots of 58 leave, split in three: of 288 it is 56 / 3 = 18.7, so the
    // last slot ends flush with the buttons. The width is read from `rect`, because `prizes` gets
    // narrower with each cut.
    for (const auto& [icon, rarity] : {std::pair("blueprint", 4), {"medal", 4}, {"manual", 3}, {"chip", 3}})
      DrawSlot(canvas, prizes.Left(58, (rect.w - 4 * 58) / 3), icon, rarity);
    canvas.Text({rect.x, prizes.y - 42, rect.w, 30}, "紫微号", {23, TEXT, true, 0x140c3cd0});
    Stars(canvas, {rect.x + rect.w - 98, prizes.y - 38}, 21, 5, 5);
  }

  // Hides the gallery's own DrawButton inside this class, so the calls in Banner that carry a
  // price come here. The button's face returns the colour that its label and price are written in.
  static void DrawButton(Canvas& canvas, const Rect& rect, const char* label, const char* price, ButtonKind kind) {
    const Colour ink = DrawButtonFace(canvas, rect, kind);
    canvas.Text({rect.x, rect.y + 6, rect.w, 24}, label, LABEL.In(ink).At(Align::Centre));
    DrawIconText(canvas, {rect.x, rect.y + 30, rect.w, 22}, "gem", price, TextStyle{14, ink, true}.At(Align::Centre));
  }

  static void Shelves(Canvas& canvas, Rect area) {
    // Besides the cards, the height leaves 26 between the rows and 14 below the second. Of 560
    // each row gets 260: the second starts at 286 and ends at 546, and its board reaches to 556.
    const float width = (area.w - 3 * 14) / 4, height = (area.h - 2 * 14 - 12) / 2;
    for (size_t row = 0; row < 2; ++row) {
      const Rect line{area.x, area.y + row * (height + 26), area.w, height};
      const Rect board{line.x - 8, line.y + height - 3, line.w + 16, 13};   // the cards stand on it
      canvas.Draw({.rect = board.Moved(0, 7), .radius = 5, .soft = 10, .fill = SHADOW});
      canvas.Draw({.rect = board, .radius = 5, .border = 1, .fill = {0x5d87a8ff, 0x1f3d57ff}, .edge = 0xbfe0f880});
      for (size_t i = 0; i < 4; ++i)
        Card(canvas, {line.x + i * (width + 14), line.y, width, height - 3}, GOODS[row * 4 + i]);
    }
  }

  // Draws from the ground up and puts the veil for sold goods last, so that it dims the price and
  // the ribbon too.
  static void Card(Canvas& canvas, const Rect& rect, const Goods& goods) {
    // Made a std::string to compare the text and not the address. The wording in GOODS is the only
    // sign that something is sold out, so it has to be changed in both places.
    const bool sold = std::string(goods.bought) == "已售罄";
    const Colour tone = RARITY[goods.rarity];
    canvas.Draw(
        {.rect = rect, .radius = RADIUS, .border = 1.5f, .fill = {0x1a3148ff, 0x0c1a29ff}, .edge = Fade(tone, 0.9f)});
    canvas.Draw({.rect = {rect.x + 2, rect.y + 2, rect.w - 4, rect.h * 0.69f},
                 .radius = RADIUS - 2,
                 .fill = {Fade(tone, 0.06f), Fade(tone, 0.38f)}});
    canvas.Text({rect.x, rect.y + 8, rect.w, 26}, goods.name, LABEL.At(Align::Centre));
    const vec2 centre(rect.Centre().x, rect.y + 92);
    canvas.Draw({.rect = Rect::Around(centre, 110), .radius = 55, .soft = 34, .fill = Fade(tone, 0.5f)});
    canvas.Icon(Rect::Around(centre, 96), goods.icon);
    canvas.Text({rect.x, rect.y + rect.h * 0.69f - 26, rect.w - 12, 22}, goods.count, NUMBER.At(Align::Right));
    Rect foot = Rect{rect}.Inset(10, 10);
    // The price is cut first and takes the lowest 38 units; the limits then get the strip above
    // it. Swapping the two would swap them on the card.
    const Rect price = foot.Bottom(38, 6), limits = foot.Bottom(20);
    canvas.Text(limits, goods.bought, CAPTION.In(sold ? TEXT_FAINT : TEXT_SOFT));
    if (*goods.left) canvas.Text(limits, goods.left, CAPTION.In(GOLD).At(Align::Right));
    canvas.Draw({.rect = price, .radius = 8, .border = 1, .fill = {RAISED, RAISED_LOW}, .edge = LINE_STRONG});
    // 0 means no discount, and this test also keeps it out of the division for the ribbon.
    if (goods.before) {
      const std::string before = GroupedNumber(goods.before);
      const float width = TextWidth(before, CAPTION);
      const Rect old{price.x + price.w - width - 12, price.y, width, price.h};
      canvas.Text(old, before, CAPTION.In(TEXT_FAINT));
      canvas.Line({old.x - 1, old.Centre().y}, {old.x + width + 1, old.Centre().y}, 1.4f, TEXT_FAINT);
      DrawIconText(canvas, price.Inset(12, 0), goods.currency, GroupedNumber(goods.price), LABEL.In(GOLD));
      // Whole numbers: 96 instead of 120 gives 9600 / 120 = 80, so the ribbon says -20%. The
      // quotient is rounded down and the discount therefore up: 2 instead of 3 would give -34%.
      Ribbon(canvas, {rect.x - 5, rect.y + 36}, "-" + std::to_string(100 - goods.price * 100 / goods.before) + "%");
    } else {
      DrawIconText(canvas, price, goods.currency, GroupedNumber(goods.price), LABEL.In(GOLD).At(Align::Centre));
    }
    if (sold) {
      canvas.Draw({.rect = rect, .radius = RADIUS, .fill = 0x07111ca8});
      canvas.Draw({.rect = Rect::Around(rect.Centre(), 108, 38),
                   .radius = 6,
                   .border = 2.5f,
                   .turn = -0.03f,
                   .fill = 0x07111cc0,
                   .edge = TEXT_SOFT});
      canvas.Text(Rect::Around(rect.Centre(), 108, 38), "已售罄", HEADING.In(TEXT_SOFT).At(Align::Centre));
    }
  }

  // A discount that wraps round the card's left edge.
  static void Ribbon(Canvas& canvas, vec2 at, const std::string& text) {
    // The dark piece comes first: the band covers its upper 6 units, and the 4 that show below
    // look like the fold going behind the card.
    canvas.Draw({.rect = {at.x, at.y + 18, 8, 10}, .radius = 3, .fill = 0x7a1620ff});
    canvas.Draw({.rect = {at.x, at.y, 56, 24}, .radius = 4, .border = 1, .fill = {BAD, BAD_LOW}, .edge = 0xffb4a8ff});
    canvas.Text({at.x, at.y, 56, 24}, text, TextStyle{15, TEXT, true}.At(Align::Centre));
  }

  // 0 until the first Draw, which Banner relies on having set it.
  PictureId mPicture = 0;
};

}

std::unique_ptr<Sample> MakeShop() { return std::make_unique<Shop>(); }

}
