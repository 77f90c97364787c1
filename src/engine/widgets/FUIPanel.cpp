// Draws displays anew only when they have changed.
#include "engine/widgets/FUIPanel.h"

#include "engine/view/canvas.h"
#include "engine/widgets/arrangement.h"

static void AddLookOf(Fingerprint& look, const SceneObject& object) {
  const glm::vec3 &place = object.position, &size = object.scale;
  const glm::quat& turn = object.rotation;
  // What is left out here, such as turn.x and turn.y, can change without a new drawing.
  look.Add(object.id, place.x, place.y, place.z, size.x, size.y, turn.z, turn.w);
  for (auto& component : object.Components())
    if (auto* widget = dynamic_cast<Widget*>(component.get()); widget && widget->IsRunning()) widget->AddLook(look);
  for (auto& child : object.Children())
    if (child->IsActive()) AddLookOf(look, *child);
}

void FUIPanel::Draw(view::Canvas& canvas, const view::Rect& place) {
  // The width is a divisor below.
  if (width <= 0) return;
  const float scale = place.w / width;
  Fingerprint look;
  // The panel's place is not part of the look, so moving it only replays the shapes.
  look.Add(scale, canvas.PixelsPerUnit(), canvas.Size().x);
  for (auto& child : Object().Children())
    if (child->IsActive()) AddLookOf(look, *child);
  if (!(look == mLook)) {
    view::Canvas own(canvas.Size(), canvas.PixelsPerUnit());
    DrawPanels(own, ArrangeBelow(Object(), glm::vec2(scale)));
    mLook = look;
    mShapes = own.Shapes();
    ++sDrawnAnew;
  }
  // Shifts from the canvas's middle to the panel's: on 1000x600, a centre at (300, 200) moves the
  // shapes by (-200, -100).
  canvas.Replay(mShapes, place.Centre() - canvas.Size() / 2.f);
}
