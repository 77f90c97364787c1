// The server's own chat, for a launcher that has "NewChat" at 0: everybody who is there hears it.
#include "data/tables/ladder_ids.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/made_names.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"

namespace standin::server_chat {
using namespace PROTO_CHAT;
using PROTO_CHAT::SM_CHAT;
using PROTO_CHAT::TSM_CHAT;

// Answers chat on the server itself: public and regional lines, whispers, horns, fleet text and
// voice, and private texts to friends elsewhere. A handler fills a message with the speaker's own
// data, taken from his profile or from SpeakerOf, and passes it to everybody in room.roles(), to
// his fleet's room or to a single role. The handlers for a fleet check that he is in one before
// they ask for its room. A private line goes out twice, to the listener and as an echo to the
// speaker, told apart by its type.
static std::uint32_t FleetLevelOf(Room& room) {
  return IsInFleet(room) ? FleetOf(room).Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).level : 0;
}
// Describes the speaker, whoever is going to read it. Public lines and both copies of a whisper
// are built here and differ in their type.
static TSM_CHAT LineOf(Room& room, EChatType type, const Text& text) {
  const auto he = ProfileOf(room);
  return {.Type = std::uint32_t(type),
          .RoleId = room.role,
          .RoleName = he.Name,
          .Vip = he.VipLevel,
          .Text = text,
          .Sport = std::uint32_t(he.LadderScore),
          .FeetName = he.FleetName,
          .FeetLevel = FleetLevelOf(room),
          .RoleTitleStdID = he.RoleTitleStdID,
          .FleetJob = std::uint32_t(he.FleetJob),
          .Lv = he.MilitaryRank,
          .Ladder_type = 1};
}
static void Public(Room& room, const TCM_CHAT_PUBLIC& ask) {
  room.SendAll(room.roles(), SM_CHAT, LineOf(room, emChatType_Public, ask.Text));
}
static void Whisper(Room& room, const TCM_CHAT_PRIVATE_NAME& ask) {
  // The name is tried as he wrote it against everybody first, and only then in the other language.
  // The first match ends the search, so of two captains with the same name one hears it.
  for (const std::string& name : {ask.RoleName.Get(), InOtherLanguage(ask.RoleName.Get())})
    for (const std::string& id : room.roles())
      if (SpeakerOf(room, id).RoleName == name) {
        room.To(id).Post(SM_CHAT, LineOf(room, emChatType_Private, ask.Text));
        TSM_CHAT echo = LineOf(room, emChatType_Private_self, ask.Text);
        // The echo is his own line, but it bears the name he whispered to, spelled as he wrote it.
        // RoleId remains his own.
        echo.RoleName = ask.RoleName;
        return room.Send(SM_CHAT, echo);
      }
  // Reached only when neither spelling has matched anybody.
  Refuse(room, PROTO_ERROR::eError_PlayerOffline);
}
static void Horn(Room& room, const TCM_CHAT_LABA& ask) {
  constexpr std::uint32_t kHorn = 3215;
  const auto horn = ItemOfKind(room, kHorn);
  // The horn is taken before anything is sent: without one, or if taking it fails, he gets an
  // error and nobody hears him.
  if (!horn || !Take(room, horn, 1)) return Refuse(room, PROTO_ERROR::eError_ItemNotEnough);
  // SpeakerOf and not ProfileOf as elsewhere, because the message also wants the name of his
  // server and his icon.
  const auto he = SpeakerOf(room, room.role);
  room.SendAll(room.roles(), SM_CHAT_LABA,
               {.Type = emChatType_Laba,
                .GroupID = 1,
                .GroupName = he.ServerName,
                .RoleID = he.RoleId,
                .RoleName = he.RoleName,
                .Vip = he.VipLevel,
                .Text = ask.Text,
                .HeadIcon = he.RoleIcon});
}
static void Fleet(Room& room, const PROTO_CLIENT_FLEET::TCM_CHAT& ask) {
  if (!IsInFleet(room)) return TellFleet(room, PROTO_ERROR::eError_Fleet_NotExistFleet);
  const auto he = ProfileOf(room);
  // Two rooms are at work from here on: the speaker's, which fills the message, and the fleet's,
  // through which it is told. FleetLevelOf therefore still gets the speaker's room.
  Room fleet = FleetOf(room);
  TellFleet(fleet, PROTO_CLIENT_FLEET::SM_CHAT,
            {.RoleId = room.role,
             .Name = he.Name,
             .vip_level = he.VipLevel,
             .Chat_Text = ask.Chat_Text,
             .military_rank = he.MilitaryRank,
             .ladder_Score = std::uint32_t(he.LadderScore),
             .FleetName = he.FleetName,
             .FleetLevel = FleetLevelOf(room),
             .RoleTitleStdID = he.RoleTitleStdID,
             .FleetJob = std::uint32_t(he.FleetJob),
             .ladder_type = ELadderType_All,
             .headicon = he.HeadIcon});
}
// The recording is passed on as it came, together with chat_sys; only the speaker's name, role and
// icon are added.
static void SpeakToFleet(Room& room, const PROTO_CLIENT_FLEET::TCM_VOICE& ask) {
  if (!IsInFleet(room)) return TellFleet(room, PROTO_ERROR::eError_Fleet_NotExistFleet);
  const auto he = SpeakerOf(room, room.role);
  Room fleet = FleetOf(room);
  TellFleet(fleet, PROTO_CLIENT_FLEET::SM_VOICE,
            {.RoleId = he.RoleId,
             .Name = he.RoleName,
             .DataStream = ask.DataStream,
             .chat_sys = ask.chat_sys,
             .headicon = he.RoleIcon});
}
static void Region(Room& room, const TCM_CHAT_COUNTRY& ask) {
  const auto he = ProfileOf(room);
  // Sent to everybody in room.roles(), without sorting them by country; Country in the message
  // says where the speaker belongs.
  room.SendAll(room.roles(), SM_CHAT_COUNTRY,
               {.Type = emChatType_Country,
                .RoleID = room.role,
                .RoleName = he.Name,
                .Vip = he.VipLevel,
                .Sport = std::uint32_t(he.LadderScore),
                .Text = ask.Text,
                .FeetName = he.FleetName,
                .FeetLevel = FleetLevelOf(room),
                .Country = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Country,
                .RoleTitleStdID = he.RoleTitleStdID,
                .FleetJob = std::uint32_t(he.FleetJob),
                .Ladder_type = 1});
}
// To friends on other servers. Whom nobody plays thanks for it.
static void WhisperElsewhere(Room& room, const PROTO_SOCIAL_CHAT::TCSM_CHAT_TEXT_PRIVATE& ask) {
  using namespace PROTO_SOCIAL_CHAT;
  constexpr float kMoment = 3;   // seconds
  for (const Text& friendly : ask.RecvRoleId) {
    // A copy of its own, since the timer below uses it after the message that is being answered
    // has gone.
    const std::string id = friendly;
    // He gets one echo for each friend he wrote to, before that friend's copy or answer.
    room.Send(SCM_CHAT_TEXT_PRIVATE, {EChatType_Private_echo, ask.TextContent, room.role, id});
    if (IsPlayed(room, id))
      room.To(id).Post(SCM_CHAT_TEXT_PRIVATE, {EChatType_Private, ask.TextContent, room.role, id});
    else
      room.after(kMoment, [room, id]() mutable {
        // In the answer the two roles change places: the friend is the sender and the captain the
        // receiver. With several unplayed friends, each of them answers after the same moment.
        room.Send(SCM_CHAT_TEXT_PRIVATE, {EChatType_Private, Spoken("收到！|Aye!"), id, room.role});
      });
  }
}
const Answers kServerChat{{CM_CHAT_PUBLIC, Public},
                          {CM_CHAT_PRIVATE_NAME, Whisper},
                          {CM_CHAT_LABA, Horn},
                          {PROTO_CLIENT_FLEET::CM_CHAT, Fleet},
                          {PROTO_CLIENT_FLEET::CM_VOICE, SpeakToFleet},
                          {CM_CHAT_COUNTRY, Region},
                          {PROTO_SOCIAL_CHAT::CSM_CHAT_TEXT_PRIVATE, WhisperElsewhere}};
}
