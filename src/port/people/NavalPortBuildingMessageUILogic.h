// What happened in the port, the latest first. Whoever liked it can be visited in turn.
#pragma once
#include "handlers/port/port_messages.h"
#include "ui/common/PopUp.h"
#include "ui/framework/screen.h"

namespace PROTO_NAVALPORTMESSAGE {
// A declaration is enough, as the class below uses the message behind a Ref; the full header is
// needed in the .cpp alone.
struct NPMessageData;
}

// The check box and a newly arrived message both lead to ReloadDatas, which rebuilds the whole
// list instead of adding to it.
class NavalPortBuildingMessageUILogic : public PopUp {
 public:
  void ReloadDatas() override;

 private:
  using Message = PROTO_NAVALPORTMESSAGE::NPMessageData;
  struct NavalPortMessageCell : GUIGridCell {
    void ReloadData(const Ref<Message>& message);
    void OnClickVisit();
    Child<Label> mText{this, "Text"}, mTime{this, "Time"};
    Click mVisit{this, "VisitButton", &NavalPortMessageCell::OnClickVisit, "ID_NavalPortMessage_Visit"};
    std::string roleId;   // who liked it
  };
  Child<Label> mTitle{this, "TitleLabel", "ID_NavalPortMessage_Title"},
      mCheckBoxLabel{this, "CheckBoxLabel", "ID_NavalPortMessage_IgnoreLike"};
  // Bound straight to the reload, which reads the box's value itself, so a tick changes the list
  // at once.
  Child<Toggle> mCheckBox{this, "CheckBox", &NavalPortBuildingMessageUILogic::ReloadDatas};
  Click mCloseButton{this, "CloseButton", &NavalPortBuildingMessageUILogic::Close};
  GUIGrid<NavalPortMessageCell> mGrid{this, "MessageGrid", "Message"};
  WhileShown mChanges{this, &NavalPortBuildingMessageUILogic::ReloadDatas, OnDelegateReceiveNavalPortMessageAdd};
};
