// Clears all of it first: nothing stays of the title before.
#include "profile/TitlePlate.h"

#include "core/device/path_manager.h"
#include "core/scenes/scene_objects.h"
#include "data/tables/meta_data.h"
#include "tables/StdRoleTitle.h"

// Fills the plate from the title's table row, after emptying the pictures and effects; an unknown
// id leaves only the text for no title. The two lists of places work differently. For pictures,
// the place says where the next one goes: "position" 3, 1 puts customid1 on the right and
// customid2 on the left. For effects, the place picks both the effect and its node. Either list
// ends at -1, and other places outside 1 to 3 are skipped.
void TitlePlate::Show(std::uint32_t titleId) {
  for (const auto& picture : mPictures) picture->path.clear();
  for (const Node& effect : mEffects) GameUtil::CreateParticle(effect, "");
  const auto title = FindMetaData<StdRoleTitle>(int(titleId));
  mName->text = title ? ToText(title->name) : Localise("ID_RoleTitle_NoTitleText");
  if (!title) return;

  const auto places = GetPropertyList<int>(*title, "position");   // 1 to 3; -1: no more
  const std::string* pictures[]{&title->customid1, &title->customid2, &title->customid3};
  for (std::size_t i = 0; i < std::min<std::size_t>(places.size(), 3) && places[i] != -1; ++i)
    if (places[i] >= 1 && places[i] <= 3) mPictures[places[i] - 1]->path = PathManager::GetUserTitlePath(*pictures[i]);

  const std::string* effects[]{&title->effectLeft, &title->effectMid, &title->effectRight};
  for (const int place : GetPropertyList<int>(*title, "effectPoint")) {
    if (place == -1) break;
    if (place >= 1 && place <= 3) GameUtil::CreateParticle(mEffects[place - 1], *effects[place - 1]);
  }
}
