// Lists recipes: first what can be made, then by stars and quality.
#include "ships/storage/StorgaeComposeUILogic.h"

#include "core/lookups/items.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/tables/feature_ids.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ITEM.h"
#include "messages/WARSHIP.h"
#include "tables/StdItemCompose.h"
#include "tables/StdItemComposeRank.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/lobby_entries.h"
#include "ui/common/rewards.h"

// Lists the recipes of the chosen kind that match the search, and opens a dialog for the one that
// is touched. SortRecipes settles the order in mSorted when the tab opens or the kind changes.
// ReloadDatas only filters that list into mCardDatas and counts anew, so cards don't jump about
// while materials come and go. Cells refer to mCardDatas by their index, so it is filled before
// the grid.
const TemplateOf<StorgaeComposeUILogic> kTemplate{"StorageFrameSub/CompseSub"};
const LobbyEntry kEntry{"ComposeButton", "ID_StorageCompose_CLHC1", "StorgaeComposeUILogic",
                        FunctionPreviewHelper::CaiLiaoDuiHuan};

List<StorgaeComposeUILogic::Kind> StorgaeComposeUILogic::Kinds() {
  List<Kind> kinds{{kAll, Localise("ID_ALL")}};
  for (const auto& row : SortedBy(&StdItemComposeRank::Rank, EveryRow<StdItemComposeRank>()))
    kinds.push_back({row->ID, Localise(row->Classify_Describe)});
  return kinds;
}

void StorgaeComposeUILogic::OnOpen(const Any& param) {
  const int* kind = param.TryGet<int>();
  // An unknown kind is ignored, and the last selection stays.
  if (kind && AnyOf(Kinds(), [=](const Kind& known) { return known.id == *kind; })) mCurrentSelect = *kind;
  mComposeDialog->Close();
  SortRecipes();
  ShowKinds();
  StorageTab::OnOpen(param);
}
void StorgaeComposeUILogic::ShowUI(const Any& Param) {
  SendToServerGetCurrency({WARSHIP::ECurrencyType_Stardust});
  StorageTab::ShowUI(Param);
}

void StorgaeComposeUILogic::ShowKinds() {
  const List<Kind> kinds = Kinds();
  // The grid counts positions while the selection is an id, so the id is searched for: kAll is at
  // 0, the first table row at 1.
  for (int i = 0; i < int(kinds.size()); ++i)
    if (kinds[i].id == mCurrentSelect) mSelectGrid.SetCurTagIndex(i);
  mSelectGrid.Fill(kinds.size(), [&](LabelledTag& tag, int i) { tag.mLabel->text = kinds[i].name; });
}
void StorgaeComposeUILogic::OnClickSelectType(int index) {
  // Kinds() gives the same order as when the tags were filled, so the position leads back to the
  // right id.
  mCurrentSelect = Kinds()[index].id;
  SortRecipes();
  ReloadDatas();
}

void StorgaeComposeUILogic::SortRecipes() {
  const HeldIngredients held;
  mSorted.clear();
  // Recipes whose product has no row in the item table are left out, as the cells and the order
  // both need it.
  for (const auto& row : EveryRow<StdItemCompose>())
    if (const auto target = GetMetaData<StdItem_Stuff>(row->Target_id))
      mSorted.push_back({row, target, held.GetCanComposeTimes(*row)});
  const auto order = [](const Recipe& recipe) {
    return std::tuple(recipe.times > 0, recipe.target->warshiporweapon_star, recipe.target->item_quality, recipe.times);
  };
  // Greater tuples come first: a 3-star product that can be made once stands before a 5-star one
  // that can't be made. Among the possible ones stars decide, then quality, then the number of
  // times.
  Sort(mSorted, [&](const Recipe& a, const Recipe& b) { return order(a) > order(b); });
}

void StorgaeComposeUILogic::ReloadDatas() {
  // Counted again, because the times in mSorted date from the last sorting.
  mHeld = HeldIngredients();
  mCardDatas.clear();
  for (const auto& [row, target, times] : mSorted)
    if ((mCurrentSelect == kAll || row->Classify == mCurrentSelect) && Datas<Storage>().IsSearched(target->item_name))
      mCardDatas.push_back({row, target, mHeld.GetCanComposeTimes(*row)});
  mItemGrid.Fill(mCardDatas.size());
  ShowSearchTips(mCardDatas.empty());
}

void StorgaeComposeUILogic::ShowRecipe(StorageComposeItemCell& cell, int row) {
  cell.UpdateItem(mCardDatas[row], mHeld.GetItemCount(mCardDatas[row].target->id));
}

void StorgaeComposeUILogic::OnComposeUpdate(const PROTO_ITEM::TSM_ITEM_COMPOSE& made) {
  mComposeDialog->Close();
  ReloadDatas();
  const ItemToastData item{.itemId = int(made.StdItemId), .mNumber = int(made.Count)};
  // A product without a table row gets no toast.
  if (GetMetaData<StdItem_Stuff>(item.itemId)) ShowItemToast({ToastData{.mItemToastData = item}});
}

StorgaeComposeUILogic::StorageComposeItemCell::StorageComposeItemCell()
    : ItemCell({"StuffIcon", "StuffName", "StuffCounter", "StageStar", "LimitTime?", "LimitTimeValue?"}) {}

void StorgaeComposeUILogic::StorageComposeItemCell::UpdateItem(const Recipe& recipe, int held) {
  ShowItem(std::uint32_t(recipe.target->id), held > 0 ? ToText(held) : "");
  const bool isExperience = GameUtil::ItemIsExpMember(*recipe.target);
  mStuffQuality->spriteName = GameUtil::GoodsFrame(recipe.target->item_quality);
  mExpSprite.SetActive(isExperience);
  if (isExperience) mStar.SetActive(false);
  mCanCompseSprite.SetActive(recipe.times < 1);
}
void StorgaeComposeUILogic::StorageComposeItemCell::OnClick() {
  auto& owner = Owner<StorgaeComposeUILogic>();
  owner.mComposeDialog->Show(owner.mCardDatas[Index()].row);
}
