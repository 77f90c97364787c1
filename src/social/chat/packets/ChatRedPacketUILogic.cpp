// All numbers come from one quote: what is shown is what is sent.
#include "social/chat/packets/ChatRedPacketUILogic.h"

#include "core/doors/toasts.h"
#include "core/text/text_filter.h"
#include "data/global/player/money.h"
#include "data/global/player/server_settings.h"
#include "data/global/social/red_packets.h"
#include "engine/lang/localise.h"
#include "handlers/social/red_packets.h"
#include "messages/PROTO_RED_PACKET.h"
#include "ui/chat/chat_cards.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"

// Lets the player put together a red packet and send it. The choices hang on each other: a channel
// decides the kinds, a kind decides the currencies, and each step down starts again at the first
// entry. OnType copies the options of the chosen kind into mOptions, the buttons change amounts in
// that copy, and InitPanel draws it again. Sending takes two steps: the greeting is checked and
// the price shown for consent, and only the OK button sends the request.
void ChatRedPacketUILogic::ChannelBtn::Selected(bool isChosen) {
  mBackground->spriteName = isChosen ? "button_聊天_选中" : "button_聊天_未选中";
}
void ChatRedPacketUILogic::RedPacketTypeBtn::Selected(bool isChosen) {
  mBackground->spriteName = isChosen ? "单选_选中" : "单选_未选中";
}
void ChatRedPacketUILogic::MoneyTypeBtn::Selected(bool isChosen) {
  mSelect->spriteName = isChosen ? "单选_选中" : "单选_未选中";
}

// The choices, each from the one before

static std::string GetChannelBtnName(int channel) {
  // Channel 2 is the guild; a number outside the table falls back to entry 0.
  static constexpr const char* kNames[] = {"", "ID_ChatType_LaBa", "ID_ChatType_Guild", "ID_ChatType_World"};
  return Localise(kNames[channel >= 0 && channel < int(std::size(kNames)) ? channel : 0]);
}
// Dictionaries have no index, so it counts down while walking: index 2 passes two entries and
// returns the third. The labels are listed in the same walk, which keeps buttons and values in
// step. The reference points into the dictionary, and an index outside it throws.
template <class Key, class Value>
static const Value& ValueNumber(const Dict<Key, Value>& values, int index) {
  for (const auto& [key, value] : values)
    if (index-- == 0) return value;
  throw GameError("there is no such choice of a red packet");
}
const RedPacketShannelData& ChatRedPacketUILogic::Channel() const {
  return ValueNumber(RedPacketChannelDatas(), mChannels.CurTagIndex());
}
// The same walk as ValueNumber, but for the key, and with an ordinary packet instead of an
// exception when the index is out of range.
int ChatRedPacketUILogic::Type() const {
  int index = mTypes.CurTagIndex();
  for (const auto& [type, options] : Channel().RedPacketTypes)
    if (index-- == 0) return type;
  return EType_Ordinary;
}

void ChatRedPacketUILogic::OnOpen(const Any&) {
  mConsent.SetActive(false);
  mDescs.SetActive(false);
  mChannels.SetCurTagIndex(0);
  mContent->defaultText = Localise("ID_RedPackage_defaultText");
  mContent->Set("");
  // An empty list tells ReloadDatas that this is a fresh start, so it begins with the first kind
  // of the first channel.
  mOptions.clear();
}
void ChatRedPacketUILogic::ReloadDatas() {
  // Must come before anything that calls Channel(), which throws when there are no channels.
  if (RedPacketChannelDatas().Count() == 0) return HideUI();
  List<int> channels;
  for (const auto& [channel, data] : RedPacketChannelDatas()) channels.push_back(channel);
  mChannels.Fill(channels.size(), [&](ChannelBtn& cell, int i) { cell.mLabel->text = GetChannelBtnName(channels[i]); });
  mOptions.empty() ? OnChannel(0) : InitPanel();   // news leave the packet as he has made it
}
void ChatRedPacketUILogic::OnChannel(int) {
  List<int> types;
  for (const auto& [type, options] : Channel().RedPacketTypes) types.push_back(type);
  // OnType ignores its argument and reads the index from mTypes, so the index has to be reset
  // before the call. An old index could lie beyond the kinds of the new channel.
  mTypes.SetCurTagIndex(0);
  mTypes.Fill(types.size(), [&](RedPacketTypeBtn& cell, int i) {
    cell.mLabel->text = NewChatHelpUtil::GetRedPacketTypeName(std::uint32_t(types[i]));
  });
  OnType(0);
}
void ChatRedPacketUILogic::OnType(int) {
  // A fresh copy: amounts set under another kind are dropped, and the rules' own starting values
  // return.
  mOptions = ValueNumber(Channel().RedPacketTypes, mTypes.CurTagIndex());
  mMoneys.SetCurTagIndex(0);
  mMoneys.Fill(mOptions.size(), [&](MoneyTypeBtn& cell, int i) {
    cell.mIcon->spriteName = GameUtil::GetCurrencyIcon(mOptions[i].MoneyType);
  });
  InitPanel();
}

// The chosen one

ChatRedPacketUILogic::Quote ChatRedPacketUILogic::QuoteOf(const RedPacketData& option) const {
  constexpr int kEach = 1;   // else the amount is that of all shares together
  // With limitType 1, an amount of 10 and 5 shares cost 50; with another limitType, an amount of
  // 50 in 5 shares costs 50 as well. The price is in ConsumeType, the worth in CurrencyType.
  const int price = option.limitType == kEach ? option.CurrentMoney * option.CurrentNumber : option.CurrentMoney;
  return {price, option.CurrentNumber, WorthOfPacket(price, option.ConsumeRatio, option.Algorithm)};
}
void ChatRedPacketUILogic::InitPanel() {
  const RedPacketData& option = Option();
  const Quote quote = QuoteOf(option);
  const std::string held = GameUtil::GetCurrencyText(option.CurrencyType);
  mMoneyTitle->text = Localise(option.limitType == 1 ? "ID_RedPacket_OneMoney" : "ID_RedPacket_TotalMoney");
  mMoney->text = ToText(option.CurrentMoney);
  mNumber->text = ToText(option.CurrentNumber);
  mSendMoney->text = ToText(WorthOfPacket(option.CurrentMoney, option.ConsumeRatio, option.Algorithm));
  mHeldIcon->spriteName = GameUtil::GetCurrencyIcon(option.CurrencyType);
  mPaidIcon->spriteName = GameUtil::GetCurrencyIcon(option.ConsumeType);
  mRate->text =
      Localise("ID_RedPacket_TypeDesc", GameUtil::GetCurrencyText(option.ConsumeType), option.ConsumeRatio, held);
  // The reward grows with the whole price, not with the amount of one share: a price of 50 and a
  // proportion of 2 give 100.
  mReward->text = option.Reward
                      ? Localise("ID_RedPacket_RewardDesc", GameUtil::GetCurrencyText(option.RewardCurrencyType),
                                 quote.price * option.RewardProportion)
                      : "";
  ShowGreetings();
}

// Money and shares go through the same step, told apart by the member pointer. With a maximum of
// 100, a step of 20 from 90 stops at 100 and redraws; the next one changes nothing and tells the
// limit. The lower bound must not be above the upper one, as std::clamp requires.
void ChatRedPacketUILogic::Step(int RedPacketData::* value, int by, int from, int to, const char* limit) {
  int& now = Option().*value;
  const int next = std::clamp(now + by, from, to);
  if (std::exchange(now, next) != next) return InitPanel();
  // A held button keeps stepping against the limit, so the flag is used up by the first toast.
  if (std::exchange(mMayTellLimit, false)) ShowToast(Localise(limit), Positive);
}
// Only when none of the four buttons is held may the limit be told again.
void ChatRedPacketUILogic::OnUpdate() {
  for (const HeldButton* button : {&mPlusMoney, &mLessenMoney, &mPlusNumber, &mLessenNumber})
    if (button->IsHeld()) return;
  mMayTellLimit = true;
}
void ChatRedPacketUILogic::MoreMoney() {
  const RedPacketData& one = Option();
  Step(&RedPacketData::CurrentMoney, one.AddMoney, one.MinMoney, one.MaxMoney, "ID_RedPacket_MoneyUpperLimit");
}
void ChatRedPacketUILogic::LessMoney() {
  const RedPacketData& one = Option();
  Step(&RedPacketData::CurrentMoney, -one.AddMoney, one.MinMoney, one.MaxMoney, "ID_RedPacket_MoneyLowerLimit");
}
// More shares raise the price only when the amount is meant for each: at 10 each, going from 5 to
// 6 makes 60 of 50. Otherwise the same sum is split further.
void ChatRedPacketUILogic::MoreShares() {
  const RedPacketData& one = Option();
  Step(&RedPacketData::CurrentNumber, one.AddNumber, one.MinNumber, one.MaxNumber, "ID_RedPacket_NumberUpperLimit");
}
void ChatRedPacketUILogic::LessShares() {
  const RedPacketData& one = Option();
  Step(&RedPacketData::CurrentNumber, -one.AddNumber, one.MinNumber, one.MaxNumber, "ID_RedPacket_NumberLowerLimit");
}

// Greetings: the rules have up to three, "KEY_1" to "KEY_3", or one.
void ChatRedPacketUILogic::ShowGreetings() {
  const std::string key = Option().Desc;
  List<std::string> greetings;
  // A missing number is passed over and doesn't end the search, so "KEY_1" and "KEY_3" give two
  // greetings.
  for (int i = 1; i <= 3; ++i)
    if (const std::string one = Format("{0}_{1}", key, i); HasLocalText(one)) greetings.push_back(Localise(one));
  // The bare key counts only when no numbered text was found. With no key either, the button for
  // the list is hidden.
  if (greetings.empty() && !key.empty()) greetings = {Localise(key)};
  mDescSelect.SetActive(!greetings.empty());
  mDescGrid.Fill(greetings.size(), [&](RedPacketDesc& cell, int i) { cell.mDesc->text = greetings[i]; });
}
void ChatRedPacketUILogic::RedPacketDesc::OnClick() {
  auto& screen = Owner<ChatRedPacketUILogic>();
  screen.mContent->Set(mDesc->text);
  screen.mDescs.SetActive(false);
}
// An untouched field sends the greeting it shows as its default, and the word filter checks the
// same text.
std::string ChatRedPacketUILogic::Greeting() const {
  return mContent->Value().empty() ? mContent->defaultText : mContent->Value();
}

// Sending

void ChatRedPacketUILogic::OnClickSendRedPacketBtn() {
  // Refused before the question appears, with the offending word in the message.
  if (const auto word = TextContentFilter::Instance().HasBadWords(Greeting()))
    return ShowToast(Localise("ID_RedPacketHasBadWords", *word), Refusal);
  const RedPacketData& option = Option();
  const Quote quote = QuoteOf(option);
  mPriceIcon->spriteName = GameUtil::GetCurrencyIcon(option.ConsumeType);
  mPrice->text = ToText(quote.price);
  mWorth->text = ToText(quote.value) + " " + GameUtil::GetCurrencyText(option.CurrencyType);
  mWhere->text = Localise("ID_RedPacket_ShareDesc", GetChannelBtnName(Channel().mChannel));
  mConsent.SetActive(true);
}
void ChatRedPacketUILogic::OnClickOKBtn() {
  const RedPacketData& option = Option();
  const Quote quote = QuoteOf(option);
  // The quote is made again from the same option that the question was drawn from; ReloadDatas
  // leaves mOptions alone once it is filled. totalMoney carries the price, in the currency the
  // player pays with, and not the worth of the packet.
  SendToServerSendRedPacket({.consumeCurrencyType = std::uint32_t(option.ConsumeType),
                             .sendCurrencyType = std::uint32_t(option.CurrencyType),
                             .totalMoney = std::uint32_t(quote.price),
                             .type = std::uint32_t(Type()),
                             .channel = std::uint32_t(Channel().mChannel),
                             .totalSize = std::uint32_t(quote.shares),
                             .content = Greeting(),
                             .package_id = std::uint32_t(option.id)});
  mConsent.SetActive(false);
  HideUI();
}

// Takes away one layer at a time: the question, then the list of greetings, then the screen
// itself.
void ChatRedPacketUILogic::OnClose() {
  if (mConsent.IsActive()) return HideConsent();
  if (mDescs.IsActive()) return mDescs.SetActive(false);
  HideUI();
}
void ChatRedPacketUILogic::OnClickRedPacketHelpBtn() {
  ShowHelp(Localise("ID_RedPacket_HelpText"), Localise("ID_Rank_LadderRuleDescription"));
}
void ChatRedPacketUILogic::OnClickRedPacketRankBtn() {
  constexpr int kBehindTheRanks = 2;
  // Set before the ranking opens, and kept in the shared lobby data after this screen is hidden.
  Datas<LobbyFlags>().MemberInfoDetialState = kBehindTheRanks;
  HideUI();
  QuickUI::ShowQuickUI(ToText(int(QuiickUI_RedPacketRank)));
}
