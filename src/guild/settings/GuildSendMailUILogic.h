// A letter to all members: some are free each day, and each further one costs more.
#pragma once
#include "guild/GuildDialog.h"
#include "handlers/guild/guild_recruiting.h"

class GuildSendMailUILogic : public GuildDialog {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;

 private:
  void DelegateOnReceiveFleetEmailSend(const PROTO_CLIENT_FLEET::TSM_UPDATE_FLEET_EMAIL_SENDCNT& answer);
  int Fee() const;
  std::string WhatIsMissing() const;   // as the player reads it; empty: nothing
  void OnSubmit();
  void OnClickSendButton();
  void OnClickHelpButton();

  Click mHelpButton{this, "Help", &GuildSendMailUILogic::OnClickHelpButton};
  Child<InputField> mTitleInput{this, "TitleInput"},
      mContentInput{this, "ContentInput", &GuildSendMailUILogic::OnSubmit};
  Child<Label> mNumber{this, "Number"}, mMailNum{this, "MailNum"}, mGoldNumber{this, "GoldNumber"};
  Child<Texture> mGoldIcon{this, "GoldIcon"};
  Click mSendButton{this, "SendButton", &GuildSendMailUILogic::OnClickSendButton, "ID_SendFleetMailParam005"};
  Click mCloseButton{this, "CloseButton", &GuildSendMailUILogic::OnClose};
  WhileShown mCounts{this, &GuildSendMailUILogic::DelegateOnReceiveFleetEmailSend,
                     NetDataReceiver_Depot::DelegateOnReceiveFleetEmailSend};
  int mFleetEmailSendCnt = 0;   // today, by the whole guild
};
