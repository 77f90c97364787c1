// A commander on a card: the player's own with level, stage and clothes, others as silhouettes with what they ask for.
// Fragment `CommanderCard`. Derive from it for another touch.
#pragma once
#include "crew/CommanderItem.h"

struct StdMemberProp;

class CommanderListCell : public GUIGridCell {
 public:
  void ReloadData(const Row<StdMemberProp>& commander, bool showRecommend);   // none: an empty place

 protected:
  virtual void OnClickCellButton();   // opens all about him
  Row<StdMemberProp> mMemberProp;
  Ref<PROTO_MEMBER::TMemberProp> mMember;   // none: he isn't engaged

 private:
  void ShowOwn();
  void ShowOffer();

  Node mCommonder{this, "Commonder"}, mRedPoint{this, "RedPoint"}, mRecommend{this, "Recommend"};
  Child<Texture> mIcon{this, "Icon"}, mPieceIcon{this, "PieceIcon"};
  Child<Sprite> mQualitySprite{this, "QualitySprite"}, mStageSprite{this, "StageSprite"}, mCover{this, "CoverSprite"};
  Child<Sprite> mItemBackground{this, "ItemBackground?"}, mRecommendIcon{this, "RecommendIcon"};
  Child<Label> mName{this, "Name"}, mLevelLabel{this, "LevelLabel"}, mPieceNum{this, "PieceNum"};
  GUIGrid<CellCommanderEquip> mEquips{this, "grdCommanderEquips?", "cellCommanderEquip"};
  Click mClick{this, ".", [this] { OnClickCellButton(); }};
};
