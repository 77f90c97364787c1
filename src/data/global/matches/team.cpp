// Reads the rules of teams, and who sent an invitation.
#include "data/global/matches/team.h"

#include "data/global/guild/bosses.h"
#include "data/global/guild/clan_war_cup.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/friend_records.h"
#include "data/global/social/social_team.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdTeamMode.h"
#include "tables/StdTeamShipLimit.h"

// Answers questions about teams, matches and invitations from messages and tables of rules. The
// team begins with an empty message, so that its member list can be read without a check for null.
// An invitation carries its message as an untyped value: InviteType decides which message type
// InviterOf looks for, and FindOutInvitationData compares the role that comes out.
Team::Team() : TeamInfo(PROTO_CLIENT_TEAM::TSM_TEAM_INFO{}) {}
// Other kinds of team are kept by other facets, and one hit is enough. TeamInfo exists without a
// team too, so its members are tested and not the reference.
bool Team::IsTheTeam() const {
  return Datas<SocialTeam>().SocialTeamInfo || Datas<GuildBoss>().BossTeamInfo || !TeamInfo->MemberInfo.empty() ||
         Datas<ClanWarCup>().GetCwcubMemberInfo(Datas<Player>().RoleId());
}

Ref<PROTO_SOCIAL_TEAM::stMatchSvr> Team::GetMatchServer(std::uint32_t id) const {
  return FindBy(mMatchServerList, &PROTO_SOCIAL_TEAM::stMatchSvr::MatchSvr_Key, id);
}

void MatchSearch::UpdataMatchBuyEnterData(const PROTO_MATCH::TSM_ROOM_MATCH_BUY_RESULT& result) {
  using namespace PROTO_MATCH;
  if (!MatchEnterData) return;
  switch (result.buy_type) {
    case EBuyType_Item:
      // The same item can be recommended more than once, so each entry with the bought id is
      // updated. The result is copied as it is: a failed purchase sets is_activity to false.
      for (const auto& item : AllBy(MatchEnterData->RecommItem, &TRecommendItem::buy_std_id, result.buy_std_id)) {
        item->is_activity = result.is_success;
        item->due_time = result.item_due_time;
      }
      return;
    case EBuyType_Warship:
    case EBuyType_Warship_FullRank:
    case EBuyType_Skin:
      // There is one main offer for ships and skins alike, so no id is compared here.
      if (const auto& offer = MatchEnterData->Recomm_Main) offer->is_activity = result.is_success;
      return;
    default: return;
  }
}

template <class Message>
static std::string Sender(const Any& invitation, Text Message::* role) {
  // TryGet yields null when the value holds another type than InviteType promises; the sender is
  // then an empty text.
  const auto* message = invitation.TryGet<Ref<Message>>();
  return message ? ToText((**message).*role) : "";
}
std::string GlobalDatas::InviterOf(const TeamInviteData& invitation) {
  const Any& message = invitation.PlayerInviteData;
  switch (invitation.InviteType) {
    case NomalTeam_Invite: return Sender(message, &PROTO_CLIENT_TEAM::TSM_TEAM_INVITE::Inviter_RoleID);
    case GlobalRoom_Invite: return Sender(message, &PROTO_CLIENT_GLOBAL_ROOM::TSM_INVITE_MEMBER::RoleID);
    case GuildPve_Invite: return Sender(message, &PROTO_PVE_ROOM::TSM_INVITE::role_id);
    case GuildBoss_Invite: return Sender(message, &PROTO_FLEET_BOSS::TSM_BOSS_INVITE::role_id);
    case SocialTeam_Invite:
    case SocialPve_Invite: {
      // This message keeps the role one level deeper, inside Inviter_Role, so Sender can't read it
      // through a single member.
      const auto* social = message.TryGet<Ref<PROTO_SOCIAL_TEAM::TSCM_TEAM_INVITE>>();
      return social ? ToText((*social)->Inviter_Role->RoleID) : "";
    }
    default: return "";
  }
}
bool GlobalDatas::FindOutInvitationData(const Ref<TeamInviteData>& invitation, const std::string& role) {
  // InviterOf gives an empty text for kinds it doesn't know. Without the check for an empty role,
  // such an invitation would match it.
  return invitation && !role.empty() && InviterOf(*invitation) == role;
}

float GlobalDatas::TeamInvoteCDTime() {
  const auto mode = GetMetaData<StdTeamMode>(1);
  // Row 1 speaks for all modes, in thousandths of a second: 5000 gives 5.
  return mode ? float(mode->Team_invited / 1000) : -1;
}
Row<StdTeamShipLimit> GlobalDatas::GetTeamShipLimitData(int teamMode, int battleMode, int members) {
  return FirstRow<StdTeamShipLimit>([=](auto& row) {
    return row.team_mode == teamMode && row.battle_mode == battleMode && row.member_number == members;
  });
}
List<Row<StdTeamMode>> GlobalDatas::GetStdTeamModeFileData() { return RowsInARow<StdTeamMode>(); }
List<Row<StdTeamMode>> GlobalDatas::GetStdTeamModeFileData(int battleMode) {
  return Where(GetStdTeamModeFileData(), [=](auto& row) { return row->battle_mode == battleMode; });
}
