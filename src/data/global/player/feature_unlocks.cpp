// The rules' say on features, and the player's rank.
#include "data/global/player/feature_unlocks.h"

#include "core/text/dates.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/next_feature.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdRoleRank.h"

// "2024-05-01 00:00:00": roles made since then never get the feature.
static bool CameTooLate(const std::string& hideTime, std::uint32_t createTime) {
  // With one separator throughout, a single split yields all six numbers, from the year to the
  // second.
  const List<std::string> parts = Split(Replace(Replace(hideTime, " ", "-"), ":", "-"), "-");
  // A time with fewer than six parts sets no limit.
  if (parts.size() < 6) return false;
  const auto at = [&](int i) { return ParseOrZero(parts[i]); };
  return createTime >= UnixSecondsOf({at(0), at(1), at(2), at(3), at(4), at(5)});
}

using namespace FunctionPreviewHelper;

static bool IsUnlocked(const StdFunctionUnlock& feature) {
  const auto role = Datas<Player>().PlayerInfo;
  // Until the role's data is there, nothing counts as unlocked.
  if (!role || IsServerCloseFunction(feature.ID)) return false;
  const int rank = int(role->MilitaryRank);
  // The upper end is exclusive: with levels 5 and 10, ranks 5 to 9 have the feature. A hiddenLevel
  // of 0 means no upper end.
  return rank >= feature.unlockLevel && (feature.hiddenLevel == 0 || rank < feature.hiddenLevel) &&
         !CameTooLate(feature.hidetime, role->CreateTime);
}

bool FunctionPreviewHelper::GetIsFunctionUnlock(int id) {
  const auto feature = GetMetaData<StdFunctionUnlock>(id);
  return feature && IsUnlocked(*feature);
}
bool FunctionPreviewHelper::GetIsFunctionVisible(int id) {
  if (IsServerCloseFunction(id)) return false;
  const auto feature = GetMetaData<StdFunctionUnlock>(id);
  // A feature without a row is visible, though GetIsFunctionUnlock denies it. isDefaultShow skips
  // the checks of rank and creation time, but not isOpen.
  return !feature || (feature->isOpen && (feature->isDefaultShow || IsUnlocked(*feature)));
}
int FunctionPreviewHelper::GetFunctionUnlockLevel(int id) {
  const auto feature = GetMetaData<StdFunctionUnlock>(id);
  return feature ? feature->unlockLevel : -1;
}
List<int> FunctionPreviewHelper::GetAllUnlockFunction(int rank) {
  List<int> found;
  for (const auto& feature : EveryRow<StdFunctionUnlock>())
    if (feature->isOpen && feature->isShowUnlockIcon && feature->unlockLevel == rank) found.push_back(feature->ID);
  return found;
}
static std::string RankName(int id) {
  const auto rank = GetMetaData<StdRoleRank>(id);
  return rank ? ToText(rank->rankname) : "";
}
std::string FunctionPreviewHelper::RankLock(int id) {
  const int needed = GetFunctionUnlockLevel(id);
  // A feature without a row needs -1, which even rank 0 meets, so it isn't reported as locked.
  return Datas<Player>().MilitaryRank() >= needed ? "" : Localise("ID_LockFunc_Level_Militray", RankName(needed));
}

NextFeature FunctionPreviewHelper::GetNextUnlockMainFunctionNameAndTips() {
  constexpr int kFirst = 1000, kLast = 1600, kNone = 1401;
  const auto isMain = [](const StdFunctionUnlock& one) {
    return kFirst <= one.ID && one.ID <= kLast && one.ID != kNone;
  };
  NextFeature next;
  // Goes through the features by unlockLevel and overwrites the name until one is beyond the
  // player's rank; that one also gets the tip. Once all are reached, the last name stays and no
  // tip is set.
  for (const auto& feature : SortedBy(&StdFunctionUnlock::unlockLevel, RowsWhere<StdFunctionUnlock>(isMain))) {
    next.name = ToText(feature->funcName);
    if (Datas<Player>().MilitaryRank() >= feature->unlockLevel) continue;
    next.tip = Localise("ID_Depot_UnlockWithMilitary", RankName(feature->unlockLevel));
    break;
  }
  return next;
}

bool FunctionPreviewHelper::GetIsFunctionVisible(int id, int smallGameTab) {
  const auto feature = GetMetaData<StdFunctionUnlock>(id);
  // A feature without a row belongs to every tab.
  return GetIsFunctionVisible(id) && (!feature || feature->UIClassify == smallGameTab);
}

// A phase counts once the player's rank reaches all its features; one without any always does.
static bool IsPhaseReached(int phase, int rank) {
  // Takes the same range of ids as GetOpenFunctionList, so that other features can't hold a phase
  // back.
  for (auto [id, feature] : GetMetaDataMap<StdFunctionUnlock>())
    if (id <= JianDui && feature->phase == phase && feature->unlockLevel > rank) return false;
  return true;
}
List<int> FunctionPreviewHelper::GetOpenFunctionList() {
  List<int> main;
  for (const auto& feature : EveryRow<StdFunctionUnlock>())
    if (feature->ID <= JianDui) main.push_back(feature->ID);
  // Leaves the stage as it was. Going on would set it to 3, since phases without features count as
  // reached.
  if (main.empty()) return main;
  CurrentStage = 0;
  // The highest phase reached wins, even over a gap: if 1 and 3 are reached but 2 isn't, the stage
  // is 3.
  for (int phase = 1; phase <= 3; ++phase)
    if (IsPhaseReached(phase, Datas<Player>().MilitaryRank())) CurrentStage = phase;
  return main;
}
