// Hands out money in a channel: what kind of packet, how much, in how many shares, with which words. It asks before it
// is sent.
#pragma once
#include "data/global/social/red_packet_options.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// A screen for composing a red packet. Three rows of tabs hold the choice of channel, kind and
// currency, and what is chosen is read from their current index rather than stored a second time.
// The amounts live in mOptions, which Option() reaches through the currency tab. Two panels can
// lie over the form: ready greetings, and the question before sending.
class ChatRedPacketUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;   // what lies over it first
  void OnUpdate() override;

 private:
  struct ChannelBtn : TagItem {
    void Selected(bool isChosen) override;
    Child<Label> mLabel{this, "Label"};
    Child<Sprite> mBackground{this, "Background"};
  };
  struct RedPacketTypeBtn : TagItem {
    void Selected(bool isChosen) override;
    Child<Label> mLabel{this, "Label"};
    Child<Sprite> mBackground{this, "Background"};
  };
  // Its icon sits on the cell's own node, and a separate sprite shows whether it is chosen.
  struct MoneyTypeBtn : TagItem {
    void Selected(bool isChosen) override;
    Child<Sprite> mIcon{this, "."}, mSelect{this, "Sprite"};
  };
  // A touch anywhere on the cell takes its greeting into the input field and closes the list.
  struct RedPacketDesc : GUIGridCell {
    void OnClick();
    Child<Label> mDesc{this, "RedPacketDesc"};
    Click mTouch{this, ".", &RedPacketDesc::OnClick};
  };
  // Price and value are in different currencies: the price in what the player pays, the value in
  // what the others receive.
  struct Quote {                            // what is shown, and what is sent
    int price = 0, shares = 0, value = 0;   // value: of the currency that the packet holds
  };
  const RedPacketShannelData& Channel() const;
  int Type() const;   // ERedPacketType
  // A reference into mOptions, so that Step can change the amounts in place. It needs a filled
  // list, and it is void once OnType replaces that list.
  RedPacketData& Option() { return mOptions[std::size_t(mMoneys.CurTagIndex())]; }
  Quote QuoteOf(const RedPacketData& option) const;
  std::string Greeting() const;

  void OnChannel(int);
  void OnType(int);
  void InitPanel();
  void ShowGreetings();
  // Moves one amount of the current option by a signed step within its bounds; limit is the text
  // key told when it can't move.
  void Step(int RedPacketData::* value, int by, int from, int to, const char* limit);
  void MoreMoney();
  void LessMoney();
  void MoreShares();
  void LessShares();
  void OnClickSendRedPacketBtn();
  void OnClickOKBtn();
  void HideConsent() { mConsent.SetActive(false); }
  void OnClickDescSelectBtn() { mDescs.SetActive(!mDescs.IsActive()); }
  void OnClickRedPacketHelpBtn();
  void OnClickRedPacketRankBtn();

  TagUI<ChannelBtn> mChannels{this, "ChannelGrid", &ChatRedPacketUILogic::OnChannel, "ChannelButton"};
  TagUI<RedPacketTypeBtn> mTypes{this, "RedPacketTypeGrid", &ChatRedPacketUILogic::OnType, "RedPacketTypeButton"};
  TagUI<MoneyTypeBtn> mMoneys{this, "MoneyTypeGrid", &ChatRedPacketUILogic::OnMoney, "MoneyTypeItem"};
  // Only redraws: each currency keeps its own amounts in mOptions, so going back to one finds them
  // as they were left.
  void OnMoney(int) { InitPanel(); }
  Child<Label> mMoneyTitle{this, "RedPacketMoneyTitle"}, mMoney{this, "RedPacketMoney"},
      mNumber{this, "RedPacketNumber"}, mSendMoney{this, "SendMoneyNumber"}, mRate{this, "RedPacketTypeDesc"},
      mReward{this, "RewardDescTitle"};
  Child<Sprite> mHeldIcon{this, "SendMoneyIcon"}, mPaidIcon{this, "SonsumeMoneyIcon"};
  // These repeat while held, which is why OnUpdate watches all four before the limit may be told
  // again.
  HeldButton mPlusMoney{this, "PlusMoneyButton", &ChatRedPacketUILogic::MoreMoney},
      mLessenMoney{this, "LessenMoneyButton", &ChatRedPacketUILogic::LessMoney},
      mPlusNumber{this, "PlusNumberButton", &ChatRedPacketUILogic::MoreShares},
      mLessenNumber{this, "LessenNumberButton", &ChatRedPacketUILogic::LessShares};
  // Its default text is more than a hint: Greeting() sends it when nothing was typed.
  Child<InputField> mContent{this, "RedpacketContentInput"};
  Node mDescs{this, "SelectDescPanel"};
  GUIGrid<RedPacketDesc> mDescGrid{this, "SelectDescGrid", "SelectDescItem"};
  Click mDescSelect{this, "DescSelectButton", &ChatRedPacketUILogic::OnClickDescSelectBtn};
  Click mHelp{this, "RedPacketHelpButton", &ChatRedPacketUILogic::OnClickRedPacketHelpBtn};
  Click mRank{this, "RedPacketRankButton", &ChatRedPacketUILogic::OnClickRedPacketRankBtn};
  Click mCloseButton{this, "RedPacketCloseButton", &ChatRedPacketUILogic::OnClose};
  Click mSend{this, "SendRedPacketButton", &ChatRedPacketUILogic::OnClickSendRedPacketBtn, "ID_RedPacket_Send"};

  // The question
  Node mConsent{this, "SendRedPacketPanel"};
  Child<Label> mWhere{this, "SendMoneyDesc"}, mWorth{this, "SendMoney"}, mPrice{this, "SendConsumeNumber"};
  Child<Sprite> mPriceIcon{this, "Sprite1"};
  Click mOk{this, "SendOkButton", &ChatRedPacketUILogic::OnClickOKBtn},
      mBack{this, "SendCloseButton", &ChatRedPacketUILogic::HideConsent};
  bool mMayTellLimit = true;      // once for each press
  // A copy, because the steps write into it, while the shared channel table keeps its starting
  // amounts. Empty from OnOpen until the first kind is chosen.
  List<RedPacketData> mOptions;   // for the chosen kind, with what the player made of each
};
