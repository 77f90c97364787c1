// Finds players, items and reports of the board game.
#include "data/global/worldmap/rich_man.h"

#include "data/global/records.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
using namespace PROTO_SOCIAL_RICH_MAN;

std::uint32_t RichMan::GetRichManItemNum(std::uint32_t id) const { return ValueAt(RichManItemInfo, id); }
Ref<TPlayerInfo> RichMan::GetRichManPlayerBuffInfo(const std::string& playerId) const {
  return ValueAt(RichManPlayerInfo, playerId);
}

void RichMan::AddRichGameTimeNode(std::int64_t time, int square, int type) {
  for (const RichGameTimeNodeStruct& node : RichGameTimeNode)
    if (node.LatticeId == square && node.LatticeType == type) return;
  RichGameTimeNode.push_back({type, time, square});
}
void RichMan::SortRichGameTimeNode() {
  Sort(RichGameTimeNode, [](auto& a, auto& b) { return a.TimeNode < b.TimeNode; });
}
List<Ref<TlogData>> RichMan::GetRichMainReportsByType(int index, const std::string& role, int type) const {
  return Where(RichManReports, [&](const Ref<TlogData>& report) {
    return report->EType == type && index < int(report->param.size()) && ToText(report->param[index]) == role;
  });
}
