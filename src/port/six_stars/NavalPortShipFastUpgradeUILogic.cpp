// The yard raises one ship at a time, so another one may have to go first.
#include "port/six_stars/NavalPortShipFastUpgradeUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/port.h"
#include "data/global/port/port_buildings.h"
#include "data/global/ships/ship_collections.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_SHIPYARD.h"
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdWarship.h"
#include "ui/common/help.h"
using namespace PROTO_NAVALPORTBUILDING;

// Shows one ship's step to six stars in a SixStarPanel and keeps the player from starting her
// while the yard is busy with another. OnOpen stores the ship's id, ReloadDatas looks up her step
// by it and hands both to the panel, and OnUpdate keeps the countdown moving. When the panel's
// button is pressed, CheckProduceItemDoing can refuse and offer to collect or speed up the other
// ship instead.
const TemplateOf<NavalPortShipFastUpgradeUILogic> kTemplate{"NavalPortShipFastUpgrade"};

void ShowSixStarUpgrade(int ship) { Open<NavalPortShipFastUpgradeUILogic>(ship); }

void NavalPortShipFastUpgradeUILogic::LoadResource() {
  if (bInitUI) return;
  PopUp::LoadResource();
  // The panel asks this before its own checks. onChoose is left unset, so the source ship can't be
  // changed here.
  mPanel->mayBegin = [this] { return CheckProduceItemDoing(); };
}
void NavalPortShipFastUpgradeUILogic::OnOpen(const Any& param) {
  if (const int* ship = param.TryGet<int>()) mCurSelectShipID = *ship;
}
void NavalPortShipFastUpgradeUILogic::ReloadDatas() {
  const auto row = GetSixShipIdByFiveShipId(mCurSelectShipID);
  mPanel->SetRootActive(bool(row));
  if (row) mPanel->Show(SixStarStep(row), mCurSelectShipID);
}
void NavalPortShipFastUpgradeUILogic::OnUpdate() {
  PopUp::OnUpdate();
  mPanel->CountDown();
}

bool NavalPortShipFastUpgradeUILogic::CheckProduceItemDoing() const {
  const auto works = Datas<PortWorks>().GetNavalWorkList(NavalPortHelper::CHUAN_WU, WorkType_11);
  // An idle yard, or one working on this very ship, is no hindrance.
  if (works.empty() || int(works[0]->producenum) == mCurSelectShipID) return true;
  const PortWorks::Work& work = *works[0];
  const auto row = FindMetaData<StdNPWarshipPromote>(int(work.produceid));
  const auto ship = row ? FindMetaData<StdWarship>(row->WarshipStdID) : Row<StdWarship>();
  const bool isFinished = work.status == WorkStatus_finish;
  // Without a promotion row there is no ship row either, so past this line row can be
  // dereferenced.
  if (!ship || (!isFinished && work.status != WorkStatus_running)) return true;
  // The values are copied, since the work may have left the list by the time the player answers.
  const auto goOn = [isFinished, id = ToText(work.workid), made = work.produceid, from = work.producenum,
                     to = std::uint32_t(row->WarshipStdID)] {
    if (isFinished)
      SendToServerGetSixShip(id, made, from, to);
    else
      Open<NavalPortSpeedUpFrameUILogic>(id);
  };
  ShowDialog(DialogData(
      Localise(isFinished ? "ID_ID_SixShip_UpgradeQuickReward" : "ID_ID_SixShip_UpgradeQuickSpeedTip", ship->name),
      Localise(isFinished ? "ID_SixShipUpgrade_Reward" : "ID_SixShipUpgrade_Speed"), goOn, Localise("ID_Cancel")));
  return false;
}
void NavalPortShipFastUpgradeUILogic::OnHelpButtonClick() {
  ShowHelp("ID_SixShipUpgrade_HelpInfo", "ID_Rank_LadderRuleDescription");
}
void NavalPortShipFastUpgradeUILogic::OnReceiveGetSixShip(const PROTO_NAVALPORT_SHIPYARD::TSM_GET_6STAR_WARSHIP& msg) {
  ReloadDatas();
  // Collecting another ship leaves the page open, so that this one can be begun next.
  if (int(msg.form_warship) == mCurSelectShipID) Close();
}
