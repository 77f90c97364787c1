// Draws what weapons and parts have in common.
#include "ships/equipment/ReplaceOffer.h"

#include "core/lookups/ship_grades.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "ui/framework/objects.h"

// Fills a cell with a thing's looks, or empties it again. ShowNothing turns off the signs that
// ShowThing turns on and clears the labels that have no node switched, so one cell can go back and
// forth between the two. The mask is more than a picture: IsSuitable reads it, so its answer
// belongs to whatever was shown last.
void ReplaceOffer::ShowThing(const Looks& looks) {
  mName->text = looks.name;
  mIcon.SetActive(true);
  mIcon->path = looks.icon;
  mStage.SetActive(true);
  mStage->spriteName = PlayerShipHelper::SetReplaceWeaponStage(looks.rank, looks.stars, 0);
  mRank.SetActive(true);
  mRank->spriteName = GameUtil::GetWeaponRankSprite(looks.rank, looks.stars);
  mStar.SetActive(true);
  mStar->spriteName = GameUtil::StarsName(looks.stars);
  mCurrent->text = PlayerShipHelper::GetRankColor(looks.rank, looks.stars, 0) + Localise("ID_CurRankTitle");
  mMaxRank->text = Localise("ID_MaxRankTitle");
  mMaxRankSign.SetActive(true);
  mMaxRankSign->spriteName = GameUtil::GetWeaponRankSprite(looks.highestRank, looks.stars);
  mOwn.SetActive(looks.isMounted);
  mOwnLabel.SetActive(looks.isMounted);
  mOwnLabel->text = Localise("ID_CurrentWeapon");
  mMask.SetActive(!looks.isSuitable);
}
// The mask goes off as well, so an empty cell counts as suitable.
void ReplaceOffer::ShowNothing() {
  for (const NodeMember* sign :
       std::initializer_list<const NodeMember*>{&mIcon, &mStage, &mRank, &mStar, &mMaxRankSign, &mOwn, &mMask})
    sign->SetActive(false);
  mName->text = mCurrent->text = mMaxRank->text = mOwnLabel->text = "";
}

void ReplaceOffer::PlayEffect() {
  // Rewinding first lets the effect run from its start even when it has been played before.
  for (const Weak<Tweener>& tween : mRoot->GetAll<Tweener>()) {
    tween->ResetToBeginning();
    tween->PlayForward();
  }
  Replay(mChangeAnimation);
}
