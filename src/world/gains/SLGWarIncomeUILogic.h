// What the player's stationed teams have earned, and the places that his country holds.
#pragma once
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TSLGWarTeam;
}

class SLGWarIncomeUILogic : public Screen {
 public:
  SLGWarIncomeUILogic();
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  using Team = PROTO_SOCIAL_SLG_WAR::TSLGWarTeam;
  // One row of the list. The own tab has one entry for each stationed team, so a grid with two of
  // them appears twice.
  struct Entry {
    int grid = 0;
    Ref<Team> team;   // none: a place of the country
  };
  // Its clicks work on mEntry and not on a row number, so they still mean the place shown after
  // the list is sorted anew.
  struct Item : GUIGridCell {
    void UpdateItem(const Entry& entry);
    void OnClickBeStationedBtn();
    void OnClickFastBtn();
    void OnClickLand();
    Child<Sprite> mLandIcon{this, "LandIconSprite"};
    Child<Label> mLandName{this, "LandName"}, mLandPos{this, "LandPos"}, mCurPlayerNum{this, "CurPlayerNum"},
        mOccupationTime{this, "OccupationTime"};
    GUIGrid<NewSimpleItemBase> mRewards{this, "RewardGrid", "goItem"};
    // One button serves both kinds of entry: it calls back a team if there is one, and otherwise
    // gives up the country's grid.
    Click mGiveUp{this, "BeStationedBtn", &Item::OnClickBeStationedBtn, "ID_SlgWarIncomeGiveupbtntxt"},
        mFast{this, "FastBtn", &Item::OnClickFastBtn, "ID_SlgWarIncomeFastbtntxt"},
        mLand{this, "LandIconSprite", &Item::OnClickLand};
    Entry mEntry;
  };
  // Tied to the order of the labels in ReloadDatas; any other index lists the country's places.
  bool IsOwnTab() const { return mTabs.CurTagIndex() == 0; }
  // Changes mEntries alone. The grid has to be filled again afterwards, as ShowItem looks up rows
  // without checking them.
  void ListEntries();
  void ShowItem(Item& item, int row);
  void OnTab(int);
  void OnClickFlashback();
  void OnClickGetBtn();
  void OnClickLookBtn() { OpenByName("NationalWarProceedsItemUILogic"); }

  Child<Label> mTitle{this, "Title", "ID_SLGWAR_BuffReward"};
  TagUI<LabelledTag> mTabs{this, "TabGrid", &SLGWarIncomeUILogic::OnTab};
  GUIGrid<Item> mLandGrid{this, "landGrid", &SLGWarIncomeUILogic::ShowItem, "landItem"};
  Click mClose{this, "btnClose", &SLGWarIncomeUILogic::OnClose},
      mFlashback{this, "FlashbackBtn", &SLGWarIncomeUILogic::OnClickFlashback},
      mGet{this, "GetBtn", &SLGWarIncomeUILogic::OnClickGetBtn, "ID_SlGWarGetAwardBtn"},
      mLook{this, "LookBtn", &SLGWarIncomeUILogic::OnClickLookBtn, "ID_SlGWarLookAwardBtn"};
  // News of grids and news of the player's teams both rebuild the list.
  WhileShown mNews, mTeams;
  List<Entry> mEntries;
  bool mIsBackwards = false;   // the richest places first
};
