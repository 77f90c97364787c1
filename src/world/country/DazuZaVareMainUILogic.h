// All six countries on one sea: a player without one chooses his, others look round.
#pragma once
#include "engine/widgets/tween.h"
#include "ui/framework/screen.h"
#include "world/country/AllianceAwardsShowUILogic.h"

struct StdSLGCountry;

// One popup, mCountryPopItem, serves the whole screen, while the map and the short ranking are
// grids with a cell for each entry. The popup therefore has to be told through its Show which
// country it stands for, and where to appear.
class DazuZaVareMainUILogic : public Screen {
 public:
  DazuZaVareMainUILogic();
  void OnOpen(const Any& param) override;   // with one, the music of before isn't brought back
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;

 private:
  // A touch calls OnClick without saying which country was meant, so the cell keeps the row of its
  // country in mStdCountryInfo.
  struct Country : GUIGridCell {
    void Show(const Row<StdSLGCountry>& country);
    void OnClick();
    Child<Sprite> mCountrySp{this, "CountrySP"};
    Child<Label> mCountryName{this, "CountryName"}, mCountryLevel{this, "CountryLevel"};
    Node mSelf{this, "CountrySelf"};
    Click mTouch{this, ".", &Country::OnClick, nullptr, "SLGClick"};
    Row<StdSLGCountry> mStdCountryInfo;
  };
  struct RankRow : GUIGridCell {
    Child<Sprite> mGround{this, "BG"}, mSortSprite{this, "SortSprite"};
    Child<Label> mSort{this, "Sort"}, mName{this, "Name"}, mIntegral{this, "Integral"};
  };
  struct PopItem : GUIGridCell {   // CountryPopItem: what may be done with a country
    void Show(const Row<StdSLGCountry>& country, glm::vec2 place);
    // Only the root is switched off. mCountryId keeps its last row, so the popup needs a new Show
    // before its buttons can mean another country.
    void Hide() { SetRootActive(false); }
    void ClickJoin();
    void ClickDetails();
    Node mBubble{this, "PopItem"};
    Click mMask{this, "Mask", &PopItem::Hide, nullptr, "SLGClick"},
        mJoinBtn{this, "JoinBtn", &PopItem::ClickJoin, "ID_SLG_JoinCountry", "SLGClick"},
        mDetialsBtn{this, "DetialsBtn", &PopItem::ClickDetails, "ID_SLG_CountryDetials", "SLGClick"};
    // A table row and not a bare number, in spite of the name. ClickJoin and ClickDetails get no
    // argument, so the popup itself has to remember the country.
    Row<StdSLGCountry> mCountryId;
  };
  void ShowRanks();
  void OnReciveJoinCountry();
  void OnClickRank();
  void OnClickAwards();
  void OnClickInfo();

  GUIGrid<Country> mCountries{this, "Markers", "CountryItem"};
  GUIGrid<RankRow> mCountryRank{this, "SimpleRankGrid", "SimpleRankItem"};
  Child<TweenPosition> mSlide{this, "SimpleRankSub"};
  Slot<PopItem> mCountryPopItem{this, "CountryPopItem"};
  Page<AllianceAwardsShowUILogic> mAllianceAwardsPanel{this, "."};
  Child<Label> mTitle{this, "Title", "ID_SLG_CountrysTitle"};
  // The button runs this class's own override of OnClose, so a change made there also changes what
  // a touch here does.
  Click mClose{this, "CloseButton", &DazuZaVareMainUILogic::OnClose, nullptr, "SLGClick"},
      mInfo{this, "InfoBtn", &DazuZaVareMainUILogic::OnClickInfo, nullptr, "SLGClick"},
      mAwards{this, "HelpButton", &DazuZaVareMainUILogic::OnClickAwards},
      mRank{this, "CRankButton", &DazuZaVareMainUILogic::OnClickRank};
  WhileShown mList, mJoined;
  bool isChangeBgm = false;
};
