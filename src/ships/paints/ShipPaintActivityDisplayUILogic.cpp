// Sorts paints onto their shelves, and leads to where the chosen one is had.
#include "ships/paints/ShipPaintActivityDisplayUILogic.h"

#include <cstdio>
#include <optional>

#include "core/doors/toasts.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/ships/skins.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "ships/paints/ShipPaintingUILogic.h"
#include "tables/StdPainting.h"
#include "tables/StdPaintingShow.h"
#include "ui/common/QuickUI.h"
#include "ui/lists/WrapContentEx.h"

// Shows paints on shelves, with the facts of the chosen one and ways to get or collect it. OnOpen
// settles the shelf and the paint, ReloadDatas builds both lists from them, and ShowChosen draws
// the marks, facts and buttons. Later presses change mTag or mPaint and pass through the same
// steps. The workshop behind is put away while this screen is open and brought back when it hides.
const TemplateOf<ShipPaintActivityDisplayUILogic> kTemplate{"ShipPaintFrameSub/PaintActivityDisplaySub"};

// Each paint on show stands on the shelf for all and on those in its tags: "2|5" gives AllPaints,
// 2 and 5. Tags that aren't numbers are skipped, and a paint with IsShow unset stands on none.
static List<int> ShelvesOf(const StdPaintingShow& paint) {
  List<int> shelves;
  if (!paint.IsShow) return shelves;
  shelves.push_back(AllPaints);
  for (const std::string& tag : Split(paint.TagType, "|"))
    if (int shelf = 0; TryParse(tag, shelf)) shelves.push_back(shelf);
  return shelves;
}
static List<int> Shelves() {
  List<int> shelves{AllPaints};
  for (const auto& row : EveryRow<StdPaintingShow>())
    for (const int shelf : ShelvesOf(*row))
      if (!shelves.Contains(shelf)) shelves.push_back(shelf);
  // Sorted by number, so the order of the tabs doesn't hang on the order of the table.
  Sort(shelves, std::less<>());
  return shelves;
}
static List<int> PaintsOn(int shelf) {
  List<int> paints;
  // Favourites keep the order of the player's list and aren't filtered by IsShow; they only need a
  // row in the table.
  if (shelf == FavouritePaints) {
    for (const std::uint32_t id : Datas<Skins>().SkinCollectList)
      if (FindMetaData<StdPaintingShow>(int(id))) paints.push_back(int(id));
    return paints;
  }
  for (const auto& row : SortedBy(&StdPaintingShow::Sort, RowsWhere<StdPaintingShow>([=](const StdPaintingShow& row) {
         return ShelvesOf(row).Contains(shelf);
       })))
    paints.push_back(row->Id);
  return paints;
}
static bool IsFavourite(int paint) { return Datas<Skins>().SkinCollectList.Contains(std::uint32_t(paint)); }

// Both times must be readable, and both limits belong to the sale. The server's clock counts, not
// the device's.
static bool IsOnSale(const StdPaintingShow& paint) {
  const auto start = ReadTime(paint.StartTime), end = ReadTime(paint.EndTime);
  const DateTime now = LocalTime(CurServerTime());
  return paint.IsHotSale == 1 && start && end && *start <= now && now <= *end;
}

void ShipPaintActivityDisplayUILogic::OnOpen(const Any& param) {
  const auto* paint = param.TryGet<Row<StdPainting>>();
  const int* shelf = param.TryGet<int>();
  // The favourites are accepted whether or not any paint carries their number as a tag. Any other
  // shelf must exist, or the screen opens with all paints.
  const bool isThere = shelf && (*shelf == FavouritePaints || Shelves().Contains(*shelf));
  mTag = isThere ? *shelf : AllPaints;
  // 0 leaves the choice to ReloadDatas.
  mPaint = paint && *paint ? (*paint)->id : 0;
}
void ShipPaintActivityDisplayUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mPaintingItems.ShowFromStart();
  // The list already starts at index 0, so scrolling is needed only for a paint further down.
  if (const auto place = std::find(mPaints.begin(), mPaints.end(), mPaint) - mPaints.begin(); mPaint && place > 0)
    mPaintingItems->Get<WrapContentEx>()->SmoothScrollToIndex(int(place));
  SendToServerSkinCollectList();
  Owner<ShipPaintingUILogic>().ShowBehind(false, false);
}
void ShipPaintActivityDisplayUILogic::HideUI() {
  Screen::HideUI();
  Owner<ShipPaintingUILogic>().ShowBehind(true, true);
}

void ShipPaintActivityDisplayUILogic::ReloadDatas() {
  mTags = Shelves();
  mTagButtons.SetCurTagIndex(int(std::find(mTags.begin(), mTags.end(), mTag) - mTags.begin()));
  mTagButtons.Fill(mTags.size(), [&](LabelledTag& tab, int i) {
    tab.mLabel->text = Localise("ID_PaintShowTagName_" + ToText(mTags[i]));
  });
  mMyCollectMax->text = Format("{0}/{1}", Datas<Skins>().SkinCollectList.size(), Datas<Skins>().SkinCollectListMax);
  mPaints = PaintsOn(mTag);
  // The choice survives a reload as long as the paint is still on the shelf. Otherwise the first
  // one is taken, or 0 on an empty shelf.
  if (!mPaints.Contains(mPaint)) mPaint = mPaints.empty() ? 0 : mPaints[0];
  mPaintingItems.Fill(mPaints.size());
  ShowChosen();
}
void ShipPaintActivityDisplayUILogic::OnClickSelectTag(int tag) {
  // Pressing the open tab again keeps the chosen paint and the scroll position.
  if (tag == mTag) return;
  mTag = tag;
  // Makes ReloadDatas choose the first paint of the new shelf, even if the old choice stands there
  // too.
  mPaint = 0;
  ReloadDatas();
  mPaintingItems.ShowFromStart();
}
void ShipPaintActivityDisplayUILogic::OnClickPaintItem(int paint) {
  mPaint = paint;
  ShowChosen();
}

void ShipPaintActivityDisplayUILogic::ShowPaint(PaintActivityDisplayItem& cell, int row) {
  const auto paint = FindMetaData<StdPainting>(mPaints[row]);
  const auto show = FindMetaData<StdPaintingShow>(mPaints[row]);
  // Set both ways, since a cell that was hidden for one row may be drawn again for another.
  cell.SetRootActive(bool(paint));
  if (!paint) return;
  cell.InitAlone(*paint);
  cell.ShowOnShip(Owner<ShipPaintingUILogic>().Filter().ship);
  cell.Hightlight(paint->id == mPaint);
  cell.mIsShoping.SetActive(show && IsOnSale(*show));
  cell.mDec.SetActive(paint->DecomGetItemNum > 0);
  cell.mDecCount->text = Format("x{0}", paint->DecomGetItemNum);
}

void ShipPaintActivityDisplayUILogic::ShowChosen() {
  // Only the marks are renewed here, by comparing ids, so a press doesn't have to fill the list
  // anew.
  for (int i = 0; i < mPaintingItems.Size(); ++i) mPaintingItems[i].Hightlight(mPaintingItems[i].PaintId() == mPaint);
  const auto paint = FindMetaData<StdPainting>(mPaint);
  mInfo.SetActive(bool(paint));
  mGetButton.SetActive(bool(paint));
  mCollectButton.SetActive(bool(paint));
  // With nothing chosen the buttons are hidden as well, so their handlers can count on a paint.
  if (!paint) return;
  mInfo->InitPaintInfo(*paint, PaintFacts::AsMade);
  mCollectButton.SetText(Localise(IsFavourite(mPaint) ? "ID_ShipPaintCancelCollect" : "ID_ShipPaintCollect"));
}

// What the workshop itself sells is shown in its strip.
void ShipPaintActivityDisplayUILogic::OnClickGet() {
  const auto show = FindMetaData<StdPaintingShow>(mPaint);
  const int jump = show ? show->GuideButton : 0;
  const auto paint = GetMetaData<StdPainting>(mPaint);
  const bool isHere = jump == QuickUI_TuZhuang;
  if (isHere && paint->painting_display != 0) {
    Close();
    return Owner<ShipPaintingUILogic>().Find(*paint);
  }
  // Reached in two cases: the paint points to the workshop but isn't displayed there, or its jump
  // isn't known. A paint without a row in the show table has jump 0.
  if (isHere || !QuickUI::HasQuickUI(jump)) return ShowToast(Localise("ID_PaintingShowNotQuick"));
  QuickUI::ShowQuickUI(jump);
}
void ShipPaintActivityDisplayUILogic::OnClickCollect() {
  // Asks for the opposite of the present state. The local list isn't touched here.
  SendToServerSkinCollect(std::uint32_t(mPaint), !IsFavourite(mPaint));
}
