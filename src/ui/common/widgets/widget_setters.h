// Sets one thing of a widget that may be missing. What a screen declares as a member needs none of this.
#pragma once
#include "core/text/colours.h"
#include "engine/widgets/label.h"

namespace GameUtil {
inline void SetLabelText(Weak<Label> label, const std::string& countent) {
  if (label) label->text = countent;
}
inline void SetWidgetColor(Weak<Widget> widget, const Colour4& color) {
  if (widget) widget->color = color;
}
inline void SetLabelColorTint(Weak<Label> label, const Colour4& color) { SetWidgetColor(label.Get(), color); }
void SetWidgetColor(Weak<Widget> widget, std::string_view color);   // "ffcc00", and two digits more for the alpha
void SetButtonText(Weak<SceneObject> Btn, const std::string& countent);
}
