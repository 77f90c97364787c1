// Fills the panels of the book of albums.
#include "ships/albums/album_panels.h"

#include "core/device/path_manager.h"
#include "data/global/items/items_in_a_row.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/ships/ship_collections.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdCollectionLevel.h"
#include "tables/StdCollectionange.h"

// One album

void PrefabCollectingBook::OnOpen(const Any& param) { mCollect = GetMetaData<StdShipCollect>(param.Get<int>()); }
void PrefabCollectingBook::ReloadDatas() {
  List<Ref<AWarship>> ships;
  for (const int id : GetCollectShips(mCollect)) {
    // If GetSixShip gives a ship whose Rank isn't 0, she takes the place of the album's own. Ids
    // without a ship are left out.
    const Ref<AWarship> ship = GetAwarShip(id), six = ship ? GetSixShip(ship) : nullptr;
    if (ship) ships.push_back(six && six->Rank() ? six : ship);
  }
  // Sorted only after the exchange, so the order is that of the ships really shown.
  ships = InHandbookOrder(ships);
  const CollectedShips count = CountCollected(mCollect);
  lblTitle->text = mCollect->name;
  lblProperties->text = CollectionBonusText(*mCollect);
  lblProgressNum->text = Format("{0}/{1}", count.have, count.all);
  sprComplete.SetActive(count.have >= count.all);
  grdShip.Fill(ships.size(), [&](Common2025UIShip& card, int i) { card.SetShip(int(ships[i]->StdWarshipID())); });
}

// What levels pay

static bool IsClaimed(int level) {
  // The number is the id of a StdCollectionLevel row, which both callers pass, not its Level.
  // Without an album nothing counts as claimed.
  const auto& album = Datas<ShipCollections>().CollectionInfo;
  return album && album->CollectionRewardStdID.Contains(std::uint32_t(level));
}
static int CurrentLevel() {
  const auto& album = Datas<ShipCollections>().CollectionInfo;
  // Without an album the level is that of experience 0; if the table has none for it, 0.
  const auto level = CollectionLevelAt(album ? album->CollectionExp : 0).now;
  return level ? level->Level : 0;
}

void PrefabReceiveReward::ReloadDatas() {
  rewardIdUIArray.clear();
  for (const auto& level : CollectionLevels())
    if (level->show_reward) rewardIdUIArray.push_back(level->id);
  // What is still to be had comes first, and both halves keep their order: 1, 2, 3, 4 with 1 and 3
  // claimed becomes 2, 4, 1, 3.
  std::stable_partition(rewardIdUIArray.begin(), rewardIdUIArray.end(), [](int id) { return !IsClaimed(id); });
  // ShowReward reads the array by row, so it has to be in its final order here.
  mRewards.Fill(rewardIdUIArray.size());
}
void PrefabReceiveReward::ShowReward(PrefabReward& cell, int row) {
  const auto level = GetMetaData<StdCollectionLevel>(rewardIdUIArray[row]);
  const bool isClaimed = IsClaimed(level->id), isReached = CurrentLevel() >= level->Level;
  // 0 marks a reward that can't be claimed now, and OnComplete then sends nothing, whatever the
  // button looks like.
  cell.tableId = isReached && !isClaimed ? level->id : 0;
  cell.lblLevel->text = Localise("ID_collection_19_system", level->Level);
  cell.lblLevelTips->text = Localise("ID_collection_20_system", CurrentLevel(), level->Level);
  cell.mReceive.SetActive(!isClaimed);
  // A level not yet reached keeps its button, but disabled; only a claimed one swaps it for the
  // mark.
  cell.mReceive->isEnabled = isReached;
  cell.mReceive->normalSprite = isReached ? "primary" : "secondary";
  cell.mClaimed.SetActive(isClaimed);
  const List<CostItem> items = ItemsInARow(*level, "item_id_", "item_num_");
  cell.mItems.Fill(items.size(), [&](Common2023Item& item, int i) {
    item.UpdateData(std::uint32_t(items[i].itemId), ToText(items[i].mCount));
  });
}
void PrefabReceiveReward::PrefabReward::OnComplete() {
  // Only asks. The cell changes when the answer reaches CollectingShipsUILogic, which reloads this
  // panel if it is visible.
  if (tableId) OnSendCOLLECTION_GET_REWARD(std::uint32_t(tableId));
}

// Badges

void PrefabCollectingShipLevel::ReloadDatas() {
  const auto badges = SortedBy(&StdCollectionange::id, EveryRow<StdCollectionange>());
  const auto current = CollectionBadgeOf(CurrentLevel());
  grdGrid.Fill(badges.size(), [&](Badge& cell, int i) {
    // The first and last parts are the bounds: "11|20" shows 11 and 20, and a lone "5" shows 5
    // twice.
    const List<std::string> levels = Split(badges[i]->Level_Range, "|");
    cell.mPicture->path = PathManager::Get2048CollectingShips(badges[i]->Level_Badge);
    cell.mLevels->text = Localise("ID_collection_24_system", levels[0], levels.back());
    // Compared by id; if no badge belongs to the current level, no cell is marked.
    cell.mCurrent.SetActive(current && current->id == badges[i]->id);
  });
}
