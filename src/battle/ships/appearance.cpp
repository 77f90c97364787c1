// What a ship wears: paint, flag, funnel smoke, an ornament, or a costume that brings several of them.
#include "battle/ships/ShipController.h"
#include "battle/ships/ship_model.h"
#include "tables/StdPainting.h"
#include "tables/StdThemePainting.h"
#include "tables/StdWarship.h"

enum PaintType { Paint_Paint, Paint_Flag, Paint_Cosplay = 6, Paint_Chimney = 8, Paint_Pendant };   // StdPainting.type
constexpr int kReplaces = 2;   // StdThemePainting.type

void ShipController::SetShipAppearance(std::uint32_t id, bool refresh) {
  const auto paint = GetMetaData<StdPainting>(id);
  if (!paint) return;
  switch (paint->type) {
    case Paint_Paint:
    case Paint_Flag: return refresh ? SetShipPainting(*paint) : void();
    case Paint_Chimney: return Trimmings.CreateAddtionParticles(*this, paint->resource);
    case Paint_Pendant: return Trimmings.CreatePendantParticles(*this, paint->resource);
    case Paint_Cosplay: break;
    default: return;   // of her weapons: PaintedBullet
  }
  const auto theme = GetMetaData<StdThemePainting>(id);
  if (!theme || theme->type != kReplaces) return;
  for (const int piece : {theme->is_replace_painting, theme->is_replace_flag})
    if (const auto worn = piece > 0 ? GetMetaData<StdPainting>(piece) : Row<StdPainting>()) SetShipPainting(*worn);
}
void ShipController::SetShipPainting(const StdPainting& paint) { mLook = Painted(mLook, paint); }
void ShipController::ClearShipPainting() { mLook = LookOf(*ShipData()); }

void ShipController::Wear(const List<std::uint32_t>& skins) {
  for (const std::uint32_t skin : skins) SetShipAppearance(skin, true);
  ShowPaint();
}

void ShipController::ShowPaint() {
  if (mLook == mShownLook) return;
  mShownLook = mLook;
  ShowLook(*GetActorBody(), mLook);
}
