// Packs angles, and runs the curve.
#include "battle/ships/ShipMoveRemoteData.h"

#include "battle/control/angles.h"

// Packs angles into bytes and moves a ship between position reports. A report either starts a
// plain run or, through Join, a cubic curve from where she is shown to a place ahead on the
// reported course. GoOn then advances her by frames: along the curve while it lasts, afterwards
// straight on for a limited time.
int ShipMoveRemoteData::Direction() const {
  const int code = int(BodyRotation().x);
  return code == 1 ? 1 : code == 90 ? -1 : 0;
}

// Negative angles gain a full turn first: -90 becomes 270, then step 191, which unpacks to about
// 269.6. Infinite or undefined input gives 0.
std::uint8_t ShipMoveRemoteData::CompressRotate(float degrees) {
  const float steps = (degrees < 0 ? degrees + 360 : degrees) * (255 / 360.f) + 0.51f;
  return std::isfinite(steps) ? std::uint8_t(std::int64_t(steps)) : 0;
}
float ShipMoveRemoteData::DecompressRotate(std::uint8_t angle) { return angle * (360 / 255.f); }

std::uint32_t ShipMoveRemoteData::CompressRotate(glm::vec4 d) {
  return std::uint32_t(CompressRotate(d.z)) | std::uint32_t(CompressRotate(d.y)) << 8 |
         std::uint32_t(CompressRotate(d.x)) << 16 | std::uint32_t(CompressRotate(d.w)) << 24;
}
// The bit positions must match those used in packing: z lowest, then y, x and w.
glm::vec4 ShipMoveRemoteData::DecompressRotate(std::uint32_t angles) {
  const auto at = [&](int bit) { return DecompressRotate(std::uint8_t(angles >> bit)); };
  return {at(16), at(8), at(0), at(24)};
}

void MoveCurve::Start(const ShipMoveRemoteData& report) {
  mReport = report;
  mMoveTime = mLeftTime = mPredicTime = 0;
}
void MoveCurve::Start(const ShipMoveRemoteData& report, const glm::vec3 (&p)[4], float seconds) {
  Start(report);
  if (seconds <= 0) return;
  mMoveTime = mLeftTime = seconds;
  // Bezier points turned into factors of t cubed, t squared, t and 1, as InterpMove reads them; t
  // 0 gives p[0], t 1 gives p[3].
  mFactors[0] = p[3] - 3.f * p[2] + 3.f * p[1] - p[0];
  mFactors[1] = 3.f * p[2] - 6.f * p[1] + 3.f * p[0];
  mFactors[2] = 3.f * p[1] - 3.f * p[0];
  mFactors[3] = p[0];
}

void MoveCurve::Join(const ShipMoveRemoteData& report, glm::vec3 place, glm::vec3 ahead) {
  constexpr float kLongest = 1;   // seconds
  // At speed 10 and 5 units off, this takes 0.5 seconds and ends 6 units past the reported place.
  // The floor of 0.1 prevents division by zero.
  const float seconds = std::min(glm::distance(report.CurPosition, place) / std::max(report.MoveSpeed, 0.1f), kLongest),
              way = seconds * report.MoveSpeed;
  const glm::vec3 course = Normalized(report.TargetPosition - report.CurPosition),
                  end = report.CurPosition + course * way * 1.2f;
  Start(report, {place, place + ahead * way * 0.1f, end - course * way * 0.1f, end}, seconds);
}
void MoveCurve::GoOn(glm::vec3& place, float& speed, float seconds) {
  constexpr float kPrediction = 1.5f;   // seconds
  if (IsInterpMoving())
    Step(place, speed, seconds, 5);
  else if (mPredicTime < kPrediction)
    PredicMove(place, speed, seconds);
}

void MoveCurve::InterpMove(glm::vec3& place, float& speed, float seconds) {
  const float step = std::min(seconds, mLeftTime);
  // The share is taken before the time is reduced, so it reaches 1 in the curve's last step.
  speed = mLeftTime > 0 ? Ease(speed, mReport.MoveSpeed, step / mLeftTime) : mReport.MoveSpeed;
  mLeftTime -= step;
  const float t = mMoveTime > 0 ? (mMoveTime - mLeftTime) / mMoveTime : 0;
  if (mMoveTime > 0) place = ((mFactors[0] * t + mFactors[1]) * t + mFactors[2]) * t + mFactors[3];
  const bool isUnderWay = glm::distance(mReport.CurPosition, mReport.TargetPosition) > 0.02f;
  // A frame of 0.1 seconds with 0.04 left on the curve spends the other 0.06 on the straight
  // course.
  if (seconds > step && isUnderWay) PredicMove(place, speed, seconds - step);
}

// Repeats the frame's step while she would move away from the target, so a stretch of curve that
// leads backwards is run through faster.
void MoveCurve::Step(glm::vec3& place, float& speed, float seconds, int mostSteps) {
  const glm::vec3 from = place;
  for (int i = 0; i < mostSteps; ++i) {
    InterpMove(place, speed, seconds);
    if (AngleBetween(place - from, mReport.TargetPosition - from) <= 90) return;
  }
}

void MoveCurve::PredicMove(glm::vec3& place, float& speed, float seconds) {
  speed = mReport.MoveSpeed;
  place += Normalized(mReport.TargetPosition - mReport.CurPosition) * speed * seconds;
  // GoOn stops predicting once this sum reaches its limit; a new Start resets it.
  mPredicTime += seconds;
}
