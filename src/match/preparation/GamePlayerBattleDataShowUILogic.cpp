// Draws a ship with all that is fitted, and starts the search for a match.
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/match.h"
#include "core/game_manager.h"
#include "core/lookups/match_modes.h"
#include "core/lookups/ship_names.h"
#include "core/timers.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/team.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/fight_capacity.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warships.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/localise.h"
#include "match/modes/entry_rules.h"
#include "match/preparation/GamePlayerBattleSelectShipFrame.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdFunctionPrepareRank.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"
#include "ui/common/feature_locks.h"
#include "ui/common/help.h"
#include "ui/reveals/ShipModel2DShow.h"

using Preparation = GamePlayerBattleDataShowUILogic;
static const TemplateOf<Preparation> kTemplate{"GamePlayerBattleDataShowFrame"};

// Joins at most the first lines, so five lines with a limit of 3 give three. No lines, or only a
// blank one, give NothingFitted(), and PrefabFunction::Fill recognises bare entries by that very
// text.
static std::string Joined(const List<std::string>& lines, std::size_t most = 100) {
  std::string text;
  for (std::size_t i = 0; i < std::min(lines.size(), most); ++i) text += (i ? "\n" : "") + lines[i];
  return text.empty() ? NothingFitted() : text;
}

// Ways in

bool Preparation::IsOpen() {
  return FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::GameBattlePrepare);
}
// EntranceFeatures is the index: 1 gives emMatchMode_Normal, 5 emMatchMode_GlobalPVE. Values of 0
// or less and from 9 up fall outside and give emMatchMode_NULL. A new entrance needs its entry at
// the right place.
static int MatchOf(const MatchModeData& mode) {   // by the entrance that leads to it
  static constexpr int kMatches[]{emMatchMode_NULL,          emMatchMode_Normal,   emMatchMode_Athletics,
                                  emMatchMode_NULL,          emMatchMode_NULL,     emMatchMode_GlobalPVE,
                                  emMatchMode_DiamondBattle, emMatchMode_MyCareer, emMatchMode_ESports};
  const int entrance = mode.EntranceFeatures;
  return entrance > 0 && entrance < int(std::size(kMatches)) ? kMatches[entrance] : int(emMatchMode_NULL);
}
// The plan keeps a pointer to mode, not a copy, and PlayGame reads it much later; the mode must
// outlive the screen.
void Preparation::ShowSingle(int ship, const MatchModeData& mode) {
  Open<Preparation>(Plan{.ship = ship, .match = MatchOf(mode), .mode = &mode});
}
// Puts the queue window away first; OnClose brings it back for this kind of plan while a search is
// on.
void Preparation::ShowViewModes(int ship, int match) {
  CloseByName("GamePushMatchUILogic");
  Open<Preparation>(Plan{.kind = Plan::View, .ship = ship, .match = match});
}
void Preparation::ShowTeam(int ship, int match) {
  Open<Preparation>(Plan{.kind = Plan::Team, .ship = ship, .match = match});
}
// The type of the PVE battle travels along because ReloadDatas needs it to find the item rules; an
// empty row counts as type 0.
void Preparation::ShowTeam(int ship, Row<StdGlobalPVE> pve) {
  Open<Preparation>(
      Plan{.kind = Plan::Team, .ship = ship, .match = emMatchMode_GlobalPVE, .pveType = pve ? pve->PVEType : 0});
}

// Opened without a plan, the screen keeps its former one. A ship of 0 stands for the one now
// selected, and stays 0 if there is none.
void Preparation::OnOpen(const Any& plan) {
  if (const Plan* given = plan.TryGet<Plan>()) mPlan = *given;
  const auto chosen = Datas<Warships>().SelectPlayerShip();
  if (!mPlan.ship && chosen) mPlan.ship = int(chosen->StdWarshipID());
}
void Preparation::ShowUI(const Any& plan) {
  Screen::ShowUI(plan);
  AskForPower();
}
// The plan changes even while the screen is hidden; only the drawing is skipped.
void Preparation::SetShipID(int ship) {
  mPlan.ship = ship;
  if (IsVisible()) ReloadDatas();
  AskForPower();
}
// Asks only for ships the player owns, the same condition under which FillShip shows the figure.
void Preparation::AskForPower() {
  if (Datas<Warships>().GetWarship(mPlan.ship))
    OnSendToServerShipCapacity(std::uint32_t(mPlan.ship), PROTO_WARSHIP::EFIGHT_CAPACITY_Total);
}

// Who looked on from the queue goes back there.
void Preparation::OnClose() {
  // The delay lets this screen disappear before the queue window opens. If the search has ended
  // meanwhile, there is nothing to go back to.
  if (mPlan.kind == Plan::View && Datas<MatchSearch>().MatchEnterData)
    GameManager::TimeManager().RegisteTime(0.3f, ShowMatchUILogic);   // once this screen has gone
  Screen::OnClose();
}

// What is shown

void Preparation::ReloadDatas() {
  const bool isView = mPlan.kind == Plan::View;
  btn_Ok.SetActive(!isView);
  btn_Replace.SetActive(!isView);
  btn_Ok.SetText(Localise(mPlan.kind == Plan::Team ? "ID_zhanqianzhunbei02" : "ID_zhanqianzhunbei01"));
  FillShip();
  FillEntries();

  const auto mode = GetStdArenaItemMode(mPlan.match, mPlan.pveType);
  const auto allowed = AllowedItems(mode), carried = ItemsOfShip(mPlan.ship, mode);
  mItemGroup = ArenaItemGroup(mode);
  // One item that is short is enough. OnClickOk reads this later, so it tells the state at the
  // last reload.
  isArenaItemNoEnough = std::any_of(carried.begin(), carried.end(), [](auto& item) { return item.IsShort(); });
  mAllowedTitle.Object().SetActive(!allowed.empty());
  mCarriedTitle.Object().SetActive(!carried.empty());
  mAllowed.Fill(allowed.size(), [&](AreanItemType& cell, int i) { cell.Fill(allowed[i]); });
  mCarried.Fill(carried.size(), [&](AreanItemType& cell, int i) { cell.Fill(carried[i]); });
}

void Preparation::FillShip() {
  const auto ship = GetMetaData<StdWarship>(mPlan.ship);
  if (ship) lbl_ShipName->text = ship->name;
  const auto own = Datas<Warships>().GetWarship(std::uint32_t(mPlan.ship));
  // A ship that isn't owned is drawn as well, with an empty list of paints.
  ShipModel2DShow::ShowModel(ModelType::Ship, std::uint32_t(mPlan.ship), texRenderTexture.Object(),
                             own ? PaintsOf(*own) : List<std::uint32_t>());
  // Collected first because the number of rows varies with ownership and mode, and the grid needs
  // the count before it is filled.
  List<std::pair<const char*, std::string>> figures;
  const auto add = [&](const char* key, std::int64_t figure) {
    figures.push_back({key, GameUtil::SpiltMoney(figure)});
  };
  if (ship) figures.push_back({"ID_TypeofWarships", GameUtil::GetShipTypeNameLong(ship->type)});
  if (Datas<Warships>().GetWarship(mPlan.ship))
    add("ID_zhanqianzhengbei_003", Datas<FightCapacity>().GetShipTotalFightCapacity(mPlan.ship));
  const auto role = Datas<Player>().PlayerInfo;
  // Ladder figures appear for athletics alone, and not before the role data is there.
  if (mPlan.match == emMatchMode_Athletics && role) {
    add("ID_zhanqianzhengbei_004", role->LadderScore_single);
    add("ID_zhanqianzhengbei_005", role->LadderScore_team);
    add("ID_zhanqianzhengbei_006", std::int64_t(Datas<BattleTotals>().GetPVPRankNum()));
  }
  grdData.Fill(figures.size(), [&](PrefabData& cell, int i) {
    cell.lbl_Key->text = Localise(figures[i].first);
    cell.lbl_Value->text = figures[i].second;
  });
}

// Open ones by rank; then those that the player can't use yet, the last first.
void Preparation::FillEntries() {
  struct Shown {
    Row<StdFunctionPrepareRank> row;
    LoadoutEntry entry;
    // Open entries keep their rank, locked ones count down from 1000: rank 5 open is 5, locked
    // ranks 8 and 5 become 992 and 995. The two groups stay apart as long as ranks are below 500.
    int Place() const { return entry.isOpen ? row->Rank : 1000 - row->Rank; }
  };
  List<Shown> shown;
  for (auto [id, row] : GetMetaDataMap<StdFunctionPrepareRank>())
    if (LoadoutEntry entry = LoadoutOf(id, mPlan.ship); entry.isShown) shown.push_back({row, std::move(entry)});
  Sort(shown, [](auto& one, auto& other) { return one.Place() < other.Place(); });
  grdFunction.Fill(shown.size(), [&](PrefabFunction& cell, int i) { cell.Fill(shown[i].entry, shown[i].row->Icon); });
}
void Preparation::PrefabFunction::Fill(const LoadoutEntry& entry, const std::string& icon) {
  // Keeps its own entry, since the list in FillEntries is gone by the time of a click.
  mEntry = entry;
  spr_FunctionIcon->spriteName = icon;
  // The icon gives way only to a figure that could really be shown; if ShowModel returns null, the
  // icon stays.
  const auto figure =
      entry.figure ? ShipModel2DShow::ShowModel(ModelType::CharacterSkin, entry.figure, *goSpinAnimation) : nullptr;
  // Clears a figure left from an earlier filling of the cell.
  if (!entry.figure) ShipModel2DShow::Hide(*goSpinAnimation);
  spr_FunctionIcon.SetActive(!figure);
  lbl_FunctionName->text = entry.name;
  lbl_FunctionDetails->text = Joined(entry.lines, 3);
  const bool isBare = lbl_FunctionDetails->text == NothingFitted();
  mShade.SetActive(isBare);
  // A locked entry that has lines to show gets neither shade nor lock.
  mLock.SetActive(isBare && !entry.isOpen);
}
void Preparation::AreanItemType::Fill(const CarriedItem& item) {
  txtIcon->path = item.icon;
  txtIcon->color = item.isChosen && item.limit > 0 ? Colour4{} : Colour4{0.5f, 0.5f, 0.5f, 0.5f};
  // With a limit of 3: not chosen gives 0/3, a stock of 1 gives 1/3, a stock of 5 is capped to
  // 3/3, and a negative stock shows just 3. Without a limit the text is empty and the prohibit
  // sign appears.
  lblNum->text = item.limit <= 0  ? ""
                 : !item.isChosen ? Format("0/{0}", item.limit)
                 : item.stock < 0 ? std::to_string(item.limit)
                                  : Format("{0}/{1}", std::min(item.stock, item.limit), item.limit);
  prohibit->SetActive(item.limit <= 0);
}

// Shows up to 100 lines, where the cell has room for three.
void Preparation::PrefabFunction::OnDetails() { ShowHelp(Joined(mEntry.lines), mEntry.name); }

// Changes

void Preparation::PrefabFunction::OnClick() {
  // An onlooker's click does nothing; otherwise the entry itself knows what to open.
  if (Owner<Preparation>().mPlan.kind != Plan::View) mEntry.change();
}
void Preparation::OpenItemSettings() {
  if (mPlan.kind != Plan::View) QuickUI::ShowQuickUI(QuickUI_ArenaItemSettings, mItemGroup);
}
void Preparation::ShowSelectShipFrame() { Open<GamePlayerBattleSelectShipFrame>().SetMode(mPlan.ship, mPlan.match); }

// Into battle

static void SailWith(int ship) {   // she lies at the quay from now on
  // A ship that isn't owned leaves the selection untouched.
  if (const auto own = Datas<Warships>().GetWarship(ship)) Datas<Warships>().SetSelectPlayerShip(own);
}
// For a team, OK only announces the ship and starts no search. Alone, it starts one, after a
// question if items are short; PlayGame is then the callback of that question.
void Preparation::OnClickOk() {
  using namespace PROTO_SOCIAL_TEAM;
  if (mPlan.kind == Plan::Team) {
    const auto ship = GetMetaData<StdWarship>(mPlan.ship);
    OnClose();
    SailWith(mPlan.ship);
    if (ship)
      Send(CSM_TEAM_CHANGE_WARSHIP,
           {.WarshipStdID = std::uint32_t(ship->id), .ReplaceShipType = std::uint32_t(ship->type)});
  } else if (isArenaItemNoEnough) {
    AskUnlessNotToday("ArenaItemNoEnoughTips", Localise("ID_ArenaItem_desc130021"), {this, &Preparation::PlayGame});
  } else {
    PlayGame();
  }
}
void Preparation::PlayGame() {
  // Plans for a team or for looking on carry no mode and end here. MayPlay is asked without its
  // team flag, so the single ladder counts. A refusal here or on the next line leaves the screen
  // open.
  if (!mPlan.mode || !MayPlay(*mPlan.mode, mPlan.ship)) return;
  if (FunctionPreviewHelper::TellRankLock(FunctionPreviewHelper::ChangGui)) return;
  const int mode = mPlan.mode->ModeID, ship = mPlan.ship;
  OnClose();
  // The screen is closed by now; too little fuel ends it here, with the selected ship unchanged.
  if (!HasFuelFor(*mPlan.mode)) return;
  // Comes after every check, so only a search that really starts changes the selected ship.
  SailWith(ship);
  StartToMatchGame(mode, ship);
}
