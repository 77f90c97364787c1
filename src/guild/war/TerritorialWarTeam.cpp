/*
 * Draws one team row and the sailors within it. InOrder puts the captain at the front,
 * UpdataTeamInfo gives him his own slot and spreads the others over the grid, and WarSailor draws
 * either a member or a free place. A click opens the team editor for officers and for the team's
 * captain.
 */
#include "guild/war/TerritorialWarTeam.h"

#include "core/lookups/ship_grades.h"
#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "guild/war/TerritorialWarEditorTeam.h"
#include "guild/war/war_rules.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "tables/StdClanWarsArea.h"
#include "tables/StdWarship.h"
using PROTO_FLEET_CLANWARS::TMember;
using PROTO_FLEET_CLANWARS::TTeam;

int MostInTeam() {
  constexpr int kUsual = 10;
  const auto area = AreaRow(SignedArea());
  return area ? area->TeamMemberMaxNum : kUsual;
}
List<Ref<TMember>> InOrder(const TTeam& team) {
  // The first entry is there even when the leader is not among the members. It is then null, so
  // callers may read members[0] but must expect none.
  List<Ref<TMember>> members{FindBy(team.member, &TMember::roleid, team.leaderid)};
  for (const auto& member : team.member)
    if (ToText(member->roleid) != ToText(team.leaderid)) members.push_back(member);
  return members;
}

void WarSailor::UpdateMemberInfo(const Ref<TMember>& member) {
  mMember.SetActive(bool(member));
  mMemberNull.SetActive(!member);
  if (!member) return;
  // The war message gives id and name, while ship and online state come from the guild's data. A
  // member not found there shows no ship and no offline mark.
  const auto known = Datas<Guild>().GetGuildMember(ToText(member->roleid));
  const auto ship = known ? FindMetaData<StdWarship>(int(known->clanwarsmainshipid)) : Row<StdWarship>();
  const bool isOwn = ToText(member->roleid) == Datas<Player>().RoleId();
  mName->text = (isOwn ? "[FFCF5C]" : "") + ToText(member->rolename);
  mShipType.SetActive(bool(ship));
  if (ship) mShipType->spriteName = PlayerShipHelper::GetShipType(ship->type);
  mShipName->text = ship ? ToText(ship->name) : "";
  mOnLine.SetActive(known && !known->is_online && !isOwn);
}

void TerritorialWarTeam::UpdataTeamInfo(const Ref<TTeam>& team, int row) {
  mTeamData = team;
  mCurIndex = row;
  mHaveMember.SetActive(bool(team));
  mTeamItemNull.SetActive(!team);
  mNullLabel->text = Localise(row == 0 ? "ID_FleetCaptainEditorThisTeam" : "ID_TerritorialWarEditorTeam");
  if (!team) return;
  const int most = MostInTeam();
  const auto members = InOrder(*team);
  mNumber->text = ToText(row + 1);
  // The number is white only when the team is exactly full: 7 of 10 gives "[FF6050]7[-]/10".
  mTeamCount->text =
      Format("{0}{1}[-]/{2}", int(team->member.size()) == most ? "[FFFFFF]" : "[FF6050]", team->member.size(), most);
  mCaptain->UpdateMemberInfo(members[0]);
  // One place fewer, as the captain has his own slot. The floor of 0 keeps a negative number from
  // turning into a huge size.
  mMembers.Fill(std::size_t(std::max(most - 1, 0)), [&](WarSailor& cell, int i) {
    // With room for 10 and 4 members including the captain, cells 0 to 2 show members 1 to 3 and
    // cells 3 to 8 are free.
    cell.UpdateMemberInfo(std::size_t(i) + 1 < members.size() ? members[std::size_t(i) + 1] : nullptr);
  });
}
void TerritorialWarTeam::OnClickTeam() {
  const bool isCaptain = mTeamData && ToText(mTeamData->leaderid) == Datas<Player>().RoleId();
  // Where there is no team isCaptain is false, so only an officer can found one. The editor gets
  // the row counted from 1, as mNumber shows it.
  if (IsWarOfficer() || isCaptain)
    TerritorialWarEditorTeam::Edit(mTeamData ? ToText(mTeamData->teamid) : "", mCurIndex + 1);
}
