// One report of where a unit is and where it will be in a moment, as it travels between clients and the battle server;
// and the curve that carries the drawn unit there.
#pragma once
#include <cstdint>
#include <glm/glm.hpp>

struct ShipMoveRemoteData {
  glm::vec3 TargetPosition{0};   // some tenths of a second ahead
  glm::vec3 CurPosition{0};
  std::uint32_t mBodyRotation = 0;                       // four angles, a byte each
  float MoveSpeed = 0;                                   // units a second
  int ShipIndex = -1, GroupIndex = -1, UnitIndex = -1;   // group and unit: of aircraft

  // x: 1 ahead, 90 astern, 0 at rest; y, z: heading and roll of the hull; w: heading of the guns. Degrees.
  glm::vec4 BodyRotation() const { return DecompressRotate(mBodyRotation); }
  void SetBodyRotation(glm::vec4 degrees) { mBodyRotation = CompressRotate(degrees); }
  int Direction() const;   // 1: ahead, -1: astern

  static std::uint8_t CompressRotate(float degrees);   // in steps of 1.4 degrees
  static float DecompressRotate(std::uint8_t angle);
  static std::uint32_t CompressRotate(glm::vec4 degrees);
  static glm::vec4 DecompressRotate(std::uint32_t angles);
};

// Replays reports: along a curve that starts where the unit is drawn, then straight on for as long as news may be late.
class MoveCurve {
 public:
  void Start(const ShipMoveRemoteData& report);   // without a curve: it only goes on straight
  void Start(const ShipMoveRemoteData& report, const glm::vec3 (&controls)[4], float seconds);
  // Of craft, which never lie still: from where it is drawn, and then on for as long as news may be late.
  void Join(const ShipMoveRemoteData& report, glm::vec3 place, glm::vec3 ahead);
  void GoOn(glm::vec3& place, float& speed, float seconds);
  void Stop() { mLeftTime = 0; }
  bool IsInterpMoving() const { return mLeftTime > 0.001f && mMoveTime > 0.001f; }
  float PredicTime() const { return mPredicTime; }   // seconds since the curve's end

  void Step(glm::vec3& place, float& speed, float seconds, int mostSteps);   // until it no longer leads backwards
  void InterpMove(glm::vec3& place, float& speed, float seconds);
  void PredicMove(glm::vec3& place, float& speed, float seconds);
  const ShipMoveRemoteData& Report() const { return mReport; }

 private:
  ShipMoveRemoteData mReport;
  glm::vec3 mFactors[4]{};   // of t³, t², t, 1
  float mMoveTime = 0, mLeftTime = 0, mPredicTime = 0;
};
