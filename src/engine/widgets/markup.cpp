// Reads the marks in texts. What isn't a known mark is shown as it stands.
#include "engine/widgets/markup.h"

#include <charconv>

#include "engine/view/theme.h"
#include "engine/widgets/label.h"

// Turns a text with marks in square brackets into runs of one style each, and a list of links that
// runs parallel to them. Reader::Read cuts the text at the brackets and lets Apply change the
// current state for marks it knows; the rest goes to Add, which asks Style how that state looks.
// Legible swaps certain exact colours for lighter ones and returns others unchanged. StripMarkup
// goes through the same reader, so both agree on what a mark is.
view::Colour Legible(view::Colour colour) {
  using namespace view::theme;
  constexpr std::pair<view::Colour, view::Colour> kLighter[] = {
      {0x00ff00ff, GOOD},       {0x52f804ff, GOOD},      {0x60ff22ff, GOOD},       {0x7cfc00ff, GOOD},
      {0xff0000ff, BAD},        {0xd73232ff, BAD},   // the last: a quality, as below
      {0x434343ff, TEXT_FAINT}, {0x089015ff, RARITY[1]}, {0x307ae9ff, 0x7cb8ffff}, {0xb76efcff, 0xc79bffff}};
  for (const auto& [dark, light] : kLighter)
    if (colour == dark) return light;
  return colour;
}

namespace {

class Reader {
 public:
  // Keeps a reference, so the plain style must outlive the reader.
  explicit Reader(const view::TextStyle& plain) : mPlain(plain) {}

  MarkedText Read(std::string_view text) {
    while (!text.empty()) {
      const std::size_t open = std::min(text.find('['), text.size());
      Add(text.substr(0, open));
      text.remove_prefix(open);
      const std::size_t close = text.find(']');
      if (text.empty()) break;
      // After an unknown mark just the bracket is shown and reading goes on right behind it, so a
      // real mark further in still counts: "[x[b]" shows "[x" and then turns bold on.
      const bool isMark = close != text.npos && Apply(text.substr(1, close - 1));
      if (!isMark) Add(text.substr(0, 1));
      text.remove_prefix(isMark ? close + 1 : 1);
    }
    // An empty text, or one of marks alone, still gives one run, so callers can rely on a first
    // one.
    if (mRead.runs.empty()) {
      mRead.runs.push_back({"", mPlain});
      mRead.links.emplace_back();
    }
    return std::move(mRead);
  }

 private:
  void Add(std::string_view text) {
    if (text.empty()) return;
    const view::TextStyle style = Style();
    // Text joins the last run if neither style nor link has changed. Otherwise a run and a link
    // are added together, which keeps both lists equally long.
    if (!mRead.runs.empty() && mRead.runs.back().style == style && mRead.links.back() == mLink)
      mRead.runs.back().text += text;
    else {
      mRead.runs.push_back({std::string(text), style});
      mRead.links.push_back(mLink);
    }
  }

  view::TextStyle Style() const {
    view::TextStyle style = mPlain;
    // This has to come before the colour marks: a colour on the stack still wins over the white.
    if (mIgnoresColour) {
      style.colour = 0xffffffff;
      style.low = 0;
    }
    if (!mColours.empty()) {
      style.colour = mColours.back();
      style.low = 0;
    }
    style.bold |= mBold;
    style.italic |= mItalic;
    style.underline |= mUnderline;
    style.struck |= mStruck;
    if (mSub || mSup) {
      style.size *= 0.75f;
      // Measured by the plain size, not the reduced one: at size 20, text of 15 is raised by 7 or
      // lowered by 3. If both are on, raising wins.
      style.raise = mPlain.size * (mSup ? 0.35f : -0.15f);
    }
    return style;
  }

  bool Apply(std::string_view mark) {
    if (mark == "-") {
      // Without an open colour the mark has no effect, but it is still swallowed.
      if (!mColours.empty()) mColours.pop_back();
      return true;
    }
    if (mark.starts_with("url=")) {
      mLink = mark.substr(4);
      return true;
    }
    if (mark == "/url") {
      mLink.clear();
      return true;
    }
    return ApplySwitch(mark) || ApplyColour(mark);
  }

  bool ApplySwitch(std::string_view mark) {
    // These are switches and don't nest: one "[/b]" ends bold after any number of "[b]".
    const bool on = !mark.starts_with('/');
    if (!on) mark.remove_prefix(1);
    const std::pair<std::string_view, bool&> switches[] = {{"b", mBold},         {"i", mItalic}, {"u", mUnderline},
                                                           {"s", mStruck},       {"sub", mSub},  {"sup", mSup},
                                                           {"c", mIgnoresColour}};
    for (const auto& [name, value] : switches)
      if (mark == name) {
        value = on;
        return true;
      }
    return false;
  }

  bool ApplyColour(std::string_view mark) {
    if (mark.size() != 6 && mark.size() != 8) return false;
    view::Colour colour = 0;
    const auto read = std::from_chars(mark.data(), mark.data() + mark.size(), colour, 16);
    // All characters must be hex digits, or the mark is shown as text. A word such as "[facade]"
    // passes as a colour.
    if (read.ec != std::errc{} || read.ptr != mark.data() + mark.size()) return false;
    // Six digits get full alpha and go through Legible, so "ff0000" becomes BAD. Eight digits are
    // taken as written.
    mColours.push_back(mark.size() == 8 ? colour : Legible(colour << 8 | 0xff));
    return true;
  }

  const view::TextStyle& mPlain;
  MarkedText mRead;
  List<view::Colour> mColours;
  std::string mLink;
  bool mBold = false, mItalic = false, mUnderline = false, mStruck = false, mSub = false, mSup = false;
  bool mIgnoresColour = false;
};

}

MarkedText ReadMarkup(std::string_view text, const view::TextStyle& plain) { return Reader(plain).Read(text); }

std::string StripMarkup(std::string_view text) {
  std::string stripped;
  // Struck text is dropped altogether; other styles lose just their marks.
  for (const view::TextRun& run : ReadMarkup(text, {}).runs)
    if (!run.style.struck) stripped += run.text;
  return WithoutNoMarks(stripped);
}
