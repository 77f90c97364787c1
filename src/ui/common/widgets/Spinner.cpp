// The turning sign that something is on its way; templates write Spinner(size=64).
#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/view/controls.h"
#include "engine/widgets/widget.h"

namespace {
// A square widget that draws the spinner from the clock's seconds alone and so keeps no state of
// its own between frames. The template word adds it and sets both sides from one number.
struct Spinner : Widget {
  void Draw(view::Canvas& canvas, const view::Rect& place) override {
    view::DrawSpinner(canvas, place, float(gClock.seconds));
  }
};
const ComponentWord kWord{"Spinner", [](SceneObject& object, const TemplateSettings& settings) {
                            auto& spinner = object.Add<Spinner>();
                            spinner.width = spinner.height = settings.Number("size", 64);
                          }};
}
