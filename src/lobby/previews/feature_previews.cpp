// Introduces features that the player enters for the first time.
#include "core/device/game_prefs.h"
#include "core/doors/lobby.h"
#include "core/game_manager.h"
#include "core/text/dates.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/player/whole_datas.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "lobby/previews/MilitaryFunctionPreviewUILogic.h"
#include "tables/StdFuncitonPreview.h"
#include "tables/StdFunctionUnlock.h"
#include "ui/framework/screen.h"
#include "ui/framework/ui_manager.h"

// Keeps two marks for each feature, entered and previewed, and opens previews by them. When a
// screen opens, ScreenWatcher marks the features that name it as entered and shows the first
// preview not yet seen; CheckPreview() does this for a single feature on request. Opening a
// preview does not mark it as seen: its screen calls AddPreviewState() after the last page. Until
// GuideFinish is set, neither way marks or shows anything.
static void Remember(PrefsType set, int feature) { NoteSeen(ToText(set), std::to_string(feature)); }

namespace FunctionPreviewHelper {
bool GetEnterState(int feature) { return HasSeen(ToText(PrefsType_Function_Enter), std::to_string(feature)); }
// What is entered during the guide is not noted for later either, so it still counts as new
// afterwards.
void NoteEntered(int feature) {
  if (Datas<WholeDatas>().GuideFinish) Remember(PrefsType_Function_Enter, feature);
}
bool GetPreviewState(int feature) { return HasSeen(ToText(PrefsType_Function_Preview), std::to_string(feature)); }
void AddPreviewState(int feature) { Remember(PrefsType_Function_Preview, feature); }

// The effect ends with the first entry, as that sets the mark which GetEnterState() reads.
bool GetIsShowUnlockEffect(int id) {
  const auto feature = GetMetaData<StdFunctionUnlock>(id);
  return feature && feature->unlockEffect && GetIsFunctionVisible(id) && !GetEnterState(id);
}

// One without pages would come again and again. A jump may open a page over the last one's preview: there is only one.
static bool ShowPreview(int feature) {
  const bool hasPages = bool(FirstRow(&StdFuncitonPreview::functionId, feature));
  if (hasPages) GameManager::UIManager().PushUIToTop(UIByName("MilitaryFunctionPreviewUILogic"), feature);
  return hasPages;
}

// `again` passes over the seen mark only: a feature without isShowPreview still shows nothing,
// though it is marked as entered.
void CheckPreview(int id, bool again) {
  const auto feature = GetMetaData<StdFunctionUnlock>(id);
  if (!Datas<WholeDatas>().GuideFinish || !feature) return;
  Remember(PrefsType_Function_Enter, feature->ID);
  if (feature->isShowPreview && (again || !GetPreviewState(id))) ShowPreview(id);
}

struct ScreenWatcher : Tracked {
  ScreenWatcher() { OnPushUIPlugin += {this, &ScreenWatcher::OnScreen}; }
  // One preview for each opening; features after it are noted when the screen opens again.
  void OnScreen(const std::string& rootName) {
    // An empty name would match any row whose uiPrefabName is empty.
    if (!Datas<WholeDatas>().GuideFinish || rootName.empty()) return;
    for (const auto& feature : EveryRow<StdFunctionUnlock>()) {
      if (feature->uiPrefabName != rootName) continue;
      Remember(PrefsType_Function_Enter, feature->ID);
      // ShowPreview() answers false for a feature without pages, and the search then goes on to
      // the next one.
      if (feature->isShowPreview && !GetPreviewState(feature->ID) && ShowPreview(feature->ID)) return;
    }
  }
};
// Its construction is what subscribes OnScreen(), so it has to exist although nothing refers to
// it.
static ScreenWatcher sWatcher;
}

void ShowFunctionPreview(int feature) { FunctionPreviewHelper::CheckPreview(feature, true); }
