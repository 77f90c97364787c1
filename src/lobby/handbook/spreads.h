// Which pages of the handbook lie side by side. The cover leads to the catalogues, one after the other, and these into
// their chapters. Forwards and backwards one sees the same.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdManualPage;

// pageType of StdManualPage
enum class BookPage {
  Finished,
  Cover,
  Main,
  Point,
  Chapter,
  ChapterRewards,
  IntroductionLeft,
  IntroductionRight,
  Tasks,
  Reward,
  GoldReward,
  FinishReward,
  BookFinished,
  BookReward
};
BookPage KindOf(const StdManualPage& page);

struct Spread {
  Row<StdManualPage> left, right;
};
List<Spread> SpreadsOfBook();                              // without the chapters
List<Spread> SpreadsOfChapter(int catalog, int chapter);   // an opened one begins with its introduction
