// Enemies come wave by wave, each a little stronger: `Raid` says how many, and who comes with the last.
#pragma once
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/part.h"

namespace standin {
class Waves : public Part {
 public:
  using Part::Part;
  int Number() const { return mNumber; }   // of the last wave that came; 0: this battle has none

  void Prepare() override;
  void Begin() override;
  void TellState(const SeaCaptain& captain) override;
  void EachSecond() override;
  bool GoesOn(int last) override { return last == 1 && mNumber && mNumber < mRaid.waves; }
  int Winner(bool isTimeUp) override;

 private:
  struct Raid {
    int waves = 3;
    int boss = 0;             // StdWarship; 0: none
    bool isByClock = false;   // the next ones don't wait until these are sunk
  };
  static Raid RaidOf(const Wishes& wishes);
  void Send();
  void Announce();
  SeaBattle::Berth BerthOf(int place);
  void Add(int ship, float strength, int place);
  bool AreSunk() const;
  List<PROTO_ARENA_LOGIC::TSM_ADJUST_ENV_VALUE> Times() const;   // as captains read them
  Raid mRaid;
  int mNumber = 0;
  float mBearing = 0;   // from where this one comes, in degrees
  double mNext = 0;     // when the next one comes; 0: once this one is sunk
};
}
