// A long list whose rows come from the server page by page.
//   UIListManager<RankCell> mRanks{this, "RankGrid", &Ranking::ShowRank, &Ranking::AskForRanks};
// AskForRanks(int from) sends a request for the rows from that one on, counted from 0; when they have come,
// `mRanks.Fill(ranks.size());`. A list that shows only some of them also says how many have come:
// `mRanks.Fill(shown.size(), ranks.size());`. Pages may be of any size: the list has ended when one brings nothing new.
#pragma once
#include "ui/framework/gui_grid.h"

// Decides when to ask.
class PageAsker : public Tracked {
 public:
  explicit PageAsker(std::function<void(int from)> ask) : mAsk(std::move(ask)) {}
  void BeginFill(int count, int known);   // rows that are there, and that have come
  void EndFill();                         // asks now: the answer may be there at once, and fill the list again
  void Restart() { mAskedFrom = -1; }
  void OnShown(int row);       // asks before the last rows are reached; once, until the list is hidden
  void OnPulledPastBottom();   // asks again, every two seconds at most

 private:
  void AskOnce();
  void Ask();
  const std::function<void(int)> mAsk;
  int mCount = 0, mKnown = 0, mAskedFrom = -1;
  double mAskedTime = -2;
  bool mIsFilling = false, mIsReached = false;   // the end
};

template <class Cell>
class UIListManager : public GUIGrid<Cell> {
 public:
  template <class Screen, class Base>
  UIListManager(Screen* owner, const char* path, void (Base::*fillCell)(Cell& cell, int row),
                void (Base::*ask)(int from), const char* templateName = "Template")
      : GUIGrid<Cell>(
            owner, path,
            [this, owner, fillCell](Cell& cell, int row) {
              (owner->*fillCell)(cell, row);
              mPages.OnShown(row);
            },
            templateName),
        mPages([owner, ask](int from) { (owner->*ask)(from); }) {}

  void Fill(std::size_t count) { Fill(count, count); }
  void Fill(std::size_t count, std::size_t known) {
    mPages.BeginFill(int(count), int(known));
    GUIGrid<Cell>::Fill(count);
    Follow(this->GetParentScrollView(), mPages);
    mPages.EndFill();
  }
  void AskAnew() { mPages.Restart(); }   // at the next Fill
  void Restart() {                       // with rows of another kind
    mPages.Restart();
    Fill(0);
  }

 private:
  PageAsker mPages;
};
void Follow(Weak<ScrollView> view, PageAsker& pages);
