// Who has given most to the great ship. A touch on a captain offers his profile and his friendship.
#include "data/global/matches/ranking.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "handlers/matches/rankings.h"
#include "messages/PROTO_RANKING.h"
#include "ui/framework/screen.h"
#include "ui/lists/UIListManager.h"
#include "ui/notices/ClickPlayerCheckInfoUILogic.h"
using namespace PROTO_RANKING;

// mRanking gathers the pages and mPlaces draws from it. The list asks for more through
// AskForPlaces, OnAnswer adds what comes, and the reload then gives the list its new length.
class CastingShipRankUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override { mPlaces.Fill(mRanking.Rows().size()); }
  void HideUI() override;

 private:
  struct Place : GUIGridCell {
    void Show(const Ranking::Row& row);
    void OnClick();
    Child<Label> mRank{this, "Rank"}, mName{this, "Name"}, mGiven{this, "Given"};
    Click mTouch{this, ".", &Place::OnClick};
    std::string mRoleId;
  };
  // row counts from 0 into the rows gathered so far; ReloadDatas sets the length of the list to
  // match.
  void ShowPlace(Place& cell, int row) { cell.Show(*mRanking.Rows()[std::size_t(row)]); }
  void AskForPlaces(int);
  void OnAnswer(const TSM_RANKING_RESULT& answer);

  Ranking mRanking{eRankingType_CastingWarships_Contribute};
  Child<Label> mTitle{this, "Title", "ID_Rank_Ranking"}, mRankTitle{this, "RankTitle", "ID_Rank_Ranking"},
      mNameTitle{this, "NameTitle", "ID_Rank_PlayerName"}, mGivenTitle{this, "GivenTitle", "ID_Guild_Contribution"};
  UIListManager<Place> mPlaces{this, "PlaceGrid", &CastingShipRankUILogic::ShowPlace,
                               &CastingShipRankUILogic::AskForPlaces};
  Slot<Place> mOwn{this, "Own"};
  Click mCloseButton{this, "CloseButton", &CastingShipRankUILogic::Close};
  WhileShown mAnswers{this, &CastingShipRankUILogic::OnAnswer, OnReceiveRankData};
};
const TemplateOf<CastingShipRankUILogic> kTemplate{"CastingShipRankFrame"};

void CastingShipRankUILogic::OnOpen(const Any&) {
  // A fresh ranking drops the pages of the last opening, so that NextPage begins anew.
  mRanking = Ranking(eRankingType_CastingWarships_Contribute);
  mOwn->SetRootActive(false);
}
void CastingShipRankUILogic::HideUI() {
  // The small window about a captain is opened from a row here and would otherwise outlive the
  // list.
  HideClickPlayerCheckInfo();
  Screen::HideUI();
}
// The list's argument is not used: mRanking knows which page is due, and a count of 0 means there
// is none to ask for.
void CastingShipRankUILogic::AskForPlaces(int) {
  if (const auto page = mRanking.NextPage(); page.count)
    SendToServerHeadRankingData(eRankingType_CastingWarships_Contribute, page.begin, page.count);
}
void CastingShipRankUILogic::OnAnswer(const TSM_RANKING_RESULT& answer) {
  // An answer that the ranking doesn't accept leaves the screen as it was.
  if (!mRanking.AddRankDatas(answer)) return;
  mOwn->SetRootActive(bool(mRanking.OwnRow()));
  if (mRanking.OwnRow()) {
    mOwn->Show(*mRanking.OwnRow());
    // Must follow Show, which writes the plain rank number into the same label.
    mOwn->mRank->text = mRanking.GetOwnRankStr();
  }
  ReloadDatas();
}

void CastingShipRankUILogic::Place::Show(const Ranking::Row& row) {
  mRoleId = ToText(row.role_id);
  mRank->text = ToText(row.rank);
  mName->text = ToText(row.role_name);
  mGiven->text = GameUtil::SpiltMoney(std::uint32_t(row.value1));
}
void CastingShipRankUILogic::Place::OnClick() {
  // A cell that Show has not filled yet has no id, and a touch on it does nothing.
  if (!mRoleId.empty()) ShowClickPlayerCheckInfo(GetGameObject(), mRoleId, 0);
}
