// Colours, styles by number, and sizes that follow the screen.
#include "ui/common/widgets/widget_setters.h"

#include <charconv>
#include <cmath>

#include "engine/lang/parse.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/scroll_view.h"

// Setters that act at once on what they are given and keep no state. They do nothing for an empty
// weak pointer, and the helpers that turn numbers and texts into enums and colours fall back on a
// fixed value. The anchor functions add the difference between the interface and a base size to
// the present size, so each call adds it again: call them once for each layout.
void GameUtil::SetLabelGradient(Weak<Label> label, bool isOn, const Colour4& top, const Colour4& bottom) {
  if (!label) return;
  label->applyGradient = isOn;
  if (isOn) {
    label->gradientTop = top;
    label->gradientBottom = bottom;
  }
}
void GameUtil::SetLabelFontStyle(Weak<Label> label, int style) {
  if (label) {
    // 1 is bold, 2 italic, 3 both; other numbers clear both.
    label->bold = style == 1 || style == 3;
    label->italic = style == 2 || style == 3;
  }
}

void GameUtil::SetWidgetColor(Weak<Widget> widget, std::string_view text) {
  const auto part = [&](std::size_t i) {
    int value = 255;
    // A pair that is missing or can't be read at all stays 255, so six digits leave the fourth
    // part full.
    if (i * 2 + 2 <= text.size()) std::from_chars(text.data() + i * 2, text.data() + i * 2 + 2, value, 16);
    return value;
  };
  SetWidgetColor(widget, ColourOf(part(0), part(1), part(2), part(3)));
}
void GameUtil::SetButtonText(Weak<SceneObject> object, const std::string& text) {
  const Weak<Button> button = object ? object->Get<Button>() : nullptr;
  if (button) button->SetText(text);
}

Label::Overflow GameUtil::GetOverFlow(int type) {
  // Numbers are one above the enum's values: 3 gives Overflow(2). 1 and all outside the range give
  // Shrink.
  return type >= 2 && type <= 4 ? Label::Overflow(type - 1) : Label::Overflow::Shrink;
}
Label::Effect GameUtil::GetEffect(int type) {
  return type == 2 || type == 3 ? Label::Effect(type - 1) : Label::Effect::None;
}
Pivot GameUtil::GetPivot(int type) { return type >= 1 && type <= 9 ? Pivot(type - 1) : Pivot::Centre; }
Colour4 GameUtil::GetColor(std::string_view text) {
  const List<std::string> parts = Split(text, "|");
  glm::vec4 colour(255);
  // All four parts must parse: 255|128|0|255 gives about 1, 0.5, 0, 1, while three parts are
  // logged and give a default colour. A fifth is ignored.
  for (int i = 0; i < 4; ++i)
    if (i >= int(parts.size()) || !TryParse(parts[i], colour[i])) {
      LogError(Ui, "no colour: {0}", text);
      return {};
    }
  return {colour.r / 255, colour.g / 255, colour.b / 255, colour.a / 255};
}

static float Width() { return std::floor(InterfaceSize().width); }

static void Widen(ScrollView& view, glm::vec2 by, float side) {
  glm::vec4& region = view.GetPanel().baseClipRegion;
  // The centre moves by half the growth, so one edge stays: 100 more with side 1 all goes to the
  // right, with side -1 to the left.
  region += glm::vec4(by / 2.f * side, by);
}
void GameUtil::SetScrollViewAnchor(Weak<ScrollView> view, float widthBase) {
  // Views that move any other way keep their region here.
  if (view && view->movement == ScrollView::Movement::Horizontal) Widen(*view, {Width() - widthBase, 0}, 1);
}
void GameUtil::SetScrollViewAnchor(Weak<ScrollView> view, float widthBase, float heightBase) {
  const glm::vec2 by{Width() - widthBase, InterfaceSize().height - heightBase};
  if (view) Widen(*view, by, view->movement == ScrollView::Movement::Horizontal ? 1 : -1);
}

void GameUtil::SetUIWidgetAnchorWidth(Weak<Widget> widget, float widthBase) {
  // Keeps what the base width left beside the widget: 300 made for 1280 becomes 620 at 1600.
  if (widget) widget->width = std::floor(Width() + widget->width - widthBase);
}
void GameUtil::SetUIWidgetAnchorHeight(Weak<Widget> widget, float heightBase) {
  // Heights change only where the interface is narrower than the design.
  const bool isNarrow = InterfaceSize().width < DesignSize().width;
  if (widget && isNarrow) widget->height = std::floor(InterfaceSize().height + widget->height - heightBase);
}
void GameUtil::SetUIWidgetAnchorSize(Weak<Widget> widget, float widthBase, float heightBase) {
  SetUIWidgetAnchorWidth(widget, widthBase);
  SetUIWidgetAnchorHeight(widget, heightBase);
}
