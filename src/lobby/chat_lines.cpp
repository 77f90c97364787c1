// Words each class of message: who speaks, then what. Colours tell the channel.
#include "lobby/chat_lines.h"
#include "data/global/ships/AWarship.h"

#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/text/enumeration.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "data/global/social/friends.h"
#include "data/global/social/red_packet_options.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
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
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdCastship.h"
#include "tables/StdCwCupSysMessageLib.h"
#include "tables/StdMemberProp.h"
#include "tables/StdWarship.h"
#include "ui/chat/chat_texts.h"
#include "ui/notices/notice_texts.h"

using Line = std::optional<std::string>;

// The speaker goes into {0}, the words into {1}. The colour covers the speaker and his colon, and
// [-] ends it before the words.
constexpr const char *kWhisper = "[9f52d0]{0}:[-] {1}", *kPublic = "[ffff00]{0}:[-] {1}";

// The horn's mark and the name together make up the label, so an empty text still leaves a line
// that says who speaks.
static std::string HornOf(const std::string& name, const std::string& text) {
  return Labelled(Localise("ID_ChatGroup_LaBa") + name, text);
}

// What players say: none of it is markup

static std::string Typed(const Text& text) { return AsTyped(text.Get()); }

// Type decides the wording, and every type not named here is public talk. A message from the
// system is built from its template and Params; with TemplateId 0 its Text is taken as a key to
// localise. Only what players wrote goes through Typed.
static Line LineOf(const PROTO_CHAT::TSM_CHAT& chat) {
  constexpr std::uint32_t kToMe = 1, kFromMe = 2, kFromSystem = 6;
  switch (chat.Type) {
    case kToMe: return Format(kWhisper, Localise("ID_Chat_Private", Typed(chat.RoleName)), Typed(chat.Text));
    case kFromMe: return Format(kWhisper, Localise("ID_Chat_Private_Self", Typed(chat.RoleName)), Typed(chat.Text));
    case kFromSystem:
      return Format(kWhisper, Localise("ID_Email_System"),
                    chat.TemplateId ? FormatNotice(chat.TemplateId, chat.Params) : Localise(ToText(chat.Text)));
    default: return Format(kPublic, Typed(chat.RoleName), Typed(chat.Text));
  }
}
// The text goes in as it came, without Typed, so colours set in it keep working.
static Line LineOf(const PROTO_CHAT::TSM_SYSMSG& chat) {
  return Format(kPublic, Localise("ID_Chat_SysMsg"), chat.Text);
}
static Line LineOf(const PROTO_CLIENT_TEAM::TSM_CHAT& chat) {
  return Localise("ID_Chat_TeamContent", Typed(chat.Name), Typed(chat.Chat_Text));
}
static Line LineOf(const PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT& chat) {
  // Here the name sits in the nested role and not in the message itself, as it does in the older
  // team chat above.
  return Localise("ID_Chat_TeamContent", Typed(chat.Chat_Role->RoleName), Typed(chat.Chat_Text));
}
static Line LineOf(const PROTO_CLIENT_FLEET::TSM_CHAT& chat) {
  constexpr std::uint32_t kNotice = 1;
  if (chat.chat_type != kNotice) return Localise("ID_Chat_GuildContent", Typed(chat.Name), Typed(chat.Chat_Text));
  // A notice carries the id of its text as the first parameter. The test for an empty list must
  // come before param[0]; with no parameter or no such row, the message's own text is shown.
  const auto row =
      chat.param.empty() ? Row<StdCwCupSysMessageLib>() : FindMetaData<StdCwCupSysMessageLib>(int(chat.param[0]));
  return Localise("ID_Chat_GuildContent", Localise("ID_FleetSysName"),
                  row ? ToText(row->SysMessageText) : Typed(chat.Chat_Text));
}
// The echo of the player's own words names the receiver, a message from someone else names the
// sender. Other chat types give an empty line, which is not the same as none: ChatLineOf returns a
// value for them. If the other player isn't among the known ones, the name stays empty.
static Line LineOf(const PROTO_SOCIAL_CHAT::TSCM_CHAT_TEXT_PRIVATE& chat) {
  const bool isFromMe = chat.ChatType == PROTO_SOCIAL_CHAT::EChatType_Private_echo;
  if (!isFromMe && chat.ChatType != PROTO_SOCIAL_CHAT::EChatType_Private) return "";
  const auto other =
      ValueAt(Datas<Friends>().SocialOtherPlayerInfo, ToText(isFromMe ? chat.RecvRoleID : chat.SendRoleID));
  return Format(kWhisper,
                Localise(isFromMe ? "ID_Chat_Private_Self" : "ID_Chat_Private", Typed(other ? other->Name : Text())),
                Typed(chat.TextContent));
}

// Returns a format whose {0} the caller fills. Ranks 1 and 2 have a colour each, 3 to 5 share one,
// 6 to 9 another, and 10 has the last; 0 and anything above 10 stay plain. Six-star ships have
// just two colours, with the step at 10.
static std::string ShareColour(std::uint32_t rank, bool isSixStar) {
  if (isSixStar) return rank >= 10 ? "[FF0000]{0}[-]" : "[FF7900]{0}[-]";
  if (rank == 0 || rank > 10) return "{0}";
  return rank == 1   ? "[c1c3c6]{0}[-]"
         : rank == 2 ? "[089015]{0}[-]"
         : rank <= 5 ? "[307ae9]{0}[-]"
         : rank < 10 ? "[676efc]{0}[-]"
                     : "[f8b33a]{0}[-]";
}
static Line LineOf(const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_CHATLINK& share) {
  // Only the table that ShareType names gets the real id, the other is asked for 0. That must find
  // no row, since a ship takes precedence over a commander in the name below.
  const auto ship =
      FindMetaData<StdWarship>(share.ShareType == PROTO_PLAYERSHARE::E_ShareType_Warship ? share.stdid : 0);
  const auto commander =
      FindMetaData<StdMemberProp>(share.ShareType == PROTO_PLAYERSHARE::E_ShareType_Member ? share.stdid : 0);
  const std::string name = ship ? ToText(ship->name) : commander ? ToText(commander->member_name) : "";
  const std::string link = Format("【{0} {1}】", name, PlayerShipHelper::GetRankRomanNumber(int(share.rank)));
  // Without a ship the six-star test is false, so commanders take the ordinary colours.
  return Localise("ID_Chat_ShareContent", share.RoleName,
                  Format(ShareColour(share.rank, ship && ship->level >= kSixStars), link), "");
}

// Horns

static Line LineOf(const PROTO_CHAT::TSM_CHAT_LABA& horn) {
  // A player's words get one colour around them, while a notice keeps those of its template.
  return HornOf(Typed(horn.RoleName), horn.TemplateId ? FormatNotice(horn.TemplateId, horn.Params)
                                                      : Format("[c0ac69]{0}[-]", Typed(horn.Text)));
}
static Line LineOf(const PROTO_SOCIAL_CHAT::TSCM_CHAT_NEWS& news) {
  return HornOf(Localise("ID_News"), news.TemplateID ? FormatNotice(news.TemplateID, news.Params, true) : "");
}
// There are three outcomes. A horn found in the news is worded by its own overload; a known type
// without one gives no line at all; an unknown type gives an empty line.
static Line LineOf(const PROTO_SALE_SHOP::TSM_LABA& news) {
  using namespace PROTO_SALE_SHOP;
  if (const auto horn = HornOfShop(news)) return LineOf(*horn);
  const bool isKnown =
      news.type == ETYPE_LABA_START || news.type == ETYPE_LABA_END || news.type == ETYPE_LABA_FINANCE_START;
  return isKnown ? Line() : "";
}
static Line LineOf(const PROTO_FLEET_CLANWARS::TSM_CLANWARS_LABA& horn) {
  // With TempID 0 the mark of the horn stands alone.
  return Localise("ID_ChatGroup_LaBa") + (horn.TempID ? FormatNotice(horn.TempID, horn.Params) : "");
}
static Line LineOf(const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_SELF_CATE_SEEK& call) {
  // The casting leads to the ship: its row holds the id for the second lookup. If either is
  // missing, only the horn's mark remains.
  const auto casting = FindMetaData<StdCastship>(call.CastshipStdID);
  const auto ship = FindMetaData<StdWarship>(casting ? casting->CastendWarshipId : 0);
  return Localise("ID_ChatGroup_LaBa") +
         (ship ? Localise("ID_CastShipCastSeekChat", call.Master_Role_Info->Role_Name, ship->name) : "");
}

// Red packets

static std::string PacketName(std::uint32_t type) {
  switch (type) {
    case EType_Ordinary: return Localise("ID_RedPacketType_Ordinary1");
    case EType_Luck: return Localise("ID_RedPacketType_Luck1");
    case EType_Password: return Localise("ID_RedPacketType_Password1");
    default: return "";
  }
}
static std::string Lit(const Text& name) { return Format("[28ffbf]{0}[-]", name); }

// The kind of packet decides what its content is. For the system's kinds and for friends it is a
// key to localise, with the names put into its gaps; for the rest it is what a player typed, so
// the last line goes back to the raw fields. A packet between friends that lacks its friendpacket
// also ends there.
static Line LineOf(const PROTO_RED_PACKET::TREDPACKAGE_INFO& packet) {
  using namespace PROTO_RED_PACKET;
  const std::string name = Localise(ToText(packet.szName)), content = ToText(packet.content);
  constexpr const char* kSystem = "[ffff5b]{0}:[-] {1}";
  if (packet.Rtype == ERedPacketType_Sys) return Format(kSystem, name, Localise(content));
  if (packet.Rtype == ERedPacketType_Sys_Role) return Localise(content, Lit(packet.roleName));
  if (const auto& friends = packet.friendpacket; packet.Rtype == ERedPacketType_Fri && friends)
    return Format(kSystem, name,
                  Format("[ffff5b]{0}[-]",
                         Localise(content, Lit(friends->rolename1), Lit(friends->rolename2),
                                  Format("[ff3399]{0}[-]", GameUtil::GetFrindRelationshipName(friends->type)))));
  return Format(kPublic, Typed(packet.roleName), Typed(packet.content));
}
static Line LineOf(const PROTO_RED_PACKET::TSM_SEND_RED_PACKAGE& packets) {
  // Only the first packet of the list is worded; an empty list gives no line.
  return packets.lstPackageInfo.empty() ? Line() : LineOf(*packets.lstPackageInfo[0]);
}
static Line LineOf(const PROTO_RED_PACKET::TSM_RESP_PACKAGE_GET& got) {
  const bool isOfSystem = got.Rtype != PROTO_RED_PACKET::ERedPacketType_non;
  const std::string money = GameUtil::GetCurrencyText(int(got.currencyType));
  // Until the player's data is there, the name stays empty.
  const auto& me = Datas<Player>().PlayerInfo;
  if (isOfSystem)   // nobody has sent it: the player himself is named
    return Format(kPublic, me ? me->Name : Text(),
                  Localise("ID_RedPackage_talkdescguangbo3", PacketName(got.type), got.getMoney, money));
  return Format(
      kPublic, got.sendRoleName,
      Localise("ID_RedPackage_talkdescguangbo2", got.sendRoleName, PacketName(got.type), got.getMoney, money));
}
static Line LineOf(const PROTO_RED_PACKET::TSM_RESP_PACKAGE_SENDER& taken) {
  // The one who took the money is both speaker and first name in the sentence. The text is the one
  // used above with the sender's name.
  return Format(kPublic, taken.getRoleName,
                Localise("ID_RedPackage_talkdescguangbo2", taken.getRoleName, PacketName(taken.type), taken.getMoney,
                         GameUtil::GetCurrencyText(int(taken.currencyType))));
}

template <class... Messages>
static Line FirstThatFits(const Any& message) {
  // Tries the types in turn and stops at the first that the message holds. The comma makes a match
  // count as true whatever LineOf returned, so a type that fits but has no line ends the search as
  // well. A null reference counts as no match and is never dereferenced.
  Line line;
  const auto fits = [&]<class T>(const Ref<T>* found) { return found && *found && (line = LineOf(**found), true); };
  (fits(message.TryGet<Ref<Messages>>()) || ...);
  return line;
}
// A new class of message needs its LineOf above the template, where the call can find it, and a
// place in this list. A message of a class not listed gives no line.
std::optional<std::string> ChatLineOf(const Any& message) {
  return FirstThatFits<PROTO_CHAT::TSM_CHAT, PROTO_CHAT::TSM_SYSMSG, PROTO_CLIENT_TEAM::TSM_CHAT,
                       PROTO_CLIENT_FLEET::TSM_CHAT, PROTO_PLAYERSHARE::TSM_PLAYERSHARE_CHATLINK,
                       PROTO_CHAT::TSM_CHAT_LABA, PROTO_SOCIAL_CHAT::TSCM_CHAT_NEWS, PROTO_SALE_SHOP::TSM_LABA,
                       PROTO_RED_PACKET::TREDPACKAGE_INFO, PROTO_RED_PACKET::TSM_SEND_RED_PACKAGE,
                       PROTO_RED_PACKET::TSM_RESP_PACKAGE_GET, PROTO_RED_PACKET::TSM_RESP_PACKAGE_SENDER,
                       PROTO_FLEET_CLANWARS::TSM_CLANWARS_LABA, PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_SELF_CATE_SEEK,
                       PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT, PROTO_SOCIAL_CHAT::TSCM_CHAT_TEXT_PRIVATE>(message);
}
