// Breaks equipment up. Marked pieces stay marked, whatever the filters show.
#pragma once
#include "core/type_events.h"
#include "crew/equipment/EquipList.h"
#include "crew/equipment/PrefabCommanderEquip.h"
#include "engine/widgets/controls.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

namespace PROTO_MEMBER {
// Declares the screen for breaking up equipment. The filters narrow the list, a selection in it
// fills the details, and a mark changes mWillBreak and with it the items to be gained. The screen
// closes itself when the message about broken equipment arrives, rather than when the button is
// pressed.
struct TSM_MEMBER_EQUIP_BREAK;
}

class CommanderEquipBreakUILogic : public Screen {
 public:
  // The true is what ShowUI takes as the sign to clear the old marks and filters.
  static void OpenUI() { Open<CommanderEquipBreakUILogic>(true); }
  bool IsHidePreUI() const override { return false; }
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  void ShowSelected();
  void ChooseBreakEquip(const std::string& id);
  // To be called after each change to mWillBreak, as it also sets the marks in the list and
  // enables the button.
  void RefleshBreakGetItems();
  void ClickBreak();

  Child<Label> mTitle{this, "lblTitle", "ID_CommanderEquip_36"},
      mGetTitle{this, "lblGetTitle", "ID_CommanderEquip_BreakItem"};
  Slot<EquipFilters> mFilters{this, "Filters"};
  Slot<EquipList> mList{this, "List"};
  Slot<PrefabCommanderEquip> mDetails{this, "goprefabCommanderEquip"};
  GUIGrid<NewSimpleItemBase> mGetItems{this, "grdGetItems", "cellGetItem"};
  Click mBreak{this, "btnBreak", &CommanderEquipBreakUILogic::ClickBreak, "ID_CommanderEquip_21",
               "commander_equip_break"};
  Click mCloseButton{this, "btnClose", &CommanderEquipBreakUILogic::Close};
  WhileShown mBroken{this, &CommanderEquipBreakUILogic::Close, TypeEvent<PROTO_MEMBER::TSM_MEMBER_EQUIP_BREAK>()};
  // ReloadDatas drops those that are gone or worn.
  List<std::string> mWillBreak;   // SIDs, in the order in which they were marked
};
