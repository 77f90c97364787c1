// Tells the screen before the item goes back, or ends as a copy.
#include "ui/cells/ShipContrastDragDropItem.h"

bool ShipContrastDragDropItem::KeepsDrag(glm::vec2 way) const {
  constexpr float kSlant = 3;   // towards places that lie far to the side
  if (restriction == Restriction::Vertical) way.y *= kSlant;
  return DragDropItem::KeepsDrag(way);
}
void ShipContrastDragDropItem::OnDragDropStart() {
  DragDropItem::OnDragDropStart();
  if (OnDragDropStartDelegate) OnDragDropStartDelegate(&Object());
}
void ShipContrastDragDropItem::OnDragDropRelease(Weak<SceneObject> surface) {
  if (OnDragDropReleaseDelegate) OnDragDropReleaseDelegate(surface);
  DragDropItem::OnDragDropRelease(surface);
}
void ShipContrastDragDropItem::OnDragDropEnd() {
  if (OnDragDropEndDelegate) OnDragDropEndDelegate(&Object());
  DragDropItem::OnDragDropEnd();
}
