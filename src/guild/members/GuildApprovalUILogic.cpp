// Ticks belong to people: who withdraws takes his along.
#include "guild/members/GuildApprovalUILogic.h"

#include "core/doors/chat.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/guild/guild.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "handlers/guild/guild_recruiting.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_ROLE.h"
using namespace PROTO_CLIENT_FLEET;

// Lists those who ask to join and lets officers accept or refuse several at once. Ticks are kept
// as role ids in mApplyList rather than as row numbers, so they survive a changed order. Each
// change ends in ReloadDatas, which drops stale ticks, refills the list and sets the buttons. The
// panel can also send an invitation to the whole server.
const TemplateOf<GuildApprovalUILogic> kTemplate{"GuildFrameSub/ApprovalPanel"};

void GuildApprovalUILogic::OnOpen(const Any&) { mApplyList.clear(); }
void GuildApprovalUILogic::ReloadDatas() {
  const auto& applies = Datas<Guild>().GuildApply;
  // Must come before the buttons are set: if the only ticked person has withdrawn, both buttons
  // have to go off.
  std::erase_if(mApplyList, [&](const std::string& role) { return !FindBy(applies, &TApply::roleid, role); });
  mApplies.Fill(applies.size());
  // Jobs are compared as numbers, so the button shows for the vice captain's value and those below
  // it.
  mInvitationButton.SetActive(Datas<Guild>().GetGuildMemberJob(Datas<Player>().RoleId()) <= EFleetJob_ViceCaptain);
  for (const Click* button : {&mAgreeButton, &mRefuseButton}) (*button)->isEnabled = !mApplyList.empty();
  RefreshInvitationTime();
}
void GuildApprovalUILogic::ShowApply(ApplyItem& cell, int row) {
  const auto& applies = Datas<Guild>().GuildApply;
  // A row beyond the present list is left alone, so a shortened list isn't read past its end.
  if (row >= int(applies.size())) return;
  cell.ReloadDatas(*applies[row], mApplyList.Contains(applies[row]->roleid));
  cell.mItemBG.SetActive(row % 2);
}
void GuildApprovalUILogic::ApplyItem::ReloadDatas(const TApply& apply, bool isTicked) {
  mRoleId = apply.roleid;
  mApplyName->text = apply.name;
  mIntegral->text = GameUtil::SpiltMoney(std::int64_t(apply.score));
  mUserLevel->spriteName = GameUtil::StarsName(int(apply.level));
  mSelectBorder->spriteName = isTicked ? "kuang02" : "kuang01";
  mVIPItem->SetRechargeVIPLV(apply.vip_level);
}
void GuildApprovalUILogic::OnClickSelectedBox(const std::string& roleId) {
  // erase returns how many it removed: 0 means the person wasn't ticked, so he is added. Clicking
  // twice restores the former state.
  if (!std::erase(mApplyList, roleId)) mApplyList.push_back(roleId);
  ReloadDatas();
}

void GuildApprovalUILogic::OnSendApplyHandle(bool isAgree) {
  if (mApplyList.empty()) return;
  // The exchange sends the ticks and empties the list in one step, so the reload finds none and
  // disables both buttons, and the same people aren't sent twice.
  OnSendToServerGuildApplyHandle(isAgree, std::exchange(mApplyList, {}));
  ReloadDatas();
}
void GuildApprovalUILogic::OnClickAgreeButton() {
  constexpr int kAccepted = 33;   // of StdUiSound
  UISoundPlayer::PlayUISound(kAccepted);
  OnSendApplyHandle(true);
}
void GuildApprovalUILogic::OnClickRefuseButton() {
  // Comes before the sending, which empties the list; afterwards this test would always fail.
  if (!mApplyList.empty()) ForceToast({.mDesc = Localise("ID_Guild_RejectJoinTip")});
  OnSendApplyHandle(false);
}

void GuildApprovalUILogic::RefreshInvitationTime() {
  const auto calls = Datas<Guild>().GuildInvitationTime;
  // Without data the label reads 0/0 and the button is disabled. With 2 of 5 left it reads 2/5 and
  // stays enabled.
  const std::uint32_t left = calls ? calls->remain_global_invite_count : 0;
  mInvitationTimeLabel->text =
      Format("{0}{1}/{2}", Localise("ID_Guild_InvitationTime"), left, calls ? calls->max_global_invite_count : 0);
  mInvitationButton->isEnabled = left > 0;
}
void GuildApprovalUILogic::OnClickInvitationButton() {
  const auto guild = Datas<Guild>().GuildInfo;
  const auto self = Datas<Player>().PlayerInfo;
  // The message carries both the guild and the sender, so without either nothing is posted and no
  // invitation is reported.
  if (!guild || !self) return;
  const CHAT_SERVICE::RoleInfoExt who{.RoleName = self->Name, .RoleId = self->Id};
  SocialChatSubSystem::SendCoustomMessage(SocialChatChannel_SERVER, SocialChatType::GLOBALINVATE,
                                          CHAT_SERVICE::GlobalInviate{.FleetId = guild->fleetid,
                                                                      .FleetName = guild->name,
                                                                      .OpRole = who,
                                                                      .FleetManifesto = guild->manifesto,
                                                                      .FleetLevel = std::int32_t(guild->level)});
  // The chat message alone doesn't tell the guild's side; this second call does. The count isn't
  // lowered here, so the label changes only when the guild data does and the panel is refreshed.
  OnSendToServerGuildGlobalInvitation();
}
