// The port's camera: it flies in, glides under the finger, comes closer in one step, and goes to a building's door and
// back. And the buildings that it sees. The screen over the bay drives it, so it rests while that is away.
#pragma once
#include <map>
#include <memory>

#include "engine/scene/routine.h"
#include "port/place/BuildingController.h"
#include "port/place/NavalPortInputController.h"

class Camera;
struct PortView;
struct StdNPSkinBuild;

class NavalPortController : public Tracked {
 public:
  enum WATCH_CAMERA_STATE { NONE, INIT, FADING, GLIDING, GAZING, ZOOMING };   // GLIDING: it is free

  static NavalPortController& GetController();
  void OnUpdate();

  WATCH_CAMERA_STATE GetWatchState() const { return watchState; }
  bool GetCameraStateFree() const;   // and no clouds close over it
  bool IsBusy() const;               // it goes to a door, or away: the port's buttons rest
  // The flight has ended since the port was entered.
  bool GetEnterNaval() const { return bEnterNaval; }
  void SetEnterNaval(bool hasEntered);
  static bool IsPlayerNavalPort();   // the player's own is shown

  void FadeInTarget();    // the flight over the water
  void FadeOutTarget();   // and back; then the screen on top closes
  void EnterBuilding(int buildingId);
  void GoToBuilding(int buildingId);   // from wherever the player is, as soon as it can
  void ExitBuilding();
  void ZoomIn();
  void ZoomOut();
  void MoveWatchTarget(glm::vec2 finger);   // by how much it moved

  void LocateNavalBuildings();   // in a new scene
  void ForgetPort();             // its scene has ended, wherever the view was just then
  Weak<BuildingController> GetBuilding(int buildingId) const;
  int GetBuildingType(Weak<SceneObject> body) const;   // 0: nothing that one can enter
  void Show(const PortView& port);                     // models and signs of all
  void Show(const PortView& port, int buildingId);
  void TryOn(const StdNPSkinBuild& skin);   // on its building, seen from where it looks best
  void EndTrying();

  static bool BuildQueueCanLikeInGuide();   // for the port's guide

 private:
  struct View {
    glm::vec3 eye{0}, look{0};
  };
  SceneObject& Eye() const;
  void Look(const View& view);
  void Fly();
  void MoveStraight();
  void Glide();
  void Begin(WATCH_CAMERA_STATE state, const View& to);
  void Settle();
  void GoNextDoor(int building);
  Routine BeginFlight();
  glm::vec3 Ahead() const;
  glm::vec3 ClampBounds(glm::vec3 place) const;
  void HammerNowAndThen();

  WATCH_CAMERA_STATE watchState = NONE;
  bool bEnterNaval = false, mZoomed = false, mLeaves = false;
  int mTries = 0;                 // a building that wears something on trial
  std::string mTriedFrom;         // how that asks to be seen
  int buildType = 0, mNext = 0;   // that is entered; that will be once the port is there
  View mFrom, mTo, mBefore;       // of the straight move; where to return to from a building
  glm::vec3 lookAtPositon{0}, slideTargetPosition{0}, velocity{0};
  float moveTime = 0, mFlown = 0, mHammerTime = 0;   // seconds
  NavalPortInputController mInputController{*this};
  std::map<int, std::unique_ptr<BuildingController>> mBuildings;
};
