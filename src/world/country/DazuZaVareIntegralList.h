// The members of one of a country's fleets, and what each has given this month.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_COMMON {
struct TRoleInfo;
}

// Opened through Show, which sets the fleet first; opening it directly would keep the fleet of the
// last call.
class DazuZaVareIntegralList : public Screen {
 public:
  static void Show(const std::string& fleet);
  DazuZaVareIntegralList();
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct Member : GUIGridCell {
    Child<Label> mName{this, "Name"}, mTitle{this, "ItemTitle"}, mPosition{this, "ItemPos"}, mScore{this, "ItemScore"};
    Node mOwn{this, "Own"};
  };
  void OnMembers();
  void ShowMember(Member& cell, int row);

  Child<Label> mTitle{this, "Title", "ID_StdSLGCountry_Details01"};
  // The headings follow the order of the labels in Member: name, title, position, score.
  Child<Label> mHeads[4]{{this, "NameHead", "ID_Guild_GuildMember"},
                         {this, "TitleHead", "ID_SLG_nobilityRank"},
                         {this, "PosHead", "ID_Guild_Job"},
                         {this, "ScoreHead", "ID_StdSLGCountry_Details02"}};
  GUIGrid<Member> mGrid{this, "Grid", &DazuZaVareIntegralList::ShowMember};
  Click mClose{this, "RewardCloseButton", &DazuZaVareIntegralList::OnClose, nullptr, "SLGClick"};
  WhileShown mNews, mRoles;
  // The key into FleetMemberInfos, for both the request and the redraw.
  std::string mFleetid;
  // Rebuilt and sorted at each ReloadDatas; a row of mGrid is an index into it.
  List<Ref<PROTO_COMMON::TRoleInfo>> mMembers;
};
