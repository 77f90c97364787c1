// Tells the interface which side is covered, and how far.
#include "core/device/notch.h"

#include "engine/widgets/interface.h"

namespace AndroidDeviceMatchManager {
// Until the platform first tells of a turn, the notch is taken to be at the left.
static int gOrientation = Left;
static bool gIsAutoMatch = true;

// Starts from NONE, so a platform that sets no function counts as one without a notch.
static Device_Version Version() {
  Device_Version version = Device_Version::NONE;
  if (gDeviceVersion) Guard("the device's version", [&] { version = gDeviceVersion(); });
  return version;
}

bool IsNeedMatch() { return Version() != Device_Version::NONE; }

float GetOffset() {
  switch (Version()) {
    case Device_Version::OPPO_R15: return 46.9f;
    case Device_Version::VIVO_X21: return 40.2f;
    case Device_Version::HUAWEI:
    case Device_Version::MIUI: return 50.25f;
    case Device_Version::GalaXy_A8s: return 53.6f;
    default: return 0;
  }
}

// "180" and other texts give None. The new side is stored before `turned` runs, so a callback such
// as UpdateUIAnchor already sees it.
void OnChangeRotate(std::string_view degrees, Callback turned) {
  const int side = degrees == "90" ? Left : degrees == "270" ? Right : None;
  if (std::exchange(gOrientation, side) != side) turned();
}

int GetRotateOrientation() { return gOrientation; }
bool IsAutoMatch() { return gIsAutoMatch; }
void SetAutoMatch(bool isOn) { gIsAutoMatch = isOn; }
}

// Neither OnChangeRotate nor SetAutoMatch calls this by itself. With HUAWEI and "270", the left
// gets 0 and the right 50.25; with None or matching off, both get 0.
void UpdateUIAnchor() {
  using namespace AndroidDeviceMatchManager;
  const float width = IsAutoMatch() ? GetOffset() : 0;
  const int side = GetRotateOrientation();
  SetScreenCover({side == Left ? width : 0, side == Right ? width : 0});
}
