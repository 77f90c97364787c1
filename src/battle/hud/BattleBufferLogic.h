// What works on the ship that the camera is about: icons of her buffs; and, at the side, who has just sunk whom, and
// other notices.
#pragma once
#include "battle/control/battle_events.h"
#include "battle/hud/Hears.h"
#include "ui/framework/screen.h"

struct BufferEffect;
struct StdBuffer;

// Several buffs of one kind that share an icon. The ship's own records stay as they are.
struct BuffView {
  const StdBuffer* row = nullptr;
  float seconds = 0;
  std::uint32_t layers = 0;
};
// hasPanel: modes with a panel of their own show even those once that stand alone elsewhere.
void Merge(List<BuffView>& list, const StdBuffer& row, float seconds, std::uint32_t layers, bool hasPanel = false);

class BattleBufferLogic : public Screen {
 public:
  void ReloadDatas() override { mUpdateTime = 0; }
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  void HideNoticeBuffer() { noticeBuffActive = false; }
  void StandBesidePanel() { mHasPanel = true; }   // of the mode

 private:
  struct Buff : GUIGridCell {
    void Init() override;
    void HearPress(SceneObject&, bool press);
    Child<Sprite> mFace{this, "Face"};
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mTime{this, "Time"}, mLayer{this, "Layer"};
    std::string desc;
    bool isBad = false;
    double mPressedAt = 0;
  };
  struct Kill : GUIGridCell {
    Child<Sprite> mFace{this, "Face"}, mBIcon{this, "BIcon"};
    Child<Texture> mAIcon{this, "AIcon"};   // of the effect that the winner wears
    Child<Label> mWinner{this, "Winner"}, mLoser{this, "Loser"};
    Child<Label> mText{this, "Text"};   // of a notice in place of names
  };
  struct KillNews {
    BattleKillShowNotice notice;
    std::string text, icon;     // instead of the names; without an icon that of notice.BulletType
    bool isEnemys = false;      // what the text tells of
    float age = 0, shown = 0;   // seconds
  };
  void OnKill(const Any& notice);
  void TakeNotices();
  void ShowBuffs();
  void ShowKills();
  static void ShowKill(Kill& row, const BattleKillShowNotice& notice);
  static void ShowBuff(Buff& cell, const BuffView& buff, bool isBad);

  GUIGrid<Buff> mGoodBuffers{this, "GoodBuffers", "GBF1"}, mBadBuffers{this, "BadBuffers", "BBF1"};
  Slot<Kill> mKills[3]{{this, "BufferItem0"}, {this, "BufferItem1"}, {this, "BufferItem2"}};
  Hears mKillNotices{this, MsgCmd_NoticePlayerDie, &BattleBufferLogic::OnKill};
  List<KillNews> mNews;   // the oldest first
  bool noticeBuffActive = true, mHasPanel = false;
  float mUpdateTime = 0;
};
