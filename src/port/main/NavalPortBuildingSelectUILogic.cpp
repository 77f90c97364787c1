// Draws the signs from the port that is shown.
#include "port/main/NavalPortBuildingSelectUILogic.h"

#include "core/text/durations.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_view.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "port/main/NavalPortMainUILogic.h"
#include "port/place/NavalPortController.h"
#include "tables/StdNPBuildingFunction.h"
using namespace NavalPortHelper;

// Keeps a sign at each of the port's buildings. ReloadDatas fills the cells from the PortView that
// NavalPortMainUILogic holds, and OnUpdate then moves them each frame to where the camera sees the
// buildings. Follow builds on what ReloadData left in the cell: the building's id, whether the
// root is active and whether a harvest waits.
constexpr int kBuildings = 8;

void NavalPortBuildingSelectUILogic::ReloadDatas() {
  // Cell 0 is YI_SHI_TING and cell i the id that lies i after it, so the eight buildings' ids must
  // follow each other without a gap.
  mBuildGrid.Fill(kBuildings, [](BuildingCell& cell, int i) { cell.ReloadData(YI_SHI_TING + i); });
  // Places the signs at once, so that they needn't wait for the next OnUpdate to stand at their
  // buildings.
  for (int i = 0; i < mBuildGrid.Size(); ++i) mBuildGrid[i].Follow();
}
void NavalPortBuildingSelectUILogic::OnUpdate() {
  Screen::OnUpdate();
  // Has to come before Follow, which projects through the camera: the other way round the signs
  // would trail the picture by a frame.
  NavalPortController::GetController().OnUpdate();
  for (int i = 0; i < mBuildGrid.Size(); ++i) mBuildGrid[i].Follow();
}

static const PortView& Port() { return GetUI<NavalPortMainUILogic>().Port(); }

static std::string HarvestIconOf(int building) {
  switch (building) {
    case SHANG_HUI: return "gold";
    case WU_ZI_ZHONG_XIN: return "bricks";
    case HUA_GONG_CHANG: return "barrel";
    case JUN_XIAO: return "crew";
    case HAI_SHI_ZHONG_XIN: return "compass";
    default: return "crate";
  }
}

void NavalPortBuildingSelectUILogic::BuildingCell::ReloadData(int buildId) {
  mBuildId = buildId;
  const auto row = GetMetaData<StdNPBuildingFunction>(buildId);
  const auto building = Port().BuildingOf(buildId);
  // A sign needs a row with SkinType 1 and a building that this port has and has unlocked. In
  // other cases the cell is hidden, and Follow then leaves it alone.
  SetRootActive(row && row->SkinType == 1 && building && building->unlockstatus != 0);
  if (!row || !building) return;
  mName->text = ToText(row->FunctionName);
  mLevelLabel->text = ToText(building->buildinglevel);
  constexpr float kBefore = 42, kAfter = 14;   // the plate is as wide as the name needs
  // A name printed 100 wide gives 42 + 100 + 14 = 156: the background becomes 150 wide, and the
  // plate begins at -78, which centres it on the sign.
  const float width = kBefore + mName->PrintedSize().x + kAfter;
  mBg->width = width - 6;
  mPlate->position.x = -width / 2;
  const PortView::Marks marks = Port().MarksOf(buildId);
  mHarvest.SetActive(marks.isHarvest);
  mHarvestIcon->spriteName = HarvestIconOf(buildId);
}

void NavalPortBuildingSelectUILogic::BuildingCell::OnClick() {   // as a touch on the house itself
  // In a friend's port a touch on a sign does nothing.
  if (Port().isOwn) NavalPortController::GetController().GoToBuilding(mBuildId);
}

// The work under way that ends first
static Ref<PortView::Work> WorkAt(int building) {
  Ref<PortView::Work> first;
  // Finished works are skipped, and a later one wins only if it is due strictly earlier: of works
  // due at 500, 300 and 300 the second is returned. Without any unfinished work for the building
  // the result is null.
  for (const auto& works : {Port().Upgrades(), Port().Productions()})
    for (const auto& work : works)
      if (int(work->buildingid) == building && work->status != PROTO_NAVALPORTBUILDING::WorkStatus_finish &&
          (!first || work->duetime < first->duetime))
        first = work;
  return first;
}

static glm::vec2 OnScreen(const Camera& camera, glm::vec3 place) {
  // Moves the origin to the middle of the screen: on a screen of 1920 by 1080 the point (960, 540)
  // becomes (0, 0).
  return glm::vec2(camera.WorldToScreen(place)) - gScreenSize / 2.f;
}

void NavalPortBuildingSelectUILogic::BuildingCell::Follow() {
  constexpr float kDoor = 7.5f;   // from the middle of its plot to the water, in units of the scene
  constexpr glm::vec3 kRoof{0, 10, 0};
  const auto building = NavalPortController::GetController().GetBuilding(mBuildId);
  const Weak<Camera> camera = Camera::Main();
  const bool isThere = building && camera;
  mSign.SetActive(isThere);
  mRoof.SetActive(isThere);
  if (!isThere || !mRoot->IsActive()) return;
  // Must come before the two PointIn calls, which convert into the root's own space: if the root
  // moved afterwards, sign and roof would be shifted with it.
  mRoot->position = glm::vec3(0);
  mSign->position =
      glm::vec3(PointIn(*mRoot, OnScreen(*camera, building->GetPosition() + building->Front() * kDoor)), 0);
  mRoof->position = glm::vec3(PointIn(*mRoot, OnScreen(*camera, building->GetPosition() + kRoof)), 0);
  // A waiting harvest goes before work under way, so the clock and bar stay hidden while the
  // harvest mark is active.
  const auto work = mHarvest.IsActive() ? nullptr : WorkAt(mBuildId);
  mWork.SetActive(bool(work));
  if (!work) return;
  const bool isLevelUp = work->worktype == PROTO_NAVALPORTBUILDING::WorkType_01,
             isScienceUp = work->worktype == PROTO_NAVALPORTBUILDING::WorkType_02;
  mYellowPart.SetActive(isLevelUp);
  mBluePart.SetActive(isScienceUp);
  // Green stands for each kind of work that is neither of the two above, so exactly one of the
  // three parts is active.
  mGreenPart.SetActive(!isLevelUp && !isScienceUp);
  const WorkClock clock(*work);
  mTime->text = clock.IsDue() ? Localise("ID_ArsenalComingToAnEnd") : GameUtil::FormatTimerStringClock(clock.Left());
  mBar->SetQuietly(clock.Done());
}
