/*
 * Keeps a running count, among a captain's own numbers, of the money and items that a battle takes
 * from him. Each taking also leaves a step in the battle's onOver, which either returns its share
 * or strikes it off the count. Whatever is still counted when the servers start belongs to a
 * battle that never ended, and is returned then.
 */
#include "tools/standin/servers/battle/taken.h"

#include "engine/lang/parse.h"
#include "tools/standin/servers/world/purse.h"

namespace standin {
static bool HasMissed(const SeaBattle& battle, const Room& room) {   // though he hasn't left it
  const auto he =
      std::ranges::find_if(battle.Captains(), [&](const auto& one) { return one.home && one.home->role == room.role; });
  if (he == battle.Captains().end()) return false;
  // Whoever left by himself has missed nothing, nor has one who was aboard when the battle was
  // decided.
  return !he->hasLeft && !(he->wasAboard && battle.IsDecided());
}
void CountAtSea(SeaBattle& battle, Room his, std::int64_t& taken, void (*giveBack)(Room&), std::int64_t count,
                Whose whose) {
  taken += count;
  battle.onOver.push_back([&battle, his = his.To(his.role), &taken, giveBack, count, whose]() mutable {
    if (taken < count) return;   // it has come back with something else
    // Sets aside what other takings have counted, so giveBack sees this share alone. With 300 and
    // 200 counted, the first step returns 300 and puts 200 back for the second.
    const std::int64_t others = std::exchange(taken, count) - count;
    const bool isForAll = whose == Whose::AllUnlessDecided && !battle.IsDecided();
    if (isForAll || HasMissed(battle, his)) giveBack(his);
    taken = others;
  });
}

const NumberName kMoneySpent{"spent in battles that go on, of currency {0}"},
    kItemsSpent{"spent in battles that go on, of item {0}"};
static void ReturnSpent(Room& his, const NumberName& name, auto&& give) {
  const std::string words = name.words, begin = words.substr(0, words.find('{'));
  // Names are sorted, so those with one beginning stand together, and the rest of each is the id.
  // Numbers are zeroed rather than erased, as steps in onOver still refer to them.
  for (auto one = his.numbers->lower_bound(begin); one != his.numbers->end() && one->first.starts_with(begin); ++one)
    if (const std::int64_t count = std::exchange(one->second, 0))
      give(ParseOrZero<std::uint32_t>(one->first.substr(begin.size())), std::uint32_t(count));
}
static void ReturnAllSpent(Room& his) {
  ReturnSpent(his, kMoneySpent, [&](std::uint32_t currency, std::uint32_t count) { Earn(his, currency, count); });
  ReturnSpent(his, kItemsSpent, [&](std::uint32_t item, std::uint32_t count) { Give(his, item, count); });
}
const Event kSpentReturns{EachStart, ReturnAllSpent};

bool PayAtSea(SeaBattle& battle, Room& his, std::uint32_t currency, std::uint32_t price) {
  // Paying comes first: a price that he can't pay must not be counted, or it would be returned to
  // him later.
  if (!Pay(his, currency, price)) return false;
  CountAtSea(battle, his, his.Number(kMoneySpent, currency), ReturnAllSpent, price);
  return true;
}
void NoteTaken(SeaBattle& battle, Room his, std::uint32_t item, std::uint32_t count) {
  CountAtSea(battle, his, his.Number(kItemsSpent, item), ReturnAllSpent, count);
}
bool TakeAtSea(SeaBattle& battle, Room& his, std::uint32_t item, std::uint32_t count) {
  if (!TakeAll(his, {{item, count}})) return false;
  NoteTaken(battle, his, item, count);
  return true;
}
}
