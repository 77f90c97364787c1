// Lists all officers by rank.
#include "laboratory/officers/SupportOfficerListUILogic.h"

#include "core/device/path_manager.h"
#include "core/text/numbers.h"
#include "data/global/crew/officer_sheet.h"
#include "data/tables/queries.h"
#include "laboratory/BattleLabMainUILogic.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdSkill.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdSupportOfficerStarUP.h"

// Fills the handbook with a cell for each officer that ShownOfficers returns, whether the player
// has him or not. A touched cell closes the handbook and opens the laboratory at the kind of
// effect and the officer it stands for.
const TemplateOf<SupportOfficerListUILogic> kTemplate{"SupportOfficer/SupportOfficerListFrame"};

void SupportOfficerListUILogic::ReloadDatas() {
  const auto officers = ShownOfficers();
  mOfficers.Fill(officers.size(), [&](PrefabSupportOfficer& cell, int i) { cell.Update(officers[i]); });
}

void SupportOfficerListUILogic::PrefabSupportOfficer::Update(const Row<StdSupportOfficer>& officer) {
  const auto own = Datas<SupportOfficers>().GetSupportOfficerData(officer->ID);
  // An officer the player lacks counts as star 1, so his cell still shows the skill of the first
  // star.
  const int star = own ? int(own->SuOfficerStar) : 1;
  const auto skill = FindMetaData<StdSkill>(NumberedColumn(StarsOf(officer), "skillID", star));
  mOfficer = officer;
  mPicture->path = PathManager::GetSupportOfficerPath(officer->Picture);
  mSkill->path = skill ? PathManager::GetSkillIconPath(skill->icon) : "";
  mName->text = NameOfOfficer(officer);
  mBg->spriteName = own ? "ZiYuan_TuJianDi" : "ZiYuan_TuJianDi2";
  mLock.SetActive(!own);
  mStars->SetActive(bool(own));
  // The number of cells stops at kStarPlaces, but each cell is told the whole star count and can
  // draw a higher star differently.
  mStars.Fill(std::size_t(std::min(star, kStarPlaces)), [=](OfficerStar& cell, int) { cell.Show(star); });
}
void SupportOfficerListUILogic::PrefabSupportOfficer::OnClick() {
  // The column is a list parted by '|', and its first entry picks the tab: "2|5" opens 2, and an
  // empty list opens 0.
  const auto types = GameUtil::StringToIntList('|', mOfficer->EffectType);
  Owner<SupportOfficerListUILogic>().Close();
  BattleLabMainUILogic::Show(EBattleLabMainUIState::SupportOfficer, types.empty() ? 0 : types[0], mOfficer);
}
