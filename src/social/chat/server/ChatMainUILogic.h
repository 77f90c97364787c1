// The chat of the player's own server, for servers that don't share one. The player reads a channel, and writes to it
// or to another one.
#pragma once
#include "data/global/social/chat.h"
#include "handlers/player/role_queries.h"
#include "handlers/social/team.h"
#include "social/chat/ChatWindow.h"
#include "social/chat/server/line_translation.h"
#include "social/chat/server/server_lines.h"

struct WhisperPartner {
  std::string name, roleId;   // the id may be unknown
};

class ChatMainUILogic : public ChatWindow {
 public:
  void OnOpen(const Any& param) override;   // WhisperPartner, or none: all channels
  void OnClose() override;
  void ReloadDatas() override;
  void OnClickSend() override;

 private:
  struct Channel;
  static const Channel kChannels[];
  const Channel& Reading() const { return *mChannels[mTagBtns.CurTagIndex()]; }
  struct PartnerName : GUIGridCell {
    void OnClick() { Owner<ChatMainUILogic>().OnPartner(mPartner); }
    WhisperPartner mPartner;
    Child<Label> mName{this, "Label"};
    Click mTouch{this, ".", &PartnerName::OnClick};
  };
  struct FlagItem : GUIGridCell {
    void OnClickItem();
    int mNation = 0;   // of StdCountryFlag
    Child<Sprite> mFlag{this, "Flag"};
    Node mChosen{this, "Chosen"};
    Click mTouch{this, ".", &FlagItem::OnClickItem};
  };
  void OnTag(int index) override;
  void ShowTags();
  void ShowLines();
  void ReadAgain();   // a line was translated, somebody's name has come, or a team is full
  ChatRow RowOf(const Any& message) const;
  void OnReceiveChatContent(const Any& message);
  void ShowInput();   // and what stands beside it
  void SetSendChatType(EChatType type);
  void OnSendTo();
  bool Send(const std::string& text);   // false: it stays in the field
  void Whisper(const std::string& text);

  void ShowNation();
  void OnClickSelectFlag();
  void SetChatPartner(const WhisperPartner& partner);
  void OnPartner(const WhisperPartner& partner) {
    SetChatPartner(partner);
    mNames.SetActive(false);
  }
  void OnTypedName() { OnPartner({mNameInput->Value(), ""}); }
  void OpenWhisperNamePanel();

  Child<PopupList> mSendTo{this, "SendTo"};
  Click mPartnerButton{this, "WhisperSelectNameButton", &ChatMainUILogic::OpenWhisperNamePanel};
  Node mNames{this, "WhisperNamePanel"};
  Child<InputField> mNameInput{this, "ChatNameInput"};
  GUIGrid<PartnerName> mNameGrid{this, "WhisperNames", "WhisperNameButton"};
  Click mNameOk{this, "ChatNameOk", &ChatMainUILogic::OnTypedName, "ID_OK"},
      mNamesBeside{this, "WhispNameBackground", &ChatMainUILogic::OnTypedName, nullptr, ""};
  Click mSelectFlagButton{this, "SelectFlagButton", &ChatMainUILogic::OnClickSelectFlag};
  Child<Sprite> mNation{this, "SelectFlagButton/Flag"};
  Node mFlagPanel{this, "FlagScroll"};
  Click mFlagsBeside{this, "FlagsBeside", &ChatMainUILogic::OnClickSelectFlag, nullptr, ""};
  GUIGrid<FlagItem> mFlags{this, "FlagGrid", "FlagItem"};
  WhileShown mMessages{this, &ChatMainUILogic::OnReceiveChatContent, OnMainUIChatContent};
  WhileShown mNews{this, &ChatMainUILogic::ReadAgain, OnLineTranslated, OnReceiveQueryRoleInfoBat, OnReceiveTeamFull};

  List<const Channel*> mChannels;            // one for each tab
  List<Any> mShown;                          // of the channel that is read, also what the store has dropped since
  EChatType mEChatType = EChatType_Public;   // where the player writes
  WhisperPartner mPartner;
  double mSentAt = -10;
};
