// The rules' say on features, and the player's rank.
#include "lobby/feature_unlocks.h"

#include "core/text/dates.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdFunctionUnlock.h"
#include "ui/common/toasts.h"
#include "ui/doors.h"

// "2024-05-01 00:00:00": roles made since then never get the feature.
static bool CameTooLate(const std::string& hideTime, std::uint32_t createTime) {
  const List<std::string> parts = Split(Replace(Replace(hideTime, " ", "-"), ":", "-"), "-");
  if (parts.size() < 6) return false;
  const auto at = [&](int i) { return ParseOrZero(parts[i]); };
  return createTime >= UnixSecondsOf({at(0), at(1), at(2), at(3), at(4), at(5)});
}

static bool IsUnlocked(const StdFunctionUnlock& feature) {
  const auto role = Datas<Player>().PlayerInfo;
  if (!role || IsServerCloseFunction(feature.ID)) return false;
  const int rank = int(role->MilitaryRank);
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
  return !feature || (feature->isOpen && (feature->isDefaultShow || IsUnlocked(*feature)));
}
int FunctionPreviewHelper::GetFunctionUnlockLevel(int id) {
  const auto feature = GetMetaData<StdFunctionUnlock>(id);
  return feature ? feature->unlockLevel : -1;
}
List<int> FunctionPreviewHelper::GetAllUnlockFunction(int rank) {
  List<int> found;
  for (auto [id, feature] : GetMetaDataMap<StdFunctionUnlock>())
    if (feature->isOpen && feature->isShowUnlockIcon && feature->unlockLevel == rank) found.push_back(id);
  return found;
}
void FunctionPreviewHelper::ShowFunciton(int id) {
  const auto feature = GetMetaData<StdFunctionUnlock>(id);
  if (feature && IsUnlocked(*feature))
    OpenQuickUI(feature->guideId, "");
  else
    ShowFunctionLockedTips(id);
}
void FunctionPreviewHelper::ShowFunctionLockedTips(int id) {
  if (const auto feature = GetMetaData<StdFunctionUnlock>(id)) ShowToast(feature->lockTips);
}
