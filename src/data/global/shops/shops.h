// The lobby's shops, by their ids: status, goods, and what their screens remember.
#pragma once
#include "data/global/store.h"

struct StdPreview;
struct StdPreviewItem;
struct StdShopDiscount;
struct StdShopSheet;
struct StdSupplycenterpicture;
namespace PROTO_SHOP {
struct TFleetItem;
struct TShopGoods;
struct TShopItem;
}

inline namespace GlobalDatas {
struct sShopDatas;
struct ShopRedPointData;
enum class EItemRequestType { ERequsetType_Default, ERequsetType_TipsBox };

struct Shops : Facet {
  Dict<std::uint32_t, Ref<sShopDatas>> ShopDatas;

  Ref<sShopDatas> GetShopData(std::uint32_t shopID) const;
  Ref<PROTO_SHOP::TShopItem> GetShopItemData(std::uint32_t shopID, std::uint32_t shopItemID) const;
  Ref<PROTO_SHOP::TShopGoods> GetShopGoodsData(std::uint32_t shopID, std::uint32_t shopItemID,
                                               std::uint32_t goodsID) const;
  void ShopItemSort(std::uint32_t shopID);   // once; later lists keep the server's order

  // What is in the items of lotteries
  EItemRequestType mEItemRequestType = EItemRequestType::ERequsetType_Default;   // who asked for it
  Dict<int, List<Ref<PROTO_SHOP::TFleetItem>>> LotteryShopItems;
  List<Ref<PROTO_SHOP::TFleetItem>> GetLotteryShopItem(int itemID) const;

  int ShowShopDisplayID = 0, ShowShopDisplayGroupID = 0;   // whose preview is shown
  List<Ref<ShopRedPointData>> ShopRedPointDatas;           // free goods of shop 1
  bool NewPlayerGiftRedStatus = true;

 private:
  List<std::uint32_t> mSorted;
};

Row<StdShopSheet> ShopSortDatas(int shopId);   // its tabs
List<Row<StdShopDiscount>> ShopDiscountDatas(std::uint32_t shopId);
Row<StdPreview> GetShopDisplayPageData(int tag);   // of that preview; tag: TagType of the lottery's page, else 0
List<Row<StdPreviewItem>> GetShopDisplayItemData(int id);
List<Row<StdSupplycenterpicture>> GetShopSupplyCenterPic(int shipType);
}
