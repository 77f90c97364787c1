// Who gave the player flowers or eggs after battles: kept on this device, for all roles that play here.
#pragma once
#include <cstdint>
#include <string>

#include "core/device/game_prefs.h"
#include "engine/lang/list.h"

struct GiftRecord {
  std::string giver, playerId, count, time;   // as they are shown
  std::int64_t at = 0;
};
void KeepGift(PrefsType kind, const std::string& giver, const std::string& playerId, std::uint32_t count);
List<GiftRecord> GiftsTo(const std::string& playerId, PrefsType kind);   // the newest first
