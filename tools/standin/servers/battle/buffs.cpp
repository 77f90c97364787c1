// What ships carry for a while: fires, leaks, repairs, and what skills give them. The rules say how long each lasts and
// what it changes, in ten-thousandths.
#include "battle/control/fight_flags.h"
#include "data/tables/growth.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tables/StdBuffer.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/part.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
// Keeps what ships carry for a while and works out what it makes of their figures. Give and Take
// change ship.buffs, Change sets what a skill gives without a buff; Recount then derives
// ship.figures from ship.whole and the sum of both, not from the last figures, so that changes
// don't pile up. While the battle runs, each second EndBuffs drops what is over, and then Suffer
// lets the rest mend or harm the hull.
constexpr std::uint32_t kNoShell = 0xffffffff;
constexpr double kQuiet = 15;   // seconds without a hit, until the crew mends her
constexpr float kTooHurt = 0.65f;

// The shares of properties that a skill or a buff changes, as its text says.
template <RecordType T>
static void AddChanges(const T& row, std::uint32_t level, std::uint32_t rank, float times,
                       std::map<int, float>& changes) {
  constexpr int kOfHundredths = 2;
  for (int place = 1;; ++place) {
    // Columns are numbered from 1, and the first number that the record lacks ends the walk.
    // Changes of another up_type are passed over. Two layers of 500 ten-thousandths add 0.1.
    const std::string group = Format("propid{0}", place);
    if (!HasProperty(T::kRecord, group + "_par1")) return;
    const int prop = GetProperty(row, group).template Get<int>();
    if (prop && GetProperty(row, group + "_up_type").template Get<int>() == kOfHundredths)
      changes[prop] += times * Grown(row, group, int(level), int(rank)) / kWhole;
  }
}
static std::map<int, float> ChangesBy(std::uint32_t id, const Buff& buff) {
  std::map<int, float> changes;
  if (const auto row = FindMetaData<StdBuffer>(int(id)))
    AddChanges(*row, buff.level, buff.rank, float(buff.layers), changes);
  return changes;
}

void SeaBattle::Recount(Ship& ship) {
  const auto add = [](const std::map<int, float>& changes, std::map<int, float>& all) {
    for (const auto& [prop, share] : changes) all[prop] += share;
  };
  std::map<int, float> gifts, buffs;
  for (const auto& [id, changes] : ship.gifts) add(changes, gifts);
  for (const auto& [id, buff] : ship.buffs) add(ChangesBy(id, buff), buffs);
  // Suffer applies a buff's hull share; left in, it would count among her lasting changes as well.
  buffs.erase(AtSea::Hull);   // each second
  ship.changes = gifts;
  add(buffs, ship.changes);
  const float before = ship.figures.hitPoints;
  ship.figures = Changed(ship.whole, ship.changes);
  // She keeps her share of strength: 1000 of 2000 become 1100 of 2200. At least 1 remains, so a
  // recount can't sink her.
  if (ship.IsAfloat())   // clients count whole ones
    ship.hitPoints = std::max(std::round(ship.hitPoints * ship.figures.hitPoints / before), 1.f);
  Tell(SM_PROP_CHANGE, ChangeOf(ship.figures, ship.index));
  SetFlag(ship, kConcealed, ship.Gain(AtSea::Concealment) >= 1);
}

void SeaBattle::Change(Ship& ship, const SeaSkill& skill, int times) {
  std::map<int, float>& changes = ship.gifts[skill.id];
  // Replaces what this skill gave before: 2 times and then 3 times make 3, not 5.
  changes.clear();
  if (const auto row = skill.Rules()) AddChanges(*row, skill.level, skill.rank, float(times), changes);
  Recount(ship);
}

void SeaBattle::SetFlag(Ship& ship, int flag, bool isOn) {
  // A flag that is already as wanted sends nothing, so Recount can call this every time.
  if (isOn == ship.flags.contains(flag)) return;
  if (isOn)
    ship.flags.insert(flag);
  else
    ship.flags.erase(flag);
  Tell(SM_PROP_CHANGE, {.UnitIndex = ship.index, .flags = {TFightFlag{.id = std::uint32_t(flag), .value = isOn}}});
}

void SeaBattle::Give(Ship& ship, const SeaSkill& given, std::uint32_t by, std::uint32_t layers) {
  const std::uint32_t id = given.id;
  const auto row = FindMetaData<StdBuffer>(int(id));
  if (!row || !ship.IsAfloat()) return;
  // With a gain of 0.25, a fire of 20 seconds lasts 20000 / 1.25 = 16000 milliseconds.
  const float sooner = id == kFire || id == kLeak ? 1 + ship.Gain(AtSea::RepairSpeed) : 1;
  const auto lasts = std::uint32_t(given.Lasts() * 1000 / sooner);
  const auto before = ship.buffs.find(id);
  // Compared here, since the next line overwrites the old layers.
  const bool isNew = before == ship.buffs.end(), isAsDeep = !isNew && before->second.layers == layers;
  ship.buffs[id] = {mSea.now + lasts / 1000., by, given.rank, given.level, layers};
  if (isNew)
    Tell(SM_ADDBUFF, {.UnitIndex = ship.index,
                      .buff = TBuffInfo{.id = id, .stdid = id, .dura = lasts, .sourceid = by, .pilecount = layers},
                      .SourceIndex = by});
  else
    Tell(SM_UPDATEDURA, {.UnitIndex = ship.index, .id = id, .dura = lasts});
  if (isAsDeep) return;
  if (!isNew || layers > 1) Tell(SM_UPDATEPILE, {.UnitIndex = ship.index, .id = id, .pilecount = layers});
  Recount(ship);
}

void SeaBattle::EndBuffs(Ship& ship) {
  const std::size_t before = ship.buffs.size();
  // Parts hear of the end while the buff is still among hers. She is recounted once after the
  // loop, however many have ended.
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
  // Their end is set to now, so EndBuffs treats them like those that ran out; what she doesn't
  // carry is passed over.
  for (const std::uint32_t id : buffs)
    if (const auto buff = ship.buffs.find(id); buff != ship.buffs.end()) buff->second.until = mSea.now;
  EndBuffs(ship);
}

void SeaBattle::Mend(Ship& ship, float share) {
  // Held to what she lacks: of 2000 points, a share of 0.01 with a gain of 0.5 mends 30, but 12 if
  // only 12 are missing.
  const float whole = ship.figures.hitPoints,
              mended = std::min(std::round(whole * share * (1 + ship.Gain(AtSea::Mending))), whole - ship.hitPoints);
  if (mended < 1) return;
  ship.hitPoints += mended;
  ship.deeds[EReportField_AddHP] += int(mended);
  Tell(SM_INC_HP, {.Index = ship.index, .hp = std::uint32_t(ship.hitPoints), .incValue = std::uint32_t(mended)});
}

void SeaBattle::Suffer(Ship& ship) {
  const auto buffs = ship.buffs;   // she may sink by one of them
  for (const auto& [id, buff] : buffs) {
    // Without a hull share this is 0, and nothing happens; -0.01 of 2000 points is a harm of 20
    // each second, laid to whoever gave the buff.
    const float share = ChangesBy(id, buff)[AtSea::Hull];
    const int effect = id == kFire ? emDamageEffect_Fire : id == kLeak ? emDamageEffect_WaterLeak : 0;
    if (share > 0) Mend(ship, share);
    if (share < 0)
      Harm(
          {ship, mSea.Find(buff.by), -share * ship.figures.hitPoints, id == kLeak ? kLeaks : kBurns, kNoShell, effect});
    if (!ship.IsAfloat()) return;
  }
  const bool hasCrew = !mIsMission || mIsOfRivals || ship.camp == 1;   // shadows have none, and time runs out
  // Struck at 100, she gets a repair after 115 if she is below 65 % then; one that still runs
  // isn't given again.
  const bool isLeftAlone = mSea.now > ship.struck + kQuiet && !ship.buffs.contains(kRepair);
  if (hasCrew && isLeftAlone && ship.hitPoints < ship.figures.hitPoints * kTooHurt)
    Give(ship, {.id = kRepair}, ship.index);
}
}
