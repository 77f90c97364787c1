// Fills the server list. Servers in maintenance can be chosen too: the login stage tells that they are closed.
#include "login/ServerListUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/scroll_view.h"
#include "login/server_choice.h"
#include "tables/StdRoleRank.h"
using namespace PROTO_SVRLIST;

// Turns the shared server data into a filtered grid. Opening picks the tabs under which the
// current server is found; a touched tab or a new list then leads to ReloadDatas, which sorts,
// filters and fills the cells and the line about the last server. A touch on a cell picks its
// server and closes the screen. A cell with several roles can also open the one shared role panel,
// which is placed next to the button that was touched.
static const TemplateOf<ServerListUILogic> kTemplate{"ServerListUIFrame"};
constexpr int kChosenSound = 10;
constexpr int kRoleRows = 4;   // that are seen at once
constexpr float kRoleRowHeight = 40;

namespace {
// Server groups by their ids, the last one included.
struct GroupRange {
  const char* region;
  int first, last;
};
}   // namespace
// The position in this array is also the index of the region's tab, so reordering it moves the
// tabs. A group outside the ranges, such as 300, shows under no region.
static constexpr GroupRange GroupRanges[] = {
    {"ID_NewServerList_Asia", 100, 199}, {"ID_NewServerList_EU", 800, 899}, {"ID_NewServerList_US", 700, 799}};
static bool IsServerInGroup(int region, int serverId) {
  // The ranges hold group ids, so the server's id is translated first. Group 750 belongs to region
  // 2.
  const int group = Datas<Servers>().GetServerGroupId(serverId);
  return group >= GroupRanges[region].first && group <= GroupRanges[region].last;
}

static std::string RankName(int rank) {
  const auto row = FindMetaData<StdRoleRank>(rank);
  return row ? std::string(row->rankname) : "";
}

void ServerListUILogic::OnOpen(const Any&) {
  static constexpr const char* names[] = {"ID_NewServerList_MyServer", "ID_NewServerList_RecommendServer",
                                          "ID_NewServerList_AllServer"};
  const auto current = Datas<Servers>().DepotServerInfo;
  // These defaults stay when there is no current server or its id is unknown, since the lookup
  // then leaves both untouched.
  int leftTag = AllServers, downTag = 0;
  GetTagIndexForServerId(current ? current->id : -1, leftTag, downTag);
  mLeftTags.SetCurTagIndex(leftTag);
  mLeftTags.Fill(std::size(names), [](LabelledTag& tag, int i) { tag.mLabel->text = Localise(names[i]); });
  mDownTags.SetCurTagIndex(downTag);
  mDownTags.Fill(std::size(GroupRanges),
                 [](LabelledTag& tag, int i) { tag.mLabel->text = Localise(GroupRanges[i].region); });
  mDownAnchor.SetActive(isVerIda);
  CloseRolePanel();
}

void ServerListUILogic::GetTagIndexForServerId(int id, int& leftTag, int& downTag) const {
  const auto server = Datas<Servers>().GetRoomSvrInfo(id);
  if (!server) return;
  // The same conditions as in IsInTag, so the opened tab does contain the server. One with a role
  // opens under MyServers even if it is recommended too.
  leftTag = !server->role_list.empty() ? MyServers : server->recommend ? Recommended : AllServers;
  // Region 0 needs no test: it is what the caller starts with, and also the result for a server in
  // no region.
  for (int region = int(std::size(GroupRanges)) - 1; region > 0; --region)
    if (IsServerInGroup(region, id)) downTag = region;
}

void ServerListUILogic::ReloadDatas() {
  // Sorts the shared list itself, so its other readers see the order by id too.
  Sort(Datas<Servers>().mFreshServerInfo, [](auto& a, auto& b) { return a->id < b->id; });
  ShowServerItem(ReturnShowServerList());
  SetTopDis();
}

bool ServerListUILogic::IsInTag(const TRoomSvrInfo& server) const {
  if (isVerIda && !IsServerInGroup(mDownTags.CurTagIndex(), server.id)) return false;
  switch (mLeftTags.CurTagIndex()) {
    case MyServers: return !server.role_list.empty();
    case Recommended: return server.recommend;
    default: return true;
  }
}
List<Ref<TRoomSvrInfo>> ServerListUILogic::ReturnShowServerList() const {
  List<Ref<TRoomSvrInfo>> shown;
  for (auto& server : Datas<Servers>().mFreshServerInfo)
    if (IsInTag(*server)) shown.push_back(server);
  return shown;
}

void ServerListUILogic::ShowServerItem(const List<Ref<TRoomSvrInfo>>& servers) {
  const auto current = Datas<Servers>().DepotServerInfo;
  // Asked before the fill, which changes the grid's size.
  const bool hasOtherLength = int(servers.size()) != mServerGrid.Size();
  mServerGrid.Fill(servers.size(), [&](ServerItemButton& cell, int i) {
    cell.Show(servers[i]);
    cell.SetSelectState(current && servers[i]->id == current->id);
  });
  // With the same number of servers the list stays where the player scrolled it, so a refresh
  // doesn't throw him back to the top.
  if (hasOtherLength) mServerGrid.GetParentScrollView()->ResetPosition();
}

void ServerListUILogic::SetTopDis() {
  const auto last = Datas<Servers>().GetRoomSvrInfo(FindLastServerId());
  mTopDisTable.SetActive(bool(last));
  if (!last) return;
  const bool hasRole = !last->role_list.empty();
  mTopLastStatus->color = StatusOf(*last).color;
  mTopLastServerName->text = Localise(last->name.Get());
  mTopLast_ShuXian.SetActive(hasRole);
  mTopLastRoleName->text = hasRole ? last->role_list[0]->role_name.Get() : "";
}

void ServerListUILogic::ServerItemButton::Show(const Ref<TRoomSvrInfo>& server) {
  // Comes first because SetRole reads it, and the clicks need it later.
  mServerInfo = server;
  const ServerStatus& status = StatusOf(*server);
  mServerName->text = Localise(server->name.Get());
  mServerStatusStr->text = TextOf(status);
  mServerStatusStr->color = mServerStatus->color = status.color;
  // Looks at the first character: an empty text hides the sprite.
  mServerStatus.SetActive(*status.text);
  mStatusType->text = ServerBadge(*server);
  mNewNameBG.SetActive(server->new_);
  mHaveRoleSprite.SetActive(server->have_role == 1);
  SetRole();
}

void ServerListUILogic::ServerItemButton::SetRole() {
  const auto& roles = mServerInfo->role_list;
  mRoleTable.SetActive(!roles.empty());
  // The cell itself has room for one role; the button for the whole list appears from two on.
  mhaveRole.SetActive(roles.size() > 1);
  if (roles.empty()) return;
  mRoleName->text = roles[0]->role_name;
  // The value of role_level serves as the key into the rank table here.
  mjunXianName->text = RankName(roles[0]->role_level);
}

void ServerListUILogic::ServerItemButton::SetSelectState(bool isSelected) {
  mSelect->spriteName = isSelected ? "tabOn" : "none";
  mServerName->color = isSelected ? Colour4{0, 0, 0, 1} : Colour4{};
}

void ServerListUILogic::ServerItemButton::OnClick() {
  UISoundPlayer::PlayUISound(kChosenSound);
  PickServer(mServerInfo);
  Owner<ServerListUILogic>().Close();
}
void ServerListUILogic::ServerItemButton::ShowRoleList() {
  Owner<ServerListUILogic>().RolePanel(mhaveRole.Object(), mServerInfo->role_list);
}

void ServerListUILogic::RolePanel(const SceneObject& anchor, const List<Ref<TRoleInfo>>& roles) {
  mRolePanelAnchor.SetActive(true);
  mRolePanelGrid.Fill(roles.size(), [&](RoleItem& row, int i) {
    row.mIndex->text = Format("{0}{1}", Localise("ID_SelectRole"), i + 1);
    row.mRoleName->text = roles[i]->role_name;
    row.mjunXianName->text = RankName(roles[i]->role_level);
    // Stripes: the background shows in rows 0, 2, 4 and is invisible in those between.
    row.mBG->SetAlpha(i % 2 ? 0 : 1);
  });
  mRolePanelGrid.GetParentScrollView()->ResetPosition();
  // Two roles give two rows, seven give four; the rest is reached by scrolling.
  PlaceRolePanel(anchor, std::min(int(roles.size()), kRoleRows));
}

// To the right and downwards, as long as there is room.
void ServerListUILogic::PlaceRolePanel(const SceneObject& anchor, int rows) {
  constexpr float edge = 10;
  const DesignSize screen = InterfaceSize();
  const float width = mRolePanelBG->width, height = kRoleRowHeight * float(rows);
  glm::vec2 corner = PlaceOnScreen(anchor);   // upper left
  // The origin is the middle of the screen. On a width of 1280 the limit is 630: a panel 200 wide
  // at 500 would end at 700, so it starts at 300 instead.
  if (corner.x + width > screen.width / 2.f - edge) corner.x -= width;
  // With y pointing up, a height of 720 gives a limit of -350. Four rows from -250 would reach
  // -410, so the corner moves up to -90.
  if (corner.y - height < edge - screen.height / 2.f) corner.y += height;
  // The list is placed by its centre and counts as four rows high, so y drops by 80 even for two
  // roles. Only the background takes the real height.
  mRoleListPanel->position = {corner.x + width / 2, corner.y - kRoleRowHeight * kRoleRows / 2, 0};
  mRolePanelBG->height = height;
}
