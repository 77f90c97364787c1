// Finds pictures of commanders and their skins.
#include "ui/cells/commander_pictures.h"

#include "core/device/path_manager.h"
#include "core/scenes/scene_objects.h"
#include "data/global/crew/members.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberSkin.h"

// Puts a commander's picture into a texture and replaces the skin effect that hangs below it. Both
// overloads of SetStdMemberSkin end here, so an old effect goes even when the new look has none.
// The panel's number becomes part of the effect's name: "Glow" for ListCell asks for "Glow_Skin2".
static void SetSkinEffect(Texture& texture, const std::string& effect, CommanderHelper::PanelType panel) {
  constexpr const char* kName = "CommanderSkinEffect";
  constexpr int kOverThePicture = 3100;
  if (const auto old = GameUtil::FindSubGameObject(&texture.Object(), kName)) Destroy(old);
  if (effect.empty()) return;
  const auto made = GameUtil::CreateParticleGameObject(&texture.Object(), Format("{0}_Skin{1}", effect, int(panel)));
  if (!made) return;
  // The next call finds the effect by this name; without it the old ones would pile up.
  made->name = kName;
  GameUtil::SetRenderQueue(made, kOverThePicture);
}

void CommanderHelper::SetStdMemberSkin(Texture& texture, int skinId, PanelType panel) {
  const auto skin = FindMetaData<StdMemberSkin>(skinId);
  // Without a row the path stays, but the call below still removes the old effect.
  if (skin) texture.path = PathManager::GetIconHeadPath(skin->SkinResources1);
  SetSkinEffect(texture, skin ? skin->SkinEffects1 : "", panel);
}
void CommanderHelper::SetStdMemberSkin(Texture& texture, const std::string& id, PanelType panel) {
  const int skin = int(Datas<MemberSkins>().GetMemberSkinID(id));
  // A skin number without a row goes on to the commander's usual picture instead of leaving the
  // texture as it was.
  if (skin && FindMetaData<StdMemberSkin>(skin)) return SetStdMemberSkin(texture, skin, panel);
  const auto member = Datas<Members>().GetMemberProp(id);
  const auto row = member ? GetMetaData<StdMemberProp>(int(member->std_id)) : Row<StdMemberProp>();
  const auto looks = row ? GetMetaData<StdMember>(row->membericonid) : Row<StdMember>();
  // A gap anywhere in the chain from member to StdMemberProp to StdMember ends in an empty path,
  // so nobody else's picture remains.
  texture.path = looks ? PathManager::GetIconHeadPath(looks->zhihuiguandatu) : "";
  SetSkinEffect(texture, "", panel);
}
// The panel doesn't matter here: an empty effect returns before a name is built from it.
void CommanderHelper::TakeOffSkin(Texture& texture) { SetSkinEffect(texture, "", Portrait); }
