// A ship with all that belongs to her: in battles, and wherever one is put on show. So far her model and her paint.
#pragma once
#include "battle/ActorController.h"
#include "battle/ShipMeshVisualComponent.h"
#include "engine/view/ships.h"

struct StdPainting;
struct StdWarship;

class ShipController : public ActorController {
 public:
  virtual void CreatePlayer(Row<StdWarship> ShipData);   // once
  Row<StdWarship> ShipData() const { return mShipData; }

  void Init(Weak<ShipController> Owner, Weak<SceneObject> Obj, const std::string& ResPath) override;
  void DestroyController() override;
  const std::string& GetCacheResPath() const { return mCacheResPath; }

  Weak<SceneObject> GetTransform() const override { return mCacheGameObject; }
  Weak<SceneObject> GetActorBody() const override;
  Weak<ShipMeshVisualComponent> MeshComponent() const { return mMeshComponent; }
  void SetRotation(glm::vec3 LocRot) override;   // of her body
  glm::vec3 GetCenterPos() const override;
  float GetBodySize() const override;

  // What she wears: ids of StdPainting. Refresh: her own model is shown, so that hull paint fits.
  virtual void SetShipAppearance(std::uint32_t PaintID, bool Refresh);
  void SetShipPainting(const StdPainting& PaintData);
  void ClearShipPainting();

 protected:
  void ShowPaint();   // builds her anew when her looks have changed

 private:
  Row<StdWarship> mShipData;
  std::string mCacheResPath;
  Weak<SceneObject> mCacheGameObject;
  Weak<ShipMeshVisualComponent> mMeshComponent;
  view::ShipSpec mLook, mShownLook;
};
