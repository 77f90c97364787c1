// A row of the friends' list: fuel that can be given and taken once a day, and which presents went to and fro today.
#pragma once
#include "social/friends/FriendCard.h"

class RelationFriendItem : public FriendCard {
 public:
  void UpdateFriendsItem(const Ref<FriendItemData>& item, std::uint32_t askedPresent);   // 0: none is asked for

 private:
  bool TellsBattle() const override;   // who lets others watch
  void ShowFuel(bool isAsking);
  void UpdateAskAndGiftPresent(std::uint32_t askedPresent);
  void PlayComradeLevelUpEffect();
  void OnClickReceiveBtn();
  void OnClickHandselBtn();
  void OnClickBtnAskPresentFlag();

  Child<Label> mServer{this, "FromServerLbl"};
  Child<Sprite> mAskedToday{this, "PresentFlagAsk"}, mGivenToday{this, "PresentFlagGift"};
  Node mLevelUp{this, "YRLA_ui_zhanyou_tishi"};
  Click mReceive{this, "ReceiveButton", &RelationFriendItem::OnClickReceiveBtn};
  Click mHandsel{this, "HandselButton", &RelationFriendItem::OnClickHandselBtn};
  Click mAsk{this, "BtnAskPresentFlag", &RelationFriendItem::OnClickBtnAskPresentFlag, "ID_Friend_FriendListBtnAskTxt"};
  std::uint32_t mAskedPresent = 0;
};
