// Marks ships by the group that they sail in.
#include "career/stage/stage_ships.h"

#include "career/PveCareerMainUI.h"
#include "core/lookups/ship_names.h"
#include "data/global/career/stages.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "tables/StdCampaignAIGroup.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdWarshipAI.h"
#include "tables/StdWarshipAIObject.h"

// Fills the cells for a stage's ships: enemies, places of the line-up and counters by type. An AI
// group lists its ships as text with bars between the ids, and IsIn compares whole parts, so 12 is
// not found in 112|120; the enemies' badges and the StageMark both rest on it. A touch goes to
// PveCareerMainUI, which is asked for the ship's page or for the choice of ships.
static bool IsIn(const std::string& ids, int warshipId) { return Split(ids, "|").Contains(ToText(warshipId)); }

void StageMark::Show(int aiGroup, int warshipId) {
  constexpr int kEscort = 1, kBuff = 2;   // npcType
  const auto group = aiGroup ? GetMetaData<StdCampaignAIGroup>(aiGroup) : Row<StdCampaignAIGroup>();
  // The ship has to be listed in warShipID3 and its group be of one of the two kinds. Group 0 is
  // not looked up, and callers use it to clear the mark.
  const bool isMarked =
      group && IsIn(group->warShipID3, warshipId) && (group->npcType == kEscort || group->npcType == kBuff);
  SetRootActive(isMarked);
  if (!isMarked) return;
  mSign->spriteName = group->npcType == kBuff ? "BUFF" : "护送";
  mWord->text = Localise(group->npcType == kBuff ? "BUFF" : "ID_PveCarrer_Escort");
}

// Enemies

void MapCarrerEnemyItem::UpdateItem(const PVECarrerAIShipData& ships, int aiGroup) {
  mShips = ships;
  const int id = ships.StdShipAi->warshipID;
  const auto group = GetMetaData<StdCampaignAIGroup>(aiGroup);
  // warShipID2 is asked first, so a ship in both lists gets that list's badge.
  mDiffType->spriteName = !group                        ? ""
                          : IsIn(group->warShipID2, id) ? "精英标识"
                          : IsIn(group->warShipID1, id) ? "boss标识"
                                                        : "";
  mMark->Show(aiGroup, id);
  mShip->SetData(*ships.StdShipAi, ships.AiObj);
  // A single ship carries no number; three show x3.
  mShipNum.SetActive(ships.Num > 1);
  mShipNumLabel->text = Format("x{0}", ships.Num);
}
void MapCarrerEnemyItem::ClickOpenShipInfo() {
  Owner<PveCareerMainUI>().ShowPVEShipInfoPanel({mShips.StdShipAi, mShips.AiObj, PveCarrerOpenShipParam::Enemy, mRoot});
}

// The line-up

void MapCareerAddShipItem::UpdateItem(const ShipAddData& place) {
  mPlace = place;
  const bool isAI = place.mDataType == ShipAddData::AIShip;
  mEmptyLabel->text = Localise("ID_PVECarrer_AddShipTips");
  mEmpty.SetActive(!place.mShipId);
  mShip.SetActive(place.mShipId != 0);
  mRole.SetActive(place.mDataType == ShipAddData::Leader);
  mAssit.SetActive(place.mDataType == ShipAddData::Assist);
  mLock.SetActive(isAI);
  // mShipId is the key of a StdWarshipAI row just for an AIShip. For other places the row stays
  // empty, which clears the mark and leads to the player's own ships, sought by mShipuid.
  const auto ship = isAI ? GetMetaData<StdWarshipAI>(place.mShipId) : Row<StdWarshipAI>();
  mMark->Show(ship ? place.mAiGroup : 0, ship ? ship->warshipID : 0);
  if (ship)
    mShip->SetData(*ship, place.mAiObj);
  else if (const auto own = Datas<Warships>().GetWarship(place.mShipuid))
    mShip->SetData(*own);
}
// Both touch areas, the ship and the empty place, end here. Without an AI row the choice of ships
// opens, so a place can be filled or changed the same way.
void MapCareerAddShipItem::ClickShip() {
  const auto ship =
      mPlace.mDataType == ShipAddData::AIShip ? GetMetaData<StdWarshipAI>(mPlace.mShipId) : Row<StdWarshipAI>();
  if (ship)
    Owner<PveCareerMainUI>().ShowPVEShipInfoPanel({ship, mPlace.mAiObj, PveCarrerOpenShipParam::Friend, mRoot});
  else
    Owner<PveCareerMainUI>().ShowPVESelectedView();
}

// Types

void MapShipTypeItem::UpdateItem(int type, int num) {
  mSign->spriteName = PlayerShipHelper::GetNewShipType_D(type);
  mLabel->text = ToText(num);
}
void MapShipTypeItem::UpdateItem(int type, int num, int limitNum) {
  UpdateItem(type, num);
  // Reaching the limit is allowed: 2 of 2 stays plain, and 3 of 2 gets the red colour tag.
  mLabel->text = Format(num > limitNum ? "[ff0000]{0}/{1}" : "{0}/{1}", num, limitNum);
}
void ShowTypeLimits(GUIGrid<MapShipTypeItem>& counters, const StdCampaignCheckPoint& stage,
                    const Dict<int, int>& types) {
  List<int> taken;
  // Types count from 1, and a limit of 0 leaves one out: limits of 2, 0 and 1 for the first three
  // take 1 and 3.
  for (int type = 1; type <= kLimitedTypes; ++type)
    if (MostShipsOfType(stage, type)) taken.push_back(type);
  counters.Fill(taken.size(), [&](MapShipTypeItem& counter, int i) {
    // A type that no ship has is missing from types, and its counter shows 0.
    const int* count = types.TryGet(taken[i]);
    counter.UpdateItem(taken[i], count ? *count : 0, MostShipsOfType(stage, taken[i]));
  });
}
