// Somebody has seen or attacks the player; and what others call out to him.
#pragma once
#include "battle/hud/Hears.h"
#include "engine/widgets/controls.h"
#include "engine/world/audio_source.h"
#include "ui/framework/gui_grid.h"

class ShipController;
namespace PROTO_ARENA_LOGIC {
struct TSM_QUICK_VOICE;
struct TSM_VOICE;
}

class BattleWarnings : public GUIGridCell {
 public:
  void Update(ShipController& ship);   // every tenth of a second

 private:
  struct Warning : GUIGridCell {
    Child<Sprite> mIcon{this, "Icon"};
    Child<Label> mText{this, "Label"};
  };
  void OnHangMuBeAttack() { mCarrierTime = 2; }
  void OnQianTingBeAttack() { mSubmarineTime = 2; }
  void OnEnimyAirforceFound() { mAircraftTime = 1; }
  void OnAirforceAllDie() { mNoAircraftTime = 2; }
  void OnLockedByMissile(const Any& locked);
  void OnSkillRevieSelfInfo(const Any& milliseconds);
  void UpdateRevieSelfTime();

  GUIGrid<Warning> mGrid{this, "WarningGrid", "Warning"};
  Child<Label> mAirforceTip{this, "AirforceTips"}, mReviveTime{this, "SkillRevive/ReviveTime"};
  Node mSkillRevive{this, "SkillRevive"};
  Hears mEvents[6]{{this, MsgCmd_PlayerHangMuBeAttack, &BattleWarnings::OnHangMuBeAttack},
                   {this, MsgCmd_PlayerQiTingBeAttack, &BattleWarnings::OnQianTingBeAttack},
                   {this, MsgCmd_EnimyAirforceFound, &BattleWarnings::OnEnimyAirforceFound},
                   {this, MsgCmd_AllAirforceDie, &BattleWarnings::OnAirforceAllDie},
                   {this, MsgCmd_Player_LockedByMissile, &BattleWarnings::OnLockedByMissile},
                   {this, MsgCmd_SkillReviveSelfInfo, &BattleWarnings::OnSkillRevieSelfInfo}};
  float mCarrierTime = 0, mSubmarineTime = 0, mAircraftTime = 0, mNoAircraftTime = 0;   // seconds that they stay
  bool mIsLocked = false;
  std::uint32_t mShown = 0;    // a bit each
  double mRevieSelfEnd = -1;   // when a skill brings the player back
};

// One call after the other, with the name of who speaks.
class QuickVoices : public GUIGridCell {
 public:
  void Init() override;
  void Update();   // in each frame

 private:
  void PushPlayerQuickVoice(const Any& call);
  void PlayerRealVoice(const Any& speech);
  void ShowSpeaker(const std::string& name, bool isOfTeam, const std::string& said);
  struct Heard {   // one of the two
    Ref<PROTO_ARENA_LOGIC::TSM_QUICK_VOICE> call;
    Ref<PROTO_ARENA_LOGIC::TSM_VOICE> speech;
  };
  bool Play(const PROTO_ARENA_LOGIC::TSM_QUICK_VOICE& call);
  bool Play(const PROTO_ARENA_LOGIC::TSM_VOICE& speech);
  Node mQuickVoice{this, "QuickVoice"};
  Child<Label> mQuickVoiceName{this, "QuickVoiceName"};
  Hears mCalls{this, MsgCmd_PlayerQuickVoice, &QuickVoices::PushPlayerQuickVoice};
  Hears mSpeeches{this, MsgCmd_PlayerRealVoice, &QuickVoices::PlayerRealVoice};
  List<Heard> mQuickVoices;   // that wait
  Weak<AudioSource> mPlayedQuickVoice;
  float mLeastTime = 0;   // seconds that the name stays at least
};
