// Ranks to choose from, and what they cost.
#include "ships/storage/weapon_rise.h"

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "handlers/ships/weapons.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"

// Lets the player pick a target rank, shows what a step costs, and asks before the weapon is
// raised. WeaponRankChoice holds the rank and reports it through onChoose. AskToRaise checks that
// the next step can be paid, then opens the dialog with the costs up to the chosen rank, whose OK
// button sends the request. WeaponRankUpConfirm is a separate question that keeps a callback until
// it is answered or hidden.
void WeaponRankChoice::Offer(const AWeapon& weapon) { Offer(GetStartRank(weapon), AWeapon::kMaxRank); }
void WeaponRankChoice::Offer(std::uint32_t least, std::uint32_t most) {
  if (mLeast != least || mMost != most) CloseList();   // else the player may be at it
  mLeast = least;
  mMost = most;
  // The limits are set first, as SetRank reads mMost. The least rank wins if the range is empty:
  // with least 11, most 10 and rank 4 the result is 11, which SetRank shows as the highest rank
  // reached. This calls onChoose each time, so a listener must not call Offer in turn.
  SetRank(std::max(std::min(mRank, most), least));
}
// Keeps a chosen rank while it can still be reached, else falls back to 0: if 4 was chosen and the
// least is now 5, none is chosen. Unlike Offer, this does not call onChoose.
void WeaponRankChoice::Await(const AWeapon& weapon) {
  mLeast = GetStartRank(weapon);
  mMost = AWeapon::kMaxRank;
  if (mRank < mLeast) mRank = 0;
}
void WeaponRankChoice::Choose(std::uint32_t rank) {
  CloseList();
  SetRank(rank);
}
void WeaponRankChoice::SetRank(std::uint32_t rank) {
  // Listeners read Rank(), so the new value must be in place before onChoose.
  mRank = rank;
  mButton->SetText(rank > mMost ? Localise("ID_Weapon_MaxRankLevel1") : Localise("ID_WeaponRankUp_Level", rank));
  onChoose();
}
// The mask goes with the list, because a touch on it closes the list. Not every layout has the
// scroll node.
void WeaponRankChoice::SetListActive(bool active) {
  if (mScroll) mScroll.SetActive(active);
  mOptions.SetActive(active);
  mMask.SetActive(active);
}

void WeaponRankChoice::OnClickOneKeyLevelOptionButton() {
  // Must precede the count below: these are unsigned, and a least rank more than one above mMost
  // would wrap round to a huge number.
  if (mLeast > mMost) return ShowToast(Localise("ID_Weapon_MaxRankLevel"));
  if (mOptions.IsActive()) return CloseList();
  SetListActive(true);
  // Both ends are offered: from 3 to 10 makes 8 options, and option 0 stands for rank 3.
  mOptions.Fill(mMost + 1 - mLeast, [this](StorageWeaponLevelUpOptionItem& option, int i) {
    option.mRank = mLeast + std::uint32_t(i);
    option.mLevelLabel->text = Localise("ID_WeaponRankUp_Level", option.mRank);
    option.mGround->spriteName = option.mRank == mRank ? "sideOn" : "price";
  });
}

void WeaponStepCost::Init() {
  AddPressCallback(mMoneyType, {this, &WeaponStepCost::OnPressMoney});
  AddPressCallback(mSpriteBg, {this, &WeaponStepCost::OnPressMaterial});
  StopAnimation();
}

// Most steps take money and a material.
void WeaponStepCost::Show(const Cost& cost) {
  // Kept for the press handlers, which explain the currency and the material long after this call.
  mCost = cost;
  mMoney.SetActive(cost.money > 0);
  mMaterial.SetActive(!cost.items.empty());
  if (cost.money > 0) {
    ShowPrice(cost, *mMoneyCount, *mMoneyType);
    mMoneyName->text = GameUtil::GetCurrencyText(cost.currency);
  }
  // Only the first item of the cost has a place here. Without items the row stays empty and the
  // material's node is already hidden.
  const auto item = cost.items.empty() ? Row<StdItem_Stuff>() : GetMetaData<StdItem_Stuff>(cost.items[0].itemId);
  if (!item) return;
  mStuffName->text = item->item_name;
  mSpriteBg->spriteName = GameUtil::GoodsFrame(item->item_quality);
  mSpriteIcon->path = GameUtil::GetItemIcon(item);
  mStuffCount->text = HeldOfNeeded(cost.items[0]);
}

// Letting go hides the tip, and so does an id of 0, which OnPressMaterial passes when the step
// takes no material.
static void Explain(int itemId, SceneObject& pressed, bool isPressed) {
  if (isPressed && itemId > 0)
    ShowTip(TipData(itemId), &pressed);
  else
    HideTip();
}
void WeaponStepCost::OnPressMoney(SceneObject& pressed, bool isPressed) {
  Explain(GameUtil::GetCurrencyItemID(mCost.currency), pressed, isPressed);
}
void WeaponStepCost::OnPressMaterial(SceneObject& pressed, bool isPressed) {
  Explain(mCost.items.empty() ? 0 : mCost.items[0].itemId, pressed, isPressed);
}
void WeaponStepCost::PlayAnimation() {
  // Effects still on from the step before go off and on again.
  StopAnimation();
  mMoneyUsed.SetActive(true);
  mMaterialUsed.SetActive(true);
}
void WeaponStepCost::StopAnimation() {
  mMoneyUsed.SetActive(false);
  mMaterialUsed.SetActive(false);
}

static std::string TextOfLack(int currency) {
  switch (currency) {
    case WARSHIP::ECurrencyType_Gold: return Localise("ID_Error_GoldLack");
    case WARSHIP::ECurrencyType_Diamond: return Localise("ID_Error_DiamondLack");
    default: return Localise("ID_SixShip_CurrencyNotEnouth", GameUtil::GetCurrencyText(currency));
  }
}
// Materials are checked before money, so a player who lacks both is told only about the materials.
static bool CanPayStep(const AWeapon& weapon) {
  const Cost cost = CostOfWeaponStep(weapon);
  if (!cost.HasItems()) {
    ShowToast(Localise("ID_Error_ItemStuffLack"), Refusal);
    return false;
  }
  if (!cost.HasMoney()) ShowToast(TextOfLack(cost.currency));
  return cost.HasMoney();
}
// Only the next step has to be affordable; the costs up to the chosen rank may exceed what the
// player has. True means that the dialog was opened, not that the weapon was raised.
bool AskToRaise(const AWeapon& weapon, std::uint32_t rank) {
  if (!CanPayStep(weapon)) return false;
  Open<StorageWeaponOneKeyRankUpExpendDialog>().ShowRankUpExpendDialog(weapon.WeaponID(), CostToRank(weapon, rank),
                                                                       rank);
  return true;
}

const TemplateOf<StorageWeaponOneKeyRankUpExpendDialog> kTemplate{"StorageFrameSub/WeaponOneKeyRankUpExpentDialog"};

void StorageWeaponOneKeyRankUpExpendDialog::ShowRankUpExpendDialog(std::uint32_t weaponId, const List<CostItem>& costs,
                                                                   std::uint32_t rank) {
  mWeaponId = weaponId;
  mExpendItemList = costs;
  mRankUpLevel = rank;
  // A dialog that is not visible yet only keeps the values, for ReloadDatas to read.
  if (IsVisible()) ReloadDatas();
}

void StorageWeaponOneKeyRankUpExpendDialog::ReloadDatas() {
  // The weapon is looked up again by its id on each reload; if it or its row is gone, nothing is
  // redrawn.
  const auto weapon = Datas<Weapons>().GetWeapon(int(mWeaponId));
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  if (!row) return;
  mWeaponNameLabel->text = row->name;
  mWeaponIcon->path = PathManager::GetItemIconPath(row->icon_id);
  mWeaponStarSprite->spriteName = PlayerShipHelper::GetHugeStar(row->weapon_star);
  mRankUpLevelLabel->text = Localise("ID_OneKeyRankUp_ToLevel", mRankUpLevel, AWeapon::kMaxLevel);
  mRankUpExpendGrid.Fill(mExpendItemList.size(), [&](GainCell& cell, int i) { cell.ReloadNeeded(mExpendItemList[i]); });
}

// Asks for the chosen rank at the highest level, as the label announces, and closes without
// waiting for the answer.
void StorageWeaponOneKeyRankUpExpendDialog::OnClickRankUp() {
  OnSendToServerQuickRankUpWeapon(mWeaponId, int(mRankUpLevel), AWeapon::kMaxLevel);
  Close();
}

void WeaponRankUpConfirm::ShowConfirm(const std::string& name, std::uint32_t rank, int star, const Callback& callback) {
  // The question is about the rank after the present one: at rank 4 it names 5, and the weapon's
  // name takes the colour of rank 5 too.
  const int next = int(rank) + 1;
  const std::string colour = PlayerShipHelper::GetRankColor(next, star, 0);
  ShowConfirm(Localise("ID_WeaponRankConfirm", colour + name + "[-]", colour + ToText(next) + "[-]"), callback);
}
void WeaponRankUpConfirm::ShowConfirm(const std::string& tip, const Callback& callback) {
  ShowUI();
  mDesc->text = tip;
  mDelegateCallback = callback;
}
// Dropping the callback releases what it holds and keeps an old answer from serving the next
// question.
void WeaponRankUpConfirm::HideUI() {
  Screen::HideUI();
  mDelegateCallback = {};
}
void WeaponRankUpConfirm::OnClickConfirm() {
  // HideUI empties mDelegateCallback, so it is copied before closing. Being called last, it may
  // also open this dialog again with a new question.
  const Callback confirmed = mDelegateCallback;
  Close();
  confirmed();
}
