// The same skill stands in the pools of several kinds of books.
#include "laboratory/books/skill_list.h"

#include "data/tables/queries.h"
#include "tables/StdLaboratorySkill.h"

List<Row<StdLaboratorySkill>> SkillsOfBooks(int quality) {
  List<Row<StdLaboratorySkill>> skills;
  for (const auto& row : RowsWhere(&StdLaboratorySkill::IsShow, 0))
    if ((quality == 0 || row->Quality == quality) &&
        std::ranges::none_of(skills, [&](auto& known) { return known->SkillID == row->SkillID; }))
      skills.push_back(row);
  return skills;
}
