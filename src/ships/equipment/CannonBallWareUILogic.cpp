// Finds the ammunition that fits a weapon.
#include "ships/equipment/CannonBallWareUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "data/global/items/ammunition.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CANNONBALL.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdCannonBall.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"
using namespace WeaponSlotHelper;

// Fills the popup from the slot it was opened with: the loaded ammunition first, then what is held
// and fits the weapon, and beside it the weapon's slots. ReloadDatas builds all of this anew from
// mSlot and the chosen kind, and a change of either leads back to it. The button of a row closes
// the popup and sends a request to load or unload.
const TemplateOf<CannonBallWareUILogic> kTemplate{"CannonBallWareFrame"};

void CannonBallWareUILogic::LoadResource() {
  // Without this a second call would add the handler below once more.
  if (IsInitUI()) return;
  PopUp::LoadResource();
  mKind->onChange += {this, &CannonBallWareUILogic::ReloadDatas};
}
void CannonBallWareUILogic::OnOpen(const Any& param) {
  if (const auto* slot = param.TryGet<WeaponSlot>()) mSlot = *slot;
  // ReloadDatas filters by kinds above 0, so -1 stands for all of them.
  mKind->Choose(-1);
}

static bool Fits(const StdCannonBall& ball, const StdWeapon& weapon) {
  // A 0 in the ammunition's row fits any ship or weapon type; otherwise one of the weapon's two
  // ship types has to match, and its own type too.
  return (ball.shipType == 0 || ball.shipType == weapon.WarshipType1 || ball.shipType == weapon.WarshipType2) &&
         (ball.weaponType == 0 || ball.weaponType == weapon.Type);
}
static List<CannonBallStack> BallsFor(const StdWeapon& weapon) {
  List<CannonBallStack> balls;
  for (const auto& held : Datas<Ammunition>().mCannonBallList)
    if (const auto row = GetMetaData<StdCannonBall>(int(held->CannonBallStdID)); row && Fits(*row, weapon))
      balls.push_back({row->ID, held->CannonBallNum});
  Sort(balls, [](auto& a, auto& b) { return a.ballId < b.ballId; });
  return balls;
}
static int KindOf(const CannonBallStack& ball) {
  const auto row = FindMetaData<StdCannonBall>(ball.ballId);
  return row ? row->BulletType : 0;
}

void CannonBallWareUILogic::ReloadDatas() {
  if (!mSlot.weapon) return;
  AWeapon weapon(mSlot.weapon);
  const auto row = weapon.GetStdWeapon();
  const int loaded = int(GetSlotCannonBall(mSlot.weapon, mSlot.slotId));
  List<CannonBallStack> balls = row ? BallsFor(*row) : List<CannonBallStack>();
  // The kinds are gathered before the filter runs, so the choice goes on offering those that the
  // filter hides.
  List<int>& kinds = mKind->mOffered.emplace();
  if (loaded) kinds.push_back(KindOf({loaded, 1}));
  for (const CannonBallStack& ball : balls) kinds.push_back(KindOf(ball));
  std::erase_if(balls, [&](auto& ball) { return mKind->Type() > 0 && KindOf(ball) != mKind->Type(); });
  // Put in after the sort and the filter, so that it stays on top whatever kind is chosen. If 5
  // more of the same are held, they can have a second row with the count 5.
  if (loaded) balls.insert(balls.begin(), {loaded, 1});
  mBalls.Fill(balls.size(), [&](BallRow& cell, int i) { cell.Show(balls[i], loaded && i == 0, loaded != 0); });
  mSlots.Fill(mSlot.weapon->UnlockEquipSlot.size(), [&](SlotIcon& cell, int i) {
    cell.Show({mSlot.weapon, std::uint32_t(i)}, std::uint32_t(i) == mSlot.slotId);
  });
  mInfo->Show(weapon);
  mFigures->Show(weapon);
}

void CannonBallWareUILogic::BallRow::Show(const CannonBallStack& ball, bool isLoaded, bool isFull) {
  mLoaded.SetActive(isLoaded);
  mItem->Show(ball.ballId, ToText(ball.count));
  ShowProperties(mPropertys, FindMetaData<StdCannonBall>(ball.ballId));
  // isFull is the same for all rows of a fill, so the loaded row must be told apart first; the
  // others then offer a change, or a plain loading if the slot is empty.
  mButton.SetText(Localise(isLoaded ? "ID_WeaponSlot_Cannon_TakeOff"
                           : isFull ? "ID_WeaponSlot_Cannon_Change"
                                    : "ID_WeaponSlot_Cannon_TakeOn"));
}

void CannonBallWareUILogic::SlotIcon::Show(const WeaponSlot& slot, bool isChosen) {
  const auto ball = FindMetaData<StdCannonBall>(int(GetSlotCannonBall(slot.weapon, slot.slotId)));
  const auto item = ball ? FindMetaData<StdItem_Stuff>(ball->ItemID) : Row<StdItem_Stuff>();
  const bool canUse = GetIsSlotCanUse(slot.weapon, slot.slotId);
  mChosen.SetActive(isChosen);
  mBg->path = ball ? PathManager::GetItemIconPath(ball->Background) : "";
  mIcon->path = item ? GameUtil::GetItemTexture2DPath(*item) : "";
  // Ammunition without a row counts as none here. The plus and the lock exclude each other, and
  // both are hidden once there is something to show.
  mAdd.SetActive(!ball && canUse);
  mLock.SetActive(!ball && !canUse);
}
void CannonBallWareUILogic::ChooseSlot(std::uint32_t slot) {
  // A locked slot is refused before mSlot changes, so the former slot stays chosen.
  if (!GetIsSlotCanUse(mSlot.weapon, slot)) return ShowMessageError("ID_eError_Warship_NotUnLockedEquipSlot");
  mSlot.slotId = slot;
  ReloadDatas();
}

void CannonBallWareUILogic::Load(int ball) {
  // mSlot is still read after this, so closing must not clear it.
  Close();
  if (ball)
    OnSendToServerWareCannonBall(mSlot.weapon->WeaponID, mSlot.slotId, std::uint32_t(ball));
  else
    OnSendToServerUnwareCannonBall(mSlot.weapon->WeaponID, mSlot.slotId);
}
