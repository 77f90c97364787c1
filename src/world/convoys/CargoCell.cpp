/*
 * Fills a cell with the name, ground and goods of one cargo, and passes a press on any of the
 * goods to the cell's own OnTouch.
 */
#include "world/convoys/CargoCell.h"

#include "data/tables/queries.h"
#include "tables/StdSLGCargo.h"
#include "tables/StdSLGEscortLevel.h"

void CargoCell::ShowCargo(std::uint32_t level, std::uint32_t cargo, std::uint32_t completeCargo) {
  constexpr int kBestSlot = 6;
  const auto quality = FindMetaData<StdSLGEscortLevel>(level);
  mName->text = quality ? ToText(quality->ColourDescribe) : "";
  // Levels above 6 share the last picture: a Level of 9 gives min(9, 6), so slot/6. A level
  // without a row gives slot/0.
  mGround->spriteName = Format("slot/{0}", quality ? std::min(quality->Level, kBestSlot) : 0);
  List<std::pair<int, int>> goods;
  // Both cargoes go into one list, so goods that occur in both are shown twice. An id without a
  // row adds nothing.
  for (const std::uint32_t id : {cargo, completeCargo})
    if (const auto row = FindMetaData<StdSLGCargo>(id))
      for (int i = 1; i <= 10; ++i)
        if (const int item = NumberedColumn(row, "ItemId", i), count = NumberedColumn(row, "ItemNum", i);
            item > 0 && count > 0)
          goods.push_back({item, count});
  mGoods.Fill(goods.size(), [&](Goods& cell, int i) {
    cell.UpdateData(std::uint32_t(goods[std::size_t(i)].first), ToText(goods[std::size_t(i)].second));
  });
}

void CargoCell::Goods::OnPress(SceneObject& pressed, bool isPressed) {
  NewSimpleItemBase::OnPress(pressed, isPressed);
  if (isPressed) Owner<CargoCell>().OnTouch();
}
