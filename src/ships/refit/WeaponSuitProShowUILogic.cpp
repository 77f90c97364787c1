// Lists the random properties of a suit.
#include "ships/refit/WeaponSuitProShowUILogic.h"

#include "data/global/ships/property_texts.h"
#include "data/global/ships/weapon_suits.h"
#include "engine/lang/localise.h"
#include "tables/StdPropShow.h"
#include "tables/StdWeaponSuit.h"
#include "tables/StdWeaponSuitProp.h"

// Shows what a suit can roll, one line for each rule with its lowest and highest value. OnOpen
// keeps the suit's id, and ReloadDatas follows it to the suit's AttributeID and from there to the
// rules.
const TemplateOf<WeaponSuitProShowUILogic> kTemplate{"WeaponSuitProShowFrame"};

void WeaponSuitProShowUILogic::OnOpen(const Any& param) {
  if (const int* suit = param.TryGet<int>()) mSuit = *suit;
}
void WeaponSuitProShowUILogic::ReloadDatas() {
  const auto suit = FindMetaData<StdWeaponSuit>(mSuit);
  // The 0 asks for the random properties; WeaponSuitUILogic passes 1 for the fixed ones. An
  // unknown suit gives an empty list.
  const auto rules = suit ? GetWeaponSuitProList(suit->AttributeID, 0) : List<Row<StdWeaponSuitProp>>();
  mProperties.Fill(rules.size(), [&](PropertyItem& cell, int i) {
    const StdWeaponSuitProp& rule = *rules[i];
    const auto shown = FindMetaData<StdPropShow>(rule.PropID);
    // Both ends carry their unit: values shown as 5 and 12 with the unit % read 5%~12%.
    const auto text = [&](float value) {
      return Format("{0}{1}", GameUtil::PropShownValue(rule.PropID, value), GameUtil::PropUnit(rule.PropID));
    };
    cell.mName->text = Format("{0}{1}", rule.RepeatMaxNum == 1 ? Localise("ID_WeaponChangeRepeatMaxNum") : "",
                              shown ? ToText(shown->Name) : "");
    cell.mValue->text = Format("{0}~{1}", text(rule.Min), text(rule.Max));
  });
}
