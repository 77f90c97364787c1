// Shows a stage from the rules and the store, and asks for its fights.
#include "career/stage/MapCareerInfo.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "data/global/career/stages.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "handlers/career/career.h"
#include "tables/StdCampaignAward.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarshipAI.h"
#include "ui/common/QuickUI.h"
#include "ui/lists/reading.h"

// Draws one stage and turns its two buttons into requests for a fight. SetStage keeps the row, and
// ReloadDatas rebuilds the texts, enemies, line-up, prizes and buttons from it and from the store;
// UpdateMine can also run alone when just the line-up has changed. The helpers read mStage without
// a test, so a stage has to be set before they run, while ReloadDatas returns early without one.
// Both kinds of fight send the same message, told apart by a 0 or a 1.
void MapCareerInfo::SetStage(const Row<StdCampaignCheckPoint>& stage) {
  // The exchange stores the new row and hands back the old one, so the page returns to its start
  // for a different stage but keeps its place when the same one is set again.
  if (std::exchange(mStage, stage) != stage) ReadFromStart(*mRoot);
  ShowUI();
}

void MapCareerInfo::ReloadDatas() {
  if (!mStage) return;
  mTitle->text = ToText(mStage->name);
  mLimitDesc->text = ToText(mStage->text);
  ShowEnemies();
  UpdateMine();
  const bool isPassed = StateOf(*mStage).isPassed;
  // First-pass prizes drop out once the stage is passed, since they can't be won again.
  const auto awards = Where(GetCampaignAwardList(mStage->awardGroup),
                            [&](auto& award) { return !isPassed || award->awardType != FirstPassAward; });
  mRewards.Fill(awards.size(), [&](CarrerRwardTypeItem& cell, int i) { cell.UpdateItem(*awards[i]); });
  ShowButtons();
}

void MapCareerInfo::ShowEnemies() {
  const auto enemies = GetAIGroupList(std::uint32_t(mStage->AIGroup2), true);
  mEnemies.Fill(enemies.size(),
                [&](MapCarrerEnemyItem& cell, int i) { cell.UpdateItem(enemies[i], mStage->AIGroup2); });
  // Numbers are added up by type: 3 ships of type 2, 1 of type 1 and 2 more of type 2 give {2, 5}
  // and {1, 1}.
  List<std::pair<int, int>> types;   // in the order in which they appear
  for (const auto& enemy : enemies) {
    const int type = enemy.StdShipAi->type;
    const auto known = std::ranges::find(types, type, &std::pair<int, int>::first);
    if (known == types.end())
      types.push_back({type, enemy.Num});
    else
      known->second += enemy.Num;
  }
  mEnemyTypes.Fill(types.size(),
                   [&](MapShipTypeItem& counter, int i) { counter.UpdateItem(types[i].first, types[i].second); });
  // Measured after the grid is filled, so that the bounds are those of the new cells. The arrows
  // show when these are wider than the visible region, whose width is z.
  const Bounds content = mEnemies.GetParentScrollView()->ContentBounds();
  const bool isWide = content.Size().x > mEnemies.GetParentScrollView()->GetPanel().FinalClipRegion().z;
  mLeft.SetActive(isWide);
  mRight.SetActive(isWide);
}
void MapCareerInfo::Page(int pages) {
  const auto scroll = mEnemies.GetParentScrollView();
  // A page is one visible width: at 600, Page(1) moves the content by -600 and brings in what lies
  // to the right. The next call pulls it back if that went past an end.
  scroll->MoveRelative({-float(pages) * scroll->GetPanel().FinalClipRegion().z, 0, 0});
  scroll->RestrictWithinBounds(true);
}

void MapCareerInfo::UpdateMine() {
  const auto& lineUp = Datas<Career>().GetShipAddDatas(mStage);
  mMine.Fill(lineUp.size(), [&](MapCareerAddShipItem& cell, int i) { cell.UpdateItem(lineUp[i]); });
  ShowTypeLimits(mMineTypes, *mStage, TypesInLineUp(mStage));
}
void MapCareerInfo::OnUpdate() {
  for (int i = 0; i < mMine.Size(); ++i) mMine[i].Update();
}

// The fight

void MapCareerInfo::ShowButtons() {
  const StageState state = StateOf(*mStage);
  mFightCount.SetActive(mStage->type != NormalStage);
  mFightCount->text = state.isPassed ? Localise("ID_PVECarrer_BattleNum", state.fightsLeft) : "";
  mFuel->text = ToText(mStage->fuelOil);
  mItems->text = Format("{0}/{1}", Datas<Storage>().GetStuffCountByStdID(std::uint32_t(mStage->item)), mStage->itemNum);
  if (const auto item = GetMetaData<StdItem_Stuff>(mStage->item))
    mItemIcon->path = GameUtil::GetItemTexture2DPath(*item);
  mBattle.SetActive(state.isUnlocked);
  // A wipe-out is offered for a stage already passed, and only if it has a price of at least one
  // item.
  mWipeOut.SetActive(state.isUnlocked && state.isPassed && mStage->itemNum >= 1);
}

void MapCareerInfo::StartBattle() {
  // The obstacle is the key of a text, and empty when nothing stands in the way.
  if (const std::string obstacle = ObstacleToBattle(mStage); !obstacle.empty())
    return ShowToast(Localise(obstacle, PlacesToFill(*mStage)), Refusal);
  const Sortie sortie = SortieFor(mStage);
  SendServerPVECareerBattleStart(std::uint32_t(mStage->id), sortie.mainShip, 0, sortie.others);
}

void MapCareerInfo::StartWipeOut() {
  if (mStage->open == kClosedStage) return ShowMessageError("ID_PveCarrer_NotOpen");
  // Asked before ObstacleToAnotherFight, so a player who lacks both items and fights gets this
  // dialog, whose OK leads to another page, and not the plain error.
  if (!Datas<Storage>().IsItemCountEnough(std::uint32_t(mStage->item), std::uint32_t(mStage->itemNum)))
    return ShowDialog(DialogData(
        Localise("ID_PVECarrer_Error_ItemLockTips"), Localise("ID_OK"), [] { QuickUI::ShowQuickUI(QuickUI_RenWu); },
        Localise("ID_Cancel")));
  if (const std::string obstacle = ObstacleToAnotherFight(*mStage); !obstacle.empty())
    return ShowMessageError(obstacle);
  const Sortie sortie = SortieFor(mStage);
  SendServerPVECareerBattleStart(std::uint32_t(mStage->id), sortie.mainShip, 1, sortie.others);
}
