// Shows a still picture, or one that moves.
#include "laboratory/officers/OfficerPortrait.h"

#include "core/device/path_manager.h"
#include "core/scenes/scene_objects.h"
#include "data/global/crew/support_officers.h"

void OfficerPortrait::Show(const Row<StdSupportOfficer>& officer) {
  const UISourceData looks = officer ? Datas<SupportOfficers>().GetSupportOfficerShow(officer) : UISourceData();
  const bool isStill = looks.Type == UISourceData::Still;
  mStill.SetActive(isStill && !looks.ResName.empty()), mMoving.SetActive(!isStill);
  if (isStill) mStill->path = PathManager::GetSupportOfficerPath(looks.ResName);
  GameUtil::CreateParticle2(mMoving, isStill ? "" : looks.ResName);
  GameUtil::CreateParticle2(mEffect, looks.Param);
}
