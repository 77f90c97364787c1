// Tables of posts.
#include "core/lookups/crew_names.h"

#include "core/lookups/pick.h"
#include "core/lookups/ship_names.h"
#include "engine/lang/localise.h"

// Finds the name and the sprite of a crew post from its number and, for posts 5 to 9, from the
// ship's type. NumberOf is the common step: its empty result marks a carrier or no ship, and the
// functions choose by that.
constexpr int kFirstOfType = 5, kLastOfType = 9;   // posts that depend on the ship's type
static bool DependsOnShip(int type) { return type >= kFirstOfType && type <= kLastOfType; }

// As keys count them: carriers, and what is no ship, have posts of their own.
static std::string NumberOf(int shipType) { return Pick(shipType, 1, {"1", "2", "3", "", "4", "5"}); }

std::string GameUtil::GetMemberTypeName(int type, int shipType) {
  if (DependsOnShip(type)) {
    // Post 6 on ship type 5 reads "ID_Member4_AirCommander"; on a carrier the number is empty and
    // the key is "ID_Member_AirCommander".
    const std::string post =
        Pick(type, kFirstOfType, {"Pilot", "AirCommander", "AviationSignalman", "WeaponOperator", "AviationRepairman"});
    return Localise("ID_Member" + NumberOf(shipType) + "_" + post);
  }
  // The empty places stand for posts 5 to 9, handled above, and keep the commander at 10.
  return Localise(Pick(type, 0,
                       {"ID_Member_Captain", "ID_Member_ChiefEngineer", "ID_Member_Mechanician",
                        "ID_Member_CannonShooter", "ID_Member_Stringer", "", "", "", "", "", "ID_Member_Commander"}));
}

std::string GameUtil::GetChoseMemberTitleName(int type, int shipType) {
  // Only these posts on a carrier or no ship have a title of their own, numbered from one: post 5
  // reads "ID_Member_Job6".
  const bool hasTitle = DependsOnShip(type) && NumberOf(shipType).empty();
  return hasTitle ? Localise("ID_Member_Job" + std::to_string(type + 1)) : GetMemberTypeName(type, shipType);
}

std::string GameUtil::GetMemberTypeSprite(int type, int shipType) {
  const bool isCarrier = NumberOf(shipType).empty();
  switch (type) {
    case 5:
      // The fallback repeats the carrier's sprite, so an unknown ship type looks like a carrier
      // here as it does for posts 7 to 9.
      return Pick(shipType, 1,
                  {"成员_装甲防护员", "成员_舰雷长", "成员_火炮手2", "成员_飞行员", "成员_声呐员", "成员_装甲防护员"},
                  "成员_飞行员");
    case 6:
      return Pick(shipType, 1,
                  {"成员_副火炮手", "成员_装甲防护员", "成员_装甲防护员", "成员_空战指挥官", "成员_装甲防护员",
                   "成员_副火炮手"},
                  "成员_空战指挥官");
    case 7: return isCarrier ? "成员_航空通讯员" : "成员_战役指战员";
    case 8: return isCarrier ? "成员_武器工作员" : "成员_战役参谋";
    case 9: return isCarrier ? "成员_航空维修员" : "成员_技能训练师";
    case 10: return "指挥官";
    default: return Pick(type, 0, {"成员_舰长", "成员_轮机长", "成员_机械师", "成员_火炮手", "成员_通讯员"});
  }
}
