// What ships carry for a while: fires, leaks, repairs, and what skills give them. The rules say how long each lasts and
// what it changes, in ten-thousandths.
#include "engine/lang/parse.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tables/StdBuffer.h"
#include "tools/standin/servers/battle/part.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr std::uint32_t kNoShell = 0xffffffff;
constexpr double kQuiet = 15;   // seconds without a hit, until the crew mends her
constexpr float kTooHurt = 0.65f, kWhole = 10000;

static void AddChanges(std::uint32_t buff, std::map<int, float>& changes) {
  const auto row = GetMetaData<StdBuffer>(int(buff), false);
  for (int place = 1; row && HasProperty(StdBuffer::kRecord, Format("propid{0}_par1", place)); ++place)
    if (const int prop = GetProperty(row, Format("propid{0}", place)).Get<int>())
      changes[prop] += GetProperty(row, Format("propid{0}_par1", place)).Get<float>() / kWhole;
}

void SeaBattle::Recount(Ship& ship) {
  ship.changes.clear();
  for (const auto& [id, buff] : ship.buffs) AddChanges(id, ship.changes);
  std::map<int, float> lasting = ship.changes;
  lasting.erase(kMends);   // each second
  ship.figures = Changed(ship.whole, lasting);
  Tell(SM_PROP_CHANGE, ChangeOf(ship.figures, ship.index));
}

void SeaBattle::Give(Ship& ship, std::uint32_t id, std::uint32_t by) {
  const auto row = GetMetaData<StdBuffer>(int(id), false);
  if (!row || !ship.IsAfloat()) return;
  const auto lasts = std::uint32_t(row->Duration_par1);
  const bool isNew = !ship.buffs.contains(id);
  ship.buffs[id] = {mSea.now + lasts / 1000., by};
  if (!isNew) return Tell(SM_UPDATEDURA, {.UnitIndex = ship.index, .id = id, .dura = lasts});
  Tell(SM_ADDBUFF, {.UnitIndex = ship.index,
                    .buff = TBuffInfo{.id = id, .stdid = id, .dura = lasts, .sourceid = by, .pilecount = 1},
                    .SourceIndex = by});
  Recount(ship);
}

void SeaBattle::EndBuffs(Ship& ship) {
  const std::size_t before = ship.buffs.size();
  for (auto buff = ship.buffs.begin(); buff != ship.buffs.end();) {
    const bool isOver = mSea.now >= buff->second.until || !ship.IsAfloat();
    if (isOver) Tell(SM_DELBUFF, {.UnitIndex = ship.index, .id = buff->first});
    if (isOver)
      for (Part* part : mParts) part->OnBuffOver(ship, buff->first);
    buff = isOver ? ship.buffs.erase(buff) : std::next(buff);
  }
  if (ship.buffs.size() < before) Recount(ship);
}
void SeaBattle::Take(Ship& ship, const List<std::uint32_t>& buffs) {
  for (const std::uint32_t id : buffs)
    if (const auto buff = ship.buffs.find(id); buff != ship.buffs.end()) buff->second.until = mSea.now;
  EndBuffs(ship);
}

void SeaBattle::Mend(Ship& ship, float share) {
  const float whole = ship.figures.hitPoints, mended = std::min(std::round(whole * share), whole - ship.hitPoints);
  if (mended < 1) return;
  ship.hitPoints += mended, ship.deeds[EReportField_AddHP] += int(mended);
  Tell(SM_INC_HP, {.Index = ship.index, .hp = std::uint32_t(ship.hitPoints), .incValue = std::uint32_t(mended)});
}

void SeaBattle::Suffer(Ship& ship) {
  const auto buffs = ship.buffs;   // she may sink by one of them
  for (const auto& [id, buff] : buffs) {
    std::map<int, float> changes;
    AddChanges(id, changes);
    const float share = changes[kMends];
    const int effect = id == kFire ? emDamageEffect_Fire : id == kLeak ? emDamageEffect_WaterLeak : 0;
    if (share > 0) Mend(ship, share);
    if (share < 0)
      Harm(
          {ship, mSea.Find(buff.by), -share * ship.figures.hitPoints, id == kLeak ? kLeaks : kBurns, kNoShell, effect});
    if (!ship.IsAfloat()) return;
  }
  const bool isLeftAlone = mSea.now > ship.struck + kQuiet && !ship.buffs.contains(kRepair);
  if (isLeftAlone && ship.hitPoints < ship.figures.hitPoints * kTooHurt) Give(ship, kRepair, ship.index);
}
}
