// Gathers what the next level takes, and draws it.
#include "port/upgrades/port_upgrade.h"

#include "core/doors/toasts.h"
#include "core/text/durations.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "handlers/port/port_buildings.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"
#include "tables/StdExpend.h"
#include "tables/StdNPBuildingLevel.h"
#include "tables/StdNPScienceLevel.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"
using namespace NavalPortHelper;

// Gathers the next level of a building or of its science into one PortUpgrade, draws it in a foot
// and sends the request from the same object. OfBuilding and OfScience find the next level, then
// work out its time, cost and needs. UpgradeFoot keeps a copy of what it was shown, and its
// buttons and CountDown work from that copy, so Show has to come first. ShowLines stands apart and
// fills a grid with lines of text.
static Ref<PortView::Work> WorkOf(int building, int type) {
  const auto works = Datas<PortWorks>().GetNavalWorkList(std::uint32_t(building), type);
  return works.empty() ? nullptr : works[0];
}

PortUpgrade PortUpgrade::OfBuilding(int building) {
  PortUpgrade upgrade{.buildingId = building, .work = WorkOf(building, PROTO_NAVALPORTBUILDING::WorkType_01)};
  const auto next = NextLevel(building, int(Datas<PortBuildings>().GetNavalBuildingLevel(std::uint32_t(building))));
  upgrade.isHighest = !next;
  // Goes back with level 0, no time, no cost and no needs, though work may be set; look at
  // isHighest before the rest.
  if (!next) return upgrade;
  upgrade.level = next->Level;
  upgrade.seconds = ReducedTime(next->NeedTime, BuildsFaster, building);
  upgrade.cost = Cost(GetMetaData<StdExpend>(next->ExpendID));
  upgrade.needs = NeedsOf(*next);
  return upgrade;
}
PortUpgrade PortUpgrade::OfScience(int building) {
  PortUpgrade upgrade{
      .buildingId = building, .isScience = true, .work = WorkOf(building, PROTO_NAVALPORTBUILDING::WorkType_02)};
  const auto own = Datas<PortBuildings>().GetNavalBuildingDataBybuildId(std::uint32_t(building));
  // A building without data counts as science level 0, so its next level is the one after 0.
  const auto next = NextScience(building, own ? int(own->sciencelevel) : 0);
  upgrade.isHighest = !next;
  if (!next) return upgrade;
  upgrade.level = next->ScienceLevel;
  upgrade.seconds = ReducedTime(next->NeedTime, ResearchesFaster, building);
  upgrade.cost = Cost(GetMetaData<StdExpend>(next->ExpendID));
  upgrade.needs = NeedsOf(*next);
  return upgrade;
}

void PortUpgrade::Ask() const {
  if (isHighest) return ShowToast(Localise("ID_NavaPortBuildingLevelMax"), Refusal);
  (isScience ? SendToServerNavalPortScienceLevelUp : SendToServerNavalPortBuildingLevelUp)(std::uint32_t(buildingId));
}

void UpgradeFoot::Show(const PortUpgrade& upgrade) {
  mUpgrade = upgrade;
  StandsFor(*mRoot, upgrade.work ? "work" : ToText(upgrade.level));   // each button gives way to the other
  mNoUpgrade.SetActive(!upgrade.work);
  mUpgrading.SetActive(bool(upgrade.work));
  // Reads mUpgrade, so the copy above has to be made first.
  CountDown();
  mBuildTime.SetActive(!upgrade.isHighest);
  // A hidden price may keep its old count and icon, since ShowPrice runs only when there is a
  // cost.
  mUpNeedInfo.SetActive(!upgrade.isHighest && upgrade.cost);
  mUpInfoValue->text = upgrade.isHighest || upgrade.needs.empty() ? "" : TextOf(upgrade.needs);
  mUpButton->SetState(upgrade.isHighest ? Button::State::Disabled : Button::State::Normal, true);
  mBuildTimeValue->text = GameUtil::FormatTimerStringClock(upgrade.seconds);
  if (upgrade.cost) ShowPrice(upgrade.cost, *mUpNeedCount, *mUpNeedIcon);
}
void UpgradeFoot::CountDown() {
  if (!mUpgrade.work) return;
  const WorkClock clock(*mUpgrade.work);
  mUpTimeValue->text = clock.IsDue()
                           ? Localise("ID_ArsenalComingToAnEnd")
                           : Localise("ID_NavaPortRemainingTime", GameUtil::FormatTimerStringClock(clock.Left()));
}
void UpgradeFoot::OnClickUpButton() { mUpgrade.Ask(); }
void UpgradeFoot::OnClickSpeedUpButton() {
  // Without work there is nothing to speed up, and no id to hand over.
  if (mUpgrade.work) Open<NavalPortSpeedUpFrameUILogic>(ToText(mUpgrade.work->workid));
}

void ShowLines(GUIGrid<LevelLine>& grid, const List<std::string>& lines) {
  List<std::string> shown;
  for (const std::string& line : lines)
    if (!line.empty()) shown.push_back(line);
  bool isNew = grid.Size() != int(shown.size());   // else he reads them already
  grid.Fill(shown.size(), [&](LevelLine& line, int i) {
    line.SetRootActive(true);
    // Exchange writes the new text and gives back the old one to compare. With a short-circuiting
    // || the lines after the first difference would never be written.
    isNew |= std::exchange(line.mText->text, shown[i]) != shown[i];
  });
  // Only changed lines send the view back to its start; the same lines drawn again leave the
  // reader where he was.
  if (const auto scroll = grid.GetParentScrollView(); scroll && isNew) scroll->ResetPosition();
}
