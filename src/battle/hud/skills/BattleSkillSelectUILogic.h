// Skills drawn for the player, who keeps one of them: a card each, and no hurry.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"
#include "ui/framework/screen.h"
#include "ui/framework/stands_once.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_RAND_REQUEST_INFO;
}

class BattleSkillSelectUILogic : public Screen, public StandsOnce {
 public:
  void OnOpen(const Any& offer) override;                            // Ref<TSM_SKILL_RAND_REQUEST_INFO>
  void OnPushedAgain(const Any& offer) override { ShowUI(offer); }   // it takes the place of the one before
  void ReloadDatas() override;
  bool IsBaseUI() const override { return true; }
  bool IsHidePreUI() const override { return false; }
  void OnClose() override {}   // until one is taken

 private:
  struct BSkillSelectItem : GUIGridCell {
    void Show(std::uint32_t skill);
    void OnClickSelect() { Owner<BattleSkillSelectUILogic>().Select(Index()); }
    void OnClickSelectBtn() { Owner<BattleSkillSelectUILogic>().OnSelectAndSend(Index()); }
    Child<Texture> mSkillIcon{this, "SkillIcon"};
    Child<Label> mSkillName{this, "SkillName"}, mSkillDes{this, "SkillDes"};
    Node mSkillSelect{this, "SkillSelect"};
    Click mTouch{this, ".", &BSkillSelectItem::OnClickSelect};
    Click mSelectBtn{this, "SelectBtn", &BSkillSelectItem::OnClickSelectBtn, "ID_BattleSkillSelectTrue"};
  };
  void Select(int index);
  void OnSelectAndSend(int index);

  GUIGrid<BSkillSelectItem> mSkills{this, "SkillGrid", "SkillTemplate"};
  Ref<PROTO_ARENA_SKILL::TSM_SKILL_RAND_REQUEST_INFO> mSkillInfo;
  int mMarked = -1;
};
