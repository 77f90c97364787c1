// Another member of the team: who he is, what he brings along, and what can be done with him. Teams that are kept
// elsewhere derive from it.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/social/social_team.h"
#include "handlers/worldmap/country_roles.h"
#include "ui/common/PopUp.h"
#include "ui/framework/ends_with.h"

class SocialTeamMemberInfo : public PopUp {
 public:
  struct Shown {
    std::string roleId;
    std::function<void(const std::string& name)> whisper;
  };
  void OnOpen(const Any& param) override;   // a Shown
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 protected:
  virtual Ref<PROTO_SOCIAL_TEAM::stTeamMember> MemberOf(const std::string& role) const;   // none: he isn't in it
  virtual void Kick(const std::string& role);
  struct Ladder {
    std::int64_t score = 0;
    std::uint32_t fights = 0, wins = 0;
  };
  virtual Ladder LadderOf(const PROTO_COMMON::TRoleInfo& role) const;   // the team's where there are two

 private:
  struct Fact : GUIGridCell {
    Child<Label> mName{this, "Name"}, mValue{this, "Value"};
  };
  void OnAddFriend();
  void OnPrivateFriend();
  void OnKick();
  Shown mShown;

  Child<Label> mPlayerName{this, "PlayerName"}, mServerName{this, "ServerName"};
  Child<Label> mFlower{this, "Flower"}, mEgg{this, "Egg"};
  GUIGrid<Fact> mFacts{this, "Facts"};
  Click mClose{this, "MaskBg", &SocialTeamMemberInfo::OnClose};
  Click mKick{this, "CloseButton", &SocialTeamMemberInfo::OnKick, "ID_Team_Kick"};
  Click mPrivateFriend{this, "PrivateFriend", &SocialTeamMemberInfo::OnPrivateFriend, "ID_PrivateFriend001"};
  Click mAddFriend{this, "AddFriend", &SocialTeamMemberInfo::OnAddFriend, "ID_AddFriend001"};
  WhileShown mChanges{this,
                      &SocialTeamMemberInfo::ReloadDatas,
                      OnDelegateReceiveSocialTeamChange,
                      OnDelegateReceiveSocialTeamQuit,
                      OnReceiveQueryRoleInfoBat,
                      OnDelegateReciveSLGCountryRoleInfo};
  EndsWith mOver{this, OnDelegateReceiveSocialTeamDelete};
};
