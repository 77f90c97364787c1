// Names and dates, and the lobby's ways in.
#include "events/carnival/carnivals.h"

#include "core/text/StringMessageLoc.h"
#include "core/text/calendar.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/player.h"
#include "data/tables/feature_ids.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ROLE.h"
#include "ui/common/lobby_entries.h"
using namespace FunctionPreviewHelper;
using PROTO_ACTIVITY::TActivity;

// Each class is tied to a frame of its own, the new year's too, although that one inherits most of
// its code from CarnivalNewUILogic.
const TemplateOf<SevenDaysCarnivalUILogic> kFirstWeeks{"SevenDaysCarnivalFrame"};
const TemplateOf<RegressionCarnivalUILogic> kHomecoming{"RegressionCarnivalFrame"};
const TemplateOf<CarnivalNewUILogic> kCarnival{"CarnivalNewFrame"};
const TemplateOf<SpringFestivalCarnivalUILogic> kNewYear{"SpringFestivalCarnivalFrame"};

constexpr std::int64_t kDay = 86'400;

void SevenDaysCarnivalUILogic::OnOpen(const Any&) { ChooseToday(); }
// One class serves both weeks. A first day of 1 means the first week; any other means the second.
std::string SevenDaysCarnivalUILogic::Name(const DailyEvent& event) const {
  return Localise(event.FirstDay() == 1 ? "ID_EffectText_SevenDay" : "ID_EffectText_ElevenDay");
}
// The day of creation counts as a whole day, however late the captain was made. The first week
// ends 604,800 seconds after that day began, for tasks and prizes alike. The second ends its tasks
// after 1,209,600 seconds and its prizes a day later. Without player data both times stay 0, which
// stands for unknown.
CarnivalScreen::Times SevenDaysCarnivalUILogic::Ends(const DailyEvent& event) const {
  const auto role = Datas<Player>().PlayerInfo;
  if (!role) return {};
  const std::int64_t start = GameUtil::GetDayStartTimestamp(role->CreateTime);   // days begin at midnight
  return event.FirstDay() == 1 ? Times{start + 7 * kDay, start + 7 * kDay}
                               : Times{start + 14 * kDay, start + 15 * kDay};
}

std::string RegressionCarnivalUILogic::Name(const DailyEvent&) const { return Localise("ID_Regression_Title"); }
// Counts from the stored time of return as it is, without going back to the start of that day.
// Prizes can be taken for one day longer than tasks can be done.
CarnivalScreen::Times RegressionCarnivalUILogic::Ends(const DailyEvent&) const {
  const std::int64_t start = Datas<SevenDays>().mRegressionTime;
  return {start + 7 * kDay, start + 8 * kDay};
}

std::string CarnivalNewUILogic::Name(const DailyEvent&) const { return Localise("ID_HeartBeat_SpringRestival_Title"); }
// The server's activity carries both times. If it is not there, both are 0.
CarnivalScreen::Times CarnivalNewUILogic::Ends(const DailyEvent&) const {
  const auto activity = Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_Carnival);
  return activity ? Times{activity->StopTime, activity->ShowStopTime} : Times{};
}

// Pictures in other languages have the numbers before it: 9 in simple Chinese, 8 in the old one, 7 in all others.
std::string TitlePicture(const std::string& image, int language) {
  // Finds where the closing number starts. In "qiri_meishuzi9" the last character that is no digit
  // is at 12, so digits is 13 and the number is 9; old Chinese gets "qiri_meishuzi8", other
  // languages "qiri_meishuzi7". For an empty name or one made of digits alone, npos + 1 wraps
  // round to 0.
  const std::size_t digits = image.find_last_not_of("0123456789") + 1;
  int number = 0;
  // A name without a closing number, or with nothing before it, comes back unchanged, as does one
  // whose number cannot be read.
  if (digits == 0 || digits == image.size() || !TryParse(image.substr(digits), number) ||
      language == Language_SimpleChinese)
    return image;
  return Format("{0}{1}", image.substr(0, digits), number - (language == Language_OldChinese ? 1 : 2));
}
// The parameter may hold no activity at all or an empty Ref, so both are tested. Without a
// picture's name mImage keeps what it had, at first the default.
void SpringFestivalCarnivalUILogic::OnOpen(const Any& param) {
  const auto* activity = param.TryGet<Ref<TActivity>>();
  const std::string image = activity && *activity ? ToText((*activity)->Image) : "";
  if (!image.empty()) mImage = image;
  mTitileBg->spriteName = TitlePicture(mImage, StringMessageLoc::LangType);
}

// The activity is looked up at the touch, since it may have gone since the button was drawn. Only
// the new year's screen is handed the activity, for its title; the other finds it by itself.
static void OnClickThe7DayButton() {
  const auto activity = Datas<Activities>().GetActivityByActivityType(PROTO_ACTIVITY::ID_Carnival);
  if (!activity) return;
  if (activity->TypeEx == 1)
    Open<SpringFestivalCarnivalUILogic>(activity);
  else
    Open<CarnivalNewUILogic>();
}
// The third field is a screen's name or a function. The middle entry needs a function because it
// has two screens to choose from.
const LobbyEntry kEntries[]{
    {"KuanghuanButton",
     "ID_KuangHuanText",
     "SevenDaysCarnivalUILogic",
     KuangHuan,
     {.abroad = FunctionSwitch::FirstWeekCarnival,
      .isDue = IsFirstWeekDue,
      .hasNews = HasFirstWeekNews,
      .name = FirstWeekName}},
    {"The7DayButton",
     "ID_HeartBeat_SpringRestival",
     OnClickThe7DayButton,
     FuncitonType::Carnival,
     {.isDue = GetCarnivalOpen, .hasNews = HasSpringNews}},
    {"RegressionButton",
     "ID_Regression",
     "RegressionCarnivalUILogic",
     Regression,
     {.isDue = GetRegressionOpen, .hasNews = HasRegressionNews}},
};
