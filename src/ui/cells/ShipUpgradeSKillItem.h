// What a ship of six stars learns with her ranks: skills, and parts that may be remoulded. Held down, they explain
// themselves. Fragment `ShipSkillIcon`.
#pragma once
#include "core/doors/tips.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class GUITimer;
struct StdAmendParts;
struct StdSkill;

class SixStarGain : public GUIGridCell {   // what both have
 public:
  void Init() override;
  void PlayUnlockEffect() { Play(mUnlockEffect); }

 protected:
  void Show(const std::string& icon, bool isUnlocked);
  void Play(const Node& effect);
  virtual void OnPress(SceneObject& pressed, bool isPressed) = 0;
  Child<Sprite> mBg{this, "Bg"};
  TipsType mTipsType = Tip_Top;
  int mWarShipID = 0;
  bool mShowDes = false;   // the explanation names the rank that opens it

 private:
  Child<Texture> mIcon{this, "Sprite"};
  Node mLock{this, "Lock"}, mUnlockEffect{this, "YRLA_ui_yanfa_jineng_jiesuo?"};
};

class ShipUpgradeSKillItem : public SixStarGain {
 public:
  void Init() override;
  // Rank 0: she isn't the player's. Level: of the skill.
  void Init(Row<StdSkill> skill, int ship, std::uint32_t rank, TipsType side, bool showDes, bool isUnlock, int level);
  void PlayLevelUpEffect() { Play(mLevelUpEffect); }
  void ShowLevelUpTipsEffect(bool isShown) { mLevelUpTipsEffect.SetActive(isShown); }   // the next rank raises it

 private:
  void OnPress(SceneObject& pressed, bool isPressed) override;
  Child<Label> mSkillLevel{this, "SkillLevel?"};
  Node mLevelUpEffect{this, "YRLA_ui_yanfa_jineng_shengji?"};
  Node mLevelUpTipsEffect{this, "YRLA_ui_yanfa_jineng_shengjitishi?"};
  Row<StdSkill> mStdSkill;
  int mLevel = 0;
};

class ShipUpgradePartItem : public SixStarGain {
 public:
  using SixStarGain::Init;
  void Init(Row<StdAmendParts> part, int ship, int partLevel, bool showDes, TipsType side, bool isUnlock);

 private:
  void OnPress(SceneObject& pressed, bool isPressed) override;
  Row<StdAmendParts> mStdPart;
  int mPartLevel = 0;
};
