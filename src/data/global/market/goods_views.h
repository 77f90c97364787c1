// Which view shows the details of some goods. Each kind has one, which the next question about that kind changes.
#pragma once
#include "data/global/store.h"

class BourseGoodsPropertyBase;

inline namespace GlobalDatas {
struct BourseOpenWinData {
  std::string Sid;   // of things that go by a text
  std::uint32_t Uid = 0;
  std::uint32_t ItemId = 0;
  std::string GoodsNo;          // of its listing
  std::uint32_t ItemType = 0;   // 9999: it stacks
};

struct GoodsViews : Facet {
  Ref<BourseGoodsPropertyBase> InitBourseGoodsPropertyBase(const BourseOpenWinData& bourseGoodsData);
  Ref<BourseGoodsPropertyBase> InitBourseGoodsPropertyBase(std::uint32_t itemId);
  Ref<BourseGoodsPropertyBase> InitBourseGoodsPropertyBase(const std::string& sid, std::uint32_t uid,
                                                           std::uint32_t itemId, const std::string& goodsNo);

 private:
  Dict<int, Ref<BourseGoodsPropertyBase>> mGoodClassArray;   // by EItemType
};
}
