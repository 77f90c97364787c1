// Tells the publisher of a player who misbehaves: the reporter says why in his own words.
#pragma once
#include "engine/widgets/controls.h"
#include "social/chat/lines/ChatRow.h"
#include "ui/framework/screen.h"

struct ReportParameter {
  std::string server_id, from_role_id, from_role_name, to_role_id, to_role_name, level, text, remark;
};
// The body of the request: a form, signed over its sorted fields.
std::string BuildPostParamStr(const ReportParameter& report, const std::string& game, const std::string& key,
                              const std::string& time);

class ChatReportUILogic : public Screen {
 public:
  void OnOpen(const Any& who) override;   // ChatClickItemData
  void ReloadDatas() override;
  bool IsHidePreUI() const override { return false; }

 private:
  void OnClickOKButton();
  void OnReply(int form, bool isTaken);
  Child<Label> mTitle{this, "Title"};
  Child<InputField> mInput{this, "ReportInput"};
  Click mOKButton{this, "OKButton", &ChatReportUILogic::OnClickOKButton, "ID_OK"};
  Click mCancelButton{this, "CancelButton", &ChatReportUILogic::Close, "ID_Cancel"};
  Click mCloseButton{this, "CloseButton", &ChatReportUILogic::Close};
  ChatClickItemData mData;
  int mForm = 0, mSending = 0;   // each player that is reported has a form of his own; 0: none is under way
};
