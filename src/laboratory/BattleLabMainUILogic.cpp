// Hands type and map to its parts, and hears of changes for them.
#include "laboratory/BattleLabMainUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "core/text/numbers.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/common/lobby_entries.h"

const TemplateOf<BattleLabMainUILogic> kTemplate{"BattleLab/BattleLabMainFrame"};

static void OpenForHisShip() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  BattleLabMainUILogic::Show(ship ? ship->GetStdWarship()->type : 0);
}
const LobbyEntry kEntry{"BattleLabMainButton",
                        "ID_BattleLabMainTitle",
                        OpenForHisShip,
                        0,
                        {.isDue = IsBattleLabDue, .hasNews = HasBattleLabNews}};
const QuickUI::Jump kJump{QuickUI_BattleLab, [](const Any& argument) {   // "tab|type of ship|support officer"
                            const std::string* text = argument.TryGet<std::string>();
                            const auto fields = GameUtil::StringToIntList('|', text ? *text : "");
                            BattleLabMainUILogic::Show(fields.size() > 1 ? fields[1] : 1);
                          }};

constexpr int kShipTypes = 6;
void BattleLabMainUILogic::Show(int shipType) {
  Open<BattleLabMainUILogic>().mShipType = std::clamp(shipType, 1, kShipTypes);
}

void BattleLabMainUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendLABORATORY_INFO();
  SendLABORATORY_LIST();
}
void BattleLabMainUILogic::ReloadDatas() {
  mMoney->SetAllCurrency(
      {WARSHIP::ECurrencyType_SuperDiamond, WARSHIP::ECurrencyType_Diamond, WARSHIP::ECurrencyType_Gold});
  mOfficersTab.SetActive(FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::SupportOfficer));
  mLaboratoryTab.SetActive(FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::BattleLabMain));
  mShipTypes.SetCurTagIndex(mShipType - 1);
  mShipTypes.Fill(kShipTypes, [](LabelledTag& tag, int i) { tag.mLabel->text = GameUtil::GetShipTypeName(i + 1); });
  ShowOwnMap();
}
void BattleLabMainUILogic::OnShipTypeClick(int index) {
  mShipType = index + 1;
  ShowOwnMap();
}

void BattleLabMainUILogic::ShowOwnMap() {
  const auto choice = Datas<TrainingMaps>().GetTLaboratorySelectChart(std::uint32_t(mShipType));
  ShowMap(choice ? ValueAt(Datas<TrainingMaps>().TrainingMapDic, choice->ChartID) : nullptr);
}
void BattleLabMainUILogic::ShowMap(const Ref<TrainingMapUnit>& map) {
  mMap = map;
  mMaps->ShowUI();
  ShowBooks();
}
void BattleLabMainUILogic::ShowBooks() {
  mBooks->ShowUI();
  if (mLayouts->IsVisible()) mLayouts->ReloadDatas();
  ShowCapacity();
}
void BattleLabMainUILogic::ShowCapacity() {
  const auto capacity =
      Datas<FightCapacity>().GetPublicCapacity(PROTO_WARSHIP::EFIGHT_CAPACITY_Laboratory, std::uint32_t(mShipType));
  mCapacity->text = Localise("ID_TacticalManual008", capacity ? capacity->FightCapacity : 0);
  mLaboratoryNews.SetActive(Datas<TrainingMaps>().IsShowShipTrainingMapRedpoint());
}

// The list may come while he looks at a map that he hasn't got.
void BattleLabMainUILogic::OnMapList() {
  if (mLevel.IsMade() && mLevel->IsVisible()) return Redraw();
  ShowOwnMap();
}

void BattleLabMainUILogic::ChooseMaps(int shipType, const List<std::uint32_t>& forBattle, std::uint32_t shown,
                                      const char* done) {
  mAskedType = shipType, mDone = done;
  SendLABORATORY_CHART_SELECT(std::uint32_t(shipType), forBattle, shown);
}
void BattleLabMainUILogic::OnChoice(const Ref<PROTO_LABORATORY::TLaboratorySelectChart>& choice) {
  const int shipType = int(choice->WarshipType);
  if (shipType == mAskedType) mAskedType = 0, ShowToast(Localise(mDone));
  if (shipType == mShipType) OnMapList();
}

void BattleLabMainUILogic::ClickSupportOfficer() { ShowToast(Localise("ID_ResearchTree_StayTuned")); }
void BattleLabMainUILogic::ClickHelp() { ShowHelp("ID_BattleLabMainHelpStr"); }
