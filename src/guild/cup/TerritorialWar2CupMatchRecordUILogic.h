// Cups that are over: how the fleets came in, and the best captains. A touch on a fleet shows what its members did.
#pragma once
#include "handlers/guild/guild_cup.h"
#include "ui/cells/DropDown.h"
#include "ui/framework/screen.h"

namespace PROTO_CW_CUP {
// The names alone are enough for the references and Refs below. Code that reads their fields needs
// the full message header.
struct TCWC_Player_Detail;
struct TFleetRecord;
}

class TerritorialWar2CupMatchRecordUILogic : public Screen {
 public:
  TerritorialWar2CupMatchRecordUILogic();
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  // The cell keeps no record of its own. A touch hands its index to the screen's ShowMembers, so
  // the row number is all that ties a cell to a fleet.
  struct Tw2CupMatchTeamItem : GUIGridCell {
    void OnClick() { Owner<TerritorialWar2CupMatchRecordUILogic>().ShowMembers(Index()); }
    Child<Sprite> mPlace{this, "bg"};
    Child<Label> mName{this, "NameLabel"}, mNumber{this, "Number"}, mScore{this, "Score"};
    Click mTouch{this, ".", &Tw2CupMatchTeamItem::OnClick};
  };
  struct Tw2CupMatchRecordPlayerItem : GUIGridCell {
    void Show(const Ref<PROTO_CW_CUP::TCWC_Player_Detail>& player);
    Node mHero{this, "Hero"};
    Child<Label> mRole{this, "RoleName"}, mName{this, "NameLabel"};
    Child<Texture> mShip{this, "ShipIcon"}, mHead{this, "HeadIcon"};
  };
  void Choose(std::uint32_t cup);
  void ShowMembers(int row);
  void OnFleets(const PROTO_CW_CUP::TSM_CWCUP_FLEET_RECORD& record);
  void OnBest(const PROTO_CW_CUP::TSM_CWCUP_MEMBER_BEST& best);

  Child<Label> mTitle{this, "Title", "ID_TW2BattleOldInfoButtonText"}, mBestFleet{this, "FirstFleetName"};
  Click mClose{this, "CloseButton", &TerritorialWar2CupMatchRecordUILogic::OnClose};
  Slot<DropDown> mCups{this, "RecordScreening"};
  // One cell type serves all three honours, since each shows a single captain with the same labels
  // and pictures.
  Slot<Tw2CupMatchRecordPlayerItem> mMvp{this, "MVPPanel"}, mKiller{this, "KillPanel"}, mHelper{this, "HelpKillPanel"};
  GUIGrid<Tw2CupMatchTeamItem> mFleets{this, "TeamGrid", "TeamItem"};
  // Fleet records and best captains come by separate messages with a handler each, so neither
  // handler can count on the other having run.
  WhileShown mFleetNews{this, &TerritorialWar2CupMatchRecordUILogic::OnFleets, OnDelegateReceiveCwcubFleetRecord};
  WhileShown mBestNews{this, &TerritorialWar2CupMatchRecordUILogic::OnBest, OnDelegateReceiveCwcubMemberBest};
  // It is 0 until a cup has been set.
  std::uint32_t mCup = 0;
  List<Ref<PROTO_CW_CUP::TFleetRecord>> mRecords;
};
