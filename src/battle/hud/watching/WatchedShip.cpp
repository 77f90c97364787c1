#include "battle/hud/watching/WatchedShip.h"

#include "battle/hud/watching/GameWatchPower.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "core/game_manager.h"
#include "engine/scene/clock.h"
#include "engine/view/controls.h"

void WatchedShip::Show(Weak<ShipController> ship) {
  constexpr float kHitShows = 0.4f;
  if (mShip != ship) mLastHp = 0;
  mShip = ship;
  const int hp = ship->IsDie() ? 0 : ship->Player().CurHp();
  if (hp < mLastHp) mHitTime = kHitShows;
  mLastHp = hp, mHitTime -= gClock.delta;
  mName->text = ship->GetPlayerRoleName(false);
  mHpLabel->text = view::GroupedNumber(hp);
  mHp->fillAmount = float(hp) / std::max(ship->Player().MaxHp(), 1);
  mHp->spriteName = ship->IsTeam() ? "hullbar/ally" : "hullbar/enemy";
  mShipType->spriteName = Format("class/{0}", ship->GetShipType());
  mShipType->color = hp > 0 ? Colour4{} : Colour4{0.2f, 0.2f, 0.2f, 1};
  mSelect.SetActive(ship == PlayerShipController::GetActivePlayerController());
  mShouJi.SetActive(mHitTime > 0);
}

void WatchedShip::OnClick() {
  const auto own = PlayerShipController::GetMainPlayerController();
  if (!mShip || (own && !own->IsDie()) || !MayWatch(*mShip)) return;
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_SmallMapWatchArena, mShip->GetPosition());
  WatchShip(mShip);
}

void ShowShips(GUIGrid<WatchedShip>& grid, const List<Weak<ShipController>>& ships) {
  if (int(ships.size()) != grid.Size()) grid.Fill(ships.size(), [](WatchedShip&, int) {});
  for (int i = 0; i < grid.Size(); ++i) grid[i].Show(ships[std::size_t(i)]);
}
