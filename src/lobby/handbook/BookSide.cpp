// Fills a page with its texts, tasks and rewards.
#include "lobby/handbook/BookSide.h"

#include <cmath>

#include "core/text/colours.h"
#include "data/global/guides/handbook.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/lang/rounding.h"
#include "lobby/handbook/HandBookUILogic.h"
#include "tables/StdManual.h"
#include "tables/StdManualAward.h"
#include "tables/StdManualAwardType.h"
#include "tables/StdManualCatalog.h"
#include "tables/StdManualChapter.h"
#include "tables/StdManualPage.h"
#include "tables/StdTaskManage.h"

void BookSide::Action::Show(const std::string& text, bool isLit, std::function<void()> action) {
  SetRootActive(true);
  act = std::move(action);
  mSelf.SetText(text);
  mFace->normalSprite = isLit ? "primary" : "secondary";   // grey ones tell why
}

void BookSide::Clear() {
  for (const auto* label : {&mHead, &mTitle, &mContent, &mNote, &mPrice, &mFooter}) (*label)->text = "";
  mPicture.SetActive(false);
  mPriceIcon.SetActive(false);
  mFirst->SetRootActive(false);
  mNormal->SetRootActive(false);
  mGrand->SetRootActive(false);
  mLineList.SetActive(false);
  mAim.SetActive(false);
  mAwards.Fill(0, [](Common2023Item&, int) {});
}

// Rules may hold a text itself instead of its key. There, too, a backslash and an n begin a line.
static std::string InLines(const LocalText& text) { return Replace(ToText(text), "\\n", "\n"); }

void BookSide::Show(const Row<StdManualPage>& row) {
  Clear();
  if (!row) return;
  const StdManualPage& page = *row;
  auto& screen = Owner<HandBookUILogic>();
  const bool isFinished = Datas<Handbook>().IsManualFinished();
  mHead->text = InLines(page.headText);
  mTitle->text = InLines(page.titleText1);
  mContent->text = InLines(page.content);
  mNote->text = InLines(page.bottomText);
  mFooter->text = page.page_footer;
  const int catalog = page.catalog_id, chapter = page.chapter_id;
  switch (KindOf(page)) {
    case BookPage::Finished:
      if (isFinished) mFirst->Show(Localise("ID_Manual_GoToReward"), true, [&screen] { screen.JumpToFinishPage(); });
      break;
    case BookPage::Cover:
      mTitle->text = page.headText;
      mHead->text = "";
      mFirst->Show(Localise("ID_Manual_ClickToFlip"), true, [&screen] { screen.RightNextPage(); });
      break;
    case BookPage::Main:
      if (const auto row = FindMetaData<StdManualCatalog>(catalog)) {
        mPicture.SetActive(true);
        mPicture->spriteName = "poster/" + ToText(row->pic);
        mTitle->text = row->catalogName;
      }
      break;
    case BookPage::Point: ShowChapters(page); break;
    case BookPage::Chapter: ShowOpening(page); break;
    case BookPage::ChapterRewards:
      ShowAwardTitle(page);
      ShowAwards(GetManualCatalogChapterAllAward(catalog, chapter, false));
      break;
    case BookPage::Tasks: ShowTasks(page); break;
    case BookPage::Reward: ShowClaim(page, ManualAward_Normal); break;
    case BookPage::GoldReward: ShowClaim(page, ManualAward_Bought); break;
    case BookPage::FinishReward: ShowChoice(page); break;
    case BookPage::BookFinished:
      mTitle->text = Localise(isFinished ? "ID_ManualFinished" : "ID_ManualFinsihTips");
      break;
    case BookPage::BookReward: ShowClaim(page, ManualAward_Normal); break;
    default: break;
  }
}

constexpr Colour4 kDone = ColourOf(0x63, 0xd9, 0x8c), kOpen = ColourOf(0xf3, 0xf7, 0xfb);

void BookSide::ShowChapters(const StdManualPage& page) {
  const auto chapters = GetManualChaptersByCalalog(page.catalog_id);
  auto& screen = Owner<HandBookUILogic>();
  mLineList.SetActive(true);
  mLines.Fill(chapters.size(), [&](Line& line, int i) {
    const bool isDone = Datas<Handbook>().IsManualChapterIsFinished(page.catalog_id, chapters[i]->ID);
    line.mText->text = Format("{0}. {1}", i + 1, chapters[i]->chapterName);
    line.mText->color = isDone ? kDone : kOpen;
    line.mFinish.SetActive(isDone);
    line.mEffect.SetActive(false);
    line.act = [&screen, id = chapters[i]->ID] { screen.SetSelectedChapterId(id); };
  });
}

void BookSide::ShowOpening(const StdManualPage& page) {
  const auto& book = Datas<Handbook>();
  const bool canOpen = book.CheckManualBtnsState(page.catalog_id, page.chapter_id, 0, 0) == ManualState_Available;
  auto& screen = Owner<HandBookUILogic>();
  mFirst->Show(Localise("ID_Manual_OpenChapter"), canOpen,
               [&screen, row = Row<StdManualPage>(&page)] { screen.OpenChapter(*row); });
}

void BookSide::ShowTasks(const StdManualPage& page) {
  const auto section = FindMetaData<StdManual>(page.manual_id);
  if (!section) return;
  const auto& book = Datas<Handbook>();
  const auto tasks = GetManaualTaskList(page.pageNum < 2 ? section->task_manager_group1 : section->task_manager_group2);
  auto& screen = Owner<HandBookUILogic>();
  bool hasNew = false;
  mLineList.SetActive(true);
  mLines.Fill(tasks.size(), [&](Line& line, int i) {
    const int needed = tasks[i]->ConditionP1, progress = book.GetManualTaskProgress(page.manual_id, tasks[i]->protoID);
    const bool isDone = progress < 0 || progress >= needed;
    line.mText->text = Format("{0} ({1}/{2})", tasks[i]->taskName, isDone ? needed : progress, needed);
    line.mText->color = isDone ? kDone : kOpen;
    const bool isNew = screen.IsOpen() && book.IsManualTaskFinishEffect(tasks[i]->protoID);
    line.mFinish.SetActive(isDone);
    line.mEffect.SetActive(isNew);
    hasNew |= isNew;
    line.act = nullptr;
  });
  if (hasNew) screen.ForgetFinishedTasks();
  const float share = book.GetManualFinishedProgress(section->catalog_id, section->chapter_id);
  const std::string head = InLines(page.headText), part = InLines(page.titleText2);
  mHead->text = Format(head.empty() || part.empty() ? "{0}{1}" : "{0}  ·  {1}", head, part);
  mNote->text = Format("{0}{1}%", Localise("ID_Manual_FinishProgress"), std::ceil(WithoutNoise(share * 100, 2)));
}

// Rewards

static void ShowAward(Common2023Item& cell, const StdManualAward& award) {
  cell.UpdateData(award.itemID, ToText(award.num));
}
void BookSide::ShowAwards(const Awards& awards) {
  mAwards.Fill(awards.size(), [&](Common2023Item& cell, int i) { ShowAward(cell, *awards[i]); });
}
void BookSide::ShowAwardTitle(const StdManualPage& page) {
  if (const auto chapter = FindMetaData<StdManualChapter>(page.chapter_id))
    mTitle->text = Localise("ID_Manual_FinishAwardTitle", chapter->chapterName);
}
void BookSide::ShowSectionAwards(const StdManualPage& page, const Awards& awards) {
  const Awards main = GetManualCatalogChapterAllAward(page.catalog_id, page.chapter_id, ManualAward_Bought, false);
  if (main.empty()) return ShowAwards(awards);
  mAim.SetActive(true);
  ShowAward(*mMain, *main[0]);
  mSectionAwards.Fill(awards.size(), [&](Common2023Item& cell, int i) { ShowAward(cell, *awards[i]); });
}
void BookSide::ShowPrice(int price, int shown, int currency) {
  mPriceIcon.SetActive(price > 0);
  if (price <= 0) return;
  mPrice->text = shown == price ? ToText(price) : Format("{0}  [7c93a8][s]{1}[/s][-]", price, shown);
  GameUtil::SetCurrency(&*mPriceIcon, currency);
}
void BookSide::ShowClaim(const StdManualPage& page, int award) {
  const auto& book = Datas<Handbook>();
  const bool isGold = award == ManualAward_Bought, isBook = KindOf(page) == BookPage::BookReward;
  const auto section = FindMetaData<StdManual>(page.manual_id);
  const auto offers = section ? FindMetaData<StdManualAwardType>(section->award_type_id) : Row<StdManualAwardType>();
  if (!offers) return;
  ShowAwardTitle(page);
  const Awards awards = GetManaualAwardList(GetManualAwardByType(offers, ManualAward_Normal, isGold));
  isBook ? ShowAwards(awards) : ShowSectionAwards(page, awards);
  if (page.canGet <= 0 && !isBook) return;
  if (isGold) ShowPrice(offers->and_currency_num_2, offers->and_currency_num_show_2, offers->and_currency_type_2);
  const bool isClaimed = book.IsManualAwardRecived(page.manual_id, award);
  const bool canClaim = isBook ? book.IsManualFinished()
                               : book.CheckManualBtnsState(page.catalog_id, page.chapter_id, page.section_id, award) ==
                                     ManualState_Available;
  auto& screen = Owner<HandBookUILogic>();
  mFirst->Show(Localise(isClaimed ? "ID_Manual_HasRecive"
                        : isGold  ? "ID_Manual_GoldRecive"
                                  : "ID_Manual_NormalRecive"),
               canClaim && !isClaimed,
               [&screen, row = Row<StdManualPage>(&page), award] { screen.Claim(*row, award); });
}
// The end of a chapter offers two rewards, of which one can be had.
void BookSide::ShowChoice(const StdManualPage& page) {
  const auto& book = Datas<Handbook>();
  const auto section = FindMetaData<StdManual>(page.manual_id);
  const auto offers = section ? FindMetaData<StdManualAwardType>(section->award_type_id) : Row<StdManualAwardType>();
  if (!offers) return;
  Awards awards = GetManaualAwardList(GetManualAwardByType(offers, ManualAward_Bought, false));
  const Awards grand = GetManaualAwardList(GetManualAwardByType(offers, ManualAward_Bought, true));
  if (awards.size() > 1) awards.resize(1);
  if (!grand.empty()) awards.push_back(grand[0]);
  ShowAwards(awards);
  ShowPrice(offers->or_currency_num_2, offers->or_currency_num_show_2, offers->or_currency_type_2);
  const bool isOpen = book.IsManualCatalogChapterFinished(page.catalog_id, page.chapter_id, page.section_id) &&
                      book.IsManualCatalogChapterOpened(page.catalog_id, page.chapter_id);
  const bool isNormal = book.IsManualAwardRecived(page.manual_id, ManualAward_Normal),
             isGold = book.IsManualAwardRecived(page.manual_id, ManualAward_Bought), isFree = !isNormal && !isGold;
  auto& screen = Owner<HandBookUILogic>();
  const Row<StdManualPage> row(&page);
  mNormal->Show(Localise(isNormal ? "ID_Manual_HasRecive" : "ID_Manual_FinishNormalRecive"), isOpen && isFree,
                [&screen, row] { screen.Choose(*row, ManualAward_Normal); });
  mGrand->Show(Localise(isGold ? "ID_Manual_HasRecive" : "ID_Manual_FinishGoldRecive"), isOpen && isFree,
               [&screen, row] { screen.Choose(*row, ManualAward_Bought); });
}
