/*
 * Answers the war pages' questions about areas, rank, time and rankings from the war, guild and
 * player data. Nothing is cached, so each answer follows the latest data, and most helpers give 0
 * or none while the data hasn't come.
 */
#include "guild/war/war_rules.h"

#include "core/text/server_time.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/clan_war.h"
#include "data/global/player/player.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdClanWarsArea.h"
#include "ui/common/QuickUI.h"

std::uint32_t WarState() {
  const auto& war = Datas<ClanWar>().ClanWarsInfo;
  return war ? war->state : 0;
}
std::uint32_t SignedArea() {
  const auto& war = Datas<ClanWar>().ClanWarsInfo;
  return war ? war->areaid : 0;
}
std::uint32_t HeldArea() {
  const auto& guild = Datas<Guild>().GuildInfo;
  return guild ? Datas<ClanWar>().GetClanWarsOccupyGuildAreaid(ToText(guild->fleetid)) : 0;
}
// A fleet may hold one sea and fight for another; this one puts the held sea first, OwnArea the
// one signed up for.
std::uint32_t ShownArea() { return HeldArea() ? HeldArea() : SignedArea(); }
std::uint32_t OwnArea() { return SignedArea() ? SignedArea() : HeldArea(); }
Row<StdClanWarsArea> AreaRow(std::uint32_t area) { return FindMetaData<StdClanWarsArea>(int(area)); }
bool IsWarOfficer() {
  // Jobs are compared by number: the vice-captain's and any lower one pass.
  return Datas<Guild>().GetGuildMemberJob(Datas<Player>().RoleId()) <= PROTO_CLIENT_FLEET::EFleetJob_ViceCaptain;
}
std::string Reduction(const PROTO_FLEET_CLANWARS::TArea& area) {   // told in hundredths
  // The two decimals are taken apart so that zeros stay: 1205 gives "12.05". Then trailing zeros
  // go: 1250 becomes "12.5%", and 1200 passes through "12." to become "12%". The loop stops at the
  // point, so 1000 keeps its "10".
  std::string text = Format("{0}.{1}{2}", area.battlescoredampingvalue / 100, area.battlescoredampingvalue / 10 % 10,
                            area.battlescoredampingvalue % 10);
  while (text.back() == '0') text.pop_back();
  if (text.back() == '.') text.pop_back();
  return text + "%";
}

bool IsRoundFought() { return CurServerTime() > std::int64_t(Datas<ClanWar>().ClanWarsZoneSecond); }
std::optional<std::int64_t> WarSecondsLeft() {
  const auto& war = Datas<ClanWar>();
  if (!war.ClanWarsInfo) return std::nullopt;
  // Outside battle a phase that has run out gives 0, whereas a round that has run out gives none.
  if (WarState() != PROTO_FLEET_CLANWARS::EClanWarsState_battle)
    return std::max<std::int64_t>(std::int64_t(war.ClanWarsInfo->endtime) - CurServerTime(), 0);
  const auto area = AreaRow(SignedArea());
  // Before the round this counts down to its start. Afterwards the first part is negative and the
  // round's length is added: 100 seconds into a round of 300, -100 + 300 leaves 200.
  const std::int64_t left =
      std::int64_t(war.ClanWarsZoneSecond) - CurServerTime() + (IsRoundFought() && area ? area->roundkeeptime : 0);
  return left > 0 ? std::optional(left) : std::nullopt;
}

constexpr std::uint32_t kSeas = 4;
// An area outside 1 to 4, such as 0 for none, falls back to the first sea, so the sums below stay
// within the known seas.
static int Known(std::uint32_t area) { return area >= 1 && area <= kSeas ? int(area) : 1; }
constexpr int kRankingsOfSea = 6;
int FleetRanking(std::uint32_t area) {
  // Each sea's rankings lie six apart: sea 3 is 6 * 2 = 12 after the first.
  return PROTO_RANKING::eRankingType_FleetClanWars_Mix_1 + kRankingsOfSea * (Known(area) - 1);
}
int CaptainRanking(std::uint32_t area) {
  return PROTO_RANKING::eRankingType_FleetClanWars_Role_Mix_1 + kRankingsOfSea * (Known(area) - 1);
}
void ShowFleetRanking(std::uint32_t area) { QuickUI::ShowQuickUI(QuickUI_Territorial_Guild1 - 1 + Known(area)); }
void ShowCaptainRanking(std::uint32_t area) { QuickUI::ShowQuickUI(QuickUI_Territorial_Person1 - 1 + Known(area)); }
