// Sea and level first, then the stages, then the one that is next.
#include "career/chart/MapCareerArean.h"

#include "career/PveCareerMainUI.h"
#include "core/device/path_manager.h"
#include "core/scenes/scene_objects.h"
#include "data/global/career/career.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/career/career.h"
#include "messages/PROTO_MYCAREER.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdCampaignSeaArea.h"
using namespace PROTO_MYCAREER;

// Settles what the chart shows, in an order that matters: the sea, then the level, then the
// stages, as each step reads the one before. RefershUI does this for the first showing and for the
// server's answers; SetSelectedArean and SetDiffType do it for the player's choices, which also
// ask the server for stages. The current stage goes to PveCareerMainUI, which comes back with Mark
// to light it. mShownArea and mShownDiff tell SetMapItems whether its stages are still the right
// ones.
static List<int> LevelsOf(const StdCampaignSeaArea& area) {   // that are open to the player
  List<int> levels;
  for (const auto& [level, exists] :
       {std::pair(EDiffType_Normal, area.ordinary), {EDiffType_Diff, area.high}, {EDiffType_Hell, area.hard}})
    if (exists == 1 && Datas<Career>().IsDiffCanOpen(area.serialID, level)) levels.push_back(level);
  return levels;
}

void MapCareerArean::ShowUI(const Any& param) {
  // Emptied first, since RefershUI looks for the sea where the player goes on only while there is
  // none.
  mArea = Row<StdCampaignSeaArea>();
  mCurrent = Row<StdCampaignCheckPoint>();
  Screen::ShowUI(param);
  RefershUI(false);
  if (mArea) AskForStages();
}

void MapCareerArean::RefershUI(bool reset) {
  // An answer from the server must not change the level that the player looks at, and a level
  // taken from the next stage mustn't be overwritten by the first open one. Only a sea found
  // without such a stage starts with its first level.
  bool isLevelNew = !reset;
  if (const auto next = mArea ? Row<StdCampaignCheckPoint>() : Datas<Career>().GetNearUnLockArean()) {
    mArea = GetMetaData<StdCampaignSeaArea>(next->serialNumber);
    if (mArea) {
      mDiff = next->difficultyLevel;
      isLevelNew = false;
    }
  }
  // Without a next stage the first open sea is shown. If none is open, nothing is drawn, as all
  // the steps below read mArea.
  if (const auto open = Datas<Career>().GetUnLockCampaignSeaAreas(); !mArea && !open.empty()) mArea = open[0];
  if (!mArea) return;
  PickLevel(isLevelNew);
  ShowList(false);
  SetMapItems(reset);
  SetButtonInfos();
}

void MapCareerArean::AskForStages() { SendServerPVECareerAreanInfo(std::uint32_t(mArea->serialID), mDiff); }

// Levels of difficulty

void MapCareerArean::PickLevel(bool anew) {
  const auto levels = LevelsOf(*mArea);
  // Even a level that should be kept gives way if it isn't open in this sea: coming from a hard
  // sea to one with only the normal level open, mDiff becomes normal. With no level open it stays
  // as it is.
  if ((anew || !Datas<Career>().IsDiffCanOpen(mArea->serialID, mDiff)) && !levels.empty()) mDiff = levels[0];
  ShowLevels();
}
void MapCareerArean::ShowLevels() {
  constexpr float kLevel = 88, kEdge = 6;
  // Comes before the cells are filled, as they ask for their red points there.
  Datas<Career>().ClearLockRedPoint(mArea->serialID, mDiff);
  const auto levels = LevelsOf(*mArea);
  // Three levels make 3 * 88 + 6 = 270.
  mLevelGround->width = kLevel * float(levels.size()) + kEdge;
  mLevelGround.SetActive(!levels.empty());
  mLevels.Fill(levels.size(), [&](Level& cell, int i) {
    cell.mDifficulty = levels[i];
    cell.mLabel->text = Localise(Format("ID_PVECarrer_Diff{0}", levels[i]));
    cell.mToggle->SetQuietly(levels[i] == mDiff);
    cell.mRedPoint.SetActive(levels[i] > EDiffType_Normal &&
                             Datas<Career>().GetUnLockRedPointByArean(mArea->serialID, levels[i]));
  });
  GameUtil::CreateParticle2(mEffect, mDiff == EDiffType_Diff   ? "Vorsk_ui_PveCareerMainFrame_diyu_kunnan"
                                     : mDiff == EDiffType_Hell ? "Vorsk_ui_PveCareerMainFrame_diyu_diyu"
                                                               : "");
}
void MapCareerArean::Level::OnClick() { Owner<MapCareerArean>().SetDiffType(mDifficulty); }
void MapCareerArean::SetDiffType(int difficulty) {
  const bool isNew = mDiff != difficulty;
  mDiff = difficulty;
  // A click on the level already shown asks for nothing. The request carries mDiff, so that has to
  // be set before.
  if (isNew) AskForStages();
  ShowLevels();
  SetMapItems(false);
}

// Seas

void MapCareerArean::SetAreans() {
  constexpr float kSea = 47, kEdge = 14;
  // The sea being shown is left out, as the button above the list bears its name.
  const auto others = Where(Datas<Career>().GetUnLockCampaignSeaAreas(),
                            [this](auto& area) { return area->serialID != mArea->serialID; });
  const auto hasNews = [](auto& area) { return Datas<Career>().GetUnLockRedPointByArean(area->serialID, -1); };
  mListGround->height = kSea * float(others.size()) + kEdge;
  mAreans.Fill(others.size(), [&](Sea& cell, int i) {
    cell.mArea = others[i];
    cell.mLabel->text = ToText(others[i]->name);
    cell.mRedPoint.SetActive(hasNews(others[i]));
  });
  mCurArea.SetText(ToText(mArea->name));
  // The button's red point stands for the whole list while that is closed; once open, the cells
  // show their own. ShowList therefore switches the list before it calls SetAreans.
  mAreanRedPoint.SetActive(!mAreanList.IsActive() && AnyOf(others, hasNews));
}
void MapCareerArean::ShowList(bool isOpen) {
  mAreanList.SetActive(isOpen);
  SetAreans();
}
void MapCareerArean::Sea::OnClick() { Owner<MapCareerArean>().SetSelectedArean(mArea); }
void MapCareerArean::SetSelectedArean(const Row<StdCampaignSeaArea>& area) {
  // `area` may be the mArea of a cell that ShowList fills anew below, so it is copied first and
  // not read again.
  mArea = area;
  // Before the request, which has to name a level that is open in the new sea.
  PickLevel(false);
  AskForStages();
  ShowList(false);
  SetMapItems(false);
  SetButtonInfos();
}

static int PlaceOf(const List<Row<StdCampaignSeaArea>>& open, int area) {   // -1: it isn't open
  for (int i = 0; i < int(open.size()); ++i)
    if (open[i]->serialID == area) return i;
  return -1;
}
void MapCareerArean::SetButtonInfos() {
  const auto open = Datas<Career>().GetUnLockCampaignSeaAreas();
  const int place = PlaceOf(open, mArea->serialID);
  // At the first sea the button back disappears, while at the last one the button forward stays
  // but is disabled. For a sea that isn't open, place is -1 and both are off.
  mPreButton.SetActive(place >= 1);
  mNextButton->isEnabled = place >= 0 && place + 1 < int(open.size());
}
void MapCareerArean::GoBy(int seas) {
  const auto open = Datas<Career>().GetUnLockCampaignSeaAreas();
  const int place = PlaceOf(open, mArea->serialID), next = place + seas;
  if (place >= 0 && next >= 0 && next < int(open.size())) SetSelectedArean(open[next]);
}

// Stages

void MapCareerArean::SetMapItems(bool reset) {
  // Compares with what was shown last and notes the new sea in one go. In the next line the
  // exchange stands first, before any ||, so the level is noted too, whatever the other tests
  // give.
  const bool isOther = std::exchange(mShownArea, mArea->serialID) != mArea->serialID;
  reset |= std::exchange(mShownDiff, mDiff) != mDiff || isOther || !mCurrent;
  mMapTexture->path = PathManager::GetGUITexturePath("Carrer/" + mArea->mapImage);
  if (reset) {
    mStages = GetCarrerMapDatasByDiffType(mArea->serialID, mDiff);
    const auto next = Datas<Career>().GetNearUnLockPoint(mArea->serialID, mDiff);
    // If the career names no next stage here, the player starts from the first one.
    if (!mStages.empty()) mCurrent = next ? next : mStages[0];
  }
  mPoints.Fill(mStages.size(), [this](MapCareerItem& cell, int i) {
    cell.UpdateItem(mStages[i]);
    cell.SetLine(i + 1 < int(mStages.size()) ? mStages[i + 1] : Row<StdCampaignCheckPoint>());
  });
  // Comes after the cells are filled, since the call leads back to Mark, which goes through them.
  if (mCurrent) Owner<PveCareerMainUI>().ChageMapPoint(mCurrent);
}
void MapCareerArean::Mark(int stageId) {
  // Each cell gets the id, so that the one lit before goes out.
  for (int i = 0; i < mPoints.Size(); ++i) mPoints[i].SetSelected(stageId);
}
