// Increases of the player's ships, their zoom, and test drives of ships that he doesn't have. Ships go by StdWarshipID.
#pragma once
#include "engine/lang.h"

namespace PROTO_WARSHIP_INCREASE {
struct TSM_WARSHIP_INCREASE;
}

inline namespace NetDataReceiver_Depot {
inline Notification<std::uint32_t> OnDelegateWarshipIncreaseProperty, OnDelegateWarshipIncreaseInfo,
    OnDelegateWarshipZOOM_WARSHIP, OnDelegateWarshipZOOM_WARSHIP_RESET;   // the ship
inline Notification<const PROTO_WARSHIP_INCREASE::TSM_WARSHIP_INCREASE&> OnDelegateWarshipIncrease;
inline Notification<> OnDelegateReceiveTryDriveCount;

void CheckWarshipIncreaseProps(std::uint32_t ship);   // asks for what isn't known
void SendWarshipIncreasePropertys(std::uint32_t ship);
void SendWarshipIncreaseInfo(std::uint32_t ship);
void SendWarshipDevelop(std::uint32_t ship);   // makes her map
void SendWarshipIncrease(std::uint32_t ship, std::uint32_t layer, std::uint32_t index);
void SendZOOM_WARSHIP(std::uint32_t ship);
void SendZOOM_WARSHIP_RESET(std::uint32_t ship);
void SendToServerTryDriveGetCount();
void SendToServerTryDriveGoDrive(std::uint32_t ship, bool countsAsDrive);
}
