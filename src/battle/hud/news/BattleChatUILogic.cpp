// What is said goes to the battle's room of the chat service, where it has one, else to the battle's server. Either
// passes it on to a side or to everybody.
#include "battle/hud/news/BattleChatUILogic.h"

#include <nlohmann/json.hpp>

#include "battle/handlers/voices.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "core/doors/battle.h"
#include "core/doors/chat.h"
#include "core/doors/toasts.h"
#include "core/switches.h"
#include "core/text/text_filter.h"
#include "core/text/typed_text.h"
#include "data/global/battle/battle_chat.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/chat_messages.h"
#include "engine/lang/json.h"
#include "engine/scene/clock.h"
#include "handlers/player/role_queries.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_ARENA_CHAT.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_SETTING.h"
#include "ui/gamepad/menu_keys.h"
using namespace PROTO_ARENA_CHAT;
using PROTO_ARENA_LOADING::ArenaPlayer;
using Json = nlohmann::ordered_json;

// Takes in lines from the battle's server and from the chat service, shows them, and sends the
// player's own. OnServiceMessage turns a service message into the battle's chat record and puts it
// into BattleChats, the shared list that ShowLine reads by row. OnReciveBattleChatAdd answers the
// event of a new line with a row, plus the bar while the panel is closed. Typed text and phrases
// both pass IsTooSoon and end in Say, which filters them and picks the route. A second instance,
// marked by KeepOpen, shares list and channel but neither stores service messages nor clears
// anything.
constexpr float kBarStays = 5.3f, kSlides = 0.25f, kAway = 300, kRest = 5;   // seconds, units, seconds
constexpr const char* kAllSides = "0";   // a tag of the chat service; others are camps
constexpr Colour4 kOwn{0.43f, 1, 0.86f, 1}, kTeam{0.58f, 0.82f, 1, 1}, kEnemy{1, 0.42f, 0.3f, 1};

// Lines

static std::string TextOf(const TSM_CHAT& chat) {
  // Say wraps what goes to the battle's server as {"Msg": "hello"}, which reads "hello" here. Text
  // that isn't an object with a string under Msg is shown whole, so a player's plain "123" stays
  // "123".
  const std::string text = ToText(chat.Text);
  const Json json = ParseOrderedJson(text);
  const bool isWrapped = json.is_object() && json.contains("Msg") && json["Msg"].is_string();
  return OnOneLine(isWrapped ? json["Msg"].get<std::string>() : text);
}
static bool IsOwn(const TSM_CHAT& chat) { return ToText(chat.RoleId) == Datas<Player>().RoleId(); }
static Colour4 ColourOf(const TSM_CHAT& chat) {
  return IsOwn(chat) ? kOwn : IsTeammateInBattle(ToText(chat.RoleId)) ? kTeam : kEnemy;
}

void BattleChatUILogic::BattleChatSmallItem::Init() {   // players write what they like: none of it is markup
  mText->supportEncoding = false;
  mText->overflow = Label::Overflow::ResizeHeight;
}
void BattleChatUILogic::ShowLine(BattleChatSmallItem& cell, int line) {
  const TSM_CHAT& chat = *Datas<BattleChats>().BattleChat[line];
  const Colour4 colour = ColourOf(chat);
  // The colour doubles as the test for an enemy, so kEnemy has to stay different from kOwn and
  // kTeam.
  cell.mName->text = ToText(chat.RoleName) + (colour == kEnemy ? Localise("ID_BattleChat_Enemy") : "");
  cell.mName->color = colour;
  cell.mText->text = TextOf(chat);
  // The height is read on the next line, so the label has to be fitted to its new text first. A
  // text 40 high then has its centre at -20.
  cell.mText->Fit();
  cell.mText.Object().position.y = -cell.mText->height / 2;   // below the name, however long it is
}

void BattleChatUILogic::OnReciveBattleChatAdd(const Any& body) {
  if (!IsVisible()) return;
  const auto& chat = *body.Get<Ref<TSM_CHAT>>();
  // Asked before the row is added, because afterwards the old last line is no longer the bottom.
  const bool reads = mLines.IsOnBottom();
  mLines.AddRows();
  if (IsOwn(chat) || reads) mLines.MoveToLast();   // a reader further up isn't disturbed
  if (!IsShow()) {
    mRedPoint.SetActive(true);
    ShowBarItem(chat);
  }
}
static bool IsForAll(const CHAT_SERVICE::ChatMessage& line) {
  // The quotes belong to the search: a tag list with "10" in it contains a 0 but not "0", and so
  // stays a camp's. A line without tags counts as said to all.
  const std::string readers = line.NotifyTag;
  return readers.empty() || readers.find(Format("\"{0}\"", kAllSides)) != readers.npos;
}
static List<Ref<ArenaPlayer>> PlayersHere() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  return battle ? battle->players : List<Ref<ArenaPlayer>>();
}
// In another's name, or in none, an enemy would pass for a mate, and who is silenced would be read all the same.
static bool IsReallyHe(const MessageAdapter& line) {
  // IsRoleOf can be without an answer, and then the line passes. An empty role id is refused
  // unless the line is the player's own.
  return line.IsOwn() || (!line.RoleId().empty() && IsRoleOf(line.RoleId(), line.SenderId()).value_or(true));
}
void BattleChatUILogic::OnServiceMessage(const Any& body) {
  // Both instances hear the service while shown; if the second stored the line too, it would be in
  // the shared list twice.
  if (mIsSecond) return;
  const auto& message = **body.TryGet<Ref<MessageAdapter>>();
  const auto sender = message.Sender();
  if (message.Channel() != SocialChatChannel_AREANALL || !sender || IsSilenced(message) || !IsReallyHe(message)) return;
  // The name from the battle's own list goes first; the sender's name in the chat service serves
  // for somebody who isn't in that list.
  const auto player = FindBy(PlayersHere(), &ArenaPlayer::roleid, message.RoleId());
  Datas<BattleChats>().AddBattleChat({.Type = IsForAll(*message.Message) ? emChatChannel_All : emChatChannel_Camp,
                                      .RoleId = sender->RoleId,
                                      .RoleName = player ? player->rolename : sender->RoleName,
                                      .Text = message.Text()},
                                     true);
}

void BattleChatUILogic::ShowBarItem(const TSM_CHAT& chat) {
  mBarText->text = ToText(chat.RoleName) + ": " + TextOf(chat);
  mBarText->color = ColourOf(chat);
  // A hidden bar starts at 5.3 seconds. One caught sliding out with 0.1 left is 0.4 of the way in,
  // and gets 5.2, where sliding in is at 0.4 too, so it turns round without a jump. A bar that
  // stands still just changes its text and keeps its time.
  if (mBarTime <= kSlides) mBarTime = kBarStays - std::max(mBarTime, 0.f);   // from where the bar is
}

// Leaves the time of sliding out, so the bar goes away smoothly; one that is already leaving isn't
// held up.
void BattleChatUILogic::HideBarItem() { mBarTime = std::min(mBarTime, kSlides); }

void BattleChatUILogic::OnUpdate() {
  // Runs on below zero while nothing is said, which is why ShowBarItem cuts it off at 0.
  mBarTime -= gClock.delta;
  mBar.SetActive(mBarTime > 0 && BattleChatBarIsOpen() && !IsShow());
  // The first quarter of a second raises "in" from 0 to 1, the last lowers "out" from 1 to 0. The
  // smaller one places the bar: at 0.4 it is 180 units off, at 1 it is home.
  const float in = glm::clamp((kBarStays - mBarTime) / kSlides, 0.f, 1.f),
              out = glm::clamp(mBarTime / kSlides, 0.f, 1.f);
  mBar->Child(0)->position.x = kAway * (1 - std::min(in, out));
}

// The panel

void BattleChatUILogic::LoadResource() {
  Screen::LoadResource();
  mSendInput->onSubmit += {this, &BattleChatUILogic::OnEnter};
}
void BattleChatUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  for (const auto& player : PlayersHere()) RoleInList(player->roleid);   // whose accounts they are, before they speak
  // The phrases depend on these settings; RefPopList runs again when they change.
  if (!Datas<BattleChats>().mChatDataLoad) SendSeverBattleChatSetting();
}
void BattleChatUILogic::OnDestory() {
  if (mIsSecond) return;   // the next battle begins with nothing, and among one's own
  Datas<BattleChats>().BattleChat.clear();
  Datas<BattleChats>().BattleChatChannel = emChatChannel_Camp;
  for (const auto tab : {SocialChatTagType::AREANALL, SocialChatTagType::AREANMINE})
    SocialChatSubSystem::RemoveMessageGroup(std::uint32_t(tab));
}

void BattleChatUILogic::ReloadDatas() {
  const bool hasAll = IsBattleChatAllFunctionOpen() && BattleChatAllIsOpen();
  mSwitch.SetActive(hasAll);
  // Without the switch the channel falls back to the camp, even if all was chosen before;
  // otherwise the player would speak to everybody with no button to change it.
  SetSwitchAll(hasAll && Datas<BattleChats>().BattleChatChannel == emChatChannel_All);
  mBarText->supportEncoding = false;
  // Rows are counted afresh from the list, which also covers lines that came while the screen
  // wasn't visible and were skipped by OnReciveBattleChatAdd.
  mLines.FillTalk(Datas<BattleChats>().BattleChat.size());
  RefPopList();
}

bool BattleChatUILogic::IsWanted() {
  return IsBattleChatFunctionOpen() && BattleChatIsOpen() && !Datas<Arena>().GameWatch &&
         BattleMode() != WARSHIP::emBattleType_MyCareer;
}
void BattleChatUILogic::KeepOpen() {
  mIsSecond = true;
  // Goes before the mask is switched off, since opening the panel switches it on.
  if (!IsShow()) OpenOrClose();
  mOpenClose.SetActive(false);
  mMask.SetActive(false);
}
void BattleChatUILogic::OpenOrClose() {
  // Kept in a variable because IsShow reads the panel's state, which the next line changes.
  const bool opens = !IsShow();
  mChatPanel.SetActive(opens);
  mMask.SetActive(opens);
  mPopList.SetActive(false);
  mRedPoint.SetActive(false);
  opens ? mLines.MoveToLast() : mSendInput->SetSelected(false);
}
void BattleChatUILogic::BeginLine() {
  if (!IsShow()) OpenOrClose();
  mSendInput->SetSelected(true);
}

void BattleChatUILogic::ClickSwitch() { SetSwitchAll(Datas<BattleChats>().BattleChatChannel != emChatChannel_All); }
// Sets channel and caption together. Say reads the channel from the shared data, so a change made
// elsewhere would leave the button with the wrong name.
void BattleChatUILogic::SetSwitchAll(bool isAll) {
  Datas<BattleChats>().BattleChatChannel = isAll ? emChatChannel_All : emChatChannel_Camp;
  mSwitch.SetText(Localise(isAll ? "ID_BattleSetting_ChatAll" : "ID_BattleSetting_ChatCamp"));
}

// Phrases

static Ref<PROTO_SETTING::TQuickChat> PhrasesOfMode() {
  return Datas<BattleChats>().GetQuickChatByPage(BattleChatPage(GetBattleChatMode(BattleMode())));
}
void BattleChatUILogic::RefPopList() {
  const auto page = PhrasesOfMode();
  // A mode without a page of phrases has no button for them either.
  mSelectd.SetActive(bool(page));
  if (!page) return;
  mPhrases.Fill(page->info.size(), [&](Phrase& cell, int i) {
    // Goes through the same filter as in Say, so the button shows what will be sent.
    cell.mSay.SetText(TextContentFilter::Instance().Replace(Localise(page->info[i]->text.Get())));
  });
}
void BattleChatUILogic::OnSelectedCurPage(int phrase) {
  const auto page = PhrasesOfMode();
  // The page is fetched again and the index checked, as the settings may have changed since the
  // cells were filled. IsTooSoon stands last because asking it starts the pause, which a phrase
  // that doesn't exist mustn't cost.
  if (!page || phrase < 0 || phrase >= int(page->info.size()) || IsTooSoon()) return;
  Say(Localise(page->info[phrase]->text.Get()));
  mPopList.SetActive(false);
}

// Speaking

bool BattleChatUILogic::IsTooSoon() {
  if (gClock.seconds - mChatDelayTime <= kRest) {
    ShowMessageError("ID_BattleChat_TimeEngough");
    return true;
  }
  mChatDelayTime = gClock.seconds;
  return false;
}
void BattleChatUILogic::ClickSendChat() {   // phrases go out in any case
  if (SocialChatSubSystem::IsRefusedMuted()) return;
  if (IsTooSoon()) return;
  if (mSendInput->Value().empty()) return ShowMessageError("ID_BattleChat_Null");
  // Say makes the same check but drops the line silently; made here, it leaves the text in the
  // field.
  if (!PlayerShipController::GetMainPlayerController()) return;
  Say(mSendInput->Value());
  mSendInput->Set("");
}
void BattleChatUILogic::OnEnter() {
  // Enter on an empty field closes the panel, except in the instance that is kept open.
  if (mSendInput->Value().empty() && !mIsSecond) return OpenOrClose();
  if (!mSendInput->Value().empty()) ClickSendChat();
  mSendInput->SetSelected(!IsAtTheHelm());   // there the keys steer again, also when the line has to wait
}
void BattleChatUILogic::Say(const std::string& text) {
  if (!PlayerShipController::GetMainPlayerController()) return;
  const int channel = Datas<BattleChats>().BattleChatChannel;
  const std::string clean = TextContentFilter::Instance().Replace(text);
  // The service is used when it is switched on and the battle has a room there; otherwise the line
  // goes to the battle's server.
  if (gSwitches.IsUseNewChat && SocialChatSubSystem::SocialChannelToRoomId(SocialChatChannel_AREANALL)) {
    // The tag is the camp's number as text, or "0" for all, which IsForAll looks for on arrival.
    const std::string camp = Format("{0}", Datas<Arena>().GetMyLoadingCamp());
    SocialChatSubSystem::SendTextMessage(SocialChatChannel_AREANALL, clean,
                                         {.tag = channel == emChatChannel_Camp ? camp : kAllSides});
    return;
  }
  // Built as JSON rather than pasted together, so quotes in the text are escaped and TextOf gets
  // them back.
  const Json line{{"Msg", clean}};
  SendBattleChat(channel, JsonText(line));
}
