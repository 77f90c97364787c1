// Who helps the player with a great ship, and who has launched one.
#pragma once
#include "handlers/port/ship_casting.h"
#include "ui/common/PopUp.h"
#include "ui/lists/UIListManager.h"

// Declares two pop-ups that differ in how their rows arrive. The list of helpers grows by pages,
// so it keeps its own rows and uses a UIListManager, which is given a method to ask for more. The
// list of launches keeps nothing: its grid is filled from shared data whenever ReloadDatas runs.
// In both, an UpdateInfo method writes one row into a cell.
class NavalPortCastShipMyFans : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;   // of StdCastship

 private:
  struct CastShipMyFansItem : GUIGridCell {
    Child<Label> mPlace{this, "Place"}, mPlayerName{this, "PlayerName"}, mServerName{this, "ServerName"},
        mCastShipValue{this, "CastShipValue"};
  };
  void UpdateInfo(CastShipMyFansItem& item, int row);
  void AskForFans(int from);
  void OnReceiveCastShipRankResultEx(const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_RANK_RESULT_EX& result);

  // Taken from the parameter of OnOpen, and left as it was if that isn't an int. Answers for other
  // ships are dropped by it.
  int mCurSelectCastshipId = 0;
  // A row's number in the grid is its index here, so the grid must never be filled beyond this
  // list's length.
  List<Ref<PROTO_SOCIAL_CASTSHIP::TRankNode>> mFans;   // by what they gave
  Child<Label> mPlayerNameLabel{this, "PlayerNameLabel", "ID_CastShipPlayer"},
      mCastShipValueLabel{this, "CastShipValueLabel", "ID_CastShipCastValue"};
  UIListManager<CastShipMyFansItem> mMyFansGrid{this, "MyFansGrid", &NavalPortCastShipMyFans::UpdateInfo,
                                                &NavalPortCastShipMyFans::AskForFans, "MyFansItem"};
  Click mCloseButton{this, "CloseButton", &NavalPortCastShipMyFans::Close};
  WhileShown mResult{this, &NavalPortCastShipMyFans::OnReceiveCastShipRankResultEx,
                     OnDelegateReceiveCastShipRankResultEx};
};

class NavalPortCastShipEnterWaterRank : public PopUp {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct CastShipEnterWaterRankItem : GUIGridCell {
    Child<Label> mPlayerName{this, "PlayerName"}, mServerName{this, "ServerName"}, mShipName{this, "ShipName"},
        mTimeValue{this, "TimeValue"};
  };
  void UpdateInfo(CastShipEnterWaterRankItem& item, int row);

  Child<Label> mShipNameLabel{this, "ShipNameLabel", "ID_CastShipName"},
      mPlayerNameLabel{this, "PlayerNameLabel", "ID_CastShipPlayer"},
      mTimeValueLabel{this, "TimeValueLabel", "ID_CastShipEnterTime"};
  GUIGrid<CastShipEnterWaterRankItem> mRankGrid{this, "RankGrid", &NavalPortCastShipEnterWaterRank::UpdateInfo,
                                                "RankItem"};
  Click mCloseButton{this, "CloseButton", &NavalPortCastShipEnterWaterRank::Close};
  // ShowUI only sends the request; the rows are drawn when this event calls ReloadDatas.
  WhileShown mLaunches{this, &NavalPortCastShipEnterWaterRank::ReloadDatas, OnDelegateReceiveCastShipDownWaterList};
};
