// Members of the guild who are here, to tick and to invite to a raid.
#pragma once
#include "guild/GuildDialog.h"

namespace PROTO_CLIENT_FLEET {
struct TMember;
}

// The ticks belong to the dialog and a row only displays them. Rows are looked up in mMates by
// number, so the list and the grid have to be refilled together.
class GuidlInviteUILogic : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;   // the raid
  void ReloadDatas() override;

 protected:
  // Called from OnClickInvite with at least one role id. A derived dialog can override it to send
  // the same choice elsewhere.
  virtual void SendToServerInvite(const List<std::string>& roles);

 private:
  struct InviteGuildItem : GUIGridCell {
    void UpdateItemData(const PROTO_CLIENT_FLEET::TMember& member, bool isChosen);
    void OnClickSelect() { Owner<GuidlInviteUILogic>().Choose(mRoleId); }
    Click mTouch{this, ".", &InviteGuildItem::OnClickSelect}, mSelect{this, "Select", &InviteGuildItem::OnClickSelect};
    Node mTick{this, "Select/Sprite"};
    Child<Sprite> mStar{this, "Star"}, mSprotsIcon{this, "SprotsIcon"}, mVIP{this, "VIPIcon"};
    Child<Label> mFriendName{this, "FriendName"}, mVIPLVLabel{this, "VIPLVLabel"};
    // Kept in the row so that a touch names a person and not a position, which can shift when the
    // list is rebuilt.
    std::string mRoleId;
  };
  void ShowMate(InviteGuildItem& cell, int row);
  void Choose(const std::string& role);
  void OnClickSelectAllGuild();
  void OnClickInvite();

  Child<Label> mNumber{this, "GuildNumber"};
  GUIGrid<InviteGuildItem> mRows{this, "GuildGrid", &GuidlInviteUILogic::ShowMate, "GuildItem"};
  Click mSelectAllGuilds{this, "GuildAll", &GuidlInviteUILogic::OnClickSelectAllGuild};
  Click mInviteButton{this, "InviteButton", &GuidlInviteUILogic::OnClickInvite};
  Click mCloseButton{this, "InviteCloseButton", &GuidlInviteUILogic::OnClose};
  List<Ref<PROTO_CLIENT_FLEET::TMember>> mMates;
  // Role ids without duplicates, since Choose removes one that is already there.
  List<std::string> mSelectGuildMemberId;
  std::uint32_t mDuplicateId = 0;
};
