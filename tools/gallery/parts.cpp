/*
 * Combines single controls into groups that several samples share. The functions keep no state:
 * they paint on the canvas they are given and work out the rectangles from a centre, a corner or a
 * size. PageHead, Dialog and Tag also return a place or a width, from which the caller lays out
 * what comes next.
 */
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
  // Right hands out places from the end, so the list is walked backwards and the purses appear in
  // the order given.
  for (auto purse = purses.rbegin(); purse != purses.rend(); ++purse)
    DrawCurrency(canvas, head.Right(purse->amount < 10000 ? 136 : 152, GAP), purse->icon, purse->amount);
  return page.Inset(MARGIN, 14);
}

Rect Dialog(Canvas& canvas, vec2 size, const std::string& title) {
  DrawShade(canvas);
  const Rect rect = Rect::Around(canvas.Whole().Centre(), size.x, size.y);
  DrawDialog(canvas, rect, title);
  // The title takes the top 52; the content gets what lies below, less its own margin.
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

}
