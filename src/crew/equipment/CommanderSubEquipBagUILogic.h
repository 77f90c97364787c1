// All equipment that the player has, and a book of all that there is. A tab of each commander's page.
#pragma once
#include "crew/equipment/EquipList.h"
#include "crew/equipment/PrefabCommanderEquip.h"
#include "engine/widgets/controls.h"
#include "ui/lists/TabPage.h"

// Shows bag and book with one list, one set of filters and one detail panel. The two tab buttons
// differ only in the flag they hand to ShowBook, which stores it in mIsBook and reloads. Entries
// of the book have no piece, so what needs one must check for it first.
class CommanderSubEquipBagUILogic : public TabPage {
 public:
  // Sets the flag alone; the screen follows with the next ReloadDatas.
  void ResetStatus() { mIsBook = false; }   // a visit begins with the bag
  void LoadResource() override;
  void ReloadDatas() override;

 private:
  void ShowBook(bool isBook);
  void OnClickBag() { ShowBook(false); }
  void OnClickBook() { ShowBook(true); }
  void OnClickBreak();
  void OnClickStarUp();
  void ShowSelected();
  // Built afresh for each reload of the book, filtered and sorted.
  List<EquipEntry> Kinds() const;

  Slot<EquipFilters> mFilters{this, "Filters"};
  Slot<EquipList> mList{this, "List"};
  Child<Label> mBagCount{this, "lblBagCount"}, mScoreTitle{this, "lblScoreTitle", "ID_CommanderEquip_ScoreOne"},
      mScore{this, "goScore"};
  Slot<PrefabCommanderEquip> mDetails{this, "goprefabCommanderEquip"};
  Node mBagChosen{this, "btnBag/Chosen"}, mBookChosen{this, "btnBook/Chosen"};
  Click mBag{this, "btnBag", &CommanderSubEquipBagUILogic::OnClickBag, "ID_CommanderEquip_24"};
  Click mBook{this, "btnBook", &CommanderSubEquipBagUILogic::OnClickBook, "ID_PetComposeTitle"};
  Click mBreak{this, "btnBreak", &CommanderSubEquipBagUILogic::OnClickBreak, "ID_CommanderEquip_36"};
  Click mStarUp{this, "btnStarUp", &CommanderSubEquipBagUILogic::OnClickStarUp, "ID_CommanderEquip_1"};
  bool mIsBook = false;
};
