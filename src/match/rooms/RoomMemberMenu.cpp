// It opens where he sits, and stays on the screen.
#include "match/rooms/RoomMemberMenu.h"

// Lists the allowed entries beside a seat and runs the one that is touched. Forbidden entries are
// removed before the cells are filled, so that a cell's index is also the index in mEntries.
void RoomMemberMenu::Open(const std::string& roleId, const std::string& name, const List<Entry>& entries,
                          const SceneObject& beside) {
  constexpr float kHead = 66, kRow = 50, kLowest = -330;   // pixels
  mRoleId = roleId;
  mEntries = entries;
  std::erase_if(mEntries, [](const Entry& entry) { return !entry.isAllowed; });
  SetRootActive(true);
  mName->text = name;
  mItems.Fill(mEntries.size(), [&](Item& item, int i) { item.mButton.SetText(mEntries[i].text); });
  const float height = kHead + kRow * float(mEntries.size());
  mGround->height = height;
  mGround.Object().position.y = -height / 2;
  mBoard->SetWorldPosition(beside.WorldPosition());
  // Three entries give 66 + 3 * 50 = 216, so the board stays at -114 or higher and its ground ends
  // no lower than -330.
  mBoard->position.y = std::max(mBoard->position.y, kLowest + height);
}
void RoomMemberMenu::OnChoice(int index) {
  // Copied first, so that the action may open the menu anew and replace mEntries while it runs.
  const auto action = mEntries[index].action;
  Close();
  action();
}
