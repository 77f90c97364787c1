// What captains' skills do: a row for each type, beside the part that answers.
//   const SkillRows kFans{{ST_QuZhuTorpedoSpiltSkill, OnPress(&TorpedoFans::Load)}};
// A press counts when the ship has that skill, with a use left and its clock run out. README.md tells more.
#pragma once
#include <list>

#include "tools/standin/servers/battle/part.h"

namespace PROTO_ARENA_SKILL {
struct TCM_SKILL_FIRE;
}
namespace PROTO_ARENA_WATCH {
struct TCM_WATCH_PALYER_SKILL;
}

namespace standin {
constexpr float kNearby = 60;   // units: within them ships share what their commanders do

class Skills : public Part {
 public:
  using Part::Part;
  SeaSkill* Find(const Ship& ship, std::uint32_t skill);   // null: she hasn't got it
  SeaSkill* OfType(const Ship& ship, int type);
  std::list<SeaSkill>& Of(const Ship& ship) { return mSkills[ship.index]; }
  void ForEach(int type, const std::function<void(Ship&, SeaSkill&)>& step);   // of ships afloat
  void Add(Ship& ship, SeaSkill skill);                                        // while the battle runs
  void Remove(Ship& ship, std::uint32_t skill);

  // A press of `skill`. False: it may not be used now. Else a use is spent and its clock runs.
  bool Use(Ship& ship, SeaSkill& skill);
  void Refuse(Ship& ship, const SeaSkill& skill);               // its captain learns that the press didn't count
  void SetReady(Ship& ship, SeaSkill& skill, double seconds);   // until then, whatever its clock said

  // The usual answer: the buff of the skill's number, for herself, or for the next enemy that she strikes
  void Apply(Ship& ship, SeaSkill& skill);
  void TellState(Ship& ship, SeaSkill& skill);   // what its owner has to know of it, by its row

  void Prepare() override;
  void TellState(const SeaCaptain& captain) override;
  void EachSecond() override;
  void OnStruck(Ship& victim, Ship& by, int kind) override;
  void OnSunk(Ship& victim, Ship*) override { mCurses.erase(victim.index); }
  void OnFire(Ship& ship, const PROTO_ARENA_SKILL::TCM_SKILL_FIRE& press);
  void OnOnlooker(std::uint32_t index, const PROTO_ARENA_WATCH::TCM_WATCH_PALYER_SKILL&);   // wants to know them all

 private:
  std::map<std::uint32_t, std::list<SeaSkill>> mSkills;        // by ship, in the order of their buttons
  std::map<std::uint32_t, std::set<std::uint32_t>> mRemoved;   // by ship
  std::map<std::uint32_t, SeaSkill> mCurses;                   // by the ship whose next hit gives them
};

// How a press is answered. Clients tell of most with CM_SKILL_FIRE, of others with a request of their own. By itself:
// the part hears its skill's words (below), and says when it is used.
using PressCall = std::function<void(SeaBattle&, Ship&, SeaSkill&, std::string_view body)>;
struct OnPress {
  OnPress() = default;
  template <class P>
  OnPress(void (P::*answer)(Ship&, SeaSkill&)) : command(Fire()) {
    Joins<P>();
    call = [answer](SeaBattle& battle, Ship& ship, SeaSkill& skill, std::string_view) {
      (battle.The<P>().*answer)(ship, skill);
    };
  }
  template <class P, class Body>
  OnPress(ToServer<Body> request, void (P::*answer)(Ship&, SeaSkill&, const Body&)) : command(request) {
    Joins<P>();
    call = [answer](SeaBattle& battle, Ship& ship, SeaSkill& skill, std::string_view body) {
      (battle.The<P>().*answer)(ship, skill, Decode<Body>(body));
    };
    AddPress(request, IdIn<Body>);
  }
  Command command{};
  PressCall call;

  template <class Body>
  static std::uint32_t IdIn(std::string_view body) {
    const Body ask = Decode<Body>(body);
    if constexpr (requires { ask.skill_stdid; })
      return ask.skill_stdid;
    else
      return ask.Skill_Stdid;
  }

 private:
  static Command Fire();
  static void AddPress(Command command, std::uint32_t (*idIn)(std::string_view body));   // several types may share one
};

// What only the server knows of a skill, such as its charges: its owner is told after the start, when he comes back,
// and when he asks.
struct AtStart {
  AtStart() = default;
  template <class P>
  AtStart(void (P::*tell)(Ship&, SeaSkill&)) {
    Joins<P>();
    call = [tell](SeaBattle& battle, Ship& ship, SeaSkill& skill) { (battle.The<P>().*tell)(ship, skill); };
  }
  std::function<void(SeaBattle&, Ship&, SeaSkill&)> call;
};

struct SkillRow {
  SkillRow(int type, OnPress press, AtStart start = {});   // throws GameError for a second one of that type
};
struct SkillRows {
  SkillRows(std::initializer_list<SkillRow>) {}
};
bool IsServed(int type);   // it has a row

// Further requests about a skill that the ship has. Nothing is spent by them.
struct SkillWord {
  template <class P, class Body>
  SkillWord(ToServer<Body> command, void (P::*answer)(Ship&, SeaSkill&, const Body&)) {
    Joins<P>();
    AddWord(command, [answer](SeaBattle& battle, std::uint32_t index, std::string_view body) {
      Ship* ship = battle.AfloatShip(index);
      SeaSkill* skill = ship ? battle.The<Skills>().Find(*ship, OnPress::IdIn<Body>(body)) : nullptr;
      if (skill) (battle.The<P>().*answer)(*ship, *skill, Decode<Body>(body));
    });
  }
};
struct SkillWords {
  SkillWords(std::initializer_list<SkillWord>) {}
};

// Charges that refill one by one: a part keeps them for each ship.
class Charges {
 public:
  Charges(std::uint32_t most, double takes) : mMost(most), mTakes(takes), mCount(most) {}
  std::uint32_t Count() const { return mCount; }
  std::uint32_t Most() const { return mMost; }
  double Takes() const { return mTakes; }   // seconds for each
  std::uint32_t Wait(double now) const {    // ms until the next one
    return mCount < mMost ? std::uint32_t(std::max(mNext - now, 0.) * 1000) : 0;
  }
  bool Spend(double now, std::uint32_t count = 1) {   // false: there aren't that many
    if (mCount < count) return false;
    if (mCount == mMost) mNext = now + mTakes;
    mCount -= count;
    return true;
  }
  bool Refill(double now) {   // true: there is one more
    if (mCount == mMost || now < mNext) return false;
    mNext += mTakes;
    ++mCount;
    return true;
  }

 private:
  std::uint32_t mMost;
  double mTakes;
  std::uint32_t mCount;
  double mNext = 0;
};
}
