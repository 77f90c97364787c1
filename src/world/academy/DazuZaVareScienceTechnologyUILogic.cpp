/*
 * Draws the sciences of one field as a tree and opens the dialog of the one that is clicked.
 * ShowUI asks for the country's list, and news runs ReloadDatas, which fills the tabs, takes the
 * field of the current tab, then fills, joins and places its cells. A click on a tab goes the same
 * way, so the tab's index is all that is kept of the choice. Tabs and field both come from one
 * call of Fields and therefore agree.
 */
#include "world/academy/DazuZaVareScienceTechnologyUILogic.h"

#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/sciences.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/sciences.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGScience.h"
#include "tables/StdSLGScienceType.h"
#include "ui/common/help.h"
#include "world/academy/DazuZaVareScienceDialogUILogic.h"

const TemplateOf<DazuZaVareScienceTechnologyUILogic> kTemplate{"DazuZaVarescienceTechnologyFrame"};

DazuZaVareScienceTechnologyUILogic::DazuZaVareScienceTechnologyUILogic()
    : mNews(this, &DazuZaVareScienceTechnologyUILogic::ReloadDatas, OnDelegateReciveSLGScienceList,
            OnDelegateReciveSLGScienceInfo, OnDelegateReciveSLGCountrySelfRoleInfo) {}

void DazuZaVareScienceTechnologyUILogic::ShowUI(const Any& param) {
  if (const auto role = Datas<Countries>().CountryRoleInfo()) SendGetSLGScienceList(role->CountryID);
  Screen::ShowUI(param);
}

// Leaves out empty fields, so a tab's index isn't the field's id: with fields 1, 2 and 4 and no
// science in 2, index 1 is field 4.
static List<Row<StdSLGScienceType>> Fields() {   // that have sciences
  return SortedBy(&StdSLGScienceType::id, RowsWhere<StdSLGScienceType>([](const StdSLGScienceType& field) {
    return bool(FirstRow(&StdSLGScience::Type, field.id));
  }));
}
void DazuZaVareScienceTechnologyUILogic::ReloadDatas() {
  const auto fields = Fields();
  mTabs.Fill(fields.size(), [&](Tab& tab, int i) {
    tab.mLabel->text = ToText(fields[i]->TapName);
    tab.mIcon->spriteName = fields[i]->TapIcon;
  });
  if (const auto& self = Datas<Countries>().SLGMyRoleInfo)
    mDonateCount->text =
        Localise("ID_TodayDonateCountDesc", self->Counter_DayDonate_Item + self->Counter_DayDonate_Money,
                 self->MaxCounter_DayDonate_Item + self->MaxCounter_DayDonate_Money);
  // Without fields there is nothing the tab's index could point to.
  if (fields.empty()) return;
  const auto field = fields[std::size_t(mTabs.CurTagIndex())];
  const auto sciences = RowsWhere(&StdSLGScience::Type, field->id);
  const bool isOnePreferred = Datas<CountrySciences>().CheckSLGScienceHavePriority();
  // Set before the cells are placed, because their positions are worked out from it: 5 columns of
  // 240 make 1200.
  mTreePanel->width = float(field->Width * field->ScienceNum);
  mTree.Fill(sciences.size(), [&](Science& cell, int i) {
    cell.Show(sciences[i], isOnePreferred);
    cell.Join(float(field->Width));
  });
  // BornX counts from the left edge and positions from the middle: 120 in a panel of 1200 becomes
  // -480. Cells and sciences share one order, so one index serves both.
  for (int i = 0; i < mTree.Size(); ++i)   // where the rules put it, not in a grid
    mTree[i].GetGameObject()->position = {float(sciences[std::size_t(i)]->BornX) - mTreePanel->width / 2,
                                          sciences[std::size_t(i)]->BornY, 0};
}
void DazuZaVareScienceTechnologyUILogic::OnClickTage(int) {
  ReloadDatas();
  // Only on a click: news redraws the tree too, and shouldn't move what the player is looking at.
  mScroll->ResetPosition();
}

// Lines reach halfway to the next column.
void DazuZaVareScienceTechnologyUILogic::Science::Join(float step) {
  constexpr float kHalfCell = 88;
  // With columns 240 apart, 120 - 88 leaves lines of 32. Their middle is at 104 and the fork at
  // 120, halfway to the next column; the left side mirrors this. Columns closer than 176 get no
  // line instead of a negative one.
  const float length = std::max(step / 2 - kHalfCell, 0.f);
  mLeft->width = mRight->width = length;
  mRight.Object().position.x = kHalfCell + length / 2;
  mRightFork->position.x = kHalfCell + length;
  mLeft.Object().position.x = -mRight.Object().position.x;
  mLeftFork->position.x = -mRightFork->position.x;
}
void DazuZaVareScienceTechnologyUILogic::Science::Show(const Row<StdSLGScience>& science, bool isOtherPreferred) {
  const auto own = Datas<CountrySciences>().GetSLGScienceInfo(science->id);
  const int level = own ? int(own->Lv) : 0;
  // A science off the middle row, with BornY other than 0, needs a fork to get back to it.
  const bool isPreferred = own && own->Is_Priority, isFork = science->BornY != 0, isFirst = science->PreScienceid1 <= 0;
  mId = science->id;
  mIcon->spriteName = science->icon;
  mName->text = ToText(science->ScienceName);
  mLevel->text = Format("{0}/{1}", level, science->LvMax);
  mProgress->Set(science->LvMax > 0 ? float(level) / float(science->LvMax) : 0);
  mFirstChoose.SetActive(isPreferred);
  mLocked.SetActive(!own);
  // isOtherPreferred is also true when this science is the preferred one, hence the second test.
  mFace.SetActive(own && (!isOtherPreferred || isPreferred));   // one can give to it
  mLeft.SetActive(!isFirst);
  mRight.SetActive(science->line != 0);
  mLeftFork.SetActive(isFork && !isFirst);
  mRightFork.SetActive(isFork && science->line != 0);
  // Halfway between the cell and the middle row: a cell at height 80 has its forks at -40, seen
  // from itself.
  for (const Node* bar : {&mLeftFork, &mRightFork}) (*bar)->position.y = -float(science->BornY) / 2;
}
void DazuZaVareScienceTechnologyUILogic::Science::OnClickTreeItem() { Open<DazuZaVareScienceDialogUILogic>(mId); }
void DazuZaVareScienceTechnologyUILogic::OnClickInfoBtn() { ShowHelp("ID_DazuZaVareScienceHelpText"); }
