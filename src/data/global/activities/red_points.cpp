// Knows which activities have a red point.
#include "data/global/activities/red_points.h"

#include "data/global/activities/lottery_core.h"
#include "data/global/carnival/carnival.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitationGroup.h"

static Dict<std::uint32_t, ActivityRedPoint::Asks>& Known() {
  static Dict<std::uint32_t, ActivityRedPoint::Asks> known;
  return known;
}
ActivityRedPoint::ActivityRedPoint(std::uint32_t type, Asks hasRedPoint) { Known()[type] = hasRedPoint; }

static const ActivityRedPoint kWeekCards{42, [](int) { return IsRedPointWeekCard1() || IsRedPointWeekCard2(); }};
static const ActivityRedPoint kFishing{44, SmallGameFishingRedPoint};

// The running carnival says which type of activity the theme's war order has.
constexpr int kThemeWar = 1;
static bool IsThemeWarOrder(std::uint32_t type) {
  const auto groups = Datas<Carnival>().GetCarnivalInviationGroupsByType(kThemeWar);
  const auto group = groups.empty() ? Row<StdInvitationGroup>() : GetMetaData<StdInvitationGroup>(groups[0]->GroupID);
  return group && group->ActivityID == int(type);
}
bool IsRedPoint(std::uint32_t type, int activityId) {
  if (IsThemeWarOrder(type)) return IsThemeWarorderRedPoint(0, kThemeWar);
  const auto hasRedPoint = ValueAt(Known(), type);
  return hasRedPoint && hasRedPoint(activityId);
}
