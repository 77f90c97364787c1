// A tactical book as an item, and what stands in it. Fragments `TacticalBook` and `BookProperties`.
#pragma once
#include "engine/widgets/controls.h"
#include "engine/widgets/layout.h"
#include "ui/cells/Common2023Item.h"

namespace PROTO_LABORATORY {
struct TTacticalManual;
}
struct StdLaboratoryTacticalManual;

struct BookItem : Common2023Item {
  void ShowBook(const PROTO_LABORATORY::TTacticalManual& book);   // one that the player has read
  void ShowKind(int kind, const std::string& count = "");         // one that he hasn't
  void OnPress(SceneObject& pressed, bool isPressed) override;
};

// Its skills and its properties, or those that a kind of book may have.
class PrefabProperty : public GUIGridCell {
 public:
  void SetProperty(const PROTO_LABORATORY::TTacticalManual& book);
  void SetProperty(const StdLaboratoryTacticalManual& kind);
  void Clear();
  void SetIsShowAll(bool isShowAll);   // else only the first lines of its skills
  float GetPropertyHeight() const;     // of all that it shows now

 private:
  void Show(const std::string& skillTitle, const std::string& skills, const std::string& propertyTitle,
            const std::string& properties);
  Child<Table> mTable{this, "tblProperty"};
  Child<Label> mSkillTitle{this, "lbl_Title1"}, mSkills{this, "lbl_PropertyMain"};
  Child<Label> mPropertyTitle{this, "lbl_Title2"}, mProperties{this, "lbl_PropertyAssistant"};
};
