// Shows what the player has, or lacks, of a commander.
#include "crew/commanders/CommanderListCell.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "crew/commanders/CommanderInfoUILogic.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/crew/commander_offers.h"
#include "data/global/crew/commander_skills.h"
#include "data/global/crew/members.h"
#include "data/global/items/cost.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "ui/cells/commander_pictures.h"

// Fills a card from a commander's row, finding out for itself whether the player has him: ShowOwn
// draws him if so, ShowOffer draws what he asks for if not. A card can be filled again with
// another row, so both groups of widgets are switched each time and each branch overwrites the
// picture, quality and level left by the other. The row and member are kept for the click, which
// comes later and does nothing on an empty card.
void CommanderListCell::ReloadData(const Row<StdMemberProp>& commander, bool showRecommend) {
  mMemberProp = commander;
  mMember = commander ? Datas<Members>().GetCommanderProp(commander->memberid) : nullptr;
  mCommonder.SetActive(bool(commander));
  // Cleared before the early return, so an empty place shows no dot; ShowOffer is what lights it
  // again.
  mRedPoint.SetActive(false);
  if (!commander) return;
  mName->text = ToText(commander->member_name);
  mItemBackground.Set(&Sprite::spriteName, GameUtil::GoodsFrame(commander->memberstar));
  mRecommend.SetActive(showRecommend && commander->recommend);
  mRecommendIcon->spriteName = Commander::GetRecommendIcon(commander->recommenddescribe);
  for (const NodeMember* node : std::initializer_list<const NodeMember*>{&mStageSprite, &mEquips})
    node->SetActive(bool(mMember));
  for (const NodeMember* node : std::initializer_list<const NodeMember*>{&mPieceIcon, &mPieceNum, &mCover})
    node->SetActive(!mMember);
  mMember ? ShowOwn() : ShowOffer();
}

void CommanderListCell::ShowOwn() {
  const int stage = int(mMember->stage);
  CommanderHelper::SetStdMemberSkin(*mIcon, mMember->obj_id, CommanderHelper::ListCell);
  mQualitySprite->spriteName = "d_bai";
  mStageSprite->spriteName = GameUtil::GetWeaponRankSprite(stage, mMemberProp->memberstar);
  mLevelLabel->text = Format("{0}{1}", Localise("ID_Level"), mMember->level);
  // The grid is optional, as the question mark in its path says, so a card without one ends here.
  if (!mEquips) return;
  constexpr int kPlaces = 4;
  const auto worn = Datas<CommanderEquips>().GetCommanderEquipSlotInfo(mMember->obj_id);
  mEquips.Fill(kPlaces, [&](CellCommanderEquip& cell, int i) { cell.Reload(worn, i); });
}

void CommanderListCell::ShowOffer() {
  // Opacity of the cover: about 0.78 hides most of him, about 0.39 lets him show through once the
  // items asked for suffice. One who is had in another way keeps the darker cover, though the dot
  // still lights when he can be had.
  constexpr float kSilhouette = 200 / 255.f, kNearlyHis = 100 / 255.f;
  const auto looks = GetMetaData<StdMember>(mMemberProp->membericonid);
  // Must come before the path is set, as this picture may last have worn another commander's skin.
  CommanderHelper::TakeOffSkin(*mIcon);
  mIcon->path = looks ? PathManager::GetIconHeadPath(looks->zhihuiguandatu) : "";
  mQualitySprite->spriteName = PlayerShipHelper::SetShipAndWeaponStage(1, mMemberProp->memberstar, 0);
  mLevelLabel->text = "";
  const bool isForItems = mMemberProp->AcquisitionMode == Commander::ForItems;
  const bool canBeHad = Commander::CanBeHad(*mMemberProp);
  mCover->SetAlpha(isForItems && canBeHad ? kNearlyHis : kSilhouette);
  mRedPoint.SetActive(canBeHad);
  mPieceIcon.SetActive(isForItems);
  mPieceNum.SetActive(isForItems);
  const CostItem pieces{mMemberProp->GetCondition, mMemberProp->GetConditionalValues};
  // The condition is used as an item and a count only past this point. With 30 held of 50 the
  // label reads 30/50.
  if (!isForItems) return;
  mPieceIcon->path = GameUtil::GetItemIcon(pieces.itemId);
  mPieceNum->text = Format("{0}/{1}", pieces.Held(), pieces.mCount);
}

void CommanderListCell::OnClickCellButton() {
  if (mMember)
    CommanderInfoUILogic::ShowCommanderInfo(mMember, true, COMMANDER_VIEW_TYPE::INFO);
  else if (mMemberProp)
    CommanderInfoUILogic::ShowCommanderInfo(mMemberProp->memberid, true, COMMANDER_VIEW_TYPE::INFO);
}
