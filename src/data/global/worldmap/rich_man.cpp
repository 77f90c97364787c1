// Finds players, items and reports of the board game.
#include "data/global/worldmap/rich_man.h"

#include "data/global/records.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
using namespace PROTO_SOCIAL_RICH_MAN;

// Looks up items, players and reports of the board game in the RichMan store. TakeDueGrids is the
// one method here that changes anything: it notes each end that it hands out, so the next call
// leaves it out.
std::uint32_t RichMan::GetRichManItemNum(std::uint32_t id) const { return ValueAt(RichManItemInfo, id); }
Ref<TPlayerInfo> RichMan::GetRichManPlayerBuffInfo(const std::string& playerId) const {
  return ValueAt(RichManPlayerInfo, playerId);
}

List<std::uint32_t> RichMan::TakeDueGrids(std::int64_t now) {
  List<std::uint32_t> due;
  // An end of 0 means that nothing runs. With end 100, the square is listed once when now reaches
  // 100; a later end of 160 differs from the noted one and is listed again in its turn. An end
  // still to come isn't noted.
  const auto take = [&](std::uint32_t id, std::uint32_t end, std::uint32_t& told) {
    if (end && end <= now && std::exchange(told, end) != end) due.push_back(id);
  };
  for (const auto& [id, grid] : RichManGirdInfo) {
    // Holder and card are noted apart, so a square can be listed twice in one call.
    take(id, ToText(grid->GirdOwner).empty() ? 0 : grid->GridBuyTime, mHoldsTold[id]);
    take(id, grid->CardId ? grid->CardTimeOut : 0, mCardsTold[id]);
  }
  return due;
}
List<Ref<TlogData>> RichMan::GetRichMainReportsByType(int index, const std::string& role, int type) const {
  // The index counts from 0; reports with too few parameters are passed over before the parameter
  // is read.
  return Where(RichManReports, [&](const Ref<TlogData>& report) {
    return report->EType == type && index < int(report->param.size()) && ToText(report->param[index]) == role;
  });
}
