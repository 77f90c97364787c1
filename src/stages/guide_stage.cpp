// Prepares the sea and the controls; the tutorial does the rest.
#include "stages/guide_stage.h"

#include "core/device/game_prefs.h"
#include "core/doors/guide.h"
#include "core/lookups/global_variables.h"
#include "core/sound/sound_player.h"
#include "data/tables/variable_ids.h"

std::string GuideStage::SceneName() const {
  const std::string name = GameUtil::GetStdGlobalVariablesString(Variable::LessonScene);
  return name.empty() ? "Level05" : name;
}

// What the tutorial explains, it explains for these controls.
void GuideStage::OnEnterStage(StageType lastStage) {
  for (const PrefsType setting : {PrefsType_GameAutoControllMode, PrefsType_GameLRHand})
    GamePrefs::SetIntValue(setting, 1);
  SceneStage::OnEnterStage(lastStage);
}

void GuideStage::OnSceneLoadFinished() { StartTutorialBattle(); }

void GuideStage::OnLeaveStage(StageType newStage) {
  EndTutorialBattle();
  SoundPlayer::Desotry();
  SceneStage::OnLeaveStage(newStage);
}
