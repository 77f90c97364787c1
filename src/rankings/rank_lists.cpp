// What the servers put into the values of a row differs from list to list.
#include "rankings/rank_lists.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/player_names.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdCollectColour.h"
#include "tables/StdWarship.h"
using namespace PROTO_RANKING;

// Cells
static std::string Value1(const RankRow& row) { return Format("{0}", row.value1); }
static std::string Value2(const RankRow& row) { return Format("{0}", row.value2); }
static std::string Value3(const RankRow& row) { return Format("{0}", row.value3); }
static std::string Level(const RankRow& row) { return Format("{0}", row.level); }
static std::string Dash(const RankRow&) { return "-"; }
template <std::size_t n>
static std::string Word(const RankRow& row) {
  return row.values.size() > n && !ToText(row.values[n]).empty() ? ToText(row.values[n]) : "-";
}
static std::string WinRate(const RankRow& row) {
  return Format("{0:0.0} %", std::round(double(row.value4 * 100) * 10) / 10);
}
static std::string ShipName(std::uint64_t id, const std::string& none) {
  const auto ship = GetMetaData<StdWarship>(int(id), false);
  return ship ? ToText(ship->name) : none;
}
static std::string BestShip(const RankRow& row) { return ShipName(row.value3, Localise("ID_Rank_NotAvailable")); }
static std::string EnteredShip(const RankRow& row) { return ShipName(row.value2, "-"); }
static std::string MilitaryRank(const RankRow& row) {
  return row.values_int.empty() ? "-" : GameUtil::GetMilitaryRankName(int(row.values_int.back()));
}
static std::string LadderPoints(const RankRow& row) {
  return row.values_int.size() > 2 ? Format("{0}", row.values_int[0]) : "-";
}
static std::string Collected(const RankRow& row) { return Localise("ID_ShipCollectTwoNum", row.value1, row.value2); }
static std::string CollectedShare(const RankRow& row) {   // cut, not rounded: only a full collection reads 100
  const std::uint64_t tenths = row.value2 ? row.value1 * 1000 / row.value2 : 0;
  const auto colour = FirstRow<StdCollectColour>([&](const StdCollectColour& band) {
    return band.ValueMin * 10 < int(tenths) && int(tenths) <= band.ValueMax * 10;
  });
  return Format("[{0}]{1}.{2}%[-]", colour ? ToText(colour->Colour) : "fffee3", tenths / 10, tenths % 10);
}
// Of the sheet of gold: place, name, coins, VIP level, military rank
static std::string Coins(const RankRow& row) {
  return row.custom_values.size() > 4 ? ToText(row.custom_values[2]) : "-";
}
static std::string SheetRank(const RankRow& row) {
  return row.custom_values.size() > 4 ? GameUtil::GetMilitaryRankName(ParseOrZero(ToText(row.custom_values[4]))) : "-";
}

static std::string OwnRank(const RankRow&) { return GameUtil::GetMilitaryRankName(Datas<Player>().MilitaryRank()); }
static std::string OwnServer(const RankRow&) {
  const auto server = Datas<Servers>().DepotServerInfo;
  return server ? ToText(server->name) : "-";
}
static std::string OwnGuild(const RankRow&) {
  const auto guild = Datas<Guild>().GuildInfo;
  return guild ? ToText(guild->name) : "-";
}

// Columns
constexpr RankColumn kRankName{"MilitaryRankValue", MilitaryRank, OwnRank};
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
constexpr RankColumn kWinRates[] = {kRankName, {"KillValue", WinRate}};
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
constexpr RankColumn kGold[] = {{"CoinNumName", Coins}, {"FleetName", SheetRank, OwnRank}};
constexpr RankColumn kShips[] = {
    {"ServerName", Word<1>, OwnServer}, {"ShipName", EnteredShip, Dash}, {"ShipScore", Value1, Dash}};
constexpr RankColumn kLadder[] = {{"LadderIntergralValue", LadderPoints, Dash},
                                  {"FleetNameValue", Word<0>, OwnGuild},
                                  {"ServerNameValue", Word<1>, Dash},
                                  {"WinRateValue", WinRate},
                                  {"FieldNumValue", Value2},
                                  {"MVPValue", Value1}};

// Lists
static bool HasCarriers() { return GameUtil::IsFunctionActive(4); }
static bool HasSubmarines() { return GameUtil::IsFunctionActive(42); }
static bool HasLadder() { return GameUtil::IsFunctionActive(5) && Datas<Servers>().GetCurClientVersion() > 0; }
static bool HasOneLadder() { return !DoubleLadderIsOpen(); }

constexpr RankFamilyTag kFamilies[] = {
    {T_Ladder_ID, "ID_Rank_Ladder", "ID_Rank_LadderContent", HasLadder},
    {T_PersonSeason_ID, "ID_Rank_PersonSeason"},
    {T_TeamSeason_ID, "ID_Rank_TeamsSeason"},
    {T_ShipScore_ID, "ID_WarshipRank001", "ID_WarshipRank"},
    {T_Sort_ID, "ID_Rank_Sort"},
    {T_Career_ID, "ID_RankMyCarrer"},
    {T_RedPacket_ID, "ID_Rank_RedPacket", "ID_Rank_RedPacket_Help"},
};

using enum RankMenuKind;
static const RankList kLists[] = {
    {999, 14, T_Ladder_ID, "ID_Rank_Ladder", "LadderRank", Details, kLadder, {.ladder = 1, .isThere = HasOneLadder}},
    {995,
     14,
     T_Ladder_ID,
     "ID_Rank_DoubleLadderRole",
     "DoubleLadderRank",
     Details,
     kLadder,
     {.ladder = 2, .isThere = DoubleLadderIsOpen}},
    {996,
     0,
     T_Ladder_ID,
     "ID_Rank_DoubleLadderTeam",
     "DoubleLadderRank",
     Details,
     kLadder,
     {.ladder = 3, .isThere = DoubleLadderIsOpen}},
    {eRankingType_ScoreSeason, 3, T_PersonSeason_ID, "", "PersonSeasonRank", All, kSeason},
    {eRankingType_FleetScoreSeason,
     4,
     T_TeamSeason_ID,
     "",
     "TeamsSeasonRank",
     None,
     kFleetSeason,
     {.isOfGuilds = true}},

    {313, 26, T_ShipScore_ID, "ID_Ship_XunYangJian", "ShipScoreRank", All, kShips},
    {314, 0, T_ShipScore_ID, "ID_Ship_QuZhuJian", "ShipScoreRank", All, kShips},
    {315, 0, T_ShipScore_ID, "ID_Ship_ZhanLieJian", "ShipScoreRank", All, kShips},
    {316, 0, T_ShipScore_ID, "ID_Ship_HangMu", "ShipScoreRank", All, kShips, {.isThere = HasCarriers}},
    {317, 0, T_ShipScore_ID, "ID_Ship_QianTing", "ShipScoreRank", All, kShips, {.isThere = HasSubmarines}},
    {318, 0, T_ShipScore_ID, "ID_Ship_Special", "ShipScoreRank", All, kShips},

    {eRankingType_Score, 1, T_Sort_ID, "ID_Rank_Player", "PlayerRank", All, kScores},
    {eRankingType_FleetScore, 2, T_Sort_ID, "ID_Rank_Teams", "TeamsRank", None, kFleets, {.isOfGuilds = true}},
    {eRankingType_Killed, 5, T_Sort_ID, "ID_Rank_KillRank", "SortRank", All, kDeeds, {.heading = "ID_Rank_Kill"}},
    {eRankingType_WinRate,
     6,
     T_Sort_ID,
     "ID_Rank_WinRateRank",
     "SortRank",
     All,
     kWinRates,
     {.heading = "ID_Rank_WinRate"}},
    {eRankingType_AttackOut, 7, T_Sort_ID, "ID_Rank_HarmRank", "SortRank", All, kDeeds, {.heading = "ID_Rank_Damage"}},
    {eRankingType_MVP, 8, T_Sort_ID, "ID_Rank_MVPRank", "SortRank", All, kDeeds, {.heading = "ID_Rank_MVPCount"}},
    {eRankingType_MVP_XunYang,
     10,
     T_Sort_ID,
     "ID_Rank_XunYangRank",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_MVP"}},
    {eRankingType_MVP_ZhanLie,
     11,
     T_Sort_ID,
     "ID_Rank_ZhanLieRank",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_MVP"}},
    {eRankingType_MVP_QuZhu, 9, T_Sort_ID, "ID_Rank_QuZhuRank", "SortRank", All, kDeeds, {.heading = "ID_Rank_MVP"}},
    {eRankingType_MVP_HangMu,
     12,
     T_Sort_ID,
     "ID_Rank_HangMuRank",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_MVP", .isThere = HasCarriers}},
    {eRankingType_MVP_QianTing,
     13,
     T_Sort_ID,
     "ID_Rank_QianTing",
     "SortRank",
     All,
     kDeeds,
     {.heading = "ID_Rank_MVP", .isThere = HasSubmarines}},
    {eRankingType_MVP_Special, 27, T_Sort_ID, "ID_Rank_Special", "SortRank", All, kDeeds, {.heading = "ID_Rank_MVP"}},
    {eRankingType_ExchangeGold_GetMax1,
     23,
     T_Sort_ID,
     "ID_RankGoldExchange",
     "GoldExchangeRank",
     None,
     kGold,
     {.isSheet = true}},
    {eRankingType_WarshipCollect, 21, T_Sort_ID, "ID_RankShipCollect", "ShipCollectRank", None, kCollection},
    {eRankingType_Zombie, 25, T_Sort_ID, "ID_Rank_Zombie", "ZombieRank", None, kInfection},
    {eRankingType_MyCareerPass, 24, T_Career_ID, "", "MyCarrerRank", None, kCareer},
    {eRankingType_Redpackage, 18, T_RedPacket_ID, "", "RedPacketRank", None, kPackets},
};

static bool IsOpen(const RankFamilyTag& tag) { return !tag.isThere || tag.isThere(); }
static bool IsOpen(const RankList& list) { return !list.traits.isThere || list.traits.isThere(); }

List<const RankFamilyTag*> RankFamilies() {
  List<const RankFamilyTag*> open;
  for (const auto& tag : kFamilies)
    if (IsOpen(tag)) open.push_back(&tag);
  return open;
}
List<const RankList*> RankListsOf(RankFamily family) {
  List<const RankList*> open;
  for (const auto& list : kLists)
    if (list.family == family && IsOpen(list)) open.push_back(&list);
  return open;
}
const RankList& FindRankList(int kind) {
  for (const auto& list : kLists)
    if (kind > 0 && list.kind == kind && IsOpen(list)) return list;
  return *RankListsOf(HasLadder() && kind == 0 ? T_Ladder_ID : T_Sort_ID).front();
}
