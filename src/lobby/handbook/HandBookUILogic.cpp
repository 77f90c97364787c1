// Turns pages, and asks for chapters and rewards.
#include "lobby/handbook/HandBookUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/guides/handbook.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "tables/StdManual.h"
#include "tables/StdManualAwardType.h"
#include "tables/StdManualCatalog.h"
#include "tables/StdManualPage.h"
#include "ui/framework/touch.h"

// Runs the open book: it keeps one place, made of catalogue, chapter and spread, draws the two
// pages that lie there and animates the way to another. Arrows, swipes, bookmarks and jumps build
// a target and pass it to GoTo, which starts PlayTurn; half way through, that routine changes
// mPlace and calls ReloadDatas to fill both sides. Opening, closing and turning share mTurn, so
// one can be stopped or waited for by the others. Requests for chapters and rewards go to the
// server, and the pages change when OnInfo, ReloadDatas or OnAward is told of the answer.
const TemplateOf<HandBookUILogic> kTemplate{"HandBookUIFrame"};

void HandBookUILogic::LoadResource() {
  // A second call must not get past here: the handlers below would be added again, and each drag
  // would count twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  auto& listener = EventListener::Get(*mBackground);
  listener.onDrag += {this, &HandBookUILogic::OnSwipe};
  listener.onDragEnd += {this, &HandBookUILogic::OnSwipeEnd};
}
void HandBookUILogic::OnOpen(const Any&) { mPlace = StartPlace(); }
void HandBookUILogic::ShowUI(const Any& param) {
  // Forgets a request from an earlier showing, so that a late answer to it doesn't move the book
  // in OnInfo.
  mOpening = 0;
  SendServerGetManualInfo();
  Screen::ShowUI(param);
  mTurn = PlayOpening();
}
void HandBookUILogic::HideUI() {
  // The routine may be waiting between two steps. Unless stopped, it would go on to open, fill or
  // close a book that is already hidden.
  if (mTurn) mTurn->Stop();
  SetOpen(false);
  Screen::HideUI();
}

void HandBookUILogic::OnClose() {   // who presses again doesn't want to look on
  // mIsOpen is false during the opening and again during the closing, so a press in either ends
  // the screen at once. Beyond this line mTurn holds a routine, because it is PlayOpening that
  // sets mIsOpen.
  if (!mIsOpen) return Close();
  mTurn->Stop();
  mTurn = PlayClosing();
}

// The cover lies on the right page. It folds to the spine, and the left page unfolds from there.
constexpr float kHalf = 0.25f;   // seconds
// kFolded leaves a fiftieth of the width: a page 300 wide is drawn 6 wide. kClosedAt is the place
// of the shut book, 284 units left of where it lies open.
constexpr glm::vec3 kFolded{0.02f, 1, 1}, kClosedAt{-284, 0, 0};
// Takes 0.7 s: 0.2 of waiting, 0.25 for the cover to fold and 0.25 for the left page to unfold.
// The book slides during the last 0.5, across both halves.
Routine HandBookUILogic::PlayOpening() {
  constexpr float kScreenOpens = 0.2f;   // seconds
  SceneObject& left = *mLeft->GetGameObject();
  SetOpen(false);
  mCover.SetActive(true);
  // HideUI can stop a routine half way and leave a page narrow or the book shifted, so each part
  // is put at its start before anything moves.
  mCover->scale = mRight->GetGameObject()->scale = glm::vec3(1);
  left.scale = kFolded;
  mBook->position = kClosedAt;
  co_await Seconds(kScreenOpens);
  TweenPosition::Begin(*mBook, 2 * kHalf, glm::vec3(0));
  TweenScale::Begin(*mCover, kHalf, kFolded);
  co_await Seconds(kHalf);
  mCover.SetActive(false);
  TweenScale::Begin(left, kHalf, glm::vec3(1));
  co_await Seconds(kHalf);
  // SetOpen turns on both arrows whatever the place, and ReloadDatas then hides the one that leads
  // nowhere. In the other order both would stay.
  SetOpen(true);
  ReloadDatas();
}
// The opening in reverse, in 0.5 s and without the wait. While it runs, GoTo refuses turns, since
// mTurn isn't over.
Routine HandBookUILogic::PlayClosing() {
  SceneObject& left = *mLeft->GetGameObject();
  SetOpen(false);
  TweenPosition::Begin(*mBook, 2 * kHalf, kClosedAt);
  TweenScale::Begin(left, kHalf, kFolded);
  co_await Seconds(kHalf);
  mCover.SetActive(true);
  TweenScale::Begin(*mCover, kHalf, glm::vec3(1));
  co_await Seconds(kHalf);
  Close();
}
void HandBookUILogic::SetOpen(bool isOpen) {
  mIsOpen = isOpen;
  mTabs.SetActive(isOpen);
  mNext.SetActive(isOpen);
  mPrevious.SetActive(isOpen);
  // Needed when closing too: it takes the finger away together with the tabs and arrows.
  PointAtCover();
}

// Some times he is shown how to begin.
void HandBookUILogic::PointAtCover() {
  // A reference, so the countdown below is kept in the handbook's data and not in this screen.
  int& times = Datas<Handbook>().manualPatticleShowTime;
  const bool isCover = mIsOpen && !mPlace.chapter && !mPlace.spread;
  // Acts on a change only, because ReloadDatas comes here at each redraw and would use up a
  // showing every time. With times at 2, reaching the cover spends one, redraws there none, and
  // coming back the second; after that no finger appears. Leaving the cover hides it even when
  // times is 0.
  if (isCover == mIsPointing || (isCover && times <= 0)) return;
  mIsPointing = isCover;
  if (!isCover) return mFinger.Hide();
  --times;
  mFinger.PointAt(mCoverButton);
}

void HandBookUILogic::ForgetFinishedTasks() {
  constexpr float kSeenFor = 2;   // seconds
  RegisteAndStartTimer(kSeenFor, {this, [] { Datas<Handbook>().CleanManualFinished(); }});
}

// Places

List<Spread> HandBookUILogic::Spreads() const {
  return mPlace.chapter ? SpreadsOfChapter(mPlace.catalog, mPlace.chapter) : SpreadsOfBook();
}
HandBookUILogic::Place HandBookUILogic::PlaceOf(int catalog) const {
  // Compares left pages only, which InPairs always fills. An unknown catalogue gives the empty
  // place, that is the cover.
  const List<Spread> spreads = SpreadsOfBook();
  for (int i = 0; i < int(spreads.size()); ++i)
    if (spreads[i].left->catalog_id == catalog) return {catalog, 0, i};
  return {};
}
static int SpreadWith(const List<Spread>& spreads, int section, BookPage kind, int number = 0) {   // -1: none
  // Either side may match, since the side of a page depends on how many lie before it. The right
  // one can be empty and is tested first. A number of 0 accepts any pageNum.
  const auto isIt = [&](const Row<StdManualPage>& page) {
    return page && page->manual_id == section && KindOf(*page) == kind && (number == 0 || page->pageNum == number);
  };
  for (int i = 0; i < int(spreads.size()); ++i)
    if (isIt(spreads[i].left) || isIt(spreads[i].right)) return i;
  return -1;
}
// The tasks that are to be done, or the reward that waits for them; else the cover.
HandBookUILogic::Place HandBookUILogic::StartPlace() const {
  const auto& book = Datas<Handbook>();
  if (!book.CurChapterID || book.IsManualFinished() ||
      book.IsManualChapterIsFinished(book.CurCatalogID, book.CurChapterID))
    return {};
  const List<Spread> spreads = SpreadsOfChapter(book.CurCatalogID, book.CurChapterID);
  const int section = book.CurManualID;
  const bool isFirstPageDone =
      book.GetManualFinishedProgress(book.CurCatalogID, book.CurChapterID, book.CurSectionID, 1) >= 1;
  // -1 passes the choice on to the next line. With the first page of tasks done but no second one
  // in the section, line two finds nothing and line three takes the first tasks page; if that is
  // missing too, the chapter starts at spread 0.
  int spread = book.IsCurManualTaskFinished() ? SpreadWith(spreads, section, BookPage::Reward) : -1;
  if (spread < 0 && isFirstPageDone) spread = SpreadWith(spreads, section, BookPage::Tasks, 2);
  if (spread < 0) spread = SpreadWith(spreads, section, BookPage::Tasks);
  return {book.CurCatalogID, book.CurChapterID, std::max(spread, 0)};
}

void HandBookUILogic::ReloadDatas() {
  constexpr Colour4 kDark{0.4f, 0.4f, 0.4f, 1};
  const List<Spread> spreads = Spreads();
  // Must come before the clamp, whose upper bound would be -1 here, below its lower one. Only the
  // two sides are blanked; arrows, bookmarks and mPlace stay as they were.
  if (spreads.empty()) {
    mLeft->Show(Row<StdManualPage>());
    return mRight->Show(Row<StdManualPage>());
  }
  // The number of spreads can shrink under a place, as an opened chapter loses its opening pages.
  // Spread 3 of a chapter that now has three becomes spread 2.
  mPlace.spread = std::clamp(mPlace.spread, 0, int(spreads.size()) - 1);
  const Spread& spread = spreads[mPlace.spread];
  // Turn changes the spread alone, so the catalogue is read again from the page. This marks the
  // right bookmark, and lets GoTo notice that a chosen one is already in view.
  mPlace.catalog = spread.left->catalog_id;
  mLeft->Show(spread.left);
  mRight->Show(spread.right);
  // Inside a chapter both arrows stay on, as Turn leads from either end to the catalogue. In a
  // book of five spreads, spread 0 has only the next arrow and spread 4 only the previous one.
  mPrevious.SetActive(mIsOpen && (mPlace.chapter || mPlace.spread > 0));
  mNext.SetActive(mIsOpen && (mPlace.chapter || mPlace.spread + 1 < int(spreads.size())));
  PointAtCover();
  const auto catalogs = GetManaualCataLogsList();
  mBookmarks.Fill(catalogs.size(), [&](ManualCataLogItem& cell, int i) {
    cell.catalog = catalogs[i]->ID;
    cell.mName->text = catalogs[i]->catalogName;
    // A locked bookmark is merely darkened; pressing it still turns to its catalogue.
    cell.mGround->color = cell.mName->color = Datas<Handbook>().IsManualChapterUnlock(cell.catalog) ? Colour4() : kDark;
    cell.mChosen.SetActive(catalogs[i]->ID == mPlace.catalog);
    cell.mFinished.SetActive(Datas<Handbook>().IsManualCatalogIsFinished(catalogs[i]->ID));
  });
}

// Turning. At both ends of a chapter lies its catalogue.

void HandBookUILogic::Turn(int by) {
  Place place = mPlace;
  place.spread += by;
  const int count = int(Spreads().size());
  // With three spreads in a chapter, a step on from spread 2 gives 3, which is out of range, and
  // the line below goes to the catalogue. Past the ends of the book itself nothing happens.
  if (place.spread >= 0 && place.spread < count) return GoTo(place);
  if (mPlace.chapter) GoTo(PlaceOf(mPlace.catalog));
}
// The catalogue can be left at 0, because ReloadDatas fills it in from the page it finds.
void HandBookUILogic::JumpToFinishPage() { GoTo({0, 0, int(SpreadsOfBook().size()) - 1}); }
void HandBookUILogic::SetSelectedChapterId(int chapter) {   // an opened one at its first tasks
  Place place{mPlace.catalog, chapter};
  const List<Spread> spreads = SpreadsOfChapter(mPlace.catalog, chapter);
  // Looks at left pages only. If none of them has tasks, or the chapter isn't opened, the place
  // keeps spread 0.
  const auto tasks =
      std::ranges::find_if(spreads, [](const Spread& one) { return KindOf(*one.left) == BookPage::Tasks; });
  if (Datas<Handbook>().IsManualCatalogChapterOpened(mPlace.catalog, chapter) && tasks != spreads.end())
    place.spread = int(tasks - spreads.begin());
  GoTo(place);
}
void HandBookUILogic::GoTo(const Place& place) {
  // A request during an animation is dropped, not queued; otherwise two routines would scale the
  // same pages at once.
  if (place == mPlace || (mTurn && !mTurn->IsOver())) return;
  mTurn = PlayTurn(place);
}

// One page folds to the spine, and the back of it unfolds on the other side.
Routine HandBookUILogic::PlayTurn(Place place) {
  constexpr float kHalf = 0.18f;   // seconds
  // Places compare by catalogue, then chapter, then spread. From {2, 0, 5} into {2, 1, 0} is
  // forwards although the spread falls, and the way back is backwards.
  const bool isForward = place > mPlace;
  SceneObject& folds = *(isForward ? *mRight : *mLeft).GetGameObject();
  SceneObject& unfolds = *(isForward ? *mLeft : *mRight).GetGameObject();
  TweenScale::Begin(folds, kHalf, {0.02f, 1, 1});
  co_await Seconds(kHalf);
  // The pages are exchanged while the folding one is at its narrowest. The routine has its own
  // copy of place, since the caller's local is gone by the time it resumes here.
  mPlace = place;
  ReloadDatas();
  // The side that folded is at full width again at once, already with its new page. The other side
  // now starts narrow and grows: forwards, that is the left one.
  TweenScale::Begin(folds, 0, glm::vec3(1));
  folds.scale = glm::vec3(1);
  unfolds.scale = {0.02f, 1, 1};
  TweenScale::Begin(unfolds, kHalf, glm::vec3(1));
  co_await Seconds(kHalf);
}
void HandBookUILogic::OnSwipeEnd(SceneObject&) {
  constexpr float kLeast = 50;   // units
  // Reads the sum and clears it in one step, so that a swipe too short to count adds nothing to
  // the next.
  const glm::vec2 way = std::exchange(mSwiped, glm::vec2(0));
  // A way of (-80, 30) turns forwards; (-80, 90) is mostly vertical and does nothing, nor does an
  // x of exactly 50.
  if (std::abs(way.x) > kLeast && std::abs(way.x) > std::abs(way.y)) Turn(way.x < 0 ? 1 : -1);
}

// Chapters and rewards

static bool IsAllowed(const StdManualPage& page, int section, int award) {
  // The question has a side effect: each state but the available one also raises a toast, so ask
  // once for each press.
  const int state = Datas<Handbook>().CheckManualBtnsState(page.catalog_id, page.chapter_id, section, award);
  if (state != ManualState_Available) ShowToast(GetManualStateText(state, page.catalog_id));
  return state == ManualState_Available;
}
void HandBookUILogic::OpenChapter(const StdManualPage& page) {
  if (!IsAllowed(page, 0, 0)) return;
  const auto sections = GetManualInfosByCatalog(page.catalog_id, page.chapter_id, 1);
  // Nothing turns yet. The chapter is noted so that OnInfo can tell the awaited answer from other
  // updates.
  mOpening = page.chapter_id;
  SendServerOpenManualInfo(sections.empty() ? 0 : sections[0]->ManualID);
}
void HandBookUILogic::OnInfo() {
  const auto& book = Datas<Handbook>();
  // An update that arrives before the chapter has become the current one only redraws, and the
  // request stays noted. Once it matches, the book goes there without a turn, and clearing
  // mOpening leaves the player's place alone afterwards.
  if (mOpening && mOpening == book.CurChapterID) {
    mPlace = StartPlace();
    mOpening = 0;
  }
  ReloadDatas();
}
void HandBookUILogic::OnAward() {
  // The final reward ends the book, so it folds up instead of being drawn again.
  if (Datas<Handbook>().IsManualFianlRewardRecived()) return OnClose();
  ReloadDatas();
}
// Mind the order: the server call takes the award first, then the section.
void HandBookUILogic::Send(int section, int award) { SendServerGetManualAward(award, section); }

static Row<StdManualAwardType> OffersOf(const StdManualPage& page) {
  // Two lookups, from section to award type. Either may fail, and the empty row then makes Claim
  // and Choose stop.
  const auto section = FindMetaData<StdManual>(page.manual_id);
  return section ? FindMetaData<StdManualAwardType>(section->award_type_id) : Row<StdManualAwardType>();
}
static std::string PriceText(int price) { return Format(" [f5fabf]{0}[-] ", price); }
void HandBookUILogic::Claim(const StdManualPage& page, int award) {
  // The reward of the whole book has no offers to look up and is asked for directly.
  if (KindOf(page) == BookPage::BookReward) return Send(page.manual_id, award);
  const auto offers = OffersOf(page);
  if (!offers || !IsAllowed(page, page.section_id, award)) return;
  if (award == ManualAward_Normal) return Send(page.manual_id, award);
  // The price comes from the and_ columns here but from the or_ ones in Choose, where taking one
  // reward rules out the other.
  const int currency = offers->and_currency_type_2;
  const std::string price = GameUtil::GetCurrencySymobls(currency) + PriceText(offers->and_currency_num_2);
  // The request waits for the player's consent. The function copies the section's id, so it
  // doesn't depend on the page still being there when he answers.
  ShowCostDialog(CostDialogData(Localise("ID_HandBook_ReciveNormalGoldTips", price), "", currency,
                                GameUtil::GetCurrencyNum(currency), Localise("ID_HandBookSureRecive"),
                                {this, [this, section = page.manual_id, award] { Send(section, award); }},
                                Localise("ID_Cancel")));
}
void HandBookUILogic::Choose(const StdManualPage& page, int award) {
  const auto& book = Datas<Handbook>();
  const auto offers = OffersOf(page);
  if (!offers || !IsAllowed(page, page.section_id, award)) return;
  const std::string normal = Localise("ID_Manual_FinishNormalRecive"), grand = Localise("ID_Manual_FinishGoldRecive");
  // Both kinds are tested whichever was pressed, since either one already taken settles the
  // choice.
  if (book.IsManualAwardRecived(page.manual_id, ManualAward_Normal) ||
      book.IsManualAwardRecived(page.manual_id, ManualAward_Bought))
    return ShowToast(Localise("ID_HandBook_ReciveTips", normal, grand));
  const int currency = offers->or_currency_type_2;
  // The normal reward is put to the player as a question too, because taking it gives up the
  // other; only the second wording names a price.
  const std::string question = award == ManualAward_Normal
                                   ? Localise("ID_HandBook_ReciveNormalTips", "[61ddc2]" + normal)
                                   : Localise("ID_HandBook_ReciveGoldTips", GameUtil::GetCurrencySymobls(currency),
                                              PriceText(offers->or_currency_num_2), "[61ddc2]" + grand);
  ShowCostDialog(CostDialogData(
      question, Localise("ID_HandBook_ReciveTips", "[61ddc2]" + normal + "[-]", "[61ddc2]" + grand + "[-]"), currency,
      GameUtil::GetCurrencyNum(currency), Localise("ID_HandBookSureRecive"),
      {this, [this, section = page.manual_id, award] { Send(section, award); }}, Localise("ID_Cancel")));
}
