// Exact contacts of turned boxes and spheres, by Bullet.
#include "engine/sim/touch.h"

#include <btBulletCollisionCommon.h>

namespace {

// An empty world, for its table of algorithms.
struct Contacts {
  // The order matters: the dispatcher points to the configuration, and the world to all three
  // before it.
  btDefaultCollisionConfiguration configuration;
  btCollisionDispatcher dispatcher{&configuration};
  btDbvtBroadphase broadphase;
  btCollisionWorld world{&dispatcher, &broadphase, &configuration};
};

struct AnyContact : btCollisionWorld::ContactResultCallback {
  bool found = false;
  btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper*, int, int,
                           const btCollisionObjectWrapper*, int, int) override {
    // Bullet can also report points that are still slightly apart, with a distance above 0. Only
    // those at 0 or below touch.
    found |= point.getDistance() <= 0;
    return 0;
  }
};

static btVector3 ToBullet(glm::vec3 v) { return {v.x, v.y, v.z}; }

struct Body {
  Body(std::unique_ptr<btCollisionShape> itsShape, const btTransform& place) : shape(std::move(itsShape)) {
    // Bullet keeps only the bare pointer, so the body owns the shape for as long as its object
    // lives.
    object.setCollisionShape(shape.get());
    object.setWorldTransform(place);
  }
  std::unique_ptr<btCollisionShape> shape;
  btCollisionObject object;
};

}

static Body Sphere(glm::vec3 center, float radius) {
  return {std::make_unique<btSphereShape>(radius), btTransform(btQuaternion::getIdentity(), ToBullet(center))};
}

static Body Box(const Collider& box) {
  const glm::mat4 place = box.Object().WorldMatrix();
  const glm::vec3 scale(glm::length(place[0]), glm::length(place[1]), glm::length(place[2]));
  // The third axis comes from the other two, so the three always form a true turn. With a scale of
  // -1 along z the object's own axes would form a mirror image, which no turn can express. The
  // divisions need a scale above 0, see HasSize.
  const glm::vec3 x = place[0] / scale.x, y = place[1] / scale.y, z = glm::cross(x, y);   // mirrored: the same box
  // The matrix is filled row by row, so each axis stands in a column.
  const btMatrix3x3 turn(x.x, y.x, z.x, x.y, y.y, z.y, x.z, y.z, z.z);
  // A flat box, say 2 by 0 by 2, gets a thickness of 0.001. Bullet's box takes half of the size.
  const glm::vec3 size = glm::max(glm::abs(box.size) * scale, 0.001f);
  return {std::make_unique<btBoxShape>(ToBullet(size / 2.f)), btTransform(turn, ToBullet(box.BoxMatrix()[3]))};
}

static Body BodyOf(const Collider& collider) {
  return collider.shape == Collider::Shape::Box ? Box(collider)
                                                : Sphere(collider.BoxMatrix()[3], collider.WorldRadius());
}

static bool HasSize(const Collider& collider) {   // not while its object grows from nothing
  // An axis scaled to 0 makes the determinant 0, and Box would divide by that scale.
  return glm::determinant(glm::mat3(collider.Object().WorldMatrix())) != 0;
}

static bool AreInContact(Body&& one, Body&& other) {
  static Contacts& contacts = *new Contacts;   // not freed: colliders may outlive it at the end of the program
  AnyContact contact;
  // The pair is tested directly, so neither body is ever added to the world, and both may be
  // temporaries of the caller.
  contacts.world.contactPairTest(&one.object, &other.object, contact);
  return contact.found;
}

bool TouchesSphere(const Collider& collider, glm::vec3 center, float radius) {
  // The cheap tests come first: bodies are made only for colliders whose bounds overlap those of
  // the sphere, and only once HasSize has ruled out a division by zero.
  return collider.WorldBounds().Overlaps({center - radius, center + radius}) && HasSize(collider) &&
         AreInContact(BodyOf(collider), Sphere(center, radius));
}
