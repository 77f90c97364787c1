// Skills that come during a battle.
#pragma once

class ShipController;
namespace PROTO_ARENA_LOGIC {
struct TSkillInfo;
}

void GiveSkill(ShipController& ship, const PROTO_ARENA_LOGIC::TSkillInfo& info);   // its button comes, too
