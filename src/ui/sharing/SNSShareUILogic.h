// Shares a picture of the screen with other networks: `CaptureScreenAndShowShare(RANKLIST)`. Buttons for it are shown
// while GetShareSDKOpen().
#pragma once
#include "ui/framework/screen.h"

struct StdSNSShareSwitch;

class SNSShareUILogic : public Screen {
 public:
  // Counts on from 1, so SNS_WEIBO is 5 and TB_BAIDU 7. A new network put anywhere but at the end
  // shifts the values behind it.
  enum SNS_TYPE { SNS_QQ_FRIEND = 1, SNS_QQ_QZONE, SNS_WECHAT_FRIEND, SNS_WECHAT_CIRCLE, SNS_WEIBO, SNS_ALI, TB_BAIDU };
  // Counts from 1 as well: RANKLIST is 6, and 0 is no place at all.
  enum SNS_SHARE_LOCATION { FIGHTOVER = 1, FIGHTSUMMARY, WARSHIPSTRENTHEN, LUCKDRAW, WARSHIP, RANKLIST };

  static Row<StdSNSShareSwitch> GetShareSwitch();   // of this edition
  static bool GetShareSDKOpen();
  // Static, so a caller needs no screen of its own; content left out is an empty string.
  static void CaptureScreenAndShowShare(SNS_SHARE_LOCATION location, const std::string& content = "");

  bool IsHidePreUI() const override { return false; }
  void ReloadData(SNS_SHARE_LOCATION location, const std::string& path, const std::string& content);

 private:
  struct SNSShareButtonCell : GUIGridCell {
    void ReloadData(SNS_TYPE type);
    void OnClickCellButton();
    Child<Sprite> mIcon{this, "Icon"};
    Click mShareButton{this, "ShareButton", &SNSShareButtonCell::OnClickCellButton};
    SNS_TYPE mShareType = SNS_QQ_FRIEND;
  };
  GUIGrid<SNSShareButtonCell> mShareGrid{this, "ShareGrid"};
  Click mCloseButton{this, "CloseButton", &SNSShareUILogic::Close};
  // Only a starting value: the enum has no entry for "not set yet".
  SNS_SHARE_LOCATION mShareLocation = FIGHTOVER;
  std::string mImagePath, mContent;
};
