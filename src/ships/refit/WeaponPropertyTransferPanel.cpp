// Lets the player choose two weapons, and hands the properties of one to the other.
#include "ships/refit/WeaponPropertyTransferPanel.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "data/global/items/cost.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapons.h"
#include "data/prices/steps.h"
#include "engine/lang/localise.h"
#include "handlers/ships/weapon_refits.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/refit/SelectRefitWeaponUILogic.h"
#include "ships/refit/WeaponRefitUILogic.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponChange.h"
#include "ui/common/reminders.h"

// Carries out the transfer of refit properties between two weapons. Begin sets the source, clears
// the target and finds the rules; then either side can be filled through SelectRefitWeaponUILogic
// or emptied again. The panel is redrawn from the two ids, and an id that finds no weapon shows as
// an empty side. OnTransferButton checks the goods, then the weapons, and asks the player where
// needed before Transfer sends both ids.
static Ref<AWeapon> WeaponOf(std::uint32_t id) { return id ? Datas<Weapons>().GetWeapon(int(id)) : nullptr; }

void WeaponPropertyTransferPanel::Begin(std::uint32_t source) {
  mSource = source;
  mTarget = 0;
  // Choose and Remove leave the rules alone, so the price and the kind of weapon on offer stay the
  // same even when both sides are emptied.
  if (const Ref<AWeapon> weapon = WeaponOf(source)) mRules = RefitRulesOf(*weapon);
}
void WeaponPropertyTransferPanel::ReloadDatas() {
  mSourceSide->mTitle->text = Localise("ID_StdWeaponChange_OrigWeapon");
  mTargetSide->mTitle->text = Localise("ID_StdWeaponChange_TargetWeapon");
  mSourceSide->Show(WeaponOf(mSource));
  mTargetSide->Show(WeaponOf(mTarget));
  ShowCosts(mItemGrid, Price());
}
void WeaponPropertyTransferPanel::Side::Show(const Ref<AWeapon>& weapon) {
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  // A row is found only through a weapon, so testing the row is enough before weapon is read here
  // and below.
  const RefitProperties properties = row ? RareFirst(weapon->Weapon->ChangeProps) : RefitProperties();
  mAdd.SetActive(!row);
  mChosen.SetActive(bool(row));
  mName->text = row ? ToText(row->name) : "";
  mLevel->text = row ? Localise("ID_StdWeaponChange_UP", weapon->Level()) : "";
  mIcon->path = row ? PathManager::GetItemIconPath(row->icon_id) : "";
  mTips->text = Localise(row ? "ID_StdWeaponChange_ChooseNewProp" : "ID_StdWeaponChange_ChooseWeapon");
  // Shown on an empty side and also for a weapon without properties, each with its own text.
  mTips.SetActive(properties.empty());
  mScore->text = Localise("ID_StdWeaponChange_Score", RefitPointsOf(properties) / kRefitScore);
  ShowRefit(mPropertys, properties);
}

void WeaponPropertyTransferPanel::Choose(const Side& side) {
  // Only the source has to have properties. Both present ids are left out of the list, so a weapon
  // cannot be picked to hand its properties to itself.
  Open<SelectRefitWeaponUILogic>(RefitChoice{.rules = mRules,
                                             .isRefitted = &side == &*mSourceSide,
                                             .ignored = {mSource, mTarget},
                                             .onChosen = [this, &side](std::uint32_t weapon) {
                                               // The callback refers to this panel and to its side,
                                               // so both must still exist when a weapon is chosen.
                                               IdOf(side) = weapon;
                                               if (IsVisible()) ReloadDatas();
                                             }});
}
void WeaponPropertyTransferPanel::Remove(const Side& side) {
  IdOf(side) = 0;
  ReloadDatas();
}

Cost WeaponPropertyTransferPanel::Price() const { return mRules ? Cost(PriceOfTransfer(*mRules)) : Cost(); }
void WeaponPropertyTransferPanel::OnTransferButton() {
  constexpr const char* kSign = "WeaponRefitTransfer";
  if (!Price().HasItems()) return ShowToast(Localise("ID_WeaponChangeItemNotEnough"), Refusal);
  const Ref<AWeapon> source = WeaponOf(mSource), target = WeaponOf(mTarget);
  if (!source || !target) return ShowToast(Localise("ID_WeaponChangeNoHaveWeapon"), Refusal);
  const std::size_t lost = target->Weapon->ChangeProps.size();
  // With three properties on the target the player is asked every time, as they would be lost.
  // With none, the question is left out once it has been turned off for today.
  if (!lost && IsOffToday(kSign)) return Transfer();
  Owner<WeaponRefitUILogic>().Ask(
      {.title = "ID_StdWeaponChange_ShiftProp",
       .text = lost ? Localise("ID_IsTransferWeaponProperty_Loses", lost) : Localise("ID_IsTransferWeaponProperty"),
       .properties = RareFirst(source->Weapon->ChangeProps),
       .target = target,
       .sign = lost ? nullptr : kSign,
       .ok = {this, &WeaponPropertyTransferPanel::Transfer}});
}
void WeaponPropertyTransferPanel::Transfer() { OnSendToServerWeaponRefitPropertyTransfer(mSource, mTarget); }
