// The player speaks, and the service knows his words: they are sent as a text, or come into the field.
#pragma once
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/screen.h"

class SocialChatVoice : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  void HideUI() override;   // nobody listens on
  void OnClose() override { HideUI(); }
  void OnUpdate() override;
  void StartRecord();

 private:
  enum State { Idle, Recording, Recorded };
  void StopRecord();
  void RefData();
  void Press();
  void SendVoice();
  void Translate();

  Child<Label> mDescLabel{this, "Desc"};
  Child<ProgressBar> mProgress{this, "Progress"};
  HeldButton mVoice{this, "Voice", &SocialChatVoice::Press};
  Click mSend{this, "SendVoice", &SocialChatVoice::SendVoice, "ID_Chat_SendButton"};
  Click mTranslate{this, "Translate", &SocialChatVoice::Translate, "ID_NewChat_VoiceToText"};
  Click mClose{this, "Close", &SocialChatVoice::OnClose};
  State mState = Idle;
  bool mIsFromHere = false;   // recorded with the panel's own button: then it is sent at once
  bool mHasTried = false;     // since the button was pressed
  double mSince = -1;
  std::string mClip;
};
