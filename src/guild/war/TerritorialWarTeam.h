// A team of the fleet: its captain, and whoever sails with him. Fragment `ClanTeamRow`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_FLEET_CLANWARS {
struct TMember;
struct TTeam;
}

// What the war's lists show of a member besides his name.
struct WarSailor : GUIGridCell {                                             // TerritorialWarMember
  void UpdateMemberInfo(const Ref<PROTO_FLEET_CLANWARS::TMember>& member);   // none: a free place
  Node mMember{this, "Member"}, mMemberNull{this, "MemberNull"}, mOnLine{this, "OnLine"};
  Child<Label> mName{this, "Name"}, mShipName{this, "ShipName"};
  Child<Sprite> mShipType{this, "ShipType"};
};

class TerritorialWarTeam : public GUIGridCell {
 public:
  void UpdataTeamInfo(const Ref<PROTO_FLEET_CLANWARS::TTeam>& team, int row);   // no team: the row that founds one

 private:
  void OnClickTeam();
  Node mTeamItemNull{this, "TeamItemNull"}, mHaveMember{this, "HaveMember"};
  Child<Label> mNumber{this, "Num"}, mTeamCount{this, "TeamCount"}, mNullLabel{this, "TeamItemNullLabel"};
  Slot<WarSailor> mCaptain{this, "CaptainItem"};
  GUIGrid<WarSailor> mMembers{this, "MemberGrid", "MemberItem"};
  Click mTouch{this, ".", &TerritorialWarTeam::OnClickTeam};
  Ref<PROTO_FLEET_CLANWARS::TTeam> mTeamData;
  int mCurIndex = 0;
};

// The captain comes first; none: the team has none.
List<Ref<PROTO_FLEET_CLANWARS::TMember>> InOrder(const PROTO_FLEET_CLANWARS::TTeam& team);
int MostInTeam();
