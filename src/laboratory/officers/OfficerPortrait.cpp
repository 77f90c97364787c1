// Shows a still picture, or one that moves.
#include "laboratory/officers/OfficerPortrait.h"

#include "core/device/path_manager.h"
#include "core/scenes/scene_objects.h"
#include "data/global/crew/support_officers.h"
#include "engine/widgets/tween.h"

// Init starts an endless tween on the still picture, from where it stands to 2 units higher and
// back, 1.8 seconds each way. Show then turns an officer's row into his looks, whose type decides
// whether the texture or the particle node is seen.
void OfficerPortrait::Init() {
  constexpr float kBreath = 1.8f, kRise = 2;   // seconds, units
  SceneObject& picture = mStill->Object();
  auto& breath = TweenPosition::Begin(picture, kBreath, picture.position + glm::vec3(0, kRise, 0));
  breath.style = Tweener::Style::PingPong;
  breath.method = Tweener::Method::EaseInOut;
}
void OfficerPortrait::Show(const Row<StdSupportOfficer>& officer) {
  const UISourceData looks = officer ? Datas<SupportOfficers>().GetSupportOfficerShow(officer) : UISourceData();
  const bool isStill = looks.Type == UISourceData::Still;
  mStill.SetActive(isStill && !looks.ResName.empty());
  mMoving.SetActive(!isStill);
  if (isStill) mStill->path = PathManager::GetSupportOfficerPath(looks.ResName);
  // The moving node gets an empty name for a still picture, since ResName is then a texture's.
  GameUtil::CreateParticle2(mMoving, isStill ? "" : looks.ResName);
  GameUtil::CreateParticle2(mEffect, looks.Param);
}
