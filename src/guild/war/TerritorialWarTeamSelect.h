// Members of the fleet to choose from: who leads a team, who belongs to it, who gets a weapon.
#pragma once
#include "handlers/matches/clan_wars.h"
#include "ui/cells/VIPItem.h"
#include "ui/common/PopUp.h"

namespace PROTO_CLIENT_FLEET {
struct TMember;
}

void ChooseTeamCaptain(const std::string& team);   // no team: of a new one
void ChooseTeamMembers(const std::string& team);
void ChooseWeaponHolder(const std::string& weapon);

class TerritorialWarTeamSelect : public PopUp {
 public:
  struct Choice {
    std::string title, about;   // `about` stands above the list
    std::string team;           // the list goes with it; empty: it belongs to none
    std::size_t most = 1;
    std::function<bool(const std::string& role)> isOffered, isTicked;
    std::function<void(const List<std::string>& roles)> confirm;
  };
  static void Ask(Choice choice);
  void ReloadDatas() override;

 private:
  struct Member : GUIGridCell {
    void UpdateItemData(const PROTO_CLIENT_FLEET::TMember& member, bool isTicked);
    void OnClickSelect();
    Child<Label> mName{this, "FriendName"}, mShipName{this, "ShipName"}, mWeaponName{this, "WeaponName"};
    Child<Sprite> mStar{this, "Star"}, mLadder{this, "SprotsIcon"}, mShipType{this, "ShipType"};
    Slot<VIPItem> mVip{this, "VIPPanel"};
    Node mTick{this, "Tick"}, mSelect{this, "Select"};
    Click mTouch{this, ".", &Member::OnClickSelect};
    std::string mRole;
  };
  void ShowMember(Member& cell, int row);
  void OnDeleted(const PROTO_FLEET_CLANWARS::TSM_CLANWARS_DELETETEAM& deleted);
  void OnClickInvite();

  Child<Label> mTitle{this, "SelectGuild"}, mAbout{this, "WeaponName"}, mCount{this, "GuildNumber"};
  GUIGrid<Member> mMembers{this, "GuildGrid", &TerritorialWarTeamSelect::ShowMember, "GuildItem"};
  Click mClose{this, "InviteCloseButton", &TerritorialWarTeamSelect::OnClose},
      mInvite{this, "InviteButton", &TerritorialWarTeamSelect::OnClickInvite, "ID_TerritorialWar_TrueSelect"};
  WhileShown mDeleted{this, &TerritorialWarTeamSelect::OnDeleted, OnDelegateOnReceiveClanWarsDeleteTeam};
  Choice mChoice;
  List<std::string> mTicked;   // roles
};
