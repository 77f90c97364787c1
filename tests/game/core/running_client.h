// The whole client without a window, from its start on.
#pragma once
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "data/global/player/whole_datas.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "net/codec/handlers.h"
#include "net/session/network_reconnect.h"
#include "stages/boot.h"

struct RunningClient : testing::Test {
  RunningClient() : mBefore(PersistentFolder()) {
    ResetScene();
    UpdateStateEntrance::Start({.dataFolder = mFolder});
    Pass(0.2f);
    Datas<WholeDatas>().GuideFinish = true;   // the lobby sends nobody to his first lesson
  }
  ~RunningClient() override {
    GameManager::OnApplicationQuit();
    ResetScene();
    gOnLog = nullptr;
    gReconnectHooks = {}, gLink.hideWaiting = nullptr;   // they lead into this client's stages
    SetPersistentFolder(mBefore);
    std::filesystem::remove_all(mFolder);
  }
  static void Pass(float seconds) {
    for (float run = 0; run < seconds; run += 0.05f) gClock.Advance(0.05f), Scene().Frame();
  }
  static StageType Current() { return GameManager::StageManager().GetCurStageType(); }
  const std::string mFolder = testing::TempDir() + "brackmoor_client_" + std::to_string(getpid()) + "/", mBefore;
};
