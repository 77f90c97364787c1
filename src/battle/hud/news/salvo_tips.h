// Says after a salvo or bombs that hit nothing how to aim the next ones. Whose shells hit again and again reads no
// more.
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"

class SalvoTips : public Tracked {
 public:
  SalvoTips();
  void Update();   // every tenth of a second

 private:
  enum class End { Sea, Land, Ship };
  void OnShell(const glm::vec3& place, int hit);
  void Explain() const;
  void OnBomb(const glm::vec3& place, float course, bool isHit);
  void ExplainBombs() const;
  void OnTorpedo(bool hasStruck);
  List<glm::vec3> mBombs;   // of one run
  float mCourse = 0;        // of the aircraft, in degrees
  bool mHasBombHit = false;
  List<glm::vec3> mSplashes;   // of the salvo that comes down
  End mBest = End::Sea;        // of its shells
  double mLastShell = 0, mSaid = -100;
  double mTorpedoesTold = -100;   // or one has struck: the others of its fan may miss
  int mTorpedoHits = 0;
  int mHits = 0;   // salvos of this battle
};
