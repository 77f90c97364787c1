// Pop-ups of single features that are asked for from everywhere. Each hands what it gets to its screen, as the
// parameter of ShowUI; while that screen isn't built, the log says so. Whoever has more to do there defines the
// function beside the screen and deletes it here. The pop-ups that all features share are in ui/common.
#pragma once
#include "engine/lang/any.h"
#include "engine/scene/scene_object.h"
#include "ui/common/dialogs.h"
#include "ui/common/toasts.h"

struct BattleChatSettingDialogData;
struct BattleShipInfoData;
struct BufferTipData;
struct InputDialogData;
struct InvationCostDialogData;
struct InviteData;
struct PartTipsData;
struct ShipUnitsAllPropParam;
struct SkillTipData;
namespace PROTO_INDIVIDUAL_RACE {
struct TSM_IR_FIGHT_INVITE;
}

// Dialogs, on top of the other screens
void ShowNavalPortDialog(Ref<DialogData> Data);
void ShowSLGMapDialog(Ref<DialogData> Data);
void ShowInvationCostDialog(Ref<InvationCostDialogData> Data);
void ShowBattleSettingDialog(Ref<BattleChatSettingDialogData> Data);
void ShowInputDialog(Ref<InputDialogData> Data);
void ShowInviteDialog(Ref<InviteData> Data);   // in the lobby only
void ShowBattlePeaksReadyDialog(Ref<PROTO_INDIVIDUAL_RACE::TSM_IR_FIGHT_INVITE> data);
void ShowBuildingTaskWindow();
void ShowShipUnitsAllProp(Ref<ShipUnitsAllPropParam> Param);

struct PetsGot {
  List<std::uint32_t> pets;
  List<ToastData> items;   // that came with them
};
void ShowPetGetUI(const PetsGot& got);
void ShowPetOpenDoorUI(const PetsGot& got);

// Beside what the player holds down or has touched
struct TipFor {
  Any data;
  Weak<SceneObject> owner;
};
void ShowBattleShipInfoTip(Ref<BattleShipInfoData> Data, Weak<SceneObject> Owner);
void HideBattleShipInfoTip();
void ShowNavalPortBufferTip(Ref<BufferTipData> Data, Weak<SceneObject> Owner);
void HideNavalPortBufferTip();
void ShowSixStarShipSkillTip(Ref<SkillTipData> data);
void HideSixStarShipSkillTip();
void ShowSixStarShipPartTip(Ref<PartTipsData> data);
void HideSixStarShipPartTip();

void ShowTeamInviteUI();   // in the lobby only
