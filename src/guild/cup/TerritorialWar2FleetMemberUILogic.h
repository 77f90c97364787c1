// Who of the fleet is there, to be called into the cup's team.
#pragma once
#include "handlers/guild/guild.h"
#include "ui/common/PopUp.h"

namespace PROTO_CLIENT_FLEET {
struct TMember;
}

class TerritorialWar2FleetMemberUILogic : public PopUp {
 public:
  void ReloadDatas() override;

 private:
  struct TWFleetMemberItem : GUIGridCell {
    Child<Label> mName{this, "Name"}, mState{this, "State"};
    Node mGround{this, "BG"};
  };
  void ShowMember(TWFleetMemberItem& cell, int row);

  Child<Label> mTitle{this, "Title", "ID_Guild_GuildMember"};
  Click mClose{this, "CloseButton", &TerritorialWar2FleetMemberUILogic::OnClose};
  GUIGrid<TWFleetMemberItem> mList{this, "FleetMemberGrid", &TerritorialWar2FleetMemberUILogic::ShowMember,
                                   "FleetMemberItem"};
  // Guild news runs the whole reload, because a member who comes or goes changes the order of the
  // rows and not just one label.
  WhileShown mNews{this, &TerritorialWar2FleetMemberUILogic::ReloadDatas, DelegateOnReceiveGuildRefreshUI};
  // In the order shown: row n of the grid is entry n here. Change it only together with a new
  // Fill.
  List<Ref<PROTO_CLIENT_FLEET::TMember>> mMembers;
};
