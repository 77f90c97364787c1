// Hands type and map to its parts, and hears of changes for them.
#include "laboratory/BattleLabMainUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "core/text/colours.h"
#include "data/global/crew/support_officers.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "laboratory/officers/SupportOfficerListUILogic.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdSupportOfficer.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/common/lobby_entries.h"

// Runs one screen with two states, laboratory and support officers, which share the chosen type of
// ship. Show stores state, type and officer; ReloadDatas ends in ShowState, which lays out the
// tabs, the type buttons and the parts of that state. In the laboratory a map passes from
// ShowOwnMap through ShowMap and ShowBooks to ShowCapacity; with officers the middle steps return
// early and mOfficers draws instead. Another choice of maps goes to the server through ChooseMaps
// and comes back in OnChoice.
const TemplateOf<BattleLabMainUILogic> kTemplate{"BattleLab/BattleLabMainFrame"};

// To the officers, unless only the laboratory is open to him.
static void OpenForHisShip() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  const bool hasOfficers = FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::SupportOfficer);
  // Without a ship the type is 0. Show keeps that for the officers, where it means every type, and
  // raises it to 1 for the laboratory.
  BattleLabMainUILogic::Show(hasOfficers ? EBattleLabMainUIState::SupportOfficer : EBattleLabMainUIState::BattleLab,
                             ship ? ship->GetStdWarship()->type : 0);
}
const LobbyEntry kEntry{"BattleLabMainButton",
                        "ID_BattleLabMainTitle",
                        OpenForHisShip,
                        0,
                        {.isDue = IsBattleLabDue, .hasNews = HasBattleLabNews}};
static void Jump(const Any& argument) {   // "tab|type of ship|support officer"
  const std::string* text = argument.TryGet<std::string>();
  const auto fields = Split(text ? *text : "", "|");
  // A field that is missing or no number falls back to `ifNone`: "0|3" opens the laboratory for
  // type 3 and looks up officer 0.
  const auto field = [&](std::size_t i, int ifNone) {
    int number = 0;
    return fields.size() > i && TryParse(fields[i], number) ? number : ifNone;
  };
  BattleLabMainUILogic::Show(field(0, 1) ? EBattleLabMainUIState::SupportOfficer : EBattleLabMainUIState::BattleLab,
                             field(1, 1), FindMetaData<StdSupportOfficer>(field(2, 0)));
}
const QuickUI::Jump kJump{QuickUI_BattleLab, Jump};

constexpr int kShipTypes = 6;
void BattleLabMainUILogic::Show(EBattleLabMainUIState state, int shipType, const Row<StdSupportOfficer>& officer) {
  auto& screen = Open<BattleLabMainUILogic>();
  screen.PopAllUI();   // a page that was left open is about something else
  screen.mBooks->FoldAll();
  screen.mState = state;
  // Set even when the row is empty, so that ShowState takes it as a request and doesn't keep the
  // officer shown last.
  screen.mAskedOfficer = officer;
  // FirstType reads mState, which must be set by now. Type 0 stays 0 with officers and becomes 1
  // in the laboratory; 9 becomes 6 in both.
  screen.mShipType = std::clamp(shipType, screen.FirstType(), kShipTypes);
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
  ShowState();
}

// Tabs

void BattleLabMainUILogic::StateTab::Choose(bool isChosen) {
  constexpr Colour4 kInk{0, 0, 0, 1}, kOther = ColourOf(0xd8, 0xd8, 0xd8);
  mHighlight.SetActive(isChosen);
  mLabel->color = isChosen ? kInk : kOther;
}
void BattleLabMainUILogic::ShowState() {
  // With officers 6 + 1 - 0 = 7 buttons, the first for every type; in the laboratory 6 + 1 - 1 =
  // 6.
  const int types = kShipTypes + 1 - FirstType();
  mLaboratoryTab->Choose(!HasOfficers());
  mOfficersTab->Choose(HasOfficers());
  mBook.SetActive(HasOfficers());
  mSixTypes.SetActive(!HasOfficers());
  mSevenTypes.SetActive(HasOfficers());
  // Button and type differ by FirstType: type 3 is index 3 with officers, but 2 in the laboratory.
  // OnShipTypeClick adds the difference back.
  mShipTypes.SetCurTagIndex(mShipType - FirstType());
  mShipTypes.Fill(std::size_t(types), [this](LabelledTag& tag, int i) {
    tag.mLabel->text = i + FirstType() ? GameUtil::GetShipTypeName(i + FirstType()) : Localise("ID_ALL");
  });
  if (HasOfficers()) {
    for (UIBase* part : std::initializer_list<UIBase*>{&*mMaps, &*mBooks, &*mLayouts}) part->HideUI();
    // Taking the request leaves nullopt, so it counts once; later redraws keep the officer on
    // show.
    const auto asked = std::exchange(mAskedOfficer, std::nullopt);
    mOfficers->FleshUI(mShipType, asked ? *asked : mOfficers->GetSupportOfficer());
    ShowCapacity();
  } else {
    // Asked first, as there is nothing to hide while the page hasn't been made.
    if (mOfficers.IsMade()) mOfficers->HideUI();
    OnMapList();
  }
}
void BattleLabMainUILogic::OnShipTypeClick(int index) {
  mShipType = index + FirstType();
  if (!HasOfficers()) return ShowOwnMap();
  mOfficers->FleshUI(mShipType, mOfficers->GetSupportOfficer());
  ShowCapacity();
}
void BattleLabMainUILogic::ClickBattleLab() {
  mState = EBattleLabMainUIState::BattleLab;
  // Type 0 has no button here and moves to 1. mState is set first because FirstType depends on it.
  mShipType = std::max(mShipType, FirstType());
  ShowState();
}
void BattleLabMainUILogic::ClickSupportOfficer() {
  mState = EBattleLabMainUIState::SupportOfficer;
  mAskedOfficer = Row<StdSupportOfficer>();
  ShowState();
}
void BattleLabMainUILogic::ClickBook() { Open<SupportOfficerListUILogic>(); }
void BattleLabMainUILogic::RefleshRedPoint() {
  mLaboratoryTab->mNews.SetActive(Datas<TrainingMaps>().IsShowShipTrainingMapRedpoint());
  mOfficersTab->mNews.SetActive(Datas<SupportOfficers>().IsSuppotOfficerComposeTip());
}

// The laboratory

void BattleLabMainUILogic::ShowOwnMap() {
  // Ships without a choice get a null map, which ShowMap stores and MapId reports as 0.
  const auto choice = Datas<TrainingMaps>().GetTLaboratorySelectChart(std::uint32_t(mShipType));
  ShowMap(choice ? ValueAt(Datas<TrainingMaps>().TrainingMapDic, choice->ChartID) : nullptr);
}
void BattleLabMainUILogic::ShowMap(const Ref<TrainingMapUnit>& map) {
  mMap = map;
  // Redraw comes here on changes to maps, whichever tab is open. Without this return mMaps would
  // appear among the officers.
  if (HasOfficers()) return;
  mMaps->ShowUI();
  ShowBooks();
}
void BattleLabMainUILogic::ShowBooks() {
  if (HasOfficers()) return;
  mBooks->ShowUI();
  if (mLayouts->IsVisible()) mLayouts->ReloadDatas();
  ShowCapacity();
}
void BattleLabMainUILogic::ShowCapacity() {
  const int kind =
      HasOfficers() ? PROTO_WARSHIP::EFIGHT_CAPACITY_SupportOfficer : PROTO_WARSHIP::EFIGHT_CAPACITY_Laboratory;
  const auto capacity = Datas<FightCapacity>().GetPublicCapacity(kind, std::uint32_t(mShipType));
  mCapacity->text = Localise("ID_TacticalManual008", capacity ? capacity->FightCapacity : 0);
  RefleshRedPoint();
}

// The list may come, or he may come back, while he looks at a map that he hasn't got.
void BattleLabMainUILogic::OnMapList() {
  // While the level page is visible, the map on show stays and is only drawn again. Otherwise the
  // ships' own choice replaces it.
  if (mLevel.IsMade() && mLevel->IsVisible()) return Redraw();
  ShowOwnMap();
}

void BattleLabMainUILogic::ChooseMaps(int shipType, const List<std::uint32_t>& forBattle, std::uint32_t shown,
                                      const char* done) {
  mAskedType = shipType;
  // Only the pointer is kept until the answer, so the text must live that long, as a literal does.
  mDone = done;
  SendLABORATORY_CHART_SELECT(std::uint32_t(shipType), forBattle, shown);
}
void BattleLabMainUILogic::OnChoice(const Ref<PROTO_LABORATORY::TLaboratorySelectChart>& choice) {
  const int shipType = int(choice->WarshipType);
  // The message belongs to the type that was asked for, the redraw to the type on show. If he asks
  // for type 2 and moves on to 4, he gets the message, but the map of type 4 stays.
  if (shipType == mAskedType) {
    mAskedType = 0;
    ShowToast(Localise(mDone));
  }
  if (shipType == mShipType) OnMapList();
}

void BattleLabMainUILogic::ClickHelp() {
  if (!HasOfficers()) return ShowHelp("ID_BattleLabMainHelpStr");
  ShowHelp("ID_SupportOfficer_Help", "", FunctionPreviewHelper::SupportOfficer, Localise("ID_SupportOfficer_HelpDesc"));
}
