// Plays the celebration, one step after the other.
#include "ships/leap/ShipUpShowUILogic.h"

#include <cmath>

#include "core/doors/ships.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/fight_capacity.h"
#include "messages/PROTO_WARSHIP.h"

// Runs the celebration as two coroutines, fed by a score that arrives before the window opens.
// SetShipID comes first, then SetFightCapacity works out the rise, and CountScore reads it from
// gRise. PlayAnim times the whole and closes the window; HideUI stops what still runs if a touch
// was quicker.
const TemplateOf<ShipUpShowUILogic> kTemplate{"Cultivate/ShipUpShowFrame"};

namespace {
struct Rise {   // of a ship's score
  std::uint32_t ship = 0;
  std::int64_t from = 0, to = 0;
};
Rise gRise;
}

// Leaves from and to at 0, so if no change follows, CountScore shows no score.
void ShipUpShowUILogic::SetShipID(std::uint32_t ship) { gRise = {.ship = ship}; }

void ShipUpShowUILogic::SetFightCapacity(const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP& change) {
  if (change.StdWarshipID != gRise.ship || change.WarshipFightCapacitys.empty()) return;
  const auto& part = *change.WarshipFightCapacitys[0];
  gRise.from = Datas<FightCapacity>().GetShipTotalFightCapacity(gRise.ship);
  // The message has one part's new value, the store still its old one: with a total of 5000 and a
  // part going from 800 to 950, `to` is 5000 + 950 - 800 = 5150. Once the change was stored the
  // difference would be lost.
  gRise.to = gRise.from + part.FightCapacity - Datas<FightCapacity>().GetShipCapacityNum(gRise.ship, part.Type);
}
void TellLeapScore(const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP& change) {
  ShipUpShowUILogic::SetFightCapacity(change);
}

void ShipUpShowUILogic::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  SetPauseToast(true);   // what was paid is told afterwards
  mShow = PlayAnim();
}
void ShipUpShowUILogic::HideUI() {
  // A touch can close the window early; unstopped, PlayAnim would go on and call Close a second
  // time.
  if (mShow) mShow->Stop();
  if (mCount) mCount->Stop();
  SetPauseToast(false);
  PopUp::HideUI();
}

static void Sweep(TweenPosition& line, float seconds) {
  line.duration = seconds;
  // Back to the start, so the line also moves when the window is shown again.
  line.ResetToBeginning();
  line.PlayForward();
}

Routine ShipUpShowUILogic::PlayAnim() {
  constexpr float kSweeps = 0.25f, kOpens = 0.2f, kWhole = 3;   // seconds
  goUp.SetActive(false);
  goChiLun.SetActive(false);
  goMaxPar.SetActive(false);
  goScore.SetActive(false);
  texLine3.SetActive(true);
  Sweep(*texLine3, kSweeps);
  co_await Seconds(kSweeps);
  texLine3.SetActive(false);
  goUp.SetActive(true);
  Sweep(*texLine, kOpens);
  Sweep(*texLine2, kOpens);
  // Starts almost flat, at a hundredth of its height, and unfolds while the two lines move.
  texBg01->scale = {1, 0.01f, 1};
  TweenScale::Begin(*texBg01, kOpens, glm::vec3(1));
  co_await Seconds(kOpens);
  goChiLun.SetActive(true);
  goMaxPar.SetActive(true);   // sparkles
  // Not awaited, so the count runs beside the wait below: 11 pauses of 0.1 make 1.1 seconds,
  // within the 3 - 0.25 - 0.2 = 2.55 that are left.
  mCount = CountScore();
  co_await Seconds(kWhole - kSweeps - kOpens);
  Close();
}

Routine ShipUpShowUILogic::CountScore() {
  constexpr int kCounts = 150, kSteps = 10;   // the first: in StdUiSound
  if (gRise.to <= gRise.from) co_return;
  UISoundPlayer::PlayUISound(kCounts);
  goScore.SetActive(true);
  // Both ends are included: from 5000 to 5150 it shows 5000, 5015 and so on, and step 10 lands
  // exactly on 5150.
  for (int step = 0; step <= kSteps; ++step) {
    lblScore->text =
        ToText(std::int64_t(std::nearbyint(double(gRise.from) + double(gRise.to - gRise.from) * step / kSteps)));
    co_await Seconds(0.1f);
  }
}
