// The battle's screen. It owns all panels, shows those that the mode asks for, and hears the keyboard. The player's
// ship opens it; it ends with the battle.
#pragma once
#include "battle/hud/BattleBufferLogic.h"
#include "battle/hud/BattleInfoLogic.h"
#include "battle/hud/BattleJoystickUILogic.h"
#include "battle/hud/DesktopControl.h"
#include "battle/hud/chart/BattleMapLogic.h"
#include "battle/hud/news/AttackHitResultInfo.h"
#include "battle/hud/news/BattleChatUILogic.h"
#include "battle/hud/news/BattleFinishShowLogic.h"
#include "battle/hud/news/BattleKillNoticeLogic.h"
#include "battle/hud/news/BattleKillShowUILogic.h"
#include "battle/hud/news/BattleNoticeLogic.h"
#include "battle/hud/sights/AircraftHud.h"
#include "battle/hud/sights/BattleEnemyDirController.h"
#include "battle/hud/sights/Collimation.h"
#include "battle/hud/sights/DamageTip.h"
#include "battle/hud/sights/FlagMarkers.h"
#include "battle/hud/sights/LocalHud.h"
#include "battle/hud/sights/ScreenEffect.h"
#include "battle/hud/sights/SteeredTorpedoHud.h"
#include "battle/hud/skills/BattleSkillLogic.h"
#include "core/device/game_quality.h"

// Declares the screen that holds the parts of the battle's interface as members and decides which
// of them are seen. Parts are bound to nodes of their own, while the pages of the modes share one
// node and are declared here by name only, so their headers are needed just where they are used.
// Clicks, messages and the keyboard all end in the private handlers, and the getters lend single
// parts to the rest of the battle.
class BattleBossPveInfoLogic;
class BattleCameraCntUILogic;
class BattleDeathChainUILogic;
class BattleDiamondInfoLogic;
class BattlePveInfoGuardLogic;
class BattlePveInfoLogic;
class BattlePvpInfoGuardLogic;
class BattlePveWatchLogic;
class BattleRandomTaskUILogic;
class DiamondBattleSkillLogic;

void OpenBattleScreen();                     // nothing while the scene has no interface
void ShowBattleFinish(const Any& victory);   // the server's TSM_SEND_VICTORY_CAMP
void ShowDeathChain(const Any& chain);       // TSM_SKILL_DEATH_CHAIN of the player's ship

class BattleUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  // Lets go of held controls first and then clears the flags that outlive the screen.
  void HideUI() override;
  void ReloadDatas() override;
  // Shows and hides parts before it reads the keys, so that keys meet the controls as they now
  // stand.
  void OnUpdate() override;
  void OnClose() override;   // the back key
  bool IsBaseUI() const override { return true; }
  bool IsMainUI() const override { return true; }
  // True from the middle of ShowUI, before the panels' first update, until the end of HideUI.
  bool IsInitFinish() const { return mbInitFinish; }
  void LayoutUI();              // puts the controls where the player wants them for such a ship
  void CheckBattleChatOpen();   // shows or hides it, as the settings say

  // Where skills and buffs may show effects; none: there is no such place.
  Weak<SceneObject> GetUIParticlesBindNode(const std::string& name) const;

  // These four lend references to members. They are valid as long as the screen is, so don't keep
  // them beyond the battle.
  BattleSkillLogic& GetBattleSkillLogic() const { return *mBattleSkillLogic; }
  BattleMapLogic& GetBattleMapLogic() const { return *mBattleMapLogic; }
  Collimation& GetCollimation() const { return *mCollimation; }
  BattleJoystickUILogic& GetBattleJoystick() const { return *mBattleJoystick; }
  // Leaves only the finish display; from then on OnUpdate returns at once.
  void ShowBattleFinish(const Any& victory);
  void TurnChat();
  // May be called at various moments: it does nothing while no info waits, the fight isn't ready
  // or the panel is already open.
  void ShowClimbingTowerUI();
  void ShowBattleDeathChainUI(const Any& chain);

 private:
  void ShowPanelOfMode();
  Weak<UIBase> PanelOfMode() const;   // none: the mode needs no other
  // Shows a hidden panel and gives it its places; a visible one only reloads.
  void ShowAdded(UIBase& panel);
  bool IsCovered() const;
  void KeepOnePage();
  void ShowTask();
  void ShowWatch();
  void ShowCameraPads(bool isFlown);
  void ShowWhatWaits();
  void OnGameBattleStart();
  void OnGameLoseFocus();
  void OnRandomTasks();
  void OnAmounts();
  void OnClickShowRank();
  void OnClickShowSetting();
  // The pointers lead to members of this screen and own nothing. Their order is that of showing,
  // updating and hiding.
  List<UIBase*> Panels() const;   // that every battle has

  Part<LocalHudManager> mLocalHuds{this, "LocalHUD"};   // these six in the order in which they find their places
  Part<FlagMarkers> mFlagMarkers{this, "FlagMarkers"};
  Part<AircraftHuds> mAircraftHuds{this, "AircraftHUD"};
  Part<ScreenEffect> mScreenEffect{this, "ScreenEffect"};
  Part<BattleEnemyDirController> mEnemyDirs{this, "EnemyDir"};
  Part<DamageTip> mDamageTip{this, "DamageTipUI"};
  // Not among Panels(): OnUpdate shows it while the camera follows a steered torpedo, and hides
  // the skill buttons for that time.
  Part<SteeredTorpedoHud> mSteeredTorpedo{this, "OpenSkyTorpedo"};
  Part<Collimation> mCollimation{this, "CollimationUI"};
  Part<BattleInfoLogic> mBattleInfoLogic{this, "PlayerShipHp"};
  Part<BattleBufferLogic> mBattleBufferLogic{this, "Buffers"};
  // These pages share "ModePanels", so turning off that node hides them together. A page may not
  // be made yet; ask IsMade before a call that is only meant to hide or query it.
  Page<BattlePveInfoLogic> mBattlePveInfoLogic{this, "ModePanels"};
  Page<BattleBossPveInfoLogic> mBattleBossPveInfoLogic{this, "ModePanels"};
  Page<BattlePvpInfoGuardLogic> mBattlePvpInfoGuardLogic{this, "ModePanels"};
  Page<BattlePveInfoGuardLogic> mBattlePveInfoGuardLogic{this, "ModePanels"};
  Page<BattleDiamondInfoLogic> mBattleDiamondInfoLogic{this, "ModePanels"};
  // The diamond battle shows this beside mBattleDiamondInfoLogic, so it isn't a choice of
  // PanelOfMode.
  Page<DiamondBattleSkillLogic> mDiamondBattleSkillLogic{this, "ModePanels"};
  Page<BattlePveWatchLogic> mBattlePveWatchLogic{this, "ModePanels"};
  Page<BattleRandomTaskUILogic> mBattleRandomTaskUILogic{this, "ModePanels"};
  Page<BattleCameraCntUILogic> mBattleCameraCnt{this, "ModePanels"};
  Page<BattleDeathChainUILogic> mBattleDeathChain{this, "ModePanels"};
  Part<BattleNoticeLogic> mBattleNoticeLogic{this, "WinDeathInfo"};
  Part<BattleKillNoticeLogic> mPvpKillNoticeLogic{this, "UIjisha"};
  Part<BattleKillShowUILogic> mBattleKillShowUILogic{this, "BattleKillShow"};
  Part<AttackHitResultInfo> mAttackHitResultInfo{this, "HitResults"};
  Part<BattleJoystickUILogic> mBattleJoystick{this, "JoyStick"};
  Part<BattleSkillLogic> mBattleSkillLogic{this, "ButtleButtons"};
  Part<BattleMapLogic> mBattleMapLogic{this, "SmallMap"};
  // Not among Panels(), because the settings may keep it hidden; ShowBattleFinish therefore hides
  // it by a call of its own.
  Part<BattleChatUILogic> mBattleChatUILogic{this, "BattleChat"};
  Part<BattleFinishShowLogic> mBattleFinishShowLogic{this, "BattleFinishShow"};
  WhileShown mAmounts{this, &BattleUILogic::OnAmounts, GameQuality::Amount::OnAmount};
  Click mRankButton{this, "RankButton", &BattleUILogic::OnClickShowRank};
  Click mSettingButton{this, "SettingButton", &BattleUILogic::OnClickShowSetting};
  Hears mFocus{this, MsgCmd_GameLoseFocus, &BattleUILogic::OnGameLoseFocus};
  Hears mStart{this, MsgCmd_GameBattleStart, &BattleUILogic::OnGameBattleStart};
  // The first message shows the task's panel and its card, the second the panel alone.
  Hears mTasks[2]{{this, MsgCmd_BattleRandomTaskInit, &BattleUILogic::OnRandomTasks},
                  {this, MsgCmd_BattleRandomTaskReLogin, &BattleUILogic::ShowTask}};   // he has read the card
  // Takes one of the names in the table of its body; others have no entry there.
  bool HasButtonOf(const std::string& window) const;
  void TurnWindow(const std::string& name);
  // The call comes from within mKeys.Update, so TurnWindow runs in the middle of OnUpdate. Holding
  // this is sound because the member ends with the screen.
  DesktopControl mKeys{[this](const std::string& name) { TurnWindow(name); }};
  bool mbInitFinish = false;
};
