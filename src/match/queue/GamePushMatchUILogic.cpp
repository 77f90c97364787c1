// The server says which offer it makes; the player may hide offers, and then sees his skills instead.
#include "match/queue/GamePushMatchUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/match_modes.h"
#include "core/lookups/ship_names.h"
#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "core/stages/arena_connection.h"
#include "core/text/durations.h"
#include "core/text/enumeration.h"
#include "data/global/matches/season.h"
#include "data/global/matches/team.h"
#include "data/global/minigames/small_games.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/buff_items.h"
#include "data/global/player/lock_function.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_SHOOTING.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Buff.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMatchBuyBaseMap.h"
#include "tables/StdWarship.h"
#include "ui/framework/touch.h"
using namespace PROTO_MATCH;

// Fills the match search screen from the search answer held in MatchSearch and keeps it current
// while the player waits. ReloadDatas either begins a new search or redraws it; both ways lead to
// UpdateMatchInfo, which sets the title, items, ladder, card and chat and ends in
// UpdatePushUpperPartInfo. That one picks a single offer, and ShowOffer turns the choice into
// visible panels. OnUpdate polls the clock and the coming battle in each frame. The start time,
// the declined offers and the flag that the screen is up live in MatchSearch, not in the screen.
static const TemplateOf<GamePushMatchUILogic> kTemplate{"GamePushMatchFrame"};

static Ref<TSM_ROOM_MATCH_ENTER> Search() { return Datas<MatchSearch>().MatchEnterData; }
// A search whose ship id isn't among the player's ships falls through to the same choice as no
// search: the team's selected ship in a team, else the player's own. The result can be null, so
// callers must check it.
static Ref<AWarship> QueuedShip() {   // or the one that would be queued
  const auto search = Search();
  Warships& ships = Datas<Warships>();
  if (const auto ship = search ? ships.GetWarship(int(search->selectWarshipId)) : nullptr) return ship;
  return Datas<Team>().IsTheTeam() ? ships.GetWarship(int(Datas<Team>().CurTeamSelectWarShipId))
                                   : ships.SelectPlayerShip();
}
static bool HasReached(LockedFunc feature) {
  return Datas<Player>().MilitaryRank() >= LockFunction::GetLockdFunLevel(feature);
}

static bool MayShootAtTargets() {
  return Datas<Player>().MilitaryRank() >= GameUtil::GetStdGlobalVariablesInt(Variable::LuckyRangeRank, 0);
}

// The battle that was found ends all screens without hiding them.
GamePushMatchUILogic::~GamePushMatchUILogic() { Datas<MatchSearch>().MatchPushShow = false; }

// The answers to these two requests arrive later, through mFights and mShots, and each refreshes
// just its own labels.
void GamePushMatchUILogic::ShowUI(const Any& param) {
  Datas<MatchSearch>().MatchPushShow = true;
  Screen::ShowUI(param);
  SendToServerAskLadderFightCountMiniseason();
  if (MayShootAtTargets()) SendToServerShootInfo();
}
void GamePushMatchUILogic::HideUI() {
  Datas<MatchSearch>().MatchPushShow = false;
  Screen::HideUI();
}
void GamePushMatchUILogic::ReloadDatas() {
  // The toggle must get its stored value before UpdateMatchInfo runs, because the last step there
  // reads the toggle to decide whether offers are declined.
  mGiveUpThePushToggle->SetQuietly(Datas<MatchSearch>().bGiveUpThePush);
  RandomBg();
  // Reading the flag also clears it, so one search start is handled once. OnGameMatchEnter
  // restarts the clock, plays the sound and redraws by itself; the other branch redraws and leaves
  // the clock running.
  std::exchange(Datas<MatchSearch>().MMatchEnter, false) ? OnGameMatchEnter() : UpdateMatchInfo();
}
void GamePushMatchUILogic::RandomBg() {   // another picture each time
  const auto maps = EveryRow<StdMatchBuyBaseMap>();
  // With an empty table the mask keeps the picture it has.
  if (!maps.empty())
    mMask->path = PathManager::GetMatchBaseMap(ToText(maps[RandomRange(0, int(maps.size()))]->basemapname));
}

// The search

void GamePushMatchUILogic::OnGameMatchEnter() {
  constexpr int kBegun = 62;   // of StdUiSound
  // OnUpdate counts the shown time from this moment.
  Datas<MatchSearch>().TimeToMatch = Now();
  UISoundPlayer::PlayUISound(kBegun);
  UpdateMatchInfo();
}
void GamePushMatchUILogic::OnGameMatchCancel() {   // the server lets go after a moment
  constexpr int kCancelled = 61;
  // The shown time starts again from zero while the player waits to be let go. The screen itself
  // ends through mOver.
  Datas<MatchSearch>().TimeToMatch = Now();
  UISoundPlayer::PlayUISound(kCancelled);
  mTitleLabel->text = Localise("ID_Match_Cancel");
  // OnUpdate hides the button in its next run, which also stops the back key from asking again. A
  // later UpdateMatchInfo would set this anew from can_Cancel.
  mMayCancel = false;
}
void GamePushMatchUILogic::OnClickCancel() {
  constexpr int kFirstBattles = 2;   // newcomers can't leave the queue before them
  // With 0 or 1 battles the click does nothing; from 2 on the request goes out. Nothing changes on
  // screen here, as the title and button wait for OnGameMatchCancel.
  if (Datas<BattleTotals>().GetTotal(WARSHIP::E_TOTAL_TYPE_Global, 0) >= kFirstBattles) SendToServerCancelGameMatch();
}
void GamePushMatchUILogic::OnUpdate() {
  const std::int64_t seconds = UnixSecondsOf(Now()) - UnixSecondsOf(Datas<MatchSearch>().TimeToMatch);
  mTimeLabel->text = GameUtil::FormatTimerStringMinuteSecond(seconds);
  // OnClose looks at whether this button is active, so the condition here governs the back key
  // too.
  mCancelButton.SetActive(mMayCancel && !IsBattleComing());
  // Set in each frame, so it wins over whatever title UpdateMatchInfo writes once the battle is
  // coming.
  if (IsBattleComing()) mTitleLabel->text = Localise("ID_Match_Success");
  mNomalMatchItemPush->UpdataItemUseTime();
  if (mChatUI.IsActive()) mChatUI->VoiceRecord().UpdateRecord();
}
void GamePushMatchUILogic::OnClickPreparation() {
  const auto search = Search();
  if (const auto ship = QueuedShip())
    GamePlayerBattleDataShowUILogic::ShowViewModes(int(ship->StdWarshipID()), search ? int(search->Mode) : 1);
}

// What stands below and beside

void GamePushMatchUILogic::UpdateMatchInfo() {
  const auto search = Search();
  if (!search) return;
  const auto ship = QueuedShip();
  const bool isLadder = search->Mode == emMatchMode_Athletics, isNormal = search->Mode == emMatchMode_Normal;
  const auto offer = search->Recomm_Main;
  // True only for a ship offer that has been taken; that ship then stands in for the queued one
  // when the items' gains are worked out.
  const bool hasOtherShip =
      offer && offer->is_activity &&
      (offer->Recomm_Type == ERecommendType_ChangeWarship || offer->Recomm_Type == ERecommendType_FullRankWarship);
  mTitleLabel->text = Localise(isLadder ? "ID_Match_LadderMatch" : isNormal ? "ID_Match_NomalMatch" : "ID_Match_Title");
  mMayCancel = search->can_Cancel;
  mReadyUIShow.SetActive(GamePlayerBattleDataShowUILogic::IsOpen() && ship);
  // The ship taken from the offer comes first, then the queued ship, and 0 if there is neither.
  const int shipId = hasOtherShip ? int(offer->Warship_StdId) : ship ? int(ship->StdWarshipID()) : 0;
  // Outside normal mode an empty list is passed, which makes the item panel hide itself.
  mNomalMatchItemPush->UpdataPushItemInfo(isNormal ? search->RecommItem : List<Ref<TRecommendItem>>(), shipId);
  mHighLadderPush.SetActive(isLadder);
  if (isLadder) mHighLadderPush->UpdataInfo(Datas<Season>().MatchPushRankResult);
  mBuffItem.SetActive(isLadder);
  if (isLadder) mBuffItem->ShowCard();
  mChatUI.SetActive(Datas<Team>().IsTheTeam());
  if (mChatUI.IsActive()) mChatUI->UpdatePanelRange();
  UpdateCounts();
  // This must come before UpdatePushUpperPartInfo, which counts an offer as declined only while
  // the toggle is active. The comparison relies on the numeric order of ERecommendType: types up
  // to NotFindValid have nothing to decline.
  mGiveUpThePushToggle.SetActive(HasReached(LockSkill) && offer && offer->Recomm_Type > ERecommendType_NotFindValid);
  UpdatePushUpperPartInfo();
}

void GamePushMatchUILogic::UpdateCounts() {   // battles, and shots at targets that they earn
  if (!Search()) return;
  const auto shots = Datas<SmallGames>().StInfo;
  const bool shoots = Search()->Mode == emMatchMode_Normal && shots && MayShootAtTargets();
  // Labels that don't apply to the mode are emptied rather than hidden, so a change of mode leaves
  // no old count behind.
  mShootActiveNum->text = shoots ? Localise("ID_PushCurActiveShootNum", shots->ActivationShootingTimes) : "";
  // The difference of the two totals is shown: 10 and 4 give 6.
  mMaxShootNum->text =
      shoots ? Localise("ID_PushTodayMaxShootNum", shots->DayShootingTimes_Total - shots->ShootingTimes_Total) : "";
  mPVPRankNum->text = Search()->Mode == emMatchMode_Athletics
                          ? Localise("ID_TodayPVPRankNum", Datas<BattleTotals>().GetPVPRankNum())
                          : "";
}
void GamePushMatchUILogic::OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT&) {
  // The panel reads the ranking from Season, not from the message passed in, and is left alone
  // outside the ladder mode.
  if (mHighLadderPush.IsActive()) mHighLadderPush->UpdataInfo(Datas<Season>().MatchPushRankResult);
}

// The ship, and one offer beside her

static bool MayChooseSkills() {
  const auto ship = QueuedShip();
  const auto row = ship ? ship->GetStdWarship() : Row<StdWarship>();
  // The rank is needed in any case. A special ship also needs the variable to be above 0, while a
  // missing ship or row is treated like an ordinary one.
  return HasReached(LockSkill) && (!row || row->type != Ship_Type_Special ||
                                   GameUtil::GetStdGlobalVariablesInt(Variable::ShipTypesWithSkills, 0) > 0);
}

void GamePushMatchUILogic::UpdatePushUpperPartInfo() {
  const auto search = Search();
  const auto offer = search ? search->Recomm_Main : nullptr;
  if (!offer) {
    // ShowOffer(None) puts the player's own ship in the middle, so she has to be hidden after it,
    // not before.
    ShowOffer(None);
    return mMyShipItem.SetActive(false);
  }
  // While the audit is open each offer is treated as not found, which leaves skills or nothing.
  const int type = AuditIsOpen() ? int(ERecommendType_NotFindValid) : int(offer->Recomm_Type);
  const bool isShip = type == ERecommendType_ChangeWarship || type == ERecommendType_FullRankWarship;
  // A stored refusal has no effect while the toggle is hidden.
  const bool isDeclined = mGiveUpThePushToggle.IsActive() && mGiveUpThePushToggle->Value();
  // A ship offer that isn't declined shows the ship, and a skin needs the paint feature's rank. A
  // declined offer gives way to skills where the player may choose them. If the declined offer was
  // a ship already taken, she stays on the left beside the skills.
  if (isShip && !isDeclined)
    ShowOffer(Ship);
  else if (type == ERecommendType_Skin && !isDeclined)
    ShowOffer(HasReached(LockPaint) ? Paint : None);
  else if (isDeclined || type == ERecommendType_NotWeight || type == ERecommendType_NotFindValid)
    !MayChooseSkills() ? ShowOffer(None)
                       : ShowOffer(Skills, isShip && offer->is_activity ? PushPlace_Left : PushPlace_Any);
  else
    ShowOffer(None);
}
// A ship that was bought takes the place of the player's own: in the middle, or where `place` says.
void GamePushMatchUILogic::ShowOffer(Offer offer, PushPlace place) {
  const auto search = Search();
  const bool isBought = search && search->Recomm_Main && search->Recomm_Main->is_activity;
  // An offered ship not yet taken stands beside the player's own. Once taken, or when a place is
  // given, she replaces his, and his card is hidden below.
  const bool hasOtherShip = (offer == Ship && isBought) || place != PushPlace_Any;
  mShipPush.SetActive(offer == Ship || hasOtherShip);
  mPaintingPush.SetActive(offer == Paint);
  mSkillPush.SetActive(offer == Skills);
  // The panel is active only for a ship offer or a given place, and UpdatePushUpperPartInfo asks
  // for those only when there is a search, so the pointer is set here.
  if (mShipPush.IsActive()) mShipPush->UpdateShipPush(*search, place);
  if (offer == Paint) mPaintingPush->UpdatePaintInfo(*search);
  const auto ship = QueuedShip();
  if (offer == Skills && ship) mSkillPush->UpdateSkillInfo(*ship);
  // The check of the ship matters beyond looks: ShowMyShipItem dereferences QueuedShip without
  // another test.
  mMyShipItem.SetActive(!hasOtherShip && ship);
  if (mMyShipItem.IsActive()) ShowMyShipItem(offer == None ? PushPlace_Centre : PushPlace_Left);
}
void GamePushMatchUILogic::ShowMyShipItem(PushPlace place) {
  mMyShipItem->UpdateShipData(*QueuedShip());
  mMyShipItem->ShowShipPosition(place);
}
void GamePushMatchUILogic::OnClickGiveUpThePushToggle() {
  Datas<MatchSearch>().bGiveUpThePush = mGiveUpThePushToggle->Value();
  // Only the upper part depends on the refusal, so the rest is not redrawn.
  UpdatePushUpperPartInfo();
}

// A card that helps on the ladder

void GamePushMatchUILogic::BuffItem::Init() { AddPressCallback(mRoot, {this, &BuffItem::OnPress}); }
void GamePushMatchUILogic::BuffItem::ShowCard() {
  constexpr int kLadderCard = 49;   // StdItem_Stuff.item_type
  const ItemBuff card = Datas<BuffItems>().GetLimitedType(kLadderCard);
  const auto item = FindMetaData<StdItem_Stuff>(int(card.stdid));
  // The card leads to its item, and the item's first parameter is the key of its buff row. If
  // either step finds nothing, the whole cell is hidden.
  const auto buff = item ? FindMetaData<StdItem_Buff>(item->item_to_xxx_param1) : Row<StdItem_Buff>();
  SetRootActive(bool(buff));
  if (!buff) return;
  mIcon->path = PathManager::GetBuffIconPath(buff->itembuff_icon);
  mCount->text = card.param.empty() ? "" : ToText(card.param[0]);
  static const char* const kCounts[] = {"ID_eError_baofenka_3", "ID_eError_baofenka_4"};   // left; left today
  // Assigned afresh before the lines are appended, so repeated calls don't pile up text.
  mDescription = ToText(buff->itembuff_desc);
  // Bounded by both the values and the captions: two values give two lines, one gives only the
  // first, and a third would be ignored.
  for (std::size_t i = 0; i < std::min(card.param.size(), std::size(kCounts)); ++i)
    mDescription += "\n" + Labelled(Localise(kCounts[i]), ToText(card.param[i]));
}
void GamePushMatchUILogic::BuffItem::OnPress(SceneObject&, bool isPressed) {
  isPressed ? ShowBattleTip({.Desc = mDescription}, mRoot) : HideBattleTip();
}
