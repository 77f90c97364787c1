// Shares the picture that stands on the screen with the network that gives gifts for it. Buttons for it are shown while
// SocialNetwork::CanShare().
#pragma once
#include "core/device/capture.h"
#include "core/doors/sharing.h"

inline void ShareForGift(SocialNetwork::E_GiftType type) {
  GameUtil::GetCapture([=](const std::string& file) { SocialNetwork::FBImageShare(file, type); });
}
