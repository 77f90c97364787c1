// Rewards as cards: dealt face down, then turned over one after another. A touch shows all at once; the next one
// closes.
#pragma once
#include "core/callback.h"
#include "ui/cells/Common2023Item.h"
#include "ui/cells/GainedItem.h"
#include "ui/common/OneByOne.h"
#include "ui/common/PopUp.h"
#include "ui/common/rewards/reward_list.h"

class GUITimer;

class ItemToastOneUILogic : public OneByOne<PopUp> {
 public:
  class ToastItem : public GainedItem<Common2023Item> {
   public:
    void Init() override;
    void UpdataItemData(const ItemToastData& data);     // face down
    void PlayDealCards(float delay, Callback landed);   // flies in from below
    void TweenRotation(float delay, Callback turned);   // one of the better cards glows first
    void Stop();
    void SkipAim();   // face up, at once
    const ItemToastData& Data() const { return mData; }
    bool Glows() const { return mEffectType != 0; }
    int Commander() const;   // of StdMemberProp; 0: it is none

   private:
    void After(float seconds, Callback action);
    void Turn();
    void OnTap();   // as a tap anywhere; who holds it reads what it is for
    void ShowFace();
    Node mTween{this, "Tween"}, mContent{this, "Content"}, mBack{this, "ItemBackground2"};
    Node mGlow{this, "Effect"}, mFlash{this, "Flash"};
    Ref<GUITimer> mWait;
    Callback mTurned;
    ItemToastData mData;
    int mEffectType = 0;   // 0: plain, 1: orange, 2: purple
  };
  struct Param {
    List<ToastData> toasts;
    std::string addedText;
    int soundId;   // of StdUiSound
    int rowNum;    // cards in a row
    bool isHeap;   // the same item twice is one card
  };

  void OnOpen(const Any& param) override;   // a Param
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnClose() override {}   // the back key does nothing

 private:
  void Deal();
  void ShowAdded(const std::string& text);
  void OnLanded();
  void OnTurned();
  void TurnNext();
  void Continue();
  void OnMask();
  void End();
  int Count() const { return mCards.Size(); }

  Child<Label> mGetItemsLabel{this, "GetItemsLabel", "ID_ItemToastOneUILogic_CongratsObtain"};
  Child<Label> mLblCloseTips{this, "LblCloseTips"}, mTextLeabel{this, "TextLeabel"};
  GUIGrid<ToastItem> mCards{this, "RewardGrid", "RewardItem"};
  GUIGrid<GainedItem<Common2023Item>> mAddedRewardGrid{this, "AddedRewardGrid", "AddedRewardItem"};
  Click mMask{this, "Mask", &ItemToastOneUILogic::OnMask};
  RewardList mRewards;
  int mLanded = 0, mNext = 0, mTurned = 0;   // cards that lie, that were told to turn, that are face up
  List<int> mFollowUps;                      // cards that wait for their own pop-up
  bool mIsPopUpDue = false;                  // the next of these opens in a moment
};
