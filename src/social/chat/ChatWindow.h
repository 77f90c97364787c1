// What both chats have: that of the servers together (SocialChatUILogic), and the server's own
// (server/ChatMainUILogic). It is a window at the left, over whatever is open, with tabs, what was said, a line to
// write, and the boxes over it.
#pragma once
#include "handlers/social/red_packets.h"
#include "social/chat/ChatOperationBoxUILogic.h"
#include "social/chat/SocialChatInput.h"
#include "social/chat/lines/ChatLines.h"
#include "social/chat/packets/ChatRedPacketInfoUILogic.h"
#include "social/chat/packets/ChatRedPacketUILogic.h"
#include "social/chat/packets/packets.h"
#include "ui/lists/TagUI.h"

constexpr std::uint32_t kHorn = 3215;   // the item that a line to all servers costs

class ChatWindow : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnClose() override;   // whatever lies over it first
  bool IsHidePreUI() const override { return false; }
  virtual void OnClickSend() = 0;
  void OnClickRedPackBtn() { mPackets->ShowUI(Any()); }

 protected:
  struct ChatTab : TagItem {
    void Selected(bool isChosen) override;
    void ShowNews(const std::string& lastLine, int unread);
    Child<Label> mTagLabel{this, "Label"}, mLast{this, "Last"}, mCount{this, "RedPoint/Label"};
    Child<Sprite> mIcon{this, "Icon"};
    Node mRedPoint{this, "RedPoint"};
  };
  virtual void OnTag(int index) = 0;

  Child<Label> mTitle{this, "Title"}, mServer{this, "ServerName"};
  Node mNothing{this, "NothingSaid"};
  Child<Label> mNothingWords{this, "NothingSaid/Words"};
  TagUI<ChatTab> mTagBtns{this, "ChatTag", &ChatWindow::OnTag, "ChatTagTab"};
  Slot<ChatLines> mRoom{this, "ChatRoom"};
  Slot<SocialChatInput> mInput{this, "RoomInput"};

 private:
  void Leave();
  void OnFace(const ChatClickItemData& who) { mBox->ShowUI(who); }
  void ShowPhrase(const PROTO_RED_PACKET::TREDPACKAGE_INFO& packet);
  void ShowPacketInfo(const PROTO_RED_PACKET::TSM_RESP_PACKAGE_DETAIL& details);

  Click mGround{this, "BGGROUND", &ChatWindow::Leave, nullptr, ""}, mClose{this, "CloseButton", &ChatWindow::Leave};
  Part<ChatOperationBoxUILogic> mBox{this, "OperationBoxPanel"};
  Part<ChatRedPacketUILogic> mPackets{this, "RedPacketPanel"};
  Part<ChatRedPacketPasswordUILogic> mPhrase{this, "RedPacketPasswordPanel"};
  Part<ChatRedPacketInfoUILogic> mPacketInfo{this, "RedPacketInfoPanel"};
  WhileShown mFaces{this, &ChatWindow::OnFace, OnFaceTouched};
  WhileShown mAsked{this, &ChatWindow::ShowPhrase, OnAskForPhrase};
  WhileShown mDetails{this, &ChatWindow::ShowPacketInfo, OnReceivePacketDetail};
  WhileShown mPacketSwitch{this, &ChatWindow::ReloadDatas, OnReceivePacketStatus};
};
