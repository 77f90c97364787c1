// A ship's model, and the paint on it.
#include "battle/ShipController.h"

#include "battle/ship_model.h"
#include "data/tables/meta_data.h"
#include "tables/StdPainting.h"
#include "tables/StdThemePainting.h"
#include "tables/StdWarship.h"

enum PaintType { Paint_Paint, Paint_Cosplay = 6 };   // StdPainting.type

void ShipController::CreatePlayer(Row<StdWarship> ship) {
  // The first row stays: a later call changes neither the ship nor the paint she wears.
  if (mShipData) return;
  mShipData = ship;
  // mLook is what she should wear, mShownLook what her model shows. They start out equal, so
  // ShowPaint has nothing to do until a paint is set.
  mLook = mShownLook = LookOf(*ship);
}

void ShipController::Init(Weak<ShipController> owner, Weak<SceneObject> model, const std::string& path) {
  // The model must be stored before the mesh component starts, as that one looks for the hull
  // through GetTransform, which returns this field.
  mCacheGameObject = model, mCacheResPath = path;
  ActorController::Init(owner, model, path);
  mMeshComponent = &model->Add<ShipMeshVisualComponent>();
  mMeshComponent->Init(*this);
}

void ShipController::DestroyController() {
  ActorController::DestroyController();
  Destroy(mCacheGameObject);
}

Weak<SceneObject> ShipController::GetActorBody() const {
  return mMeshComponent ? mMeshComponent->GetCachedShipBody() : nullptr;
}
void ShipController::SetRotation(glm::vec3 degrees) { GetActorBody()->SetAngles(degrees); }
glm::vec3 ShipController::GetCenterPos() const {
  return mMeshComponent ? mMeshComponent->GetCachedShipCenter()->WorldPosition() : GetPosition();
}
float ShipController::GetBodySize() const { return mMeshComponent ? mMeshComponent->GetBodySize() : 0; }

// Changes only what she should wear; ShowPaint brings it onto the model. An unknown id leaves her
// look alone. A hull paint counts only with refresh, while one that a theme brings along is taken
// without it.
void ShipController::SetShipAppearance(std::uint32_t id, bool refresh) {
  const auto paint = GetMetaData<StdPainting>(id);
  if (!paint) return;
  if (paint->type == Paint_Paint && refresh) SetShipPainting(*paint);
  if (paint->type != Paint_Cosplay) return;
  const auto theme = GetMetaData<StdThemePainting>(id);   // brings a hull paint along
  const auto hull = theme ? GetMetaData<StdPainting>(theme->is_replace_painting) : Row<StdPainting>();
  // A hull is looked up only when there is a theme, so testing the hull first also covers the
  // reading of the theme's type.
  if (hull && theme->type == 2) SetShipPainting(*hull);
}
// Starts from her plain look each time, so a new paint replaces the former one instead of adding
// to it.
void ShipController::SetShipPainting(const StdPainting& paint) { mLook = Painted(LookOf(*mShipData), paint); }
void ShipController::ClearShipPainting() { mLook = LookOf(*mShipData); }

void ShipController::ShowPaint() {
  // Several changes between two calls cost one rebuild, and a paint put on and taken off again
  // costs none.
  if (mLook == mShownLook) return;
  mShownLook = mLook;
  ShowLook(*GetActorBody(), mLook);
}
