// What the player can pay with, along the top of a screen: `Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};`. A
// touch leads to more of it; held down, it explains itself. Templates leave out what they don't need.
#pragma once
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;

// Engery is fuel.
class PlayerGoldDimaondUI : public GUIGridCell {
 public:
  PlayerGoldDimaondUI();
  ~PlayerGoldDimaondUI() override;
  void Init() override;
  void UpdateGoldDiamond();           // makes room for longer amounts; by itself when the purse changes
  void UpdateGoldDiamond(int type);   // 1: only the texts; any other: makes room whether it is needed or not
  // Puts something to the left of the last amount, or of `Last`, which has a label "Count".
  void GetLastIconStartPosition(Weak<SceneObject> go);
  void GetLastIconStartPositionEx(Weak<SceneObject> last, Weak<SceneObject> go);
  void SetActive(bool active) { SetRootActive(active); }
  void SetGuideButtonLayer(int layer);

 protected:
  virtual void OnClickBuyEngery();
  virtual void OnClickBuyGold();
  virtual void OnClickBuyDiamond();
  virtual void OnClickBuySuperDiamond();

 private:
  struct Amount;
  float LayOut(Amount& amount);
  void UpdateScores();
  List<std::unique_ptr<Amount>> mAmounts;   // from right to left
  Node mCampFightCurrency{this, "CampFight?"}, mAthleticsPoint{this, "AthleticsPoint?"};
  bool isInit = true;
};

// The badge of the player's VIP level.
class PlayerVIP : public GUIGridCell {
 public:
  void Init() override;
  void UpdateVIP(int vipLevel, bool old = false);   // old: with its name below

 private:
  Child<Sprite> mVIPIcon{this, "Sprite?"};
  Child<Label> mVIPLVLabel{this, "VIPLVLabel?"};
};
