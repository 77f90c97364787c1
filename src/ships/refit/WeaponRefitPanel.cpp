// Rolls properties, and keeps them when the player likes them.
#include "ships/refit/WeaponRefitPanel.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "data/global/items/cost.h"
#include "data/global/records.h"
#include "data/global/ships/AWeapon.h"
#include "data/prices/steps.h"
#include "engine/lang/localise.h"
#include "handlers/paid_once.h"
#include "handlers/ships/weapon_refits.h"
#include "messages/PROTO_WEAPON.h"
#include "ships/refit/WeaponRefitUILogic.h"
#include "tables/StdWeapon.h"
#include "tables/StdWeaponChange.h"
#include "ui/common/reminders.h"

// Shows a weapon's present refit properties beside those last rolled, and lets the player roll
// again or keep the new ones. The owning WeaponRefitUILogic supplies the weapon, and Rules, Now
// and Rolled read it anew on each call. Locks set through OnLock change the price and go out with
// the next roll. The two buttons check and ask first; Roll and Replace then send the request.
static Ref<AWeapon> WeaponOf(const WeaponRefitPanel& panel) { return panel.Owner<WeaponRefitUILogic>().Weapon(); }
Row<StdWeaponChange> WeaponRefitPanel::Rules() const {
  const Ref<AWeapon> weapon = WeaponOf(*this);
  return weapon ? RefitRulesOf(*weapon) : Row<StdWeaponChange>();
}
RefitProperties WeaponRefitPanel::Now() const {
  const Ref<AWeapon> weapon = WeaponOf(*this);
  return weapon ? RareFirst(weapon->Weapon->ChangeProps) : RefitProperties();
}
RefitProperties WeaponRefitPanel::Rolled() const {
  const Ref<AWeapon> weapon = WeaponOf(*this);
  return weapon ? RareFirst(weapon->Weapon->FreshChangeProps) : RefitProperties();
}

static std::string ScoreText(const RefitProperties& properties) {
  return Localise("ID_StdWeaponChange_Score", RefitPointsOf(properties) / kRefitScore);
}

void WeaponRefitPanel::ShowAnew() {
  // Locks are Index values of the weapon's lines, so they are dropped here before another weapon
  // may be shown; ReloadDatas keeps them.
  mLocks.clear();
  ShowUI();
}
void WeaponRefitPanel::ReloadDatas() {
  const Ref<AWeapon> weapon = WeaponOf(*this);
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  const auto rules = Rules();
  if (!row || !rules) return;
  mWeaponName->text = row->name;
  mWeaponIcon->path = PathManager::GetItemIconPath(row->icon_id);
  mWeaponLevel->text = Localise("ID_StdWeaponChange_UP", weapon->Level());
  mWeaponStar->spriteName = PlayerShipHelper::GetHugeStar(row->weapon_star);
  mMostLocks->text = Localise("ID_StdWeaponChange_ShowProp2", rules->LockMaxNum);
  const RefitProperties now = Now();
  ShowRefit(mOldPropertys, now);
  mNone.SetActive(now.empty());
  mOldScore->text = ScoreText(now);
  ShowRolled();
  // Has to follow ShowRefit, because filling a cell turns its lock off.
  ShowLocks();
}
void WeaponRefitPanel::ShowRolled() {
  const RefitProperties rolled = Rolled();
  ShowRefit(mNewPropertys, rolled);
  mNoneRolled.SetActive(rolled.empty());
  mNewTips.SetActive(!rolled.empty());
  mNewScore->text = ScoreText(rolled);
  // Only a strictly higher score counts as better; equal points leave this hidden.
  mHoist.SetActive(RefitPointsOf(Now()) < RefitPointsOf(rolled));
  mReplaceOldProperty.SetActive(!rolled.empty());
  ShowPrice();
}

// Each lock has its price.
void WeaponRefitPanel::ShowLocks() {
  const auto rules = Rules();
  const RefitProperties now = Now();
  // Below the limit each line offers a lock. With LockMaxNum 2 and two locks set, only the locked
  // lines keep theirs, to be released.
  const bool canLock = rules && int(mLocks.size()) < rules->LockMaxNum;
  // The grid may still hold another number of lines than the weapon now has, so the smaller count
  // is the bound.
  for (int i = 0; i < std::min(mOldPropertys.Size(), int(now.size())); ++i)
    mOldPropertys[i].SetLock(mLocks.Contains(now[i]->Index), canLock);
  ShowPrice();
}
void WeaponRefitPanel::ShowPrice() {
  if (const auto rules = Rules()) ShowCosts(mItemGrid, PriceOfRefit(*rules, int(mLocks.size())));
}
void WeaponRefitPanel::OnLock(int place) {
  // The place counts in the order of Now, in which the grid was filled. The lock is kept by Index,
  // so it does not depend on that order.
  const std::uint32_t line = Now()[place]->Index;
  // Nothing erased means that the line was not locked, so a press locks it and the next one
  // releases it.
  if (std::erase(mLocks, line) == 0) mLocks.push_back(line);
  ShowLocks();
}

// Rolling

const char* WeaponRefitPanel::QuestionBefore() const {
  // Asks about the greatest loss first: rolled properties with a better score, then a rare one
  // whose StdID the weapon lacks. Neither heeds the toggle, which silences only the plain
  // question; null means that the roll can go ahead unasked.
  const RefitProperties now = Now(), rolled = Rolled();
  if (RefitPointsOf(now) < RefitPointsOf(rolled)) return "ID_WeaponRefitHaveHoistIsRefresh";
  for (const auto& property : rolled)
    if (IsRare(*property) && !FindBy(now, &PROTO_WEAPON::TChangeProp::StdID, property->StdID))
      return "ID_WeaponRefitHaveHoistIsRefresh2";
  return mToggle->Value() ? nullptr : "ID_StdWeaponChange_IfContinue";
}
void WeaponRefitPanel::OnRefitButton() {
  const auto rules = Rules();
  if (!rules || MustWait()) return;
  if (!Cost(PriceOfRefit(*rules, int(mLocks.size()))).HasItems())
    return ShowToast(Localise("ID_WeaponChangeItemNotEnough"), Refusal);
  const char* question = QuestionBefore();
  if (!question) return Roll();
  // Locked lines are not rolled: with AttributeMaxNum 5 and two locks, the player is told of 3.
  const int rolled = rules->AttributeMaxNum - int(mLocks.size());
  ShowDialog(DialogData(Format("{0}\n{1}", Localise("ID_StdWeaponChange_MaxRandom", rolled), Localise(question)),
                        Localise("ID_OK"), {this, &WeaponRefitPanel::Roll}, Localise("ID_Cancel")));
}
void WeaponRefitPanel::Roll() {
  const Ref<AWeapon> weapon = WeaponOf(*this);
  // Built from the weapon's present lines, so a lock whose line is gone is not sent, and the order
  // is that of Now, not of the presses.
  List<std::uint32_t> locked;   // as they stand
  for (const auto& property : Now())
    if (mLocks.Contains(property->Index)) locked.push_back(property->Index);
  if (weapon) OnSendToServerWeaponRefreshNewProperty(weapon->WeaponID(), locked);
}

// Keeping

void WeaponRefitPanel::OnReplaceOldProperty() {
  constexpr const char* kSign = "WeaponRefitReplace";
  if (MustWait()) return;
  const RefitProperties now = Now(), rolled = Rolled();
  const bool isWorse = RefitPointsOf(rolled) < RefitPointsOf(now);
  // Properties that score lower are asked about every time, such as 40 points against 55. At 55
  // against 55 the question is left out if it is off for today, and a weapon without properties
  // has nothing to lose.
  if (!isWorse && (now.empty() || IsOffToday(kSign))) return Replace();
  Owner<WeaponRefitUILogic>().Ask({.title = "ID_StdWeaponChange_OrigPropChange",
                                   .text = Localise(isWorse ? "ID_WeaponRefitNoHoist" : "ID_IsReplaceOldProperty"),
                                   .properties = rolled,
                                   .sign = isWorse ? nullptr : kSign,
                                   .ok = {this, &WeaponRefitPanel::Replace}});
}
void WeaponRefitPanel::Replace() {
  // Looked up again, as the player may confirm some time after the question was put.
  if (const Ref<AWeapon> weapon = WeaponOf(*this)) OnSendToServerUseWeaponNewRefitProperty(weapon->WeaponID());
}
