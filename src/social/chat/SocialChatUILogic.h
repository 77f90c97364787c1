// The chat that the servers share: a tab for each room of the chat service, and the private talks.
#pragma once
#include "social/chat/ChatWindow.h"
#include "social/chat/SocialPrivateChatUILogic.h"

class SocialChatUILogic : public ChatWindow {
 public:
  void ShowUI(const Any& param) override;   // SocialChatParam, or none: from the lobby
  void ReloadDatas() override;
  void OnClickSend() override;
  void TalkTo(const std::string& roleId);
  void ReloadPartners() { mPrivate->ReloadDatas(); }

 private:
  const SocialChatTagTypeClass& Tab() const { return mTypes[mTagBtns.CurTagIndex()]; }
  bool IsPrivate() const { return Tab().Type == SocialChatTagType::PRIVATE; }
  void Take(const SocialChatParam& param);
  void ShowTags();
  void ShowContent();
  void ShowRoom();
  void ShowState();
  void OnTag(int index) override;
  void OnMessageRecive(const Any& message);
  void OnMsgHistory();
  void OnMessageTranslate(const Any& text);
  bool MaySend();
  bool SendChat(const std::string& text);

  Child<Label> mError{this, "Error"};
  Node mErrorLine{this, "ErrorLine"};
  Part<SocialPrivateChatUILogic> mPrivate{this, "ChatPivate"};
  WhileShown mMessages{this, &SocialChatUILogic::OnMessageRecive, MsgType_Chat, MsgCmd_Chat_MsgRecive};
  WhileShown mLogin{this, &SocialChatUILogic::ReloadDatas, MsgType_Chat, MsgCmd_Chat_Logined};
  WhileShown mHistory{this, &SocialChatUILogic::OnMsgHistory, MsgType_Chat, MsgCmd_Chat_OnMsgHistory};
  WhileShown mTexts{this, &SocialChatUILogic::OnMessageTranslate, MsgType_Chat, MsgCmd_Chat_OnTranslate};

  List<SocialChatTagTypeClass> mTypes;   // the tabs
  GameUtil::SocialChatFunction mFunction = GameUtil::SocialChatFunction::Main;
  List<Ref<MessageAdapter>> mShown;
  double mSendTime = -10;   // since when the attempts are counted
  int mSendCount = 0;
};
