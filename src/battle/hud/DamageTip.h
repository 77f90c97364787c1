// Numbers that rise where a ship loses or regains hit points.
#pragma once
#include "ui/framework/screen.h"

class ShipController;

enum DamageTipType {   // how the server says what did it
  Tip_Common = 0,
  Tip_Detonation = 1,
  Tip_Piercing = 2,
  Tip_Crit = 4,
  Tip_Fire = 8,
  Tip_WaterLeak = 16,
  Tip_Reap = 32,
  Tip_Poison = 64,
  Tip_Immunity = 128
};

class DamageTip : public Screen {
 public:
  DamageTip();
  ~DamageTip() override;
  void LoadResource() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  void PushTip(ShipController& target, int type, int value);   // less than 0: lost

 private:
  struct TipEnity : GUIGridCell {
    Child<Label> mLabel{this, "."};
    Weak<ShipController> target;
    int type = 0, value = 0;
    float mTime = -1;   // below 0: free
    glm::vec3 mBasePos{0};
    void Show();
    void Rise();
  };
  TipEnity* Free();
  Node mTemplate{this, "Number"};
  List<std::unique_ptr<TipEnity>> mTips;
  int TipID = 0, HEIGHT = -2;   // the next one stands in another row, on the other side
};
