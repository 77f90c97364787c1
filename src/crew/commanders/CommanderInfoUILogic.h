// All about one commander: what he can do, and in turn books, promotion and skins. Somebody else's can only be looked
// at; one who isn't engaged says how to have him.
#pragma once
#include "crew/commanders/CommanderScreen.h"
#include "crew/commanders/CommanderSkillCell.h"
#include "crew/commanders/CommanderSubGradeUILogic.h"
#include "crew/commanders/CommanderSubLevelUILogic.h"
#include "crew/commanders/InfoSkinNode.h"
#include "engine/widgets/layout.h"

// Holds the four views of a single commander and the buttons that switch between them. The buttons
// go through Toggle to ShowView, while the data takes another path: ReloadDatas hands the
// commander to the level, grade and skin parts, and runs again when a skin message arrives while
// the screen is shown. Wearing a skin therefore goes out as a request and comes back as a reload.
class CommanderInfoUILogic : public CommanderScreen {
 public:
  static void ShowCommanderInfo(const Ref<PROTO_MEMBER::TMemberProp>& member, bool isSelf, COMMANDER_VIEW_TYPE view);
  static void ShowCommanderInfo(int stdId, bool isSelf, COMMANDER_VIEW_TYPE view);   // known by his kind only

  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  // Call it after the selection in mSkins changes: it reads the chosen id from there and updates
  // the wear button too.
  void SetSelectedSkin();   // tries on what is selected

 private:
  enum class View { Info, Level, Upgrade, Skins };
  void ShowView(View view);
  void ShowSkills();
  void ShowNextStep();   // in gold
  void ShowWearButton();
  // Pressing Level twice ends in Info, while Level followed by Skins goes straight to Skins.
  void Toggle(View view) { ShowView(mView == view ? View::Info : view); }
  void OnClickLevelButton() { Toggle(View::Level); }
  void OnClickUpgradeButton() { Toggle(View::Upgrade); }
  void OnClickSkinButton() { Toggle(View::Skins); }
  void OnClickEquipButton();
  void OnClickWearingSkinButton();

  Node mInfoNode{this, "InfoNormalNode"};
  Child<Table> mInfoTable{this, "InfoTable"};
  Child<Label> mPositiveTitle{this, "PositiveSkillTitle", "ID_Commander_PositiveSkill"},
      mNegativeTitle{this, "NegativeSkillTitle", "ID_Commander_NegativeSkill"};
  GUIGrid<CommanderSkillCell> mPositiveSkills{this, "PositiveSkillTable", "PositiveTemplate"},
      mNegativeSkills{this, "SkillTable"};
  Part<CommanderSubLevelUILogic> mLevels{this, "InfoLevelNode"};
  Part<CommanderSubGradeUILogic> mGrades{this, "InfoUpgradeNode"};
  Slot<InfoSkinNode> mSkins{this, "InfoSkinNode"};
  Click mWearingSkinButton{this, "WearingSkinButton", &CommanderInfoUILogic::OnClickWearingSkinButton, nullptr,
                           "commander_equip_equip"};

  Node mUpgradeNode{this, "UpgradeNode"};
  Click mLevelButton{this, "LevelButton", &CommanderInfoUILogic::OnClickLevelButton};
  Click mUpgradeButton{this, "UpgradeButton", &CommanderInfoUILogic::OnClickUpgradeButton};
  Click mSkinButton{this, "SkinButton", &CommanderInfoUILogic::OnClickSkinButton};
  Click mEquipButton{this, "EquipButton", &CommanderInfoUILogic::OnClickEquipButton, "ID_CommanderEquip_23"};
  WhileShown mSkinChanges{this, &CommanderInfoUILogic::ReloadDatas, OnReceiveMemberSkin};
  // Written by ShowView and left alone by ReloadDatas, so a reload keeps the player in the view he
  // has open.
  View mView = View::Info;
};
