// Opens from the lobby, where the platform has a community.
#include "platform/community/CommunityUILogic.h"

#include "core/device/services.h"
#include "core/doors/account.h"
#include "core/lookups/global_variables.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "ui/common/lobby_entries.h"

// Fills the community's screen and puts the ways to it into the lobby. ReloadDatas asks for the
// pages that are there now and binds a grid cell to each. The entries at the end carry their own
// conditions: the community's button opens this screen, while the two forum buttons go straight to
// the platform and share one call.
const TemplateOf<CommunityUILogic> kTemplate{"CommunityFrame"};

void CommunityUILogic::ReloadDatas() {
  const auto pages = CommunityPages();
  // The cells take caption, target and red point from the same page, in the order of
  // CommunityPages.
  mPages.Fill(pages.size(), [&](PageButton& cell, int i) {
    cell.mPage = pages[i];
    cell.mTouch.SetText(Localise(pages[i]->caption));
    cell.mRedPoint.SetActive(HasCommunityNews(pages[i]->kind));
  });
}

static void OpenCommunity() {
  const auto isHelp = [](const CommunityPage* page) { return page->kind == CommunityPage::Help; };
  Open<CommunityUILogic>();
  // The link to the publisher's chat groups counts as shown when the screen opens with a Help page
  // among its buttons; without one nothing is reported.
  if (std::ranges::any_of(CommunityPages(), isHelp)) PrivateDomainReport::ReportPoint("EVENT_crmShow");
}
static bool HasForum() { return SDKConnectorManager::GetChannelCode() == "1"; }
static bool HasOtherForum() {   // of another store, whose package the operator names
  // Both must hold: the game's variable is 1, and the package is the one that the service
  // "ysdk.package" names.
  return GameUtil::GetStdGlobalVariablesInt(Variable::HasForum) == 1 &&
         SDKConnectorManager::GetPackageName() == Services::Value("ysdk.package");
}
static void OpenForum() { SDKConnectorManager::TellPlatform("ExtendApiOpenBBS"); }
const LobbyEntry kEntries[]{
    {"QuilletButton", "ID_Quillet_SDK", OpenCommunity, 0, {.isDue = HasCommunity, .hasNews = HasAnyCommunityNews}},
    {"OPPOBBSButton", "ID_OPPO_BBS", OpenForum, 0, {.isDue = HasForum}},
    {"YSDKBBSButton", "ID_YSDK_BBS", OpenForum, 0, {.isDue = HasOtherForum}},
};
