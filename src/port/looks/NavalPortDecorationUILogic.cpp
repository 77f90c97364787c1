/*
 * Shows the buildings that can wear skins, one type to a tab, with the skin each wears and the
 * time it has left. From there the player goes on to one building's skins and then to the page for
 * paying, and OnClose leads back one page at a time. The server is asked for the skins each time
 * the screen is shown. OnUpdate refreshes the times and passes the frame on to whichever inner
 * page is visible.
 */
#include "port/looks/NavalPortDecorationUILogic.h"

#include "core/device/path_manager.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/port/building_levels.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_messages.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
#include "port/place/NavalPortController.h"
#include "tables/StdNPBuildingFunction.h"
#include "tables/StdNPBuildingLevel.h"
#include "tables/StdNPSkinBuild.h"

const TemplateOf<NavalPortDecorationUILogic> kTemplate{"NavalPortBuildingDecorationFrame"};

// Keeps those that the table marks for show and that the player has data for, in order of their
// ids.
static List<int> BuildingsOf(int type) {   // from 1
  List<int> buildings;
  for (const auto& row : RowsWhere(&StdNPBuildingFunction::SkinType, type))
    if (row->Skinshow && Datas<PortBuildings>().GetNavalBuildingDataBybuildId(std::uint32_t(row->FunctionID)))
      buildings.push_back(row->FunctionID);
  std::ranges::sort(buildings);
  return buildings;
}

void NavalPortDecorationUILogic::OnOpen(const Any&) {
  mTypes.SetCurTagIndex(0);
  // The screen may have been left with an inner page open, so each opening starts again from the
  // list of buildings.
  mRenewalUI->HideUI();
  mDecorateUI->HideUI();
  mCategory.SetActive(true);
}
void NavalPortDecorationUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendToServerNavalPortSkinList();
}
void NavalPortDecorationUILogic::ReloadDatas() {
  constexpr int kTypes = 3;
  // Empty types are dropped from the end only. Without buildings of type 3 there are two tabs, but
  // an empty type 2 before a filled type 3 keeps its tab, so that index + 1 is still the type. One
  // tab remains even if all are empty.
  int shown = kTypes;
  while (shown > 1 && BuildingsOf(shown).empty()) --shown;
  mTypes.Fill(std::size_t(shown), [](DecorationTypeCell& cell, int i) {
    cell.mLabel->text = Localise(Format("ID_NavalPort_SkinType{0}", i + 1));
  });
  // Tabs count from 0 and types from 1.
  const auto buildings = BuildingsOf(mTypes.CurTagIndex() + 1);
  mBuildings.Fill(buildings.size(), [&](DecorationBuildingCell& cell, int i) { cell.ReloadData(buildings[i]); });
}
void NavalPortDecorationUILogic::DecorationBuildingCell::ReloadData(int building) {
  mBuildId = building;
  const auto row = GetMetaData<StdNPBuildingFunction>(building);
  const PortBuildings& port = Datas<PortBuildings>();
  // 0 means that the building wears no skin.
  const std::uint32_t worn = port.GetPlayerBuildSkin(building);
  mName->text = ToText(row->FunctionName);
  mDesc->text = ToText(row->FunctionDes);
  const auto level = NavalPortHelper::GetBuildLevelData(building, int(port.GetPlayerBuildLevel(building)));
  // Without a row for the present level, the picture of the building's skin type takes its place.
  mHeadIcon->path = level ? "Gui/Icons/Port/" + level->ArtModel
                          : PathManager::GetNavalBuildingSkinIconPath(ToText(row->SkinTypeIcon));
  mUse->text = worn ? Localise("ID_NavalPort_Skin_CurrentUse", GetBuildingSkinName(int(worn))) : "";
  ShowTime();
}
void NavalPortDecorationUILogic::DecorationBuildingCell::ShowTime() {
  const int worn = int(Datas<PortBuildings>().GetPlayerBuildSkin(mBuildId));
  const auto skin = worn ? FindMetaData<StdNPSkinBuild>(worn) : Row<StdNPSkinBuild>();
  const auto owned = Datas<PortBuildings>().GetNavalportSkinData(worn);
  // Never below 0: due at 1000, a skin still reads 0 at 1005. A skin without owned data reads 0 as
  // well.
  const std::int64_t left = owned ? std::max<std::int64_t>(0, std::int64_t(owned->duetime) - CurServerTime()) : 0;
  // Empty without a skin. One whose table time is 0 doesn't run out and gets a fixed text.
  mTime->text = !skin ? ""
                      : Localise("ID_NavalPort_Skin_LastTime",
                                 skin->time ? GameUtil::RefreshTimeString(left, true) : Localise("ID_AllDay"));
}
void NavalPortDecorationUILogic::OnUpdate() {
  Screen::OnUpdate();
  // Only the times are renewed each frame; the rest of a cell waits for ReloadDatas.
  for (int i = 0; i < mBuildings.Size(); ++i) mBuildings[i].ShowTime();
  if (mDecorateUI->IsVisible()) mDecorateUI->OnUpdate();
  if (mRenewalUI->IsVisible()) mRenewalUI->OnUpdate();
}

void NavalPortDecorationUILogic::ShowDecorateUI(int building) {
  mCategory.SetActive(false);
  mDecorateUI->ShowUI(building);
}
// Goes from the innermost page outwards. The renewal page opens over the building's page, so
// closing it leaves that one up; closing the building's page brings the list back; from the list
// the whole screen closes.
void NavalPortDecorationUILogic::OnClose() {
  if (mRenewalUI->IsVisible()) return mRenewalUI->HideUI();
  if (!mDecorateUI->IsVisible()) return Close();
  mDecorateUI->HideUI();
  mCategory.SetActive(true);
}
void NavalPortDecorationUILogic::HideUI() {
  // The screen can be hidden while a skin is still being tried on, so the trying is ended here as
  // well as in DecorationUI.
  NavalPortController::GetController().EndTrying();
  Screen::HideUI();
}
