// The wishing pool: the player chooses what he wishes for; then it lies behind one of the presents in a room, and each
// that he opens costs wish points.
#pragma once
#include "engine/scene/routine.h"
#include "handlers/minigames/wish_pool.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"
#include "ui/reveals/SpecialGoodsBase.h"

struct StdWishItem;

int WishesLeft(const StdWishItem& wish);   // -1: as many as he likes

class PromisePoolFrameUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

  struct Granted : SpecialGoodsBase {   // what he wished for
    Granted() : SpecialGoodsBase("ID_PromisePoolGetItem") {}
  };

 private:
  struct PromiseItem : SimpleItemBase {
    void Show(const StdWishItem& wish);
    void OnPress(SceneObject& pressed, bool isPressed) override;
    Node mSelect{this, "Select"}, mDone{this, "Done"};
    int mWish = 0;
  };
  struct PromiseRewardItem : SimpleItemBase {   // a present, until it is opened
    void Show(std::uint32_t place);
    void OnOpen() { Owner<PromisePoolFrameUILogic>().OpenPresent(mPlace); }
    Node mPresent{this, "Present"}, mFound{this, "BGSprite"};
    Click mOpen{this, "Present", &PromiseRewardItem::OnOpen};
    std::uint32_t mPlace = 0;
  };

  void ShowChoice();
  void ShowWish();
  void ShowRoom();
  void OnTab(int) {
    mWish = 0;
    ShowChoice();
  }
  void OnWish();
  void OpenPresent(std::uint32_t place);
  void OnHit(const PROTO_WISHPOOL::TSM_WISHPOOL_HIT& hit);
  Routine ShowGranted(SpecialGoodsItemData prize);
  void OnGiveUp();
  void OnClickHelp();

  int mWish = 0;                 // chosen in the list
  bool mIsGranting = false;      // a wish has come true: the page goes on a second after its card is gone
  List<int> mTabs;               // their types
  List<std::uint32_t> mPlaces;   // where presents lie, from 0

  Child<Label> mTitle{this, "Title", "ID_PromisePool"}, mPoints{this, "Points"};
  Node mChoice{this, "Choice"}, mRoom{this, "Room"};
  Page<Granted> mGranted{this, "Granted"};
  TagUI<LabelledTag> mTags{this, "Choice/Tabs", &PromisePoolFrameUILogic::OnTab};
  GUIGrid<PromiseItem> mWishes{this, "Choice/Wishes"};
  Slot<SimpleItemBase> mChosen{this, "Choice/Chosen"};
  Child<Label> mDescription{this, "Choice/Description"}, mPrice{this, "Choice/Price"}, mLeft{this, "Choice/Left"};
  GUIGrid<PromiseRewardItem> mPresents{this, "Room/Presents"};
  Slot<SimpleItemBase> mTarget{this, "Room/Target"};
  Child<Label> mTargetName{this, "Room/TargetName"}, mTargetPrice{this, "Room/Price"}, mEnds{this, "Room/Ends"},
      mHowToEarn{this, "Room/HowToEarn"};
  Click mMakeWish{this, "Choice/WishButton", &PromisePoolFrameUILogic::OnWish, "ID_EnterPromisePool"};
  Click mGiveUp{this, "Room/GiveUpButton", &PromisePoolFrameUILogic::OnGiveUp, "ID_RichManRoomOverButton"};
  Click mHelp{this, "HelpButton", &PromisePoolFrameUILogic::OnClickHelp};
  Click mCloseButton{this, "CloseButton", &PromisePoolFrameUILogic::Close};
  WhileShown mState{this,
                    &PromisePoolFrameUILogic::ReloadDatas,
                    OnDelegateOnReceiveWishPoolInfo,
                    OnDelegateOnReceiveWishPoolTarget,
                    OnDelegateOnReceiveWishPoolReset,
                    OnDelegateOnReceivePoolWishValue};
  WhileShown mShot{this, &PromisePoolFrameUILogic::OnHit, OnDelegateOnReceiveWishPoolHit};
};
