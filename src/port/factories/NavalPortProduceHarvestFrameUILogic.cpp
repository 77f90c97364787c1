// Shows the store's lists of harvests, and empties them.
#include "port/factories/NavalPortProduceHarvestFrameUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NAVALPORT_ARSENAL.h"
#include "messages/PROTO_NAVALPORT_SHIPYARD.h"

// Shows the first waiting harvest of the current building and removes it when the player confirms.
// Gains reads that harvest without changing it, ReloadDatas draws the result, and OnClickOkButton
// erases it and moves on to the next. When one building's list runs out the dialog turns to the
// other's, and it closes when both are empty.
const TemplateOf<NavalPortProduceHarvestFrameUILogic> kTemplate{"NavalPortProduceHarvestFrame"};

constexpr int kHarvest = 96;   // of StdUiSound

static bool IsShipyard(int building) { return building == NavalPortHelper::CHUAN_WU; }

void NavalPortProduceHarvestFrameUILogic::OnOpen(const Any& param) {
  // Without an int parameter the building stays as it was.
  if (const int* building = param.TryGet<int>()) mBuildId = *building;
  UISoundPlayer::PlayUISound(kHarvest);
}

auto NavalPortProduceHarvestFrameUILogic::Gains() const -> List<Gain> {
  const auto& works = Datas<PortWorks>();
  List<Gain> gains;
  // Extras of 3 and 2 of the same item become one pile of 5, while a usual gain of that item keeps
  // its own cell, because the two kinds carry different descriptions.
  const auto add = [&](const auto& item, bool isExtra) {   // extras of one kind as one pile
    // Absent items and counts of zero get no cell.
    if (!item || item->item_num == 0) return;
    const auto same = std::ranges::find_if(
        gains, [&](const Gain& gain) { return isExtra && gain.isExtra && gain.itemId == int(item->item_stdid); });
    if (same == gains.end())
      gains.push_back({int(item->item_stdid), int(item->item_num), isExtra});
    else
      same->count += int(item->item_num);
  };
  // A shipyard harvest has a single main item, an arsenal harvest a list of them, hence the two
  // branches.
  if (IsShipyard(mBuildId) && !works.NavalProtShipyardGetItemList.empty()) {
    const auto& harvest = *works.NavalProtShipyardGetItemList[0];
    add(harvest.items, false);
    for (const auto& item : harvest.items_ex) add(item, true);
  } else if (!IsShipyard(mBuildId) && !works.NavalProtArsenalGetItemList.empty()) {
    const auto& harvest = *works.NavalProtArsenalGetItemList[0];
    for (const auto& item : harvest.items) add(item, false);
    for (const auto& item : harvest.items_ex) add(item, true);
  }
  return gains;
}
void NavalPortProduceHarvestFrameUILogic::ReloadDatas() {
  const bool isShipyard = IsShipyard(mBuildId);
  mGetItemsLabel->text = Localise(isShipyard ? "ID_NavaPortShipyardHarvestTitle" : "ID_NavaPort_ArsenalHarvestTitle");
  const char* usual = isShipyard ? "ID_NavaPort_ShipyardHarvestInfo2" : "ID_NavaPort_ArsenalHarvestInfo2";
  const char* extra = isShipyard ? "ID_NavaPortShipyardHarvestInfo1" : "ID_NavaPort_ArsenalHarvestInfo1";
  const List<Gain> gains = Gains();
  mRewardGrid.Fill(gains.size(), [&](ProduceHarvestItem& cell, int i) {
    cell.ReloadDatas(gains[i].count, gains[i].itemId);
    cell.mSourceDesc->text = Localise(gains[i].isExtra ? extra : usual);
  });
}

// Also runs from OnClose, so closing counts as confirming. With two arsenal harvests and one from
// the shipyard, the first click shows the second weapon harvest, the next one turns to the
// shipyard, and the third closes.
void NavalPortProduceHarvestFrameUILogic::OnClickOkButton() {
  auto& works = Datas<PortWorks>();
  auto& guns = works.NavalProtArsenalGetItemList;
  auto& ships = works.NavalProtShipyardGetItemList;
  if (!IsShipyard(mBuildId) && !guns.empty()) guns.erase(guns.begin());
  if (IsShipyard(mBuildId) && !ships.empty()) ships.erase(ships.begin());
  if (guns.empty() && ships.empty()) return Close();
  // Both lists empty has already returned, so if this building has none left the other has at
  // least one.
  if (IsShipyard(mBuildId) ? ships.empty() : guns.empty())   // the other building's turn
    mBuildId = guns.empty() ? NavalPortHelper::CHUAN_WU : NavalPortHelper::BING_GONG_CHANG;
  UISoundPlayer::PlayUISound(kHarvest);
  ReloadDatas();
}
