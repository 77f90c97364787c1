// One function for each kind of card.
#include "ui/chat/chat_cards.h"

#include "core/doors/chat.h"
#include "core/lookups/match_modes.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/social/chat_messages.h"
#include "data/global/social/red_packet_options.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "tables/StdCastship.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdMemberProp.h"
#include "tables/StdTeamMode.h"
#include "tables/StdWarship.h"
#include "ui/chat/chat_texts.h"
#include "ui/notices/notice_texts.h"
using namespace CHAT_SERVICE;
using namespace PROTO_RED_PACKET;
using enum SocialChatType;

namespace NewChatHelpUtil {
// Turns a chat message into one line of text, and single cards into the parts that other screens
// show. TextOf chooses by ChatType, reads the record out of the attachment as JSON or as the
// game's bytes, and hands it to the function that words this kind of card. A record that can't be
// read comes back as null, and nearly every kind then gives an empty line. Names and texts of
// players pass AsTyped before they are joined with marked-up text, while texts from the tables go
// in as they are.
const std::string& AttachOf(const MessageAdapter& message) { return message.Message->Attach; }
// The bytes come from the envelope's Msg if the attachment is JSON with that field set, otherwise
// from the attachment itself. Either is Base64; if it can't be decoded the result is empty, which
// DeserializeProto turns into null.
std::string BytesOfTheGame(const MessageAdapter& message) {
  const auto envelope = RecordOf<ChatEnvelope>(message);
  return FromBase64(envelope && envelope->Msg.IsSet() ? envelope->Msg.Get() : AttachOf(message)).value_or("");
}

// Invitations

static std::string Stars(const StdTeamMode& mode) {
  const std::string most = GameUtil::GetStarText(mode.max_ship_level);
  // A range is written only if the lowest level is below the highest: 3 and 5 give both with a
  // dash, 5 and 5 only the one.
  return mode.min_ship_level < mode.max_ship_level ? GameUtil::GetStarText(mode.min_ship_level) + "—" + most : most;
}
// An unknown mode gives an empty Invitation. Its most is 0, and by that WithMembers knows that it
// can't write "members/most".
static Invitation ModeOf(std::uint32_t id, std::uint32_t members) {
  const auto mode = FindMetaData<StdTeamMode>(int(id));
  if (!mode) return {};
  return {
      Stars(*mode) + " · " + Localise(mode->battle_mode == emMatchMode_Normal ? "ID_Team_Mode_1" : "ID_Team_Mode_2"),
      int(members), mode->team_number};
}
Invitation TeamInviteItemContent(const TeamInviate& invitation) {
  Invitation read = ModeOf(invitation.TeamMode, invitation.MemberCount);
  // Each kind of ship still missing is added behind the mode, and entries with Number 0 are left
  // out. If the mode was unknown, most is still 0, so WithMembers ignores what is added here.
  for (const auto& lack : invitation.ShipLimit)
    if (lack->Number)
      read.text += " · " + Localise("ID_Ship_Lack", PlayerShipHelper::GetShipTypeName(int(lack->WarshipType)));
  return read;
}
Invitation SocialTeamInviteItemContent(const SocialTeamInviate& invitation) {
  constexpr std::uint32_t kAgainstPlayers = 1, kAgainstComputer = 2;
  if (invitation.TeamType == kAgainstPlayers) return ModeOf(invitation.TeamMode, invitation.MemberCount);
  const auto row = FindMetaData<StdGlobalPVE>(int(invitation.PveID));
  // Any other TeamType, or a PveID without a row, gives the same empty Invitation as an unknown
  // mode.
  if (invitation.TeamType != kAgainstComputer || !row) return {};
  return {ToText(row->InviteDes) + " · " + ToText(row->Name), int(invitation.MemberCount), row->MaxPlayerCount};
}
std::string GuildInviteContent(const PROTO_CLIENT_FLEET::TSM_ASK_CHAT_INVITER& invitation) {
  // The values go in with PutIn after AsTyped: brackets in a name can't start markup, and braces
  // in it are not taken for places.
  return PutIn(Localise("ID_InviteJoinGuild"),
               {AsTyped(invitation.InviterName.Get()), AsTyped(invitation.FleetName.Get())});
}
std::string GloablGuildInviteContent(const GlobalInviate& invitation) {
  // OpRole may be missing; the sentence is then written with an empty name.
  const std::string name = invitation.OpRole ? ToText(invitation.OpRole->RoleName) : "";
  return PutIn(Localise("ID_InviteJoinGuild"), {AsTyped(name), AsTyped(invitation.FleetName.Get())});
}

// Links

static const char* ColourOfRank(std::uint32_t rank, bool isSixStar) {
  // The tests run upwards, so each colour ends where the next begins: rank 4 gets "307ae9", 7 gets
  // "676efc" and 10 gets "f8b33a". Six-star ships have two colours of their own, which change at
  // rank 10.
  if (isSixStar) return rank >= 10 ? "FF0000" : "FF7900";
  return rank == 1 ? "c1c3c6" : rank == 2 ? "089015" : rank <= 5 ? "307ae9" : rank < 10 ? "676efc" : "f8b33a";
}
std::string GetShareContent(const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_CHATLINK& share) {
  using namespace PROTO_PLAYERSHARE;
  constexpr int kSixStars = 6;
  // stdid is an id in one of two tables, depending on ShareType. The lookup that doesn't fit gets
  // 0 instead, so that a commander's id never finds a ship that happens to have the same number.
  const auto ship = FindMetaData<StdWarship>(share.ShareType == E_ShareType_Warship ? int(share.stdid) : 0);
  const auto commander = FindMetaData<StdMemberProp>(share.ShareType == E_ShareType_Member ? int(share.stdid) : 0);
  const std::string name = ship ? ToText(ship->name) : commander ? ToText(commander->member_name) : "";
  const std::string link = Format("【[u]{0} {1}[/u]】", name, PlayerShipHelper::GetRankRomanNumber(int(share.rank)));
  const bool isSixStar = ship && ship->level >= kSixStars;
  // Rank 0 and ranks above 10 stay without colour unless the ship has six stars. ColourOfRank
  // therefore sees only 1 to 10 for everything else.
  if (!isSixStar && (!share.rank || share.rank > 10)) return link;
  return Format("[{0}]{1}[-]", ColourOfRank(share.rank, isSixStar), link);
}
std::string FormatTemplateCastShipCateSeek(std::uint32_t id, const std::string& name, const char* call) {
  const auto casting = FindMetaData<StdCastship>(int(id));
  // A missing casting is looked up as ship 0. Without a ship there is no sentence at all, only an
  // empty string.
  const auto ship = FindMetaData<StdWarship>(casting ? casting->CastendWarshipId : 0);
  return ship ? PutIn(Localise(call), {AsTyped(name), ToText(ship->name)}) : "";
}

// Red packets

static std::string Lit(const Text& name) { return "[28ffbf]" + AsTyped(name.Get()) + "[-]"; }

// The name comes back as it was written, not yet through AsTyped. Callers must pass it on through
// AsTyped or SetNameTitle before it stands among markup.
std::string NameOf(const Text& role, const Text& name) {
  const auto& player = Datas<Player>().PlayerInfo;
  return player && role == player->Id ? player->Name.Get() : name.Get();
}
std::string PacketTitle(const TREDPACKAGE_INFO& packet) {
  // A packet of friends counts as the game's only if friendpacket is there; without it, it is
  // titled like a player's. For the game's packets szName is the key of a text, so it is localised
  // instead of escaped.
  const bool isOfGame = packet.Rtype == ERedPacketType_Sys || packet.Rtype == ERedPacketType_Sys_Role ||
                        (packet.Rtype == ERedPacketType_Fri && packet.friendpacket);
  return isOfGame ? Localise(packet.szName.Get())
                  : SetNameTitle(NameOf(packet.roleId, packet.roleName), packet.vipLevel, false);
}
static std::string OfFriends(const std::string& key, const TREDPACKAGE_INFO& packet) {
  // There is no test for null here: callers must have checked friendpacket first.
  const auto& friends = *packet.friendpacket;
  return PutIn(Localise(key), {Lit(friends.rolename1), Lit(friends.rolename2),
                               Format("[ff3399]{0}[-]", GameUtil::GetFrindRelationshipName(friends.type))});
}
// What content means depends on Rtype: the key of a text for the game's packets and for friends
// with a friendpacket, otherwise the words of a player, which are escaped. The places in the keyed
// texts are filled with coloured names.
std::string PacketContent(const TREDPACKAGE_INFO& packet) {
  const std::string content = packet.content;
  if (packet.Rtype == ERedPacketType_Sys) return Localise(content);
  if (packet.Rtype == ERedPacketType_Sys_Role) return PutIn(Localise(content), {Lit(packet.roleName)});
  if (packet.Rtype == ERedPacketType_Fri && packet.friendpacket) return OfFriends(content, packet);
  return AsTyped(content);
}
std::string PacketHeading(const TREDPACKAGE_INFO& packet) {
  if (packet.Rtype == ERedPacketType_Sys_Role)
    return Lit(packet.roleName) + Localise("ID_RedPackage_name_total_sysrole");
  if (packet.Rtype == ERedPacketType_Fri && packet.friendpacket)
    return OfFriends("ID_RedPackage_name_total_friend", packet);
  const std::string title = PacketTitle(packet);
  // The title has already been escaped or localised by PacketTitle, so it goes in unchanged; a
  // second AsTyped would show its colour marks as letters.
  return packet.Rtype == ERedPacketType_Sys ? title : PutIn(Localise("ID_ChatRedPacket_IsPacket"), {title});
}
std::string GetRedPacketTypeName(std::uint32_t type) {
  static constexpr const char* kNames[] = {"", "ID_RedPacketType_Ordinary1", "ID_RedPacketType_Luck1",
                                           "ID_RedPacketType_Password1"};
  // Types from 4 up use entry 0, so that a number unknown to this client never reads past the
  // array.
  return Localise(kNames[type < std::size(kNames) ? type : 0]);
}

// Whole lines

static std::string WithMembers(const Invitation& invitation) {
  if (!invitation.most) return Localise("ID_JoinTeam");   // of a mode that these rules don't have
  return Format("{0} {1}/{2} {3}", invitation.text, invitation.members, invitation.most, Localise("ID_JoinTeam"));
}
static std::string TextOfPacket(const MessageAdapter& message) {
  const auto packets = DeserializeProto<TSM_SEND_RED_PACKAGE>(message);
  // Unreadable or empty lists still get the general title. Of several packets only the first is
  // told.
  if (!packets || packets->lstPackageInfo.empty()) return Localise("ID_NewRedPackgetChatTitle");
  const auto& packet = *packets->lstPackageInfo[0];
  return Localise("ID_NewRedPackgetChatTitle") + PacketTitle(packet) + ": " + PacketContent(packet);
}
static std::string TextOfHorn(const PROTO_CHAT::TSM_CHAT_LABA& horn) {
  // A TemplateId other than 0 means a notice worded from a template and its Params; with 0 the
  // horn carries what a player typed.
  return horn.TemplateId ? FormatNotice(horn.TemplateId, horn.Params) : AsTyped(horn.Text.Get());
}
std::string TakenText(const TSM_RESP_PACKAGE_GET& got) {
  const std::string name = GetRedPacketTypeName(got.type), money = GameUtil::GetCurrencyText(int(got.currencyType));
  // Only packets of type ERedPacketType_non name their sender. That name is a player's, so the
  // sentence is filled by PutIn, while this one holds nothing but the type, the amount and the
  // currency.
  if (got.Rtype != ERedPacketType_non) return Localise("ID_RedPackage_talkdescguangbo3", name, got.getMoney, money);
  return PutIn(Localise("ID_RedPackage_talkdescguangbo2"),
               {AsTyped(got.sendRoleName.Get()), name, ToText(got.getMoney), money});
}
std::string TakenText(const TSM_RESP_PACKAGE_SENDER& taken) {
  return PutIn(Localise("ID_RedPackage_talkdescguangbo1"),
               {AsTyped(taken.getRoleName.Get()), GetRedPacketTypeName(taken.type), ToText(taken.getMoney),
                GameUtil::GetCurrencyText(int(taken.currencyType))});
}
template <class Record>
static std::string Worded(const Ref<Record>& record, auto word) {
  // Null becomes an empty line here, so the functions passed as word can take their record by
  // reference without testing it.
  return record ? word(*record) : std::string();
}

std::string TextOf(const MessageAdapter& message) {
  // This comes before the switch, so a voice message reads the same whatever its ChatType, and its
  // attachment is not parsed.
  if (message.Message->MessageType == EContent_Audio) return Localise("ID_NewChat_Voice");
  switch (message.ChatType()) {
    case TEAMINVATE:
      return Worded(RecordOf<TeamInviate>(message), [](auto& one) { return WithMembers(TeamInviteItemContent(one)); });
    case SOCIALTEAMINVATE:
      return Worded(RecordOf<SocialTeamInviate>(message),
                    [](auto& one) { return WithMembers(SocialTeamInviteItemContent(one)); });
    case GLOBALINVATE: return Worded(RecordOf<GlobalInviate>(message), GloablGuildInviteContent);
    case FLEETINVATE: return Worded(RecordOf<PROTO_CLIENT_FLEET::TSM_ASK_CHAT_INVITER>(message), GuildInviteContent);
    case SHARE: return Worded(RecordOf<PROTO_PLAYERSHARE::TSM_PLAYERSHARE_CHATLINK>(message), GetShareContent);
    case BUILDSHIP:
      // The record holds only the casting's id; who calls is taken from the message's sender, and
      // without one the name is empty.
      return Worded(RecordOf<ChatCastShipCateSeek>(message), [&](auto& one) {
        return FormatTemplateCastShipCateSeek(one.CastshipStdID,
                                              message.Sender() ? ToText(message.Sender()->RoleName) : "");
      });
    case SYSTEAM:
      return Worded(DeserializeProto<PROTO_CHAT::TSM_SYSMSG>(message),
                    [](auto& one) { return Localise(one.Text.Get()); });
    case NEW:
      return Worded(DeserializeProto<PROTO_SOCIAL_CHAT::TSCM_CHAT_NEWS>(message),
                    [](auto& one) { return FormatNotice(one.TemplateID, one.Params, true); });
    case LABA: return Worded(DeserializeProto<PROTO_CHAT::TSM_CHAT_LABA>(message), TextOfHorn);
    case REDPACK: return TextOfPacket(message);
    case REDPACKGET: return Worded(RecordOf<TSM_RESP_PACKAGE_GET>(message), [](auto& one) { return TakenText(one); });
    case REDPACKASKRE:
      return Worded(RecordOf<TSM_RESP_PACKAGE_SENDER>(message), [](auto& one) { return TakenText(one); });
    // Every kind without a case of its own is treated as typed text and escaped.
    default: return AsTyped(message.Text());
  }
}

std::string GetChatMessageName(const MessageAdapter& message) {
  const SocialChatType type = message.ChatType();
  if (type == SYSTEAM || type == NEW) return Localise("ID_Email_System");
  // A horn names its player in its own record. If that can't be read, control falls through to the
  // sender below.
  if (type == LABA)
    if (const auto horn = DeserializeProto<PROTO_CHAT::TSM_CHAT_LABA>(message))
      return AsTyped(NameOf(horn->RoleID, horn->RoleName));
  return message.Sender() ? AsTyped(message.Sender()->RoleName.Get()) : "";
}
}
