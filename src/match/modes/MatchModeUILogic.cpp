// Cards of modes, and where each leads. Countdowns of hot hours and of melees come with those modes.
#include "match/modes/MatchModeUILogic.h"

#include "data/global/esports/rooms.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/global/port/port_messages.h"
#include "engine/lang/localise.h"
#include "lobby/feature_unlocks.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "messages/PROTO_STAMINA.h"
#include "ui/common/purchases.h"
#include "ui/common/toasts.h"
#include "ui/doors.h"
#include "ui/framework/ui_manager.h"

static const TemplateOf<MatchModeUILogic> kTemplate{"MatchModeFrame"};

enum Display { NotPublic = 1, ComingSoon = 2 };
constexpr int kEsports = 8;

struct Entrance {
  int feature;          // of StdFunctionUnlock
  const char* screen;   // none: the queue
  const char* picture;
};
static Entrance EntranceOf(const MatchModeData& mode) {   // by its EntranceFeatures
  static const Entrance kEntrances[]{{0, nullptr, "attack"},
                                     {4003, nullptr, "attack"},
                                     {4001, nullptr, "medal"},
                                     {1600, "GuildMainUILogic", "guild"},
                                     {4002, "BattleRoomListMainUILogic", "key"},
                                     {1801, "SocialPveUILogic", "crew"},
                                     {1901, "DiamondBattleUILogic", "gem"},
                                     {4004, "PveCareerMainUI", "compass"},
                                     {4005, "MatchBattleRoomUILogic", "star"}};
  const bool isKnown = mode.EntranceFeatures > 0 && mode.EntranceFeatures < int(std::size(kEntrances));
  return kEntrances[isKnown ? mode.EntranceFeatures : 0];
}

static bool IsShown(const MatchModeData* mode) {
  if (!mode || mode->EntranceDisplay == NotPublic) return false;
  const auto esports = Datas<EsportsRooms>().EsportsRoomOpenState;
  return mode->EntranceFeatures != kEsports || (esports && esports->IsOpen_Global);
}
// In the server's order; all of the rules when it has said nothing.
static List<const MatchModeData*> ModesToShow() {
  List<const MatchModeData*> modes;
  const auto& told = Datas<Season>().ModeStatus;
  for (const auto& status : told)
    if (status->is_open) modes.push_back(GetMatchModeData(status->mode_id));
  if (told.empty())
    for (const auto& [id, mode] : ModeDataList()) modes.push_back(&mode);
  std::erase_if(modes, [](const MatchModeData* mode) { return !IsShown(mode); });
  return modes;
}

void MatchModeUILogic::ReloadDatas() {
  const auto modes = ModesToShow();
  mGrid.Fill(modes.size(), [&](ModeItem& card, int i) { card.UpdateInfo(*modes[i]); });
}

bool MatchModeUILogic::ModeItem::IsLocked() const {
  const int feature = EntranceOf(*mData).feature;
  return feature && !FunctionPreviewHelper::GetIsFunctionUnlock(feature);
}
static std::string RankFor(const MatchModeData& mode) {
  return GetRoleRankName(FunctionPreviewHelper::GetFunctionUnlockLevel(EntranceOf(mode).feature));
}

void MatchModeUILogic::ModeItem::UpdateInfo(const MatchModeData& mode) {
  mData = &mode;
  mBackGround->spriteName = EntranceOf(mode).picture;
  mModeName->text = mode.ModeNameDesc, mTip5->text = mode.ModeDesc;
  const bool isLocked = IsLocked();
  mTip1->text = mode.LimitType && !isLocked ? mode.ShipDesc : "";
  mEngeryConsumeNumber->text = std::to_string(mode.Stamina);
  wdgEngery->SetActive(mode.Stamina > 0 && !isLocked);
  mLockNode->SetActive(isLocked);
  if (isLocked) mLockLabel->text = Format(Localise("ID_Depot_UnlockWithMilitary"), RankFor(mode));
}

void MatchModeUILogic::ModeItem::OnClickBtn() {
  if (mData->EntranceDisplay == ComingSoon) return;
  if (IsLocked()) return ShowToast(Format(Localise("ID_LockFunc_Level_Militray"), RankFor(*mData)));
  Enter();
}
void MatchModeUILogic::ModeItem::Enter() {
  const MatchModeData& mode = *mData;
  const auto fuel = Datas<Player>().PlayerStaminaInfo;
  Owner<MatchModeUILogic>().OnClose();
  if (const char* screen = EntranceOf(mode).screen) return void(OpenByName(screen));
  if (!fuel) return;
  if (int(fuel->Value) < mode.Stamina) return ShowEngeryTipsUI();
  StartToMatchGame(mode.ModeID);
}
