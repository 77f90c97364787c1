// A client in its lobby whose player has an id, a folder of its own and rules of its own.
#pragma once
#include <filesystem>

#include "core/device/game_prefs.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "engine/device/files.h"
#include "messages/PROTO_ROLE.h"
#include "tests/game/ui/lobby.h"

struct State : Lobby, testing::Test {
  State() : mBefore(PersistentFolder()) {
    SetPersistentFolder(mFolder);
    GamePrefs::LoadGamePrefs();
    Login();
  }
  ~State() override {
    ForgetSetMetaData();
    SetLocalTexts({});
    SetPersistentFolder(mBefore);
    GamePrefs::LoadGamePrefs();
    std::filesystem::remove_all(mFolder);
  }
  void Login(const std::string& id = "me") {
    ForgetPlayer();
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = id};
  }

 private:
  const std::string mFolder = std::filesystem::temp_directory_path().string() + "/brackmoor_state/", mBefore;
};
