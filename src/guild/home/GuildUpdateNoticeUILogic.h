// Writes the notice for members, or what everybody else reads of the guild.
#pragma once
#include "guild/GuildDialog.h"

class GuildUpdateNoticeUILogic : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;   // an ENoticeType, as an int

 private:
  void OnClickUpdateButton();
  Child<Label> mNoticeTitle{this, "NoticeTitle"}, mVisibleStateLabel{this, "VisibleStateLabel"},
      mInputCharsNum{this, "InputCharsNum"};
  Child<InputField> mNoticeInput{this, "NoticeInput"};
  Click mUpdateButton{this, "UpdateButton", &GuildUpdateNoticeUILogic::OnClickUpdateButton, "ID_OK"};
  Click mCloseButton{this, "CloseButton", &GuildUpdateNoticeUILogic::OnClose};
  int mNoticeType = 0;
};
