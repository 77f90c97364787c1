// The chat that the servers share: a tab for each room of the chat service, and the private talks.
#pragma once
#include "core/local_messages.h"
#include "social/chat/ChatWindow.h"
#include "social/chat/SocialChatVoice.h"
#include "social/chat/SocialPrivateChatUILogic.h"

class SocialChatUILogic : public ChatWindow {
 public:
  void OnOpen(const Any& param) override;   // SocialChatParam; none: the tabs of before
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void HideUI() override;
  void OnClose() override;
  void OnClickSend() override;
  void TalkTo(const std::string& roleId);
  bool MaySend();                                                   // else the player is told why
  std::function<bool(const std::string& text)> Addressee() const;   // says it where the player is now
  bool IsSpeakHeld() const { return mSpeak.HeldSeconds() > 0; }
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
  bool IsNew(const Ref<MessageAdapter>& message) const;   // below all that is shown
  void OnMsgHistory();
  void OnMessageTranslate(const Any& text);
  void OnSpeak();

  Child<Label> mError{this, "Error"};
  Node mErrorLine{this, "ErrorLine"};
  Part<SocialPrivateChatUILogic> mPrivate{this, "ChatPivate"};
  Part<SocialChatVoice> mVoice{this, "VoiceConetent"};
  HeldButton mSpeak{this, "VoiceBtn", &SocialChatUILogic::OnSpeak};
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
