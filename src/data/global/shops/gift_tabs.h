// The tabs of the gifts' screen, as the rules sort them.
#pragma once
#include "data/global/store.h"

struct Std_ALLGift_Classify;

// What stands on a tab: TertiaryType
enum class GiftKind {
  ChainPacks = 1,
  LimitTimeGifts,
  NewPlayerGifts,
  DailyRecharge,
  LevelUpPack,
  MonthCards,
  StraightUpWelfare,
  FirstMall,
  SelfChosen = 10,
  Linked,
  LastMall = 16
};
struct GiftPath {   // where NewAllWelfareUILogic opens
  GiftKind kind;
  int pack = 0;   // of a chain, a gift, or a shop of the mall
};
struct GiftShop {   // for a page of the mall: what it opens with
  Row<Std_ALLGift_Classify> tab;
  int shop = 0;
};

inline namespace GlobalDatas {
List<Row<Std_ALLGift_Classify>> GetAllPrimaryStd_ALLGift_Classify();
Row<Std_ALLGift_Classify> GetReallyIDStd_ALLGift_Classify(int reallyID);
bool Std_ALLGift_ClassifyIsOpen(const Row<Std_ALLGift_Classify>& table);
bool IsGiftTabOpen(const Row<Std_ALLGift_Classify>& tab);    // it is its time, and it has something to offer
bool HasGiftTabNews(const Row<Std_ALLGift_Classify>& tab);   // its red point
bool IsGiftTabNew(const Row<Std_ALLGift_Classify>& tab);     // its "New" mark
bool IsFuliOpen();                                           // the screen itself
bool IsLiBaoMonthCardOpen();
}

// For the lobby's button, and whoever else asks
bool IsLimitTimeGiftDue();
bool HasLimitTimeGiftNews();
