// A developer's sea: in a scene that is played by itself, without a server, each of these puts a ship afloat where its
// object stands. Template: TestShip(kind=player ship=11012 hp=10000), also paint=1001, dived, sunk. Kinds: player,
// remote, watcher; depot and simple are ships on show, at the quay and by themselves. Keys do to her what battles do:
//   1 sunk   2 afloat again   3 struck   5 loses 100 hit points   4 6 7 8 notices of ships sunk
//   F1 the camera goes along with her next shell   F2 back
#pragma once
#include "engine/scene/scene_object.h"

class ShipController;

class TEST_ShipController : public Component {
 public:
  enum TEST_ShipType {
    TEST_Remote,
    TEST_Player,
    TEST_DepotPlayer,
    TEST_GameWatcher,
    TEST_SimpleShip
  } mType = TEST_Remote;
  int ProtoID = -1, DecalID = 0, HP = 10000;
  bool DiveDown = false, Die = false;
  Weak<ShipController> Controller() const { return mShipCtl; }
  void Update() override;
  void OnDestroy() override;

 private:
  void StartInit();
  bool IsOnShow() const { return mType == TEST_DepotPlayer || mType == TEST_SimpleShip; }
  Weak<ShipController> Show();
  Weak<ShipController> JoinBattle();
  void Obey(int key);
  Weak<ShipController> mShipCtl;
  bool mIsMade = false;
  int mHeld = 0;   // the key that is down; it acts when it is let go
};
