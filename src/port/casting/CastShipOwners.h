// Whose ships can be helped with: those whom the player follows, then everybody by how far they are.
#pragma once
#include "handlers/port/ship_casting.h"
#include "ui/framework/screen.h"
#include "ui/lists/UIListManager.h"

class CastShipOwners : public GUIGridCell {
 public:
  void Show(int castShipId);        // from the beginning
  void Update();                    // who is followed, who is chosen
  std::string FirstOwner() const;   // empty: nobody casts her, as far as is known

 private:
  struct Line {
    Ref<PROTO_SOCIAL_CASTSHIP::TRoleShowBase> owner;
    std::string value;
  };
  struct RankCastShipItem : GUIGridCell {
    void UpdateInfo(const Line& line, int row);
    void OnClickItem();
    Node mBackground{this, "Background"}, mSelect{this, "Select"}, mMyfollow{this, "Myfollow"};
    Child<Label> mPlayerName{this, "PlayerName"}, mServerName{this, "ServerName"},
        mCastShipValue{this, "CastShipValue"};
    Click mClick{this, ".", &RankCastShipItem::OnClickItem};
    std::string mRoleId;
  };

  void FillLine(RankCastShipItem& item, int row) { item.UpdateInfo(mLines[row], row); }
  void AskForRanks(int from);
  void OnReceiveCastShipRankResult(const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_RANK_RESULT& result);

  UIListManager<RankCastShipItem> mOwners{this, "OtherCastShipGrid", &CastShipOwners::FillLine,
                                          &CastShipOwners::AskForRanks, "OtherCastShipItem"};
  Child<Label> mPlayerNameLabel{this, "PlayerNameLabel", "ID_CastShipPlayer"},
      mCastShipValueLabel{this, "CastShipValueLabel", "ID_CastShipCastValue"};
  WhileShown mRankResult{this, &CastShipOwners::OnReceiveCastShipRankResult, OnDelegateReceiveCastShipRankResult};
  int mCastShipId = 0;
  List<Ref<PROTO_SOCIAL_CASTSHIP::TRankNode>> mRanks;   // as far as they have come
  List<Line> mLines;
};
