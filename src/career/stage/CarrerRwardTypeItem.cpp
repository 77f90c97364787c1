// What is won only once glows.
#include "career/stage/CarrerRwardTypeItem.h"

#include "core/scenes/scene_objects.h"
#include "data/global/career/stages.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "tables/StdCampaignAward.h"

// Fills one prize cell from an award row: item and count go to the inner cell, while the award
// type picks the badge, its word and the glow.
void CarrerRwardTypeItem::UpdateItem(const StdCampaignAward& award) {
  const bool isOnce = award.awardType == FirstPassAward, isChance = award.awardType == ChanceAward;
  mReward->UpdataInfo(award.item, award.itemNum);
  // Other types hide both nodes, so the chance texts that they get below are not seen.
  mStateSprite.SetActive(isOnce || isChance);
  mStateLabel.SetActive(isOnce || isChance);
  mStateSprite->spriteName = isOnce ? "chenghaojiaobiao1" : "概率";
  mStateLabel->text = Localise(isOnce ? "ID_CarrerRward_First" : "ID_CarrerRward_Random");
  GameUtil::CreateParticle2(mEffect, isOnce ? "YRLA_fx_ui_PveCareerMainFrame_RewardGrid" : "");
}
