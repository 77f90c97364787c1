/*
 * Shows the map of countries with their monthly ranking, and lets the player join one. ShowUI asks
 * for the list, and the reply redraws the markers and the ranking through ReloadDatas. A tap on an
 * open country brings up the bubble, which keeps her row for its two buttons. Joining ends only
 * when the server's reply reaches OnReciveJoinCountry, which swaps this screen for the hall.
 */
#include "world/country/DazuZaVareMainUILogic.h"

#include "core/device/game_quality.h"
#include "core/doors/toasts.h"
#include "data/global/guild/guild.h"
#include "data/global/worldmap/countries.h"
#include "engine/lang/parse.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "handlers/worldmap/countries.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGCountry.h"
#include "ui/common/help.h"

const TemplateOf<DazuZaVareMainUILogic> kTemplate{"DazuZaVareMainFrame"};

DazuZaVareMainUILogic::DazuZaVareMainUILogic()
    : mList(this, &DazuZaVareMainUILogic::ReloadDatas, OnDelegateReciveSLGCountryInfoList),
      mJoined(this, &DazuZaVareMainUILogic::OnReciveJoinCountry, OnDelegateReciveSLGEnteryCountry) {}

void DazuZaVareMainUILogic::OnOpen(const Any& param) {
  // Opened without an argument, the screen brings the old music back on closing. The hall passes
  // one, because its own track has to play on.
  isChangeBgm = !param;
  mCountryPopItem->Hide();
  mSlide->PlayForward();   // all six lie open
}
void DazuZaVareMainUILogic::ShowUI(const Any& param) {
  GameQuality::ChangeAudioBGMMusic("SLG-BGM");
  SendSLGGetCountryList();
  Screen::ShowUI(param);
}
void DazuZaVareMainUILogic::OnClose() {
  if (isChangeBgm) GameQuality::ResumeOldAudioBGMMusic();
  Screen::OnClose();
}

void DazuZaVareMainUILogic::ReloadDatas() {
  const auto countries = GetSLGCountryInfos();
  mCountries.Fill(countries.size(), [&](Country& marker, int i) { marker.Show(countries[i]); });
  ShowRanks();
}

void DazuZaVareMainUILogic::Country::Show(const Row<StdSLGCountry>& country) {
  mStdCountryInfo = country;
  // The table keeps the coordinates as text; what can't be parsed becomes 0.
  GetGameObject()->position = {ParseOrZero<float>(ToText(country->BornX)), ParseOrZero<float>(ToText(country->BornY)),
                               0};
  const bool canBeChosen = country->defaultopen == 1;
  mCountrySp->spriteName = canBeChosen ? "guojia_bj" : "guojia_bjh";
  mCountryName->text = ToText(country->des);
  mCountryLevel->text = canBeChosen ? "" : Localise("ID_SLG_ErrorData");
  mSelf.SetActive(Datas<Countries>().IsMySLGCountry(country->id));
}
void DazuZaVareMainUILogic::Country::OnClick() {
  // A country that is not open is drawn with the other sprite and ignores taps.
  if (mStdCountryInfo->defaultopen == 1)
    Owner<DazuZaVareMainUILogic>().mCountryPopItem->Show(mStdCountryInfo, LastHitPoint());
}

void DazuZaVareMainUILogic::ShowRanks() {
  const auto& ranking = Datas<Countries>().GetSLGCountryRankInfo();
  // Index 0 is place 1 and gets the sprite "paiming_1" with the ground "paiming_1_bj". Places from
  // 4 on show their number instead of a medal and share one ground: place 10 gives min(10, 4), so
  // "paiming_4_bj".
  mCountryRank.Fill(ranking.size(), [&](RankRow& row, int i) {
    constexpr int kMedals = 3;
    const int place = i + 1;
    const auto country = FindMetaData<StdSLGCountry>(int(ranking[i]->CountryID));
    row.mName->text = country ? ToText(country->des) : "";
    row.mIntegral->text = ToText(ranking[i]->DonateValue_Month);
    row.mSort->text = ToText(place);
    row.mSort.SetActive(place > kMedals);
    row.mSortSprite.SetActive(place <= kMedals);
    row.mSortSprite->spriteName = Format("paiming_{0}", place);
    row.mGround->spriteName = Format("paiming_{0}_bj", std::min(place, kMedals + 1));
  });
}
// The direction comes from where the panel stands, not from a flag: at x of 0 or less it plays
// forward, otherwise back.
void DazuZaVareMainUILogic::OnClickRank() { mSlide->Play(mSlide->Object().position.x <= 0); }

void DazuZaVareMainUILogic::PopItem::Show(const Row<StdSLGCountry>& country, glm::vec2 place) {
  constexpr glm::vec2 kRoom{420, 290};   // it stays on the screen
  mCountryId = country;
  SetRootActive(true);
  // A tap at (500, -300) puts the bubble at (420, -290).
  mBubble->SetWorldPosition({glm::clamp(place, -kRoom, kRoom), 0});
  const auto role = Datas<Countries>().CountryRoleInfo();
  // An unknown role counts as free to join.
  const bool mayJoin = !role || role->CountryID == 0;   // else he asks, and is told why not
  mJoinBtn->SetState(mayJoin ? Button::State::Normal : Button::State::Disabled, true);
}
void DazuZaVareMainUILogic::PopItem::ClickJoin() {
  Hide();
  // Read again, since the role may have changed while the bubble was open. If it is still unknown,
  // the request goes out and the server has to decide.
  const auto role = Datas<Countries>().CountryRoleInfo();
  if (role && role->CountryID) return ShowToast(Localise("ID_SLG_CountryJoin_Error"));
  const auto& guild = Datas<Guild>().GuildInfo;
  // A player without a guild sends an empty fleet id.
  SendSLGJoinCountry(std::uint32_t(mCountryId->id), guild ? ToText(guild->fleetid) : "");
}
void DazuZaVareMainUILogic::PopItem::ClickDetails() {
  Hide();
  OpenByName("DazuZaVareCountryDetailsUILogic", Any(mCountryId));
}

// Runs on the server's reply, not on the click, so a request that brings no such reply leaves the
// map open.
void DazuZaVareMainUILogic::OnReciveJoinCountry() {
  Close();
  OpenByName("DazuZaVareCountryUILogic");
}
void DazuZaVareMainUILogic::OnClickAwards() {
  // The ranking is chosen before the panel is pushed, so that it comes up with the one for
  // countries.
  mAllianceAwardsPanel->SetRanking(AllianceAwardsShowUILogic::Countries);
  PushUIBase(&*mAllianceAwardsPanel);
}
void DazuZaVareMainUILogic::OnClickInfo() { ShowHelp("ID_SLG_miaoshu001"); }
