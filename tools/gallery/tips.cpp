// One sheet with the small parts that every screen needs.
#include <cmath>
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

// Paints a sheet of interface parts in four columns, each part under a heading. Draw cuts the
// columns off the page; Section cuts a heading and a place off the column it is given and returns
// that place, which the part's own function then fills. A cut shrinks the rectangle it is made on,
// so the order of the calls is the order on the sheet. Texts, numbers and states are fixed and the
// class has no fields; only the waiting box is given the time.
class Tips : public Sample {
  void Draw(Stage& stage, float seconds) override {
    Canvas& canvas = stage.canvas;
    Rect page = canvas.Whole();
    canvas.Draw({.rect = page, .fill = {0x1a3550ff, 0x0a1826ff}});
    page = page.Inset(MARGIN + 4, 14);
    constexpr float GUTTER = 28;
    // Four columns with three gutters between them: a page 1204 wide gives (1204 - 84) / 4 = 280.
    // Three cuts of 280 + 28 leave 280, so the last column is page itself.
    const float width = (page.w - 3 * GUTTER) / 4;

    Rect column = page.Left(width, GUTTER);
    Toasts(canvas, Section(canvas, column, "飘字提示", 142));
    ItemTip(canvas, Section(canvas, column, "物品说明", 296));
    Waiting(canvas, Section(canvas, column, "等待", 116), seconds);

    column = page.Left(width, GUTTER);
    Buttons(canvas, Section(canvas, column, "按钮：普通、按下、不可用", 156));
    Count(canvas, Section(canvas, column, "数量选择", 150));
    Switches(canvas, Section(canvas, column, "开关与勾选", 118));
    Dots(canvas, Section(canvas, column, "红点", 84));

    column = page.Left(width, GUTTER);
    Question(canvas, Section(canvas, column, "输入框", 218));
    // Only the top 44 go to the part. Section has cut all 258 off the column, so the other 214
    // stay free before the next heading.
    DropDown(canvas, Section(canvas, column, "下拉选择", 258).Top(44), {"战力优先", "等级优先", "品质优先", "最近获得"},
             0, true);
    Steps(canvas, Section(canvas, column, "进度步骤", 60), {"选舰", "配装", "编队", "出航"}, 2);

    Help(canvas, Section(canvas, page, "帮助", 318));
    Rect empty = Section(canvas, page, "空列表", 260);
    // Cut before the list is drawn, which so gets the upper 214 of the 260 and leaves this strip
    // to the button.
    const Rect button = empty.Bottom(46);
    DrawEmptyList(canvas, empty, "mail", "还没有邮件，出海看看吧");
    DrawButton(canvas, Rect::Around(button.Centre(), 150, 46), "前往出击", ButtonKind::Secondary);
  }

  // A heading with the place below it.
  static Rect Section(Canvas& canvas, Rect& column, const char* title, float height) {
    // column is a reference, so the next section starts below this one. Each uses its height + 44:
    // 20 for the heading, 10 under it and 14 after the place.
    const Rect head = column.Top(20, 10);
    const float width = canvas.Text(head, title, CAPTION.In(GOLD));
    // The rule begins 10 after the measured title and ends at the column's edge: a title of 80 in
    // a column of 280 leaves it 190.
    canvas.Draw({.rect = {head.x + width + 10, head.Centre().y, head.w - width - 10, 1},
                 .fill = {LINE_STRONG, Fade(LINE, 0), true}});
    return column.Top(height, 14);
  }

  static void Toasts(Canvas& canvas, const Rect& rect) {
    const float x = rect.Centre().x;
    Toast(canvas, {x, rect.y + 20}, "medal", "舰船强化成功", GOOD);
    Toast(canvas, {x, rect.y + 70}, "notice", "海域争夺 20:00 开启", CYAN);
    Toast(canvas, {x, rect.y + 120}, "gem", "钻石不足", BAD);
  }

  static void ItemTip(Canvas& canvas, Rect rect) {
    DrawPanel(canvas, rect);
    canvas.Draw({.rect = {rect.x + 1, rect.y + 1, rect.w - 2, 98},
                 .radius = RADIUS - 1,
                 .fill = {Fade(RARITY[3], 0.45f), Fade(RARITY[3], 0)}});
    rect = rect.Inset(16);
    Rect head = rect.Top(72, 14);
    DrawSlot(canvas, head.Left(72, 14), "manual", 3);
    canvas.Text(head.Top(28), "高级教材", HEADING);
    canvas.Text(head.Top(22), "史诗 · 材料", CAPTION.In(RARITY[3]));
    canvas.Text(head.Top(22), "拥有 28", CAPTION);
    canvas.Text(rect.Top(24), "军事学院珍藏的航海教材，", BODY);
    canvas.Text(rect.Top(24, 10), "可提升舰长与船员的等级。", BODY);
    canvas.Draw({.rect = rect.Top(1, 10), .fill = LINE});
    canvas.Text(rect.Top(24), "来源：每日特惠、远征", CAPTION);
    // Taken from the bottom, so the buttons keep to the foot whatever the lines above use: now 179
    // of the 264 inside the inset, which leaves 39 between.
    Rect buttons = rect.Bottom(46);
    DrawButton(canvas, buttons.Left((buttons.w - 12) / 2, 12), "获取", ButtonKind::Secondary);
    DrawButton(canvas, buttons, "使用", ButtonKind::Primary);
  }

  static void Waiting(Canvas& canvas, Rect rect, float seconds) {
    canvas.Draw({.rect = rect, .radius = RADIUS, .fill = 0x03080e90});
    Spinner(canvas, {rect.x + 62, rect.Centre().y}, 64, seconds);
    canvas.Text({rect.x + 112, rect.Centre().y - 25, 200, 26}, "正在连接港口", LABEL);
    canvas.Text({rect.x + 112, rect.Centre().y + 3, 200, 20}, "请稍候……", CAPTION);
  }

  static void Buttons(Canvas& canvas, Rect rect) {
    const float width = (rect.w - 2 * 10) / 3;
    // Three rows of 46 with two gaps of 9 fill the 156 that Draw reserves. The first entry spells
    // out std::pair because the list's type is deduced from it; bare braces give none.
    for (const auto& [kind, label] :
         {std::pair(ButtonKind::Primary, "确定"), {ButtonKind::Secondary, "取消"}, {ButtonKind::Danger, "退出"}}) {
      Rect row = rect.Top(46, 9);
      for (const ButtonState state : {ButtonState::Ready, ButtonState::Pressed, ButtonState::Disabled})
        DrawButton(canvas, row.Left(width, 10), label, kind, state);
    }
  }

  static void Count(Canvas& canvas, Rect rect) {
    rect.Top(38);
    Counter(canvas, rect.Top(44, 14), 24, 40);
    Rect row = rect.Top(46);
    canvas.Text(row.Left(46), "合计", BODY.In(TEXT_SOFT));
    DrawIconText(canvas, row, "gem", "2880", LABEL.In(GOLD));
    DrawButton(canvas, row.Right(120), "购买", ButtonKind::Primary);
  }

  static void Switches(Canvas& canvas, Rect rect) {
    for (const auto& [label, on] : {std::pair("背景音乐", true), {"夜间推送", false}}) {
      Rect row = rect.Top(30, 10);
      canvas.Text(row, label, BODY);
      DrawToggle(canvas, row.Right(58).Inset(0, 1), on);
    }
    Rect row = rect.Top(26);
    for (const auto& [label, on] : {std::pair("自动修理", true), {"今日不再提示", false}}) {
      DrawCheckBox(canvas, row.Left(26, 8), on);
      // The label is drawn in the rest of the row first; the width it returns then decides where
      // the next box starts, 24 further on.
      row.Left(canvas.Text(row, label, BODY), 24);
    }
  }

  static void Dots(Canvas& canvas, const Rect& rect) {
    RoundButton(canvas, {rect.x + 32, rect.y + 30}, 56, "event", "活动");
    // Each dot lies 21 right of and 20 above the point of its button, so the two have to be moved
    // together. The three show no number, one digit and three digits.
    DrawRedDot(canvas, {rect.x + 53, rect.y + 10});
    RoundButton(canvas, {rect.x + 108, rect.y + 30}, 56, "mail", "邮件");
    DrawRedDot(canvas, {rect.x + 129, rect.y + 10}, 5);
    RoundButton(canvas, {rect.x + 184, rect.y + 30}, 56, "task", "任务");
    DrawRedDot(canvas, {rect.x + 205, rect.y + 10}, 128);
    const Rect slot{rect.x + rect.w - 58, rect.y + 2, 56, 56};
    DrawSlot(canvas, slot, "gift", 3);
    DrawRedDot(canvas, {slot.x + slot.w - 4, slot.y + 4});
  }

  static void Question(Canvas& canvas, const Rect& place) {
    Rect rect = DialogBox(canvas, place, "舰船改名");
    DrawField(canvas, rect.Top(46, 6), "晨光", "最多七个字");
    // Has to agree with the texts above: at most seven characters, two of them used, five left.
    canvas.Text(rect.Top(20), "还可输入 5 个字", CAPTION.In(TEXT_FAINT).At(Align::Right));
    Rect buttons = rect.Bottom(46);
    DrawButton(canvas, buttons.Left((buttons.w - 12) / 2, 12), "取消", ButtonKind::Secondary);
    DrawButton(canvas, buttons, "确定", ButtonKind::Primary);
  }

  static void Help(Canvas& canvas, const Rect& place) {
    Rect rect = DialogBox(canvas, place, "海域争夺规则").Inset(-4, 0);
    struct Rule {
      const char *title, *first, *second;
    };
    int number = 1;
    for (const Rule& rule : {Rule{"开启时间", "每晚 20:00 至 21:00，", "六国同时参战。"},
                             {"占领据点", "在据点停留 30 秒即可占领，", "敌舰靠近时暂停。"},
                             {"结算奖励", "按个人功勋与国家名次，", "次日清晨邮件发放。"}}) {
      Rect row = rect.Top(68, 8);
      const Rect disc = Rect::Around({row.x + 12, row.y + 12}, 24);
      canvas.Draw({.rect = disc, .radius = 12, .fill = {CYAN, CYAN_LOW}});
      canvas.Text(disc, std::to_string(number++), TextStyle{14, INK, true}.At(Align::Centre));
      // Cut only after the disc was placed from the whole row: 24 for the disc and 12 of space
      // before the text.
      row.Left(36);
      canvas.Text(row.Top(24), rule.title, LABEL);
      canvas.Text(row.Top(21), rule.first, CAPTION);
      canvas.Text(row.Top(21), rule.second, CAPTION);
    }
    // Measured from place, the whole box, since rect is what DialogBox returned for the content.
    const Rect close = Rect::Around({place.x + place.w - 26, place.y + 26}, 16);
    canvas.Icon(close, "cross", TEXT_SOFT);
  }
};

}

std::unique_ptr<Sample> MakeTips() { return std::make_unique<Tips>(); }

}
