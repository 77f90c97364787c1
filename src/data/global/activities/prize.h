// How far a task, a day or a stage is, as the servers count it in most modules.
#pragma once

enum class Prize { NotYet, Waits, Taken, Over };
