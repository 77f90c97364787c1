// The player's nobility and its shop.
#include "data/global/worldmap/nobility.h"

#include <algorithm>
#include <cctype>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGNobilityRank.h"
using namespace PROTO_SOCIAL_SLG_PEERAGE;
using PROTO_SOCIAL_SLG_WAR::TGoodsInfo;

// Turns the rows of StdSLGNobilityRank into coloured names and tiers, and files the war shop's
// goods by id. NobilityTiers gathers the rows of each RankType and hands their names to
// SplitNobleRanks, which lets LengthOfTier propose a cut and then tests it on every name.
// PeerageInfo is filled from the start, so it can be read before the server has sent anything.
Nobility::Nobility() : PeerageInfo(TPeerageInfo{.PeerageID = 1, .status = RewardStatus_NotGet}) {}

std::string GlobalDatas::GetNobleRankName(std::uint32_t rank) {
  // Rank 0 is shown as rank 1; a rank without a row gives an empty text.
  const auto row = GetMetaData<StdSLGNobilityRank>(rank ? rank : 1);
  return row ? Format("[{0}]{1}[-]", row->NameColour, row->RankDescribe) : "";
}

// How much of the first name stands before its grade: up to its last blank, or else what all names begin with.
static std::size_t LengthOfTier(const List<std::string>& names) {
  // A single name has nothing to be compared with, so SplitNobleRanks keeps it whole.
  if (names.size() < 2) return 0;
  const std::string& first = names[0];
  // "Knight IV" gives 7, the blank included. Only the first name is looked at here; hasGrade tests
  // the others.
  if (const std::size_t blank = first.rfind(' '); blank != first.npos) return blank + 1;
  std::size_t shared = first.size();
  for (const std::string& name : names) {
    const auto end = std::ranges::mismatch(first, name).in1;
    shared = std::min(shared, std::size_t(end - first.begin()));
  }
  while (shared < first.size() && (first[shared] & 0xc0) == 0x80) --shared;   // not within a Chinese letter
  // The cut now lies between whole letters: if two names differ only in the third byte of a
  // three-byte letter, it has gone back two bytes.
  return shared;
}
NobleRankParts GlobalDatas::SplitNobleRanks(const List<std::string>& names) {
  if (names.empty()) return {};
  const std::size_t length = LengthOfTier(names);
  const std::string tier = names[0].substr(0, length);
  // Something must follow the tier, without a further blank. "Marquis" and "Marshal" share "Mar",
  // but the "q" that follows is a letter, so they aren't split. The cast is needed because isalpha
  // isn't defined for negative values, which bytes of Chinese text can be.
  const auto hasGrade = [&](const std::string& name) {   // no word is cut in two
    return name.size() > length && name.starts_with(tier) && name.find(' ', length) == name.npos &&
           (tier.ends_with(' ') || !std::isalpha(static_cast<unsigned char>(name[length])));
  };
  // One name that doesn't fit is enough to give up the split for all of them.
  if (!length || !std::ranges::all_of(names, hasGrade)) return {names[0], {}};
  // The tier loses its blank, but length still counts it, so "Knight IV" becomes "Knight" and
  // "IV".
  NobleRankParts parts{tier.ends_with(' ') ? tier.substr(0, length - 1) : tier, {}};
  for (const std::string& name : names) parts.grades.push_back(name.substr(length));
  return parts;
}

List<NobilityTier> GlobalDatas::NobilityTiers() {
  List<NobilityTier> tiers;
  for (const auto& rank : SortedBy(&StdSLGNobilityRank::Id, EveryRow<StdSLGNobilityRank>())) {
    // Only the last tier is compared, so ranks of one type must follow each other by Id.
    if (!tiers.empty() && tiers.back().first->RankType == rank->RankType) continue;
    // By level, so that the first name and the grades run upwards.
    const auto ranks = SortedBy(&StdSLGNobilityRank::Leve, RowsWhere(&StdSLGNobilityRank::RankType, rank->RankType));
    List<std::string> names, levels;
    for (const auto& one : ranks) {
      names.push_back(ToText(one->RankDescribe));
      levels.push_back(ToText(one->Leve));
    }
    const NobleRankParts parts = SplitNobleRanks(names);
    // Names that couldn't be split are told apart by their level numbers.
    tiers.push_back({rank, parts.tier, parts.grades.empty() ? levels : parts.grades});
  }
  return tiers;
}

void WarShop::AddSLGWarShop(const Ref<TGoodsInfo>& goods) { SLGWarShopDic[goods->StdShopBuyID] = goods; }
Ref<TGoodsInfo> WarShop::GetSLGWarShop(std::uint32_t id) const { return ValueAt(SLGWarShopDic, id); }
