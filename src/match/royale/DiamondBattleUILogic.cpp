/*
 * Runs the entry screen of a battle royale and the full list of places that opens from it. The
 * entry screen holds little more than a battle id, the marked ship and a few flags; battle info
 * and rules are looked up afresh on each use, so any news can simply redraw it through
 * ReloadDatas. One button leads through the steps in order: ticket, ships on offer, choice, match.
 * The match can also start from OnUpdate when the time for the choice runs out. Both screens hear
 * the same ranking answers, so each takes one only while its own mIsAsking is set.
 */
#include "match/royale/DiamondBattleUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/text/colours.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/battle/diamond_battle.h"
#include "data/global/items/storage.h"
#include "data/global/matches/rank_rewards.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/view/controls.h"
#include "messages/PROTO_DIAMOND_BATTLE.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdDiamondBattle.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "tables/Stdranking.h"
#include "ui/common/currency_sources.h"
#include "ui/common/help.h"
#include "ui/framework/objects.h"
#include "ui/framework/touch.h"
using PROTO_DIAMOND_BATTLE::TDiamondBattle;

const TemplateOf<DiamondBattleUILogic> kTemplate{"DiamondBattleMainFrame"};
const TemplateOf<DiamondBattleRankLogic> kRankTemplate{"DiamondBattleRankFrame"};

// The ranking type goes into each request, filters the answers and is also the key into Stdranking
// and the rank rewards. The entry screen asks for the first 10 places.
constexpr int kPlaces = PROTO_RANKING::eRankingType_DiamondBattleActivity, kPreview = 10;

Ref<TDiamondBattle> DiamondBattleUILogic::Info() const { return Datas<DiamondBattle>().GetDiamonBattleInfo(mBattle); }
static Row<StdDiamondBattle> RulesOf(std::uint32_t battle) { return FindMetaData<StdDiamondBattle>(int(battle)); }
Row<StdDiamondBattle> DiamondBattleUILogic::Rules() const { return RulesOf(mBattle); }
// Counts from EnterTime, with a window below 1 taken as 60 seconds: entered at 1000 and now 1045
// gives 15, at 1070 it gives -10. The sum is signed and 64 bits wide so that a late time goes
// below zero instead of wrapping round. Without info the result is 0, which most callers treat as
// run out.
std::int64_t DiamondBattleUILogic::ChoiceLeft() const {
  const int window = GameUtil::GetStdGlobalVariablesInt(Variable::MeleeShipChoice);
  const auto info = Info();
  return info ? std::int64_t(info->EnterTime) + (window < 1 ? 60 : window) - std::int64_t(CurServerTime()) : 0;
}

// A given id counts only if it has a rules row; after that come the battle that is open and the
// one opened last. Opened without an id, the screen keeps the battle it had as long as that has
// rules. Clearing the mark lets ShowOffers take over the ship the server holds.
void DiamondBattleUILogic::OnOpen(const Any& battle) {
  if (const auto* id = battle.TryGet<int>()) mBattle = std::uint32_t(*id);
  if (!mBattle || !Rules()) mBattle = GetDiamondBattleCurOpenedId();
  if (!mBattle) mBattle = GetDiamondBattleRecentOpenedId();
  mChosen = 0;
}
void DiamondBattleUILogic::ShowUI(const Any& battle) {
  Screen::ShowUI(battle);
  // Raised before the request goes out, since OnReciveDatas drops an answer that finds it down.
  mIsAsking = true;
  SendToServerHeadRankingDataSimple3(kPlaces, 1, kPreview, {mBattle});
}

void DiamondBattleUILogic::LoadResource() {
  // Without this test a second call would add the press callback again.
  if (bInitUI) return;
  Screen::LoadResource();
  AddPressCallback(mScoreButton, {this, &DiamondBattleUILogic::OnPressScore});
}
void DiamondBattleUILogic::OnPressScore(SceneObject& score, bool press) {
  constexpr int kPoints = 15;   // a currency
  GameUtil::JumpCurrencyAcquisitionPress(kPoints, &score, press, "", Tip_Bottom);
}

void DiamondBattleUILogic::ReloadDatas() {
  const auto rules = Rules();
  const auto info = Info();
  // Without a rules row the labels keep what they showed; missing info is tolerated further down
  // and reads as an income of 0.
  if (!rules) return;
  const bool isOpen = GetDiamondBattleStatus(mBattle) == EACStatus_Open;
  mTitle->text = rules->Title;
  mDesc->text = rules->Description;
  mRankTitle->text = rules->RankName;
  mState->text = Marked(isOpen, Localise(isOpen ? "ID_DiamondBattleGoOn" : "ID_DiamondBattleEnding"));
  mIncome->text = Format("{0}", info ? info->IncomeValue : 0);
  const auto income = FindMetaData<StdItem_Stuff>(rules->KillGet_ItemID);
  mIncomeIcon.SetActive(bool(income));
  if (income) mIncomeIcon->path = GameUtil::GetItemIcon(income);
  // The one place where the countdown is armed: the server must hold a ship and time must be left.
  // If the time was already over when the info came, nothing starts by itself and OnEnterClick
  // starts the match instead.
  mIsCounting = info && info->WarshipStdid != 0 && ChoiceLeft() > 0;
  mScore->text = Format("{0}", Datas<DiamondBattle>().DiamondBattleScore);
  ShowOffers();
  ShowCosts();
  // Comes after ShowOffers because it walks the cells filled there.
  if (mIsOfferAwaited) ShineOnGoodOffers();
  // Fills in the times at once, so that fresh texts don't stand beside old countdowns.
  OnUpdate();
}

void DiamondBattleUILogic::OnUpdate() {
  const std::int64_t left = ChoiceLeft();
  const auto info = Info();
  // This clock shows as soon as ships are on offer, even before one is chosen, while the automatic
  // start below also needs a ship that the server holds.
  mChoseLeftTime.SetActive(info && !info->Select_Ship_list.empty() && left > 0);
  mChoseLeftTime->text = Localise("ID_DiamondBattleSelectedShipTime", left);
  const bool isOpen = GetDiamondBattleStatus(mBattle) == EACStatus_Open;
  // Counts to the closing while the battle is open, otherwise to the next opening.
  const std::int64_t until = std::int64_t(GetDiamondBattleTime(mBattle, isOpen ? EACStatus_Close : EACStatus_Open)) -
                             std::int64_t(CurServerTime());
  mLeftTime->text = until <= 0 ? ""   // nothing is planned
                               : Localise(isOpen ? "ID_DiamondBattle_EndTime" : "ID_DiamondBattle_StartTime") +
                                     GameUtil::FormatTimerString(until);
  // The flag makes this fire once: it goes down before StartMatch, and only ReloadDatas can raise
  // it again.
  if (mIsCounting && left < 1) {
    mIsCounting = false;
    StartMatch();
  }
}

// Ships on offer

void DiamondBattleUILogic::Offer::Show(std::uint32_t id, bool isChosen) {
  // Kept even for an empty cell, where it is 0, so that a click there is turned away by
  // ChooseShip.
  ship = id;
  const auto row = FindMetaData<StdWarship>(int(id));
  // The row is tested too, because in an empty cell the id 0 equals an mChosen of 0 and the cell
  // would be marked.
  mChosen.SetActive(row && isChosen);
  mStar.SetActive(bool(row));
  mIcon.SetActive(bool(row));
  mBack.SetActive(!row);
  mName->text = row ? std::string(row->name) : "";
  mDesc->text = row ? std::string(row->ship_describe) : "";
  if (!row) return;
  mIcon->path = PathManager::GetShipIconPath(row->icon_id);
  mStar->spriteName = Format("stars/{0}", row->level);
}
void DiamondBattleUILogic::Offer::OnClick() { Owner<DiamondBattleUILogic>().ChooseShip(ship); }

void DiamondBattleUILogic::ShowOffers() {
  constexpr std::size_t kOffers = 3;
  const auto info = Info();
  const bool hasOffer = info && !info->Select_Ship_list.empty() && GetDiamondBattleStatus(mBattle) != EACStatus_Close;
  // Without an offer the mark is dropped. With one, the player's own mark wins and the server's
  // ship fills in only when he has none, so a redraw before the answer comes doesn't undo his
  // click.
  if (!hasOffer) mChosen = 0;
  if (hasOffer && !mChosen) mChosen = info->WarshipStdid;
  mOffers.Fill(kOffers, [&](Offer& cell, int i) {
    // All three cells are filled each time: with two ships listed, the third gets id 0 and shows
    // its back. This test also keeps a missing info from being read.
    const bool isThere = hasOffer && i < int(info->Select_Ship_list.size());
    const std::uint32_t ship = isThere ? info->Select_Ship_list[i]->WarshipStdid : 0;
    cell.Show(ship, ship == mChosen);
  });
}
void DiamondBattleUILogic::ShineOnGoodOffers() {
  constexpr std::uint32_t kGood = 10;   // Quality
  const auto info = Info();
  // Leaves mIsOfferAwaited up, so that news without ships doesn't use up the effect meant for the
  // offer.
  if (!info || info->Select_Ship_list.empty()) return;
  mIsOfferAwaited = false;
  for (int i = 0; i < std::min(mOffers.Size(), int(info->Select_Ship_list.size())); ++i) {
    Replay(mOffers[i].mShine, info->Select_Ship_list[i]->Quality >= kGood);
  }
}
void DiamondBattleUILogic::AskForOffers() {
  // Raised first, so that the ReloadDatas which brings the ships plays the shine.
  mIsOfferAwaited = true;
  SendServerDiamondBattleEnter(mBattle);
}
void DiamondBattleUILogic::ChooseShip(std::uint32_t ship) {
  const auto info = Info();
  // Turns away an empty cell and, once the server holds a ship, any change after the time is over.
  // While it holds none, a late first choice still goes through.
  if (!info || !ship || (info->WarshipStdid && ChoiceLeft() < 1)) return;
  mChosen = ship;
  // A ship the server already holds isn't sent again. The mark moves at once and doesn't wait for
  // the answer.
  if (info->WarshipStdid != ship) SendServerDiamondBattleSelect(mBattle, ship);
  ShowOffers();
}

// What it costs

static int TicketsFor(const Row<StdDiamondBattle>& rules) {
  // All kinds of ticket add up: 2 of one and 1 of another count as 3. Ids below 1 are skipped.
  int tickets = 0;
  for (const int item : GetPropertyList<int>(rules, "TicketItemID"))
    if (item > 0) tickets += int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(item)));
  return tickets;
}
static std::string PriceText(int currency, int price) {   // red when he hasn't got it
  return GameUtil::GetCurrencyNum(currency) < price ? Marked(false, ToText(price)) : ToText(price);
}

void DiamondBattleUILogic::ShowCosts() {
  // Needs a rules row, which is read here without a test. The callers have checked it, and
  // mIsCounting, which leads here through StartMatch, is raised only after the same check.
  const auto rules = Rules();
  const auto info = Info();
  const int tickets = TicketsFor(rules);
  const bool isOpen = GetDiamondBattleStatus(mBattle) == EACStatus_Open,
             hasOffer = info && !info->Select_Ship_list.empty();
  mCost.SetActive(tickets < 1);
  mTickets->text = tickets < 1 ? "" : Localise("ID_DiamondBattleTickt", tickets);
  mCostIcon->spriteName = GameUtil::GetCurrencyIcon(rules->TicketCurrencyType);
  mCostLabel->text = PriceText(rules->TicketCurrencyType, rules->TicketCurrencyNum);
  mEnter.SetText(Localise(!isOpen       ? "ID_DiamondBattleClosed"
                          : tickets < 1 ? "ID_DiamondBattleBuyTicket"
                                        : "ID_DiamondBattleEnter"));
  mEnter->normalSprite = isOpen ? "primary" : "secondary";
  const int used = info ? int(info->RefreshCount) : 0;
  // StartMatch sets EnterTime to 0, which puts ChoiceLeft far below zero and so takes this button
  // away.
  mRefresh.SetActive(hasOffer && ChoiceLeft() >= 0 && used < rules->MostRefreshCount);
  // The index into the paid prices. With 1 free refresh, 0 used gives a free one, 1 used gives
  // index 0 and 3 used give index 2.
  const int paid = std::max(used - rules->FreeRefreshCount, 0);
  const auto currencies = GetPropertyList<int>(rules, "RefreshCurrencyType_"),
             prices = GetPropertyList<int>(rules, "RefreshCurrencyNum_");
  // Past the end of the price list the refresh counts as free, which also keeps the index in
  // range. The bound comes from the prices alone, so the list of currencies must be as long.
  const bool isFree = used < rules->FreeRefreshCount || paid >= int(prices.size());
  mRefreshIcon.SetActive(!isFree);
  mRefreshPrice->text = isFree ? Localise("ID_Free") : PriceText(currencies[paid], prices[paid]);
  StandsFor(mRefresh.Object(), !info ? "" : isFree ? kFreeNow : ToText(prices[paid]));
  if (!isFree) mRefreshIcon->spriteName = GameUtil::GetCurrencyIcon(currencies[paid]);
}

void DiamondBattleUILogic::OnRefershShip() {
  SendServerDiamondBattleRefresh(mBattle);
  // The mark and the shine change inside the callback, so until it runs the old offer keeps its
  // mark. With mChosen at 0 the next ShowOffers takes the ship from the server.
  OnceHeAgrees({this, [this] {
                  mChosen = 0;
                  mIsOfferAwaited = true;
                }});
}

// Into the battle

void DiamondBattleUILogic::OnStorageUpdate(const StorageUpdataDate& change) {   // a ticket leads in by itself
  const auto rules = Rules();
  const auto info = Info();
  // The weapon test keeps a weapon whose id equals that of a ticket from counting as one.
  const bool isTicket = rules && change.StdItemId && !change.IsWeapon &&
                        GetPropertyList<int>(rules, "TicketItemID").Contains(int(change.StdItemId));
  if (!isTicket) return;
  HideWaitingUI();   // some servers answer a purchase by the ticket alone
  ShowCosts();
  // A ticket that is used up redraws the costs too, but only an added one asks for ships, and only
  // if none are on offer yet.
  const bool isNew = change.UpdataStateValue == StorageUpdataDate::Added;
  if (isNew && (!info || info->Select_Ship_list.empty())) AskForOffers();
}

void DiamondBattleUILogic::OnEnterClick() {
  const auto rules = Rules();
  const auto info = Info();
  // From here each press takes one step and returns. The order matters: the ticket comes before
  // the offer, the offer before the choice, and the match is last.
  if (!rules || GetDiamondBattleStatus(mBattle) != EACStatus_Open)
    return ShowToast(Localise("ID_DiamondBattleNotOpen"));
  if (TicketsFor(rules) < 1) {
    const std::string question = Localise("ID_DiamondBattleBuyTips", rules->TicketCurrencyNum,
                                          GameUtil::GetCurrencyText(rules->TicketCurrencyType));
    // The battle id is copied into the callback, so the purchase goes to the battle he was asked
    // about, even if the screen has changed to another since.
    return ShowCostDialog(
        New<CostDialogData>(question, "", rules->TicketCurrencyType,
                            GameUtil::GetCurrencyNum(rules->TicketCurrencyType), Localise("ID_DiamondBattleSureBuy"),
                            Callback([id = mBattle] { SendServerDiamondBattleBuyTicket(id); }), Localise("ID_Cancel")));
  }
  if (!info || info->Select_Ship_list.empty()) return AskForOffers();
  // A ship may be marked here while the server holds none; the press then sends the mark instead
  // of starting.
  if (!info->WarshipStdid) {
    if (!mChosen) return ShowToast(Localise("ID_BossTeamNotChooseShipError"));
    return SendServerDiamondBattleSelect(mBattle, mChosen);
  }
  if (ChoiceLeft() < 1) return StartMatch();
  const auto ship = FindMetaData<StdWarship>(int(info->WarshipStdid));
  const Callback sail(this, [this] {
    if (mIsCounting) StartMatch();   // else she has sailed by herself
  });
  ShowDialog(New<DialogData>(Localise("ID_ShipSelect_Tips", ship ? std::string(ship->name) : ""), Localise("ID_OK"),
                             sail, Localise("ID_Cancel")),
             [this] { return mIsCounting; });
}
void DiamondBattleUILogic::StartMatch() {
  // Goes down first, so that neither OnUpdate nor a dialog that is still open sends the match a
  // second time.
  mIsCounting = false;
  // With EnterTime at 0 the choice counts as long over: the clock disappears and ChooseShip
  // refuses another ship.
  if (const auto info = Info()) info->EnterTime = 0;
  SendServerDiamondBattleMatch(mBattle);
  ShowCosts();   // other ships would come too late
}

// Passed as int because OnOpen looks for exactly that type and would ignore an unsigned id.
void DiamondBattleUILogic::ClickRank() { Open<DiamondBattleRankLogic>(int(mBattle)); }
void DiamondBattleUILogic::OnClickIntroduce() { ShowHelp(Rules()->HelpDescription); }

// Places

static std::string RewardFor(const std::string& place, const Row<StdDiamondBattle>& battle) {
  // Finds the reward band for the place and takes its first prize. The count is multiplied by the
  // item's factor, at least 1: 5 pieces at 100 give 500, at 0 they stay 5. If a link in this chain
  // is missing, a dash is shown.
  const auto band =
      battle ? Datas<RankRewards>().GetStdRankReward(ParseOrZero<std::uint32_t>(place), kPlaces, battle->RankId)
             : nullptr;
  const auto prize = band && !band->Reward.empty() ? band->Reward[0] : nullptr;
  const auto item = prize ? FindMetaData<StdItem_Stuff>(int(prize->StdItemId)) : Row<StdItem_Stuff>();
  return item ? view::GroupedNumber(std::int64_t(prize->Count) * std::max(item->item_to_xxx_param2, 1)) : "-";
}

void DiamondBattleRankItem::Show(const PROTO_RANKING::TSheetRow& row, bool isOwn, const Row<StdDiamondBattle>& battle) {
  // The columns come by position: place, name, score, server. A short row gives empty texts.
  const auto value = [&](std::size_t i) { return i < row.value.size() ? ToText(row.value[i]) : ""; };
  mIndex->text = value(0);
  mName->text = value(1);
  mScore->text = value(2);
  mServer.Set(&Label::text, Localise(value(3)));   // some servers are called by a key
  mReward.Set(&Label::text, RewardFor(value(0), battle));
  mSelf.SetActive(isOwn);
}
// An empty text stands for a player who isn't listed, whether the row is missing or has no values.
static std::string PlaceIn(const Ref<PROTO_RANKING::TSheetRow>& row) {
  return row && !row->value.empty() ? ToText(row->value[0]) : "";
}

static bool IsOf(std::uint32_t battle, const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& places) {
  // An answer that names no battle passes for any; mIsAsking must then settle whose it is.
  return places.ranking_type == kPlaces && (places.params.empty() || places.params[0] == battle);
}
void DiamondBattleUILogic::OnReciveDatas(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& places) {
  // The order counts: the flag is taken down only by an answer that belongs to this battle, so
  // another ranking's answer can't use it up.
  if (!IsOf(mBattle, places) || !std::exchange(mIsAsking, false)) return;   // the whole list has asked
  const std::string own = PlaceIn(places.own_row);
  mRanks.Fill(places.row.size(), [&](DiamondBattleRankItem& cell, int i) {
    // His own row is found by its place. The empty test keeps rows without a place from matching a
    // player without one.
    cell.Show(*places.row[i], !own.empty() && PlaceIn(places.row[i]) == own, Rules());
  });
  mRankListNone.SetActive(places.row.empty());
  // A place that isn't empty proves that own_row exists, so it can be read after that test.
  const std::string name = own.empty() || places.own_row->value.size() < 2 ? "" : ToText(places.own_row->value[1]);
  mMyRank->text = own.empty() ? Localise("ID_DiamondBattle_RankNone") : Format("{0}. {1}", own, name);
  mMyScore->text = own.empty() || places.own_row->value.size() < 3 ? "0" : ToText(places.own_row->value[2]);
}

void DiamondBattleRankLogic::OnOpen(const Any& battle) {
  if (const auto* id = battle.TryGet<int>()) mBattle = std::uint32_t(*id);
  const auto rules = RulesOf(mBattle);
  mTitle->text = rules ? std::string(rules->RankName) : "";
  // An empty list is the sign for ShowUI to start again from the first place.
  mPlacesKnown.clear();
  mOwn = nullptr;
}
void DiamondBattleRankLogic::ShowUI(const Any& battle) {
  Screen::ShowUI(battle);
  if (mPlacesKnown.empty()) mRows.Restart();
}
static int PlacesToAskFor(int known) {   // 0: the rest isn't shown
  const auto rules = FindMetaData<Stdranking>(kPlaces);
  const int first = rules ? rules->firstload : 20, next = rules ? rules->dragload : 20;
  const int most = rules ? rules->shownum : 100;
  // Without a rules row this gives 20 at first, 20 after that and 100 in all: with 90 known it
  // asks for 10, with 100 for none. If more are known than are shown, the result is still 0.
  return std::max(std::min(known ? next : first, most - known), 0);
}
void DiamondBattleRankLogic::AskFrom(int row) {
  const int count = PlacesToAskFor(row);
  if (count == 0) return;
  mIsAsking = true;
  // Rows count from 0 but places from 1: with 20 rows known, row 20 asks from place 21.
  SendToServerHeadRankingDataSimple3(kPlaces, row + 1, count, {mBattle});
}
void DiamondBattleRankLogic::OnReciveDatas(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& places) {
  if (!IsOf(mBattle, places) || !std::exchange(mIsAsking, false)) return;   // the screen behind it has asked
  // Goes no further than the shorter of the two, so extra labels are ignored and missing ones
  // leave the default headings.
  for (std::size_t i = 0; i < std::min(places.Labels.size(), std::size(mHeadings)); ++i)
    mHeadings[i]->text = Localise(ToText(places.Labels[i]->name));
  // A later page without his row doesn't wipe the one already known.
  if (!PlaceIn(places.own_row).empty()) mOwn = places.own_row;
  // Pages may overlap or come twice; a row whose values all agree with a known one isn't added
  // again.
  for (const auto& place : places.row)
    if (std::ranges::none_of(mPlacesKnown, [&](auto& known) { return known->value == place->value; }))
      mPlacesKnown.push_back(place);
  mRows.Fill(mPlacesKnown.size());
  mRankListNone.SetActive(mPlacesKnown.empty());
  const auto& server = Datas<Servers>().DepotServerInfo;
  // The values must keep the column order that DiamondBattleRankItem::Show reads.
  const PROTO_RANKING::TSheetRow unranked{.value = {Localise("ID_Rank_NotListed"), Datas<Player>().PlayerInfo->Name,
                                                    "0", server ? Localise(server->name.Get()) : ""}};
  mOwnRow->Show(mOwn ? *mOwn : unranked, true, RulesOf(mBattle));
}
void DiamondBattleRankLogic::ShowRow(DiamondBattleRankItem& cell, int row) {
  const bool isOwn = mOwn && PlaceIn(mPlacesKnown[row]) == PlaceIn(mOwn);
  cell.Show(*mPlacesKnown[row], isOwn, RulesOf(mBattle));
}
