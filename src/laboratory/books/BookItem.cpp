// Draws books from their rolls.
#include "laboratory/books/BookItem.h"

#include "core/doors/tips.h"
#include "core/lookups/items.h"
#include "core/scenes/scene_objects.h"
#include "data/global/laboratory/texts.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_LABORATORY.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLaboratoryTacticalManual.h"
using namespace PROTO_LABORATORY;

// Fills a book's cell, and the panel with its skills and properties, either from what one book has
// rolled or from what its kind may roll. Both SetProperty methods and Clear end in Show, which
// sets the texts and unfolds the panel through SetIsShowAll, where the layout is done.
void BookItem::ShowBook(const TTacticalManual& book) {
  UpdateData(book.ManualStdID, "");
  mName.Set(&Label::text, LaboratoryTexts::BookName(book));
  if (!book.Skill.empty()) GameUtil::GetTacticalBookIcon(&*mIcon, int(book.ManualStdID), int(book.Skill[0]->ID));
}
void BookItem::ShowKind(int kind, const std::string& count) {
  UpdateData(std::uint32_t(kind), count);
  GameUtil::CreateNewUITexture("", 0, 0, {}, mIcon.Object());   // the skill of the book that the cell showed before
}
void BookItem::OnPress(SceneObject& pressed, bool isPressed) {
  // Letting go hides the tip, and so does a press on a cell without an item.
  if (!isPressed || !Item()) return HideTip();
  TipData tip(Item()->id);
  if (mName) tip.Name = mName->text;
  ShowTip(tip, &pressed);
}

void PrefabProperty::SetProperty(const TTacticalManual& book) {
  Show(Localise("ID_TacticalManual030"), LaboratoryTexts::GetPropertMain(book.Skill), Localise("ID_TacticalManual031"),
       LaboratoryTexts::GetPropertAssistant(book.Prop));
}
void PrefabProperty::SetProperty(const StdLaboratoryTacticalManual& kind) {
  Show(Localise("ID_TacticalManual037", kind.MaxSkillNum), LaboratoryTexts::PossibleSkills(kind),
       Localise("ID_TacticalManual038", kind.MaxPropNum), LaboratoryTexts::PossibleProperties(kind));
}
void PrefabProperty::Clear() { Show("", "", "", ""); }
void PrefabProperty::Show(const std::string& skillTitle, const std::string& skills, const std::string& propertyTitle,
                          const std::string& properties) {
  // Equal texts leave folding and scrolling as they are. On a folded panel mProperties is
  // inactive, so the same texts pass and unfold it.
  if (mSkills->text == skills && mProperties->text == properties && mProperties.IsActive()) return;   // he reads them
  mSkillTitle->text = skillTitle;
  mSkills->text = skills;
  mPropertyTitle->text = propertyTitle;
  mProperties->text = properties;
  SetIsShowAll(true);
}

void PrefabProperty::SetIsShowAll(bool isShowAll) {
  constexpr int kFirstLines = 3;
  // 0 means no limit; folded, the skills end after three lines.
  mSkills->maxLineCount = isShowAll ? 0 : kFirstLines;
  mPropertyTitle.SetActive(isShowAll);
  mProperties.SetActive(isShowAll);
  // The labels are fitted before the table places them, since their new heights decide the
  // positions.
  for (const auto* label : {&mSkills, &mProperties}) (*label)->Fit();
  mTable->Reposition();
  if (const auto scroll = mRoot->Get<ScrollView>()) scroll->ResetPosition();
}
float PrefabProperty::GetPropertyHeight() const {
  float height = 0;
  // Hidden labels don't count. With padding.y 5, a folded panel with labels of 20 and 60 gives 30
  // + 70 = 100.
  for (const auto* label : {&mSkillTitle, &mSkills, &mPropertyTitle, &mProperties})
    if (label->IsActive()) height += (*label)->height + mTable->padding.y * 2;
  return height;
}
