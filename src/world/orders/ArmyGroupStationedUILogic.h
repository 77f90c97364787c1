// Which teams shall go: to attack a grid, to hold it, or together with others in a gathering. It also shows who sails
// in a map team.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TSLGWarTeam;
}
namespace PROTO_SOCIAL_SLG_WAR_FIGHTGROUP {
struct TFightGroup;
}

class ArmyGroupStationedUILogic : public Screen {
 public:
  using Rally = PROTO_SOCIAL_SLG_WAR_FIGHTGROUP::TFightGroup;
  enum UILogicType { Fight = 1, BeStationed, Attack, Concentrate, Join, TeamDetails };
  // `isDefence` counts for a new gathering alone; Concentrate and Join are about a gathering that is there.
  static void Show(int grid, UILogicType type, const Ref<Rally>& rally = nullptr, bool isDefence = false);
  static void ShowMapTeam(int grid, const std::string& mapTeam);   // on its way there

  ArmyGroupStationedUILogic();
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  using Team = PROTO_SOCIAL_SLG_WAR::TSLGWarTeam;
  struct ShipPicture : GUIGridCell {
    Child<Texture> mPicture{this, "Picture"};
  };
  struct Member : GUIGridCell {
    void RefreshDate(const Team& team, bool isChosen);
    void OnSelectTop();
    void OnApplyButton();
    Child<Texture> mHeadTexture{this, "HeadTexture"};
    Child<Label> mName{this, "Name"}, mState{this, "State"}, mStrength{this, "Strength"};
    Child<ProgressBar> mStrengthBar{this, "StrengthBar"};
    GUIGrid<ShipPicture> mShips{this, "ShipGrid"};
    Node mSelect{this, "Select"};
    Click mTouch{this, ".", &Member::OnSelectTop};
    Click mApply{this, "ApplyButton", &Member::OnApplyButton, "ID_StdSLGWarjiemianmiaoshu023"};
  };
  bool IsOwnTeams() const { return mType != Concentrate && mType != TeamDetails; }
  bool IsCalledByPlayer() const;
  void AskForTeams();   // of others, once until they have come
  void ListTeams();
  std::size_t MostChosen() const;
  std::string TitleText() const;
  void ShowTime();
  void Choose(const std::string& team);
  List<std::string> ListedTeamsOf(const std::string& role) const;

  // Orders
  void ClickOrder();
  bool HasReadyTeams();
  void Warned(const std::function<void()>& then);   // teams that hold a place leave it
  void Ask(const std::string& question, const std::function<void()>& then, const std::string& title = "");
  void Station();
  void SetOut();
  void CallRally();
  void PayForRally();
  void StartRally(bool isDefence);
  void JoinRally();
  void OnKickOutButton();
  void OnSignOutButton();
  void OnFormationButton();
  void OnRecoveryButton();

  void OnReceiveRallyGone(const std::string& rally);
  void OnReceiveRallyTeams(const std::string& rally);

  Child<Label> mTitle{this, "Title"}, mTarget{this, "Target"}, mCount{this, "Count"}, mNoFormation{this, "NoFormation"};
  GUIGrid<Member> mList{this, "TeamGrid", "Member"};
  Click mClose{this, "CloseButton", &ArmyGroupStationedUILogic::OnClose},
      mOrder{this, "SetOutButton", &ArmyGroupStationedUILogic::ClickOrder},
      mKickOut{this, "KickOutButton", &ArmyGroupStationedUILogic::OnKickOutButton, "ID_SlGWar_jijie003"},
      mSignOut{this, "SignOutButton", &ArmyGroupStationedUILogic::OnSignOutButton, "ID_SlGWar_jijie004"},
      mFormation{this, "FormationButton", &ArmyGroupStationedUILogic::OnFormationButton,
                 "ID_StdSLGWarjiemianmiaoshu018"},
      mRecovery{this, "RecoveryButton", &ArmyGroupStationedUILogic::OnRecoveryButton, "ID_StdSLGWarjiemianmiaoshu021"};
  WhileShown mTeamNews, mRallyGone, mRallyTeams;

  int mGrid = 0;
  UILogicType mType = Attack;
  bool mIsDefence = false, mHasAskedToDepart = false, mHasAskedForTeams = false;
  Ref<Rally> mRally;
  std::string mMapTeam;
  List<Ref<Team>> mTeams;
  List<std::string> mChosen;   // teams, in the order in which they were touched
};
