// A commander's page, with a tab for each way to make him better; arrows lead through all that the player has.
#pragma once
#include "core/type_events.h"
#include "crew/commanders/CommanderScreen.h"

// Declares the page that holds a commander's tabs and moves between commanders. A click on a tab
// calls OpenSubUI on the owning page, which stores the view in mWho and brings up the matching
// sub-page. The arrows call SwitchCommander and end in ReloadDatas, as do the equipment messages,
// so each of these refreshes the page on top.
class CommanderSubEquipBagUILogic;
class CommanderSubEquipUILogic;
class CommanderSubGradeUILogic;
class CommanderSubLevelUILogic;
class CommanderSubSkillUILogic;
namespace PROTO_MEMBER {
struct TSM_MEMBER_EQUIP;
struct TSM_MEMBER_EQUIP_BREAK;
struct TSM_MEMBER_EQUIP_STAR_UP;
}

class CommanderUILogic : public CommanderScreen {
 public:
  static void ShowCommanderInfo(const Ref<PROTO_MEMBER::TMemberProp>& member, bool isSelf, COMMANDER_VIEW_TYPE view);
  // For a commander known by his id alone: the page then has no member, and just the INFO tab can
  // be used.
  static void ShowCommanderInfo(int stdId, bool isSelf, COMMANDER_VIEW_TYPE view);

  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  // Also stores the view, so a later ReloadDatas fills the same page again.
  void OpenSubUI(COMMANDER_VIEW_TYPE view);

 private:
  struct Tab : GUIGridCell {
    Node mNormal{this, "normal"}, mChosen{this, "choose"}, mNegative{this, "negative"};
    Child<Label> mLabel{this, "Label"};
    Click mClick{this, ".", &Tab::OnClick};
    void OnClick() { Owner<CommanderUILogic>().OpenSubUI(mView); }
    // Set by ShowTabs from the tab's place in mTabs; the default holds only until then.
    COMMANDER_VIEW_TYPE mView = COMMANDER_VIEW_TYPE::INFO;
  };
  void ResetStatus();   // what was chosen on the tabs
  void SetSubUIData();
  void ShowTabs();
  void SwitchCommander(int step);
  void ClickChangeLeft() { SwitchCommander(-1); }
  void ClickChangeRight() { SwitchCommander(1); }
  void ClickHelp();
  std::string StateText() const;

  // The order is that of the view values, starting at 1, and of the captions in ShowTabs. A tab
  // put in elsewhere would open the wrong page.
  Slot<Tab> mTabs[5]{{this, "btnToggleSkill"},
                     {this, "btnToggleUpLv"},
                     {this, "btnToggleGrade"},
                     {this, "btnToggleEquip"},
                     {this, "btnToggleEquipBag"}};
  // The pages share one parent node. ResetStatus asks IsMade before it touches them, since a page
  // may not have been made yet.
  Page<CommanderSubSkillUILogic> mSkills{this, "goSubBase"};
  Page<CommanderSubLevelUILogic> mLevels{this, "goSubBase"};
  Page<CommanderSubGradeUILogic> mGrades{this, "goSubBase"};
  Page<CommanderSubEquipUILogic> mEquips{this, "goSubBase"};
  Page<CommanderSubEquipBagUILogic> mEquipBag{this, "goSubBase"};
  Click mLeft{this, "btnLeft", &CommanderUILogic::ClickChangeLeft};
  Click mRight{this, "btnRight", &CommanderUILogic::ClickChangeRight};
  Click mHelp{this, "HelpButton", &CommanderUILogic::ClickHelp};
  // Putting on, raising or breaking up equipment reloads the page, so the tab on top doesn't go on
  // showing old pieces.
  WhileShown mEquipChanges{this, &CommanderUILogic::ReloadDatas, TypeEvent<PROTO_MEMBER::TSM_MEMBER_EQUIP>(),
                           TypeEvent<PROTO_MEMBER::TSM_MEMBER_EQUIP_STAR_UP>(),
                           TypeEvent<PROTO_MEMBER::TSM_MEMBER_EQUIP_BREAK>()};
};
