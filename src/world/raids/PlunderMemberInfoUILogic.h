// Who escorts a convoy that the player may raid: the team, and what makes it strong.
#pragma once
#include "engine/widgets/scroll_view.h"
#include "ui/framework/screen.h"
#include "world/teams/TeamView.h"

namespace PROTO_SOCIAL_SLG_ESCORT {
struct TPlunder;
}

class PlunderMemberInfoUILogic : public Screen {
 public:
  static void Show(const Ref<PROTO_SOCIAL_SLG_ESCORT::TPlunder>& convoy);
  PlunderMemberInfoUILogic();
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  Child<Label> mName{this, "NameTitle"}, mInfos{this, "PlunderInfo"};
  Slot<TeamView> mTeam{this, "."};
  Click mClose{this, "Close", &PlunderMemberInfoUILogic::OnClose, nullptr, "SLGClick"};
  WhileShown mNews;
  Ref<PROTO_SOCIAL_SLG_ESCORT::TPlunder> mPlunder;
};
