// The ladder's best: three on a podium, each with a ship and a word of his own, or with the gifts that he was given.
#pragma once
#include "engine/widgets/effect_picture.h"
#include "rankings/SlidingRank.h"

enum KingsContent : std::uint32_t { KingsWord, KingsShip };   // what a king may choose: places in `custom_values`
std::string ContentOf(const RankRow& king, KingsContent which);
int ShipOf(const RankRow& king);   // that he shows: his choice, or the one of his place; 0: none

class KingRankLogic : public SlidingRank {
 public:
  using SlidingRank::SlidingRank;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;

 private:
  struct TopRankItem : GUIGridCell {
    void Show(const Ref<RankRow>& king);
    void OnClickTopItem();
    Child<Label> mRoleNameLabel{this, "RoleNameLabel"}, mFleetNameLabel{this, "FleetNameLabel"},
        mThekingIsSayings{this, "ThekingIsSayings"}, mLadderIntegralLabel{this, "LadderIntegralLabel"},
        mFlowerSpriteLabel{this, "FlowerSpriteLabel"}, mXieSpriteLabel{this, "XieSpriteLabel"};
    Child<Texture> mShipTexture{this, "ShipTexture"}, mHeadTexture{this, "HeadTexture"};
    Child<SkeletalFigure> mFigure{this, "HeadTexture/SpinAnimation"};
    Child<Sprite> mSportsSprite{this, "SportsSprite"};
    Node mFlowers{this, "Flowers"};
    Click mTouch{this, ".", &TopRankItem::OnClickTopItem};
    Ref<RankRow> mKing;
  };
  void ShowOwnPlace();
  void OnContent(const PROTO_RANKING::TSM_UPDATE_CUSTOM_CONTENT& news);

  Node mHeads{this, "Heads"}, mOwnRow{this, "OwnRankItem"};
  Child<Panel> mSheet{this, "Sheet"};
  Slot<TopRankItem> mFirst{this, "FirstPanel"}, mSecond{this, "SecondPanel"}, mThird{this, "ThirdPanel"};
  WhileShown mContents{this, &KingRankLogic::OnContent, NetDataReceiver_Depot::OnReceiveRankUpdateCustomContent};
};
