// A friend's row: who he is, how close he stands, and fuel that can be given and taken once a day.
#pragma once
#include "ui/cells/PersonCard.h"

class RelationFriendItem : public PersonCard {
 public:
  void UpdateFriendsItem(const Ref<FriendItemData>& item);

 private:
  void ShowFuel();
  void ShowBond();
  void ShowBattle();
  void OnClickFriendItem();
  void OnClickReceiveBtn();
  void OnClickHandselBtn();

  Child<Label> mFighting{this, "IsFighting"}, mServer{this, "FromServerLbl"}, mCohesion{this, "ConhesionValue"};
  Child<Sprite> mCohesionIcon{this, "CohesionIcon"};
  Child<Label> mBond{this, "RelationType"}, mBondLevel{this, "RelationLevel"}, mBondPage{this, "RelationLevelValue"};
  Click mReceive{this, "ReceiveButton", &RelationFriendItem::OnClickReceiveBtn};
  Click mHandsel{this, "HandselButton", &RelationFriendItem::OnClickHandselBtn};
  Click mRow{this, ".", &RelationFriendItem::OnClickFriendItem};
  Ref<FriendItemData> mItem;
};
