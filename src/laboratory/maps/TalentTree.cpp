// Places the talents by the rules, and sends their next level.
#include "laboratory/maps/TalentTree.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "data/global/laboratory/texts.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/player/money.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/scroll_view.h"
#include "handlers/laboratory/training_maps.h"
#include "laboratory/maps/TrainingMapLevelUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLaboratoryTianfushu.h"
#include "tables/StdLaboratoryTianfushuFloor.h"
#include "tables/StdLaboratoryUpLv.h"
#include "ui/framework/objects.h"

// Draws the talents of the owner's map as cells joined by lines, with the details of the selected
// one beside them. The map and the money bar belong to TrainingMapLevelUILogic and are asked for
// at each use; the state kept here is a cell index and a count of substitute items. A refill or a
// new selection leads to UpdateSelectInfo, which shows effect and cost and brings the count back
// into its limits. Levels don't change here: a request goes out, and the owner reloads when the
// answer comes.
const TrainingMapUnit& TalentTree::Map() const { return Owner<TrainingMapLevelUILogic>().Map(); }

// The early return keeps OnSubmit from being added again, which would handle each entry twice.
void TalentTree::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mInput->onSubmit.Add({this, &TalentTree::OnSubmit});
}

// Spreads the talents of a row evenly: with Num 3 the step is 800 / 4 = 200, so Y 1, 2 and 3 land
// at 200, 400 and 600. X counts rows downwards from 1, with row 1 at 0 and row 2 at -100. Without
// a position row the place is the origin.
static glm::vec2 PlaceOf(const TalentUnit& talent) {
  constexpr int kWidth = 800, kRow = 100;
  const auto floor = talent.GetTalentPosCfg();
  return floor ? glm::vec2(floor->Y * (kWidth / (floor->Num + 1)), (1 - floor->X) * kRow) : glm::vec2(0);
}
void TalentTree::ReloadDatas() {
  const TrainingMapUnit& map = Map();
  mTalents.Fill(map.talentList.size(), [&](talentItem& cell, int i) {
    const TalentUnit& talent = *map.talentList[i];
    // Init comes before LeadFrom, which measures from the position that Init gives the cell.
    cell.Init(talent, map);
    const auto floor = talent.GetTalentPosCfg();
    const auto opener = floor ? map.GetTalentUnit(floor->UnlockCondition_1) : nullptr;
    cell.mLine.SetActive(!!opener);
    if (opener) cell.LeadFrom(PlaceOf(*opener));
  });
  UpdateSelectInfo();
}
void TalentTree::talentItem::Init(const TalentUnit& talent, const TrainingMapUnit& map) {
  const auto row = talent.GetTalentCfg();
  SetRootActive(bool(row));
  if (!row) return;   // of a newer edition
  const bool isUnlocked = map.TalentIsUnlock(talent.id);
  mRoot->position = {PlaceOf(talent), 0};
  mIcon->path = PathManager::GetSkillIconPath(row->TrainingIcon);
  mIcon->color = isUnlocked ? Colour4(1, 1, 1, 1) : Colour4(0, 0, 0, 1);
  mLevel->text = Localise("ID_Keepsake_Level2", talent.level);
  mIsActive.SetActive(isUnlocked);
  mLit.SetActive(isUnlocked);
}
// At angle 0 the line hangs down, hence the + 90: an opener 100 straight above gives 90 + 90 = 180
// and a length of 100. Both sprites get the same height so that they cover each other.
void TalentTree::talentItem::LeadFrom(glm::vec2 place) {
  const glm::vec2 way = place - glm::vec2(mRoot->position);
  mLine->SetAngles({0, 0, glm::degrees(std::atan2(way.y, way.x)) + 90});
  mGround->height = mLit->height = std::floor(glm::length(way));
}

// The count belongs to one talent, so a new selection drops it. While the tree is hidden the index
// is only stored, because UpdateSelectInfo would put this talent's currencies into the money bar
// that the other tabs use.
void TalentTree::Select(int index) {
  mSelected = index;
  mUniversal = 0;
  if (IsVisible()) UpdateSelectInfo();
}

void TalentTree::UpdateSelectInfo() {
  for (int i = 0; i < mTalents.Size(); ++i) mTalents[i].mMark.SetActive(i == mSelected);
  const TrainingMapUnit& map = Map();
  const auto selected = mSelected < int(map.talentList.size()) ? map.talentList[mSelected] : nullptr;
  const auto row = selected ? selected->GetTalentCfg() : Row<StdLaboratoryTianfushu>();
  mDetails.SetActive(bool(row));
  // Past this point mSelected is a valid index, which UseUniversal relies on when it reads
  // talentList.
  if (!row) return;
  const TalentUnit& talent = *selected;
  mName->text = Format("{0} ({1}{2})", Localise(row->TrainingName), Localise("ID_Level"), talent.level);
  mLevel->text = Localise("ID_TrainingMapTalentnum", talent.level, row->MaxLevel);
  ShowEffect(talent);
  const auto floor = talent.GetTalentPosCfg();
  const auto opener =
      floor ? FindMetaData<StdLaboratoryTianfushu>(floor->UnlockCondition_1) : Row<StdLaboratoryTianfushu>();
  mCondition->text = opener ? Localise("ID_TrainingMapTalentLock", Localise(opener->TrainingName), floor->level1) : "";
  ShowCost(talent);
  const bool isFull = talent.level >= row->MaxLevel;
  mLevelUp.SetActive(map.isGet);
  mLevelUp->isEnabled = !isFull && map.TalentIsUnlock(talent.id);
  mLevelUp.SetText(Localise(isFull ? "ID_TerritorialWarFullLevel" : "ID_StdStrongTap_zibiaoqian053"));
}
void TalentTree::ShowEffect(const TalentUnit& talent) {
  enum { Skill = 1, Passive };
  const auto row = talent.GetTalentCfg();
  // A talent at level 0 is described as it would be at level 1.
  const int level = std::max(talent.level, 1);
  std::string text;
  if (row->Type == Skill)
    text = ASkill::GetSkillDesc(row->SkillID1, level, Map().rank, 0);
  else if (row->Type == Passive)
    text = ASkill::GetSkillDesc(row->AddPassiveID1, level, 1, 0);
  else
    for (const TalentPro& line : talent.GetTalentPros())
      text += (text.empty() ? "" : "\n") + LaboratoryTexts::TalentLine(line);
  mEffectTitle->text =
      Localise(row->Type == Skill || row->Type == Passive ? "ID_TrainingMapProTitle1" : "ID_TrainingMapProTitle2");
  mEffect->text = text;
}

static Amounts CostOfTalent(const TalentUnit& talent) {
  const auto next = talent.NextLevel();
  return next ? AmountsOf(TrainingMapUnit::GetTrainingMapItems(TrainingMapUnit::TalentUp, next->ID)) : Amounts();
}
void TalentTree::ShowCost(const TalentUnit& talent) {
  const auto next = talent.NextLevel();
  const auto costs = CostOfTalent(talent);
  mCosts.Fill(costs.size(), [&](AmountCell& cell, int i) { cell.ShowCost(costs[i]); });
  const auto universal = next ? FindMetaData<StdItem_Stuff>(next->Universalitem_id_) : Row<StdItem_Stuff>();
  mUniversalGroup.SetActive(Map().isGet && universal);
  List<int> currencies = CurrenciesIn(costs);
  if (universal) {
    mUniversalName->text = ToText(universal->item_name);
    currencies.push_back(universal->id);
    // Substitutes can be added only while the main item falls short: with 7 of 10 held the buttons
    // work, with 10 they don't.
    const bool isShort = GameUtil::GetCurrencyOrItemNum(next->item_id_1) < next->item_num_1;
    for (const HeldButton* button : {&mMore, &mLess})
      if (const auto control = button->Object().Get<Button>()) control->isEnabled = isShort;
  }
  UseUniversal(mUniversal);
  Owner<TrainingMapLevelUILogic>().ShowMoney(currencies);
}
// Brings any count into range, so the plus and minus buttons may overshoot. Needing 10 with 7 held
// and 2 substitutes allows min(3, 2) = 2. With 12 held, missing is -2 and the inner max lifts the
// bound to 0, since std::clamp needs an upper bound that isn't below the lower one. Without a next
// level the count is 0.
void TalentTree::UseUniversal(int count) {
  const auto next = Map().talentList[mSelected]->NextLevel();
  const int missing = next ? next->item_num_1 - GameUtil::GetCurrencyOrItemNum(next->item_id_1) : 0;
  const int held = next ? GameUtil::GetCurrencyOrItemNum(next->Universalitem_id_) : 0;
  mUniversal = std::clamp(count, 0, std::max(0, std::min(missing, held)));
  mInput->SetQuietly(ToText(mUniversal));
}
void TalentTree::OnSubmit() {
  int count = 0;
  if (!TryParse(mInput->Value(), count)) ShowMessageError("ID_WebShopInputNumber");
  UseUniversal(count);
}

void TalentTree::TalentLvUpButtonClick() {
  if (!Map().isGet) return ShowMessageError("ID_TrainingMapNoGet");
  // Sent before the reset, or the server would get 0 substitutes. The count is never negative
  // here, so the cast keeps its value.
  SendLABORATORY_CHART_LV_UP(std::uint32_t(Map().talentList[mSelected]->id), std::uint32_t(mUniversal));
  UseUniversal(0);
}
void TalentTree::PlayLevelEffect(int talent) {
  for (int i = 0; i < mTalents.Size(); ++i)
    if (Map().talentList[i]->id == talent) Replay(mTalents[i].mEffect);
}
