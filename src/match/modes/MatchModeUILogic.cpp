// Cards of modes, and where each leads.
#include "match/modes/MatchModeUILogic.h"

#include "core/doors/guild.h"
#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/scenes/effects_over.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/esports/rooms.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/season.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/port/port_messages.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/feature_ids.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/tween.h"
#include "handlers/career/career.h"
#include "match/modes/entry_rules.h"
#include "match/modes/mode_news.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "net/codec/handlers.h"
#include "tables/StdFunctionUnlock.h"
#include "ui/cells/prices.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/ui_manager.h"

static const TemplateOf<MatchModeUILogic> kTemplate{"MatchModeFrame"};
// Without an argument the screen opens plainly; a number in the text opens it with that mode
// pointed at. Text that isn't a number opens nothing.
static const QuickUI::Jump kJump{QuickUI_MatchModeSelect, [](const Any& argument) {
                                   int mode = 0;
                                   if (!argument)
                                     Open<MatchModeUILogic>();
                                   else if (TryParse(QuickUI::TextIn(argument), mode))
                                     Open<MatchModeUILogic>(mode);
                                 }};

// Values of EntranceDisplay: the first keeps a card out of the list, the second shows it with a
// waiting text and makes it deaf to touches.
enum Display { NotPublic = 1, ComingSoon = 2 };
constexpr int kNeedsStars = 1;   // LimitType

// Where those lead that don't queue

static void OpenGuildBattles() { OpenGuild(T_Duplicate_Id); }
static void OpenRooms() {
  Send(PROTO_CLIENT_GLOBAL_ROOM::CM_INTO_ROOM_MODE);
  // Whether he gets his room or the list of rooms depends on the room data at this moment; the
  // message sent above isn't waited for.
  OpenByName(Datas<BattleRoom>().RoomData ? "BattleRoomMainUILogic" : "BattleRoomListMainUILogic");
}
static void OpenBattlesTogether() { OpenByName("SocialPveUILogic", 0); }
static void OpenDiamondBattles() { QuickUI::ShowQuickUI(QuickUI_DiamondBattle); }
static void OpenCareer() {
  SendServerPVECareerAreanUnLock();
  OpenByName("PveCareerMainUI");
}
// Without a room he gets the list of rooms. With one, the check flag is cleared before the room
// opens.
static void OpenEsports() {
  EsportsRooms& rooms = Datas<EsportsRooms>();
  if (!rooms.EsprotRoomInfo()) return void(OpenByName("MatchBattleRoomListMainUILogic"));
  rooms.CheckEsportsRoomInfo = false;
  OpenByName("MatchBattleRoomUILogic");
}

namespace {
// What a card needs to know about its way in: the feature that can lock it, the function that
// opens another screen, and the picture for a mode that names none of its own.
struct Entrance {
  int feature;      // of StdFunctionUnlock
  void (*open)();   // none: the queue
  const char* poster;
};
}   // namespace
// EntranceFeatures is the index itself, so the entries must keep their order. 3 leads to the guild
// battles; 0, negative numbers and those from 9 up fall back to the first entry, which queues and
// has feature 0.
static Entrance EntranceOf(const MatchModeData& mode) {   // by its EntranceFeatures
  static const Entrance kEntrances[]{{0, nullptr, "mode_battle"},
                                     {FunctionPreviewHelper::ChangGui, nullptr, "mode_battle"},
                                     {FunctionPreviewHelper::TianTi, nullptr, "mode_ladder"},
                                     {FunctionPreviewHelper::JianDui, OpenGuildBattles, "mode_expeditions"},
                                     {FunctionPreviewHelper::Fangjian, OpenRooms, "mode_rooms"},
                                     {FunctionPreviewHelper::SocialPve, OpenBattlesTogether, "mode_coop"},
                                     {FunctionPreviewHelper::DiamondBattle, OpenDiamondBattles, "mode_melee"},
                                     {FunctionPreviewHelper::Carrer, OpenCareer, "mode_career"},
                                     {FunctionPreviewHelper::Esports, OpenEsports, "mode_esports"}};
  const bool isKnown = mode.EntranceFeatures > 0 && mode.EntranceFeatures < int(std::size(kEntrances));
  return kEntrances[isKnown ? mode.EntranceFeatures : 0];
}

static bool IsShown(const MatchModeData* mode) {
  if (mode->EntranceDisplay == NotPublic) return false;
  if (AuditIsOpen() && mode->EntranceFeatures == MatchEntrance::Diamonds) return false;
  // The state may not have arrived yet; until it has, the e-sports card stays away.
  const auto esports = Datas<EsportsRooms>().EsportsRoomOpenState;
  return mode->EntranceFeatures != MatchEntrance::Esports || (esports && esports->IsOpen_Global);
}
static List<const MatchModeData*> ModesToShow() {
  auto modes = OpenModes();
  std::erase_if(modes, [](const MatchModeData* mode) { return !IsShown(mode); });
  return modes;
}

void MatchModeUILogic::OnOpen(const Any& mode) {
  const int* wanted = mode.TryGet<int>();
  // Set to 0 when no mode is given, so that the pointer of an earlier opening doesn't come back.
  guideMode = wanted ? *wanted : 0;
}
void MatchModeUILogic::ShowUI(const Any& mode) {
  // Asks for the ladder's fight count each time the screen is shown; the cards are filled at once
  // with what is known, and mLadder refills them when the count is reported.
  SendToServerAskLadderFightCountMiniseason();
  Screen::ShowUI(mode);
  mGrid->scale = glm::vec3(1.06f);
  TweenScale::Begin(mGrid.Object(), 0.2f, glm::vec3(1));
}
void MatchModeUILogic::ReloadDatas() {
  const auto modes = ModesToShow();
  mGrid.Fill(modes.size(), [&](ModeItem& card, int i) { card.UpdateInfo(*modes[i], modes[i]->ModeID == guideMode); });
}
void MatchModeUILogic::OnUpdate() {
  for (int i = 0; i < mGrid.Size(); ++i) mGrid[i].OnUpdate();
}

// Cards

bool MatchModeUILogic::ModeItem::IsLocked() const {   // a mode on which the rules say nothing is open to all
  // The row is looked up first: a feature without one, such as 0 of the fallback entry, never
  // counts as locked.
  const int feature = EntranceOf(*mData).feature;
  return FindMetaData<StdFunctionUnlock>(feature) && !FunctionPreviewHelper::GetIsFunctionUnlock(feature);
}
// The military rank at which the mode opens, by name; the lock on the card and the toast after a
// touch both use it.
static std::string RankFor(const MatchModeData& mode) {
  return GetRoleRankName(FunctionPreviewHelper::GetFunctionUnlockLevel(EntranceOf(mode).feature));
}

// Cells are used again for other modes, so each part is set in both cases, shown or hidden, and
// never left as it was.
void MatchModeUILogic::ModeItem::UpdateInfo(const MatchModeData& mode, bool isGuide) {
  mData = &mode;
  // The mode's own picture comes before the entrance's: BGName "sea" gives "poster/sea", an empty
  // one on the ladder "poster/mode_ladder".
  mBackGround->spriteName = "poster/" + (mode.BGName.empty() ? EntranceOf(mode).poster : mode.BGName);
  mModeName->text = mode.EntranceDisplay == ComingSoon ? Localise("ID_ResearchTree_StayTuned") : mode.ModeNameDesc;
  // The line break goes in only between two texts that are both there, so that a single one
  // doesn't get an empty line.
  mTip2->text = mode.ShipDesc2 + (mode.ShipDesc2.empty() || mode.Tips5.empty() ? "" : "\n") + mode.Tips5;
  const bool isLocked = IsLocked();
  mLockNode->SetActive(isLocked);
  GameUtil::ShowEffectOver(*mBackGround, isLocked ? "" : mode.ParName);
  mCombatBtn.SetActive(!isLocked && mode.EntranceFeatures == MatchEntrance::Ladder && LadderPass());
  goGuidePar->SetActive(isGuide);
  isLocked ? ShowLock() : ShowDetails();
  // Writes the news for the new mode now; until the next frame the cell would otherwise show those
  // of the mode it held before.
  OnUpdate();
}
// Clears the text, stars and price that ShowDetails may have left in this cell.
void MatchModeUILogic::ModeItem::ShowLock() {
  mTip1->text = "";
  ShowStars(0);
  wdgEngery->SetActive(false);
  mLockLabel->text = Localise("ID_Depot_UnlockWithMilitary", RankFor(*mData));
}
void MatchModeUILogic::ModeItem::ShowStars(int count) {   // right behind the text
  // At most six stars fit: a count of 9 gives 6, a negative one none.
  listGrdStar.Fill(std::clamp(count, 0, 6), [](Star&, int) {});
  // Needs the text of mTip1 to be set already, since it measures the printed width. With the label
  // at 100, its left edge at -50 and 80 of text, the text ends at 130; if the first star's edge
  // lies at -10, the grid moves to 130 + 5 + 10 = 145.
  const float textEnds = mTip1.Object().position.x + mTip1->LocalBounds().x + mTip1->PrintedSize().x;
  const Bounds first = BoundsOf(listGrdStar.Object(), listGrdStar.Object());
  // Without stars there is no edge to align, and the grid stays where it is.
  if (!first.isEmpty) listGrdStar->position.x = textEnds + 5 - first.left;
}
void MatchModeUILogic::ModeItem::ShowDetails() {
  // LimitType 0 means no condition and no text. Only type 1 reads NeedShipLV as a number of stars;
  // other types show the text alone.
  mTip1->text = mData->LimitType ? mData->ShipDesc : "";
  ShowStars(mData->LimitType == kNeedsStars ? mData->NeedShipLV : 0);
  mEngeryConsumeNumber->text = std::to_string(FuelFor(*mData));
  mPriceIcon->spriteName = "oil";
  // The fuel is written first and a ticket price then replaces it, number and icon alike. For
  // other modes the empty Cost counts as false and the fuel stays.
  const Cost ticket = mData->EntranceFeatures == MatchEntrance::Diamonds ? DiamondBattlePrice() : Cost();
  if (ticket) ShowPrice(ticket, *mEngeryConsumeNumber, *mPriceIcon);
  wdgEngery->SetActive(mData->Stamina > 0 || ticket);
}

// The first that applies wins: a locked card has no news, diamond battles have their own, and
// opening hours come before those of the ladder. So a ladder with limited hours shows the hours
// and not LadderNews.
std::string MatchModeUILogic::ModeItem::News() const {
  if (IsLocked()) return "";
  if (mData->EntranceFeatures == MatchEntrance::Diamonds) return DiamondBattleNews();
  const std::string hours = OpenHours(*mData);
  if (!hours.empty()) return hours;
  if (mData->EntranceFeatures == MatchEntrance::Ladder) return LadderNews();
  return mData->EntranceFeatures == MatchEntrance::Together ? Localise("ID_SocialPveHotTimeDesc") + "\n" + HotHours()
                                                            : "";
}
void MatchModeUILogic::ModeItem::OnUpdate() { mNews->text = News(); }

// A touch

static int ShipAtQuay() {   // 0: none can sail
  const auto ship = Datas<Warships>().SelectPlayerShip();
  return ship ? int(ship->StdWarshipID()) : 0;
}
void MatchModeUILogic::ModeItem::OnClickBtn() {
  // Stands before the lock, so that a mode still to come stays silent instead of naming a rank.
  if (mData->EntranceDisplay == ComingSoon) return;
  if (IsLocked()) return ShowToast(Localise("ID_LockFunc_Level_Militray", RankFor(*mData)));
  // Without a ship the number is 0, and MayPlay decides about that too.
  if (MayPlay(*mData, ShipAtQuay())) Enter();
}

void MatchModeUILogic::ModeItem::Enter() {
  // Refers to the rules' data and not to the cell, so it still holds after the screen is closed in
  // the next line.
  const MatchModeData& mode = *mData;
  Owner<MatchModeUILogic>().OnClose();
  // Modes with a screen of their own leave here, before the fuel check and the queue.
  if (const auto open = EntranceOf(mode).open) return open();
  if (!HasFuelFor(mode)) return;
  // If the battle data screen is in use, he sees his ship there first; otherwise the search for a
  // match starts directly.
  if (GamePlayerBattleDataShowUILogic::IsOpen())
    GamePlayerBattleDataShowUILogic::ShowSingle(ShipAtQuay(), mode);
  else
    StartToMatchGame(mode.ModeID);
}

void MatchModeUILogic::ModeItem::ClickCombatBtn() {
  Owner<MatchModeUILogic>().OnClose();
  // The variable only chooses which screen shows the pass; both get the same group.
  const bool isNew = GameUtil::GetStdGlobalVariablesInt(Variable::PassStyle) != 0;
  OpenByName(isNew ? "PeaksCombatUILogic" : "IntegrationWarorderUILogic", OpenCombatParam{.groupId = kLadderPass});
}
