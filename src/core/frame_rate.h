// How many frames a second the client aims for, and how many it makes.
#pragma once
#include "core/stages/stage.h"

namespace FrameRate {
inline constexpr int DEFAULT_FPS = 30;
inline int gTarget = DEFAULT_FPS;   // in use now
inline bool gIsWatched = true;      // the window has the focus: a hidden one is slow because its screen makes it wait

const List<int>& SupportFps();   // what the player may choose for battles; the first is the default
std::string NameOf(int rate);
void UseRates(const List<int>& rates);   // as the device itself tells
int BattleFPS();                         // what he chose, where the device can do it
void InitSupportFPS();                   // at the start, and after the player chose (PrefsType_FPS)
List<int> RatesOfDevice(const std::string& frameSetting, const std::string& model);   // {"ThinkPad T480": [60, 120]}
void UpdateCurFPS(StageType stage);

void UpdateFps();        // once a frame; lowers the quality after ten slow seconds that somebody watched
void ResetFpsUpdate();   // a battle begins: its average counts
float FPS();             // over the last half second
float AverageFPS();
}
