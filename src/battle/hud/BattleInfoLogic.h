// What the player must know at a glance: own ship, clock, score, flags, warnings, the way back after having been sunk.
// Each part binds its own nodes and hears its own events; the panel gives them their turn.
#pragma once
#include "battle/handlers/session.h"
#include "battle/hud/BattleClock.h"
#include "battle/hud/camp_scores.h"
#include "battle/hud/flag_bars.h"
#include "battle/hud/news/battle_warnings.h"
#include "battle/hud/news/mode_tips.h"
#include "battle/hud/news/salvo_tips.h"
#include "battle/hud/news/skill_news.h"
#include "battle/hud/own_ship_status.h"
#include "battle/hud/revive_box.h"
#include "battle/hud/watching/BattleWatchUILogic.h"
#include "ui/framework/screen.h"

class HudPlaces;

class BattleInfoLogic : public Screen {
 public:
  void Init(Weak<UIBase> owner, Weak<SceneObject> uIObj) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  void ShowOrHideBattleWatchUILogic(bool show);
  void SetPlayerKillerCount() { mKills.SetActive(false); }   // of no use in a first battle
  // There is no score
  void HideBattlePveSurplusUI() {
    mSides.SetActive(false);
    mClock->StandBesideFleet();
  }

 private:
  void OnReveiveBattleInfoArenaDataEnd();
  void OnClickQuiteWatchGame();
  void ShowRoom();
  void MakeRoomForFleets(bool areListed);
  void MakeRoomForSights();

  Slot<OwnShipStatus> mOwn{this, "."};
  Slot<DeviceStatus> mDevice{this, "."};
  Slot<BattleClock> mClock{this, "."};
  Slot<CampScores> mScores{this, "."};
  Slot<FlagBars> mFlags{this, "."};
  Slot<StageBar> mStages{this, "."};
  Slot<ModeTips> mTips{this, "."};
  Slot<SkillNews> mSkillNews{this, "."};
  SalvoTips mSalvoTips;
  Slot<ReviveBox> mRevive{this, "."};
  Slot<BattleWarnings> mWarnings{this, "."};
  Slot<QuickVoices> mVoices{this, "."};
  Part<BattleWatchUILogic> mBattleWatchUILogic{this, "Watch"};
  Child<Label> mBattleInfo{this, "BattleInfo"};
  Click mQuiteWatchGame{this, "QuiteWatchGame", &BattleInfoLogic::OnClickQuiteWatchGame,
                        "ID_BattleLeave"};   // of a test drive
  Node mSides{this, "Score/Sides"}, mToWin{this, "Score/ToWin"}, mKills{this, "Kills"};
  Node mModeName{this, "ModeName"}, mUnderClock[3]{{this, "TimerBG"}, {this, "DieFlagTimeGrid"}, {this, "FlagTime"}};
  Node mNews[3]{{this, "VictoryBG"}, {this, "PVPInfoGrid"}, {this, "GuideTaskGrid"}};
  bool mAreFleetsListed = false;
  float mUpdateTime = 0;   // until the next full step
};
