// Who belongs to the guild; a touch on somebody opens what can be done about him.
#pragma once
#include "guild/members/MemberMenu.h"
#include "handlers/guild/guild.h"
#include "handlers/guild/guild_recruiting.h"
#include "ui/cells/VIPItem.h"
#include "ui/lists/TabPage.h"

namespace PROTO_CLIENT_FLEET {
// A tab page with a grid of members and a single menu that serves whichever row was touched. The
// row hands over its role id and its scene object; the id tells the menu whom it is about, the
// object where to appear. News about the guild and about permissions both end in the same redraw.
struct TMember;
}

class GuildMemberUILogic : public TabPage {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  struct MemberItem : GUIGridCell {
    void ReloadDatas(const PROTO_CLIENT_FLEET::TMember& member);
    void ShowLadder(const PROTO_CLIENT_FLEET::TMember& member);
    void ShowMembership(const PROTO_CLIENT_FLEET::TMember& member);
    void OnClickItem() { Owner<GuildMemberUILogic>().OnClickItem(mRoleId, *GetGameObject()); }
    Click mRow{this, ".", &MemberItem::OnClickItem};
    Slot<VIPItem> mVIPItem{this, "VIPPanel"};
    Child<Sprite> mBlueDiamond{this, "BlueDiamond"};
    // Level and year are found by a path below the diamond, so switching the diamond off hides
    // them, too.
    Child<Label> mBlueLevel{this, "BlueDiamond/Level"};
    Node mBlueYear{this, "BlueDiamond/Year"};
    Node mSelected{this, "Selected"}, mBGItem{this, "BGItem"}, mSelfHighlight{this, "SelfHighlight"};
    Child<Sprite> mHarborStarValue{this, "HarborStarValue"}, mLadderSprite{this, "LadderSprite"};
    Child<Label> mPlayerNameValue{this, "PlayerNameValue"}, mPlayerRankLabel{this, "PlayerRankLabel"},
        mPostValue{this, "PostValue"}, mContributionValue{this, "ContributionValue"}, mStateValue{this, "StateValue"},
        mTotalIntegralValue{this, "TotalIntegralValue"}, mSeasonIntegralValue{this, "SeasonIntegralValue"},
        mDanGradingIntegralValue{this, "DanGradingIntegralValue"}, mBossInValue{this, "BossInValue"},
        mBossHurtValue{this, "BossHurtValue"};
    // Written on each fill. The touch, the mark of the open menu and the player's own highlight
    // are all decided by it, so it must be set before they are worked out.
    std::string mRoleId;
  };
  void ShowMember(MemberItem& cell, int row);
  void OnClickItem(const std::string& roleId, const SceneObject& row);

  Child<Label> mNumberValue{this, "NumberValue"};
  GUIGrid<MemberItem> mMembers{this, "MemberGrid", &GuildMemberUILogic::ShowMember, "MemberItem"};
  Slot<MemberMenu> mMenu{this, "BombBox"};
  // Permissions count as news here because the menu's buttons depend on posts and rights, and
  // ReloadDatas refreshes the menu along with the rows.
  WhileShown mNews{this, &GuildMemberUILogic::ReloadDatas, DelegateOnReceiveGuildRefreshUI,
                   DelegateOnReceiveGuildFleetPermission};
};
