// Where the materials of a list come from: each place once, with what it gives of them.
#pragma once
#include "ui/cells/Common2023Item.h"
#include "ui/common/PopUp.h"
#include "ui/common/jumps/item_sources.h"

class ItemGainJumpUILogic : public PopUp {
 public:
  static void Open(const List<int>& itemIds);   // of StdItem_Stuff; nothing for an empty list
  void OnOpen(const Any& param) override;       // a List<int>
  void OnClose() override {}                    // only its button closes it

 private:
  struct PrefabItemGain : GUIGridCell {
    void Init(const ItemSource& source, const List<int>& items);
    void OnClickGain();
    Child<Label> lbl_JumpTitle{this, "lbl_JumpTitle"};
    GUIGrid<Common2023Item> grd_ItemList{this, "grd_ItemList", "commonItem"};
    Click btn_JumpBtn{this, "btn_JumpBtn", &PrefabItemGain::OnClickGain, "ID_Member_GoTo"};
    ItemSource mSource;
  };
  Child<Label> lbl_TitleName{this, "lbl_TitleName", "ID_PeaksCombat_ReawrdGet"};
  GUIGrid<PrefabItemGain> listGrd_JumpGrid{this, "listGrd_JumpGrid", "prefabItemGain"};
  Click btn_Close{this, "btn_Close", &ItemGainJumpUILogic::Close};
};
