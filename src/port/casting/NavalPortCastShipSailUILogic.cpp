// The rules keep some hours free of launches.
#include "port/casting/NavalPortCastShipSailUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/port/six_star_step.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/port/ship_casting.h"
#include "tables/StdCastship.h"
#include "tables/StdCastshipClientGlobal.h"

// Lets the player choose a delay in hours and minutes and sends it for his ship. OnOpen takes the
// ship's id and sets both choices to zero, ReloadDatas shows the ship, and ShowTimes fills the two
// grids. A click on a cell writes its value into the screen's own field and calls ShowTimes again.
// OK puts the delay before LaunchObstacle and asks once more before it is sent.
const TemplateOf<NavalPortCastShipSailUILogic> kTemplate{"NavalPortCastShipSailUI"};

static bool IsWithin(int week, int from, int to, std::int64_t time) {   // whole hours of the day
  return GameUtil::TheTimeSpan(week, Format("{0}:00", from), Format("{0}:00", to), time);
}
// Both limits are inclusive: a delay equal to DownWatermintime or DownWatermaxtime passes.
std::string LaunchObstacle(const StdCastshipClientGlobal& rules, std::int64_t now, std::int64_t delay) {
  constexpr int kAnyDay = -1;
  if (delay < rules.DownWatermintime) return Localise("ID_CastShip_Sail_LessMinDelay");
  if (delay > rules.DownWatermaxtime) return Localise("ID_CastShip_Sail_MoreMaxDelay");
  const std::int64_t launch = now + delay;
  // The daily hours count only for a launch on the same day as now; one after midnight has only
  // the weekly hours to pass.
  if (GameUtil::IsSameDay(now, launch) &&
      IsWithin(kAnyDay, rules.shielddownwaterdaybegin, rules.shielddownwaterdayover, launch))
    return Localise("ID_CastShip_InvalidTime");
  if (IsWithin(rules.ShieldDownWaterWeek, rules.shielddownwaterweekbegin, rules.shielddownwaterweekover, launch))
    return Localise("ID_CastShip_SpecialInvalidTime");
  return "";
}

void NavalPortCastShipSailUILogic::OnOpen(const Any& param) {
  if (const int* id = param.TryGet<int>()) mShipId = *id;
  mSelectHour = mSelectMinute = 0;
}
void NavalPortCastShipSailUILogic::ReloadDatas() {
  if (const auto row = FindMetaData<StdCastship>(mShipId))
    if (const auto ship = GetAwarShip(row->CastendWarshipId)) mShip->Show(*ship);
  ShowTimes();
}
void NavalPortCastShipSailUILogic::ShowTimes() {
  constexpr int kLastMinute = 60;
  const auto rules = FindMetaData<StdCastshipClientGlobal>(1);
  // Takes the member by reference, so that each cell can keep its address and write a click
  // straight into it.
  const auto show = [](int& chosen) { return [&chosen](CastingShipTimeItem& item, int i) { item.Show(i, chosen); }; };
  // Zero is a choice too, hence the one more: an hourmax of 24 gives 25 cells, 0 to 24. Without
  // rules the grid is empty.
  mHours.Fill(rules ? rules->hourmax + 1 : 0, show(mSelectHour));
  mMinutes.Fill(kLastMinute + 1, show(mSelectMinute));
  mHourLabel->text = ToText(mSelectHour);
  mMinuteLabel->text = ToText(mSelectMinute);
}
void NavalPortCastShipSailUILogic::CastingShipTimeItem::Show(int value, int& chosen) {
  mValue = value;
  mChosen = &chosen;
  mText->text = ToText(value);
  mSelect.SetActive(value == chosen);
}
void NavalPortCastShipSailUILogic::CastingShipTimeItem::OnClick() {
  *mChosen = mValue;
  // Both grids are filled again, which also takes the mark off the cell chosen before.
  Owner<NavalPortCastShipSailUILogic>().ShowTimes();
}

void NavalPortCastShipSailUILogic::OnClickOKButton() {
  const auto rules = FindMetaData<StdCastshipClientGlobal>(1);
  if (!rules) return;
  const std::int64_t now = CurServerTime();
  if (const std::string obstacle = LaunchObstacle(*rules, now, Delay()); !obstacle.empty()) return ShowToast(obstacle);
  const std::string moment = ToText(LocalTime(now + Delay()), "yyyy-MM-dd HH:mm");
  // What is sent is the delay in seconds, copied when the dialog opens, and not the moment that
  // the question names.
  ShowDialog(DialogData(
      Localise("ID_CastShip_SailWater_Tips", moment), Localise("ID_OK"),
      [this, ship = std::uint32_t(mShipId), delay = std::uint32_t(Delay())] {
        SendToServerCastShipSelfShipDownWater(ship, delay);
        Close();
      },
      Localise("ID_Cancel")));
}
