// Thousands of weapons, parts and runes: lists make as few cells as with thirty.
#include "data/global/items/part_places.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SKILL_RUNES.h"
#include "ships/equipment/ShipUnitsUILogic.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/runes/RunesSkillUILogic.h"
#include "ships/storage/StorageUILogic.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/ids.h"

namespace {
// The test swells a list that the room keeps, sends it, opens the screen that shows it and then
// counts the cells. All of this happens in one client, so the later screens open with the long
// lists of the earlier ones still loaded.
struct LongLists : CaptainHere {
  // So many copies of what he has, each with a name of its own.
  template <class Record>
  static List<Ref<Record>> Many(const List<Ref<Record>>& some, int count, auto rename) {
    // Begins with the originals under their own names and goes round them for the copies. From
    // three records to five, the first two are copied as 100000 and 100001. The list must not be
    // empty, as its size is the divisor.
    List<Ref<Record>> many = some;
    for (int i = 0; int(many.size()) < count; ++i) {
      // A new record is made here; adding the Ref itself would rename the original too.
      many.push_back(Record(*some[std::size_t(i) % some.size()]));
      rename(*many.back(), 100000 + i);
    }
    return many;
  }
  void ExpectFewCells(const UIBase& screen, const char* grid) {
    SceneObject& list = *GetUIGameObject(*screen.GetGameObject(), grid);
    // Looks at the start, at two fifths and at the end, because cells could pile up during
    // scrolling. Two frames pass after each move before the children are counted.
    for (const float place : {0.f, 0.4f, 1.f}) {
      list.GetInParents<ScrollView>()->SetDragAmount(place, place);
      Frame();
      Frame();
      // The bound is the same for 1000 and 2000 entries, so a list that makes a cell for each
      // entry fails at once.
      EXPECT_LT(list.ChildCount(), 60u) << grid;
      EXPECT_TRUE(CellOf(screen, grid, 0).IsActive()) << grid;
    }
  }
};
}

TEST_F(LongLists, ScrollToTheirEnds) {
  constexpr int kInlaid = 20202;
  // A reference into the room, so the assignment below changes what the server itself keeps. The
  // client has it only after the Send.
  auto& guns = room.Kept(PROTO_WEAPON::SM_WEAPON_LIST).Weapons;
  guns = Many(guns, 2000, [](auto& gun, int n) {
    gun.WeaponID = std::uint32_t(n);
    // Copies of a mounted gun would otherwise claim to be mounted as well. The parts below are
    // freed in the same way.
    gun.EquipedWarshipStdID = 0;
  });
  room.Send(PROTO_WEAPON::SM_WEAPON_LIST, room.Kept(PROTO_WEAPON::SM_WEAPON_LIST));
  const auto ship = Datas<Warships>().GetWarship(kShield);
  auto& page = Open<ShipResearchBaseUILogic>(ship);
  Pass(0.5f);
  TapCell(page, "WeaponPartGrid", 0);
  Tap(page, "WeaponReplaceButton");
  ExpectFewCells(page, "WeaponScroll/WeaponGrid");
  // Shows the same 2000 guns, which the client already has, so nothing is sent again.
  auto& storage = Open<StorageUILogic>(int(WeaponSub));
  Pass(0.5f);
  ExpectFewCells(storage, "WeaponBaseGrid");

  auto& parts = room.Kept(PROTO_EXTRAPART::SM_EXTRAPART_LIST).list;
  parts = Many(parts, 1000, [](auto& part, int n) {
    part.partid = ToText(n);
    part.warshipid = 0;
  });
  room.Send(PROTO_EXTRAPART::SM_EXTRAPART_LIST, room.Kept(PROTO_EXTRAPART::SM_EXTRAPART_LIST));
  auto& units = Open<ShipUnitsUILogic>(PartPlace{kShield, 2});
  Pass(0.5f);
  Tap(units, "ExchangeButton");
  ExpectFewCells(units, "WeaponGrid");

  room.Send(PROTO_SKILL::SM_SKILL_LIST_SHOW, room.Kept(PROTO_SKILL::SM_SKILL_LIST_SHOW));
  room.Send(PROTO_SKILL::SM_SKILL_LIST, room.Kept(PROTO_SKILL::SM_SKILL_LIST));
  auto& runes = room.Kept(PROTO_SKILL_RUNES::SM_SKILL_RUNES_INFO).RunesInfo;
  // Only the name needs to differ here; the other fields stay as copied.
  runes = Many(runes, 1000, [](auto& rune, int n) { rune.RunesSID = ToText(n); });
  room.Send(PROTO_SKILL_RUNES::SM_SKILL_RUNES_INFO, room.Kept(PROTO_SKILL_RUNES::SM_SKILL_RUNES_INFO));
  auto& slots = Open<RunesSkillUILogic>(kInlaid);
  Pass(0.5f);
  ExpectFewCells(slots, "RunesSkillRepositoryFrame/grdItems");
}
