// Which role plays: one of several, or a new one.
#include "tests/game/ui/lobby.h"

#include "core/device/game_prefs.h"
#include "core/text/role_names.h"
#include "login/NewRoleUILogic.h"
#include "login/RoleSelectUILogic.h"
#include "messages/PROTO_ROLE.h"
#include "ui/common/waiting.h"
using namespace PROTO_ROLE;

namespace {
// Plays the screens on which a role is chosen, deleted or created, and reads the outcome from the
// last request sent. Interface marks the depot as ready when it enters that stage, so the
// constructor has to take this back afterwards. The destructor allows the waiting page to be
// hidden again, since that switch would outlast the test.
struct Roles : Lobby, testing::Test {
  Roles() {
    GamePrefs::ClearPrefs();
    DepotStage::DepotReady = false;   // the lobby waits for the choice
  }
  ~Roles() override { IsCanHideWaitingUI(true); }
  static Ref<TRoleDigest> Role(const char* name, std::uint32_t level, std::uint32_t vip) {
    return TRoleDigest{.RoleID = std::string("id-") + name, .RoleName = name, .RoleLevel = level, .VipLevel = vip};
  }
  void ReceiveList() {
    Receive(SM_ROLE_LIST, {.Roles = {Role("Ann", 20, 3), Role("Ben", 10, 5), Role("Cem", 30, 3)}});
    Frame();
  }
  std::string Names() const { return TextsOf(selection, "Superman"); }
  const RoleSelectUILogic& selection = GetUI<RoleSelectUILogic>();
};
}

TEST_F(Roles, TheLastOneComesFirstThenTheMostValuable) {
  ReceiveList();
  // VIP level counts first, so Ben with 5 leads; Cem and Ann both have 3, and level 30 comes
  // before 20.
  EXPECT_EQ(Names(), "Ben, Cem, Ann");
  GamePrefs::SetStringValue(PrefsTypes_LastLoginRoleID, "id-Ann");
  ReceiveList();
  EXPECT_EQ(Names(), "Ann, Ben, Cem");
  Touch(selection, "OKButton");
  EXPECT_EQ(Sent(CM_SELECT_ROLE).RoleID, "id-Ann");
}

TEST_F(Roles, ARoleIsDeletedOnlyForTheWord) {
  ReceiveList();
  Touch(GetUIGameObject(CellOf(selection, "RoleSelectGrid", 1), "DeleteButton"));
  for (const char* word : {"Delete", "delete ", "delete"}) {
    // Checked before each word is typed, so it shows that the earlier ones sent nothing: neither a
    // capital letter nor a trailing space will do.
    EXPECT_EQ(ToText(Sent(CM_DELETE_ROLE).RoleID), "") << word;
    GetUIGameObject(*selection.GetGameObject(), "NoticeInput")->Get<InputField>()->Set(word);
    Touch(selection, "DelOKButton");
  }
  EXPECT_EQ(Sent(CM_DELETE_ROLE).RoleID, "id-Cem");
  Receive(SM_DELETE_ROLE, {.RoleID = "id-Cem"});
  EXPECT_EQ(Names(), "Ben, Ann");
}

TEST_F(Roles, ANameFitsIntoTheServersCount) {
  // Each row holds a name, its two lengths and what Cut leaves. At most 7 by the first length may
  // stay: the ship counts 2 there, 6 + 2 = 8 is too long, and it is dropped whole.
  const std::tuple<const char*, int, int, const char*> names[] = {
      {"", 0, 0, ""}, {"ab?", 3, 4, "ab?"}, {"晨曦", 2, 4, "晨曦"}, {"12345678", 8, 8, "1234567"}, {"123456🚢", 8, 10, "123456"}};
  for (const auto& [name, length, asciiLength, cut] : names) {
    EXPECT_EQ(NameManager::GetStringLength(name, false), length) << name;
    EXPECT_EQ(NameManager::GetStringLength(name, true), asciiLength) << name;
    EXPECT_EQ(NameManager::Cut(name), cut);
  }
  for (int i = 0; i < 200; ++i) EXPECT_LE(NameManager::GetStringLength(CharacterData::RankRoleName(), false), 7);
}

TEST_F(Roles, ANewPlayerSignsOnce) {
  const NewRoleUILogic& letter = GetUI<NewRoleUILogic>();
  Open<NewRoleUILogic>();
  Pass(4);
  Touch(letter, "NextButton");
  const auto field = GetUIGameObject(*letter.GetGameObject(), "UserNameInput")->Get<InputField>();
  // Eight characters and an empty name are refused. "Ann" is sent, and "Ben" a second later is
  // held back because a request is already on its way.
  for (const char* name : {"12345678", "", "Ann", "Ben"}) {
    field->Set(name);
    Touch(letter, "OKButton");
  }
  EXPECT_EQ(Sent(CM_CREATE_ROLE).RoleName, "Ann");
  Pass(5);
  // The field still holds "Ben", and after the wait the button works again.
  Touch(letter, "OKButton");
  EXPECT_EQ(Sent(CM_CREATE_ROLE).RoleName, "Ben");
}
