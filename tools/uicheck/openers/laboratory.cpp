// A laboratory with a few training maps and books, and its windows.
#include "../opener.h"
#include "data/global/laboratory/tactical_books.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "laboratory/BattleLabMainUILogic.h"
#include "laboratory/books/TacticalBookIillustratedUILogic.h"
#include "laboratory/books/TacticalBookPrefabToastUILogic.h"
#include "laboratory/books/TacticalBookWarehouseUILogic.h"
#include "laboratory/maps/TrainingMapSelectUILogic.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdLaboratoryTacticalManual.h"
using namespace PROTO_LABORATORY;

static Ref<TTacticalManual> Book(int number) {
  // The remainders by 3 and by 4 spread the books over twelve kinds, 13 to 16, 23 to 26 and 33 to
  // 36, and the last digit is the grade, 3 to 6. Book 7 gives 13 + 10 + 3 = 26, so grade 6,
  // ManualStdID 1483026, properties 6001 and 6009, and skill 26008.
  const std::uint32_t kind = 13 + std::uint32_t(number) % 3 * 10 + std::uint32_t(number) % 4, grade = kind % 10;
  return TTacticalManual{
      .ManualStdID = 1483000 + kind,
      .ManualSID = Format("book-{0}", number),
      .Prop = {TManualPropSkillInfo{grade * 1000 + 1, 300}, TManualPropSkillInfo{grade * 1000 + 9, 2}},
      .Skill = {TManualPropSkillInfo{kind * 1000 + 1 + std::uint32_t(number) % 8, 4}},
      .bIsLock = number % 5 == 0};
}
static void Furnish() {
  auto& books = Datas<TacticalBooks>();
  // Eighteen books cover the twelve kinds once, and books 13 to 18 repeat the kinds of 1 to 6, so
  // the collection also has doubles. Books 5, 10 and 15 are locked.
  for (int i = 1; i <= 18; ++i) books.UpdateTactical(Book(i));
  // Slots 1 to 3 take books 3, 6 and 9, of kinds 16, 15 and 14. The slots refer to books by their
  // id, so the books are added first.
  for (std::uint32_t slot = 1; slot <= 3; ++slot)
    books.UpdateEquipShipTypeTacticalBookSlot(1, slot, Format("book-{0}", slot * 3));
  // The project takes its slots from the list just filled, so it has to follow the loop above.
  books.UpdateProject(TLabProjectInfo{
      .ProjectID = 1, .Type = 1, .ProjectName = "强攻", .SlotInfo = books.GetEquipShipTypeTacticalBookSlotList(1)});
  auto& maps = Datas<TrainingMaps>();
  for (const std::uint32_t id : {1, 2, 3, 6}) {
    maps.TrainingMapDic[id]->isGet = true;
    maps.TrainingMapDic[id]->rank = 4;
    // The talents get levels 4, 4, 3, 3 and 2, as i / 2 drops the remainder. Each of these maps
    // must already be in the dictionary with at least five talents.
    for (int i = 0; i < 5; ++i) maps.TrainingMapDic[id]->talentList[i]->level = 4 - i / 2;
  }
  maps.UpdateShipTrainingMap(TLaboratorySelectChart{1, {1, 2}, 2});
}
static void Enter() {
  Furnish();
  BattleLabMainUILogic::Show(EBattleLabMainUIState::BattleLab, 1);
}
// Kind 15, the one that books 6 and 18 have.
static Row<StdLaboratoryTacticalManual> Kind() { return GetMetaData<StdLaboratoryTacticalManual>(1483015); }
static void OfferMaps() {
  using namespace PROTO_ARENA_LOGIC;
  TSM_LABORATORY_CHART_LIST offer{.WaitTime = 20'000};
  // Three maps are on offer, alike but for their ids. They travel in the message given to the
  // screen, so Furnish isn't needed.
  for (std::uint32_t id = 1; id <= 3; ++id) offer.LabChartList.push_back(TLaboratoryChartList{id, id, 4, 2});
  Open<TrainingMapSelectUILogic>(Ref<TSM_LABORATORY_CHART_LIST>(offer));
}
const Opener kOpeners[] = {{"BattleLabMainUILogic", Enter},
                           {"TrainingMapSelectUILogic", OfferMaps},
                           {"TacticalBookWarehouseUILogic",
                            [] {
                              Furnish();
                              TacticalBookWarehouseUILogic::Show({1, 2, 1});
                            }},
                           {"TacticalBookPrefabToastUILogic", [] {
                              TacticalBookPrefabToastUILogic::ShowIdentifyUIToast(Kind(), {{1490071, 3}, {2, 15000}});
                            }}};
