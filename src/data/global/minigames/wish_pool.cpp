// The wish pool.
#include "data/global/minigames/wish_pool.h"

#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "messages/PROTO_WISHPOOL.h"
using namespace PROTO_WISHPOOL;

// Looks up modules and prizes in the server's last message, and changes that message in place when
// the wish comes true. Before it has arrived, the searches give null and the reset does nothing.
Ref<TShootItem> WishPool::GetWishPoolShootItem(std::uint32_t Pos) const {
  return WishPoolInfo ? FindBy(WishPoolInfo->TargetShootItems, &TShootItem::ModuleIndex, Pos) : nullptr;
}
Ref<TWishItem> WishPool::GetWishPoolWishItem(std::uint32_t WishItemId) const {
  return WishPoolInfo ? FindBy(WishPoolInfo->WishItems, &TWishItem::WishItemId, WishItemId) : nullptr;
}

void WishPool::ResetWishPoolWish(std::uint32_t WishItemId) {
  if (!WishPoolInfo) return;
  // The count stops at 0. The target and its modules are cleared even if the prize isn't found.
  if (const auto wish = GetWishPoolWishItem(WishItemId); wish && wish->WishResidueCount > 0) --wish->WishResidueCount;
  WishPoolInfo->TargetWishItemId = 0;
  WishPoolInfo->TargetShootItems.clear();
}

bool GlobalDatas::HasWishPoolNews() {
  using namespace FunctionPreviewHelper;
  return Datas<WishPool>().WishPoolRedPointSstatus && GetIsFunctionVisible(QiYuan);
}
