// Share buttons of the editions abroad, which have one network: `mShare.SetActive(IsSharedAbroad())`, and a click calls
// ShareAbroad(FacebookConnectorManager::FightWin) with the picture that stands on the screen.
#pragma once
#include "core/device/capture.h"
#include "core/doors/sharing.h"

inline bool IsSharedAbroad() { return FacebookConnectorManager::IsThere(); }
inline void ShareAbroad(FacebookConnectorManager::E_GiftType type) {
  GameUtil::GetCapture([=](const std::string& file) { FacebookConnectorManager::FBImageShare(file, type); });
}
