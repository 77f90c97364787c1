// The round buttons at the title screen's edge. Those that lead nowhere just now leave the column.
#pragma once
#include "core/doors/account.h"
#include "engine/widgets/layout.h"
#include "handlers/player/login.h"
#include "login/connect_info.h"
#include "ui/framework/screen.h"

class LoginSideButtons : public Screen {
 public:
  void ReloadDatas() override;

 private:
  void OnClickNotice();
  void OnClickAccount();
  void OnClickRepair();   // all that was downloaded goes
  void OnClickScan() { SDKConnectorManager::TellPlatform("OpenPhoneCamera", "login"); }

  Child<Grid> mGrid{this, "."};
  Click mGongGaoBtn{this, "GongGaoBtn", &LoginSideButtons::OnClickNotice, "ID_Notice"};
  Click mAccountBtn{this, "UsePasswordButton", &LoginSideButtons::OnClickAccount, "ID_Login_UserName"};
  Click mCustomerServiceBtn{this, "btnCustomerService", SDKConnectorManager::OpenCustomerServies,
                            "ID_Login_CustomerService"};
  Click mQRLoginBtn{this, "QRLoginBtn", &LoginSideButtons::OnClickScan, "ID_QRLogin"};
  Click mXiuFuBtn{this, "XiuFuBtn", &LoginSideButtons::OnClickRepair, "ID_Repair"};
  WhileShown mInfos{this, &LoginSideButtons::ReloadDatas, OnConnectInfoDone};
};
