// The way from other threads to the main one, on which all of the game runs.
#pragma once
#include <functional>

namespace UIRunTaskManager {
void AddTask(std::function<void()> task);   // from any thread
void Run();   // once a frame: all that wait, in their order, also those that they add. One that fails is logged and
              // gone.
}
