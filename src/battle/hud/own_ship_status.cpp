// The ship that the camera is about, below the middle of the screen.
#include "battle/hud/own_ship_status.h"

#include "battle/control/angles.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/surroundings/WeatherControl.h"
#include "core/device_status.h"
#include "core/frame_rate.h"
#include "core/lookups/ship_names.h"
#include "core/text/numbers.h"
#include "data/global/esports/rooms.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdShieldType.h"
#include "tables/StdWarWeather.h"
#include "tables/StdWarship.h"

constexpr int kHidesHitPoints = 2207;    // a fight flag
constexpr int kLevelBuff = 353;          // its layers are told beside the name
constexpr int kMostPlayersOfARoom = 2;   // those of camps above it look on

static std::string Of(int part, int whole) { return Format("{0} / {1}", part, whole); }

void OwnShipStatus::Update(ShipController& ship) {
  ShowHull(ship);
  ShowShield(ship.Player());
  ShowDive(ship);
}

void OwnShipStatus::UpdateName(ShipController& ship) {
  const std::uint32_t layers = ship.ABufferManager().GetBufferLayerCount(kLevelBuff);
  mShipName->text = std::string(ship.ShipData()->name) +
                    (layers ? Format(" [ffff00]{0}[-]", Localise("ID_UtilityLV_3", layers)) : "");
  mPlayerName->text = ship.GetPlayerRoleName(false);
}

void OwnShipStatus::ShowHull(ShipController& ship) {
  ShipPlayer& stats = ship.Player();
  const bool isHidden = ship.NetFlagEnable(kHidesHitPoints);
  const int most = std::max(stats.MaxHp(), 1), hp = ship.IsDie() ? 0 : stats.CurHp();
  mHpValue->text = isHidden ? R"(????/????)" : Of(hp, most);
  const float part = isHidden ? 1 : float(hp) / most;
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
    best = &shield;
    bestPlace = row->Sort;
  }
  return best;
}

void OwnShipStatus::ShowShield(const ShipPlayer& stats) {
  const List<ShipShieldData> shields = stats.GetShieldDatas();
  const ShipShieldData* shield = Strongest(shields);
  mShieldHP.SetActive(shield != nullptr);
  if (shield) {
    mShieldBarHP->spriteName = GetMetaData<StdShieldType>(shield->mShieldType)->Icon;
    mShieldBarHP->fillAmount = std::min(float(shield->mCurValue) / shield->mMaxValue, 1.f);
    mShieldLableHP->text = Of(shield->mCurValue, shield->mMaxValue);
  }
  mArmorHP.SetActive(stats.Armor_max > 0);
  if (!mArmorHP.IsActive()) return;
  mArmorBarHP->fillAmount = std::min(float(stats.Armor_value) / stats.Armor_max, 1.f);
  mArmorLableHP->text = Format("{0}", stats.Armor_value);
}

void OwnShipStatus::ShowDive(ShipController& ship) {
  mQianTingDiveObj.SetActive(ship.IsQianTing());
  if (!ship.IsQianTing()) return;
  const float left = ship.Player().mShipDivingTime;
  mMaxQianTingDiveTime = std::max(mMaxQianTingDiveTime, left);
  mQianTingDivingTime->text = Localise("ID_DivingTime", WholePart(left));
  mQianTingDiveSp->fillAmount = left / mMaxQianTingDiveTime;
}

// The device

static bool IsRefereeOfRoom() {
  const auto member = Datas<EsportsRooms>().GetEsportRoomMemebr(Datas<Player>().RoleId());
  return member && int(member->CampID) > kMostPlayersOfARoom;
}

void DeviceStatus::Init() {
  mMobleInfo.SetActive(!IsRefereeOfRoom());
  if (const auto weather = WeatherControl::Instance()) ShowWeather(weather->Weather);
}

void DeviceStatus::Update() {
  mFPS->text = Localise("ID_GameArennFps", int(FrameRate::FPS()));
  UpdateMobleInfo(&*mNet, &*mTime, &*mBattery);
}

void DeviceStatus::ShowWeather(std::uint32_t weather) {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const auto row = battle ? FindMetaData<StdWarWeather>(int(weather + battle->map_id * 1000)) : Row<StdWarWeather>();
  mWeatherIcon.SetActive(bool(row));
  if (row) mWeatherIcon->spriteName = row->WeatherIcon;
}
