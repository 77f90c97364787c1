// A tick shows what will be broken up, whatever way it was chosen.
#include "ships/storage/StorageBreakUILogic.h"

#include "battle/control/ActorController.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/ships/weapons.h"
#include "messages/WARSHIP.h"
#include "ships/storage/StorgaeWeaponUILogic.h"
#include "tables/StdWeapon.h"
#include "ui/framework/touch.h"

// Lets the player tick weapons and hands their ids to a second dialog, which shows what they give.
// The listed ids, the ticked ids and the chosen stars are the shared state. ReloadDatas rebuilds
// the list and drops the ticks if it changed; Select and OnClickSelectType change the ticks;
// ShowSelected then redraws the grids and the count. The second dialog keeps the ids it was given
// and closes once one of their weapons is gone.
constexpr int kMostStars = 6;
const TemplateOf<StorageBreakUILogic> kTemplate{"StorageFrameSub/WeaponBreakSub"};

namespace {
// Guns, torpedoes, planes, flak, missiles
enum WeaponType { All, HuoPao, YuShuiLei, JianZaiJi, FangKongWuqi, Missile };
}   // namespace

StorageBreakUILogic::StorageBreakUILogic()
    : StorageTab({{"AllButton", All},
                  {"HuoPaoButton", HuoPao},
                  {"YuShuiLeiButton", YuShuiLei},
                  {"HangZaiJiButton", JianZaiJi},
                  {"FangKongButton", FangKongWuqi},
                  {"MissileButton", Missile}}) {}

static WeaponType KindOf(const AWeapon& weapon) {
  // Several weapon types share one button: main and vice guns both count as HuoPao. The table is
  // built once, on the first call.
  static const Dict<int, WeaponType> kKinds{{Ship_Weapon_MainWeapon, HuoPao},
                                            {Ship_Weapon_ViceWeapon, HuoPao},
                                            {Ship_Weapon_Torpedo, YuShuiLei},
                                            {Ship_Weapon_WaterBomb, YuShuiLei},
                                            {Ship_Weapon_TorpedoFly, JianZaiJi},
                                            {Ship_Weapon_BomberFly, JianZaiJi},
                                            {Ship_Weapon_AircraftMachineGun, FangKongWuqi},
                                            {Ship_Weapon_AircraftGun, FangKongWuqi},
                                            {Ship_Weapon_Missile, Missile}};
  return ValueAt(kKinds, weapon.GetStdWeaponType());
}

void StorageBreakUILogic::OnOpen(const Any& param) {
  // Cleared before the base opens the tab, so that nothing it draws can rest on old ticks.
  mWeaponIds.clear();
  mSelected.clear();
  mStars.clear();
  mWeaponsBreakDialog->Close();   // it was about others
  StorageTab::OnOpen(param);
}

// Nothing stays ticked that the player no longer sees.
void StorageBreakUILogic::ReloadDatas() {
  const auto weapons = Where(Datas<Weapons>().GetWeaponListByType(0),
                             [this](const Ref<AWeapon>& weapon) { return IsFiltered(KindOf(*weapon)); });
  const List<std::uint32_t> ids = SortedWeaponIds(weapons);
  // Order doesn't matter: 3, 1, 2 against 1, 2, 3 is the same list, and the ticks stay. The size
  // is tested first because this form of is_permutation reads as many elements from the second
  // range as the first one has.
  if (ids.size() != mWeaponIds.size() || !std::is_permutation(ids.begin(), ids.end(), mWeaponIds.begin())) {
    mWeaponIds = ids;
    // One weapon gained or lost is enough to clear all ticks, even those of weapons still listed.
    mSelected.clear();
    mStars.clear();
  }
  mSkinMoney->text = GameUtil::SpiltMoney(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Skin));
  ShowSearchTips(mWeaponIds.empty());
  ShowSelected();
}

void StorageBreakUILogic::ShowSelected() {
  // Filled again even if the list is the same, because the ticks are drawn in ShowWeapon.
  mWeaponGrid.Fill(mWeaponIds.size());
  mBreakCount->text = ToText(mSelected.size());
  // Cell 0 stands for all and cells 1 to 6 for that many stars, hence one more than kMostStars.
  // Cell 0 is lit once all six are chosen, also when they were clicked one by one.
  mSelectGrid.Fill(kMostStars + 1, [&](WeaponBreakSelectItem& cell, int stars) {
    const bool isOn = stars == 0 ? mStars.size() == kMostStars : mStars.Contains(stars);
    cell.mTitle->text = stars == 0 ? Localise("ID_ALL") : GameUtil::GetStarText(stars);
    cell.mTick->SetAlpha(isOn ? 1 : 0);
  });
}
void StorageBreakUILogic::WeaponBreakItem::Init() { AddPressCallback(mRoot, {this, &WeaponBreakItem::OnPress}); }
void StorageBreakUILogic::WeaponBreakItem::OnPress(SceneObject& pressed, bool isPressed) {
  // Letting go, or pressing a weapon that is no longer in the store, ends in HideTip.
  const auto weapon = isPressed ? Datas<Weapons>().GetWeapon(int(GetItemId())) : nullptr;
  weapon ? ShowWeaponTip(weapon, pressed) : HideTip();
}
void StorageBreakUILogic::ShowWeapon(WeaponBreakItem& cell, int row) {
  if (const auto weapon = Datas<Weapons>().GetWeapon(int(mWeaponIds[row]))) cell.UpdateItem(weapon);
  cell.mTick.SetActive(mSelected.Contains(mWeaponIds[row]));
}

void StorageBreakUILogic::Select(std::uint32_t id) {
  // erase tells how many it removed. 0 means the id wasn't ticked, so it is added; otherwise the
  // tick is now gone. The chosen stars stay as they are.
  if (std::erase(mSelected, id) == 0) mSelected.push_back(id);
  ShowSelected();
}

void StorageBreakUILogic::OnClickSelectType(int stars) {
  // The cell for all works as a switch: with six stars chosen it empties the choice, with five or
  // fewer it fills it.
  if (stars == 0)
    mStars = mStars.size() == kMostStars ? List<int>() : List<int>{1, 2, 3, 4, 5, 6};
  else if (std::erase(mStars, stars) == 0)
    mStars.push_back(stars);
  // Built from the stars alone, so ticks set one by one are replaced. With 5 and 6 chosen, exactly
  // the listed weapons of five and six stars are ticked.
  mSelected = Where(mWeaponIds, [this](std::uint32_t id) {
    const auto weapon = Datas<Weapons>().GetWeapon(int(id));
    return weapon && mStars.Contains(weapon->GetStdWeapon()->weapon_star);
  });
  ShowSelected();
}

void StorageBreakUILogic::OnClickBreakButton() {
  if (mSelected.empty()) return ShowToast(Localise("ID_CanNotBreak"));
  mWeaponsBreakDialog->ShowWeaponsBreakDialog(mSelected);
}

void StorageWeaponsBreakDialog::ShowWeaponsBreakDialog(const List<std::uint32_t>& weapons) {
  // Stored before the grid is filled, since ShowWeapon finds each row's weapon through it.
  mWeapons = weapons;
  ShowUI();
  mSelectItemLabel->text = Localise("ID_WeaponBreak_HaveChoosen", weapons.size());
  mWeaponGrid.Fill(weapons.size());
  mReturns->Offer(weapons);
}
void StorageWeaponsBreakDialog::OnChange() {
  // One missing weapon closes the dialog, because the offer was worked out for the whole set.
  if (AnyOf(mWeapons, [](std::uint32_t id) { return !Datas<Weapons>().GetWeapon(int(id)); })) Close();
}
void StorageWeaponsBreakDialog::ShowWeapon(GainCell& cell, int row) {
  if (const auto weapon = Datas<Weapons>().GetWeapon(int(mWeapons[row]))) cell.ReloadWeapon(*weapon);
}
