// The same for a battle of all against all: with the ship that was chosen, and the way out opens after a while.
#pragma once
#include "match/queue/GameMatchUILogic.h"

class GameEasyMatchUILogic : public GameMatchUILogic {
 public:
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  void OnGameStart();
  void OnClickIntroduce();
  Child<Texture> mShip{this, "ShipSprite"};
  Child<Sprite> mStar{this, "Star"};
  Child<Label> mShipName{this, "ShipNameLabel"}, mCanTimeTips{this, "CanTimeTips"};
  Click mTipsBtn{this, "DescBtn", &GameEasyMatchUILogic::OnClickIntroduce};
  WhileShown mFound{this, &GameEasyMatchUILogic::OnGameStart, OnGameMatchStart};
  double mOpens = 0;       // the way out
  bool mIsFound = false;   // a match
};
