// What the posts of a crew are called, and their sprites. Posts go by MEMBER_TYPE; those from 5 to 9 are others on each
// type of ship (EWarShipType).
#pragma once
#include <string>

namespace GameUtil {
std::string GetMemberTypeName(int type, int shipType);
std::string GetMemberTypeSprite(int type, int shipType);
inline std::string GetMemberTypeNameAndSprite(int Type, bool NameOrSprite, int ShipType) {
  return NameOrSprite ? GetMemberTypeName(Type, ShipType) : GetMemberTypeSprite(Type, ShipType);
}
std::string GetChoseMemberTitleName(int type, int shipType);   // where a post is to be chosen
}
