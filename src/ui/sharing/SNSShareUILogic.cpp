// Each place has a title and a text of its own.
#include "ui/sharing/SNSShareUILogic.h"

#include "core/device/capture.h"
#include "core/doors/account.h"
#include "core/doors/sharing.h"
#include "core/lookups/feature_switches.h"
#include "core/switches.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/picture.h"
#include "tables/StdSNSShareContent.h"
#include "tables/StdSNSShareSwitch.h"

// Offers a captured picture for sharing, with a button for each service that is switched on.
// CaptureScreenAndShowShare takes the picture and opens the screen, ReloadData stores place and
// file and fills the grid from the switches, and a touched cell reads them back from its owner to
// call the SDK. The switches come from a row for the app's package.
const TemplateOf<SNSShareUILogic> kTemplate{"SNSShareUIFrame"};

Row<StdSNSShareSwitch> SNSShareUILogic::GetShareSwitch() {
  const std::string package = SDKConnectorManager::GetPackageName();
  const auto own = FirstRow<StdSNSShareSwitch>([&](auto& row) { return row.package == package; });
  // A package without a row of its own uses row 1. Callers still test the result, as that may not
  // exist either.
  return own ? own : FindMetaData<StdSNSShareSwitch>(1);
}
bool SNSShareUILogic::GetShareSDKOpen() {
  const auto row = GetShareSwitch();
  // Sharing stays closed during a review or an audit, whatever the row says.
  if (gSwitches.IsReView || AuditIsOpen()) return false;
  // The sum is formed before the comparison, so one switch that is on is enough.
  return row && row->QQ + row->QZone + row->WeChat + row->WeChatCircle + row->Weibo + row->ALI != 0;
}

void SNSShareUILogic::CaptureScreenAndShowShare(SNS_SHARE_LOCATION location, const std::string& content) {
  // The screen opens only in the callback that brings the file, so it isn't in the picture itself.
  // Place and text are captured by copy, since the arguments may be gone by then.
  GameUtil::GetCapture([=](const std::string& file) { Open<SNSShareUILogic>().ReloadData(location, file, content); });
}
void SNSShareUILogic::ReloadData(SNS_SHARE_LOCATION location, const std::string& path, const std::string& content) {
  mShareLocation = location;
  mImagePath = path;
  mContent = content;
  List<SNS_TYPE> types;
  // The order of these pairs is the order of the buttons. A switch counts only if it is exactly 1,
  // and without a row the grid is filled with no cells.
  if (const auto row = GetShareSwitch())
    for (const auto& [isOn, type] : {std::pair(row->QQ, SNS_QQ_FRIEND), std::pair(row->WeChat, SNS_WECHAT_FRIEND),
                                     std::pair(row->Weibo, SNS_WEIBO), std::pair(row->QZone, SNS_QQ_QZONE),
                                     std::pair(row->WeChatCircle, SNS_WECHAT_CIRCLE), std::pair(row->ALI, SNS_ALI)})
      if (isOn == 1) types.push_back(type);
  mShareGrid.Fill(types.size(), [&](SNSShareButtonCell& cell, int i) { cell.ReloadData(types[i]); });
}

void SNSShareUILogic::SNSShareButtonCell::ReloadData(SNS_TYPE type) {
  // Indexed by the number of the SNS_TYPE, with an empty entry for 0. A type that is added needs
  // its text and sprite at its own number.
  static constexpr std::pair<const char*, const char*> kLooks[] = {
      {"", ""},
      {"ID_SNS_Share_ShareType_QQFriend", "分享_qq"},
      {"ID_SNS_Share_ShareType_QZone", "分享_空间"},
      {"ID_SNS_Share_ShareType_WeChatFriend", "分享_微信"},
      {"ID_SNS_Share_ShareType_WeChatCircle", "分享_朋友圈"},
      {"ID_SNS_Share_ShareType_WeiBo", "分享_微博"},
      {"ID_SNS_Share_ShareType_WeiBo", "分享_微博"},
      {"ID_TB_Share_ShareType_BaiDu", "分享_百度贴吧"}};
  mShareType = type;
  mShareButton.SetText(Localise(kLooks[type].first));
  mIcon->spriteName = kLooks[type].second;
}
void SNSShareUILogic::SNSShareButtonCell::OnClickCellButton() {
  const SNSShareUILogic& screen = Owner<SNSShareUILogic>();
  // The place's number is the key of its title, text and link. Without such a row a touch does
  // nothing.
  const auto row = FindMetaData<StdSNSShareContent>(screen.mShareLocation);
  if (!row) return;
  SDKConnectorManager::ShowShare(mShareType, ToText(row->title), ToText(row->content), ToText(row->url),
                                 screen.mImagePath);
}
