// A team of the fleet, place by place: a touch chooses who takes it.
#pragma once
#include "guild/war/TerritorialWarTeam.h"
#include "handlers/matches/clan_wars.h"
#include "ui/common/PopUp.h"

class TerritorialWarEditorTeam : public PopUp {
 public:
  static void Edit(const std::string& team, int number);   // no team: a new one
  void ReloadDatas() override;
  void AwaitTeamOf(const std::string& captain) { mFounder = captain; }   // who was just made captain of the new one

 private:
  struct Seat : WarSailor {
    void UpdateInfo(const Ref<PROTO_FLEET_CLANWARS::TMember>& member, bool isCaptain);
    void OnClickItem();
    Child<Texture> mIcon{this, "IconTexture"};
    Child<Sprite> mStars{this, "StarLVSprite"};
    Node mIsCaptain{this, "IsCaptain"};
    Click mTouch{this, ".", &Seat::OnClickItem};
  };
  void OnCreated(const PROTO_FLEET_CLANWARS::TSM_CLANWARS_CREATETEAM& created);
  void DisbandedButton();

  Child<Label> mTitle{this, "EditorTeamTitle"}, mDesc{this, "EditorTeamDesc", "ID_TerritorialWarEditerTeamDesc"};
  GUIGrid<Seat> mSeats{this, "TeamGrid", "MemberItem"};
  Click mClose{this, "EditorCloseButton", &TerritorialWarEditorTeam::OnClose},
      mDisband{this, "DisbandedTeam", &TerritorialWarEditorTeam::DisbandedButton, "ID_DisbandTeam"};
  WhileShown mNews{this, &TerritorialWarEditorTeam::ReloadDatas, OnDelegateOnReceiveClanWarsChangeTeam,
                   OnDelegateOnReceiveClanWarsDeleteTeam, OnDelegateOnReceiveUpdateMemberMainShip};
  WhileShown mCreated{this, &TerritorialWarEditorTeam::OnCreated, OnDelegateOnReceiveClanWarsCreateTeam};
  std::string mTeam, mFounder;   // mTeam empty: it is being founded
  int mNumber = 0;
};
