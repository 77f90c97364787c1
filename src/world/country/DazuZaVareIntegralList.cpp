/*
 * Lists a fleet's members by what they gave this month, the largest gift first. Show sets the
 * fleet and asks for its member list if none is held; the reply reaches OnMembers, which asks for
 * newer role data, and that reply redraws the list. Rows come from two stores, the member list for
 * the ids and the roles for everything shown.
 */
#include "world/country/DazuZaVareIntegralList.h"

#include "core/lookups/player_names.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/country_fleets.h"
#include "data/global/worldmap/nobility.h"
#include "handlers/player/role_queries.h"
#include "handlers/worldmap/country_fleets.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FLEET_COMMON.h"

const TemplateOf<DazuZaVareIntegralList> kTemplate{"DazuZaVareIntegralList"};

DazuZaVareIntegralList::DazuZaVareIntegralList()
    : mNews(this, &DazuZaVareIntegralList::OnMembers, OnDelegateReciveSLGFleetMemberInfos),
      mRoles(this, &DazuZaVareIntegralList::ReloadDatas, OnReceiveQueryRoleInfoBat) {}

void DazuZaVareIntegralList::Show(const std::string& fleet) {
  // Set before the request and the opening, since OnMembers and ReloadDatas look the fleet up by
  // it.
  GetUI<DazuZaVareIntegralList>().mFleetid = fleet;
  if (!Datas<CountryFleets>().FleetMemberInfos.Contains(fleet)) SendToServerFleetMemberInfo(fleet);
  Open<DazuZaVareIntegralList>();
}

void DazuZaVareIntegralList::OnMembers() {   // what is known of them is as old as the list was
  List<std::string> known;
  for (const auto& member : ValueAt(Datas<CountryFleets>().FleetMemberInfos, mFleetid))
    if (RoleInList(member->roleid)) known.push_back(member->roleid);
  // An empty batch is not sent. The redraw below does not wait for the answer, which comes later
  // through mRoles.
  if (!known.empty()) SendToServerQueryRoleInfoBat(known);
  ReloadDatas();
}

void DazuZaVareIntegralList::ReloadDatas() {
  mMembers.clear();
  if (const auto* members = Datas<CountryFleets>().FleetMemberInfos.TryGet(mFleetid))
    for (const auto& member : *members)
      if (const auto role = RoleInList(member->roleid)) mMembers.push_back(role);
  Sort(mMembers, [](auto& a, auto& b) { return a->SLG_DonateValue_Fleet_Month > b->SLG_DonateValue_Fleet_Month; });
  // Comes after the sort, because ShowMember takes its row as an index into mMembers.
  mGrid.Fill(mMembers.size());
}
void DazuZaVareIntegralList::ShowMember(Member& cell, int row) {
  const auto& role = *mMembers[std::size_t(row)];
  cell.mName->text = ToText(role.Name);
  // A PeerageId of 0 is raised to 1, so such a member bears the name of rank 1.
  cell.mTitle->text = GetNobleRankName(std::max(role.PeerageId, 1u));
  cell.mPosition->text = GameUtil::GetGuildPositionName(role.FleetJob);
  cell.mScore->text = ToText(role.SLG_DonateValue_Fleet_Month);
  cell.mOwn.SetActive(ToText(role.ID) == Datas<Player>().RoleId());
}
