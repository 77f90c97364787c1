// What all screens of passes ask, and the cells that they share.
#pragma once
#include "data/global/carnival/carnival.h"
#include "ui/cells/PrizeCell.h"
#include "ui/lists/TagUI.h"

struct StdInvitation;

std::string NameOfPass(int group);
std::string DatesOfPass(int group, std::string_view pattern = "yyyy/MM/dd");   // empty: its activity isn't known
std::string TimeLeftOfPass(int group);                                         // the same
bool IsSoldForCurrency(const StdInvitation& track);                            // of the game, not for real money
std::string PriceOfTrack(const StdInvitation& track, bool isForCurrency);
std::string PriceToUnlock(int group);                            // its next track; empty: nothing has told it yet
bool BuyTrack(const StdInvitation& track, bool isForCurrency);   // false: the store lacks it, or he lacks the money
bool IsTrackLocked(const StdInvitation& track);                  // he hasn't paid for it yet
bool IsPassInMall(int group);                                    // its paid tracks are goods there
void OpenPassPurchase(int group);                                // of its paid tracks
bool MayUnlock(const StdInvitation& track);                      // else it names the track that comes first

// The head of a track: its name, and a lock until it opens. Where a track is sold by itself, a touch offers it.
class PeaksCombatPackItem : public GUIGridCell {
 public:
  void UpdateItem(const StdInvitation& track);

 private:
  void OnOffer();
  Child<Label> mDesc{this, "Desc"};
  Child<Sprite> mCard{this, "Card"};
  Node mLock{this, "Lock"};
  Click mOffer{this, "Offer?", &PeaksCombatPackItem::OnOffer};
  int mTrack = 0;
};

// What stands out on a track, with its picture.
class BestPrize : public GUIGridCell {
 public:
  void Show(const List<Row<StdInvitation>>& tracks);   // on the last of them

 private:
  Child<Label> mName{this, "TitleDesc3"};
  Child<Texture> mPicture{this, "BestPrize"};
};

// What a track brings besides the prizes of its levels.
class PassExtra : public GUIGridCell {
 public:
  void Show(const std::string& text, const std::string& icon);

 private:
  Child<Texture> mIcon{this, "ExterIcon"};
  Child<Label> mText{this, "ItemDesc"};
};
void ShowExtras(GUIGrid<PassExtra>& extras, const std::string& texts, const std::string& icons);   // "gift|ship_10105"

// What one level brings on one track. What is due can be touched: that claims all of the pass.
class PassStep : public GUIGridCell {
 public:
  void Show(const StdInvitation& track, int level);

 private:
  void OnClaim();
  GUIGrid<PrizeCell> mPrizes{this, "Rewards", "Item"};
  Click mClaim{this, "Claim", &PassStep::OnClaim};
  int mGroup = 0;
};

// All that a track brings between two levels; what is special stands by itself.
class PassRow : public GUIGridCell {
 public:
  void Show(const StdInvitation& track, int minLevel, int maxLevel, const std::string& title);

 private:
  void ShowItems(GUIGrid<PrizeCell>& cells, const List<CarnivalBigSignData>& items, bool isLocked);
  Child<Label> mDesc{this, "Desc"};
  Node mLock{this, "Lock"}, mSpecial{this, "Special"};
  GUIGrid<PrizeCell> mRewards{this, "RewardsGrid", "RewardItem"}, mSpecialRewards{this, "Special/Rewards", "Item"};
};

class PeaksTaskTagItem : public TagItem {
 public:
  void Show(const std::string& name, bool hasNews);
  void Selected(bool isChosen) override { mChosen.SetActive(isChosen); }

 private:
  Child<Label> mLabel{this, "TagLabel"};
  Node mChosen{this, "TagSp"}, mRedPoint{this, "RedPoint?"};
};
