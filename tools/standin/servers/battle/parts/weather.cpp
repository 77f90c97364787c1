// Each sea has weathers of its own. In some battles theirs turns once, and captains read of it in good time.
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tables/StdWarWeather.h"
#include "tools/standin/servers/battle/part.h"
#include "tools/standin/servers/world/chance.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr double kWarning = 12;          // seconds before it turns
constexpr std::uint32_t kHazy = 17;      // StdBuffer: ships see less far
constexpr std::uint32_t kTurns = 1271;   // StdPveDialog
enum Sky { kFog = 3, kStorm = 5 };       // StdWarWeather.Weathertype

namespace {
class Weather : public Part {
 public:
  using Part::Part;
  void Prepare() override;
  void Show(const SeaCaptain& captain) override;
  void Begin() override;
  void EachSecond() override;

 private:
  void Turn();
  Row<StdWarWeather> mNow, mNext;   // none: the scene's own; it stays
  // Sea time at which mNext takes over; it means nothing while mNext is none.
  double mTurns = 0;
  bool mIsAnnounced = false;
};
const Joins<Weather> kWeather;
}

void Weather::Prepare() {
  const auto all = RowsWhere(&StdWarWeather::MapId, MapOf(mBattle.Scene()));
  // A map without rows leaves mNow none: then Show tells nothing and no haze falls.
  if (!all.empty()) mNow = InTurn(all, mSea.random());
}
void Weather::Show(const SeaCaptain& captain) {
  if (mNow)
    mBattle.TellOne(captain, SM_ENV_VALUE_LIST,
                    {.envvalue = {TENVVALUE{.ID = WARSHIP::ArenaEnvironment, .Value = mNow->Weathertype}}});
}

void Weather::Begin() {   // in one battle of three between captains
  if (mBattle.IsMission()) return;
  // If Prepare found none for this map, the filter rejects each row and nothing turns.
  const auto others = RowsWhere<StdWarWeather>([&](const StdWarWeather& row) {
    return mNow && row.MapId == mNow->MapId && row.Weathertype != mNow->Weathertype;
  });
  if (others.empty() || mSea.random() % 3) return;
  mNext = InTurn(others, mSea.random());
  // In a battle of 600 seconds it turns between 150 and 360.
  mTurns = mSea.now + mBattle.wishes.seconds * mSea.Random(0.25f, 0.6f);
}
void Weather::EachSecond() {
  // The exchange comes last, so that the flag is not set before the time has come and the warning
  // goes out once.
  if (mNext && mSea.now >= mTurns - kWarning && !std::exchange(mIsAnnounced, true)) {
    Tell(SM_WEATHER_WARNING, {.weather_id_ = std::uint32_t(mNext->Id)});
    Tell(SM_ADJUST_ENV_VALUE, {.type = WARSHIP::TimeTips, .id = kTurns, .param = std::uint32_t(kWarning)});
  }
  if (mNext && mSea.now >= mTurns) Turn();
  if (!mNow || (mNow->Weathertype != kFog && mNow->Weathertype != kStorm)) return;
  // Renewed with less than 2 seconds left: as this runs once a second, the haze doesn't lapse
  // between two rounds.
  for (Ship& ship : mSea.ships)
    if (const auto buff = ship.buffs.find(kHazy); buff == ship.buffs.end() || buff->second.until < mSea.now + 2)
      Give(ship, kHazy, ship);
}
void Weather::Turn() {
  // Emptying mNext keeps EachSecond from turning again a second later, which would read a row that
  // is not there.
  mNow = std::exchange(mNext, Row<StdWarWeather>());
  Tell(SM_ADJUST_ENV_VALUE, {.type = WARSHIP::ArenaEnvironment, .id = std::uint32_t(mNow->Weathertype)});
}
}
