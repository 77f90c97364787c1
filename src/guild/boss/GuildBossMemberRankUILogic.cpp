// A member keeps his place, whichever way the rows run.
#include "guild/boss/GuildBossMemberRankUILogic.h"

#include "data/global/guild/bosses.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/view/controls.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "tables/StdWarship.h"
using PROTO_FLEET_BOSS::TPERSONAINFO;

// Ranks the guild's members by their damage to the boss. ShowUI() asks the server for new numbers,
// and their arrival runs ReloadDatas(), which sorts the members best first and refills the grid.
// The grid gets its rows from OnUpdateItem(), which turns the index round when the worst come
// first.
const TemplateOf<GuildBossMemberRankUILogic> kTemplate{"GuildFrameSub/GuildBossMemberRank"};

void GuildBossMemberRankUILogic::OnOpen(const Any&) { mbUpOrDown = true; }
void GuildBossMemberRankUILogic::ShowUI(const Any& param) {
  SendToServerBossPersonalInfo();
  GuildDialog::ShowUI(param);
}
void GuildBossMemberRankUILogic::ReloadDatas() {
  const auto all = Datas<GuildBoss>().BossPersonalInfo;
  mFleetMembers = all ? all->info : List<Ref<TPERSONAINFO>>();
  Sort(mFleetMembers, [](auto& a, auto& b) { return a->fleetbossdamage > b->fleetbossdamage; });
  mRankGrid.Fill(mFleetMembers.size());
  // Tells an empty answer from none at all: as long as BossPersonalInfo is missing, the notice
  // stays hidden.
  mNobody.SetActive(all && mFleetMembers.empty());
  mUpOrDown->spriteName = mbUpOrDown ? "arrow" : "arrow/up";
  const auto self = std::ranges::find_if(
      mFleetMembers, [](auto& member) { return ToText(member->roleid) == Datas<Player>().RoleId(); });
  // A player who isn't in the list has no row of his own; the iterator is then the end and must
  // not be read.
  mMyMemberItem->SetRootActive(self != mFleetMembers.end());
  if (self != mFleetMembers.end()) mMyMemberItem->ShowMember(**self, std::size_t(self - mFleetMembers.begin()));
}
void GuildBossMemberRankUILogic::OnUpdateItem(GuildBossMemberItem& row, int index) {
  // With 5 members and the worst first, row 0 gets 5 - 1 - 0 = place 4, shown as 5, and row 4 gets
  // place 0, shown as 1.
  const std::size_t place = mbUpOrDown ? std::size_t(index) : mFleetMembers.size() - 1 - std::size_t(index);
  row.ShowMember(*mFleetMembers[place], place);
}
void GuildBossMemberRankUILogic::GuildBossMemberItem::ShowMember(const TPERSONAINFO& member, std::size_t place) {
  const auto ship = FindMetaData<StdWarship>(int(member.fleetbossshipid));
  mRanking->text = std::to_string(place + 1);
  mName->text = member.rolename;
  mHurt->text = view::GroupedNumber(std::int64_t(member.fleetbossdamage));
  mShipName->text = ship ? ToText(ship->name) : "-";
}
