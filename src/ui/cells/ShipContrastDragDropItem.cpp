// Tells the screen before the item goes back, or ends as a copy.
#include "ui/cells/ShipContrastDragDropItem.h"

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
