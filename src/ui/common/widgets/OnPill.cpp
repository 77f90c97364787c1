// A dark ground behind a text that stands alone over whatever is there; templates write OnPill.
#include "engine/assets/templates.h"
#include "engine/view/canvas.h"
#include "engine/view/theme.h"
#include "engine/widgets/label.h"

namespace {
struct Pill : Widget {
  void Draw(view::Canvas& canvas, const view::Rect& place) override {
    canvas.Draw({.rect = place, .radius = place.h / 2, .border = 1, .fill = 0x0d1c2cf4, .edge = view::theme::LINE});
  }
};

struct OnPill : Component {
  Weak<Pill> pill;
  void Awake() override {
    SceneObject& ground = Object().NewChild("-");
    ground.layer = Object().layer;
    pill = &ground.Add<Pill>();
    pill->depth = Object().Get<Label>()->depth - 1;
    Update();
  }
  void Update() override {
    const Label& words = *Object().Get<Label>();
    pill->Object().SetActive(!words.text.empty());
    pill->width = words.PrintedSize().x + 36;
    pill->height = words.PrintedSize().y + 10;
  }
};
const ComponentWord kWord{"OnPill", [](SceneObject& object, const TemplateSettings&) { object.Add<OnPill>(); }};
}
