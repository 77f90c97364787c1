// What is shown as the price is what is sent.
#include "ships/storage/StorageWeaponRankUpDialog.h"

#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/doors/weapons.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/money.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/WARSHIP.h"
#include "ships/storage/StorageWeaponDialog.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"

const TemplateOf<StorageWeaponRankUpDialog> kTemplate{"StorageFrameSub/WeaponRankUpDialog"};

Ref<AWeapon> StorageWeaponRankUpDialog::Weapon() const { return Datas<Weapons>().GetWeapon(int(mWeaponId)); }

void StorageWeaponRankUpDialog::ShowWeaponRankDialog(std::uint32_t weaponId) {
  mWeaponId = weaponId;
  if (IsVisible()) ReloadDatas();
}

void StorageWeaponRankUpDialog::ShowUI(const Any& Param) {
  if (!IsInitUI()) {
    LoadResource();
    AddPressCallback(mMoneyType, {this, &StorageWeaponRankUpDialog::OnPressMoney});
    AddPressCallback(mSpriteBg, {this, &StorageWeaponRankUpDialog::OnPressMaterial});
  }
  mShutUntil = 0, mSoundId = 0, isOneKeyRankUp = false;
  mTarget->Reset();
  mRaised.SetActive(false), mRaisedFar.SetActive(false);
  Screen::ShowUI(Param);
}

void StorageWeaponRankUpDialog::ReloadDatas() {
  const Ref<AWeapon> weapon = Weapon();
  if (!weapon || !weapon->GetStdWeapon()) return;
  mInfo->Show(*weapon);
  mFigures->Show(*weapon, true);
  mRefitProperty->Show(*weapon);
  mTarget->Offer(*weapon);
  mUpStarButton.SetActive(CanGainStar(*weapon));
  mRefitButton.SetActive(GetIsWeaponRefit(*weapon));
  mRankUpButton.SetActive(!weapon->IsMaxLevel());
  mRankUpButton->SetText(Localise(weapon->Level() == AWeapon::kMaxLevel ? "ID_RankUp" : "ID_LevelUp"));
  ShowCost();
}

// Most steps take money and a material.
void StorageWeaponRankUpDialog::ShowCost() {
  const Cost cost = CostOfWeaponStep(*Weapon());
  mMoney.SetActive(cost.money > 0);
  mMaterial.SetActive(!cost.items.empty());
  if (cost.money > 0) {
    ShowPrice(cost, *mMoneyCount, *mMoneyType);
    mMoneyName->text = GameUtil::GetCurrencyText(cost.currency);
  }
  const auto item = cost.items.empty() ? Row<StdItem_Stuff>() : GetMetaData<StdItem_Stuff>(cost.items[0].itemId);
  if (!item) return;
  mStuffName->text = item->item_name;
  mSpriteBg->spriteName = GameUtil::GetGoodsQuality(item->item_quality, true);
  mSpriteIcon->path = GameUtil::GetItemIcon(item);
  mStuffCount->text = Format(cost.items[0].IsInStore() ? "[63d98c]{0}/{1}[-]" : "[ff6452]{0}/{1}[-]",
                             cost.items[0].Held(), cost.items[0].mCount);
}

static void Explain(int itemId, SceneObject& pressed, bool isPressed) {
  if (isPressed && itemId > 0)
    ShowTip(TipData(itemId), &pressed);
  else
    HideTip();
}
void StorageWeaponRankUpDialog::OnPressMoney(SceneObject& pressed, bool isPressed) {
  Explain(GameUtil::GetCurrencyItemID(CostOfWeaponStep(*Weapon()).currency), pressed, isPressed);
}
void StorageWeaponRankUpDialog::OnPressMaterial(SceneObject& pressed, bool isPressed) {
  const Cost cost = CostOfWeaponStep(*Weapon());
  Explain(cost.items.empty() ? 0 : cost.items[0].itemId, pressed, isPressed);
}

// The button stays shut until the server has answered, or is silent for too long.
void StorageWeaponRankUpDialog::OnUpdate() { mRankUpButton->isEnabled = gClock.seconds >= mShutUntil; }

void StorageWeaponRankUpDialog::OnClickRankUp() {
  constexpr double kPatience = 10;   // seconds
  const Cost cost = CostOfWeaponStep(*Weapon());
  isOneKeyRankUp = false;
  if (!cost || gClock.seconds < mShutUntil) return;
  if (!cost.HasItems()) return ShowToast(Localise("ID_Error_ItemStuffLack"));
  const auto items = cost.Piles<PROTO_WEAPON::TExpendItem>();
  const bool isRank = Weapon()->Level() == AWeapon::kMaxLevel;
  mShutUntil = gClock.seconds + kPatience;
  mSoundId = isRank ? 6 : 4;
  (isRank ? OnSendToServerRankUpWeapon : OnSendToServerLevelUpWeapon)(mWeaponId, items);
}

bool StorageWeaponRankUpDialog::CanPayStep() {
  const Cost cost = CostOfWeaponStep(*Weapon());
  if (!cost.HasItems()) return ShowToast(Localise("ID_Error_ItemStuffLack")), false;
  const bool isGold = cost.currency == WARSHIP::ECurrencyType_Gold;
  if (!cost.HasMoney()) return ShowToast(Localise(isGold ? "ID_Error_GoldLack" : "ID_Error_DiamondLack")), false;
  return true;
}
void StorageWeaponRankUpDialog::OnClickOneKeyLevelUpButton() {
  const Ref<AWeapon> weapon = Weapon();
  if (weapon->IsMaxLevel()) return ShowToast(Localise("ID_Weapon_MaxRankLevel"));
  if (!CanPayStep()) return;
  isOneKeyRankUp = true;
  Open<StorageWeaponOneKeyRankUpExpendDialog>().ShowRankUpExpendDialog(mWeaponId, CostToRank(*weapon, mTarget->Rank()),
                                                                       mTarget->Rank());
}

void StorageWeaponRankUpDialog::OnClickDetail() {
  Close();
  if (Weapon()) Open<StorageWeaponDialog>().ShowWeaponDialog(mWeaponId);
}
void StorageWeaponRankUpDialog::OnClickUpStar() { ShowWeaponUpStar(mWeaponId); }

void StorageWeaponRankUpDialog::OnChange() { Weapon() ? ReloadDatas() : Close(); }

static void Replay(const Node& effect) { effect.SetActive(false), effect.SetActive(true); }

// A new rank is told twice: as a rank, and as its first level.
void StorageWeaponRankUpDialog::OnRaised() {
  mShutUntil = 0;
  mTarget->Reset();
  ReloadDatas();
  if (mSoundId == 0 && !isOneKeyRankUp) return;
  UISoundPlayer::PlayUISound(std::exchange(mSoundId, 0));
  Replay(mRaised);
  if (!std::exchange(isOneKeyRankUp, false)) return;
  Replay(mRaisedFar);
  ShowToast(Localise("ID_Info_WeaponLevelup"), Positive);
}
