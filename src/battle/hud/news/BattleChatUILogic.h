// What the players of a battle say to each other: the newest line slides in at the side, a button opens them all, with
// a field to write in and phrases that need only a touch.
#pragma once
#include "battle/hud/Hears.h"
#include "engine/widgets/controls.h"
#include "handlers/battle/quick_chat.h"
#include "ui/framework/screen.h"
#include "ui/lists/GUITable.h"

namespace PROTO_ARENA_CHAT {
struct TSM_CHAT;
}

class BattleChatUILogic : public Screen {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnDestory() override;
  bool IsBaseUI() const override { return true; }
  bool IsShow() const { return mChatPanel.IsActive(); }
  static bool IsWanted();   // some don't want to read it
  void KeepOpen();          // beside the battle's own chat, without a button to close it
  void OpenOrClose();
  void BeginLine();   // opens it if need be

 private:
  struct BattleChatSmallItem : GUIGridCell {
    void Init() override;
    Child<Label> mName{this, "Name"}, mText{this, "Text"};
  };
  struct Phrase : GUIGridCell {
    void OnClickSay() { Owner<BattleChatUILogic>().OnSelectedCurPage(Index()); }
    Click mSay{this, ".", &Phrase::OnClickSay};
  };
  int KindOf(int) { return 0; }
  void ShowLine(BattleChatSmallItem& cell, int line);
  void OnReciveBattleChatAdd(const Any& chat);
  void OnServiceMessage(const Any& message);
  void ShowBarItem(const PROTO_ARENA_CHAT::TSM_CHAT& chat);
  void HideBarItem();

  void RefPopList();
  void OnSelectedCurPage(int phrase);
  void ClickSelectdSetting() { mPopList.SetActive(!mPopList.IsActive()); }
  void ClickSwitch();
  void SetSwitchAll(bool isAll);
  void ClickSendChat();
  void OnEnter();
  bool IsTooSoon();
  void Say(const std::string& text);

  Node mBar{this, "ChatBar"}, mChatPanel{this, "ChatPanel"}, mPopList{this, "PopListPanelChat"},
      mRedPoint{this, "ChatRedPoint"};
  Click mBarTouch{this, "ChatBar", &BattleChatUILogic::HideBarItem};
  Child<Label> mBarText{this, "ChatBarText"};
  GUITable<BattleChatSmallItem> mLines{
      this, "ChatLines", {"ChatLine"}, &BattleChatUILogic::KindOf, &BattleChatUILogic::ShowLine};
  GUIGrid<Phrase> mPhrases{this, "Phrases"};
  Child<InputField> mSendInput{this, "ChatInput"};
  Click mOpenClose{this, "ChatButton", &BattleChatUILogic::OpenOrClose},
      mMask{this, "BoxMask", &BattleChatUILogic::OpenOrClose};
  Click mSend{this, "Send", &BattleChatUILogic::ClickSendChat, "ID_BattleChat_Send"};
  Click mSelectd{this, "QuickChat", &BattleChatUILogic::ClickSelectdSetting, "ID_BattleChat_QuickChat"};
  Click mSwitch{this, "ChatChangeChannel", &BattleChatUILogic::ClickSwitch};
  Hears mChats{this, MsgCmd_BattleChat, &BattleChatUILogic::OnReciveBattleChatAdd};
  WhileShown mServiceChats{this, &BattleChatUILogic::OnServiceMessage, MsgType_Chat, MsgCmd_Chat_MsgRecive};
  WhileShown mPages{this, &BattleChatUILogic::RefPopList, OnDelegateBattleChatSettingChange};
  bool mIsSecond = false;         // the battle's own chat keeps the lines
  float mBarTime = 0;             // seconds that the newest line still stays
  double mChatDelayTime = -100;   // when something was said last
};
