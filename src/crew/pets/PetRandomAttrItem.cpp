// Rare properties and the extra one have colours of their own.
#include "crew/pets/PetRandomAttrItem.h"

#include "data/global/pets/pet_sheet.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_POKEMON.h"
using namespace PROTO_POKEMON;

// Draws one property, with colours that tell normal, rare and extra ones apart. UpdateInfo takes
// the texts and the share from PetPropTextOf, and swaps the usual icon and bar for another icon
// when the property is the extra one.
static constexpr Colour4 Rgb(int red, int green, int blue) {
  return {float(red) / 255, float(green) / 255, float(blue) / 255, 1};
}
// The same pair as in PetAttrPreviewUILogic::Show, written there as fractions: 160 / 255 is
// 0.627451. Change both to keep the screens alike.
constexpr Colour4 kNormal = Rgb(160, 229, 255), kSpecial = Rgb(143, 247, 211);
constexpr Colour4 kExtraGet = Rgb(232, 217, 137), kExtraNotGet = Rgb(109, 137, 149);

void PetRandomAttrItem::UpdateInfo(const TPropInfo& prop) {
  const PetPropText text = PetPropTextOf(prop);
  // An aptitudevalue of 0 means not earned, which matters for the extra property alone.
  const bool isExtra = prop.proptype == EnPropType_Extra, isEarned = prop.aptitudevalue != 0;
  mPropertyLabel->text = text.name;
  mValueLabel->text = text.value;
  mPropertyLabel->color = mValueLabel->color =
      isExtra ? (isEarned ? kExtraGet : kExtraNotGet) : (text.isRare ? kSpecial : kNormal);
  mIcon.SetActive(!isExtra);
  mProgressBar.SetActive(!isExtra);
  mIconExtra.SetActive(isExtra);
  mIconExtra.Set(&Sprite::color, isEarned ? kExtraGet : kExtraNotGet);
  mAllground.Set(&Sprite::fillAmount, text.share);
}
