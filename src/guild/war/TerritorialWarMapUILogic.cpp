/*
 * Draws the chart of seas from the table and lets one be chosen. A touch goes from the cell to
 * SelectMap, which changes mChosen, redraws and starts Glide to move the cross and then show the
 * description beside it. Who holds a sea comes from the server's war data, the rest of the lines
 * from the table.
 */
#include "guild/war/TerritorialWarMapUILogic.h"

#include "data/global/matches/clan_war.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "guild/war/war_rules.h"
#include "handlers/matches/clan_wars.h"
#include "tables/StdClanWarsArea.h"

const TemplateOf<TerritorialWarMapUILogic> kTemplate{"TerritorialWarMapFrame"};

void TerritorialWarMapUILogic::OnOpen(const Any&) { mChosen = 0; }
void TerritorialWarMapUILogic::ShowUI(const Any& param) {
  SendToServerClanWarsInfo();
  // A glide cut short by closing could leave the flag set, and SelectMap would then ignore each
  // touch.
  mIsGliding = false;
  PopUp::ShowUI(param);
}
void TerritorialWarMapUILogic::ReloadDatas() {
  for (int i = 0; i < int(std::size(mMaps)); ++i) {
    // CenterPos counts from 1 and the slots from 0, so slot 0 shows the sea with CenterPos 1. A
    // slot without a row is hidden by UpdateInfo.
    const auto area = FirstRow<StdClanWarsArea>([i](const StdClanWarsArea& row) { return row.CenterPos == i + 1; });
    mMaps[i]->UpdateInfo(area, area && std::uint32_t(area->Id) == mChosen);
  }
  mMapDesc.SetActive(mChosen != 0);
  // ShowLines reads the row of mChosen without a test, so it must not run with nothing chosen.
  if (mChosen) ShowLines();
}

void TerritorialWarMapUILogic::Water::UpdateInfo(const Row<StdClanWarsArea>& area, bool isChosen) {
  SetRootActive(bool(area));
  if (!area) return;
  mArea = std::uint32_t(area->Id);
  mPicture->path = Format("Gui/Textures/Carrer/sea_{0}", area->CenterPos);
  mIcon->spriteName = ToText(area->areaIcon1);
  mName->text = ToText(area->AreaName);
  mLock.SetActive(area->IsOpen < 1);
  mSelect.SetActive(isChosen);
}
void TerritorialWarMapUILogic::Water::OnClick() {
  const auto row = AreaRow(mArea);
  if (row && row->IsOpen > 0) Owner<TerritorialWarMapUILogic>().SelectMap(mArea);
}

void TerritorialWarMapUILogic::SelectMap(std::uint32_t area) {
  // Touches during a glide are dropped, so two glides never move the cross at once.
  if (mIsGliding) return;
  mChosen = area == mChosen ? 0 : area;   // a second touch closes what the first one opened
  ReloadDatas();
  if (mChosen) Glide();
}
Routine TerritorialWarMapUILogic::Glide() {
  constexpr float kWay = 0.3f;
  // Needs a chosen sea that has a table row and a CenterPos within the slots; SelectMap calls it
  // only when mChosen is not 0.
  const glm::vec3 goal = mMaps[AreaRow(mChosen)->CenterPos - 1].Object().position;
  mIsGliding = true;
  // The description hides while the cross moves and returns once it has its new place.
  mAllDesc.SetActive(false);
  // Each node moves along one axis only, so the two lines of the cross meet at the goal.
  TweenPosition::Begin(*mCenterX, kWay, {goal.x, 0, 0});
  TweenPosition::Begin(*mCenterY, kWay, {0, goal.y, 0});
  co_await Seconds(kWay);
  const float aside = goal.x > 0 ? -1 : 1;   // towards the middle, where there is room
  // A sea at x = 200 puts the text at 200 - 330 = -130, one at x = -200 puts it at 130.
  mAllDesc->position = {goal.x + aside * 330, goal.y, 0};
  mAllDesc.SetActive(true);
  mIsGliding = false;
}

// Tells three cases apart: closed or unknown, open with no holder, and held. An owner with an id
// but no name counts as no holder, so the text never has a gap for the name.
static std::string HolderOf(std::uint32_t id) {
  const auto area = Datas<ClanWar>().GetClanWarAreaInfo(id);
  if (!area || !area->isopen) return Localise("ID_TerritorialWar_AreaStateDesc1");
  return ToText(area->ownerfleetid).empty() || ToText(area->ownerfleetname).empty()
             ? Localise("ID_TerritorialWar_AreaStateDesc2")
             : Localise("ID_TerritorialWar_AreaStateDesc3", ToText(area->ownerfleetname));
}
void TerritorialWarMapUILogic::ShowLines() {
  const auto row = AreaRow(mChosen);
  mCenterName->text = ToText(row->AreaName);
  List<std::pair<std::string, std::string>> lines;
  // A pair is left out only if both icon and text are empty; one of them is enough for a line.
  for (const auto& line : {std::pair(ToText(row->AreaDescIcon1), ToText(row->AreaDesc1)),
                           std::pair(ToText(row->AreaDescIcon2), ToText(row->AreaDesc2))})
    if (!line.first.empty() || !line.second.empty()) lines.push_back(line);
  // The holder's line comes last and is always there, so the grid has one to three lines.
  lines.push_back({"guild", HolderOf(mChosen)});
  mLines.Fill(lines.size(), [&](Line& line, int i) {
    line.mIcon->spriteName = lines[i].first;
    line.mDesc->text = lines[i].second;
  });
}
