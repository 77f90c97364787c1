// The arms dealer's goods and cards.
#include "data/global/market/munition_store.h"

#include "core/device/game_prefs.h"
#include "core/random.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "tables/StdPicture.h"
using namespace PROTO_MUNITION_STORE;

// The old and new counts must be compared before the new info takes the old one's place. The first
// info has nothing to compare with, so it leaves ExtaMunitionStoreGet alone. After that, going
// from 2 to 3 added boxes raises it, while 3 to 3 changes nothing; nor does this method lower it
// again.
void MunitionStore::UpdateMunitionStoreInfo(const TSCM_MUNITION_STORE_INFO& info) {
  if (MunitionStoreInfo && MunitionStoreInfo->boxnum_added < info.boxnum_added) ExtaMunitionStoreGet = true;
  MunitionStoreInfo = info;
}
// A purchase changes just the two counters and the goods with the same ShopID. boxnum_added stays
// as it was, so the next full info is still compared with the count from before the purchase.
// Without a full info there is nothing to patch, and the answer is dropped.
void MunitionStore::UpdateMunitionStoreInfo(const TSCM_MUNITION_STORE_BUY& bought) {
  if (!MunitionStoreInfo) return;
  MunitionStoreInfo->boxnum_total = bought.boxnum_total;
  MunitionStoreInfo->boxnum_totay = bought.boxnum_totay;
  for (auto& goods : MunitionStoreInfo->shopinfo)
    if (bought.shopinfo && goods->ShopID == bought.shopinfo->ShopID) return void(goods = bought.shopinfo);
}

// Puts the card in the place of the first one with the same selectidx. A null card, or one that
// matches none, leaves the box as it is.
static void Turn(TSCM_MUNITION_STORE_BOX_INFO& box, const Ref<TCardInfo>& card) {   // `selectidx` tells which
  for (auto& own : box.cardinfo)
    if (card && own->selectidx == card->selectidx) return void(own = card);
}
void MunitionStore::UpdateMunitionBoxInfo(const TSCM_MUNITION_STORE_BOX_INFO& info) { MunitionBoxInfo = info; }
void MunitionStore::UpdateMunitionBoxInfo(const TSCM_MUNITION_STORE_BOX& picked) {
  if (!MunitionBoxInfo) return;
  MunitionBoxInfo->selectCnt = picked.selectCnt;
  Turn(*MunitionBoxInfo, picked.cardinfo);
}
// The answer may hold several cards, and each goes to its own place through Turn. Cards that it
// doesn't mention keep what they had.
void MunitionStore::UpdateMunitionBoxInfo(const TSCM_MUNITION_STORE_GET& revealed) {
  if (!MunitionBoxInfo) return;
  MunitionBoxInfo->selectCnt = revealed.selectCnt;
  for (const auto& card : revealed.cardinfo) Turn(*MunitionBoxInfo, card);
}
Ref<TCardInfo> MunitionStore::GetMunitionCardInfoByIndex(std::uint32_t cardidx) const {
  return MunitionBoxInfo ? FindBy(MunitionBoxInfo->cardinfo, &TCardInfo::cardidx, cardidx) : nullptr;
}
int MunitionStore::GetMunitionCardSelectdCount() const { return MunitionBoxInfo ? MunitionBoxInfo->selectCnt : 0; }

// The role is part of the key, so roles that share a device keep separate pictures.
static std::string PictureKey() { return "MunitionStore_" + Datas<Player>().RoleId(); }
static Row<StdPicture> DrawPicture() {
  int total = 0;
  for (const auto& [id, picture] : GetMetaDataMap<StdPicture>()) total += picture->Weight;
  // The draw is run down by each row's weight until it falls below 1. With weights 2 and 3, a draw
  // of 2 drops to 0 at the first row and stops there; a draw of 3 drops to 1, then to -2, and
  // stops at the second.
  int drawn = RandomRange(0, total);
  return FirstRow<StdPicture>([&](const StdPicture& picture) { return (drawn -= picture.Weight) < 1; });
}
std::string GlobalDatas::GetRandomMunitionCardPic() {
  const int kept = GamePrefs::GetInt(PictureKey());
  // A kept id whose row is gone from the table counts as no id: a new picture is drawn and its id
  // overwrites the old one.
  auto picture = kept > 0 ? GetMetaData<StdPicture>(kept) : Row<StdPicture>();
  if (picture) return picture->Picture;
  picture = DrawPicture();
  if (picture) GamePrefs::SetInt(PictureKey(), picture->Id);
  return picture ? picture->Picture : "";
}
void GlobalDatas::ClearRandomMunitionCardPic() { GamePrefs::Remove(PictureKey()); }

bool HasArmsDealerNews() {
  const auto dealer = Datas<MunitionStore>().MunitionStoreInfo;
  return dealer && dealer->boxnum_total != 0;
}
