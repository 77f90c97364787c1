// A boss's shield takes what would harm her, until hits have worn it down.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
// Only this one skill raises a shield here; a use of any other leaves the map as it is.
constexpr std::uint32_t kShieldOfSteel = 70304;   // StdSkill

namespace {
class Shields : public Part {
 public:
  using Part::Part;
  void OnUsed(Ship& ship, const SeaSkill& skill) override;
  void Show(const SeaCaptain& captain) override;
  void OnHarm(Blow& blow) override;
  void OnSunk(Ship& victim, Ship*) override { mShields.erase(victim.index); }

 private:
  struct Shield {
    float most = 0, left = 0;   // hit points
  };
  TSM_UPDATE_SHIELD_INFO NewsOf(std::uint32_t ship) const;
  std::map<std::uint32_t, Shield> mShields;   // by ship
};
const Joins<Shields> kShields;
}

// Throws std::out_of_range for a ship without an entry, so callers come with an index they have
// just stored or found.
TSM_UPDATE_SHIELD_INFO Shields::NewsOf(std::uint32_t ship) const {
  const Shield& shield = mShields.at(ship);
  return {.unitindex = ship,
          .shield_max = std::uint32_t(shield.most),
          .shield_value = std::uint32_t(std::ceil(shield.left))};
}
void Shields::Show(const SeaCaptain& captain) {
  for (const auto& [ship, shield] : mShields) mBattle.TellOne(captain, SM_UPDATE_SHIELD_INFO, NewsOf(ship));
}
void Shields::OnUsed(Ship& ship, const SeaSkill& skill) {
  constexpr float kShare = 0.08f;   // of her whole strength
  if (skill.id != kShieldOfSteel) return;
  // A ship of 50000 hit points gets a shield of 4000.
  const float most = std::round(kShare * ship.figures.hitPoints);
  // A second use replaces the entry: what was left of the old shield isn't added to the new one.
  mShields[ship.index] = {most, most};
  Tell(SM_UPDATE_SHIELD_INFO, NewsOf(ship.index));
}

void Shields::OnHarm(Blow& blow) {
  const auto shield = mShields.find(blow.victim.index);
  // A worn-out shield keeps its entry with 0 left, so Show still reports it. Harm without a
  // striker passes by, as the news below names the striker.
  if (shield == mShields.end() || shield->second.left <= 0 || !blow.by) return;
  // A blow of 500 against 200 left loses 200 here and goes on with 300; one of 150 is taken whole,
  // and 50 are left.
  const float taken = std::min(std::round(blow.damage), shield->second.left);
  shield->second.left -= taken;
  blow.damage -= taken;
  Tell(SM_DEC_SHIELD, {.Index = blow.victim.index, .DecValue = std::uint32_t(taken), .Sourceindex = blow.by->index});
  Tell(SM_UPDATE_SHIELD_INFO, NewsOf(blow.victim.index));
  // Blows that find the shield at 0 return above, so each shield is noted as broken once.
  if (shield->second.left <= 0) Note(*blow.by, HitNews::ShieldBroken);
}
}
