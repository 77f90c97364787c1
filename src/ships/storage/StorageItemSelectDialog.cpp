// Ticks belong to places in the list: one thing may be offered in two amounts.
#include "ships/storage/StorageItemSelectDialog.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/skins.h"
#include "data/tables/queries.h"
#include "handlers/shops/paint_draws.h"
#include "messages/PROTO_ITEM.h"
#include "tables/StdItem_Select.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPaintingShopBox.h"
#include "tables/StdPaintingShopGift.h"
#include "tables/StdWeapon.h"
#include "ui/framework/touch.h"

// Offers a list of things to tick and sends the ticked ones to the server. The two public Show
// methods fill the same fields, one from a StdItem_Select row, the other from the gifts of a paint
// box, and both end in the private Show, which drops old ticks. From then on mPaintBox decides the
// way: if set, OK claims one gift and closes at once; if not, OK asks to open boxes and the dialog
// waits for OnChange. A touch on a cell goes to Tick, which redraws the grid.
const TemplateOf<SelectItemUILogic> kTemplate{"SelectItemFrame"};

void SelectItemUILogic::Show(const StdItem_Stuff& box, int count) {
  // The static Show hides the inherited overloads of that name, so the base class has to be named
  // here.
  Open<SelectItemUILogic>().StorageItemSelectDialog::Show(box.item_to_xxx_param1, box.id, count);
}

void StorageItemSelectDialog::Show(int selectId, int boxId, int count) {
  const auto row = GetMetaData<StdItem_Select>(selectId);
  List<std::int32_t> ids, counts;
  if (row) {
    ids = GetPropertyList<std::int32_t>(row, "item_id_");
    counts = GetPropertyList<std::int32_t>(row, "item_num_");
  }
  List<Choice> choices;
  // The first id or count that is not positive ends the list: ids 11, 12, 0, 13 give two choices,
  // and 13 is not reached.
  for (std::size_t i = 0; i < ids.size() && ids[i] > 0 && counts[i] > 0; ++i)
    choices.push_back({std::uint32_t(ids[i]), std::uint32_t(counts[i])});
  mGoodId = boxId;
  mCount = count;
  // An empty row sends the OK button to OpenBoxes, even if a paint box was shown here before.
  mPaintBox = Row<StdPaintingShopBox>();
  mCanClaim = true;
  Show(choices, row ? row->num : 1);   // a box without a choice stays shut
}

// ClaimPaint looks up its gift by place in a fresh list from here, so the order must match the one
// shown.
static List<Row<StdPaintingShopGift>> GiftsOf(const StdPaintingShopBox& box) {
  return RowsWhere(&StdPaintingShopGift::ShopGarage, box.Library);
}
void StorageItemSelectDialog::Show(const Row<StdPaintingShopBox>& box, bool isPreLook) {
  List<Choice> choices;
  for (const auto& gift : GiftsOf(*box)) choices.push_back({std::uint32_t(gift->ItemID), std::uint32_t(gift->ItemNum)});
  mPaintBox = box;
  mCanClaim = !isPreLook;
  Show(choices, 1);
}

// A part of another screen shows itself; a screen of its own is shown by the interface.
void StorageItemSelectDialog::Show(const List<Choice>& choices, int most) {
  mChoices = choices;
  mSelectMax = most;
  mTicked.clear();
  // Without this, a storage update for an earlier request could close the new choice.
  mIsAsked = false;
  if (mOwner || IsVisible()) ShowUI();
}

void StorageItemSelectDialog::ReloadDatas() {
  mGrid.Fill(mChoices.size(), [&](StorageItemSelectItem& cell, int i) { cell.Show(mChoices[i], mTicked.Contains(i)); });
  mOkButton.SetText(Localise(mPaintBox ? "ID_Receive" : "ID_Video_LoadTrue"));
  mOkButton.SetActive(mCanClaim);
  ShowCount();
}
void StorageItemSelectDialog::ShowCount() {
  mSelectCount->text = Format("{0} {1}/{2}", Localise("ID_Have_Selected"), mTicked.size(), mSelectMax);
}

// One tick too many takes the place of the oldest.
void StorageItemSelectDialog::Tick(int index) {
  if (std::erase(mTicked, index) == 0) {
    // With a limit of 2 and ticks 0 and 3, a touch on 5 drops 0 and leaves 3 and 5. The test for
    // an empty list matters for a limit of 0, where there is nothing to erase yet.
    if (int(mTicked.size()) >= mSelectMax && !mTicked.empty()) mTicked.erase(mTicked.begin());
    mTicked.push_back(index);
  }
  ReloadDatas();
}

void StorageItemSelectDialog::OnClickOK() { mPaintBox ? ClaimPaint() : OpenBoxes(); }
// The choice stays until the boxes go: the server may refuse.
void StorageItemSelectDialog::OpenBoxes() {
  // The number must match exactly: one tick out of two sends nothing.
  if (int(mTicked.size()) != mSelectMax) return ShowToast(Localise("ID_StorageItem_SelectCountLess"));
  List<Ref<PROTO_ITEM::SelectUnit>> chosen;
  for (const int i : mTicked)
    chosen.push_back(PROTO_ITEM::SelectUnit{.id = mChoices[i].itemId, .num = mChoices[i].count});
  mIsAsked = true;
  OnSendToServerUseSelectItem(std::uint32_t(mGoodId), chosen, std::uint32_t(mCount));
}
void StorageItemSelectDialog::OnChange(const StorageUpdataDate& change) {
  const bool isMany = change.ItemID == 0;   // the line was lost: perhaps he has opened them
  // Updates that come before the request leave the dialog open, as mIsAsked is still false.
  if (mIsAsked && (isMany || int(change.StdItemId) == mGoodId)) Close();
}
void StorageItemSelectDialog::ClaimPaint() {
  if (mTicked.empty()) return ShowToast(Localise("ID_430"), Refusal);
  // The limit is 1 for paints, so the first tick is the whole choice.
  const auto gift = GiftsOf(*mPaintBox)[mTicked[0]];
  ClaimPaintBox(std::uint32_t(mPaintBox->id), std::uint32_t(gift->id));
  Close();
}

StorageItemSelectDialog::StorageItemSelectItem::StorageItemSelectItem()
    : ItemCell({"Icon", "Name", "Number", "Star", "LimitTime?", "LimitTimeValue?"}) {}

void StorageItemSelectDialog::StorageItemSelectItem::Init() {   // a touch ticks it, so only a press explains
  AddPressCallback(mSelectButton, {this, &StorageItemSelectItem::OnPress});
}

void StorageItemSelectDialog::StorageItemSelectItem::Show(const Choice& choice, bool isTicked) {
  SetActive(ShowItem(choice.itemId, ToText(choice.count)));
  if (!Item()) return;
  const bool isExperience = GameUtil::ItemIsExpMember(Item());
  mButtonInfoSprite->SetAlpha(isTicked ? 1 : 0);
  mBG->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  mExpSprite.SetActive(isExperience);
  if (isExperience) mStar.SetActive(false);
  mGetLabel.SetActive(Item()->item_type == EItemType_Skin &&
                      Datas<Skins>().GetSkinItemByID(std::uint32_t(Item()->item_to_xxx_param1)));
  mPreviewButton.SetActive(GameUtil::GetTipsShowType(Item()->id) != 0);
  ShowKind();
}

// Weapons say on which ship and which mount they go, crews only on which ship.
void StorageItemSelectDialog::StorageItemSelectItem::ShowKind() {
  const bool isWeapon = Item()->item_type == EItemType_Weapon;
  // For other kinds the row is empty, and the ship type comes from the item itself.
  const auto weapon = isWeapon ? GetMetaData<StdWeapon>(Item()->item_to_xxx_param1) : Row<StdWeapon>();
  mShipType->spriteName = GameUtil::GetUIShipType(weapon ? weapon->WarshipType1 : Item()->warship_type, 0);
  mShipType.SetActive(isWeapon || Item()->item_type == EItemType_Member);
  mShipTypeName.SetActive(bool(weapon));
  if (weapon) mShipTypeName.Set(&Label::text, PlayerShipHelper::GetWeaponTypeName(weapon->Type));
}

void StorageItemSelectDialog::StorageItemSelectItem::OnPreview() { GameUtil::GetTipsBoxItemList(Item()->id); }
