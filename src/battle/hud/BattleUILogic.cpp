// Shows and hides the panels by the battle's mode.
#include "battle/hud/BattleUILogic.h"

#include "battle/handlers/session.h"
#include "battle/hud/BattleRankListLogic.h"
#include "battle/hud/BattleSettingUILogic.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/layout/stored_layouts.h"
#include "battle/hud/modes.h"
#include "battle/hud/panels/BattleBossRankLogic.h"
#include "battle/hud/panels/BattleCameraCntUILogic.h"
#include "battle/hud/panels/BattleDeathChainUILogic.h"
#include "battle/hud/panels/BattlePveInfoLogic.h"
#include "battle/hud/panels/BattleRandomTaskUILogic.h"
#include "battle/hud/panels/guard_panels.h"
#include "battle/hud/panels/royale_panels.h"
#include "battle/hud/skills/BattleSkillSelectUILogic.h"
#include "battle/hud/watching/BattlePveWatchLogic.h"
#include "battle/hud/watching/GameWatchPower.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/doors/account.h"
#include "core/doors/battle.h"
#include "core/lookups/match_modes.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "core/stages/where.h"
#include "data/global/battle/battle_chat.h"
#include "data/global/battle/battle_state.h"
#include "data/global/ships/warships.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdMapGuide.h"
#include "tables/StdWarship.h"
#include "ui/framework/ui_manager.h"
#include "ui/gamepad/menu_keys.h"
#include "ui/gamepad/question.h"
using namespace WARSHIP;

// Runs the top screen of a battle. ReloadDatas shows the common panels, then the page of the mode,
// the chat and the player's layout; ShowUI updates the panels once and opens what was waiting.
// From then on OnUpdate shows or hides parts by the state of the player's ship and hands the keys
// to DesktopControl, which calls back into TurnWindow. gHasPage and gHasChart carry over from
// frame to frame and are also reset in HideUI. Once the finish display is visible, OnUpdate does
// nothing more.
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
  // The exchange empties the stored request before the window opens, so a second ShowUI doesn't
  // ask the same question again.
  if (const auto request = std::exchange(state.SkillRandRequestInfo, nullptr)) Open<BattleSkillSelectUILogic>(request);
  ShowClimbingTowerUI();
}
void BattleUILogic::ShowClimbingTowerUI() {   // between two storeys; the first one begins with it
  constexpr const char* kPanel = "BattleClimbingTowerUILogic";
  constexpr float kLaterStoreys = 3;   // seconds that the end of the last fight is still seen
  // This may run seconds later from the timer, so it takes the info anew instead of trusting the
  // copy below. If another call has used it up meanwhile, the exchange gives null and nothing
  // opens. The joystick is hidden only when the panel did open.
  const auto show = [this] {
    const auto tower = std::exchange(Datas<BattleState>().BattleClimbingTowerInfo, nullptr);
    if (tower && OpenByName(kPanel, tower)) mBattleJoystick->ShowOrHide(false);
  };
  const BattleState& state = Datas<BattleState>();
  const auto tower = state.BattleClimbingTowerInfo;
  // Returning here leaves the info stored, so a later call can still show it once the fight is
  // ready.
  if (!tower || state.BattleSceneStatus != BattleSceneStatus_FightReady || IsOpenByName(kPanel)) return;
  if (tower->Stage == 1)
    show();
  else
    RegisteAndStartTimer(kLaterStoreys, {this, show});
}

// The first times on a map: what is special there.
void BattleUILogic::OnGameBattleStart() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  if (!battle || battle->map_mode != emMatchMode_Athletics || Datas<Arena>().GameWatch) return;
  const bool hasGuide = bool(FindMetaData<StdMapGuide>(int(battle->map_id)));
  // The mark is kept for each map: map 7 reads "MapGuide_7", and a value other than 0 keeps the
  // tip closed. It is only read here.
  if (hasGuide && !GamePrefs::GetInt(Format("MapGuide_{0}", battle->map_id))) OpenByName("BattleMapTipUILogic");
}

// For callers that don't hold the screen. If it isn't on the stack, the news is dropped and not
// kept for later.
void ShowBattleFinish(const Any& victory) {
  const auto screen = GameManager::UIManager().GetStackUI<BattleUILogic>();
  if (screen) screen->ShowBattleFinish(victory);
}

void ShowDeathChain(const Any& chain) {
  const auto screen = GameManager::UIManager().GetStackUI<BattleUILogic>();
  if (screen) screen->ShowBattleDeathChainUI(chain);
}
void BattleUILogic::ShowBattleDeathChainUI(const Any& chain) { mBattleDeathChain->ShowUI(chain); }

// What a kind of battle has besides
Weak<UIBase> BattleUILogic::PanelOfMode() const {
  switch (BattleMode()) {
    case emBattleType_PVE:
    case emBattleType_MyCareer:
    case emBattleType_ClimbingTower: return &*mBattlePveInfoLogic;
    case emBattleType_FleetBoss:
    case emBattleType_WorldBoss:
    case emBattleType_TeamSurvival:
    case emBattleType_ClimbingTowerSingle:
    case emBattleType_MonsterNian: return &*mBattleBossPveInfoLogic;
    case emBattleType_Moba: return &*mBattlePvpInfoGuardLogic;
    case emBattleType_MobaPVE: return &*mBattlePveInfoGuardLogic;
    case emBattleType_DiamondBattle: return &*mBattleDiamondInfoLogic;
    default: return nullptr;
  }
}

// May be called again and again: a visible panel just reloads its data, and only one that was
// hidden is shown and has its places added. ShowWatch relies on this, as it comes here in each
// frame while its page is wanted.
void BattleUILogic::ShowAdded(UIBase& panel) {
  if (panel.IsVisible()) return panel.ReloadDatas();
  panel.ShowUI();
  GetGameObject()->GetOrAdd<HudPlaces>().AddPanels(*panel.GetGameObject());
}

void BattleUILogic::ShowPanelOfMode() {
  if (BattleMode() == emBattleType_DiamondBattle) mBattleBufferLogic->HideNoticeBuffer();   // nobody knows the others
  if (const auto panel = PanelOfMode()) {
    ShowAdded(*panel);
    mBattleBufferLogic->StandBesidePanel();
    if (BattleMode() != emBattleType_Moba) mBattleInfoLogic->HideBattlePveSurplusUI();
  }
  // This mode has two pages: the info page came from PanelOfMode, and the skills are added here.
  if (BattleMode() == emBattleType_DiamondBattle) ShowAdded(*mDiamondBattleSkillLogic);
  ShowTask();
}

// Once there is no ship of his own to steer, against the computer
void BattleUILogic::ShowWatch() {
  static constexpr auto modes = {emBattleType_PVE,          emBattleType_MyCareer,    emBattleType_ClimbingTower,
                                 emBattleType_TeamSurvival, emBattleType_MonsterNian, emBattleType_ClimbingTowerSingle};
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool isBoss = IsOneOf(BattleMode(), {emBattleType_FleetBoss, emBattleType_WorldBoss});
  // Three cases in order. Whoever sees the fleets gets no page. A watcher gets it in the listed
  // modes and against a boss. A player gets it in the listed modes once his own ship is dead, so
  // in emBattleType_FleetBoss a dead player has no page but a watcher has one.
  const bool isShown = SeesFleets()               ? false   // which lists them, and shows what they can do
                       : Datas<Arena>().GameWatch ? isBoss || std::ranges::count(modes, BattleMode())
                                                  : own && own->IsDie() && std::ranges::count(modes, BattleMode());
  if (isShown)
    ShowAdded(*mBattlePveWatchLogic);
  else if (mBattlePveWatchLogic.IsMade() && mBattlePveWatchLogic->IsVisible())
    mBattlePveWatchLogic->HideUI();
}

void BattleUILogic::ShowCameraPads(bool isFlown) {
  // Compares what is wanted with what is seen, so ShowUI and HideUI run on a change and not in
  // each frame. A page not yet made counts as hidden.
  if (isFlown != (mBattleCameraCnt.IsMade() && mBattleCameraCnt->IsVisible()))
    isFlown ? mBattleCameraCnt->ShowUI(nullptr) : mBattleCameraCnt->HideUI();
}

void BattleUILogic::ShowTask() {
  if (Datas<RandomTask>().BattleRandomTaskId) ShowAdded(*mBattleRandomTaskUILogic);
}
void BattleUILogic::OnRandomTasks() {
  ShowTask();
  mBattleRandomTaskUILogic->ShowRandomTaskDialog();
}

void BattleUILogic::CheckBattleChatOpen() {
  BattleChatUILogic::IsWanted() ? mBattleChatUILogic->ShowUI(nullptr) : mBattleChatUILogic->HideUI();
}

// A panel listed here is shown by ReloadDatas, updated once by ShowUI and hidden by
// ShowBattleFinish, in this order. The chat, the steered torpedo, the finish display and the pages
// of the modes stay out, because each has its own condition for being seen.
List<UIBase*> BattleUILogic::Panels() const {
  return {&*mLocalHuds,           &*mFlagMarkers,       &*mAircraftHuds,       &*mScreenEffect,
          &*mEnemyDirs,           &*mDamageTip,         &*mCollimation,        &*mBattleInfoLogic,
          &*mBattleBufferLogic,   &*mBattleNoticeLogic, &*mPvpKillNoticeLogic, &*mBattleKillShowUILogic,
          &*mAttackHitResultInfo, &*mBattleJoystick,    &*mBattleSkillLogic,   &*mBattleMapLogic};
}

void BattleUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Set before the loop, so whoever asks IsInitFinish during this first update already hears true.
  mbInitFinish = true;
  for (UIBase* panel : Panels())   // the first picture has everything already
    Guard("a panel of the battle", [&] { panel->OnUpdate(); });
  ShowWhatWaits();
}
void BattleUILogic::HideUI() {
  // The keys go first, while the controls are still shown, so that a button held down hears its
  // release. The two flags outlive this screen; left set, they would make the next battle begin as
  // if a page were open.
  mKeys.Release();
  gHasPage = gHasChart = false;
  Screen::HideUI();
  mbInitFinish = false;
}

void BattleUILogic::ReloadDatas() {
  for (UIBase* panel : Panels()) Guard("a panel of the battle", [&] { panel->ShowUI(nullptr); });
  // GetOrAdd keeps a repeated reload from adding a second one.
  mBattleJoystick->GetGameObject()->GetOrAdd<HearsAtOnce>();
  mBattleSkillLogic->GetGameObject()->GetOrAdd<HearsAtOnce>();
  ShowPanelOfMode();
  CheckBattleChatOpen();
  OnAmounts();
  // Last, when the common panels and those of the mode have been shown.
  LayoutUI();
}

void BattleUILogic::LayoutUI() {
  const auto own = PlayerShipController::GetMainPlayerController();
  const auto chosen = FindMetaData<StdWarship>(Datas<Warships>().SelectPlayerShipID());
  // The ship in battle decides the layout. While there is none, the ship chosen in the port does,
  // and without a table row for that one, Ship_Type_XunYangJian.
  const int type = own ? own->GetShipType() : chosen ? chosen->type : Ship_Type_XunYangJian;
  LoadLayout(*GetGameObject(), type, BattleMode() == emBattleType_DiamondBattle);
}

void BattleUILogic::ShowBattleFinish(const Any& victory) {   // alone
  for (UIBase* panel : Panels()) panel->HideUI();
  mBattleChatUILogic->HideUI();
  // One switch for the pages of all modes, which share this node. Nothing brings the panels back
  // through OnUpdate, since that returns at once while the finish display is visible.
  GameUtil::FindSubGameObject(GetGameObject(), "ModePanels")->SetActive(false);
  mBattleFinishShowLogic->ShowUI(victory);
}

bool BattleUILogic::IsCovered() const {   // by a window; small cards and the lesson's words leave the rest free
  const bool isLesson = IsInLesson();
  if (!isLesson && gQuestions) return true;
  // A count below 2 means that no other screen lies over this one. In a lesson nothing counts as
  // covering.
  if (isLesson || GameManager::UIManager().GetCurrentUICount() < 2) return false;
  const Weak<UIBase> top = GameManager::UIManager().GetTopUI();
  if (top && top->GetUIID() == "BattleSettingUILogic") return true;   // the button's edge looks out beside it
  // The setting button serves as a probe: if a click at its place still reaches it, the window
  // above is small and the battle stays playable. The settings window had to be named apart,
  // because the probe would find the button's edge free.
  return !ClickPoint(mSettingButton.Object());
}

void BattleUILogic::KeepOnePage() {   // the chart and the chat would lie over each other
  // gHasChart still holds the last frame's state and so tells which page is newer. If the chart
  // was already open, the chat has just come and the chart closes; if not, the chart is the new
  // one and the chat closes.
  if (mBattleMapLogic->IsMapZoomed() && mBattleChatUILogic->IsShow())
    gHasChart ? mBattleMapLogic->OnClickCloseMap() : mBattleChatUILogic->OpenOrClose();
  gHasChart = mBattleMapLogic->IsMapZoomed();
}

void BattleUILogic::OnUpdate() {
  if (mBattleFinishShowLogic->IsVisible()) return;
  const auto own = PlayerShipController::GetMainPlayerController();
  mBattleJoystick->SetRootActive(own && !own->IsDie());
  // Acts only when the view and the panel disagree, that is once on entering the torpedo's view
  // and once on leaving it.
  if (const bool isAway = own && own->IsCameraOpenSkyTorpedoView(); isAway != mSteeredTorpedo->IsVisible()) {
    isAway ? mSteeredTorpedo->ShowUI(nullptr) : mSteeredTorpedo->HideUI();
    mBattleSkillLogic->ShowOrHide(!isAway);   // her weapons wait; the rudder steers the torpedo
  }
  ShowWatch();
  ShowCameraPads(own && own->FliesCamera());
  // Must come before the next line, which reads the gHasChart that it brings up to date.
  KeepOnePage();
  const bool isCovered = IsCovered(), hasPage = isCovered || gHasChart || mBattleChatUILogic->IsShow();
  // The exchange yields the old value, so the pad is released only in the frame in which a page
  // appears. Controls held by a key go on.
  if (!std::exchange(gHasPage, hasPage) && hasPage) mKeys.ReleasePad();
  mKeys.Update(*GetGameObject(), isCovered);
  // After Update, so that a gear asked for in this frame is shifted in this frame.
  if (const int gears = mKeys.TakeGears()) mBattleJoystick->Shift(gears);
}
void BattleUILogic::OnGameLoseFocus() {
  // Until the interface is built there are no parts to release.
  if (!bInitUI) return;
  mKeys.Release();
  mBattleSkillLogic->GameLoseFocus();
}

// One press undoes one thing: first the open task card, then the zoomed chart, and only with
// neither does it come to quitting.
void BattleUILogic::OnClose() {
  const bool hasCard = mBattleRandomTaskUILogic.IsMade() && mBattleRandomTaskUILogic->RandomTaskDialogIsShow();
  if (hasCard) return mBattleRandomTaskUILogic->OnClose();
  if (mBattleMapLogic->IsMapZoomed()) return mBattleMapLogic->OnClickCloseMap();
  SDKConnectorManager::Quit();
}
void BattleUILogic::OnAmounts() { SetAlphaOf(*mBattleSkillLogic->GetGameObject(), GameQuality::BattleButtonAlpha()); }
// The click opens and the key closes through this one choice, so both mean the same list.
static Screen& RanksOfMode() {
  switch (BattleMode()) {
    case emBattleType_FleetBoss:
    case emBattleType_WorldBoss: return GetUI<BattleBossRankLogic>();
    case emBattleType_MobaPVE: return GetUI<BattlePveRankUILogic>();   // with the towers that are guarded
    default: return GetUI<BattleRankListLogic>();
  }
}
void BattleUILogic::OnClickShowRank() { PushUI(RanksOfMode(), nullptr); }

bool BattleUILogic::HasButtonOf(const std::string& name) const {
  const bool isLesson = IsInLesson();
  if (isLesson && (name == "Chat" || name == "Ranks")) return false;   // there is nobody else
  static const Dict<std::string, const char*> buttons{{"Map", "MapBG"},
                                                      {"Ranks", "RankButton"},
                                                      {"Chat", "ChatButton"},
                                                      {"Flak", "OpenAntiAircraftGun"},
                                                      {"Setting", "SettingButton"}};
  // The name must be one of the five above, since the result of the lookup is used without a test.
  const auto button = GetUIGameObject(*GetGameObject(), *buttons.TryGet(name));
  // A key can do no more than a finger could: a button that is hidden or can't be touched counts
  // as absent.
  return button && button->IsActiveInHierarchy() && CanBeTouched(*button);
}
void BattleUILogic::TurnWindow(const std::string& name) {
  // Closing comes before IsCovered, because these windows may themselves cover the battle and
  // their own key could then no longer close them.
  if (name == "Ranks" && RanksOfMode().IsVisible()) return RanksOfMode().Close();
  if (auto& settings = GetUI<BattleSettingUILogic>(); name == "Setting" && settings.IsVisible())
    return settings.Close();
  if (IsCovered()) return;
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool isManningFlak = own && own->IsCameraAntiAircraftGun();
  // Ahead of HasButtonOf, which for "Flak" looks for the button that opens the gun, not for the
  // one that leaves it.
  if (name == "Flak" && isManningFlak) return mBattleSkillLogic->OnClickCloseAircraftGun();
  if (!HasButtonOf(name)) return;
  if (name == "Map") return mBattleMapLogic->TurnMap();
  if (name == "Ranks") return OnClickShowRank();
  if (name == "Setting") return OnClickShowSetting();
  // Only "Chat" and "Flak" are left here. The chat's key begins a line, while TurnChat opens or
  // closes the chat.
  name == "Chat" ? mBattleChatUILogic->BeginLine() : mBattleSkillLogic->OnClickOpenAircraftGun();
}
void BattleUILogic::TurnChat() {
  if (HasButtonOf("Chat")) mBattleChatUILogic->OpenOrClose();
}
void TurnBattleChat() {
  if (const auto screen = GameManager::UIManager().GetStackUI<BattleUILogic>()) screen->TurnChat();
}
void BattleUILogic::OnClickShowSetting() { OpenBattleSettings(); }
void OpenBattleSettings() { Open<BattleSettingUILogic>(); }
