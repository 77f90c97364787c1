// Judges what each ship has done, and pays for it.
#include "tools/standin/servers/topics/matches/reports.h"

#include "core/lookups/report_fields.h"
#include "data/gains/pets.h"
#include "data/global/records.h"
#include "data/tables/item_ids.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/property_ids.h"
#include "data/tables/queries.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdCardReward.h"
#include "tables/StdMapIcon.h"
#include "tables/StdRandomWarshipTaskTask.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/muster.h"
#include "tools/standin/servers/battle/parts/waves.h"
#include "tools/standin/servers/topics/crew/pets.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/first_battles.h"
#include "tools/standin/servers/topics/matches/ladder.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"
using namespace PROTO_MATCH;
using namespace WARSHIP;
using PROTO_WARSHIP::SM_TOTAL;
using PROTO_WARSHIP::TCltTotalData;

namespace standin {
// Turns the end of a battle into a report for one captain, his pay and his counters. Settle is the
// way in: it writes a row per fighter, adds scores, stakes, waves and pay to the captain's own
// row, sends the report, and only then pays out and counts from that same row. Report rows, the
// fighters' list and the captains' one-based indices run parallel, so whatever looks up by index
// comes before the rows named by the rules are dropped. CountAsLost does the counting alone, and
// TellOnlooker sends a shorter report to one who watched.
enum Award : std::uint32_t { kExperience, kGold, kPoints, kHonour };                       // Type of a TValueAward
constexpr std::uint32_t kRaid = 4, kSparring = 6, kOwnRoom = 7, kRace = 9, kCareer = 19;   // EMATCH_TYPE
// Experience is handed over as an item: PayOut gives it under this id, and LayIntoLoot puts it
// among the loot under the same one.
constexpr int kExperienceItem = 2104;
// These don't multiply: FactorOf picks one of them, so the day's first victory pays 2 times, not
// 3.
constexpr float kForWinning = 1.5f, kFirstOfTheDay = 2;   // times the pay

// A deed that was never noted counts as 0, and asking for it leaves no entry behind.
static int CountOf(const Ship& ship, int line) {
  const auto found = ship.deeds.find(line);
  return found == ship.deeds.end() ? 0 : found->second;
}
// The base of all usual pay. Damage is measured in average ships of this battle, so big and small
// ships pay alike. With four ships of 50000 hit points, 75000 damage is 1.5 ships: 400 + 2250, and
// with two sunk and one assist 1200 + 250 more, 4100 in all. The list must hold ships with hit
// points, since their sum is the divisor.
static int WorthOf(const Ship& ship, const List<Ship>& all) {
  float strength = 0;
  for (const Ship& one : all) strength += one.whole.hitPoints;
  const float ships =
      float(CountOf(ship, EReportField_AtkOut)) / strength * float(all.size());   // that he has sunk alone
  const int flags = CountOf(ship, EReportField_GetFlag) + CountOf(ship, EReportField_HelpGetFlag);
  return 400 + int(ships * 1500) + CountOf(ship, EReportField_AtkKill) * 600 +
         CountOf(ship, EReportField_Assist) * 250 + flags * 200;
}
// The counts are negated so that the smaller tuple is the better ship. The index settles ties,
// which leaves exactly one best ship in a camp that has any, on the losing side too.
static bool IsBest(const Ship& ship, const List<Ship>& ships) {   // the first of her side in the report's list
  const auto rank = [](const Ship& one) {
    return std::tuple(-CountOf(one, EReportField_AtkKill), -CountOf(one, EReportField_AtkOut), one.index);
  };
  return std::ranges::none_of(ships,
                              [&](const Ship& other) { return other.camp == ship.camp && rank(other) < rank(ship); });
}

// Everyone's figures

static List<Ref<PROTO_MATCH::TReportField>> FieldsOf(const Ship& ship) {
  constexpr int kLast = EReportField_BeBreakPlane;
  List<Ref<PROTO_MATCH::TReportField>> fields;
  // Lines with nothing to tell are sent as well, with the value 0.
  for (int line = 0; line <= kLast; ++line)
    fields.push_back(PROTO_MATCH::TReportField{.id = std::uint32_t(line), .value = CountOf(ship, line)});
  for (const int line :
       {EReportField_KillUntilDie3, EReportField_KillUntilDie4, EReportField_KillUntilDie5, EReportField_KillUntilDie6,
        EReportField_KillUntilDie7, EReportField_AddHP, EReportField_MissileDamage})
    fields.push_back(PROTO_MATCH::TReportField{.id = std::uint32_t(line), .value = CountOf(ship, line)});
  return fields;
}

constexpr const char* kOwnServer = "S1";
// Reads from a finished report row what CountOf reads from the ship; a line that the row lacks
// counts as 0.
std::uint32_t DeedIn(const TReportPlayer& entry, int line) {
  const auto field = FindBy(entry.Fields, &PROTO_MATCH::TReportField::id, std::uint32_t(line));
  return field ? std::uint32_t(field->value) : 0;
}

// A missing key and a stored 0 look the same to the caller; AddWaves treats both as not told.
std::uint32_t EnvironmentIn(const TReportPlayer& entry, int key) {
  const auto known = FindBy(entry.arena_env, &TArenaEnv::key, std::uint32_t(key));
  return known ? known->value : 0;
}

// The country comes from the role kept in the captain's own room, so one without a room, or whose
// role isn't kept there, has 0.
static std::uint32_t FlagOf(const SeaCaptain& captain) {
  if (!captain.home) return 0;
  Room home = *captain.home;
  const auto role = home.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  return role ? role->Country : 0;
}
// One fighter's row as this reader gets it. A ship without a captain is marked as steered by the
// AI and has neither server nor country.
static TReportPlayer EntryOf(const Ship& ship, const SeaBattle& battle, const SeaCaptain& reader) {
  const auto sailed =
      std::ranges::find_if(battle.Captains(), [&](auto& captain) { return captain.index == ship.index; });
  const bool isCaptain = sailed != battle.Captains().end();
  // Only the reader's own row may bear his role. Should another captain have the same one, he is
  // called by his index, such as "sailor3", as ships without captains are. The order of the tests
  // matters: sailed may be looked into only if a captain was found.
  const bool isKnown = isCaptain && (ship.index == reader.index || sailed->role != reader.role);
  return {.Camp = std::uint32_t(ship.camp),
          .RoleID = isKnown ? sailed->role : Format("sailor{0}", ship.index),
          .RoleName = ship.name,
          .RoleLevel = std::uint32_t(ship.level),
          .Warship =
              TFightWarship{.StdWarShipID = std::uint32_t(ship.figures.id), .Rank = std::uint32_t(ship.figures.rank)},
          .Fields = FieldsOf(ship),
          .is_mvp = IsBest(ship, battle.Fighters()),
          .isAIControl = !isCaptain,
          .svr_name = isCaptain ? kOwnServer : "",
          .Country = isCaptain ? FlagOf(*sailed) : 0,
          .VivudezInfo = PROTO_MATCH::TVivudezInfo{},
          .random_task = TRandomTaskReport{},
          .TopHonorScore = -1};
}

static void TellBest(Room& lobby, std::uint32_t type, int line, const List<Ship>& ships) {
  // The list must not be empty, for the result is dereferenced at once. Of equals the first is
  // taken; if nobody has done anything, the dash stands for the name, but the first ship's id is
  // still sent.
  const Ship& best = *std::ranges::max_element(ships, {}, [&](const Ship& ship) { return CountOf(ship, line); });
  SendSurely(lobby, SM_ROOM_REPORT_SHIP,
             {.type = type,
              .name = CountOf(best, line) ? best.name : "—",
              .value = std::uint32_t(CountOf(best, line)),
              .std_ship_id = std::uint32_t(best.figures.id)});
}

// On the ladder, battles about towers bring twice the pay and the loot; and twice the points, but only to the winners.
static bool PaysDouble(const SeaBattle& battle) {
  return battle.wishes.kind == kLadderMatch && battle.wishes.mode == emBattleType_Moba;
}
static void AddScores(TReportPlayer& player, const Ship& ship, int winner, bool isDouble) {
  constexpr int kWon = 18, kBest = 6;
  player.Ladder_Score_Type = ELadderType_All;
  player.Ladder_Score = ship.ladder;
  const bool hasWon = ship.camp == winner;
  // A winner gets 18, the best of the winners 24, and on a double battle 36 or 48. The best of the
  // losers has his 6 added to kForLosing, which is never doubled.
  player.Ladder_AwardScore = (hasWon ? kWon : kForLosing) + (player.is_mvp ? kBest : 0);
  if (hasWon && isDouble) player.Ladder_AwardScore *= 2;
  player.zombie_score = player.Ladder_Score / 2;
  // Copied after the doubling, so that both figures agree; SavePoints clears both together for the
  // same reason.
  player.zombie_awardscore = player.Ladder_AwardScore;   // among ghosts
}
// Turns a loss into points protected: -10 becomes 0, with 10 shown as saved. SavesPoints is asked
// only when there is something to lose. Climb later takes the cleared figure, so this has to run
// first.
static void SavePoints(Room& lobby, TReportPlayer& entry) {
  if (entry.Ladder_AwardScore >= 0 || !SavesPoints(lobby)) return;
  entry.ladderProtocetScore = -std::exchange(entry.Ladder_AwardScore, 0);
  entry.zombie_awardscore = 0;
}
static bool IsPaidAtTheEnd(const SeaCaptain& captain) { return captain.home && captain.CountsForHim(); }
// Decides whether the stakes change hands at all. A draw prevents it, and so does a captain with a
// room who staked but was never aboard, or an unopposed one who is gone and whose side hasn't won.
// Lastly, if any winners have rooms, the battle must still count for at least one of them.
bool IsForStakes(const SeaBattle& battle, int winner) {
  const auto hasMissed = [](const SeaCaptain& captain) { return captain.stake && captain.home && !captain.wasAboard; };
  const auto hasOutstayed = [&](const SeaCaptain& captain) {
    return captain.isUnopposed && !captain.isThere() && battle.CampOf(captain) != winner;
  };
  const auto winners = Where(
      battle.Captains(), [&](const SeaCaptain& captain) { return captain.home && battle.CampOf(captain) == winner; });
  // An empty list of winners passes: if only captains without rooms have won, the stakes are still
  // lost to the others.
  return !battle.State().isDrawn && std::ranges::none_of(battle.Captains(), hasMissed) &&
         std::ranges::none_of(battle.Captains(), hasOutstayed) &&
         (winners.empty() || std::ranges::any_of(winners, IsPaidAtTheEnd));
}
// A room's battle may be for a stake. The winners have their own back and share what the others have paid: those who
// are there, and whom clients play. After a draw each has his own back.
static void ShareOut(std::uint32_t stakes, const List<Ref<TReportPlayer>>& winners) {
  // The sum passed in must contain the winners' own stakes, as AddStakes sees to; otherwise this
  // unsigned subtraction would wrap round.
  for (const auto& winner : winners) stakes -= winner->stake_get_price = winner->stake_price;
  for (std::size_t i = 0; i < winners.size(); ++i) {
    // Dividing what is left by those still waiting loses nothing to rounding: 100 among three
    // gives 33, 33 and 34.
    const std::uint32_t share = stakes / std::uint32_t(winners.size() - i);
    winners[i]->stake_get_price += share;
    stakes -= share;
  }
}
// Fills in what each captain has staked and what he gets back. With four captains at 50 and two
// winners, 200 lie in the pot: each winner takes back his 50 and half of the other 100, so he ends
// with 100. PayOut later adds the reader's share to his gold.
static void AddStakes(TSM_ROOM_BATTLE_REPORT& report, const SeaBattle& battle) {
  std::uint32_t all = 0;
  List<Ref<TReportPlayer>> winners, paid;
  for (const SeaCaptain& captain : battle.Captains()) {
    if (captain.index > report.Players.size()) continue;   // he looks on
    const auto& player = report.Players[captain.index - 1];
    player->TeamName = captain.fleet;
    // Stakes of both sides go into the sum, whether or not their captains are still there.
    all += player->stake_price = captain.stake;
    if (player->Camp != report.WinCamp) continue;
    winners.push_back(player);
    if (IsPaidAtTheEnd(captain)) paid.push_back(player);
  }
  if (IsForStakes(battle, int(report.WinCamp)))
    ShareOut(all, paid.empty() ? winners : paid);
  else
    for (const auto& player : report.Players) player->stake_get_price = player->stake_price;
}

// The captain's pay

static bool IsPaid(std::uint32_t kind) {   // the others cost no fuel, and their reports name no pay
  return kind != kSparring && kind != kOwnRoom && kind != kRace;
}
const NumberName kLastVictory{"last victory"};
// Asking has an effect: a victory is noted with its time, so this may be called only once per
// battle. Defeats leave the note alone, and a battle lost in the morning doesn't use up the day's
// first victory.
static float FactorOf(Room& lobby, bool hasWon) {
  if (!hasWon) return 1;
  const std::int64_t last = std::exchange(lobby.Number(kLastVictory), lobby.time());
  // Compared with the victory before this one: if that was yesterday, today's first pays 2 times
  // and the next 1.5 times.
  return last < MorningOf(lobby.time()) ? kFirstOfTheDay : kForWinning;
}
// Ranks take equally long with any ship; gold grows with her stars, as all that it buys for her does.
static void AddAwards(TReportPlayer& entry, const Ship& ship, const List<Ship>& all, float factor) {
  // A worth of 4100 makes 164. Without gains that is 164 experience and 20 honour, and with a ship
  // of three stars 164 * 11 = 1804 gold. Fractions are dropped at each step.
  const float worth = float(WorthOf(ship, all)) / 25;
  const auto experience = std::uint32_t(worth * (1 + ship.Gain(AtSea::Experience)));
  const auto gold = std::uint32_t(worth * float(2 + 3 * StarsOf(ship.figures.id)) * (1 + ship.Gain(AtSea::Gold)));
  entry.Awards = {TValueAward{kGold, gold}, TValueAward{kExperience, experience},
                  TValueAward{kPoints, 5 + 10 * std::uint32_t(CountOf(ship, EReportField_AtkKill))},
                  TValueAward{kHonour, experience / 8}};
  // A quarter more for the best ship, reckoned from the plain award and not from the multiplied
  // one.
  if (entry.is_mvp) entry.MVP_Awards = {TValueAward{kGold, gold / 4}, TValueAward{kExperience, experience / 4}};
  // These rows hold factors, not amounts. The awards themselves stay as they are, and Sum
  // multiplies them when it adds up.
  if (factor > 1) entry.Mul_Awards = {TFloatAward{kGold, factor}, TFloatAward{kExperience, factor}};
}
static std::uint32_t BoostOf(Room& lobby, std::uint32_t award) {   // per cent
  switch (award) {
    case kExperience: return PercentOf(lobby, Boost::Experience);
    case kGold: return PercentOf(lobby, Boost::Gold);
    case kHonour: return PercentOf(lobby, Boost::Honour);
    default: return 0;
  }
}
static void AddBoosts(Room& lobby, TReportPlayer& entry, int ship) {
  for (const auto& award : entry.Awards) {
    // The pets' rewards are found by adding the award's type to PetReward::Experience, so the
    // enumerators there must follow in the order of Award. Changing one order without the other
    // pays the wrong kind.
    const float percent =
        float(BoostOf(lobby, award->Type)) + PetsShare(lobby, ship, int(award->Type) + PetReward::Experience);
    // Reckoned from the plain award. What comes to less than 1 gets no row: 8 per cent of 10 adds
    // nothing, 12 per cent of 164 adds 19.
    if (const auto more = std::uint32_t(float(award->Count) * percent / 100))
      entry.Ex_Awards.push_back(TValueAward{award->Type, more});
  }
}
// Who holds a member's card earns more gold, and a month card teaches more; each by what its page says.
static std::uint32_t ShareOfCard(Room& lobby, PROTO_DIAMOND::ECardId id, int row) {   // per cent
  const auto card = FindBy(lobby.Kept(PROTO_DIAMOND::SM_CARD_LIST).Cards, &PROTO_DIAMOND::TCard::Id, id);
  // A card counts only while something of it remains; the percentage is read from the given row of
  // the table.
  return card && card->Remain ? std::uint32_t(GetMetaData<StdCardReward>(row)->premiums) : 0;
}
static void AddForCards(Room& lobby, TReportPlayer& entry) {
  using namespace PROTO_DIAMOND;
  // The two month cards add up if he holds both, whereas gold depends on one card alone.
  const std::uint32_t gold = ShareOfCard(lobby, ECardId_Member, 5),
                      experience = ShareOfCard(lobby, ECardId_Month, 2) + ShareOfCard(lobby, ECardId_SeniorMonth, 6);
  const auto add = [&](List<Ref<TValueAward>>& awards, std::uint32_t type, std::uint32_t percent) {
    const auto pay = FindBy(entry.Awards, &TValueAward::Type, type);
    // Holding a card always shows: 3 per cent of 20 would round down to 0, so at least 1 is added.
    // Without a percentage there is no row.
    if (pay && percent) awards.push_back(TValueAward{type, std::max(pay->Count * percent / 100, 1u)});
  };
  add(entry.MCard_Awards, kGold, gold);
  add(entry.YCard_Awards, kExperience, experience);
}
// Beside a comrade or partner he earns more: the closest one counts.
static void AddForCompany(Room& lobby, const TSM_ROOM_BATTLE_REPORT& report, TReportPlayer& entry) {
  // The highest percentage is kept for each kind of award and they aren't summed: mates worth 10
  // and 15 per cent bring 15, which makes 30 of 200.
  std::map<std::uint32_t, std::uint32_t> best;   // award: per cent
  for (const auto& mate : report.Players) {
    // Only those of his own camp count. Without a bond the inner loop gets an empty list, and bond
    // isn't looked into.
    const auto bond = mate->Camp == entry.Camp ? BondWith(lobby, ToText(mate->RoleID)) : Ref<Bond>();
    for (const ServerRow& row : bond ? ServerList("social/server/bonds") : List<ServerRow>())
      if (row.Number("kind") == std::uint32_t(bond->unRelationType) && row.Number("level") == bond->unLevel)
        best[row.Number("pay")] = std::max(best[row.Number("pay")], row.Number("percent"));
  }
  for (const auto& award : entry.Awards)
    if (const std::uint32_t percent = best[award->Type])
      entry.Companion_Awards.push_back(TValueAward{award->Type, award->Count * percent / 100});
}
// PayOut and LayIntoLoot both take their amounts from here, so he is paid what his report says.
// The factor applies to the plain awards only: 164 at 1.5 makes 164 + 82, and the 41 for the best
// ship are added unmultiplied, 287 in all. The increase is rounded down by itself, award by award.
// Rewards for the battle's task aren't in it; PayOut pays them separately.
static std::uint32_t Sum(const TReportPlayer& entry, std::uint32_t type) {   // as the report adds it up
  std::uint32_t sum = 0;
  float factor = 1;
  for (const auto& award : entry.Mul_Awards)
    if (award->Type == type) factor = award->Value;
  for (const auto& award : entry.Awards)
    if (award->Type == type) sum += award->Count + std::uint32_t(float(award->Count) * (factor - 1));
  for (const auto* more : {&entry.MVP_Awards, &entry.MCard_Awards, &entry.YCard_Awards, &entry.Ex_Awards,
                           &entry.title_Awards, &entry.Companion_Awards})
    for (const auto& award : *more)
      if (award->Type == type) sum += award->Count;
  return sum;
}

// A crate of supplies for everybody, armaments for victors, and some material.
static List<Ref<PROTO_MATCH::TItem>> Loot(bool hasWon) {
  constexpr std::uint32_t kSupplies = 1202000, kArmaments = 1202020, kMaterials = 1201000, kKinds = 12;
  // The weights add up to 100, so they read as per cent. The first is 0 because the qualities
  // start at 1: a crate's id ends in 1 to 4.
  std::discrete_distribution<std::uint32_t> quality{0, 50, 35, 12, 3};
  // From 1 up to and including the limit.
  const auto any = [](std::uint32_t most) { return 1 + std::uint32_t(gChance()) % most; };
  List<Ref<PROTO_MATCH::TItem>> loot{PROTO_MATCH::TItem{kSupplies + quality(gChance), 1}};
  if (hasWon) loot.push_back(PROTO_MATCH::TItem{kArmaments + quality(gChance), 1});
  // The id is made of a kind from 1 to 12 and a grade from 1 to 3, so kind 7 of grade 3 is
  // 1201073. One to four of them are given.
  loot.push_back(PROTO_MATCH::TItem{kMaterials + any(kKinds) * 10 + any(3), any(4)});
  return loot;
}

// What a report has no line for lies among the loot.
static bool TellsHonour(const TSM_ROOM_BATTLE_REPORT& report) {
  return report.BattleManagerBattleType == kLadderMatch || report.BattleType == emBattleType_Zombie;
}
static bool TellsPay(const TSM_ROOM_BATTLE_REPORT& report) {
  return report.BattleManagerBattleType != kRaid && report.BattleManagerBattleType != kCareer;
}
static void LayIntoLoot(TReportPlayer& entry, std::uint32_t type, int item) {
  // The sum has to be taken before the awards go. Once they are erased, Sum yields 0 for this
  // type, and PayOut gives the amount as an item without paying it a second time. Factors may stay
  // behind, as they have nothing left to multiply.
  if (const std::uint32_t sum = Sum(entry, type))
    entry.DropItems.push_back(PROTO_MATCH::TItem{std::uint32_t(item), sum});
  for (auto* awards : {&entry.Awards, &entry.MVP_Awards, &entry.MCard_Awards, &entry.YCard_Awards, &entry.Ex_Awards,
                       &entry.title_Awards, &entry.Companion_Awards})
    std::erase_if(*awards, [type](const auto& award) { return award->Type == type; });
}
static void LayIntoLoot(TReportPlayer& entry, const TSM_ROOM_BATTLE_REPORT& report) {
  if (!TellsHonour(report)) LayIntoLoot(entry, kHonour, ItemId::Honour);
  // Gold and experience keep their own lines unless the battle is a raid or of the career; honour
  // is decided separately just before.
  if (TellsPay(report)) return;
  LayIntoLoot(entry, kGold, ItemId::Gold);
  LayIntoLoot(entry, kExperience, kExperienceItem);
}

// The battle's own task. Who hasn't done it reads so, and gets nothing.
static void AddTask(TReportPlayer& entry, const SeaCaptain& captain) {
  const auto row = FindMetaData<StdRandomWarshipTaskTask>(captain.task);
  // Without a task in the table the row keeps the empty task report that EntryOf has put there.
  if (!row) return;
  entry.random_task = TRandomTaskReport{.id = std::uint32_t(captain.task), .state = captain.hasDoneTask};
  if (!captain.hasDoneTask) return;
  entry.random_task->award_value = std::uint32_t(row->Merit);
  entry.RTask_Awards = {TValueAward{std::uint32_t(row->currency_type), std::uint32_t(row->price)}};
  // The columns are numbered from 1 and read in pairs of item and amount. The first one without an
  // item ends the list, so a gap would hide those behind it.
  for (int n = 1, item; (item = NumberedColumn(row, "rewordid", n)) > 0; ++n)
    entry.RTask_Item.push_back(
        PROTO_MATCH::TItem{std::uint32_t(item), std::uint32_t(NumberedColumn(row, "rewordparam", n))});
}

// Pays from the finished row, after pay, doubling, stakes and prizes have been settled in it. A
// change made to the row later would be neither paid nor counted here.
static void PayOut(Room& lobby, const TReportPlayer& entry) {
  Earn(lobby, ECurrencyType_Gold, Sum(entry, kGold) + entry.stake_get_price);
  const std::uint32_t points = Sum(entry, kPoints);
  // Points go to three places: the purse, a ranking, and the role's own score and season score,
  // which are raised where they are kept and sent with their new values.
  Earn(lobby, ECurrencyType_Score, points);
  AddPoints(lobby, PROTO_RANKING::eRankingType_ActPhoto_Score_Role, points);
  if (const auto role = lobby.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo) {
    lobby.Send(PROTO_ROLE::SM_SCORE, {.score = role->Score += points});
    lobby.Send(PROTO_ROLE::SM_SCORE_SEASON, {.score_season = role->ScoreSeason += points});
  }
  Earn(lobby, ECurrencyType_Honor, Sum(entry, kHonour));
  if (entry.random_task) Earn(lobby, ECurrencyType_Military, entry.random_task->award_value);
  for (const auto& award : entry.RTask_Awards) Earn(lobby, award->Type, award->Count);
  // An item must lie in only one of these lists, or it is given twice. That's why SortPrizes moves
  // the loot instead of copying it.
  for (const auto* items :
       {&entry.DropItems, &entry.PVEAwardItems, &entry.PVE_RandItems, &entry.RTask_Item, &entry.PVE_HotItems,
        &entry.PVE_HelpItems, &entry.PVE_HotHelpItems, &entry.PVE_GuardPassItems, &entry.PVE_GuardHotItems})
    for (const auto& item : *items) Give(lobby, item->stdId, item->num);
  // Gives nothing new when the experience has been laid into the loot, for then this sum is 0.
  Give(lobby, kExperienceItem, Sum(entry, kExperience));
}

// What is counted of all his battles

static void CountTotals(Room& lobby, int type, const Ship& ship, bool hasWon, bool isBest) {
  // Changes the kept message in place, so the counts go on from battle to battle, and then sends
  // it whole. CountBattle calls this once for all ships together and once for the ship's type.
  auto& said = lobby.Kept(SM_TOTAL, type);
  said.TotalType = std::uint32_t(type);
  // Finds the total or appends it, and returns a reference, so that the callers can write to it
  // either way.
  const auto valueOf = [&](std::uint32_t total) -> std::uint64_t& {
    for (const auto& known : said.Totals)
      if (known->total_id == total) return known->total_value;
    said.Totals.push_back(TCltTotalData{total});
    return said.Totals.back()->total_value;
  };
  const auto add = [&](std::uint32_t total, int count) { valueOf(total) += std::uint64_t(count); };
  // For records: after a best of 3, a battle with 2 leaves 3 standing and one with 5 makes it 5.
  const auto reach = [&](std::uint32_t total, int count) {
    valueOf(total) = std::max(valueOf(total), std::uint64_t(count));
  };
  add(E_WARSHIP_TOTAL_FightCount, 1);
  add(E_WARSHIP_TOTAL_Win, hasWon);
  add(E_WARSHIP_TOTAL_MVP, isBest);
  for (const auto& [total, line] : {std::pair{E_WARSHIP_TOTAL_Die, EReportField_Die},
                                    {E_WARSHIP_TOTAL_AtkKill, EReportField_AtkKill},
                                    {E_WARSHIP_TOTAL_AtkOut, EReportField_AtkOut},
                                    {E_WARSHIP_TOTAL_Assist, EReportField_Assist},
                                    {E_WARSHIP_TOTAL_ArtilleryAtk, EReportField_ArtilleryAtk},
                                    {E_WARSHIP_TOTAL_ArtilleryHit, EReportField_ArtilleryHit},
                                    {E_WARSHIP_TOTAL_AtkCount, EReportField_ArtilleryAtk},
                                    {E_WARSHIP_TOTAL_AtkHit, EReportField_ArtilleryHit},
                                    {E_WARSHIP_TOTAL_Occupy, EReportField_GetFlag}})
    add(total, CountOf(ship, line));
  reach(E_WARSHIP_TOTAL_AtkKillMax, CountOf(ship, EReportField_AtkKill));
  reach(E_WARSHIP_TOTAL_AtkOutMax, CountOf(ship, EReportField_AtkOut));
  lobby.Send(SM_TOTAL, said);
}
// The ship that he has fought most battles with stands on his page.
const NumberName kBattlesWith{"battles with ship {0}"}, kWinsWith{"wins with ship {0}"};
static void CountForShip(Room& lobby, const Ship& ship, bool hasWon) {
  const auto id = std::uint32_t(ship.figures.id);
  auto& best = lobby.Kept(PROTO_WARSHIP::SM_QUERY_ADEPT);
  std::int64_t &battles = lobby.Number(kBattlesWith, id), &wins = lobby.Number(kWinsWith, id);
  // The page may already name this ship while her own counters are still empty. They then start
  // from the page's figures, so a ship shown with 40 battles goes on to 41 and not to 1.
  if (best.AdeptWarshipID == id && !battles) {
    battles = best.AdeptWarshipFightCount;
    wins = best.AdeptWarshipWinCount;
  }
  ++battles;
  wins += hasWon;
  // Runs after the counting, so the ship on the page always refreshes her own figures. Another one
  // replaces her as soon as she draws level.
  if (battles < best.AdeptWarshipFightCount) return;
  best = {.AdeptWarshipID = id,
          .AdeptWarshipFightCount = std::uint32_t(battles),
          .AdeptWarshipWinCount = std::uint32_t(wins),
          .AdeptWarshipStage = std::uint32_t(ship.figures.rank)};
}
// When one ship becomes another, her battles and wins are added to those of the new one, and the
// old counters go to 0 so that nothing is counted twice. The page is renamed too if it shows the
// old ship. Without a new ship nothing changes.
static void BattlesFollowShip(Room& room, std::uint32_t from, std::uint32_t to) {
  if (!to) return;
  for (const NumberName* name : {&kBattlesWith, &kWinsWith})
    room.Number(*name, to) += std::exchange(room.Number(*name, from), 0);
  auto& best = room.Kept(PROTO_WARSHIP::SM_QUERY_ADEPT).AdeptWarshipID;
  if (best == from) best = to;
}
const Belongings kBattlesWithShips{BattlesFollowShip};
static void TellTotals(Room& room) {
  // Kinds of totals in which nothing has been counted yet are left out.
  for (int type = E_TOTAL_TYPE_Global; type < _TOTAL_TYPE_COUNT_; ++type)
    if (const auto& said = room.Kept(SM_TOTAL, type); !said.Totals.empty()) room.Send(SM_TOTAL, said);
}
const Events kLogins{{EachLogin, TellTotals}};

static void CountForTasks(Room& lobby, const Ship& ship, bool hasWon, bool isBest) {
  // The order must match the ship types. Inside this function the name hides the counter kWinsWith
  // above.
  constexpr Goal kWinsWith[] = {Goal::CRUISER_WINS, Goal::DESTROYER_WINS, Goal::BATTLESHIP_WINS, Goal::CARRIER_WINS,
                                Goal::SUBMARINE_WINS};   // by StdWarship.type, from 1 on
  const auto count = [&](Goal goal, int times) {
    // Goals hear only of what has happened: a deed of 0 times, or a false condition passed as 0,
    // is dropped here.
    if (times > 0) Did(lobby, goal, std::uint32_t(times));
  };
  count(Goal::BATTLES, 1);
  count(Goal::WINS, hasWon);
  count(Goal::MVP, isBest);
  count(Goal::SURVIVE, ship.IsAfloat());
  for (const auto& [goal, line] : {std::pair{Goal::SINK, EReportField_AtkKill},
                                   {Goal::DAMAGE, EReportField_AtkOut},
                                   {Goal::ASSISTS, EReportField_Assist},
                                   {Goal::HITS, EReportField_ArtilleryHit},
                                   {Goal::TORPEDO_HITS, EReportField_TorpedoFishHit_Warship},
                                   {Goal::FLAK, EReportField_BreakPlane}})
    count(goal, CountOf(ship, line));
  count(Goal::DIVE, CountOf(ship, kDives));
  count(Goal::PLANES, CountOf(ship, kPlanesSent));
  const int type = ship.figures.type;
  // A type outside 1 to 5 has no goal of its own; without the test it would read beyond the array.
  // Type 3, for instance, takes the third entry, BATTLESHIP_WINS.
  if (hasWon && type >= 1 && type <= int(std::size(kWinsWith))) count(kWinsWith[type - 1], 1);
}

// An onlooker has no row of his own, so there is no pay, and the roles come straight from the
// battle instead of through EntryOf. The best ship is chosen by the same rule as in the captains'
// report.
void TellOnlooker(Room& lobby, const SeaBattle& battle, int winner) {
  namespace Watch = PROTO_ROOM_WATCH;
  Watch::TSM_WATCH_REPORT report{.WinCamp = std::uint32_t(winner),
                                 .CltMapName = battle.Scene(),
                                 .BattleType = battle.wishes.mode,
                                 .FightTime = std::uint32_t(battle.Lasted()),
                                 .FightEndTime = std::uint32_t(lobby.time())};
  const auto field = [](int line, int value) { return Watch::TReportField{std::uint32_t(line), value}; };
  for (const Ship& ship : battle.Fighters()) {
    Watch::TReportPlayer player{.Camp = std::uint32_t(ship.camp),
                                .RoleID = battle.RoleOf(ship.index),
                                .RoleName = ship.name,
                                .is_mvp = IsBest(ship, battle.Fighters()),
                                .warship = Watch::TFightWarship{.StdWarShipID = std::uint32_t(ship.figures.id)}};
    for (const int line : {EReportField_AtkKill, EReportField_AtkOut, EReportField_Lighting, EReportField_Assist})
      player.Fields.push_back(field(line, CountOf(ship, line)));
    report.Players.push_back(player);
  }
  for (const int camp : {1, 2})
    report.Camps.push_back(Watch::TReportCamp{.Camp = std::uint32_t(camp),
                                              .Fields = {field(EReportField_DeathModeValue, battle.Points()[camp])}});
  lobby.Send(Watch::SM_WATCH_REPORT, report);
}

static std::string MapNameOf(const std::string& scene) {   // a key
  // Searches the whole table for the first row whose icon is the scene; a scene without one yields
  // an empty name.
  for (const auto [id, map] : GetMetaDataMap<StdMapIcon>())
    if (map->Mapicon == scene) return GetProperty(map, "MapName").Get<std::string>();
  return "";
}

// Of a mission prizes stand apart, by what they are for.
static void SortPrizes(TReportPlayer& entry, bool hasWon) {
  entry.isUseChallageTimes = true;
  // Moves the loot, including any gold and experience laid into it, so it must come after
  // LayIntoLoot. DropItems is empty afterwards. A victory then adds a second draw of loot in a
  // list of its own.
  entry.PVEAwardItems = std::exchange(entry.DropItems, {});
  if (hasWon) entry.PVE_RandItems = Loot(true);
}

// How far they came against what comes wave by wave.
static void AddWaves(TSM_ROOM_BATTLE_REPORT& report, TReportPlayer& entry, const SeaBattle& battle, bool hasWon) {
  const Waves& waves = battle.The<Waves>();
  for (const auto& time : waves.Times()) report.arena_env.push_back(TArenaEnv{time.type, time.id});
  entry.arena_env = report.arena_env;
  // If the waves have told no such time, or 0, the length of the battle stands in. It goes into
  // the captain's row only, not into the report's own list.
  if (!EnvironmentIn(entry, DefenTime)) entry.arena_env.push_back(TArenaEnv{DefenTime, std::uint32_t(battle.Lasted())});
  // The wave on which he lost isn't complete: losing on wave 5 counts 4, winning on it 5. Losing
  // before the first wave would give -1, hence the limit at 0.
  if (battle.wishes.mode == emBattleType_ClimbingTower)
    entry.Fields.push_back(TReportField{EReportField_Climbing_CompleteLayer, std::max(waves.Number() - !hasWon, 0)});
}

// Of all against all: behind everyone who outlived him. Of those who sank together, who sank more comes first.
static void AddPlaces(List<Ref<TReportPlayer>>& players, const List<Ship>& ships) {
  // Afloat beats sunk, later sunk beats earlier, and then kills decide. For ships afloat the time
  // is set to 0, so among them only the kills count.
  const auto worth = [](const Ship& ship) {
    return std::tuple(ship.IsAfloat(), ship.IsAfloat() ? 0 : ship.struck, CountOf(ship, EReportField_AtkKill));
  };
  for (std::size_t i = 0; i < ships.size(); ++i)
    players[i]->Rank_index = 1 + std::uint32_t(std::ranges::count_if(
                                     ships, [&](const Ship& other) { return worth(other) > worth(ships[i]); }));
}

static void AddTowers(TSM_ROOM_BATTLE_REPORT& report, const List<Ship>& ships) {
  for (const Ship& tower : ships) {
    if (!tower.IsTower()) continue;
    // Each type of tower has two neighbouring lines, what is left and the full hit points. Type 52
    // takes the first pair, 51 the one 2 further on, 50 the one 4 further on. A type above 52
    // would wrap round, as the difference is made unsigned.
    const std::uint32_t left = EReportField_HPBottomTower + 2 * std::uint32_t(52 - tower.whole.type);
    // Needs the report's camps to be there already, first 1 and then 2.
    auto& fields = report.Camps[std::size_t(tower.camp - 1)]->Fields;
    fields.push_back(PROTO_MATCH::TReportField{.id = left, .value = int(std::max(tower.hitPoints, 0.f))});
    fields.push_back(PROTO_MATCH::TReportField{.id = left + 1, .value = int(tower.whole.hitPoints)});
  }
}

// Factors are left alone, since they act on amounts that have been doubled: 164 becomes 328, and
// at 1.5 times that makes 492.
static void Double(TReportPlayer& entry) {
  for (auto* awards : {&entry.Awards, &entry.MVP_Awards, &entry.MCard_Awards, &entry.YCard_Awards, &entry.Ex_Awards})
    for (const auto& award : *awards) award->Count *= 2;
  for (const auto& item : entry.DropItems) item->num *= 2;
}
// The order counts. Boosts, cards and company are reckoned from the plain awards, which must be
// there first. Loot is assigned, not appended, so it has to come before amounts are laid into it,
// and those must wait until the other awards are complete. SortPrizes comes last because it moves
// the result.
static void AddUsualPay(Room& lobby, TSM_ROOM_BATTLE_REPORT& report, TReportPlayer& entry, const Ship& own,
                        const List<Ship>& ships, const SeaCaptain& captain) {
  const bool hasWon = int(report.WinCamp) == own.camp;
  AddAwards(entry, own, ships, FactorOf(lobby, hasWon));
  AddBoosts(lobby, entry, own.figures.id);
  AddForCards(lobby, entry);
  AddForCompany(lobby, report, entry);
  PayFirstBattle(lobby, entry);
  PayForTitle(lobby, entry, report.BattleManagerBattleType == kLadderMatch);
  entry.DropItems = Loot(hasWon);
  LayIntoLoot(entry, report);
  AddTask(entry, captain);
  if (report.MapId) SortPrizes(entry, hasWon);
}

static void CountBattle(Room& lobby, const Ship& own, bool hasWon, bool isBest) {
  for (const int type : {int(E_TOTAL_TYPE_Global), own.figures.type}) CountTotals(lobby, type, own, hasWon, isBest);
  CountForShip(lobby, own, hasWon);
}
// For a battle that ends for him without a report: it counts as a defeat, and never as best ship,
// and nothing is paid. An index beyond the fighters belongs to an onlooker, for whom nothing is
// counted.
void CountAsLost(Room& lobby, const SeaBattle& battle, const SeaCaptain& captain) {
  const List<Ship> ships = battle.Fighters();
  if (captain.index > ships.size()) return;
  CountBattle(lobby, ships[captain.index - 1], false, false);
  CountAchievements(lobby);
}
void Settle(Room& lobby, const SeaBattle& battle, const SeaCaptain& captain, int winner, const Prize& prize,
            bool hasUsualPay) {
  const List<Ship> ships = battle.Fighters();
  // Leaves before anything is sent, paid or counted if the battle doesn't count for him or he only
  // looks on.
  if (!captain.CountsForHim() || captain.index > ships.size()) return;
  const Ship& own = ships[captain.index - 1];
  const bool hasWon = own.camp == winner;
  const std::int64_t now = lobby.time();
  TSM_ROOM_BATTLE_REPORT report{.MapId = battle.wishes.map,
                                .WinCamp = std::uint32_t(winner),
                                .MapName = MapNameOf(battle.Scene()),
                                .CltMapName = battle.Scene(),
                                .BattleType = battle.wishes.mode,
                                .BattleManagerBattleType = battle.wishes.kind,
                                .FightTime = std::uint32_t(battle.Lasted()),
                                .FightEndTime = std::uint32_t(now)};
  // One row per ship in the same order, which AddScores, AddPlaces and the lookups by index rely
  // on.
  for (const Ship& ship : ships) report.Players.push_back(EntryOf(ship, battle, captain));
  for (const int camp : {1, 2}) {
    const Ref<TReportCamp> side = TReportCamp{.Camp = std::uint32_t(camp)};
    if (IsWonByPoints(battle.wishes.mode))
      side->Fields.push_back(PROTO_MATCH::TReportField{.id = EReportField_DeathModeValue,
                                                       .value = std::min(battle.Points()[camp], kPointsToWin)});
    report.Camps.push_back(side);
  }
  AddTowers(report, battle.State().ships);
  for (std::size_t i = 0; battle.wishes.kind == kLadderMatch && i < ships.size(); ++i)
    AddScores(*report.Players[i], ships[i], winner, PaysDouble(battle));
  TReportPlayer& entry = *report.Players[captain.index - 1];
  // His own row shows the ladder as his lobby keeps it, in place of the figure that came with the
  // ship. It is read before Climb, so it is where he stood before this battle.
  if (battle.wishes.kind == kLadderMatch) std::tie(entry.Ladder_Score_Type, entry.Ladder_Score) = OwnLadder(lobby);
  SavePoints(lobby, entry);
  if (battle.wishes.mode == WARSHIP::emBattleType_DiamondBattle) AddPlaces(report.Players, ships);
  if (battle.HasStakes() || battle.wishes.kind == kOwnRoom) AddStakes(report, battle);
  AddWaves(report, entry, battle, hasWon);
  if (hasUsualPay && IsPaid(battle.wishes.kind)) AddUsualPay(lobby, report, entry, own, ships, captain);
  // Stands between the usual pay and the prizes, so that the prizes aren't doubled.
  if (PaysDouble(battle)) Double(entry);
  // The prize may be empty. It gets the row before the report is sent, so what it adds there is
  // both told and paid.
  if (prize) prize(lobby, entry, hasWon);
  if (battle.wishes.map) report.FleetAward = std::exchange(entry.Ex_DropItems, {});
  if (battle.wishes.map) report.PVE_RandItems = entry.PVE_RandItems;
  const auto isBeast = [](const auto& player) { return std::string(player->RoleName).starts_with("ID_Rule_"); };
  if (battle.wishes.mode != emBattleType_MyCareer)   // whose report names ships
    std::erase_if(report.Players, isBeast);          // named by the rules: nobody's ship

  CountForMedals(lobby, own.figures.type,
                 {1, hasWon, CountOf(own, EReportField_AtkKill), own.IsAfloat(), bool(entry.is_mvp)}, own.deeds);
  {
    const LateGains late(lobby);   // his line may have gone before the battle was over
    TellBest(lobby, 1, EReportField_AtkKill, ships);
    TellBest(lobby, 2, EReportField_AtkOut, ships);
    // Sent ahead of the payout, so that the report comes before the messages about what he has
    // earned.
    SendSurely(lobby, SM_ROOM_BATTLE_REPORT, report);
  }
  PayOut(lobby, entry);
  constexpr float kWayHome = 8;   // seconds, until he reads the report
  // Keeps a copy of the lobby, because this function has long returned when the crate is offered.
  if (battle.wishes.kind == 0) lobby.after(kWayHome, [lobby]() mutable { OfferCrate(lobby); });
  // Takes the points as SavePoints has left them: a loss that was saved arrives here as 0.
  if (battle.wishes.kind == kLadderMatch) Climb(lobby, entry.Ladder_AwardScore, hasWon);
  CountBattle(lobby, own, hasWon, entry.is_mvp);
  CountForRankings(lobby, battle, own, hasWon);
  LogBattle(lobby, std::uint32_t(own.figures.id), battle.wishes.kind, battle.wishes.mode);
  CountForTasks(lobby, own, hasWon, entry.is_mvp);
}
}
