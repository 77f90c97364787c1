// A friend as all lists of the window show him: who he is, how close he stands, what binds him to the player, and
// whether he fights. A touch shows what can be done with him.
#pragma once
#include "social/friends/FriendBombBoxUILogic.h"
#include "ui/cells/PersonCard.h"

class FriendCloseness : public GUIGridCell {
 public:
  void Show(const FriendItemData& item);   // to friends of other servers it isn't counted

 private:
  Child<Label> mValue{this, "ConhesionValue"};
  Child<Sprite> mIcon{this, "CohesionIcon"};
};

class FriendCard : public PersonCard {
 public:
  void ShowFriend(const Ref<FriendItemData>& item);

 protected:
  virtual EChackType LookType() const;                // what the box offers
  virtual bool TellsBattle() const { return true; }   // that he is in one
  Ref<FriendItemData> mItem;

 private:
  void ShowBond();
  void OnClickFriendItem();

  Slot<FriendCloseness> mCloseness{this, "."};
  Child<Label> mBond{this, "RelationType"}, mBondLevel{this, "RelationLevel"}, mBondPage{this, "RelationLevelValue"};
  Click mRow{this, ".", &FriendCard::OnClickFriendItem};
};
