// The captain's role and profile: what he changes stays so for his next login.
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SECOND_PASSWORD.h"
#include "messages/PROTO_SETTING.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_COMMON;
using namespace PROTO_FRAME;
using namespace PROTO_HEAD_ICON;
using namespace PROTO_ROLE;
using namespace PROTO_ROLETITLE;
using namespace PROTO_SETTING;

namespace standin {
// Answers requests about the captain's role, the profiles of others, his looks, his settings and
// his second password. Each Answer pairs a request with its handler. Handlers that change
// something write to the messages kept in the room, from which later answers are made. Two things
// live in typed room state instead: the count of proposed names and the second password. Profiles
// of others are drawn from the friend list through RoleOf.
const Answer kFirstRole{CM_CREATE_ROLE, [](Room& room, const TCM_CREATE_ROLE& ask) {
                          auto& said = room.Said(SM_ROLE_INFO);
                          // The whole RoleInfo is replaced, so fields not named here start from
                          // their defaults. Id and RoleNumID hold the same number as text and as
                          // integer; change them together.
                          said.RoleInfo = TcltRoleInfo{.Id = "1000900",
                                                       .Name = ask.RoleName,
                                                       .Level = 1,
                                                       .Gold = 20000,
                                                       .RoleNumID = 1000900,
                                                       .MilitaryRank = 1};
                          room.Send(SM_ROLE_INFO, said);
                          room.Send(PROTO_ROOM_MAIN::SM_DATA_END);
                        }};
const Answer kRename{CM_CHANGE_ROLENAME, [](Room& room, const TCM_CHANGE_ROLENAME& ask) {
                       // RoleInfo must be there already, as after kFirstRole.
                       auto& role = *room.Said(SM_ROLE_INFO).RoleInfo;
                       // Without a Change_Name_Cost the new name is free. When Pay returns false
                       // it has told him so, and the old name stays.
                       if (role.Change_Name_Cost &&
                           !Pay(room, role.Change_Name_Cost->currency_type, role.Change_Name_Cost->currency_count))
                         return;
                       role.Name = ask.RoleName;
                       room.Send(SM_ROLE_NAME, {.Name = ask.RoleName});
                     }};
const Answer kCountry{CM_CHANGE_COUNTRY, [](Room& room, const TCM_CHANGE_COUNTRY& ask) {
                        // Befriend reads the country from this same role info when it enters him
                        // in a friend's list.
                        room.Said(SM_ROLE_INFO).RoleInfo->Country = ask.CountryID;
                        room.Send(SM_COUNTRY, {.Country = ask.CountryID});
                      }};
// Kept per room, so each captain goes through the names at his own pace.
struct Proposals {
  std::size_t count = 0;
};
const Answer kRoleName{CM_GET_ROLENAME, [](Room& room) {
                         static constexpr const char* names[] = {"晨雾", "远帆", "铁锚", "白浪", "孤星"};
                         // The count is used before it rises: the first request gets index 0, and
                         // the sixth has 5 % 5 = 0 and starts over.
                         room.Send(SM_GET_ROLENAME,
                                   {.name = names[room.State<Proposals>().count++ % std::size(names)]});
                       }};
// Fixed figures that no other answer changes.
const Answer kGifts{CM_ROLE_REPLENISH_PARAM,
                    [](Room& room) { room.Send(SM_ROLE_REPLENISH_PARAM, {.flowerCnt = 12, .eggCnt = 1}); }};
// The request's content isn't read; the whole kept currency info goes out whatever was asked.
const Answer kCurrencies{CM_GET_CURRENCY, [](Room& room, const TCM_GET_CURRENCY&) {
                           room.Send(SM_UPDATE_CURRENCY_INFO, room.Said(SM_UPDATE_CURRENCY_INFO));
                         }};
// Only echoes the id; nothing in the room changes.
const Answer kFreeze{CM_FREEZE_ROLE,
                     [](Room& room, const TCM_FREEZE_ROLE& ask) { room.Send(SM_FREEZE_ROLE, {.RoleID = ask.RoleID}); }};
const Answer kSelect{CM_SELECT_ROLE, [](Room& room, const TCM_SELECT_ROLE&) { room.Send(SM_SELECT_ROLE_SUCCESS); }};
// Reads the machine's clock, not room.time(), by which meals, rented paints and partings are
// reckoned.
const Answer kTime{CM_SERVER_TIME,
                   [](Room& room) { room.Send(SM_SERVER_TIME, {.ServerTime = std::uint64_t(std::time(nullptr))}); }};

// Others whom the captain knows: his friends.
static Ref<TRoleInfo> RoleOf(Room& room, const std::string& idOrName) {
  // Id and name are both compared, so one helper serves every kind of query, and the first match
  // wins. The result is a new TRoleInfo filled from the friend's entry; sports holds the military
  // rank, as Befriend writes it.
  for (const auto& friendly : room.Said(PROTO_FRIEND::SM_FRIEND_LIST).friends)
    if (friendly->role_id == idOrName || friendly->name == idOrName)
      return TRoleInfo{.ID = friendly->role_id,
                       .Name = friendly->name,
                       .HeadIcon = friendly->head_icon,
                       .Level = friendly->role_level,
                       .VipLevel = friendly->vip_level,
                       .MilitaryRank = friendly->sports,
                       .SvrID = 1};
  return nullptr;
}
// An id that isn't among the friends gets no answer here, while the two queries below send a
// message of their own for it.
const Answer kProfile{CM_QUERY_ROLE_INFO, [](Room& room, const TCM_QUERY_ROLE_INFO& ask) {
                        if (const auto role = RoleOf(room, ask.RoleID))
                          room.Send(SM_OTHER_ROLE_INFO, {.ID = role->ID,
                                                         .Name = role->Name,
                                                         .HeadIcon = role->HeadIcon,
                                                         .Level = role->Level,
                                                         .VipLevel = role->VipLevel,
                                                         .MilitaryRank = role->MilitaryRank});
                      }};
// CltParams goes back just as it came; the message for an unknown id carries nothing.
const Answer kRoleById{CM_QUERY_ROLE_INFO_WORLD_BY_ID, [](Room& room, const TCM_QUERY_ROLE_INFO_WORLD_BY_ID& ask) {
                         if (const auto role = RoleOf(room, ask.RoleID))
                           room.Send(SM_QUERY_ROLE_INFO, {.role = role, .CltParams = ask.CltParams});
                         else
                           room.Send(SCM_NFIND_ROLE_INFO_WORLD_BY_ID, {});
                       }};
const Answer kRoleByName{CM_QUERY_ROLE_INFO_WORLD_BY_NAME,
                         [](Room& room, const TCM_QUERY_ROLE_INFO_WORLD_BY_NAME& ask) {
                           // RoleOf compares ids as well, so an id given as the name finds its
                           // role too.
                           if (const auto role = RoleOf(room, ask.Role_Name))
                             room.Send(SM_QUERY_ROLE_INFO, {.role = role, .CltParams = ask.CltParams});
                           else
                             room.Send(SCM_NFIND_ROLE_INFO_WORLD_BY_NAME, {});
                         }};
const Answer kRoles{CM_QUERY_ROLE_INFO_BAT, [](Room& room, const TCM_QUERY_ROLE_INFO_BAT& ask) {
                      TSM_QUERY_ROLE_INFO_BAT answer{.CltParams = ask.CltParams};
                      // Unknown ids are left out: three ids with two friends among them give two
                      // roles. The answer is sent even if it's empty, and keeps the order of the
                      // request.
                      for (const auto& id : ask.RoleID)
                        if (const auto role = RoleOf(room, id)) answer.roles.push_back(role);
                      room.Send(SM_QUERY_ROLE_INFO_BAT, answer);
                    }};

// Portraits, head skins, titles and frames
const Answer kHeadIcon{CM_HEAD_ICON_CHANGE, [](Room& room, const TCM_HEAD_ICON_CHANGE& ask) {
                         // Kept as well as sent, so that SM_HEAD_ICON_USED holds the choice
                         // afterwards.
                         room.Said(SM_HEAD_ICON_USED).head_icon_stdid = ask.head_icon_stdid;
                         room.Send(SM_HEAD_ICON_USED, {.head_icon_stdid = ask.head_icon_stdid});
                       }};
// The pointer to member says which field to set. The other keeps its value, and both are told, as
// the whole kept message goes out.
static void Wear(Room& room, std::uint32_t TSM_HEAD_SKIN_USED::*place, std::uint32_t skin) {
  room.Said(SM_HEAD_SKIN_USED).*place = skin;
  room.Send(SM_HEAD_SKIN_USED, room.Said(SM_HEAD_SKIN_USED));
}
const Answer kHeadSkin{CM_HEAD_SKIN_CHANGE, [](Room& room, const TCM_HEAD_SKIN_CHANGE& ask) {
                         Wear(room, &TSM_HEAD_SKIN_USED::head_skin_stdid, ask.head_skin_stdid);
                       }};
const Answer kHeadSkinShown{CM_HEAD_SKIN_CHANGE_SHOW, [](Room& room, const TCM_HEAD_SKIN_CHANGE_SHOW& ask) {
                              Wear(room, &TSM_HEAD_SKIN_USED::head_skin_show_stdid, ask.head_skin_show_stdid);
                            }};
const Answer kHeadSkinBought{CM_HEAD_SKIN_BUY, [](Room& room, const TCM_HEAD_SKIN_BUY& ask) {
                               auto& skins = room.Said(SM_HEAD_SKIN_LIST).head_skin_list;
                               skins.push_back(THeadSkin{.head_skin_stdid = ask.head_skin_stdid});
                               // Only the new entry is sent, not the whole list; back() is that
                               // entry because the push came just before.
                               room.Send(SM_HEAD_SKIN_APPEND, {.head_skin = skins.back()});
                             }};
const Answer kTitle{CM_ROLETITLE_EQUIP, [](Room& room, const TCM_ROLETITLE_EQUIP& ask) {
                      auto& titles = room.Said(SM_ROLETITLE_LIST);
                      // A title that isn't in the list changes nothing and gets no answer.
                      for (const auto& title : titles.roletileinfo)
                        if (title->titleid == ask.titleid) {
                          // The request names only the title's own id; its titlestdid comes from
                          // the entry found.
                          titles.equipedtitleid = title->titleid, titles.equipedtitlestdid = title->titlestdid;
                          room.Send(SM_ROLETITLE_UPDATE, {.updatetype = 1, .roletileinfo = title});
                        }
                    }};
const Answer kFrame{CM_FRAME_ADORN, [](Room& room, const TCM_FRAME_ADORN& ask) {
                      for (const auto& frame : room.Said(SM_FRAME_LIST).frame_list)
                        if (frame->frameid == ask.frameid) {
                          // A set state means taking the frame off, which is kept as 0. Otherwise
                          // the role info gets the stdframeid, not the frameid by which the
                          // request finds the frame.
                          room.Said(SM_ROLE_INFO).RoleInfo->RoleFrameStdID = ask.state ? 0 : frame->stdframeid;
                          room.Send(SM_FRAME_ADORN, {.stdframeid = frame->stdframeid, .state = ask.state});
                        }
                    }};
const Answer kFrameBought{
    CM_FRAME_GET, [](Room& room, const TCM_FRAME_GET& ask) {
      auto& frames = room.Said(SM_FRAME_LIST).frame_list;
      // The id is made from the length before the push: with four frames there, the new one is
      // frame-5, and kFrame finds it by that.
      frames.push_back(FrameUnit{.frameid = Format("frame-{0}", frames.size() + 1), .stdframeid = ask.stdframeid});
      room.Send(SM_FRAME_ADD, {.frame = frames.back()});
    }};

// Settings
template <class Settings>
static void Keep(Settings& kept, const Settings& news) {
  // Replaces by Id and leaves other settings alone: kept 1, 2, 3 with news of 2 become 1, 3, 2.
  // The erasing must come before the push, or it would remove the new entry too. If an Id comes
  // twice in the news, the later one stays.
  for (const auto& setting : news) {
    std::erase_if(kept, [&](const auto& old) { return old->Id == setting->Id; });
    kept.push_back(setting);
  }
}
// Saving is silent: the kept settings change and no answer is sent. The same holds for kSetting2.
const Answer kSetting{CM_SETTING,
                      [](Room& room, const TCM_SETTING& ask) { Keep(room.Said(SM_SETTING).Settings, ask.Settings); }};
const Answer kSetting2{CM_SETTING2_SAVE, [](Room& room, const TCM_SETTING2_SAVE& ask) {
                         Keep(room.Said(SM_SETTING2).Settings, ask.Settings);
                       }};
// Echoes the option without keeping it, unlike the settings above.
const Answer kOption{CM_SETTING_OPT, [](Room& room, const TCM_SETTING_OPT& ask) {
                       room.Send(SM_SETTING_OPT, {.toptSetting = ask.toptSetting});
                     }};
const Answer kButtons{CM_SETTING_BUTTON_SAVE, [](Room& room, const TCM_SETTING_BUTTON_SAVE& ask) {
                        // Added to the kept list, while the answer carries just this one button.
                        room.Said(SM_SETTING_BUTTON_LIST).Buttons.push_back(ask.Button);
                        room.Send(SM_SETTING_BUTTON_SAVE, {.Button = ask.Button});
                      }};

// The second password: every code is right, and the password is the one that was set.
namespace second {
using namespace PROTO_SECOND_PASSWORD;
// Lives in the room's typed state, apart from the messages. The namespace around it keeps its
// short names, such as Tell and Password, away from the rest of standin.
struct Password {
  std::string text;
};

static void Tell(Room& room, EToClientCode code) { room.Send(SM_CODE_NUMBER, {.code = code}); }
const Answer kSet{CM_PASSWORD_SET, [](Room& room, const TCM_PASSWORD_SET& ask) {
                    room.State<Password>().text = ask.password;
                    // Set in the kept message first, so the info that follows the code carries it.
                    room.Said(SM_PASSWORD_INFO).have_password = true;
                    Tell(room, ECode_Set_Success);
                    room.Send(SM_PASSWORD_INFO, room.Said(SM_PASSWORD_INFO));
                  }};
const Answer kModify{CM_PASSWORD_MODIFY, [](Room& room, const TCM_PASSWORD_MODIFY& ask) {
                       // Compared once, before the text is replaced, and reused for the answer: a
                       // second comparison after the change would test against the new password.
                       const bool isRight = ask.old_password == room.State<Password>().text;
                       if (isRight) room.State<Password>().text = ask.new_password;
                       Tell(room, isRight ? ECode_Modify_Success : ECode_Modify_Failed);
                     }};
// Only compares; a failed try changes nothing and isn't counted.
const Answer kVerify{CM_PASSWORD_VERIFY, [](Room& room, const TCM_PASSWORD_VERIFY& ask) {
                       Tell(room, ask.password == room.State<Password>().text ? ECode_Verify_Password_Success
                                                                              : ECode_Verify_Password_Failed);
                     }};
const Answer kCode{CM_CODE, [](Room& room, const TCM_CODE& ask) {
                     // The type alone decides which success is told.
                     Tell(room, ask.type == EQuest_Forget ? ECode_Forget_Code_Success : ECode_Verify_Code_Success);
                   }};
const Answer kPhone{CM_QERUEST_CHANGEPHONE_VERIFY, [](Room& room, const TCM_QERUEST_CHANGEPHONE_VERIFY& ask) {
                      // Kept before the info is sent below, so the client gets the new number back
                      // with it.
                      room.Said(SM_PASSWORD_INFO).phone = ask.new_phone;
                      Tell(room, ECode_Phone_Modify_Success);
                      room.Send(SM_PASSWORD_INFO, room.Said(SM_PASSWORD_INFO));
                    }};
}
}
