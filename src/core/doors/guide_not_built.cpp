/*
 * Reports a guide task as not built, with its number.
 */
#include "core/doors/guide.h"
#include "engine/lang.h"

void DoGuidTask(int id) { NOT_BUILT_YET(Format("guide task {0}", id)); }
