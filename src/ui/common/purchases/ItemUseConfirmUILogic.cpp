// What is used, what it gives, and the player's answer to the server.
#include "ui/common/purchases/ItemUseConfirmUILogic.h"

#include "core/doors/items.h"
#include "core/lookups/items.h"
#include "data/global/items/storage.h"
#include "messages/PROTO_ITEM.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPainting.h"
#include "ui/common/purchases.h"
using PROTO_ITEM::TItem;
using PROTO_ITEM::TSM_ITEM_USE_REQ;

// Shows a server message about using an item as a question, and sends the confirmation when the
// player agrees. The message travels as the pop-up's parameter into OnOpen(), which keeps it and
// fills the cells. OnClickOKButton() reads the same message again for its answer.
const TemplateOf<ItemUseConfirmUILogic> kTemplate{"ItemUseConfirmFrame"};

void ShowItemUseConfirmDialog(const TSM_ITEM_USE_REQ& Data) {
  Open<ItemUseConfirmUILogic>(Ref<TSM_ITEM_USE_REQ>(Data));
}

void ItemUseConfirmUILogic::OnOpen(const Any& param) {
  if (!param) return;   // opened by its name alone
  mData = param.Get<Ref<TSM_ITEM_USE_REQ>>();
  const auto item = FindMetaData<StdItem_Stuff>(int(mData->ItemStdID));
  const bool isPaint = item && item->item_type == EItemType_Skin;
  const auto paint = isPaint ? FindMetaData<StdPainting>(item->item_to_xxx_param1) : Row<StdPainting>();
  // One of the two cells is shown. A skin without a row in StdPainting falls back to the plain
  // item cell, with the count in storage.
  mItem->SetRootActive(!paint);
  mPaintingItem->SetRootActive(bool(paint));
  if (paint)
    mPaintingItem->InitAlone(*paint);
  else
    mItem->UpdateData(mData->ItemStdID, ToText(Datas<Storage>().GetStuffCountByStdID(mData->ItemStdID)));
  mGain.SetActive(!mData->GetItemList.empty());
  // Leaves before element 0 is read; of several gains only the first is shown.
  if (mData->GetItemList.empty()) return;
  const TItem& gain = *mData->GetItemList[0];
  mCurrencyTextIcon->path = GameUtil::GetItemIcon(gain.ItemStdID);
  mCurrencyNum->text = Format("x{0}", gain.Count);
}

void ItemUseConfirmUILogic::OnClickOKButton() {
  OnSendToServerUseItemConfirm(mData->ItemID, mData->Count);
  Close();
}
