// Reads the ladders' tiers and the modes of matches.
#include "data/global/matches/season.h"

#include "core/lookups/feature_switches.h"
#include "data/global/matches/match_records.h"
#include "data/global/player/buff_items.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "data/tables/switch_ids.h"
#include "messages/PROTO_MATCH.h"
#include "tables/StdRoomMatchMode.h"
#include "tables/StdSports.h"

// Answers questions about ladder tiers and match modes from the tables and from what Season holds.
// Awards of a ladder are one 64-bit mark with a bit for each tier id, and GetNextStdSportId looks
// for the first rewarded tier whose bit is unset. Questions about a score go through TierOf. The
// modes are copied from their table on first use, and GetMatchModeData and OpenModes hand out
// pointers into that copy.
std::uint64_t Season::GetStageAwardMark(std::uint32_t ladder) const { return ValueAt(mStageAwardMarkDic, ladder); }
// Tier 5 is bit 5, so a mark of 32 gives true for it. The mask keeps the shift within 0 to 63,
// since a wider one is undefined.
bool Season::CheckLadderAward(int ladder, int tier) const { return GetStageAwardMark(ladder) >> (tier & 63) & 1; }
int Season::GetNextStdSportId(int ladder) const {
  const auto tier = FirstRow<StdSports>([&](const StdSports& row) {
    // Tiers that lack a reward's number or id are passed over; if none is left, the result is 0.
    return row.ranktype == ladder && row.rewardnum1 > 0 && row.rewardid1 > 0 && !CheckLadderAward(ladder, row.id);
  });
  return tier ? tier->id : 0;
}

List<Row<StdSports>> GlobalDatas::GetSprotsFileData() { return EveryRow<StdSports>(); }
static Row<StdSports> TierOf(int score, int ladder) {
  // The upper end is exclusive: with tiers of 0 to 100 and 100 to 200, a score of 100 belongs to
  // the second.
  return FirstRow<StdSports>(
      [=](const StdSports& row) { return row.ranktype == ladder && row.min <= score && score < row.mark; });
}
int GlobalDatas::GetMyNextSportMinScore(int score, int ladder) {
  const auto tier = TierOf(score, ladder);
  // As mark is the first score beyond the tier, it is also where the next one starts. 0 means that
  // no tier holds this score.
  return tier ? tier->mark : 0;
}
bool GlobalDatas::IsMaxLadderSport(int score, int ladder) {
  constexpr int kTop = 99999;   // where the highest tier ends
  // A score outside all tiers yields 0 above and so isn't the top.
  return GetMyNextSportMinScore(score, ladder) == kTop;
}
bool GlobalDatas::DoubleLadderIsOpen() { return GameUtil::IsFunctionActive(FunctionSwitch::TwoLadders); }

namespace {
struct MatchModes : Facet {
  Dict<std::uint32_t, MatchModeData> byId;
};
}
static int ClosingHour(int hour) {   // 0: midnight; 26: three o'clock, on the next day
  // 1 to 23 stay as they are, 24 becomes 1 and 25 becomes 2.
  return hour == 0 ? 24 : hour >= 24 ? hour - 23 : hour;
}
static MatchModeData ModeOf(const StdRoomMatchMode& row) {
  MatchModeData mode;
  mode.ModeID = row.id;
  mode.Stamina = row.stamina;
  mode.NeedShipLV = row.min_ship_level;
  mode.OpenTime = row.start_time;
  // Only the end is converted; the opening hour is taken over as the table has it.
  mode.EndTime = ClosingHour(row.end_time);
  mode.ModeName = row.name;
  mode.ModeNameDesc = row.modeNameDes;
  mode.IsTeamOpen = row.team_mode_open;
  mode.TeamDesc = row.team_mode_tip;
  mode.LimitType = row.limit_type;
  mode.ShipDesc = row.team_mode_tip1;
  mode.BGName = row.team_mode_image;
  mode.ParName = row.UIPar;
  mode.ShipDesc2 = row.team_mode_tip2;
  mode.EntranceFeatures = row.team_mode_Entrance;
  mode.EntranceDisplay = row.Entrance_display;
  mode.Tips5 = row.LimitDescribe;
  return mode;
}
const Dict<std::uint32_t, MatchModeData>& GlobalDatas::ModeDataList() {
  auto& modes = Datas<MatchModes>().byId;
  // Filled once and not emptied here, so the pointers that are handed out keep their target.
  if (modes.Count() == 0)
    for (const auto& row : RowsInARow<StdRoomMatchMode>()) modes.Add(row->id, ModeOf(*row));
  return modes;
}
int GlobalDatas::FuelFor(const MatchModeData& mode) {
  // Multiplied before dividing, and the rest is cut off: 15 stamina with 10 percent saved is 1350
  // / 100, thus 13.
  return mode.Stamina * (100 - Datas<BuffItems>().SavedFuel()) / 100;
}
const MatchModeData* GlobalDatas::GetMatchModeData(std::uint32_t mode) { return ModeDataList().TryGet(mode); }
List<const MatchModeData*> GlobalDatas::OpenModes() {
  List<const MatchModeData*> modes;
  const auto& told = Datas<Season>().ModeStatus;
  // Keeps the order of ModeStatus and leaves out modes that are closed or not in the table.
  for (const auto& status : told)
    if (const auto mode = GetMatchModeData(status->mode_id); mode && status->is_open) modes.push_back(mode);
  // All modes count as open only while no status is known. If there are some and all are closed,
  // the list stays empty.
  if (told.empty())
    for (const auto& [id, mode] : ModeDataList()) modes.push_back(&mode);
  return modes;
}
