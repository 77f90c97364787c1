// Opens from the lobby, where the platform has a community.
#include "platform/community/CommunityUILogic.h"

#include "core/doors/account.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "ui/common/lobby_entries.h"

const TemplateOf<CommunityUILogic> kTemplate{"CommunityFrame"};

void CommunityUILogic::ReloadDatas() {
  const auto pages = CommunityPages();
  mPages.Fill(pages.size(), [&](PageButton& cell, int i) {
    cell.mPage = pages[i];
    cell.mTouch.SetText(Localise(pages[i]->caption));
    cell.mRedPoint.SetActive(HasCommunityNews(pages[i]->kind));
  });
}

static void OpenCommunity() {
  Open<CommunityUILogic>();
  PrivateDomainReport::ReportPoint("EVENT_crmShow");
}
static bool HasForum() { return !SDKConnectorManager::AskPlatform("HasForum").empty(); }
static void OpenForum() { SDKConnectorManager::TellPlatform("ExtendApiOpenBBS"); }
const LobbyEntry kEntries[]{
    {"QuilletButton", "ID_Quillet_SDK", OpenCommunity, 0, {.isDue = HasCommunity, .hasNews = HasAnyCommunityNews}},
    {"OPPOBBSButton", "ID_Quillet_Shop", OpenForum, 0, {.isDue = HasForum}},
};
