// Who gave the player flowers or eggs after battles: kept on this device, for all roles that play here.
#pragma once
#include <cstdint>
#include <string>

#include "core/device/game_prefs.h"

void KeepGift(PrefsType kind, const std::string& giver, const std::string& playerId, std::uint32_t count);
