// The lobby's buttons. Each is one line beside the screen that it opens, wherever that stands:
//   const LobbyEntry kEntry{"StorageButton", "ID_Storage", "StorageUILogic", CangKu, {.hasNews = HasStorageNews}};
// The questions "is it due?" and "is there news?" stand beside the store, and the screen asks them too.
#pragma once
#include <string>

#include "data/global/player/RedPontStateController.h"

struct EntryRules {
  static constexpr auto kNever = RedPontStateController::ERedPonntState(-1);

  int part = 0;                  // in StdFunctionSwitch: hidden unless that is on; 0: never
  bool needsRank = false;        // locked until the player's rank opens the feature; the others open once they are seen
  int abroad = 0;                // the same, outside the domestic edition; with needsRank, locked until published
  bool (*isDue)() = nullptr;     // none: always
  bool (*hasNews)() = nullptr;   // its red point; none: never
  RedPontStateController::ERedPonntState seen = kNever;   // noted once the player has opened it
  std::string (*name)() = nullptr;                        // in place of the caption
  std::string (*icon)() = nullptr;                        // in place of the template's; empty: that stays
  std::string (*timeLeft)() = nullptr;                    // of an offer; empty: it isn't shown
  bool isFirstGift = false;                               // the lobby names it while a prize waits there
};

struct LeadsTo {
  LeadsTo(const char* screen) : screen(screen) {}
  template <std::invocable F>
  LeadsTo(F open) : open(open) {}
  const char* screen = nullptr;   // its class
  void (*open)() = nullptr;       // in place of it
};

struct LobbyEntry {
  LobbyEntry(const char* node, const char* caption, LeadsTo leadsTo, int feature = 0, EntryRules rules = {});
  LobbyEntry(const LobbyEntry&) = delete;
  const char* const node;      // in the template of the lobby's main screen; "": another's button leads there, too
  const char* const caption;   // none: only an icon
  const LeadsTo leadsTo;
  const int feature;   // in StdFunctionUnlock: hidden until that is visible; 0: never
  const EntryRules rules;
};
const List<const LobbyEntry*>& LobbyEntries();

std::string NameOf(const LobbyEntry& entry);
bool IsEntryVisible(const LobbyEntry& entry);
bool HasEntryNews(const LobbyEntry& entry);
bool IsEntryNew(const LobbyEntry& entry);              // its feature has opened, and the player hasn't been there
std::string LobbyEntryLock(const LobbyEntry& entry);   // what keeps the player out, as the toast tells it; or empty
const LobbyEntry* WaitingFirstGift();                  // none: all that is due was taken
void OpenEntry(const LobbyEntry& entry);
