// Watches what is open over the house.
#include "port/buildings/BuildingScreen.h"

#include "data/global/port/building_levels.h"
#include "data/global/port/port_buildings.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "tables/StdNPBuildingLevel.h"

BuildingScreen::BuildingScreen(int buildingId, const char* title, const char* closeButton)
    : mBuildingId(buildingId),
      mTitle(this, "SimpleInfo/Title", title),
      mCloseButton(this, closeButton, &BuildingScreen::OnClose) {}

void BuildingScreen::OnOpen(const Any&) { SetIdle(true); }
// Being shown again ends the wait for a screen that was asked for: if it is not visible, the next
// OnUpdate brings the house back.
void BuildingScreen::ShowUI(const Any& Param) {
  Screen::ShowUI(Param);
  mWasSeen = true;
}

void BuildingScreen::ReloadDatas() {
  const auto building = Datas<PortBuildings>().GetNavalBuildingDataBybuildId(std::uint32_t(mBuildingId));
  if (!building) return;
  mBuildingLevelValue->text = Localise("ID_ArsenalBuildLevel", building->buildinglevel);
  mScienceLevelValue->text = Localise("ID_ArsenalScienceLevel", building->sciencelevel);
  if (const auto level = NavalPortHelper::GetBuildLevelData(mBuildingId, int(building->buildinglevel)))
    mHouse->path = "Gui/Icons/Port/" + level->ArtModel;
}

// Going idle also forgets mTab and switches off the toggles, so no tab looks open. Leaving idle
// keeps mTab, which the callers have set by then.
void BuildingScreen::SetIdle(bool isIdle) {
  mHero.SetActive(isIdle);
  if (!isIdle) return mHost->Leave();
  mHost->Welcome(mBuildingId);
  mTab = nullptr;
  for (auto& toggle : mRoot->GetBelow<Toggle>(true)) toggle->SetQuietly(false);
}

// The old tab must go first, since CloseTab clears mTab. A panel is part of this screen and gets
// no time to come up: once it is invisible, it counts as closed.
void BuildingScreen::OpenPanel(UIBase& panel) {
  CloseTab();
  PushUIBase(&panel);
  mTab = &panel;
  mWasSeen = true;
  SetIdle(false);
}
void BuildingScreen::OpenScreen(const std::string& className, const Any& param) {
  // Without the first test, two nulls would compare equal and a screen that does not exist yet
  // would never be opened.
  if (mTab && mTab == UIByName(className)) return;   // its tab was touched again
  CloseTab();
  if (!OpenByName(className, param)) return SetIdle(true);
  mTab = UIByName(className);
  mWasSeen = false;
  mOpened = gClock.seconds;
  SetIdle(false);
}
void BuildingScreen::CloseTab() {
  if (!mTab) return;
  // Popping takes whatever is on top, so it is used only when that is the tab; otherwise the tab
  // is closed by name.
  if (mTab == GetSubTopUI())
    PopUIBase();
  else
    CloseByName(mTab->GetUIID());
  mTab = nullptr;
}

void BuildingScreen::OnUpdate() {
  constexpr double kPatience = 1.5;   // seconds until a screen has come up, or never will
  Screen::OnUpdate();
  mHost->Update();
  if (!mTab) return;
  mWasSeen |= mTab->IsVisible();
  // A screen asked for at second 20 may stay invisible until 21.5. Once seen, it brings the house
  // back in the first frame in which it is hidden.
  if (mTab->IsVisible() || (!mWasSeen && gClock.seconds < mOpened + kPatience)) return;
  SetIdle(true);
}

bool BuildingScreen::ShowHouse() {
  if (!mTab) return false;
  CloseTab();
  SetIdle(true);
  return true;
}
void BuildingScreen::OnClose() {
  if (!ShowHouse()) Close();
}
