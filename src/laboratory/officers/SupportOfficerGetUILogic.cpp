// Welcomes new officers.
#include "laboratory/officers/SupportOfficerGetUILogic.h"

#include "core/device/path_manager.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/crew/officer_sheet.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SUPPORT_OFFICER.h"
#include "tables/StdSkill.h"
#include "tables/StdSupportOfficer.h"
using PROTO_SUPPORT_OFFICER::TSupportOfficerData;

// Works through a queue of new officers: OnOpen fills mOfficers, and each ClickMask has PlayAnim
// take the first one off and show him, or closes the screen once none is left. The entry tween of
// the background ends in OnSprTwpFinish, which adds the effect and the fanfare.
const TemplateOf<SupportOfficerGetUILogic> kTemplate{"SupportOfficer/SupportOfficerGetFrame"};

void SupportOfficerGetUILogic::OnOpen(const Any& param) {
  const auto* officers = param.TryGet<List<Ref<TSupportOfficerData>>>();
  if (!officers) return;
  // It is this screen's own list, as PlayAnim erases from it.
  mOfficers = *officers;
  ClickMask();
}
void SupportOfficerGetUILogic::ClickMask() { mOfficers.empty() ? Close() : PlayAnim(); }

void SupportOfficerGetUILogic::PlayAnim() {
  const auto own = mOfficers.front();
  mOfficers.erase(mOfficers.begin());
  const auto officer = own ? FindMetaData<StdSupportOfficer>(int(own->SuOfficerStdid)) : Row<StdSupportOfficer>();
  // An entry without data or without a table row is passed over: ClickMask goes on to the next, or
  // closes.
  if (!officer) return ClickMask();
  // The flag asks for his last star, so the skill is shown at its best, while the level below is
  // the star that he has now.
  const auto last = Datas<SupportOfficers>().GetSupportStarUpData(officer, StarsOf(officer), true);
  const auto skill = FindMetaData<StdSkill>(last.skillID);
  mPortrait->Show(officer);
  mName->text = NameOfOfficer(officer);
  mSkillIcon->path = skill ? PathManager::GetSkillIconPath(skill->icon) : "";
  mSkillName->text = skill ? ToText(skill->name) : "";
  mSkillDesc->text = skill ? ASkill::GetSkillDesc(skill->id, 1, 1, 0) : "";
  mSkillLevel->text = Format("LV{0}", own->SuOfficerStar);
  mEffect.SetActive(false);
  mEntry->onFinished = {this, &SupportOfficerGetUILogic::OnSprTwpFinish};
  mEntry->Play(true);
  // After an earlier officer the tween stands at its end, so it is put back before it plays again.
  mEntry->ResetToBeginning();
  mEntry->Play(true);
  mInfo->Play(true);
  mInfo->ResetToBeginning();
  mInfo->Play(true);
}
void SupportOfficerGetUILogic::OnSprTwpFinish() {
  constexpr int kFanfare = 110;   // of StdUiSound
  mEffect.SetActive(true);
  UISoundPlayer::PlayUISound(kFanfare);
}
