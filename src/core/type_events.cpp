// All events by class, so that they can be cleared together.
#include "core/type_events.h"

static List<AnyNotification*>& Events() {
  static List<AnyNotification*> events;   // they live for the whole run
  return events;
}
void KnowTypeEvent(AnyNotification& event) { Events().push_back(&event); }
void ClearTypeEvents() {
  for (AnyNotification* event : Events()) event->Clear();
}
