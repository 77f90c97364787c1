// The guild's members by their damage to its boss, the best or the worst first.
#pragma once
#include "guild/GuildDialog.h"
#include "handlers/guild/guild_boss.h"

namespace PROTO_FLEET_BOSS {
struct TPERSONAINFO;
}

// The list has one order only; mbUpOrDown decides how rows map to it, so turning the view needs no
// other sort and leaves the place numbers as they are.
class GuildBossMemberRankUILogic : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  // Used for the grid's rows and for the player's own row outside it, so the place is passed in
  // and not taken from a cell index.
  struct GuildBossMemberItem : GUIGridCell {
    void ShowMember(const PROTO_FLEET_BOSS::TPERSONAINFO& member, std::size_t place);   // from 0
    Child<Label> mName{this, "NameValue"}, mHurt{this, "HurtValue"}, mShipName{this, "ShipNameValue"},
        mRanking{this, "RankingValue"};
  };
  void OnUpdateItem(GuildBossMemberItem& row, int index);
  // The flag has to turn before ReloadDatas(), which sets the arrow by it and refills the rows.
  // Then the grid returns to its start, where the new first row is.
  void OnUpOrDownButton() {
    mbUpOrDown = !mbUpOrDown;
    ReloadDatas();
    mRankGrid.ShowFromStart();
  }

  GUIGrid<GuildBossMemberItem> mRankGrid{this, "RankGrid", &GuildBossMemberRankUILogic::OnUpdateItem, "RankItem"};
  Slot<GuildBossMemberItem> mMyMemberItem{this, "MyRankItem"};
  Child<Sprite> mUpOrDown{this, "UpOrDown"};
  Click mUpButton{this, "UpButton", &GuildBossMemberRankUILogic::OnUpOrDownButton};
  Node mNobody{this, "IfEmpty"};
  Click mCloseButton{this, "CloseButton", &GuildBossMemberRankUILogic::OnClose};
  // OnUpdateItem() indexes into this without a test, so the grid must be refilled whenever its
  // size changes, as ReloadDatas() does.
  List<Ref<PROTO_FLEET_BOSS::TPERSONAINFO>> mFleetMembers;   // the best first
  bool mbUpOrDown = true;                                    // so are the rows
  WhileShown mNews{this, &GuildBossMemberRankUILogic::ReloadDatas, OnDelegateReceiveBossPersonalInfo};
};
