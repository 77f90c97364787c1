// Packs of events, by shelf: one with a large picture, a chain of which each opens the next, or one that the player
// fills.
#pragma once
#include "data/global/shops/chain_packs.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

class NewChainPackageFrameUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;   // a Row<Std_ALLGift_Classify>: its tab, or one of the events there
  void ReloadDatas() override;
  void OnUpdate() override;   // the time that is left

 private:
  struct Shelf : LabelledTag {
    void Selected(bool isChosen) override;
    Child<Sprite> mIcon{this, "Icon"};
    std::string icon;
  };
  struct Link : TagItem {
    void Selected(bool isChosen) override { mSelect.SetActive(isChosen); }
    Child<Label> mName{this, "PackageName"};
    Node mSelect{this, "Select"}, mFinish{this, "Finish"};
  };
  struct Place : TagItem {
    void Show(const List<Row<StdFeelPack>>& options, int chosen);
    void Selected(bool isChosen) override { mSelect.SetActive(isChosen); }
    Node mSelect{this, "Select"}, mEmpty{this, "BGADDSprite"};
    Child<Sprite> mFace{this, "BG1"};
    Child<Texture> mIcon{this, "ItemIcon"};
    Child<Label> mName{this, "PackageName"}, mCount{this, "Count"};
  };
  struct Prize : GUIGridCell {
    void OnChoose();
    Slot<SimpleItemBase> mItem{this, "Item"};
    Click mChoose{this, "Choose", &Prize::OnChoose};
  };
  void OnShelf(int index);
  void OnEvent(int index);
  void OnLink(int index);
  void OnPlace(int) { ShowContents(); }
  void OnClickBuy();
  void ChooseFirst();   // that can be bought
  void ShowPack();
  void ShowContents();
  void ShowTime();
  ChainPackKind Kind() const;

  TagUI<Shelf> mShelves{this, "ShelfGrid", &NewChainPackageFrameUILogic::OnShelf};
  TagUI<LabelledTag> mEvents{this, "EventGrid", &NewChainPackageFrameUILogic::OnEvent};
  Node mPanel{this, "Pack"}, mContents{this, "Contents"};
  Child<Texture> mPicture{this, "AdvertisementTex"};
  Child<Label> mTitle{this, "TitleLabel"}, mAbout{this, "NowCostDesc1"}, mWorth{this, "NowCostDesc2"},
      mDates{this, "ActiveTimeValue"}, mTimeLeft{this, "ActiveTimeLabel"}, mLeft{this, "ActiveProgress"},
      mPrompt{this, "prompt"}, mRule{this, "ActiveDesc", "ID_ChainPackActiveDesc"};
  TagUI<Link> mLinks{this, "MultipleChain", &NewChainPackageFrameUILogic::OnLink, "PackageItem"};
  TagUI<Place> mPlaces{this, "OptionalGift", &NewChainPackageFrameUILogic::OnPlace, "OptionalItem"};
  GUIGrid<Prize> mPrizes{this, "RewardGrid", "RewardItem"};
  Click mBuyButton{this, "BuyButton", &NewChainPackageFrameUILogic::OnClickBuy};

  int mPrimaryType = 0;
  List<Row<Std_ALLGift_Classify>> mShownShelves;   // some end by the clock
  List<ChainEvent> mShownEvents;
  Row<Std_ALLGift_Classify> mShelf;
  ChainEvent mEvent;
  Row<StdChainPack> mPack;
  bool mCouldBuy = false, mGoesOn = false;   // the one in view; it was bought, and the next one follows once it is open
  double mTickAt = 0;
};
