// The research tree: `OpenByName("ResearchTreeUILogic")`, or with an EWarShipType. A tab for each type, one for ship
// groups, and a switch that shows the six-star ships that the others become.
#pragma once
#include "guide/GuideFinger.h"
#include "handlers/ships/warships.h"
#include "ships/tree/ResearchTreeRow.h"
#include "ships/tree/tree_sections.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"
#include "ui/lists/GUITable.h"

class ShipIntroduceUILogic;

class ResearchTreeUILogic : public Screen {
 public:
  ResearchTreeUILogic();
  ~ResearchTreeUILogic() override;
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;   // an EWarShipType, or 10 for the groups; none: the tab that was open last
  void OnPushedAgain(const Any& param) override { ShowUI(param); }   // a way from one of its tabs to another
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override;
  void OnUpdate() override;

  void JumpPromote();
  void OnShipTitleItemClick(int row);

 private:
  enum Tab { Groups = 6, TabCount };   // before them the types of ships, by EWarShipType less 1
  struct TypeTab : GUIGridCell {
    void OnChange();
    void OnTouch();
    Child<Toggle> mToggle{this, ".", &TypeTab::OnChange};
    Node mMark{this, "Type"}, mRedPoint{this, "RedPoint"}, mGlow{this, "YRLA_ui_yanfashu_jianzhong"};
    Click mTouch{this, ".", &TypeTab::OnTouch};
    int tab = 0;
  };
  struct FilterItem : GUIGridCell {
    void Init(const std::string& text, int stars, bool isSelected);
    std::function<void()> choose;
    Node mSelectSprite{this, "Select"};
    Child<Sprite> mStarSprite{this, "Star"};
    Child<Label> mText{this, "Label"};
    Click mTouch{this, ".", [this] { choose(); }};
  };
  struct Block {   // a section or a group
    TreeSection section;
    Row<StdShipCollect> group;   // none: it is a section
    int key;                     // in mIsOpen
    bool isOpen;
  };
  struct Line {
    int block, firstShip;   // -1: its head
  };

  void SelectTab(int tab);
  void TurnToGroups();
  void GuideChoice(bool isNew);
  void EndGuide();
  Weak<SceneObject> ShipOnOffer() const;
  void SetTreeActive(bool isShown);   // false: something lies over the list
  void Draw();
  void ListSections();
  void ListGroups();
  void ListLines();
  void ShowCounters();
  void ShowMarks();
  int KindOf(int row);
  void ShowRow(ResearchTreeRow& cell, int row);
  void FillFilters();
  void SetFilterShown(bool isShown);
  void OnClickPromoteButton();
  void OnClickShaiXuanButton() { SetFilterShown(!mPopPanel.IsActive()); }
  void HidePopUI() { SetFilterShown(false); }
  void OnClickShipIntroduceButton();
  void OnClickHelpButton();

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Slot<TypeTab> mTabs[TabCount]{{this, "XunYangButton"},  {this, "QuZhuButton"},    {this, "ZhanLieButton"},
                                {this, "HangMuButton"},   {this, "QianTingButton"}, {this, "SpecialButton"},
                                {this, "ShipGroupButton"}};
  Child<Toggle> mPromoteButton{this, "PromoteButton", &ResearchTreeUILogic::OnClickPromoteButton};
  Node mGetShipInfo{this, "GetShipInfo"}, mShipList{this, "ShipList"}, mNoShipBG{this, "NoShipBG"};
  Child<Sprite> mOwnedBar{this, "Common"}, mEliteBar{this, "JingYing"};
  Child<Label> mOwnedNum{this, "CommonNum"}, mEliteNum{this, "JingYingNum"};
  GUITable<ResearchTreeRow> mRows{this,
                                  "ShipTable",
                                  {"SectionRow", "GroupRow", "ShipRow"},
                                  &ResearchTreeUILogic::KindOf,
                                  &ResearchTreeUILogic::ShowRow};
  Node mPopPanel{this, "PopPanel"}, mStarFilter{this, "XingJiPopUI"}, mFilterArrow{this, "ShaiXuanSprite"};
  GUIGrid<FilterItem> mShaiXuanPopList{this, "ShaiXuanPopUI/Grid", "Item"},
      mXingJiPopList{this, "XingJiPopUI/Grid", "Item"};
  Click mMask{this, "Mask", &ResearchTreeUILogic::HidePopUI};
  Click mShaiXuanButton{this, "ShaiXuanButton", &ResearchTreeUILogic::OnClickShaiXuanButton};
  Click mIntroduceButton{this, "ShipIntroduceButton", &ResearchTreeUILogic::OnClickShipIntroduceButton};
  Click mHelpButton{this, "HelpButton", &ResearchTreeUILogic::OnClickHelpButton};
  Click mCloseButton{this, "CloseButton", &ResearchTreeUILogic::OnClose};
  Page<ShipIntroduceUILogic> mShipIntroduce{this, "CenterAnchor"};
  WhileShown mChanges{this, &ResearchTreeUILogic::ReloadDatas, OnDelegateReceiveWarShipUpdate,
                      OnDelegateReceiveWarShipDelete};

  GuideFinger mFinger;
  bool mIsGuided = false, mHasChosenType = false;
  int mTab = 0, mOldTab = 0;   // mOldTab: the type before the groups
  TreeFilter mFilter;
  List<Block> mBlocks;
  List<Line> mLines;
  Dict<int, bool> mIsOpen;   // what the player opened and folded
};
