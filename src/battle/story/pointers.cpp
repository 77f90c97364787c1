/*
 * Lights a control of the battle screen as a StdPveEffects row tells: it finds the control, hangs
 * a particle object on it and enters a pointer in the shared SkillButtonEffects. Rows that close
 * by themselves also start a timer, which holds the same pointer.
 */
#include "battle/story/pointers.h"

#include "battle/hud/BattleUILogic.h"
#include "battle/ships/ShipController.h"
#include "core/scenes/scene_objects.h"
#include "data/global/battle/skill_button_effects.h"
#include "engine/lang/parse.h"
#include "tables/StdPveEffects.h"

static Weak<SceneObject> ControlOf(const StdPveEffects& row) {
  constexpr int kOnChart = 1;   // ResourcesType
  const auto& screen = GetUI<BattleUILogic>();
  // A row of type 1 goes to the chart, and its ResourcesName is not read.
  return GameUtil::FindSubGameObject(screen.GetGameObject(),
                                     row.ResourcesType == kOnChart ? "Chart" : row.ResourcesName);
}
static glm::vec3 PlaceOf(const StdPveEffects& row) {   // "0|30|0"
  // Parts that are absent stay 0, and those after the third are ignored: "5|2" gives (5, 2, 0).
  const List<std::string> parts = Split(row.ResourcesPosition, "|");
  glm::vec3 place{0};
  for (int i = 0; i < 3 && i < int(parts.size()); ++i) place[i] = ParseOrZero<float>(parts[i]);
  return place;
}

static Routine CloseLater(Weak<SceneObject>, Ref<BattlePVESkillButtonEffect> pointer) {
  // The routine has its own Ref to the pointer, so there is still something to close after the
  // wait.
  co_await Seconds(pointer->CountDownTime);
  pointer->CountDownTime = 0;
  Datas<SkillButtonEffects>().RemoveBattlePVESkillButtonEffect(pointer);
  pointer->Close(false);   // also where a touch on its control has taken it from the list
}

void PointAtControl(int effect) {
  constexpr int kByItself = 1, kOverControls = 5800;   // CloseType; a render queue
  const auto row = effect ? FindMetaData<StdPveEffects>(effect) : Row<StdPveEffects>();
  const auto control = row ? ControlOf(*row) : nullptr;
  // Effect 0, an unknown row and a control that is not found all end here, before anything is
  // made.
  if (!control) return;
  const auto light = GameUtil::CreateParticleGameObject(control, row->EffectResources);
  if (!light) return;
  light->position = PlaceOf(*row);
  GameUtil::SetParticleRenderQueue(light, kOverControls);
  const Ref<BattlePVESkillButtonEffect> pointer =
      BattlePVESkillButtonEffect{row, float(row->CloseTime), light, control};
  Datas<SkillButtonEffects>().AddBattlePVESkillButtonEffect(pointer);
  if (row->CloseType == kByItself) CloseLater(light, pointer);
}
