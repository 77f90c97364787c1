// What stands in front of all screens, by the depth of its UICamera: the larger one is nearer to the player.
#pragma once

namespace FrontLayer {
enum : int {
  Curtain = 1000,   // between two scenes, and what stays over all screens
  Guide = 1800,     // the guides' finger, and the windows of developers
  FrameRate = 1900,
  Touch = 2000   // sparkles under a finger
};
}
