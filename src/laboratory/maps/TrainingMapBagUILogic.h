// The training maps that a type of ship can use. The player chooses the one that it shows, or several that it takes
// into battles; one that he hasn't got can be looked at.
#pragma once
#include "handlers/laboratory/training_maps.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

inline namespace GlobalDatas {
struct TrainingMapUnit;
}

class TrainingMapBagUILogic : public Screen {
 public:
  void OnOpen(const Any& isForBattle) override;
  void ReloadDatas() override;
  void OnClose() override;

 private:
  struct TrainingMapItem : GUIGridCell {
    void Init(const TrainingMapUnit& map);
    Child<Texture> mPicture{this, "Texture"};
    Child<Label> mName{this, "name"}, mRank{this, "rank"}, mUse{this, "beUse"},
        mMissing{this, "UnGet", "ID_ShipResearch_NotYetReceived"};
    Node mMark{this, "select"}, mCommon{this, "common"}, mInUse{this, "normalUse"}, mBox{this, "SelectShipBG"},
        mTick{this, "SelectShip"};
    Click mSelf{this, ".", &TrainingMapItem::OnClickTm};
    void OnClickTm() { Owner<TrainingMapBagUILogic>().OnMap(Index()); }
  };
  void OnMap(int index);
  void OnShipTypeClick(int index);
  void ShowMarks();
  void SureButtonClick();
  void ChooseShown();
  void ChooseForBattle();
  List<std::uint32_t> Assigned() const;   // to these ships, for battles

  Click mClose{this, "CloseBagButton", &TrainingMapBagUILogic::OnClose},
      mMask{this, "Mask", &TrainingMapBagUILogic::OnClose};
  Child<Label> mTitle{this, "Title"}, mNotice{this, "Notice"};
  Node mTabs{this, "ShipTabs"};
  TagUI<LabelledTag> mShipTypes{this, "ShipTypes", &TrainingMapBagUILogic::OnShipTypeClick, "ShipType"};
  GUIGrid<TrainingMapItem> mMaps{this, "MapGrid", "Item"};
  Click mSure{this, "SureButton", &TrainingMapBagUILogic::SureButtonClick};

  WhileShown mChanges{this, &TrainingMapBagUILogic::ReloadDatas, OnReceiveTrainingMapFuncSelect};

  int mShipType = 1;
  bool mIsForBattle = false, mIsEditing = false;
  List<Ref<TrainingMapUnit>> mUnits;
  Ref<TrainingMapUnit> mPicked;   // to be shown
  List<std::uint32_t> mTicked;    // for battles
};
