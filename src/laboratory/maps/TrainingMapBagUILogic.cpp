// Both choices end in one request.
#include "laboratory/maps/TrainingMapBagUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "laboratory/BattleLabMainUILogic.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdLaboratoryTrainingChart.h"

// Lists the maps for one type of ship in two modes, told apart by the argument of OnOpen: picking
// one map to show, or ticking several for battles. ReloadDatas fills units and cells by the same
// index; ShowMarks then redraws just marks, ticks and button, so a tap needs no refill. The battle
// mode has two steps, looking and editing, and one button leads from the first to the second and
// then sends. The request itself is made by the owner, BattleLabMainUILogic.
const TemplateOf<TrainingMapBagUILogic> kTemplate{"BattleLab/TrainingMapBagFrame"};
constexpr int kShipTypes = 6;
static int MostForBattle() { return LaboratoryFormula(MapsForBattle); }

// Opened without an argument, the frame picks the map to show.
void TrainingMapBagUILogic::OnOpen(const Any& isForBattle) {
  mIsForBattle = isForBattle && isForBattle.Get<bool>();
  mIsEditing = false;
  mPicked = nullptr;
  mShipType = Owner<BattleLabMainUILogic>().ShipType();
}
void TrainingMapBagUILogic::OnClose() { Owner<BattleLabMainUILogic>().PopUIBase(); }

List<std::uint32_t> TrainingMapBagUILogic::Assigned() const {
  const auto choice = Datas<TrainingMaps>().GetTLaboratorySelectChart(std::uint32_t(mShipType));
  return choice ? choice->SelectChart : List<std::uint32_t>();
}

void TrainingMapBagUILogic::ReloadDatas() {
  mTitle->text = Localise(mIsForBattle ? "ID_TrainingMapbagSetTitle" : "ID_TrainingMapbagSetTitle2");
  mNotice->text =
      mIsForBattle ? Localise("ID_TrainingMapBagNotice", MostForBattle()) : Localise("ID_TrainingMapGoPreshowmiaoshu");
  mTabs.SetActive(mIsForBattle);
  mShipTypes.SetCurTagIndex(mShipType - 1);
  mShipTypes.Fill(kShipTypes, [](LabelledTag& tag, int i) { tag.mLabel->text = GameUtil::GetShipTypeName(i + 1); });
  mUnits = Datas<TrainingMaps>().GetTrainingMapListByShipType(mShipType);
  // A reload during editing, as when a server message arrives, must not overwrite the player's
  // ticks.
  if (!mIsEditing) mTicked = Assigned();
  mMaps.Fill(mUnits.size(), [&](TrainingMapItem& cell, int i) { cell.Init(*mUnits[i]); });
  ShowMarks();
}
// The user is a type of ship, or 0 for none. A common map used by type 3 shows the text
// ID_TrainingMapBagUseShip3; a map that isn't common shows a mark without naming the type.
void TrainingMapBagUILogic::TrainingMapItem::Init(const TrainingMapUnit& map) {
  const auto row = map.GetCfg();
  mName->text = Localise(row->Name);
  mPicture->path = PictureOf(*row);
  mRank->text = Localise("ID_TrainingMapRank", map.rank);
  mMissing.SetActive(!map.isGet);
  const auto user = Datas<TrainingMaps>().GetTrainingMapBelongShipType(std::uint32_t(map.id));
  const bool isCommon = row->Type == 0;   // of use to all ships
  mCommon.SetActive(isCommon);
  mUse.SetActive(isCommon && user);
  mInUse.SetActive(!isCommon && user);
  mUse->text = user ? Localise(Format("ID_TrainingMapBagUseShip{0}", user)) : "";
}

void TrainingMapBagUILogic::ShowMarks() {
  for (int i = 0; i < mMaps.Size(); ++i) {
    mMaps[i].mMark.SetActive(!mIsForBattle && mUnits[i] == mPicked);
    mMaps[i].mBox.SetActive(mIsEditing);
    mMaps[i].mTick.SetActive(mIsEditing && mTicked.Contains(std::uint32_t(mUnits[i]->id)));
  }
  const bool isPreview = mPicked && !mPicked->isGet;
  mSure.SetText(Localise(mIsForBattle ? (mIsEditing ? "ID_TrainingMapBagSure" : "ID_TrainingMapChangeBattleUse")
                         : isPreview  ? "ID_TrainingMapGoPreshow"
                                      : "ID_TrainingMapBagSure"));
  // Outside the battle mode the button stays off until a map is picked, so ChooseShown can rely on
  // mPicked.
  mSure->isEnabled = mIsForBattle || mPicked;
}

void TrainingMapBagUILogic::OnMap(int index) {
  const auto& map = mUnits[index];
  if (!mIsForBattle) mPicked = map;
  if (mIsEditing) {
    if (!map->isGet) return ShowMessageError("ID_PetCollect_NotGet");
    // Erasing comes first, so a tick can be taken off even when the list is full: with a limit of
    // 3 and 3 ticked, a tap on a ticked map removes it, while a tap on another one brings the
    // notice.
    if (std::erase(mTicked, std::uint32_t(map->id)) == 0) {
      if (int(mTicked.size()) >= MostForBattle())
        return ShowToast(Localise("ID_TrainingMapBagNotice", MostForBattle()));
      mTicked.push_back(std::uint32_t(map->id));
    }
  }
  ShowMarks();
}
void TrainingMapBagUILogic::OnShipTypeClick(int index) {
  mShipType = index + 1;
  // Ending the edit makes ReloadDatas fetch the ticks of the new type instead of keeping those of
  // the old one.
  mIsEditing = false;
  ReloadDatas();
}

void TrainingMapBagUILogic::SureButtonClick() {
  if (!mIsForBattle) return ChooseShown();
  if (mIsEditing) return ChooseForBattle();
  mIsEditing = true;
  mTicked = Assigned();
  ShowMarks();
}
void TrainingMapBagUILogic::ChooseShown() {
  auto& laboratory = Owner<BattleLabMainUILogic>();
  const auto map = mPicked;
  OnClose();
  // The maps for battles go along unchanged, since ChooseMaps takes both choices.
  if (map->isGet)   // it is shown once the server agrees
    return laboratory.ChooseMaps(mShipType, Assigned(), std::uint32_t(map->id), "ID_TrainingMapManReplacement2");
  laboratory.ShowMap(map);
  laboratory.ShowLevel();
}

void TrainingMapBagUILogic::ChooseForBattle() {
  if (mTicked.empty()) return ShowMessageError("ID_TrainingMapNotSelect");
  const auto& maps = Datas<TrainingMaps>();
  int other = 0;   // ships that would lose a map
  // If several types would lose a map, the last one found is named: with ticked maps used by types
  // 2 and 4, in that order, the dialog speaks of 4.
  for (const std::uint32_t map : mTicked)
    if (const int user = int(maps.GetTrainingMapBelongShipType(map)); user && user != mShipType) other = user;
  const auto choice = maps.GetTLaboratorySelectChart(std::uint32_t(mShipType));
  // Type and ticks are copied because the dialog is answered later, when another tab may have
  // changed mShipType and mTicked.
  const auto send = [this, type = mShipType, ticked = mTicked, shown = choice ? choice->ChartID : 0] {
    Owner<BattleLabMainUILogic>().ChooseMaps(type, ticked, shown, "ID_TrainingMapManReplacement");
  };
  mIsEditing = false;
  ShowMarks();
  if (!other) return send();
  ShowDialog(DialogData(
      Localise("ID_TrainingMapEquipNotice", GameUtil::GetShipTypeName(other), GameUtil::GetShipTypeName(mShipType)),
      Localise("ID_OK"), {this, send}, Localise("ID_Cancel")));
}
