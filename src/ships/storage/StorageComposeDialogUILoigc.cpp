// Draws a recipe for as many pieces as the player wants.
#include "ships/storage/StorageComposeDialogUILoigc.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/text/colours.h"
#include "core/text/enumeration.h"
#include "data/global/crew/growth.h"
#include "data/global/crew/members.h"
#include "data/global/items/recipes.h"
#include "data/global/player/money.h"
#include "data/global/ships/property_texts.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdItemCompose.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMemberProp.h"

// Draws one recipe for a chosen number of pieces and sends the order to the server. Show stores
// the recipe and the row of its target; ReloadDatas then draws the target and sets the limit of
// the count from what the player holds. Each change of the count leads to UpdateNeedItems, which
// scales the price and the ingredients. Before the order goes out, the crew members it uses up are
// picked, and the player is asked if one of them is dear.
StorageComposeDialogUILoigc::StorageComposeDialogUILoigc() = default;

void StorageComposeDialogUILoigc::LoadResource() {
  // Show calls this for each recipe, so without the guard UpdateNeedItems would be hooked up again
  // every time.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mCount->StepOnly();
  mCount->onChange += {this, &StorageComposeDialogUILoigc::UpdateNeedItems};
}

void StorageComposeDialogUILoigc::Show(const Row<StdItemCompose>& recipe) {
  mData = recipe;
  mStuff = GetMetaData<StdItem_Stuff>(recipe->Target_id);
  // A recipe whose target has no row is not opened at all.
  if (!mStuff) return;
  LoadResource();
  // Puts the count back to one, because ReloadDatas keeps whatever count it finds and would carry
  // over that of the last recipe.
  mCount->Offer(1, 1);
  GetOwner()->PushUIBase(this);
}

void StorageComposeDialogUILoigc::ReloadDatas() {
  if (!mStuff) return;
  ShowTarget();
  // The player's count is offered again, while the limit follows the present stock.
  mCount->Offer(mCount->Count(), HeldIngredients().GetCanComposeTimes(*mData));
}

void StorageComposeDialogUILoigc::ShowTarget() {
  mWeaponName->text = mStuff->item_name;
  mWeaponDesc->text = GameUtil::GetItemDesc(mStuff);
  mWeaponIcon->path = GameUtil::GetItemTexture2DPath(mStuff);
  mWeaponBgRight->spriteName = GameUtil::GetUIWeaponStage(mStuff->item_quality);
  mWeaponLevelStar->spriteName = PlayerShipHelper::GetHugeStar(mStuff->warshiporweapon_star);
  mWeaponLevelStar.SetActive(mStuff->warshiporweapon_star != 0);
  mJunGangLVStar->spriteName = PlayerShipHelper::GetShipStar(mData->level);
  mJunGangLVStar.SetActive(mData->level > 0);
  mJunGangLvLabel.SetActive(mData->level > 0);
  const bool isKnown = HeldIngredients().GetItemCount(mStuff->id) > 0;
  mHaveLabel->text = isKnown ? Localise("ID_StorageCompose_SL") + ":" : "";
  mItemCounter->text = isKnown ? ToText(mData->Target_nNum) : "";
  mPreviewBtn.SetActive(GameUtil::GetTipsShowType(mStuff->id) != 0);
}

// The price comes first, then the ingredients.
void StorageComposeDialogUILoigc::UpdateNeedItems() {
  const HeldIngredients held;
  const int times = mCount->Count();
  // The next free cell, and in the end the number of cells in use. A price and three ingredients
  // fill cells 0 to 3, and the last loop hides 4 and 5. Price and ingredients together must fit
  // into the six cells.
  int shown = 0;
  if (mData->Currency_type > 0)
    mItems[shown++]->ReloadDataMoney(mData->Currency_type, std::int64_t(mData->Currency_num) * times);
  for (const Ingredient& ingredient : IngredientsOf(*mData))
    mItems[shown++]->ReloadData(ingredient, held.GetItemCount(ingredient.id, ingredient.kind), times);
  for (int i = 0; i < 6; ++i) mItems[i]->SetActive(i < shown);
}

static List<std::string> DearOnes(const List<std::string>& members) {   // whom nobody spends by mistake
  constexpr int kDearStars = 3;
  List<std::string> names;
  for (const std::string& id : members) {
    const auto member = Datas<Members>().GetMemberProp(id);
    const auto row = FindMetaData<StdMemberProp>(int(member->std_id));
    // One reason is enough: a two-star member in service is listed, one who is neither serving nor
    // risen is not. Without a row the stars can't count, and the id stands in for the name.
    if (MemberHelp::HasRisen(*member) || Datas<Members>().GetMemberIsServiceing(id) ||
        (row && row->memberstar >= kDearStars))
      names.push_back(row ? ToText(row->member_name) : id);
  }
  return names;
}
void StorageComposeDialogUILoigc::OnClickComposeButton() {
  const int times = mCount->Count();
  // No result means the crew for this many pieces can't be found, and the order is refused. That
  // differs from an empty list, which goes on without a question.
  const auto members = MembersFor(*mData, times);
  if (!members) return ShowToast(Localise("ID_StorageCompose_HCBZ"), Refusal);
  // Takes the number and the members along by value, so a yes sends just those the question was
  // about, even if the count has changed since.
  const auto make = [this, times, members = *members] { Make(times, members); };
  const List<std::string> dear = DearOnes(*members);
  if (dear.empty()) return make();
  ShowDialog(DialogData(Localise("ID_StorageCompose_TakesCrew", Enumerate(dear)), Localise("ID_OK"), {this, make},
                        Localise("ID_Cancel")));
}
void StorageComposeDialogUILoigc::Make(int times, const List<std::string>& members) {
  OnSendToServerComposeItem(std::uint32_t(mData->ID), std::uint32_t(times), members);
}
void StorageComposeDialogUILoigc::OnClickPreviewBtn() { GameUtil::GetTipsBoxItemList(mStuff->id); }

StorageComposeDialogUILoigc::ComposeItemCell::ComposeItemCell()
    : ItemCell({"RewardIcon", "RewardName", "RewardLabel", "RewardLevel", "LimitTime?", "LimitTimeValue?"}) {}

void StorageComposeDialogUILoigc::ComposeItemCell::ShowNeed(int held, std::int64_t needed,
                                                            const std::string& shownHeld) {
  // needed is the total for all pieces and has 64 bits, as it may go beyond an int. Holding
  // exactly as much is enough.
  const bool isEnough = held >= needed;
  mCount->text = Marked(isEnough, Format("{0}/{1}", shownHeld, needed));
  // Set in both cases, or an icon once greyed would stay grey after the stock has grown.
  mIcon->color = isEnough ? Colour4{} : Colour4{0.5f, 0.5f, 0.5f, 1};
}

void StorageComposeDialogUILoigc::ComposeItemCell::ReloadDataMoney(int type, std::int64_t needed) {
  // Comes first, since the name, frame and star set below replace what it drew for the currency's
  // item.
  ShowItem(std::uint32_t(GameUtil::GetCurrencyItemID(type)), "");
  const int held = GameUtil::GetMoneyCount(type);
  ShowNeed(held, needed, GameUtil::FormatNumberString(held));
  mName->text = GameUtil::GetCurrencyText(type);
  mBg->spriteName = GameUtil::GoodsFrame(1);
  mStar.SetActive(false);
  mExpSprite.SetActive(false);
}

// Crew members look like the item that hires them.
void StorageComposeDialogUILoigc::ComposeItemCell::ReloadData(const Ingredient& ingredient, int held, int times) {
  int item = ingredient.id;
  if (ingredient.kind == Ingredient::Member) {
    const auto member = GetMetaData<StdMemberProp>(ingredient.id);
    // A member's id is not an item id, so the item is taken from the member's row; without a row
    // it becomes 0.
    item = member ? member->itemid : 0;
  }
  // If the item can't be shown, the need, frame and sprites are left untouched.
  if (!ShowItem(std::uint32_t(item), "")) return;
  // 3 of an ingredient for 4 pieces makes a need of 12, widened before it is multiplied.
  ShowNeed(held, std::int64_t(ingredient.count) * times, ToText(held));
  const bool isExperience = GameUtil::ItemIsExpMember(*Item());
  mBg->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  mExpSprite.SetActive(isExperience);
  if (isExperience) mStar.SetActive(false);
}
