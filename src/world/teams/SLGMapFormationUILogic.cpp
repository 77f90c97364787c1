/*
 * Lets the player arrange his war teams and send them to the server. Now() gives the team as he is
 * editing it, GetRoleTeamWar() the saved one, whose status decides whether he may change it. Edits
 * go into Datas<WarTeams>() under mTeamId, and ReloadDatas draws the screen from there. A save or
 * a clear goes out through Send, which keeps a copy; OnReciveTeamUpdate compares updates with it
 * before it reports success.
 */
#include "world/teams/SLGMapFormationUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/crew/members.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/worldmap/war_teams.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/worldmap/world_map.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "ui/common/help.h"
#include "world/gains/NationalWarUseItemUILogic.h"
#include "world/teams/SandTableWarSelectShipUILogic.h"
#include "world/teams/war_team_texts.h"
using PROTO_SOCIAL_SLG_WAR::TSLGWarTeam;

const TemplateOf<SLGMapFormationUILogic> kTemplate{"SLGMapFormationFrame"};

SLGMapFormationUILogic::SLGMapFormationUILogic()
    : mNews(this, &SLGMapFormationUILogic::OnReciveTeamUpdate, OnReceiveSLGRoleTeamUpdate),
      mTeams(this, &SLGMapFormationUILogic::ReloadDatas, OnReceiveSLGRoleTeamList) {}

void SLGMapFormationUILogic::OnOpen(const Any& param) {
  if (const auto* id = param.TryGet<std::string>()) mTeamId = *id;
}
void SLGMapFormationUILogic::ShowUI(const Any& param) {
  // Forgets a request that was still waiting when the screen was last shown, so its late answer
  // brings no toast.
  mRequest = {};
  if (Datas<WarTeams>().RoleWarTeam.empty()) SendSLGGetRoleTeamList();
  Screen::ShowUI(param);
}

Ref<TSLGWarTeam> SLGMapFormationUILogic::Now() const { return Datas<WarTeams>().GetSettingTeamWar(mTeamId); }

void SLGMapFormationUILogic::ReloadDatas() {
  const auto& teams = Datas<WarTeams>().RoleWarTeam;
  // An id that finds no team gives way to the first team. This comes before the grid is filled,
  // which marks the button of mTeamId.
  if (!Now() && !teams.empty()) mTeamId = teams[0]->TeamID;
  mFormations.Fill(teams.size(),
                   [&](TeamButton& button, int i) { button.Show(*teams[i], ToText(teams[i]->TeamID) == mTeamId); });
  const auto team = Now();
  mTeam->ShowWarTeam(team ? *team : TSLGWarTeam{});
  // The effects come from the saved team, not from the one with the player's changes.
  const auto saved = Datas<WarTeams>().GetRoleTeamWar(mTeamId);
  mBuffEffectProperty->ReloadDatas(saved ? saved->Effects : EscorShipItem::Effects());
  UpdateHpTimeTip();
}

void SLGMapFormationUILogic::TeamButton::Show(const TSLGWarTeam& team, bool isChosen) {
  mTouch->normalSprite = isChosen ? "shahe_anniu4" : "shahe_anniu5";
  mLabel->text = NameOfWarTeam(team);
  mCount->text = Datas<WarTeams>().IsSettingTeamNotSave(team.TeamID) ? "*" : StateOfWarTeam(team);
}
void SLGMapFormationUILogic::TeamButton::OnClick() {
  auto& screen = Owner<SLGMapFormationUILogic>();
  screen.mTeamId = Datas<WarTeams>().RoleWarTeam[std::size_t(Index())]->TeamID;
  screen.ReloadDatas();
}

void SLGMapFormationUILogic::OnUpdate() {
  // Refreshes about five times a second: at 60 frames a second mDealy takes some 12 frames to fall
  // from 0.2 to 0.
  mDealy -= gClock.delta;
  if (mDealy > 0) return;
  mDealy = 0.2f;
  if (const auto team = Now()) mTeam->UpdateStrengths(*team);
  if (mBuffEffectProperty->Update()) ReloadDatas();
  UpdateHpTimeTip();
}
void SLGMapFormationUILogic::UpdateHpTimeTip() {
  std::uint32_t end = 0;
  if (const auto team = Now())
    for (const auto& ship : team->WarshipList) end = std::max(end, ship->RecoverEndTime);
  // The latest end counts: ends of 1000 and 1300 at time 900 leave 400. Without a team or a
  // recovering ship the difference is negative, which hides the tip.
  const std::int64_t left = std::int64_t(end) - CurServerTime();
  mTimeTips.SetActive(left > 0);
  mTimeTips->text = Localise("ID_SLGWar_RecoverLeftTime") + "\n" + GameUtil::FormatVavUzTimerString2(left);
}

// What the player changes

bool SLGMapFormationUILogic::MayChange() {
  const auto team = Datas<WarTeams>().GetRoleTeamWar(mTeamId);
  if (team && team->Status == TeamWaits) return true;
  ShowMessageError("ID_SLGWAR_TeamShipChangeTips", true);
  return false;
}
std::uint32_t SLGMapFormationUILogic::ShipAt(int place) {
  const auto ship = Datas<WarTeams>().GetRoleSettingTeamWarShip(mTeamId, place);
  return ship ? ship->WarshipStdId : 0;
}
void SLGMapFormationUILogic::Put(int place, std::uint32_t id) {
  const auto ship = id ? Datas<Warships>().GetWarship(int(id)) : nullptr;
  Datas<WarTeams>().SetRoleSettingTeamWarShipId(mTeamId, place, id, ship ? ship->Rank() : 0);
}
std::uint32_t SLGMapFormationUILogic::Leader() {
  const auto team = Now();
  return team ? team->CommandID : 0;
}
void SLGMapFormationUILogic::Lead(std::uint32_t id) {
  const auto commander = id ? Datas<Members>().GetMemberProp(int(id)) : nullptr;
  Datas<WarTeams>().SetRoleTeamSettingCommonderId(mTeamId, id, commander ? commander->stage : 0);
}
int SLGMapFormationUILogic::TeamLedBy(std::uint32_t commander) const {
  return Datas<WarTeams>().GetRoleSettingTeamWarCommonderTeamIndex(commander);
}
void SLGMapFormationUILogic::ChooseShip(int) {
  // The place isn't used: the list lets him choose several ships at once and hands them back
  // through AddShips.
  if (MayChange()) Open<SandTableWarSelectShipUILogic>(mTeamId);
}
void SLGMapFormationUILogic::ChooseCommander() {
  const auto team = Datas<WarTeams>().GetRoleTeamWar(mTeamId);
  // A team that is out gets a text of its own here; the base method then asks MayChange, which
  // also refuses an id without a saved team.
  if (team && team->Status != TeamWaits) return ShowMessageError("ID_SLGWAR_TeamComanderChangeTips", true);
  TeamEditor::ChooseCommander();
}
void SLGMapFormationUILogic::AddShips(const List<std::uint32_t>& ships) {
  // Asked again because the team may have set out while the list of ships was open.
  if (!MayChange()) return;
  for (const std::uint32_t id : ships)
    if (const auto ship = Datas<Warships>().GetWarship(int(id)))
      Datas<WarTeams>().FillSettingTeamWarWarship(mTeamId, id, ship->Rank());
  ReloadDatas();
}

// What the server keeps

void SLGMapFormationUILogic::Send(const Ref<TSLGWarTeam>& team, const char* doneText) {
  // A copy, so that changes made before the answer comes don't alter what it is compared with. A
  // second request replaces the first.
  mRequest = {New<TSLGWarTeam>(*team), doneText};
  SendSLGGetRoleTeamUpdate(team);
}
void SLGMapFormationUILogic::ClickSave() {
  const auto team = Now();
  if (!team || (!Datas<WarTeams>().IsSettingTeamNotSave(mTeamId) && CountShips(*team) == 0))
    return ShowToast(Localise("ID_SLGWAR_TeamNotNull"));
  Send(team, "ID_SLGWAR_FormationSaved");
}
void SLGMapFormationUILogic::ClickClear() {
  if (!MayChange()) return;
  auto& teams = Datas<WarTeams>();
  teams.ClearSettingTeamWar(mTeamId);
  // Tested between the two calls: a team that has no commander and no ships by now needs no
  // request, and the toast comes at once. Another is emptied, redrawn and sent, and its toast
  // waits for the answer.
  if (const auto team = Now(); team->CommandID == 0 && CountShips(*team) == 0) {
    ReloadDatas();
    return ShowToast(Localise("ID_SLGWAR_FormationClear"), Positive);
  }
  teams.EmptySettingTeam(mTeamId);
  ReloadDatas();
  Send(Now(), "ID_SLGWAR_FormationClear");
}

// Other updates of a team come at any time: only one that holds what was sent is its answer.
static bool Holds(const TSLGWarTeam& team, const TSLGWarTeam& sent) {
  if (ToText(team.TeamID) != ToText(sent.TeamID) || team.CommandID != sent.CommandID) return false;
  for (int place = 0; place < kWarTeamShips; ++place) {
    // Compared place by place, so the order of the lists doesn't matter, and a missing entry
    // equals one whose id is 0.
    const auto now = WarshipAt(team, place), then = WarshipAt(sent, place);
    if ((now ? now->WarshipStdId : 0) != (then ? then->WarshipStdId : 0)) return false;
  }
  return true;
}
void SLGMapFormationUILogic::OnReciveTeamUpdate(const TSLGWarTeam& team) {
  // The exchange empties mRequest while it reads the text, so a second update with the same ships
  // brings no second toast.
  if (mRequest.team && Holds(team, *mRequest.team)) ShowToast(Localise(std::exchange(mRequest, {}).doneText), Positive);
  ReloadDatas();
}

void SLGMapFormationUILogic::OnClose() {
  if (Datas<WarTeams>().GetSettingTeamsNotSave().empty()) return Close();
  ShowNewDialog(DialogData(Localise("ID_SLGWAR_TeamNotSavedTips"), Localise("ID_SLGWAR_TeamSave"),
                           {this, &SLGMapFormationUILogic::SaveAll}, Localise("ID_SLGWAR_TeamDontSave"),
                           {this, &SLGMapFormationUILogic::Leave}));
}
void SLGMapFormationUILogic::SaveAll() {
  // Sent without mRequest, which has room for one team, so no toast follows. Leave must come after
  // the loop, since it clears the changes that are sent here.
  for (const auto& team : Datas<WarTeams>().GetSettingTeamsNotSave()) SendSLGGetRoleTeamUpdate(team);
  Leave();
}
void SLGMapFormationUILogic::Leave() {
  Datas<WarTeams>().ClearAllSettingTeamWar();
  Close();
}

void SLGMapFormationUILogic::ClickHelp() { ShowHelp("ID_SLGWAR_TeamHelp"); }
void SLGMapFormationUILogic::UseItems(int kind) {
  if (!mTeamId.empty()) NationalWarUseItemUILogic::Show(kind, {mTeamId});
}
