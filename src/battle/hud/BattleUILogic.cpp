// Shows and hides the panels by the battle's mode.
#include "battle/hud/BattleUILogic.h"

#include "battle/handlers/session.h"
#include "battle/hud/BattleRankListLogic.h"
#include "battle/hud/BattleSettingUILogic.h"
#include "battle/hud/layout/stored_layouts.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/doors/dialogs.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "data/global/battle/battle_chat.h"
#include "data/global/battle/battle_state.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdMapGuide.h"
#include "tables/StdWarship.h"
#include "ui/framework/ui_manager.h"
using namespace WARSHIP;

const TemplateOf<BattleUILogic> kTemplate{"BattleHud"};

void OpenBattleScreen() {
  if (GetUICameraByLayer(LAYER_UI)) Open<BattleUILogic>();
}

Weak<SceneObject> BattleUILogic::GetUIParticlesBindNode(const std::string& name) const {
  return GameUtil::FindSubGameObject(GetGameObject(), name.empty() ? "UIParticlesBindNode" : name);
}

// What the server has asked before the screen was there.
void BattleUILogic::ShowWhatWaits() {
  BattleState& state = Datas<BattleState>();
  if (const auto request = std::exchange(state.SkillRandRequestInfo, nullptr))
    OpenByName("BattleSkillSelectUILogic", request);
  ShowClimbingTowerUI();
}
void BattleUILogic::ShowClimbingTowerUI() {   // between two storeys; the first one begins with it
  constexpr const char* kPanel = "BattleClimbingTowerUILogic";
  constexpr float kLaterStoreys = 3;   // seconds that the end of the last fight is still seen
  const auto show = [this] {
    const auto tower = std::exchange(Datas<BattleState>().BattleClimbingTowerInfo, nullptr);
    if (tower && OpenByName(kPanel, tower)) mBattleJoystick->ShowOrHide(false);
  };
  const BattleState& state = Datas<BattleState>();
  const auto tower = state.BattleClimbingTowerInfo;
  if (!tower || state.BattleSceneStatus != BattleSceneStatus_FightReady || IsOpenByName(kPanel)) return;
  tower->Stage == 1 ? show() : void(RegisteAndStartTimer(kLaterStoreys, {this, show}));
}

// The first times on a map: what is special there.
void BattleUILogic::OnGameBattleStart() {
  constexpr std::uint32_t kAthletics = 2;   // map_mode
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (!battle || battle->map_mode != kAthletics || Datas<Arena>().GameWatch) return;
  const bool hasGuide = bool(GetMetaData<StdMapGuide>(int(battle->map_id), false));
  if (hasGuide && !GamePrefs::GetInt(Format("MapGuide_{0}", battle->map_id))) OpenByName("BattleMapTipUILogic");
}

void ShowBattleFinish(const Any& victory) {
  const auto screen = GameManager::UIManager().GetStackUI<BattleUILogic>();
  if (screen) screen->ShowBattleFinish(victory);
}

namespace {
// The panel that a mode has besides those of every battle. It takes the place of buffs and scores of battles between
// players.
struct ModePanel {
  int mode;
  const char* panel;
};
}   // namespace
constexpr ModePanel kModePanels[] = {{emBattleType_PVE, "BattlePveInfoLogic"},
                                     {emBattleType_MyCareer, "BattlePveInfoLogic"},
                                     {emBattleType_ClimbingTower, "BattlePveInfoLogic"},
                                     {emBattleType_Moba, "BattlePvpInfoGuardLogic"},
                                     {emBattleType_MobaPVE, "BattlePveInfoGuardLogic"},
                                     {emBattleType_FleetBoss, "BattleBossPveInfoLogic"},
                                     {emBattleType_WorldBoss, "BattleBossPveInfoLogic"},
                                     {emBattleType_TeamSurvival, "BattleBossPveInfoLogic"},
                                     {emBattleType_ClimbingTowerSingle, "BattleBossPveInfoLogic"},
                                     {emBattleType_MonsterNian, "BattleBossPveInfoLogic"},
                                     {emBattleType_DiamondBattle, "BattleDiamondInfoLogic"}};

static bool ShowPanel(const char* panel) {
  return IsOpenByName(panel) || (IsBuilt(panel) && OpenByName(panel));   // asked again and again
}

void BattleUILogic::ShowPanelOfMode() {
  if (BattleMode() == emBattleType_DiamondBattle) mBattleBufferLogic->HideNoticeBuffer();   // nobody knows the others
  const auto row = std::find_if(std::begin(kModePanels), std::end(kModePanels),
                                [](const ModePanel& panel) { return panel.mode == BattleMode(); });
  if (row == std::end(kModePanels)) return;
  const bool isAgainstComputer =
      !IsOneOf(BattleMode(), {emBattleType_Moba, emBattleType_MobaPVE, emBattleType_DiamondBattle});
  if (Datas<Arena>().GameWatch && isAgainstComputer) ShowPanel("BattlePveWatchLogic");
  if (!ShowPanel(row->panel)) return;
  mBattleBufferLogic->HideBattlePveSurplusUI(), mBattleInfoLogic->HideBattlePveSurplusUI();
}

void BattleUILogic::OnRandomTasks(const Any& tasks) {
  if (!IsOpenByName("BattleRandomTaskUILogic")) OpenByName("BattleRandomTaskUILogic", tasks);
}

void BattleUILogic::CheckBattleChatOpen() {   // some don't want to read it
  const bool isWanted = IsBattleChatFunctionOpen() && BattleChatIsOpen() && !Datas<Arena>().GameWatch &&
                        BattleMode() != emBattleType_MyCareer;
  isWanted ? mBattleChatUILogic->ShowUI(nullptr) : mBattleChatUILogic->HideUI();
}

List<UIBase*> BattleUILogic::Panels() const {
  return {&*mScreenEffect,        &*mFlagMarkers,       &*mLocalHuds,          &*mAircraftHuds,
          &*mDamageTip,           &*mCollimation,       &*mEnemyDirs,          &*mBattleInfoLogic,
          &*mBattleBufferLogic,   &*mBattleNoticeLogic, &*mPvpKillNoticeLogic, &*mBattleKillShowUILogic,
          &*mAttackHitResultInfo, &*mBattleJoystick,    &*mBattleSkillLogic,   &*mBattleMapLogic};
}

void BattleUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mbInitFinish = true;
  for (UIBase* panel : Panels())   // the first picture has everything already
    Guard("a panel of the battle", [&] { panel->OnUpdate(); });
  ShowWhatWaits();
}
void BattleUILogic::HideUI() {
  mKeys.Release(*GetGameObject());
  Screen::HideUI();
  mbInitFinish = false;
}

void BattleUILogic::ReloadDatas() {
  for (UIBase* panel : Panels()) Guard("a panel of the battle", [&] { panel->ShowUI(nullptr); });
  ShowPanelOfMode();
  CheckBattleChatOpen();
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
  mBattleChatUILogic->HideUI();
  mBattleFinishShowLogic->ShowUI(victory);
}

void BattleUILogic::OnUpdate() {
  if (mBattleFinishShowLogic->IsVisible()) return;
  const auto own = PlayerShipController::GetMainPlayerController();
  mBattleJoystick->SetRootActive(own && !own->IsDie());
  if (const bool isAway = own && own->IsCameraOpenSkyTorpedoView(); isAway != mSteeredTorpedo->IsVisible()) {
    isAway ? mSteeredTorpedo->ShowUI(nullptr) : mSteeredTorpedo->HideUI();
    mBattleSkillLogic->ShowOrHide(!isAway);   // her weapons wait; the rudder steers the torpedo
  }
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
