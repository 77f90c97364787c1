// Finds tasks of the days.
#include "data/global/activities/seven_days.h"

#include "data/global/records.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
using PROTO_THE7DAYACTIVITY::Task;

Ref<Task> SevenDays::Get7dayTaskByStdId(int id) const { return FindBy(The7dayTaskList, &Task::taskstdid, id); }
Ref<Task> SevenDays::Get7dayTaskByStdIdNew(int id) const { return FindBy(The7dayTaskListNew, &Task::taskstdid, id); }
