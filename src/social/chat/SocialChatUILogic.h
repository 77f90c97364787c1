// The chat's window, over whatever is open: channels at the left, what is said in the chosen one, and a line to write.
#pragma once
#include "social/chat/ChatOperationBoxUILogic.h"
#include "social/chat/SocialChatInput.h"
#include "handlers/social/red_packets.h"
#include "social/chat/SocialPrivateChatUILogic.h"
#include "social/chat/packets/ChatRedPacketInfoUILogic.h"
#include "social/chat/packets/ChatRedPacketUILogic.h"
#include "social/chat/packets/packets.h"
#include "ui/lists/TagUI.h"

class SocialChatUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;   // SocialChatParam, or none: from the lobby
  void HideUI() override;
  void OnClose() override;   // whatever lies over it first
  void ReloadDatas() override;
  bool IsHidePreUI() const override { return false; }
  void OnClickSend();
  void OnClickRedPackBtn();
  void TalkTo(const std::string& roleId);
  void ReloadPartners() { mPrivate->ReloadDatas(); }

 private:
  struct SocialChatTagBtn : TagItem {
    void Selected(bool isChosen) override;
    Child<Label> mTagLabel{this, "Label"}, mLast{this, "Last"}, mCount{this, "RedPoint/Label"};
    Child<Sprite> mIcon{this, "Icon"};
    Node mRedPoint{this, "RedPoint"};
  };
  const SocialChatTagTypeClass& Tab() const { return mTypes[mTagBtns.CurTagIndex()]; }
  bool IsPrivate() const { return Tab().Type == SocialChatTagType::PRIVATE; }
  void Take(const SocialChatParam& param);
  void ShowTags();
  void ShowContent();
  void ShowRoom();
  void ShowState();
  void OnTag(int index);
  void OnMessageRecive(const Any& message);
  void OnMsgHistory();
  void OnMessageTranslate(const Any& text);
  void OnFace(const ChatClickItemData& who) { mBox->ShowUI(who); }

  void ShowPhrase(const PROTO_RED_PACKET::TREDPACKAGE_INFO& packet);
  void ShowPacketInfo(const PROTO_RED_PACKET::TSM_RESP_PACKAGE_DETAIL& details);

  bool MaySend();
  bool SendChat(const std::string& text);

  Click mGround{this, "BGGROUND", &SocialChatUILogic::Close, nullptr, ""}, mClose{this, "CloseButton", &SocialChatUILogic::Close};
  Child<Label> mTitle{this, "Title"}, mServer{this, "ServerName"}, mError{this, "Error"};
  Node mErrorLine{this, "ErrorLine"}, mNothing{this, "NothingSaid"};
  TagUI<SocialChatTagBtn> mTagBtns{this, "ChatTag", &SocialChatUILogic::OnTag, "ChatTagTab"};
  Slot<ChatLines> mRoom{this, "ChatRoom"};
  Part<SocialPrivateChatUILogic> mPrivate{this, "ChatPivate"};
  Slot<SocialChatInput> mInput{this, "RoomInput"};
  Part<ChatOperationBoxUILogic> mBox{this, "OperationBoxPanel"};
  Part<ChatRedPacketUILogic> mPackets{this, "RedPacketPanel"};
  Part<ChatRedPacketPasswordUILogic> mPhrase{this, "RedPacketPasswordPanel"};
  Part<ChatRedPacketInfoUILogic> mPacketInfo{this, "RedPacketInfoPanel"};
  WhileShown mMessages{this, &SocialChatUILogic::OnMessageRecive, MsgType_Chat, MsgCmd_Chat_MsgRecive};
  WhileShown mLogin{this, &SocialChatUILogic::ReloadDatas, MsgType_Chat, MsgCmd_Chat_Logined};
  WhileShown mHistory{this, &SocialChatUILogic::OnMsgHistory, MsgType_Chat, MsgCmd_Chat_OnMsgHistory};
  WhileShown mTexts{this, &SocialChatUILogic::OnMessageTranslate, MsgType_Chat, MsgCmd_Chat_OnTranslate};
  WhileShown mFaces{this, &SocialChatUILogic::OnFace, OnFaceTouched};
  WhileShown mAsked{this, &SocialChatUILogic::ShowPhrase, OnAskForPhrase};
  WhileShown mDetails{this, &SocialChatUILogic::ShowPacketInfo, OnReceivePacketDetail};

  List<SocialChatTagTypeClass> mTypes;   // the tabs
  GameUtil::SocialChatFunction mFunction = GameUtil::SocialChatFunction::Main;
  List<Ref<MessageAdapter>> mShown;
  double mSendTime = -10;   // since when the attempts are counted
  int mSendCount = 0;
};
