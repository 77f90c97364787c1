// What the rules say of a locked feature, as a toast.
#include "ui/common/feature_locks.h"

#include "core/doors/jumps.h"
#include "core/doors/toasts.h"
#include "data/global/player/feature_unlocks.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "tables/StdFunctionUnlock.h"

// Two features share the laboratory's screen; its jump leads to the other one by itself.
static std::string TabOf(int id) { return id == FunctionPreviewHelper::BattleLabMain ? "0" : ""; }

void FunctionPreviewHelper::ShowFunciton(int id) {
  const auto feature = GetMetaData<StdFunctionUnlock>(id);
  if (feature && GetIsFunctionUnlock(id))
    OpenQuickUI(feature->guideId, TabOf(id));
  else
    ShowFunctionLockedTips(id);
}
bool FunctionPreviewHelper::TellRankLock(int id) {
  const std::string lock = RankLock(id);
  if (!lock.empty()) ShowToast(lock, Refusal);
  return !lock.empty();
}
void FunctionPreviewHelper::ShowFunctionLockedTips(int id) {
  if (const auto feature = GetMetaData<StdFunctionUnlock>(id)) ShowToast(feature->lockTips, Refusal);
}
