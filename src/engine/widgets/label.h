// A text on screen, with the game's markup: "[ff0000]3[-]/5", [b], [i], [u], [s], [sub], [sup], [c], [url=...].
#pragma once
#include "engine/widgets/counting.h"
#include "engine/widgets/widget.h"

struct LabelText;

class Label : public Widget {
 public:
  enum class Overflow { Shrink, Clamp, ResizeFreely, ResizeHeight };
  enum class Align { Automatic, Left, Centre, Right, Justified };
  enum class Effect { None, Shadow, Outline };

  std::string text;
  int fontSize = 15;
  bool bold = false, italic = false;
  Overflow overflow = Overflow::Shrink;
  Align alignment = Align::Automatic;                 // by the pivot
  int spacingX = 0, spacingY = 0, maxLineCount = 0;   // 0: as many as fit
  bool supportEncoding = true;                        // reads the markup
  bool applyGradient = false;
  Colour4 gradientTop, gradientBottom;
  Effect effectStyle = Effect::None;
  Colour4 effectColor{0, 0, 0, 1};
  glm::vec2 effectDistance{1, 1};
  mutable Counting counting;
  int lettering = -1;   // a view::Metal: large letters as in the game's logo

  glm::vec2 PrintedSize() const;                   // without the markup
  glm::vec4 PrintedBounds() const;                 // left, bottom, right, top round the object's place
  std::string UrlAt(glm::vec3 worldPoint) const;   // empty: no link there
  int LetterAt(glm::vec2 point) const;             // the gap between letters that is nearest to a place on screen
  int caret = -1, selected = -1;                   // gaps: the caret, and where the selection began; -1: none
  void Fit() override;                             // modes that resize take their size
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  void AddLook(Fingerprint& look) const override;

 private:
  const LabelText& Laid() const;   // laid out anew when something has changed
  glm::vec2 Corner() const;        // of the text: upper left, relative to the object, y upwards
  void DrawCaret(view::Canvas& canvas) const;
  void DrawAsLettering(view::Canvas& canvas, view::Rect place) const;
  mutable std::shared_ptr<const LabelText> mLaid;
};
std::string StripMarkup(std::string_view text);   // and what is struck out
