// Ticks belong to people: who goes takes his along.
#include "guild/raids/GuidlInviteUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/guild/guild_pve.h"
#include "messages/PROTO_CLIENT_FLEET.h"
using PROTO_CLIENT_FLEET::TMember;

// Lets the player tick guild members who are online and invite them to one raid. ReloadDatas
// rebuilds the rows in mMates, while the ticks are kept apart as role ids in mSelectGuildMemberId.
// Each change of ticks goes back through ReloadDatas, so the rows, the count and the button text
// always follow from the two lists.
const TemplateOf<GuidlInviteUILogic> kTemplate{"GuildFrameSub/GuildInvite"};

void GuidlInviteUILogic::OnOpen(const Any& param) {
  if (const int* raid = param.TryGet<int>()) mDuplicateId = std::uint32_t(*raid);
  // Ticks set for one raid must not carry over to the next opening.
  mSelectGuildMemberId.clear();
}
void GuidlInviteUILogic::ReloadDatas() {
  mMates.clear();
  if (const auto guild = Datas<Guild>().GuildInfo)
    mMates = Where(guild->member, [](auto& member) {
      return member->is_online && ToText(member->role_id) != Datas<Player>().RoleId();
    });
  // Drops ticks of people who are no longer listed; otherwise they would be invited unseen. It
  // also makes the ticks a subset of mMates, so that equal sizes below mean that everyone is
  // ticked.
  std::erase_if(mSelectGuildMemberId, [&](auto& role) { return !FindBy(mMates, &TMember::role_id, role); });
  mRows.Fill(mMates.size());
  // An empty list is ruled out, since 0 of 0 would pass for all.
  const bool isAll = !mMates.empty() && mSelectGuildMemberId.size() == mMates.size();
  mNumber->text = Format("{0}/{1}", mSelectGuildMemberId.size(), mMates.size());
  mSelectAllGuilds.SetText(Localise(isAll ? "ID_Team_Uncheck" : "ID_Team_SelectAll"));
}
void GuidlInviteUILogic::ShowMate(InviteGuildItem& cell, int row) {
  cell.UpdateItemData(*mMates[row], mSelectGuildMemberId.Contains(std::string(mMates[row]->role_id)));
}
void GuidlInviteUILogic::InviteGuildItem::UpdateItemData(const TMember& member, bool isChosen) {
  const std::string ladder = PlayerShipHelper::GetSprotsIconName(int(member.ladder_Score), int(member.ladder_type));
  mRoleId = member.role_id;
  mTick.SetActive(isChosen);
  mFriendName->text = member.name;
  mStar->spriteName = GameUtil::StarsName(int(member.role_level));
  mSprotsIcon.SetActive(!ladder.empty());
  mSprotsIcon->spriteName = ladder;
  mVIP.SetActive(member.vip_level > 0);
  mVIPLVLabel->text = member.vip_level > 0 ? GameUtil::GetVipName(int(member.vip_level)) : "";
}

void GuidlInviteUILogic::Choose(const std::string& role) {
  // std::erase returns how many it removed: a ticked role goes, and one that was not there is
  // added.
  if (!std::erase(mSelectGuildMemberId, role)) mSelectGuildMemberId.push_back(role);
  ReloadDatas();
}
void GuidlInviteUILogic::OnClickSelectAllGuild() {
  // With 3 of 5 ticked, this ticks all 5; with 5 of 5 it clears them.
  const bool isAll = mSelectGuildMemberId.size() == mMates.size();
  mSelectGuildMemberId.clear();
  if (!isAll)
    for (const auto& member : mMates) mSelectGuildMemberId.push_back(member->role_id);
  ReloadDatas();
}
void GuidlInviteUILogic::OnClickInvite() {
  // Asked first, because without mates there are no ticks either, and the player would be told to
  // choose from an empty list.
  if (mMates.empty()) return ShowToast(Localise("ID_Error_Team_InviteFriendNull"));
  if (mSelectGuildMemberId.empty()) return ShowToast(Localise("ID_Error_Team_InviteFailure"));
  SendToServerInvite(mSelectGuildMemberId);
  ShowToast(Localise("ID_Error_Team_InviteOK"));
  Close();
}
void GuidlInviteUILogic::SendToServerInvite(const List<std::string>& roles) {
  SendToServerPveAskInvite(mDuplicateId, roles);
}
