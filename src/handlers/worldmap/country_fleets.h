// Guilds that want to join a country of the world map.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReciveSLGCountryFleetWaitInfo;   // there are new ones in Datas<CountryFleets>()
}
