/*
 * Runs the board of a voyage: it sends the player's wishes to the server and plays out what comes
 * back. OnDice asks for a throw, OnThrown rolls the die while the map is stopped, the ship then
 * walks, and Arrive queues the space so that OnUpdate can call Land for it. Cards go another way:
 * Aim marks spaces, OnLattice passes touches to PlayOnLattice, and OnCardUsed shows the effect.
 * The shared state lies in Datas<RichMan>, which can still lack the player, so his entry is
 * checked before use.
 */
#include "minigames/voyage/RichManGameUILogic.h"

#include "core/device/game_quality.h"
#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/random.h"
#include "core/scenes/CloudFadeEffect.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/rich_man.h"
#include "data/global/worldmap/teams.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/tween.h"
#include "handlers/paid_once.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "minigames/voyage/RichManGameWindowUILogic.h"
#include "minigames/voyage/voyage_texts.h"
#include "tables/StdRichManBox.h"
#include "tables/StdRichManBoxBuff.h"
#include "tables/StdRichManBoxCard.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"
#include "ui/common/rewards.h"
#include "ui/framework/touch.h"
#include "world/raids/PlunderAnimationResultLogic.h"
#include "world/teams/FormationUILogic.h"
using namespace PROTO_SOCIAL_RICH_MAN;

const TemplateOf<RichManGameUILogic> kTemplate{"RichManGameFrame"};

static RichMan& Game() { return Datas<RichMan>(); }
// Null as long as the room's data doesn't hold the player.
static Ref<TPlayerInfo> Own() { return ValueAt(Game().RichManPlayerInfo, Datas<Player>().RoleId()); }
// WalkCnt is measured in spaces, as RefreshLattice also uses it. With an end of way of 40, 39 is
// too few, and 40 or more will do. Without data the answer is no.
static bool HasGoneRound() {   // as often as he must before he may leave
  const auto own = Own();
  return own && int(own->WalkCnt) >= Voyage::EndOfWay();
}

// The way in and out

static const bool kBehindClouds = [] {
  // Set while the program starts, when the constant is initialised. The board is opened before the
  // clouds fade, so they hide the change.
  CloudFadeEffect::sChanges[CloudFadeEffect::SLG_TO_RICHMANGAME] = [] {
    Open<RichManGameUILogic>();
    CloudFadeEffect::FadeOut(CloudFadeEffect::SLG_TO_RICHMANGAME);
  };
  return true;
}();

void RichManGameUILogic::LoadResource() {
  // Without this a second call would add the handler to onPress again, and one press would be
  // answered twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  EventListener::Get(*mScoreSprite).onPress += {this, &RichManGameUILogic::OnScorePress};
}
void RichManGameUILogic::ShowUI(const Any& param) {
  // The answer comes later and calls Refresh through mOnRoom. Until then the Refresh below shows
  // the data already held.
  OnSendToServerRICH_MAN_ROOM_ENTER(Datas<Player>().RoleId());
  Screen::ShowUI(param);
  mDie.SetActive(false);
  mGameBegins.SetActive(false);
  mPlayerUIList->SetRootActive(false);
  // Throw stops the map and releases it only at its end. If a roll was cut short by closing the
  // screen, the map would stay stopped and OnDice would refuse every throw.
  mMap->SetStopState(false);
  mPack->EndAiming();
  Refresh();
}
void RichManGameUILogic::HideUI() {
  mMap->SetStopState(false);
  Screen::HideUI();
}

void RichManGameUILogic::Refresh() {
  mMap->Refresh();
  mGameOver.SetActive(false);
  ReloadDatas();
  const auto own = Own();
  // The flag is touched only when nothing has been walked yet, as && stops at the first false.
  // Refresh may run many times, but the banner comes once until OnRoomReport clears the flag.
  if (own && !own->WalkCnt && !std::exchange(mHasBegun, true)) ShowBegin();
}
Routine RichManGameUILogic::ShowBegin() {
  mGameBegins.SetActive(true);
  // Grows from a fifth to full size in 0.3 seconds, then stays for the rest of the 1.5.
  mGameBegins->scale = glm::vec3(0.2f);
  TweenScale::Begin(*mGameBegins, 0.3f, glm::vec3(1));
  UISoundPlayer::PlayUISound("touziyinxiao002");
  co_await Seconds(1.5f);
  mGameBegins.SetActive(false);
}
void RichManGameUILogic::ReloadDatas() {
  ShowScore();
  ReloadDiceData();
  RefreshEndBtnActive();
  ShowLog();
}
// What the voyage is played for: points of this room, or a currency of the player's.
void RichManGameUILogic::ShowScore() {
  const bool usesPoints = Voyage::Param(ERichManParamID_RichManIsUseScore) != 0;
  const auto own = Own();
  const int currency = Voyage::CurrencyOf(usesPoints, Voyage::Param(ERichManParamID_Currency_clientUse));
  GameUtil::SetCurrency(&*mScoreIcon, currency);
  // With points in use both parts are added: a Score of 120 and a RoomScore of 30 show 150. Until
  // the player's data is there, "0" is shown.
  mScore->text = !usesPoints ? ToText(Game().PlayerRichManWealth) : own ? ToText(own->Score + own->RoomScore) : "0";
}
void RichManGameUILogic::RefreshLattice(int lattice) {
  const auto own = Own();
  // Two ships on one space can be in different stages, since the stage follows from the spaces
  // walked. The number within the stage comes from the space itself.
  const int stage = Voyage::GetCountryID(own ? int(own->WalkCnt) : lattice);   // of his way, wherever it began
  mNowLattice->text = Localise("ID_RichManBoxCurrent", stage, Voyage::GetCountryLatticeId(lattice));
}
void RichManGameUILogic::RefreshEndBtnActive() {
  const auto own = Own();
  // He has to stand on his own end space. Having gone far enough isn't sufficient while he is
  // elsewhere.
  mEndBtn.SetActive(own && own->BirthEndId == own->GridId && HasGoneRound());
}
int RichManGameUILogic::OwnLattice() const {
  const auto own = Own();
  // 0 means unknown; the board's spaces are numbered from 1.
  return own ? int(own->GridId) : 0;
}

void RichManGameUILogic::ShowLog() {
  const auto& log = Game().RichManReports;
  const auto line = [&](std::size_t fromLast) {
    // The newest report is last. The size is compared before subtracting, because the unsigned
    // index would wrap around: with one report line(0) reads index 0 and line(1) is empty.
    return log.size() > fromLast ? FormReport(*log[log.size() - 1 - fromLast]) : "";
  };
  mLogLabel1->text = line(0);
  mLogLabel2->text = line(1);
}
void RichManGameUILogic::OnNames() {
  // Names can arrive after the ships and reports that need them, so each place that shows names is
  // written again. The player list matters only while it is open.
  mMap->ReloadNames();
  if (mPlayerUIList.IsActive()) mPlayerUIList->ReloadDatas();
  ShowLog();
}
void RichManGameUILogic::OnPlayer(const std::string& role) {
  mMap->Follow(role);
  const auto* ship = mMap->PlayerOf(Datas<Player>().RoleId());
  // Score and log would give away the outcome while the ship is still under way. News of other
  // players also waits for the own ship; Arrive makes up for it.
  if (ship && ship->IsMoveOk()) ReloadDatas();   // else when she has arrived
}
void RichManGameUILogic::OnGrid(std::uint32_t grid) {
  if (auto* lattice = mMap->GetLattice(int(grid))) lattice->ReloadDatas();
}

// Dice

void RichManGameUILogic::OnDice() {
  const auto* ship = mMap->PlayerOf(Datas<Player>().RoleId());
  const auto own = Own();
  // Refuses while the ship is moving or the die is rolling, so that one throw is played to its end
  // before the next is asked for.
  if (!own || !ship || !ship->IsMoveOk() || mMap->IsStopped()) return ShowToast(Localise("ID_RichManFrequent"));
  // Time left on the first buff. Due at 1000 with the clock at 940 leaves 60 and the throw is
  // refused; at 1000 it leaves 0 and the throw goes on.
  const std::int64_t stop = own->BuffInfo.empty() ? 0 : std::int64_t(own->BuffInfo[0]->BuffDueTime) - CurServerTime();
  if (stop >= 1) return ShowToast(Localise("ID_BombTakeEffectTips", GameUtil::FormatTimerStringClock(stop)));
  // Nothing rolls yet: the die waits for the server's points in OnThrown.
  if (Game().DiceCnt) return OnSendToServerRICH_MAN_THROW_DICE();
  if (MustWait()) return;                            // he may just have bought one
  // Reads the count anew at each call. Both the purchase and the dialog's condition use it, so
  // they notice a die that arrives after the question was opened.
  const auto held = [] { return Game().DiceCnt; };   // the next free one may come while he reads
  const std::string currency = GameUtil::GetCurrencyText(Voyage::Param(ERichManParamID_GridBuyType));
  ShowDialog(New<DialogData>(Localise("ID_StdRichManBuyItem", Voyage::Param(ERichManParamID_GridCurrencyCnt), currency),
                             Localise("ID_OK"), AtPrice(held, [] { OnSendToServerRICH_MAN_BUY_DICE(1); }),
                             Localise("ID_Cancel")),
             [held] { return !held(); });
}
void RichManGameUILogic::OnThrown(std::uint32_t points) {
  // The number of dice is refreshed in either case; only a throw with points is rolled.
  ReloadDiceData();
  if (points) Throw(points);
}
// It leaps from the button onto the board, rolls, and lies still for a moment. All ships wait for it.
Routine RichManGameUILogic::Throw(std::uint32_t points) {
  constexpr float kRoll = 1.25f, kWhole = 2;   // seconds
  mMap->SetStopState(true);
  UISoundPlayer::PlayUISound("touziyinxiao001");
  // The button's place on the screen is turned into a point within mRichManUI, from which the die
  // sets out.
  const glm::vec3 from = glm::vec3(PointIn(*mRichManUI, PlaceOnScreen(mDiceSprite->Object())), 0);
  const glm::vec3 to(40, 10, 0);
  mDie.SetActive(true);
  const double begin = gClock.seconds;
  while (gClock.seconds < begin + kRoll) {
    // Fast at first, then slower: halfway through the time, 0.5, the die has covered 0.75 of its
    // way.
    const float part = float((gClock.seconds - begin) / kRoll), slowed = 1 - (1 - part) * (1 - part);
    // The cosine is zero at 0.2, 0.6 and 1 of the time, so the die touches down three times.
    // Between them it rises less and less: 0.6 of the height at 0.4, 0.2 of it at 0.8.
    const float bounce = std::abs(std::cos(part * 3.1416f * 2.5f)) * (1 - part);
    // The faces during the roll are only for show. Steps 0, 1, 2, 3 give 1, 6, 5, 4: multiplying
    // by 5 modulo 6 counts backwards, and no step leaves the range 1 to 6. They change more slowly
    // as the die does.
    mDie->spriteName = Format("dice{0}", 1 + int(slowed * 13) * 5 % 6);
    mDie->Object().position = glm::mix(from, to, slowed) + glm::vec3(0, 190 * bounce, 0);
    // Two whole turns, so the roll ends almost upright and setting the angle to zero afterwards
    // makes no visible jump.
    mDie->Object().SetAngles({0, 0, -720 * slowed});
    mDie->Object().scale = glm::vec3(0.7f + 0.3f * slowed + 0.25f * bounce);
    co_await NextFrame();
  }
  // Now the real points, on the die and on the button, which keeps them until the next throw.
  mDie->spriteName = mDiceSprite->spriteName = Format("dice{0}", points);
  mDie->Object().SetAngles(glm::vec3(0));
  mDie->Object().position = to;
  // The swelling and shrinking take 0.28 seconds and so fit into the 0.75 that the die still lies
  // there.
  TweenValue::Begin(mDie->Object())
      .Scale(mDie->Object(), glm::vec3(1.3f), 0.08f)
      .Scale(mDie->Object(), glm::vec3(1), 0.2f);
  co_await Seconds(kWhole - kRoll);
  mDie.SetActive(false);
  mMap->SetStopState(false);
}
void RichManGameUILogic::ReloadDiceData() {
  // The button shows either the chance to throw or the price of a die, never both.
  const bool hasDice = Game().DiceCnt > 0;
  mDiceNum->text = Localise("ID_RichManValue", Game().DiceCnt);
  mLaunchDiceT.SetActive(hasDice);
  mGoldIcon.SetActive(!hasDice);
  mPrice.SetActive(!hasDice);
  GameUtil::SetCurrency(&*mGoldIcon, Voyage::Param(ERichManParamID_GridBuyType));
  mPrice->text = ToText(Voyage::Param(ERichManParamID_GridCurrencyCnt));
  StandsFor(mLaunchDice.Object(), hasDice ? "die" : mPrice->text);
  ShowRecovery();
}
void RichManGameUILogic::ShowRecovery() {
  // No countdown runs without a set time or with the dice full: at a maximum of 5, holding 5
  // leaves the label empty.
  const bool isWaiting = Game().DiceSetTime && int(Game().DiceCnt) < Voyage::Param(ERichManParamID_GridRecoverMax);
  const std::int64_t left = std::int64_t(Game().DiceSetTime) - CurServerTime();
  mDiceSetTime->text = isWaiting ? GameUtil::FormatTimerStringClock1(std::max<std::int64_t>(left, 0)) : "";
  if (isWaiting && left <= 0) {
    // Cleared before asking, as this runs again with each change of the clock and each reload, and
    // would send the request again. The countdown stays empty until a new time is set.
    Game().DiceSetTime = 0;
    OnSendToServerRICH_MAN_DICE_RECOVER();
  }
}
void RichManGameUILogic::OnUpdate() {
  mMap->ShowLorR();
  // One landing a frame, oldest first. It is taken off the list before Land runs, so it can't be
  // answered twice. Windows thus open from here and not in the middle of a ship's arrival.
  if (!mLandings.empty()) {
    const int lattice = mLandings.front();
    mLandings.erase(mLandings.begin());
    Land(lattice);
  }
  // The exchange returns the time of the last pass, so what follows runs once for each new server
  // time instead of every frame.
  if (std::exchange(mTimeShown, CurServerTime()) == CurServerTime()) return;
  ShowRecovery();
  for (const std::uint32_t grid : Game().TakeDueGrids(CurServerTime())) OnSendToServerRICH_MAN_GRID_DUE(grid);
}

// Spaces

static std::string Added(const TGirdInfo& grid) {   // by floors that were built on
  const auto card = FindMetaData<StdRichManBoxCard>(int(grid.CardId));
  // CardParam_2 is in hundredths of a percent for each card: 3 cards at 2000 make 6000, thus 60,
  // shown as (+60%) in the colour for 60 and above. Nothing is added for an unknown card or when
  // the part rounds to zero.
  const float part = card ? std::nearbyint(float(int(grid.CardCnt) * card->CardParam_2) / 100) : 0;
  if (part <= 0) return "";
  const char* colour = part >= 100  ? "FF6A5C"
                       : part >= 80 ? "FF9200"
                       : part >= 60 ? "E77CFF"
                       : part >= 40 ? "7FC8FF"
                                    : "63D98C";
  return Format("[{0}](+{1}%)[-]", colour, part);
}
// The common part of the windows; the callers add prices and buttons. Grid and box are used
// unchecked, so both must have been found before.
static RichManGameWindowData About(int lattice) {
  const auto grid = Voyage::GridOf(lattice);
  const auto box = Voyage::BoxOf(lattice);
  RichManGameWindowData window{.Title = ToText(box->BoxDescribe),
                               .Notes = ToText(box->BoxDescribeContent),
                               .Sprite = box->BoxResource2,
                               .BtnText1 = Localise("ID_OK")};
  if (!ToText(grid->GirdOwner).empty()) window.PlayerName = GatPlayerName(ToText(grid->GirdOwner));
  if (Voyage::IsOfKind(*grid, RichManGridType_Room)) {
    window.ScoreText = Format("{0}{1}~{2}", Localise("ID_RichManRoom"), box->RoomCostMin, box->RoomCostMax);
    window.ScoreTextParam = Added(*grid);
    window.ScoreType = Voyage::CurrencyOf(box->IsUsePoint, box->PassConsumeType);
  }
  return window;
}
// Kept apart from About, so that a room which already has an owner shows no price.
static void SetPrice(RichManGameWindowData& window, const StdRichManBox& box) {
  window.PropertyRightTime = box.PropertyRights;
  window.GoldPrice = box.BuyValue;
  window.GoldType = Voyage::CurrencyOf(box.IsUseScore, box.BuyType);
}
static RichManGameWindowData AboutEnd(int lattice) {   // of the way, or its beginning
  RichManGameWindowData window = About(lattice);
  SetPrice(window, *Voyage::BoxOf(lattice));
  return window;
}
static RichManGameWindowData Leave(int lattice) {
  RichManGameWindowData window = About(lattice);
  window.Notes = "";
  window.Describe = Localise("ID_RichManHelp4");
  window.BtnText1 = Localise("ID_RichManWait");
  window.BtnText2 = Localise("ID_RichManLeave");
  // Leaving only asks for the report. The voyage is closed on screen when OnRoomReport gets the
  // answer; the first button merely leaves him where he is.
  window.Click2 = OnSendToServerRICH_MAN_ROOM_REPORT;
  return window;
}

void RichManGameUILogic::OnLattice(SLGRichManGameLattice& lattice) {
  // A frame means that a card is being aimed, so barred spaces go this way too and get their
  // refusal there.
  if (lattice.Frame() != SLGRichManGameLattice::None) return PlayOnLattice(lattice);
  // Spaces beyond the card's reach have no frame, but a touch on them must not open a window while
  // aiming.
  if (mPack->Aimed()) return ShowToast(Localise("ID_8631"));
  const int id = lattice.LatticeId();
  const auto grid = Voyage::GridOf(id);
  const auto box = Voyage::BoxOf(id);
  if (!grid || !box) return;
  switch (Voyage::GetGridType(grid->GirdType)) {
    case RichManGridType_Special:
    case RichManGridType_Room:
    case RichManGridType_Arean1: return RichManGameWindowUILogic::ShowRichManGameWindow(About(id));
    case RichManGridType_StartPoint: return RichManGameWindowUILogic::ShowRichManGameWindow(AboutEnd(id));
    case RichManGridType_EndPoint:
      // Leaving is offered only where his own ship stands. The end space touched from afar is
      // merely described.
      return RichManGameWindowUILogic::ShowRichManGameWindow(id == OwnLattice() && HasGoneRound() ? Leave(id)
                                                                                                  : AboutEnd(id));
    default: ShowToast(ToText(box->BoxDescribeContent));
  }
}

// The player's ship has arrived.
void RichManGameUILogic::Arrive(int lattice, bool hasWalked) {
  if (auto* here = mMap->GetLattice(lattice)) here->ShowNowPos(true);
  // The space is redrawn only after the ship has reached it, and before its answer is queued.
  OnGrid(std::uint32_t(lattice));   // what he has set off was left there until now
  ReloadDatas();
  RefreshLattice(lattice);
  // A ship that was merely placed on the space opens no window.
  if (hasWalked) mLandings.push_back(lattice);
}
static void ShowFind(int lattice) {
  const auto hint = ValueAt(Game().RichManDiceHint, std::uint32_t(lattice));
  if (!hint) return;
  // Removed before its type is looked at, so a hint is used up by one landing even if it holds no
  // reward.
  Game().RichManDiceHint.Remove(std::uint32_t(lattice));
  if (hint->PropType != EPropType_Reward) return;
  List<ToastData> finds;
  for (const CostItem& item : GetRewardItem(int(hint->PropId)))
    finds.push_back({.mItemToastData = ItemToastData{.itemId = item.itemId, .mNumber = item.mCount}});
  UISoundPlayer::PlayUISound("touziyinxiao004");
  ShowItemToast(finds);
}
static void ShowRoom(int lattice, const TGirdInfo& grid, const StdRichManBox& box) {
  RichManGameWindowData window = About(lattice);
  const auto toll = Game().RichDicePass;
  // A room without an owner is offered for sale. In another player's room the toll is shown, if it
  // belongs to this space. In his own room, or without such a toll, nothing opens.
  if (ToText(grid.GirdOwner).empty()) {
    SetPrice(window, box);
    window.Notes = Localise("ID_RichManRoomHelp1");
    window.BtnText1 = Localise("ID_RichManBuyRoom");
    window.Click1 = [lattice] {
      OnSendToServerRICH_MAN_BUY_GRID(std::uint32_t(lattice));
      UISoundPlayer::PlayUISound("touziyinxiao007");
    };
  } else if (ToText(grid.GirdOwner) != Datas<Player>().RoleId() && toll && int(toll->GridId) == lattice) {
    // A set WaitTime changes both the colour and the notes. About may have put the owner's bonus
    // beside the score, which doesn't belong to a toll and is emptied.
    window.ScoreText = Format("[{0}]-{1}[-]", toll->WaitTime ? "FF6A5C" : "F5FFCA", toll->CostScore);
    window.ScoreTextParam = "";
    window.Notes = Localise(toll->WaitTime ? "ID_RichManRoomHelp3" : "ID_RichManRoomHelp2");
    window.OnClose = [] { UISoundPlayer::PlayUISound("touziyinxiao006"); };
    // Forgotten once it is in the window, so the same toll isn't shown again at the next landing.
    Game().RichDicePass = nullptr;
  } else
    return;
  RichManGameWindowUILogic::ShowRichManGameWindow(window);
}
void RichManGameUILogic::ShowBuffs(const std::string& role, int lattice) {
  constexpr std::uint32_t kMineHit = 2, kBomb = 5;   // StdRichManBoxBuff
  const auto player = ValueAt(Game().RichManPlayerInfo, role);
  auto* here = mMap->GetLattice(lattice);
  for (const auto& buff : player ? player->BuffInfo : List<Ref<TBuffInfo>>()) {
    const auto row = FindMetaData<StdRichManBoxBuff>(int(buff->BuffId));
    // A buff with GirdID 0 is shown on whatever space he is; one with 7 only on space 7.
    if (!row || (buff->GirdID && int(buff->GirdID) != lattice)) continue;
    if (here) here->SetShowBuffEffect(row->CardEffect);
    UISoundPlayer::PlayUISound(row->RichSound);
    // Effect and sound are for anybody's ship, the messages below only for the player's own.
    if (role != Datas<Player>().RoleId()) continue;
    const std::int64_t left = std::int64_t(buff->BuffDueTime) - CurServerTime();
    if (buff->BuffId == kMineHit) ShowToast(Localise("ID_RichManCardWarnTips"));
    if (buff->BuffId == kBomb && left >= 1)
      ShowToast(Localise("ID_BombTakeEffect", GameUtil::FormatTimerStringClock(left)));
  }
}
// Also called by the end button through OnEnd, so it has to bear being called again for a space
// that was already answered.
void RichManGameUILogic::Land(int lattice) {
  const auto grid = Voyage::GridOf(lattice);
  const auto box = Voyage::BoxOf(lattice);
  if (!grid || !box) return;
  ShowBuffs(Datas<Player>().RoleId(), lattice);
  switch (Voyage::GetGridType(grid->GirdType)) {
    case RichManGridType_Special: return ShowFind(lattice);
    case RichManGridType_Room: return ShowRoom(lattice, *grid, *box);
    case RichManGridType_EndPoint:
      // Before he has walked far enough the end space stays silent.
      if (HasGoneRound()) RichManGameWindowUILogic::ShowRichManGameWindow(Leave(lattice));
      return;
    case RichManGridType_Arean1: {
      constexpr int kTeams = PROTO_SOCIAL_SLG_COUNTRY::ETeamRichMan;
      return FormationUILogic::ShowFormation(std::uint32_t(lattice), Datas<WorldMapTeams>().GetDefaultTeamIndex(kTeams),
                                             FormationUILogic::AttackArena, kTeams);
    }
    default: return;
  }
}

// Cards

void RichManGameUILogic::HideRichManUI(bool isShown) {
  // True brings the controls back and takes the marks off all spaces. False leaves the marks
  // alone, as Aim sets them right after.
  mRichManUI.SetActive(isShown);
  for (int id = 1; isShown && id <= Voyage::LatticeCount(); ++id)
    if (auto* lattice = mMap->GetLattice(id)) lattice->UseItemActive(SLGRichManGameLattice::None);
}
static bool CanPlayOn(const StdRichManBoxCard& card, int lattice, bool isAnybodyThere) {
  const auto grid = Voyage::GridOf(lattice);
  const bool isRoom = grid && Voyage::IsOfKind(*grid, RichManGridType_Room);
  // Cards for players need somebody on the space. Those for spaces go by their ID: upgrading needs
  // his own room, robbing and bombing another player's, and the rest an empty space.
  if (card.CardType != EUseItemType_Grid) return isAnybodyThere;
  switch (card.ID) {
    case CardItemID_UpGrade: return isRoom && ToText(grid->GirdOwner) == Datas<Player>().RoleId();
    case CardItemID_RobGrid:
    case CardItemID_Bomb:
      return isRoom && !ToText(grid->GirdOwner).empty() && ToText(grid->GirdOwner) != Datas<Player>().RoleId();
    default: return !isAnybodyThere;
  }
}
void RichManGameUILogic::Aim(const StdRichManBoxCard& card) {
  HideRichManUI(false);
  // The reach counts both ways and isn't carried round the board: from space 5 with a distance of
  // 8 it is 1 to 13. Numbers without a space are skipped.
  for (int id = std::max(1, OwnLattice() - card.Distance); id <= OwnLattice() + card.Distance; ++id)
    if (auto* lattice = mMap->GetLattice(id))
      lattice->UseItemActive(CanPlayOn(card, id, !mMap->PlayersOn(id).empty()) ? SLGRichManGameLattice::Usable
                                                                               : SLGRichManGameLattice::Barred);
}
// Marks tell what is likely to work; of bombs and boardings the server decides.
static bool MayAsk(const StdRichManBoxCard& card, const SLGRichManGameLattice& lattice, const TGirdInfo& grid) {
  // A barred space may still be asked about with a bomb, or with the robbing card if cards lie on
  // it. With CardCnt 0 robbing is refused here, and a barred upgrade is refused in any case.
  return lattice.Frame() == SLGRichManGameLattice::Usable || card.ID == CardItemID_Bomb ||
         (card.ID == CardItemID_RobGrid && grid.CardCnt > 0);
}
void RichManGameUILogic::PlayOnLattice(SLGRichManGameLattice& lattice) {
  const auto card = mPack->Aimed();
  const int id = lattice.LatticeId();
  const auto grid = Voyage::GridOf(id);
  if (!card || !grid) return;
  if (!MayAsk(*card, lattice, *grid))
    return ShowToast(Localise(card->ID == CardItemID_UpGrade ? "ID_UpgradeCardError" : "ID_8631"));
  // The space only narrows the choice. The list then shows who is there, and no card is used yet.
  if (card->CardType != EUseItemType_Grid) return mPlayerUIList->Show(mMap->PlayersOn(id));
  // With CardParam_1 at 3, a room holding 3 cards is full and the card isn't spent.
  if (card->ID == CardItemID_UpGrade && int(grid->CardCnt) >= card->CardParam_1)
    return ShowToast(Localise("ID_UpgradeCardFull"));
  const auto use = [this, id] { mPack->Use({ToText(id)}); };
  // Robbing asks with one more than the cards on the space: 2 there, 3 in the question. Cards
  // without a question are used at once.
  const std::string question = card->ID == CardItemID_RobGrid   ? Localise("ID_Qiangdikajiagai", grid->CardCnt + 1)
                               : card->ID == CardItemID_Bomb    ? Localise("ID_BombCardRefirm")
                               : card->ID == CardItemID_UpGrade ? Localise("ID_UpgradeCardRefirm")
                                                                : "";
  if (question.empty()) return use();
  ShowDialog(DialogData(question, Localise("ID_OK"), {this, use}, Localise("ID_Cancel")));
}
void RichManGameUILogic::OnCardUsed(const TSCM_RICH_MAN_USE_ITEM& use) {
  const auto card = FindMetaData<StdRichManBoxCard>(int(use.ItemId));
  if (!card) return;
  if (card->CardType == EUseItemType_Dice) return;   // the throw itself is seen
  if (card->CardType != EUseItemType_Grid) {
    auto* ship = mMap->PlayerOf(ToText(use.PlayerId));
    // A card played on another player's ship isn't shown here.
    if (ship && ship->IsOwn()) ship->UseCard(*card);
    return;
  }
  const auto* user = mMap->PlayerOf(ToText(use.UserPlayerId));
  auto* lattice = mMap->GetLattice(int(use.GridId));
  if (!lattice) return;
  // The rocket needs the ship it is fired from. If that one isn't on the map, the bomb gets the
  // plain effect below.
  if (card->ID == CardItemID_Bomb && user) return void(mMap->FireRocket(user->PlayerIndex(), int(use.GridId)));
  lattice->SetShowBuffEffect(card->CardEffectUse);
  if (card->RichSound) UISoundPlayer::PlayUISound(card->RichSound);
}

// The end, and what stands around the board

void RichManGameUILogic::OnFight(const TSCM_RICH_FIGHT_DATA& fight) {
  PlunderAnimationResultLogic::Show(ToText(fight.FightId));
}
void RichManGameUILogic::OnRoomReport(const TSCM_RICH_MAN_ROOM_REPORT& report) {
  const auto& result = report.ReportInfo;
  if (!result) return;
  // Entered at 1000 and now at 4600 gives 3600, counted up to the moment the report arrives.
  const std::int64_t time = CurServerTime() - std::int64_t(result->StarEnterTime);
  mOverNowRank->text = Localise("ID_RichManEnd1", result->Rank);
  mOverAllTime->text = Localise("ID_RichManEnd2", GameUtil::FormatTimerStringClock(time));
  mOverScore->text = Localise("ID_RichManEnd3", result->Score);
  mOverRoomScore->text = Localise("ID_RichManEnd4", result->RoomScore);
  mGameOver.SetActive(true);
  // Lets the next voyage show its beginning again.
  mHasBegun = false;
  UISoundPlayer::PlayUISound("touziyinxiao009");
}
// The end panel stays until the new room arrives, as Refresh is what hides it.
void RichManGameUILogic::OnAgain() { OnSendToServerRICH_MAN_ROOM_ENTER(Datas<Player>().RoleId()); }
void RichManGameUILogic::OnScorePress(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowBattleTip({.Desc = Localise("ID_RichManAdventureGain"), .mType = Tip_Bottom}, &pressed)
            : HideBattleTip();
}
void RichManGameUILogic::OnHelp() { ShowHelp("ID_RichManHelp"); }
void RichManGameUILogic::OnRank() { OpenByName("RichManGameRankingListUILogic"); }
void RichManGameUILogic::OnReports() { OpenByName("RichManGameReportUILogic"); }
// Rooms and forts share one screen; the kind passed along tells it which to list.
void RichManGameUILogic::OnEstates() { OpenByName("RichManGameEstateCenterUILogic", int(RichManGridType_Room)); }
void RichManGameUILogic::OnForts() { OpenByName("RichManGameEstateCenterUILogic", int(RichManGridType_Arean1)); }
