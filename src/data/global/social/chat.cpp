// Files each message under the channels that show it.
#include "data/global/social/chat.h"

#include "core/text/dates.h"
#include "data/global/matches/battle_peaks.h"
#include "data/global/matches/rooms.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/red_packet_options.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdFinanceShop.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSaleShop.h"
using RoomChat = PROTO_CLIENT_GLOBAL_ROOM::TSM_CHAT;
using Horn = PROTO_CHAT::TSM_CHAT_LABA;

// Sorts messages of many classes into bounded lists by the class that the Any holds.
// UpdateChatMessage is the way in: it stops blocked speakers, lets File store the message, then
// tells the listeners. File hands a few classes to one list and returns; the others go to the
// complex list first, then to each list whose test they pass. The rooms facet decides which lines
// the player's room list takes. News of the shops is turned into horns, and private messages are
// wrapped as WhisperData, before they are stored.
constexpr std::size_t kMost = 50, kMostInLongChannels = 100;

template <class T>
static Ref<T> As(const Any& message) {
  // An Any of another type and one that holds a null Ref both give null, so callers need a single
  // test.
  const Ref<T>* found = message.TryGet<Ref<T>>();
  return found ? *found : nullptr;
}
template <class T>
static bool Is(const Any& message) {
  return bool(As<T>(message));
}

static std::string TimeText(std::uint32_t time) { return ToText(LocalTime(time), "yyyy/MM/dd HH:mm"); }
static Ref<Horn> HornOf(const std::string& name, const std::string& text) {
  // The title of the shop stands in for a speaker's name, and the role id stays empty because no
  // player blew this horn.
  return Horn{.Type = 3, .GroupName = name, .RoleID = "", .RoleName = name, .Sport = ~0u, .Text = text, .FeetName = ""};
}
static Ref<Horn> AuctionNews(const PROTO_SALE_SHOP::TSM_LABA& news) {
  const auto shop = GetMetaData<StdSaleShop>(news.StdShopIndex);
  if (!shop) return nullptr;
  // HornOfShop passes only START and END here, so the second text is the one for END: it names the
  // winner and the price instead of the two times.
  return HornOf(shop->laba_name, news.type == PROTO_SALE_SHOP::ETYPE_LABA_START
                                     ? Localise(shop->state_desc.key, TimeText(news.StartTime), TimeText(news.EndTime))
                                     : Localise(shop->end_desc.key, ToText(news.winerRoleName), news.WinnerCost));
}
static Ref<Horn> CrowdFundingNews(const PROTO_SALE_SHOP::TSM_LABA& news) {
  const auto shop = GetMetaData<StdFinanceShop>(news.StdShopIndex);
  if (!shop) return nullptr;
  // A missing item still gives a horn, but with empty text; only a missing shop gives none.
  const auto item = GetMetaData<StdItem_Stuff>(shop->item_id);
  return HornOf(shop->laba_name, !item ? ""
                                       : Localise(shop->state_desc.key, ToText(item->item_name),
                                                  TimeText(news.StartTime), TimeText(news.EndTime)));
}
Ref<Horn> GlobalDatas::HornOfShop(const PROTO_SALE_SHOP::TSM_LABA& news) {
  switch (news.type) {
    case PROTO_SALE_SHOP::ETYPE_LABA_START:
    case PROTO_SALE_SHOP::ETYPE_LABA_END: return AuctionNews(news);
    case PROTO_SALE_SHOP::ETYPE_LABA_FINANCE_START: return CrowdFundingNews(news);
    // For other types File adds nothing to the broadcast list, though the news itself already
    // stands in the complex list.
    default: return nullptr;
  }
}

// Gives a pointer to a member, not a list, so that the caller can apply it to its own LobbyChat;
// null means that no single channel shows the packet.
static List<Any> LobbyChat::* ChannelOfPacket(std::uint32_t channel) {
  switch (channel) {
    case EPacketType_Broadcast: return &LobbyChat::BroadcastDatList;
    case EPacketType_Fleet: return &LobbyChat::GuildDataList;
    case EPacketType_Public: return &LobbyChat::WorldDataList;
    default: return nullptr;
  }
}

// None: only the complex channel shows it.
static List<Any> LobbyChat::* ChannelOf(const Any& message) {
  using namespace PROTO_RED_PACKET;
  // This class is settled here, whatever its Type: a private message gets no channel and is picked
  // up by WhisperOf instead.
  if (const auto chat = As<PROTO_CHAT::TSM_CHAT>(message))
    return chat->Type == PROTO_CHAT::emChatType_Public ? &LobbyChat::WorldDataList : nullptr;
  // Red packets name their channel in a field, so their class alone can't decide and they can't
  // stand in the table below.
  if (const auto packet = As<TREDPACKAGE_INFO>(message)) return ChannelOfPacket(packet->channel);
  if (const auto packet = As<TSM_RESP_PACKAGE_GET>(message)) return ChannelOfPacket(packet->channel);
  if (const auto packet = As<TSM_RESP_PACKAGE_SENDER>(message)) return ChannelOfPacket(packet->channel);

  // One row for each class whose list depends on nothing else. An Any holds one type and no class
  // stands here twice, so at most one row matches and their order doesn't matter. A new message
  // class needs a row here, or only the complex list gets it.
  static constexpr struct {
    bool (*isIt)(const Any&);
    List<Any> LobbyChat::* channel;
  } channels[] = {
      {Is<PROTO_PLAYERSHARE::TSM_PLAYERSHARE_CHATLINK>, &LobbyChat::WorldDataList},
      {Is<ChatSpecial>, &LobbyChat::WorldDataList},
      {Is<Horn>, &LobbyChat::BroadcastDatList},
      {Is<PROTO_SOCIAL_CHAT::TSCM_CHAT_NEWS>, &LobbyChat::BroadcastDatList},
      {Is<PROTO_FLEET_CLANWARS::TSM_CLANWARS_LABA>, &LobbyChat::BroadcastDatList},
      {Is<PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_SELF_CATE_SEEK>, &LobbyChat::BroadcastDatList},
      {Is<PROTO_CLIENT_FLEET::TSM_CHAT>, &LobbyChat::GuildDataList},
      {Is<PROTO_CLIENT_FLEET::TSM_ASK_CHAT_INVITER>, &LobbyChat::GuildDataList},
      {Is<PROTO_CLIENT_TEAM::TSM_CHAT>, &LobbyChat::TeamDataList},
      {Is<PROTO_CLIENT_TEAM::TSM_CHAT_INVITE>, &LobbyChat::TeamDataList},
      {Is<PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT>, &LobbyChat::TeamDataList},
      {Is<PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT_INVITE>, &LobbyChat::TeamDataList},
  };
  for (const auto& entry : channels)
    if (entry.isIt(message)) return entry.channel;
  return nullptr;
}

// Exactly one of the two Refs is set, and IsLiveServerWhisper tells which. It is true by default,
// so the second branch must set it to false.
static Ref<WhisperData> WhisperOf(const Any& message) {   // none: it is no private message
  if (const auto chat = As<PROTO_CHAT::TSM_CHAT>(message)) {
    using namespace PROTO_CHAT;
    if (chat->Type == emChatType_Private || chat->Type == emChatType_Private_self ||
        chat->Type == emChatType_Private_Temp)
      return WhisperData{.ServerWhisperData = chat};
  }
  if (const auto chat = As<PROTO_SOCIAL_CHAT::TSCM_CHAT_TEXT_PRIVATE>(message)) {
    using namespace PROTO_SOCIAL_CHAT;
    if (chat->ChatType == EChatType_Private || chat->ChatType == EChatType_Private_echo)
      return WhisperData{.IsLiveServerWhisper = false, .OtherServerWhisperData = chat};
  }
  return nullptr;
}

// Teams hear only their own; who is in a room hears the guild there too.
void LobbyChat::AddToRoom(const Ref<RoomChat>& chat) {
  const BattleRoom& room = Datas<BattleRoom>();
  // Chat types 1 to 3 belong to a team. With the player in team 1, a line of type 2 is dropped,
  // while one of type 5 is kept. Without RoomData there is no team to compare with, and the line
  // is kept.
  const bool isForTeam = chat->ChatType >= 1 && chat->ChatType <= 3;
  if (isForTeam && room.RoomData && room.GetMyRoomTeamType() != int(chat->ChatType)) return;
  AddBounded(RoomChatDataList, kMost, chat);
}
static Ref<RoomChat> ForRoom(const PROTO_CLIENT_FLEET::TSM_CHAT& chat, std::uint32_t roomId) {
  constexpr std::uint32_t kGuild = 5;
  // Rebuilds a guild line as a room line, because the room list holds that class only. Type 5 lies
  // outside the team range of 1 to 3, so it doesn't read as a team's line.
  return RoomChat{.RoomID = roomId,
                  .RoleId = chat.RoleId,
                  .Name = chat.Name,
                  .vip_level = chat.vip_level,
                  .Chat_Text = chat.Chat_Text,
                  .FleetName = chat.FleetName,
                  .FleetLevel = chat.FleetLevel,
                  .LadderScore = chat.ladder_Score,
                  .MilitaryRank = chat.military_rank,
                  .ChatType = kGuild};
}

static std::string SpeakerOf(const Any& message) {   // none: the game, or another kind of message
  if (const auto chat = As<RoomChat>(message)) return ToText(chat->RoleId);
  if (const auto chat = As<PROTO_CLIENT_TEAM::TSM_CHAT>(message)) return ToText(chat->RoleId);
  if (const auto chat = As<PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT>(message)) return ToText(chat->Chat_Role->RoleID);
  if (const auto chat = As<PROTO_INDIVIDUAL_RACE::TSM_IRM_TEAM_CHAT>(message)) return ToText(chat->RoleId);
  if (const auto chat = As<PROTO_CLIENT_FLEET::TSM_CHAT>(message)) return ToText(chat->RoleId);
  if (const auto chat = As<PROTO_CHAT::TSM_CHAT_COUNTRY>(message)) return ToText(chat->RoleID);
  if (const auto chat = As<PROTO_SOCIAL_SLG_COUNTRY::TSCM_COUNTRY_CHAT>(message)) return ToText(chat->RoleId);
  if (const auto chat = As<PROTO_SOCIAL_CHAT::TSCM_CHAT_TEXT_PRIVATE>(message)) return ToText(chat->SendRoleID);
  return "";
}
void LobbyChat::UpdateChatMessage(const Any& message) {
  // Comes before both storing and telling, so a blocked speaker reaches neither a list nor a
  // listener. An empty id means there is nobody to look up, and the message passes.
  if (const std::string speaker = SpeakerOf(message); !speaker.empty() && CheckBlackList(speaker)) return;
  File(message);
  // Listeners are told after filing, so they find the message in its list. They also hear of
  // messages that File doesn't keep, such as system messages, but not of an empty one.
  if (message) OnMainUIChatContent(message);
}
std::uint32_t LobbyChat::NationRead() const {
  const auto& player = Datas<Player>().PlayerInfo;
  // A chosen nation wins over the player's own: with Country 4, a ChatNationID of 2 gives 2 and
  // one of 0 gives 4. Before the player's data is there, the result is 0.
  return ChatNationID ? ChatNationID : player ? player->Country : 0;
}
void LobbyChat::ForgetGuild() {
  GuildDataList.clear();
  GuildChatInviteCount.Clear();
  // The complex list mixes all channels, so only the guild's spoken lines are taken out; its other
  // entries stay.
  std::erase_if(ComplexDataList, Is<PROTO_CLIENT_FLEET::TSM_CHAT>);
}
void LobbyChat::ForgetTeam() {
  // The team list holds invitations too, so it is filtered rather than cleared. Boss chat has no
  // channel of its own and is found in the complex list only.
  const auto wasSaidThere = [](const Any& line) {
    return Is<PROTO_CLIENT_TEAM::TSM_CHAT>(line) || Is<PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT>(line) ||
           Is<PROTO_FLEET_BOSS::TSM_BOSS_CHAT>(line);
  };
  std::erase_if(TeamDataList, wasSaidThere);
  std::erase_if(ComplexDataList, wasSaidThere);
}
void LobbyChat::File(const Any& message) {
  if (!message || Is<PROTO_CHAT::TSM_SYSMSG>(message)) return;
  // This list belongs to another facet, and the return keeps the line out of the complex list.
  if (const auto chat = As<PROTO_INDIVIDUAL_RACE::TSM_IRM_TEAM_CHAT>(message))
    return AddBounded(Datas<BattlePeaksData>().TEAM_CHAT, kMost, chat);
  if (const auto chat = As<RoomChat>(message)) return AddToRoom(chat);
  if (const auto packets = As<PROTO_RED_PACKET::TSM_SEND_RED_PACKAGE>(message)) {
    // Each packet is filed as a message of its own and takes its own place in the lists. The
    // bundle isn't stored, yet listeners are told of the bundle, once.
    for (const auto& packet : packets->lstPackageInfo) File(packet);
    return;
  }

  if (const auto chat = As<PROTO_SOCIAL_SLG_COUNTRY::TSCM_COUNTRY_CHAT>(message))
    return AddBounded(SLGMessageList, kMost, chat);   // its tab alone shows it
  // From here on the tests don't exclude each other, so one message can land in several lists. A
  // guild line heard while in a room goes to the complex list, the guild's list and, rebuilt, the
  // room's list.
  AddBounded(ComplexDataList, kMostInLongChannels, message);
  if (const auto channel = ChannelOf(message)) AddBounded(this->*channel, kMost, message);
  if (const auto whisper = WhisperOf(message)) AddBounded(WhisperDataList, kMost, whisper);
  if (const auto chat = As<PROTO_CHAT::TSM_CHAT_COUNTRY>(message)) AddBounded(NationDatList, kMostInLongChannels, chat);
  // ChannelOf knows no channel for this class, so the broadcast list gets the horn alone and not
  // the raw news beside it.
  if (const auto news = As<PROTO_SALE_SHOP::TSM_LABA>(message))
    if (const Ref<Horn> horn = HornOfShop(*news)) AddBounded(BroadcastDatList, kMost, horn);
  if (const auto chat = As<PROTO_CLIENT_FLEET::TSM_CHAT>(message))
    if (const auto room = Datas<BattleRoom>().RoomData)
      AddBounded(RoomChatDataList, kMost, ForRoom(*chat, room->RoomId));
}

bool HasChatNews() { return Datas<LobbyChat>().ChatRedPointSstatus || Datas<LobbyChat>().ChatInviteRedPoint; }
