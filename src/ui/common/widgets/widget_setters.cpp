// Colours and captions.
#include "ui/common/widgets/widget_setters.h"

#include <charconv>

#include "engine/widgets/controls.h"

void GameUtil::SetWidgetColor(Weak<Widget> widget, std::string_view text) {
  const auto part = [&](std::size_t i) {
    int value = 255;
    if (i * 2 + 2 <= text.size()) std::from_chars(text.data() + i * 2, text.data() + i * 2 + 2, value, 16);
    return value;
  };
  SetWidgetColor(widget, ColourOf(part(0), part(1), part(2), part(3)));
}
void GameUtil::SetButtonText(Weak<SceneObject> object, const std::string& text) {
  const Weak<Button> button = object ? object->Get<Button>() : nullptr;
  if (button) button->SetText(text);
}
