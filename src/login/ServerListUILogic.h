// All servers, by tabs; a touch makes one the current server.
#pragma once
#include "data/global/player/servers.h"
#include "handlers/player/login.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// Presents the servers in a grid that two rows of tabs narrow down, the second of them optional.
// Both rows and the event for a new list end in ReloadDatas, which reads the tabs' current
// indices, so it doesn't matter which of them changed. The cells go through their owner to close
// the screen or to open the role panel, of which there is one for all cells.
class ServerListUILogic : public Screen {
 public:
  // The filter reads it on each reload, but the row of tabs is switched only in OnOpen, so set it
  // before the screen opens.
  bool isVerIda = false;   // true: a second row of tabs, by region
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // on the tab where the current server is
  void ReloadDatas() override;

 private:
  // The values are tab indices, in the order of the labels that OnOpen fills in.
  enum LeftTag { MyServers, Recommended, AllServers };
  struct ServerItemButton : GUIGridCell {
    void Show(const Ref<PROTO_SVRLIST::TRoomSvrInfo>& server);
    void SetRole();
    void SetSelectState(bool isSelected);
    void OnClick();
    void ShowRoleList();

    Click mButton{this, ".", &ServerItemButton::OnClick};
    Node mNewNameBG{this, "NewNameBG"}, mRoleTable{this, "RoleTable"}, mHaveRoleSprite{this, "HaveRoleSprite"};
    Child<Label> mServerName{this, "ServerName"}, mServerStatusStr{this, "ServerType"}, mStatusType{this, "StatusType"};
    Child<Label> mRoleName{this, "RoleName"}, mjunXianName{this, "JunXianName"};
    Child<Sprite> mServerStatus{this, "Status"}, mSelect{this, "Select"};   // behind the name
    Click mhaveRole{this, "HaveRole", &ServerItemButton::ShowRoleList};
    // Set by Show, which has to run before SetRole or a click uses it.
    Ref<PROTO_SVRLIST::TRoomSvrInfo> mServerInfo;
  };
  struct RoleItem : GUIGridCell {
    Child<Label> mIndex{this, "RoleIndex"}, mRoleName{this, "RoleName"}, mjunXianName{this, "JunXianName"};
    Child<Sprite> mBG{this, "BG"};
  };

  // Leaves both results as they are for an unknown id, so the caller must give them a value first.
  void GetTagIndexForServerId(int id, int& leftTag, int& downTag) const;
  void OnTag(int) { ReloadDatas(); }
  List<Ref<PROTO_SVRLIST::TRoomSvrInfo>> ReturnShowServerList() const;
  bool IsInTag(const PROTO_SVRLIST::TRoomSvrInfo& server) const;
  void ShowServerItem(const List<Ref<PROTO_SVRLIST::TRoomSvrInfo>>& servers);
  void SetTopDis();
  void RolePanel(const SceneObject& anchor, const List<Ref<PROTO_SVRLIST::TRoleInfo>>& roles);
  // Takes the rows to be seen, already capped by the caller, not the number of roles.
  void PlaceRolePanel(const SceneObject& anchor, int rows);
  void CloseRolePanel() { mRolePanelAnchor.SetActive(false); }

  Click mReturnButton{this, "ReturnButton", &ServerListUILogic::OnClose};
  TagUI<LabelledTag> mLeftTags{this, "TagTable", &ServerListUILogic::OnTag};
  TagUI<LabelledTag> mDownTags{this, "DownTagGrid", &ServerListUILogic::OnTag};
  Node mDownAnchor{this, "DownAnchor"};
  GUIGrid<ServerItemButton> mServerGrid{this, "ServerTable", "ServerItem"};

  Node mTopDisTable{this, "TopDisTable"}, mTopLast_ShuXian{this, "ShuXian"};   // where the account played last
  Child<Sprite> mTopLastStatus{this, "TopLastStatus"};
  Child<Label> mTopLastServerName{this, "TopLastServerName"}, mTopLastRoleName{this, "TopLastName"};

  // The anchor switches the whole panel on and off; the list is the node that gets moved.
  Node mRolePanelAnchor{this, "RolePanelAnchor"}, mRoleListPanel{this, "RoleList"};   // all roles on one server
  Child<Sprite> mRolePanelBG{this, "RolePanelBG"};
  GUIGrid<RoleItem> mRolePanelGrid{this, "RolePanelGrid", "RoleItem"};
  Click mRolePanelClose{this, "RolePanelClose", &ServerListUILogic::CloseRolePanel};

  WhileShown mLists{this, &ServerListUILogic::ReloadDatas, NetDataReceiver_Login::OnReceiveServerListCallback};
};
