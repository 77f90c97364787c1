// Sets one thing of a widget that may be missing. What a screen declares as a member needs none of this.
#pragma once
#include "core/text/colours.h"
#include "engine/widgets/label.h"

class ScrollView;

namespace GameUtil {
inline void SetLabelText(Weak<Label> label, const std::string& countent) {
  if (label) label->text = countent;
}
inline void SetLabelFontSize(Weak<Label> label, int size) {
  if (label) label->fontSize = size;
}
inline void SetLabelOverflow(Weak<Label> label, Label::Overflow overflow = Label::Overflow::ResizeFreely) {
  if (label) label->overflow = overflow;
}
inline void SetLabelEffect(Weak<Label> label, Label::Effect effect = Label::Effect::None) {
  if (label) label->effectStyle = effect;
}
inline void SetLabelEffectColor(Weak<Label> label, const Colour4& color) {
  if (label) label->effectColor = color;
}
inline void SetLabelEffectDistance(Weak<Label> label, float distanceX = 1, float distanceY = 1) {
  if (label) label->effectDistance = {distanceX, distanceY};
}
void SetLabelGradient(Weak<Label> label, bool gradient, const Colour4& topcolor, const Colour4& bottomcolor);
inline void SetLabelBBCode(Weak<Label> label, bool encoding = true) {
  if (label) label->supportEncoding = encoding;
}
inline void SetLabelMaxLines(Weak<Label> label, int line = 0) {   // 0: as many as fit
  if (label) label->maxLineCount = line;
}
void SetLabelFontStyle(Weak<Label> label, int fontStyle = 0);   // 1 bold, 2 italic, 3 both
inline void SetLabelSpacing(Weak<Label> label, int spacingX = 0, int spacingY = 0) {
  if (label) {
    label->spacingX = spacingX;
    label->spacingY = spacingY;
  }
}
inline void SetLabelAlignment(Weak<Label> label, Label::Align alignment = Label::Align::Automatic) {
  if (label) label->alignment = alignment;
}

inline void SetWidgetColor(Weak<Widget> widget, const Colour4& color) {
  if (widget) widget->color = color;
}
inline void SetWidgetColor(Weak<Widget> widget, int r, int g, int b, float a = 1) {   // r, g, b to 255, but a to 1
  SetWidgetColor(widget, {float(r) / 255, float(g) / 255, float(b) / 255, a});
}
void SetWidgetColor(Weak<Widget> widget, std::string_view color);   // "ffcc00", and two digits more for the alpha
inline void SetLabelColorTint(Weak<Label> label, const Colour4& color) { SetWidgetColor(label.Get(), color); }
inline void SetLabelColorTint(Weak<Label> label, int R, int G, int B, int A = 255) {
  SetLabelColorTint(label, ColourOf(R, G, B, A));
}
inline void SetLabelWidgetPivot(Weak<Label> label, Pivot povot = Pivot::Centre) {
  if (label) label->pivot = povot;
}
inline void SetLabelDepth(Weak<Label> label, int depth = 10) {
  if (label) label->depth = depth;
}
inline void SetLabelWidgetSize(Weak<Label> label, float width, float height) {
  if (label) {
    label->width = width;
    label->height = height;
  }
}
void SetButtonText(Weak<SceneObject> btn, const std::string& countent);

// Styles as the rules number them; any other number gives the first named.
Label::Overflow GetOverFlow(int type);      // Shrink; 2 Clamp, 3 ResizeFreely, 4 ResizeHeight
Label::Effect GetEffect(int type);          // None; 2 Shadow, 3 Outline
Pivot GetPivot(int type);                   // Centre; 1 to 9, row by row from the upper left
Colour4 GetColor(std::string_view color);   // "255|128|0|255"; white when it can't be read

// Nodes that were laid out for a screen of that size, in units, take the size of the one that is there. What a template
// anchors, `fill` among it, does so by itself.
void SetScrollViewAnchor(Weak<ScrollView> mSView, float widthBase);   // only those that move sideways
void SetScrollViewAnchor(Weak<ScrollView> mSView, float widthBase, float heightBase);
void SetUIWidgetAnchorWidth(Weak<Widget> mUIWidget, float widthBase);
void SetUIWidgetAnchorHeight(Weak<Widget> mUIWidget, float heightBase);   // only on screens narrower than the design
void SetUIWidgetAnchorSize(Weak<Widget> mUIWidget, float widthBase, float heightBase);
}
