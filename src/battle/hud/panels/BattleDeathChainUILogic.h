// An enemy has chained the player's ship: a pointer swings over a half circle, and a touch while it stands on the mark
// opens a link. The server says which link comes next, and how it ended.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_DEATH_CHAIN;
}

class BattleDeathChainUILogic : public Screen {
 public:
  void LoadResource() override;
  void OnOpen(const Any& chain) override;   // each news of it begins anew
  void ReloadDatas() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  struct UlockItem : GUIGridCell {
    Child<Sprite> mState{this, "SprState"};
    Node mYellow{this, "Yellow"};   // it is the one to open now
  };
  float Pace() const;     // degrees a second
  float Window() const;   // degrees, round the mark
  float Passed() const;   // seconds since the news
  bool IsOver() const;
  bool IsRunning() const;
  void OnPress(SceneObject&, bool isDown);
  void OnFingers();   // one may come down beside all controls
  void Judge();
  void ShowLinks();
  void ShowEnd(bool isFree);
  void TeachOnce();

  GUIGrid<UlockItem> mLinks{this, "GridUlock", "Ulockitem"};
  Node mDial{this, "Dial"}, mPointer{this, "SprPointer"}, mEffects{this, "Effects"}, mTapHint{this, "TapHint"};
  Child<Sprite> mArc{this, "Arc"}, mAim{this, "SprAim"};
  Node mHit{this, "SprAimEffectBody"};
  Child<Label> mResult{this, "SprUlock"}, mTime{this, "LblTime"};
  Ref<PROTO_ARENA_SKILL::TSM_SKILL_DEATH_CHAIN> mChain;
  List<int> mFingers;   // that were down in the last frame
  double mSince = 0;
  float mAngle = 0, mWay = 1;   // degrees from upright, to port above 0
};
