/*
 * Fills a PackOffer for both the pop-up and the gifts' page from the one level-up pack kept in
 * Gifts. The server's pack gives the end, the status and the store item, and its ID finds the row
 * with the texts and rewards.
 */
#include "shop/gifts/RankPromotionPackUILogic.h"

#include "data/global/shops/gifts.h"
#include "messages/PROTO_LEVELUP_PACK.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "tables/StdLevelupPack.h"

const TemplateOf<RankPromotionPackUILogic> kTemplate{"RankPromotionPackFrame"};
const TemplateOf<RankPromotionPackPage> kPageTemplate{"RankPromotionPackPage"};
const GiftPage kGiftPage{GiftKind::LevelUpPack, typeid(RankPromotionPackPage)};

static void Show(PackOffer& offer) {
  const auto pack = Datas<Gifts>().NowLevelUpPackData;
  const auto row = pack ? FindMetaData<StdLevelupPack>(int(pack->ID)) : Row<StdLevelupPack>();
  // Without a pack or its row, the offer keeps what it showed before.
  if (row)
    offer.Show(PackTermsOf(row), {std::int64_t(pack->ExpireTime),
                                  pack->BuyStatus == PROTO_LEVELUP_PACK::EBuyStatus_finish, ToText(pack->ItemID)});
}
void RankPromotionPackPage::ReloadDatas() { Show(*mPack); }
void RankPromotionPackUILogic::ReloadDatas() { Show(*mPack); }
