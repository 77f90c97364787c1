// What players see of a thing that is traded: one on the market, or one of their own.
#pragma once
#include <optional>

#include "core/text/colours.h"
#include "data/global/market/BourseGoodsInfo.h"
#include "data/global/store.h"

struct StdBourseItem;
struct StdItem_Stuff;

inline namespace GlobalDatas {
struct BourseOpenWinData {
  std::string Sid;         // one of the player's own; empty for weapons and items
  std::uint32_t Uid = 0;   // 0: it goes by a text only
  std::uint32_t ItemId = 0;
  std::uint32_t ItemType = 0;   // a GoodsKind
  Ref<BourseGoodsInfo> Goods;   // its listing; none: it is the player's own
};
BourseOpenWinData ListedGoods(const Ref<BourseGoodsInfo>& goods);
Row<StdBourseItem> OfferOf(const BourseOpenWinData& goods);   // none: the market doesn't take it

struct GoodsView {
  Row<StdItem_Stuff> item;
  std::uint32_t num = 1;
  std::string name, icon, frame;   // the path of its picture; a sprite
  Colour4 colour;                  // of its name
  std::string level, rankSign;     // a sprite; empty: it has none
  std::string note;                // what a remoulding plan changes
  int rank = 0, star = 0, mostStars = 0, shipType = 0, sex = 0;
  int bookSkill = 0;    // a book shows the skill that it teaches
  std::string wearer;   // who uses it; empty: nobody
  std::string about;    // all that it can do, in lines
  void Tell(const std::string& line) { about += (about.empty() ? "" : "\n") + line; }
  void TellExp(const std::string& title, std::int64_t held, std::int64_t needed);   // needed 0 or less: it is full
  void TellTitle(const std::string& line) { Tell("[b]" + line + "[/b]"); }
};
std::optional<GoodsView> InitBourseGoodsPropertyBase(const BourseOpenWinData& goods);   // none: it can't be read

// A kind of goods stands beside what it shows: `const GoodsViewOf kWeapons{EItemType_Weapon, ShowWeapon};` false: there
// is no such thing.
struct GoodsViewOf {
  GoodsViewOf(int kind, bool (*show)(GoodsView& view, const BourseOpenWinData& goods));
};
template <class Record>
Ref<Record> ListedRecord(const BourseOpenWinData& goods) {
  const Any data = goods.Goods->DeSerializerItemData();
  const auto* record = data.TryGet<Ref<Record>>();
  return record ? *record : nullptr;
}
}
