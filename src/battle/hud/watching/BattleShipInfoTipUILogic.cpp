/*
 * Keeps the texts it is given until the delayed tip opens, then lays them out by hand: the frame
 * takes its height from the longer visible column, and the labels are placed from its upper left
 * corner.
 */
#include "battle/hud/watching/BattleShipInfoTipUILogic.h"

#include <cmath>

#include "data/global/matches/arena.h"
#include "messages/PROTO_ROOM_WATCH.h"

const TemplateOf<BattleShipInfoTipUILogic> kTemplate{"BattleShipInfoTipFrame"};

void BattleShipInfoTipUILogic::Show(const BattleShipInfoData& data, Weak<SceneObject> owner) {
  mData = data;
  ShowAfter(0.1f, owner, data.mType);
}

static bool KnowsAll() {
  using namespace PROTO_ROOM_WATCH;
  const auto watch = Datas<Arena>().GameWatch;
  return watch && (watch->watch_type == EWatchType_Item || watch->watch_type == EWatchType_GlobalRoom);
}

void BattleShipInfoTipUILogic::ReloadDatas() {
  constexpr int kHead = 52, kRim = 16;
  mShipName->text = mData.mName;
  mShipInfo->text = mData.Desc;
  mOtherInfo->text = mData.mOtherDesc;
  const bool hasMore = KnowsAll() && !mData.mOtherDesc.empty();
  mOtherInfoBase.SetActive(hasMore);
  // Measured after the texts are set; a hidden second column doesn't count. 40.3 units give 41 +
  // 52 + 16 = 109 of height.
  const float lines = std::max(mShipInfo->PrintedSize().y, hasMore ? mOtherInfo->PrintedSize().y : 0.f);
  mBg->height = int(std::ceil(lines)) + kHead + kRim;
  mBg->width = hasMore ? 620 : 310;
  // Positions count from the middle: a width of 620 puts left at -292.
  const float left = -float(mBg->width) / 2 + 18, top = float(mBg->height) / 2;
  mShipName.Object().position = {left, top - 26, 0};
  mShipInfo.Object().position = {left, top - kHead, 0};
  mOtherInfoBase->position = {left + 300, top - kHead, 0};
}
