// What can be bought with real money, and the VIP level that comes with it.
#pragma once
#include "data/global/store.h"

struct StdVip;
namespace PROTO_RECHARGE {
struct TItemInfo;
}
namespace PROTO_VIP {
struct TSM_GET_GIVE_ITEM;
struct TSM_GET_STATE;
}

inline namespace GlobalDatas {
struct LimitedGoodsData;

struct Recharge : Facet {
  using Item = PROTO_RECHARGE::TItemInfo;

  // VIP. Player has the level too.
  std::uint32_t CurVIPLV = 0, CurVIPEXP = 0;
  std::uint32_t OldVIPLV = 0;                                       // up to which the player was told
  int SetVipLevel(std::uint32_t level, std::uint32_t experience);   // and what was gained since the last time
  Ref<PROTO_VIP::TSM_GET_GIVE_ITEM> GetGiveData;
  Ref<PROTO_VIP::TSM_GET_STATE> VipGifts;   // which ones were taken; none: not told yet
  bool MainUIVIPRedPointState = false;      // a free one waits
  void SetVIPRedPointState(const PROTO_VIP::TSM_GET_STATE& param);

  List<Ref<Item>> RechargeBuyItems;           // that are always there
  List<Ref<LimitedGoodsData>> LimitedGoods;   // for a time
  // None: not on offer
  Ref<Item> SubcriptionRechargeItem, MonthCardRechargeItem, ForeverCardRechargeItem, NewWelfareRechargeItem,
      MemberCardRechargeItem;
  std::string mRechargeCallbackUrl;                           // where the store reports payments to the servers
  std::string mHWLoginName;                                   // the player's, at a store abroad
  Ref<Item> GetRechargeById(int id) const;                    // its Type_ID
  Ref<Item> GetRechargeByItem(const std::string& id) const;   // its ItemID
  Ref<Item> GetRechargeByType(int eCardType) const;           // ECardType
};
std::string MoneyText(const std::string& currency, std::uint32_t cents);   // "¥ 6.5"
std::string PriceText(const PROTO_RECHARGE::TItemInfo& product);           // every price in real money
std::string PriceText(const Ref<PROTO_RECHARGE::TItemInfo>& product);      // none: the store hasn't got it
inline Dict<std::string, std::string> gStorePrices;   // by ItemID: what the phone's own store asks instead
List<Row<StdVip>> VipVIPFileData();                   // by level, from 0 on
List<std::string> VipPrivileges(int level);
std::int64_t VipExperienceUntil(std::uint32_t level);   // from level 0 on
float VipProgress();                                    // towards the next level: 0 to 1
}

// For the lobby's button, and whoever else asks
bool HasVipNews();
