// Finds the item with the smallest id that gives fuel.
#include "ui/common/purchases/EngeryTipUILogic.h"

#include "core/doors/items.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "core/text/numbers.h"
#include "data/global/items/storage.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ITEM.h"
#include "ui/common/purchases.h"

// Offers to use a fuel item that the player holds, or to buy fuel if there is none. ReloadDatas
// picks the item and keeps its id, with 0 for none, and both the look of the dialog and the use
// button go by that id.
const TemplateOf<EngeryTipUILogic> kTemplate{"EngeryTipsFrame"};

void ShowEngeryTipsUI() { Open<EngeryTipUILogic>(); }

static int HeldFuelItem() {
  List<std::uint32_t> items = GameUtil::GetParam(GameUtil::GetStdGlobalVariablesString(Variable::FuelItems));
  std::sort(items.begin(), items.end());
  for (const std::uint32_t item : items)
    if (Datas<Storage>().GetStuffCountByStdID(item) > 0) return int(item);
  return 0;
}

void EngeryTipUILogic::ReloadDatas() {
  mItemID = HeldFuelItem();
  // One id switches both halves, so using and buying are never offered together.
  mBG.SetActive(mItemID != 0);
  mUseBtn.SetActive(mItemID != 0);
  mIcon.SetActive(mItemID == 0);
  mBuyBtn.SetActive(mItemID == 0);
  mDesc->text = Localise(mItemID ? "ID_match_UseEngery" : "ID_Match_NoEngery");
  if (mItemID == 0) return;
  mTexture->path = GameUtil::GetItemIcon(mItemID);
  mNumber->text = ToText(Datas<Storage>().GetStuffCountByStdID(mItemID));
}

void EngeryTipUILogic::OnClickBuyButton() {
  Close();
  OpenByName("BuyOilUILogic");
}
void EngeryTipUILogic::OnClickUseButton() {
  // Looked up again at the click, because the item may be gone since the last reload. In that case
  // nothing is sent, and the dialog just closes.
  if (const auto item = Datas<Storage>().GetStuffCountByStdStdID(mItemID)) OnSendToServerUseItem(*item, 1);
  Close();
}
