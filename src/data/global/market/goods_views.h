// Which view shows the details of some goods. Each kind has one, which the next question about that kind changes.
#pragma once
#include "data/global/store.h"

class BourseGoodsPropertyBase;
struct StdBourseItem;
struct StdItem_Stuff;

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

// A view names its kind beside its class: `const GoodsViewOf kWeapon{3, [] { return New<BourseGoodsPropertyWeapon>();
// }};`
struct GoodsViewOf {
  using Make = Ref<BourseGoodsPropertyBase> (*)();
  GoodsViewOf(int itemType, Make make);
};
}

// What all views can; plain items need no more.
class BourseGoodsPropertyBase {
 public:
  virtual ~BourseGoodsPropertyBase() = default;
  void Init(const BourseOpenWinData& bourseGoodsData, const Row<StdBourseItem>& bourseGoodsTable);
  virtual void ReloadDatas() {}   // reads the thing itself

  const BourseOpenWinData& GoodsData() const { return _bourseGoodsData; }
  Row<StdBourseItem> BourseGoodsTable() const { return _bourseGoodsTable; }   // none: the market doesn't take it
  Row<StdItem_Stuff> ItemTable() const;
  std::uint32_t GetNum() const { return _num; }

 protected:
  BourseOpenWinData _bourseGoodsData;
  Row<StdBourseItem> _bourseGoodsTable;
  std::uint32_t _num = 1;
};
