// Whom to bring back: the sunken friends that the skill reaches, a card each.
#pragma once
#include <optional>

#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"

class SelectReviveSkill;
class ShipController;

class BattleSelectReviveSkillUILogic : public Screen {
 public:
  void OnOpen(const Any& skill) override;   // Weak<SkillBase>
  void ReloadDatas() override;
  void OnUpdate() override;   // some come back by themselves, others sink
  bool IsHidePreUI() const override { return false; }

 private:
  struct SelectRevivePlayer : GUIGridCell {
    void Show(const ShipController& ship, bool isChosen);
    void OnClick() { Owner<BattleSelectReviveSkillUILogic>().SelectPlayer(Index()); }
    Slot<ShipFace> mFace{this, "Ship"};
    Child<Label> mPlayer{this, "PlayerNameLabel"};
    Node mSelect{this, "HighligtSprite"};
    Click mTouch{this, "Ship", &SelectRevivePlayer::OnClick};
  };
  void SelectPlayer(int index);
  void OnSelect();

  GUIGrid<SelectRevivePlayer> mShips{this, "ShipGrid", "Card"};
  Child<Label> mTitle{this, "TitleName", "ID_BattleSelectReviveSkillUILogic_Title"};
  Click mSelectBtn{this, "SelectBtn", &BattleSelectReviveSkillUILogic::OnSelect,
                   "ID_BattleSelectReviveSkillUILogic_OK"};
  Click mClose{this, "CloseButton", &BattleSelectReviveSkillUILogic::Close};
  Weak<SelectReviveSkill> mSkill;
  List<std::uint32_t> mSunken;            // by unit, as they are shown
  std::optional<std::uint32_t> mTarget;   // one of them
};
