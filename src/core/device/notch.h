// Phones whose camera covers a part of one side of the screen: what stands at that side moves inwards.
#pragma once
#include <string_view>

#include "core/callback.h"

enum class Device_Version { NONE, OPPO_R15, VIVO_X21, HUAWEI, MIUI, GalaXy_A8s };

namespace AndroidDeviceMatchManager {
enum E_Orientation { Left, Right, None };   // where the notch is now

bool IsNeedMatch();   // the device has a notch; it is asked anew each time
float GetOffset();    // how wide it is, in units of a screen 720 high
// As the platform tells: "90", "180", "270". `turned` runs when that changes the side.
void OnChangeRotate(std::string_view degrees, Callback turned = {});
int GetRotateOrientation();
bool IsAutoMatch();
void SetAutoMatch(bool isOn);   // off: screens use the whole width

inline Device_Version (*gDeviceVersion)() = nullptr;   // by the platform; none: no notch
}

void UpdateUIAnchor();   // what stands at a side keeps clear of the notch as it is now
