// One country: her officers, level and notice, the ranking of her fleets, and fleets that want to join her.
#pragma once
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"
#include "world/country/FleetSearch.h"

struct StdSLGCountry;
namespace PROTO_FLEET_COMMON {
struct TFleetInfo;
}
namespace PROTO_SOCIAL_SLG_COUNTRY {
struct TFleetWait;
struct TRankRow;
}
class AllianceAwardsShowUILogic;

// Holds one country's row and shows it under three tabs, with the fleet query as a fourth view
// outside the tabs. The row types bind layout nodes by name, and the grids hand them to the Fill
// methods one place at a time. Members and nested types are bound to names in the layout, so a
// rename on either side needs the other to follow.
class DazuZaVareCountryDetailsUILogic : public Screen {
 public:
  DazuZaVareCountryDetailsUILogic();
  void OnOpen(const Any& param) override;   // the country's row
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  static void ShowFleetQuery();   // of the player's country; no tab leads there

 private:
  // The base of both Rank and Applicant. Button handlers take no argument, so the row keeps its
  // fleet's id in mFleetId for them to act on.
  struct FleetRow : GUIGridCell {
    void Show(const std::string& fleet);
    void OnSeeFleet();
    // The strings are node names and have to match the layout letter for letter, "Capaion"
    // included.
    Child<Label> mName{this, "GuildName"}, mLevel{this, "Level"}, mCaptain{this, "Capaion"}, mNumber{this, "Number"},
        mMotto{this, "Declaration"};
    Click mSee{this, "ApplyButton", &FleetRow::OnSeeFleet, "ID_StdSLGCountry_Details12", "SLGClick"};
    std::string mFleetId;
  };
  // Serves two grids, mRanks and mFound, so a change here shows in the ranking and in the search
  // results alike.
  struct Rank : FleetRow {
    void OnKick();
    Child<Label> mContribution{this, "Contribution"}, mPlace{this, "RankNumber"};
    Child<Sprite> mMedal{this, "RankBg"};
    Node mGone{this, "DeleteLabel"};
    Click mKick{this, "KickButton", &Rank::OnKick, "ID_StdSLGCountry_Details13", "SLGClick"};
  };
  struct Applicant : FleetRow {
    void OnAgree();
    void OnRefuse();
    // A plain function pointer takes a free function or a lambda without captures, so country and
    // fleet have to reach it as arguments.
    void Decide(void (*decide)(std::uint32_t country, const std::string& fleet));
    Click mAgree{this, "AgreeButton", &Applicant::OnAgree, "ID_SLG_paihangbang004", "SLGClick"},
        mRefuse{this, "RefuseButton", &Applicant::OnRefuse, "ID_SLG_paihangbang005", "SLGClick"};
  };
  struct Officer : GUIGridCell {
    Child<Label> mJob{this, "Job"}, mName{this, "Name"};
  };
  std::uint32_t Id() const;
  bool IsOwn() const;
  bool May(std::uint32_t action) const;   // by the player's posts
  void ShowDetails();
  void ShowLevel();
  void ShowOfficers();
  void ShowFleets();
  List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TFleetWait>> Applicants() const;
  void ShowApplicants();
  void ShowQuery();
  // Can serve FillRank and FillFound alike, because mFleetRanks and mFindFleetInfo hold the same
  // kind of message.
  void ShowRank(Rank& row, const PROTO_SOCIAL_SLG_COUNTRY::TRankRow& rank);
  // mRanks calls this for a row it fills; the place counts from 0, as it does for ShowMember in
  // DazuZaVareIntegralList.
  void FillRank(Rank& row, int place);
  void FillFound(Rank& row, int place);
  void FillApplicant(Applicant& row, int place);
  void AskForFleets();
  void AskAbout(const List<std::string>& fleets);   // once for each
  // The flag is cleared before the reload, so ReloadDatas already finds the query closed. The
  // tab's index is not used here.
  void OnTab(int) {
    mIsQuery = false;
    ReloadDatas();
  }

  void ClickNotice();
  void ClickLeave();
  void ClickAwards();
  void ClickHelp();
  void OnLeft();

  Child<Sprite> mFlag{this, "flag"};
  Child<Label> mTitle{this, "Headline"}, mLevel{this, "flagLabel"}, mExp{this, "ExpLabel"}, mFleetNum{this, "FleetNum"},
      mNotice{this, "Notice"}, mNoticeTitle{this, "NoticeTitle", "ID_StdSLGCountry_Details14"},
      mDueTime{this, "DueTime"};
  Child<ProgressBar> mExpBar{this, "ExpProgressBar"};
  GUIGrid<Officer> mOfficers{this, "ministerGrid", "minister"};
  // In the order details, ranking, applications. The query's panel is held apart, in mQueryPanel.
  Node mPanels[3]{{this, "CountryDetailsPanel"}, {this, "RankPanel"}, {this, "ApplyPanel"}};
  TagUI<LabelledTag> mTabs{this, "ToggleGird", &DazuZaVareCountryDetailsUILogic::OnTab};
  GUIGrid<Rank> mRanks{this, "RankGrid", &DazuZaVareCountryDetailsUILogic::FillRank, "Member"};
  // The same node as mSearch: here as a bare node, there as the search widget on it. Both names
  // have to change together.
  Node mQueryPanel{this, "QueryPanel"};
  Slot<FleetSearch> mSearch{this, "QueryPanel"};
  GUIGrid<Rank> mFound{this, "GuildGrid", &DazuZaVareCountryDetailsUILogic::FillFound, "Member"};
  GUIGrid<Applicant> mApplicants{this, "ApplyGrid", &DazuZaVareCountryDetailsUILogic::FillApplicant, "Applicant"};
  Page<AllianceAwardsShowUILogic> mAwards{this, "."};
  Click mClose{this, "HideButton", &DazuZaVareCountryDetailsUILogic::OnClose, nullptr, "SLGClick"},
      mNoticeButton{this, "NoticeButton", &DazuZaVareCountryDetailsUILogic::ClickNotice, nullptr, "SLGClick"},
      mLeave{this, "ExiteCountryBtn", &DazuZaVareCountryDetailsUILogic::ClickLeave, "ID_StdSLGCountry_Details20",
             "SLGClick"},
      mAwardsButton{this, "AllianceAwardsButton", &DazuZaVareCountryDetailsUILogic::ClickAwards, nullptr, "SLGClick"},
      mHelp{this, "HelpButton", &DazuZaVareCountryDetailsUILogic::ClickHelp, nullptr, "SLGClick"};
  WhileShown mNews, mRoles, mLeft;
  // Starts as an empty row, so it must not be read through before a country has been set.
  Row<StdSLGCountry> mStdCountry = Row<StdSLGCountry>();
  List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TRankRow>> mFleetRanks;
  List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TRankRow>> mFindFleetInfo;
  // True stands for the query view; OnTab resets it, so choosing a tab leaves the query.
  bool mIsQuery = false;
  // -1 is no row's place, since places count from 0.
  int mAskedFrom = -1;                   // a place
  // Serves as a set: the key is the fleet's id, and being in it is what marks a fleet as asked
  // about.
  Dict<std::string, bool> mAskedAbout;   // fleets
};
