// The next torpedoes split: each goes out with one at either side.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
namespace {
// Load marks a ship and applies the skill; her next torpedo volley uses the mark up and goes out
// threefold. Pressing twice before firing still gives one such volley.
class TorpedoFans : public Part {
 public:
  using Part::Part;
  void Load(Ship& ship, SeaSkill& skill);
  void OnFire(Volley& volley) override;

 private:
  std::set<std::uint32_t> mLoaded;   // ships
};
const SkillRows kTorpedoFans{{ST_QuZhuTorpedoSpiltSkill, OnPress(&TorpedoFans::Load)}};
}

void TorpedoFans::Load(Ship& ship, SeaSkill& skill) {
  mLoaded.insert(ship.index);
  mBattle.The<Skills>().Apply(ship, skill);
}

void TorpedoFans::OnFire(Volley& volley) {
  // The weapon is looked at first, so that guns don't use up the mark.
  if (volley.weapon.kind != kTorpedo || !mLoaded.erase(volley.ship.index)) return;
  List<Ref<ShellInfo>> fan;
  for (const auto& shell : volley.shells)
    for (int i = 0; i < 3; ++i) {
      ShellInfo one = *shell;
      // The first keeps its UID, the copies need new ones: after 100, two torpedoes take 101 to
      // 104.
      if (i > 0) one.UID = ++mSea.lastShell;
      fan.push_back(std::move(one));
    }
  volley.shells = fan;
}
}
