// What flies, bursts and speaks at the card table.
#pragma once
#include "minigames/cards/LandPlayerInfo.h"
#include "minigames/cards/LandPokerCardItem.h"

class CardEffects : public GUIGridCell {
 public:
  using Cards = Game::Land::Cards;
  void Clear();
  // A play: called out, and shown by its kind. `row`: its cards on the table.
  void Play(const Cards& play, CardPlace place, CardRow& row, LandPlayerInfo& player);
  void ShowRocketReady(bool isShown);   // both jokers are raised
  void ShowSuperDouble(bool isShown);
  void Throw(int item, Weak<SceneObject> from, Weak<SceneObject> to);   // at somebody's face
  static void Say(const std::string& voice);

 private:
  void Shake(float strength);
  Routine Fly(int item, glm::vec3 from, glm::vec3 to);
  Routine Launch(CardPlace place, Weak<SceneObject> face);   // a rocket, to the middle of the table
  void ShowLine(CardPlace place, CardRow& row);
  void ShowOnly(Weak<SceneObject>& effect, const Node& anchor, const char* name, bool isShown);

  Weak<SceneObject> mPlane, mLine, mBomb, mRocket, mRocketReady, mSuperDouble;
  Node mMissileCard{this, "MissileCard"}, mBombCard{this, "BombCard"}, mAirEffct{this, "AirEffct"},
      mPropEffct{this, "PropEffctPre"}, mTable{this, "Table"};
};
