// Hands the data of pop-ups to their screens, which are known here by name only.
#include "ui/popups.h"

#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "core/timers.h"
#include "ui/framework/screen.h"

// Forwards each request for a pop-up to a screen known by its name, with the caller's data wrapped
// in an Any. Dialogs go through Push, which opens the screen by name unless the stage type is
// StageType_None. Tips go through Show and Hide, which look the screen up with UIByName and do
// nothing when it isn't found. Nothing is queued here: a request that fails its check is dropped.
static StageType Stage() { return GameManager::StageManager().GetCurStageType(); }

static void Push(const char* screen, const Any& data) {
  if (Stage() != StageType_None) OpenByName(screen, data);
}
// Unlike Push this doesn't look at the stage, so callers that need a certain stage test it
// themselves, as ShowTeamInviteUI does.
static void Show(const char* screen, const Any& data) {   // outside the stack
  if (const Weak<UIBase> tip = UIByName(screen)) tip->ShowUI(data);
}
static void Hide(const char* screen) {
  if (const Weak<UIBase> tip = UIByName(screen); tip && tip->IsVisible()) tip->HideUI();
}

void ShowNavalPortDialog(Ref<DialogData> Data) { Push("NavalPortDialogUILogic", Data); }
void ShowSLGMapDialog(Ref<DialogData> Data) { Push("SLGMapDialogUILogic", Data); }
void ShowInvationCostDialog(Ref<InvationCostDialogData> Data) { Push("InvationCostDialogUILogic", Data); }
void ShowBattleSettingDialog(Ref<BattleChatSettingDialogData> Data) { Push("BattleChatSettingDialogUILogic", Data); }
void ShowInputDialog(Ref<InputDialogData> Data) { Push("InputDialogUILogic", Data); }
void ShowInviteDialog(Ref<InviteData> Data) {
  // In any other stage the invitation is lost, not kept until the player is back.
  if (Stage() == StageType_Depot) Push("InviteDialogUILogic", Data);
}
void ShowBattlePeaksReadyDialog(Ref<PROTO_INDIVIDUAL_RACE::TSM_IR_FIGHT_INVITE> data) {
  // The lambda holds its own copy of the Ref, as the parameter is gone when the timer fires. Push
  // then tests the stage of that later moment, not that of the call.
  GameManager::TimeManager().RegisteTime(
      0.2f, [data] { Push("BattlePeaksReadyDialogUILogic", data); });   // what is open closes first
}
void ShowBuildingTaskWindow() { Push("BuildingTaskUILogic", nullptr); }
void ShowShipUnitsAllProp(Ref<ShipUnitsAllPropParam> Param) { Push("ShipUnitsAllProperSubUILogic", Param); }
void ShowPetGetUI(const PetsGot& got) { Push("PetGetUILogic", got); }
void ShowPetOpenDoorUI(const PetsGot& got) { Push("PetOpenDoorUILogic", got); }

void ShowBattleShipInfoTip(Ref<BattleShipInfoData> Data, Weak<SceneObject> Owner) {
  // The screen receives a TipFor and has to take the data out of it; the six-star tips get their
  // data bare.
  Show("BattleShipInfoTipUILogic", TipFor{Data, Owner});
}
void HideBattleShipInfoTip() { Hide("BattleShipInfoTipUILogic"); }
void ShowNavalPortBufferTip(Ref<BufferTipData> Data, Weak<SceneObject> Owner) {
  Show("NavalPortBufferTipUILogic", TipFor{Data, Owner});
}
void HideNavalPortBufferTip() { Hide("NavalPortBufferTipUILogic"); }
void ShowSixStarShipSkillTip(Ref<SkillTipData> data) { Show("ShipUpgradeSkillTipsUILogic", data); }
void HideSixStarShipSkillTip() { Hide("ShipUpgradeSkillTipsUILogic"); }
void ShowSixStarShipPartTip(Ref<PartTipsData> data) { Show("ShipUpgradePartTipsUILogic", data); }
void HideSixStarShipPartTip() { Hide("ShipUpgradePartTipsUILogic"); }

void ShowTeamInviteUI() {
  if (Stage() == StageType_Depot) Show("InviteUILogic", nullptr);
}
