// What the posts of a crew are called, and their sprites. Posts go by MEMBER_TYPE; those from 5 to 9 are others on each
// type of ship (EWarShipType).
#pragma once
#include <string>

namespace GameUtil {
std::string GetMemberTypeName(int Type, int ShipType);
std::string GetMemberTypeSprite(int Type, int ShipType);
inline std::string GetMemberTypeNameAndSprite(int Type, bool NameOrSprite, int ShipType) {
  return NameOrSprite ? GetMemberTypeName(Type, ShipType) : GetMemberTypeSprite(Type, ShipType);
}
std::string GetChoseMemberTitleName(int Type, int ShipType);   // where a post is to be chosen
}
