// Reads a map's levels from the rules, and asks the server for the next one.
#include "ships/stars/PnlStarMapUpLevel.h"

#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "data/global/player/money.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/star_cards.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/ships/star_maps.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/stars/StarAtlasUILogic.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdStarAtlasLevelUp.h"
#include "ui/framework/touch.h"

// Shows either the next level of the current map or its way back to the first, as one flag
// decides. ReloadDatas finds the row of the present level and the one it leads to, then fills the
// texts, the properties and the costs or refunds from them. The button sends a request and changes
// nothing here, so the new level appears with a later ReloadDatas. Rows may be missing, and an
// empty Level stands for that throughout.
void PnlStarMapUpLevel::ShowUI(const Any& param) {
  mUpLevelOrReset = param.Get<bool>();
  Screen::ShowUI(param);
}

// Gives 0 for a missing row, so callers need not tell "no such level" from "no such property".
static int SkillOf(const Row<StdStarAtlasLevelUp>& level, int number) {
  return level ? NumberedColumn(level, "starLelSkill", number) : 0;
}
// Numbers can have gaps: if no level fills the second column, the result is 1, 3, 4. They are
// column numbers, not positions in the grid.
static List<int> PropertiesIn(const List<Row<StdStarAtlasLevelUp>>& levels) {   // numbers of those that any level has
  constexpr int kMost = 4;
  List<int> numbers;
  for (int number = 1; number <= kMost; ++number)
    if (std::ranges::any_of(levels, [=](auto& level) { return SkillOf(level, number) > 0; })) numbers.push_back(number);
  return numbers;
}

void PnlStarMapUpLevel::ReloadDatas() {
  const std::uint32_t id = Owner<StarAtlasUILogic>().StarAtlasId();
  const auto map = Datas<StarMaps>().GetStarMapData(id);
  const auto rules = FindMetaData<StdStarAtlas>(id);
  // Without the player's map or its rules there is no level to show, so the panel closes.
  if (!map || !rules) return HideUI();
  // At level 3, raising leads to 4 and resetting to 1.
  const int level = int(map->StarMapLv), next = mUpLevelOrReset ? level + 1 : 1;
  // True when there is nowhere to go: raising stops at the limit of the map, and resetting needs
  // level 2 or more.
  const bool isLast = mUpLevelOrReset ? level >= rules->starAtlasLevelULimit : level < 2;
  const List<Level> levels = LevelsOfStarMap(id);
  const auto levelRow = [&](int wanted) {
    const auto row = std::ranges::find(levels, wanted, [](const Level& one) { return one->starLv; });
    return row == levels.end() ? Level() : *row;
  };
  const Level now = levelRow(level);
  mLblTitle->text = Localise(mUpLevelOrReset ? "ID_StarMap_Uplevel_Title" : "ID_StarLevelReset");
  mLblCurLevel->text = Localise("ID_UtilityLV_1", level);
  mLblNextLevel->text = isLast ? "" : Localise("ID_UtilityLV_1", next);
  const Level told = now || levels.empty() ? now : levels.back();   // beyond the last one: what that gives
  mLblDes->text = told ? ToText(told->starLelSkillDescribe) : "";
  if (now && mUpLevelOrReset && !isLast)
    mLblDes->text += Format("\n[94E57C]{0}[-]", ToText(now->starLelSkillPromoteDescribe));
  mBtnMapUpLevel.SetText(Localise(mUpLevelOrReset ? (isLast ? "ID_StarMap_MapUPLv_MaxLevel" : "ID_LevelUp")
                                                  : (isLast ? "ID_SmallLevel" : "ID_Reset2")));
  // Without a row for the present level the list is empty, which also clears the grid.
  const List<int> properties = now ? PropertiesIn(levels) : List<int>();
  // The cell index i is turned into a column number by properties[i]; the two differ as soon as a
  // column is left out.
  mItemList.Fill(properties.size(), [&](StarMapUpLevelItem& cell, int i) {
    ShowProperty(cell, properties[i], now, isLast ? Level() : levelRow(next), levels);
  });
  ShowCosts(now, isLast);
}

// Only the first attribute of a skill is used; no skill or no attributes gives nullopt.
static std::optional<RecordAttribute> GainOf(int skill) {
  const List<RecordAttribute> gains = skill > 0 ? GameUtil::GetAttributeList(skill) : List<RecordAttribute>();
  return gains.empty() ? std::nullopt : std::optional(gains[0]);
}
// A Result of 5 is written "+5" and one of -5 keeps its own sign, each followed by DanWei. Zero
// gets no plus.
static std::string ValueText(const std::optional<RecordAttribute>& gain) {
  return gain ? Format(gain->Result > 0 ? "+{0}{1}" : "{0}{1}", gain->Result, gain->DanWei) : "";
}

// One that opens later tells at which level.
void PnlStarMapUpLevel::ShowProperty(StarMapUpLevelItem& cell, int number, const Level& now, const Level& next,
                                     const List<Level>& levels) {
  const auto held = GainOf(SkillOf(now, number));
  cell.mLblCurLevelPropValue->text = ValueText(held);
  // A property not held yet leaves both values blank, because its name line tells when it opens.
  cell.mLblNextLevelPropValue->text = held ? ValueText(GainOf(SkillOf(next, number))) : "";
  cell.mSprUpLevelFlag.SetActive(held && next);
  cell.mLblPropName->color = held ? Colour4{0.78f, 0.94f, 1, 1} : Colour4{0.64f, 0.64f, 0.64f, 1};
  cell.mLblPropName->text = held ? held->PropName : "";
  // Runs only for a property that is not held, and stops at the first level in the list that has
  // it. If level 5 is the first, the name is followed by the text for 5.
  for (std::size_t i = 0; !held && i < levels.size(); ++i)
    if (const auto later = GainOf(SkillOf(levels[i], number))) {
      cell.mLblPropName->text = later->PropName + Localise("ID_StarMap_Uplevel_PropLevelUlock", levels[i]->starLv);
      break;
    }
}

void PnlStarMapUpLevel::ShowCosts(const Level& now, bool isLast) {
  // Raising reads its price from the row of the present level, not of the next one. At the last
  // level, or without a row, the list stays empty.
  List<Refund> items;   // or costs
  if (mUpLevelOrReset && now && !isLast)
    items = {{now->starLelItemId, float(now->starLelItemNum)}, {now->starLelMoneyId, float(now->starLelMoneyNum)}};
  else if (!mUpLevelOrReset)
    items = RefundOfStarMap(Owner<StarAtlasUILogic>().StarAtlasId());
  // Must come before the title and the grid are filled, since both go by what is left: an item
  // with count 0 gets no cell, and no items at all means no title.
  std::erase_if(items, [](const Refund& one) { return one.count <= 0; });
  mCostTitle->text = items.empty() ? "" : Localise(mUpLevelOrReset ? "ID_StarMap_Costs" : "ID_StarMap_GivesBack");
  mUpLevelCostList.Fill(
      items.size(), [&](UpLevelCost& cell, int i) { cell.Show(items[i].item, int(items[i].count), mUpLevelOrReset); });
  // Inserting at the front turns the order round, so for a raise the money comes before the item.
  // When nothing is left, the currency bar keeps what it had.
  List<int> shown;
  for (const Refund& one : items) shown.insert(shown.begin(), one.item);
  if (!shown.empty()) Owner<StarAtlasUILogic>().SetAllCurrency(shown);
}

void PnlStarMapUpLevel::UpLevelCost::Init() { AddPressCallback(mRoot, {this, &UpLevelCost::OnPress}); }
void PnlStarMapUpLevel::UpLevelCost::Show(int id, int count, bool isPaid) {
  item = id;
  GameUtil::SetCurrency(&*mTexCostIcon, id);
  mLblUpLevelCost->text = "x" + GameUtil::SpiltMoney(std::uint32_t(count));
  // Only a price is coloured by GetPriceColorWhiteAndRed; what is given back takes the default
  // colour.
  mLblUpLevelCost->color = isPaid ? GameUtil::GetPriceColorWhiteAndRed(count, id) : Colour4{};
}
// The tip lasts as long as the finger stays down.
void PnlStarMapUpLevel::UpLevelCost::OnPress(SceneObject& pressed, bool isPressed) {
  if (isPressed)
    ShowTip(TipData(GameUtil::GetCurrencyItemID(item)), &pressed);
  else
    HideTip();
}

void PnlStarMapUpLevel::OnBtnMapUpLevelClick() {
  const std::uint32_t id = Owner<StarAtlasUILogic>().StarAtlasId();
  // Raising is sent at once; only the reset goes through a dialog.
  if (mUpLevelOrReset) return SendToServerStarMapUpLevel(id, 1);
  const auto map = Datas<StarMaps>().GetStarMapData(id);
  // The same bound as isLast for a reset: a map at level 1 has nothing to give back, so a toast
  // answers.
  if (!map || map->StarMapLv < 2) return ShowToast(Localise("ID_StarMapLevelResetTips"));
  ShowDialog(DialogData(Localise("ID_IfReset"), Localise("ID_OK"), {this, &PnlStarMapUpLevel::ResetLevel},
                        Localise("ID_Cancel")));
}
// The map is read again when the dialog is confirmed, not kept from the click.
void PnlStarMapUpLevel::ResetLevel() { SendToServerStarMapRESET(Owner<StarAtlasUILogic>().StarAtlasId()); }
