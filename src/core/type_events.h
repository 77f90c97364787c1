// Events known by the class of what they carry: TypeEvent<TSM_MEMBER_EQUIP>() += {this, &CrewUI::OnEquipped}.
// A change of scene forgets all listeners.
#pragma once
#include "engine/lang.h"

void KnowTypeEvent(AnyNotification& event);
void ClearTypeEvents();

template <class Body>
Notification<const Body&>& TypeEvent() {
  static Notification<const Body&> event;
  [[maybe_unused]] static const bool known = (KnowTypeEvent(event), true);
  return event;
}
