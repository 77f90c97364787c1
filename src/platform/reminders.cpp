// Notices of what begins while nobody plays: free fuel, hot hours of PVE, convoys. They are planned anew at each login.
#include "core/device/later_notices.h"
#include "core/lookups/feature_switches.h"
#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/player/daily_gains.h"
#include "data/global/records.h"
#include "data/global/social/social_team.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_STAMINA.h"
#include "platform/heard.h"
#include "platform/native_class.h"
#include "tables/StdSLGEscortParam.h"

// Plans notices in two steps: the stamina list brings PlanFuel, and SM_DATA_END brings PlanAll for
// the hot hours and the convoys. Each hands SetLaterNotice an id, its texts and a delay in seconds
// from now. These bases give each kind its own run of ids. At the end, two hooks pass a notice or
// its withdrawal to the native alarm class, with the delay turned into milliseconds.
constexpr int kFuel = 1000, kHotHours = 2000, kConvoys = 10002, kDay = 86400;

static void PlanFuel() {
  if (!GameUtil::IsFunctionActive(FunctionSwitch::Reminders)) return;
  const float now = GameTime();
  int id = kFuel;
  // The id grows before the test, so a notice keeps its number whether or not earlier ones were
  // taken: the third is 1003.
  for (const auto& [number, hours] : Datas<DailyGains>().StaminaGetInfo)
    if (++id; !hours->IsGeted && float(hours->BeginTime) > now)
      SetLaterNotice({id, Localise("ID_FreeStamina_Content"), std::int64_t(float(hours->BeginTime) - now),
                      Localise("ID_FreeStamina_Title")});
}
static void PlanHotHours(std::int64_t now, std::int64_t morning) {
  const int today = (GameUtil::IsTheWeek(now) + 6) % 7;   // from Monday on
  // Today and tomorrow, with the days asked for as 1 to 7: on a Sunday today is 6, which asks for
  // day 7 and then, as 7 % 7 + 1, for day 1.
  for (const int day : {0, 1})
    for (const HotspotTimeData& hours : GetSocialPveHotspotTimeByWeek((today + day) % 7 + 1))
      if (const std::int64_t begin = morning + day * kDay + hours.HotSpotBeginTime; begin > now)
        SetLaterNotice({kHotHours + hours.Index, Localise("ID_PushHotTimeTitle"), begin - now,
                        Localise("ID_PushHotTimeTitle"), Localise("ID_PushHotTimeStatusBarStr")});
}
static void PlanConvoys(std::int64_t now, std::int64_t morning) {   // always tomorrow's
  const auto row = FindMetaData<StdSLGEscortParam>(1);
  const List<std::string> time = Split(row ? row->DailyOpenTimes1 : "", ":");
  int hour = 0, minute = 0;
  // No row, or a time without a colon, plans nothing; of "20:30:00" only 20 and 30 count.
  if (time.size() < 2 || !TryParse(time[0], hour) || !TryParse(time[1], minute)) return;
  // Planned at 10:00 for "20:30": 86400 + 73800 - 36000 = 124200 seconds.
  SetLaterNotice({kConvoys, Localise("ID_PushSLGEscort_Content"), morning + kDay + hour * 3600 + minute * 60 - now,
                  Localise("ID_PushSLGEscortTitle"), Localise("ID_PushSLGEscortStr")});
}
static void PlanAll() {
  if (!GameUtil::IsFunctionActive(FunctionSwitch::Reminders)) return;
  const std::int64_t now = CurServerTime(), morning = GameUtil::GetDayStartTimestamp(now);
  PlanHotHours(now, morning);
  PlanConvoys(now, morning);
}
const Heard kPlans{{PROTO_STAMINA::SM_STAMINA_GET_LIST, PlanFuel}, {PROTO_ROOM_MAIN::SM_DATA_END, PlanAll}};

static constexpr NativeClass kAlarms("com.games.Zunq.SDK.MyAlarmManager");
// Static initialisation sets both hooks; the bool only gives the expression a place to run.
static const bool kTells = (
    gTellNotice =
        [](const LaterNotice& notice) {
          const std::string usual = Localise("ID_FreeStamina_StatusBar");
          const std::string text = notice.text == notice.headline ? "" : notice.text;   // it says all
          kAlarms.Do("PushMessageDelay", std::int32_t(notice.id), notice.delay * 1000,
                     notice.statusBar.empty() ? usual : notice.statusBar,
                     notice.headline.empty() ? usual : notice.headline, text);
        },
    gForgetNotice = [](int id) { kAlarms.Do("RemovePush", std::int32_t(id)); }, true);
