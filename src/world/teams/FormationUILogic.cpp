/*
 * Lets the player choose, edit and use a saved team. ShowFormation sets the current team and the
 * purpose, ShowUI refreshes the teams and lists the choices, and ReloadDatas draws the buttons and
 * the chosen team. The team number lives in WorldMapTeams and its type in param, so both must
 * change together. ClickStartUsing saves the team and, unless the purpose is Edit, uses it for the
 * square.
 */
#include "world/teams/FormationUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/rich_man.h"
#include "data/global/worldmap/teams.h"
#include "engine/lang/localise.h"
#include "engine/scene/routine.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/rich_man.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdRichManCheckerBoard.h"
#include "ui/common/help.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

const TemplateOf<FormationUILogic> kTemplate{"FormationFrame"};

// Returns a reference, so assigning to it changes the number shared through WorldMapTeams.
static std::uint32_t& TeamNow() { return Datas<WorldMapTeams>().NowSLGTeamId; }

FormationUILogic::FormationUILogic() : mNews(this, &FormationUILogic::ReloadDatas, OnDelegateReciveSLGTeamData) {}

void FormationUILogic::ShowFormation(std::uint32_t grid, std::uint32_t team, std::uint32_t formationType,
                                     int teamType) {
  TeamNow() = team;
  GetUI<FormationUILogic>().param = {grid, formationType, teamType};
  Open<FormationUILogic>();
}

void FormationUILogic::ShowUI(const Any& shown) {
  Datas<WorldMapTeams>().UpDateTeam();
  // The choices are made before the base class shows the screen, and ReloadDatas only reads them.
  ListTeams();
  Screen::ShowUI(shown);
}

static bool HoldsArena(std::uint32_t team) {         // one of the board's
  constexpr std::uint32_t kFirst = 12, kLast = 18;   // kinds of squares
  // Looks for a square of these kinds that the player owns and whose second parameter is this
  // team. The size is tested first, as Param may be shorter.
  for (const auto& [id, square] : Datas<RichMan>().RichManGirdInfo)
    if (square->GirdType >= kFirst && square->GirdType <= kLast &&
        ToText(square->GirdOwner) == Datas<Player>().RoleId() && square->Param.size() > 1 && square->Param[1] == team)
      return true;
  return false;
}
void FormationUILogic::ListTeams() {
  constexpr int kBoardTeams = 51;   // how many there are
  const auto board = FindMetaData<StdRichManCheckerBoard>(kBoardTeams);
  mChoices.clear();
  // Edit lists every kind of team; otherwise only the kind asked for is offered. A team that holds
  // an arena is left out for an attack, but not for a garrison.
  if (param.NowFormationType == Edit || param.TeamType == ETeamEscort)   // the one that sails
    mChoices.push_back({ETeamEscort, Datas<WorldMapTeams>().GetDefaultTeamIndex(ETeamEscort)});
  for (std::uint32_t team = 0; board && int(team) < board->Value; ++team)
    if (param.NowFormationType == Edit ||
        (param.TeamType == ETeamRichMan && (param.NowFormationType != AttackArena || !HoldsArena(team))))
      mChoices.push_back({ETeamRichMan, team});
  const auto isNow = [&](const Choice& choice) { return choice.type == param.TeamType && choice.team == TeamNow(); };
  // If the current team is not on offer, the first choice takes its place. With no choices at all,
  // type and number stay as they were.
  if (!mChoices.empty() && !AnyOf(mChoices, isNow)) {
    param.TeamType = mChoices[0].type;
    TeamNow() = mChoices[0].team;
  }
}

void FormationUILogic::ReloadDatas() {
  mFormations.Fill(mChoices.size(), [&](FormationBtn& button, int i) {
    const Choice& choice = mChoices[std::size_t(i)];
    const bool isNow = choice.type == param.TeamType && choice.team == TeamNow();
    button.mTouch->normalSprite = isNow ? "shahe_anniu4" : "shahe_anniu5";
    // Board teams are counted from 0 but named from 1.
    button.mLabel->text = choice.type == ETeamEscort ? Localise("ID_LineupConvoyDescribe")
                                                     : Localise("ID_RichManSlgTeam", choice.team + 1);
    button.mCount->text = "";
  });
  mTeam->ShowSavedTeam(Leader(), Datas<WorldMapTeams>().GetEscortWarshipList(param.TeamType, TeamNow()));
}
void FormationUILogic::FormationBtn::OnClick() {
  auto& screen = Owner<FormationUILogic>();
  const Choice& choice = screen.mChoices[std::size_t(Index())];
  screen.param.TeamType = choice.type;
  TeamNow() = choice.team;
  screen.ReloadDatas();
}

static Routine AttackSoon(std::uint32_t grid) {   // once the server has the team
  co_await Seconds(1);
  OnSendToServerRICH_MAN_AREAN(grid, TeamNow(), PROTO_SOCIAL_RICH_MAN::EAreanChangeType_Attack);
}
void FormationUILogic::ClickStartUsing() {
  // Without team data a message appears, nothing is sent and the screen stays open.
  const auto team = Datas<WorldMapTeams>().GetTCltTeamData(param.TeamType, TeamNow());
  if (!team) return ShowToast(Localise("ID_RichManLineupNotNull"));
  // The team is sent before the request that uses it. For Edit, saving is all, and the screen
  // stays open.
  SendToServerSLGCountryCOUNTRY_SAVE_TEAMDATA(param.TeamType, team);
  if (param.NowFormationType == Edit) return;
  if (param.NowFormationType == GarrisonArena)
    OnSendToServerRICH_MAN_OCCUPY_AREAN(param.GirdId, TeamNow());
  else
    AttackSoon(param.GirdId);
  Close();
}
void FormationUILogic::ClickHelp() { ShowHelp("ID_RichManLineupHelp"); }
