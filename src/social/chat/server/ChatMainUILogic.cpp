// A table of channels: what each shows, and where the player then writes.
#include "social/chat/server/ChatMainUILogic.h"

#include <ranges>

#include "core/doors/gaming_phone.h"
#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/nations.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/guild/guild.h"
#include "data/global/items/storage.h"
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/friends.h"
#include "data/global/social/red_packets.h"
#include "data/global/social/social_team.h"
#include "data/global/worldmap/countries.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/lang/written.h"
#include "engine/scene/clock.h"
#include "handlers/guild/guild.h"
#include "handlers/social/chat.h"
#include "handlers/social/social_team.h"
#include "handlers/worldmap/countries.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "ui/chat/chat_texts.h"

// Runs the chat window over one table of channels. A tab decides what is read, mEChatType decides
// where the player writes, and choosing a tab sets both, though the list beside the input can
// change the second alone. Lines are taken from LobbyChat, filtered by Channel::Shows into mShown
// and drawn row by row through RowOf; a line that arrives while its channel is open is appended
// without filling the room again. Sending goes from OnClickSend to Send, which hands the text to
// the helper or request for its channel.
const TemplateOf<ChatMainUILogic> kTemplate{"ChatFrame"};

// Channels

static List<Any> Whispers(const LobbyChat& chat) {
  List<Any> lines;
  for (const auto& whisper : chat.WhisperDataList)
    lines.push_back(whisper->IsLiveServerWhisper ? Any(whisper->ServerWhisperData)
                                                 : Any(whisper->OtherServerWhisperData));
  return lines;
}
static List<Any> TalkOfNation(const LobbyChat& chat) {   // that the player reads
  List<Any> lines;
  for (const auto& line : chat.NationDatList)
    if (line->Country == chat.NationRead()) lines.push_back(line);
  return lines;
}
// type is what the tab reads, sendsTo where the player writes after choosing it. lines fetches the
// stored messages, which still have to pass Shows.
struct ChatMainUILogic::Channel {
  EChatType type, sendsTo;
  const char *caption, *icon;
  List<Any> (*lines)(const LobbyChat& chat);

  bool IsOpen() const;
  bool Shows(const Any& message) const;
  std::optional<ServerLine> Last(const LobbyChat& chat) const;
};
// The order is that of the tabs. The first channel gathers the others and can't be written to, so
// it sends to the world.
constexpr ChatMainUILogic::Channel ChatMainUILogic::kChannels[] = {
    {EChatType_Default, EChatType_Public, "ID_ChatType_Complex", "chat",
     [](auto& chat) { return chat.ComplexDataList; }},
    {EChatType_Public, EChatType_Public, "ID_ChatType_World", "compass", [](auto& chat) { return chat.WorldDataList; }},
    {EChatType_Private, EChatType_Private, "ID_ChatType_Whisper", "friends", Whispers},
    {EChatType_Fleet, EChatType_Fleet, "ID_ChatType_Guild", "guild", [](auto& chat) { return chat.GuildDataList; }},
    {EChatType_Team, EChatType_Team, "ID_ChatType_Team", "attack", [](auto& chat) { return chat.TeamDataList; }},
    {EChatType_Broadcast, EChatType_Broadcast, "ID_ChatType_LaBa", "notice",
     [](auto& chat) { return chat.BroadcastDatList; }},
    {EChatType_Nation, EChatType_Nation, "ID_ChatType_Nation", "map", TalkOfNation},
    {EChatType_SLGCountry, EChatType_SLGCountry, "ID_SLG_liaotian002", "crown",
     [](auto& chat) { return List<Any>(chat.SLGMessageList.begin(), chat.SLGMessageList.end()); }},
};
// Positions in mChannels, not in kChannels. They agree because only the last two channels can be
// closed; one placed before these that may be closed would shift them.
constexpr int kWhispers = 2, kGuild = 3;   // their tabs

bool ChatMainUILogic::Channel::IsOpen() const {
  const auto onWorldMap = Datas<Countries>().CountryRoleInfo();
  switch (type) {
    case EChatType_Nation: return !GameUtil::IsDomesticArea() && GameUtil::IsFunctionActive(FunctionSwitch::NationChat);
    // Needs a role on the world map that belongs to a country; country 0 is none.
    case EChatType_SLGCountry: return onWorldMap && onWorldMap->CountryID;
    default: return true;
  }
}

// Opening

static bool WritesInWideLetters() {
  switch (StringMessageLoc::LangType) {
    case Language_SimpleChinese:
    case Language_OldChinese:
    case Language_Japanese:
    case Language_Keroa: return true;
    default: return false;
  }
}
void ChatMainUILogic::OnOpen(const Any& param) {
  const auto* partner = param.TryGet<WhisperPartner>();
  ChatWindow::OnOpen(param);
  mServer->text.clear();   // the way to another channel stands there
  mSendTo.SetActive(true);
  mNames.SetActive(false);
  mSendTo->items.clear();
  mChannels.clear();
  for (const Channel& channel : kChannels)
    if (channel.IsOpen()) mChannels.push_back(&channel);
  for (const Channel* channel : mChannels)
    if (channel->type != EChatType_Default) mSendTo->items.push_back(Localise(channel->caption));
  mSendTo->onChange = {this, &ChatMainUILogic::OnSendTo};
  // Wide letters take about twice the room, so half as many are allowed.
  mInput->LimitTo(WritesInWideLetters() ? 35 : 70);
  mTagBtns.SetCurTagIndex(partner ? kWhispers : 0);
  OnTag(mTagBtns.CurTagIndex());
  // Comes after OnTag, which has already switched to whispers; only then does the partner's button
  // appear with his name.
  if (partner) SetChatPartner(*partner);
}
void ChatMainUILogic::OnClose() {
  // While the names are up, closing goes to OnTypedName instead of the window's own close.
  if (mNames.IsActive()) return OnTypedName();
  ChatWindow::OnClose();
}
void ChatMainUILogic::ReloadDatas() {
  const int index = mTagBtns.CurTagIndex();
  // An open tab counts as read. This has to precede ShowTags, which draws the red points from
  // these flags.
  if (index == kWhispers) Datas<LobbyChat>().ChatRedPointSstatus = false;
  if (index == kGuild) Datas<LobbyChat>().ChatInviteRedPoint = false;
  ShowNation();
  ShowInput();
  ShowLines();
  ShowTags();
}

void ChatMainUILogic::OnTag(int) {
  mTitle->text = Localise(Reading().caption);
  // The writing channel is set before ReloadDatas, whose ShowInput draws the input for it.
  SetSendChatType(Reading().sendsTo);
  ReloadDatas();
}
static bool IsPacketOfGame(const Any& message) {
  using namespace PROTO_RED_PACKET;
  const auto* packet = message.TryGet<Ref<TREDPACKAGE_INFO>>();
  return packet && (*packet)->Rtype != ERedPacketType_non;
}
bool ChatMainUILogic::Channel::Shows(const Any& message) const {
  if (type == EChatType_Broadcast && IsPacketOfGame(message)) return false;   // horns are players' own
  const auto line = LineOf(message);
  // Unwanted lines and those of the world map's country stay out of the gathering tab, but still
  // show on the tab of their own channel.
  const bool isForAll = line && !line->isUnwanted && line->channel != EChatType_SLGCountry;
  return type == EChatType_Default ? isForAll : line && type == line->channel;
}
// Searches from the newest end and stops at the first line that the tab would show, so a hidden
// line never becomes its preview.
std::optional<ServerLine> ChatMainUILogic::Channel::Last(const LobbyChat& chat) const {
  for (const Any& message : std::views::reverse(lines(chat)))
    if (Shows(message)) return LineOf(message);
  return {};
}
void ChatMainUILogic::ShowTags() {
  const LobbyChat& chat = Datas<LobbyChat>();
  mTagBtns.Fill(mChannels.size(), [&](ChatTab& tag, int i) {
    const auto last = mChannels[i]->Last(chat);
    tag.mTagLabel->text = Localise(mChannels[i]->caption);
    tag.mIcon->spriteName = mChannels[i]->icon;
    tag.ShowNews(last ? last->row.text : "",
                 (i == kWhispers && chat.ChatRedPointSstatus) || (i == kGuild && chat.ChatInviteRedPoint));
  });
}

// Lines

static void AddMark(ServerLine& line) {   // among all channels, each line tells its own
  static const Dict<int, const char*> kMarks{
      {EChatType_Public, "ID_ChatGroup_World"},   {EChatType_Private, "ID_ChatGroup_Whisper"},
      {EChatType_Fleet, "ID_ChatGroup_Fleet"},    {EChatType_Team, "ID_ChatGroup_Team"},
      {EChatType_Broadcast, "ID_ChatGroup_LaBa"}, {EChatType_Nation, "ID_ChatGroup_Nation"}};
  // A mark that the line brings along goes before that of its channel. Tips get none.
  const char* mark = line.mark ? line.mark : ValueAt(kMarks, int(line.channel));
  if (mark && line.row.look != ChatRow::Tip) MarkChannel(line.row, Localise(mark));
}
ChatRow ChatMainUILogic::RowOf(const Any& message) const {
  // Needs no check: mShown holds only messages that passed Shows, and Shows refuses those without
  // a line.
  ServerLine line = *LineOf(message);
  if (Reading().type == EChatType_Default) AddMark(line);
  return line.row;
}
void ChatMainUILogic::ReadAgain() { mRoom->Renew(); }
void ChatMainUILogic::ShowLines() {
  // The nation is part of the key, so that changing it counts as another talk even on the same
  // tab.
  const std::string talk = Format("{0} {1}", Reading().caption, Datas<LobbyChat>().NationRead());
  // While he reads older lines of the same talk, mShown stays as it is, because the room's rows
  // are numbers into it.
  if (mRoom->IsReadFurtherUp(talk)) return ReadAgain();   // the store may have dropped those lines
  mShown = Where(Reading().lines(Datas<LobbyChat>()), [this](const Any& message) { return Reading().Shows(message); });
  mNothing.SetActive(mShown.empty());
  mRoom->Fill(talk, int(mShown.size()), [this](int i) { return RowOf(mShown[i]); });
}
void ChatMainUILogic::OnReceiveChatContent(const Any& message) {
  if (const auto* packets = message.TryGet<Ref<PROTO_RED_PACKET::TSM_SEND_RED_PACKAGE>>()) {
    // A bundle is taken apart, and each packet goes through this method again as a message of its
    // own.
    for (const auto& packet : (*packets)->lstPackageInfo) OnReceiveChatContent(packet);
    return;
  }
  if (Reading().Shows(message)) {
    // It was read as it came, so it leaves no red point.
    if (Reading().type == EChatType_Private) Datas<LobbyChat>().ChatRedPointSstatus = false;
    if (Reading().type == EChatType_Fleet) Datas<LobbyChat>().ChatInviteRedPoint = false;
    // Stored before the room hears of it, since the room draws the new row from mShown by its
    // number.
    mShown.push_back(message);
    mNothing.SetActive(false);
    mRoom->Add(LineOf(message)->row.look == ChatRow::OwnTalk);
  }
  mInput->UpdateLabaNum();
  // Also for lines of other channels: their tabs show the latest text and red point.
  ShowTags();
}

// Whose talk he reads, abroad

void ChatMainUILogic::ShowNation() {
  mFlagPanel.SetActive(false);
  // Only the nation's tab offers other flags, and only if there are some to choose from.
  mSelectFlagButton.SetActive(Reading().type == EChatType_Nation && !GameUtil::PlayersFlags().empty());
  mNation->spriteName = GameUtil::GetFlagName(int(Datas<LobbyChat>().NationRead()), CountryType_Small);
}
void ChatMainUILogic::OnClickSelectFlag() {
  mFlagPanel.SetActive(!mFlagPanel.IsActive());
  const List<int> nations = GameUtil::PlayersFlags();
  mFlags.Fill(nations.size(), [&](FlagItem& cell, int i) {
    cell.mNation = nations[i];
    cell.mFlag->spriteName = GameUtil::GetFlagName(nations[i], CountryType_Small);
    cell.mChosen.SetActive(std::uint32_t(nations[i]) == Datas<LobbyChat>().NationRead());
  });
}
void ChatMainUILogic::FlagItem::OnClickItem() {
  Datas<LobbyChat>().ChatNationID = std::uint32_t(mNation);
  // Reloading fetches the lines of the new nation, and ShowNation closes the flags on the way.
  Owner<ChatMainUILogic>().ReloadDatas();
}

// Where the player writes

void ChatMainUILogic::ShowInput() {
  mInput->ShowFor(Datas<RedPackets>().RedPacketStatus, mEChatType == EChatType_Broadcast, false);
}
// A player without a guild can't switch to it: he is told so, and mEChatType keeps its old value.
// The rest runs all the same, which puts the list back to the channel that still holds.
void ChatMainUILogic::SetSendChatType(EChatType type) {
  if (type == EChatType_Fleet && !Datas<Guild>().GuildInfo)
    ShowToast(Localise("ID_Chat_NoFleet"));
  else
    mEChatType = type;
  const auto writing = std::ranges::find(kChannels, mEChatType, &Channel::type);
  mSendTo->SetQuietly(Localise(writing->caption));
  mPartnerButton.SetActive(mEChatType == EChatType_Private);
  mPartnerButton.SetText(mPartner.name.empty() ? Localise("ID_Chat_WhisperSelectButton") : AsTyped(mPartner.name));
  ShowInput();
  mInput->WriteWhisper(mEChatType == EChatType_Private);
}
void ChatMainUILogic::OnSendTo() {
  // The list hands back only its text, so the channel is found by its translated caption. Two
  // channels with the same caption in one language would both lead to the first.
  for (const Channel& channel : kChannels)
    if (channel.type != EChatType_Default && Localise(channel.caption) == mSendTo->Value())
      return SetSendChatType(channel.type);
}

// A friend may have a new name, and somebody else the old one.
static std::string NameNow(const std::string& role, const std::string& name) {
  const auto known = Datas<Friends>().GetIsPlayerFriend(role);
  return known && known->Data ? ToText(known->Data->name) : name;
}
// Offers up to five recent partners, newest first and each name once: whispers with A, B and again
// A give A, B. Names are brought up to date before they are compared, so a renamed friend doesn't
// appear twice. Temporary whispers, and those without a message of this server, are passed over.
void ChatMainUILogic::OpenWhisperNamePanel() {
  constexpr std::size_t kMost = 5;
  List<WhisperPartner> partners;   // those who whispered last
  const auto& whispers = Datas<LobbyChat>().WhisperDataList;
  for (auto one = whispers.rbegin(); one != whispers.rend() && partners.size() < kMost; ++one)
    if (const auto& chat = (*one)->ServerWhisperData; chat && chat->Type != PROTO_CHAT::emChatType_Private_Temp)
      if (const std::string name = NameNow(chat->RoleId, chat->RoleName);
          !AnyOf(partners, [&](const WhisperPartner& partner) { return partner.name == name; }))
        partners.push_back({name, chat->RoleId});
  mNameInput->defaultText = Localise("ID_Chat_WhisperInput");
  mNameInput->Set("");
  mNames.SetActive(true);
  mNameGrid.Fill(partners.size(), [&](PartnerName& cell, int i) {
    cell.mPartner = partners[i];
    cell.mName->text = partners[i].name;
  });
}
void ChatMainUILogic::SetChatPartner(const WhisperPartner& partner) {
  const auto& player = Datas<Player>().PlayerInfo;
  const std::string name(Trim(partner.name));
  // Nobody whispers to himself; the earlier partner stays.
  if (player && name == WithoutNoMarks(player->Name.Get())) return ShowToast(Localise("ID_Chat_WhisperNameError"));
  // A blank name leaves the earlier partner too, while the button is drawn again either way.
  if (!name.empty()) mPartner = {name, partner.roleId};
  SetSendChatType(mEChatType);
}

// Sending

static std::string FriendElsewhere(const WhisperPartner& partner) {   // captains of two servers may have one name
  const Friends& friends = Datas<Friends>();
  // A partner without a role id can only be looked up by name. An empty result means that he is no
  // friend on another server.
  if (partner.roleId.empty()) return friends.IsHasSocialFriendByName(partner.name);
  return friends.IsHasSocialFriend(partner.roleId) ? partner.roleId : "";
}
// The order matters: the name is renewed first, because the last step sends by name. Friends on
// other servers are reached by id and only while online; all others pass the black list before the
// server gets the text.
void ChatMainUILogic::Whisper(const std::string& text) {
  const Friends& friends = Datas<Friends>();
  mPartner.name = NameNow(mPartner.roleId, mPartner.name);
  if (mPartner.name.empty()) return ShowToast(Localise("ID_Error_Chat_Whisper"), Refusal);
  if (const std::string elsewhere = FriendElsewhere(mPartner); !elsewhere.empty())
    return friends.SocialFriendIsOnline(elsewhere) ? SendToOtherServerChatPrivateID(elsewhere, text)
                                                   : ShowToast(Localise("ID_eError_PlayerOffline"));
  if (friends.IsHasFriendBlackList(mPartner.roleId)) return ShowToast(Localise("ID_eError_Friend_BlackList_exist"));
  SendToServerChatPrivateName(mPartner.name, text);
}
static void BlowHorn(const std::string& text) {
  if (!Datas<Storage>().GetStuffCountByStdID(kHorn)) return ShowToast(Localise("ID_Chat_BroadcastInsufficientNumber"));
  SendToServerChatLaBa(text);
}
static void TellTeam(const std::string& text) {
  const Team& team = Datas<Team>();
  // A social team goes before the ordinary one when the player has both.
  if (Datas<SocialTeam>().GetSocialETeamType()) return SendToServerSocialTeamChat(text);
  if (team.METeamStatus == ETeamStatus_Create) return ShowToast(Localise("ID_Chat_NoTeamSendMessage"));
  if (team.TeamInfo && !team.TeamInfo->MemberInfo.empty()) SendToServerTeamChatContent(text);
}
static void TellNation(const std::string& text) {   // he may read others', and writes to his own
  const std::uint32_t own = Datas<Player>().PlayerInfo->Country;
  // Without a nation of his own, or while reading another's talk, he can't write here.
  if (!own || own != Datas<LobbyChat>().NationRead()) return ShowToast(Localise("ID_Language_Country"));
  SendToServerChatNation(text);
}
// False keeps the typed text in the input, and only the level check for horns returns it.
bool ChatMainUILogic::Send(const std::string& text) {
  constexpr std::uint32_t kTooLowForHorns = 2;
  switch (mEChatType) {
    case EChatType_Private: Whisper(text); break;
    case EChatType_Broadcast:
      // Level 3 is the first that may blow a horn.
      if (Datas<Player>().PlayerInfo->Level <= kTooLowForHorns) {
        ShowToast(Localise("ID_Chat_LevelIsNotEnough"));
        return false;
      }
      BlowHorn(text);
      break;
    case EChatType_Fleet: OnSendToServerGuildChat(text); break;
    case EChatType_Team: TellTeam(text); break;
    case EChatType_Nation: TellNation(text); break;
    case EChatType_SLGCountry: SendToServerSLGCountryChat(text); break;
    default: SendToServerChatContent(text);
  }
  return true;
}
void ChatMainUILogic::OnClickSend() {
  constexpr double kPause = 0.1;   // seconds
  // After a press at 10.00 seconds, one at 10.05 is refused and one at 10.12 goes through. A
  // refused press doesn't prolong the wait, but one with an empty input starts it.
  if (gClock.seconds - mSentAt < kPause) return ShowToast(Localise("ID_Chat_SendTime"));
  mSentAt = gClock.seconds;
  mInput->ClosePhiz();
  std::string text = mInput->Value();
  if (text.empty()) return;
  // Gets the text before its brackets are replaced.
  GamingPhone::Obey(text);
  // "[b]hi" becomes "*b*hi", so a player can't colour or format his line.
  std::ranges::replace_if(
      text, [](char letter) { return letter == '[' || letter == ']'; }, '*');   // markup for old clients
  if (Send(text)) mInput->SetValue("");
}
