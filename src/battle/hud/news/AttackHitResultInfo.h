// What the player's weapons have just done stands at the side, below who sank whom: hits by weapon and shots that
// missed or bounced off, counted, then his deeds in words. What was done to his own ship stands over her, in red.
#pragma once
#include <span>

#include "battle/hud/Hears.h"
#include "engine/world/particle_effect.h"
#include "ui/framework/screen.h"

class AttackHitResultInfo : public Screen {
 public:
  void LoadResource() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  struct AttackHitInfo : GUIGridCell {
    void Init() override { mHome = mBG.Object().position.x; }
    void UpdateInfo();
    Child<Sprite> mBG{this, "Sprite"};
    Child<Label> mCount{this, "Label"};
    Child<ParticleEffect> mParticleNew{this, "Glow"};
    int mHitCount = 0;
    float mHome = 0;                     // of the picture
    float mShowInfoTime = 0, mAge = 0;   // seconds that it stays, and since the first result
  };
  struct Notice : GUIGridCell {
    Child<Label> mText{this, "."};
    float mShowInfoTime = 0;
  };
  struct Result {   // a value of the message, the place that shows it
    std::uint32_t kind;
    int slot;
    const char* icon;
    int sound;   // of effect_notices.h; 0: none
  };
  void OnHit(const Any& hit);
  void OnMiss(const Any& miss);
  void OnAircraftShotDown(const Any& kind);   // EAirforceType
  void OnBuff(const Any& buff);
  void OnNotice(const Any& notice);
  void NoteEnemy(const std::string& name) { mWoundedBy = name; }
  void Show(AttackHitInfo& info, const std::string& icon, int sound);
  void Show(Slot<AttackHitInfo>* slots, std::span<const Result> results, std::uint32_t kind);
  static void Show(std::span<Slot<Notice>> places, const std::string& text);
  Slot<AttackHitInfo> mHitInfos[4]{{this, "HitInfo0"}, {this, "HitInfo1"}, {this, "HitInfo2"}, {this, "HitInfo3"}};
  Slot<AttackHitInfo> mDisInfos[3]{{this, "DisInfo0"}, {this, "DisInfo1"}, {this, "DisInfo2"}};
  Slot<Notice> mNotices[4]{{this, "Notice0"}, {this, "Notice1"}, {this, "Notice2"}, {this, "Notice3"}};
  Slot<Notice> mWounds[2]{{this, "Wound0"}, {this, "Wound1"}};
  std::string mWoundedBy;   // who has hit his ship last
  Hears mEvents[5]{{this, MsgCmd_PlayerAttackHitInfo, &AttackHitResultInfo::OnHit},
                   {this, MsgCmd_PlayerDisAttackHitInfo, &AttackHitResultInfo::OnMiss},
                   {this, MsgCmd_PlayerAttackBreakAirforce, &AttackHitResultInfo::OnAircraftShotDown},
                   {this, MsgCmd_PlayerAttackHitNoticeInfo, &AttackHitResultInfo::OnNotice},
                   {this, MsgCmd_PlayerAttackHitBufferInfo, &AttackHitResultInfo::OnBuff}};
};
