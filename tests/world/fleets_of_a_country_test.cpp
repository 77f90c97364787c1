// Looking for fleets of the own country.
#include "core/text/text_filter.h"
#include "data/global/records.h"
#include "data/global/social/friends.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/country_fleets.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/country_fleets.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FLEET_COMMON.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGCountry.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/covered.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "world/country/DazuZaVareCountryDetailsUILogic.h"
#include "world/country/DazuZaVareIntegralList.h"

namespace {
// Looks up the fleets of a country, lets them come and go, and checks its seats, its notice and
// the mail of thanks. The constructor loads the countries and the captain's own role, on which
// pages and requests build. Tests that want the server's word empty a record before they ask
// again, since Countries, CountryFleets and Friends keep earlier answers. The destructor empties
// the first two of these for the next test.
struct FleetsOfACountry : CaptainHere {
  FleetsOfACountry() {
    SendSLGGetCountryList();
    SendSLGGetMyCountryRoleInfo();
  }
  ~FleetsOfACountry() override {
    Datas<Countries>() = {};
    Datas<CountryFleets>() = {};
  }
};
}

TEST_F(FleetsOfACountry, AreFoundByNameAndRange) {
  DazuZaVareCountryDetailsUILogic::ShowFleetQuery();
  Pass(1);
  auto& page = GetUI<DazuZaVareCountryDetailsUILogic>();
  const auto places = [&] { return TextsOf(page, "RankNumber"); };
  ASSERT_TRUE(IsShown(page, "QueryPanel"));
  Tap(page, "FindRank/Button");
  TapCell(page, "FindRank/Box/List", 2);
  // The six letters hold just the first two places. The third range starts at rank 10, and how
  // many fleets follow doesn't matter.
  EXPECT_EQ(places().substr(0, 6), "10, 11");
  GetUIComponet<InputField>(*page.GetGameObject(), "FindSocialFriendInput")->Set("no such fleet");
  Tap(page, "FindButton");
  EXPECT_EQ(places(), "");
  // Changing the tab must also put the search away, not just lay the details over it.
  TapCell(page, "ToggleGird", 0);
  EXPECT_TRUE(IsShown(page, "CountryDetailsPanel") && !IsShown(page, "QueryPanel"));
}

TEST_F(FleetsOfACountry, StayInViewBehindAnotherPage) {
  const auto& page = Open<DazuZaVareCountryDetailsUILogic>(GetMetaData<StdSLGCountry>(1));
  Pass(0.7f);
  TapCell(page, "ToggleGird", 1);
  ASSERT_TRUE(IsShown(page, "RankPanel"));
  CoverForAWhile(*this);
  EXPECT_TRUE(IsShown(page, "RankPanel"));
}

TEST_F(FleetsOfACountry, ComeAndGoForGood) {
  const auto fleets = [&] {
    // Drops the ranks known so far, so the ids come from the server's answer alone. The fifth of
    // them is taken below, so the country needs at least five fleets.
    Datas<CountryFleets>() = {};
    SendSLGGetCountryFleetRankInfo(1, 0, 99);
    List<std::string> ids;
    for (const auto& [rank, row] : Datas<CountryFleets>().CountryFleetRankInfos[1]) ids.push_back(row->Value[0]);
    return ids;
  };
  SendToServerSLGCountryFLEET_WAIT_LIST(1);
  const std::string gone = fleets()[4];
  // Asked for again because fleets() has emptied the whole record, and the waiting fleets with it.
  SendToServerSLGCountryFLEET_WAIT_LIST(1);
  const std::string newcomer = Datas<CountryFleets>().FleetWaits.at(0)->FleetID;
  SendToServerKickFleet(gone, 1);
  SendToServerSLGCountryENTER_AGREE(1, newcomer);
  EXPECT_FALSE(fleets().Contains(gone));
  EXPECT_TRUE(fleets().Contains(newcomer));

  SendToServerSLGCountryFLEET_WAIT_LIST(2);   // fleets want to join others, too
  EXPECT_TRUE(FindBy(Datas<CountryFleets>().FleetWaits, &PROTO_SOCIAL_SLG_COUNTRY::TFleetWait::CountryID, 2u));
}

TEST_F(FleetsOfACountry, AskToJoinThatOneOnly) {
  using PROTO_SOCIAL_SLG_COUNTRY::TFleetWait;
  auto& page = Open<DazuZaVareCountryDetailsUILogic>(GetMetaData<StdSLGCountry>(1));
  Pass(1);
  const auto applicants = [&] {
    // The fleets are put straight into the record, which tells the page nothing, so it has to be
    // reloaded before its labels are read.
    page.ReloadDatas();
    return TextsOf(page, "Label");
  };
  const std::string before = applicants();
  Datas<CountryFleets>().FleetWaits.push_back(TFleetWait{.CountryID = 2, .FleetID = "abroad"});
  // A fleet that asks to join country 2 must not show on the page of country 1.
  EXPECT_EQ(applicants(), before);
  Datas<CountryFleets>().FleetWaits.push_back(TFleetWait{.CountryID = 1, .FleetID = "here"});
  EXPECT_NE(applicants(), before);
}

TEST_F(FleetsOfACountry, ASeatHasOneHolder) {
  using PROTO_SOCIAL_SLG_COUNTRY::TCJobRole;
  auto& countries = Datas<Countries>();
  // Fills a seat and returns all seats of country 1 as text, job and seat number first, so one
  // comparison also shows what happened to the others.
  const auto appoint = [&](std::uint32_t job, std::uint32_t seat, const char* role) {
    countries.AddSLGCountryJobs(1, TCJobRole{.CountryID = 1, .CJobID = job, .Index = seat, .RoleID = role});
    std::string all;
    for (const auto& one : countries.GetSLGCountryJobInfo(1))
      all += Format("{0}.{1} {2}; ", one->CJobID, one->Index, one->RoleID);
    return all;
  };
  appoint(1, 0, "Ann");
  EXPECT_EQ(appoint(2, 0, "Bo"), "1.0 Ann; 2.0 Bo; ");
  EXPECT_EQ(appoint(1, 0, "Bo"), "1.0 Bo; ") << "he takes her place, and leaves his own";
  // Bo's move had taken seat 2.0 off the list; naming nobody for it brings it back as a free seat.
  EXPECT_EQ(appoint(2, 0, ""), "1.0 Bo; 2.0 ; ");
  // An empty role is nobody, so the rule that a person holds one seat must not clear the other
  // free one.
  EXPECT_EQ(appoint(2, 1, ""), "1.0 Bo; 2.0 ; 2.1 ; ") << "two seats may be free";
}

TEST_F(FleetsOfACountry, ShowWhatTheirMembersHaveGivenSince) {
  SendSLGGetCountryFleetRankInfo(1, 0, 99);
  const std::string fleet = Datas<CountryFleets>().CountryFleetRankInfos[1].begin()->second->Value[0];
  auto& list = GetUI<DazuZaVareIntegralList>();
  const auto look = [&] {
    // Forgets the members, so the list has to ask the server for them once more.
    Datas<CountryFleets>().FleetMemberInfos.Clear();   // after a minute
    DazuZaVareIntegralList::Show(fleet);
    Pass(0.5f);
    return TextsOf(list, "ItemScore");
  };
  const std::string now = look();
  // Spoils what the client remembers of each player. The second look must show the server's
  // numbers again and not these sevens.
  for (auto& [id, role] : Datas<Friends>().SocialOtherPlayerInfo) role->SLG_DonateValue_Fleet_Month = 7;
  EXPECT_EQ(look(), now);
}

TEST_F(FleetsOfACountry, AreThankedByTheirPlaceEachMonday) {
  constexpr std::uint32_t kThanks = 56;
  const auto thanks = [&] {
    // Picks the mails of thanks out of the server's mailbox by their template, so other mail
    // doesn't disturb the count.
    return AllBy(room.Kept(PROTO_EMAIL::SM_LIST).Emails, &PROTO_EMAIL::TEmail::Template, kThanks);
  };
  lobby.world.Pass();
  // Enough merit to bring his fleet to the first place, which the mail names in its first
  // parameter.
  standin::EarnMerit(room, 100'000);
  lobby.world.MoveClock("Monday");
  ASSERT_EQ(thanks().size(), 1u);
  EXPECT_EQ(ToText(thanks()[0]->TemplateParam[0]), "1");
  EXPECT_FALSE(thanks()[0]->items.empty());
  lobby.world.MoveClock("Monday");
  // Nothing was earned after the first Monday, so the merit of the week before must not be thanked
  // for twice.
  EXPECT_EQ(thanks().size(), 1u) << "each week counts by itself";
}

TEST_F(FleetsOfACountry, ANoticeHasAHundredLettersAndCanBeTakenBack) {
  auto& page = Open<DazuZaVareCountryDetailsUILogic>(GetMetaData<StdSLGCountry>(1));
  Pass(1);
  // The first notice has 12 + 100 = 112 letters and is cut to 100, which leaves 88 of the added
  // marks. The empty one takes the notice back.
  for (const std::string& words : {"To the fort!" + std::string(100, '!'), std::string()}) {
    Tap(page, "NoticeButton");
    auto& input = *UIByName("SimpleInputUILogic");
    GetUIComponet<InputField>(*input.GetGameObject(), "Input")->Set(words);
    Tap(input, "OKButton");
    EXPECT_EQ(ToText(Datas<Countries>().GetSLGCountryInfo(1)->Notice), words.substr(0, 100));
  }
}

TEST_F(FleetsOfACountry, ANoticeWithABarredWordCanBeLookedAtAgain) {
  // The filter is one instance for the whole program, so the added word has to go again at the
  // end, or it would bar texts in later tests.
  TextContentFilter::Instance().AddFilterKeys("bilgerat");
  auto& page = Open<DazuZaVareCountryDetailsUILogic>(GetMetaData<StdSLGCountry>(1));
  Pass(1);
  Tap(page, "NoticeButton");
  auto& input = *UIByName("SimpleInputUILogic");
  GetUIComponet<InputField>(*input.GetGameObject(), "Input")->Set("No bilgerat aboard!");
  // The first OK sends nothing: the word becomes eight stars, one for each letter, and the page
  // stays open. The second OK sends the text as it now stands and closes the page.
  for (const char* sent : {"", "No ******** aboard!"}) {
    Tap(input, "OKButton");
    EXPECT_EQ(ToText(Datas<Countries>().GetSLGCountryInfo(1)->Notice), sent);
    EXPECT_EQ(input.IsVisible(), sent[0] == 0);
  }
  TextContentFilter::Reload();
}
