// It rises when its hours begin. Captains whom nobody plays hit it whenever somebody asks how it stands.
#include "core/lookups/match_modes.h"
#include "core/lookups/report_fields.h"
#include "data/gains/gains.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "messages/WARSHIP.h"
#include "tables/StdWarship.h"
#include "tables/StdWorldBoss.h"
#include "tables/StdWorldBossEncourage.h"
#include "tables/StdWorldBossSkill.h"
#include "tables/StdWorldBossType.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
using namespace PROTO_WORLDBOSS;

namespace standin {
// Keeps one boss in a room that all captains share and a part for each captain with his fights,
// skills and bought spirits. Boss replaces the shared one when a new appearance has begun, and
// OwnPart then renews the captain's part, so both should be reached through these functions. Fight
// takes one of his fights and starts a mission, whose prize step turns his damage into lost points
// of the boss and into ranking. Fights that don't come to their end are given back by
// ReturnFights.
constexpr std::uint32_t kFightsADay = 3;
// Names the shared room in which the boss and the time it rose are kept.
constexpr const char* kBossRoom = "world boss";

// Two appearances a day, each with its begin, end and award time, reckoned from the morning of the
// day that the given time falls in.
static List<Ref<eWorldBossTimeInfo>> HoursOf(std::int64_t time) {   // of that day
  const auto rules = GetMetaData<StdWorldBoss>(1);
  const auto at = [morning = MorningOf(time)](const std::string& hour) { return Later(morning, hour); };
  return {eWorldBossTimeInfo{at(rules->BossStartTime1), at(rules->BossEndTime1), at(rules->BossAwardTime1)},
          eWorldBossTimeInfo{at(rules->BossStartTime2), at(rules->BossEndTime2), at(rules->BossAwardTime2)}};
}
static std::int64_t LastBegin(std::int64_t time) {   // 0: it hasn't come today
  std::int64_t last = 0;
  for (const auto& hours : HoursOf(time))
    if (hours->begin_time <= time) last = hours->begin_time;
  return last;
}
// Both ends belong to the hours: at the very second of batting_end_time the boss can still be
// fought.
static bool IsThere(std::int64_t time) {
  const auto hours = HoursOf(time);
  return std::ranges::any_of(hours,
                             [=](auto& one) { return one->begin_time <= time && time <= one->batting_end_time; });
}
static void TellHours(Room& room) { room.Send(SM_WORLDBOSS_TIMEINFO, {.worldbosstimeinfo = HoursOf(room.time())}); }

const NumberName kRisen{"risen"};
static TSM_WORLDBOSS_UPDATE& Boss(Room& room) {
  Room everybody = room.To(kBossRoom);
  auto& boss = everybody.Kept(SM_WORLDBOSS_UPDATE);
  std::int64_t& risen = everybody.Number(kRisen);
  const std::int64_t begin = LastBegin(room.time());
  // The old boss stays as long as no appearance has begun today or the last begin is the one it
  // rose at. An id of 0 means that there has been none, and one is made at any hour.
  if (boss.stdbossType_id && (!begin || begin == risen)) return boss;
  const auto kinds = EveryRow<StdWorldBossType>();
  // The id of the last boss serves as the place in the list. If ids count from 1, that is the row
  // after its own: 0 leads to the first row and 1 to the second.
  const auto& kind = InTurn(kinds, boss.stdbossType_id);   // one after the other
  boss = {.stdbossType_id = std::uint32_t(kind->id), .hpvalue = std::uint32_t(kind->Hp)};
  risen = begin;
  return boss;
}
static void Hit(Room& room, std::uint32_t damage) {
  auto& boss = Boss(room);
  // The points are unsigned, so no more is taken off than there is: 500 damage against 300 points
  // leaves 0 and doesn't wrap round.
  boss.hpvalue -= std::min(boss.hpvalue, damage);
}

// 1 while he has spirits that no fight has used; it decides whether they pass on to the next boss.
const NumberName kHasNewSpirits{"bought spirits since his last fight against the world boss"};
// Renews everything once the shared boss is of another kind, and copies its points at every call.
// Call it again after a hit to see the new number.
static TSM_WORLDBOSS_INFO& OwnPart(Room& room) {   // his own part
  auto& info = room.Kept(SM_WORLDBOSS_INFO);
  const auto& boss = Boss(room);
  if (info.stdbossType_id != boss.stdbossType_id) {
    enum Tag { OfBoss = 1, OfCaptain };
    const auto skills = [](int tag, std::size_t from, std::size_t count) {
      List<std::uint32_t> ids;
      const auto rows = RowsWhere(&StdWorldBossSkill::tag, tag);
      for (std::size_t i = 0; i < count; ++i) ids.push_back(std::uint32_t(InTurn(rows, from + i)->id));
      return ids;
    };
    // Each boss moves the choice on by three. For id 1 the captain gets places 3 to 5 of his
    // skills, and the boss gets 3 to 5 and then 6 and 7 of its own.
    const std::size_t from = boss.stdbossType_id * 3;
    // Copied before the record is overwritten, or the spirits to be kept would be gone.
    const auto spirits = room.Number(kHasNewSpirits) ? info.encourage_info : decltype(info.encourage_info)();
    info = {.stdbossType_id = boss.stdbossType_id,
            .times = kFightsADay,
            .player_skill = skills(OfCaptain, from, 3),
            .boss_skill = {TBossSkill{1, skills(OfBoss, from, 3)}, TBossSkill{2, skills(OfBoss, from + 3, 2)}}};
    info.encourage_info = spirits;   // others have sunk the last one before he could fight
  }
  info.hpvalue = boss.hpvalue;
  return info;
}
static void TellOwnPart(Room& room) { room.Send(SM_WORLDBOSS_INFO, OwnPart(room)); }
static void TellBoss(Room& room) {
  // Between 400,000 and 2,399,999 points at each request, and only during its hours.
  if (IsThere(room.time())) Hit(room, 400'000 + std::uint32_t(gChance() % 2'000'000));
  // Looks at the kept part directly, because OwnPart would bring it up to date first and the two
  // ids could not differ any more.
  if (room.Kept(SM_WORLDBOSS_INFO).stdbossType_id != Boss(room).stdbossType_id)
    TellOwnPart(room);   // it has just risen
  room.Send(SM_WORLDBOSS_UPDATE, Boss(room));
}

static void RefuseFight(Room& room, std::uint32_t error) { room.Send(SM_WORLDBOSS_ERROR, {.error = error}); }
static void Encourage(Room& room, const TCM_WORLDBOSS_ENCOURAGE& ask) {
  const auto boost = FindMetaData<StdWorldBossEncourage>(int(ask.encourage_id));
  auto& info = OwnPart(room);
  if (!boost) return RefuseFight(room, PROTO_ERROR::eError_WorldBoss_StdWorldBossEncourage);
  if (!IsThere(room.time())) return RefuseFight(room, PROTO_ERROR::eError_WorldBoss_NotOpen);   // the next one is new
  if (!info.hpvalue) return RefuseFight(room, PROTO_ERROR::eError_WorldBoss_BossDead);
  auto& his = FindOrAdd(info.encourage_info, &TEncourageInfo::encourage_id, {.encourage_id = ask.encourage_id});
  // The whole purchase must fit under the ceiling. With 90 reached, 5 for each and a ceiling of
  // 100, two more are allowed and three are refused.
  if (!ask.times || int(his.encourage_value + std::uint32_t(boost->lines) * ask.times) > boost->ceiling)
    return RefuseFight(room, PROTO_ERROR::eError_WorldBoss_EncourageTimesMax);
  Bill bill;
  // A price in items takes precedence; the currency counts only if no items are asked for.
  if (boost->itemNumber > 0)
    bill.items[std::uint32_t(boost->itemId)] = std::uint32_t(boost->itemNumber) * ask.times;
  else
    bill.money[std::uint32_t(boost->currencytype)] = std::uint32_t(boost->currencyNunber) * ask.times;
  // PayBill gets RefuseFight to report with, so nothing more is sent here. The spirits are raised
  // only after this line.
  if (!PayBill(room, bill, RefuseFight)) return;
  his.encourage_value += std::uint32_t(boost->lines) * ask.times;
  room.Number(kHasNewSpirits) = 1;
  room.Send(SM_WORLDBOSS_ENCOURAGE, {.encourage_info = info.encourage_info});
}

// Against it alone: what he has paid for, and his blessings for this type of ship
static void AddSpirits(Boarding& boarding) {
  // This is called for boardings in general, so other matches must leave here unchanged.
  if (boarding.match != emMatchMode_WorldBoss) return;
  const auto& info = OwnPart(boarding.room);
  for (const auto& bought : info.encourage_info)
    if (const auto boost = FindMetaData<StdWorldBossEncourage>(int(bought->encourage_id)))
      boarding.captain.gains.AddStored(ShipGain::Unlisted, boost->attribute, float(bought->encourage_value));
  // A blessing is added if it is meant for the type of his ship and the skill isn't aboard yet, so
  // none is listed twice.
  auto& skills = boarding.captain.skills;
  for (const std::uint32_t id : info.player_skill)
    if (const auto blessing = FindMetaData<StdWorldBossSkill>(int(id));
        blessing && blessing->kind == boarding.ship.type &&
        std::ranges::find(skills, std::uint32_t(blessing->skillsLibrary), &SeaSkill::id) == skills.end())
      skills.push_back(WithUses({.id = std::uint32_t(blessing->skillsLibrary), .level = kUsualLevel}));
}
const Aboard kSpiritsAboard{AddSpirits};

const NumberName kFightsAtSea{"fights against the world boss that go on"};
static void ReturnFights(Room& room) {   // that ended without him, or with the servers
  // Set to 0 while it is read, so the same fights can't be returned twice.
  const std::int64_t fights = std::exchange(room.Number(kFightsAtSea), 0);
  if (!fights) return;
  // Must be set before OwnPart is called. If a new boss has risen meanwhile, OwnPart reads this to
  // decide whether the spirits survive.
  room.Number(kHasNewSpirits) = 1;
  OwnPart(room).times += std::uint32_t(fights);
}
static void Fight(Room& room, const TCM_WORLDBOSS_ENTER& ask) {
  if (IsBoarding(room)) return RefuseFight(room, PROTO_ERROR::eError_WorldBoss_NotChallenge);
  // Fetched before the checks, so that fights and points are those of the present boss.
  auto& info = OwnPart(room);
  if (!IsThere(room.time())) return RefuseFight(room, PROTO_ERROR::eError_WorldBoss_NotOpen);
  if (!info.times) return RefuseFight(room, PROTO_ERROR::eError_WorldBoss_TodayChallengeNotEnouth);
  if (!info.hpvalue) return RefuseFight(room, PROTO_ERROR::eError_WorldBoss_BossDead);
  if (!WarshipOf(room, ask.ship_id)) return RefuseFight(room, PROTO_ERROR::eError_WorldBoss_WarshipNotExict);
  // Taken at the start, not at the end; the count passed to CountAtSea below is what ReturnFights
  // later restores from.
  --info.times;
  const auto boss = GetMetaData<StdWorldBossType>(int(info.stdbossType_id));
  Mission mission{.ship = int(ask.ship_id),
                  .mode = WARSHIP::emBattleType_WorldBoss,
                  .kind = 21,   // EMatch_Type_WorldBoss
                  .stage = std::uint32_t(boss->mapId)};
  for (const auto& escort : ask.shipai_list)
    mission.fleets.friends.push_back(OwnEscort(room, escort->shipid, escort->aiid));
  mission.fleets.enemies = {{.name = std::string(boss->bossName), .ship = boss->shipId, .rank = 10}};
  mission.fleets.isHunt = true;
  // Works on the room it is handed and captures nothing from Fight, as it runs after that has
  // returned.
  mission.prize = [](Room& home, PROTO_MATCH::TReportPlayer& entry, bool) {
    constexpr std::uint32_t kForEach = 10;   // point of damage at sea
    // 50,000 damage at sea count as 500,000. The ranking gets the full number even if the boss had
    // fewer points left.
    const std::uint32_t damage = kForEach * DeedIn(entry, EReportField_AtkOut);
    Hit(home, damage);
    AddPoints(home, PROTO_RANKING::eRankingType_WorldBoss, damage);
    Earn(home, WARSHIP::ECurrencyType_Gold, 5000);   // whoever takes part
    // After the hit, so that the points he is shown include his own damage.
    TellOwnPart(home);
  };
  CountAtSea(BeginMission(room, mission), room, room.Number(kFightsAtSea), ReturnFights);
  // The spirits count as used from here on. With the next boss OwnPart drops them, unless he buys
  // more or ReturnFights sets this again.
  room.Number(kHasNewSpirits) = 0;
}
static void BeginBossDay(Room& room) {
  // Set, not added: fights left over from the day before don't pile up.
  OwnPart(room).times = kFightsADay;
  TellHours(room);
}

const Answers kWorldBoss{{CM_WORLDBOSS_INFO, TellOwnPart},
                         {CM_WORLDBOSS_HP, TellBoss},
                         {CM_WORLDBOSS_TIME, TellHours},
                         {CM_WORLDBOSS_ENCOURAGE, Encourage},
                         {CM_WORLDBOSS_ENTER, Fight}};
// Tomorrow is searched too, because after today's last award the next one is tomorrow's first. An
// award due at this very second is already past.
static std::int64_t NextPay(Room& room) {
  constexpr std::int64_t kDay = 86'400;
  const std::int64_t now = room.time();
  for (const std::int64_t day : {now, now + kDay})
    for (const auto& hours : HoursOf(day))
      if (hours->award_time > now) return hours->award_time;
  return 0;
}
// The ranking asks NextPay for its end, so it closes with each award, twice a day.
const Contests kBossHunters{
    {.type = PROTO_RANKING::eRankingType_WorldBoss, .best = 28'000'000, .end = NextPay, .letter = 27}};
const Events kBossDays{{EachStart, ReturnFights}, {EachMorning, BeginBossDay}};
}
