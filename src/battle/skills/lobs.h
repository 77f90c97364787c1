// What skills throw from a ship's deck.
#pragma once
#include "battle/skills/SkillBase.h"
#include "core/scenes/geometry.h"
#include "engine/scene/scene_object.h"

glm::vec3 DeckOf(const ShipController& ship);   // just behind her bridge

struct Lob {
  Row<StdBullet> bullet;
  glm::vec3 aim;
  float speed;      // units a second
  int guid = -1;    // below 0: a new one
  int skill = 0;    // that hears of the hit
  float time = 0;   // when another client threw it
};
void ThrowFromDeck(const SkillBase& skill, const Lob& lob);   // nothing happens where the rules lack the projectile

template <class Attack>
Lob LobOf(const SkillBase& skill, const Attack& attack) {   // that another client told of
  return {.bullet = skill.BulletInfo(),
          .aim = GameUtil::ToEngineVec3(*attack.Shells->AttackPosition),
          .speed = attack.Speed,
          .skill = int(attack.skill_stdid),
          .time = attack.time};
}
