// Players from one maker's store have their record on that maker's phone: the service "oppo".
#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/doors/account.h"
#include "core/lookups/ship_grades.h"
#include "core/text/calendar.h"
#include "core/text/durations.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/player.h"
#include "engine/device/web_requests.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "platform/heard.h"
#include "platform/signed_form.h"
using nlohmann::ordered_json;

// Gathers the account id, role id, win record and solo ladder score of the current player into one
// JSON array and posts it as a signed form. It runs for whichever of the messages in kTold arrives
// and reads the stored player data afresh, so nothing is kept between two reports. Without an
// address, a loaded role or channel "1" it leaves before anything is sent. One timestamp serves
// both the signature and the time texts, so the two agree.
static void ReportProfile() {
  const std::string address = Services::Address("oppo", "/qunou/oppo/upload/data.lg");
  const auto role = Datas<Player>().PlayerInfo;
  if (address.empty() || !role || SDKConnectorManager::GetChannelCode() != "1") return;
  const auto total = [](int which) { return Datas<BattleTotals>().GetTotal(WARSHIP::E_TOTAL_TYPE_Global, which); };
  const std::int64_t fights = total(WARSHIP::E_WARSHIP_TOTAL_FightCount), wins = total(WARSHIP::E_WARSHIP_TOTAL_Win);
  // The test on fights keeps a new player from a division by zero and gives 0. 2 wins in 3 fights
  // make 66.67, so 67; 1 in 8 makes 12.5, so 12.
  const long rate = fights ? std::lrint(100. * double(wins) / double(fights)) : 0;   // halves go to the even number
  constexpr int kSolo = 1;                                                           // of the ladders
  const std::int64_t now = GameUtil::GetTimestamp();
  const std::string time = ToText(GameUtil::GetTime(now), "yyyy-MM-dd HH:mm:ss");
  // The braces decide the shape: a list made up of name and value pairs becomes an object, any
  // other list an array. An odd element in one of the inner lists would turn that object into an
  // array.
  const ordered_json report{{{"desc", "渠道账号"},
                             {"key", "accountId"},
                             {"value", SDKConnectorManager::AskPlatform("GetUID")},
                             {"createTime", time}},
                            {{"desc", "角色Id"}, {"key", "roleId"}, {"value", ToText(role->Id)}, {"createTime", time}},
                            {{"key", "sumLightRecord"},
                             {"desc", "战绩总览"},
                             {"value", Format("胜率{0}%", rate)},
                             {"valueResult", Format("胜利场次{0}", wins)},
                             {"createTime", time}},
                            {{"desc", PlayerShipHelper::GetSprotsName(int(role->LadderScore_single), kSolo)},
                             {"key", "baseLevel"},
                             {"value", ToText(role->LadderScore_single)},
                             {"updateTime", time}}};
  Request({.url = address,
           .body = SignedForm({{"reportData", report}, {"cid", 1}}, "oppo", now),
           .headers = {"Content-Type: application/x-www-form-urlencoded", "Accept: application/json"}},
          [](const WebReply& reply) {
            // A failure ends here without another try; the next of the messages brings a newer
            // report anyway.
            if (!reply) LogInfo(Net, "the maker wasn't told: {0}", reply.error);
          });
}
const Heard kTold{{PROTO_ROOM_MAIN::SM_DATA_END, ReportProfile},
                  {PROTO_WARSHIP::SM_TOTAL, ReportProfile},   // after each battle
                  {PROTO_ROLE::SM_UPDATE_LADDER_SCORE, ReportProfile},
                  {PROTO_ROLE::SM_UPDATE_LADDER_FIGHT_COUNT, ReportProfile}};
