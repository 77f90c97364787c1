// Enemies come wave by wave, each a little stronger: `Raid` says how many, and who comes with the last.
#pragma once
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/part.h"

namespace standin {
class Waves : public Part {
 public:
  using Part::Part;
  int Number() const { return mNumber; }   // of the last wave that came; 0: none yet
  bool IsTrial() const { return mRaid.isTrial; }
  double Next() const { return mNext; }   // when the next one comes; 0: once this one is sunk
  void Hurry(double seconds) { mNext = std::min(mNext, mSea.now + seconds); }
  static int LeaderOf(int storey);                               // StdWarship
  List<PROTO_ARENA_LOGIC::TSM_ADJUST_ENV_VALUE> Times() const;   // as captains read them

  void Prepare() override;
  void Begin() override;
  void TellState(const SeaCaptain& captain) override;
  void EachSecond() override;
  bool GoesOn(int last) override { return last == 1 && mNumber < mRaid.waves; }
  int Winner(bool isTimeUp) override;

 private:
  struct Raid {
    int waves = 3;
    int boss = 0;             // StdWarship; 0: none
    bool isByClock = false;   // the next ones don't wait until these are sunk
    bool isTrial = false;     // each wave is a storey with a leader, and they rest before it
  };
  static Raid RaidOf(const Wishes& wishes);
  void Send();
  void Announce();
  SeaBattle::Berth BerthOf(int place);
  void Add(int ship, float strength, int place);
  bool AreSunk() const;
  Raid mRaid{.waves = 0};
  int mNumber = 0;
  float mBearing = 0;   // from where this one comes, in degrees
  double mNext = 0;
};
}
