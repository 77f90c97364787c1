// Counts the player's own ships; of others the server tells how many they have.
#include "profile/ShipTypeRecords.h"

#include "core/device/path_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "profile/UserInfoData.h"
#include "tables/StdWarship.h"

// Builds the list of ship types with battles, wins and losses for one captain. ShowShipTypes takes
// the counts, leaves out types that are switched off, moves owned types to the front and has
// SetInfo fill a cell for each. Types run from 1 to 6 and serve directly as indexes, so the tables
// and Counts have seven places and place 0 is a filler.
static constexpr int kTypes = 6;
// Does not check its index: type must lie between 0 and kTypes.
static const char* PictureOf(int type) {
  static constexpr const char* kPictures[] = {"", "巡洋舰", "驱逐舰", "战列舰", "航母", "潜艇", "特殊"};
  return kPictures[type];
}
static const char* NameOf(int type) {
  static constexpr const char* kNames[] = {"",
                                           "ID_Ship_XunYangJian",
                                           "ID_Ship_QuZhuJian",
                                           "ID_Ship_ZhanLieJian",
                                           "ID_Ship_HangMu",
                                           "ID_Ship_QianTing",
                                           "ID_Ship_Special"};
  return kNames[type];
}

using Counts = std::array<int, kTypes + 1>;
// Counts by type the ships that have a table row, a type from 1 to 6, a rank other than 0 and no
// DueTime.
static Counts OwnShips() {   // those on loan don't count
  Counts counts{};
  for (const auto& ship : Datas<Warships>().GetWarshipList()) {
    const auto row = ship->GetStdWarship();
    if (row && row->type >= 1 && row->type <= kTypes && ship->Rank() != 0 && ship->Warship->DueTime == 0)
      ++counts[row->type];
  }
  return counts;
}
// A type that is switched off gets no cell, even if the captain owns such ships.
static bool IsThere(int type) {
  if (type == Ship_Type_HangMu) return GameUtil::IsFunctionActive(FunctionSwitch::Carriers);
  if (type == Ship_Type_QianTing) return GameUtil::IsFunctionActive(FunctionSwitch::Submarines);
  return true;
}

void ShowShipTypes(GUIGrid<WarshipStatisticsItem>& cells, const UserInfoData& profile) {
  const Counts counts = profile.IsPlayerSelf ? OwnShips() : profile.WarshipCountData;
  List<int> types;
  for (int type = 1; type <= kTypes; ++type)
    if (IsThere(type)) types.push_back(type);
  // Stable, so both groups stay in type order: with ships of types 2 and 5 only, the order becomes
  // 2, 5, 1, 3, 4, 6.
  std::stable_partition(types.begin(), types.end(), [&](int type) { return counts[type] > 0; });
  cells.Fill(types.size(),
             [&](WarshipStatisticsItem& cell, int i) { cell.SetInfo(types[i], counts[types[i]], profile); });
}

void WarshipStatisticsItem::SetInfo(int type, int owned, const UserInfoData& profile) {
  const bool isOwned = owned > 0;
  // No entry means no battles of this type, which gives zeros.
  const auto* totals = profile.UserInfoTotals.TryGet(type);
  const std::int64_t battles = totals ? totals->at(WARSHIP::E_WARSHIP_TOTAL_FightCount) : 0;
  const std::int64_t wins = totals ? totals->at(WARSHIP::E_WARSHIP_TOTAL_Win) : 0;
  mBGSprite->path = PathManager::GetShipCombatRecord(PictureOf(type));
  mWarshipType->spriteName = GameUtil::GetUIShipType(type, "J");
  mShipNameLabel->text = Localise(NameOf(type));
  mWarshipCombatNum->text = Format("{0}{1}", battles, Localise("ID_UserInfo_CanZhan"));
  mWarshipWin->text = Format("{0}{1}", wins, Localise("ID_UserInfo_Win"));
  // Every battle that is not a win counts here: 10 battles with 6 wins show 4.
  mWarshipLose->text = Format("{0}{1}", battles - wins, Localise("ID_UserInfo_Fail_1"));
  mOwnNum->text = Format("x{0}", owned);
  // The lock and the numbers exclude each other, so a type without ships hides its battles even
  // when there are some.
  mLock.SetActive(!isOwned);
  mCombatNumPanel.SetActive(isOwned);
  mOwnNum.SetActive(isOwned);
}
