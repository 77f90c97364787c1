// A name for a support officer, and what it costs. Opened with his row.
#pragma once
#include "core/type_events.h"
#include "engine/widgets/controls.h"
#include "ui/cells/Common2023Item.h"
#include "ui/framework/screen.h"

// Declares the screen that asks for an officer's new name and shows its price. The row from OnOpen
// serves both the price and the request. OK only sends; it is the server's message, heard through
// mDone, that closes the screen.
struct StdSupportOfficer;
namespace PROTO_SUPPORT_OFFICER {
struct TSM_SUPPORT_OFFICER_UPDATE_NAME;
}

class SupportOfficerChangeNameUILogic : public Screen {
 public:
  bool IsWindowUI() const override { return true; }
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnClickOkButton();
  Child<Label> mDesc{this, "lblChangeNameDesc", "ID_SupportOfficer_ChangeName"};
  Child<InputField> mName{this, "inpChangeName"};
  Slot<Common2023Item> mCost{this, "goItem"};
  Click mOk{this, "btnOK", &SupportOfficerChangeNameUILogic::OnClickOkButton, "ID_PetChangeNameOkButton"},
      mClose{this, "btnClose", &SupportOfficerChangeNameUILogic::Close};
  WhileShown mDone{this, &SupportOfficerChangeNameUILogic::Close,
                   TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_UPDATE_NAME>()};
  // ReloadDatas draws no price while this is empty.
  Row<StdSupportOfficer> mOfficer;
};
