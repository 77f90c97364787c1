/*
 * Shows one war team seat by seat and lets a touch on a seat choose who takes it. Edit puts the
 * team id and number on the dialog before opening it; ReloadDatas then looks the team up in the
 * ClanWar data on each refresh, and the seats read mTeam back from the dialog when touched. An
 * empty mTeam stands for a team still being founded, until OnCreated fills it in from the server's
 * answer.
 */
#include "guild/war/TerritorialWarEditorTeam.h"

#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "data/global/matches/clan_war.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "guild/war/TerritorialWarTeamSelect.h"
#include "guild/war/war_rules.h"
using namespace PROTO_FLEET_CLANWARS;

const TemplateOf<TerritorialWarEditorTeam> kTemplate{"TerritorialWarEditorTeam"};

void TerritorialWarEditorTeam::Edit(const std::string& team, int number) {
  auto& editor = GetUI<TerritorialWarEditorTeam>();
  editor.mTeam = team;
  editor.mNumber = number;
  // A captain remembered from an earlier founding must go, or OnCreated could take his new team
  // for this one.
  editor.mFounder.clear();
  Open<TerritorialWarEditorTeam>();
}
void TerritorialWarEditorTeam::ReloadDatas() {
  const auto team = Datas<ClanWar>().GetClanWarTeamDataById(mTeam);
  // An id that finds no team means it is gone, so the dialog closes; an empty id passes and shows
  // empty seats.
  if (!mTeam.empty() && !team) {
    ShowToast(Localise("ID_TerritorialWarPowerDesc4"));
    return Close();
  }
  mTitle->text = Localise("ID_TerritorialWarEditerTeamTitle", mNumber);
  const auto members = team ? InOrder(*team) : List<Ref<TMember>>();
  // One seat is kept even if MostInTeam() gives 0, so a captain can still be chosen. With 5 seats
  // and 3 members, seats 3 and 4 get nullptr.
  mSeats.Fill(std::size_t(std::max(MostInTeam(), 1)), [&](Seat& seat, int i) {
    seat.UpdateInfo(std::size_t(i) < members.size() ? members[std::size_t(i)] : nullptr, i == 0);
  });
  mDisband.SetActive(team && IsWarOfficer());
}
void TerritorialWarEditorTeam::Seat::UpdateInfo(const Ref<TMember>& member, bool isCaptain) {
  UpdateMemberInfo(member);
  mIsCaptain.SetActive(isCaptain);
  if (!member) return;
  mIcon->path = GameUtil::BigHeadIcon(int(member->headicon));
  mStars->spriteName = PlayerShipHelper::GetHugeStarNew(int(member->Level));
}

void TerritorialWarEditorTeam::Seat::OnClickItem() {
  const std::string& team = Owner<TerritorialWarEditorTeam>().mTeam;
  const bool isCaptain = Datas<ClanWar>().IsTheClanWarTeamCaptain(team, Datas<Player>().RoleId());
  // Seat 0 is the captain's and needs a war officer. The others need a team that exists, and then
  // an officer or that team's own captain.
  if (Index() == 0)
    IsWarOfficer() ? ChooseTeamCaptain(team) : ShowToast(Localise("ID_TerritorialWarPowerDesc2"));
  else if (team.empty())
    ShowToast(Localise("ID_TerritorialWarPowerDesc1"));
  else
    IsWarOfficer() || isCaptain ? ChooseTeamMembers(team) : ShowToast(Localise("ID_TerritorialWarPowerDesc3"));
}
// Others found teams, too.
void TerritorialWarEditorTeam::OnCreated(const TSM_CLANWARS_CREATETEAM& created) {
  // Only the creation led by the awaited captain is taken over; mTeam is set before the reload so
  // that it finds the new team.
  if (mTeam.empty() && !mFounder.empty() && ToText(created.team->leaderid) == mFounder)
    mTeam = ToText(created.team->teamid);
  ReloadDatas();
}
void TerritorialWarEditorTeam::DisbandedButton() {
  SendToServerClanWarsDeleteTeam(mTeam);
  Close();
}
