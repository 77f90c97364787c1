// A row of the research tree: the head of a section or of a ship group, or a line of their ships. Each has a template
// of its own.
#pragma once
#include "ships/tree/ResearchShipItem.h"

struct StdShipCollect;
struct TreeSection;

// A section's title, and how one gets its ships. A touch folds it.
class ResearchShipTitleItem : public GUIGridCell {
 public:
  void InitData(const TreeSection& section, bool isPromote, bool isOpen);

 private:
  Child<Sprite> mBg1{this, "GroupBackground1"};
  Child<Label> mTitle{this, "ItemTitle"}, mDesc{this, "ItemDes"}, mPromoteNum{this, "PromoteNum"};
  Node mPromoteNumObj{this, "ItemBackground"}, mArrow{this, "Arrow"};
};

// Ships that belong together, and what a fleet gains that has them all.
class ResearchShipGroupTitleItem : public GUIGridCell {
 public:
  void InitData(const List<Ref<AWarship>>& ships, const Row<StdShipCollect>& group, bool isOpen);

 private:
  Child<Sprite> mBg1{this, "GroupBackground1"}, mShipGroupIcon{this, "GroupIcon"};
  Child<Label> mNameLabel{this, "GroupName"}, mDisLabel{this, "GroupDis"}, mNumLabel{this, "ItemNum"};
  Node mShouQi{this, "ShouQi"};
};

class ResearchTreeRow : public GUIGridCell {
 public:
  static constexpr int kShips = 4;   // in a line
  void Init() override;
  void ShowShips(const List<Ref<AWarship>>& ships, int first, bool isLastOfGroup);

  Slot<ResearchShipTitleItem> mSection{this, "Section?"};
  Slot<ResearchShipGroupTitleItem> mGroup{this, "Group?"};

 private:
  void OnClick();
  GUIGrid<ResearchShipItem> mShips{this, "Ships?", "ShipItem"};
  Node mNoShipObj{this, "ShipGroupItemNo?"};   // more ships will come
  Click mFold{this, "Touch?", &ResearchTreeRow::OnClick};
  float mFirstPlace = 0;   // of the line, as the template has it
};
