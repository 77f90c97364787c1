// Saved teams: the one of convoys, and those of the board of voyages, which opens this for a place to fight for or to
// hold.
#pragma once
#include "ui/framework/screen.h"
#include "world/teams/TeamEditor.h"
#include "world/teams/TeamView.h"

// The screen is itself the editor of the team it shows: it supplies the team type, and TeamChanged
// draws it again.
class FormationUILogic : public Screen, public SavedTeamEditor {
 public:
  enum FormationType : std::uint32_t { Edit = 1, AttackArena = 2, GarrisonArena = 3 };
  static void ShowFormation(std::uint32_t grid, std::uint32_t team, std::uint32_t formationType, int teamType);

  FormationUILogic();
  bool IsHidePreUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  int GetTeamType() const override { return param.TeamType; }
  void TeamChanged() override { ReloadDatas(); }

 private:
  // What the screen was opened for. Square and purpose stay as given, while TeamType follows the
  // chosen team.
  struct FormationParam {
    std::uint32_t GirdId = 0, NowFormationType = Edit;
    int TeamType = 1;   // ETeamEscort
  };
  // Type and number are needed together, since a convoy team and a board team can have the same
  // number.
  struct Choice {
    int type = 0;
    std::uint32_t team = 0;
  };
  struct FormationBtn : GUIGridCell {
    // Uses the button's index to find its Choice, so buttons and mChoices must keep the same
    // order.
    void OnClick();
    Child<Label> mLabel{this, "Label"}, mCount{this, "Count"};
    Click mTouch{this, ".", &FormationBtn::OnClick};
  };
  void ListTeams();
  void ClickStartUsing();
  void ClickHelp();

  Child<Label> mTitle{this, "Title", "ID_RichManLineupBaoTi"};
  GUIGrid<FormationBtn> mFormations{this, "FormationGrid", "Formation"};
  Slot<TeamView> mTeam{this, "."};
  Click mClose{this, "CloseButton", &FormationUILogic::OnClose, nullptr, "SLGClick"},
      mInfo{this, "InfoBtn", &FormationUILogic::ClickHelp, nullptr, "SLGClick"},
      mStartUsing{this, "StartUsing", &FormationUILogic::ClickStartUsing, "ID_RichManLineupButton", "SLGClick"};
  WhileShown mNews;
  FormationParam param;
  // Rebuilt by ListTeams at each ShowUI; button i stands for element i.
  List<Choice> mChoices;
};
