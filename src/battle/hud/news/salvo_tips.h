// Says after shells, bombs or torpedoes that hit nothing how to aim the next ones. Whose shells or torpedoes hit again
// and again reads no more.
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"

class SalvoTips : public Tracked {
 public:
  SalvoTips();
  void Update();   // every tenth of a second

 private:
  void OnShell(const glm::vec3& place, int hit);
  void Explain() const;
  enum class End { Sea, Land, Ship };
  List<glm::vec3> mSplashes;             // of the salvo that comes down
  End mBest = End::Sea;                  // of its shells
  double mLastShell = 0, mSaid = -100;   // the first: of bombs, too
  int mHits = 0;                         // salvos of this battle

  void OnBomb(const glm::vec3& place, float course, bool isHit);
  void ExplainBombs() const;
  List<glm::vec3> mBombs;   // of one run
  float mCourse = 0;        // of the aircraft, in degrees
  bool mHasBombHit = false;

  void OnTorpedo(bool hasStruck);
  double mTorpedoesTold = -100;   // or one has struck: the others of its fan may miss
  int mTorpedoHits = 0;
};
