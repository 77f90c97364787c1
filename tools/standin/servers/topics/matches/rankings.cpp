// Rankings: some hundred captains of these waters, and the player among them.
#include "tools/standin/servers/topics/matches/rankings.h"

#include "data/tables/ladder_ids.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdStrongWarshipRank.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/activities/festival.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/matches/seasons.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/made_names.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/strangers.h"
using namespace PROTO_RANKING;

namespace standin {
// Each such list is 312 plus the type of the ship, so types 1 to 6 give 313 to 318. ListOf, Score
// and the prizes count with the same 312.
static bool IsOfShips(std::uint32_t type) { return type >= 313 && type <= 318; }   // their power, by type
static bool IsOfExpeditions(std::uint32_t type) {
  // The division takes in the whole range from 250 to 259.
  return type == eRankingType_FleetPVE_FirstPass || type == eRankingType_FleetPVE_Damage || type / 10 == 25;
}
static bool IsOfFleets(std::uint32_t type) {
  // The last test matches 402, 408, 414 and 420, one in every six.
  return type == eRankingType_FleetScore || type == eRankingType_FleetBoss_Damage ||
         type == eRankingType_FleetScoreSeason || type == eRankingType_FleetCWCup_BattleScore_Total ||
         type == eRankingType_FleetCWCup_BattleScore || (type >= 402 && type <= 420 && (type - 402) % 6 == 0);
}
static bool IsOfEvents(std::uint32_t type) { return type / 100 == 150; }   // passes, their wheels, draws
// Places 1 to 3 stand as they are. After that three rows share one number: 6, 7 and 8 all show 6,
// while 4 and 5 show 3.
static std::uint32_t TeamPlace(std::uint32_t place) { return place > 3 ? place / 3 * 3 : place; }   // several share it
// The length rules everything else here: how many strangers a contest gets, where its standings
// are cut, and at which place a request ends.
static std::uint32_t LengthOf(std::uint32_t type) {   // long ones, one that has a single page, and one of a few rows
  if (type == eRankingType_Redpackage) return 7;
  if (IsOfExpeditions(type) || type == eRankingType_FleetCWCup_BattleScore_Total) return 24;
  if (IsOfEvents(type) && type % 10 == 3) return 2;
  return type == eRankingType_MyCareerPass || (IsOfEvents(type) && type % 10 == 2) ? 37 : 137;
}
// Joins the halves of each language separately: "北风|North " and "舵手|Helm" give "北风舵手|North Helm".
// The first text must contain a bar, or taking the part from there throws.
static std::string Both(const std::string& first, const std::string& last) {   // "Chinese|English" each
  const std::size_t bar = first.find('|'), other = last.find('|');
  return first.substr(0, bar) + last.substr(0, other) + first.substr(bar) + last.substr(other + 1);
}
static constexpr const char* kFirst[] = {"北风|North ", "远洋|Ocean ",  "银鸥|Silver ",  "晨雾|Misty ",
                                         "赤潮|Red ",   "孤帆|Lone ",   "雷鸣|Thunder ", "深蓝|Deep ",
                                         "白浪|White ", "极光|Aurora ", "铁锚|Iron "};
static constexpr const char* kLast[] = {"舵手|Helm",   "之星|Star",  "猎人|Hunter", "旅人|Rover", "守望|Warden",
                                        "长歌|Song",   "先锋|Lance", "归航|Sail",   "信使|Heron", "灯火|Lamp",
                                        "老兵|Sailor", "使者|Gull",  "钟声|Bell"};
constexpr const char* kGuild = "舰队|s";
// Holds all 143 pairs of a first and a last part, each also with the guild ending, so 286 names.
// NameOf builds its two-language names from the same parts, so a new part belongs in those arrays.
const MadeNames kNames{[] {
  List<std::string> all;
  for (const char* first : kFirst)
    for (const char* last : kLast) {
      all.push_back(Both(first, last));
      all.push_back(Both(all.back(), kGuild));
    }
  return all;
}};
static std::string NameOf(std::uint32_t captain, bool isGuild) {
  static constexpr const char* kEnglish[] = {"Harrow", "Maren", "Tidewalker", "Old Finn", "Saltwind", "Corvin", "Lys"};
  // One captain in five has a plain name with a number. Captain 4 is "Saltwind 1" and captain 39
  // is "Saltwind 2": among these captains the name comes round every 35 numbers, just when the
  // number rises, so no two are called the same.
  if (captain % 5 == 4 && !isGuild) return Format("{0} {1}", kEnglish[captain % 7], captain / 35 + 1);
  // 11 and 13 have no common divisor, so 143 captains in a row get different pairs. Captain 12
  // takes first part 1 and last part 12, "Ocean Bell".
  const std::string name = Both(kFirst[captain % 11], kLast[captain % 13]);
  return Spoken(isGuild ? Both(name, kGuild) : name);
}
// Looks only at ships of level 5 and above, and gives 0 if there are none of that type. The step
// of 7 keeps neighbouring places from showing neighbouring ships.
static std::uint32_t ShipOf(int type, std::uint32_t place) {   // 0: of any type
  const auto ships =
      RowsWhere<StdWarship>([=](const StdWarship& ship) { return (!type || ship.type == type) && ship.level >= 5; });
  return ships.empty() ? 0 : std::uint32_t(InTurn(ships, place * 7)->id);
}

// What the fields mean in that list; `part` falls from 1 to about a tenth.
static void Score(TRankingResultRow& row, std::uint32_t type, double part) {
  // Scales the figure of the best one down to this place. With a part of 0.5, 9200 becomes 4600,
  // and with 0, for a captain without a place, everything scaled this way is 0.
  const auto of = [=](double best) { return std::uint64_t(best * part); };
  row.value1 = of(9200);
  row.value2 = of(3100) + row.rank % 7 * 12;
  row.value4 = float(0.48 + 0.3 * part);
  // The second text is the server. Several cases below read it while they replace the list, so it
  // has to be set before them.
  row.values = {NameOf(row.rank * 3, true), row.rank % 3 ? "S1" : "S2"};
  switch (type) {
    case eRankingType_FleetScore:
      row.level = 3 + std::uint32_t(9 * part);
      row.value1 = 50 - row.rank % 9;
      row.value2 = of(7300000);
      break;
    case eRankingType_FleetScoreSeason: row.value2 = of(920000); break;
    case eRankingType_Redpackage: row.values = {row.values[1]}; break;
    case eRankingType_WorldBoss: row.value3 = ShipOf(0, row.rank); break;
    case eRankingType_Zombie:
      row.value3 = of(640);
      row.values = {row.values[1]};
      break;
    case eRankingType_FleetPVE_Damage:
      row.value1 = of(6400000);
      row.value3 = ShipOf(0, row.rank);
      // Writes into a list that the caller has already filled. PlaceOf sets values_int before it
      // calls this.
      row.values_int[0] = 1001 + row.rank % 4;
      break;
    case eRankingType_FleetPVE_FirstPass:
      row.values = {NameOf(row.rank * 3, true), row.values[1], NameOf(row.rank * 5, false)};
      row.values_int = {1000 + row.rank % 9 + 1, 1766000000 + row.rank * 86400 * 2};
      break;
    case eRankingType_FleetClanWars_Mix_1:
    case eRankingType_FleetClanWars_Mix_2:
    case eRankingType_FleetClanWars_Mix_3:
    case eRankingType_FleetClanWars_Mix_4:   // how many fought, and who did it best
      row.value3 = of(40);
      row.values = {"", row.values[1], NameOf(row.rank * 5, false), ToText(of(900))};
      break;
    case eRankingType_FleetCWCup_BattleScore_Total:   // fleet, server, captain; then name and face of each hero
      row.values = {"", row.values[1],     NameOf(row.rank * 5, false),
                    "", NameOf(14, false), "2",
                    "", NameOf(29, false), "5",
                    "", NameOf(33, false), "7"};
      row.value2 = of(310);
      break;
  }
  if (type / 10 == 25) row.values_int = {240 + row.rank * 17};   // seconds
  // Only a made ship for strangers. For a captain whom a client plays, PlaceOf puts the ship he
  // entered in its place.
  if (IsOfShips(type)) row.value2 = ShipOf(int(type) - 312, row.rank);
}

constexpr std::uint32_t kFirstStranger = 2000000, kStrangers = 8000, kRanked = 211;   // those whom rankings know
PROTO_FRIEND::TFriendData Stranger(std::uint32_t number) {                            // few are very good
  // The skill runs through 0 to 210, each once in 211 numbers, since 211 is prime. The cube keeps
  // most of them low: skill 105 gives 730 points, and skill 210 gives 3046. Nothing is stored, as
  // the same number gives the same captain again.
  const std::uint32_t skill = number * 37 % kRanked, points = 400 + skill * skill * skill / 3500;
  return {.role_id = Format("{0}", kFirstStranger + number),
          .name = NameOf(number, false),
          .team_name = number % 6 ? NameOf(number / 6 % 40, true) : "",
          .head_icon = number % 8 + 1,
          .role_level = 1 + (5 + points / 100) / 11,
          .vip_level = number % 8,
          .sports = points,
          .country = number % 9 + 1,
          .ladder_type = ELadderType_All};
}
std::string NameOfFleet(std::uint32_t number) { return NameOf(number, true); }
Ref<PROTO_FRIEND::TFriendData> FindStranger(const std::string& roleId) {
  // The subtraction is unsigned, so an id below the first stranger, or one that isn't a number and
  // is read as 0, wraps to a huge value and fails the test below. "2000005" gives number 5.
  const std::uint32_t number = ParseOrZero<std::uint32_t>(roleId) - kFirstStranger;
  return number < kStrangers ? Ref<PROTO_FRIEND::TFriendData>(Stranger(number)) : nullptr;
}

// The ship that he has entered in the ranking of her type, and her score at that time
const NumberName kRankedShip{"ranked ship {0}"};
const NumberName kRankedScore{"ranked score {0}"};
// Gives 0 for a ship that the table doesn't know.
static std::uint32_t ListOf(std::uint32_t ship) {
  const auto row = FindMetaData<StdWarship>(int(ship));
  return row ? std::uint32_t(row->type) + 312 : 0;
}
static Contest ShipsIn(std::uint32_t type) {   // each week
  return {.type = type,
          .deed = [=](Room& room, std::uint32_t) -> std::uint64_t {
            // Reads the score stored on entering, so a ship that grows stronger later doesn't
            // climb until she is entered again. Without an entered ship the deed is 0, whatever
            // score is still stored.
            return room.Number(kRankedShip, type) ? std::uint64_t(room.Number(kRankedScore, type)) : 0;
          },
          .best = 130'000,
          .end = EndOfWeek,
          .prizes =
              [=](std::uint32_t place) {
                // The prize table counts ship types from 1, so list 313 takes the rows of type 1.
                return PrizesAt(place, RowsWhere(&StdStrongWarshipRank::Type, int(type) - 312),
                                &StdStrongWarshipRank::RankTop, &StdStrongWarshipRank::RankLow, "RewardItem{0}",
                                "Count{0}");
              },
          .letter = 35};
}
const Contests kStrongestShips{ShipsIn(313), ShipsIn(314), ShipsIn(315), ShipsIn(316), ShipsIn(317), ShipsIn(318)};
static void EnterShip(Room& room, const PROTO_WARSHIP::TCM_FIGHT_CAPACITY_WARSHIP_SELECT& ask) {
  const auto ship = WarshipOf(room, ask.StdWarshipID);
  // Whether it is a change must be read before the new ship is stored, or each entry would look
  // like one. The answer's SelectType is 1 for a first entry and 2 for a change.
  const std::uint32_t type = ListOf(ask.StdWarshipID), isChange = room.Number(kRankedShip, type) != 0;
  // If he hasn't got the ship, the earlier entry stays and the answer tells him that it failed.
  if (ship) {
    room.Number(kRankedShip, type) = ask.StdWarshipID;
    room.Number(kRankedScore, type) = PowerOf(room, ask.StdWarshipID);
  }
  room.Send(PROTO_WARSHIP::SM_FIGHT_CAPACITY_WARSHIP_SELECT,
            {.StdWarshipID = ask.StdWarshipID, .SelectSuccess = bool(ship), .SelectType = 1 + isChange});
}
static void WithdrawShip(Room& room, const PROTO_WARSHIP::TCM_FIGHT_CAPACITY_WARSHIP_CANCEL& ask) {
  // A reference into his numbers, so setting it to zero below is the withdrawal itself. If another
  // ship of that type is entered, she stays and the answer is a failure.
  std::int64_t& entered = room.Number(kRankedShip, ListOf(ask.StdWarshipID));
  const bool isEntered = entered == ask.StdWarshipID;
  if (isEntered) entered = 0;
  room.Send(PROTO_WARSHIP::SM_FIGHT_CAPACITY_WARSHIP_SELECT,
            {.StdWarshipID = ask.StdWarshipID, .SelectSuccess = isEntered, .SelectType = 2});
}

// What a king shows on the podium: his word, his ship
static TSM_UPDATE_CUSTOM_CONTENT& ShownBy(Room& room, std::uint32_t type, std::uint32_t which) {
  // List and index make one key: list 323 with index 1 is kept under 3231. PlaceByProfile reads
  // indexes 0 and 1 for the podium.
  return room.Kept(SM_UPDATE_CUSTOM_CONTENT, type * 10 + which);
}
static void ShowContent(Room& room, const TCM_MODIFY_CUSTOM_CONTENT& ask) {
  // Kept in the sender's own room and then sent to all, so those online see it now, and
  // PlaceByProfile finds it later for his own row.
  auto& shown = ShownBy(room, ask.ranking_type, ask.index);
  shown = {ask.ranking_type, room.role, ask.index, ask.custom_value};
  room.SendAll(room.roles(), SM_UPDATE_CUSTOM_CONTENT, shown);
}

// Those whom clients play stand among the others.

struct Standing {
  std::uint64_t deed = 0;
  // Its meaning depends on who made the standing. StandingsIn stores a number that is turned into
  // a captain, while StandingsByProfile stores an index into OthersBy. It isn't used when a role
  // is set.
  std::uint32_t stranger = 0;          // his number among those whom nobody plays
  std::optional<std::string> role{};   // whom a client plays
};
// The asker's own room is used as it is, and any other role is reached through it.
static Room RoomOf(Room& asker, const std::string& role) { return role == asker.role ? asker : asker.To(role); }
static List<std::string> PlayedRoles(Room& asker) {
  List<std::string> roles = asker.roles();
  // The asker must be among them even if the list of roles leaves him out, because his own place
  // is looked for in the result.
  if (!roles.Contains(asker.role)) roles.push_back(asker.role);
  return roles;
}

// Lists that go by what profiles tell

static std::uint64_t FigureOf(const Profile& he,
                              std::uint32_t type) {   // by which he has his place; 0: it isn't such a list
  using namespace WARSHIP;
  // At least 1, so that the win rate of a captain without battles is 0 and not a division by zero.
  const std::uint32_t battles = std::max(TotalOf(he, E_WARSHIP_TOTAL_FightCount), 1u);
  switch (type) {
    case eRankingType_Score: return he.Score;
    case eRankingType_ScoreSeason: return he.ScoreSeason;
    case eRankingType_Killed: return TotalOf(he, E_WARSHIP_TOTAL_AtkKill);
    // Hundredths of a percent: 45 wins in 80 battles give 5625. The wide constant makes the
    // product 64 bits long, as 32 bits would overflow above some 429,000 wins.
    case eRankingType_WinRate: return TotalOf(he, E_WARSHIP_TOTAL_Win) * 10000ull / battles;
    case eRankingType_AttackOut: return TotalOf(he, E_WARSHIP_TOTAL_AtkOut);
    case eRankingType_MVP: return TotalOf(he, E_WARSHIP_TOTAL_MVP);
    case eRankingType_MVP_XunYang:
    case eRankingType_MVP_QuZhu:
    case eRankingType_MVP_ZhanLie:
    case eRankingType_MVP_HangMu:
    case eRankingType_MVP_QianTing:
      // The five lists are mapped by their distance from the first one, so both enums must name
      // the ship types in the same order.
      return TotalOf(he, E_WARSHIP_TOTAL_MVP, int(type) - eRankingType_MVP_XunYang + E_TOTAL_TYPE_XunYang);
    case eRankingType_MVP_Special: return TotalOf(he, E_WARSHIP_TOTAL_MVP, E_TOTAL_TYPE_Special);
    case eRankingType_WarshipCollect: return he.warcollect ? he.warcollect->count : 0;
    case eRankingType_ReportFlowerRank: return he.flowerCnt;
    case eRankingType_ReportEggRank: return he.eggCnt;
    case eRankingType_Ladder_Rank_Role:
    case eRankingType_Ladder_TheStrongestKing_Role: return std::uint64_t(he.LadderScore_single);
    case eRankingType_Ladder_Rank_Team:
    case eRankingType_Ladder_TheStrongestKing_Team: return std::uint64_t(he.LadderScore_team);
    case eRankingType_Ladder_Rank:
    case eRankingType_Ladder_TheStrongestKing: return std::uint64_t(he.LadderScore);
    // The zero decides more than a figure. OthersBy then keeps nobody, and PlaceIn and PlaceOf
    // treat the list as one of deeds.
    default: return 0;
  }
}
// Builds each list once, at the first question, and keeps it as long as the program runs. Empty
// lists are kept as well, so asking again costs only a look-up. The references stay valid when
// other types are added, since a map doesn't move its entries.
static const List<Profile>& OthersBy(std::uint32_t type) {   // the best one first; nobody: it isn't such a list
  static std::map<std::uint32_t, List<Profile>> lists;
  auto [list, isNew] = lists.try_emplace(type);
  // Goes through strangers 0 to 210, one full round of skills, and leaves out those whose figure
  // is 0.
  for (std::uint32_t i = 0; isNew && i < kRanked; ++i)
    if (Profile he = ProfileOf(Stranger(i)); FigureOf(he, type)) list->second.push_back(std::move(he));
  if (isNew) std::ranges::stable_sort(list->second, std::greater(), [=](auto& he) { return FigureOf(he, type); });
  return list->second;
}
static List<Standing> StandingsByProfile(Room& room, std::uint32_t type) {   // his own, too, if he has no place
  List<Standing> all;
  // Others with a figure of 0 are left out, but the asker goes in regardless, because BetterThan
  // relies on finding him.
  for (const std::string& role : PlayedRoles(room))
    if (const std::uint64_t figure = FigureOf(ProfileOf(RoomOf(room, role)), type); figure || role == room.role)
      all.push_back({figure, 0, role});
  const auto& others = OthersBy(type);
  // The index into OthersBy is stored here, not the number of a stranger. The played ones were
  // added first and the sort is stable, so they win a tie.
  for (std::size_t i = 0; i < others.size(); ++i) all.push_back({FigureOf(others[i], type), std::uint32_t(i)});
  std::ranges::stable_sort(all, std::greater(), &Standing::deed);
  return all;
}
// The list is sorted, so his index is the number of those who stand before him.
static std::size_t BetterThan(Room& room, const List<Standing>& all) {
  return std::size_t(std::ranges::find(all, std::optional(room.role), &Standing::role) - all.begin());
}
struct Battles {
  std::uint32_t fights = 0, wins = 0;
};
static Battles BattlesFor(const Profile& he, std::uint32_t type) {
  switch (type) {
    case eRankingType_Ladder_Rank_Role:
    case eRankingType_Ladder_TheStrongestKing_Role: return {he.LadderFightCount_single, he.LadderWinCount_single};
    case eRankingType_Ladder_Rank_Team:
    case eRankingType_Ladder_TheStrongestKing_Team: return {he.LadderFightCount_team, he.LadderWinCount_team};
    case eRankingType_Ladder_Match_Rank:
    case eRankingType_Ladder_Rank:
    case eRankingType_Ladder_TheStrongestKing: return {he.LadderFightCount, he.LadderWinCount};
    default: return {TotalOf(he, WARSHIP::E_WARSHIP_TOTAL_FightCount), TotalOf(he, WARSHIP::E_WARSHIP_TOTAL_Win)};
  }
}
static TRankingResultRow RowOf(const Profile& he, std::uint32_t type) {
  const std::uint64_t figure = FigureOf(he, type);
  // Rests on the order of the enum: every type from this one on is taken for a ladder list.
  const bool isLadder = type >= eRankingType_Ladder_TheStrongestKing_Role,
             isBeloved = type == eRankingType_ReportFlowerRank;
  const auto [fights, wins] = BattlesFor(he, type);
  TRankingResultRow row{.role_id = he.ID,
                        .role_name = he.Name,
                        .level = he.Level,
                        .head_icon = he.HeadIcon,
                        .value1 = isLadder ? TotalOf(he, WARSHIP::E_WARSHIP_TOTAL_MVP) : figure,
                        .value2 = type == eRankingType_WarshipCollect ? he.warcollect->total : fights,
                        .value3 = isBeloved ? he.eggCnt : he.AdeptWarshipID,
                        .value4 = isBeloved ? float(figure) : float(wins) / float(std::max(fights, 1u)),
                        .VivudezInfo = PROTO_RANKING::TVivudezInfo{}};
  row.values = {he.FleetName.Get(), "S1"};   // he may have none
  row.values_int = {isLadder ? figure : std::uint64_t(he.LadderScore), 0, 0, he.MilitaryRank};
  return row;
}

// Lists that go by what captains have done

static bool StandsForFleet(Room& asker, Room& captain) {   // one of each does; the asker for his own
  // Keeps a fleet from standing in the list more than once. The asker speaks for his own, so his
  // mates are passed over. For any other fleet the first of its played members speaks.
  if (captain.role == asker.role) return true;
  Room fleet = FleetOf(captain);
  const List<std::string> members = PlayedMembers(fleet);
  return !members.empty() && members[0] == captain.role && !members.Contains(asker.role);
}
static List<Standing> StandingsIn(Room& room, const Contest& contest, std::uint32_t event) {
  List<Standing> all;
  // Strangers are numbered from 1 and fill the whole list, so it has its full length even if no
  // player has done anything.
  for (std::uint32_t number = 1; number <= LengthOf(contest.type); ++number)
    all.push_back({DeedOfOthers(contest, number), number});
  const bool isOfFleets = IsOfFleets(contest.type);
  const bool areAllOthers = isOfFleets && contest.others;
  // If the contest brings its own other fleets, the asker's is the only one added here.
  for (const std::string& role : areAllOthers ? List<std::string>{room.role} : PlayedRoles(room)) {
    Room his = RoomOf(room, role);
    if (isOfFleets && !StandsForFleet(room, his)) continue;
    // Without a deed he isn't entered, which is how PlaceIn comes to answer 0 for him.
    if (const std::uint64_t deed = DeedIn(his, contest, event)) all.push_back({deed, 0, role});
  }
  // Sorts by deed and then by whether a client plays him, so a player stands above a stranger with
  // the same deed.
  std::ranges::stable_sort(all, std::greater(), [](auto& one) { return std::pair(one.deed, one.role.has_value()); });
  // There were at least that many entries before, so this only cuts off the last ones, who may be
  // players.
  all.resize(LengthOf(contest.type));
  return all;
}

// 0 means that he has no place. He may have no figure or deed, stand beyond the end of the list,
// or ask for a list that is neither of profiles nor of a contest.
std::uint32_t PlaceIn(Room& room, std::uint32_t type, std::uint32_t event) {
  if (type == eRankingType_Ladder_TheStrongestKing_Team) return 1;   // his team won: none who is better was in it
  if (!OthersBy(type).empty()) {
    const auto all = StandingsByProfile(room, type);
    const std::size_t better = BetterThan(room, all);
    // With four better captains he is fifth. A figure of 0 gives no place even though
    // StandingsByProfile has put him in the list.
    return all[better].deed && better < LengthOf(type) ? std::uint32_t(better + 1) : 0;
  }
  const Contest* contest = FindContest(type);
  if (!contest) return 0;
  const auto all = StandingsIn(room, *contest, event);
  const auto own = std::ranges::find(all, std::optional(room.role), &Standing::role);
  return own == all.end() ? 0 : 1 + std::uint32_t(own - all.begin());
}

static TRankingResultRow PlaceByProfile(Room& room, std::uint32_t type, std::uint32_t place) {
  const std::uint32_t own = PlaceIn(room, type);
  const bool isKing = type == eRankingType_Ladder_TheStrongestKing_Team;
  auto all = StandingsByProfile(room, type);
  const std::size_t better = BetterThan(room, all);
  // He is taken out, so that the index below counts the others alone. His own row is chosen by
  // comparing places.
  all.erase(all.begin() + std::ptrdiff_t(better));
  // If he is fifth, place 3 takes index 2, and place 7 takes index 5, one less because he fills a
  // row before it. In the king's list he is first whatever his score, so the better ones are
  // skipped: with 12 of them, place 2 takes index 12, the first one behind him.
  const std::size_t next = place - 1 - (own && place > own) + (isKing ? better : 0);
  // Place 0 equals his own place when he has none, which gives him a row all the same. The index
  // worked out above is meaningless then and isn't used. Places past the end repeat the last
  // captain.
  const Standing he = place == own ? Standing{.role = room.role} : all[std::min(next, all.size() - 1)];
  // The number is an index into OthersBy here, as StandingsByProfile stored it.
  TRankingResultRow row = RowOf(he.role ? ProfileOf(RoomOf(room, *he.role)) : OthersBy(type)[he.stranger], type);
  row.rank = place;
  const auto stranger = FindStranger(row.role_id);
  const auto role = he.role ? RoomOf(room, *he.role).Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo : nullptr;
  // A stranger's country comes from his number, a player's from his role, and it is 0 if neither
  // is known.
  row.country = stranger ? stranger->country : role ? role->Country : 0;
  row.head_skin = SkinShownBy(room, row.role_id);
  if (isKing && place == own)
    row.custom_values = {ShownBy(room, type, 0).custom_value, ShownBy(room, type, 1).custom_value};
  return row;
}
static Standing StandingAt(Room& room, std::uint32_t type, std::uint32_t place, std::uint32_t event = 0) {
  const Contest* contest = FindContest(type);
  // A list without a contest has only made figures: the place serves as the stranger's number.
  // PlaceIn gives 0 there, so the asker gets just the row of place 0.
  if (!contest) return {0, place, place == PlaceIn(room, type) ? std::optional(room.role) : std::nullopt};
  // Place 0 gives his own deed. Any other place must not exceed the list's length, which the
  // callers check before they ask.
  return place ? StandingsIn(room, *contest, event)[place - 1]
               : Standing{DeedIn(room, *contest, event), 0, room.role};   // he has no place
}
static std::uint32_t VipAt(Room& room, std::uint32_t type, std::uint32_t place) {
  const Standing he = StandingAt(room, type, place);
  // Adds the type as PlaceOf does, so that name and VIP level in a row belong to the same
  // stranger.
  return he.role ? ProfileOf(RoomOf(room, *he.role)).VipLevel : Stranger(he.stranger + type).vip_level;
}
static void ShowDeed(TRankingResultRow& row, std::uint32_t type, std::uint64_t deed) {
  constexpr std::uint64_t kSlowest = 3600;   // seconds
  if (type >= eRankingType_ESports_Season && type <= eRankingType_ESports_Season_QianTing_pre)
    return void(row.value2 = deed);
  switch (type) {
    case eRankingType_WorldBoss:
    case eRankingType_FleetScore:
    case eRankingType_FleetScoreSeason: row.value2 = deed; break;
    case eRankingType_CampFightScore: row.values_int[0] = deed; break;
    // In a contest the greater deed is better, so a time is held as what is left of 3600 seconds.
    // A deed of 3240 shows 360 seconds, and no deed shows 0.
    case eRankingType_FleetPVE_FastPassTime_Common_1001: row.values_int[0] = deed ? kSlowest - deed : 0; break;
    default: row.value1 = deed;
  }
}
static void ShowFleet(TRankingResultRow& row, Room& captain) {
  if (!IsInFleet(captain)) return;
  Room fleet = FleetOf(captain);
  row.role_name = InfoOf(fleet).name;
}
static TRankingResultRow PlaceOf(Room& room, std::uint32_t type, std::uint32_t place, std::uint32_t event = 0) {
  // Where OthersBy has somebody, the row is made from profiles. All else below is for contests and
  // made lists.
  if (!OthersBy(type).empty()) return PlaceByProfile(room, type, place);
  const bool isGuild = IsOfFleets(type);
  const Standing standing = StandingAt(room, type, place, event);
  // Adding the type makes lists differ: number 3 in list 313 is stranger 316, and in list 314 it
  // is stranger 317.
  const auto he = Stranger(standing.stranger + type);
  TRankingResultRow row{.rank = place,
                        .role_id = he.role_id,
                        .role_name = isGuild ? Text(NameOf(standing.stranger, true)) : he.name,
                        .level = he.role_level,
                        .head_icon = he.head_icon,
                        .country = he.country,
                        .VivudezInfo = PROTO_RANKING::TVivudezInfo{}};
  // Falls quickly at first and then slowly: 1 at place 1, a half at place 13 and a tenth at place
  // 109.
  const double part = place ? 12. / (11 + place) : 0;   // 0: he has no place
  // Must have its four entries before Score, which writes into the first one for some lists and
  // replaces them all for others.
  row.values_int = {std::uint64_t(2900 * part), 0, 0, RankOf(he)};
  Score(row, type, part);
  const bool isOfCamps = type == eRankingType_CampFightScore;   // score, military rank, -, camp, VIP level
  if (isOfCamps) row.values_int = {row.values_int[0], RankOf(he), 0, 1 + place % 2, VipAt(room, type, place)};
  if (type == eRankingType_FleetBoss_Damage) row.values = {"", row.values[1], "", NameOf(place * 5, false)};
  // The true deed of a contest comes after Score and replaces the made figure there.
  if (FindContest(type)) ShowDeed(row, type, standing.deed);
  // From here on the row is a player's, and what was made up for a stranger is replaced step by
  // step.
  if (!standing.role) return row;
  Room captain = RoomOf(room, *standing.role);
  ShowOwnDeeds(captain, type, row);
  if (isGuild) {
    ShowFleet(row, captain);
    return row;
  }
  if (const auto role = captain.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo) {
    row.role_id = captain.role;
    row.role_name = role->Name;
    // Some lists have fewer values, so the size is tested first. The camp list has the military
    // rank second, the others have it fourth.
    if (row.values_int.size() > 3) row.values_int[isOfCamps ? 1 : 3] = role->MilitaryRank;
    if (isOfCamps) row.values_int[3] = captain.Kept(PROTO_CAMP_FIGHT::SM_CAMP_BASE_DATA).JoincampId;
  }
  // The ship he entered takes the place of the one that Score made up.
  if (IsOfShips(type)) row.value2 = std::uint64_t(captain.Number(kRankedShip, type));
  return row;
}

TRankingResultRow RowAt(Room& room, std::uint32_t type, std::uint32_t place) { return PlaceOf(room, type, place); }
List<Ref<TRankingResultRow>> RowsFrom(Room& room, std::uint32_t type, std::uint32_t first, std::uint32_t count) {
  List<Ref<TRankingResultRow>> rows;
  // Stops at the end of the list, so fewer rows than asked may come: from place 130, 20 asked rows
  // of a list of 137 become 8.
  for (std::uint32_t place = first; place < first + count && place <= LengthOf(type); ++place)
    rows.push_back(PlaceOf(room, type, place));
  return rows;
}

// False: the list ends before it.
static bool Holds(Room& room, std::uint32_t type, std::uint32_t begin) {
  // The beginning alone is checked, since the loops over places stop at the end themselves. A
  // refusal is answered here, so callers just return.
  if (begin <= LengthOf(type)) return true;
  room.Send(SM_RANKING_ERROR, {.error = PROTO_ERROR::eError_Ranking_RankEnd});
  return false;
}
static void TellPlaces(Room& room, const TCM_RANKING_ASK& ask) {
  // With a count of 0 he wants nothing but his own row, so where the list would begin doesn't
  // matter.
  if (ask.count && !Holds(room, ask.ranking_type, ask.begin_rank)) return;
  TSM_RANKING_RESULT answer{.ranking_type = ask.ranking_type, .own_rank = PlaceIn(room, ask.ranking_type)};
  // Sent even if his place is 0. PlaceOf then builds a row with his own name and rank 0.
  answer.own_row = PlaceOf(room, ask.ranking_type, answer.own_rank);
  answer.rows = RowsFrom(room, ask.ranking_type, ask.begin_rank, ask.count);
  room.Send(SM_RANKING_RESULT, answer);
}

static std::uint32_t SecondsOf(Room& room, const Standing& climber, std::uint32_t place) {
  // Made up for strangers and rising by 17 seconds a place: 112 for the first, 129 for the second.
  // A player's is the time of his highest climb.
  if (!climber.role) return 95 + 17 * place;
  Room his = RoomOf(room, *climber.role);
  return HighestClimb(his).seconds;
}
static TSheetRow EventRow(Room& room, std::uint32_t type, std::uint32_t place, std::uint32_t event) {
  const auto row = PlaceOf(room, type, place, event);
  // Asked with the same place and event as the row, so the deed and the seconds belong to the
  // captain whom the row names.
  const Standing he = StandingAt(room, type, place, event);
  const std::string deed = ToText(he.deed), server = row.values[1];
  switch (type) {
    case eRankingType_ClimbingTower:
      return {.value = {ToText(place), row.role_name, server, deed, ToText(SecondsOf(room, he, place))}};
    case eRankingType_TeamSurvival:   // and two more, its captain
      // Strangers show the place they share with their team, while a played captain shows his own.
      return {.value = {ToText(he.role ? place : TeamPlace(place)), row.role_name, server, deed, "", "", row.role_id}};
    case eRankingType_ActPhoto_Score_Role:
    case eRankingType_IndividualRace_RankRaward:
    case eRankingType_DiamondBattleActivity: return {.value = {ToText(place), row.role_name, deed, server}};
    case eRankingType_ExchangeGold_GetMax1:
      return {.value = {ToText(place), row.role_name, deed, ToText(VipAt(room, type, place)),
                        ToText(row.values_int.back())}};
    case eRankingType_TopHonor_Type:   // gold, silver and bronze
      // The number after the deed is the medal: 3 up to place 10, 2 up to place 40, 1 up to place
      // 90, and 0 beyond, where the last comparison is false.
      return {.value = {ToText(place), row.role_name, ToText(row.values_int.back()), deed,
                        ToText(place <= 10   ? 3
                               : place <= 40 ? 2
                                             : place <= 90),
                        server}};
    default:
      return {.value = IsOfEvents(type) ? List<Text>{ToText(place), row.role_name, deed, server, ToText(row.head_icon)}
                                        : List<Text>{ToText(place), row.role_name, server, deed}};
  }
}
static TSheetRow SheetRowOf(Room& room, std::uint32_t type, std::uint32_t place,   // place, name, coins, VIP, rank
                            std::uint32_t event = 0) {
  // Contests have their own order of columns. Only lists without one get the made rows below.
  if (FindContest(type)) return EventRow(room, type, place, event);
  const auto row = PlaceOf(room, type, place);
  if (type == eRankingType_MyCareerBossSpeed)   // place, name, head, seconds
    return {
        .value = {Format("{0}", place), row.role_name, Format("{0}", row.head_icon), Format("{0}", 95 + 17 * place)}};
  return {.value = {Format("{0}", place), row.role_name, Format("{0}", row.value1 * 5000),
                    Format("{0}", VipAt(room, type, place)), Format("{0}", row.values_int.back())}};
}
static List<Ref<TSheetLabel>> ColumnsOf(std::uint32_t type) {   // none: those that the client expects
  const auto isIts = [=](const StdLotteryCore& draw) {
    return draw.RankType == int(type) || draw.RankType2 == int(type);
  };
  // Labels are sent just for lists that a row of StdLotteryCore names as its first or second
  // ranking.
  if (!FirstRow<StdLotteryCore>(isIts)) return {};
  return {TSheetLabel{0, "ID_Rank_Ranking", 10, 1}, TSheetLabel{1, "ID_Rank_PlayerName", 30, 2},
          TSheetLabel{2, "ID_Rank_Score", 20, 3}, TSheetLabel{3, "ID_Rankserver", 20, 4}};
}
static void TellSheet(Room& room, const TCM_RANKING_ASK_TEMPLATE_3& ask) {
  if (!Holds(room, ask.ranking_type, ask.begin_rank)) return;
  TSM_RANKING_RESULT_TEMPLATE_3 answer{
      .ranking_type = ask.ranking_type, .Labels = ColumnsOf(ask.ranking_type), .params = ask.params};
  // The first parameter, if there is one, is the event. It has to go to both the place and the
  // rows, or his place would be counted in another event than the list shows.
  const std::uint32_t event = ask.params.empty() ? 0 : ask.params[0], own = PlaceIn(room, ask.ranking_type, event);
  // Without a place the row is left out, unlike in TellRace, which sends it with rank 0.
  if (own) answer.own_row = SheetRowOf(room, ask.ranking_type, own, event);
  for (std::uint32_t place = ask.begin_rank; place < ask.begin_rank + ask.count && place <= LengthOf(ask.ranking_type);
       ++place)
    answer.row.push_back(SheetRowOf(room, ask.ranking_type, place, event));
  room.Send(SM_RANKING_RESULT_TEMPLATE_3, answer);
}

// A race of an activity, with columns of its own
static void TellRace(Room& room, const TCM_RANKING_ASK_TEMPLATE_2& ask) {
  if (!Holds(room, ask.ranking_type, ask.begin_rank)) return;
  TSM_RANKING_RESULT_TEMPLATE_2 answer{
      .ranking_type = ask.ranking_type,
      .Labels = {TSheetLabel{0, "ID_Rank_Ranking", 20, 1}, TSheetLabel{1, "ID_Rank_PlayerName", 45, 2},
                 TSheetLabel{2, "ID_Rank_Score", 35, 3}},
      .own_rank = PlaceIn(room, ask.ranking_type)};
  // Built even for rank 0, in which case it shows what he has so far.
  answer.own_row = SheetRowOf(room, ask.ranking_type, answer.own_rank);
  for (std::uint32_t place = ask.begin_rank; place < ask.begin_rank + ask.count && place <= LengthOf(ask.ranking_type);
       ++place)
    answer.row.push_back(SheetRowOf(room, ask.ranking_type, place));
  room.Send(SM_RANKING_RESULT_TEMPLATE_2, answer);
}

const Answers kRankings{{CM_RANKING_ASK, TellPlaces},
                        {CM_MODIFY_CUSTOM_CONTENT, ShowContent},
                        {PROTO_WARSHIP::CM_FIGHT_CAPACITY_WARSHIP_SELECT, EnterShip},
                        {PROTO_WARSHIP::CM_FIGHT_CAPACITY_WARSHIP_CANCEL, WithdrawShip},
                        {CM_RANKING_ASK_TEMPLATE_2, TellRace},
                        {CM_RANKING_ASK_TEMPLATE_3, TellSheet}};
}
