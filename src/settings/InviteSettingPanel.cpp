// Kept for the code that filters invitations.
#include "settings/InviteSettingPanel.h"

#include "core/device/edition.h"
#include "core/device/game_prefs.h"
#include "data/global/matches/team.h"
#include "engine/lang/localise.h"
#include "handlers/matches/match_search.h"

// Shows the filters for invitations and stores each change at once. The ticks for friends, guild
// and stars live in the device's preferences, while the country filter is sent to the server and
// read back from MatchSearch.
const TemplateOf<InviteSettingPanel> kTemplate{"InviteSettingPanel"};

// The place is the number of stars less one; StarCell finds its preference by its own index, so
// the order must hold.
static constexpr PrefsType kStars[] = {PrefsType_OneStar, PrefsType_TwoStar, PrefsType_ThreeStar, PrefsType_FourStar,
                                       PrefsType_FiveStar};

void InviteSettingPanel::ReloadDatas() {
  // A player who never touched these two gets 1, thus ticked; the stars below start from 0, thus
  // not ticked.
  mFriendTeam->SetQuietly(GamePrefs::GetIntValue(PrefsType_FriendTeam, 1) == 1);
  mGuild->SetQuietly(GamePrefs::GetIntValue(PrefsType_GuildTeam, 1) == 1);
  mCountryRow.SetActive(VeridaSDKTypeDefine::IsRavelundChannel());
  mCountry->SetQuietly(Datas<MatchSearch>().FilterCountry);
  mStars.Fill(std::size(kStars), [](StarCell& cell, int i) {
    cell.mLabel->text = Localise("ID_Setting_Star", i + 1);
    cell.mToggle->SetQuietly(GamePrefs::GetIntValue(kStars[i], 0) == 1);
  });
}
void InviteSettingPanel::OnToggle() {
  // The tick is stored as 1 or 0, which is what ReloadDatas compares with.
  GamePrefs::SetIntValue(PrefsType_FriendTeam, mFriendTeam->Value());
  GamePrefs::SetIntValue(PrefsType_GuildTeam, mGuild->Value());
}
void InviteSettingPanel::OnCountry() { SendToServerFilterCountry(mCountry->Value()); }
void InviteSettingPanel::StarCell::OnClickToggle() { GamePrefs::SetIntValue(kStars[Index()], mToggle->Value()); }
