// A weapon in the works is shown before any other.
#include "port/six_stars/NavalPortWeaponUpFrameUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/lookups/ship_grades.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/colours.h"
#include "core/text/durations.h"
#include "data/global/items/cost.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_view.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/weapons.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/port/factories.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_WEAPON.h"
#include "port/six_stars/NavalPortAttributeComparisonUILogic.h"
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"
#include "ships/equipment/NavalPortWeaponUpSelectUILogic.h"
#include "ships/storage/weapon_cells.h"
#include "tables/StdNPWeaponPromote.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
using namespace NavalPortHelper;
using namespace PROTO_NAVALPORTBUILDING;

// Raises one weapon in the arsenal, from choosing it to collecting the result. Each refresh asks
// Work and Chosen anew: a work in the list decides weapon and step, and only without one does the
// player's mChosen count. ReloadDatas passes both to ShowWeapon and ShowStep and sets the buttons,
// and OnUpdate moves the clock while the work runs. The same button begins a work, after a
// confirmation, and collects a finished one.
const TemplateOf<NavalPortWeaponUpFrameUILogic> kTemplate{"NavalPortWeaponUpFrame"};

// Only the first work of this type is looked at; null means that there is none and a new one can
// be begun.
Ref<PortWorks::Work> NavalPortWeaponUpFrameUILogic::Work() const {
  const auto works = Datas<PortWorks>().GetNavalWorkList(BING_GONG_CHANG, WorkType_12);
  return works.empty() ? nullptr : works[0];
}
static Row<StdNPWeaponPromote> StepOf(const AWeapon& weapon) {
  return FirstRow(&StdNPWeaponPromote::weapon_id, int(weapon.StdWeaponID()));
}
Ref<AWeapon> NavalPortWeaponUpFrameUILogic::Chosen() const {
  const auto work = Work();
  // A work's weapon takes precedence, so a choice left in mChosen has no effect until the work is
  // gone.
  const auto weapon = Datas<Weapons>().GetWeapon(int(work ? work->weaponid : mChosen));
  return weapon && StepOf(*weapon) ? weapon : nullptr;   // none: she has been raised
}

void NavalPortWeaponUpFrameUILogic::LoadResource() {
  if (IsInitUI()) return;
  PopUp::LoadResource();
  AddPressCallback(mSelect, {this, &NavalPortWeaponUpFrameUILogic::OnPressWeapon});
}
void NavalPortWeaponUpFrameUILogic::OnOpen(const Any&) {
  constexpr int kUnfolds = 90;
  mChosen = 0;
  UISoundPlayer::PlayUISound(kUnfolds);
}

void NavalPortWeaponUpFrameUILogic::ReloadDatas() {
  const auto work = Work();
  const auto weapon = Chosen();
  const bool isRunning = work && work->status == WorkStatus_running, isOver = work && work->status == WorkStatus_finish;
  ShowWeapon(weapon);
  // A work names its step by produceid, so materials and time can be shown even if Chosen finds no
  // weapon.
  ShowStep(work     ? FindMetaData<StdNPWeaponPromote>(int(work->produceid))
           : weapon ? StepOf(*weapon)
                    : Row<StdNPWeaponPromote>());
  mExpPanel.SetActive(isRunning);
  mCanGet.SetActive(isOver);
  mUpButton.SetActive(!isRunning);
  // Collecting needs no weapon here, beginning does.
  mUpButton->isEnabled = isOver || weapon;
  mUpButton.SetText(Localise(isOver ? "ID_NavalPort_WeaponUpGetName" : "ID_NavalPort_WeaponUpButtonName"));
  // Sets time and bars at once instead of leaving the old values until the next frame.
  OnUpdate();
}

void NavalPortWeaponUpFrameUILogic::ShowWeapon(const Ref<AWeapon>& weapon) {
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  mNull.SetActive(!row);
  mHave.SetActive(bool(row));
  mComparison.SetActive(bool(row));
  mWeaponName->text = row ? ToText(row->name) : "";
  const auto ship = row ? FindMetaData<StdWarship>(int(weapon->Weapon->EquipedWarshipStdID)) : Row<StdWarship>();
  mWeaponInfo->text = ship ? Format("{0} {1}", Localise("ID_NavalPort_WeaponEquip"), ship->name) : "";
  if (!row) return;
  mIcon->path = PathManager::GetItemIconPath(row->icon_id);
  mFrame->spriteName = PlayerShipHelper::SetInfoTyStage(int(weapon->Rank()), row->weapon_star);
  mStars->spriteName = PlayerShipHelper::GetHugeStar(row->weapon_star);
}

static bool HasMaterials(const StdNPWeaponPromote& step) {   // up to the first empty place; money is another matter
  const auto items = GetPropertyList<int>(step, "itemID"), counts = GetPropertyList<int>(step, "itemNum");
  // With items 11, 12, 0 and counts 5, 3, 0 the first two are checked and the third ends the loop.
  // counts is read by the index of items and must be as long.
  for (std::size_t i = 0; i < items.size() && items[i] > 0 && counts[i] > 0; ++i)
    if (!CostItem{items[i], counts[i]}.IsInStore()) return false;
  return true;
}
void NavalPortWeaponUpFrameUILogic::ShowStep(Row<StdNPWeaponPromote> row) {
  const Cost cost = row ? Cost(row->moneytype, row->moneynum, ItemsIn(*row, "itemID", "itemNum")) : Cost();
  mNullLine.SetActive(!row);
  mMaterials.SetActive(bool(row));
  mBaseInfo.SetActive(row && !Work());
  mCanUp.SetActive(row && !Work() && HasMaterials(*row));
  if (!row) return;
  // The materials of a work are shown as paid; only without one are they shown as costs still to
  // be met.
  if (Work())
    mMaterials.Fill(cost.items.size(), [&](CostCell& cell, int i) { cell.ShowPaid(cost.items[i]); });
  else
    ShowCosts(mMaterials, cost);
  mUpTime->text = GameUtil::FormatVavUzTimerString(row->MakeTime);
  // The needed level itself is enough: with the arsenal at 5, a step that needs 5 stays unmarked
  // and one that needs 6 is marked.
  const bool isHighEnough = int(Datas<PortBuildings>().GetNavalBuildingLevel(BING_GONG_CHANG)) >= row->UnLockLeve;
  const std::string level = Localise("ID_NavalPort_WeaponUpArsenalLevel", row->UnLockLeve);
  mLevel->text = isHighEnough ? level : Marked(false, level);
}

void NavalPortWeaponUpFrameUILogic::OnUpdate() {
  Screen::OnUpdate();
  const auto work = Work();
  if (!work || work->status != WorkStatus_running) return;
  const WorkClock clock(*work);
  mExpTime->text = GameUtil::FormatVavUzTimerString(clock.Left());
  mProgress->SetQuietly(clock.Done());
  // The second bar uses the same clock with the part of canacctime that acctime has not used up.
  // The widening comes first, so that the subtraction is done in 64 bits.
  mCanBeSaved->SetQuietly(clock.Done(std::int64_t(work->canacctime) - work->acctime));
}

void NavalPortWeaponUpFrameUILogic::OnPressWeapon(SceneObject& pressed, bool isPressed) {
  const auto weapon = Chosen();
  isPressed&& weapon ? ShowWeaponTip(weapon, pressed) : HideTip();
}
void NavalPortWeaponUpFrameUILogic::OnClickSelectWeapon() {
  // With a work in the list Chosen would ignore the new choice, so the selection isn't opened.
  if (!Work())
    Open<NavalPortWeaponUpSelectUILogic>(
        WeaponChoice{WeaponChoice::Upgrade, [this](std::uint32_t weapon) { SelectWeaponUp(weapon); }});
}
void NavalPortWeaponUpFrameUILogic::OnClickUpButton() {
  // Any work ends the click here, so a second one can't be begun over it; while it runs, the click
  // does nothing.
  if (const auto work = Work()) {
    if (work->status == WorkStatus_finish) SendToServerGet6StarWeapon(ToText(work->workid), work->produceid);
    return;
  }
  const auto weapon = Chosen();
  if (!weapon) return;
  // Both ids are fixed when the dialog opens, so the request is for the weapon that was asked
  // about. StepOf finds a row, as Chosen has just tested for it.
  const auto begin = [id = std::uint32_t(StepOf(*weapon)->Id), from = weapon->WeaponID()] {
    SendToServerMake6StarWeapon(id, from);
  };
  ShowDialog(DialogData(Localise("ID_NavalPortWeaponUpDialogTip"), Localise("ID_OK"), begin, Localise("ID_Cancel")));
}
void NavalPortWeaponUpFrameUILogic::OnClickSpeedUpButton() {
  if (const auto work = Work()) Open<NavalPortSpeedUpFrameUILogic>(ToText(work->workid));
}
void NavalPortWeaponUpFrameUILogic::OnClickAttributeComparison() {
  if (const auto weapon = Chosen()) Open<NavalPortAttributeComparisonUILogic>(StepOf(*weapon)->Id);
}
void NavalPortWeaponUpFrameUILogic::OnClickHelpButton() { ShowHelp("ID_NavalPort_WeaponUpHelpInfo"); }
