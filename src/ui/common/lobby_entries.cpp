// The register of the lobby's buttons, and the rules that all of them follow.
#include "ui/common/lobby_entries.h"

#include "core/lookups/feature_switches.h"
#include "data/global/player/feature_unlocks.h"
#include "engine/lang/localise.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

// Collects the lobby's buttons and decides which of them are shown, marked, locked and opened.
// Entries add themselves as they are constructed, and their rules are asked anew on each call, so
// no answer is stored here. Visibility and lock are separate: an entry can be shown and still keep
// the player out.
static List<const LobbyEntry*>& Entries() {
  static List<const LobbyEntry*> entries;
  return entries;
}
LobbyEntry::LobbyEntry(const char* node, const char* caption, LeadsTo leadsTo, int feature, EntryRules rules)
    : node(node), caption(caption), leadsTo(leadsTo), feature(feature), rules(rules) {
  // The list holds the address, so an entry has to live as long as the list is read.
  Entries().push_back(this);
}
const List<const LobbyEntry*>& LobbyEntries() { return Entries(); }

std::string NameOf(const LobbyEntry& entry) { return entry.rules.name ? entry.rules.name() : Localise(entry.caption); }
bool IsEntryVisible(const LobbyEntry& entry) {
  const EntryRules& rules = entry.rules;
  // All conditions must hold. `abroad` is looked at only outside the domestic edition, and isDue
  // is asked last, once the switches have let the entry through.
  return GetIsFunctionVisible(entry.feature) && (!rules.part || GameUtil::IsFunctionActive(rules.part)) &&
         (!rules.abroad || GameUtil::IsDomesticArea() || GameUtil::IsFunctionActive(rules.abroad)) &&
         (!rules.isDue || rules.isDue());
}

bool HasEntryNews(const LobbyEntry& entry) { return entry.rules.hasNews && entry.rules.hasNews(); }
bool IsEntryNew(const LobbyEntry& entry) {
  return entry.feature && GetIsFunctionUnlock(entry.feature) && GetIsShowUnlockEffect(entry.feature);
}

std::string LobbyEntryLock(const LobbyEntry& entry) {
  const int part = entry.rules.abroad;
  if (!entry.rules.needsRank) return "";
  // Comes before the rank, so a player abroad isn't told to gain a rank for something that isn't
  // public there yet.
  if (part && !GameUtil::IsDomesticArea() && !GameUtil::IsFunctionFinished(part)) return Localise("ID_WorkNotPublic");
  return RankLock(entry.feature);
}

const LobbyEntry* WaitingFirstGift() {
  // The first match in order of registration wins; a prize behind a hidden or locked entry is
  // passed over.
  for (const LobbyEntry* entry : LobbyEntries())
    if (entry->rules.isFirstGift && HasEntryNews(*entry) && IsEntryVisible(*entry) && LobbyEntryLock(*entry).empty())
      return entry;
  return nullptr;
}

void OpenEntry(const LobbyEntry& entry) {
  // A function goes before a screen name; LeadsTo sets one of them, depending on what it was made
  // from.
  if (entry.leadsTo.open)
    entry.leadsTo.open();
  else
    OpenByName(entry.leadsTo.screen);
  if (entry.feature) NoteEntered(entry.feature);   // whichever screen the rules name for it
  if (entry.rules.seen != EntryRules::kNever) Datas<RedPontStateController>().AddState(entry.rules.seen);
}
