/*
 * Drops the question's data, so nothing opens to answer it.
 */
#include "core/doors/port.h"

void ShowNavalPortDialog(Ref<DialogData>) { NOT_BUILT_YET("the home port's questions"); }
