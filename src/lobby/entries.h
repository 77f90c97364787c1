// The lobby's buttons that open a screen.
#pragma once
#include <span>

struct LobbyEntry {
  const char *node, *caption;   // caption none: only an icon
  const char* screen;           // its class
  int feature = 0;              // in StdFunctionUnlock: hidden until that is visible; 0: never
  int published = 0;            // in StdFunctionSwitch; 0: always
};
std::span<const LobbyEntry> LobbyEntries();

// What keeps the player out, as the toast tells it; empty: nothing does.
std::string LobbyEntryLock(const LobbyEntry& entry);
