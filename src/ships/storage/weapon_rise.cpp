// Ranks to choose from, and what they cost.
#include "ships/storage/weapon_rise.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapons.h"
#include "handlers/ships/weapons.h"
#include "tables/StdWeapon.h"

void WeaponRankChoice::Offer(const AWeapon& weapon) { Offer(GetStartRank(weapon)); }
void WeaponRankChoice::Offer(std::uint32_t least) {
  mLeast = least;
  Choose(std::max(mRank, mLeast));
}
void WeaponRankChoice::Choose(std::uint32_t rank) {
  mRank = rank;
  mButton->SetText(rank > AWeapon::kMaxRank ? Localise("ID_Weapon_MaxRankLevel1")
                                            : Localise("ID_WeaponRankUp_Level", rank));
  CloseList();
  onChoose();
}
void WeaponRankChoice::SetListActive(bool active) { mOptions.SetActive(active), mMask.SetActive(active); }

void WeaponRankChoice::OnClickOneKeyLevelOptionButton() {
  if (mLeast > AWeapon::kMaxRank) return ShowToast(Localise("ID_Weapon_MaxRankLevel"));
  if (mOptions.IsActive()) return CloseList();
  SetListActive(true);
  mOptions.Fill(AWeapon::kMaxRank + 1 - mLeast, [](StorageWeaponLevelUpOptionItem& option, int i) {
    option.mRank = AWeapon::kMaxRank - std::uint32_t(i);
    option.mLevelLabel->text = Localise("ID_WeaponRankUp_Level", option.mRank);
  });
}

const TemplateOf<StorageWeaponOneKeyRankUpExpendDialog> kTemplate{"StorageFrameSub/WeaponOneKeyRankUpExpentDialog"};

void StorageWeaponOneKeyRankUpExpendDialog::ShowRankUpExpendDialog(std::uint32_t weaponId, const List<CostItem>& costs,
                                                                   std::uint32_t rank) {
  mWeaponId = weaponId, mExpendItemList = costs, mRankUpLevel = rank;
  if (IsVisible()) ReloadDatas();
}

void StorageWeaponOneKeyRankUpExpendDialog::ReloadDatas() {
  const auto weapon = Datas<Weapons>().GetWeapon(int(mWeaponId));
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  if (!row) return;
  mWeaponNameLabel->text = row->name;
  mWeaponIcon->path = PathManager::GetItemIconPath(row->icon_id);
  mWeaponStarSprite->spriteName = PlayerShipHelper::GetHugeStar(row->weapon_star);
  mRankUpLevelLabel->text = Localise("ID_OneKeyRankUp_ToLevel", mRankUpLevel);
  mRankUpExpendGrid.Fill(mExpendItemList.size(), [&](GainCell& cell, int i) { cell.ReloadNeeded(mExpendItemList[i]); });
}

void StorageWeaponOneKeyRankUpExpendDialog::OnClickRankUp() {
  OnSendToServerQuickRankUpWeapon(mWeaponId, int(mRankUpLevel), AWeapon::kMaxLevel);
  Close();
}

void WeaponRankUpConfirm::ShowConfirm(const std::string& name, std::uint32_t rank, int star, const Callback& callback) {
  const int next = int(rank) + 1;
  const std::string colour = PlayerShipHelper::GetRankColor(next, star, 0);
  ShowConfirm(Localise("ID_WeaponRankConfirm", colour + name + "[-]",
                       colour + PlayerShipHelper::GetRankRomanNumber(next) + "[-]"),
              callback);
}
void WeaponRankUpConfirm::ShowConfirm(const std::string& tip, const Callback& callback) {
  ShowUI();
  mDesc->text = tip;
  mDelegateCallback = callback;
}
void WeaponRankUpConfirm::HideUI() {
  Screen::HideUI();
  mDelegateCallback = {};
}
void WeaponRankUpConfirm::OnClickConfirm() {
  const Callback confirmed = mDelegateCallback;
  Close();
  confirmed();
}
