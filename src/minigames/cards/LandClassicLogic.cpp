// Draws what the server says, and sends what the player chooses.
#include "minigames/cards/LandClassicLogic.h"

#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/doors/card_game.h"
#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "core/stages/stage_manager.h"
#include "core/text/server_time.h"
#include "data/cards/card_names.h"
#include "data/global/items/storage.h"
#include "data/global/matches/team.h"
#include "data/global/minigames/landlord.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_DDZ_ARENA_BATTLE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/WARSHIP.h"
#include "minigames/cards/LandMainUILogic.h"
#include "tables/StdDDZArena.h"
#include "tables/StdDDZMatchQueue.h"
#include "tables/StdDDZParam.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdTaskManage.h"
using namespace Game::Land;
using namespace PROTO_DDZ_ARENA_BATTLE;

// Keeps the card table in step with the server: messages update mRound and the shared Landlord
// data, and the Show methods then redraw seats, hand, recorder and buttons from them. A move he
// makes is sent first and takes effect on the table when the answer arrives. Handlers of single
// moves first pass KnowsSeats, because a seat index can't be turned into a place before the seats
// are known. Dealing, turning the hidden cards and opening the report run as routines over several
// seconds, and Reset stops them before it clears the round.
const TemplateOf<LandClassicLogic> kTemplate{"PokerGameClassicFrame"};

constexpr int kSuperDouble = 2160;                             // the item that doubles twice
enum { DealTime = 20, HintsByItself = 154, MayAskForHints };   // StdDDZParam
// Without a row the fallback counts, so both hint switches are off by default.
static int Param(int id, int otherwise = 0) {
  const auto row = FindMetaData<StdDDZParam>(id);
  return row ? row->Param : otherwise;
}
static Row<StdDDZArena> Room() {
  // Two steps, from the queue to its arena. If either row is missing the result is empty, and
  // callers must test it.
  const auto queue = FindMetaData<StdDDZMatchQueue>(int(Datas<Landlord>().LandEnterMatchQueueID));
  return queue ? FindMetaData<StdDDZArena>(queue->ArenaId) : Row<StdDDZArena>();
}
// A reference into the shared data, so an assignment to State() changes what the whole table
// reads.
static int& State() { return Datas<Landlord>().LandGameState; }

// The way in and out

void OpenCardTable(std::uint32_t matchQueue, CardTable reason) {
  // Both values must be stored before the table starts, since Room and AskForTable read them from
  // there.
  Datas<Landlord>().LandEnterMatchQueueID = matchQueue;
  Datas<Landlord>().LandOpenType = std::uint32_t(reason);
  auto& table = GetUI<LandClassicLogic>();
  if (table.IsVisible())
    table.Begin();
  else
    Open<LandClassicLogic>();
}

void LandClassicLogic::LoadResource() {
  // A second pass would add the handlers again, and one touch would then be handled twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mHand->onChosen += {this, &LandClassicLogic::OnChosen};
  EventListener::Get(mTexDesktopBG.Object()).onPress += {this, &LandClassicLogic::OnTexDesktopBGPress};
}
void LandClassicLogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  PlayBGSound();
  PokerLandStage::IsOpen = true;
  if (Datas<LobbyState>().OpenInvite) UIByName("InviteUILogic")->HideUI();   // until he leaves the table
  Begin();
}
void LandClassicLogic::HideUI() {
  // The flag lets the leaving run once; hiding a table that is already left only reaches Screen.
  if (PokerLandStage::IsOpen) {
    // Goes out before DisConnect below, while there is still a connection to carry it.
    if (mIsQueued) OnSendToServerDDZCancelEnter();
    Reset();
    State() = EGameStatus_NULL;
    PokerLandStage::OnConnectPokerServerFailed();   // forgets the table
    PokerLandStage::IsOpen = false;
    PokerLandStage::DisConnect();
    PokerLandStage::PlayMianSenceBGSound();
    if (Datas<Invitations>().TeamInviteDatas.Count() > 0) ShowTeamInviteUI();
  }
  Screen::HideUI();
}
void LandClassicLogic::OnClose() {
  // ShowButtons shows the close button only in EGameStatus_NULL, so with the report hidden too, a
  // hand is running.
  const bool isInHand = !mCloseButton.IsActive() && !mReport.IsActive();
  if (!isInHand) Close();   // there is no way out of one but to leave it to the server
}
void LandClassicLogic::PlayBGSound() {
  const auto room = Room();
  mTexDesktopBG->path = Format("Gui/Textures/DDZ/{0}", room ? room->Table : "table_oak");
  if (!room || room->BGM.empty()) return;
  // BGM may list several tracks: "a|b" splits into two names, and one of them is drawn at random.
  const auto music = Split(room->BGM, "|");
  GameQuality::ChangeAudioBGMMusic(Format("Poker/{0}", music[std::size_t(RandomRange(0, int(music.size())))]));
}

void LandClassicLogic::Begin() {
  // Comes before Reset, which ends in ShowButtons and would otherwise draw the buttons of the old
  // state.
  State() = EGameStatus_NULL;
  Reset();
  AskForTable();
}
void LandClassicLogic::AskForTable() {
  ShowRoom();
  // The reason for opening decides the next step: show the wait, enter the running game, or ask
  // for the match info.
  const auto reason = CardTable(Datas<Landlord>().LandOpenType);
  if (reason == CardTable::Queued) DDZMatchEnterWait();
  if (reason == CardTable::Running) StageManagerSubsystem::EnterPokerStage();
  if (reason == CardTable::FromHall) OnSendToServerDDZMATCHInfo();
  AskForCardTasks();
  AskForFreeBeans();
}
void LandClassicLogic::Reset() {
  // Stopped first, so that no routine wakes from its pause and draws or sends for a round that is
  // gone.
  for (Routine& routine : mRoutines) routine.Stop();
  mRoutines.clear();
  // Comes before the drawing below, which takes hidden cards, recorder and buttons from the round.
  mRound.Reset();
  mHint = 0;
  mMayBegin = true;
  mHasAsked = mIsHistoryShown = false;
  mMultiple = 0;
  // With the score at 0, ClassicTurnCallLand enables all three bids again.
  Datas<Landlord>().LootLandScore = 0;
  for (const auto& seat : mSeats) {
    seat->mInfo->Clear();
    seat->mPlayed.Show({}, false);
  }
  for (const CardPlace other : {NextPlayer, UpPlayer}) {
    mSeats[other]->mOpenCards.Show({}, true);
    // Only the other two seats vanish; his own stays and shows what ShowRoom puts there.
    mSeats[other].SetActive(false);
  }
  mHand->SetShrunk(false);
  mHand->Show({}, false, false);
  mEffects->Clear();
  ShowHidden(false);
  ShowMyBid(LandPlayerInfo::Nothing);
  for (const Node* part : {&mBtnsPlay, &mBtnsLoot, &mBtnsAddScord, &mPnlTrusteeMask, &mMultiplePanel})
    part->SetActive(false);
  mReport.SetActive(false);
  mLblMyCountDown.SetActive(false);
  ShowRecorder();
  ShowButtons();
}
void LandClassicLogic::ShowRoom() {
  const auto room = Room();
  if (!room) return;
  mRoom->Show(*room);
  mRoom->HideNews();
  mLblBottomScore->text = Localise("ID_DDZ_jiesuan05", room->BaseScore);
  LandPlayerInfo& me = *mSeats[Mine]->mInfo;
  const HEAD_SKIN& skin = Datas<HeadIcons>().GetHEAD_SKIN();
  me.SetHead(int(skin.SkinShowId ? skin.SkinShowId : skin.wearID));
  // Capped by the room: with 8000 beans and an ArenaBeanMax of 5000 he sees 5000.
  me.SetMoney(std::min(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_DDZ_Bean), room->ArenaBeanMax));
  me.SetCardName(ToText(Datas<Player>().PlayerInfo->Name));
  const auto* task = Datas<Tasks>().TaskStdIdDic.TryGet(std::uint32_t(room->TaskManageId));
  const auto about = FindMetaData<StdTaskManage>(room->TaskManageId);
  // Needs both his progress and the table row. The text gives what is still missing, never below
  // zero: 12 done of 10 shows 0, not -2.
  mLblModelLevelRewardDes.SetActive(task && about);
  if (task && about)
    mLblModelLevelRewardDes->text =
        Localise("ID_huoqu_jiuquan_tishi", std::max(about->ConditionP1 - int((*task)->progress), 0));
}
void LandClassicLogic::ShowButtons() {
  // Everything below follows from the state, the wait window and his seat, so this must be called
  // again after a change to one of them.
  const bool isWaiting = mWait->IsVisible(), isFree = State() == EGameStatus_NULL;
  mCloseButton.SetActive(isFree);
  mBtnBeginGame.SetActive(isFree && !isWaiting);
  mBtnBeginBright.SetActive(isFree && !isWaiting);
  // The levels are offered only for open type 0, which PlayAgain and DDZCancelEnter set.
  mPnlModelLevels.SetActive(isFree && !isWaiting && Datas<Landlord>().LandOpenType == 0);
  mBtnBright.SetActive(State() == EGameStatus_DealWaitReady && !mRound[Mine].IsOpen());
  const bool isAway = mRound[Mine].player && mRound[Mine].player->Is_Trustee;
  mBtnTrustee.SetActive(State() > EGameStatus_BattleWaitReady && State() < EGameStatus_BattleStop && !isAway);
  mPnlTrusteeMask.SetActive(isAway && State() < EGameStatus_BattleStop);
  // Whose turn it is doesn't matter here, so he can raise cards while the others still play.
  mHand->mayChoose = !isAway && (State() == EGameStatus_BattleStart || State() == EGameStatus_BattleStop);
  mLblSuperMultipleCard->text = Localise("ID_DDZ_jiesuan06", Datas<Storage>().GetStuffCountByStdID(kSuperDouble));
}

// Looking for others

void LandClassicLogic::Enter(bool withOpenCards) {
  // Reads and clears the flag in one step. The timer below or a Reset sets it again.
  if (!std::exchange(mMayBegin, false)) return;
  SendServerCalssicLandEnter(Datas<Landlord>().LandEnterMatchQueueID, withOpenCards);
  RegisteAndStartTimer(1, [this] { mMayBegin = true; });   // a second touch asks for nothing
}
void LandClassicLogic::PlayAgain() {
  State() = EGameStatus_NULL;
  Datas<Landlord>().LandOpenType = 0;
  // The same clearing as in Begin, but without AskForTable, so tasks and free beans aren't asked
  // for between two games.
  Reset();
  ShowRoom();
  OnBtnBeginGameClick();
}
void LandClassicLogic::DDZMatchEnterWait() {
  // Makes HideUI send a cancel if he leaves now; the flag falls as soon as a table is found or the
  // search ends.
  mIsQueued = true;
  if (!mWait->IsVisible()) mWait->ShowUI();   // its clock runs on when the server answers that we still wait
  ShowButtons();
}
void LandClassicLogic::DDZMatchEnterSuccess() {
  mIsQueued = false;
  if (mWait->IsVisible()) mWait->FoundTable();
}
void LandClassicLogic::DDZCancelEnter() {
  mIsQueued = false;
  // Cleared before AskForTable, which would otherwise act on the old reason again.
  Datas<Landlord>().LandOpenType = 0;
  mWait->HideUI();
  AskForTable();
  ShowButtons();
}
void LandClassicLogic::DDZLost() { DDZCancelEnter(); }
void LandClassicLogic::DDZRoleInfo() {
  // Once he is seated only the recorder count is taken over. ShowRoom would overwrite the beans of
  // his seat with the capped amount from his purse.
  if (mRound[Mine].player)
    mRound[Mine].player->CRecorderCount = Datas<Landlord>().DDZCardRecorder;
  else
    ShowRoom();
  ShowRecorder();
}

// The table's state

void LandClassicLogic::ClassicLandArenaInfoRES() {
  // The answer with the whole table: TakeAll rebuilds the round, and the last play of each seat is
  // drawn again. ClassicLandArenaInfo takes neither step and only follows the state.
  mIsQueued = false;
  mWait->HideUI();
  if (!mRound.FindSeats()) return ShowButtons();
  mRound.TakeAll();
  for (int place = 0; place < kCardPlaces; ++place) mSeats[place]->ShowPlay(mRound[CardPlace(place)], CardPlace(place));
  FollowState(true);
}
void LandClassicLogic::ClassicLandArenaInfo() {
  mIsQueued = false;
  mWait->HideUI();
  if (!mRound.FindSeats()) return ShowButtons();
  FollowState(false);
}
void LandClassicLogic::FollowState(bool isWhole) {
  if (!isWhole && State() >= EGameStatus_Settlement) return ShowButtons();   // hands and gains stay in view
  const auto& table = *Datas<Landlord>().ClassicLandArenaInfo;
  // A new hand starts. Reset also empties the seats that the caller has just found, so they must
  // be found again before anything is drawn.
  if (State() == EGameStatus_Init) {
    Reset();
    mRound.FindSeats();
  }
  // Zero means that no multiple was sent, and the one in view stays.
  if (table.Multiple) SetMultiple(mRound.ShownMultiple(table.Multiple));
  // Can only hide the bids or leave them as they are; ClassicTurnCallLand is what brings them up.
  mBtnsLoot.SetActive(mBtnsLoot.IsActive() && State() == EGameStatus_CallDiZhu);
  mBtnsAddScord.SetActive(false);
  if (State() == EGameStatus_CampAllot) {
    // The cards must be in the round before the routine starts, because it turns them over from
    // there.
    mRound.hidden = {table.Hide_card_list.begin(), table.Hide_card_list.end()};
    ShowMyBid(LandPlayerInfo::Nothing);
    Run(TurnHiddenCards());
  } else if (isWhole || State() > EGameStatus_CampAllot)
    ShowHidden(State() > EGameStatus_CampAllot);
  // The row was hidden above, so it comes back only if OfferDoubling still finds something to ask.
  if (State() == EGameStatus_BattleWaitReady) OfferDoubling();
  if (State() >= EGameStatus_BattleStop) {
    mRound.EndTurns();
    mBtnsPlay.SetActive(false);
  }
  if (isWhole || State() > EGameStatus_CallDiZhu) {   // else the bids so far stay in view
    for (const auto& seat : mSeats) seat->mInfo->ShowLootTimes(LandPlayerInfo::Nothing);
    ShowMyBid(LandPlayerInfo::Nothing);
  }
  ShowSeats();
  ShowHands();
  ShowRecorder();
  ShowButtons();
}
bool LandClassicLogic::KnowsSeats() {
  if (mRound[Mine].player) return true;
  // The first message without seats asks for the whole table; later ones are dropped without
  // asking again, until Reset clears the flag.
  if (!std::exchange(mHasAsked, true)) SendServerCalssicLandArenaInfoRES();
  return false;
}

void LandClassicLogic::ShowSeats() {
  for (int place = 0; place < kCardPlaces; ++place) {
    const CardSeat& seat = mRound[CardPlace(place)];
    // His own seat shows even before a player is known, with the head, name and beans from
    // ShowRoom.
    mSeats[place].SetActive(place == Mine || seat.player);
    mSeats[place]->mInfo->Show(seat);
    if (seat.player) mSeats[place]->mInfo->SetMoney(seat.player->Bean);
  }
}
void LandClassicLogic::ShowHands() {
  for (const CardPlace other : {NextPlayer, UpPlayer}) {
    const CardSeat& seat = mRound[other];
    // A closed hand is passed on as no cards, which also clears one that lay open before.
    mSeats[other]->mOpenCards.Show(seat.IsOpen() ? seat.cards : Cards(), true, seat.IsLandlord());
    mSeats[other]->mInfo->Show(seat);
  }
  const CardSeat& me = mRound[Mine];
  mHand->Show(me.cards, me.IsLandlord(), me.IsOpen());
  // The landlord's new cards are marked only until the play begins.
  if (me.IsLandlord() && (State() == EGameStatus_CampAllot || State() == EGameStatus_BattleWaitReady))
    mHand->MarkHidden(mRound.hidden);
}
void LandClassicLogic::SetMultiple(std::uint32_t multiple) {
  mMultiplePanel.SetActive(multiple > 0);
  mLblMultiple->text = Localise("ID_PokerGame_Multiple", multiple);
  // Stores the new value and compares it with the old: 3 to 6 makes the panel jump, while 6 to 6
  // or 6 to 3 only changes the text. After Reset the old value is 0, so the first one jumps too.
  if (multiple > std::exchange(mMultiple, multiple)) {
    mMultiplePanel->scale = glm::vec3(1.8f);
    TweenScale::Begin(*mMultiplePanel, 0.35f, glm::vec3(1));
  }
}

// The deal

void LandClassicLogic::ClassicLandDealCards(const TSCM_DDZ_DEAL_CARDS& deal) {
  mWait->HideUI();
  if (!KnowsSeats()) return;
  mRound.TakeDeal(deal);
  ShowHidden(false);
  Run(DealCards());
}
Routine LandClassicLogic::DealCards() {
  // The parameter is the time of the whole deal in milliseconds: 3000 becomes 3 seconds, shared
  // out over NORMAL_COUNT cards.
  const float between = float(Param(DealTime, 3000)) / 1000 / NORMAL_COUNT;
  while (mRound.DealOne()) {
    const CardSeat& me = mRound[Mine];
    mHand->Deal(me.cards);
    for (const CardPlace other : {NextPlayer, UpPlayer}) mSeats[other]->mInfo->Show(mRound[other]);
    UISoundPlayer::PlayClick("ui_card", 0.5f);
    co_await Seconds(between);
  }
  ShowHands();
  const bool isAnyOpen = mRound[Mine].IsOpen() || mRound[NextPlayer].IsOpen() || mRound[UpPlayer].IsOpen();
  if (isAnyOpen && mMultiple < 2) SetMultiple(2);   // the server tells it only with the first bid
  // Sent after the loop, so the server isn't told we are ready while cards are still being dealt.
  SendServerCalssicLandDealCardsReady(mRound.MySeat());
}
void LandClassicLogic::ClassicLandBright(const TSCM_DDZ_BRIGHT_CARD& bright) {
  if (!KnowsSeats()) return;
  CardEffects::Say("lordhl_v_show_cards");
  if (const auto& player = mRound.At(bright.Seat_Index).player) player->Is_Bright = bright.Is_BrightCard;
  SetMultiple(mRound.ShownMultiple(bright.Multiple_Cur));
  // During the deal he holds fewer cards than were dealt to him, say 5 of 17. DealCards then draws
  // the open hands itself when it ends.
  if (mRound[Mine].cards.size() == mRound[Mine].dealt.size()) ShowHands();
  ShowButtons();
}
void LandClassicLogic::OnBtnBrightClick() { SendServerCalssicLandBright(mRound.MySeat()); }

// Who becomes landlord

void LandClassicLogic::ClassicTurnCallLand(const TSCM_DDZ_CALL_TURN& turn) {
  if (!KnowsSeats()) return;
  mRound.SetTurn(turn.Seat_Index, turn.CallEnd_time);
  const bool isMine = turn.Seat_Index == mRound.MySeat();
  mBtnsLoot.SetActive(isMine);
  // Only a higher bid is allowed: with a score of 2, the buttons for 1 and 2 are off and 3 stays
  // on.
  for (int bid = 1; bid <= 3; ++bid) mBtnTimes[bid - 1]->isEnabled = Datas<Landlord>().LootLandScore < bid;
  ShowCountDowns();
}
void LandClassicLogic::OnBtnTimesClick(SceneObject& button) {
  // The bid is the last character of the name, so "BtnTimes3" gives 3. A button with another name
  // bids 0, which is a pass.
  const int bid = button.name.starts_with("BtnTimes") ? button.name.back() - '0' : 0;
  SendServerClassicLandLootLand(Datas<Landlord>().CurLandTurn, mRound.MySeat(), bid);
}
void LandClassicLogic::ClassicLandLootLand(const TSCM_DDZ_CALL_POINT& bid) {
  if (!KnowsSeats()) return;
  CardEffects::Say(Format("lord_v_callscore_{0}", bid.Call_Score));
  mRound.EndTurns();
  // A score of 0 needs its own marker, because Nothing would hide the bid instead of showing a
  // pass.
  const int shown = bid.Call_Score ? int(bid.Call_Score) : LandPlayerInfo::Passes;
  const CardPlace place = mRound.PlaceOf(bid.Seat_Index);
  if (place == Mine) {
    mBtnsLoot.SetActive(false);
    ShowMyBid(shown);
  } else
    mSeats[place]->mInfo->ShowLootTimes(shown);
  // Kept for later: OfferDoubling reads it to tell who has bid.
  if (const auto& player = mRound[place].player) player->CallPoint = bid.Call_Score;
  if (bid.Multiple_Cur) SetMultiple(mRound.ShownMultiple(bid.Multiple_Cur));
  ShowCountDowns();
}
void LandClassicLogic::ShowMyBid(int bid) {
  mMyLootTimes.SetActive(bid != LandPlayerInfo::Nothing);
  mMyPass.SetActive(bid == LandPlayerInfo::Passes);
  mMyScore.SetActive(bid != LandPlayerInfo::Passes);
  // A marker below zero must not get into the sprite name, so it is raised to 0. A bid of 2 gives
  // Spr_LootLandScord_2.
  mMyScore->spriteName = Format("Spr_LootLandScord_{0}", std::max(bid, 0));
}

void LandClassicLogic::ShowHidden(bool isOpen) {
  mHidden.Show(mRound.hidden, true);
  // Show has laid out the cells first; only then are they covered with their backs.
  if (!isOpen)
    for (int i = 0; i < mHidden.Size(); ++i) mHidden[i].ShowCardBack();
  const auto table = Datas<Landlord>().ClassicLandArenaInfo;
  const auto bonus = FindMetaData<StdGlobalVariables>(Variable::HasHiddenCardBonus);
  // The table is tested before it is read, as it may not be there yet. A missing variable row
  // counts as switched on.
  const bool hasBonus = isOpen && table && table->CardsHideMultipleType && (!bonus || bonus->type_int == 1);
  mHiddenBonus.SetActive(hasBonus);
  mHiddenMultiple.SetActive(hasBonus);
  if (!hasBonus) return;
  mHiddenKind->text = Localise(Format("ID_DDZ_paixing00{0}", int(table->CardsHideMultipleType)));
  mHiddenMultiple->text = Localise("ID_DDZ_dipaibeilv", table->Multiple_Hide);
}
// They turn over, go to the landlord, and the play can begin.
Routine LandClassicLogic::TurnHiddenCards() {
  constexpr float kPause = 2;
  ShowHidden(false);
  for (int i = 0; i < mHidden.Size(); ++i) {
    UISoundPlayer::PlayClick("ui_card", 0.8f);
    mHidden[i].TurnOver(mRound.hidden[std::size_t(i)]);
    co_await Seconds(0.2f);
  }
  CardEffects::Say("lord_v_landlord");
  // The time spent turning is taken off the pause: three cards take 0.6 seconds and 1.4 remain, so
  // both together last two.
  co_await Seconds(kPause - 0.2f * float(mHidden.Size()));
  ShowHidden(true);
  // Must come before ShowHands, which draws the landlord's hand and marks the joined cards in it.
  mRound.JoinHidden();
  ShowHands();
  co_await Seconds(kPause);
  SendServerClassicLandOutCardReady(mRound.MySeat());
}

// Doubling: who bid, and the landlord, may only double twice, with a card for it

void LandClassicLogic::OfferDoubling() {
  const CardSeat& me = mRound[Mine];
  const bool mayDouble = !me.IsLandlord() && me.player->CallPoint < 1;
  const bool hasCards = Datas<Storage>().GetStuffCountByStdID(kSuperDouble) > 0;
  // Asked only while he has made no choice, and only if at least one of the two buttons would
  // show.
  const bool isAsked = (mayDouble || hasCards) && me.player->MultipleAdd == EMultipleAdd_NULL;
  mBtnsAddScord.SetActive(isAsked);
  mBtnAddScord.SetActive(mayDouble);
  mBtnSupperAddScord.SetActive(hasCards);
  // Keeps the row centred. With both offers the buttons stand at -290, 0 and 290; with one they
  // stand at -145 and 145.
  const float side = mayDouble && hasCards ? 290 : 145;
  mBtnNotAddScord.Object().position.x = -side;
  mBtnSupperAddScord.Object().position.x = side;
  mBtnAddScord.Object().position.x = hasCards ? 0 : side;
}
void LandClassicLogic::OnBtnNotAddScordClick() {
  const CardSeat& me = mRound[Mine];
  mBtnsAddScord.SetActive(false);
  // A bidder or the landlord was only offered the item, so his refusal closes the row and sends
  // nothing.
  if (State() == EGameStatus_BattleWaitReady && !me.IsLandlord() && me.player->CallPoint < 1)
    SendServerClassicLandAddScord(mRound.MySeat(), EMultipleAdd_No);
}
// Neither this nor the super double hides the row; ClassicLandAddScord does so when the answer for
// his seat comes.
void LandClassicLogic::OnBtnAddScordClick() { SendServerClassicLandAddScord(mRound.MySeat(), EMultipleAdd_Yes); }
void LandClassicLogic::OnBtnSupperAddScordClick() { OnSendToServerDDZArenaUseProp(mRound.MySeat(), kSuperDouble, 1); }
void LandClassicLogic::ClassicLandAddScord(const TSCM_DDZ_MULTIPLE_ADD& doubling) {
  if (!KnowsSeats()) return;
  const bool isSuper = doubling.MultipleAdd == EMultipleAdd_Yes_Super;
  CardEffects::Say(isSuper                                    ? "lord_v_jiabeisuper_yes"
                   : doubling.MultipleAdd == EMultipleAdd_Yes ? "lord_v_jiabei_yes"
                                                              : "lord_v_jiabei_no");
  const CardPlace place = mRound.PlaceOf(doubling.Seat_Index);
  if (const auto& player = mRound[place].player) {
    player->MultipleAdd = doubling.MultipleAdd;
    player->MultipleSelf = doubling.MultipleSelf;
  }
  if (place == Mine) mBtnsAddScord.SetActive(false);
  if (doubling.MultipleCommon) SetMultiple(mRound.ShownMultiple(doubling.MultipleCommon));
  mSeats[place]->mInfo->ShowMultiple(doubling.MultipleAdd);
  mEffects->ShowSuperDouble(isSuper);
  ShowButtons();
}

// The play

void LandClassicLogic::ClassicLandTurnLandOutCard(const TSCM_DDZ_CARD_OUT_TURN& turn) {
  if (!KnowsSeats()) return;
  // Comes first, because MayLead and WaysToPlay below must already see the new turn.
  mRound.BeginTurn(turn);
  mEffects->ShowSuperDouble(false);
  SetMultiple(mRound.ShownMultiple(turn.Multiple_Cur));
  const CardPlace place = mRound.PlaceOf(turn.Out_Seat_Index);
  // What this seat played before is cleared as its next turn begins.
  mSeats[place]->mPlayed.Show({}, false);
  ShowRecorder();
  ShowCountDowns();
  if (place != Mine) return mSeats[place]->mInfo->ShowLootTimes(LandPlayerInfo::Nothing);

  ShowMyBid(LandPlayerInfo::Nothing);
  // Empty has two meanings here: he leads and may play anything, or he can't beat the last play.
  // That is why MayLead is asked along with it below.
  const Plays ways = mRound.MayLead() ? Plays() : mRound.WaysToPlay();
  const bool mayAsk = Param(MayAskForHints) > 0;
  mBtnsPlay.SetActive(!mRound[Mine].player->Is_Trustee);
  mBtnPlay.SetActive(mRound.MayLead() || !ways.empty());
  mBtnPlayHelp.SetActive(mayAsk && (mRound.MayLead() || !ways.empty()));
  mBtnPlayHelp->isEnabled = !ways.empty();
  mBtnPass->isEnabled = !mRound.MayLead();
  // Hidden buttons leave gaps, so the row is laid out after their visibility is settled.
  mBtnsPlay->Get<Grid>()->Reposition();
  if (!mRound.MayLead() && ways.empty()) mHand->Raise({});
  // Raises a hint unasked only if the first way is weaker than a bomb and he has raised nothing
  // himself, so his own choice stays and no bomb is offered by itself.
  if (!ways.empty() && ways[0].type < LandPoker::BombCard && mHand->Raised().empty() && Param(HintsByItself) > 0)
    OnBtnPlayHelpClick();
  // Called in any case, so that the play button fits the cards now raised.
  OnChosen();
}
void LandClassicLogic::OnChosen() {
  const Cards raised = mHand->Raised();
  mBtnPlay->isEnabled = !raised.empty();
  mEffects->ShowRocketReady(LandGameLogic().GetCardType(raised) == LandPoker::MissileCard);
}
void LandClassicLogic::OnBtnPlayHelpClick() {
  const Plays ways = mRound.WaysToPlay();
  if (ways.empty()) return;
  // Each touch shows the next way: with three ways 0, 1, 2, then 0 again. The remainder also keeps
  // an old index in range when there are fewer ways than before.
  mHand->Raise(ways[std::size_t(mHint) % ways.size()].cards);
  mHint = (mHint + 1) % int(ways.size());
}
void LandClassicLogic::OnBtnPlayClick() {
  const Cards raised = mHand->Raised();
  // Only the kind of play is checked here. The cards stay in the hand until ClassicLandOutCard
  // brings the play back.
  if (LandGameLogic().GetCardType(raised) != LandPoker::Error)
    return SendServerClassicLandOutCard(Datas<Landlord>().CurLandTurn, mRound.MySeat(), raised);
  ForceToast({.mDesc = Localise(raised.empty() ? "ID_PokerGame_SelectOutCards" : "ID_PokerGame_OutCardsTypeFail")});
}
void LandClassicLogic::OnBtnPassClick() {
  mHand->Raise({});
  SendServerClassicLandPassCard(Datas<Landlord>().CurLandTurn, mRound.MySeat());
}

void LandClassicLogic::ClassicLandOutCard(const TSCM_DDZ_CARD_OUT& play) {
  if (!KnowsSeats()) return;
  mHint = 0;
  mBtnsPlay.SetActive(false);
  // The play didn't fit the round, so the whole table is asked for; the drawing below goes on with
  // what is known until it arrives.
  if (!mRound.TakePlay(play)) SendServerCalssicLandArenaInfoRES();
  const CardPlace place = mRound.PlaceOf(play.Seat_Index);
  SeatView& view = *mSeats[place];
  view.mInfo->ShowLootTimes(LandPlayerInfo::Nothing);
  // Lays out the played cards before the effects, which are given that row.
  view.ShowPlay(mRound[place], place);
  mEffects->Play(mRound[place].last, place, view.mPlayed, *view.mInfo);
  if (place == Mine) {
    mEffects->ShowRocketReady(false);
    mHand->Show(mRound[Mine].cards, mRound[Mine].IsLandlord(), mRound[Mine].IsOpen());
  } else {
    const CardSeat& seat = mRound[place];
    if (seat.IsOpen()) view.mOpenCards.Show(seat.cards, true, seat.IsLandlord());
    view.mInfo->Show(seat);
    // Warns at one or two cards left; with none the seat has finished and there is nothing to warn
    // of.
    if (!seat.cards.empty() && seat.cards.size() <= 2) UISoundPlayer::PlayClick("card_alarm", 0.8f);
  }
  ShowRecorder();
  ShowCountDowns();
}
void LandClassicLogic::ClassicLandPassCard(const TSCM_DDZ_CARD_OUT_PASS& pass) {
  if (!KnowsSeats()) return;
  CardEffects::Say(Format("lord_v_pass_{0}", RandomRange(1, 3)));
  mHint = 0;
  mBtnsPlay.SetActive(false);
  mRound.TakePass(pass.Seat_Index);
  const CardPlace place = mRound.PlaceOf(pass.Seat_Index);
  // A pass leaves nothing on the table, so an earlier play of this seat goes.
  mSeats[place]->mPlayed.Show({}, false);
  if (place == Mine) {
    ShowMyBid(LandPlayerInfo::Passes);
    mEffects->ShowRocketReady(false);
    mHand->Raise({});
  } else
    mSeats[place]->mInfo->ShowLootTimes(LandPlayerInfo::Passes);
  ShowCountDowns();
}

// Right to left in the down seat's case, so that a play grows away from who played it.
void LandClassicLogic::SeatView::ShowPlay(const CardSeat& seat, CardPlace place) {
  mPlayed.Show(seat.last, false, seat.IsLandlord());
  if (place != NextPlayer) return;
  const auto grid = mPlayed->Get<Grid>();
  // At least 1, since i is divided by it below.
  const int count = mPlayed.Size(), line = std::max(grid->maxPerLine, 1);
  for (int i = 0; i < count; ++i) {
    // A full first line counts down from its end, the rest from the end of the play. With 10 to a
    // line and 13 cards, card 0 is in column 9, card 9 in column 0, card 10 in column 2 and card
    // 12 in column 0. Four cards take columns 3 to 0.
    const int column = i < line && count >= line ? line - 1 - i : count - 1 - i;
    mPlayed[i].GetGameObject()->position = {-grid->cellWidth * float(column), -grid->cellHeight * float(i / line), 0};
  }
}

// Auto-play by the server

void LandClassicLogic::OnBtnTrusteeClick() {
  // Asks for the opposite of the present setting, so one method turns it on and off. The seat
  // changes only in ClassicLandTrustee.
  if (const auto& me = mRound[Mine].player) SendServerClassicLandTrustee(me->Seat_Index, !me->Is_Trustee);
}
void LandClassicLogic::ClassicLandTrustee(const TSCM_DDZ_TRUSTEE& trustee) {
  if (!KnowsSeats()) return;
  CardSeat& seat = mRound.At(trustee.Seat_Index);
  if (!seat.player) return;
  seat.player->Is_Trustee = trustee.Is_Trustee;
  mSeats[mRound.PlaceOf(trustee.Seat_Index)]->mInfo->Show(seat);
  if (trustee.Seat_Index == mRound.MySeat() && trustee.Is_Trustee) {
    // The server plays for him now, so his buttons go and raised cards sink back.
    mBtnsPlay.SetActive(false);
    mHand->Raise({});
  }
  ShowButtons();
}

void LandClassicLogic::ClassicLandUseProp(const TSCM_DDZ_USE_ITEM& prop) {
  if (!KnowsSeats()) return;
  // Only his own throws set the time, not those of the others.
  if (prop.From_SeatIndex == mRound.MySeat()) Datas<Landlord>().LandUsePropTime = CurServerTime();
  LandPlayerInfo& target = *mSeats[mRound.PlaceOf(prop.To_SeatIndex)]->mInfo;
  target.HidePnlProps();
  mEffects->Throw(int(prop.Item_Stdid), mSeats[mRound.PlaceOf(prop.From_SeatIndex)]->mInfo->Face(), target.Face());
}

// What the others hold, and what they played

void LandClassicLogic::RecordItem::Show(int card, int left) {
  mLblCardValue->text = CardValueToLetter(card);
  mLblCardNum->text = ToText(left);
  mLblCardNum->color = left ? Colour4{0.98f, 0.98f, 0.2f, 1} : Colour4{0.56f, 0.56f, 0.37f, 1};
}
static std::string TextOf(const List<Cards>& plays) {
  // Plays are set apart by two spaces, so a pair of kings after a three reads "3  KK".
  std::string text;
  for (const Cards& play : plays) {
    for (const int card : play) text += CardValueToLetter(card);
    text += "  ";
  }
  return text;
}
void LandClassicLogic::ShowRecorder() {
  const auto& me = mRound[Mine].player;
  const auto count = me ? me->CRecorderCount : Datas<Landlord>().DDZCardRecorder;
  mLblRecordTime->text = ToText(count);
  mRecordHint->text = Localise(count ? "ID_DDZ_RecorderWaits" : "ID_DDZ_RecorderNone");
  const bool isPlayed = State() == EGameStatus_BattleStart || State() == EGameStatus_BattleStop;
  // Needs a seat, a recorder and a running play; otherwise the hint stands in place of both lists.
  const bool isOn = me && me->CRecorderCount && isPlayed;
  mRecordHint.SetActive(!isOn);
  mRecordList.SetActive(isOn && !mIsHistoryShown);
  mHistory.SetActive(isOn && mIsHistoryShown);
  if (!isOn) return;
  mUpPlays->text = TextOf(mRound[UpPlayer].plays);
  mDownPlays->text = TextOf(mRound[NextPlayer].plays);
  // The round counts by value and not by suit, so the card is converted first.
  const auto left = [this](int card) { return mRound.LeftOf(GetCardLogicValue(card)); };
  mRecordJokers[0]->Show(COLOR_RED_JOKER, left(COLOR_RED_JOKER));
  mRecordJokers[1]->Show(COLOR_BLACK_JOKER, left(COLOR_BLACK_JOKER));
  constexpr int kHighest = COLOR_SPADE + 2, kValues = 13;   // two, ace, king, down to three
  mRecord.Fill(kValues, [&](RecordItem& item, int i) {
    // Puts the two and the ace before the king: i = 0 and 1 give spade 2 and 1, i = 2 gives 15 - 2
    // = 13, and i = 12 gives 3.
    const int card = i < 2 ? kHighest - i : COLOR_SPADE + kValues + 2 - i;
    item.Show(card, left(card));
  });
}
// As long as a finger rests on the cloth, it shows what was played; and the hand lies low.
void LandClassicLogic::OnTexDesktopBGPress(SceneObject&, bool isPressed) {
  mIsHistoryShown = isPressed;
  if (isPressed) {
    // As the raised cards sink, the hints start again from the first way.
    mHint = 0;
    mHand->Raise({});
  }
  ShowRecorder();
}

// Each second

void LandClassicLogic::OnUpdate() {
  PokerLandStage::Instance().OnUpdate();
  // Runs with each update, but the shown time is swapped for the present one, so the clocks are
  // redrawn only when the second changes.
  if (std::exchange(mTimeShown, CurServerTime()) != CurServerTime()) ShowCountDowns();
}
void LandClassicLogic::ShowCountDowns() {
  for (const CardPlace other : {NextPlayer, UpPlayer}) mSeats[other]->mInfo->SetCountDown(mRound[other].SecondsLeft());
  const int left = mRound[Mine].SecondsLeft();
  mLblMyCountDown.SetActive(left > 0);
  // One less than what is left, so the last second shows 0 and the label then disappears.
  mLblMyCountDown->text = ToText(left - 1);
  // The tick and the jump belong to the last six seconds, shown as 5 down to 0.
  if (left <= 0 || left > 6) return;
  UISoundPlayer::PlayClick("card_clock", 0.7f);
  mLblMyCountDown.Object().scale = glm::vec3(1.5f);
  TweenScale::Begin(mLblMyCountDown.Object(), 0.3f, glm::vec3(1));
}

// The end

void LandClassicLogic::DDZReport(const TSCM_DDZ_REPORT_CLASSIC&) {
  if (!KnowsSeats()) return;
  // Ends the turns before ShowCountDowns, so that no clock goes on beside the result.
  mRound.EndTurns();
  mBtnsPlay.SetActive(false);
  ShowHands();
  ShowCountDowns();
  Run(OpenReportUI());
}
Routine LandClassicLogic::OpenReportUI() {
  // Leaves the last play in view before the report covers the table.
  co_await Seconds(2);
  const auto report = Datas<Landlord>().LandClasssicReport;
  for (const CardPlace other : {NextPlayer, UpPlayer})
    if (const auto& player = mRound[other].player) player->Is_Bright = true;
  // The others were just marked as bright, so this lays their remaining cards open.
  ShowHands();
  mHand->SetShrunk(true);
  mCloseButton.SetActive(false);
  const auto multiple = [&](std::size_t kind) {
    // A kind missing from the list counts as 1, which changes no product and is no spring.
    return kind < report->MultipleList.size() ? report->MultipleList[kind] : 1;
  };
  for (const auto& player : report->Player_Report) {
    const CardPlace place = mRound.PlaceOf(player->Seat_Index);
    const std::int64_t before = mRound[place].player ? mRound[place].player->Bean : 0;
    // Bean in the report is the gain or loss. His own total comes with it, the others' is worked
    // out: 1000 before and -200 gives 800.
    mSeats[place]->mInfo->ShowReport(player->Bean, place == Mine ? player->Bean_now : before + player->Bean);
    // His own doubling counts only if he chose one: 12 for all and 2 for himself give 24, but 12
    // if he refused.
    if (place == Mine && !report->MultipleList.empty())
      SetMultiple(multiple(EMultipleType_All) * (player->MultipleAdd > EMultipleAdd_No ? player->MultipleSelf : 1));
  }
  const bool isSpring = multiple(EMultipleType_Spring) > 1 || multiple(EMultipleType_UnSpring) > 1;
  // Won or lost goes by camp, so both farmers win together even if only one of them played his
  // last card.
  mReport->OpenUI(mRound[Mine].player->Camp == report->Winer_Camp, isSpring);
}
