// The ships that the lottery offers, out at sea before the harbour. Each of its pages brings the camera to its own
// ships; then a finger swings it a little. Ends with the harbour's scene.
#pragma once
#include <map>

#include "battle/ships/SimpleShipController.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"

class DepotCameraFollow;

class DrawCardsController : public Component {
 public:
  static DrawCardsController& Instance();                  // in the harbour's scene
  static inline bool (*sIsPageOpen)(int page) = nullptr;   // the lottery tells; none: all are
  static Weak<DrawCardsController> Shown();                // none while the camera is the harbour's

  Routine InitCardModel();   // makes the ships of all pages, one in each frame. Once.
  void InitUpShipActive();   // ships of closed pages go
  void SetLotteryUpShipActive(int page, bool isShown);
  void UpdateUpShipActive(int page);              // its ships are seen, and those of pages that are open and go with it
  void SwitchCameraView(int page, bool atOnce);   // otherwise the camera flies there
  static void Revert();                           // back to the harbour
  void OnUpdateCamera(DepotCameraFollow& camera);   // in each frame, while it is shown
  void LateUpdate() override;

 private:
  struct UpShip {
    int id;
    glm::vec3 place, angles;
    float scale;
  };
  struct Page {
    glm::vec3 eye{0}, eyeAngles{0}, centre{0};
    List<UpShip> offered;
    List<int> excluded;   // pages whose ships lie in the way
    List<Weak<SimpleShipController>> ships;
  };
  void InitLotterUpShipData();
  bool IsSeen(int page) const;   // beside the one that is shown
  static void Show(const Page& page, bool isShown);
  void Fly(SceneObject& eye);
  void Swing(SceneObject& eye, float degrees);

  std::map<int, Page> mPages;
  int mPage = 0;   // that is shown
  bool mIsPlayerDrawCards = false, mIsCreated = false, mIsFlying = false;
  glm::vec3 mTargetPosition{0}, mTargetRotation{0}, mPivot{0};
  float mWay = 0;      // of the flight
  float mDrag = 0;     // degrees a second
  float mMiddle = 0;   // the heading that it swings round, in degrees
};
