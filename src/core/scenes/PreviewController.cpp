// Measures the object, and places the camera.
#include "core/scenes/PreviewController.h"

#include "engine/assets/templates.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/pictures.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"

static const ComponentWord kWord{"PreviewController", [](SceneObject& object, const TemplateSettings& settings) {
                                   object.Add<PreviewController>().mFactor = settings.Number("factor", 1.25f);
                                 }};

void PreviewController::Start() {
  // InitController calls this as well. A second run would add to the target and radius of the
  // first.
  if (mCamera) return;
  ComputeBounds();
  CreatePreviewCamera();
  UpdateCamera();
}
void PreviewController::InitController(int width, int height) {
  Start();
  view::World world;
  CollectWorld(world, *mCamera);
  mTexture = Format("preview {0}", Object().id);
  // The world is copied into the source, so the picture shows the object as it stood at this call,
  // whatever happens to it later.
  view::ImagePicture(mTexture, view::PictureSource{.size = {width, height}, .world = [world] { return world; }});
}
void PreviewController::OnDestroy() {
  // The camera is an object of the scene, not a child of this one, so it has to be destroyed
  // separately.
  if (mCamera) Destroy(Weak<SceneObject>(&mCamera->Object()));
  if (!mTexture.empty()) view::ImagePicture(mTexture, view::Image());
}

void PreviewController::ComputeBounds() {
  float count = 0;
  for (auto& renderer : Object().GetBelow<ModelRenderer>()) {
    if (!renderer->model) continue;
    const glm::mat4 toScene = renderer->Object().WorldMatrix();
    const glm::vec3 half = (renderer->model->high - renderer->model->low) / 2.f;
    const glm::mat3 turned(toScene);
    // Half the size of the turned box along the scene's axes: halves of 1, 2, 3 turned by 90
    // degrees about y become 3, 2, 1.
    const glm::vec3 extent = glm::abs(turned[0]) * half.x + glm::abs(turned[1]) * half.y + glm::abs(turned[2]) * half.z;
    mTarget += glm::vec3(toScene * glm::vec4(renderer->model->low + half, 1));
    // The radius starts at 1, not 0, which gives the little more: parts of 2 and 4 make (1 + 2 +
    // 4) / 2 = 3.5.
    mRadius += glm::length(extent);
    ++count;
  }
  if (count == 0) return void(mTarget = Object().WorldPosition());
  mTarget /= count;
  mRadius /= count;
  // Aiming a little lower lifts the object in the picture.
  mTarget.y -= 0.1f * mRadius;
}

void PreviewController::CreatePreviewCamera() {
  SceneObject& object = Scene().NewObject("_PreviewCamera_");
  object.position = Object().WorldPosition() + Object().rotation * glm::vec3(0, mRadius, 0);
  mCamera = &object.Add<Camera>();
}

// Aside and above, on the side where it stands.
void PreviewController::UpdateCamera() {
  const float away = mFactor * mRadius;
  SceneObject& eye = mCamera->Object();
  const glm::vec3 flat{eye.position.x - mTarget.x, 0, eye.position.z - mTarget.z};
  // A camera straight above the target has no side to stand on, and a zero vector can't be
  // normalized.
  const glm::vec3 way = glm::length(flat) > 1e-5f ? glm::normalize(flat) : glm::vec3(0);
  // If it stood towards +x and `away` is 10, it ends 5 beside the target and 5 above it.
  eye.position = mTarget + way * away + glm::vec3(-0.5f, 0.5f, 0) * away;
  eye.rotation = glm::quatLookAtLH(glm::normalize(mTarget - eye.position), {0, 1, 0});
}
