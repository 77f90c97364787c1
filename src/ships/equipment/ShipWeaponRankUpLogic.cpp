// Shows a weapon's next step, and asks for it. The price that is shown is the one that is sent.
#include "ships/equipment/ShipWeaponRankUpLogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/doors/weapons.h"
#include "core/lookups/ship_grades.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/weapon_steps.h"
#include "data/global/ships/weapon_suits.h"
#include "data/global/ships/weapons.h"
#include "engine/view/controls.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "ui/common/jumps/MemberGetApproachUILogic.h"
#include "ui/framework/objects.h"

// Drives the panel of one weapon place: ShowUI takes the place, ReloadDatas looks the weapon up
// afresh and fills the panel, and the buttons send requests for a level, a rank or a rise to a
// chosen rank. Sending changes nothing on the panel; it is redrawn when the notifications come in,
// and OnRefreshWeapon then adds effects and sound. CostOfStep serves both the display and the
// request. LoadResource returns early once the UI is set up, so the rank choice is subscribed to
// just once.
void ShipWeaponRankUpLogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mTarget->onChoose += {this, &ShipWeaponRankUpLogic::ShowTarget};
}

void ShipWeaponRankUpLogic::ShowUI(const Any& param) {
  if (const auto* place = param.TryGet<WeaponPlace>()) mPlace = *place;
  // Needed before the base class shows the screen, since the lines below already touch its nodes.
  LoadResource();
  // Drops the sound of an earlier request that was not answered while the panel was shown.
  mSound = -1;
  // A screen that is restored keeps the rank the player had chosen; a fresh one starts without a
  // choice.
  if (!IsShowUIRestored()) mTarget->Reset();
  mCost->StopAnimation();
  mRaised.SetActive(false);
  mRaisedFar.SetActive(false);
  Screen::ShowUI(param);
}
void ShipWeaponRankUpLogic::HideUI() {
  // Read before the base class hides the screen, so that onHide is raised for a panel that was in
  // view and not for one that was hidden already.
  const bool wasShown = IsVisible();
  Screen::HideUI();
  if (wasShown) onHide();
}

void ShipWeaponRankUpLogic::ReloadDatas() {
  // Looked up from the place each time, because the weapon there may have been exchanged. An empty
  // place leaves the panel as it was.
  const Ref<AWeapon> weapon = mPlace.Weapon();
  if (!weapon) return;
  // With ShareData set the weapon can be looked at but not worked on: the buttons for ammunition,
  // refit, steps, replacement and stars are hidden, and no cost is shown.
  const bool isShared = bool(Datas<Weapons>().ShareData);
  if (weapon->GetStdWeapon())
    ShowWeapon(*weapon);
  else
    mName->text = mRank->text = Localise("ID_Data_Error");
  mFigures->Show(*weapon, !isShared);
  mSlots->Show(*weapon);
  mUnequip.SetActive(!isShared && !weapon->Weapon->InstalledCannonBalls.empty());
  mRefit->Show(*weapon);
  mRefit.SetActive(GetIsWeaponRefit(*weapon));   // also the first time
  mRefitButton.SetActive(!isShared);
  ShowStep(*weapon);
  ShowButtons(*weapon);
}

static std::string LevelText(int level, int stars) {
  return Format("{0}{1}{2}", PlayerShipHelper::GetRankColor(level, stars, 0), Localise("ID_Rank_Level"), level);
}
// Uses the table row without a test, so ReloadDatas calls it only for a weapon that has one.
void ShipWeaponRankUpLogic::ShowWeapon(const AWeapon& weapon) {
  const auto row = weapon.GetStdWeapon();
  const int rank = int(weapon.Rank()), stars = row->weapon_star;
  mName->text = row->name;
  mName->color = GameUtil::GetShipNameColor(stars);
  mRank->text = Localise("ID_CurRank", rank, weapon.Level());
  mLevel->text = LevelText(int(weapon.Level()), stars);
  mPower->text = Localise("ID_WeaponSuit_AllPower",
                          view::GroupedNumber(Datas<WeaponSuits>().GetTWeaponFightCapacity(weapon.WeaponID())));
  mIcon->path = PathManager::GetItemIconPath(row->icon_id);
  mStage->spriteName = PlayerShipHelper::SetInfoTyStage(rank, stars);
  mRankSign->spriteName = GameUtil::GetWeaponRankSprite(rank, stars);
  mStars->spriteName = PlayerShipHelper::GetHugeStar(stars);
  mStarSlot->spriteName = PlayerShipHelper::GetGrooveStar(row->maxStar);
  mStarSlot.SetActive(row->upStar >= 1);
  mShipType->spriteName = PlayerShipHelper::GetShipType(row->WarshipType1);
  mMostSign->spriteName = GameUtil::GetWeaponRankSprite(AWeapon::kMaxRank, stars);
  mMostLevel->text = LevelText(row->max_level10, stars);
}

// Without a weapon the cost is empty, which OnClickRankup takes as nothing to ask for.
Cost ShipWeaponRankUpLogic::CostOfStep() const {
  const Ref<AWeapon> weapon = mPlace.Weapon();
  return weapon ? CostOfWeaponStep(*weapon, true) : Cost();
}
void ShipWeaponRankUpLogic::ShowStep(const AWeapon& weapon) {
  // At kMaxLevel the next step is a rank and starts again at level 1. Rank 3, level 4 leads to
  // rank 3, level 5, if 4 is below the top level; rank 3 at the top level leads to rank 4, level
  // 1.
  const bool isHighest = weapon.IsMaxLevel(), isRank = weapon.Level() == AWeapon::kMaxLevel;
  mHighest.SetActive(isHighest);
  // The highest weapon is tested first, so that no next step is named for it even if its level is
  // kMaxLevel.
  mNext->text = isHighest ? ""
                : isRank  ? Localise("ID_RankLevel", weapon.Rank() + 1, 1)
                          : Localise("ID_RankLevel", weapon.Rank(), weapon.Level() + 1);
  mRankUpButton->SetText(Localise(isRank ? "ID_RankUp" : "ID_LevelUp"));
  // An empty cost also hides the label above the costs.
  const Cost cost = Datas<Weapons>().ShareData ? Cost() : CostOfStep();
  mCost->Show(cost);
  mNeed.SetActive(bool(cost));
}

void ShipWeaponRankUpLogic::ShowButtons(const AWeapon& weapon) {
  const Ref<AWarship> ship = mPlace.Ship();
  const bool isShared = bool(Datas<Weapons>().ShareData), isHighest = weapon.IsMaxLevel();
  // A time limit of 1 or more in the ship's row means that she is on loan. The one-key node is
  // then hidden, and the buttons for a step and for replacement are disabled.
  const bool isOnLoan = ship->GetStdWarship() && ship->GetStdWarship()->time_limit >= 1;
  // A button that is still held down would go on asking for steps that no longer exist.
  if (isHighest) mRankUp.Stop();
  mSteps.SetActive(!isShared && !isHighest);
  mOneKey.SetActive(!isOnLoan);
  mRankUpButton->isEnabled = mReplace->isEnabled = !isOnLoan;
  // Offered only if a screen listens to onReplace, since this panel does not do the exchange
  // itself.
  mReplace.SetActive(!isShared && onReplace.Count() > 0);
  mBetter.SetActive(!isOnLoan && ShipAdvancement::HasBetterWeapon(*ship, mPlace.slot));
  mUpStar.SetActive(!isShared && CanGainStar(weapon));
  // The weapon goes to the rank choice before ShowTarget reads the rank from it for the caption.
  mTarget->Await(weapon);
  ShowTarget();
}
// Rank 0 means that no target is chosen, and the button gets its general caption instead of one
// with a rank.
void ShipWeaponRankUpLogic::ShowTarget() {
  const std::uint32_t rank = mTarget->Rank();
  mOneKeyButton.SetText(rank ? Localise("ID_WeaponRankUp_Level", rank) : Localise("ID_OneKey_WeaponRankUp"));
}

// Steps

void ShipWeaponRankUpLogic::OnClickRankup() {
  constexpr int kLevelSound = 51;
  const Ref<AWeapon> weapon = mPlace.Weapon();
  const Cost cost = CostOfStep();
  // An empty place gives an empty cost too, so past this line there is a weapon to work with.
  if (!cost) return;
  if (!cost.CanPay()) {
    // Stopped first, or a held button would come back here again and again. The toast is the
    // second choice: it appears when ShowWaysTo returns false and items are lacking.
    mRankUp.Stop();
    constexpr int kWays = 3;   // in Stdshopskip
    if (MemberGetApproachUILogic::ShowWaysTo(cost, kWays)) return;
    if (!cost.HasItems()) return ShowToast(Localise("ID_Error_ItemStuffLack"), Refusal);
  }
  // A rank has to be confirmed first, so its sound is set when the player agrees and not here.
  if (weapon->Level() == AWeapon::kMaxLevel) return RankUp(*weapon, cost);
  // Set before the request goes out, so that OnRefreshWeapon finds it when the answer comes.
  mSound = kLevelSound;
  OnSendToServerLevelUpWeapon(weapon->WeaponID(), cost.Piles<PROTO_WEAPON::TExpendItem>());
}
void ShipWeaponRankUpLogic::RankUp(const AWeapon& weapon, const Cost& cost) {
  constexpr int kRankSound = 52;
  const auto row = weapon.GetStdWeapon();
  mRankUp.Stop();
  // The callback runs after this method has returned, so it takes copies of the id and the cost
  // and does not hold on to the weapon reference. The cost is the one that was checked on the
  // click.
  mConfirm->ShowConfirm(row->name, weapon.Rank(), row->weapon_star, {this, [this, id = weapon.WeaponID(), cost] {
                                                                       mSound = kRankSound;
                                                                       OnSendToServerRankUpWeapon(
                                                                           id, cost.Piles<PROTO_WEAPON::TExpendItem>());
                                                                     }});
}

void ShipWeaponRankUpLogic::OnClickOneKeyLevelUpButton() {
  const Ref<AWeapon> weapon = mPlace.Weapon();
  // Without a target the click opens the choice of ranks instead of raising anything.
  if (mTarget->Rank() == 0) return mTarget->OnClickOneKeyLevelOptionButton();
  // The weapon's own rank is accepted as a target: at rank 3, a target of 2 is refused, while 3
  // and 4 go on to AskToRaise.
  if (mTarget->Rank() < weapon->Rank()) return ShowToast(Localise("ID_LowRankUpLevel_Error"));
  AskToRaise(*weapon, mTarget->Rank());
}

// Redraws before the effects start, so that they play over the new figures. A plain level gets one
// effect and any other rise the bigger one.
void ShipWeaponRankUpLogic::OnRefreshWeapon(int rise) {
  ReloadDatas();
  mFigures->PlayAnimation();
  mCost->PlayAnimation();
  Replay(rise == Weapon_Levelled ? mRaised : mRaisedFar);
  // The exchange sets the sound back to -1, so it is played once for a request, and a rise that no
  // step here asked for stays silent.
  if (mSound > 0) UISoundPlayer::PlayUISound(std::exchange(mSound, -1));
}

// What else there is for a weapon

void ShipWeaponRankUpLogic::OnClickWeaponUpStarButton() { ShowWeaponUpStar(mPlace.Weapon()->WeaponID()); }
void ShipWeaponRankUpLogic::OnClickRefit() { OpenByName("WeaponRefitUILogic", mPlace.Weapon()); }
void ShipWeaponRankUpLogic::ClickUnEquip() {
  const Ref<AWeapon> weapon = mPlace.Weapon();
  // A copy, so that the loop does not walk the weapon's own list while the requests go out, one
  // for each loaded slot.
  const auto loaded = weapon->Weapon->InstalledCannonBalls;
  for (const auto& ball : loaded) OnSendToServerUnwareCannonBall(weapon->WeaponID(), ball->EquipSlot);
}
