// A screen that opens with the answer which brings what it shows:
//   ScreenOnAnswer<TSM_CAMP_BASE_DATA> gCamps{"CampFightUILogic"};   then   gCamps.Await(), Send(…);
// It stays shut after a refusal, when the answer comes long after the player asked, and when he has left the lobby.
#pragma once
#include "core/text/server_time.h"
#include "core/type_events.h"
#include "ui/framework/screen.h"

template <class Body>
class ScreenOnAnswer : public Tracked {
 public:
  explicit ScreenOnAnswer(const char* screen) : mScreen(screen) {}
  void Await() {
    constexpr float kPatience = 5;   // seconds, as long as the sign of waiting stays
    mEnd = GameTime() + kPatience;
    TypeEvent<Body>() = {this, &ScreenOnAnswer::Open};
  }
  void Forget() { TypeEvent<Body>().Clear(); }

 private:
  void Open() {
    Forget();
    if (GameTime() <= mEnd) OpenByName(mScreen);
  }
  const char* const mScreen;
  float mEnd = 0;
};
