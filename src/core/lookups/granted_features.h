// Features that are there only where the rules name them. Others: feature_switches.h.
#pragma once

namespace GameUtil {
bool IsFunctionGranted(int id);   // StdFunctionSwitch has a row for it, which says that it is ready for the public
}
