// Decorates itself as the rules say, and leads to the battles.
#include "events/festival/FestivalPVEMainUILogic.h"

#include "core/assets/resources.h"
#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "data/global/carnival/festival_pve.h"
#include "data/global/carnival/festival_rules.h"
#include "data/global/records.h"
#include "data/global/social/social_team.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "messages/WARSHIP.h"
#include "tables/StdFestivalPVEDetail.h"
#include "tables/StdFestivalPVEParam.h"
#include "ui/framework/ui_manager.h"

// Decorates the festival screen from the current festival's row, then keeps its numbers up to
// date. LoadResource hangs the effects once, OnOpen may push a battle page, and ShowUI picks the
// ranking, starts the music and asks the server for news. The answers arrive as events that the
// header ties to ReloadDatas, which rewrites the texts from shared data. OnUpdate repeats the
// question about teams at intervals, and HideUI gives the former music back.
const TemplateOf<FestivalPVEMainUILogic> kTemplate{"FestivalPVEMainFrame"};

void FestivalPVEMainUILogic::Show(int openType) { Open<FestivalPVEMainUILogic>(openType); }

// Fireworks and lanterns

static void Attach(UIBase& screen, const std::string& effect, int side, float place) {
  // The side is an index into this list, and anything outside 0 to 7 falls back to 3, the centre:
  // side 4 gives TRAnchor, side 9 gives Center.
  constexpr const char* kAnchors[] = {"LBAnchor", "LAnchor", "LTAnchor", "Center",
                                      "TRAnchor", "RAnchor", "RBAnchor", "BAnchor"};
  if (effect.empty()) return;
  auto made = ResourceManagerSubsystem::LoadResourceInstance(PathManager::GetUIParticlePath(effect));
  if (!made) return;
  const Weak<SceneObject> anchor = GetUIGameObject(*screen.GetGameObject(), kAnchors[side >= 0 && side < 8 ? side : 3]);
  // A vec3 made from one number has it on all three axes, so a place of 20 becomes (20, 20, 20).
  made->position = glm::vec3(place);
  // The anchor takes the object over and made is empty afterwards, so the position has to be set
  // before this.
  anchor->Adopt(std::move(made));
}
void FestivalPVEMainUILogic::LoadResource() {
  // Without this check a second call would hang every effect on its anchor again.
  if (IsInitUI()) return;
  Screen::LoadResource();
  const auto festival = CurrentFestival();
  if (!festival) return;
  mGround->path = Format("Gui/Textures/FestivalMain/{0}", festival->BG);
  Attach(*this, festival->BGEffects, 3, 0);
  Attach(*this, festival->Effects1, festival->Resource1AlineType, festival->Resource1Pos);
  Attach(*this, festival->Effects2, festival->Resource2AlineType, festival->Resource2Pos);
  Attach(*this, festival->Effects3, festival->Resource3AlineType, festival->Resource3Pos);
}

void FestivalPVEMainUILogic::OnOpen(const Any& param) {
  // ShowUI reads this flag to choose the ranking, so clearing it makes the team ranking the one it
  // finds next.
  mTowerRanks.SetActive(false);
  const int* mode = param.TryGet<int>();
  if (mode && *mode == int(FestivalMode::Tower)) OpenTower();
  if (mode && *mode == int(FestivalMode::Survival)) OpenSurvival();
}
void FestivalPVEMainUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Keeps the tab that is active now, and calls its Begin again on each showing.
  ShowRanking(mTowerRanks.IsActive());
  if (const auto festival = CurrentFestival(); festival && !festival->Music.empty())
    GameQuality::ChangeAudioBGMMusic(festival->Music);
  SendServerSpringFestivalPVEInfo();
}
void FestivalPVEMainUILogic::HideUI() {
  GameQuality::ResumeOldAudioBGMMusic();
  Screen::HideUI();
}
void FestivalPVEMainUILogic::OnClose() {
  // A page lying on top is popped first and the festival stays. Without one, all screens are
  // popped before the depot opens, since popping afterwards would take the depot away too.
  if (GetSubTopUI()) return PopUIBase();
  GameManager::UIManager().PopAllUIS();
  OpenByName("DepotMainUILogic");
}

// The map's id is both what the server is asked about and the key under which ReloadDatas finds
// the count. With no survival battle it is 0, and OnUpdate then asks nothing.
static std::uint32_t TeamBattle() {
  const auto battle = FestivalBattle(FestivalMode::Survival);
  return battle ? std::uint32_t(battle->LogicMapID) : 0;
}
void FestivalPVEMainUILogic::ReloadDatas() {
  const auto& festival = Datas<FestivalPve>();
  const int tier = FestivalTier(festival.FestivalPveInfo ? festival.FestivalPveInfo->ScoreGet : 0);
  mScoreNum->text = Localise("ID_FestivalPve_increaseNumber", tier);
  mScoreSprite->spriteName = Format("cunjie_jie{0}", tier);
  const auto tower = festival.GetClimbingTowerData();
  mTopFloor->text = Localise("ID_FestivalPveMain_MaxLayer",
                             tower && tower->ClimbingTower ? tower->ClimbingTower->HistoryTopLayer : 0);
  // Until a count for this map has come, the lookup finds nothing and the label shows 0.
  const auto teams = ValueAt(Datas<SocialTeam>().SocialTeamPveSearchNum, TeamBattle());
  mTeams->text = Localise("ID_FestivalPveTeam_CurTeamsCount", teams ? teams->TeamNum : 0);
  mMoney->SetAllCurrency({WARSHIP::ECurrencyType_FestivalPVE_Score});
}
void FestivalPVEMainUILogic::OnUpdate() {
  constexpr float kPause = 5;
  // The timer is set anew, not added to, so a frame of 8 seconds brings one request and not two.
  // It also restarts when the next check decides to send nothing.
  if ((mUpdateServerListTime -= gClock.delta) > 0) return;
  mUpdateServerListTime = kPause;
  if (TeamBattle() && !(mTower.IsMade() && mTower->IsVisible())) SendToServerSocialTeamPVESearchNum(TeamBattle());
}

// One ranking is active at a time and the tabs follow it: cunjie_yeqian1 marks the chosen tab,
// cunjie_yeqian2 the other.
void FestivalPVEMainUILogic::ShowRanking(bool isTower) {
  mTeamRanks.SetActive(!isTower);
  mTowerRanks.SetActive(isTower);
  mRankTeam->normalSprite = isTower ? "cunjie_yeqian2" : "cunjie_yeqian1";
  mRankSingle->normalSprite = isTower ? "cunjie_yeqian1" : "cunjie_yeqian2";
  if (isTower)
    mTowerRanks->Begin(PROTO_RANKING::eRankingType_ClimbingTower);
  else
    mTeamRanks->Begin(PROTO_RANKING::eRankingType_TeamSurvival);
}
