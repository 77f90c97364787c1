// What the servers put into the values of a row differs from list to list.
#include "rankings/rank_lists.h"

#include <cmath>
#include <deque>
#include <set>

#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/player_names.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/clan_war.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/view/controls.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "tables/StdCastShipRankInfo.h"
#include "tables/StdCastship.h"
#include "tables/StdClanWarsArea.h"
#include "tables/StdCollectColour.h"
#include "tables/StdDiamondBattle.h"
#include "tables/StdPVE.h"
#include "tables/StdPVERankControl.h"
#include "tables/StdWarship.h"
#include "ui/common/ranking_kinds.h"
using namespace PROTO_RANKING;

// Cells
static std::string Value1(const RankRow& row) { return view::GroupedNumber(std::int64_t(row.value1)); }
static std::string Value2(const RankRow& row) { return view::GroupedNumber(std::int64_t(row.value2)); }
static std::string Value3(const RankRow& row) { return view::GroupedNumber(std::int64_t(row.value3)); }
static std::string Level(const RankRow& row) { return Format("{0}", row.level); }
static std::string Dash(const RankRow&) { return "-"; }
template <std::size_t n>
static std::string Word(const RankRow& row) {
  // Checks the length before it reads, so a row with too few words gives a dash, as an empty word
  // does.
  return row.values.size() > n && !ToText(row.values[n]).empty() ? ToText(row.values[n]) : "-";
}
template <std::size_t n>
static std::string OfTwo(const RankRow& row) {   // fleet and server: one alone could be either
  // Exactly two, not at least two: a row with one word or three gives a dash for both columns.
  // Word still turns an empty one of the two into a dash.
  return row.values.size() == 2 ? Word<n>(row) : "-";
}
static std::string WinRate(const RankRow& row) {
  // Rounds to one decimal before formatting: 0.5678 becomes 56.78, then 568 tenths, and reads 56.8
  // %.
  return Format("{0:0.0} %", std::round(double(row.value4 * 100) * 10) / 10);
}
// An id that the table doesn't know gives the text in none, so each list can choose its own words
// for a missing ship.
static std::string ShipName(std::uint64_t id, const std::string& none) {
  const auto ship = FindMetaData<StdWarship>(int(id));
  return ship ? ToText(ship->name) : none;
}
// The ship is in value3 here but in value2 for EnteredShip. Choose between them by what the list's
// server rows carry, not by the name of the column.
static std::string BestShip(const RankRow& row) { return ShipName(row.value3, Localise("ID_Rank_NotAvailable")); }
static std::string EnteredShip(const RankRow& row) { return ShipName(row.value2, "-"); }
static std::string MilitaryRank(const RankRow& row) {
  // Takes the last number, not a fixed place, so it works for rows with one number as well as for
  // longer ones.
  return row.values_int.empty() ? "-" : GameUtil::GetMilitaryRankName(int(row.values_int.back()));
}
static std::string LadderPoints(const RankRow& row) {
  // The points come first, but they count only in a row of three numbers or more. A shorter row
  // may hold something else in that place, such as the military rank alone.
  return row.values_int.size() > 2 ? Format("{0}", row.values_int[0]) : "-";
}
static std::string Collected(const RankRow& row) { return Localise("ID_ShipCollectTwoNum", row.value1, row.value2); }
// The number shown and its colour are worked out apart. With 1999 of 2000 the tenths are 1999000 /
// 2000 = 999, which reads 99.9, where rounding would give 100.0. An empty collection, with value2
// at 0, reads 0.0 and is never divided.
static std::string CollectedShare(const RankRow& row) {   // cut, not rounded: only a full collection reads 100
  const std::uint64_t tenths = row.value2 ? row.value1 * 1000 / row.value2 : 0;
  const double percent = row.value2 ? double(row.value1) * 100 / double(row.value2) : 0;
  // A band leaves out its lower end and takes in its upper one, so a share that equals a border
  // belongs to the band below it. The uncut percent is compared, not the tenths. Where no band
  // fits, the fixed colour in the return is used.
  const auto colour = FirstRow<StdCollectColour>(
      [&](const StdCollectColour& band) { return band.ValueMin < percent && percent <= band.ValueMax; });
  return Format("[{0}]{1}.{2}%[-]", colour ? ToText(colour->Colour) : "fffee3", tenths / 10, tenths % 10);
}
// Of the sheet of gold: place, name, coins, VIP level, military rank
static std::string Coins(const RankRow& row) {
  // Asks for all five cells though it reads only the third, so a cut row shows a dash both here
  // and in SheetRank.
  return row.custom_values.size() > 4 ? ToText(row.custom_values[2]) : "-";
}
static std::string SheetRank(const RankRow& row) {
  // The sheet holds the rank as text, so it is parsed before its name is looked up.
  return row.custom_values.size() > 4 ? GameUtil::GetMilitaryRankName(ParseOrZero(ToText(row.custom_values[4]))) : "-";
}
template <std::size_t n>
static std::string SheetCell(const RankRow& row) {
  return row.custom_values.size() > n ? Localise(ToText(row.custom_values[n])) : "-";   // servers may have a key
}
static std::string Zero(const RankRow&) { return "0"; }

static std::string FleetItself(const RankRow& row) { return ToText(row.role_name); }
static std::string Launch(const RankRow& row) {
  // A launch time of 0 is shown as a plain 0 and isn't turned into a date.
  return row.value1 ? ToText(LocalTime(std::int64_t(row.value1)), "yyyy/MM/dd HH:mm:ss") : "0";
}

// Of expeditions
static std::string Stage(const RankRow& row) {
  // No number and an unknown id both end as an empty row, so the one check below covers both.
  const auto stage = row.values_int.empty() ? Row<StdPVE>() : FindMetaData<StdPVE>(int(row.values_int[0]));
  return stage ? ToText(stage->Name) : "-";
}
template <std::size_t n>
static std::string FirstWinner(const RankRow& row) {   // fleet, server, captain: all of them or none
  // The length is checked for all three before any one is read; a row of two words gives a dash in
  // each of these columns.
  return row.values.size() > 2 ? Word<n>(row) : "-";
}
static std::string FirstWin(const RankRow& row) {
  // Also asks for the three words of FirstWinner, so the time can't appear beside missing winners.
  // The first number is the stage, so the time is the second.
  return row.values.size() > 2 && row.values_int.size() > 1
             ? ToText(LocalTime(std::int64_t(row.values_int[1])), "yyyy-MM-dd HH:mm")
             : "-";
}
static std::string UsedShip(const RankRow& row) { return ShipName(row.value3, "-"); }
static std::string Duration(const RankRow& row) {
  // The same number that Stage reads as an id is a length of time here. The two must not be used
  // on one list.
  return row.values_int.empty() ? "-" : GameUtil::FormatTimerString(std::int64_t(row.values_int[0]));
}
template <std::size_t n>
static std::string Quickest(const RankRow& row) {   // team, server
  // Two words are enough here, while FirstWinner needs three; a longer row is accepted as well.
  return row.values.size() > 1 ? Word<n>(row) : "-";
}

// From here on the functions ignore the row and read what the client knows of the player. They
// stand third in a column, beside the function that reads a row.
static std::string OwnRank(const RankRow&) { return GameUtil::GetMilitaryRankName(Datas<Player>().MilitaryRank()); }
// Not static, unlike its neighbours, so that other files can link to it. The server's name goes
// through Localise, while a guild's name is shown as it is.
std::string OwnServer(const RankRow&) {
  const auto server = Datas<Servers>().DepotServerInfo;
  return server ? Localise(server->name.Get()) : "-";
}
static std::string OwnGuild(const RankRow&) {
  const auto guild = Datas<Guild>().GuildInfo;
  return guild ? ToText(guild->name) : "-";
}

// Columns
constexpr RankColumn kRankName{"MilitaryRankValue", MilitaryRank, OwnRank};
// A column gives the name of its cell, the text from a row and, where needed, the text for the
// player himself. The cell's name can differ from what is shown in it, so go by the function.
constexpr RankColumn kScores[] = {kRankName,
                                  {"IntegralValue", Value1},
                                  {"FieldNumValue", Value2},
                                  {"WinRateValue", WinRate},
                                  {"BeGoodAtValue", BestShip}};
constexpr RankColumn kSeason[] = {
    kRankName, {"IntegralValue", Value1}, {"FieldNumValue", Value2}, {"WinRateValue", WinRate}};
constexpr RankColumn kFleets[] = {{"LevelValue", Level}, {"PersonNumValue", Value1}, {"TotalIntergralValue", Value2}};
constexpr RankColumn kFleetSeason[] = {{"IntergralValue", Value2}};
constexpr RankColumn kDeeds[] = {kRankName, {"KillValue", Value1}};
// Win rates go into the cell called KillValue because these lists share the SortRank page with
// kDeeds. What the number means is told by the heading in the list's traits.
constexpr RankColumn kWinRates[] = {kRankName, {"KillValue", WinRate}};
// The server is the second word here and the first one in kInfection and kPackets. Mixing them up
// would show another text under the server's heading without any error.
constexpr RankColumn kCareer[] = {kRankName, {"IntegralValue", Value1}, {"ServerValue", Word<1>, OwnServer}};
constexpr RankColumn kInfection[] = {kRankName,
                                     {"IntegralValue", Value1},
                                     {"CountValue", Value2},
                                     {"KillValue", Value3},
                                     {"ServerValue", Word<0>, OwnServer}};
constexpr RankColumn kPackets[] = {{"DiamondValue", Value1}, {"ServerName", Word<0>, OwnServer}};
constexpr RankColumn kCollection[] = {{"CollectNumValue", Collected},
                                      {"CollectPerValue", CollectedShare},
                                      {"FleetNameValue", Word<0>, OwnGuild},
                                      {"ServerNameValue", Word<1>, OwnServer}};
// The cell named FleetName shows the military rank from the sheet, not a fleet.
constexpr RankColumn kGold[] = {{"CoinNumName", Coins}, {"FleetName", SheetRank, OwnRank}};
constexpr RankColumn kShips[] = {
    {"ServerName", Word<1>, OwnServer}, {"ShipName", EnteredShip, Dash}, {"ShipScore", Value1, Dash}};
// Fleet and server go through OfTwo, so a row with only one of them shows neither. kStrongest uses
// Word instead and shows whichever is there.
constexpr RankColumn kLadder[] = {{"LadderIntergralValue", LadderPoints, Dash},
                                  {"FleetNameValue", OfTwo<0>, OwnGuild},
                                  {"ServerNameValue", OfTwo<1>, Dash},
                                  {"WinRateValue", WinRate},
                                  {"FieldNumValue", Value2},
                                  {"MVPValue", Value1}};
constexpr RankColumn kFirstWins[] = {{"PVENameValue", Stage},
                                     {"FleetNameValue", FirstWinner<0>},
                                     {"CaptainValue", FirstWinner<2>},
                                     {"KillTimeValue", FirstWin}};
constexpr RankColumn kHits[] = {
    {"FleetNameValue", Word<0>}, {"UseWarshipValue", UsedShip}, {"PVENameValue", Stage}, {"DamageValue", Value1}};
constexpr RankColumn kQuickest[] = {
    {"NameValue", Quickest<0>, OwnGuild}, {"ServerNameValue", Quickest<1>, Dash}, {"TimeValue", Duration, Dash}};
constexpr RankColumn kLaunches[] = {{"ServerNameValue", Word<0>, OwnServer}, {"EnterWaterTimeValue", Launch}};
// Server third and score fourth in the sheet; kRace reads the same two places the other way round.
constexpr RankColumn kDiamonds[] = {{"ServerName", SheetCell<2>, OwnServer}, {"Score", SheetCell<3>, Zero}};
// A row stands for a fleet here, so role_name is the fleet's name and the player is the third
// word.
constexpr RankColumn kCup[] = {{"FleetNameValue", FleetItself},
                               {"PlayerNameValue", Word<2>},
                               {"FleetScoreValue", Value1},
                               {"FleetKillValue", Value2},
                               {"FleetServerValue", Word<1>}};
// Serves the lists of fleets and those of single players alike; both put the fleet first and the
// server second.
constexpr RankColumn kWar[] = {
    {"FleetNameValue", Word<0>, OwnGuild}, {"ServerNameValue", Word<1>, Dash}, {"WarScoreValue", Value1, Dash}};
constexpr RankColumn kPresents[] = {{"PresentsValue", Value1},
                                    {"LevelValue", MilitaryRank, OwnRank},
                                    {"FleetNameValue", OfTwo<0>, OwnGuild},
                                    {"ServerNameValue", OfTwo<1>, OwnServer}};
constexpr RankColumn kRace[] = {{"PointsValue", SheetCell<2>, Dash}, {"ServerNameValue", SheetCell<3>, OwnServer}};
// Here value4 is a count. WinRate reads the same field as a share and would multiply it by 100.
static std::string Flowers(const RankRow& row) { return Format("{0}", row.value4); }
// The last text is the caption that the king's details box puts before each value, so a column
// added here also appears there as one more fact.
constexpr RankColumn kStrongest[] = {
    {"LadderValue", LadderPoints, Dash, "ID_TianTiJiFen"}, {"FleetValue", Word<0>, OwnGuild, "ID_ChatType_Guild"},
    {"ScreeningValue", Value2, Dash, "ID_Rank_FieldNum"},  {"WinRateValue", WinRate, Dash, "ID_Rank_WinRate"},
    {"OptimalValue", Value1, Dash, "ID_UserInfo_MVP"},     {"ServerValue", Word<1>, OwnServer, "ID_Rank_ServerName"}};
// Uses the same cells as kStrongest, since both lists are drawn on KingRank, but fills two of them
// with other things: flowers stand in WinRateValue and slippers in OptimalValue. Only the captions
// tell the reader so.
constexpr RankColumn kBeloved[] = {
    {"LadderValue", LadderPoints, Dash, "ID_TianTiJiFen"}, {"FleetValue", Word<0>, OwnGuild, "ID_ChatType_Guild"},
    {"ScreeningValue", Value2, Dash, "ID_Rank_FieldNum"},  {"WinRateValue", Flowers, Dash, "ID_FlowerItem"},
    {"OptimalValue", Value3, Dash, "ID_SlipperItem"},      {"ServerValue", Word<1>, OwnServer, "ID_Rank_ServerName"}};

// Lists
static bool HasCarriers() { return GameUtil::IsFunctionActive(FunctionSwitch::CarrierRanking); }
static bool HasSubmarines() { return GameUtil::IsFunctionActive(FunctionSwitch::SubmarineRanking); }
// Needs a client version above 0 besides the switch, so with the switch on and no version the
// ladder stays closed.
static bool HasLadder() {
  return GameUtil::IsFunctionActive(FunctionSwitch::LadderRanking) && Datas<Servers>().GetCurClientVersion() > 0;
}
// The exact opposite of DoubleLadderIsOpen. Of the ladder lists, either the single one or the pair
// for role and team can be open, never both and never neither once HasLadder holds.
static bool HasOneLadder() { return !DoubleLadderIsOpen(); }
static bool HasBeloved() { return GameUtil::GetStdGlobalVariablesInt(Variable::HasBelovedRanking) == 1; }
static bool HasExpeditions() { return GameUtil::IsFunctionActive(FunctionSwitch::ExpeditionRanking); }
static bool HasCup() { return GameUtil::IsFunctionActive(FunctionSwitch::CupRanking); }
// True if an open area names this type as its list of fleets or as its list of persons. Before the
// war's data have come it is false, so the territorial lists stay closed until then.
static bool IsFoughtFor(int type) {   // the area that this list of a territorial war is about
  const auto war = Datas<ClanWar>().ClanWarsInfo;
  if (!war) return false;
  return std::ranges::any_of(war->area, [=](const auto& area) {
    const auto row = FindMetaData<StdClanWarsArea>(int(area->areaid));
    return area->isopen && row && (row->request_fleet == type || row->request_personal == type);
  });
}

// RankFamilies returns the tags in this order. Families without an entry, such as T_Strength_ID
// and T_Race_ID, never appear among the tags, though RankListsOf still finds their lists.
constexpr RankFamilyTag kFamilies[] = {
    {T_Ladder_ID, "ID_Rank_Ladder", "ID_Rank_LadderContent", HasLadder},
    {T_PersonSeason_ID, "ID_Rank_PersonSeason"},
    {T_TeamSeason_ID, "ID_Rank_TeamsSeason"},
    {T_ShipScore_ID, "ID_WarshipRank001", "ID_WarshipRank"},
    {T_Sort_ID, "ID_Rank_Sort"},
    {T_Career_ID, "ID_RankMyCarrer"},
    {T_PVE_ID, "ID_CampFight_CampBattle", nullptr, HasExpeditions},
    {T_RedPacket_ID, "ID_Rank_RedPacket", "ID_Rank_RedPacket_Help"},
    {T_CastShip_ID, "ID_Rank_CastShip"},
    {T_DiamondBattle_ID, "ID_Rank_DiamondBattle"},
    {T_CubMatch_ID, "ID_Rank_CubMatch", nullptr, HasCup},
    {RankFamily(eRankingType_FleetClanWars_Mix_1), "ID_Rank_Territorial_Guild_1", "ID_Rank_Territorial_GuildHelp"},
    {RankFamily(eRankingType_FleetClanWars_Role_Mix_1), "ID_Rank_Territorial_Player_1",
     "ID_Rank_Territorial_PersonHelp"},
    {RankFamily(eRankingType_FleetClanWars_Mix_2), "ID_Rank_Territorial_Guild_2", "ID_Rank_Territorial_GuildHelp"},
    {RankFamily(eRankingType_FleetClanWars_Role_Mix_2), "ID_Rank_Territorial_Player_2",
     "ID_Rank_Territorial_PersonHelp"},
    {RankFamily(eRankingType_FleetClanWars_Mix_3), "ID_Rank_Territorial_Guild_3", "ID_Rank_Territorial_GuildHelp"},
    {RankFamily(eRankingType_FleetClanWars_Role_Mix_3), "ID_Rank_Territorial_Player_3",
     "ID_Rank_Territorial_PersonHelp"},
    {RankFamily(eRankingType_FleetClanWars_Mix_4), "ID_Rank_Territorial_Guild_4", "ID_Rank_Territorial_GuildHelp"},
    {RankFamily(eRankingType_FleetClanWars_Role_Mix_4), "ID_Rank_Territorial_Player_4",
     "ID_Rank_Territorial_PersonHelp"},
};

using enum RankMenuKind;
// Order matters within a family: the first open list that isn't secondary is the one
// FirstRankListOf gives. A 0 in the second place means that FindRankList can't reach the list by
// its kind. A type isn't a key by itself: eRankingType_ReportFlowerRank is here twice, in two
// families with different columns.
static const RankList kLists[] = {
    {eRankingType_Ladder_Rank,
     RankCommon::T_Ladder_ID,
     T_Ladder_ID,
     "ID_Rank_Ladder",
     "LadderRank",
     Details,
     kLadder,
     {.ladder = ELadderType_All, .isThere = HasOneLadder}},
    {eRankingType_Ladder_Rank_Role,
     RankCommon::T_Ladder_ID,
     T_Ladder_ID,
     "ID_Rank_DoubleLadderRole",
     "DoubleLadderRank",
     Details,
     kLadder,
     {.ladder = ELadderType_Single, .isThere = DoubleLadderIsOpen}},
    {eRankingType_Ladder_Rank_Team,
     0,
     T_Ladder_ID,
     "ID_Rank_DoubleLadderTeam",
     "DoubleLadderRank",
     Details,
     kLadder,
     {.ladder = ELadderType_Team, .isThere = DoubleLadderIsOpen}},
    {eRankingType_ScoreSeason, RankCommon::T_PersonSeason_ID, T_PersonSeason_ID, "", "PersonSeasonRank", All, kSeason},
    {eRankingType_FleetScoreSeason,
     RankCommon::T_TeamSeason_ID,
     T_TeamSeason_ID,
     "",
     "TeamsSeasonRank",
     None,
     kFleetSeason,
     {.isOfGuilds = true, .note = "ID_Rank_GuildRewardTip"}},

    {eRankingType_Warship_FightCapacity_XunYang, RankCommon::T_ShipScore_ID, T_ShipScore_ID, "ID_Ship_XunYangJian",
     "ShipScoreRank", All, kShips},
    {eRankingType_Warship_FightCapacity_QuZhu, 0, T_ShipScore_ID, "ID_Ship_QuZhuJian", "ShipScoreRank", All, kShips},
    {eRankingType_Warship_FightCapacity_ZhanLie, 0, T_ShipScore_ID, "ID_Ship_ZhanLieJian", "ShipScoreRank", All,
     kShips},
    {eRankingType_Warship_FightCapacity_HangMu,
     0,
     T_ShipScore_ID,
     "ID_Ship_HangMu",
     "ShipScoreRank",
     All,
     kShips,
     {.isThere = HasCarriers}},
    {eRankingType_Warship_FightCapacity_QianTing,
     0,
     T_ShipScore_ID,
     "ID_Ship_QianTing",
     "ShipScoreRank",
     All,
     kShips,
     {.isThere = HasSubmarines}},
    {eRankingType_Warship_FightCapacity_Special, 0, T_ShipScore_ID, "ID_Ship_Special", "ShipScoreRank", All, kShips},

    {eRankingType_Score, RankCommon::T_Player_ID, T_Sort_ID, "ID_Rank_Player", "PlayerRank", All, kScores},
    {eRankingType_FleetScore,
     RankCommon::T_Teams_ID,
     T_Sort_ID,
     "ID_Rank_Teams",
     "TeamsRank",
     None,
     kFleets,
     {.isOfGuilds = true}},
    {eRankingType_Killed,
     RankCommon::T_Sort_Kill_ID,
     T_Sort_ID,
     "ID_Rank_KillRank",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_Kill"}},
    {eRankingType_WinRate,
     RankCommon::T_Sort_WinRate_ID,
     T_Sort_ID,
     "ID_Rank_WinRateRank",
     "SortRank",
     All,
     kWinRates,
     {.heading = "ID_Rank_WinRate"}},
    {eRankingType_AttackOut,
     RankCommon::T_Sort_Harm_ID,
     T_Sort_ID,
     "ID_Rank_HarmRank",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_Damage"}},
    {eRankingType_MVP,
     RankCommon::T_Sort_MVP_ID,
     T_Sort_ID,
     "ID_Rank_MVPRank",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_MVPCount"}},
    {eRankingType_MVP_XunYang,
     RankCommon::T_Sort_XunYang_ID,
     T_Sort_ID,
     "ID_Rank_XunYangRank",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_MVP"}},
    {eRankingType_MVP_ZhanLie,
     RankCommon::T_Sort_ZhanLie_ID,
     T_Sort_ID,
     "ID_Rank_ZhanLieRank",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_MVP"}},
    {eRankingType_MVP_QuZhu,
     RankCommon::T_Sort_QuZhu_ID,
     T_Sort_ID,
     "ID_Rank_QuZhuRank",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_MVP"}},
    {eRankingType_MVP_HangMu,
     RankCommon::T_Sort_HangMu_ID,
     T_Sort_ID,
     "ID_Rank_HangMuRank",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_MVP", .isThere = HasCarriers}},
    {eRankingType_MVP_QianTing,
     RankCommon::T_Sort_QianTing_ID,
     T_Sort_ID,
     "ID_Rank_QianTing",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_MVP", .isThere = HasSubmarines}},
    {eRankingType_MVP_Special,
     RankCommon::T_Sort_Special_ID,
     T_Sort_ID,
     "ID_Rank_Special",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_MVP"}},
    {eRankingType_ExchangeGold_GetMax1,
     RankCommon::T_GoldExChange,
     T_Sort_ID,
     "ID_RankGoldExchange",
     "GoldExchangeRank",
     None,
     kGold,
     {.source = RankSource::Sheets, .note = "ID_ExchangeRank_RefreshTimes"}},
    {eRankingType_WarshipCollect, RankCommon::T_ShipCollect_ID, T_Sort_ID, "ID_RankShipCollect", "ShipCollectRank",
     None, kCollection},
    {eRankingType_Zombie, RankCommon::T_ZombieScore, T_Sort_ID, "ID_Rank_Zombie", "ZombieRank", None, kInfection},
    {eRankingType_GoldExchange_MaxMoneyRank,
     RankCommon::T_DianJin,
     T_Sort_ID,
     "ID_RankDianJin",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_Num", .isUntagged = true}},
    {eRankingType_MyCareerPass, RankCommon::T_MyCarrer, T_Career_ID, "", "MyCarrerRank", None, kCareer},
    {eRankingType_Redpackage, RankCommon::T_RedPacket_ID, T_RedPacket_ID, "", "RedPacketRank", None, kPackets},
    {eRankingType_FleetCWCup_BattleScore_Total, 0, T_CubMatch_ID, "", "CubMatchRank", None, kCup},

    {eRankingType_Ladder_TheStrongestKing,
     0,
     T_Strength_ID,
     "",
     "KingRank",
     Details,
     kStrongest,
     {.ladder = ELadderType_All, .isThere = HasOneLadder, .podium = 3}},
    {eRankingType_Ladder_TheStrongestKing_Role,
     0,
     T_Strength_ID,
     "ID_Rank_DoubleLadderRole",
     "KingRank",
     Details,
     kStrongest,
     {.ladder = ELadderType_Single, .isThere = DoubleLadderIsOpen, .podium = 3}},
    {eRankingType_Ladder_TheStrongestKing_Team,
     0,
     T_Strength_ID,
     "ID_Rank_DoubleLadderTeam",
     "KingRank",
     Details,
     kStrongest,
     {.ladder = ELadderType_Team, .isThere = DoubleLadderIsOpen, .podium = 3}},
    {eRankingType_ReportFlowerRank,
     0,
     T_Popularity_ID,
     "",
     "KingRank",
     Details,
     kBeloved,
     {.ladder = ELadderType_All, .isThere = HasBeloved, .podium = 3}},

    {eRankingType_ReportFlowerRank,
     0,
     T_Presents_ID,
     "ID_FlowerItem",
     "FlowerEggCollectRank",
     None,
     kPresents,
     {.heading = "ID_FlowerItem"}},
    {eRankingType_ReportEggRank,
     0,
     T_Presents_ID,
     "ID_SlipperItem",
     "FlowerEggCollectRank",
     None,
     kPresents,
     {.heading = "ID_SlipperItem"}},
    {eRankingType_IndividualRace_RankRaward,
     0,
     T_Race_ID,
     "",
     "NewBattlePeaksRank",
     None,
     kRace,
     {.source = RankSource::Sheets}},
};

// Those that the rules name one by one
static void AddExpeditions(List<RankList>& lists) {
  // The values of rankType in the table. A row with another value adds no list.
  enum { FirstWins = 1, Hits, Quickest };
  // Only rows with rankOpen at 1 are taken, sorted first, because the order of adding becomes the
  // order of the tags.
  for (const auto& row : SortedBy(&StdPVERankControl::rankTagShowSort, RowsWhere(&StdPVERankControl::rankOpen, 1)))
    switch (const std::string name = ToText(row->rankName); row->rankType) {
      case FirstWins:
        lists.push_back({row->rankProtoType, 0, T_PVE_ID, name, "PVEFirstPassRank", None, kFirstWins});
        break;
      case Hits: lists.push_back({row->rankProtoType, 0, T_PVE_ID, name, "PVEDamageRank", None, kHits}); break;
      case Quickest: lists.push_back({row->rankProtoType, 0, T_PVE_ID, name, "PVEPassRank", All, kQuickest}); break;
    }
}
static void AddLaunches(List<RankList>& lists) {
  // All these lists share one type, so it is param, the linkid, that tells them apart. A row whose
  // linkid has no StdCastship is left out.
  for (const auto& row : SortedBy(&StdCastShipRankInfo::order, EveryRow<StdCastShipRankInfo>()))
    if (FindMetaData<StdCastship>(row->linkid))
      lists.push_back({eRankingType_Social_Castship,
                       RankCommon::T_CastShipFinsh_ID,
                       T_CastShip_ID,
                       ToText(row->name),
                       "PersonalCastShipRank",
                       Details,
                       kLaunches,
                       {.source = RankSource::Launches, .param = std::uint32_t(row->linkid)}});
}
static void AddDiamondBattles(List<RankList>& lists) {   // one for each group of events
  constexpr int kSecondary = 1;                          // a RankId
  // Remembers the groups already met; insert says whether a group is new. Rows with RankId 1, 1
  // and 2 give two lists, named after the first and third rows. The param is the Id of that first
  // row of the group, not the RankId.
  std::set<int> groups;
  for (const auto& row : EveryRow<StdDiamondBattle>())
    if (groups.insert(row->RankId).second)
      lists.push_back({eRankingType_DiamondBattleSum,
                       0,
                       T_DiamondBattle_ID,
                       ToText(row->RankName),
                       "DiamondBattleRank",
                       None,
                       kDiamonds,
                       {.source = RankSource::Sheets,
                        .param = std::uint32_t(row->Id),
                        .isHeadedByServer = true,
                        .isSecondary = row->RankId == kSecondary}});
}
static void AddTerritories(List<RankList>& lists) {   // of fleets, and of those who fought for them
  // The family is derived from the type, so each of the four areas gets its own tag although all
  // four share one kind. IsFoughtFor later decides which of them are open.
  for (const int type : {eRankingType_FleetClanWars_Mix_1, eRankingType_FleetClanWars_Mix_2,
                         eRankingType_FleetClanWars_Mix_3, eRankingType_FleetClanWars_Mix_4})
    lists.push_back({type,
                     RankCommon::T_Territorial_Guild_id,
                     RankFamily(type),
                     "",
                     "TerritorialGuildRank",
                     None,
                     kWar,
                     {.isOfGuilds = true}});
  // The same four areas for persons, under another kind and with a menu on the rows. They are not
  // marked as lists of guilds.
  for (const int type : {eRankingType_FleetClanWars_Role_Mix_1, eRankingType_FleetClanWars_Role_Mix_2,
                         eRankingType_FleetClanWars_Role_Mix_3, eRankingType_FleetClanWars_Role_Mix_4})
    lists.push_back(
        {type, RankCommon::T_Territorial_Player_id, RankFamily(type), "", "TerritorialPersonRank", All, kWar});
}
// Gives the fixed lists first and then those from the rules, open or not; callers must ask IsOpen
// themselves. The pointers lead to static storage, so they may be kept after the returned list is
// gone.
static List<const RankList*> AllLists() {   // each stays where it is
  // Filled once and then left alone. Changing it later would break the pointers and references
  // already handed out.
  static std::deque<RankList> byRules;
  // Tried again on each call as long as nothing has been found. While it is empty no pointer into
  // it can exist, so filling it then harms nobody.
  if (byRules.empty()) {
    List<RankList> lists;
    AddExpeditions(lists);
    AddLaunches(lists);
    AddDiamondBattles(lists);
    // The territories come from fixed types and need no table. Added alone they would make byRules
    // non-empty, the test above would fail from then on, and expeditions, launches and diamond
    // battles would never be read.
    if (!lists.empty()) AddTerritories(lists);   // else the rules aren't open yet
    byRules.assign(lists.begin(), lists.end());
  }
  List<const RankList*> all;
  for (const RankList& list : kLists) all.push_back(&list);
  for (const RankList& list : byRules) all.push_back(&list);
  return all;
}

// A list without its own condition counts as open. Territorial lists must pass IsFoughtFor as
// well.
static bool IsOpen(const RankList& list) {
  // The lists' own conditions only choose between one ladder and two. The switch for the ladder as
  // a whole has to be asked here, because FindRankList doesn't go through the family's tag.
  if (list.family == T_Ladder_ID && !HasLadder()) return false;
  return (!list.traits.isThere || list.traits.isThere()) && (!IsOfTerritories(list.family) || IsFoughtFor(list.type));
}
static bool IsOpen(const RankFamilyTag& tag) {
  // A tag with no open list is hidden too, so each family that RankFamilies returns has at least
  // one list for FirstRankListOf at that moment.
  return (!tag.isThere || tag.isThere()) && !RankListsOf(tag.family).empty();
}

// Splits kFamilies into the territorial tags and the rest; a call returns one of the two groups,
// never a mixture.
List<const RankFamilyTag*> RankFamilies(bool ofTerritories) {
  List<const RankFamilyTag*> open;
  for (const auto& tag : kFamilies)
    if (IsOfTerritories(tag.family) == ofTerritories && IsOpen(tag)) open.push_back(&tag);
  return open;
}
// Asks the conditions afresh on each call, so a list may appear or vanish when a switch or the war
// changes. Untagged lists are left out even when they are open; FindRankList can still reach them
// by kind.
List<const RankList*> RankListsOf(RankFamily family) {
  List<const RankList*> open;
  for (const RankList* list : AllLists())
    if (list->family == family && !list->traits.isUntagged && IsOpen(*list)) open.push_back(list);
  return open;
}
// The family must have at least one open list with a tag, since front is taken without a check.
const RankList& FirstRankListOf(RankFamily family) {
  const auto lists = RankListsOf(family);
  // Skips secondary lists: if the first diamond group is secondary and the next one isn't, the
  // next one is given. If all are secondary, the first of them is still used.
  const auto first = std::ranges::find_if(lists, [](const RankList* list) { return !list->traits.isSecondary; });
  return first == lists.end() ? *lists.front() : **first;
}
// Always gives a list, going from the exact one to a rougher match. A kind with an open list whose
// type or param equals which gives that list; failing that, the first open list of the kind;
// failing that, a list of the ladder or of T_Sort_ID.
const RankList& FindRankList(int kind, int which) {
  const RankList* first = nullptr;
  for (const RankList* list : AllLists())
    if (kind > 0 && list->kind == kind && IsOpen(*list)) {
      if (!first) first = list;
      // Launches share their type and differ by param, while territorial lists differ by type;
      // testing both lets one argument serve either sort.
      if (list->type == which || int(list->traits.param) == which) return *list;
    }
  // Only kind 0 leads to the ladder; an unknown kind, or one with all its lists closed, leads to
  // T_Sort_ID. Neither front meets an empty list: the player list in T_Sort_ID has no condition,
  // and with HasLadder true either the single ladder or the pair is open.
  return first ? *first : *RankListsOf(HasLadder() && kind == 0 ? T_Ladder_ID : T_Sort_ID).front();
}
