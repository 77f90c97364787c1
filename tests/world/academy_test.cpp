// What a captain gives to his country's sciences, and policies that are published only when he says so.
#include "core/game_manager.h"
#include "data/global/records.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/sciences.h"
#include "data/tables/queries.h"
#include "handlers/worldmap/countries.h"
#include "handlers/worldmap/sciences.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tables/StdSLGEffect.h"
#include "tables/StdSLGScience.h"
#include "tables/StdSLGScienceLv.h"
#include "tests/fixtures/captain_here.h"
#include "ui/framework/ui_manager.h"
#include "world/academy/DazuZaVarePolicy.h"
#include "world/academy/DazuZaVareScienceDialogUILogic.h"
using namespace PROTO_SOCIAL_SLG_COUNTRY;

namespace {
// Plays a captain who gives to his country's sciences and publishes its policies, and compares
// what the pages show with the records and with what the server keeps. The constructor's requests
// must stay in this order, because the science list is asked for by the CountryID that the role
// info brings. The tests then open a page, let time pass and touch it. Countries and
// CountrySciences are shared by all tests, so the destructor empties them.
struct Academy : CaptainHere {
  Academy() {
    SendSLGGetCountryList();
    SendSLGGetMyCountryRoleInfo();
    SendGetSLGScienceList(Datas<Countries>().CountryRoleInfo()->CountryID);
  }
  ~Academy() override {
    Datas<Countries>() = {};
    Datas<CountrySciences>() = {};
  }
};
}

TEST_F(Academy, GoldPushesAScienceOn) {
  constexpr int kShipwrights = 101, kGold = 2, kPrice = 20000;
  auto& page = Open<DazuZaVareScienceDialogUILogic>(kShipwrights);
  Pass(0.5f);
  // The three values are copied before the tap, and the checks look the records up again, so they
  // measure what this one donation changed.
  const auto exp = Datas<CountrySciences>().GetSLGScienceInfo(kShipwrights)->Exp;
  const int gold = Money(kGold);
  const auto given = Datas<Countries>().SLGMyRoleInfo->Counter_DayDonate_Money;
  Tap(page, "DonateButton");
  EXPECT_EQ(Money(kGold), gold - kPrice);
  EXPECT_EQ(Datas<CountrySciences>().GetSLGScienceInfo(kShipwrights)->Exp, exp + 10);
  EXPECT_EQ(Datas<Countries>().SLGMyRoleInfo->Counter_DayDonate_Money, given + 1);
}

TEST_F(Academy, ADonationCostsWhatItsGiverHasRead) {   // though others have just reached the next level
  constexpr int kShipwrights = 101, kGold = 2, kPrice = 20000;
  auto& page = Open<DazuZaVareScienceDialogUILogic>(kShipwrights);
  Pass(0.5f);
  const int gold = Money(kGold);
  standin::Room country = room.To(Format("country-{0}", Datas<Countries>().CountryRoleInfo()->CountryID));
  // Raises the level in the list the server keeps and sends nothing, so the page goes on showing
  // the price of the level before.
  ++FindBy(country.Kept(SCM_COUNTRY_SCIENCE_LIST).CScience_List, &TCScience::ScienceID, std::uint32_t(kShipwrights))
        ->Lv;
  Tap(page, "DonateButton");
  // A tap at an outdated price must cost nothing. Once the page has the new level, the second tap
  // pays 20000 + 2000 = 22000.
  EXPECT_EQ(Money(kGold), gold);
  Pass(1);   // the price has changed under his finger
  Tap(page, "DonateButton");
  EXPECT_EQ(Money(kGold), gold - kPrice - 2000);
}

TEST_F(Academy, EverybodySeesWhichScienceComesFirst) {
  constexpr int kShipwrights = 101;
  Datas<CountrySciences>().GetSLGScienceInfo(kShipwrights)->Is_Priority = true;
  // Without a job he may not choose the priority. The toggle is shown all the same, since it also
  // tells which science comes first.
  Datas<Countries>().CountryRoleInfo()->CJobRole = {};
  auto& page = Open<DazuZaVareScienceDialogUILogic>(kShipwrights);
  Pass(0.5f);
  EXPECT_TRUE(IsShown(page, "PriorityTogle"));
  EXPECT_FALSE(GetUIComponet<Button>(*page.GetGameObject(), "PriorityTogle")->isEnabled) << "he has no say in it";
}

TEST_F(Academy, AScienceThatWasntBegunShowsWhatItCanBecome) {
  // Picks the first science in the table of which the country has no record at all, which is how
  // one that wasn't begun looks here.
  const auto science = FirstRow<StdSLGScience>(
      [](const StdSLGScience& row) { return !Datas<CountrySciences>().GetSLGScienceInfo(row.id); });
  // Rows of levels are keyed by science id times 100 plus level: science 101 with a highest level
  // of 10 would end at row 10110. The page has to show the effect of that last row.
  const auto top = GetMetaData<StdSLGScienceLv>(science->id * 100 + science->LvMax);
  auto& page = Open<DazuZaVareScienceDialogUILogic>(science->id);
  Pass(0.5f);
  EXPECT_EQ(GetUIComponet<Label>(CellOf(page, "ItemGrid", 0), "Desc")->text,
            ToText(GetMetaData<StdSLGEffect>(top->BindEffect1)->EffectDis1));
}

TEST_F(Academy, APolicyIsReadWhileItIsHeldAndStaysWhereItIs) {
  auto& page = Open<DazuZaVarePolicy>();
  Pass(0.5f);
  const std::string count = TextOf(page, "TitleLabel");
  const auto& choices = GetUIGameObject(CellOf(page, "KindGrid", 0), "RightGrid")->Children();
  // The grid also holds cells that aren't shown, and only a shown one can be pressed, so the kind
  // needs at least one active policy.
  const auto first = std::ranges::find_if(choices, [](const auto& cell) { return cell->IsActiveInHierarchy(); });
  const auto place = ClickPoint(**first);
  ASSERT_TRUE(place);
  PointerDown(0, *place);
  Pass(1);
  const auto tip = UIByName("PolicyTipUILogic");
  ASSERT_TRUE(tip && tip->IsVisible());
  EXPECT_NE(TextOf(*tip, "ItemDesc"), "");
  // Letting go closes the tip and must not count as a touch. If it did, the policy would be laid
  // out and the count in the title would change.
  PointerUp(0, *place);
  Pass(0.5f);
  EXPECT_FALSE(tip->IsVisible());
  EXPECT_EQ(TextOf(page, "TitleLabel"), count);
}

TEST_F(Academy, PoliciesWaitForAYes) {
  auto& page = Open<DazuZaVarePolicy>();
  Pass(0.5f);
  const auto& choices = GetUIGameObject(CellOf(page, "KindGrid", 0), "RightGrid")->Children();
  const auto first = std::ranges::find_if(choices, [](const auto& cell) { return cell->IsActiveInHierarchy(); });
  const std::string before = TextOf(page, "TitleLabel");
  Touch(Weak<SceneObject>(first->get()));
  Pass(0.5f);
  const std::string laid = TextOf(page, "TitleLabel");
  EXPECT_NE(laid, before);
  // A refresh, the handler for country info and a covering page come one after another. Nothing is
  // published yet, so a page that rebuilt itself from the records would lose the choice.
  GameManager::UIManager().Reflesh();
  OnDelegateReciveSLGCountryInfo();
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_FALSE(page.IsVisible());
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_EQ(TextOf(page, "TitleLabel"), laid) << "news and other pages leave alone what is laid out";
  Tap(page, "PolicyEquipButton");
  Tap(*UIByName("NewDialogUILogic"), "CancelButton");
  // Cancel publishes nothing but keeps the choice, so the next tap on the button can publish it
  // without choosing again.
  EXPECT_EQ(Datas<CountrySciences>().GetPolicyEquipNumb(), 0);
  Tap(page, "PolicyEquipButton");
  Tap(*UIByName("NewDialogUILogic"), "OKButton");
  EXPECT_EQ(Datas<CountrySciences>().GetPolicyEquipNumb(), 1);
  EXPECT_NE(Datas<Countries>().GetSLGMyCountryInfo()->PolicyPubTimeStop, 0u);
}

TEST_F(Academy, AFullKindAsksBeforeItReplacesAPolicy) {
  auto& page = Open<DazuZaVarePolicy>();
  Pass(0.5f);
  List<Weak<SceneObject>> policies;
  for (const auto& cell : GetUIGameObject(CellOf(page, "KindGrid", 0), "RightGrid")->Children())
    if (cell->IsActiveInHierarchy()) policies.push_back(cell.get());
  // The state child of a cell is active just while its policy is laid out.
  const auto isLaid = [&](std::size_t i) { return GetUIGameObject(*policies[i], "state")->IsActiveInHierarchy(); };
  constexpr std::size_t kPlaces = 4;
  ASSERT_GT(policies.size(), kPlaces);
  // Runs one past the places: touches 0 to 3 fill the four of them, and touch 4 finds the kind
  // full and brings up the question.
  for (std::size_t i = 0; i <= kPlaces; ++i) {
    Touch(policies[i]);
    Pass(0.7f);
  }
  Tap(*UIByName("NewDialogUILogic"), "CancelButton");
  EXPECT_TRUE(isLaid(0));
  EXPECT_FALSE(isLaid(kPlaces));
  Touch(policies[kPlaces]);
  Pass(0.7f);
  Tap(*UIByName("NewDialogUILogic"), "OKButton");
  // The policy at index 0, the first that was laid, is the one that makes room.
  EXPECT_FALSE(isLaid(0));
  EXPECT_TRUE(isLaid(kPlaces));
}

TEST_F(Academy, APolicyIsUsedUp) {
  constexpr std::uint32_t kGoldenRoute = 2004;
  const std::uint32_t country = Datas<Countries>().CountryRoleInfo()->CountryID;
  // Asks for the list before each reading, so the number is the server's and not one left from
  // before the last publishing.
  const auto left = [&] {
    SendSLGetPolicyList(country);
    return int(Datas<CountrySciences>().FindPolicyByid(kGoldenRoute)->Surplus_Count);
  };
  lobby.world.MoveClock("Tuesday");   // each Monday brings more uses
  ASSERT_GT(left(), 0);
  // Goes down to 0 inclusive, one turn more than there are uses. In that last turn publishing must
  // fail: the count stays 0 and PolicyPubTimeStop is 0.
  for (int uses = left(); uses >= 0; --uses) {
    SendSLpublishPolicy({TPolicyBox{.PolicyBoxID = 1, .CountryID = country, .Equip_PolicyID = "policy-2004"}});
    EXPECT_EQ(left(), std::max(uses - 1, 0));
    EXPECT_EQ(Datas<Countries>().GetSLGMyCountryInfo()->PolicyPubTimeStop != 0, uses > 0);
    // The last turn expects no running policy although the turn before it published one, so enough
    // time must pass for that one to end.
    lobby.world.MoveClock("25 hours");
  }
}
