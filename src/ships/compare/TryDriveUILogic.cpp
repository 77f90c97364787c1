// Shows the ship as she is at her highest rank, and asks for the battle.
#include "ships/compare/TryDriveUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/warships.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"

// Draws a ship built from the tables at her top rank, with the two skill plans of her type and the
// number of trial battles left. Opening stores her id, and ReloadDatas derives all the rest from
// it. Touches only send requests; the screen changes when the answers call back the methods bound
// in the header.
const TemplateOf<TryDriveUILogic> kTemplate{"TryDriveFrame"};

void TryDriveUILogic::ShowTryDriveUILogic(std::uint32_t id) { Open<TryDriveUILogic>(int(id)); }

void TryDriveUILogic::OnOpen(const Any& param) {
  if (const int* id = param.TryGet<int>()) mShipId = *id;
}
void TryDriveUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendToServerTryDriveGetCount();
}

void TryDriveUILogic::ReloadDatas() {
  // Comes before the check of the row, so the count is shown even if the id is unknown.
  OnReceiveTryDriveCount();
  const auto row = GetMetaData<StdWarship>(mShipId);
  if (!row) return;
  const Ref<AWarship> ship = AWarship::CreateDefaultWarship(std::uint32_t(mShipId), true, row->rank_max);
  ship->Warship->Rank = std::uint32_t(row->rank_max);   // for her frame
  mTryShipItem->Show(*ship, ShipFace::Page);
  // Group 0 belongs to the first button and group 1 to the second; both need the type, since each
  // type has its own selected group.
  mSkillButton1->UpdateShipData(0, row->type);
  mSkillButton2->UpdateShipData(1, row->type);
}
void TryDriveUILogic::OnReceiveTryDriveCount() {
  mDriveTimeLabel->text = Localise("ID_TryDrive_RemainTimes", Datas<Warships>().RemainDryDriveTime);
}

void TryDriveUILogic::SkillSwitchItem::UpdateShipData(int skillGroup, int shipType) {
  mSkillGroup = skillGroup;
  mShipType = shipType;
  const bool isUsed = int(Datas<ShipSkills>().GetCurSelectSkillGroup(shipType)) == skillGroup;
  mSkillNameLabel->text = GameUtil::GetSkillGroupTypeName(shipType, skillGroup);
  mSelectLabel->text = Localise(isUsed ? "ID_Skill_Use" : "ID_Skill_UnUse");
  mSelect.SetActive(isUsed);
}
void TryDriveUILogic::SkillSwitchItem::OnClickSkillSwitchButton() {
  // The variable lists types with "|" between them: with "1|3" a ship of type 3 sends the change,
  // and one of type 2 gets the toast. The labels wait for the skill update.
  for (const std::string& type : Split(GameUtil::GetStdGlobalVariablesString(Variable::ShipTypesWithSkills), "|"))
    if (ParseOrZero(type) == mShipType) return SendToServerSkillChangeSkillTeam(mSkillGroup, mShipType);
  ShowToast(Localise("ID_StdStrong_weikaiqi"), Refusal);
}

void TryDriveUILogic::OnClickGoDrive() {
  const auto row = GetMetaData<StdWarship>(mShipId);
  // A ship without a positive drivetest sends nothing.
  if (row && row->drivetest > 0) SendToServerTryDriveGoDrive(std::uint32_t(row->drivetest), false);
}
