// Offers what he lacks for real money. He hasn't asked for that, so Enter lights its button before it presses it.
//   ShowDialog(Ref<TopUpOffer>(TopUpOffer(Localise("ID_GoToRechargeWindow"), Localise("ID_OK"), …)));
#pragma once
#include "core/doors/dialogs.h"

struct TopUpOffer : DialogData {
  using DialogData::DialogData;
};
