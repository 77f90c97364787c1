// Numbers that rise beside a ship that loses or regains hit points, one below the other. They keep clear of sights,
// bars and keys.
#pragma once
#include "ui/framework/screen.h"

class ActorController;

enum DamageTipType {   // how the server says what did it
  Tip_Common = 0,
  Tip_Detonation = 1,
  Tip_Piercing = 2,
  Tip_Crit = 4,
  Tip_Fire = 8,
  Tip_WaterLeak = 16,
  Tip_Reap = 32,
  Tip_Poison = 64,
  Tip_Immunity = 128,
  Tip_Lava = 512,
  Tip_Ring = 1024   // outside the safe waters
};

class DamageTip : public Screen {
 public:
  DamageTip();
  ~DamageTip() override;
  void LoadResource() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  void PushTip(ActorController& target, int type, int value);   // less than 0: lost

 private:
  struct Tip {
    Weak<ActorController> target;
    int type = 0, value = 0;
  };
  struct TipEnity : GUIGridCell {   // shows one
    Child<Label> mLabel{this, "."};
    Tip tip;
    float mTime = -1;      // below 0: free
    glm::vec3 mPlace{0};   // of the target, as long as it is there; out of view: the middle of the screen
    void Show(const Tip& what);
    float mHeight = 0, mWidth = 0;   // over the target; once it has grown
    // widest: of the numbers beside that target; all: what is taken and, with this one, by numbers
    void Rise(float widest, const List<Bounds>& taken, const List<Bounds>& sights, List<Bounds>& all);
  };
  struct Queue {   // they come one after the other
    List<Tip> waiting;
    float mTipDelay = 0;
  };
  void ShowNext(Queue& queue);
  TipEnity* Free();
  float HeightFor(const Tip& next) const;
  float WidestAt(const Weak<ActorController>& target) const;
  Node mTemplate{this, "Number"};
  List<std::unique_ptr<TipEnity>> mTips;
  Queue mOthers, mOwn;   // beside other ships, beside the player's
};
