// The line to write in: emoji, red packets, how many horns are left.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class SocialChatInput : public GUIGridCell {
 public:
  void Init() override;
  void ShowFor(bool hasPackets, bool hasHorns, bool hasVoice);
  void WriteWhisper(bool isWhisper);   // whispers have a text of their own, all that is open shares another
  void LimitTo(int letters) { mInput->characterLimit = letters; }
  void Begin() { mInput->SetSelected(IsVisible()); }
  void UpdateLabaNum();
  void ClosePhiz() {
    mPhiz.SetActive(false);
    mMask.SetActive(false);
  }
  bool IsPhizOpen() const { return mPhiz.IsActive(); }
  std::string Value() const;   // with the codes of emoji, which the field shows as pictures
  void SetValue(const std::string& text);

 private:
  struct SocialChatPhizItem : GUIGridCell {
    void OnClick();
    Child<Sprite> mPhiz{this, "Sprite"};
    Click mTouch{this, ".", &SocialChatPhizItem::OnClick};
  };
  void OnClickSend();
  void OnClickPhizBtn();
  void OnClickRedPackBtn();

  Child<InputField> mInput{this, "Input"};
  Node mVoice{this, "VoiceBtn"}, mLabaNum{this, "LabaNum"}, mPhiz{this, "PhizPanel"};
  Child<Label> mLabaCount{this, "LabaNum/Label"};
  Click mMask{this, "InputMask", &SocialChatInput::ClosePhiz, nullptr, ""};
  GUIGrid<SocialChatPhizItem> mPhizs{this, "PhizGrid", "PhizBG"};
  Click mRedPack{this, "RedPackBtn", &SocialChatInput::OnClickRedPackBtn};
  Click mSym{this, "SymBtn", &SocialChatInput::OnClickPhizBtn};
  Click mSend{this, "SendBtn", &SocialChatInput::OnClickSend, "ID_Chat_SendButton"};
  bool mIsWhisper = false;
  std::string mOther;   // what was begun in the other field
  float mWidth = 0, mPlace = 0, mTextWidth = 0,
        mTextStart = 0;   // of the field and its label when nothing stands beside it
};
