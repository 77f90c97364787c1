// Slow work beside the frames: compressing, unpacking, digests.
//   auto smaller = std::make_shared<std::string>();
//   RunInBackground([=] { *smaller = CompressPNG(png); }, {this, [=] { Keep(*smaller); }});
#pragma once
#include "core/callback.h"

// `work` runs on another thread and touches nothing of the game. Then `done` runs on the main thread, also when the
// work failed. Several may run at once and end in any order.
void RunInBackground(std::function<void()> work, Callback done = {});
