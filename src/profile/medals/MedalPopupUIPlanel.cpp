// Takes what it shows out of the store.
#include "profile/medals/MedalPopupUIPlanel.h"

#include "core/doors/profile.h"
#include "core/scenes/scene_objects.h"
#include "data/global/player/medals.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "tables/StdMedalDrop.h"

// Shows the medals found and empties the store's list of them in the same step. ShowFoundMedals
// opens the screen only if that list has entries; ReloadDatas takes them out, fills the grid and
// starts Unfold, which brings in background, name and medals in turn.
const TemplateOf<MedalPopupUIPlanel> kTemplate{"MedalPopupUIPlane"};

void ShowFoundMedals() {
  if (!Datas<Medals>().MedalDropList.empty()) Open<MedalPopupUIPlanel>();
}

void MedalPopupUIPlanel::ReloadDatas() {
  List<Row<StdMedalDrop>> drops;
  // A later redraw finds the list empty and returns early, so the filled grid stays and the
  // unfolding doesn't start over.
  for (const auto& found : std::exchange(Datas<Medals>().MedalDropList, {}))
    if (const auto drop = GetMetaData<StdMedalDrop>(int(found->MedalStdID))) drops.push_back(drop);
  if (drops.empty()) return;   // it is drawn again
  mGiftGrid.Fill(drops.size(), [&](MedalWallMember& cell, int i) { cell.StdMedalFeatReloadDatas(*drops[i]); });
  Unfold();
}

Routine MedalPopupUIPlanel::Unfold() {
  constexpr float kStep = 0.3f;   // seconds
  mSprName.SetActive(false);
  // Hidden until the background and the name have grown, 0.6 seconds in all.
  mGiftGrid.SetActive(false);
  TweenScale::Begin(*mTexBG, kStep, glm::vec3(1)).from = glm::vec3(0);
  co_await Seconds(kStep);
  mSprName.SetActive(true);
  TweenScale::Begin(*mSprName, kStep, glm::vec3(1)).from = glm::vec3(0);
  co_await Seconds(kStep);
  GameUtil::CreateParticle(mGlow, "Vorsk_fx_ui_MedalPopupUIPlane_cjdc_glow");
  mGiftGrid.SetActive(true);
  mGiftGrid.ShowFromStart();
}
