// Who has done what in this battle: both sides beside each other, the best first.
#pragma once
#include "battle/hud/panels/Towers.h"
#include "teams/voice_marks.h"
#include "ui/framework/screen.h"

class NetPlayerInfo;

class BattleRankListLogic : public Screen {
 public:
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnDestory() override;
  bool IsHidePreUI() const override { return false; }

 private:
  struct BattleRankPlayerItem : GUIGridCell {
    void Init() override { mBesideFleet = mName.Object().position.y; }
    void UpdateInfos(const NetPlayerInfo& player, bool isOfTeam, int place);
    void OnClickShield();   // the player reads no more of him, or again
    void OnClickVoice() { SilenceOrHear(role, name); }
    Child<Sprite> mBG{this, "BG"}, mShip{this, "ShipMark"}, mElite{this, "ShipElite"};
    Child<Label> mName{this, "Name"}, mTeamName{this, "TeamName"}, mShipName{this, "ShipName"};
    Child<Label> mKillCounter{this, "KillCounter"}, mHelpCounter{this, "HelpCounter"}, mDamageNumber{this, "Damage"};
    Click mShield{this, "Shield", &BattleRankPlayerItem::OnClickShield};
    Node mShielded{this, "Shielded"};
    Click mTalk{this, "Voice", &BattleRankPlayerItem::OnClickVoice};
    Child<VoicePlayerVolume> mVoice{this, "PlayerVoice"};
    std::string name, role;
    float mBesideFleet = 0;   // where the name stands over that of a fleet
  };
  void ShowSide(GUIGrid<BattleRankPlayerItem>& rows, bool isOfTeam);
  GUIGrid<BattleRankPlayerItem> mTeam{this, "TeamGrid", "Row"}, mEnemies{this, "EnemyGrid", "Row"};
  Slot<Towers> mTeamTower{this, "TeamTower"}, mEnemyTower{this, "EnemyTower"};
  Click mClose{this, "CloseButton", &BattleRankListLogic::Close};
  void OnVolumes();
  WhileShown mVolumes{this, &BattleRankListLogic::OnVolumes, LiveVoice::OnActVolumeIndicationCallback};
  void OnClickShieldA();   // the player hears nobody, or everybody again
  Click mShieldA{this, "ShieldA", &BattleRankListLogic::OnClickShieldA};
  Node mCloseLine{this, "CloseLine"};
  float mUpdateTime = 0;   // until the next refresh
};
