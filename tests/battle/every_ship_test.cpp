// Each ship of the rules at each rank, with the figures and weapons that a battle's server gives her.
#include "battle/skills/SkillBase.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/ShipBattery.h"
#include "core/lookups/ship_names.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/sea_battle.h"
#include "tools/standin/servers/battle/figures.h"
#include "tools/standin/servers/battle/ship_skills.h"

// Which slots have fired once she has looked all round, with an enemy on either side.
static std::set<int> FireAllRound(SeaBattle& battle) {
  battle.ForgetSent();
  for (const float view : {0.f, 90.f, 180.f, 270.f}) {
    for (const auto& head :
         {battle.Own().MeshComponent()->GetCachedShipHead(), battle.Own().MeshComponent()->GetCachedAimedShipHead()})
      head->SetAngles({0, view, 0});
    for (int step = 0; step < 12; ++step) {
      for (const Ref<ActorController>& weapon : battle.Own().GetAllWeapons()) {
        battle.Receive(
            TSM_AUTO_FIRE{.UnitIndex = 1, .EquipSlot = std::uint32_t(weapon->RemoteIndex), .TargetIndex = 2});
        const auto skill = weapon->ASkillManager().GetSkillByIndex(0);
        if (skill) skill->OnTriggerSkill(false);
      }
      battle.Pass(0.5f, 0.25f);
    }
  }
  std::set<int> slots;
  for (const TCM_ATTACK& attack : battle.Sent<TCM_ATTACK>()) slots.insert(int(attack.EquipSlot));
  return slots;
}

// A test for each type, since tests run side by side.
struct EveryShip : testing::TestWithParam<int> {};

TEST_P(EveryShip, SailsAndFiresAtEveryRank) {
  OpenMetaData();
  std::map<int, int> ships;   // and their highest ranks; each battle reads the rules anew
  for (const auto [id, row] : GetMetaDataMap<StdWarship>())
    if (row->type == GetParam()) ships[id] = row->rank_max;
  int tried = 0;
  for (const auto& [id, highest] : ships) {
    SeaBattle battle(id);
    for (int rank = 1; rank <= highest; ++rank, ++tried) {
      SCOPED_TRACE(Format("{0}, rank {1}", id, rank));
      const standin::Figures figures = standin::FiguresOf(id, rank);
      battle.Receive(TSM_UNINIT_ROLE{.Index = 1});
      battle.Receive(TSM_INIT_ROLE{.Index = 1, .Camp = 1, .Name = "me", .RoleID = "me"});
      TSM_INIT_WARSHIP ship = MessageOf(figures, 1);
      ship.Position = PROTO_ARENA_LOGIC::Coordinate3D{};
      standin::GiveSkills(ship);
      battle.Receive(ship);
      for (const auto& skill : ship.Skills)
        EXPECT_TRUE(battle.Own().ASkillManager().GetSkillByID(int(skill->StdSkillID))) << "skill " << skill->StdSkillID;
      battle.Steer({0, 1});
      battle.Pass(8, 0.2f);
      EXPECT_GT(battle.Own().GetPosition().z, 1);
      battle.LetGo();
      const std::set<int> fired = FireAllRound(battle);
      for (const standin::Weapon& weapon : figures.weapons)
        EXPECT_TRUE(weapon.damage == 0 || weapon.kind > standin::kTorpedo || fired.contains(weapon.slot))
            << "slot " << weapon.slot;
    }
  }
  EXPECT_GT(tried, 40);
}
INSTANTIATE_TEST_SUITE_P(Types, EveryShip, testing::Range(int(Ship_Type_XunYangJian), Ship_Type_Special + 1));
