/*
 * Lists the guild's members with those who are there at the top. ReloadDatas takes the members,
 * puts them in order and fills the grid, and ShowMember then draws each row from that same ordered
 * list.
 */
#include "guild/cup/TerritorialWar2FleetMemberUILogic.h"

#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_FLEET.h"
using PROTO_CLIENT_FLEET::TMember;

const TemplateOf<TerritorialWar2FleetMemberUILogic> kTemplate{"TwFleetMemberPanel"};

// The player himself counts as there even if his record doesn't say that he is online.
static bool IsThere(const TMember& member) {
  return member.is_online || ToText(member.role_id) == Datas<Player>().RoleId();
}
void TerritorialWar2FleetMemberUILogic::ReloadDatas() {
  const auto& guild = Datas<Guild>().GuildInfo;
  mMembers = guild ? guild->member : List<Ref<TMember>>();
  // Stable, so both halves keep the guild's order: away A, online B, away C, online D becomes B,
  // D, A, C. It must come before the Fill, as rows are read by position.
  std::stable_partition(mMembers.begin(), mMembers.end(), [](const auto& member) { return IsThere(*member); });
  mList.Fill(mMembers.size());
}
void TerritorialWar2FleetMemberUILogic::ShowMember(TWFleetMemberItem& cell, int row) {
  constexpr Colour4 kThere{0.42f, 0.9f, 0.5f, 1}, kAway{0.5f, 0.5f, 0.5f, 1};
  const TMember& member = *mMembers[std::size_t(row)];
  cell.mName->text = member.name;
  cell.mState->text = Localise(IsThere(member) ? "ID_MemberOnline" : "ID_MemberNotOnline");
  cell.mState->color = IsThere(member) ? kThere : kAway;
  // Every second row gets the ground, beginning with the second.
  cell.mGround.SetActive(row % 2 == 1);
}
