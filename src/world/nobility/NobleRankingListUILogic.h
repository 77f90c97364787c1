// Who has earned the most merit. More pages come as the player scrolls down.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_SOCIAL_SLG_PEERAGE {
struct TRankRow;
}

class NobleRankingListUILogic : public Screen {
 public:
  NobleRankingListUILogic();
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct Member : GUIGridCell {
    // A null rank gives the text for a player who is not on the ranking; a role that is not found
    // leaves the names blank.
    void Show(const std::string& role, const Ref<PROTO_SOCIAL_SLG_PEERAGE::TRankRow>& rank);
    Child<Sprite> mMedal{this, "IndexSp"};
    Child<Label> mIndex{this, "Index"}, mName{this, "Name"}, mFleet{this, "Fleet"}, mServer{this, "ServerName"},
        mExp{this, "Exp"};
  };
  void ShowMember(Member& cell, int row);
  void AskFrom(std::uint32_t first);

  Child<Label> mTitle{this, "Title", "ID_CampFight_CampRank"};
  Child<Label> mHeads[5]{{this, "IndexHead", "ID_RichManRank4"},
                         {this, "NameHead", "ID_RichManRank5"},
                         {this, "FleetHead", "ID_RichManRank6"},
                         {this, "ServerHead", "ID_RichManRank7"},
                         {this, "ExpHead", "ID_GongJi"}};
  GUIGrid<Member> mGrid{this, "Grid", &NobleRankingListUILogic::ShowMember, "PanelRankItemTemp"};
  // The same Member as in the grid, but filled by ReloadDatas and not by ShowMember, so it has no
  // effect on mIsAtEnd.
  Slot<Member> mSelf{this, "SelfRank"};
  Click mClose{this, "Close", &NobleRankingListUILogic::OnClose, nullptr, "SLGClick"};
  WhileShown mNews;
  // Where the latest page began. OnUpdate compares it with the number of known rows: equal values
  // mean that this page has added nothing so far.
  std::uint32_t mAskedFrom = 0;
  bool mIsAtEnd = false;   // the last row that is known is in sight
};
