// Marks on the players' way, from the first start to the last purchase, for whoever runs the game:
//   PointEvent(WebShopOpen1, Format("{0}|{1}", rank, vipLevel));
//   PointEvent("创建订单", …);
// They leave the client only when the operator has named an address for them.
#pragma once
#include <functional>
#include <string>

#include "engine/lang/list.h"

inline namespace CommonGamePoint {
enum EEventType {   // ID of their rows in Datas/GamePoint
  OpenGame = 20001,
  UpdateGame,
  SDKLogin,
  ServiceState,
  WaitState,
  CreatRole,
  RoleLogin,
  UserInfo,
  IntoGame,
  AwardButtonClick,
  CreateOrder,
  UserGride,
  CustomException = 30001,
  OptionalGift,
  LandGameARENA_SVR_ENTER,
  LandGamePokerSVRCompleted,
  GameBattleFrame,
  DisconnectServer,
  ConnectServer,
  DisconnectExceptional,
  BulletIDRepeat,
  BulletSpeedIsZero,
  BousrseOpen,
  WebShopOpen1,
  WebShopOpen2,
  WebShopOpen3,
  WebShopOpen4,
  WebShopOpenH5_1,
  WebShopOpenH5_2,
  WebShopOpenH5_3,
  WebShopOpenH5_4,
  ClearCachedResource = 30050,
  SwitchLoginScene,
  LoginSceneFinish,
  GetHttpContent,
  HttpContentSuccess,
  HttpContentError,
  ChatPoint = 31000,
  ActivityNavigationPoint
};
}

void PointEvent(int id, const std::string& fields = "");   // "|" stands between the fields
void PointEvent(const std::string& key, const std::string& fields = "");
void PointRemoveEvent(const std::string& key);   // what it began won't end

// Where each goes: its name, its number and its fields by name. None: nowhere.
using PointTable = Dict<std::string, std::string>;
inline std::function<void(const std::string& name, const std::string& id, const PointTable& fields)> gRecordAction;
