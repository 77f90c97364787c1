// Asks the workshop to dress the ship anew.
#include "ships/paints/CostumeViews.h"

#include "core/text/colours.h"
#include "data/global/ships/warships.h"
#include "ships/paints/ShipPaintingUILogic.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"

// Offers the choices for trying on a costume, and hides itself for any other paint. Show decides
// what is kept from the last costume and fills the list of ships. Each press stores its choice,
// moves the marks through ShowChosen and then has the workshop try it on.
void CostumeViews::Show(const Row<StdPainting>& costume) {
  const bool isOne = costume && costume->type == Paint_Cosplay;
  SetRootActive(isOne);
  const List<int> ships = isOne ? NamedShipsOf(*costume) : List<int>();
  const int paint = isOne ? costume->id : 0;
  // Another costume starts undamaged, while showing the same one again keeps the chosen state.
  if (paint != std::exchange(mPaint, paint)) mIsDamaged = false;
  // The chosen ship stays if this costume is made for her too; else its extra_shipid is taken.
  if (!ships.Contains(mShip)) mShip = isOne ? costume->extra_shipid : 0;
  // A single ship leaves nothing to choose, so the list stays empty.
  mShips.Fill(ships.size() > 1 ? ships.size() : 0, [&](CosplayPaintItem& cell, int i) {
    const auto ship = FindMetaData<StdWarship>(ships[i]);
    cell.mId = ships[i];
    cell.mName->text = ship ? ToText(ship->name) : "";
    cell.mName->color = Datas<Warships>().GetWarship(ships[i]) ? Colour4{} : ColourOf(255, 90, 80);
  });
  ShowChosen();
}
void CostumeViews::ShowChosen() {
  mNomal->normalSprite = mIsDamaged ? "secondary" : "tabOn";
  mDamage->normalSprite = mIsDamaged ? "tabOn" : "secondary";
  for (int i = 0; i < mShips.Size(); ++i) mShips[i].mGround->spriteName = mShips[i].mId == mShip ? "tabOn" : "price";
}
void CostumeViews::CosplayPaintItem::OnClick() {
  auto& views = Owner<CostumeViews>();
  views.mShip = mId;
  views.ShowChosen();
  Owner<ShipPaintingUILogic>().TryChosen();
}
void CostumeViews::View(bool isDamaged) {
  mIsDamaged = isDamaged;
  ShowChosen();
  Owner<ShipPaintingUILogic>().TryChosen();
}
