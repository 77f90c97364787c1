// Reads six kinds of invitations, and answers them.
#include "ui/notices/invitation_answers.h"

#include "core/doors/guild.h"
#include "core/doors/toasts.h"
#include "core/lookups/match_modes.h"
#include "core/lookups/operation_scenes.h"
#include "core/lookups/ship_names.h"
#include "data/global/matches/room_kinds.h"
#include "data/global/matches/team.h"
#include "data/global/social/friend_records.h"
#include "data/global/social/friends.h"
#include "data/global/social/social_team.h"
#include "data/tables/feature_ids.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "net/codec/handlers.h"
#include "tables/StdFleetBOSS.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalRoom.h"
#include "tables/StdPVE.h"
#include "tables/StdRoomMatchMode.h"
#include "tables/StdTeamMode.h"
#include "ui/common/feature_locks.h"
#include "ui/framework/screen.h"

using TeamInvite = PROTO_CLIENT_TEAM::TSM_TEAM_INVITE;
using RoomInvite = PROTO_CLIENT_GLOBAL_ROOM::TSM_INVITE_MEMBER;
using PveInvite = PROTO_PVE_ROOM::TSM_INVITE;
using SocialInvite = PROTO_SOCIAL_TEAM::TSCM_TEAM_INVITE;
using BossInvite = PROTO_FLEET_BOSS::TSM_BOSS_INVITE;

// Turns a stored invitation into words for display and into the message that answers it.
// PlayerInviteData can hold different message types, so WordsOf, AcceptInvitation and
// RefuseInvitation ask MessageOf for one type after another and act on the one that is there.
// InviteType is needed on top of that where one message type serves two kinds, as the social one
// does. Accepting and refusing don't touch the store: the caller runs RemoveAnswered afterwards.
template <class Message>
static Ref<Message> MessageOf(const TeamInviteData& invitation) {   // none: it carries another kind
  const auto* message = invitation.PlayerInviteData.TryGet<Ref<Message>>();
  return message ? *message : nullptr;
}

// What the card says

template <class T>
static std::string NameOf(std::uint32_t id) {
  const auto row = FindMetaData<T>(int(id));
  return row ? ToText(row->Name) : "";
}

static std::string MatchText(std::uint32_t mode) {
  const auto row = FindMetaData<StdRoomMatchMode>(int(mode));
  return row ? ToText(row->name) : "";
}

static std::string ShipStars(std::uint32_t teamMode, std::uint32_t matchMode) {   // which ships may take part
  const auto row = FindMetaData<StdTeamMode>(int(teamMode));
  // Athletics shows no range of stars, and neither does a team mode without a row.
  if (!row || matchMode == emMatchMode_Athletics) return "";
  const std::string most = GameUtil::GetStarText(row->max_ship_level);
  const bool isOne = row->min_ship_level == row->max_ship_level;
  // Limits of 3 and 5 give "3-" and the star text of 5; two equal limits give that star text
  // alone.
  return Localise("ID_Team_NewStarDesc1", isOne ? most : Format("{0}-{1}", row->min_ship_level, most));
}

static std::string RoomText(std::uint32_t index) {
  const auto room = FindMetaData<StdGlobalRoom>(int(index));
  if (!room) return "";
  // Other play modes leave this part empty, and the text then begins with the gap before the map
  // name.
  const std::string mode = room->PlayMode == RoomMode_Sparring    ? Localise("ID_RoomQieCuoModel")
                           : room->PlayMode == RoomMode_Challenge ? Localise("ID_Room_ChallengeMode")
                                                                  : "";
  return Format("{0}    {1}", mode, room->MapName);
}

static int StarsOfPlayer(const std::string& roleId) {
  const auto role = Datas<Friends>().SocialOtherPlayerInfo.TryGet(roleId);
  // The entry can be missing or hold nothing; both give 0, for which the card hides its star.
  return role && *role ? int((*role)->Level) : 0;
}

InvitationWords WordsOf(const TeamInviteData& invitation) {
  // Fields left out stay empty. The card hides the team name when team is empty, as it is here.
  if (const auto team = MessageOf<TeamInvite>(invitation))
    return {.name = team->Inviter_RoleName,
            .mode = MatchText(team->BattleMode),
            .description = ShipStars(team->TeamMode, team->BattleMode),
            .star = int(team->Inviter_RoleLevel)};
  if (const auto room = MessageOf<RoomInvite>(invitation))
    return {.name = room->RoleName,
            .mode = Localise("ID_Room_Invite_Desc", ToText(room->RoomID)),
            .description = RoomText(room->StdIndex),
            .star = int(room->RoleLevel)};
  if (const auto pve = MessageOf<PveInvite>(invitation))
    return {.name = pve->role_name,
            .mode = Localise("ID_Pve_Invite_Desc"),
            .description = NameOf<StdPVE>(pve->pve_id),
            .star = int(pve->role_level)};
  // The description depends on row 1 of StdFleetBOSS: without that row it stays empty.
  if (const auto boss = MessageOf<BossInvite>(invitation))
    return {.name = boss->role_name,
            .mode = Localise("ID_GuildBossInviteJoin"),
            .description = FindMetaData<StdFleetBOSS>(1) ? Localise("ID_GuildBossInviteName") : "",
            .team = boss->team_name,
            .star = int(boss->role_level)};
  const auto social = MessageOf<SocialInvite>(invitation);
  // With no known message all words are empty and star is 0.
  if (!social) return {};
  const auto& inviter = *social->Inviter_Role;
  // The same message serves fights and matches: a fight is named by its MapId, a match by its mode
  // and the ships allowed.
  if (invitation.InviteType == SocialPve_Invite)
    return {.name = inviter.RoleName,
            .mode = Localise("ID_SocialPveInviteJoin"),
            .description = NameOf<StdGlobalPVE>(social->MapId),
            .team = social->Team_Name,
            .star = StarsOfPlayer(inviter.RoleID)};
  const std::string server = inviter.SvrName, name = inviter.RoleName;
  // Server "S1" and name "Ann" give "S1:Ann"; without a server the name stands alone.
  return {.name = server.empty() ? name : Format("{0}:{1}", server, name),
          .mode = MatchText(social->MatchMode),
          .description = ShipStars(social->TeamMode, social->MatchMode),
          .team = social->Team_Name,
          .star = StarsOfPlayer(inviter.RoleID)};
}

// Answers

// An answer counts for all invitations of that kind from the same player, and for everybody's into the same room.
void RemoveAnswered(const TeamInviteData& answered) {
  // The caller must hold its own reference to the invitation, because answered.KeyId is still read
  // while entries are being erased from the store.
  const AllInviteType type = answered.InviteType;
  const std::string inviter = InviterOf(answered);
  Invitations& stored = Datas<Invitations>();
  // Keys are collected here and removed after the loop, since removing them from the dictionary
  // during the walk would upset the iteration.
  List<std::string> emptied;
  for (auto& [key, invitations] : stored.TeamInviteDatas) {
    std::erase_if(invitations, [&](const Ref<TeamInviteData>& one) {
      const bool isSameRoom = type == GlobalRoom_Invite && one->KeyId == answered.KeyId;
      // The kind has to match in either case: answering a team invitation from one player leaves
      // the same player's room invitation in place.
      return one->InviteType == type && (isSameRoom || InviterOf(*one) == inviter);
    });
    if (invitations.empty()) emptied.push_back(key);
  }
  for (const std::string& key : emptied) {
    stored.TeamInviteDatas.Remove(key);
    // The list of ids has to follow the dictionary, as the card looks at both to decide whether
    // its button shows.
    std::erase(stored.InviteListIds, key);
  }
}

static bool HasHelpLeft(std::uint32_t mapId) {   // some fights may be helped in only so often
  constexpr int kHelped = 8;
  const auto map = FindMetaData<StdGlobalPVE>(int(mapId));
  // A map without a row, or of another type, isn't limited here.
  if (!map || map->PVEType != kHelped) return true;
  const auto* count = Datas<SocialTeam>().SocialPveChallent.TryGet(kHelped);
  // A missing count is treated like a count of 0: the toast appears and the answer is no.
  if (count && *count && (*count)->help_count > 0) return true;
  ShowToast(Localise("ID_SocivalPVENoHelpCnt"), Refusal);
  return false;
}

bool AcceptInvitation(const TeamInviteData& invitation) {
  // The branches don't exclude each other in code, but the invitation carries one message, so at
  // most one of them runs.
  if (const auto team = MessageOf<TeamInvite>(invitation))
    Send(PROTO_CLIENT_TEAM::CM_ACCEPT_INVITE,
         {.Inviter_RoleID = team->Inviter_RoleID, .TeamID = team->TeamID, .TargetPos = team->TargetPos});
  if (const auto room = MessageOf<RoomInvite>(invitation))
    Send(PROTO_CLIENT_GLOBAL_ROOM::CM_ACCEPT_INVITE, {.RoomID = room->RoomID, .InviterRoleID = room->RoleID});
  // Nothing is sent for this kind: accepting opens the guild page with the id of the fight. The
  // lock is checked first, so that a refused player stays where he is.
  if (const auto pve = MessageOf<PveInvite>(invitation)) {
    if (FunctionPreviewHelper::TellRankLock(FunctionPreviewHelper::JianDui)) return false;
    OpenGuild(T_Duplicate_Id, pve->pve_id);
  }
  if (const auto boss = MessageOf<BossInvite>(invitation))
    Send(PROTO_FLEET_BOSS::CM_BOSS_JOIN_BOSS_TEAM, {.teamid = boss->teamid});
  if (const auto social = MessageOf<SocialInvite>(invitation)) {
    // Both checks come before the message is sent, so a false result means the server has heard
    // nothing. HasSceneFor is asked only if help is left.
    if (invitation.InviteType == SocialPve_Invite && !(HasHelpLeft(social->MapId) && HasSceneFor(social->MapId)))
      return false;
    Send(PROTO_SOCIAL_TEAM::CSM_TEAM_JOIN, {.Inviter_RoleID = social->Inviter_Role->RoleID});
  }
  return true;
}

// The kinds PveInvite and BossInvite have no branch here: refusing them sends nothing, and they go
// only through the caller's RemoveAnswered.
void RefuseInvitation(const TeamInviteData& invitation) {
  if (const auto team = MessageOf<TeamInvite>(invitation))
    Send(PROTO_CLIENT_TEAM::CM_REFUSE_INVITE, {.Inviter_RoleID = team->Inviter_RoleID});
  if (const auto room = MessageOf<RoomInvite>(invitation))
    Send(PROTO_CLIENT_GLOBAL_ROOM::CM_REFUSE_INVITE, {.RoomID = room->RoomID, .InviterRoleID = room->RoleID});
  if (const auto social = MessageOf<SocialInvite>(invitation))
    Send(PROTO_SOCIAL_TEAM::CSM_TEAM_REFUSE, {.Inviter_RoleID = social->Inviter_Role->RoleID});
}
