// Ready phrases for battles: which page of them each kind of battle offers, and the player's own words on it.
#pragma once
#include "handlers/battle/quick_chat.h"
#include "ui/lists/TabPage.h"

class BattleChatSettingPanel : public TabPage {
 public:
  bool IsBaseUI() const override { return true; }
  void HideUI() override;   // what wasn't saved is lost
  void ReloadDatas() override;

 private:
  // A text of the server's that the player may change: what he wrote stays while the server says new ones.
  struct TypedText {
    void Show(const std::string& text) {
      shown = text;
      label->text = Value();
    }
    void Write(const std::string& text) {
      written = text;
      label->text = Value();
    }
    void ForgetTyped() { Write(""); }
    const std::string& Value() const { return written.empty() ? shown : written; }
    Child<Label>& label;
    std::string shown, written;
  };
  static void Ask(TypedText& text, const std::string& question, int charLimit);
  struct PopUpList : GUIGridCell {   // a kind of battle, and its page
    void OnSelected();
    Child<Label> mModeName{this, "ModeLabel"};
    Child<PopupList> mPage{this, "ModeBG", &PopUpList::OnSelected};
  };
  struct ChatTempte : GUIGridCell {
    void OnClickChat();
    Child<Label> mIndex{this, "IndexLabel"}, mText{this, "ChatLabel"};
    Click mChange{this, "ChatBG", &ChatTempte::OnClickChat};
    TypedText mPhrase{mText};
  };
  void OnSelectedCurPage();
  void OnClickTitle();
  void RefPage();
  void ForgetTyped();
  void SaveSetting();
  void ResetSetting();
  void OnReciveChatSettingChange();
  void OnReciveChatSettingOpen();
  static int TakeChoice(PopupList& list, int shown);   // a page; one that isn't bought yet is offered instead

  GUIGrid<PopUpList> mModes{this, "ModeGrid"};
  Child<PopupList> mCurSelected{this, "ChatTitle", &BattleChatSettingPanel::OnSelectedCurPage};
  Child<Label> mCurTitleChange{this, "TitleLabel"};
  Click mChangeTitle{this, "ChangeTitle", &BattleChatSettingPanel::OnClickTitle};
  TypedText mTitle{mCurTitleChange};
  GUIGrid<ChatTempte> mChatTemptes{this, "ChatGrid"};
  Click mSaveButton{this, "SureSetting", &BattleChatSettingPanel::SaveSetting, "ID_BattleSetting_Save"};
  Click mRestButton{this, "RestSetting", &BattleChatSettingPanel::ResetSetting, "ID_BattleSetting_Reset"};
  WhileShown mPages{this, &BattleChatSettingPanel::ReloadDatas, OnDelegateBattleChatSettingChange};
  WhileShown mSaved{this, &BattleChatSettingPanel::OnReciveChatSettingChange, OnDelegateBattleChatSettingChangeSucess};
  WhileShown mOpened{this, &BattleChatSettingPanel::OnReciveChatSettingOpen, OnDelegateBattleChatOpenSetting};
  int mCurSelectedPage = 0;
};
