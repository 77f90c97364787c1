// Compares the cards of a suit with what each bonus wants.
#include "ships/stars/PnlSuits.h"

#include "data/global/ships/star_cards.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "ships/stars/StarAtlasUILogic.h"
#include "tables/StdStarAtlasCollect.h"

// Counts the cards of one suit in the current map and marks which bonuses that number reaches. The
// suit comes with the opening and stays as it was if none is given. Showing and hiding both report
// to the owning screen, which then redraws its places.
void PnlSuits::OnOpen(const Any& param) {
  if (const int* suit = param.TryGet<int>()) mStarMapCardSuit = *suit;
}
void PnlSuits::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Comes after Screen::ShowUI, because OnSidePanel asks whether this panel is visible. HideUI
  // keeps the same order.
  Owner<StarAtlasUILogic>().OnSidePanel();
}
void PnlSuits::HideUI() {
  Screen::HideUI();
  Owner<StarAtlasUILogic>().OnSidePanel();
}

void PnlSuits::ReloadDatas() {
  const std::uint32_t map = Owner<StarAtlasUILogic>().StarAtlasId();
  const int count = CountOfSuit(map, mStarMapCardSuit);
  const auto bonuses = SortedBy(&StdStarAtlasCollect::starCollectNub,
                                RowsWhere<StdStarAtlasCollect>([&](const StdStarAtlasCollect& row) {
                                  return row.starCollectType == mStarMapCardSuit && row.starAtlasID == int(map);
                                }));
  mSprSuitIcon->spriteName = StarSuitSprite(mStarMapCardSuit);
  // The last bonus after sorting gives the goal; without bonuses only the bare count is shown.
  mLblSuitCount->text = bonuses.empty()
                            ? ToText(count)
                            : Localise("ID_StarMap_MapSuitUlockNumText", count, bonuses.back()->starCollectNub);
  mBonuses.Fill(bonuses.size(), [&](SuitUlockSkillItem& cell, int i) {
    // With 4 cards and needs of 2, 4 and 6, the first two are lit and the third is grey.
    const bool isUnlocked = count >= bonuses[i]->starCollectNub;
    const Colour4 tint = isUnlocked ? Colour4{} : Colour4{0.5f, 0.5f, 0.5f, 1};
    cell.mMark->spriteName = isUnlocked ? "star" : "nostar";
    cell.mLblUlockNeedNum->text = Localise("ID_StarMap_MapSuitUlockNeedNumText", bonuses[i]->starCollectNub);
    cell.mLblDes->text = bonuses[i]->starLelSkillDescribe;
    cell.mLblUlockNeedNum->color = cell.mLblDes->color = tint;
  });
}
