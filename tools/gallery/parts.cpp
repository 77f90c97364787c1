#include "tools/gallery/parts.h"

namespace gallery {

Rect PageHead(Canvas& canvas, const std::string& title, const std::string& note, const List<Purse>& purses) {
  Rect page = canvas.Whole();
  Rect head = page.Top(64).Inset(MARGIN, 12);
  canvas.Draw({.rect = {0, 0, page.w, 64}, .fill = {0x050c16d0, 0x050c1670}});
  canvas.Draw({.rect = {0, 64, page.w, 1}, .fill = LINE});
  DrawIconButton(canvas, head.Left(56, 14), "back");
  const float width = canvas.Text(head, title, TITLE);
  canvas.Text({head.x + width + 16, head.y + 5, 300, head.h}, note, CAPTION);
  head = head.Inset(0, 3);
  for (auto purse = purses.rbegin(); purse != purses.rend(); ++purse)
    DrawCurrency(canvas, head.Right(purse->amount < 10000 ? 136 : 152, GAP), purse->icon, purse->amount);
  return page.Inset(MARGIN, 14);
}

Rect Dialog(Canvas& canvas, vec2 size, const std::string& title) {
  DrawShade(canvas);
  return DialogBox(canvas, Rect::Around(canvas.Whole().Centre(), size.x, size.y), title);
}

Rect DialogBox(Canvas& canvas, const Rect& rect, const std::string& title) {
  DrawDialog(canvas, rect, title);
  return Rect{rect.x, rect.y + 52, rect.w, rect.h - 52}.Inset(24, 16);
}

void RoundButton(Canvas& canvas, vec2 centre, float edge, const std::string& icon, const std::string& label) {
  DrawRoundButton(canvas, Rect::Around(centre, edge), icon);
  if (!label.empty())
    canvas.Text({centre.x - 50, centre.y + edge / 2 - 4, 100, 18}, label, {13, TEXT, true, 0x07111cd0, Align::Centre});
}

void Avatar(Canvas& canvas, vec2 centre, float edge, Colour rim, const std::string& player) {
  DrawAvatar(canvas, Rect::Around(centre, edge), rim, "face " + player);
}

void Stars(Canvas& canvas, vec2 left, float edge, int count, int of) {
  DrawStars(canvas, {left.x, left.y, edge * of, edge}, count, of);
}

float Tag(Canvas& canvas, vec2 left, const std::string& text, Paint fill, Colour ink) {
  DrawTag(canvas, {left.x, left.y, TagWidth(text), 20}, text, fill, ink);
  return TagWidth(text);
}

void Toast(Canvas& canvas, vec2 centre, const std::string& icon, const std::string& text, Colour tone) {
  DrawToast(canvas, Rect::Around(centre, ToastWidth(text), 40), icon, text, tone);
}

void Spinner(Canvas& canvas, vec2 centre, float edge, float seconds) {
  DrawSpinner(canvas, Rect::Around(centre, edge), seconds);
}

void Steps(Canvas& canvas, const Rect& rect, const List<std::string>& labels, int current) {
  const float stride = rect.w / labels.size();
  for (int i = 0; i < int(labels.size()); ++i) {
    const vec2 c(rect.x + stride * (i + 0.5f), rect.y + 15);
    const Paint fill = i < current ? Paint{CYAN, CYAN_LOW} : i == current ? Paint{GOLD, GOLD_LOW} : Paint{0x0d1c2cff};
    if (i > 0) canvas.Line(c - vec2(stride - 19, 0), c - vec2(19, 0), 3, i <= current ? CYAN : 0x9cc8ec48);
    canvas.Draw({.rect = Rect::Around(c, 30),
                 .radius = 15,
                 .border = 1.5f,
                 .fill = fill,
                 .edge = i <= current ? 0xffffff90 : LINE_STRONG});
    if (i < current)
      canvas.Icon(Rect::Around(c, 18), "tick");
    else
      canvas.Text(Rect::Around(c, 30), std::to_string(i + 1),
                  LABEL.In(i == current ? INK : TEXT_FAINT).At(Align::Centre));
    const Colour ink = i == current ? GOLD : i < current ? TEXT_SOFT : TEXT_FAINT;
    canvas.Text({c.x - stride / 2, rect.y + 34, stride, 20}, labels[i], CAPTION.In(ink).At(Align::Centre));
  }
}

void Counter(Canvas& canvas, Rect rect, int count, int most) {
  DrawIconButton(canvas, rect.Left(44, 16), "minus");
  DrawIconButton(canvas, rect.Right(44, 16), "plus");
  const float part = float(count) / most;
  DrawSlider(canvas, Rect{rect.x - 13, rect.Centre().y - 13, rect.w + 26, 26}, part);
  const vec2 knob(rect.x + rect.w * part, rect.Centre().y);
  const Rect value = Rect::Around(knob - vec2(0, 33), 46, 24);
  canvas.Draw({.rect = Rect::Around(knob - vec2(0, 21), 9), .radius = 1, .turn = 0.125f, .fill = GOLD_LOW});
  canvas.Draw({.rect = value, .radius = 6, .fill = {GOLD, GOLD_LOW}});
  canvas.Text(value, std::to_string(count), TextStyle{15, GOLD_INK, true}.At(Align::Centre));
}

void DropDown(Canvas& canvas, const Rect& rect, const List<std::string>& entries, int chosen, bool open) {
  DrawDropDownFace(canvas, rect, open);
  canvas.Text(rect.Inset(14, 0), entries[chosen], LABEL);
  if (!open) return;
  Rect list{rect.x, rect.y + rect.h + 6, rect.w, entries.size() * 40.f + 8};
  DrawListFace(canvas, list);
  list = list.Inset(4);
  for (int i = 0; i < int(entries.size()); ++i) {
    const Rect row = list.Top(40);
    if (i == chosen) DrawListRow(canvas, row);
    canvas.Text(row.Inset(10, 0), entries[i], LABEL.In(i == chosen ? CYAN : TEXT_SOFT));
    if (i == chosen) canvas.Icon(Rect::Around({row.x + row.w - 18, row.Centre().y}, 18), "tick", CYAN);
  }
}

}
