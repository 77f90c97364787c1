// A pack on offer that comes up over the lobby. Closing it folds the lobby's further buttons, which it had covered.
#pragma once
#include "shop/gifts/PackOffer.h"
#include "ui/common/PopUp.h"

class PackPopUp : public PopUp {
 public:
  ~PackPopUp() override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnUpdate() override { mPack->ShowTime(); }
  void OnClose() override;

 protected:
  Slot<PackOffer> mPack{this, "."};

 private:
  Click mClose{this, "CloseButton", &PackPopUp::OnClose};
};
