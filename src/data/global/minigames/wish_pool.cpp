// The wish pool.
#include "data/global/minigames/wish_pool.h"

#include "messages/PROTO_WISHPOOL.h"
using namespace PROTO_WISHPOOL;

Ref<TShootItem> WishPool::GetWishPoolShootItem(std::uint32_t Pos) const {
  if (!WishPoolInfo) return nullptr;
  for (auto& item : WishPoolInfo->TargetShootItems)
    if (item->ModuleIndex == Pos) return item;
  return nullptr;
}

Ref<TWishItem> WishPool::GetWishPoolWishItem(std::uint32_t WishItemId) const {
  if (!WishPoolInfo) return nullptr;
  for (auto& item : WishPoolInfo->WishItems)
    if (item->WishItemId == WishItemId) return item;
  return nullptr;
}

void WishPool::ResetWishPoolWish(std::uint32_t WishItemId) {
  if (!WishPoolInfo) return;
  if (const auto wish = GetWishPoolWishItem(WishItemId); wish && wish->WishResidueCount > 0) --wish->WishResidueCount;
  WishPoolInfo->TargetWishItemId = 0;
  WishPoolInfo->TargetShootItems.clear();
}
