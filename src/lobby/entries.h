// The lobby's buttons that open a screen.
#pragma once
#include <span>
#include <string>

#include "data/global/player/RedPontStateController.h"

struct EntryRules {
  static constexpr auto kNever = RedPontStateController::ERedPonntState(-1);

  int part = 0;                  // in StdFunctionSwitch: hidden unless that is on; 0: never
  int abroad = 0;                // the same, outside the domestic edition; and locked until it is published
  bool (*isDue)() = nullptr;     // none: always
  bool (*hasNews)() = nullptr;   // its red point; none: never
  RedPontStateController::ERedPonntState seen = kNever;   // noted once the player has opened it
  std::string (*name)() = nullptr;                        // in place of the caption
  std::string (*timeLeft)() = nullptr;                    // of an offer; empty: it isn't shown
};

struct LeadsTo {
  constexpr LeadsTo(const char* screen) : screen(screen) {}
  constexpr LeadsTo(void (*open)()) : open(open) {}
  const char* screen = nullptr;   // its class
  void (*open)() = nullptr;       // in place of it
};

struct LobbyEntry {
  const char *node, *caption;   // caption none: only an icon
  LeadsTo leadsTo;
  int feature = 0;   // in StdFunctionUnlock: hidden until that is visible; 0: never
  EntryRules rules;
};
std::span<const LobbyEntry> LobbyEntries();

bool IsEntryVisible(const LobbyEntry& entry);
bool HasEntryNews(const LobbyEntry& entry);
bool IsEntryNew(const LobbyEntry& entry);              // its feature has opened, and the player hasn't been there
std::string LobbyEntryLock(const LobbyEntry& entry);   // what keeps the player out, as the toast tells it; or empty
void OpenEntry(const LobbyEntry& entry);
