// The ship that the camera is about, below the middle of the screen.
#include "battle/control/angles.h"
#include "battle/hud/BattleInfoLogic.h"
#include "battle/ships/PlayerShipController.h"
#include "core/lookups/ship_names.h"
#include "core/text/numbers.h"
#include "engine/scene/clock.h"
#include "tables/StdShieldType.h"
#include "tables/StdWarship.h"

constexpr int kHidesHitPoints = 2207;   // a fight flag

static std::string Of(int part, int whole) { return Format("{0} / {1}", part, whole); }

void OwnShipStatus::Update(ShipController& ship) {
  ShowHull(ship);
  ShowShield(ship.Player());
  ShowDive(ship);
  mShipName->text = ship.ShipData()->name;
  mPlayerName->text = ship.GetPlayerRoleName(false);
}

void OwnShipStatus::ShowHull(ShipController& ship) {
  ShipPlayer& stats = ship.Player();
  const bool isHidden = ship.NetFlagEnable(kHidesHitPoints);
  const int most = std::max(stats.MaxHp(), 1);
  mHpValue->text = isHidden ? "??? / ???" : Of(stats.CurHp(), most);
  const float part = isHidden ? 1 : float(stats.CurHp()) / most;
  mHpSprint->fillAmount = Ease(mHpSprint->fillAmount, part, gClock.delta * 5);
  mHpSprint->spriteName = part > 0.3f ? "hullbar" : "hullbar/enemy";
}

// The first of those that hold, in the order of the rules.
static const ShipShieldData* Strongest(const List<ShipShieldData>& shields) {
  const ShipShieldData* best = nullptr;
  int bestPlace = 0;
  for (const ShipShieldData& shield : shields) {
    const auto row = GetMetaData<StdShieldType>(shield.mShieldType);
    if (!row || shield.mCurValue <= 0 || shield.mMaxValue <= 0 || (best && row->Sort >= bestPlace)) continue;
    best = &shield, bestPlace = row->Sort;
  }
  return best;
}

void OwnShipStatus::ShowShield(const ShipPlayer& stats) {
  const List<ShipShieldData> shields = stats.GetShieldDatas();
  const ShipShieldData* shield = Strongest(shields);
  mShieldHP.SetActive(shield != nullptr);
  if (shield) {
    mShieldBarHP->fillAmount = std::min(float(shield->mCurValue) / shield->mMaxValue, 1.f);
    mShieldLableHP->text = Format("{0}", shield->mCurValue);
  }
  mArmorHP.SetActive(stats.Armor_value > 0 && stats.Armor_max > 0);
  if (!mArmorHP.IsActive()) return;
  mArmorBarHP->fillAmount = std::min(float(stats.Armor_value) / stats.Armor_max, 1.f);
  mArmorLableHP->text = Format("{0}", stats.Armor_value);
}

void OwnShipStatus::ShowDive(ShipController& ship) {
  mQianTingDiveObj.SetActive(ship.IsQianTing());
  if (ship.IsQianTing()) mQianTingDivingTime->text = Localise("ID_DivingTime", int(ship.Player().mShipDivingTime));
}
