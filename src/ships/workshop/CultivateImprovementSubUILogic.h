// The workshop's page of the hull: her four parts, what the chosen one does, and the way to make it better.
#pragma once
#include "handlers/items/items.h"
#include "handlers/ships/warships.h"
#include "ships/page/ShipResearchPartItem.h"
#include "ships/workshop/workshop_pages.h"
#include "ui/cells/PropertyItem.h"

// Holds the state of the parts page and turns touches into changes of it. A touch on a card
// reaches SelectPart and one on a tag reaches ChooseTag; both store the choice and call
// ReloadDatas, which draws everything from it. Changes to ship, parts or storage take the same way
// through mChanges.
class CultivateImprovementSubUILogic : public TabPage {
 public:
  void ReloadDatas() override;

 private:
  enum PartTagType { PART_REMOULD, PART_LEVELUP };
  // A part cell whose touch only chooses the part: it finds the page through Owner and passes its
  // own number on.
  struct PartCard : MainPartItem {
    void OnClickPartUpdate() override { Owner<CultivateImprovementSubUILogic>().SelectPart(part); }
    bool IsMarked(const AWarship& ship, int index) const override;   // also one that isn't built yet
    Child<Sprite> mChosen{this, "Bg"};
    // Set by ReloadDatas; before that each card would answer as part 0.
    int part = 0;
  };
  Ref<AWarship> Ship() const;
  void SelectPart(int part) {
    mPart = part;
    ReloadDatas();
  }
  void ChooseTag(PartTagType tag) {
    mTag = tag;
    ReloadDatas();
  }
  void OnClickRemouldTag() { ChooseTag(PART_REMOULD); }
  void OnClickLevelUpTag() { ChooseTag(PART_LEVELUP); }
  void ShowProperties(AWarship& ship, bool withNext);
  void OnClickFastAddPartButton();
  void OnClickHelpButton();
  void OpenPart();

  // The index here is the part's number, so the order of the names matters.
  Slot<PartCard> mParts[4]{
      {this, "BasicPartItem0"}, {this, "BasicPartItem1"}, {this, "BasicPartItem2"}, {this, "BasicPartItem3"}};
  Child<Texture> mIcon{this, "texPart"};
  Child<Label> mName{this, "lblPart"};
  // mTags is hidden below six stars, where there is nothing to choose between. One of the two
  // Choose nodes is lit at a time.
  Node mTags{this, "Tags"}, mRemouldChosen{this, "PartRemouldTagButton/Choose"},
      mLevelUpChosen{this, "PartLevelUpTagButton/Choose"};
  Click mRemouldTag{this, "PartRemouldTagButton", &CultivateImprovementSubUILogic::OnClickRemouldTag,
                    "ID_Ship_RemouldTag"},
      mLevelUpTag{this, "PartLevelUpTagButton", &CultivateImprovementSubUILogic::OnClickLevelUpTag,
                  "ID_Ship_LevelUpTag"};
  GUIGrid<PropertyItem> mProperties{this, "Propertys", "PropertyItem"};
  // mButton gets no caption here, since ReloadDatas names it after the chosen tag. It opens the
  // part directly, while mFastAdd first checks for a plan.
  Click mFastAdd{this, "FastAddPartButton", &CultivateImprovementSubUILogic::OnClickFastAddPartButton,
                 "ID_FastAddPartButtonTitle"},
      mHelp{this, "HelpButton", &CultivateImprovementSubUILogic::OnClickHelpButton},
      mButton{this, "PartResearchButton", &CultivateImprovementSubUILogic::OpenPart};
  // Currency isn't among these, unlike on the page of ranks, as no price is drawn here.
  WhileShown mChanges{this, &CultivateImprovementSubUILogic::ReloadDatas, OnDelegateReceiveWarShipUpdate,
                      OnDelegateReceivePartUpdate, OnReceiveStorageUpdate};
  // Runs from 0 to 3, as it indexes mParts, and is added to the ship's id times 100 for the table
  // keys.
  int mPart = 0;   // EWarshipPartIndex
  // Starts on remoulding, which takes effect only for ships of six stars.
  PartTagType mTag = PART_REMOULD;
};
