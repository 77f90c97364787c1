// Puts pages in pairs.
#include "lobby/handbook/spreads.h"

#include "data/global/guides/handbook.h"
#include "data/global/records.h"
#include "tables/StdManualPage.h"

BookPage KindOf(const StdManualPage& page) { return BookPage(page.pageType); }

static List<Spread> InPairs(const List<Row<StdManualPage>>& pages) {
  List<Spread> spreads;
  for (std::size_t i = 0; i < pages.size(); i += 2)
    spreads.push_back({pages[i], i + 1 < pages.size() ? pages[i + 1] : Row<StdManualPage>()});
  return spreads;
}
List<Spread> SpreadsOfBook() {
  return InPairs(Where(GetManualPages(), [](const auto& page) { return page->chapter_id == 0; }));
}
List<Spread> SpreadsOfChapter(int catalog, int chapter) {
  const auto& book = Datas<Handbook>();
  const bool isOpen = book.IsManualCatalogChapterOpened(catalog, chapter);
  return InPairs(Where(GetManualPages(), [&](const auto& page) {
    if (page->catalog_id != catalog || page->chapter_id != chapter) return false;
    const bool isClaimed = book.IsManualAwardRecived(page->manual_id, ManualAward_Normal);
    switch (KindOf(*page)) {
      case BookPage::Chapter:
      case BookPage::ChapterRewards: return !isOpen;
      case BookPage::Reward: return !isClaimed;   // the one for gold takes its place
      case BookPage::GoldReward: return isClaimed;
      default: return true;
    }
  }));
}
