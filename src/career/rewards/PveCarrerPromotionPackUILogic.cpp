// Shows the first pack of the list, and sells it.
#include "career/rewards/PveCarrerPromotionPackUILogic.h"

#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/career/career.h"
#include "data/global/player/lobby_state.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/shops/payments.h"
#include "lobby/DepotMainUILogic.h"
#include "messages/PROTO_MYCAREER_PACK.h"
#include "messages/PROTO_RECHARGE.h"
#include "tables/StdPackagePush.h"
using namespace PROTO_MYCAREER_PACK;

const TemplateOf<PveCarrerPromotionPackUILogic> kTemplate{"PveCarrerPromotionPackFrame"};

void PveCarrerPromotionPackUILogic::ShowUI(const Any& param) {
  Datas<Career>().PveCarrerPackShow = false;
  Datas<LobbyState>().GiftShowUI = true;
  PopUp::ShowUI(param);
}
void PveCarrerPromotionPackUILogic::HideUI() {
  PopUp::HideUI();
  Datas<LobbyState>().GiftShowUI = false;
}

void PveCarrerPromotionPackUILogic::OnClose() {
  Close();
  if (IsOpenByName("DepotMainUILogic")) GetUI<DepotMainUILogic>().LiBaoButtonPlayTX();
}

void PveCarrerPromotionPackUILogic::ReloadDatas() {
  const auto& packs = Datas<Career>().PveCarrerPackList;
  if (!packs.empty()) mData = packs[0];
  const auto row = mData ? GetMetaData<StdPackagePush>(int(mData->ID)) : Row<StdPackagePush>();
  if (!row) return;
  mTitle->text = row->heading, mSmallTitle->text = ToText(row->text), mMessage->text = row->mainreward;
  mDiscount->text = Localise("ID_Rank_PromotionPack_ZheKou", row->discount);
  mBefore->text = row->oprice, mPrice->text = row->cprice;
  if (row->mainrewardid > 0) mBigItem->ReloadDatas(row->mainrewardnum, row->mainrewardid);
  constexpr int kRewards = 8;
  List<int> places;
  for (int i = 1; i <= kRewards; ++i)
    if (NumberedColumn(row, "rewardid", i) > 0) places.push_back(i);
  mRewards.Fill(places.size(), [&](TaskItemContentItem& cell, int i) {
    cell.ReloadDatas(NumberedColumn(row, "rewardnum", places[i]), NumberedColumn(row, "rewardid", places[i]));
  });
  OnUpdate();
}

void PveCarrerPromotionPackUILogic::OnUpdate() {
  if (!mData) return;
  const std::int64_t left = std::int64_t(mData->ExpireTime) - CurServerTime();
  const bool isSold = mData->BuyStatus == EPackStatus_finish;
  mTime->text = GameUtil::FormatTimerStringClock(left);
  mSoldOut.SetActive(isSold), mBuy.SetActive(!isSold && left > 0);
}

void PveCarrerPromotionPackUILogic::OnClickBuyButton() {
  const auto& products = Datas<Recharge>().RechargeBuyItems;
  const auto row = mData ? GetMetaData<StdPackagePush>(int(mData->ID)) : Row<StdPackagePush>();
  if (!row) return;
  const std::string item = ToText(mData->ItemID);   // empty: the rules say what it is
  const auto product = item.empty() ? FindBy(products, &PROTO_RECHARGE::TItemInfo::Type_ID, row->recharge)
                                    : FindBy(products, &PROTO_RECHARGE::TItemInfo::ItemID, item);
  if (product) Pay(product);
}
