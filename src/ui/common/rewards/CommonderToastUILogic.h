// A commander who has just joined the player.
#pragma once
#include "core/callback.h"
#include "ui/common/PopUp.h"

class CommonderToastUILogic : public PopUp {
 public:
  // The caller hands over both at once: the row to show, and what is to happen when the toast
  // closes.
  struct Param {
    int memberId;   // of StdMemberProp
    Callback then;
  };
  void OnOpen(const Any& param) override;   // a Param
  void OnClose() override;

 private:
  Child<Label> mTitle{this, "GetItemsLabel", "ID_NavalPort_GetCommander"};
  Child<Label> mWelcome{this, "GetToastLabel", "ID_NavalPort_GetCommanderToast"};
  Child<Texture> mHeadTexture{this, "HeadTexture"};
  Child<Label> mCommonderName{this, "CommonderName"}, mCommonderNationality{this, "CommonderNationality"};
  Child<Label> mCommonderLevel{this, "CommonderLevel"};
  Click mOKButton{this, "OKButton", &CommonderToastUILogic::OnClose, "ID_OK"};
  // Copied from the Param in OnOpen() and given up in OnClose(), so that one opening runs it once
  // at most.
  Callback continueFunc;
};
