// Clocks follow from the turn and the server's time, so that they are right whenever the room is opened.
#include "match/esports/MatchTurn.h"

#include "core/sound/ui_sound_player.h"
#include "core/text/server_time.h"
#include "data/global/esports/ban_pick.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "match/esports/loans.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESportsBP.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Draws the banner only while MatchStatus is BP and the data holds a turn. Within one turn it may
// be called as often as the data changes: texts and arrows are set anew, and Begin runs only for a
// new BP_Turn.
void MatchTurn::Show() {
  mTeamADesc->text = Localise("ID_StdESportsLanguage_025");
  mTeamBDesc->text = Localise("ID_StdESportsLanguage_024");
  const auto turn = MatchStatus() == ESportStatus_BP ? Datas<EsportsBanPick>().GetLastEsportBPInfo() : nullptr;
  mBanner.SetActive(bool(turn));
  if (!turn) {
    // Forgets the last turn, so that the next series of turns starts with its animation even if it
    // begins at the number shown last.
    mLastBpTurn = 0;
    mBlueEffectLeft.SetActive(false);
    mRedEffectRight.SetActive(false);
    return;
  }
  const std::int64_t now = CurServerTime();
  const bool blueActs = Datas<EsportsBanPick>().ClockOf(ESportsCamp_Blue, now).isActing,
             redActs = Datas<EsportsBanPick>().ClockOf(ESportsCamp_Red, now).isActing;
  static constexpr const char* kBans[] = {"ID_EsportDesc_NoTeamBan", "ID_EsportDesc_BlueTeamBan",
                                          "ID_EsportDesc_RedTeamBan", "ID_EsportDesc_Ban"};
  static constexpr const char* kPicks[] = {"ID_EsportDesc_NoTeamPick", "ID_EsportDesc_BlueTeamPick",
                                           "ID_EsportDesc_RedTeamPick", "ID_EsportDesc_Pick"};
  // Blue counts 1 and red 2, so the sum is an index into both tables: red alone gives 0 + 2 = 2,
  // the red text, and both give 3. The order of the entries must stay as it is.
  const int who = int(blueActs) + 2 * int(redActs);
  mPickDesc->text = Localise(turn->BP_Type == EBPType_Ban ? kBans[who] : kPicks[who]);
  mPickDescBg->spriteName = redActs ? "sshi_xuan_07" : "sshi_xuan_05";   // red's, too, when both act
  mArrowLeft.SetActive(blueActs);
  mArrowRight.SetActive(redActs);
  if (std::exchange(mLastBpTurn, turn->BP_Turn) != turn->BP_Turn) Begin(turn->BP_Turn, blueActs, redActs);
}
void MatchTurn::Begin(std::uint32_t turn, bool blueActs, bool redActs) {
  constexpr float kWay = 500;   // pixels
  const auto sweep = [](const Node& light, bool isOn, float from) {
    light.SetActive(isOn);
    if (!isOn) return;
    // The resting place is read before the light is moved. From a place of 100, blue's light
    // starts at 600 and glides back to 100.
    const float place = light->position.x;
    light->position.x = place + from;
    TweenPosition::Begin(*light, 0.4f, {place, light->position.y, 0});
  };
  // A light still on from the turn before is not swept again: sweep gets false and switches it
  // off, and the SetActive calls below put it back on.
  sweep(mBlueEffectLeft, blueActs && !mBlueEffectLeft.IsActive(), kWay);
  sweep(mRedEffectRight, redActs && !mRedEffectRight.IsActive(), -kWay);
  mBlueEffectLeft.SetActive(blueActs);
  mRedEffectRight.SetActive(redActs);
  mBanner->scale = glm::vec3(1.3f);
  TweenScale::Begin(*mBanner, 0.25f, glm::vec3(1));
  if (const auto row = GetEsportsBpData(MatchRoom()->ES_Base->ES_Stdid, int(turn)); row && !row->ManiBGM.empty())
    UISoundPlayer::PlayUISound(row->ManiBGM);
}

void MatchTurn::Update() {
  mTeamA->ShowClock(ESportsCamp_Blue);
  mTeamB->ShowClock(ESportsCamp_Red);
}
void MatchTurn::Side::ShowClock(int camp) {
  constexpr int kHurry = 5;   // seconds
  const bool isRunning = MatchStatus() == ESportStatus_BP;
  mTime.SetActive(isRunning);
  mCommonTime.SetActive(isRunning);
  if (!isRunning) return;
  const TurnClock clock = Datas<EsportsBanPick>().ClockOf(camp, CurServerTime());
  // A side that doesn't act counts as 0, which is never late, so it neither turns red nor ticks.
  const int left = clock.isActing ? clock.own : 0;
  mTime->text = clock.isActing ? Format("{0}s", clock.own) : "";
  mCommonTime->text = Localise("ID_StdESportsLanguage_030") + Format(" {0}s", clock.reserve);
  const bool isLate = left > 0 && left <= kHurry;
  mTime->color = isLate ? Colour4{1, 0.39f, 0.32f, 1} : Colour4{1, 0.81f, 0.36f, 1};
  // Runs in each frame, but pulses and ticks once a second: at the change from 6 to 5 it goes on,
  // and further frames at 5 return here. The exchange stands first so that mLeft is stored even
  // when it isn't late.
  if (std::exchange(mLeft, left) == left || !isLate) return;
  mTime.Object().scale = glm::vec3(1.5f);
  TweenScale::Begin(mTime.Object(), 0.3f, glm::vec3(1));
  UISoundPlayer::PlayUISound("esports_tick");
}
