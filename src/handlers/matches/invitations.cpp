// Files invitations by what they are for.
#include "handlers/matches/invitations.h"

#include "core/doors/port.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "data/global/matches/team.h"
#include "data/global/social/chat_blacklist.h"
#include "engine/lang/localise.h"

// Groups invitations under a key made of their kind and their target, and holds at most six such
// keys. InviteListIds has the keys from the oldest to the newest, and TeamInviteDatas has the
// invitations under each; the two must change together. An invitation from a blocked player stops
// first; then Filed makes room and puts the key last, the caller stores the invitation, and Tell
// informs the screens.
static std::string KeyOf(AllInviteType type, const std::string& target) {
  // The value of the type picks the name, so the order here must follow the enum. Index 2 and
  // target "12" give "GlobalRoom_Invite12".
  constexpr const char* kNames[] = {"Invalid_Invite",    "NomalTeam_Invite", "GlobalRoom_Invite", "GuildPve_Invite",
                                    "SocialTeam_Invite", "SocialPve_Invite", "GuildBoss_Invite"};
  return kNames[type] + target;
}
static bool IsUnwanted(AllInviteType type, const Any& message) {   // from somebody whom the player has blocked
  return CheckBlackList(InviterOf({.InviteType = type, .PlayerInviteData = message}));
}
static Ref<TeamInviteData> Filed(AllInviteType type, const std::string& target, const Any& message) {
  Invitations& all = Datas<Invitations>();
  const std::string key = KeyOf(type, target);
  const bool isKnown = all.TeamInviteDatas.TryGet(key);
  if (isKnown) std::erase(all.InviteListIds, key);
  // Only a new key can make the list longer. With six listed, the front key goes with all its
  // invitations, and the push below makes six again.
  if (!isKnown && all.InviteListIds.size() >= 6) {
    all.TeamInviteDatas.Remove(all.InviteListIds.front());
    all.InviteListIds.erase(all.InviteListIds.begin());
  }
  all.InviteListIds.push_back(key);
  return TeamInviteData{.InviteType = type, .PlayerInviteData = message, .KeyId = key};
}
static void Tell(const Ref<TeamInviteData>& invitation) {
  OnReceiveTeamInvite(invitation);
  if (IsInNavalPort() || GameManager::StageManager().GetCurStageType() == StageType_Naval)
    ShowToast(Localise("ID_InTheNavalPortPleaseExit"));
}

inline namespace NetDataReceiver_Depot {
void KeepInvitation(AllInviteType type, const std::string& target, const Any& message, std::int64_t runsOut) {
  if (IsUnwanted(type, message)) return;
  const Ref<TeamInviteData> invitation = Filed(type, target, message);
  invitation->ReceiveTime = runsOut;
  Datas<Invitations>().TeamInviteDatas[invitation->KeyId].push_back(invitation);
  Tell(invitation);
}
void KeepFirstInvitation(AllInviteType type, const std::string& target, const Any& message,
                         const std::string& inviter) {
  if (IsUnwanted(type, message)) return;
  const Ref<TeamInviteData> invitation = Filed(type, target, message);
  auto& known = Datas<Invitations>().TeamInviteDatas[invitation->KeyId];
  // A second invitation from the same player isn't stored, but its key has moved to the end and
  // the screens are told again.
  if (std::none_of(known.begin(), known.end(), [&](const auto& one) { return FindOutInvitationData(one, inviter); }))
    known.push_back(invitation);
  Tell(invitation);
}
void ForgetInvitations(AllInviteType type, const std::string& target) {
  const std::string key = KeyOf(type, target);
  // Nothing under this key means nothing to redraw, so the listeners hear nothing.
  if (!Datas<Invitations>().TeamInviteDatas.Remove(key)) return;
  std::erase(Datas<Invitations>().InviteListIds, key);
  OnReceiveRemoveTeamInvite();
}
}
