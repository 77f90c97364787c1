// Private talks: the partners at the left, what was said with the chosen one beside them.
#pragma once
#include "core/local_messages.h"
#include "data/global/social/chat_partners.h"
#include "handlers/player/role_queries.h"
#include "social/chat/lines/ChatLines.h"
#include "ui/framework/screen.h"

class SocialPrivateChatUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void Choose(const std::string& roleId);
  std::string ReceiverId() const;   // his account; empty: nobody is chosen, or it isn't known yet
  void OnMessageRecive(const Ref<MessageAdapter>& message);

 private:
  struct SocialChatMember : GUIGridCell {
    void OnClick() { Owner<SocialPrivateChatUILogic>().Begin(*Owner<SocialPrivateChatUILogic>().mPeople[Index()]); }
    Child<Label> mName{this, "Label"}, mText{this, "Text"}, mCount{this, "RedPoint/Label"};
    Child<Texture> mHead{this, "HeadIcon"};
    Child<Sprite> mState{this, "OnlineIcon"};
    Node mSelected{this, "Selected"}, mRedPoint{this, "RedPoint"};
    Click mTouch{this, ".", &SocialChatMember::OnClick};
  };
  void RefSocialChatMembers();
  void Begin(const HistoryMember& who);   // or go on
  void ShowPartner();
  void OnPartners();   // more is known of them
  void RefSocialChatContent();
  void ShowMember(SocialChatMember& cell, int row);
  void OnMsgHistory(const Any& talk);
  void ClickSearch();
  void OnReciveFriendFind(const PROTO_COMMON::TSM_SIMP_ROLE_INFO& found);
  void ClickDetials();

  Child<Label> mTitle{this, "PartnerName"}, mState{this, "PartnerState"};
  Node mNobody{this, "NobodyYet"};
  Child<InputField> mSearchInput{this, "SearchInput"};
  Click mSearch{this, "Search", &SocialPrivateChatUILogic::ClickSearch};
  Click mOther{this, "OtherFunc", &SocialPrivateChatUILogic::ClickDetials};
  GUIGrid<SocialChatMember> mMembers{this, "Roles", &SocialPrivateChatUILogic::ShowMember, "RoleItem"};
  Slot<ChatLines> mLines{this, "PrivateLines"};
  WhileShown mHistory{this, &SocialPrivateChatUILogic::OnMsgHistory, MsgType_Chat, MsgCmd_Chat_OnMsgHistory};
  WhileShown mPartners{this, &SocialPrivateChatUILogic::OnPartners, MsgType_Chat, MsgCmd_Chat_OnSessionGet};
  WhileShown mFound{this, &SocialPrivateChatUILogic::OnReciveFriendFind, OnDelegateReciveFindSimpleRoleInfo};
  std::string mCurTalkRole;   // whoever comes to the front of the list, the talk goes on with him
  std::string mAccount;       // his, whose talk is shown
  List<Ref<MessageAdapter>> mShown;
  List<Ref<HistoryMember>> mPeople;   // with whom he has talked, then his other friends
};
