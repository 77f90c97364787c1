// Draws of paints: Datas<PaintDraws>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnPaintDrawChange;
inline Notification<const List<std::uint32_t>&> OnPaintsDrawn;   // of StdPaintingShopGift

void AskPaintDraws();
void DrawPaints(std::uint32_t shop, bool isTenfold);   // of StdPaintingShop
// Of StdPaintingShopBox; where it leaves a choice, also which StdPaintingShopGift he wants.
void ClaimPaintBox(std::uint32_t box, std::uint32_t gift = 0);
}
