// Exact contacts of turned boxes and spheres, by Bullet.
#include "engine/sim/touch.h"

#include <btBulletCollisionCommon.h>

// An empty world, for its table of algorithms.
struct Contacts {
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  btCollisionWorld world{&dispatcher, &broadphase, &configuration};
};

struct AnyContact : btCollisionWorld::ContactResultCallback {
  bool found = false;
  btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper*, int, int,
                           const btCollisionObjectWrapper*, int, int) override {
    found |= point.getDistance() <= 0;
    return 0;
  }
};

static btVector3 ToBullet(glm::vec3 v) { return {v.x, v.y, v.z}; }

static std::unique_ptr<btCollisionShape> NewShape(const Collider& collider, const glm::mat3& axes) {
  if (collider.shape == Collider::Shape::Sphere) return std::make_unique<btSphereShape>(collider.WorldRadius());
  const glm::vec3 size(glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2]));
  return std::make_unique<btBoxShape>(ToBullet(glm::max(size, 0.001f) / 2.f));
}

static glm::vec3 Direction(glm::vec3 axis, glm::vec3 fallback) {   // of a flat box's axis: the fallback
  return glm::length(axis) > 0 ? glm::normalize(axis) : fallback;
}

static btTransform Place(const glm::mat4& box) {
  const glm::vec3 x = Direction(box[0], {1, 0, 0});
  const glm::vec3 y = Direction(box[1], Direction(glm::cross(glm::vec3(box[2]), x), {0, 1, 0}));
  const glm::vec3 z = glm::cross(x, y);   // a mirrored box is the same box
  return btTransform(btMatrix3x3(x.x, y.x, z.x, x.y, y.y, z.y, x.z, y.z, z.z), ToBullet(box[3]));
}

static bool Contact(const Collider& one, const Collider& other) {
  static Contacts& contacts = *new Contacts;   // not freed: colliders may outlive it at the end of the program
  const glm::mat4 places[] = {one.BoxMatrix(), other.BoxMatrix()};
  const std::unique_ptr<btCollisionShape> shapes[] = {NewShape(one, places[0]), NewShape(other, places[1])};
  btCollisionObject bodies[2];
  for (int i = 0; i < 2; ++i)
    bodies[i].setCollisionShape(shapes[i].get()), bodies[i].setWorldTransform(Place(places[i]));
  AnyContact contact;
  contacts.world.contactPairTest(&bodies[0], &bodies[1], contact);
  return contact.found;
}

bool Touch(const Collider& one, const Collider& other) {
  return one.WorldBounds().Overlaps(other.WorldBounds()) && Contact(one, other);
}
