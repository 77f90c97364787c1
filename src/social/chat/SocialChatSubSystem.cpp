// Logs in once the lobby has told the account, keeps the player in the rooms of his channels, and files what is said.
#include "core/doors/chat.h"

#include "core/doors/account.h"
#include "core/doors/toasts.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/chat_tabs.h"
#include "core/stages/stage_manager.h"
#include "core/switches.h"
#include "core/text/server_time.h"
#include "core/text/text_filter.h"
#include "core/text/text_shield.h"
#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/global/records.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/chat_partners.h"
#include "data/global/social/friends.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "handlers/guild/guild_boss.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/player/role_queries.h"
#include "handlers/social/chat_rooms.h"
#include "handlers/social/messaging.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "social/chat/chat_service.h"
#include "social/chat/lines/ChatRow.h"
#include "ui/chat/chat_texts.h"
using namespace CHAT_SERVICE;

// Runs the player's link to the chat service: login, rooms, incoming lines, unread counts, history
// and sending, with the state in one ChatService. Login goes by steps, each with a deadline, and
// CheckChatState repeats one that is late. Incoming lines must pass MayStand before File stores
// them, and those from the player's absence wait in held first. News for the rest of the game is
// queued by Raise and handed out by Update, so handlers don't run inside the service's callbacks.
constexpr double kPatience = 10, kBeforeAsking = 0.3;   // seconds
constexpr int kNotIn = -1, kFramesOfAbsence = 10;
// 604800000 milliseconds.
constexpr std::int64_t kWeek = 7 * 86400'000;   // milliseconds

// The order matters: CheckChatState tests a range from Handed to LoggingIn, and OnUserLogined adds
// the service's step to Connecting. loginCode holds one of these while a step runs, and the
// service's result after it.
enum { AskedForConfig = 1, AskedForAccount, Handed, Connecting, Connected, LoggingIn };

namespace {
// Shared through Ref, so that the queue and the text check under way see the same isChecked and
// the same text.
struct Outgoing {
  ChatMessage line;
  SocialChatSubSystem::ToWhom to;
  bool isChecked = false;
};
struct ChatService : Facet {
  bool isMute = false;
  std::string user, token;   // of the service
  std::uint64_t muteUntil = 0;
  Dict<int, std::int64_t> rooms;   // by channel, as are the next two
  Dict<int, std::string> groups;
  Dict<int, List<std::string>> tags;
  Dict<std::int64_t, int> results;   // by room: 200 when the player is in, or why he isn't

  int loginCode = -1;
  double asksAt = 0, stepEnds = 0;   // 0: nothing is due
  bool isStepLate = false;

  List<std::pair<int, Any>> events;     // MsgCommand and body: one goes out in each frame
  List<Ref<MessageAdapter>> held;       // from the player's absence
  List<Ref<MessageAdapter>> unproved;   // they stand until the lobby tells whose role it is that they name
  int heldFrames = 0;
  List<std::string> errors;
  List<Ref<Outgoing>> outgoing;
  Dict<std::string, bool> asked;   // talks whose history is on its way
  Dict<std::uint32_t, int> unreadByTab;
  Dict<std::string, int> unreadByAccount;
};
}   // namespace
static ChatService& Service() { return Datas<ChatService>(); }
// Only queues; Update hands the events on in the order in which they were raised.
static void Raise(MsgCommand event, const Any& body = {}) { Service().events.push_back({event, body}); }
// Gives the step ten seconds. Once they are over, Update marks it late, and nothing more happens
// until CheckChatState is called.
static void StartStep(int code) {
  Service().loginCode = code;
  Service().stepEnds = gClock.seconds + kPatience;
  Service().isStepLate = false;
}
// The code is a result now. With stepEnds at 0 it can't become late, so CheckChatState doesn't
// repeat a login that was refused.
static void EndStep(int code) {
  Service().loginCode = code;
  Service().stepEnds = 0;
  Service().isStepLate = false;
}

// The login

static bool IsIn(std::int64_t room) { return ValueAt(Service().results, room) == Messaging::Done; }

// Enters the rooms bound to the listed channels. The guild's channel isn't among them, as its talk
// is a group and needs no entering here.
static void EnterRooms() {
  List<std::int64_t> rooms;
  for (const int channel :
       {SocialChatChannel_ALL, SocialChatChannel_SERVER, SocialChatChannel_COUNTRY, SocialChatChannel_ROOM,
        SocialChatChannel_ROOMTEAM, SocialChatChannel_AREANALL, SocialChatChannel_ESPORT})
    rooms.push_back(SocialChatSubSystem::SocialChannelToRoomId(channel));
  // Marks from an earlier login must go first, because LoginChatRoom skips a room that is marked
  // as entered.
  Service().results.Clear();
  // Walks a copy, so a room that is bound or dropped meanwhile can't upset the loop.
  for (const auto& [channel, room] : Dict<int, std::int64_t>(Service().rooms))
    if (rooms.Contains(room))
      SocialChatSubSystem::LoginChatRoom(room, SocialChatSubSystem::GetSocialChannelTags(channel));
}
static void OnUserLogined(Messaging::Step step, int code) {
  // Each step on the way starts the ten seconds anew, so a slow login isn't late as long as it
  // moves on.
  if (step != Messaging::LoggedIn) return StartStep(Connecting + int(step));
  EndStep(code);
  // Raised for a refusal as well; the code tells which it was.
  Raise(MsgCmd_Chat_Logined, code);
  if (code == Messaging::Done)
    EnterRooms();
  else if (code != Messaging::NoConnection)   // that passes, and the window tells it
    Service().errors.push_back(Localise("登录聊天服务器失败 Errocode:") + ToText(code));
}
static void Login() {
  // Without an account the running step is left alone: it becomes late, and the account can be
  // asked for again.
  if (!gSwitches.IsUseNewChat || Service().user.empty()) return;
  if (Messaging::IsLoggedIn()) return EndStep(Messaging::Done);   // since before the lobby's line was lost
  StartStep(Handed);
  const auto& player = Datas<Player>().PlayerInfo;
  Messaging::Login({Service().user, Service().token, player ? player->SvrID : 0}, OnUserLogined);
}

// Takes the lobby's word on whether the chat is open. If it is, the account is asked for next, and
// SetUserAndToken goes on from there; if not, listeners get the login code as it stands.
void SocialChatSubSystem::SetOpen(bool isOpen) {
  gSwitches.NewChatServer = isOpen;
  if (!isOpen) return Raise(MsgCmd_Chat_Logined, Service().loginCode);
  StartStep(AskedForAccount);
  SendSocialChatIMInfo();
}
void SocialChatSubSystem::SetUserAndToken(const std::string& user, const std::string& token) {
  Service().user = user;
  Service().token = token;
  Login();
}
void SocialChatSubSystem::SetUserMute(bool isMute, std::uint64_t until) {
  Service().isMute = isMute;
  Service().muteUntil = until;
}
// Does nothing while the chat works or a step still has time. A late step is repeated from its own
// beginning: from Handed on that is the whole login, before it the question to the lobby.
void SocialChatSubSystem::CheckChatState() {
  if ((IsLogined() && gSwitches.NewChatServer) || !Service().isStepLate) return;
  const int code = Service().loginCode;
  if (code >= Handed && code <= LoggingIn) return Login();
  if (code == AskedForAccount) {
    StartStep(code);
    return SendSocialChatIMInfo();
  }
  if (code == AskedForConfig) {
    StartStep(code);
    return SendSocialChatIMState();
  }
}
bool SocialChatSubSystem::IsLogined() { return Messaging::IsLoggedIn(); }
int SocialChatSubSystem::LoginErrorCode() { return Service().loginCode; }
const std::string& SocialChatSubSystem::CurUser() { return Service().user; }
bool SocialChatSubSystem::IsMute() { return Service().isMute; }
std::uint64_t SocialChatSubSystem::MuteTime() { return Service().muteUntil; }

// Rooms

void SocialChatSubSystem::SetSocialChannelTags(int channel, const List<std::string>& tags) {
  Service().tags[channel] = tags;
}
List<std::string> SocialChatSubSystem::GetSocialChannelTags(int channel) { return ValueAt(Service().tags, channel); }
std::int64_t SocialChatSubSystem::SocialChannelToRoomId(int channel) { return ValueAt(Service().rooms, channel); }
void SocialChatSubSystem::SetSocialChannelGroupId(int channel, const std::string& group) {
  const std::string before = std::exchange(Service().groups[channel], group);
  // The first group has nothing before it to clear. On a change the old lines leave both tabs, and
  // the old group is no longer marked as fetched, so its history can be asked for again.
  if (before == group || before.empty()) return;
  for (const auto tab : {SocialChatTagType::ALL, SocialChatTagType::FLEET})   // another guild's lines
    Datas<MessageFeature>().RemoveMessageGroupByKey(std::uint32_t(tab), before);
  Datas<MessageFeature>().RemoveHistoryQurried(before);
  Raise(MsgCmd_Chat_OnMsgHistory, before);
}
std::string SocialChatSubSystem::GetSocialChannelGroupId(int channel) { return ValueAt(Service().groups, channel); }
// Gives the service's code for the channel's room, or kNotIn when no answer about it is on record.
int SocialChatSubSystem::GetSocialRoomStateError(int channel) {
  const int* result = Service().results.TryGet(SocialChannelToRoomId(channel));
  return result ? *result : kNotIn;
}

// The room counts as entered until the service confirms the leaving. If that fails, the mark stays
// and `left` isn't called.
static void ExitChatRoom(std::int64_t room, std::function<void()> left) {
  Messaging::Leave(ToText(room), [=](int code, const Messaging::Lines&) {
    if (code == Messaging::Done) Service().results.Remove(room);
    if (code == Messaging::Done && left) left();
  });
}
void SocialChatSubSystem::SetChatRoomID(int channel, std::int64_t room) {
  const std::int64_t before = SocialChannelToRoomId(channel);
  if (before != room && IsIn(before)) ExitChatRoom(before, {});
  // Bound before entering, because TellRefusal looks in rooms for the channels to name. A room of
  // 0 only unbinds the channel, as LoginChatRoom ignores it.
  Service().rooms[channel] = room;
  LoginChatRoom(room, channel == SocialChatChannel_ALL ? List<std::string>() : GetSocialChannelTags(channel));
}
// One room may serve several channels, and each gets a message of its own. A lost connection
// raises the event but adds no message.
static void TellRefusal(std::int64_t room, int code) {
  Raise(MsgCmd_Chat_Logined, code);   // the window tells why
  for (const auto& [channel, bound] : Service().rooms)
    if (bound == room && code != Messaging::NoConnection)
      Service().errors.push_back(
          Localise("登录{0}聊天室失败 错误:{1}", NewChatHelpUtil::GetChatChannelName(channel, ""), code));
}
void SocialChatSubSystem::LoginChatRoom(std::int64_t room, const List<std::string>& tags) {
  // Before the login a room is only bound; EnterRooms enters it later if its channel is in the
  // list there.
  if (!room || IsIn(room) || !IsLogined()) return;
  Messaging::Enter(ToText(room), tags, [=](int code, const Messaging::Lines&) {
    Service().results[room] = code;
    if (code != Messaging::Done) TellRefusal(room, code);
  });
}
// Both rooms may be the same, as in JoinSide, where entering again brings the new tags into force.
// Entering has to wait for the leaving: until then the room is marked as entered and LoginChatRoom
// would skip it.
void SocialChatSubSystem::SwitchChatRoom(std::int64_t from, std::int64_t to, const List<std::string>& tags) {
  if (IsIn(from))
    ExitChatRoom(from, [=] { LoginChatRoom(to, tags); });
  else
    LoginChatRoom(to, tags);
}
// Unchanged tags cost no leaving and entering. With no room bound yet, the tags are kept for when
// there is one.
void SocialChatSubSystem::JoinSide(int channel, const List<std::string>& tags) {
  if (GetSocialChannelTags(channel) == tags) return;
  SetSocialChannelTags(channel, tags);
  const std::int64_t room = SocialChannelToRoomId(channel);
  if (room) SwitchChatRoom(room, room, tags);
}
void SocialChatSubSystem::RemoveMessageGroup(std::uint32_t group) { Datas<MessageFeature>().RemoveMessageGroup(group); }
// Clears the lines of the team tabs and of both tagged groups, then leaves the rooms. The room's
// number must be read before its binding is removed, since it is looked up there. The binding goes
// even if the service doesn't confirm.
void SocialChatSubSystem::LeaveTeamRooms() {
  using enum SocialChatTagType;
  for (const SocialChatTagType tab : {ROOM, ROOMTEAM}) RemoveMessageGroup(std::uint32_t(tab));
  for (const char* tag : {"0", "1"}) RemoveMessageGroup(GameUtil::GetSocialChatMessageFeature({ROOM, tag}));
  for (const int channel : {SocialChatChannel_ROOM, SocialChatChannel_ROOMTEAM, SocialChatChannel_ESPORT}) {
    if (IsIn(SocialChannelToRoomId(channel))) ExitChatRoom(SocialChannelToRoomId(channel), {});
    Service().rooms.Remove(channel);
    Service().tags.Remove(channel);
  }
}

// What comes

static bool IsNameOfFriend(const std::string& name) {
  const Friends& friends = Datas<Friends>();
  return !friends.IsHasSocialFriendByName(name).empty() ||
         AnyOf(friends.GetFriendList(PROTO_FRIEND::E_RELATION_TYPE_FRIEND),
               [&](const auto& one) { return one->Data->name.Get() == name; });
}
// A player's line says who he is, and may lie. Which account plays a role, and what the role is called, the lobby
// knows. None: it hasn't told yet. The game's own lines name nobody.
static std::optional<bool> IsHonest(const MessageAdapter& line) {
  const auto sender = line.Sender();
  if (!sender || line.IsOwn() || line.Message->IsFromServer) return true;
  const std::string role = line.RoleId();
  // A line that gives a name but no role can't be proved, so it passes only without a name.
  if (role.empty()) return sender->RoleName.Get().empty();
  const Friends& friends = Datas<Friends>();
  const auto isHe = IsRoleOf(role, line.SenderId());
  // While the lobby hasn't told, a friend's name under a role that is no friend is refused at
  // once, and doesn't wait for an answer that may not come.
  if (!isHe && !friends.IsFriend(role) && IsNameOfFriend(sender->RoleName)) return false;   // there may be no such role
  // None goes on as none, to be asked again later; false is a proved lie.
  if (!isHe || !*isHe) return isHe;
  const std::string name = ValueAt(friends.SocialOtherPlayerInfo, role)->Name;
  if (name.empty() || name == sender->RoleName.Get()) return true;
  constexpr std::int64_t kOld = 60;   // seconds: he may have a new one
  // With a record 90 seconds old the role is asked for again, with one of 30 seconds it isn't.
  // Either way the line gets the name that the lobby knows now.
  if (CurServerTime() - ValueAt(friends.SocialOtherPlayerLiveTime, role) > kOld) GetSocialOtherPlayerInfo(role, true);
  sender->RoleName = name;
  return true;
}
// A line not yet proved is shown, and kept in unproved so that ProveLines can take it back. Lines
// from the absence come through here twice, on arrival and on release, hence the test for one that
// is already listed.
static bool MayStand(const Ref<MessageAdapter>& line) {
  if (!IsGenuine(*line, Service().user)) return false;
  const auto isHonest = IsHonest(*line);
  if (!isHonest && !Service().unproved.Contains(line)) Service().unproved.push_back(line);
  return isHonest.value_or(true);
}

// Finds the tabs by looking where the line is stored, so it must run after the line is added and
// before it is removed. With -1 it takes a count back; the floor of 0 is for lines read meanwhile,
// where 0 - 1 would otherwise show as less than nothing.
static void CountUnread(const Ref<MessageAdapter>& line, int more = 1) {
  const MessageAdapter& message = *line;
  const auto look = LookOf(message);
  if (look == ChatRow::OwnTalk || look == ChatRow::Tip || IsSilenced(message)) return;
  const auto count = [=](int& unread) { unread = std::max(unread + more, 0); };
  if (message.Channel() == SocialChatChannel_PRIVATE) count(Service().unreadByAccount[message.TalkId()]);
  for (const auto tab : {SocialChatTagType::ALLSERVER, SocialChatTagType::SERVER, SocialChatTagType::FLEET,
                         SocialChatTagType::TEAM, SocialChatTagType::PRIVATE})
    if (Datas<MessageFeature>().GetMessageGroup(std::uint32_t(tab)).HasMessage(line))
      count(Service().unreadByTab[std::uint32_t(tab)]);
}
static void File(const Ref<MessageAdapter>& message) {
  for (const std::string& role : BlockedRoles()) RoleInList(role);   // whose accounts they are
  const auto place = message->Message->IsOffline ? MessageFeature::Older : MessageFeature::Last;
  // A line that the store doesn't take is neither counted nor announced.
  if (!Datas<MessageFeature>().AddMessage(message, place)) return;
  CountUnread(message);
  Raise(MsgCmd_Chat_MsgRecive, message);
}
// Only ordinary private lines from others make a partner; other kinds of message, such as
// invitations, don't.
static void KeepPartner(const MessageAdapter& message) {
  if (message.Channel() != SocialChatChannel_PRIVATE || message.ChatType() != SocialChatType::COMMON) return;
  const auto role = ValueAt(Datas<Friends>().SocialOtherPlayerInfo, message.RoleId());
  if (!role || message.IsOwn()) return;   // who isn't known yet is kept once the lobby has told
  Datas<HistoryChatMembers>().AddHistory(role->ID);
  Datas<HistoryChatMembers>().SetRole(role);
}
// What the lobby has told meanwhile: liars go, and partners stay.
static void ProveLines() {
  // The list is emptied before the walk, because MayStand puts lines that are still unproved back
  // into it.
  for (const auto& line : std::exchange(Service().unproved, {})) {
    if (MayStand(line)) {
      KeepPartner(*line);
      continue;
    }
    // A held line isn't stored yet, so there is nothing to take back; ReleaseHeld tests it again
    // and drops it.
    if (Datas<MessageFeature>().GetMessage(line->MsgId()) != line) continue;   // it is still held
    CountUnread(line, -1);
    Datas<MessageFeature>().RemoveMessage(line);
    Raise(MsgCmd_Chat_OnMsgHistory, line->TalkId());
  }
}

int SocialChatSubSystem::UnreadIn(std::uint32_t tab) { return ValueAt(Service().unreadByTab, tab); }
bool SocialChatSubSystem::HasUnreadWhispers() { return UnreadIn(std::uint32_t(SocialChatTagType::PRIVATE)) > 0; }
int SocialChatSubSystem::UnreadOf(const std::string& account) { return ValueAt(Service().unreadByAccount, account); }
void SocialChatSubSystem::MarkRead(std::uint32_t tab, const std::string& account) {
  Service().unreadByTab.Remove(tab);
  Service().unreadByAccount.Remove(account);
}

// What was said before

static List<std::pair<ETalk, std::string>> TalksOf(const SocialChatTagTypeClass& tab) {
  using enum SocialChatTagType;
  // A tab shows its own channel, except these two, which gather several. A channel adds one talk
  // at most, its room before its group, and with neither it adds nothing.
  List<int> channels{GameUtil::SocialChatTagTypeToChannel(tab.Type)};
  if (tab.Type == TEAM) channels = {SocialChatChannel_ALL, SocialChatChannel_SERVER};
  if (tab.Type == ALL)
    channels = {SocialChatChannel_ALL, SocialChatChannel_SERVER, SocialChatChannel_COUNTRY, SocialChatChannel_FLEET};
  List<std::pair<ETalk, std::string>> talks;
  for (const int channel : channels) {
    const std::int64_t room = SocialChatSubSystem::SocialChannelToRoomId(channel);
    const std::string group = SocialChatSubSystem::GetSocialChannelGroupId(channel);
    if (room) talks.push_back({ETalk_Room, ToText(room)});
    if (!room && !group.empty()) talks.push_back({ETalk_Group, group});
  }
  return talks;
}
// A talk is asked for once: asked stops a second question while the first is under way, and the
// store's mark does so after it has been answered. A failure sets no such mark, so a later call
// can try again.
static void FetchTalk(ETalk talk, const std::string& id, int notUnder = -1) {
  if (id.empty() || Service().asked.Contains(id) || Datas<MessageFeature>().IsHistoryQurried(id) ||
      !SocialChatSubSystem::IsLogined())
    return;
  // Set before the request, or an answer that came at once would leave the talk awaited for good.
  Service().asked[id] = true;
  const std::uint64_t now = std::uint64_t(gClock.UnixMilliseconds());
  const std::uint64_t since = talk == ETalk_Room ? 0 : now - kWeek;   // what was said last in a quiet room is long ago
  // The upper end lies a week ahead, so that lines stamped by a clock running ahead of this one
  // aren't cut off. People and groups are asked about the last week, rooms without a lower end.
  Messaging::History({.Talk = talk, .TalkId = id, .Before = now + kWeek, .After = since, .Most = 20},
                     [=](int code, const Messaging::Lines& lines) {
                       Service().asked.Remove(id);
                       if (code != Messaging::Done)
                         return Raise(MsgCmd_Chat_OnMsgHistory);   // unnamed: nobody asks again
                       Datas<MessageFeature>().SetHistoryQurried(id);
                       // Old lines must pass the same test as new ones, but go straight into the
                       // store and not through File, so they don't count as unread.
                       for (const auto& line : lines)
                         if (const auto message = New<MessageAdapter>(*line); MayStand(message))
                           Datas<MessageFeature>().AddMessage(message, MessageFeature::Older, notUnder);
                       Raise(MsgCmd_Chat_OnMsgHistory, id);
                     });
}
void SocialChatSubSystem::FetchHistory(const SocialChatTagTypeClass& tab) {
  for (const auto& [talk, id] : TalksOf(tab)) FetchTalk(talk, id);
}
// Before the login nothing can have been fetched, so that counts as waiting too.
bool SocialChatSubSystem::IsHistoryAwaited(const SocialChatTagTypeClass& tab) {
  return !IsLogined() || AnyOf(TalksOf(tab), [](const auto& talk) { return Service().asked.Contains(talk.second); });
}
void SocialChatSubSystem::FetchHistoryWith(const std::string& account) {
  FetchTalk(ETalk_Person, account, int(SocialChatTagType::ALL));
}

// What goes out

static RoleInfoExt GetMySelfRoleInfoExt() {
  const Player& player = Datas<Player>();
  RoleInfoExt own{.RoleIcon = std::uint32_t(gSwitches.IsReView ? 1001 : player.PlayerStdHeadIconID),
                  .VipLevel = std::uint32_t(std::max(player.PlayerVIPLevel, 0))};
  // What isn't loaded yet is left at its default, so a line can be sent before the guild or server
  // is known.
  if (const auto& role = player.PlayerInfo) {
    own.RoleId = role->Id;
    own.RoleName = role->Name;
    own.Rank = role->MilitaryRank;
    own.RoleNumId = role->RoleNumID;
    own.ServerId = role->SvrID;
  }
  if (const auto& server = Datas<Servers>().DepotServerInfo) {
    own.ServerName = server->name;
    // Replaces the player's SvrID set above, which stands only when no server record is there.
    own.ServerId = server->id;
  }
  if (const auto& guild = Datas<Guild>().GuildInfo) {
    own.FleetID = guild->fleetid;
    own.FleetLevel = guild->level;
    own.FleetPos = std::uint32_t(Datas<Guild>().GetGuildMemberJob(player.RoleId()));
  }
  return own;
}
static MessageInfoExt GetMessageInfoExt(int channel, SocialChatType type) {
  return {.Channel = std::uint32_t(channel),
          .ChatType = std::uint32_t(type),
          .RoleInfoExt = GetMySelfRoleInfoExt(),
          .ChannelId = SDKConnectorManager::GetChannelCode()};
}
std::string SocialChatSubSystem::ExtensionOf(int channel, SocialChatType type) {
  return ToJson(GetMessageInfoExt(channel, type));
}

// Gives false so that a check can end in `|| Refuse(...)`. isSilent drops the message, not the
// refusal.
static bool Refuse(const SocialChatSubSystem::ToWhom& to, const std::string& text) {
  if (!to.isSilent) ShowToast(text);
  return false;
}

// False: nobody could hear it.
static bool Address(ChatMessage& line, int channel, const SocialChatSubSystem::ToWhom& to) {
  // isToSelf comes before the channel: such a line goes to the player's own account whatever
  // channel it names.
  if (to.isToSelf || channel == SocialChatChannel_PRIVATE) {
    line.Talk = ETalk_Person;
    line.TalkId = to.isToSelf ? Service().user : to.receiver;
    return !line.TalkId.Get().empty() || Refuse(to, Localise("ID_Error_Chat_Whisper"));
  }
  if (channel == SocialChatChannel_FLEET) {
    line.Talk = ETalk_Group;
    // A group named by the caller goes before the player's own guild.
    line.TalkId = to.receiver.empty() ? SocialChatSubSystem::GetSocialChannelGroupId(channel) : to.receiver;
    return !line.TalkId.Get().empty() || Refuse(to, Localise("ID_Chat_NoFleet"));
  }
  const std::int64_t room = SocialChatSubSystem::SocialChannelToRoomId(channel);
  line.Talk = ETalk_Room;
  line.TalkId = ToText(room);
  // Being bound to a room isn't enough, the service must have let the player in.
  return IsIn(room) || Refuse(to, Localise("ID_NewChat_NoRoom"));
}

// A text that the service doesn't take comes back into the field.
static void OnSent(int code, const Messaging::Lines& lines, const std::string& text,
                   const SocialChatSubSystem::ToWhom& to) {
  if (code != Messaging::Done) {
    Refuse(to, Localise("ID_NewChat_NotSent", ToText(code)));
    // Only a text has something to give back: SendChecked passes an empty one for other content.
    if (!text.empty() && !to.isSilent) Raise(MsgCmd_Chat_OnTranslate, text);
  } else if (to.isEchoed)
    for (const auto& line : lines) File(New<MessageAdapter>(*line));
}
// Texts are looked at one by one, and go out in the order in which they were written.
static void SendChecked() {
  auto& waiting = Service().outgoing;
  // Stops at the first line that is still being checked. If A waits and B is ready, nothing goes;
  // once A is ready, A goes and then B.
  while (!waiting.empty() && waiting[0]->isChecked) {
    // Taken out of the queue before sending, so nothing that the answer sets off can find it there
    // and send it twice.
    const Ref<Outgoing> next = waiting[0];
    waiting.erase(waiting.begin());
    // Read after the check, so a refused text comes back as the check left it.
    const std::string text = next->line.MessageType == EContent_Text ? ToText(next->line.Attach) : "";
    Messaging::Send(next->line, [=](int code, const Messaging::Lines& lines) { OnSent(code, lines, text, next->to); });
  }
}
// True means that the line was queued. Whether the service takes it shows later, in OnSent.
static bool Say(int channel, SocialChatType type, EContent content, const std::string& attach,
                const SocialChatSubSystem::ToWhom& to) {
  if (!gSwitches.NewChatServer) return Refuse(to, Localise("ID_NewChat_NoRoom"));
  if (!SocialChatSubSystem::IsLogined())
    return Refuse(to, Localise("登录聊天服务器失败 错误:{0}", ToText(Service().loginCode)));
  ChatMessage line{.MessageType = content, .Attach = attach, .Targets = {to.targets.begin(), to.targets.end()}};
  if (!Address(line, channel, to)) return false;
  MessageInfoExt ext = GetMessageInfoExt(channel, type);
  // Must be set before the next line turns ext into JSON.
  if (!to.typeTag.empty()) ext.ChatTag = to.typeTag;
  line.Ext = ToJson(ext);
  line.IsKept = !to.isToSelf;
  if (!to.tag.empty()) line.NotifyTag = "{\"tag\":\"" + to.tag + "\"}";
  const auto outgoing = New<Outgoing>(Outgoing{line, to});
  // Queued before its text is checked, since its place here fixes its turn. The check may answer
  // within the call, and then SendChecked must find it.
  Service().outgoing.push_back(outgoing);
  if (content != EContent_Text) {
    // Content that isn't text needs no check, but still waits behind earlier texts.
    outgoing->isChecked = true;
    SendChecked();
    return true;
  }
  TextShieldTool::ChekShiledWordText(attach, [outgoing](const std::string& text) {
    outgoing->line.Attach = text;
    outgoing->isChecked = true;
    SendChecked();
  });
  return true;
}
static void Mark(int channel, const std::string& text, const SocialChatSubSystem::ToWhom& to) {
  static const std::map<int, const char*> names{
      {SocialChatChannel_ALL, "全服"},      {SocialChatChannel_SERVER, "世界"},   {SocialChatChannel_FLEET, "舰队"},
      {SocialChatChannel_COUNTRY, "国家"},  {SocialChatChannel_PRIVATE, "私聊"},  {SocialChatChannel_ROOM, "房间"},
      {SocialChatChannel_ROOMTEAM, "队伍"}, {SocialChatChannel_AREANALL, "战场"}, {SocialChatChannel_ESPORT, "赛事"}};
  const auto partner =
      channel == SocialChatChannel_PRIVATE ? Datas<HistoryChatMembers>().GetHistoryMemebrByIm(to.receiver) : nullptr;
  // A whisper to somebody whose role isn't known yet leaves no record.
  if (channel == SocialChatChannel_PRIVATE && !(partner && partner->RoleInfo)) return;
  // Four parts stand for the partner; "|||" keeps the four places empty, so that the text is the
  // ninth part in either case.
  const std::string target = partner ? Format("{0}|{1}|{2}|{3}", ToText(partner->RoleInfo->ID), partner->RoleId,
                                              partner->GroupId, ToText(partner->RoleInfo->Name))
                                     : "|||";
  const auto role = Datas<Player>().PlayerInfo;
  const auto name = names.find(channel);
  PointEvent("聊天", Format("{0}|{1}|{2}|{3}|{4}|{5}", role ? ToText(role->Name) : "", role ? role->Level : 0,
                            Datas<Player>().PlayerVIPLevel, name == names.end() ? "" : name->second, target, text));
}
bool SocialChatSubSystem::SendTextMessage(int channel, const std::string& text, const ToWhom& to) {
  // Recorded before anything is refused, and as it was typed; the word filter changes only what
  // goes out. What the game sends to the player himself isn't recorded.
  if (!to.isToSelf) Mark(channel, text, to);
  return Say(channel, SocialChatType::COMMON, EContent_Text, TextContentFilter::Instance().Replace(text), to);
}
bool SocialChatSubSystem::SendJsonMessage(int channel, SocialChatType type, const std::string& json, const ToWhom& to) {
  return Say(channel, type, EContent_Custom, json, to);
}

// The subsystem: what happens in each frame

namespace {
class SocialChatManager : public ISubsystem {
 public:
  void Init() override {
    OnReceiveDepotServerEndNext += {this, &SocialChatManager::OnServerReadyEnd};
    Messaging::Received += {this, &SocialChatManager::OnReceived};
    Messaging::LeftRoom += {this, &SocialChatManager::OnLeftRoom};
    Messaging::Lost += {this, &SocialChatManager::OnLost};
    OnReceiveQueryRoleInfoBat += {this, &SocialChatManager::OnQueriedRole};
  }
  void Clear() override { Messaging::Logout(); }
  void Exit() override { Messaging::Logout(); }
  void Update() override {
    // First, so that what it brings can be held, told or handed out in the same frame.
    Messaging::Update();
    ChatService& service = Service();
    if (service.asksAt > 0 && gClock.seconds >= service.asksAt) {
      // Back to 0, so that the question is asked once for each time the server becomes ready.
      service.asksAt = 0;
      StartStep(AskedForConfig);
      SendSocialChatIMState();
    }
    if (service.stepEnds > 0 && gClock.seconds >= service.stepEnds) {
      service.stepEnds = 0;
      service.isStepLate = true;
    }
    // These two stand before the early return, as they must run in frames without an event too.
    ReleaseHeld();
    TellErrors();
    if (service.events.empty()) return;
    // Copied and removed before it is handled, because a handler may raise further events and so
    // move the list. Three waiting events take three frames.
    const auto [event, body] = service.events[0];
    service.events.erase(service.events.begin());
    // The body surely holds a message, as File raises this event with one.
    if (event == MsgCmd_Chat_MsgRecive) TellTeams(**body.TryGet<Ref<MessageAdapter>>());
    GameManager::HandleMessage(MsgType_Chat, event, body);
  }

 private:
  void OnServerReadyEnd() { Service().asksAt = gClock.seconds + kBeforeAsking; }
  void OnLost() {
    // Starts a deadline too: if the connection isn't back in ten seconds, CheckChatState may log
    // in again. The marks of the rooms stay until EnterRooms clears them.
    StartStep(Connecting);
    Raise(MsgCmd_Chat_Logined, int(Messaging::NoConnection));
  }
  void OnLeftRoom(const std::string& room) {
    const auto id = ParseOrZero<std::int64_t>(room);
    Service().results.Remove(id);
    // Entries are removed on the way, so the loop needs a copy. More than one channel may be bound
    // to the room.
    for (const auto& [channel, bound] : Dict<int, std::int64_t>(Service().rooms))
      if (bound == id) {
        Service().rooms.Remove(channel);
        Service().tags.Remove(channel);
      }
  }
  void OnQueriedRole(const PROTO_COMMON::TSM_QUERY_ROLE_INFO_BAT& answer) {
    ProveLines();
    bool isPartner = false;
    // With |= SetRole runs for each role; || would stop calling it after the first partner.
    // However many there are, one event follows.
    for (const auto& role : answer.roles) isPartner |= Datas<HistoryChatMembers>().SetRole(role);
    if (isPartner) Raise(MsgCmd_Chat_OnSessionGet);
  }

  void OnReceived(const ChatMessage& line) {
    const auto message = New<MessageAdapter>(line);
    // An unproved line passes here and may still be taken back; this refuses what is known to be
    // false already.
    if (!MayStand(message)) return LogWarn(Net, "a line in somebody else's name was dropped");
    KeepPartner(*message);
    if (!line.IsOffline) return File(message);
    Service().held.push_back(message);
    // Each further line starts the count again, so a batch is released once no more have come for
    // a while.
    Service().heldFrames = kFramesOfAbsence;
  }
  static void ReleaseHeld() {   // together, and in their order
    // The empty test comes first, so the count goes down only while something is held. From 10,
    // the tenth pass releases the lines.
    if (Service().held.empty() || --Service().heldFrames > 0) return;
    auto held = std::exchange(Service().held, {});
    Sort(held, [](const auto& a, const auto& b) { return a->Message->TimeStamp < b->Message->TimeStamp; });
    for (const auto& message : held)
      if (MayStand(message)) File(message);
  }
  static void TellErrors() {
    const StageType stage = GameManager::StageManager().GetCurStageType();
    // In these stages the messages stay queued, and come out one a frame once the game is past
    // them.
    if (Service().errors.empty() || stage == StageType_None || stage == StageType_Update || stage == StageType_Login ||
        stage == StageType_Guide)
      return;
    ShowToast(Service().errors[0]);
    Service().errors.erase(Service().errors.begin());
  }
  static void TellTeams(const MessageAdapter& message) {
    if (message.Channel() == SocialChatChannel_ROOMTEAM) OnDelegateReceiveFleetBossChat();
  }
};
}   // namespace
static const StartSubsystem<SocialChatManager> kStart{SubSystemType::SocialChatManager};
