/*
 * Plays a draw on two labels, group and pair, that ends on the place given by the server. ShowUI
 * starts Spin, which shows random places until OnPlace has stored a place in mPlace or ten seconds
 * pass, then slows down and shows the real one. ClickStop only asks the server; the reels run on
 * until the answer is in. While Spin runs, OnClose does nothing, and HideUI stops it.
 */
#include "guild/cup/Tw2LuckDrawTeamPanel.h"

#include "core/random.h"
#include "data/global/guild/clan_war_cup.h"
#include "engine/scene/clock.h"
#include "guild/cup/cup_rules.h"
#include "messages/PROTO_CW_CUP.h"

const TemplateOf<Tw2LuckDrawTeamPanel> kTemplate{"Tw2LuckDrawTeamPanel"};

void Tw2LuckDrawTeamPanel::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  const auto& cup = Datas<ClanWarCup>().CwcubInfoSimple;
  mPlace = cup ? cup->groupid : 0;   // drawn already, if another page covered this one meanwhile
  mSpin = Spin();
}
void Tw2LuckDrawTeamPanel::HideUI() {
  if (mSpin) mSpin->Stop();
  mSpin.reset();
  PopUp::HideUI();
}
void Tw2LuckDrawTeamPanel::OnClose() {
  if (!mSpin || mSpin->IsOver()) Close();
}
void Tw2LuckDrawTeamPanel::Show(std::uint32_t place) {
  mGroup->text = ToText(GroupOfPlace(place));
  mPair->text = PairOfPlace(place);
}

// It ends with the server's answer, which it asks for by itself after a while, and again without one.
Routine Tw2LuckDrawTeamPanel::Spin() {
  constexpr double kPatience = 10;
  constexpr float kStep = 0.08f, kLongest = 0.5f;
  const auto cup = Datas<ClanWarCup>().CwcubInfoSimple;
  const int fleets = cup && !cup->fleetinfosimple.empty() ? int(cup->fleetinfosimple.size()) : 32;
  mGroupReel.SetActive(fleets > 8);
  mGroupGlow.SetActive(false);
  mPairGlow.SetActive(false);
  mStop.SetActive(true);
  const double end = gClock.seconds + kPatience;
  while (!mPlace && gClock.seconds < end) {
    Show(std::uint32_t(RandomRange(1, fleets + 1)));
    co_await Seconds(kStep);
  }
  mStop.SetActive(false);
  if (!mPlace) SendServerCwcubDraw();
  // Seven turns, with waits that grow from 0.08 to about 0.48 seconds, some 1.6 in all; the
  // eighth, about 0.65, would exceed kLongest.
  for (float step = kStep; step < kLongest; step *= 1.35f) {
    Show(std::uint32_t(RandomRange(1, fleets + 1)));
    co_await Seconds(step);
  }
  if (mPlace) ShowPlace();   // else he may wait, or try again
}
void Tw2LuckDrawTeamPanel::ShowPlace() {
  Show(mPlace);
  mGroupGlow.SetActive(true);
  mPairGlow.SetActive(true);
}
void Tw2LuckDrawTeamPanel::OnPlace() {
  if (const auto& cup = Datas<ClanWarCup>().CwcubInfoSimple) mPlace = cup->groupid;
  // While the reels still turn, storing the place is enough, as Spin shows it at its end; a later
  // answer is shown from here.
  if (mPlace && mSpin && mSpin->IsOver()) ShowPlace();
}
void Tw2LuckDrawTeamPanel::ClickStop() { SendServerCwcubDraw(); }
