// The one that came last is told first.
#include "profile/medals/MedalUpRankTipsUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "data/global/player/medals.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_MEDAL_WALL.h"

// Shows risen medals one by one from the end of the store's list. Opening draws the first; a touch
// on the mask runs OnClose, which draws the next or closes when none is left.
const TemplateOf<MedalUpRankTipsUILogic> kTemplate{"MedalUpRankTipsFrame"};

void MedalUpRankTipsUILogic::OnOpen(const Any&) { Refresh(); }
void MedalUpRankTipsUILogic::OnClose() { Datas<Medals>().MedalRankUpList.empty() ? Close() : Refresh(); }

void MedalUpRankTipsUILogic::Refresh() {
  constexpr int kSound = 128;   // of StdUiSound
  auto& risen = Datas<Medals>().MedalRankUpList;
  if (risen.empty()) return;
  const auto medal = risen.back();
  // Removed before drawing, so an empty list means that the last one is on show.
  risen.pop_back();
  mMedal->ShowMedal(medal->MedalStdID, medal->Rank);
  UISoundPlayer::PlayUISound(kSound);
  TweenScale::Begin(*mMedal->GetGameObject(), 0.25f, glm::vec3(1)).from = glm::vec3(0.5f);
}
