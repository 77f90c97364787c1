// Who sits at a seat: his face, beans, cards left, what he bid, and what can be thrown at him.
#pragma once
#include "engine/widgets/effect_picture.h"
#include "minigames/cards/land_round.h"
#include "ui/framework/screen.h"

struct StdDDZFastBuy;

// A strip of things to throw, below a face that was touched.
class LandClassicPnlPropsUI : public GUIGridCell {
 public:
  void Init() override;
  void OpenUI(std::uint32_t seat);
  void HideUI() { SetRootActive(false); }

 private:
  struct PropItem : GUIGridCell {
    void Show(const StdDDZFastBuy& offer);
    void OnClick();
    Child<Texture> mTexIcon{this, "TexIcon"};
    Child<Label> mLblNum{this, "LblNum"}, mLblName{this, "LblName"}, mLblPrice{this, "LblPrice"};
    Child<Sprite> mSprCostIcon{this, "SprCostIcon"};
    Click mClick{this, ".", &PropItem::OnClick};
    int mOffer = 0;
    std::string mRead;   // its price; empty: he has one
  };
  std::uint32_t mSeat = 0;
  Child<Sprite> mSprBg{this, "SprBG"};
  Click mMask{this, "SprBG", &LandClassicPnlPropsUI::HideUI};
  GUIGrid<PropItem> mProps{this, "Grid", "item"};
};

class LandPlayerInfo : public GUIGridCell {
 public:
  void Clear();
  void Show(const CardSeat& seat);   // all but the money
  void SetHead(int headSkinId);
  void SetMoney(std::int64_t beans);
  void SetCardName(const std::string& name) { mLblName->text = name; }
  void SetCountDown(int seconds);   // 0: none
  void ShowLootTimes(int bid);      // a bid; -1: he passes; -2: nothing
  void ShowMultiple(int multipleAdd);
  void ShowReport(int change, std::int64_t now);   // how many beans he won or lost
  void ShowBombEffect(CardPlace place);
  void HidePnlProps();
  Weak<SceneObject> Face() const { return mTexHead; }
  enum { Passes = -1, Nothing = -2 };

 private:
  void OnTexHeadClick();
  std::uint32_t mSeat = 0;
  bool mIsTaken = false;
  Weak<SceneObject> mBomb;
  Child<Texture> mTexHead{this, "TexHead"};
  Child<SkeletalFigure> mFigure{this, "TexHead/SpinAnimation"};
  Node mSprHeadMask{this, "SprHeadMask"}, mSprLandLordFlag{this, "SprLandlordFlag"}, mLblTrustee{this, "LblTrustee"},
      mSprTime{this, "SprTime"}, mLeft{this, "Left?"};   // how many cards: the player sees his own
  Child<Label> mLblNum{this, "LblNum"}, mLblName{this, "LblName"}, mLblCountDown{this, "LblCountDown"},
      mLblCardCount{this, "LblCardCount?"}, mTrusteeText{this, "LblTrustee", "ID_PokerGame_Trusteeing"};
  Child<Label> mReportBeans{this, "LblReportBeans"};
  Node mLootTimes{this, "LootTimes"}, mSprPass{this, "SprScorePass"};
  Child<Sprite> mSprScore{this, "SprCallScore"}, mSprAddMultipleFlag{this, "SprAddMultipleFlag"};
  Slot<LandClassicPnlPropsUI> mPnlProps{this, "PnlProps?"};
  Click mHeadClick{this, "TexHead", &LandPlayerInfo::OnTexHeadClick};
};
