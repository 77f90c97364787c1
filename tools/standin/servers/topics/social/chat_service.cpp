// The service behind the chat: accounts, rooms, and all that was said. Friends whom nobody plays answer by themselves.

#include <cmath>
#include <numbers>

#include "engine/lang.h"
#include "engine/lang/base64.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "messages/PROTO_VIP.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/holders.h"
#include "tools/standin/servers/world/made_names.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/tags.h"
using namespace CHAT_SERVICE;

namespace standin {
// Runs the chat: captains log in with the token from the lobby, enter rooms, send lines, read back
// what was said and speak in voice channels. Say stamps a line and passes it to DeliverLine, which
// stores it and sends it to those whom HearersOf names; lines of the game go the same way. House
// knows who is connected and who is in which room or channel, while LinesOf holds the stored
// lines. Other people's lines reach an account directly only after Login has put it into House.
constexpr std::uint32_t kDone = 200, kRefused = 302, kMuted = 13004, kNotInRoom = 403;
constexpr std::size_t kLinesKept = 100;   // lines of each talk
constexpr std::uint32_t kServerChannel = 1, kPrivateChannel = 6, kCommon = 1;

namespace {
// One House is shared by all requests. An entry in here may outlive its connection, so ask IsHere
// before sending through it.
struct House {                                                             // while the servers run
  std::map<std::string, Room> here;                                        // by account
  std::map<std::string, std::map<std::string, List<std::string>>> rooms;   // tags, by room and account
  std::map<std::string, std::map<std::string, TSM_VOICE>> voices;          // who speaks there, by channel and account
  std::map<std::string, std::size_t> clips;                                // bytes that somebody has spoken so far
  std::uint64_t last = 0;   // milliseconds of the latest line: no two have the same
};
}   // namespace

const NumberName kChatToken{"chat token"};
std::int64_t& ChatTokenOf(Room& room) { return room.Number(kChatToken); }
const NumberName kTalks{"talks of rooms"};
// The first talk is 10000001. Being all digits, the names pass IsRoom, so they can be entered like
// any other room.
std::string NewTalk(Room& room) {
  constexpr std::int64_t kFirst = 10'000'000;   // teams number theirs below
  return ToText(kFirst + ++room.To("talks").Number(kTalks));
}

// What was said in a talk, the oldest first. Two people share theirs.
static std::string TalkOf(const ChatMessage& line) {
  // The two accounts are sorted as text, so both directions give one name: 12 to 7 and 7 to 12 are
  // both "12+7". The plus sign also keeps such a name from passing IsRoom.
  if (line.Talk != ETalk_Person) return line.TalkId;
  return std::min(ToText(line.SenderId), ToText(line.TalkId)) + "+" +
         std::max(ToText(line.SenderId), ToText(line.TalkId));
}
// Also used with "for-" and an account, for personal lines that wait until he logs in.
static List<Ref<ChatMessage>>& LinesOf(Room& room, const std::string& talk) {
  Room shared = room.To("talk-" + talk);
  return shared.Kept(SM_ANSWER).Messages;
}

// A connection without an isThere to ask counts as present.
static bool IsHere(House& house, const std::string& account) {
  const auto found = house.here.find(account);
  return found != house.here.end() && (!found->second.isThere || found->second.isThere());
}
// The number of the request goes back with the answer, so that the client can tell which one it
// belongs to.
static void AnswerTalk(Room& room, std::uint32_t number, std::uint32_t code, const List<Ref<ChatMessage>>& lines = {}) {
  room.Send(SM_ANSWER, {.No = number, .Code = code, .Messages = lines});
}

// Who hears a line, beside the one who says it
static List<std::string> HearersOf(Room& room, House& house, const ChatMessage& line) {
  // A personal line has one hearer. A fleet's line goes to her played members, whether or not they
  // entered anything, and a room's line to those who entered it and whose tags fit. Targets, if
  // there are some, narrow the last two further. The sender may be among them; DeliverLine leaves
  // him out.
  List<std::string> hearers;
  if (line.Talk == ETalk_Person) return {line.TalkId};
  if (Room fleet = room.To(line.TalkId); line.Talk == ETalk_Group)
    for (const std::string& role : PlayedMembers(fleet)) hearers.push_back(ChatAccountOf(role));
  else
    for (const auto& [account, tags] : house.rooms[line.TalkId])
      if (line.NotifyTag.Get().empty() || FitsTags(line.NotifyTag, tags)) hearers.push_back(account);
  if (!line.Targets.empty())
    std::erase_if(hearers, [&](const std::string& one) { return !line.Targets.Contains(one); });
  return hearers;
}
static void DeliverLine(Room& room, const ChatMessage& line) {
  House& house = room.State<House>();
  if (line.IsKept) {
    auto& kept = LinesOf(room, TalkOf(line));
    // The oldest line makes way for the new one, so the talk stays within its limit.
    if (kept.size() >= kLinesKept) kept.erase(kept.begin());
    kept.push_back(line);
  }
  for (const std::string& account : HearersOf(room, house, line)) {
    if (account == line.SenderId) continue;
    ChatMessage heard = line;
    // For each side a personal talk bears the other's account: what 11 sends to 12 has TalkId 12,
    // but 12 has to get it with TalkId 11.
    if (line.Talk == ETalk_Person) heard.TalkId = line.SenderId;
    if (IsHere(house, account))
      house.here.at(account).Send(SM_MESSAGE, {.Message = heard});
    else if (line.Talk == ETalk_Person) {
      // Only personal lines wait for someone who is away. Lines of rooms and fleets can be read
      // back through History.
      heard.IsOffline = true;
      LinesOf(room, "for-" + account).push_back(heard);
    }
  }
}
static ChatMessage Stamped(Room& room, ChatMessage line, const std::string& sender) {
  std::uint64_t& last = room.State<House>().last;
  // Time comes in seconds, stamps are in milliseconds. Two lines in second 1000 get 1000000 and
  // 1000001, which keeps their order and makes MsgId unique within a talk.
  last = std::max(last + 1, std::uint64_t(room.time()) * 1000);
  line.MsgId = Format("{0}-{1}", line.TalkId, last);
  line.TimeStamp = last;
  // Sender and flags are set here whatever the client wrote, so nobody can speak as someone else
  // or as the game. SayAsTheGame has to set IsFromServer after this.
  line.SenderId = sender;
  line.IsFromServer = line.IsOffline = false;
  return line;
}

// What the computer's captains say

RoleInfoExt SpeakerOf(Room& room, const std::string& roleId) {
  // Played captains come first, with their present name and rank. One without RoleInfo falls
  // through to the strangers and friends below.
  for (const std::string& id : room.roles ? room.roles() : List<std::string>())
    if (id == roleId)
      if (Room he = room.To(id); const auto role = he.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo)
        return {.RoleName = role->Name,
                .RoleIcon = he.Kept(PROTO_HEAD_ICON::SM_HEAD_ICON_USED).head_icon_stdid,
                .Rank = role->MilitaryRank,
                .VipLevel = std::uint32_t(he.Kept(PROTO_VIP::SM_VIP_LEVEL).level),
                .RoleId = id,
                .ServerName = "S1",
                .ServerId = 1};
  Ref<PROTO_FRIEND::TFriendData> he = FindStranger(roleId);
  // An entry in his own friend list takes the place of the stranger found above.
  for (const auto& one : room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends)
    if (one->role_id == roleId) he = one;
  // For an unknown role the id has to serve as the name.
  if (!he) return {.RoleName = roleId, .RoleId = roleId};
  return {.RoleName = he->name,
          .RoleIcon = he->head_icon,
          .Rank = RankOf(*he),
          .VipLevel = he->vip_level,
          .RoleId = he->role_id,
          .FleetName = he->team_name,
          .ServerName = "S1",
          .ServerId = 1};
}
static ChatMessage LineOf(Room& room, const std::string& role, ETalk talk, const std::string& id, std::uint32_t channel,
                          const std::string& text) {
  // The speaker is described in Ext as he is now, so a stored line keeps the name and rank he had
  // when he said it.
  return Stamped(
      room,
      {.Talk = talk,
       .TalkId = id,
       .Attach = text,
       .Ext = ToJson(MessageInfoExt{.Channel = channel, .ChatType = kCommon, .RoleInfoExt = SpeakerOf(room, role)}),
       .IsKept = true},
      ChatAccountOf(role));
}

static constexpr const char* kSmallTalk[] = {
    "今晚八点，珊瑚海峡见！|Tonight at eight, in Coral Strait!",
    "有人打海域争夺吗？差两位驱逐舰|Who fights for the seas? We need two destroyers",
    "刚升到三星巡洋舰，手感不错|Just got my three-star cruiser, she handles well",
    "E02E02",
    "求推荐一套战列舰的弹药|Which shells do you load in a battleship?",
    "新手请教：怎么躲鱼雷？|New here: how do I dodge torpedoes?",
    "看见白浪就提前转舵|Turn as soon as you see their white track",
    "舰队招人，每晚一起出航|Our fleet takes captains, we sail every night"};
const MadeNames kSaidByStrangers{[] { return List<std::string>(std::begin(kSmallTalk), std::end(kSmallTalk)); }};
// A room has been busy before the first captain comes.
static void BeginTalk(Room& room, const std::string& talk) {
  // Only the server's own room is filled, and only while it has no lines, so this happens before
  // the first captain's entry is answered.
  if (talk != kThisServer || !LinesOf(room, talk).empty()) return;
  std::uint32_t number = 3;
  for (const char* text : kSmallTalk) {
    // The strangers' numbers go 14, 25, 36 and so on, a different one for each line.
    ChatMessage line = LineOf(room, Stranger(number += 11).role_id, ETalk_Room, talk, kServerChannel, Spoken(text));
    LinesOf(room, talk).push_back(line);
  }
  // All lines were stamped just now, so they are moved back: the first of the eight by 2080
  // seconds, each next by 260 less, the last by 260. The order stays oldest first, as History
  // expects.
  std::uint64_t age = std::size(kSmallTalk) * 260'000;
  for (const auto& line : LinesOf(room, talk)) {
    line->TimeStamp -= age;
    age -= 260'000;
  }
}
// What a friend hums: his account is the digest of it.
static std::string Hummed(const std::string& digest) {
  // Makes a WAV file of three seconds, 16 bits, one channel. The same digest gives the same bytes
  // each time, which lets FetchClip make it afresh for every piece.
  constexpr int kPerSecond = 8000, kSeconds = 3;
  const auto number = [](std::uint32_t value, int size) {
    std::string bytes;
    // Lowest byte first, as WAV files want it.
    for (int i = 0; i < size; ++i) bytes += char(value >> 8 * i & 255);
    return bytes;
  };
  std::string samples;
  double phase = 0;
  for (int i = 0; i < kPerSecond * kSeconds; ++i) {
    const int note = i / (kPerSecond / 3), step = int(InTurn(digest, std::size_t(note))) % 8;
    // A step is a semitone above 165 Hz; step 5 is about 220 Hz. The phase is summed up rather
    // than computed from i, so the wave doesn't jump where the pitch changes.
    phase += 2 * std::numbers::pi * 165 * std::pow(2, step / 12.) / kPerSecond;
    // Half a sine over each note, so that it swells from silence and sinks back without a click.
    const double fade = std::sin(std::numbers::pi * (i % (kPerSecond / 3)) / (kPerSecond / 3.));
    samples += number(std::uint16_t(std::int16_t(9000 * fade * std::sin(phase))), 2);
  }
  // The first size counts all that follows it: 36 bytes of header and the samples, here 48036.
  return "RIFF" + number(std::uint32_t(36 + samples.size()), 4) + "WAVEfmt " + number(16, 4) + number(1, 2) +
         number(1, 2) + number(kPerSecond, 4) + number(2 * kPerSecond, 4) + number(2, 2) + number(16, 2) + "data" +
         number(std::uint32_t(samples.size()), 4) + samples;
}
static void FetchClip(Room& room, const TCM_FETCH_CLIP& ask) {
  constexpr std::size_t kPiece = 48'000;
  if (ask.Digest.Get().empty()) return AnswerTalk(room, ask.No, kRefused);
  const std::string wav = Hummed(ask.Digest);
  // The file has 48044 bytes: from 0 come 48000, from 48000 the last 44, and from 48044 on an
  // empty piece. The comparison also keeps substr from throwing beyond the end.
  const std::string piece = ask.From < wav.size() ? wav.substr(ask.From, kPiece) : "";
  AnswerTalk(room, ask.No, kDone, {ChatMessage{.Attach = piece}});
}

static void AnswerAsFriend(Room& room, const ChatMessage& heard) {
  static constexpr const char* kAnswers[] = {"收到！|Aye!", "好的，一会儿港口见。|Fine, see you in port.", "E04",
                                             "我这就来。|On my way.", "哈哈，下次一定！|Ha, next time!"};
  const std::string role = RoleOfChatAccount(heard.TalkId);
  // Only a friend whom nobody plays answers, and only if the room can do things later.
  if (heard.Talk != ETalk_Person || !room.after || (room.roles && room.roles().Contains(role))) return;
  // The lambda holds copies, because the references to room and line are gone by the time it runs.
  room.after(3, [room, heard, role]() mutable {
    // Six outcomes for five answers: 0 to 4 pick a text, and 5, one past the end, means that he
    // hums. So kAnswers[place] may be read only if he doesn't.
    const std::size_t place = std::size_t(heard.TimeStamp % (std::size(kAnswers) + 1));
    const bool hums = place == std::size(kAnswers) || heard.Attach.Get() == "E05";
    ChatMessage line =
        LineOf(room, role, ETalk_Person, heard.SenderId, kPrivateChannel, hums ? "" : Spoken(kAnswers[place]));
    if (hums) {
      line.MessageType = EContent_Audio;
      // The clip itself isn't sent: the client asks FetchClip for it by this digest. The length
      // agrees with the three seconds of Hummed.
      line.Attach = ToJson(SpokenClip{.Digest = role, .Milliseconds = 3000});
    }
    DeliverLine(room, line);
  });
}

// Voice channels

using IsHisChannel = bool (*)(Room& captain, const std::string& channel);
static List<IsHisChannel>& ChannelRules() {
  // A static inside the function exists from the first call, so VoiceChannels objects in other
  // files can register in whatever order they are constructed.
  static List<IsHisChannel> all;
  return all;
}
VoiceChannels::VoiceChannels(IsHisChannel isHis) { ChannelRules().push_back(isHis); }
static bool MayTalkIn(Room& anyone, const std::string& account, const std::string& channel) {
  Room captain = anyone.To(RoleOfChatAccount(account));
  // One rule that agrees is enough; with no rules nobody may talk.
  return std::ranges::any_of(ChannelRules(), [&](IsHisChannel isHis) { return isHis(captain, channel); });
}
static void EndVoices(House& house,
                      const std::function<bool(const std::string& account, const std::string& channel)>& isOver) {
  for (auto& [channel, all] : house.voices) {
    // Those who go are taken out first and told of afterwards, so the news reaches only those who
    // stay.
    List<TSM_VOICE> gone;
    std::erase_if(all, [&](const auto& entry) {
      const bool ends = isOver(entry.first, channel);
      if (ends) gone.push_back({channel, entry.second.Uid});
      return ends;
    });
    for (const TSM_VOICE& he : gone)
      for (const auto& [account, other] : all)
        if (IsHere(house, account)) house.here.at(account).Send(SM_VOICE, he);
  }
  // Empty channels go after the loop, since erasing one inside it would break the iteration.
  std::erase_if(house.voices, [](const auto& entry) { return entry.second.empty(); });
}
// Who is gone, or was sent away, neither speaks nor hears any more, whatever his client says.
static void WatchVoices(Room& anyone) {
  House& house = anyone.State<House>();
  EndVoices(house, [&](const std::string& account, const std::string& channel) {
    // Rights are asked again each time, so someone who loses his right to a channel is put out
    // without a request of his own.
    return !IsHere(house, account) || !MayTalkIn(anyone, account, channel);
  });
}

// Answers

static bool IsHis(Room& room, const TCM_LOGIN& ask) {
  return ask.Account == ChatAccountOf(room.role) && ask.Token == ToText(ChatTokenOf(room));
}
static std::string WhoTalks(Room& anyone, const TCM_LOGIN& ask) {
  const std::string role = RoleOfChatAccount(ask.Account);
  if (!IsPlayed(anyone, role)) return "";
  Room his = anyone.To(role);
  // A token of 0 means that the lobby hasn't drawn one yet; without this test a login with "0"
  // would match it.
  return ChatTokenOf(his) && IsHis(his, ask) ? role : "";
}
const Holders kTalkers{{CM_LOGIN, WhoTalks}};
static void Login(Room& room, const TCM_LOGIN& ask) {
  if (!IsHis(room, ask)) return AnswerTalk(room, ask.No, kRefused);
  House& house = room.State<House>();
  const std::string own = ask.Account;
  EndVoices(house, [&](const std::string& account, const std::string&) { return account == own; });   // his lost line's
  // A second login replaces the earlier connection, and lines go to the new one from here on.
  house.here.insert_or_assign(own, room);
  AnswerTalk(room, ask.No, kDone);
  // The exchange empties the list as it is read, so each waiting line is sent once, after the
  // login has been confirmed.
  for (const auto& line : std::exchange(LinesOf(room, "for-" + ask.Account.Get()), {}))
    room.Send(SM_MESSAGE, {.Message = line});
}
// Rooms have numbers, so that nobody enters what two others say to each other. A fleet's talk is her members'.
static bool IsRoom(const std::string& talk) { return talk.find_first_not_of("0123456789") == talk.npos; }
static bool MayHear(Room& room, ETalk talk, const std::string& id) {
  // Membership is tested first, so FleetOf is asked only for someone who is in a fleet.
  if (talk == ETalk_Group) return IsInFleet(room) && FleetOf(room).role == id;
  return talk == ETalk_Person || IsRoom(id);
}
static void Enter(Room& room, const TCM_ENTER& ask) {
  if (!IsRoom(ask.Room)) return AnswerTalk(room, ask.No, kNotInRoom);
  BeginTalk(room, ask.Room);
  // Entering again replaces his tags instead of adding to them.
  room.State<House>().rooms[ask.Room][ChatAccountOf(room.role)] = {ask.Tags.begin(), ask.Tags.end()};
  AnswerTalk(room, ask.No, kDone);
}
static void Leave(Room& room, const TCM_LEAVE& ask) {
  room.State<House>().rooms[ask.Room].erase(ChatAccountOf(room.role));
  AnswerTalk(room, ask.No, kDone);
}
static void Say(Room& room, const TCM_SEND& ask) {
  const std::string account = ChatAccountOf(room.role);
  if (!ask.Message) return AnswerTalk(room, ask.No, kRefused);
  if (room.Kept(PROTO_SOCIAL_IM::SCM_IM_MUTE_INFO).is_mute) return AnswerTalk(room, ask.No, kMuted);
  // A room must have been entered before he can speak there; personal lines and those of a fleet
  // need no entry.
  const bool isIn = ask.Message->Talk != ETalk_Room || room.State<House>().rooms[ask.Message->TalkId].contains(account);
  if (!isIn || !MayHear(room, ask.Message->Talk, ask.Message->TalkId)) return AnswerTalk(room, ask.No, kNotInRoom);
  const ChatMessage line = Stamped(room, *ask.Message, account);
  DeliverLine(room, line);
  // DeliverLine skips the sender, so he gets his line here, with the id and time it was given.
  AnswerTalk(room, ask.No, kDone, {line});
  AnswerAsFriend(room, line);
}
static void Clip(Room& room, const TCM_CLIP& ask) {   // it understands how long somebody speaks, no more
  static constexpr const char* kWords[] = {"收到|Aye", "我这就来|On my way", "今晚一起出航吧|Let us sail tonight",
                                           "白浪在右，小心鱼雷|White water to starboard, mind the torpedoes"};
  std::size_t& heard = room.State<House>().clips[room.role];
  heard += ask.Data.Get().size();
  if (!ask.IsLast) return;
  // 16000 bytes count as a second: 40000 make 2 and choose the third phrase, and 3 seconds or more
  // the fourth. The exchange sets the count back for his next clip.
  const std::size_t seconds = std::exchange(heard, 0) / 16'000;
  AnswerTalk(room, ask.No, kDone, {ChatMessage{.Attach = Spoken(kWords[std::min(seconds, std::size(kWords) - 1)])}});
}
// Whoever is alone in a voice channel has company: a parrot, which says what it hears.
constexpr std::uint32_t kParrot = 1;
// Serves for joining, for leaving and for switching the microphone. The right to the channel is
// asked only when he wants to be in it, so leaving always works.
static void Voice(Room& room, const TCM_VOICE& ask) {
  House& house = room.State<House>();
  const std::string own = ChatAccountOf(room.role);
  if (ask.IsIn && !MayTalkIn(room, own, ask.Channel)) return AnswerTalk(room, ask.No, kNotInRoom);
  auto& others = house.voices[ask.Channel];
  // He is taken out before the loop, so he isn't told of himself; whether he was there separates a
  // newcomer from a change of microphone.
  const bool wasThere = others.erase(own);
  const auto number = ParseOrZero<std::uint32_t>(room.role);   // his own, whatever his client says
  const TSM_VOICE he{ask.Channel, number, ask.IsIn, ask.IsMicOpen};
  AnswerTalk(room, ask.No, kDone);
  for (const auto& [account, other] : others) {
    if (!IsHere(house, account)) continue;
    house.here.at(account).Send(SM_VOICE, he);
    // A newcomer learns of everyone present, while the others learn of him by the line above.
    if (ask.IsIn && !wasThere) room.Send(SM_VOICE, other);
  }
  if (ask.IsIn && !wasThere && others.empty()) room.Send(SM_VOICE, {ask.Channel, kParrot, true, true});
  // Put back only now, with his new state. Someone who left stays out.
  if (ask.IsIn) others[own] = he;
}
static void Speak(Room& room, const TCM_SPEECH& ask) {
  House& house = room.State<House>();
  const std::string own = ChatAccountOf(room.role);
  auto& all = house.voices[ask.Channel];
  // Only someone in the channel is heard, and the number sent with his voice is the one that Voice
  // stored.
  if (!all.contains(own)) return;
  const TSM_SPEECH speech{ask.Channel, all[own].Uid, ask.Packet};
  for (const auto& [account, other] : all)
    if (account != own && IsHere(house, account)) house.here.at(account).Send(SM_SPEECH, speech);
  // Alone, he gets his own packet back a little later under the parrot's number. Room and packet
  // are copied into the lambda, as the references don't last that long.
  if (all.size() == 1 && room.after)
    room.after(1.5f, [=]() mutable { room.Send(SM_SPEECH, {ask.Channel, kParrot, ask.Packet}); });
}
static void History(Room& room, const TCM_HISTORY& ask) {
  if (!MayHear(room, ask.Talk, ask.TalkId)) return AnswerTalk(room, ask.No, kNotInRoom);
  const std::string own = ChatAccountOf(room.role);
  // TalkOf puts his own account into the name of a personal talk, so he can read only those he is
  // part of.
  const auto& kept = LinesOf(room, TalkOf({.SenderId = own, .Talk = ask.Talk, .TalkId = ask.TalkId}));
  const auto& tags = room.State<House>().rooms[ask.TalkId][own];
  List<Ref<ChatMessage>> lines;
  // Read from the newest back, and answered in that order, until Most lines are found. Before is
  // exclusive, so the stamp of the last line received can be given to get the next older ones.
  for (auto line = kept.rbegin(); line != kept.rend() && lines.size() < ask.Most; ++line) {
    if ((*line)->TimeStamp >= ask.Before || (*line)->TimeStamp < ask.After) continue;
    if (!(*line)->Targets.empty() && !(*line)->Targets.Contains(own)) continue;
    if (!(*line)->NotifyTag.Get().empty() && !FitsTags((*line)->NotifyTag, tags)) continue;   // the other side's
    ChatMessage told = **line;
    // A stored line bears its receiver's account, which is his own if the other one wrote; for him
    // the talk is always the other's.
    if (told.Talk == ETalk_Person) told.TalkId = ask.TalkId;
    lines.push_back(told);
  }
  AnswerTalk(room, ask.No, kDone, lines);
}

// What the game says

void SayInRoom(Room& captain, const std::string& talk, std::uint32_t channel, const std::string& text) {
  const ChatMessage line = LineOf(captain, captain.role, ETalk_Room, talk, channel, text);
  DeliverLine(captain, line);
  // DeliverLine leaves out the sender, yet this line isn't the answer to a request, so the captain
  // has to be sent it too.
  captain.Send(SM_MESSAGE, {.Message = line});
}
void SayAsTheGame(Room& room, const std::string& talk, std::uint32_t channel, std::uint32_t kind,
                  const std::string& bytes) {
  ChatMessage line = Stamped(room,
                             {.Talk = IsRoom(talk) ? ETalk_Room : ETalk_Group,
                              .TalkId = talk,
                              .MessageType = EContent_Custom,
                              .Attach = ToJson(ChatEnvelope{.Msg = ToBase64(bytes)}),
                              .Ext = ToJson(MessageInfoExt{.Channel = channel, .ChatType = kind}),
                              .IsKept = true},
                             "game");
  // Set after Stamped, which clears it, and before DeliverLine, so that the stored copy has it as
  // well.
  line.IsFromServer = true;
  DeliverLine(room, line);
}

// Who speaks, and what the game says, stand in texts of a line.
template <class Record>
static std::string WithNamesInJson(const std::string& json, const SayName& say) {
  const Schema& schema = SchemaOf<Record>();
  // The JSON becomes a record of its schema and back again, because names are replaced in records,
  // not in text.
  return BytesToJson(schema, WithNamesSaid(schema, BytesFromJson(schema, json), say));
}
template <class Body>
static std::string WithNamesInCard(const std::string& json, const SayName& say) {
  const auto card = FromJson<ChatEnvelope>(json);
  const auto bytes = card ? FromBase64(card->Msg.Get()) : std::nullopt;
  // A card that can't be read is returned unchanged.
  return bytes ? ToJson(ChatEnvelope{.Msg = ToBase64(WithNamesSaid(SchemaOf<Body>(), *bytes, say))}) : json;
}
static std::string WithNamesInLine(std::string_view record, const SayName& say) {
  constexpr std::uint32_t kRedPackets = 3, kHorns = 12;   // SocialChatType
  auto line = Decode<ChatMessage>(record);
  const auto ext = FromJson<MessageInfoExt>(line.Ext);
  if (!ext) return std::string(record);   // his client writes what it likes
  line.Ext = WithNamesInJson<MessageInfoExt>(line.Ext, say);
  // The text itself is replaced only if a stranger speaks; what captains write stays as they wrote
  // it.
  if (ext->RoleInfoExt && FindStranger(ext->RoleInfoExt->RoleId)) line.Attach = say(line.Attach.Get());
  // ChatType comes from Ext, which a client can fill as it likes, so only a line of the game is
  // opened as a card.
  if (line.IsFromServer && ext->ChatType == kRedPackets)
    line.Attach = WithNamesInCard<PROTO_RED_PACKET::TSM_SEND_RED_PACKAGE>(line.Attach, say);
  if (line.IsFromServer && ext->ChatType == kHorns)
    line.Attach = WithNamesInCard<PROTO_CHAT::TSM_CHAT_LABA>(line.Attach, say);
  return Encode(line);
}
const NamesWithin kLines{SchemaOf<ChatMessage>(), WithNamesInLine};

const Answers kChatService{{CM_LOGIN, Login}, {CM_ENTER, Enter},     {CM_LEAVE, Leave},
                           {CM_SEND, Say},    {CM_HISTORY, History}, {CM_CLIP, Clip},
                           {CM_VOICE, Voice}, {CM_SPEECH, Speak},    {CM_FETCH_CLIP, FetchClip}};
// Checked by the clock, because a lost connection sends no request to leave.
const Events kVoicesEnd{{SharedSecond, WatchVoices}};
}
