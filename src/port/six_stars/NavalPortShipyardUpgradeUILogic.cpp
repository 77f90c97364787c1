// What is under way is shown first; in each type, those that could be begun, and those that the player has at the end.
#include "port/six_stars/NavalPortShipyardUpgradeUILogic.h"

#include <set>

#include "data/global/port/port_buildings.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "port/main/ShipChoiceUILogic.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdWarship.h"
#include "ui/common/help.h"
using namespace NavalPortHelper;
using namespace PROTO_NAVALPORTBUILDING;

// Lists the promotion steps as a tree grouped by type and shows the chosen one in a panel.
// ShowTree rebuilds types and rows from the table, and ShowChosen passes the chosen step and its
// remembered source ship to the panel. ReloadDatas runs both in that order, because ShowTree may
// first have to pick a default for mChosen. A click on a row changes mChosen, ChooseSource changes
// mSources, and both then reload. Nothing is sent to the server from here; the panel's button does
// that.
const TemplateOf<NavalPortShipyardUpgradeUILogic> kTemplate{"NavalPortShipUpgradeFrame"};

static List<int> TypesOfSteps() {
  // The set drops repeated types and sorts them upwards: rows of types 3, 1, 3 give 1, 3.
  std::set<int> types;
  for (const auto& row : EveryRow<StdNPWarshipPromote>()) types.insert(row->Type);
  return {types.begin(), types.end()};
}
static std::string NameOfType(int type) {
  constexpr const char* kNames[] = {"ID_SixStart_xunyang", "ID_SixStart_quzhu",    "ID_SixStart_zhanlie",
                                    "ID_SixStart_hangmu",  "ID_SixStart_qianting", "ID_SixStart_mengyan",
                                    "ID_SixStart_special"};
  // Types outside 1 to 7 take the nearest name: 9 is clamped to 7 and reads index 6.
  return Localise(kNames[std::clamp(type, 1, int(std::size(kNames))) - 1]);
}
static List<SixStarStep> StepsOf(int type) {
  List<SixStarStep> steps;
  for (const auto& row : RowsWhere(&StdNPWarshipPromote::Type, type)) steps.push_back(SixStarStep(row));
  // false sorts before true, so a flag is negated where having it should come first: a step under
  // way starts with false and precedes one that can only be begun, which starts with true, false.
  // Equal flags fall back to the sort column, and equal keys to table order.
  std::ranges::stable_sort(steps, {}, [](const SixStarStep& step) {
    return std::tuple(!step.work, !step.CanBegin(), step.isDone, step.row->sort);
  });
  return steps;
}

void NavalPortShipyardUpgradeUILogic::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  mPanel->onChoose = [this] { ChooseSource(); };
}
void NavalPortShipyardUpgradeUILogic::OnOpen(const Any&) {
  const auto works = Datas<PortWorks>().GetNavalWorkList(CHUAN_WU, WorkType_11);
  // A work whose step is not in the table is passed over, and the choice from the last opening
  // stays.
  if (!works.empty() && FindMetaData<StdNPWarshipPromote>(int(works[0]->produceid))) mChosen = int(works[0]->produceid);
  // Has to run before the lookup: it can set mChosen, and it fills the mTree and mTypes used
  // below.
  ShowTree();
  const auto row = FindMetaData<StdNPWarshipPromote>(mChosen);
  for (int i = 0; i < mTree.Size(); ++i) mTree[i].TreeOnOrOff(row && row->Type == mTypes[i]);
}
void NavalPortShipyardUpgradeUILogic::ReloadDatas() {
  ShowTree();
  ShowChosen();
}
void NavalPortShipyardUpgradeUILogic::OnUpdate() {
  Screen::OnUpdate();
  mPanel->CountDown();
}

void NavalPortShipyardUpgradeUILogic::ShowTree() {
  constexpr int kSpecial = 6;
  mTypes = TypesOfSteps();
  mTree.Fill(mTypes.size(), [&](Type& type, int i) {
    const List<SixStarStep> steps = StepsOf(mTypes[i]);
    // Picked before the rows are filled, as each row compares its id with mChosen. steps can't be
    // empty, since the type was read from the same table.
    if (!mChosen) mChosen = steps[0].row->Id;
    // Type 7 has a name of its own but passes 6 as its number.
    type.Show(NameOfType(mTypes[i]), std::min(mTypes[i], kSpecial),
              AnyOf(steps, [](auto& step) { return step.CanBegin(); }));
    type.mChildren.Fill(steps.size(), [&](Ship& ship, int row) { ship.Show(steps[row]); });
  });
}
void NavalPortShipyardUpgradeUILogic::Ship::Show(const SixStarStep& step) {
  mId = step.row->Id;
  const auto ship = FindMetaData<StdWarship>(step.row->WarshipStdID);
  const bool isFinished = step.work && step.work->status == WorkStatus_finish;
  mName->text = ship ? ToText(ship->name) : ToText(step.row->sort);
  mState->text = isFinished        ? Localise("ID_NavalPortWorkFinish")
                 : step.work       ? Localise("ID_SixShip_Updating")
                 : step.isDone     ? Localise("ID_SixShip_HaveUpgrade")
                 : step.CanBegin() ? Format("[ffc834]{0}[-]", Localise("ID_SixShip_CanUpgrade"))
                                   : "";
  mWorking.SetActive(bool(step.work));
  mSelect.SetActive(mId == Owner<NavalPortShipyardUpgradeUILogic>().mChosen);
}

void NavalPortShipyardUpgradeUILogic::ShowChosen() {
  const auto row = FindMetaData<StdNPWarshipPromote>(mChosen);
  mPanel->SetRootActive(bool(row));
  if (row) mPanel->Show(SixStarStep(row), ValueAt(mSources, mChosen));
}
void NavalPortShipyardUpgradeUILogic::OnShipItemClick(int promotion) {
  mChosen = promotion;
  ReloadDatas();
}
void NavalPortShipyardUpgradeUILogic::OnGetShip() {   // her source is gone, for other ships, too
  // If ship 101 was the source for steps 5 and 6, and 102 for step 7, then once 101 is gone only
  // step 7 keeps its entry.
  Dict<int, int> left;
  for (const auto& [promotion, ship] : mSources)
    if (Datas<Warships>().GetHaveOwnShipDic().Contains(std::uint32_t(ship))) left[promotion] = ship;
  mSources = left;
  ReloadDatas();
}
void NavalPortShipyardUpgradeUILogic::ChooseSource() {
  ShipChoice choice{.title = "ID_SixShip_SelectShip",
                    .tips = "ID_SixShip_SelectShip_Tips",
                    .mark = "ID_SixShip_CanUpgrade",
                    .absent = "ID_SixUpgrade_NoHaveShip",
                    .chosen = ValueAt(mSources, mChosen),
                    .onChosen = [this, id = mChosen](int, int ship) {
                      // id was copied on opening, so the ship goes to the step she was chosen for
                      // even if mChosen has changed since.
                      mSources[id] = ship;
                      ReloadDatas();
                    }};
  for (const int id : GetSixStarCanUpgradeShipList(std::uint32_t(mChosen)))
    if (const auto ship = GetAwarShip(id))
      choice.ships.push_back(
          {ship, "", Datas<Warships>().GetHaveOwnShipDic().Contains(std::uint32_t(id)), IsReadyForSixStars(id)});
  // Ships in hand move to the front; within both parts the order stays.
  std::ranges::stable_partition(choice.ships, &ShipChoice::Candidate::isThere);
  Open<ShipChoiceUILogic>(choice);
}
void NavalPortShipyardUpgradeUILogic::OnHelpButtonClick() {
  ShowHelp("ID_SixShipUpgrade_HelpInfo", "ID_Rank_LadderRuleDescription");
}
