// What training maps and their talents cost and give.
#include "data/global/laboratory/training_maps.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdLaboratoryTianfushu.h"
#include "tables/StdLaboratoryTianfushuFloor.h"
#include "tables/StdLaboratoryTrainingChart.h"
#include "tables/StdLaboratoryUpLv.h"
#include "tables/StdLaboratoryUpRank.h"

// Lines from columns that count, "item_id_1" with "item_num_1" and so on; the first id that isn't one ends them.
template <class T>
static void AddLines(List<TalentPro>& lines, const Row<T>& row, int type, const char* ids, const char* counts) {
  for (int i = 1;; ++i) {
    const int id = NumberedColumn(row, ids, i), count = NumberedColumn(row, counts, i);
    // The only way out of the loop. Ids 11, 12, 0, 14 give two lines, and the 14 is never read. A
    // count of 0 still makes a line, a negative one ends the list.
    if (id <= 0 || count < 0) return;
    lines.push_back({type, id, count});
  }
}
// T picks the table, while name serves only the log. A missing row yields an empty list, the same
// as a row that costs nothing, so callers that must tell them apart have to look up the row
// themselves.
template <class T>
static List<TalentPro> CostIn(int id, const char* name) {
  const auto row = GetMetaData<T>(id);
  List<TalentPro> lines;
  if (!row) {
    LogError(Data, "{0}配置缺失ID：{1}", name, id);
    return lines;
  }
  AddLines(lines, row, TalentPro::Item, "item_id_", "item_num_");
  AddLines(lines, row, TalentPro::Currency, "MoneyType_", "MoneyType_num_");
  return lines;
}
// The type decides which table the id belongs to: a rank row as built by RankUpRow, a level row as
// built by LevelRow, or the map's own id for a purchase. Any other type gives an empty list
// without a log entry.
List<TalentPro> TrainingMapUnit::GetTrainingMapItems(int type, int id) {
  if (type == RankUp) return CostIn<StdLaboratoryUpRank>(id, "StdLaboratoryUpRank");
  if (type == TalentUp) return CostIn<StdLaboratoryUpLv>(id, "StdLaboratoryUpLv");
  List<TalentPro> lines;
  if (type != Purchase) return lines;
  const auto row = GetMetaData<StdLaboratoryTrainingChart>(id);
  if (!row) {
    LogError(Data, "StdLaboratoryTrainingChart配置缺失ID：{0}", id);
    return lines;
  }
  AddLines(lines, row, TalentPro::Item, "Payitem_id_", "Payitem_num_");
  AddLines(lines, row, TalentPro::Currency, "PayMoneyType_", "PayMoneyType_num_");
  return lines;
}

Row<StdLaboratoryTianfushu> TalentUnit::GetTalentCfg() const { return GetMetaData<StdLaboratoryTianfushu>(id); }
Row<StdLaboratoryTianfushuFloor> TalentUnit::GetTalentPosCfg() const {
  const auto row = GetTalentCfg();
  return row ? GetMetaData<StdLaboratoryTianfushuFloor>(row->Location) : Row<StdLaboratoryTianfushuFloor>();
}
List<TalentPro> TalentUnit::GetTalentPros() const {
  const auto row = GetTalentCfg();
  if (!row) return {};
  // Level 3 reads PropValue3. Level 0 has no column of its own, so it shows a value of 0 and isn't
  // active.
  return {
      {TalentPro::Property, row->PropID, level ? NumberedColumn(row, "PropValue", level) : 0, level > 0, row->Mode}};
}

static Row<StdLaboratoryUpLv> LevelRow(const StdLaboratoryTrainingChart& map, const StdLaboratoryTianfushu& talent,
                                       int level) {
  // The row id is put together from digits: LevelId 2, Location 3 and level 5 give 20305. Location
  // and level must stay below 100, or they would run into the digits before them.
  return FindMetaData<StdLaboratoryUpLv>(map.LevelId * 10000 + talent.Location * 100 + level);
}
Row<StdLaboratoryUpLv> TalentUnit::NextLevel() const {
  const auto map = GetMetaData<StdLaboratoryTrainingChart>(belong);
  const auto row = GetTalentCfg();
  // The row of the level to be reached holds its cost. At the highest level the min returns that
  // level's own row, so a result doesn't mean that another level exists.
  return map && row ? LevelRow(*map, *row, std::min(level + 1, row->MaxLevel)) : Row<StdLaboratoryUpLv>();
}
bool TalentUnit::isCanUpLevel() const {
  const auto row = GetTalentCfg();
  // Compares the level first because NextLevel still finds a row at the highest one.
  const auto next = row && level < row->MaxLevel ? NextLevel() : Row<StdLaboratoryUpLv>();
  if (!next) return false;
  const int anyItem = next->Universalitem_id_ > 0 ? GameUtil::GetCurrencyOrItemNum(next->Universalitem_id_) : 0;
  const auto cost = CostIn<StdLaboratoryUpLv>(next->ID, "");
  return std::all_of(cost.begin(), cost.end(), [=](const TalentPro& line) {
    // The universal item fills up item lines but never currency lines. With 5 needed, 3 held and 2
    // universal ones, the line is met.
    return GameUtil::GetCurrencyOrItemNum(line.id) + (line.type == TalentPro::Item ? anyItem : 0) >= line.value;
  });
}

Row<StdLaboratoryTrainingChart> TrainingMapUnit::GetCfg() const { return GetMetaData<StdLaboratoryTrainingChart>(id); }
bool TrainingMapUnit::IsMaxLevel() const { return GetCfg() && rank >= GetCfg()->MaxRank; }
int TrainingMapUnit::GetTalentNum() const {
  int points = 0;
  // Negative levels count as 0, so they can't lower the sum that GetRankUpObstacle holds against
  // the required points.
  for (const auto& talent : talentList) points += std::max(talent->level, 0);
  return points;
}
Ref<TalentUnit> TrainingMapUnit::GetTalentUnit(int talent) const { return FindBy(talentList, &TalentUnit::id, talent); }
void TrainingMapUnit::UpdateTalent(const List<Ref<PROTO_LABORATORY::TChartPropInfo>>& talents) {
  for (const auto& info : talents)
    if (const auto talent = GetTalentUnit(info->PropStdID)) talent->level = info->Level;
}
void TrainingMapUnit::UpdateTalentUnit(const PROTO_LABORATORY::TSM_LABORATORY_CHART_LV_UP& msg) {
  if (const auto talent = GetTalentUnit(msg.TianfushuStdID)) talent->level = msg.Lv;
}

// RankId 3 at rank 4 gives row 30400. The map's row is used unchecked, so callers must make sure
// first that GetCfg finds one.
int TrainingMapUnit::RankUpRow() const { return GetCfg()->RankId * 10000 + rank * 100; }

std::string TrainingMapUnit::GetRankUpObstacle() const {
  // Checks run from the most basic obstacle on and the first one found is reported; an empty text
  // means that the rank can go up. This check also guards the later calls of RankUpRow.
  if (!isGet || !GetCfg()) return Localise("ID_TrainingMapNoGet");
  if (IsMaxLevel()) return Localise("ID_TerritorialWarFullLevel");
  // Unlike a talent's level, a rise in rank is paid by the row of the present rank, not of the
  // next.
  for (const TalentPro& line : GetTrainingMapItems(RankUp, RankUpRow()))
    if (GameUtil::GetCurrencyOrItemNum(line.id) < line.value) return Localise("ID_PetAddIntimacyItemIsNull");
  const auto next = GetMetaData<StdLaboratoryUpRank>(RankUpRow());
  // With 20 points required and talent levels adding up to 17, 3 are missing. Without a row
  // nothing is required.
  const int missing = next ? next->Level - GetTalentNum() : 0;
  return missing > 0 ? Localise("ID_TrainingMapTalentNeedNum", missing) : "";
}

bool TrainingMapUnit::TalentIsUnlock(int talentId) const {
  const auto talent = GetMetaData<StdLaboratoryTianfushu>(talentId);
  const auto floor =
      talent ? GetMetaData<StdLaboratoryTianfushuFloor>(talent->Location) : Row<StdLaboratoryTianfushuFloor>();
  // Conditions sit on the talent's floor, and each one read must be met. Without a floor row the
  // loop doesn't run and the talent counts as unlocked.
  for (int i = 1; floor; ++i) {
    const int needed = NumberedColumn(floor, "UnlockCondition_", i), level = NumberedColumn(floor, "level", i);
    if (needed <= 0 || level < 0) break;
    const auto before = GetTalentUnit(needed);
    if (!before) LogError(Data, "StdLaboratoryTianfushu配置错误：{0}前置解锁id->{1}", talentId, needed);
    // A required talent that this map doesn't have is logged and keeps the talent locked.
    if (!before || before->level < level) return false;
  }
  return true;
}

List<TalentPro> TrainingMapUnit::GetTalentSkillAndPro(int type) const {
  // The order matters, since these values are compared with the Type column; Skill asks for Skills
  // by the bare number 1.
  enum { Properties, Skills, Passives };
  List<TalentPro> effects;
  for (const auto& talent : talentList) {
    const auto row = talent->GetTalentCfg();
    if (!row || row->Type != type) continue;
    const int level = talent->level;
    // A talent not yet learned shows the value of level 1 as a preview and is marked inactive,
    // whereas GetTalentPros shows 0 for it. Skills and passives carry their level as the value.
    const int value = type == Properties ? NumberedColumn(row, "PropValue", std::max(level, 1)) : level;
    if (type == Properties) effects.push_back({TalentPro::Property, row->PropID, value, level > 0, row->Mode});
    if (type == Skills) effects.push_back({TalentPro::Skill, row->SkillID1, value, level > 0});
    if (type == Passives) effects.push_back({TalentPro::Passive, row->AddPassiveID1, value, level > 0});
  }
  return effects;
}

TalentPro TrainingMapUnit::Skill() const {
  const auto taught = GetTalentSkillAndPro(1);
  // Only the first skill talent is looked at. Until it is learned, the map's own skill stands in
  // at level 1, active once the player has the map.
  if (!taught.empty() && taught[0].active) return taught[0];
  return {TalentPro::Skill, GetCfg() ? GetCfg()->SkillId : 0, 1, isGet};
}

template <class T>
static void AddRefund(Dict<int, TalentPro>& refund, const Row<T>& row, bool isPaid) {
  List<TalentPro> lines;
  // Paid and unpaid refunds stand in separate columns of the same row; a missing row adds nothing.
  if (row && isPaid) {
    AddLines(lines, row, TalentPro::Item, "PayResolveitem_id_", "PayResolveitem_num_");
    AddLines(lines, row, TalentPro::Currency, "PayResolveMoneyType_", "PayResolveMoneyType_num_");
  } else if (row) {
    AddLines(lines, row, TalentPro::Item, "Resolveitem_id_", "Resolveitem_num_");
    AddLines(lines, row, TalentPro::Currency, "ResolveMoneyType_", "ResolveMoneyType_num_");
  }
  for (const TalentPro& line : lines)
    if (TalentPro* same = refund.TryGet(line.id))
      same->value += line.value;
    else
      refund.Add(line.id, line);
}
List<TalentPro> TrainingMapUnit::GetDeComposeItems(bool isPaid) const {
  Dict<int, TalentPro> refund;   // by id
  const auto map = GetCfg();
  if (!map) return {};
  // Reads one row for the present rank and below one for each talent's present level. Lower ranks
  // and levels aren't added up, so whatever they give back has to be contained in these rows.
  AddRefund(refund, FindMetaData<StdLaboratoryUpRank>(RankUpRow()), isPaid);
  for (const auto& talent : talentList)
    if (const auto row = talent->GetTalentCfg()) AddRefund(refund, LevelRow(*map, *row, talent->level), isPaid);
  List<TalentPro> lines;
  for (const auto& [id, line] : refund) lines.push_back(line);
  return lines;
}
