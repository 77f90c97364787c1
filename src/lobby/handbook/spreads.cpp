// Puts pages in pairs.
#include "lobby/handbook/spreads.h"

#include "data/global/guides/handbook.h"
#include "data/global/records.h"
#include "tables/StdManualPage.h"

// Builds the book's spreads out of page records. One list takes the pages outside chapters, the
// other those of a single chapter, and both pair neighbours in order, so dropping one page moves
// all later ones to the other side. The chapter list depends on the player's progress at the
// moment of the call, so a spread number may mean other pages later.
BookPage KindOf(const StdManualPage& page) { return BookPage(page.pageType); }

static List<Spread> InPairs(const List<Row<StdManualPage>>& pages) {
  List<Spread> spreads;
  // Five pages give three spreads, the last with an empty right page. The left one is always
  // filled.
  for (std::size_t i = 0; i < pages.size(); i += 2)
    spreads.push_back({pages[i], i + 1 < pages.size() ? pages[i + 1] : Row<StdManualPage>()});
  return spreads;
}
List<Spread> SpreadsOfBook() {
  return InPairs(Where(GetManualPages(), [](const auto& page) { return page->chapter_id == 0; }));
}

// Once a section's reward is taken, the one for gold right after it takes its place.
static bool AreAlternatives(const StdManualPage& page, const StdManualPage& next) {
  return KindOf(page) == BookPage::Reward && KindOf(next) == BookPage::GoldReward;
}
static Row<StdManualPage> OneOf(const Row<StdManualPage>& reward, const Row<StdManualPage>& forGold) {
  return Datas<Handbook>().IsManualAwardRecived(reward->manual_id, ManualAward_Normal) ? forGold : reward;
}
List<Spread> SpreadsOfChapter(int catalog, int chapter) {
  const bool isOpen = Datas<Handbook>().IsManualCatalogChapterOpened(catalog, chapter);
  const auto all = Where(GetManualPages(), [&](const auto& page) {
    const bool isOpening = KindOf(*page) == BookPage::Chapter || KindOf(*page) == BookPage::ChapterRewards;
    return page->catalog_id == catalog && page->chapter_id == chapter && !(isOpen && isOpening);
  });
  List<Row<StdManualPage>> shown;
  // Tasks, Reward and GoldReward become two pages, not three: the gold one replaces or drops out
  // instead of being added.
  for (const auto& page : all)
    if (!shown.empty() && AreAlternatives(*shown.back(), *page))
      shown.back() = OneOf(shown.back(), page);
    else
      shown.push_back(page);
  return InPairs(shown);
}
