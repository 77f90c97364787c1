// Zones of the sea that both sides fight over, as this client shows them: a buoy that flies its owner's colour, and a
// ring of lights on the water that fills while somebody takes the zone. Some are taken in several stages.
#pragma once
#include "engine/lang.h"
#include "engine/scene/scene_object.h"

namespace PROTO_ARENA_LOGIC {
struct TSM_FLAG_BELONG;
struct TSM_FLAG_UPDATE;
struct TSM_FLAG_UPDATE_MULTISTAGE;
struct TSM_INIT_FLAG;
struct TSM_INIT_FLAG_MULTISTAGE;
}

class CampFlag : public Tracked {
 public:
  struct Data {
    int index = -1;
    std::string name;
    glm::vec3 place{0};
    float radius = 1;      // units
    List<float> seconds;   // that it takes, for each stage
  };
  explicit CampFlag(const Data& data);
  CampFlag(const CampFlag&) = delete;

  int GetFlagIndex() const { return mData.index; }
  const std::string& FlagIcon() const { return mData.name; }   // a letter
  glm::vec3 Position() const { return mData.place; }
  float Radius() const { return mData.radius; }
  int Owner() const { return mOwner; }     // a camp; 0: nobody
  int CampID() const { return mCampID; }   // who takes it
  bool IsSuspended() const { return mIsSuspended; }
  float Progress() const;   // 0 to 1; goes on between two reports

  void SetOwner(int camp);   // whoever took it has done so
  void UpdateProgress(int camp, float seconds, int stage, bool isSuspended);
  void UpdateFlag();   // in each frame

 private:
  const Data mData;
  Weak<SceneObject> mFlag, mRedPackage;
  int mOwner = 0, mCampID = 0, mStage = 0;
  float mProgress = 0;   // seconds
  bool mIsSuspended = true;
};

class ArenaFlags {
 public:
  const List<Ref<CampFlag>>& GetAllFlags() const { return mFlags; }     // in order of arrival
  Ref<CampFlag> GetCampFlag(int index) const;                           // by unit; none: there is no such flag
  void CreateFlag(const Ref<PROTO_ARENA_LOGIC::TSM_INIT_FLAG>& flag);   // a known one stays
  void CreateFlag(const Ref<PROTO_ARENA_LOGIC::TSM_INIT_FLAG_MULTISTAGE>& flag);
  void UpdateFlag(const PROTO_ARENA_LOGIC::TSM_FLAG_UPDATE& update);
  void UpdateFlag(const PROTO_ARENA_LOGIC::TSM_FLAG_UPDATE_MULTISTAGE& update);
  void UpdateBelong(const PROTO_ARENA_LOGIC::TSM_FLAG_BELONG& owner);
  void UpdateFlags();

 private:
  List<Ref<CampFlag>> mFlags;
};
