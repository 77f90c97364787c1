// What the player owns on the board: houses with their tolls, or forts with their rewards. The parameter says which.
#pragma once
#include "handlers/worldmap/rich_man.h"
#include "minigames/RichManGameEstateItem.h"
#include "ui/framework/screen.h"

namespace PROTO_SOCIAL_RICH_MAN {
struct TGirdInfo;
}

class RichManGameEstateCenterUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // Keeps ids rather than a reference to the grid, so ShowTime reads the latest data and does
  // nothing if the grid is gone.
  struct Member : GUIGridCell {
    void ReloadDatas(const PROTO_SOCIAL_RICH_MAN::TGirdInfo& grid);
    void ShowTime();
    void OnAbandon();
    void OnFormation();
    // mFormationId is filled only for forts. A house leaves the old value in place, which doesn't
    // show because its formation button is hidden.
    std::uint32_t mGirdId = 0, mFormationId = 0;
    Child<Texture> mCountry{this, "."};
    Child<Sprite> mLatticeSprite{this, "LatticeSprite"};
    Child<Label> mRoomIndex{this, "RoomIndex"}, mIncome{this, "Income"}, mTime{this, "RoomTime"},
        mRewardDetails{this, "RewardDetails"};
    GUIGrid<RichManGameEstateItem> mItems{this, "ItemGrid", "Item"};
    Click mFormation{this, "Formation", &Member::OnFormation};
    Click mAbandon{this, "Abandon", &Member::OnAbandon, "ID_RichManRoomOverButton"};
  };
  void OnHelp();
  int mRichManGridType = 0;
  // The server time last drawn. Starting at 0 makes the first update draw.
  std::int64_t mTimeShown = 0;
  Child<Label> mTitle{this, "ProductionTitle"};
  GUIGrid<Member> mMembers{this, "Grid", "Member"};
  Click mClose{this, "Close", &RichManGameEstateCenterUILogic::Close};
  Click mHelp{this, "Help", &RichManGameEstateCenterUILogic::OnHelp, nullptr, "touziyinxiao008"};
  // OnAbandon removes no row itself; a square that was given up leaves the list through this
  // event.
  WhileShown mNews{this, &RichManGameEstateCenterUILogic::ReloadDatas,
                   OnDelegateReceiveRICH_MAN_UPDATA_GRID_INFO_Success};
};
