/*
 * One popup serves three questions: who leads a team, who sails in it and who holds a weapon. Each
 * opener packs its rules into a Choice, and Ask stores it, works out the first ticks and opens the
 * list. Clicks change only mTicked; nothing goes to the server until the invite button passes the
 * ticked roles to confirm. The confirm functions then turn the roles into requests to create,
 * change or delete a team, or to hand over a weapon.
 */
#include "guild/war/TerritorialWarTeamSelect.h"

#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "core/text/enumeration.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/clan_war.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "guild/war/TerritorialWarEditorTeam.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdClanWarsWeapon.h"
#include "tables/StdWarship.h"
using namespace PROTO_FLEET_CLANWARS;
using GuildMember = PROTO_CLIENT_FLEET::TMember;

const TemplateOf<TerritorialWarTeamSelect> kTemplate{"TerritorialWarTeamSelectFrame"};

// Filters the guild's members afresh on each call, so changes in teams or weapons show at the next
// refill. Without guild data or a rule the list is empty.
static List<Ref<GuildMember>> Offered(const TerritorialWarTeamSelect::Choice& choice) {
  const auto& guild = Datas<Guild>().GuildInfo;
  if (!guild || !choice.isOffered) return {};
  return Where(guild->member, [&](const auto& member) { return choice.isOffered(ToText(member->role_id)); });
}

void TerritorialWarTeamSelect::Ask(Choice choice) {
  auto& list = GetUI<TerritorialWarTeamSelect>();
  list.mChoice = std::move(choice);
  list.mTicked.clear();
  // Only offered members can start ticked. A role that isTicked accepts but isOffered refuses
  // stays out of mTicked, so it neither counts towards the limit nor reaches confirm.
  for (const auto& member : Offered(list.mChoice))
    if (list.mChoice.isTicked(ToText(member->role_id))) list.mTicked.push_back(ToText(member->role_id));
  Open<TerritorialWarTeamSelect>();
}
void TerritorialWarTeamSelect::ReloadDatas() {
  mTitle->text = mChoice.title;
  mAbout->text = mChoice.about;
  mCount->text = Format("{0}/{1}", mTicked.size(), mChoice.most);
  mMembers.Fill(Offered(mChoice).size());
}
void TerritorialWarTeamSelect::ShowMember(Member& cell, int row) {
  const auto members = Offered(mChoice);
  // The list is filtered again for each row and may have become shorter since the grid was filled,
  // so the row is checked before it is used.
  if (row < int(members.size()))
    cell.UpdateItemData(*members[std::size_t(row)], mTicked.Contains(ToText(members[std::size_t(row)]->role_id)));
}

void TerritorialWarTeamSelect::Member::UpdateItemData(const GuildMember& member, bool isTicked) {
  mRole = ToText(member.role_id);
  const auto ship = FindMetaData<StdWarship>(int(member.clanwarsmainshipid));
  const auto weapon = Datas<ClanWar>().GetClanWarWeaponInfoByRole(mRole);
  // The weapon shown is the one this member already holds, which lets the chooser see who has been
  // provided for.
  const auto kind = weapon ? FindMetaData<StdClanWarsWeapon>(int(weapon->weaponstdid)) : Row<StdClanWarsWeapon>();
  const std::string ladder = PlayerShipHelper::GetSprotsIconName(int(member.ladder_Score), int(member.ladder_type));
  mName->text = ToText(member.name);
  mStar->spriteName = GameUtil::GetRoleLevelStar(int(member.role_level));
  mLadder.SetActive(!ladder.empty());
  mLadder->spriteName = ladder;
  mShipType.SetActive(bool(ship));
  if (ship) mShipType->spriteName = PlayerShipHelper::GetShipType(ship->type);
  mShipName->text = ship ? ToText(ship->name) : "";
  mWeaponName->text = kind ? Localise("ID_TerritorialWarAlreadyAssigned", ToText(kind->WeaponName)) : "";
  mVip->SetRechargeVIPLV(member.vip_level);
  mTick.SetActive(isTicked);
  mSelect.SetActive(isTicked);
}
void TerritorialWarTeamSelect::Member::OnClickSelect() {
  auto& list = Owner<TerritorialWarTeamSelect>();
  auto& ticked = list.mTicked;
  // A second click unticks. With a limit of 1 a new tick replaces the old one; with a limit of 9 a
  // tenth click on someone new changes nothing until another is unticked.
  if (ticked.Contains(mRole))
    std::erase(ticked, mRole);
  else if (list.mChoice.most == 1)
    ticked = {mRole};
  else if (ticked.size() < list.mChoice.most)
    ticked.push_back(mRole);
  list.ReloadDatas();
}

void TerritorialWarTeamSelect::OnDeleted(const TSM_CLANWARS_DELETETEAM& deleted) {
  // A weapon choice names no team and so stays open whichever team is deleted.
  if (!mChoice.team.empty() && ToText(deleted.teamid) == mChoice.team) Close();
}
void TerritorialWarTeamSelect::OnClickInvite() {
  Close();
  // Called after Close, so mChoice and mTicked must keep their contents when the popup closes.
  mChoice.confirm(mTicked);
}

// A team's captain. The old one leaves it.

static void LeadBy(const std::string& id, const List<std::string>& roles) {
  const auto team = Datas<ClanWar>().GetClanWarTeamDataById(id);
  // Unticking the captain dissolves the team, but only if nobody else is in it. With more than one
  // member a toast refuses, and with no team nothing happens.
  if (roles.empty()) {
    if (team && team->member.size() > 1) return ShowToast(Localise("ID_TerritorialWarPowerDesc5"));
    if (team) SendToServerClanWarsDeleteTeam(id);
    return;
  }
  const std::string& captain = roles[0];
  if (!team) {
    // The editor is told whose team to expect before the request goes out, so it is already
    // waiting when the answer comes.
    GetUI<TerritorialWarEditorTeam>().AwaitTeamOf(captain);
    return SendToServerClanWarsCreateTeam(captain, {captain});
  }
  List<std::string> crew;
  // The old leader is left out here, and the new one is skipped because he is added once below.
  // With leader A and crew B and C, choosing B sends B as captain with C and B.
  for (const auto& member : team->member)
    if (const std::string role = ToText(member->roleid); role != captain && role != ToText(team->leaderid))
      crew.push_back(role);
  // Also covers confirming the same captain: A was skipped above and is put back here, so nobody
  // leaves.
  crew.push_back(captain);
  SendToServerClanWarsChangeTeam(id, captain, crew);
}
// The limit stays at its default of 1, so ticking another captain replaces the first. The lambdas
// hold a copy of the team's id because they run after this function has returned.
void ChooseTeamCaptain(const std::string& team) {
  TerritorialWarTeamSelect::Ask(
      {.title = Localise("ID_TerritorialWarChooseTeamLeader"),
       .team = team,
       .isOffered = [team](const std::string& role) { return !Datas<ClanWar>().InClanWarOtherTeam(team, role); },
       .isTicked = [team](const std::string& role) { return Datas<ClanWar>().IsTheClanWarTeamCaptain(team, role); },
       .confirm = [team](const List<std::string>& roles) { LeadBy(team, roles); }});
}

static void ManWith(const std::string& id, List<std::string> roles) {
  // Looked up on confirming rather than on opening, as the team may have changed or gone in the
  // meantime.
  const auto team = Datas<ClanWar>().GetClanWarTeamDataById(id);
  if (!team) return;
  const std::string captain = ToText(team->leaderid);
  // Removed and then added again, so that the captain is in the list exactly once, whatever was
  // ticked.
  std::erase(roles, captain);
  roles.push_back(captain);
  SendToServerClanWarsChangeTeam(id, captain, roles);
}
void ChooseTeamMembers(const std::string& team) {
  // With room for one there is nobody to add to the captain. The check also keeps the subtraction
  // below from giving 0 or a negative number; room for 10 gives a limit of 9.
  if (MostInTeam() < 2) return;
  TerritorialWarTeamSelect::Ask(
      {.title = Localise("ID_TerritorialWarChooseTeamMember"),
       .team = team,
       .most = std::size_t(MostInTeam() - 1),
       .isOffered =
           [team](const std::string& role) {
             // The captain is not offered, since he takes none of the places counted here and
             // ManWith adds him itself.
             return !Datas<ClanWar>().InClanWarOtherTeam(team, role) &&
                    !Datas<ClanWar>().IsTheClanWarTeamCaptain(team, role);
           },
       .isTicked = [team](const std::string& role) { return Datas<ClanWar>().InClanWarTeam(team, role); },
       .confirm = [team](const List<std::string>& roles) { ManWith(team, roles); }});
}

void ChooseWeaponHolder(const std::string& id) {   // nobody ticked: it comes back
  const auto weapon = Datas<ClanWar>().GetClanWarWeaponInfo(id);
  const auto row = weapon ? FindMetaData<StdClanWarsWeapon>(int(weapon->weaponstdid)) : Row<StdClanWarsWeapon>();
  // Nobody starts ticked, not even a present holder, and members for whom
  // ClarWarAlreadyAssignedWeapon is true are not offered.
  TerritorialWarTeamSelect::Ask(
      {.title = Localise("ID_TerritorialWarWeaponDistributionTitle"),
       .about = row ? Labelled(ToText(row->WeaponName), ToText(row->WeaponDesc)) : "",
       .isOffered = [id](const std::string& role) { return !Datas<ClanWar>().ClarWarAlreadyAssignedWeapon(id, role); },
       .isTicked = [](const std::string&) { return false; },
       .confirm =
           [id](const List<std::string>& roles) {
             // An empty role stands for nobody, which is how confirming without a tick takes the
             // weapon back.
             SendToServerClanWarsGiveWeapon(roles.empty() ? "" : roles[0], id);
           }});
}
