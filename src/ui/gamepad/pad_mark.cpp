// Round ones bear their letter in the colour that most gamepads give it.
#include "ui/gamepad/pad_mark.h"

#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/lookup.h"

// Fills a mark made of a "Label" and a "Face" below one node, either as a gamepad button or as a
// keyboard key. Both ways set the same properties, so one mark can change from the one to the
// other. An empty name hides the mark.
static Colour4 InkOf(const std::string& button) {
  static const Dict<std::string, Colour4> inks{{"A", {0, 0.36f, 0.1f, 1}},
                                               {"B", {0.75f, 0.08f, 0.08f, 1}},
                                               {"X", {0.08f, 0.3f, 0.75f, 1}},
                                               {"Y", {0.6f, 0.4f, 0, 1}}};
  const Colour4* ink = inks.TryGet(button);
  return ink ? *ink : Colour4{0.05f, 0.1f, 0.15f, 1};
}

void ShowPadMark(SceneObject& mark, const std::string& button) {
  mark.SetActive(!button.empty());
  const auto label = GetUIComponet<Label>(mark, "Label");
  label->text = button;
  label->color = InkOf(button);
  const auto face = GetUIComponet<Sprite>(mark, "Face");
  face->spriteName = "padkey/" + button;
  // "A" asks for 16 + 9 = 25 units and "L2+Up" for 16 + 45 = 61, but the face never grows wider
  // than the label.
  face->width = std::min(label->width, 16 + 9 * float(button.size()));
}

void ShowKeyMark(SceneObject& mark, const std::string& key) {
  mark.SetActive(!key.empty());
  const auto label = GetUIComponet<Label>(mark, "Label");
  label->text = key;
  label->color = {};
  const auto face = GetUIComponet<Sprite>(mark, "Face");
  face->spriteName = "keycap";
  face->width = std::max(face->height, label->PrintedSize().x + 10);
}
