// A friend as all lists of the window show him: who he is, how close he stands, what binds him to the player, and
// whether he fights. A touch shows what can be done with him.
#pragma once
#include "social/friends/FriendBombBoxUILogic.h"
#include "ui/cells/PersonCard.h"

class FriendCard : public PersonCard {
 public:
  void ShowFriend(const Ref<FriendItemData>& item);

 protected:
  virtual EChackType LookType() const;                  // what the box offers
  virtual bool TellsBattle() const { return true; }   // that he is in one
  Ref<FriendItemData> mItem;

 private:
  void ShowBond();
  void OnClickFriendItem();

  Child<Label> mCohesion{this, "ConhesionValue"};
  Child<Sprite> mCohesionIcon{this, "CohesionIcon"};
  Child<Label> mBond{this, "RelationType"}, mBondLevel{this, "RelationLevel"}, mBondPage{this, "RelationLevelValue"};
  Click mRow{this, ".", &FriendCard::OnClickFriendItem};
};
