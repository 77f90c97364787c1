// One function for each class of message.
#include "social/chat/server/server_lines.h"

#include "core/device/game_prefs.h"
#include "core/lookups/player_names.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "data/global/social/friends.h"
#include "data/global/social/red_packet_options.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/guild/guild_recruiting.h"
#include "handlers/player/role_queries.h"
#include "handlers/ships/player_share.h"
#include "handlers/social/social_team.h"
#include "handlers/social/team.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "social/chat/packets/packets.h"
#include "social/chat/server/line_translation.h"
#include "social/chat/server/speakers.h"
#include "tables/StdCwCupSysMessageLib.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVEShipLimit.h"
#include "tables/StdSLGCountryJob.h"
#include "tables/StdTeamMode.h"
#include "ui/chat/chat_cards.h"
#include "ui/chat/chat_texts.h"
#include "ui/notices/notice_texts.h"
using namespace NewChatHelpUtil;
using Line = std::optional<ServerLine>;

// Who speaks, and what

static ServerLine Talk(EChatType channel, ChatClickItemData who, const Speaker& he, const std::string& text,
                       std::uint32_t head = 0) {
  // The speaker's data is completed first, because row.speaker further down takes a copy of it.
  // Callers pass an empty text when they write the row's text themselves.
  who.mFleetName = he.fleet;
  who.mContent = text;
  const auto& player = Datas<Player>().PlayerInfo;
  // Before the player's data has arrived no line counts as his own, so callers that know better
  // set the look themselves.
  const bool isOwn = player && who.mRoleID == player->Id.Get();
  ChatRow row{.look = isOwn ? ChatRow::OwnTalk : ChatRow::Talk,
              .head = HeadPathOf(isOwn ? std::uint32_t(Datas<Player>().PlayerStdHeadIconID) : head),
              .name = SetNameTitle(who.mRoleName, who.mVip, isOwn),
              .text = AsTyped(text)};
  const int emoji = EmojiIn(text);
  // One to five emoji make the row large; none, or six, leave it at normal size.
  row.isLarge = emoji > 0 && emoji <= 5;
  ShowSpeaker(row, he);
  // The player's own lines and lines without a role id, such as the game's horns, get no speaker.
  if (!isOwn && !who.mRoleID.empty()) row.speaker = who;
  // This must follow the setting of row.text, since it appends its pictogram there and puts the
  // translating touch into row.act. Whoever replaces the text or the touch later overrides that.
  if (!isOwn) OfferTranslation(row, text);
  return {channel, row};
}
// In place of his own words, which alone are translated
static void TellInstead(ServerLine& line, const std::string& text) {
  // Assigning the text drops the pictogram with it. The touch has to go too, or it would still
  // switch the translation of words that are no longer on the row. A caller's own touch must
  // therefore be set after this call.
  line.row.text = text;
  line.row.act = {};
}
// The speaker is a text key, not a role, so such a line has no head or speaker to touch and
// bypasses Talk with its offer of translation.
static ServerLine News(EChatType channel, const std::string& text, const char* speaker = "ID_Email_System") {
  return {channel, {.look = ChatRow::System, .name = Localise(speaker), .text = text}};
}
static ServerLine Tip(EChatType channel, const std::string& text) {
  return {channel, {.look = ChatRow::Tip, .text = text}};
}

// With the player on server 7, id 7 gives 0 and id 9 gives 9. Without player data the result is 0
// as well.
static std::uint32_t ServerOf(std::uint32_t id) {   // 0: the player's own
  const auto& player = Datas<Player>().PlayerInfo;
  return player && id != player->SvrID ? id : 0;
}

// Kinds not listed, emChatType_Laba among them, end in EChatType_Default.
static EChatType ChannelOfTalk(std::uint32_t type) {
  switch (type) {
    case PROTO_CHAT::emChatType_Public: return EChatType_Public;
    case PROTO_CHAT::emChatType_Private: return EChatType_Private;
    case PROTO_CHAT::emChatType_Fleet: return EChatType_Fleet;
    default: return EChatType_Default;
  }
}
// Three shapes share this message: a notice without a speaker, where a template goes before the
// text; somebody's talk; and the echo of what the player whispered.
static Line LineOf(const PROTO_CHAT::TSM_CHAT& chat) {
  using namespace PROTO_CHAT;
  if (chat.Type == emChatType_Private_Temp)
    return News(EChatType_Private,
                chat.TemplateId ? FormatNotice(chat.TemplateId, chat.Params) : Localise(chat.Text.Get()));
  const ChatClickItemData who{.mRoleID = chat.RoleId, .mRoleName = chat.RoleName, .mVip = chat.Vip, .mLevel = chat.Lv};
  if (chat.Type != emChatType_Private_self) {
    ServerLine line = Talk(
        ChannelOfTalk(chat.Type), who,
        {chat.FeetName, chat.FeetLevel, chat.FleetJob, chat.RoleTitleStdID, chat.Sport, chat.Ladder_type}, chat.Text);
    if (chat.Type == emChatType_Laba) line.mark = "ID_ChatGroup_LaBa";
    return line;
  }
  // The player's own id is handed to Talk, not the message's RoleId, so that he gets his own head
  // and the line isn't offered for translation.
  const auto& player = Datas<Player>().PlayerInfo;   // the message names him to whom it went
  ServerLine line = Talk(EChatType_Private, {.mRoleID = player ? player->Id.Get() : ""}, {}, chat.Text);
  // Set here as well, since Talk can't recognise the player while his data is missing.
  line.row.look = ChatRow::OwnTalk;
  line.row.name = Localise("ID_Chat_Private_Self", AsTyped(chat.RoleName.Get()));
  return line;
}
static Line LineOf(const PROTO_SOCIAL_CHAT::TSCM_CHAT_TEXT_PRIVATE& chat) {
  // Whichever way the whisper went, role is the other one: the receiver of an echo, else the
  // sender. Name, server and friendship are looked up by it.
  const bool isFromMe = chat.ChatType == PROTO_SOCIAL_CHAT::EChatType_Private_echo;
  const std::string role = isFromMe ? chat.RecvRoleID : chat.SendRoleID;
  const auto other = RoleInList(role);
  // The message carries ids but no names. An unknown role shows "…" and head 0; the window reads
  // its lines again when role data comes in, and this function then finds the name.
  const std::string name = other ? other->Name.Get() : "…";
  const bool isKnownHere = bool(Datas<Friends>().GetIsPlayerFriend(role));
  ServerLine line =
      Talk(EChatType_Private,
           {.mRoleID = isFromMe ? chat.SendRoleID.Get() : role, .mRoleName = name, .isFromAnywhere = !isKnownHere},
           isFromMe ? Speaker() : SpeakerOf(role), chat.TextContent, other ? other->HeadIcon : 0);
  if (isFromMe) line.row.name = Localise("ID_Chat_Private_Self", AsTyped(name));
  // Appended last, because the echo's name above is assigned as a whole and would wipe the mark
  // out.
  if (other) line.row.name += ServerMark(other->SvrName);
  return line;
}
static Line LineOf(const PROTO_CHAT::TSM_CHAT_COUNTRY& chat) {
  return Talk(
      EChatType_Nation, {.mRoleID = chat.RoleID, .mRoleName = chat.RoleName, .mVip = chat.Vip},
      {chat.FeetName, chat.FeetLevel, chat.FleetJob, chat.RoleTitleStdID, chat.Sport, chat.Ladder_type, chat.Country},
      chat.Text);
}
static Line LineOf(const PROTO_SOCIAL_SLG_COUNTRY::TSCM_COUNTRY_CHAT& chat) {
  constexpr std::uint32_t kAnyLevel = 1;   // it isn't told
  ServerLine line = Talk(EChatType_SLGCountry, {.mRoleID = chat.RoleId, .mRoleName = chat.RoleName, .mVip = chat.VipLv},
                         {chat.FeetName, kAnyLevel, chat.FeetJob, 0, chat.LadderScore, chat.LadderType}, chat.Text);
  // The text is replaced only if AsSaidInCountry makes something else of it than plain typing
  // would. Ordinary talk passes unchanged and so keeps its offer of translation.
  if (const std::string place = AsSaidInCountry(chat.Text.Get()); place != AsTyped(chat.Text.Get()))
    TellInstead(line, place);
  // A job without a row in the table adds nothing to the name.
  if (const auto office = FindMetaData<StdSLGCountryJob>(int(chat.CountryTopJob)))
    line.row.name += " 【" + ToText(office->des1) + "】";
  return line;
}
static Line LineOf(const PROTO_CLIENT_TEAM::TSM_CHAT& chat) {
  return Talk(EChatType_Team,
              {.mRoleID = chat.RoleId, .mRoleName = chat.Name, .mVip = chat.vip_level, .mLevel = chat.MilitaryRank},
              {chat.FleetName, chat.FleetLevel, chat.FleetJob, chat.RoleTitleStdID, chat.LadderScore, chat.Ladder_type},
              chat.Chat_Text);
}
// The message holds only the role's id, name and server, so guild and title come from SpeakerOf.
// GroupID stays 0 for somebody from the player's own server.
static Line LineOf(const PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT& chat) {
  const PROTO_SOCIAL_TEAM::stRole& role = *chat.Chat_Role;
  return Talk(EChatType_Team, {.mRoleID = role.RoleID, .mRoleName = role.RoleName, .GroupID = ServerOf(role.SvrID)},
              SpeakerOf(role.RoleID), chat.Chat_Text);
}
static Line LineOf(const PROTO_CLIENT_FLEET::TSM_CHAT& chat) {
  constexpr std::uint32_t kNotice = 1;
  if (chat.chat_type != kNotice)
    return Talk(
        EChatType_Fleet,
        {.mRoleID = chat.RoleId, .mRoleName = chat.Name, .mVip = chat.vip_level, .mLevel = chat.military_rank},
        {chat.FleetName, chat.FleetLevel, chat.FleetJob, chat.RoleTitleStdID, chat.ladder_Score, chat.ladder_type},
        chat.Chat_Text, chat.headicon);
  // In a notice the first parameter is the id of a table row. Without parameters, or if the row
  // isn't found, the message's own text is shown.
  const auto row =
      chat.param.empty() ? Row<StdCwCupSysMessageLib>() : FindMetaData<StdCwCupSysMessageLib>(int(chat.param[0]));
  return News(EChatType_Fleet, row ? ToText(row->SysMessageText) : AsTyped(chat.Chat_Text.Get()), "ID_FleetSysName");
}

// Horns and news

static Line LineOf(const PROTO_CHAT::TSM_CHAT_LABA& horn) {
  // Players and the game both blow horns, and an empty RoleID tells the game's. The row is built
  // as talk in either case and corrected below.
  ServerLine line =
      Talk(EChatType_Broadcast,
           {.mRoleID = horn.RoleID,
            .mRoleName = horn.RoleName,
            .mVip = horn.Vip,
            .mLevel = horn.Lv,
            .GroupID = ServerOf(horn.GroupID)},
           {horn.FeetName, horn.FeetLevel, horn.FleetJob, horn.RoleTitleStdID, horn.Sport, horn.ladder_type}, horn.Text,
           horn.HeadIcon);
  line.row.isHorn = true;
  if (!horn.RoleID.Get().empty()) line.row.name += ServerMark(horn.GroupName);
  // A template replaces what was typed and takes the translating touch away with it.
  if (horn.TemplateId) TellInstead(line, FormatNotice(horn.TemplateId, horn.Params));
  if (horn.RoleID.Get().empty()) line.row.look = ChatRow::System;   // the game blew it
  return line;
}
// Shop news is turned into a horn and follows the rules above. If HornOfShop gives none, the empty
// result means there is nothing to show.
static Line LineOf(const PROTO_SALE_SHOP::TSM_LABA& news) {
  const auto horn = HornOfShop(news);
  return horn ? LineOf(*horn) : Line();
}
// Without a template the line is still made, with an empty text.
static Line LineOf(const PROTO_SOCIAL_CHAT::TSCM_CHAT_NEWS& news) {
  return News(EChatType_Broadcast, news.TemplateID ? FormatNotice(news.TemplateID, news.Params, true) : "", "ID_News");
}
static Line LineOf(const PROTO_FLEET_CLANWARS::TSM_CLANWARS_LABA& horn) {
  return News(EChatType_Broadcast, horn.TempID ? FormatNotice(horn.TempID, horn.Params) : "",
              "ID_TerritorWarButtonName");
}
static Line LineOf(const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_SELF_CATE_SEEK& call) {
  const std::string name = call.Master_Role_Info->Role_Name;
  return News(EChatType_Broadcast, FormatTemplateCastShipCateSeek(call.CastshipStdID, name, "ID_CastShipCastSeekChat"));
}

// Red packets

EChatType ChannelOfPacket(std::uint32_t channel) {
  switch (channel) {
    case EPacketType_Broadcast: return EChatType_Broadcast;
    case EPacketType_Fleet: return EChatType_Fleet;
    case EPacketType_Public: return EChatType_Public;
    default: return EChatType_Default;
  }
}
// Built without Talk, as there are no typed words to translate. The look is therefore chosen here,
// and ShowPacket fills in the rest.
static Line LineOf(const PROTO_RED_PACKET::TREDPACKAGE_INFO& packet) {
  ServerLine line{ChannelOfPacket(packet.channel), {}};
  if (packet.roleId == Datas<Player>().RoleId()) line.row.look = ChatRow::OwnTalk;
  ShowPacket(line.row, packet);
  // Only this type hands on the guild and title from the message; the others keep the row as
  // ShowPacket left it.
  if (packet.Rtype == PROTO_RED_PACKET::ERedPacketType_non)
    ShowSpeaker(line.row, {packet.fleetName, packet.fleetLevel, packet.fleetJob, packet.roleTitleID, packet.ladderScore,
                           packet.ladder_type});
  return line;
}
// Who took from a packet is told as a tip in the channel the packet belongs to, so that it stands
// among the same lines.
static Line LineOf(const PROTO_RED_PACKET::TSM_RESP_PACKAGE_GET& got) {
  return Tip(ChannelOfPacket(got.channel), TakenText(got));
}
static Line LineOf(const PROTO_RED_PACKET::TSM_RESP_PACKAGE_SENDER& taken) {
  return Tip(ChannelOfPacket(taken.channel), TakenText(taken));
}

// Links and invitations

constexpr const char* kInvitation = "ID_Chat_TeamInvite";

static Line LineOf(const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_CHATLINK& share) {
  // The empty text keeps Talk from offering a translation, which leaves row.act free for the link.
  ServerLine line =
      Talk(EChatType_Public, {.mRoleID = share.RoleID, .mRoleName = share.RoleName, .mVip = share.VipLevel},
           {share.FeetName, share.FeetLevel, share.FleetJob, share.RoleTitleStdID, share.Sport, share.Ladder_type}, "");
  line.mark = "ID_ChatGroup_Share";
  line.row.text = GetShareContent(share);
  // The id is copied into the touch, which therefore doesn't depend on the message staying alive.
  line.row.act = [id = share.shareid.Get()] { SendToServerViewShare(id); };
  return line;
}
static Line LineOf(const ChatSpecial& link) {
  // The result is used without a check, so ChatData must be set and be of a class that yields a
  // line.
  ServerLine line = *LineOf(*link.ChatData);
  // The translating touch is cleared here, before the link's own is set below. The other way round
  // the link would do nothing.
  TellInstead(line, PutIn(AsTyped(link.ChatData->Text.Get()), {""}));
  line.row.button = link.ClickText;
  line.row.act = [link] { link.mChatSpecialCallback(link.Param); };
  return line;
}
static Line LineOf(const PROTO_CLIENT_FLEET::TSM_ASK_CHAT_INVITER& guild) {
  constexpr std::uint32_t kAnyLevel = 1;   // it isn't told
  ServerLine line =
      Talk(EChatType_Fleet, {.mRoleID = guild.InviterID, .mRoleName = guild.InviterName, .mVip = guild.vip_level},
           {guild.FleetName, kAnyLevel, guild.job, guild.RoleTitleStdID, guild.ladder_Score, guild.ladder_type}, "");
  // The mark is shared by guild and team invitations alike.
  line.mark = kInvitation;
  line.row.icon = "guild";
  line.row.text = GuildInviteContent(guild);
  line.row.button = Localise("ID_JoinGuild");
  line.row.act = [id = guild.FleetID.Get()] { OnSendToServerGuildAcceptChatInvite(id); };
  return line;
}

// Players choose for which stars they want to be invited.
static bool IsWanted(int from, int to) {
  // The range is inclusive. From 0 to 3 asks for one, two and three stars, since from is raised to
  // 1; from 6 to 7 asks for five stars twice, since higher stars count as five. One wanted star is
  // enough. A preference never set reads as 0, unwanted, and a range such as 0 to 0 asks for
  // nothing and gives false.
  constexpr PrefsType kStars[] = {PrefsType_OneStar, PrefsType_TwoStar, PrefsType_ThreeStar, PrefsType_FourStar,
                                  PrefsType_FiveStar};
  for (int star = std::max(from, 1); star <= to; ++star)
    if (GamePrefs::GetIntValue(kStars[std::min(star, 5) - 1], 0) > 0) return true;
  return false;
}
static bool IsTeamInviteShow(std::uint32_t mode) {
  const auto row = FindMetaData<StdTeamMode>(int(mode));
  // A mode missing from the table can't be filtered, so its invitations are shown.
  return !row || IsWanted(row->min_ship_level, row->max_ship_level);
}
static bool IsInstanceInviteShow(std::uint32_t instance) {
  const auto row = FindMetaData<StdGlobalPVE>(int(instance));
  // Two lookups in a row: the instance names its limit, and the limit holds the stars. If either
  // row is missing, the invitation counts as wanted.
  const auto limit = row ? FindMetaData<StdGlobalPVEShipLimit>(row->WarshipLimitPropId) : Row<StdGlobalPVEShipLimit>();
  return !limit || IsWanted(limit->MinShipLevel_1, limit->MaxShipLevel_1);
}

static Line LineOf(const PROTO_CLIENT_TEAM::TSM_CHAT_INVITE& team) {
  ServerLine line = Talk(
      EChatType_Team,
      {.mRoleID = team.RoleID, .mRoleName = team.RoleName, .mVip = team.VipLv, .GroupID = ServerOf(team.SvrID)},
      {team.FleetName, team.FleetLevel, team.FleetJob, team.RoleTitleStdID, team.LadderScore, team.Ladder_type}, "");
  // The content is made from a CHAT_SERVICE structure, so the message's fields and ship limits are
  // copied over into one.
  CHAT_SERVICE::TeamInviate invitation{.TeamMode = team.TeamMode, .MemberCount = team.MemberNumber};
  for (const auto& limit : team.ShipLimit)
    invitation.ShipLimit.push_back(
        CHAT_SERVICE::TeamInviateShipLimit{.WarshipType = limit->WarShipType, .Number = limit->Number});
  line.mark = kInvitation;
  // An unwanted invitation is only flagged, not dropped: the line is still complete, and the
  // caller decides what becomes of it.
  line.isUnwanted = !IsTeamInviteShow(team.TeamMode);
  // Team and inviter are copied, because accepting needs both long after this call is over.
  ShowInvitation(line.row, TeamInviteItemContent(invitation), "", [id = team.TeamID, inviter = team.RoleID] {
    SendToServerChatAccept({.TeamID = id, .Inviter_RoleID = inviter});
  });
  return line;
}
static Line LineOf(const PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT_INVITE& message) {
  const auto& team = *message.Chat_TeamInfo;
  // This decides twice below: which table the wanted stars come from, and whether an instance is
  // named on entering.
  const bool isInstance = team.Team_Type == PROTO_SOCIAL_TEAM::ETeamType_PVE;
  ServerLine line = Talk(
      EChatType_Team,
      {.mRoleID = message.Role->RoleID,
       .mRoleName = message.Role->RoleName,
       .mVip = team.VipLv,
       .GroupID = ServerOf(message.Role->SvrID)},
      {team.FleetName, team.FleetLevel, team.FleetJob, team.RoleTitleStdID, team.LadderScore, team.Ladder_type}, "");
  line.mark = kInvitation;
  line.isUnwanted = !(isInstance ? IsInstanceInviteShow(team.PVEID) : IsTeamInviteShow(team.Team_Mode));
  ShowInvitation(line.row,
                 SocialTeamInviteItemContent({.TeamType = std::uint32_t(team.Team_Type),
                                              .TeamMode = team.Team_Mode,
                                              .PveID = team.PVEID,
                                              .MemberCount = team.Member_Count}),
                 team.Team_Name, [id = team.TeamID.Get(), instance = isInstance ? team.PVEID : 0] {
                   // For a team that isn't PVE the instance sent is 0.
                   SendToServerSocialTeamEnter(id, instance);
                 });
  return line;
}

template <class... Messages>
static Line FirstThatFits(const Any& message) {
  // Stays empty if no class fits.
  Line line;
  // A message of another class, or an empty Ref, gives false, and the fold goes on to the next
  // class. The comma makes a fit true whatever LineOf returned, so a fitting message that yields
  // no line, such as shop news without a horn, also ends the search.
  const auto fits = [&]<class T>(const Ref<T>* found) { return found && *found && (line = LineOf(**found), true); };
  (fits(message.TryGet<Ref<Messages>>()) || ...);
  return line;
}
std::optional<ServerLine> LineOf(const Any& message) {
  // A new class of message needs both its own LineOf above and a place in this list. With the
  // function alone it would compile, but its messages would give no line.
  return FirstThatFits<PROTO_CHAT::TSM_CHAT, PROTO_CHAT::TSM_CHAT_COUNTRY, PROTO_CHAT::TSM_CHAT_LABA,
                       PROTO_CLIENT_FLEET::TSM_CHAT, PROTO_CLIENT_FLEET::TSM_ASK_CHAT_INVITER,
                       PROTO_CLIENT_TEAM::TSM_CHAT, PROTO_CLIENT_TEAM::TSM_CHAT_INVITE,
                       PROTO_FLEET_CLANWARS::TSM_CLANWARS_LABA, PROTO_PLAYERSHARE::TSM_PLAYERSHARE_CHATLINK,
                       ChatSpecial, PROTO_RED_PACKET::TREDPACKAGE_INFO, PROTO_RED_PACKET::TSM_RESP_PACKAGE_GET,
                       PROTO_RED_PACKET::TSM_RESP_PACKAGE_SENDER, PROTO_SALE_SHOP::TSM_LABA,
                       PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_SELF_CATE_SEEK, PROTO_SOCIAL_CHAT::TSCM_CHAT_NEWS,
                       PROTO_SOCIAL_CHAT::TSCM_CHAT_TEXT_PRIVATE, PROTO_SOCIAL_SLG_COUNTRY::TSCM_COUNTRY_CHAT,
                       PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT, PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT_INVITE>(message);
}
