// Draws of paints: Datas<PaintDraws>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnPaintDrawChange;
inline Notification<const List<std::uint32_t>&> OnPaintsDrawn;   // of StdPaintingShopGift

void AskPaintDraws();
void DrawPaints(std::uint32_t shop, bool isTenfold);   // of StdPaintingShop
void ClaimPaintBox(std::uint32_t box, std::uint32_t gift = 0);   // of StdPaintingShopBox; where there is a choice, which
}
