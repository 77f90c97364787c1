// A small picture that stands right before the words of its button, tab or price; templates write BesideText.
#include "engine/assets/templates.h"
#include "engine/widgets/label.h"

namespace {
struct BesideText : Component {
  static constexpr float kGap = 8;
  void Update() override {
    const Widget& picture = *Object().Get<Widget>();
    Label& words = *Object().Parent()->GetBelow<Label>().at(0);
    const float shift = (picture.width + kGap) / 2;
    words.Object().position.x = shift;
    Object().position.x = shift - words.PrintedSize().x / 2 - kGap - picture.width / 2;
  }
};
const ComponentWord kWord{"BesideText", [](SceneObject& object, const TemplateSettings&) { object.Add<BesideText>(); }};
}
