// Shows and hides the panels by the battle's mode.
#include "battle/hud/BattleUILogic.h"

#include "battle/hud/BattleRankListLogic.h"
#include "battle/hud/BattleSettingUILogic.h"
#include "battle/hud/layout/stored_layouts.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "handlers/arena/session.h"
#include "tables/StdWarship.h"
#include "ui/common/dialogs.h"
#include "ui/framework/ui_manager.h"
using namespace WARSHIP;

const TemplateOf<BattleUILogic> kTemplate{"BattleHud"};

void OpenBattleScreen() {
  if (GetUICameraByLayer(LAYER_UI)) Open<BattleUILogic>();
}

Weak<SceneObject> BattleUILogic::GetUIParticlesBindNode(const std::string& name) const {
  return GameUtil::FindSubGameObject(GetGameObject(), name);
}

void ShowBattleFinish(const Any& victory) {
  const auto screen = GameManager::UIManager().GetStackUI<BattleUILogic>();
  if (screen) screen->ShowBattleFinish(victory);
}

// Which panels a mode has besides those of every battle. Those that aren't written yet are left out.
namespace {
enum Extra { Pve = 1, BossPve = 2, PvpGuard = 4, PveGuard = 8, Royale = 16, Watch = 32 };
struct ModePanels {
  int mode;
  int extras;
  bool hidesSurplus;   // buffs and scores of battles between players
};
}
constexpr ModePanels kModes[] = {{emBattleType_PVE, Pve | Watch, true},
                                 {emBattleType_MyCareer, Pve | Watch, true},
                                 {emBattleType_ClimbingTower, Pve | Watch, true},
                                 {emBattleType_Moba, PvpGuard, true},
                                 {emBattleType_MobaPVE, PveGuard, true},
                                 {emBattleType_FleetBoss, BossPve | Watch, true},
                                 {emBattleType_WorldBoss, BossPve | Watch, true},
                                 {emBattleType_TeamSurvival, BossPve | Watch, true},
                                 {emBattleType_ClimbingTowerSingle, BossPve | Watch, true},
                                 {emBattleType_MonsterNian, BossPve | Watch, true},
                                 {emBattleType_DiamondBattle, Royale, true}};

List<UIBase*> BattleUILogic::Panels() const {
  return {&*mScreenEffect,       &*mFlagMarkers,           &*mLocalHuds,
          &*mDamageTip,          &*mCollimation,           &*mEnemyDirs,
          &*mBattleInfoLogic,    &*mBattleBufferLogic,     &*mBattleNoticeLogic,
          &*mPvpKillNoticeLogic, &*mBattleKillShowUILogic, &*mAttackHitResultInfo,
          &*mBattleJoystick,     &*mBattleSkillLogic,      &*mBattleMapLogic};
}

void BattleUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mbInitFinish = true;
}
void BattleUILogic::HideUI() {
  mKeys.Release(*GetGameObject());
  Screen::HideUI();
  mbInitFinish = false;
}

void BattleUILogic::ReloadDatas() {
  for (UIBase* panel : Panels()) Guard("a panel of the battle", [&] { panel->ShowUI(nullptr); });
  for (const ModePanels& mode : kModes)
    if (mode.mode == BattleMode() && mode.hidesSurplus) mBattleBufferLogic->HideBattlePveSurplusUI();
  if (BattleMode() == emBattleType_DiamondBattle) mBattleBufferLogic->HideNoticeBuffer();
  OnAmounts();
  LayoutUI();
}

void BattleUILogic::LayoutUI() {
  const auto own = PlayerShipController::GetMainPlayerController();
  const auto chosen = GetMetaData<StdWarship>(Datas<Warships>().SelectPlayerShipID(), false);
  const int type = own ? own->GetShipType() : chosen ? chosen->type : Ship_Type_XunYangJian;
  LoadLayout(*GetGameObject(), type, BattleMode() == emBattleType_DiamondBattle);
}

void BattleUILogic::ShowBattleFinish(const Any& victory) {   // alone
  for (UIBase* panel : Panels()) panel->HideUI();
  mBattleFinishShowLogic->ShowUI(victory);
}

void BattleUILogic::OnUpdate() {
  if (mBattleFinishShowLogic->IsVisible()) return;
  const auto own = PlayerShipController::GetMainPlayerController();
  mBattleJoystick->SetRootActive(own && !own->IsDie());
  mKeys.Update(*GetGameObject());
}
void BattleUILogic::OnGameLoseFocus() {
  if (!bInitUI) return;
  mKeys.Release(*GetGameObject());
  mBattleSkillLogic->GameLoseFocus();
}

void BattleUILogic::OnClose() {
  if (mBattleMapLogic->IsMapZoomed()) return mBattleMapLogic->OnClickCloseMap();
  ShowDialog(New<DialogData>(Localise("ID_GlobalPveBattleExitQuitTips"), Localise("ID_OK"),
                             Callback([] { SendToServerQuiteArena(); }), Localise("ID_Cancel")));
}
void BattleUILogic::OnAmounts() { SetAlphaOf(*mBattleSkillLogic->GetGameObject(), GameQuality::BattleButtonAlpha()); }
void BattleUILogic::OnClickShowRank() { Open<BattleRankListLogic>(); }
void BattleUILogic::OnClickShowSetting() { Open<BattleSettingUILogic>(); }
