// A dark ground behind a text that stands alone over whatever is there; templates write OnPill, or OnPill(tight) where
// others stand close by.
#include "engine/assets/templates.h"
#include "engine/view/canvas.h"
#include "engine/view/theme.h"
#include "engine/widgets/label.h"

namespace {
// Draws a rounded ground that follows the size of a label. OnPill creates it in Awake as a child,
// one depth behind the words, and fits it to the printed text with each Update. The object must
// have its Label by then, as Awake reads its depth.
struct Pill : Widget {
  void Draw(view::Canvas& canvas, const view::Rect& place) override {
    canvas.Draw({.rect = place, .radius = place.h / 2, .border = 1, .fill = 0x0d1c2cf4, .edge = view::theme::LINE});
  }
};

struct OnPill : Component {
  Weak<Pill> pill;
  glm::vec2 margins{36, 10};
  void Awake() override {
    SceneObject& ground = Object().NewChild("-");
    ground.layer = Object().layer;
    pill = &ground.Add<Pill>();
    pill->depth = Object().Get<Label>()->depth - 1;
    Update();
  }
  void Update() override {
    const Label& words = *Object().Get<Label>();
    // Only the ground is switched off, so Update goes on and brings it back with the next text.
    pill->Object().SetActive(!words.text.empty());
    pill->width = words.PrintedSize().x + margins.x;
    pill->height = words.PrintedSize().y + margins.y;
  }
};
const ComponentWord kWord{"OnPill", [](SceneObject& object, const TemplateSettings& settings) {
                            OnPill& ground = object.Add<OnPill>();
                            // Update reads the margins each time, so they may be set after the
                            // component is added.
                            if (settings.Has("tight")) ground.margins = {16, 4};
                          }};
}
