// Boxes that the rules don't have are left out.
#include "guild/boss/GuildBossAwardUILogic.h"

#include "core/device/path_manager.h"
#include "data/tables/hunts.h"
#include "engine/lang/localise.h"
#include "guild/prize_columns.h"
#include "tables/StdFleetBossLayerAward.h"
#include "ui/cells/prizes.h"

// Lists up to two boxes, the one given to OnOpen() and the one with the next id, each with its
// personal and its guild prizes. ReloadDatas() gathers the ids first and then fills one cell for
// each through UpdateInfo().
const TemplateOf<GuildBossAwardUILogic> kTemplate{"GuildFrameSub/GuildBossAward"};

void GuildBossAwardUILogic::OnOpen(const Any& param) {
  if (const int* box = param.TryGet<int>()) mStdFleetBossLayerAwardID = *box;
}
void GuildBossAwardUILogic::ReloadDatas() {
  List<int> boxes;
  // Relies on consecutive ids: opened with 7 it tries 7 and 8, and if 8 has no row, one cell
  // remains.
  for (const int box : {mStdFleetBossLayerAwardID, mStdFleetBossLayerAwardID + 1})
    if (FindMetaData<StdFleetBossLayerAward>(box)) boxes.push_back(box);
  mBoxes.Fill(boxes.size(), [&](GuildBossAwardItem& cell, int i) { cell.UpdateInfo(boxes[i]); });
}
void GuildBossAwardUILogic::GuildBossAwardItem::UpdateInfo(int box) {
  // The row is read without a test, so callers must pass an id that exists, as ReloadDatas() makes
  // sure.
  const auto row = GetMetaData<StdFleetBossLayerAward>(box);
  mBoxTex->path = PathManager::GetItemIconPath(row->item_icon);
  mBoxName->text = Localise("ID_FleetBoss_LevelAward", LayerOfBox(box));
  ShowPrizes(mPersonalAward, PrizesIn(row, "DailyAward_{0}", "DailyAwardCount_{0}"));
  ShowPrizes(mFleetAward, PrizesIn(row, "SeasonAward_{0}", "SeasonAwardCount_{0}"));
}
