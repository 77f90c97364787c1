// The player's teams of the sea war. What he changes is kept beside them until he saves it; a team that is out can't be
// changed.
#pragma once
#include "ui/framework/screen.h"
#include "world/gains/NationalWarUseItemUILogic.h"
#include "world/teams/TeamEditor.h"
#include "world/teams/TeamView.h"

class SLGMapFormationUILogic : public Screen, public TeamEditor {
 public:
  SLGMapFormationUILogic();
  bool IsHidePreUI() const override { return true; }
  void OnOpen(const Any& param) override;   // a team's id; none: the one that was shown last
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;
  void AddShips(const List<std::uint32_t>& ships);   // onto free places, as far as they go

  bool MayChange() override;
  std::uint32_t ShipAt(int place) override;
  void Put(int place, std::uint32_t ship) override;
  std::uint32_t Leader() override;
  void Lead(std::uint32_t commander) override;
  int TeamLedBy(std::uint32_t commander) const override;
  void ChooseShip(int place) override;
  void ChooseCommander() override;
  void TeamChanged() override { ReloadDatas(); }

 private:
  using Team = PROTO_SOCIAL_SLG_WAR::TSLGWarTeam;
  struct TeamButton : GUIGridCell {
    void Show(const Team& team, bool isChosen);
    void OnClick();
    Child<Label> mLabel{this, "Label"}, mCount{this, "Count"};
    Click mTouch{this, ".", &TeamButton::OnClick};
  };
  Ref<Team> Now() const;   // as it stands before the player; none: there are no teams yet
  void Send(const Ref<Team>& team, const char* doneText);
  void ClickSave();
  void ClickClear();
  void ClickHelp();
  void ClickRecovery() { UseItems(NationalWarUseItemUILogic::Recover); }
  void ClickStrengthen() { UseItems(NationalWarUseItemUILogic::Strengthen); }
  void UseItems(int kind);
  void SaveAll();
  void Leave();
  void OnReciveTeamUpdate(const Team& team);
  void UpdateHpTimeTip();

  Child<Label> mTitle{this, "Title", "ID_SLGWAR_TeamTitle"}, mTimeTips{this, "TimeTips"};
  GUIGrid<TeamButton> mFormations{this, "FormationGrid", "Formation"};
  Slot<TeamView> mTeam{this, "."};
  Slot<TeamBuffs> mBuffEffectProperty{this, "."};
  Click mClose{this, "CloseButton", &SLGMapFormationUILogic::OnClose, nullptr, "SLGClick"},
      mInfo{this, "InfoBtn", &SLGMapFormationUILogic::ClickHelp, nullptr, "SLGClick"},
      mSave{this, "StartUsing", &SLGMapFormationUILogic::ClickSave, "ID_SLGWAR_TeamSave", "SLGClick"},
      mClear{this, "Clear", &SLGMapFormationUILogic::ClickClear, "ID_SLGWAR_TeamClear", "SLGClick"},
      mRecovery{this, "Recovery", &SLGMapFormationUILogic::ClickRecovery, "ID_StdSLGWarjiemianmiaoshu021"},
      mStrengthen{this, "Strengthen", &SLGMapFormationUILogic::ClickStrengthen, "ID_StdSLGWarTeamStrengthen"};
  WhileShown mNews, mTeams;

  std::string mTeamId;
  struct Request {   // waits for its answer
    Ref<Team> team;
    const char* doneText = nullptr;
  } mRequest;
  float mDealy = 0;
};
