// Before a track is paid for: what it is, what it brings, what it costs.
//   InvationCostDialogUILogic::Ask(track);
#pragma once
#include "ui/common/dialogs/DialogUILogic.h"

struct StdInvitation;

class InvationCostDialogUILogic : public NewDialogUILogic {
 public:
  static void Ask(Row<StdInvitation> track);   // and buys it, once he agrees

 protected:
  void Ask() override;
  void PlaceButtons() override { AnyDialog::PlaceButtons({110, -120}, {-110, -120}); }

 private:
  Row<StdInvitation> mTrack;
  Child<Label> mBrings{this, "IconDesc"}, mPrice{this, "Price"};
  Child<Sprite> mIcon{this, "Icon"};
};
