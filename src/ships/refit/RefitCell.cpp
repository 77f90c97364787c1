// Draws a property that a refit gave.
#include "ships/refit/RefitCell.h"

#include "ships/refit/WeaponRefitPanel.h"

// Fills a cell with what RefitLineOf works out for a property, and hands a press on its lock to
// the owning panel.
void RefitCell::Show(const PROTO_WEAPON::TChangeProp& property) {
  const RefitLine line = RefitLineOf(property);
  mName->text = line.name;
  mValue->text = line.value;
  mName->color = mValue->color = line.colour;
  mShare->fillAmount = line.share;
  mRare.SetActive(line.isRare);
  SetLock(false, false);
}
void RefitCell::SetLock(bool isLocked, bool canLock) {
  mLock.SetActive(isLocked);
  // The background is also the button, so a locked line keeps it without canLock and can still be
  // unlocked.
  mLockBg.SetActive(isLocked || canLock);
}
void RefitCell::OnLock() { Owner<WeaponRefitPanel>().OnLock(Index()); }

void ShowRefit(GUIGrid<RefitCell>& cells, const RefitProperties& properties) {
  cells.Fill(properties.size(), [&](RefitCell& cell, int i) { cell.Show(*properties[i]); });
}
