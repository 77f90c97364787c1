/*
 * Draws the hall of the player's country and sends him on from its tiles to other screens or
 * stages. ShowUI asks the server for news, and the replies come back through mNews to ReloadDatas,
 * which redraws everything from the shared data stores. WhyLocked decides for both the look of a
 * tile and its click, so the two give the same reason. ShowUI changes the music and OnClose brings
 * the old track back, so leaving has to go through OnClose.
 */
#include "world/country/DazuZaVareCountryUILogic.h"

#include "core/device/game_quality.h"
#include "core/doors/toasts.h"
#include "core/scenes/CloudFadeEffect.h"
#include "core/stages/stage_manager.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/escorts.h"
#include "data/global/worldmap/nobility.h"
#include "data/global/worldmap/teams.h"
#include "data/tables/switch_ids.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/country_roles.h"
#include "handlers/worldmap/nobility.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_SLG_PEERAGE.h"
#include "net/codec/handlers.h"
#include "tables/StdFunctionSwitch.h"
#include "tables/StdRichManCheckerBoard.h"
#include "tables/StdSLGCountry.h"
#include "tables/StdSLGfunction.h"
#include "ui/common/help.h"
#include "world/teams/FormationUILogic.h"

const TemplateOf<DazuZaVareCountryUILogic> kTemplate{"DazuZaVareCountryFrame"};

// The values have to equal the ids in the table. Id 5 has no name here and no case in
// Tile::OnClick, so a tap on such a tile would do nothing.
enum CountryTile { kCountry = 1, kScience, kPolicies, kEscorts, kBoard = 6, kWar = 7 };   // StdSLGfunction

// Five different replies lead to one full redraw, so ReloadDatas has to cope with data that has
// come only in part.
DazuZaVareCountryUILogic::DazuZaVareCountryUILogic()
    : mNews(this, &DazuZaVareCountryUILogic::ReloadDatas, OnDelegateReciveSLGCountryInfoList,
            OnDelegateReciveSLGCountryInfo, OnDelegateReciveSLGCountrySelfRoleInfo, OnDelegateReciveSLGCountryRoleInfo,
            OnReceiveServerPEERAGE_INFO) {}

void DazuZaVareCountryUILogic::ShowUI(const Any& param) {
  GameQuality::ChangeAudioBGMMusic("SLG-BGM");
  SendToServerSLGCountryCOUNTRY_TEAMDATA();
  Send(PROTO_SOCIAL_SLG_PEERAGE::CSM_PEERAGE_INFO);
  const auto role = Datas<Countries>().CountryRoleInfo();
  // Asked for only when the role is known, belongs to a country, and her info is not yet held.
  if (role && role->CountryID && !Datas<Countries>().GetSLGMyCountryInfo()) SendSLGGetCountryInfo(role->CountryID);
  Screen::ShowUI(param);
  mChatUI->Refresh();
}
void DazuZaVareCountryUILogic::OnClose() {
  GameQuality::ResumeOldAudioBGMMusic();
  Screen::OnClose();
}

void DazuZaVareCountryUILogic::ReloadDatas() {
  constexpr int kShop = 42;   // of StdRichManCheckerBoard
  // An unknown role and country 0 are different cases. Without a role the screen stays open with
  // its flag hidden; with id 0 it closes and nothing further is drawn.
  const auto role = Datas<Countries>().CountryRoleInfo();
  if (role && !role->CountryID) return OnClose();   // his fleet has left her
  const auto country = role ? FindMetaData<StdSLGCountry>(int(role->CountryID)) : Row<StdSLGCountry>();
  mFlag.SetActive(bool(country));
  if (country) {
    mTitle->text = ToText(country->des);
    mFlag->spriteName = country->CountryFlag;
  }
  const auto noble = FindMetaData<StdFunctionSwitch>(FunctionSwitch::Nobility);
  // The defaults are opposite: a missing switch row leaves the nobility button visible, while a
  // missing shop row hides the shop.
  mNoble.SetActive(!noble || noble->status > 0);
  const auto shop = FindMetaData<StdRichManCheckerBoard>(kShop);
  mShop.SetActive(shop && shop->Value == 1);
  const auto functions = GetSLGFuncitionList();
  mTiles.Fill(functions.size(), [&](Tile& tile, int i) { tile.Show(functions[i]); });
  ShowNobility();
}
void DazuZaVareCountryUILogic::ShowNobility() {
  const auto& peerage = Datas<Nobility>().PeerageInfo;
  // Blank until the peerage info is there.
  mNobleDetails->text = peerage ? Localise("ID_StdSLGPersonmiaoshu01", GetNobleRankName(peerage->PeerageID)) : "";
}

// The board of voyages is open for some hours a day.
static bool IsBoardOpen() {
  // Row ids whose values are seconds of the day, despite the name of the lambda. With 36000 and
  // 79200 the board is open from 10:00:00 to 22:00:00, both ends included. The first must not
  // exceed the second: a span over midnight would contain no moment. A missing row counts as 0.
  constexpr int kFrom = 46, kTo = 47;
  const auto hour = [](int id) {
    const auto row = FindMetaData<StdRichManCheckerBoard>(id);
    return row ? row->Value : 0;
  };
  const int now = LocalTime(CurServerTime()).SecondOfDay();
  return now >= hour(kFrom) && now <= hour(kTo);
}
// Empty: it opens, whatever is known of the country. The board is also closed at some hours.
static std::string WhyLocked(const StdSLGfunction& function, const char* closed) {
  // The order picks the message: a function that is switched off gives its own text, then comes
  // the level, then the hours. At country level 3 with OpenLevel 5 the text names 5, even when the
  // board is closed too.
  if (function.IsOpen != 1) return ToText(function.des2);
  const auto country = Datas<Countries>().GetSLGMyCountryInfo();
  if (country && int(country->Lv) < function.OpenLevel)
    return Localise("ID_SLG_CountryFunctionOpenDesc", function.OpenLevel);
  return function.id == kBoard && !IsBoardOpen() ? Localise(closed) : "";
}

void DazuZaVareCountryUILogic::Tile::Show(const Row<StdSLGfunction>& function) {
  mFunctionInfo = function;
  const std::string lock = WhyLocked(*function, "ID_RichManOpenTime");
  // While the country's info is missing the tile is dimmed and locked but gives no reason, because
  // lock is empty. A tap still goes through, since OnClick asks WhyLocked alone.
  const bool isOpen = lock.empty() && Datas<Countries>().GetSLGMyCountryInfo();
  mFace->spriteName = function->id == kWar && isOpen ? "rowface/own" : "panel";   // where the most happens
  mSprite->spriteName = function->Picture;
  mSprite->SetAlpha(isOpen ? 1 : 0.45f);
  mCountryLabel->text = ToText(function->des1);
  mCountryLabel->SetAlpha(isOpen ? 1 : 0.6f);
  mLock.SetActive(!isOpen);
  mRedPoint.SetActive(isOpen && function->id == kEscorts && HasWorldMapNews());
  mLockDesc->text = lock;
}
void DazuZaVareCountryUILogic::Tile::OnClick() {
  // Worked out afresh at the tap, as the board's hours may have begun or ended since the tile was
  // drawn.
  if (const std::string lock = WhyLocked(*mFunctionInfo, "ID_8654"); !lock.empty()) return ShowToast(lock);
  const auto role = Datas<Countries>().CountryRoleInfo();
  // An empty row while the role is unknown; the country and science screens are handed it as it
  // is.
  const auto country = role ? FindMetaData<StdSLGCountry>(int(role->CountryID)) : Row<StdSLGCountry>();
  // The casts to void drop what OpenByName returns, so each case can leave in one statement.
  switch (mFunctionInfo->id) {
    case kCountry: return void(OpenByName("DazuZaVareCountryDetailsUILogic", Any(country)));
    case kScience: return void(OpenByName("DazuZaVareScienceTechnologyUILogic", Any(country)));
    case kPolicies: return void(OpenByName("DazuZaVarePolicy"));
    case kEscorts: return void(OpenByName("DazuZaVareEscortUILogic"));
    case kBoard: return CloudFadeEffect::FadeIn(CloudFadeEffect::SLG_TO_RICHMANGAME);
    case kWar: return StageManagerSubsystem::EnterSLGStage();
  }
}

// The filled argument makes isChangeBgm false in DazuZaVareMainUILogic::OnOpen, so closing that
// screen does not bring the old track back under this one.
void DazuZaVareCountryUILogic::ClickDesc() { OpenByName("DazuZaVareMainUILogic", Any(true)); }   // the music goes on
void DazuZaVareCountryUILogic::ClickHelp() { ShowHelp("ID_SLG_miaoshu002"); }
void DazuZaVareCountryUILogic::OnClickFormationButton() {
  constexpr int kTeam = PROTO_SOCIAL_SLG_COUNTRY::ETeamEscort;
  // The team type is used twice, to find the default team and to tell the formation screen what is
  // edited; the two have to agree.
  FormationUILogic::ShowFormation(0, Datas<WorldMapTeams>().GetDefaultTeamIndex(kTeam), FormationUILogic::Edit, kTeam);
}
