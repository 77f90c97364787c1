// The skills that books teach.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdLaboratorySkill;
List<Row<StdLaboratorySkill>> SkillsOfBooks(int quality = 0);   // each once; 0: of all qualities
