// The keepsake that a ship carries, and the skill that it changes.
#pragma once
#include "handlers/ships/keepsakes.h"
#include "ships/keepsakes/keepsake_cells.h"
#include "ui/lists/TabPage.h"

// Shows the keepsake of one ship and leads to its refining. Keepsake() is the way by which drawing
// and clicks reach the record, and mShipId from OnOpen decides which one that is, so OnOpen has to
// come before the first draw.
class ExclusiveMainSubUILogic : public TabPage {
 public:
  void OnOpen(const Any& param) override;   // the ship's id
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct MainProp : GUIGridCell {
    Child<Label> lblProp{this, "lblProp"}, lblValue{this, "lblValue"};
  };
  Ref<PROTO_KEEPSAKE::TKeepsake> Keepsake() const;
  void ClickActive();
  void ClickPropUp();
  void ClickMainProp();
  void CloseMainProps() { prefabMainProps.SetActive(false); }

  Slot<KeepsakeDetails> mDetails{this, "."};
  Slot<KeepsakeSkills> mSkills{this, "Skills"};
  Child<Label> lblMainPropTitle{this, "lblMainPropTitle", "ID_Exclusive_Desc_6"},
      lblPropTitle{this, "lblPropTitle", "ID_Exclusive_Desc_7"};
  // btnActive gets no text id here, as ReloadDatas sets its text by the keepsake's state.
  Click btnMainprop{this, "btnMainprop", &ExclusiveMainSubUILogic::ClickMainProp, "ID_Exclusive_Desc_19"},
      btnPropUp{this, "btnPropUp", &ExclusiveMainSubUILogic::ClickPropUp, "ID_ExclusiveRefine"},
      btnActive{this, "btnActive", &ExclusiveMainSubUILogic::ClickActive};
  Node prefabMainProps{this, "prefabMainProps"};
  // Hides the list that ClickMainProp opens; ShowUI hides it as well.
  Click goMask{this, "goMask", &ExclusiveMainSubUILogic::CloseMainProps};
  Child<Label> lblTitle{this, "prefabMainProps/lblTitle", "ID_Exclusive_Desc_19"};
  GUIGrid<MainProp> grdMainProp{this, "grdMainProp"};
  WhileShown mChanges{this, &ExclusiveMainSubUILogic::ReloadDatas, OnReceiveServerExclusiveKeepsakeInfo};
  std::uint32_t mShipId = 0;
};
