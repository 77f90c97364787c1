// Skills that the server offers: the player takes one of them, or none before the time is up.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

struct SkillOffer {   // MsgCmd_ShowChooseSkillUI
  enum Kind { OfSkill, OfStage, OfSummon } kind = OfSkill;
  std::uint32_t base = 0;   // the skill that offers them
  List<std::uint32_t> skills;
  float seconds = 0;
};

class BattleChooseSkill : public GUIGridCell {
 public:
  void Show(SkillOffer offer);
  void Update();   // in each frame

 private:
  struct ChooseSkillSub : GUIGridCell {
    void OnClickSkill() { Owner<BattleChooseSkill>().Choose(Index()); }
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mName{this, "Name"}, mCDTime{this, "CDTime"};
    Child<Sprite> mCD{this, "CDSprite"};
    Click mTake{this, ".", &ChooseSkillSub::OnClickSkill};
  };
  void Choose(int index);
  void Close() { SetRootActive(false); }
  void ShowClocks();
  GUIGrid<ChooseSkillSub> mSkills{this, "Grid", "SkillItem"};
  Child<Label> mTime{this, "CDV"};
  Click mReturnButton{this, "ReturnButton", &BattleChooseSkill::Close};
  SkillOffer mOffer;
};
