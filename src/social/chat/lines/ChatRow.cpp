// One function for each kind of line.
#include "social/chat/lines/ChatRow.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "core/text/dates.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/player/server_settings.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/localise.h"
#include "handlers/guild/guild.h"
#include "handlers/guild/guild_recruiting.h"
#include "handlers/ships/player_share.h"
#include "handlers/social/social_team.h"
#include "handlers/social/team.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_ROLE.h"
#include "social/chat/packets/packets.h"
#include "teams/clips.h"
#include "ui/chat/chat_cards.h"
#include "ui/chat/chat_texts.h"
using namespace CHAT_SERVICE;
using namespace NewChatHelpUtil;
using enum SocialChatType;

// Turns a chat message into the ChatRow that a bubble shows. RowOf fixes the look first, because
// the later steps depend on it, then fills in speaker and text, and lets cards and voice clips
// overwrite or add to them. Actions are stored as functions in the row and run only when the
// bubble or its button is touched, so they carry their own copies of what they need. A card whose
// record can't be read leaves the row with its plain text.
std::string HeadPathOf(std::uint32_t icon) {
  const std::string head = icon ? GameUtil::SmallHeadIcon(int(icon)) : "";
  return head.empty() ? PathManager::GetIconHeadPath("small_head_00002") : head;
}
static void LeaveChatOpen() { Datas<LobbyFlags>().MemberInfoDetialState = 1; }   // it comes back after the next screen

// Horns and red packets name their sender inside their own data, so ownership is decided by that
// role and not by IsOwn. If the data can't be read, the line counts as another's.
ChatRow::Look LookOf(const MessageAdapter& message) {
  switch (message.ChatType()) {
    case SYSTEAM:
    case NEW: return ChatRow::System;
    case REDPACKGET:
    case REDPACKASKRE:
    case TIP: return ChatRow::Tip;
    case LABA: {
      const auto horn = DeserializeProto<PROTO_CHAT::TSM_CHAT_LABA>(message);
      return horn && horn->RoleID == Datas<Player>().RoleId() ? ChatRow::OwnTalk : ChatRow::Talk;
    }
    case REDPACK: {
      const auto packet = PacketIn(message);
      return packet && packet->roleId == Datas<Player>().RoleId() ? ChatRow::OwnTalk : ChatRow::Talk;
    }
    default: return message.IsOwn() ? ChatRow::OwnTalk : ChatRow::Talk;
  }
}
std::string TimeBetween(const MessageAdapter* before, const MessageAdapter& message) {
  constexpr std::int64_t kPause = 600;
  // Only a pause of more than ten minutes gets a time: 600 seconds show none, 601 do. The first
  // line has nothing before it and shows none either.
  if (!before || message.Seconds() - before->Seconds() <= kPause) return "";
  return ToText(LocalTime(message.Seconds()), "MM-dd HH:mm");
}

// Who speaks

static void ShowSpeaker(ChatRow& row, const MessageAdapter& message) {
  const auto sender = message.Sender();
  // Without a sender, head, name and rank stay empty unless a later step sets them.
  if (!sender) return;
  const bool isOwn = row.look == ChatRow::OwnTalk;
  row.head = HeadPathOf(sender->RoleIcon);
  row.name = SetNameTitle(sender->RoleName, sender->VipLevel, isOwn);
  row.rank = GameUtil::GetMilitaryRankName(int(sender->Rank));
  // Only in the channel of all servers does the name need its server beside it.
  if (message.Channel() == SocialChatChannel_ALL) row.name += ServerMark(sender->ServerName);
  // An own line keeps no speaker, so touching one's own face opens nothing.
  if (isOwn) return;
  const auto& player = Datas<Player>().PlayerInfo;
  const bool isOfHere = message.Channel() == SocialChatChannel_SERVER || message.Channel() == SocialChatChannel_FLEET;
  // Server and guild channels count as local whatever the sender's server number says. Elsewhere,
  // with the player on server 12, a sender on 7 gets GroupID 7 and one on 12 gets 0.
  const bool isElsewhere = !isOfHere && player && sender->ServerId != player->SvrID;
  row.speaker = ChatClickItemData{.mRoleID = sender->RoleId,
                                  .mRoleName = sender->RoleName,
                                  .mFleetName = sender->FleetName,
                                  .mImId = message.SenderId(),
                                  .mContent = message.Text(),
                                  .mVip = sender->VipLevel,
                                  .mLevel = sender->Rank,
                                  .GroupID = isElsewhere ? sender->ServerId : 0,
                                  .mChannel = message.Channel()};
}
// Runs after ShowSpeaker and replaces head and name with those the horn itself carries.
static void ShowHorn(ChatRow& row, const PROTO_CHAT::TSM_CHAT_LABA& horn) {
  row.isHorn = true;
  row.head = HeadPathOf(horn.HeadIcon);
  row.name = SetNameTitle(NameOf(horn.RoleID, horn.RoleName), horn.Vip, row.look == ChatRow::OwnTalk) +
             ServerMark(horn.GroupName);
  const auto& player = Datas<Player>().PlayerInfo;
  // Needs a role to open the box for; the player's own horn is left out as in ShowSpeaker.
  if (row.look == ChatRow::Talk && !horn.RoleID.Get().empty())
    row.speaker = ChatClickItemData{.mRoleID = horn.RoleID,
                                    .mRoleName = horn.RoleName,
                                    .mFleetName = horn.FeetName,
                                    .mContent = horn.Text,
                                    .mVip = horn.Vip,
                                    .mLevel = horn.Lv,
                                    .GroupID = player && horn.GroupID != player->SvrID ? horn.GroupID : 0,
                                    .mChannel = SocialChatChannel_ALL};
}

// Cards

static bool MayJoinTeams() {
  // Asked when the button is touched, not when the row is built, so a feature unlocked meanwhile
  // works on old invitations too.
  if (FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::ZuiDui)) return true;
  ShowToast(Localise("ID_Tips_PrganizeTeamUnunlocked"));
  return false;
}
void ShowInvitation(ChatRow& row, const Invitation& invitation, const std::string& team, std::function<void()> join) {
  row.icon = "attack";
  // A team without a name gets the general invitation as its title.
  row.text = team.empty() ? Localise("ID_JoinTeam") : AsTyped(team);
  row.note = invitation.text;
  // A limit of 0 means no count is shown. With a limit of 5, 3 members give the text with the
  // number and 5 give the one for a full team.
  if (invitation.most)
    row.note += "  " + Localise(invitation.members < invitation.most ? "ID_Chat_TeamInvite_Number"
                                                                     : "ID_Chat_TeamInvite_UpperLimit",
                                invitation.members, invitation.most);
  row.button = Localise("ID_JoinTeam");
  row.act = [join = std::move(join)] {
    if (MayJoinTeams()) {
      join();
      LeaveChatOpen();
    }
  };
}
// Each case reads the record that belongs to its type. Types not listed here keep the text that
// RowOf has set.
static void ShowCard(ChatRow& row, const MessageAdapter& message) {
  switch (message.ChatType()) {
    case TEAMINVATE:
      // The inviter's role is copied into the function, which may run long after this message
      // reference has ended.
      if (const auto team = RecordOf<TeamInviate>(message))
        ShowInvitation(row, TeamInviteItemContent(*team), team->TeamName, [=, role = message.RoleId()] {
          SendToServerChatAccept({.TeamID = team->TeamID, .Inviter_RoleID = role});
        });
      return;
    case SOCIALTEAMINVATE:
      if (const auto team = RecordOf<SocialTeamInviate>(message))
        ShowInvitation(row, SocialTeamInviteItemContent(*team), team->TeamName, [=] {
          constexpr std::uint32_t kAgainstComputer = 2;
          // The PveID goes along only for the team type that uses it; for the others 0 is sent.
          SendToServerSocialTeamEnter(team->TeamID, team->TeamType == kAgainstComputer ? team->PveID : 0);
        });
      return;
    case FLEETINVATE:
      // Only picture, button and action are added; the text stays the one from TextOf.
      if (const auto guild = RecordOf<PROTO_CLIENT_FLEET::TSM_ASK_CHAT_INVITER>(message)) {
        row.icon = "guild";
        row.button = Localise("ID_JoinGuild");
        row.act = [=] {
          OnSendToServerGuildAcceptChatInvite(guild->FleetID);
          LeaveChatOpen();
        };
      }
      return;
    case GLOBALINVATE:
      if (const auto guild = RecordOf<GlobalInviate>(message)) {
        row.icon = "guild";
        row.button = Localise("ID_Guild_ApplyJoin");
        // The guild's manifesto was typed by a player, so it passes through AsTyped like team
        // names and spoken words.
        row.note = AsTyped(guild->FleetManifesto.Get());
        row.act = [=] { OnSendToServerApplyJoinGuild(guild->FleetId); };
      }
      return;
    case SHARE:
      // There is no button here: the whole bubble opens the share.
      if (const auto share = RecordOf<PROTO_PLAYERSHARE::TSM_PLAYERSHARE_CHATLINK>(message))
        row.act = [=] {
          SendToServerViewShare(share->shareid);
          LeaveChatOpen();
        };
      return;
    case REDPACK:
      if (const auto packet = PacketIn(message)) ShowPacket(row, *packet);
      return;
    case LABA:
      if (const auto horn = DeserializeProto<PROTO_CHAT::TSM_CHAT_LABA>(message)) ShowHorn(row, *horn);
      return;
    default: return;
  }
}

static void ShowClip(ChatRow& row, const MessageAdapter& message) {
  const auto clip = ClipOf(message);
  // Most messages are no clips, and their row stays as ShowCard left it.
  if (!clip) return;
  row.icon = "sound";
  // Length and mark take the place of the text; the spoken words, if known, go into the note
  // below.
  row.text = clip->length + clip->mark;
  row.note = AsTyped(clip->words);
  row.act = clip->play;
  // Touching the bubble plays the clip. While its words are unknown there is also a button, whose
  // own press asks for them, so the two touches do different things.
  if (!clip->words.empty()) return;
  row.button = Localise("ID_NewChat_VoiceToText");
  row.press = clip->putIntoWords;
}

// The mark stands in half-transparent white, before another's name and behind the player's own.
// For "Ann" and the mark "Guild" this gives "[ffffff80]Guild[-]Ann", or "Ann [ffffff80]Guild[-]"
// on her own screen.
void MarkChannel(ChatRow& row, const std::string& mark) {
  row.name =
      row.look == ChatRow::OwnTalk ? row.name + " [ffffff80]" + mark + "[-]" : "[ffffff80]" + mark + "[-]" + row.name;
}
ChatRow RowOf(const MessageAdapter& message, bool isAmongAll) {
  ChatRow row{.look = LookOf(message)};
  ShowSpeaker(row, message);
  // System lines lose whatever sender ShowSpeaker found, so their face opens no box.
  if (row.look == ChatRow::System) {
    row.name = Localise("ID_Email_System");
    row.speaker.reset();
  }
  // Set before ShowCard and ShowClip, which replace it where they have something better.
  row.text = TextOf(message);
  const int emoji = EmojiIn(message.Text());
  // One to five emoji make the text large; with none or with six it keeps its usual size.
  row.isLarge = emoji > 0 && emoji <= 5;
  ShowCard(row, message);
  ShowClip(row, message);
  // The channel is named only where lines of several channels stand together; otherwise the mark
  // is empty and nothing of it is seen.
  const std::string channel =
      isAmongAll && message.MessageExt ? GetChatChannelGroupName(message.Channel(), message.MessageExt->ChatTag) : "";
  // Comes last, because a horn replaces the whole name and would wipe out a mark set earlier.
  MarkChannel(row, channel);
  return row;
}
