// Asks before an item is used up for something else.
#pragma once
#include "ui/cells/Common2023Item.h"
#include "ui/cells/ShipPaintItem.h"
#include "ui/common/PopUp.h"
#include "ui/framework/asks_player.h"

namespace PROTO_ITEM {
struct TSM_ITEM_USE_REQ;
}

// Keeps the server's message from opening until the player answers. Cancel closes without sending
// anything, while OK answers first and closes afterwards.
class ItemUseConfirmUILogic : public PopUp, public AsksPlayer {
 public:
  void OnOpen(const Any& param) override;   // a Ref<TSM_ITEM_USE_REQ>

 private:
  void OnClickOKButton();

  Child<Label> mTitleLabel{this, "Title", "ID_ItemUseConfirmDialogTitle"};
  Child<Label> mChangeDescLabel{this, "ChangeDesc", "ID_ItemUseConfirmCanChangeText"};
  // This and mPaintingItem stand for the same thing, the item to be used; OnOpen() switches one on
  // and the other off.
  Slot<Common2023Item> mItem{this, "Item"};
  Slot<ShipPaintItem> mPaintingItem{this, "PaintingItem"};
  Node mGain{this, "Gain"};
  Child<Texture> mCurrencyTextIcon{this, "CurrencyTextureIcon"};
  Child<Label> mCurrencyNum{this, "CurrencyNum"};
  Click mCancelButton{this, "CancelButton", &ItemUseConfirmUILogic::Close, "ID_Cancel"};
  Click mOKButton{this, "OKButton", &ItemUseConfirmUILogic::OnClickOKButton, "ID_OK"};
  // Set by OnOpen() and needed until OK is clicked, since the answer takes its item and count from
  // here.
  Ref<PROTO_ITEM::TSM_ITEM_USE_REQ> mData;
};
