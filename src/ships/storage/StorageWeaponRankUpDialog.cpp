// What is shown as the price is what is sent.
#include "ships/storage/StorageWeaponRankUpDialog.h"

#include "core/doors/toasts.h"
#include "core/doors/weapons.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/storage/StorageWeaponDialog.h"
#include "ui/framework/objects.h"

// Raises a stored weapon by one step, or in one go to the rank chosen in mTarget. The price that
// ReloadDatas shows and the items that OnClickRankUp sends both come from CostOfWeaponStep. A
// request leaves a mark, mSoundId for a single step or isOneKeyRankUp for the long way, and
// OnRaised uses it up when the rise is reported.
const TemplateOf<StorageWeaponRankUpDialog> kTemplate{"StorageFrameSub/WeaponRankUpDialog"};

Ref<AWeapon> StorageWeaponRankUpDialog::Weapon() const { return Datas<Weapons>().GetWeapon(int(mWeaponId)); }

void StorageWeaponRankUpDialog::ShowWeaponRankDialog(std::uint32_t weaponId) {
  mWeaponId = weaponId;
  if (IsVisible()) ReloadDatas();
}

void StorageWeaponRankUpDialog::OnOpen(const Any&) { mTarget->Reset(); }
void StorageWeaponRankUpDialog::ShowUI(const Any& Param) {
  // Marks left from an earlier showing would make the next rise play effects for a request that is
  // long past.
  mSoundId = 0;
  isOneKeyRankUp = false;
  Screen::ShowUI(Param);
  mRaised.SetActive(false);
  mRaisedFar.SetActive(false);
  mCost->StopAnimation();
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
  // At kMaxLevel the next step is a new rank, below it one more level; OnClickRankUp makes the
  // same test, so that the label names what is sent.
  mRankUpButton->SetText(Localise(weapon->Level() == AWeapon::kMaxLevel ? "ID_RankUp" : "ID_LevelUp"));
  mCost->Show(CostOfWeaponStep(*weapon));
}

void StorageWeaponRankUpDialog::OnClickRankUp() {
  const Cost cost = CostOfWeaponStep(*Weapon());
  isOneKeyRankUp = false;
  if (!cost) return;
  if (!cost.HasItems()) return ShowToast(Localise("ID_Error_ItemStuffLack"), Refusal);
  const auto items = cost.Piles<PROTO_WEAPON::TExpendItem>();
  const bool isRank = Weapon()->Level() == AWeapon::kMaxLevel;
  constexpr int kLevelSound = 4, kRankSound = 6;
  mSoundId = isRank ? kRankSound : kLevelSound;
  (isRank ? OnSendToServerRankUpWeapon : OnSendToServerLevelUpWeapon)(mWeaponId, items);
}

void StorageWeaponRankUpDialog::OnClickOneKeyLevelUpButton() {
  const Ref<AWeapon> weapon = Weapon();
  if (weapon->IsMaxLevel()) return ShowToast(Localise("ID_Weapon_MaxRankLevel"));
  if (AskToRaise(*weapon, mTarget->Rank())) isOneKeyRankUp = true;
}

void StorageWeaponRankUpDialog::OnClickDetail() {
  Close();
  // A weapon that has gone has no details to go back to, so the dialog just closes.
  if (Weapon()) Open<StorageWeaponDialog>().ShowWeaponDialog(mWeaponId);
}
void StorageWeaponRankUpDialog::OnClickUpStar() { ShowWeaponUpStar(mWeaponId); }

void StorageWeaponRankUpDialog::OnChange() { Weapon() ? ReloadDatas() : Close(); }

// A new rank is told twice: as a rank, and as its first level.
void StorageWeaponRankUpDialog::OnRaised() {
  mTarget->Reset();
  ReloadDatas();
  // The second message of a new rank finds both marks cleared and ends here, after the redraw but
  // before the effects.
  if (mSoundId == 0 && !isOneKeyRankUp) return;
  UISoundPlayer::PlayUISound(std::exchange(mSoundId, 0));
  mFigures->PlayAnimation();
  mCost->PlayAnimation();
  Replay(mRaised);
  if (!std::exchange(isOneKeyRankUp, false)) return;
  Replay(mRaisedFar);
  ShowToast(Localise("ID_Info_WeaponLevelup"), Positive);
}
