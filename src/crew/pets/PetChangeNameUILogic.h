// A name for a pet. Opened with its pokemon_uid.
#pragma once
#include "ui/framework/screen.h"

// An input with two buttons: one sends the name and closes, the other just closes. Both act on the
// pet whose uid OnOpen stored.
class PetChangeNameUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;

 private:
  void OnClickOkButton();
  Child<InputField> mPetNameInput{this, "PetNameInput"};
  Click mOkButton{this, "OkButton", &PetChangeNameUILogic::OnClickOkButton, "ID_PetChangeNameOkButton"};
  Click mCloseButton{this, "CloseButton", &PetChangeNameUILogic::Close};
  // 0 until OnOpen gets an int.
  std::uint32_t mCurSelectPetUId = 0;
};
