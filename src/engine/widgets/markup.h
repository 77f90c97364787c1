// The marks in texts: colours, styles and links.
#pragma once
#include "engine/lang/written.h"
#include "engine/view/text.h"

struct MarkedText {
  List<view::TextRun> runs;   // one style each; `text` without marks
  List<std::string> links;    // of each run; empty: none
};
// `plain` is the style of what stands outside of all marks.
MarkedText ReadMarkup(std::string_view text, const view::TextStyle& plain);

// Texts of the game, of its rules and servers say good, bad, ranks and qualities in colours that dark panels swallow.
view::Colour Legible(view::Colour colour);
