// The player's medals, and the honours that they light, for one type of ship at a time.
#pragma once
#include "profile/medals/HonorBright.h"
#include "ui/cells/PlayerGoldDimaondUI.h"

// Clicks in the cells reach the screen through Owner: a ship type goes to SelectBelongShip, a
// tag's head to SelectTagHonor. The screen keeps the chosen type and the open level itself, so the
// cells carry just the number that they hand over. While it is shown, either of two server events
// runs ReloadDatas.
class MedalWallUILogic : public Screen {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // A click passes mWarshipType on as it stands, so the cell needs its type before it can be
  // clicked. 0 is where the cell starts; the screen itself starts at type 1.
  struct WarshipTypeMember : GUIGridCell {
    void Refresh(int type, bool isChosen);
    void OnClick() { Owner<MedalWallUILogic>().SelectBelongShip(mWarshipType); }
    Click mClick{this, ".", &WarshipTypeMember::OnClick};
    Node mSelect{this, "Select"};
    Child<Sprite> mActive{this, "Active"};
    Child<Label> mLabel{this, "Label"};
    int mWarshipType = 0;
  };
  struct HonourCell : GUIGridCell {
    void UpdateHonorMemberInfo(const StdMedalHonor& honour);
    void OnClick();
    Click mClick{this, ".", &HonourCell::OnClick};
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mLabel{this, "Label"}, mTime{this, "HonorTime"}, mGains{this, "Gains"}, mEquiped{this, "lblEquiped"};
    int mHonor = 0;
  };
  // A grid inside a grid: the tag has its own cells in mHonours. The tag's click sits on Head
  // alone, and the cells below have clicks of their own.
  struct HonourTag : GUIGridCell {   // a level of honours, or those that are lit; one is open at a time
    void OnClick() { Owner<MedalWallUILogic>().SelectTagHonor(mHonorLevel); }
    Click mClick{this, "Head", &HonourTag::OnClick};
    Child<Label> mLabel{this, "Head/Label"};
    Child<Sprite> mArrow{this, "Arrow"}, mBG{this, "BG"};
    GUIGrid<HonourCell> mHonours{this, "Children"};
    int mHonorLevel = 0;
  };
  // Both share one int with the real levels, so a level must be neither 0 nor -1.
  static constexpr int kLit = 0, kNone = -1;   // instead of a level

  void SelectBelongShip(int type);
  void SelectTagHonor(int level);
  void ShowPage(bool isOfFeats);
  void OnAchievements() { ShowPage(false); }
  void OnFeats() { ShowPage(true); }
  void OnClickHelpButton();
  void ShowHonours();
  void ShowTag(HonourTag& tag, int level, const std::string& name, const List<Row<StdMedalHonor>>& honours);
  void SetAttribute();

  Click mHideButton{this, "HideButton", &MedalWallUILogic::Close};
  Child<Label> mPanelName{this, "PanelName", "ID_MedalHonorWall"};
  Click mHelp{this, "Help", &MedalWallUILogic::OnClickHelpButton};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  // The index runs one behind the number in the node's name: mTypes[0] is WarshipTypeMember1,
  // mTypes[4] is WarshipTypeMember5.
  Slot<WarshipTypeMember> mTypes[5]{{this, "WarshipTypeMember1"},
                                    {this, "WarshipTypeMember2"},
                                    {this, "WarshipTypeMember3"},
                                    {this, "WarshipTypeMember4"},
                                    {this, "WarshipTypeMember5"}};
  Click mBattleAchievementBtn{this, "BattleAchievementBtn", &MedalWallUILogic::OnAchievements};
  Click mFeatsBtn{this, "FeatsBtn", &MedalWallUILogic::OnFeats};
  Child<Label> mAchievementLabel{this, "BattleAchievementBtn/Label1", "ID_MedalHonorWallDrop"},
      mFeatsLabel{this, "FeatsBtn/Label1", "ID_MedalHonorWallLevel"};
  Node mAchievementChosen{this, "BattleAchievementBtn/Background2"}, mFeatsChosen{this, "FeatsBtn/Background2"};
  Node mBattleAchievement{this, "BattleAchievement"}, mFeatsScrollView{this, "FeatsScrollView"};
  // Both pages use the same cell class, but each grid takes its cells from a template of its own.
  GUIGrid<MedalWallMember> mMedals{this, "BattleAchievementGrid", "BattleAchievementMember"},
      mFeats{this, "FeatsGrid", "FeatsMember"};
  Child<Sprite> mEquipWarshipType{this, "equipWarshipType"};
  Child<Label> mEquiplblAttribute{this, "equiplblAttribute"};
  GUIGrid<HonourTag> mHonorTags{this, "HonorGrid", "HonorTagMember"};
  Part<HonorBright> mHonorBright{this, "HonorBright"};
  WhileShown mChanges{this, &MedalWallUILogic::ReloadDatas, OnReceiveServerUPDATE_MEDALUILogic,
                      OnReceiveServerHONOR_UPDATEUILogic};

  // Until something is chosen, type 1 and the tag of the lit honours count as the choice.
  int mWarshipType = 1, mOpenLevel = kLit;
  std::int64_t mShownAt = 0;
};
