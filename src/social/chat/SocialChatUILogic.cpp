// Shows each tab from what the service has said there, and lets only those speak who may.
#include "social/chat/SocialChatUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/player_names.h"
#include "core/sound/ui_sound_player.h"
#include "core/switches.h"
#include "core/text/dates.h"
#include "data/global/items/storage.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/red_packets.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/social/chat_rooms.h"
#include "social/chat/chat_service.h"
#include "social/chat/server/ChatMainUILogic.h"
#include "ui/chat/chat_cards.h"
#include "ui/chat/chat_texts.h"
#include "ui/gamepad/light.h"
using namespace SocialChatSubSystem;
using enum SocialChatTagType;

const TemplateOf<SocialChatUILogic> kTemplate{"SoicalChatFrame"};
constexpr std::size_t kMostShown = 200;   // lines of a room; older ones stay in the store

// Brings a window to the front with its parameter: one already visible is shown again in place,
// while a hidden one is pushed as a new UI, so the same window isn't pushed twice.
template <class Window>
static void Show(const Any& param) {
  auto& window = GetUI<Window>();
  window.IsVisible() ? window.ShowUI(param) : PushUI(window, param);
}
// With the old chat window the whole parameter is dropped, so the wanted tab, partner and prepared
// text count only when IsUseNewChat is on.
void OpenSocialChatUI(const SocialChatParam& param) {
  gSwitches.IsUseNewChat ? Show<SocialChatUILogic>(param) : Show<ChatMainUILogic>(Any());
}
void OpenWhisperPanel(const std::string& name, const std::string& role, int group) {
  if (!gSwitches.IsUseNewChat) return Show<ChatMainUILogic>(WhisperPartner{name, role});
  OpenSocialChatUI({.chatTagType = SocialChatTagTypeClass{PRIVATE}, .openRole = role, .groupId = group});
}

// Opening

void SocialChatUILogic::Take(const SocialChatParam& param) {
  // Must be worked out before mFunction and mTypes are overwritten below. With the same function
  // and no tab named, the current tab is kept; with another function, or on first use when there
  // is no current tab to ask for, the first tab is taken.
  const bool isOther = mTypes.empty() || param.function != mFunction;
  const auto wanted = param.chatTagType ? param.chatTagType : isOther ? std::nullopt : std::optional(Tab());
  mFunction = param.function;
  mTypes = GameUtil::GetSocialChatTypesFromFunction(mFunction);
  const auto found = wanted ? std::find(mTypes.begin(), mTypes.end(), *wanted) : mTypes.begin();
  mTagBtns.SetCurTagIndex(found == mTypes.end() ? 0 : int(found - mTypes.begin()));
  if (param.openRole.empty()) return;
  Datas<HistoryChatMembers>().AddHistory(param.openRole, param.groupId);
  mPrivate->Choose(param.openRole);
}
void SocialChatUILogic::OnOpen(const Any& param) {
  const auto* given = param.TryGet<SocialChatParam>();
  const auto& first = GameUtil::GetSocialChatTypesFromFunction(mFunction)[0];
  // Naming the first tab matters: without it Take would see the same function and stay on the tab
  // that was last open.
  Take(given ? *given : SocialChatParam{.function = mFunction, .chatTagType = first});
  ChatWindow::OnOpen(param);
  // Appended, so a draft already in the input survives.
  if (given && !given->content.empty()) mInput->SetValue(mInput->Value() + given->content);
}
void SocialChatUILogic::ShowUI(const Any& param) {
  CheckChatState();
  ChatWindow::ShowUI(param);
  if (gHand == Hand::Keys) mInput->Begin();   // else a phone's keyboard would come up
}
void SocialChatUILogic::TalkTo(const std::string& role) {
  Take({.function = mFunction, .chatTagType = SocialChatTagTypeClass{PRIVATE}, .openRole = role});
  ReloadDatas();
}

// Tabs

static const char* IconOf(SocialChatTagType tab) {
  switch (tab) {
    case ALLSERVER: return "notice";
    case SERVER: return "compass";
    case FLEET: return "guild";
    case PRIVATE: return "friends";
    case TEAM:
    case ROOMTEAM: return "attack";
    case ROOM:
    case ESPORT: return "rank";
    default: return "chat";
  }
}
// Filters a copy on each call and leaves the store alone, so silenced lines are only left out of
// view and come back at the next fill once IsSilenced stops holding for them.
static List<Ref<MessageAdapter>> LinesOf(const SocialChatTagTypeClass& tab) {
  return Where(Datas<MessageFeature>().GetMessageGroup(GameUtil::GetSocialChatMessageFeature(tab)).Messages,
               [](const auto& message) { return !IsSilenced(*message); });
}
void SocialChatUILogic::ShowTags() {
  mTagBtns.Fill(mTypes.size(), [&](ChatTab& tag, int i) {
    const std::uint32_t number = GameUtil::GetSocialChatMessageFeature(mTypes[i]);
    const auto& lines = Datas<MessageFeature>().GetMessageGroup(number).Messages;
    tag.mTagLabel->text = NewChatHelpUtil::GetChatChannelTagName(mTypes[i]);
    tag.mIcon->spriteName = IconOf(mTypes[i].Type);
    // Only the newest line is looked at: if it is silenced the preview stays blank rather than
    // reaching back to an older one.
    const bool hasLine = !lines.empty() && !IsSilenced(*lines.back());
    tag.ShowNews(hasLine ? NewChatHelpUtil::TextOf(*lines.back()) : "",
                 i == mTagBtns.CurTagIndex() ? 0 : UnreadIn(number));
  });
}
void SocialChatUILogic::OnTag(int) {
  ShowContent();
  ShowTags();
}

// Safe to call before Take has run: with no tabs there is no current one to draw.
void SocialChatUILogic::ReloadDatas() {
  if (mTypes.empty()) return;
  // Content goes first because it marks the tab as read, and the tags then take their unread
  // counts from that.
  ShowContent();
  ShowTags();
}
static void MarkRoomsRead(const SocialChatTagTypeClass& tab) {   // whispers wait until he turns to them
  MarkRead(GameUtil::GetSocialChatMessageFeature(tab));
  if (tab.Type != ALL) return;
  // The ALL tab clears these three rooms as well as its own number, so their tags don't go on
  // counting lines as unread.
  for (const auto room : {ALLSERVER, SERVER, FLEET}) MarkRead(std::uint32_t(room));
}
void SocialChatUILogic::ShowContent() {
  MarkRoomsRead(Tab());
  ShowState();
  mInput->SetRootActive(Tab().Type != TEAM);   // nothing is said there: it lists invitations
  // Both comparisons lean on the order of the enum's values, so moving or inserting a tab type
  // changes which tabs get these parts.
  mInput->ShowFor(Tab().Type <= FLEET && Datas<RedPackets>().RedPacketStatus, Tab().Type <= ALLSERVER, true);
  mRoom->SetRootActive(!IsPrivate());
  if (IsPrivate()) {
    mRoom->Leave();
    mNothing.SetActive(false);
    return mPrivate->ShowUI(Any());
  }
  mPrivate->HideUI();
  // Asked for before drawing, since ShowRoom checks IsHistoryAwaited to decide whether an empty
  // room may be called empty.
  FetchHistory(Tab());
  ShowRoom();
}

// Why nothing can be said here, if so
static std::string FaultOf(const std::string& room, int state) {
  if (!gSwitches.NewChatServer) return Localise("ID_NewChat_NoRoom");
  if (!IsLogined()) return Localise("登录聊天服务器失败 错误:{0}", ToText(LoginErrorCode()));
  return state == -1 || state == 200 ? "" : Localise("登录{0}聊天室失败 错误:{1}", room, state);
}
// Where everybody reads, newcomers only listen.
static std::string WhatHeLacks(const SocialChatTagTypeClass& tab) {
  constexpr int kAll = 0;
  const int channel = GameUtil::SocialChatTagTypeToChannel(tab.Type);
  if (channel != SocialChatChannel_ALL && channel != SocialChatChannel_SERVER) return "";
  const int rank = GameUtil::GetStdGlobalVariablesInt(Variable::GlobalChatRank),
            battles = GameUtil::GetStdGlobalVariablesInt(Variable::GlobalChatBattles);
  if (Datas<Player>().MilitaryRank() < rank)
    return Localise("ID_NewChatTips01_GlobalLimit_Level", GameUtil::GetMilitaryRankName(rank));
  return Datas<BattleTotals>().GetTotal(kAll, 0) < battles ? Localise("ID_NewChatTips02_GlobalLimit_Session", battles)
                                                           : "";
}
void SocialChatUILogic::ShowState() {
  const std::string name = NewChatHelpUtil::GetChatChannelTagName(Tab());
  mTitle->text = name;
  const int state = GetSocialRoomStateError(GameUtil::SocialChatTagTypeToChannel(Tab().Type));
  const std::string fault = FaultOf(name, state);
  // A fault of the service hides what the player lacks, as meeting the conditions wouldn't let him
  // speak anyway.
  mError->text = fault.empty() ? WhatHeLacks(Tab()) : fault;
  mErrorLine.SetActive(!mError->text.empty());
}

// Lines

void SocialChatUILogic::ShowRoom() {
  mShown = LinesOf(Tab());
  // Drops from the front, so the newest stay: of 250 lines the first 50 go. The cap is applied
  // only here; lines added by OnMessageRecive may pass it until the next fill.
  if (mShown.size() > kMostShown) mShown.erase(mShown.begin(), mShown.end() - kMostShown);
  mNothing.SetActive(mShown.empty() && !IsHistoryAwaited(Tab()));
  mNothingWords->text = Localise(Tab().Type == TEAM ? "ID_NewChat_NobodyCalls" : "ID_NewChat_NothingSaid");
  const std::string talk = ToText(GameUtil::GetSocialChatMessageFeature(Tab()));
  // The callback reads mShown through this whenever it is called, so mShown must stay in step with
  // the rows of the list.
  mRoom->Fill(talk, int(mShown.size()), [this](int i) {
    ChatRow row = RowOf(*mShown[i], Tab().Type == ALL);
    // The first row has no line before it and passes null.
    row.time = TimeBetween(i ? &*mShown[i - 1] : nullptr, *mShown[i]);
    return row;
  });
}
// Lines are kept as they come, but told one a frame: those of a burst may stand already when the window opens.
bool SocialChatUILogic::IsNew(const Ref<MessageAdapter>& message) const {
  const auto& lines = Datas<MessageFeature>().GetMessageGroup(GameUtil::GetSocialChatMessageFeature(Tab())).Messages;
  for (std::size_t i = lines.size(); i-- > 0;) {
    if (!mShown.empty() && lines[i] == mShown.back()) return false;
    if (lines[i] == message) return true;
  }
  return false;
}
void SocialChatUILogic::OnMessageRecive(const Any& body) {
  const auto message = body.Get<Ref<MessageAdapter>>();
  mInput->UpdateLabaNum();
  const bool isForHim =
      message->Channel() == SocialChatChannel_PRIVATE || message->ChatType() == SocialChatType::REDPACK;
  if (isForHim || message->SenderId() == CurUser()) UISoundPlayer::PlayUISound("ui_chat");   // busy rooms are silent
  if (IsPrivate())
    mPrivate->OnMessageRecive(message);
  else if (IsNew(message) && !IsSilenced(*message)) {
    // Goes in before Add, so that the row callback finds the line at its index.
    mShown.push_back(message);
    mNothing.SetActive(false);
    mRoom->Add(message->SenderId() == CurUser());
  }
  // The reader has the tab open, so its count is cleared before the tags are redrawn.
  MarkRoomsRead(Tab());
  ShowTags();
}
void SocialChatUILogic::OnMsgHistory() {
  ShowTags();
  // Filled anew rather than added to, since history brings older lines; this also settles whether
  // the empty notice is due.
  if (!IsPrivate()) ShowRoom();
}
void SocialChatUILogic::OnMessageTranslate(const Any& body) {   // spoken words, or a text that wasn't taken
  if (const auto text = body.TryGet<std::string>()) mInput->SetValue(mInput->Value() + *text);
}

// Saying something

bool SocialChatSubSystem::IsRefusedMuted() {
  if (!IsMute()) return false;
  const std::string until = MuteTime() ? ToText(LocalTime(std::int64_t(MuteTime())), "yyyy/MM/dd HH:mm") : "—";
  ShowDialog(DialogData(Localise("ID_SocialChat_Mute") + until, Localise("ID_OK")));
  return true;
}
// Gives false in every case, so a caller can show the reason and refuse in one expression.
static bool Refuse(const char* key) {
  ShowMessageError(key);
  return false;
}

// Changes state: a call that passes the first two checks is counted as a send, so ask once per
// attempt. Refusals for mute or for a lack use up nothing.
bool SocialChatUILogic::MaySend() {
  if (IsRefusedMuted()) return false;
  if (const std::string lack = WhatHeLacks(Tab()); !lack.empty()) {
    ShowToast({.mDesc = lack, .mTime = kToastToRead});
    return false;
  }
  constexpr double kWindow = 10;   // seconds
  constexpr int kMost = 3;
  // The window is fixed from its first send, not sliding. Sends at 100, 103 and 105 seconds pass,
  // a fourth at 107 is refused, and at 110 a new window opens with a count of 1. Refused tries
  // don't prolong it.
  if (gClock.seconds - mSendTime >= kWindow) {
    mSendCount = 1;
    mSendTime = gClock.seconds;
    return true;
  }
  return ++mSendCount <= kMost || Refuse("ID_NewChat_SendTooMany");
}

// Rooms and matches have a tab for everybody, "0", and one for the player's own side.
static std::string SideOf(const SocialChatTagTypeClass& tab, int channel) {
  if (tab.Type != ROOM && tab.Type != ESPORT) return "";
  const auto tags = GetSocialChannelTags(channel);
  if (tags.empty() || tab.Tag == "0") return tags.empty() ? "" : "0";
  for (const std::string& tag : tags)
    if (tag != "0") return tag;
  return "";
}
static bool BlowHorn(const std::string& text) {
  // Checked before sending, so without a horn the text stays in the input.
  if (!Datas<Storage>().GetStuffCountByStdID(kHorn)) return Refuse("ID_Chat_BroadcastInsufficientNumber");
  SendIMLaBa(text);
  return true;
}
std::function<bool(const std::string&)> SocialChatUILogic::Addressee() const {
  if (Tab().Type == ALLSERVER) return BlowHorn;
  const int channel = GameUtil::SocialChatTagTypeToChannel(Tab().Type);
  const ToWhom to = IsPrivate() ? ToWhom{.receiver = mPrivate->ReceiverId()}
                                : ToWhom{.tag = SideOf(Tab(), channel), .typeTag = Tab().Tag.value_or("")};
  // Channel and receiver are captured by value, so the function keeps to the tab and partner of
  // this moment even if the player switches before it is called.
  return [=](const std::string& text) { return SendTextMessage(channel, text, to); };
}
void SocialChatUILogic::OnClickSend() {
  mInput->ClosePhiz();
  const std::string text = mInput->Value();
  // The order counts: permission, then a text to send, then the sending itself. The input is
  // emptied only when the sender returns true, so a refused or failed text can be tried again.
  if (MaySend() && !text.empty() && Addressee()(text)) mInput->SetValue("");
}

// Speaking: a touch opens the panel, and who holds on speaks at once.
void SocialChatUILogic::OnSpeak() {
  if (IsSpeakHeld()) return mVoice->StartRecord();
  mVoice->IsVisible() ? mVoice->HideUI() : mVoice->ShowUI(Any());
}
void SocialChatUILogic::HideUI() {
  mVoice->HideUI();
  mPrivate->HideUI();
  ChatWindow::HideUI();
}
// While the voice panel is up, closing takes away only the panel; a second close reaches the
// window.
void SocialChatUILogic::OnClose() { mVoice->IsVisible() ? mVoice->HideUI() : ChatWindow::OnClose(); }
