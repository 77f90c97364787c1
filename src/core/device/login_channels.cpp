// Their names stand in players' files.
#include "core/device/login_channels.h"

#include <algorithm>

#include "core/device/game_prefs.h"

// The position is the number of the channel, so the order must match E_LoginChannel: "Guest"
// stands at 9, as Guest does there.
static constexpr const char* kChannelNames[] = {"Facebook", "Google",     "Twitter", "Naver", "DroskSDK", "Vietnam",
                                                "Marsel",   "GameCenter", "Tesmir",  "Guest", "Normal",   "Global"};

// An empty or unknown name is not found and gives none.
std::optional<E_LoginChannel> LastLoginChannel() {
  const auto name = std::ranges::find(kChannelNames, GamePrefs::GetStringValue(RavelundLastLoginChannel));
  return name == std::end(kChannelNames) ? std::nullopt : std::optional(E_LoginChannel(name - kChannelNames));
}
void KeepLoginChannel(E_LoginChannel channel) {
  GamePrefs::SetStringValue(RavelundLastLoginChannel, kChannelNames[int(channel)]);
}
