// All keepsakes that a ship could carry: put on her, taken off, locked, or broken up.
#pragma once
#include "handlers/ships/keepsakes.h"
#include "ships/keepsakes/DecomposeUILogic.h"
#include "ships/keepsakes/keepsake_cells.h"
#include "ui/lists/TabPage.h"

// Tab page that lists keepsakes in a grid, with details of the chosen one beside the buttons for
// it. Cells report clicks by id, and the page holds the choice, the ticks and the mode in which
// keepsakes are broken up. Three server events reach it while it is shown: changed keepsakes
// reload it, while an equip or a removal also resets the ticks.
class ExclusiveRepositorySubUILogic : public TabPage {
 public:
  void OnOpen(const Any& param) override;   // the ship's id
  void ReloadDatas() override;
  void OnClose() override;   // first, the choice of what is broken up

 private:
  using TKeepsake = PROTO_KEEPSAKE::TKeepsake;
  // ShowItem writes mId whenever it fills the cell. A click hands over this id and not the row, so
  // it still means the same keepsake if the order of the list changes.
  struct PrefabItem : KeepsakeCell {
    void ClickItem() { Owner<ExclusiveRepositorySubUILogic>().ClickItem(mId); }
    Node goEquiped{this, "goEquiped"}, sprLocked{this, "sprLocked"};
    Child<Sprite> sprDecomposeFlag{this, "sprDecomposeFlag"};
    Click mTouch{this, ".", &PrefabItem::ClickItem};
    std::string mId;   // KeepsakeID
  };
  void ShowItem(PrefabItem& cell, int row);
  void ShowButtons(const Ref<TKeepsake>& chosen);
  void ClickItem(const std::string& id);
  void SetDecompose(const std::string& id);
  void ClickEquip();
  void ClickDeEquip();
  void ClickDecompose();
  void ClickCannelDecompose();
  void ClickConfirmDecompose();
  void ReceiveEquip();
  void ReceiveRemove();

  GUIGrid<PrefabItem> grdItems{this, "grdItems", &ExclusiveRepositorySubUILogic::ShowItem, "prefabItem"};
  // The same object as mDetails below: this one switches it on and off, the slot fills it.
  Node goDetails{this, "goDetails"};
  Slot<KeepsakeDetails> mDetails{this, "goDetails"};
  Child<Label> lblDecomposeCount{this, "lblDecomposeCount"};
  Click btnEquip{this, "btnEquip", &ExclusiveRepositorySubUILogic::ClickEquip, "ID_Exclusive_Desc_8"},
      btnDeEquip{this, "btnDeEquip", &ExclusiveRepositorySubUILogic::ClickDeEquip, "ID_Member_Dischange"},
      btnDecompose{this, "btnDecompose", &ExclusiveRepositorySubUILogic::ClickDecompose, "ID_Exclusive_Desc_9"},
      btnCannelDecompose{this, "btnCannelDecompose", &ExclusiveRepositorySubUILogic::ClickCannelDecompose,
                         "ID_Exclusive_CannelDecompose"},
      btnConfirmDecompose{this, "btnConfirmDecompose", &ExclusiveRepositorySubUILogic::ClickConfirmDecompose,
                          "ID_Exclusive_ConfirmDecompose"};
  // Gets the list of records from ClickConfirmDecompose, once they have passed its checks.
  Part<DecomposeUILogic> mDecomposeDialog{this, "winDecompose"};
  WhileShown mChanges{this, &ExclusiveRepositorySubUILogic::ReloadDatas, OnReceiveServerExclusiveKeepsakeInfo};
  WhileShown mEquips{this, &ExclusiveRepositorySubUILogic::ReceiveEquip, OnReceiveServerKeepsakeEquip};
  WhileShown mLosses{this, &ExclusiveRepositorySubUILogic::ReceiveRemove, OnReceiveServerKeepsakeRemove};

  // Must name a real ship before the list is drawn: 0 is also what a keepsake on no ship has, so
  // free ones would look as if she carried them.
  std::uint32_t mShipId = 0;
  // ShowItem indexes this by row, so the grid has to be filled again whenever the list changes.
  List<Ref<TKeepsake>> mKeepsakes;
  std::string mChosen;         // KeepsakeID; its details are shown
  // At most five ids, each on no ship when it was ticked. That may change later, so confirming
  // checks again.
  List<std::string> mTicked;   // to be broken up
  bool mIsDecomposing = false;
};
