// One listing of the trading market, as its gateway tells it: the order, the goods, the item, and who bids most.
#pragma once
#include <cstdint>
#include <nlohmann/json_fwd.hpp>
#include <string>

#include "engine/lang/any.h"

struct BourseGoodsInfo {
  BourseGoodsInfo() = default;
  explicit BourseGoodsInfo(const nlohmann::json& entry);   // what it lacks keeps the values below

  std::string JsonData;   // all of it, for the messages that follow goods

  std::string BillId;
  std::int32_t BillStatus = 4;
  std::int64_t BillCreateTime = 0, BillStatusSetTime = 0;   // Unix seconds, like all times here

  std::string GooodsId;   // the goods number: listings go by it
  std::int32_t GooodsStatus = 3;
  std::uint32_t GoodsVersion = 0, GoodsNum = 0, Server_charge = 0;
  std::int32_t GoodsCurrencyType = 0;
  std::string GoodsPrice = "0", InitPrice = "0";   // of all units
  std::int64_t ShowStartTime = 0, ShowEndTime = 0, SellStartTime = 0, SellEndTime = 0, Onshelf_time = 0;
  std::int64_t OffShelfTime() const { return SellEndTime; }

  std::string ItemData;         // see goods_payload.h
  std::uint32_t IsItemTo = 1;   // 1: one of a kind
  std::uint32_t ItemStdID = 0;
  Any DeSerializerItemData() const;

  std::string AuctionPlayerID;   // empty: nobody bids
};
